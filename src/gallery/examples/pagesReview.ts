import type { Examples } from './example'

export default {
  '/pagesReview/review/CarrierDateUpload': { applyTransId: 41303, adminIndexId: 42303, operation: 3 },
  '/pagesReview/review/procLocalDateUpload': { index: 2, applyProcId: 41203, adminIndexId: 42203, operation: 3 },
  '/pagesReview/review/reviewList': { index: 0 },
  '/pagesReview/review/supplierDateUpload': { supplierId: 41103, adminIndexId: 42103, operation: 3 },
  '/pagesReview/review/vipDateUpload': { applySaleId: 41003, adminIndexId: 42003, operation: 3 },
  '/pagesReview/reviewNotes/reviewNotes': {
    url: '/pagesReview/review/vipDateUpload?applySaleId=41004&adminIndexId=42004&operation=3',
  },
} satisfies Examples<'pagesReview'>

/*
 * Ties each path under /pagesReview/ to a title, a deferred import and its header options. The
 * imports sit inside arrow functions, so loading this table doesn't load the screens. index.ts
 * names this area in preloads, which links it to the opening of /pages/resource/resource.
 */
import { page } from './page'

/**
 * Letter case is part of the path: CarrierDateUpload begins with a capital while
 * supplierDateUpload doesn't, and addProcLocaLReview has a capital in the middle. A file system
 * that tells case apart finds the file only under the exact spelling. The upload screens share the
 * title 资料上传, so a title can't serve as a key.
 */
export default {
  '/pagesReview/addReview/addCarrierReview': page(
    '新增承运商评审',
    () => import('@/pagesReview/addReview/addCarrierReview.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/addReview/addProcLocaLReview': page(
    '新增评审',
    () => import('@/pagesReview/addReview/addProcLocaLReview.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/addReview/addSupplierReview': page(
    '新增供应商评审',
    () => import('@/pagesReview/addReview/addSupplierReview.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/addReview/addVipReview': page('新增VIP评审', () => import('@/pagesReview/addReview/addVipReview.vue'), {
    ownHeader: true,
  }),
  '/pagesReview/addReview/authCertificate': page('', () => import('@/pagesReview/addReview/authCertificate.vue')),
  '/pagesReview/addReview/toContractFile': page('', () => import('@/pagesReview/addReview/toContractFile.vue')),
  '/pagesReview/addReview/toEmailFile': page('', () => import('@/pagesReview/addReview/toEmailFile.vue')),
  '/pagesReview/review/CarrierDateUpload': page(
    '资料上传',
    () => import('@/pagesReview/review/CarrierDateUpload.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/review/procLocalDateUpload': page(
    '资料上传',
    () => import('@/pagesReview/review/procLocalDateUpload.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/review/reviewList': page('', () => import('@/pagesReview/review/reviewList.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/pagesReview/review/supplierDateUpload': page(
    '资料上传',
    () => import('@/pagesReview/review/supplierDateUpload.vue'),
    { ownHeader: true },
  ),
  '/pagesReview/review/vipDateUpload': page('资料上传', () => import('@/pagesReview/review/vipDateUpload.vue'), {
    ownHeader: true,
  }),
  '/pagesReview/reviewNotes/reviewNotes': page('评审需知', () => import('@/pagesReview/reviewNotes/reviewNotes.vue')),
}

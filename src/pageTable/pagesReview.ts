import { planned } from './page'

export default {
  '/pagesReview/addReview/addCarrierReview': planned('新增承运商评审'),
  '/pagesReview/addReview/addProcLocaLReview': planned('新增评审'),
  '/pagesReview/addReview/addSupplierReview': planned('新增供应商评审'),
  '/pagesReview/addReview/addVipReview': planned('新增VIP评审'),
  '/pagesReview/addReview/authCertificate': planned(''),
  '/pagesReview/addReview/toContractFile': planned(''),
  '/pagesReview/addReview/toEmailFile': planned(''),
  '/pagesReview/review/CarrierDateUpload': planned('资料上传'),
  '/pagesReview/review/procLocalDateUpload': planned('资料上传'),
  '/pagesReview/review/reviewList': planned('', { pullDown: true }),
  '/pagesReview/review/supplierDateUpload': planned('资料上传'),
  '/pagesReview/review/vipDateUpload': planned('资料上传'),
  '/pagesReview/reviewNotes/reviewNotes': planned('评审需知'),
}

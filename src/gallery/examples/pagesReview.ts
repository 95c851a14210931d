import type { Examples } from './example'

export default {
  '/pagesReview/addReview/addCarrierReview': { index: 2 },
  '/pagesReview/addReview/addProcLocaLReview': { index: 3 },
  '/pagesReview/addReview/addSupplierReview': { index: 1 },
  '/pagesReview/addReview/addVipReview': { index: 0 },
  '/pagesReview/addReview/authCertificate': {
    cust: '无锡恒达机械制造有限公司',
    mobile: '13900001111',
    contact: '周敏',
    cardNO: '32020419880612002X',
    contactTel: '13900002222',
  },
  '/pagesReview/addReview/toContractFile': {
    isAdd: true,
    corp: '无锡恒达机械制造有限公司',
    address: '江苏省无锡市惠山区钢城路8号',
    custFaxNo: '0510-83000002',
    bankAccount: '工商银行无锡惠山支行',
    accountNo: '1103020109200012345',
    custTelNum: '0510-83000001',
    agentUserName: '周敏',
    agentMobile: '13900002222',
    email: 'office@hengda.example',
    taxNo: '91320206MA1X00001A',
    userName: '陈立',
    mobile: '13800000001',
  },
  '/pagesReview/addReview/toEmailFile': {
    cust: '无锡恒达机械制造有限公司',
    email: 'office@hengda.example',
    mobile: '13900001111',
  },
  '/pagesReview/review/CarrierDateUpload': { applyTransId: 41303, adminIndexId: 42303, operation: 3 },
  '/pagesReview/review/procLocalDateUpload': { index: 2, applyProcId: 41203, adminIndexId: 42203, operation: 3 },
  '/pagesReview/review/reviewList': { index: 0 },
  '/pagesReview/review/supplierDateUpload': { supplierId: 41103, adminIndexId: 42103, operation: 3 },
  '/pagesReview/review/vipDateUpload': { applySaleId: 41003, adminIndexId: 42003, operation: 3 },
  '/pagesReview/reviewNotes/reviewNotes': {
    url: '/pagesReview/review/vipDateUpload?applySaleId=41004&adminIndexId=42004&operation=3',
  },
} satisfies Examples<'pagesReview'>

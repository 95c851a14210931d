import type { Examples } from './example'

export default {
  '/procPages/orderRecord/addLicense': { id: 6201 },
  '/procPages/orderRecord/billWhether': { id: 6201, navActive: 1 },
  '/procPages/orderRecord/transferOrderConfirmation': { id: 6251, navActive: 1 },
  '/procPages/orderRecord/lookProcMainCheckDetail': { id: 7501 },
  '/procPages/orderRecord/preDetails': { id: 7121 },
  '/procPages/orderRecord/preLoading': { id: 5202 },
  '/procPages/orderRecord/prewarehousingdetails': { id: 5301, billNo: 'RK10005301', library: '宝山钢材仓储园' },
  '/procPages/orderRecord/processingOrderConfirmed': { id: 7101, navActive: 1 },
  '/procPages/output/selectGoods': { depotID: 21, batch: true, cap: 2 },
  '/procPages/submit/success': { data: '提货申请' },
} satisfies Examples<'procPages'>

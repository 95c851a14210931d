import { myCoupon } from '@/api/procApi/coupon'
import { paymentForBalOfCustomer } from '@/api/procApi/invoice/fees'
import { pagerRecord } from '@/api/procApi/invoice/pager'
import { recordOf } from '@/api/procApi/page'
import { firstTerms, handOver } from '@/procPages/business/settlement/rules'
import { hasCode } from '@/shell/request'
import type { Examples } from './example'

async function openFees() {
  const reply = await paymentForBalOfCustomer({ pager: pagerRecord(1, 0) })
  const means = (hasCode(reply, 200) && reply.data) || undefined
  return { means, fees: means?.pager?.list ?? [] }
}

export default {
  '/procPages/business/settlement/detail': async () => {
    const [detail] = (await openFees()).fees
    return detail && { detail }
  },
  '/procPages/business/settlement/settlementPay': async () => {
    const { fees, means } = await openFees()
    return means && { info: handOver(fees.slice(0, 2), firstTerms, means) }
  },
  '/procPages/coupon/usageDetails': async () => {
    const use = recordOf(await myCoupon({ overdue: 1, ...pagerRecord(1, 1) }))?.pager?.list?.[0]
    if (!use?.idStr) return undefined
    const { idStr, biiTypeName, createDate, couponSum, couponLeftMoney } = use
    return { mainID: idStr, biiTypeName, createDate, couponSum, couponLeftMoney }
  },
  '/procPages/info/account/detail': { idStr: '9402', type: 2 },
  '/procPages/repayOther/repayOther': { idsStr: '88001,88002' },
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

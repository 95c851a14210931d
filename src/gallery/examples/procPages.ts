import { myCoupon } from '@/api/procApi/coupon'
import { paymentForBalOfCustomer } from '@/api/procApi/invoice/fees'
import { pagerRecord } from '@/api/procApi/invoice/pager'
import { recordOf } from '@/api/procApi/page'
import { handOver } from '@/procPages/business/settlement/rules'
import { hasCode } from '@/shell/request'
import type { Examples } from './example'

async function openFees() {
  const reply = await paymentForBalOfCustomer({ pager: pagerRecord(1, 0) })
  const means = (hasCode(reply, 200) && reply.data) || undefined
  return { means, fees: means?.pager?.list ?? [] }
}

export default {
  '/procPages/business/invoice/detail': { mainID: 9504, voiceNameTemp: '加工发票' },
  '/procPages/business/invoice/invoicepay': {
    invoice: '88101,88102',
    allPrice: '2040.50',
    realMoney: '2060.50',
    weight: '3.3',
    balFlag: '1',
    feeType: '9',
  },
  '/procPages/info/bank/edit': {
    card: {
      id: 9703,
      corpName: '陈立群',
      accountStyle: 1,
      bankAccount: '中国建设银行石家庄分行',
      accountNo: '6217001240005730601',
      bankAddress: '河北-石家庄市-长安区',
      isFirstCard: 0,
    },
  },
  '/procPages/business/settlement/detail': async () => {
    const [detail] = (await openFees()).fees
    return detail && { detail }
  },
  '/procPages/business/settlement/settlementPay': async () => {
    const { fees, means } = await openFees()
    return means && { info: handOver(fees.slice(0, 2), means) }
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
  '/procPages/signing/toTakeEffect': { id: 9100 },
  '/procPages/submit/success': { data: '提货申请' },
} satisfies Examples<'procPages'>

import { orderInfo } from '@/api/order/order'
import { purIndex } from '@/api/order/purchase'
import { confirmationOf, newTerms } from '@/pagesOrder/pur/contract/proposal'
import { hasCode } from '@/shell/request'
import type { Examples } from './example'

const orderID = 90316

async function proposedPurchase() {
  const [stage, hub] = await Promise.all([purIndex(90214), orderInfo(90214)])
  if (!hasCode(stage, 200) || !stage.data || !hasCode(hub, 200) || !hub.data?.order) return undefined
  const lines = (stage.data.needStockList ?? []).map((line) => ({ ...line, depot: '沣南库', checked: true }))
  const contact = { custMapID: 50011, supContracter: '钱思远', contracterMobil: '13700001001' }
  const supplier = { purSupId: 5001, supName: '岑北钢铁销售有限公司', contact }
  const terms = { ...newTerms(), stockType: '现货', bussType: '需方自理', payType: '全款' } as const
  return confirmationOf({ stage: stage.data, lines, supplier, terms }, hub.data.order)
}

export default {
  '/pagesOrder/apply/apply': { orderID },
  '/pagesOrder/bal/bal': { orderID },
  '/pagesOrder/changeOwner/changeOwner': { orderID },
  '/pagesOrder/checkPickSince/checkPickSince': { orderID },
  '/pagesOrder/checkPickSince/trans': { orderID },
  '/pagesOrder/process/process': { orderID },
  '/pagesOrder/pur/pur': { orderID: 90214 },
  '/pagesOrder/pur/stockResource': { id: 9021801, custName: '昆山沣南精密机械有限公司' },
  '/pagesOrder/pur/supplierInfo': { permit: 1, sum: 38000 },
  '/pagesOrder/pur/zoral_cgList': proposedPurchase,
  '/pagesOrder/sale/sale': { orderID: 90202 },
  '/pagesOrder/shortTrans/shortTrans': { orderID },
  '/pagesOrder/sign/sign': { orderID },
} satisfies Examples<'pagesOrder'>

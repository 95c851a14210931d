import type { Examples } from './example'

const orderID = 90316

export default {
  '/pagesOrder/apply/apply': { orderID },
  '/pagesOrder/bal/bal': { orderID },
  '/pagesOrder/changeOwner/changeOwner': { orderID },
  '/pagesOrder/checkPickSince/checkPickSince': { orderID },
  '/pagesOrder/checkPickSince/trans': { orderID },
  '/pagesOrder/process/process': { orderID },
  '/pagesOrder/pur/pur': { orderID },
  '/pagesOrder/pur/stockResource': { id: 9021801, custName: '昆山沣南精密机械有限公司' },
  '/pagesOrder/pur/supplierInfo': { permit: 1, sum: 38000 },
  '/pagesOrder/sale/sale': { orderID },
  '/pagesOrder/shortTrans/shortTrans': { orderID },
  '/pagesOrder/sign/sign': { orderID },
} satisfies Examples<'pagesOrder'>

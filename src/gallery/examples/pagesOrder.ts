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
  '/pagesOrder/sale/sale': { orderID },
  '/pagesOrder/shortTrans/shortTrans': { orderID },
  '/pagesOrder/sign/sign': { orderID },
} satisfies Examples<'pagesOrder'>

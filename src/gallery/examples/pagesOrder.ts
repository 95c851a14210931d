import { balList } from '@/api/bal/hub'
import { changeOwner } from '@/api/order/entry'
import { orderInfo } from '@/api/order/order'
import { purIndex } from '@/api/order/purchase'
import { newPay } from '@/api/pay/hub'
import { confirmationOf, newTerms } from '@/pagesOrder/pur/contract/proposal'
import { hasCode } from '@/shell/request'
import type { Examples } from './example'

async function proposedPurchase() {
  const [stage, hub] = await Promise.all([purIndex(90214), orderInfo(90214)])
  if (!hasCode(stage, 200) || !stage.data || !hasCode(hub, 200) || !hub.data?.order) return undefined
  const lines = (stage.data.needStockList ?? []).map((line) => ({ ...line, depot: '沣南库', checked: true }))
  const contact = { custMapID: 50011, supContracter: '钱思远', contracterMobil: '13700001001' }
  const supplier = { purSupId: 5001, supName: '岑北钢铁销售有限公司', contact }
  const terms = { ...newTerms(), stockType: '现货', bussType: '需方自理', payType: '全款' } as const
  return confirmationOf({ stage: stage.data, lines, supplier, terms }, hub.data.order)
}

async function entryRecords() {
  const reply = await changeOwner(90102)
  return hasCode(reply, 200) ? { list: reply.data?.inMains ?? [], orderID: 90102 } : undefined
}

async function paymentRecords() {
  const reply = await newPay(90147)
  return hasCode(reply, 200) ? { list: reply.data?.applyPayMainList ?? [] } : undefined
}

async function settlementRecords() {
  const reply = await balList(90167)
  if (!hasCode(reply, 200)) return undefined
  return { applyBalMainList: reply.data?.applyBalMainList ?? [], order: reply.data?.order, tab: 1 }
}

export default {
  '/pagesOrder/apply/apply': { orderID: 90141 },
  '/pagesOrder/apply/applyHistory': paymentRecords,
  '/pagesOrder/apply/procPay': { id: 9014159 },
  '/pagesOrder/apply/stoPay': { id: 9014153, orderID: 90141, depotID: 801, fileGuid: '9014153', contype: '转货权' },
  '/pagesOrder/bal/applyHistory': settlementRecords,
  '/pagesOrder/apply/applyMoney': { id: 9014152 },
  '/pagesOrder/bal/bal': { orderID: 90161 },
  '/pagesOrder/bal/procBal': { id: 9016258, orderID: 90162 },
  '/pagesOrder/bal/purBal': { id: 9016252, orderID: 90162 },
  '/pagesOrder/bal/saleBal': { id: 9016251, orderID: 90162 },
  '/pagesOrder/bal/transBal': { id: 9016260, orderID: 90162 },
  '/pagesOrder/bal/procDif': { id: 9016158, orderID: 90161 },
  '/pagesOrder/bal/purDif': { id: 9016152, orderID: 90161 },
  '/pagesOrder/bal/saleDif': { id: 9016151, orderID: 90161 },
  '/pagesOrder/bal/transDif': { id: 9016160, orderID: 90161 },
  '/pagesOrder/changeOwner/applyWarehouse': { id: 9010152, orderID: 90101 },
  '/pagesOrder/changeOwner/applyHistory': entryRecords,
  '/pagesOrder/changeOwner/changeOwner': { orderID: 90102 },
  '/pagesOrder/changeOwner/storageDetail': {
    storeInfo: { 'inMain.id': 9010254, 'inMain.depotID': 801 },
    orderID: 90102,
  },
  '/pagesOrder/checkPickSince/checkPickSince': { orderID: 90104, transType: 4 },
  '/pagesOrder/checkPickSince/pickSinceList': { orderID: 90106 },
  '/pagesOrder/checkPickSince/shortTransList': { orderID: 90107 },
  '/pagesOrder/checkPickSince/trans': { orderID: 90107 },
  '/pagesOrder/printPage/printPage': { id: 9021351, type: 1, orderID: 90213 },
  '/pagesOrder/process/process': { orderID: 90121 },
  '/pagesOrder/process/processAcceptance': { id: 9012258, orderID: 90122, data: { trueCheckWeight: 4 } },
  '/pagesOrder/process/processDetail': { id: 9012257 },
  '/pagesOrder/pur/pur': { orderID: 90214 },
  '/pagesOrder/pur/stockResource': { id: 9021801, custName: '昆山沣南精密机械有限公司' },
  '/pagesOrder/pur/supplierInfo': { permit: 1, sum: 38000 },
  '/pagesOrder/pur/zoral_cgList': proposedPurchase,
  '/pagesOrder/sale/sale': { orderID: 90202 },
  '/pagesOrder/shortTrans/dbInLine': { orderID: 90108, pickBillMainId: 9010865 },
  '/pagesOrder/shortTrans/mackBill': { orderID: 90107, mid: 9010759 },
  '/pagesOrder/shortTrans/inWareApply': { orderID: 90108, num: 1 },
  '/pagesOrder/shortTrans/outWareApply': { id: 90108, pickBillMainId: 9010860, status: 1 },
  '/pagesOrder/shortTrans/outWareDetail': {
    storeInfo: { 'inMain.id': 9010869, 'inMain.depotID': 802 },
    orderID: 90108,
  },
  '/pagesOrder/shortTrans/shortTrans': { orderID: 90108 },
  '/pagesOrder/shortTrans/shortTransList': { orderID: 90108 },
  '/pagesOrder/sign/outWareDetail': { id: 9010860 },
  '/pagesOrder/sign/invoiceApply': { orderID: 90125 },
  '/pagesOrder/sign/invoiceDetail': { id: 9012560, orderID: 90125 },
  '/pagesOrder/sign/invoiceHistory': { orderID: 90125 },
  '/pagesOrder/sign/invoiceSpDetail': { id: 9012560 },
  '/pagesOrder/sign/invoiceSpHistory': { orderID: 90125 },
  '/pagesOrder/sign/sign': { orderID: 90124, transType: 5, index: 7 },
  '/pagesOrder/sign/signCHistory': { orderID: 90124 },
  '/pagesOrder/sign/signHistory': { mid: 9012467, orderID: 90124 },
} satisfies Examples<'pagesOrder'>

import type { ProcLink, ReceiptBundle, ReceiptFee } from '@/api/procApi/procMain/receipts'
import { sameCode } from '@/common/codes'
import { money, tons } from '@/common/figures'
import { joined, orDash } from '@/common/texts'

/** The tabs of the receipts list. */
export const receiptTabs = { forecasts: 0, rawMaterial: 1, products: 2 }
/** Whether finished products are offered in the plant's storefront. */
export const display = { shown: 0, hidden: 1 }

export const cancelQuestion = (link?: ProcLink | null) =>
  sameCode(link?.procflag, 1)
    ? `该货物已关联加工单：${orDash(link?.procBillNo)}，删除后将连同该加工单一并更新。大侠，您确认删除吗？`
    : '你确定要取消此笔入库预报吗?'

const feeLabels = { 拆箱费: '拆箱费用', 运输费: '运输费用', 加班费: '加班费用', 其他费用: '其他费用' }
/** A receipt shows these four fees only; of two with one name, the later. */
export const feeFacts = (fees: ReceiptFee[]) =>
  Object.entries(feeLabels).map(([name, label]) => ({
    label,
    value: money(fees.findLast(({ feeTypeName }) => feeTypeName === name)?.feeSum ?? 0),
  }))

export const amountFacts = ({ quantity, unitName, weight }: ReceiptBundle) => [
  { label: '数量', value: joined([orDash(quantity), unitName], '') },
  { label: '重量', value: `${tons(weight)}吨` },
]
export const bundleFacts = (bundle: ReceiptBundle) => [
  { label: '捆包号', value: bundle.bagCode },
  { label: '规格', value: bundle.steSpec },
  ...amountFacts(bundle),
]

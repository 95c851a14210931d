/*
 * Fetches an input or an output bill by its id and brings both into one shape, so that a single
 * screen can show either. The two loaders follow the same path: ask the back-end, give the reason
 * if the bill is lacking, else build the head with its crew and one entry of facts for each line.
 * They differ in the fields they read, in the labels, and in the inspection that belongs to
 * inputs.
 */
import {
  searchOperatorinOutWareHouseinMainDetail,
  searchOperatorinOutWareHouseOutMainDetail,
  type NamedFile,
} from '@/api/dispatchApi/procOutPut'
import type { Id } from '@/common/codes'
import { tons } from '@/common/figures'
import { joined, orDash } from '@/common/texts'
import type { Goods } from '@/common/trade'
import type { Fact } from '@/components/records/FactList.vue'
import { whyNone } from '@/composables/refusal'
import { answered } from '@/shell/request'
import type { Head } from './BillHead.vue'

/** An input or an output bill, as their common screen shows it. */
export interface HandledBill {
  /**
   * Its weight is passed on as the back-end gives it, whereas the weights among the facts are
   * already text in tons.
   */
  head: Head
  lines: {
    /**
     * The whole line of the bill is handed over here, not a selection of its fields.
     */
    goods: Goods
    facts: Fact[]
    /** Only goods that come in are inspected. */
    quality?: { remark: string | null | undefined; pictures: NamedFile[] | null | undefined }
  }[]
}
/** Gives the bill, or why there is none; nothing when no answer came. */
export type LoadBill = (id: Id) => Promise<HandledBill | string | undefined>

export const loadInput: LoadBill = async (id) => {
  const reply = await searchOperatorinOutWareHouseinMainDetail(id)
  // No code is compared here: an answered reply that carries its bill is shown. The check must
  // come before the destructuring below, which relies on data being there.
  if (!answered(reply) || !reply.data?.wareHouseinMain) return whyNone(reply, '暂无信息')
  const { wareHouseinMain: bill, wareHouseinLines: lines, billFlowFiles: files } = reply.data
  // The order of the crew and of the facts is the order of the arrays. A bill without lines gets
  // an empty list, and its head is still shown.
  return {
    head: {
      billNo: bill.billNo,
      weight: bill.totalWeight,
      fact: { label: '收货仓库', value: bill.depot },
      files,
      crew: [
        { label: '收发工', value: bill.inOuter },
        { label: '行车工', value: bill.craneDriver },
        { label: '拆箱工', value: bill.unpackingWorker },
      ],
    },
    lines: (lines ?? []).map((line) => ({
      goods: line,
      facts: [
        { label: '捆包号', value: line.bagCode },
        { label: '数量', value: `${orDash(line.quantity)}张` },
        { label: '规格', value: line.steSpec },
        { label: '重量', value: `${tons(line.weight)}吨`, main: true },
        { label: '资源号', value: line.resourceCode },
        { label: '毛重', value: `${tons(line.crossWeight)}吨` },
        { label: '炉号', value: line.productCode },
      ],
      quality: { remark: line.remark, pictures: line.billFlowFileList },
    })),
  }
}

/**
 * Unlike an input, a shipment reads its total from weight and its first worker from outUser, and
 * unpackingWorker appears as 装箱工 instead of 拆箱工. Quantities take the unit of their line, where
 * inputs have a fixed 张. No quality is set.
 */
export const loadOutput: LoadBill = async (id) => {
  const reply = await searchOperatorinOutWareHouseOutMainDetail(id)
  if (!answered(reply) || !reply.data?.wareHouseOutMain) return whyNone(reply, '暂无信息')
  const { wareHouseOutMain: bill, wareHouseOutLines: lines, billFlowFiles: files } = reply.data
  return {
    head: {
      billNo: bill.billNo,
      weight: bill.weight,
      fact: { label: '提单号', value: bill.managerBillNo },
      files,
      crew: [
        { label: '收发工', value: bill.outUser },
        { label: '行车工', value: bill.craneDriver },
        { label: '装箱工', value: bill.unpackingWorker },
      ],
    },
    lines: (lines ?? []).map((line) => ({
      goods: line,
      facts: [
        { label: '捆包号', value: line.bagCode },
        { label: '数量', value: joined([orDash(line.quantity), line.unitName], '') },
        { label: '规格', value: line.steSpec },
        { label: '重量', value: `${tons(line.weight)}吨`, main: true },
        { label: '库位', value: line.locationCode },
      ],
    })),
  }
}

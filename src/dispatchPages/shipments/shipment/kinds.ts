/*
 * Gives the shipment screen one interface for two kinds of pick-up bill, which have their own
 * requests, field names and reply codes. Loading turns a reply into a LoadedBill or a reason,
 * marksOf adds what a card shows besides, and ship sends the shipment and reports whether the
 * screen is done. The bodies to be sent are built by the rules module, so what stays here is the
 * reading of replies.
 */
import type { PersonChoose } from '@/api/dispatchApi/persons'
import {
  lookProcWeightMemoLogMainDetail,
  saveProcWeightMemoLogMainToSend,
  saveWareHOuseOutlineToProcWeightMemo,
  searchWareHouseOutMainForSend,
  type PickupCar,
  type ShipmentLine,
  type ShipmentQuery,
} from '@/api/dispatchApi/shipment'
import { sameCode, type Id } from '@/common/codes'
import { orDash } from '@/common/texts'
import { whyNone } from '@/composables/refusal'
import { hasCode, type Reply } from '@/shell/request'
import { billBody, isSplit, weightMemoBody, type Shipment } from './rules'

interface LoadedBill {
  /**
   * The id from the loaded bill, or the requested one where the reply has none.
   */
  billID: Id
  billNo?: string | null
  cars: PickupCar[]
  lines: ShipmentLine[]
  personChoose?: PersonChoose | null
}

/** All that differs between the two kinds of pick-up bill. */
export interface BillKind {
  /** The bill, or why the back-end won't give it; nothing when no answer came. */
  load: (id: Id, query: ShipmentQuery) => Promise<LoadedBill | string | undefined>
  /** What a line's card shows besides the usual. */
  marksOf: (line: ShipmentLine) => { packing: string; isSplit?: boolean }
  /** `isOver`: nothing more is to be done on this screen. */
  ship: (shipment: Shipment) => Promise<{ reply: Reply; news?: string | null; isOver: boolean }>
}

export const ordinaryBill: BillKind = {
  async load(id, query) {
    const reply = await searchWareHouseOutMainForSend(id, query)
    // Becomes false or empty unless the code is 200 and there is data, so one check below covers a
    // refusal, a lacking answer and an empty reply.
    const data = hasCode(reply, 200) && reply.data
    if (!data) return whyNone(reply, '暂无信息')
    // Absent cars and lines become empty lists, so the screen can go through them without a check.
    return {
      billID: data.wareHouseOutMain?.id ?? id,
      billNo: data.wareHouseOutMain?.billNo,
      cars: data.wareHouseOutMainCars ?? [],
      lines: data.wareHouseOutLines ?? [],
      personChoose: data.personChoose,
    }
  },
  marksOf: (line) => ({ packing: orDash(line.packTypeName), isSplit: isSplit(line) }),
  async ship(shipment) {
    const reply = await saveWareHOuseOutlineToProcWeightMemo(billBody(shipment))
    // The result counts only with code 201. A 0 ends the screen with the fixed success text, a 1
    // ends it with the message of the back-end. With code 200 the result is left undefined, so the
    // message is shown and the user stays on the screen.
    const result = hasCode(reply, 201) ? reply.data : undefined
    if (sameCode(result, 0)) return { reply, news: '出库码单已生成！', isOver: true }
    // Here 200 is a refusal.
    return { reply, news: reply.msg, isOver: sameCode(result, 1) || hasCode(reply, 204) }
  },
}

/**
 * Reads its number from allBillNo and its lines from the log of the weight memo, but has the cars
 * under the same name as an ordinary bill.
 */
export const weightMemoBill: BillKind = {
  async load(id, query) {
    const reply = await lookProcWeightMemoLogMainDetail(id, query)
    const data = hasCode(reply, 200) && reply.data
    if (!data) return whyNone(reply, '暂无信息')
    return {
      billID: data.procWeightMemoLogMain?.id ?? id,
      billNo: data.procWeightMemoLogMain?.allBillNo,
      cars: data.wareHouseOutMainCars ?? [],
      lines: data.procWeightMemoLogLineList ?? [],
      personChoose: data.personChoose,
    }
  },
  // The line is not looked at: packing is a fixed dash and no split is marked.
  marksOf: () => ({ packing: '--' }),
  async ship(shipment) {
    const reply = await saveProcWeightMemoLogMainToSend(weightMemoBody(shipment))
    // Here 200 is the success, unlike with an ordinary bill, and the news comes from message
    // instead of msg. With other codes the screen stays open.
    return { reply, news: reply.message, isOver: hasCode(reply, 200) }
  },
}

import type { BillLine, Fee, LineGroup, PickUp } from '@/api/procApi/procMain/bills'
import type { StoredCar } from '@/api/procApi/procMain/vehicles'
import { sameCode, type Id } from '@/common/codes'
import { numberOf, sum } from '@/common/decimal'
import { money } from '@/common/figures'
import type { Received } from '@/common/received'
import type { Status } from '@/components/records/StatusTag.vue'

export const pickUpType = 1
export const transferType = 2

type Progress = Received<{ billType: Id; isUserConfirm: Id; permit: Id }>

const toAgree: Status = { tone: 'waiting', text: '待确认' }
const inReview: Status = { tone: 'waiting', text: '待审核' }
const running: Status = { tone: 'running', text: '提货中' }
const finished: Status = { tone: 'approved', text: '已完成' }
/** By `permit`, once the owner has agreed. */
const early = [inReview, toAgree]
const stages: { [billType: string]: Status[] } = {
  [pickUpType]: [...early, running, running, running, finished],
  [transferType]: [...early, running, finished],
}

function stageOf({ billType, permit }: Progress) {
  return (stages[String(billType)] ?? early).find((_, code) => sameCode(permit, code))
}
/** Undefined for a state that has no name. */
export function billState(bill: Progress): Status | undefined {
  if (sameCode(bill.isUserConfirm, 0)) return toAgree
  return sameCode(bill.isUserConfirm, 1) ? stageOf(bill) : undefined
}
export const isFinished = (bill: Progress) => stageOf(bill) === finished
export const canAgree = (bill: Progress) => sameCode(bill.isUserConfirm, 0) && numberOf(bill.permit) > 0

/** A bill of lading or a transfer, under the names of the first. */
export interface BillDetail extends PickUp {
  billType: number
  cars?: StoredCar[] | null
  groups: LineGroup[]
  fees: Fee[]
  cancelFlag?: Id | null
}
export const isPickUp = (bill: BillDetail) => bill.billType === pickUpType
/** Not once all its lines have been cancelled. */
export const hasGoods = (bill: BillDetail) => bill.groups.some(({ data }) => data?.length)

export const ownVehicles = 1
export const fetchesItself = (bill: BillDetail) => sameCode(bill.shiprequirement, ownVehicles)
export const canEditCars = (bill: BillDetail) => fetchesItself(bill) && !isFinished(bill)
/** Older bills carry their one vehicle themselves. */
export function carsOf(bill: BillDetail): Omit<StoredCar, 'id'>[] {
  if (bill.cars?.length) return bill.cars
  const { truckNo, truckUserName, truckUserCardNo, truckTelNum } = bill
  return [{ transCarNo: truckNo, pickUser: truckUserName, pickCardNo: truckUserCardNo, pickMobile: truckTelNum }]
}

export const canCancel = (bill: BillDetail) =>
  numberOf(bill.cancelFlag) <= 0 && !sameCode(bill.isOut, 1) && !isFinished(bill)

export function cancellableLines(bill: BillDetail): BillLine[] {
  if (!canCancel(bill)) return []
  const isFree = ({ isOut, modifyFlag }: BillLine | LineGroup) => !sameCode(isOut, 1) && !sameCode(modifyFlag, 1)
  if (isPickUp(bill)) return bill.groups.filter(isFree).flatMap(({ data }) => data?.filter(isFree) ?? [])
  return bill.groups.flatMap(({ data }) => data?.filter(({ isOut }) => !sameCode(isOut, 1)) ?? [])
}

/** What the code sheet shows and hides; `asked` marks what differs from the usual. */
export function requirementsOf({ outRequire }: PickUp) {
  const codes = String(outRequire ?? '').split(',')
  const has = (code: number) => codes.some((one) => sameCode(one.trim(), code))
  const shown = ['牌号', '钢厂', '提货单位'].map((name, at) => {
    const asked = has(at + 1)
    return { text: `${asked ? '隐藏' : '显示'}${name}`, asked }
  })
  return has(4) ? [...shown, { text: '过磅出库', asked: true }] : shown
}

/** Our label, and the back-end's name. */
const feeNames = {
  吊装费用: '吊费',
  装箱费用: '装箱费',
  仓储费用: '仓储费',
  运输费用: '运输费',
  过磅费用: '过磅费用',
  码头费用: '码头费用',
  拆包费用: '拆包费用',
  加班费用: '加班费',
  过户费用: '转库费',
  其他费用: '其他费用',
  加工费用: '加工费',
}
/** Of two fees of one name the later shows. The total counts all, also those without a label. */
export function feeFacts(fees: Fee[]) {
  const named = Object.entries(feeNames).map(([label, name]) => {
    const amount = fees.findLast(({ feeTypeName }) => feeTypeName === name)?.feeSum
    return { label, value: amount ? money(amount) : '无' }
  })
  return [...named, { label: '费用合计', value: money(sum(fees.map(({ feeSum }) => feeSum))), main: true }]
}

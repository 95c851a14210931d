/*
 * Lists pick-up and transfer bills, shows their details, and lets the owner agree to them or
 * cancel lines. A bill moves from review to a permit, then by agreement to released, and some time
 * later it ships. The handlers work on the bill objects in the plant's list, so a change shows in
 * the next request. Pick-ups and transfers share agree and cancel, but each route looks among
 * bills of its own type.
 */
import { Hono, type Context } from 'hono'
import { caller } from '../accounts.ts'
import { newestFirst, now, secondsUntil } from '../days.ts'
import { sum } from '../exact.ts'
import { answer, byID, idsIn, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { standingOf } from './companies.ts'
import { answersAbout, batch, goodsOf, grouped, headOf, ok, paged, paperMatches, refused } from './replies.ts'
import { feesOf, hasLeft, isPickUp, listedBills, outDateOf, ship } from './shipping.ts'
import { billType, totalOf, type Bill } from './state.ts'
import { vehiclesOf } from './vehicles.ts'

/**
 * The permit is 0 under review, 1 once the staff allow the bill, and this after the owner agrees.
 */
const released = 2
/**
 * Needs the staff's permit first, and turns false on agreement, so a bill can't be agreed to
 * twice.
 */
const canAgree = (bill: Bill) => !bill.isUserConfirm && bill.permit > 0
const isReleased = (bill: Bill) => bill.isUserConfirm === 1 && bill.permit >= released
/**
 * Keyed by the orderStatus of the form. Tab 1 also holds bills still under review, since it takes
 * whatever isn't released.
 */
const tabs: { [orderStatus: string]: (bill: Bill) => boolean } = {
  1: (bill) => !isReleased(bill),
  2: (bill) => isReleased(bill) && !hasLeft(bill),
  3: hasLeft,
}

/**
 * Shared by the list and both detail replies. The countdown drops to 0 once there is a permit,
 * even if review time is left.
 */
export const billRow = (bill: Bill) => ({
  ...headOf(bill),
  billType: bill.billType,
  pickCorp: bill.pickCorp,
  permit: bill.permit,
  isUserConfirm: bill.isUserConfirm,
  leaveTime: bill.permit ? 0 : secondsUntil(bill.reviewEnd),
  feeSum: sum(feesOf(bill), ({ feeSum }) => feeSum),
})

function groupsOf({ lines }: Bill) {
  const rows = lines.map((line) => ({
    ...goodsOf(line),
    isOut: line.outDate ? 1 : 0,
    modifyFlag: line.modifyFlag ?? 0,
  }))
  // A group has a flag only if all its lines have it: with two of three lines out, isOut is 0.
  return grouped(rows).map((group) => ({
    ...group,
    isOut: Number(group.data.every(({ isOut }) => isOut)),
    modifyFlag: Number(group.data.every(({ modifyFlag }) => modifyFlag)),
  }))
}
/**
 * A cancelFlag set on the bill wins, even if it is 0; otherwise a bill without lines counts as
 * cancelled.
 */
const feesAndRights = (bill: Bill) => ({
  fees: feesOf(bill),
  cancelFlag: bill.cancelFlag ?? Number(!bill.lines.length),
})

/**
 * Gives the first reason found, or undefined if the lines may go. One bad id refuses the whole
 * request, so no cancellation is done by halves.
 */
function whyNotCancel(bill: Bill, ids: number[]) {
  if (bill.cancelFlag) return '该提单的费用已结算，不能取消'
  if (!ids.length) return '请选择需要取消的明细'
  for (const id of ids) {
    const line = byID(bill.lines, id)
    if (!line) return '所选明细不存在或已取消'
    if (line.outDate) return `捆包号${line.bundle.bagCode}已出库，不能取消`
    if (line.modifyFlag) return `捆包号${line.bundle.bagCode}正在装车，不能取消`
  }
}

/** Following pick-ups and transfers of title. */
export function bills(world: World) {
  const { plant, staff } = world
  // A function, because agreements and permits change the answer between requests.
  const waiting = () => listedBills(plant).filter(canAgree)
  // A bill of the other type is not found, so a pick-up route can't touch a transfer.
  const ofType = (type: number) =>
    answersAbout(() => plant.bills.filter((bill) => bill.billType === type), '提单不存在')
  const aboutPickUp = ofType(billType.pickUp)
  const aboutTransfer = ofType(billType.transfer)

  const list = answer((form) => {
    // An unknown or missing orderStatus has no tab and lets bills of any state through to the
    // paper filter.
    const found = listedBills(plant).filter(
      (bill) => (tabs[form.orderStatus]?.(bill) ?? true) && paperMatches(form, bill),
    )
    return ok(paged(form, newestFirst(found, (bill) => bill.createDate).map(billRow)))
  })

  const pickUpDetail = aboutPickUp((bill) => {
    // Truck and delivery may be undefined; spreading them then adds no fields.
    const { outRequire, shiprequirement, truck, delivery } = bill
    const { quantity: realQuantity, weight: realWeight } = totalOf(bill.lines)
    const isOut = outDateOf(bill) ? 1 : 0
    return ok({
      wareHouseOutMain: {
        ...billRow(bill),
        outRequire,
        shiprequirement,
        realQuantity,
        realWeight,
        isOut,
        ...truck,
        ...delivery,
      },
      wareHouseOutMainCars: vehiclesOf(world, bill),
      wareHouseOutLineGroups: groupsOf(bill),
      ...feesAndRights(bill),
    })
  })
  const transferDetail = aboutTransfer((bill) => {
    const { quantity: sumQuantity, weight: sumWeight } = totalOf(bill.lines)
    return ok({
      exOwner: { ...billRow(bill), receiveOwner: bill.pickCorp, sumQuantity, sumWeight },
      exOwnerLineGroups: groupsOf(bill),
      ...feesAndRights(bill),
    })
  })

  // Callers must pass bills that still wait for agreement, as each call schedules a shipment.
  function release(bill: Bill) {
    bill.isUserConfirm = 1
    bill.permit = released
    // The moment is read when the shipment runs, not when the owner agrees.
    staff.later(() => ship(plant, bill, now()), 30)
  }
  function agree(bill: Bill, _: Form, c: Context) {
    // Checked before the debt, so a bill that can't be agreed to gets that answer even for an
    // overdue account.
    if (!waiting().includes(bill)) return refused('该提单当前不能确认')
    if (standingOf(caller(c)).isOverdue) return { code: 300, message: '尚有欠款未付清' }
    release(bill)
    return ok()
  }
  // The waiting bills are gathered before the first is released, so the list doesn't shrink while
  // batch works through it.
  const agreeToAll = answer((_, c) =>
    standingOf(caller(c)).isOverdue ? refused('尚有欠款未付清') : batch(waiting(), release),
  )

  // Changes nothing: it lets the page ask beforehand. A printed bill gets 201 with a notice rather
  // than a refusal.
  const mayCancel = aboutPickUp((bill, { idStr }) => {
    const why = whyNotCancel(bill, idsIn(idStr))
    if (why) return refused(why)
    return bill.isPrinted ? { code: 201, data: '已打印出库码单' } : ok()
  })
  function cancel(bill: Bill, { idStr }: Form) {
    const ids = idsIn(idStr)
    // Checked again here, as a line may have left or begun loading since mayCancel answered.
    const why = whyNotCancel(bill, ids)
    if (why) return refused(why)
    bill.lines = bill.lines.filter(({ id }) => !ids.includes(id))
    // If two of three lines are out and the third is cancelled, nothing is left to wait for and
    // the bill is finished now. The test also holds for an empty list, so cancelling the last line
    // ends the bill too.
    if (bill.lines.every(({ outDate }) => outDate)) ship(plant, bill, now())
    return ok(isPickUp(bill) ? '取消提货成功' : '取消过户成功')
  }

  return new Hono()
    .post('/searchAllWareHouseOutMainOrderForInfo', list)
    .post('/searchAllIsNotConfirmByOwnerID', (c) => c.json(ok(waiting().length)))
    .post('/updateWareHouseOutMainForConfirmBatchForOutAndWeo', agreeToAll)
    .post('/searchWareHouseOutMainDetailsByID', pickUpDetail)
    .post('/updateWareHouseOutMainForConfirm', aboutPickUp(agree))
    .post('/queryWarehouseOutLinePowerByIDs', mayCancel)
    .post('/updateWareHouseOutMainOfCancel', aboutPickUp(cancel))
    .post('/searchExOwnerDetailsByID', transferDetail)
    .post('/updateExOwnerForConfirm', aboutTransfer(agree))
    .post('/updateExOwnerOfCancel', aboutTransfer(cancel))
}

/*
 * Lists the bills of lading that wait for a truck, ships chosen lines of them and shows what has
 * left. Ordinary bills and weight memos live in one list but have separate detail and shipping
 * routes with different field names; both shipping routes end in the same function. That function
 * moves lines from the pickup to a new shipment and counts it for the report. A bill stays listed
 * until its last line has gone.
 */
import { Hono } from 'hono'
import { dayText } from '../days.ts'
import { figure } from '../exact.ts'
import { allOf, answer, byID, fieldsOf, has, type Form } from '../forms.ts'
import { windowOf } from '../pager.ts'
import type { World } from '../world.ts'
import { crewIn, ok, refused, sortedBy, within } from './replies.ts'
import { billNoOf, countedShipment, fromWeightMemo, newID, weightOut, type Pickup, type Shipment } from './state.ts'

/**
 * Areas are the parts before the hyphen, each named once and sorted: B2-07, A1-15 and A1-02 give
 * "A1,B2". A code without a hyphen, such as D1, is its own area.
 */
function outputRow(bill: Pickup | Shipment) {
  const { id, billNo, depot, owner, pickCorp, truckNo, moneySum, lines } = bill
  const areas = new Set(lines.map(({ locationCode }) => locationCode.split('-')[0]))
  const locationCodes = [...areas].toSorted().join()
  return { id, billNo, depot, owner, pickCorp, truckNo, moneySum, locationCodes, realLeftWeight: weightOut(bill) }
}
export function pickupRow(bill: Pickup) {
  const { createBillType, permit, waitingTime } = bill
  return { ...outputRow(bill), createBillType, permit, waitingTime }
}

/**
 * shipBill compares an objection with this text to choose its code, so ship has to return this
 * very constant.
 */
const alreadyShipped = '所选明细已发货，请勿重复操作'

/** Goods leave: the bills that wait for their trucks, and what has been shipped. */
export function shipping(world: World) {
  // One search text is tried on the truck, the owner and the number of the bill; a match in one of
  // them is enough.
  const pickupsOf = (text: unknown) =>
    world.warehouse.pickups.filter(({ truckNo, owner, billNo }) =>
      [truckNo, owner, billNo].some((one) => has(one, text)),
    )
  // Filtered anew on each call, because ship puts a new array in the place of warehouse.pickups.
  const ordinary = () => world.warehouse.pickups.filter(({ createBillType }) => createBillType !== fromWeightMemo)
  const memos = () => world.warehouse.pickups.filter(({ createBillType }) => createBillType === fromWeightMemo)

  /** Ships the lines on the vehicles, or tells why not. */
  function ship(bill: Pickup | undefined, lineIDs: unknown, carIDs: unknown, form: Form) {
    const { warehouse } = world
    if (!lineIDs) return '请选择发货明细'
    // A bill that is gone and lines that are gone get the same answer, since shipped lines leave
    // their bill and an emptied bill leaves the list. Sending the same request twice thus ends
    // here.
    const lines = bill && allOf(bill.lines, lineIDs)
    if (!lines) return alreadyShipped
    const cars = allOf(bill.cars, carIDs)
    if (!cars) return '提货车辆不属于该提单'
    // The sum may be text such as "0.00", so it is turned into a number before it is compared.
    if (figure(bill.moneySum) > 0) return '该提单尚未付款'

    // All checks come before this step, so a refused request uses up no id and changes nothing.
    const id = newID(warehouse)
    const bizDate = dayText()
    // The fields after the spread replace those of the pickup: only the chosen vehicles and lines
    // go along, and truckNo lists the plates of those vehicles. The billNo is kept, so several
    // shipments can carry the number of one bill of lading.
    const shipment = {
      ...bill,
      id,
      outNo: billNoOf('Out', bizDate, id),
      bizDate,
      truckNo: cars.map(({ transCarNo }) => transCarNo).join(),
      crew: crewIn(fieldsOf(form, 'procWeightMemo.'), { receiver: 'outuser' }),
      cars,
      lines,
    }
    // New entries go to the front, where the newest are kept.
    warehouse.shipments.unshift(shipment)
    warehouse.counted.unshift(countedShipment(shipment))
    // The filter makes a new array and compares by identity, so lines must hold the bill's own
    // objects. Shipping one of the three lines of bill 6101 leaves it with two.
    bill.lines = bill.lines.filter((line) => !lines.includes(line))
    // This has to follow the step above, which may just have emptied the bill.
    warehouse.pickups = warehouse.pickups.filter((one) => one.lines.length)
  }

  const list = answer((form) => {
    const found = pickupsOf(form['wareHouseOutMain.truckNo'])
    const listed = windowOf(form, found)
    // Only bills on the page shown are settled. The flag is cleared first, so that listing the
    // bill again does not hand over a second callback.
    for (const bill of listed.filter(({ isAboutToPay }) => isAboutToPay)) {
      bill.isAboutToPay = false
      world.staff.later(() => (bill.moneySum = 0))
    }
    // finalmax counts all matches, not just those on this page.
    return ok({ wareHouseOutMains: listed.map(pickupRow), wareHouseOutMain: { finalmax: found.length } })
  })

  const trucks = answer((form) => {
    // A truck with several bills appears once, in the place of its first bill.
    const plates = new Set(pickupsOf(form['wareHouseOutMain.truckNo']).map(({ truckNo }) => truckNo))
    return ok([...plates].map((truckNo) => ({ truckNo })))
  })

  const billDetail = answer((form) => {
    const bill = byID(ordinary(), form['wareHouseOutMain.id'])
    if (!bill) return refused('提货单不存在或已发货')
    return ok({
      wareHouseOutMain: pickupRow(bill),
      wareHouseOutMainCars: bill.cars,
      wareHouseOutLines: sortedBy(form, bill.lines),
      personChoose: bill.crew,
    })
  })

  const memoDetail = answer((form) => {
    // Looked up among the memos only, so the id of an ordinary bill is refused here, just as
    // billDetail refuses a memo's.
    const bill = byID(memos(), form.id)
    if (!bill) return refused('提货单不存在或已发货')
    return ok({
      procWeightMemoLogMain: { id: bill.id, allBillNo: bill.billNo },
      wareHouseOutMainCars: bill.cars,
      procWeightMemoLogLineList: sortedBy(form, bill.lines),
      personChoose: bill.crew,
    })
  })

  const shipBill = answer((form) => {
    // The key of the bill's number carries the vehicles.
    const { id, esBillID: lineIDs, billNo: carIDs } = fieldsOf(form, 'wareHouseOutMain.')
    // Fetched before shipping and kept, because afterwards the bill may no longer be in the list,
    // and isReviewed is still needed for the reply.
    const bill = byID(ordinary(), id)
    const objection = ship(bill, lineIDs, carIDs, form)
    // The codes are text, and "200" stands for a refusal here; success is "201". In shipMemo "200"
    // means success.
    if (objection) return { code: objection === alreadyShipped ? '204' : '200', msg: objection }
    return bill!.isReviewed
      ? { code: '201', msg: '发货成功，出库码单待审核', data: 1 }
      : { code: '201', msg: '操作成功', data: 0 }
  })

  const shipMemo = answer((form) => {
    const { id, allBillID: lineIDs, outMainCarIds } = fieldsOf(form, 'procWeightMemoLogMain.')
    const objection = ship(byID(memos(), id), lineIDs, outMainCarIds, form)
    return objection ? refused(objection) : { code: '200', message: '发货成功' }
  })

  const shipped = answer((form) => {
    const { staltbizDate, endbizDate } = fieldsOf(form, 'wareHouseOutMain.')
    const found = within(world.warehouse.shipments, staltbizDate, endbizDate)
    const listed = windowOf(form, found)
    // Tests the page, not the matches, so a page past the end also gets null instead of an empty
    // list.
    if (!listed.length) return ok(null, '无数据')
    return ok({ wareHouseOutMains: listed.map(outputRow), wareHouseOutMain: { finalmax: found.length } })
  })

  const shippedDetail = answer((_, c) => {
    const shipment = byID(world.warehouse.shipments, c.req.query('id'))
    if (!shipment) return refused('出库单不存在')
    const { cars, lines } = shipment
    return ok({ wareHouseOutMain: outputRow(shipment), wareHouseOutMainCars: cars, wareHouseOutLineList: lines })
  })

  return new Hono()
    .post('/searchWareHouseOutListForWeChat', list)
    .post('/searchWareHouseOutListForTrucNo', trucks)
    .post('/searchWareHouseOutMainForSend', billDetail)
    .post('/lookProcWeightMemoLogMainDetail', memoDetail)
    .post('/saveWareHOuseOutlineToProcWeightMemo', shipBill)
    .post('/saveProcWeightMemoLogMainToSend', shipMemo)
    .post('/searchWareHouseOutMainOutPage', shipped)
    .post('/searchWareHouseOutLineDetailByID', shippedDetail)
}

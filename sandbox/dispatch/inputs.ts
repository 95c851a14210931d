/*
 * Takes goods in by two ways: confirming lines of a booking, or saving a bill that had none. Both
 * turn the sent lines into numbers with `withFigures`, put them to `objectionTo` and only then
 * call `receive`, so a refused request leaves the lists as they were. Confirmed lines leave their
 * booking, which disappears with its last one. Files are looked up by bill id, so the receipt has
 * to be attached before either way can succeed.
 */
import { Hono, type Context } from 'hono'
import { caller, userOf } from '../accounts.ts'
import { dayText } from '../days.ts'
import { figure, sum } from '../exact.ts'
import { answer, byID, fieldsOf, has, type Form } from '../forms.ts'
import { windowOf } from '../pager.ts'
import type { World } from '../world.ts'
import { crewIn, filesOf, listOf, ok, refused } from './replies.ts'
import { crewOf, owners } from './seeds/people.ts'
import {
  billNoOf,
  countedInput,
  depots,
  isDisputed,
  isUsed,
  newID,
  tables,
  weightIn,
  type Input,
  type InputLine,
} from './state.ts'

const plant = { compID: 21, comp: '澜沣加工中心' }

/**
 * The first line speaks for the whole booking in name and unit, so a booking without lines would
 * throw here; `confirm` drops those it has emptied.
 */
function bookingRow(booking: Input) {
  const { id, billNo, owner, ownerID, depot, depotID, machine = '', lines } = booking
  return {
    id,
    billNo,
    owner,
    ownerID,
    depot,
    depotID,
    machine,
    steNameOne: lines[0]!.steName,
    unitName: lines[0]!.unitName,
    totalQuantity: sum(lines, ({ quantity }) => quantity),
    totalWeight: weightIn(booking),
  }
}
/**
 * The order's id and number are derived from the booking: id 12 gives prOrderID 70012, and WIN in
 * the number becomes YY.
 */
const bookingHead = (booking: Input) => ({
  ...bookingRow(booking),
  ...plant,
  inType: 1,
  prOrderID: booking.id + 70000,
  prOrderBillNO: booking.billNo.replace('WIN', 'YY'),
  tagType: 1,
  tagTypeName: '原厂标签',
  isConfirm: 0,
  createBillType: 1,
  balanceCorpID: booking.ownerID,
  balanceCorp: booking.owner,
  createUserID: 611,
  createUser: '顾明远',
  sumWeight: weightIn(booking),
  permitPut: 1,
})

/**
 * A cross weight of 0 becomes null, meaning none was given, while a quantity or weight of 0 stays
 * and is refused by `objectionTo`. The cast checks nothing about the other fields.
 */
const withFigures = (line: Form) =>
  ({
    ...line,
    id: Number(line.id),
    quantity: figure(line.quantity),
    weight: figure(line.weight),
    crossWeight: figure(line.crossWeight) || null,
  }) as InputLine

/** Goods come in, booked or not. */
export function inputs(world: World) {
  // One matching line is enough to find a booking, which then comes with all its lines.
  const bookingsOf = (text: unknown) =>
    world.warehouse.bookings.filter(
      ({ owner, lines }) =>
        has(owner, text) || lines.some(({ steName, steSpec }) => has(steName, text) || has(steSpec, text)),
    )
  // The names come from open bookings, each once, so an owner drops out when the last of its
  // bookings is confirmed.
  const ownersOf = (text?: unknown) =>
    [...new Set(bookingsOf(text).map(({ owner }) => owner))].map((owner) => ({ owner }))

  // Gives the first reason to refuse, or undefined if there is none; the order of the checks
  // decides which message is shown.
  function objectionTo(c: Context, billID: number, lines: InputLine[]) {
    if (!lines.length) return '没有入库明细'
    if (!filesOf(world, c, tables.input, billID).length) return '请上传签收单'
    for (const [at, { bagCode, locationCode, weight, quantity }] of lines.entries()) {
      if (!bagCode || !locationCode) return '捆包号和库位不能为空'
      // For codes A, B, A the third line has index 2 and finds the first A at 0, so it is a
      // repeat; the first A finds itself and passes.
      const isRepeated = lines.findIndex((line) => line.bagCode === bagCode) < at
      if (isRepeated || isUsed(world.warehouse, bagCode)) return `捆包号${bagCode}已存在`
      if (isDisputed(bagCode)) return `捆包号${bagCode}存在质量异议`
      if (weight <= 0 || quantity <= 0) return `捆包号${bagCode}的数量和重量必须大于0`
    }
  }

  /** Lines that arrive later join those of their bill that are there already. */
  function receive(input: Input) {
    const { warehouse } = world
    // A booking confirmed in two parts arrives here twice under one id. The second call puts both
    // parts in one bill, moves it to the front and drops the earlier version, so no bill is listed
    // twice.
    const earlier = byID(warehouse.received, input.id)
    const whole = { ...input, lines: [...(earlier?.lines ?? []), ...input.lines] }
    warehouse.received = [whole, ...warehouse.received.filter((one) => one !== earlier)]
    // Counted anew from all lines, old and new, and matched by bill number instead of id.
    warehouse.counted = [
      countedInput(whole, dayText()),
      ...warehouse.counted.filter(({ allBillNo }) => allBillNo !== whole.billNo),
    ]
  }

  const list = answer((form) => {
    // `inCount` covers all matches, not just the rows in the window.
    const found = bookingsOf(form['wareHouseinMain.owner'])
    return ok({ wareHouseinMains: windowOf(form, found).map(bookingRow), inCount: found.length })
  })

  const detail = answer((form, c) => {
    const booking = byID(world.warehouse.bookings, form['wareHouseinMain.id'])
    if (!booking) return refused('预约入库单不存在或已入库')
    return ok({
      wareHouseinMain: bookingHead(booking),
      wareHouseinLines: booking.lines.map((line) => ({
        ...line,
        billFlowFileList: filesOf(world, c, tables.inputLine, line.id),
      })),
      personChoose: booking.crew,
    })
  })

  const confirm = answer((form, c) => {
    const { warehouse } = world
    const head = fieldsOf(form, 'wareHouseinMain.')
    const booking = byID(warehouse.bookings, head.id)
    if (!booking) return refused('预约入库单不存在或已入库')
    const sent = listOf(form, 'whlList')
    if (sent.map(({ id }) => id).join() !== String(head.tempIDs)) return refused('所选明细与提交的明细不一致')
    // Lines confirmed earlier have left the booking, so sending them again stops here.
    if (!sent.every(({ id }) => byID(booking.lines, id))) return refused('所选明细已入库')
    // Sent values override the booked ones; fields that weren't sent stay as booked.
    const lines = sent.map((line) => withFigures({ ...byID(booking.lines, line.id), ...line }))
    const objection = objectionTo(c, booking.id, lines)
    if (objection) return refused(objection)

    receive({ ...booking, crew: crewIn(head), lines })
    booking.lines = booking.lines.filter(({ id }) => !byID(lines, id))
    // Keeps the rule that every open booking has a line, which `bookingRow` needs.
    warehouse.bookings = warehouse.bookings.filter((one) => one.lines.length)
    return { code: 201, message: '确认入库成功！' }
  })

  // The ids are given out before anything is stored, because `objectionTo` will look for the
  // receipt under the bill's id when `save` is called.
  const blank = answer((_, c) => {
    const { userID, userName } = userOf(caller(c))
    return ok({
      wareHouseinMain: { id: newID(world.warehouse), ...plant, createUserID: userID, createUser: userName },
      inLineID: newID(world.warehouse),
      personChoose: crewOf({ receiver: [801] }),
    })
  })

  const save = answer((form, c) => {
    const head = fieldsOf(form, 'wareHouseinMain.')
    const id = Number(head.id)
    // Owner and depot are looked up by id, and the names stored are those found here, not those in
    // the form.
    const owner = byID(owners, head.ownerID)
    const place = depots.find(({ depotID }) => depotID === Number(head.depotID))
    if (!id || !owner || !place) return refused('入库单信息不完整')
    // Without this check, `receive` would add the lines to the bill already stored.
    if (byID(world.warehouse.received, id)) return refused('该入库单已提交')
    const lines = listOf(form, 'inLineList').map((line) => withFigures({ ...line, mainID: id }))
    const objection = objectionTo(c, id, lines)
    if (objection) return refused(objection)

    const { depot, depotID } = place
    const billNo = billNoOf('WIN', dayText(), id)
    receive({ id, billNo, owner: owner.corpName, ownerID: owner.id, depot, depotID, crew: crewIn(head), lines })
    return ok()
  })

  // checkBadCode answers in text: 'true' for a bag code that is still free.
  return new Hono()
    .post('/initStockPreConfirmList', list)
    .post('/searchWareHouseInListForOwnernoPage', (c) => c.json(ok({ wareHouseinMains: ownersOf() })))
    .post(
      '/searchWareHouseInPutForOwner',
      answer((form) => ok(ownersOf(form['wareHouseinMain.owner']))),
    )
    .post('/wareHouseinMainConfirmWx', detail)
    .post('/saveWareHouseinMain', confirm)
    .post('/checkBadCode', (c) => c.json(ok(String(!isUsed(world.warehouse, c.req.query('bagCode') ?? '')))))
    .post('/checkBadCodeOfProcAfterProcess', (c) => {
      const code = c.req.query('bagCode') ?? ''
      return c.json(isDisputed(code) ? { ...refused('存在质量异议'), data: code } : ok())
    })
    .post('/addStock', blank)
    .post('/createNewID', (c) => c.json(ok({ mainID: newID(world.warehouse) })))
    .post('/saveInputInfo', save)
}

/*
 * Takes applications for pick-ups and transfers of title and turns them into bills in the plant's
 * list. The form's pages first ask for the owner's data, for companies and destinations, and for a
 * credit check. Filing then goes through file, which has linesOf check the goods and stores the
 * bill if there is no objection. A new bill starts unreviewed, and the staff grant its permit
 * later. Refusals travel as text from linesOf through file to the handler, which wraps them in its
 * reply.
 */
import { Hono, type Context } from 'hono'
import { caller } from '../accounts.ts'
import { inMinutes, now } from '../days.ts'
import { figure, minus, rounded, sum, times } from '../exact.ts'
import { answer, byID, has, idsIn, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { companies, standingOf } from './companies.ts'
import { destinations } from './depots.ts'
import { isActive, profileOf } from './profile/state.ts'
import { offered, ok, refused } from './replies.ts'
import { announced, billType, freeOf, inStock, numbered, totalOf, type Bill, type Bundle, type Line } from './state.ts'
import { vehiclesIn } from './vehicles.ts'

const cash = 1
/** What the platform takes a tonne to be worth as security. */
const valuePerTonne = 3800

/** Applying for a pick-up or a transfer of title. */
export function application(world: World) {
  const { plant, staff } = world
  // Belongs to this call, so each world numbers its own bills, starting at 6301.
  let lastID = 6300

  const start = answer((_, c) => {
    const profile = profileOf(world, c)
    const { cust, corpID, contact, contactTel } = profile.basics
    // With no active agreement the reply carries an empty id and 0 rather than missing fields.
    const { id = '', isConfrim = 0 } = profile.agreements.find(isActive) ?? {}
    const wareHouseOutMain = { owner: cust, ownerID: corpID, ownerContact: contact, ownerTel: contactTel }
    return ok({ wareHouseOutMain, signed: { id, isConfrim } })
  })
  const searchCompanies = (c: Context) =>
    c.json(offered(companies.filter(({ corpName }) => has(corpName, c.req.query('searchCode')))))
  const searchDestinations = (c: Context) =>
    c.json(offered(destinations.filter(({ depotName }) => has(depotName, c.req.query('searchCode')))))
  const checkLimit = answer(({ ownerID }) => (ownerID ? ok() : { code: 200, message: '未找到货主信息，请重新登录' }))

  const checkCredit = answer(({ payType, idsStr }, c) => {
    // The goods picked for this bill count as gone, so the figures show what would stay behind.
    const leaving = inStock(plant).filter(({ id }) => idsIn(idsStr).includes(id))
    const restWeight = minus(totalOf(inStock(plant)).weight, totalOf(leaving).weight)
    const owingSum = sum(plant.fees, (fee) => (fee.isSettled ? 0 : fee.feeSum))
    // With 100 tonnes in stock and 12.5 leaving, 87.5 remain, worth 87.5 * 3800 = 332,500.
    const figures = { owingSum, restWeight, restValue: rounded(times(restWeight, valuePerTonne)) }
    // Unpaid fees alone don't stop anyone: owingSum is reported either way, and the account's
    // isOverdue decides.
    if (!standingOf(caller(c)).isOverdue) return ok({ type: 'success', ...figures })
    // An overdue account gets error5 unless it pays cash, and error6 if it does; both carry the
    // same figures as a success.
    if (figure(payType) !== cash) return ok({ type: 'error5', message: '存在超期未付款', ...figures })
    return ok({ type: 'error6', message: '您公司有现结未付款，请及时付款', ...figures })
  })

  /** The lines of a new bill, or why they can't be had. */
  function linesOf(billID: number, depotID: number, asked: Form[], bundles: Bundle[]) {
    // Returns text for a refusal and an array for success, which file tells apart by typeof. The
    // first bad line refuses the whole bill.
    const lines: Line[] = []
    for (const { stockID, ...amounts } of asked) {
      const bundle = byID(bundles, stockID)
      if (!bundle) return '所选货物已不在库存中，请重新选择'
      const [quantity, weight] = [figure(amounts.quantity), figure(amounts.weight)]
      // What can still be had of the bundle, which is the limit for this line, not the bundle's
      // full weight.
      const free = freeOf(plant, bundle)
      if (bundle.depotID !== depotID) return `捆包号${bundle.bagCode}不在所选仓库`
      // Each line is measured against the same free amount, so repeats must be barred: with 10
      // tonnes free, two lines of 6 would both pass.
      if (lines.some((line) => line.bundle === bundle)) return `捆包号${bundle.bagCode}重复`
      // A quantity of 0 is allowed, so part of a bundle can leave by weight without a whole piece
      // going.
      if (weight <= 0 || quantity < 0) return `捆包号${bundle.bagCode}的预提重量必须大于0`
      if (weight > free.weight || quantity > free.quantity) return `捆包号${bundle.bagCode}的可提库存不足`
      // Ids of the tenth line and later must not run into those of the next bill.
      lines.push({ id: Number(`${billID}${lines.length + 1}`), bundle, quantity, weight })
    }
    // An empty request never enters the loop and is refused here.
    return lines.length ? lines : '请选择货物'
  }

  /** Files a bill for review, or tells why not. */
  function file(type: number, form: Form, bundles: Bundle[]) {
    const isPickUp = type === billType.pickUp
    // The two kinds of form name the receiver in different fields; from here on both are pickCorp.
    const pickCorp = isPickUp ? form.pickCorp : form.receiveOwner
    if (!pickCorp || !(isPickUp ? form.pickCorpID : form.receiveOwnerID)) return '该单位尚未注册'
    // Just a candidate until the bill is stored: linesOf needs it to build the line ids, and a
    // refused form leaves lastID alone, so numbers have no gaps.
    const id = lastID + 1
    const depotID = Number(form.depotID)
    const lines = linesOf(id, depotID, (isPickUp ? form.wareHouseOutLines : form.exOwnerLines) ?? [], bundles)
    if (typeof lines === 'string') return lines

    const { startDate, endDate, endDepot, endAddress } = form
    // Permit and isUserConfirm both start at 0. The staff raise the first, and the holder's
    // agreement, handled in bills.ts, sets the second.
    const bill: Bill = {
      id,
      billNo: numbered(isPickUp ? 'TD' : 'WEO', id),
      billType: type,
      depotID,
      payType: figure(form.payType),
      createDate: now(),
      lines,
      pickCorp,
      permit: 0,
      isUserConfirm: 0,
      reviewEnd: inMinutes(30),
      outRequire: form.outRequire ?? '',
      shiprequirement: Number(form.shiprequirement ?? 1),
      vehicles: vehiclesIn(form),
      delivery: endAddress ? { startDate, endDate, endDepot, endAddress } : undefined,
    }
    // Nothing can refuse the bill any more, so its number is now taken.
    lastID = id
    plant.bills.unshift(bill)
    // With permit at 1 the bill becomes one that its owner can agree to.
    staff.later(() => (bill.permit = 1))
  }

  // Takes the function, not its result, so the stock is read anew for each form: goods in the yard
  // for one route, announced goods for the other.
  const pickUp = (source: typeof inStock) =>
    answer((form) => {
      const why = file(billType.pickUp, form, source(plant))
      return why ? { code: 400, message: why } : { code: 200, message: '成功' }
    })
  // Draws on goods in stock alone, and replies through ok and refused where pickUp writes its
  // codes out.
  const transfer = answer((form) => {
    const why = file(billType.transfer, form, inStock(plant))
    return why ? refused(why) : ok()
  })

  return new Hono()
    .post('/wareHouseOut/createOutInit', start)
    .post('/wareHouseOut/selectCorpNameForOwner', searchCompanies)
    .post('/wareHouseOut/searchNextCorpCustMapForExOwner', searchCompanies)
    .post('/wareHouseOut/selectDepotByCode', searchDestinations)
    .post('/stock/checkIsOutWeightLimitByOwnerID', checkLimit)
    .post('/stock/autoCheckStockByOwnerIDForOut', checkCredit)
    .post('/stock/autoCheckStockByOwnerIDForWeo', checkCredit)
    .post('/wareHouseOut/insertOutInfo', pickUp(inStock))
    .post('/wareHouseOut/insertOutInfoPre', pickUp(announced))
    .post('/wareHouseOut/insertWeoInfo', transfer)
}

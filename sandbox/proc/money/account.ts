/*
 * Answers requests for the company's funds, their records and its coupons, and takes withdrawals.
 * No total is stored: each request sums the entries anew through `fundOf`, so a new entry shows in
 * the funds and running balances at once. The rows depend on the entries being newest first, since
 * they slice that list at one entry to look back or forward in time. A withdrawal is checked,
 * entered as pending and approved later by the staff; the handlers for records and coupons just
 * read the books.
 */
import { Hono } from 'hono'
import { now } from '../../days.ts'
import { figure, minus, plus, divided, rounded, sum } from '../../exact.ts'
import { answer, byID, type Form } from '../../forms.ts'
import type { World } from '../../world.ts'
import { sendCode } from '../profile/basics.ts'
import { privateCard, profileOf, type Profile } from '../profile/state.ts'
import { ok, refused } from '../replies.ts'
import { checkCode } from '../session.ts'
import {
  enter,
  fundOf,
  hasExpired,
  review,
  usableCoupons,
  withdrawalFrom,
  worthOf,
  type Entry,
  type EntryLine,
  type Fund,
} from './books.ts'
import { pagerFor } from './rows.ts'

const fundsByCashType: { [toCashType: string]: Fund } = { 1: 'balance', 2: 'oddments', 3: 'scrap' }
const couponTab = { usable: 0, used: 1, expired: 2 }

/** A record has one flag at most, and each flag has two fields for its amounts. */
function amountsOf({ balance = 0, oddments = 0, scrap = 0, coupons = 0, online = 0 }: Entry) {
  const none = { isBalance: false, isRemainBalance: false, isCoupon: false }
  const amounts = { ...none, balance, remainBalance: oddments, receiveMoney: coupons, realPayMoney: online }
  // Money that comes into the balance, and any movement of scrap money, goes into `receiveMoney`
  // and gets no flag. This must come first, because the cases below are about payments.
  if (balance > 0 || scrap) return { ...amounts, receiveMoney: balance || scrap }
  // Coupons decide the flag only when the balance was untouched. A payment of 840.5 from the
  // balance and 20 in coupons falls through to `isBalance`, with -20 left in `receiveMoney`.
  if (coupons && !balance) return { ...amounts, isCoupon: true }
  if (oddments) return { ...amounts, isRemainBalance: true }
  return { ...amounts, isBalance: balance < 0 }
}

/**
 * Works on lines, whose amounts have no sign, so the sums come out positive although the entry
 * itself counts below 0.
 */
const paidIn = (lines: EntryLine[]) => ({
  realMoney: sum(lines, ({ feeSum, coupons }) => minus(feeSum, coupons)),
  balance: sum(lines, ({ balance }) => balance),
  remainBalance: sum(lines, ({ oddments }) => oddments),
  couponSum: sum(lines, ({ coupons }) => coupons),
})

const verifyCode = answer(({ code }) =>
  ok(code === checkCode ? { type: 'success' } : { type: 'error', msg: '验证码错误' }),
)

/** The company's funds and coupons with their records, and withdrawals. */
export function account(world: World) {
  const { plantBooks: books, staff } = world
  // Holds on to the array itself, which works because `enter` adds to it in place. A list that
  // gets replaced, such as `toInvoice`, must be read through `books` each time.
  const { entries } = books
  const funds = () => ({
    corpMoney: { leftMoney: fundOf(entries, 'balance') },
    corpLeftMoney: { oddmentsMoney: fundOf(entries, 'oddments'), flMoney: fundOf(entries, 'scrap') },
  })

  function entryRow(entry: Entry) {
    const { id, lines, billType, billTypeName, createDate, permit = null, remark = null } = entry
    // From this entry to the end are the entry and all older ones, so the sum is the balance just
    // after it.
    const leftMoney = fundOf(entries.slice(entries.indexOf(entry)), 'balance')
    // Without lines there is no detail to open, and `detail` would refuse the record.
    const idStr = lines ? String(id) : null
    return { id, idStr, billType, billTypeName, createDate, permit, remark, ...amountsOf(entry), leftMoney }
  }
  const records = answer((form) => ok({ ...funds(), pager: pagerFor(form, entries, entryRow) }))

  // The two detail routes differ just in the query field that names the record.
  const detail = (key: string) =>
    answer((_, c) => {
      const lines = byID(entries, c.req.query(key))?.lines
      if (!lines) return refused('记录不存在')
      const list = lines.map((line) => {
        const { id, feeTypeName, feeSum, mainBillNo, weight } = line
        return { id, feeTypeName, feeSum, mainBillNo, weight, feePrice: divided(feeSum, weight), ...paidIn([line]) }
      })
      return ok({ pager: { list }, feeSum: { ...paidIn(lines), balSum: paidIn(lines).realMoney } })
    })

  function usageRow(entry: Entry) {
    // Adds back what newer entries took: with 2200 left now and 80 used since, the row shows 2280.
    const usedSince = sum(entries.slice(0, entries.indexOf(entry)), ({ coupons }) => minus(0, coupons))
    return {
      idStr: String(entry.id),
      biiTypeName: entry.billTypeName,
      createDate: entry.createDate,
      couponSum: minus(0, entry.coupons),
      couponLeftMoney: plus(worthOf(usableCoupons(books)), usedSince),
    }
  }
  const coupons = answer((form) => {
    const tab = figure(form.overdue)
    if (tab === couponTab.used) {
      const uses = entries.filter((entry) => entry.coupons)
      const pager = pagerFor(form, uses, usageRow)
      return ok({ couponList: [], pager, totalPage: pager.totalPage })
    }
    // Any tab other than used or expired gets the usable coupons.
    const listed = tab === couponTab.expired ? books.coupons.filter(hasExpired) : usableCoupons(books)
    const { list, totalPage } = pagerFor(form, listed, (coupon) => coupon)
    return ok({ couponList: list, pager: { list: [] }, totalPage })
  })

  /** The money leaves at once, so that it can't be spent while the review lasts. Or tells why not. */
  function withdraw({ cards }: Profile, form: Form) {
    const card = byID(cards, form.cardId)
    const fund = fundsByCashType[form.toCashType]
    const amount = figure(form.applyMoney)
    if (form.code !== checkCode) return '验证码错误'
    if (!card) return '收款账户不存在'
    // An amount that rounding would change is refused, not rounded.
    if (!fund || amount <= 0 || amount !== rounded(amount)) return '提现金额有误'
    if (card.accountStyle === privateCard && fund !== 'scrap') return '私人账户仅用于废料款提现'
    if (amount > fundOf(entries, fund)) return '账户资金不足'
    // `fundOf` skips returned entries only, so this pending one lowers the fund right away: 100
    // out of 1480 leaves 1380.
    const entry = enter(books, { ...withdrawalFrom[fund], createDate: now(), [fund]: -amount, permit: review.pending })
    // `enter` returns the very object it put in the list, so the new permit shows in the records.
    staff.later(() => (entry.permit = review.approved))
  }
  const startWithdrawal = answer((_, c) => ok({ ...funds(), bankCards: profileOf(world, c).cards }))
  const saveWithdrawal = answer((form, c) => {
    const why = withdraw(profileOf(world, c), form)
    return { code: 0, data: why ? { msg: '提交失败', message: why } : { msg: '提交成功' } }
  })

  return new Hono()
    .post('/account/myAccount', records)
    .post('/account/myAccountOfDetail', detail('idStr'))
    .post('/account/myAccountOfYLDetail', detail('id'))
    .post('/account/applyBackMoney', startWithdrawal)
    .post('/account/insertApplyMoneyMSG', sendCode)
    .post('/account/accountCode', verifyCode)
    .post('/account/checkApplyMoneyMSG', verifyCode)
    .post('/account/saveApplyBackMoney', saveWithdrawal)
    .post('/coupon/myCoupon', coupons)
}

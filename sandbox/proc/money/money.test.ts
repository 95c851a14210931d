/*
 * Runs the money routes end to end through sandbox requests, from the seeded books to the state
 * after a payment, withdrawal or invoice. Each test opens its own sandbox with `openBooks`, so
 * none depends on what another one spent. Work left to the staff stays undone until a test calls
 * `decide`, which lets it check the state before and after. Refusals are checked together with the
 * funds, to show that nothing moved.
 */
import { expect, test } from 'vitest'
import { createSandbox } from '../../app.ts'
import { dayText } from '../../days.ts'
import { plus, sum } from '../../exact.ts'

function openBooks() {
  const sandbox = createSandbox()
  async function post(path: string, body: object): Promise<any> {
    const headers = { Authorization: 'proc.13800000001.a' }
    return (await sandbox.request(`/sandbox/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }
  const ask = (path: string, body = {}) => post(`proc/api/${path}`, body)
  /** A whole list, however it is asked for its page. */
  async function all(path: string, filter = {}): Promise<any[]> {
    // Some handlers read the page from the form and others from its `pager`, so both are sent.
    const pager = { pageNum: 1, pageSize: 1000 }
    return (await ask(path, { ...filter, ...pager, pager })).data.pager.list
  }
  // Asks for the current token, which changes with each successful payment.
  const token = async () => (await ask(toSettle)).data.tokenID
  return {
    ask,
    all,
    token,
    decide: () => post('control/staff', { decide: 'now' }),
    ids: async (path: string, filter = {}) => (await all(path, filter)).map(({ id }) => id),
    // Fetches a valid token first, but `form` is spread last and can replace it, as the tests with
    // an old token do.
    pay: async (form: object) =>
      (await ask('gather/saveProcgetMoneyJiaGongByCustomer', { ...twoFees, tokenID: await token(), ...form })).data,
    // The cashier gets form fields instead of JSON. Its payment still has to be booked, which
    // happens on `decide`.
    atCashier: (id: string) =>
      sandbox.request('/sandbox/pay/cashier', { method: 'POST', body: new URLSearchParams({ id, state: 'paid' }) }),
    /** Balance, leftover money, scrap money and coupons. */
    async funds() {
      const { corpMoney, corpLeftMoney } = (await ask('account/applyBackMoney')).data
      const coupons = (await ask(toSettle)).data.leftMoney
      return [corpMoney.leftMoney, corpLeftMoney.oddmentsMoney, corpLeftMoney.flMoney, coupons]
    },
  }
}

const toSettle = 'gather/paymentForBalOfCustomer'
const settled = 'gather/findGatherListForBalMent'
const toInvoice = 'voice/findPendingVoiceList'
const invoices = 'voice/findInvoicedList'
const records = 'account/myAccount'
/**
 * 1860 for 88001 and 742.5 for 88002.
 */
const twoFees = { idsStr: '88001,88002', srealMoney: 2602.5, type: '1', isCoupon: 0 }
/**
 * In the order that `funds` returns: balance, leftover money, scrap money, coupons.
 */
const seededFunds = [58620.5, 3260.8, 1480, 2280]
const from = (first: number, length: number) => Array.from({ length }, (_, at) => first + at)

test('the seeds fill three pages, begin with the ordinary records, and never overdraw the account', async () => {
  const { all, ids, funds } = openBooks()
  for (const list of [toSettle, settled, toInvoice, invoices, records]) {
    expect((await all(list)).length, list).toBeGreaterThan(20)
  }
  expect((await ids(toSettle)).slice(0, 18)).toEqual(from(88001, 18))
  // 88017 and 88018 are in the list above as well: a fee can wait for its invoice before it is
  // paid.
  expect((await ids(toInvoice)).slice(0, 17)).toEqual([...from(88101, 10), 88017, 88018, ...from(88111, 5)])
  expect(await funds()).toEqual(seededFunds)
  const entries = await all(records)
  // One record for each way a payment can be split: balance alone, balance with coupons, leftover
  // money, coupons with leftover money, and Alipay alone, which sets no flag.
  expect(entries.slice(5, 10)).toMatchObject([
    { idStr: '9401', isBalance: true, balance: -1200 },
    { idStr: '9402', isBalance: true, balance: -840.5, receiveMoney: -20 },
    { isRemainBalance: true, remainBalance: -100 },
    { isCoupon: true, receiveMoney: -50, remainBalance: -276.5 },
    { isBalance: false, receiveMoney: 0, realPayMoney: -430 },
  ])
  // `leftMoney` is the balance right after each record, so this looks at every point in the
  // history and not just at today's balance.
  expect(entries.filter(({ leftMoney }) => leftMoney < 0)).toEqual([])
})

// The rows cover balance, leftover money, coupons with balance, both funds together, and coupons
// alone. The fourth sends a coupon id without `isCoupon`, so its coupons stay at 2280.
test.each([
  [{}, [56018, 3260.8, 1480, 2280]],
  [{ type: '2' }, [58620.5, 658.3, 1480, 2280]],
  [{ isCoupon: 1, couponidsStr: '9201,9202' }, [56098, 3260.8, 1480, 2200]],
  [{ type: 3, idsStr: '88001,88005', srealMoney: 4175.8, couponidsStr: '9201' }, [57705.5, 0, 1480, 2280]],
  [
    { type: 0, idsStr: '88003,88004', srealMoney: 725.3, isCoupon: 1, couponidsStr: '9203,9204' },
    [58620.5, 3260.8, 1480, 1554.7],
  ],
])('a payment %j takes exactly its amount and leaves a record', async (form, left) => {
  const { ask, all, ids, pay, funds } = openBooks()
  const { idsStr, srealMoney } = { ...twoFees, ...form }
  expect(await pay(form)).toMatchObject({ status: 1 })
  expect(await funds()).toEqual(left)
  // Settled fees go to the front in the order they were named.
  expect((await ids(settled)).slice(0, 2).join()).toBe(idsStr)

  const [record] = await all(records)
  // The newest record's running balance has to equal the balance now.
  expect(record.leftMoney).toBe(left[0])
  const { feeSum, pager } = (await ask(`account/myAccountOfDetail?idStr=${record.idStr}`)).data
  expect(plus(feeSum.balance, feeSum.remainBalance, feeSum.couponSum)).toBe(srealMoney)
  // Each line must be covered in full by itself, not just the payment as a whole.
  for (const line of pager.list) expect(plus(line.balance, line.remainBalance, line.couponSum)).toBe(line.feeSum)
  const [usage] = await all('coupon/myCoupon', { overdue: 1 })
  // Without coupons in this payment, the newest use is still the seeded record 9402.
  expect(usage).toMatchObject({ idStr: feeSum.couponSum ? record.idStr : '9402', couponLeftMoney: left[3] })
})

// Each row breaks one rule and keeps the others. 3720 is twice 1860, so it would pass if a
// repeated id counted twice; 3060 includes 88101, which is settled already.
test.each([
  [{ tokenID: 'old' }, '请勿重复提交'],
  [{ srealMoney: 2602.49 }, '不符'],
  [{ idsStr: '88001,88001', srealMoney: 3720 }, '不符'],
  [{ idsStr: '88001,88101', srealMoney: 3060 }, '已结算'],
  [{ idsStr: '88016', srealMoney: 72000, type: 3 }, '余额不足'],
  [{ idsStr: '88012', srealMoney: 930 }, '代付'],
  [{ isCoupon: 1, couponidsStr: '9211' }, '已失效'],
  [{ isCoupon: 1, couponidsStr: '9201,9203' }, '不能同时使用'],
])('a payment %j is refused and moves nothing', async (form, why) => {
  const { pay, funds, ids } = openBooks()
  expect(await pay(form)).toEqual({ status: 2, msg: expect.stringContaining(why) })
  expect(await funds()).toEqual(seededFunds)
  // The fee must still be open too, since a refusal may not settle it.
  expect(await ids(toSettle)).toContain(88001)
})

test('a token pays once', async () => {
  const { pay, token } = openBooks()
  const tokenID = await token()
  expect((await pay({ tokenID })).status).toBe(1)
  // Other fees with the right sum, so the used token is the only reason left to refuse.
  expect((await pay({ tokenID, idsStr: '88006', srealMoney: 96 })).status).toBe(2)
})

test('Alipay: money counts once confirmed, never after a cancellation, and no fee is paid twice', async () => {
  const { ask, ids, pay, funds, atCashier, decide } = openBooks()
  // Three orders with different fates: one is cancelled after the cashier took it, one has a fee
  // paid in another way first, and one simply arrives.
  const cancelled = await ask('gather/scanCodetoPay?realMoney=96&idsStr=88006')
  const overtaken = await ask('gather/scanCodetoPay?realMoney=2602.5&idsStr=88001,88002')
  const recharge = await ask('gather/scanCodeBankAccReg?realMoney=0.08')
  const orders = [cancelled, overtaken, recharge]
  const codes = () =>
    Promise.all(orders.map(async ({ traceNo }) => (await ask(`gather/searchTraeNo?traceNo=${traceNo}`)).code))
  for (const { traceNo } of orders) await atCashier(traceNo)
  await ask(`gather/cancelPayment?traceNo=${cancelled.traceNo}`)
  await pay({ idsStr: '88002', srealMoney: 742.5 })
  // Paid at the cashier is not yet booked, so all three still count as not arrived.
  expect(await codes()).toEqual([201, 201, 201])

  await decide()
  expect(await codes()).toEqual([201, 200, 200])
  // 88001 was settled last, when the money arrived, and stands before 88002, which the balance
  // paid earlier. 88006 is absent, as its order was cancelled.
  expect((await ids(settled)).slice(0, 3)).toEqual([88001, 88002, 88101])
  // 742.5 left the balance for 88002 and came back from the Alipay order, so only the recharge of
  // 0.08 remains on top of 58620.5.
  expect((await funds())[0]).toBe(58620.58)
})

test('another company pays what has not been taken back', async () => {
  const { ask, all, ids, funds, decide } = openBooks()
  await ask('gather/agencyConfim', { id: '88001,88002', feeCorpID: 702 })
  // Taken back before the staff acts, so only 88001 gets paid.
  await ask('gather/cancelFeeAgency?idstr=88002')
  await decide()
  expect((await ids(toSettle))[0]).toBe(88002)
  // The payer stays on a settled fee and is shown as the company to invoice.
  expect((await all(toInvoice))[0]).toMatchObject({ id: 88001, feeCorpID: 702, balFlag: 1 })
  expect((await ask('gather/cancelFeeAgency?idstr=88001')).msg).toContain('已付款')
  expect(await funds()).toEqual(seededFunds)
})

test('an invoice leaves out what coupons paid, and is applied for once', async () => {
  const { ask, all, pay, decide } = openBooks()
  // Coupon 9201 pays 50 of the 2602.5, which leaves 2552.5 to invoice.
  await pay({ isCoupon: 1, couponidsStr: '9201' })
  const apply = async (voiceSum: string) =>
    (await ask('voice/applyInvoice', { strIndex: '88001,88002', voiceSum, voiceinfoId: 9712 })).data.message
  // The full sum is refused, the reduced one accepted, and the same again refused because the fees
  // have left the list.
  expect([await apply('2602.50'), await apply('2552.50'), await apply('2552.50')]).toEqual(['UNSUCC', 'SUCC', 'UNSUCC'])
  await decide()
  const issued = await all(invoices)
  expect(issued[0]).toMatchObject({
    moneySum: 2552.5,
    corp: expect.stringContaining('无锡分公司'),
    voiceNo: '32109601',
  })
  // The total covers all matching invoices, though this request names no page.
  expect((await ask(invoices)).data.moneySum).toBe(sum(issued, ({ moneySum }) => moneySum))
})

test("a shipped bill's fees fall due, and once paid wait for their invoice", async () => {
  const { ask, all, ids, pay, decide } = openBooks()
  await ask('procMain/updateWareHouseOutMainForConfirm', { id: 6201 })
  await decide()
  const due = (await all(toSettle)).filter(({ mainBillNo }) => mainBillNo === 'TD10006201')
  expect((await pay({ idsStr: due.map(({ id }) => id).join(), srealMoney: 725 })).status).toBe(1)
  // The pending list shows one kind at a time, so the filter has to name the kind of these fees.
  expect((await ids(toInvoice, { feeType: 3 })).slice(0, 2)).toEqual(due.map(({ id }) => id))
})

// The whole balance may be withdrawn, but not 0.01 more. Card 9703 is private: it works for scrap
// money, which drops from 1480 to 1380, and is refused for the balance.
test.each([
  [{ applyMoney: '58620.50' }, undefined, [0, 3260.8, 1480, 2280]],
  [{ applyMoney: '0.1', toCashType: 2 }, undefined, [58620.5, 3260.7, 1480, 2280]],
  [{ cardId: 9703, toCashType: 3 }, undefined, [58620.5, 3260.8, 1380, 2280]],
  [{ applyMoney: '58620.51' }, '账户资金不足', seededFunds],
  [{ applyMoney: '-5' }, '提现金额有误', seededFunds],
  [{ code: '000000' }, '验证码错误', seededFunds],
  [{ cardId: 9703 }, '私人账户仅用于废料款提现', seededFunds],
])('a withdrawal %j', async (form, why, left) => {
  const { ask, all, funds, decide } = openBooks()
  const usual = { applyMoney: '100', cardId: 9701, code: '246810', toCashType: 1 }
  // A successful withdrawal has no message, hence `undefined` in the table.
  expect((await ask('account/saveApplyBackMoney', { ...usual, ...form })).data.message).toBe(why)
  await decide()
  expect(await funds()).toEqual(left)
  // After a refusal the newest record is still the seeded one, whose permit is 0; a withdrawal
  // that went through has been approved by now.
  expect((await all(records))[0].permit).toBe(why ? 0 : 1)
})

test('a new agreement allows monthly settlement once it is confirmed', async () => {
  const { ask, decide } = openBooks()
  const signed = async () => (await ask('wareHouseOut/createOutInit')).data.signed
  expect((await signed()).id).toBe('')
  await ask('procMain/createSigned', { baltype: 20, baltypeMonth: '上月', startdate: dayText(), enddate: dayText(365) })
  // The agreement is there at once but unconfirmed; only the staff's decision sets the flag to 1.
  expect(await signed()).toEqual({ id: 9801, isConfrim: 0 })
  await decide()
  expect(await signed()).toEqual({ id: 9801, isConfrim: 1 })
})

test.each(['accountCode', 'checkApplyMoneyMSG'])('%s tells the right code from a wrong one', async (path) => {
  const { ask } = openBooks()
  expect((await ask(`account/${path}`, { code: '246810' })).data.type).toBe('success')
  expect((await ask(`account/${path}`, { code: '1' })).data.msg).toBe('验证码错误')
})

test('a card that is made the default replaces the old one', async () => {
  const { ask } = openBooks()
  await ask('basic/updateDefaultBankCard', { id: 9702 })
  // An unknown card is refused and must leave the default on 9702, as the list below shows.
  expect((await ask('basic/updateDefaultBankCard', { id: 1 })).code).toBe(400)
  expect((await ask('basic/queryBankCard')).data.bankCards).toMatchObject(
    [0, 1, 0].map((isFirstCard) => ({ isFirstCard })),
  )
})

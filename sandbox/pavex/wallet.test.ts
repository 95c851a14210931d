/*
 * Runs the wallet, cash-out, steering and personal data requests against a whole sandbox, through
 * its HTTP interface. Each test opens its own sandbox, so balances, codes and bookings don't carry
 * over. Staff decisions are held back at the start and let through by decide, which lets a test
 * look at the state both before and after them. The expected sums build on the seeded wallets,
 * where the default account begins with a balance of 100,000.
 */
import { expect, test } from 'vitest'
import { createSandbox } from '../app.ts'

/** A fresh sandbox whose staff decide only when told to. */
async function openSandbox() {
  const sandbox = createSandbox()
  const control = (path: string, body = {}) =>
    sandbox.request(`/sandbox/control/${path}`, { method: 'POST', body: JSON.stringify(body) })
  // Awaited before the helpers are handed out, so no request of a test can be decided early.
  await control('staff', { decide: 'never' })

  // Gives the requests of one account at one back-end; the same back-end name goes into both the
  // token and the path.
  function as(account = '13800000001', backend = 'pavex') {
    const headers = { Authorization: `${backend}.${account}.a` }
    // The headers come after init, so the account's token holds whatever init brings.
    const ask = async (path: string, init?: RequestInit): Promise<any> =>
      (await sandbox.request(`/sandbox/${backend}/${path}`, { ...init, headers })).json()
    const get = (path: string, query = {}) => ask(`${path}?${new URLSearchParams(query)}`)
    const post = (path: string, body = {}) => ask(path, { method: 'POST', body: JSON.stringify(body) })
    // Unwraps data, so it suits replies of the shape that ok builds; others are read through get
    // or post.
    const load = async (name: string, body?: object) => (await post(`wechat/pavex/${name}`, body)).data
    // Asks for a code and confirms it at once. The number must be the holder's current mobile, so
    // this works until a test binds another.
    async function verify() {
      await get('msg/insertApplyMoneyMSG', { MobilNo: account })
      await get('msg/checkApplyMoneyMSG', { MobilNo: account, code: '2468' })
    }
    // The balance is fetched anew on each call, so it can be compared before and after a step.
    return { get, post, load, verify, balance: async () => (await load('account')).pavexzhData.pavexincrbalance }
  }
  // Sends a form rather than JSON, and no account token: the payment is named by its id alone.
  const cashier = (id: string, state: string) =>
    sandbox.request('/sandbox/pay/cashier', { method: 'POST', body: new URLSearchParams({ id, state }) })
  return { as, control, cashier, decide: () => control('staff', { decide: 'now' }) }
}

test('a payment is booked once, by the staff, to its owner, and both back-ends show it', async () => {
  const { as, cashier, decide } = await openSandbox()
  // The same account seen through two back-ends, to compare what they show of one wallet.
  const [holder, merchant] = [as(), as(undefined, 'zoral')]
  const order = async () => (await as('', 'pay').get('tevPay/aliPay', { amount: '0.1', userID: 601 })).aliPayLogID
  const [paid, cancelled] = [await order(), await order()]
  // Another asker can be passed in, to see what a payment looks like to someone it doesn't belong
  // to.
  const status = async (id: string, asker = holder) => (await asker.load('checkPayLog', { 'alipayLog.id': id })).msg
  await cashier(paid, 'paid')
  // Paid a second time on purpose: the balance below must rise by 0.1, not by 0.2.
  await cashier(paid, 'paid')
  await cashier(cancelled, 'cancelled')
  // Paying alone changes nothing yet: the status is 0 and the balance unchanged until the staff
  // decide.
  expect([await status(paid), await holder.balance()]).toEqual([0, 100000])

  await decide()
  // The cancelled payment stays at 0 after the decision, and the booked one also reads 0 for
  // another account.
  expect([await status(paid), await status(cancelled), await status(paid, as('13800000002'))]).toEqual([1, 0, 0])
  expect((await merchant.get('wechat/pavex/checkPayLog', { logID: paid })).data.msg).toBe(1)
  expect([
    await holder.balance(),
    (await merchant.load('toAccount')).pavexMoneyMain.pavexye,
    (await merchant.get('wechat/sale/saleIndex', { orderID: 90201 })).data.availablePavexMoney,
  ]).toEqual([100000.1, 100000.1, 100000.1])
})

test('an investment moves money from the balance into an order, and into the dividends of its month', async () => {
  const holder = (await openSandbox()).as()
  // Sends product 32 and, unless told otherwise, order 91003, one of the open orders.
  const invest = (selfMoney: number, orderID = 91003) =>
    holder.get('pavex/tz', { 'tzLog.billtype': 32, 'tzLog.selfMoney': selfMoney, 'tzLog.orderID': orderID })
  // An order that isn't open gives -2, and one cent more than the balance gives -3. Neither takes
  // money, so the last call still finds the full 100,000.
  expect([await invest(10000, 1), await invest(100000.01), await invest(10000)]).toEqual([-2, -3, 1])

  const { pavexzhData, pavexMoneyMainLogList: records } = await holder.load('account')
  // The total counts money at work: 90,000 left, 20,000 and 30,000 from the seeds and the new
  // 10,000 make 150,000. The 19.88 is the interest seeded for yesterday.
  expect(pavexzhData).toMatchObject({ pavexincrbalance: 90000, totalmoney: 150000, yestotalsy: 19.88 })
  expect(records[0]).toMatchObject({ orderID: 91003, billTypeName: 'Marnith', selfMoney: 10000, lxMoney: 0 })
  const { log, thisMonth, Three } = (await holder.post('wechat/index/pavexproduct?dat=3')).data
  const dividends = async (day: string) =>
    (await holder.post(`pavex/sumTotalinterest?tzLog.createDate=${day}`)).sumTotalinterest
  // Product 31 has its seeded 20,000; product 32 has 30,000 from the seeds and 10,000 from this
  // test.
  expect(log).toEqual({ allSelfmoneyvbk: 20000, allSelfmoneymrn: 40000 })
  // The seeds already bring this month to 1000, and the new investment leaves that as it was.
  expect([await dividends(thisMonth), await dividends(Three)]).toEqual([1000, 1084.5])
})

test('a cash-out uses up its id and its code, and bars the next until it is paid', async () => {
  const { as, decide } = await openSandbox()
  const holder = as()
  const freshID = async () => (await holder.load('cashOut')).WithDrawID
  const draw = async (ID: number, cashMoney = '100.01') => (await holder.load('pavexCash', { ID, cashMoney })).type
  const first = await freshID()
  // A fresh id is not enough: without a verified code the answer is -3.
  expect(await draw(first)).toBe('-3')
  await holder.verify()
  // An amount of 0 and one above the balance are refused without using up the id or the code,
  // which is why the third draw can succeed with both.
  expect([await draw(first, '0'), await draw(first, '100000.01'), await draw(first)]).toEqual(['-2', '-5', '1'])
  // The used id gives -2. A fresh one gets past that check and then fails with -3, as the code
  // went with the first cash-out.
  expect([await draw(first), await draw(await freshID())]).toEqual(['-2', '-3'])
  await holder.verify()
  // Id and code are both good now, so -4 comes from the first cash-out that still awaits the
  // staff.
  expect(await draw(await freshID())).toBe('-4')
  await decide()
  // The code verified above survived the -4 and serves this draw. Two cash-outs of 100.01 leave
  // 100,000 - 200.02 = 99,799.98.
  expect([await draw(await freshID()), await holder.balance()]).toEqual(['1', 99799.98])
})

// The seeded meals come to 100 + 300 + 200 = 600. A booked 50 raises that to 650 and lowers the
// balance to 99,950.
test.each([
  [false, 100000, '600.00'],
  [true, 99950, '650.00'],
])('a steered reply with booked %s leaves a balance of %d', async (booked, left, total) => {
  const { as, control } = await openSandbox()
  // The empty body replaces the usual reply in both cases; booked settles whether the request
  // still takes effect behind it.
  await control('replies', { backend: 'pavex', path: 'pavex/saveLifeService', body: {}, booked })
  expect(await as().get('pavex/saveLifeService', { rechargeMoney: 50 })).toEqual({})
  expect(await as().load('food')).toMatchObject({ pavexzhData: { pavexincrbalance: left }, pagerAllSum: total })
})

test('the next sign-in and hand-off see new personal data, and a reset undoes them', async () => {
  const { as, control } = await openSandbox()
  const [holder, platform] = [as('13800000003'), as('13800000003', 'proc')]
  const signIn = async (mobile: string, userPwd: string) =>
    (await platform.post('index/checkAppLogin', { mobile, userPwd })).code
  // One back-end issues the id and the other redeems it, so the data returned shows what crosses
  // between them.
  async function handOff() {
    const loginID = (await platform.post('api/basic/searchPersonalRoleToken')).data
    return (await holder.post(`wechat/login/loginByGuid?loginGuid=${loginID}`)).data
  }
  const save = (cardNo: string) =>
    holder.get('pavex/updateUser', { 'loginUser.userName': '林若', 'loginUser.cardNo': cardNo, fromUserID: 602 })
  // The first card number belongs to another holder and gives 0. The second is free, and its small
  // x is accepted.
  expect([await save('310104198503120018'), await save('31010419900101002x')]).toEqual([0, 1])
  await holder.verify()
  const bind = async (phone: string) => (await holder.get('userlogin/updateUserPhone', { userID: 603, phone })).type
  // The refused number leaves the verified code in place, so the second bind needs no new one.
  expect([await bind('13800000001'), await bind('13900000003')]).toEqual(['error', 'success'])
  await holder.get('userlogin/updateUserPassword', { userID: 603, opsw: 'Steel2024', psw: 'Coil&2027' })

  // Sign-in goes by the new number, and the old password no longer opens it.
  expect([await signIn('13900000003', 'Steel2024'), await signIn('13900000003', 'Coil&2027')]).toEqual([400, 200])
  const { isPerfectInfo, sessionUser } = await handOff()
  // The flag is absent once the personal data is filled in; after the reset below it is 1 again.
  expect(isPerfectInfo).toBeUndefined()
  expect(sessionUser).toMatchObject({ userName: '林若', mobile: '13900000003', fromUserName: '周志远' })

  // The helpers stay usable after the reset, since they hold a token rather than any state of the
  // sandbox.
  await control('reset')
  expect([await signIn('13800000003', 'Steel2024'), (await handOff()).isPerfectInfo]).toEqual([200, 1])
})

/*
 * Tests how money moves from a customer's company account to an order, and from there to
 * suppliers, warehouses and processing plants. Each test opens its own session, whose helpers file
 * payments and write-offs through the same requests as the pages. A filed payment stays under
 * review until decide lets the staff act, so what is checked before and after that call differs on
 * purpose.
 */
import { expect, test } from 'vitest'
import { asMerchant, rows, type Form } from './testing.ts'

/**
 * Payment fields travel under this prefix: applyMoney becomes applyPayMain.applyMoney.
 */
const application = (fields: Form): Form =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [`applyPayMain.${name}`, value]))

function open(account?: string) {
  const zoral = asMerchant(account)
  const purchase = (id: number) => zoral.data(`wechat/pay/purPay?tempPurContractMain.id=${id}`)
  const receipts = async (query: string) => (await zoral.data(`wechat/order/gatherList?${query}`)).pager
  return {
    ...zoral,
    purchase,
    receipts,
    decide: () => zoral.staff('now'),
    payments: (orderID: number) => zoral.data(`wechat/pay/newPay?orderID=${orderID}`, {}),
    // Undefined once the order is no longer listed, which the tests use as a sign that nothing is
    // left to write off.
    receipt: async (orderID: number) => (await receipts(`saleBillMain.orderID=${orderID}`)).list[0],
    withdraw: (id: number) => zoral.ask(`public/cancelPayMain?vID=${id}`),
    // The amount to write off is sent as leftMoney.
    writeOff: async (orderID: number, amount: number | string) =>
      (await zoral.send('order/addGather', { 'applyPayMain.orderID': orderID, 'saleBillMain.leftMoney': amount })).msg,
    // Loads the purchase first, so that by default its whole amount goes to the supplier's own
    // account. `fields` replaces single payment fields; `more` is sent under the names it has. The
    // answer 200 means filed, and the others used here are refusals.
    async pay(id: number, fields: Form = {}, more: Form = {}) {
      const { purContractMain, conMoney } = await purchase(id)
      const whole = { applyMoney: conMoney, bckced: conMoney, payAccountNo: purContractMain.supAccountNo }
      const form = { 'purContractMain.id': id, ...application({ ...whole, ...fields }), ...more }
      return (await zoral.ask('pay/savePurPay', form)).code
    },
  }
}

test("a customer's money arrives with the approval of its contract, and the order is listed", async () => {
  const zoral = open()
  // The account belongs to the company and not to one order, so the receipt of another order gives
  // the balance to compare with.
  const { corpMoney } = await zoral.receipt(90213)
  const [line] = (await zoral.data('wechat/sale/saleIndex?orderID=90201')).orderDetails
  await zoral.ask('sale/apply?isShowon', rows('orderDetails', [{ ...line, salePrice: '4000', purPrice: '3800' }]))
  // The contract is filed but not approved, so no money has been booked and there is no receipt
  // yet.
  expect(await zoral.receipt(90201)).toBeUndefined()
  await zoral.decide()
  expect(await zoral.receipt(90201)).toMatchObject({ leftMoney: 40_000, corpMoney: corpMoney + 40_000 })
})

test('what is written off leaves the account, shows on the order and pays for its purchase', async () => {
  const zoral = open()
  expect(await zoral.pay(9014952)).toBe(0)
  expect(await zoral.writeOff(90149, '76000.10')).toBe(1)
  // Of 80,000 due, 76,000.10 is written off: 3,999.90 is left, and the account falls from 200,000
  // to 123,999.90.
  expect(await zoral.receipt(90149)).toMatchObject({ corpMoney: 123_999.9, gatherMoney: 76_000.1, leftMoney: 3999.9 })
  expect((await zoral.data('wechat/order/gatherDetail?orderID=90149')).gatherList).toMatchObject([
    { realPayMoney: 76_000.1 },
  ])
  await zoral.writeOff(90149, 3999.9)
  expect(await zoral.receipt(90149)).toBeUndefined()

  const { guarantee } = await zoral.purchase(9014952)
  // The second payment is turned down because the first still waits. Until the staff decide,
  // neither prepayMoney nor the guarantee moves.
  expect([await zoral.pay(9014952, { applyMoney: 30_000 }), await zoral.pay(9014952)]).toEqual([200, -3])
  expect(await zoral.purchase(9014952)).toMatchObject({ prepayMoney: 0, guarantee })
  await zoral.decide()
  const { contractInfoList, applyPayMainList, order } = await zoral.payments(90149)
  expect([contractInfoList[0].prepayMoney, order.payMoney]).toEqual([30_000, 30_000])
  // The one file is the bank receipt that approval attaches.
  expect(applyPayMainList).toMatchObject([{ permit: 1, isPayEnd: 1, countFile: 1, applyMoney: 30_000 }])
  const { billFlowFiles } = await zoral.data('wechat/bal/showBillFile', {
    'billFlowFile.applyID': applyPayMainList[0].id,
  })
  expect(billFlowFiles).toMatchObject([{ fileName: '银行回单.pdf' }])
  // The guarantee falls by 76,000, although only 30,000 has been paid so far.
  expect((await zoral.purchase(9014952)).guarantee.leftMoney).toBe(guarantee.leftMoney - 76_000)
})

test.each([
  ['no number', 90149, '八万', -1],
  ['an order without a sale', 90201, 100, -1],
  ['more than the account holds', 90149, 200_000.01, -4],
  ['a settled order', 90153, 100, -5],
])('a write-off is refused for %s', async (_, orderID, amount, answer) => {
  const zoral = open()
  expect(await zoral.writeOff(orderID, amount)).toBe(answer)
  // Whichever order was asked for, a refusal must leave this account at its 200,000.
  expect((await zoral.receipt(90149)).corpMoney).toBe(200_000)
})

test('each penalty is written off by itself, once', async () => {
  const zoral = open()
  const writeOff = async (type: number) =>
    (await zoral.ask(`order/addGatherPenalty?orderID=90145&penaltyType=${type}`)).msg
  // The first call clears the interest. Repeating it answers -1, as does type 1004, while the
  // penalty of 2,400 and the 860 stay on the receipt.
  expect([await writeOff(1002), await writeOff(1002), await writeOff(1004)]).toEqual([1, -1, -1])
  const left = { isPenalty: 1, penaltyMoney: 2400, penaltyInterest: 0, difcountfee: 860 }
  expect(await zoral.receipt(90145)).toMatchObject({ ...left, corpMoney: 198_799.5, gatherMoney: 30_000 })
})

test('the receipts are searched and paged', async () => {
  const zoral = open()
  const found = async (isPass: number) =>
    (await zoral.receipts(`saleBillMain.corp=岑岱&saleBillMain.isPass=${isPass}`)).list.map((row: any) => row.orderID)
  expect((await zoral.receipts('')).totalPage).toBeGreaterThan(1)
  expect(await found(1)).toEqual([90145])
  expect(await found(0)).not.toContain(90145)
  // Other orders may be found as well; 5 has to include both the one that isPass 1 finds and one
  // that it doesn't.
  expect(await found(5)).toEqual(expect.arrayContaining([90145, 90146]))
})

test('goods that are paid on unloading wait for the customer, and money goes to no other account', async () => {
  const zoral = open()
  expect(await zoral.pay(9014852)).toBe(-2)
  await zoral.writeOff(90148, 80_000)
  // The wrong account is tried after the write-off, so that missing customer money can't be the
  // reason for this refusal.
  expect([await zoral.pay(9014852, { payAccountNo: '6222' }), await zoral.pay(9014852)]).toEqual([0, 200])
})

test('a payment that is withdrawn or refused gives the wallet its share back, and can be filed again', async () => {
  const zoral = open()
  const wallet = await zoral.wallet()
  const share = { isPavex: 1, pavexMoney: '500.00' }
  await zoral.pay(9014152, share)
  // The wallet pays its share at filing, before the staff have decided.
  expect(await zoral.wallet()).toBe(wallet - 500)
  const [{ id }] = (await zoral.payments(90141)).applyPayMainList
  // A payment can be withdrawn once; the third id belongs to another payment, which can't be
  // withdrawn.
  expect([await zoral.withdraw(id), await zoral.withdraw(id), await zoral.withdraw(9014768)]).toEqual(['1', '-1', '-2'])
  await zoral.pay(9014152, { ...share, remark: '请拒绝' })
  await zoral.decide()
  // The list holds the refused payment alone, so the withdrawn one is gone from it. No bank
  // receipt is attached, since that comes with approval.
  expect((await zoral.payments(90141)).applyPayMainList).toMatchObject([{ permit: -1, isPayEnd: 0, countFile: 0 }])
  expect([await zoral.wallet(), await zoral.pay(9014152)]).toEqual([wallet, 200])
})

test('class 1111 uses up its limits, and what waits holds the guarantee too', async () => {
  const zoral = open('13800000010')
  await zoral.pay(9015053, {}, { 'loginUserLimit.creditLimit': 50_000, 'loginUserLimit.jointLimit': 26_000 })
  // The first payment is still under review here, yet it already leaves too little for the second.
  expect(await zoral.pay(9015054)).toBe(-1)
  await zoral.decide()
  // The 50,000 uses up the credit limit, while the joint limit still has 14,000 after giving
  // 26,000.
  expect(await zoral.purchase(9015052)).toMatchObject({
    sessionUser: { classify: '1111' },
    guarantee: { leftMoney: 74_000 },
    loginUserLimit: { leftCreditLimit: 0, leftJointLimit: 14_000 },
  })
})

test('a warehouse fee follows its prices, which stand while its payment waits', async () => {
  const zoral = open()
  const form = () => zoral.data('wechat/pay/stoPay', application({ allBillID: 9014153 }))
  const [out, storage] = await zoral.ask('resource/selectline?lineId=9014153', {})
  // Sends both fees back with a new price for storage. The last row has an empty id and must not
  // make the whole change fail.
  const change = (feePrice: string) =>
    zoral.send('resource/updateWaitFee', rows('waitFees', [out, { id: storage.id, feePrice }, { id: '' }]))
  expect([await change('-1'), await change('4.25')]).toEqual([0, 1])
  // The new 4.25 is part of the price of 15.25, which for a weight of 40 comes to 610.
  expect(await form()).toMatchObject({ inMain: { feePrice: 15.25 }, totalFeePirceMoneyBC: 610 })

  async function pay(corpID: number, depotID = 801) {
    const { msg: account } = await zoral.ask(`storage/loadPayAccountNo?corpID=${corpID}`)
    const asked = { allBillID: 9014153, depotID, corpID, applyMoney: 100, ...account }
    return (await zoral.data('pay/saveStoPay', application(asked))).msg
  }
  // The first company doesn't fit the depot and the second lacks account data, so just the third
  // call leaves a payment waiting.
  expect([await pay(6802), await pay(6803, 803), await pay(6801)]).toEqual([
    '收款单位与入库仓库不符',
    '收款账户信息不全',
    '提交成功',
  ])
  // With that payment under review the prices are locked, and the change answers 0.
  expect([(await zoral.payments(90141)).applyPayMainDepotName, await change('9')]).toEqual(['昱衡仓储园3号库', 0])
  await zoral.decide()
  // Approval takes the 100 off what is open, 610 to 510, while the whole fee stays at 610.
  expect(await form()).toMatchObject({ prepayMoney: 100, totalFeePirceMoneyBC: 510, totalFeePirceSumKF: 610 })
})

test('a processing fee is paid in parts, up to half as much again', async () => {
  const zoral = open()
  const form = () => zoral.data('wechat/pay/procPay?procBillMain.id=9014159', {})
  const [account] = (await form()).accountProcList
  const pay = async (applyMoney: number) =>
    (await zoral.send('pay/submitPayProc', application({ allBillID: 9014159, applyMoney, ...account }))).msg
  expect([await pay(400), await pay(200)]).toEqual(['提交成功', expect.stringContaining('审核中')])
  expect(await form()).toMatchObject({ checkWeight: 10, applyMoneying: 400, payMoney: 0 })
  await zoral.decide()
  // With 400 paid, another 500 makes 900, which is 150% of a fee of 600; one cent more is refused.
  expect([await pay(500.01), await pay(500)]).toEqual([expect.stringContaining('150%'), '提交成功'])
})

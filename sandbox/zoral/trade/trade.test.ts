/*
 * Checks the trade sandbox from outside, through the requests that sell, buy, match stock, cancel
 * and read the pages back. A test opens its own sandbox and works on seeded orders by their fixed
 * ids, or enters one first. Filed bills wait until the staff decide, so `staff('now')` stands
 * between filing a bill and checking what its approval or refusal changed. The steps within a test
 * build on each other and can't be reordered.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { asMerchant, rows, type Form } from './testing.ts'

function open(account?: string) {
  const { ask, data, ...shared } = asMerchant(account)
  const sale = (orderID: number) => data(`wechat/sale/saleIndex?orderID=${orderID}`)
  const purchase = (orderID: number) => data(`wechat/pur/purIndex?orderID=${orderID}`)
  const submit = async (form: Form) => (await data('pur/submitPur?ids=0,', form)).msg

  /** Of the first line that is still needed. */
  async function purchaseForm(orderID: number, orderWeight: string, more: Form = {}) {
    // The contract's id comes from the page just read, so a form that is sent twice carries the
    // same id twice. `more` is spread last and can override any field.
    const { needStockList, tempPurContractMainID } = await purchase(orderID)
    return {
      orderID,
      'tempPurContractMain.id': tempPurContractMainID,
      'tempPurContractMain.supID': 5001,
      'tempPurContractMain.sup': '岑北钢铁销售有限公司',
      ...rows('needStockList', [{ ...needStockList[0], orderWeight, supQuotePrice: '3800.1' }]),
      ...more,
    }
  }

  return {
    ...shared,
    ask,
    data,
    sale,
    purchase,
    purchaseForm,
    submit,
    row: async (orderID: number) => (await data(`wechat/order/orderList?order.id=${orderID}`)).pager.list[0],
    log: async (id: number) => (await data(`public/showBillLogsForWeChat?billFlowLog.billID=${id}`)).billFlowLogNew,
    // Reads the lines back from the sale page and returns them with prices filled in, as ids and
    // weights must match the order. The answer is the bare code, '1' when the sale was filed.
    async sell(orderID: number, more: Form = {}, salePrice = '4000') {
      const lines = (await sale(orderID)).orderDetails.map((line: Form) => ({ ...line, salePrice, purPrice: '3800' }))
      return (await ask('sale/apply?isShowon', { ...rows('orderDetails', lines), ...more })).code
    },
    // Fetches a new form on every call, so a second purchase for an order isn't taken for a repeat
    // of the first.
    buy: async (orderID: number, weight: string, more?: Form) => submit(await purchaseForm(orderID, weight, more)),
  }
}
/**
 * Only `Date` is faked, so real timers still run and awaited requests don't stall. It has to be
 * called inside a running test, since it registers the return to the real clock there.
 */
function setClock(now: Date | number) {
  vi.useFakeTimers({ toFake: ['Date'], now })
  onTestFinished(() => void vi.useRealTimers())
}

test('an order is entered, sold and bought, and list, hub and stages agree at every step', async () => {
  const zoral = open()
  const id = await zoral.data('customized/saveOrderNew', {
    'custMap.id': '5001',
    'order.conType': 131001,
    'order.delIDateCustomer': '2031-01-05',
    'order.clearingFormName': '电子银行承兑汇票 ',
    ...rows('orderDetails', [{ steName: '热轧卷板', weight: '10.3', quantity: '3', transType: 4 }]),
  })
  // Compares the order in the list, on its hub and on the sale page before it returns anything, so
  // a view that has fallen out of step fails here at whichever stage it happens.
  async function standing() {
    const { order, orderInfo } = await zoral.hub(id)
    expect(await zoral.row(id)).toEqual(order)
    expect((await zoral.sale(id)).order).toMatchObject(order)
    return [order.executeStatus, order.orderMoney, orderInfo]
  }
  const unsold = { saleIndex: { weight: 0, noGather: 0 } }
  expect(await standing()).toEqual(['1', 0, unsold])
  expect(await zoral.sale(id)).toMatchObject({
    order: { delIDate: '2031-01-05', clearingFormName: '电子银行承兑汇票', outType: 3001 },
    orderDetails: [{ realWeight: 10.3, realQuantity: 3, salePrice: null, isKcxd: 0 }],
    tempSaleBillMain: { permit: -1, status: 0 },
  })

  // 10.3 tons at 4000.1 make 41201.03. The order shows that money as soon as the sale is filed,
  // but stays at status '1' and can't be bought for until the staff approve.
  expect(await zoral.sell(id, {}, '4000.1')).toBe('1')
  expect(await zoral.sell(id)).toBe('-2')
  expect(await zoral.buy(id, '1')).toBe('没有有效的销售合同')
  expect(await standing()).toEqual(['1', 41201.03, unsold])
  await zoral.staff('now')
  // The code tells the two repeats apart: '-2' while the first sale is waiting, '-3' once it is
  // approved.
  expect(await zoral.sell(id)).toBe('-3')
  const saleIndex = { weight: 10.3, noGather: 41201.03 }
  expect(await standing()).toEqual(['2', 41201.03, { saleIndex, purIndex: { weight: 0 } }])

  const form = await zoral.purchaseForm(id, '10.1')
  // The same form goes in twice, so the second must be refused by its contract id. Had it counted,
  // 10.1 tons would be bought twice; instead 10.3 - 10.1 leaves 0.2 to buy, and the cost is 10.1 *
  // 3800.1 = 38381.01.
  expect([await zoral.submit(form), await zoral.submit(form)]).toEqual(['提交成功', '该采购合同已提交，请勿重复提交'])
  expect(await zoral.purchase(id)).toMatchObject({
    saleBillMain: { conWeight: 10.3, conMoney: 41201.03 },
    needStockList: [{ orderWeight: 0.2, syWeight: 0.2 }],
    purConMoney: 38381.01,
    saleML: { cbMoney: 38381.01 },
  })
  await zoral.buy(id, '0.2')
  await zoral.staff('now')
  const bought = { saleIndex, purIndex: { weight: 10.3 }, changeOwner: { inWeight: 0, toWeight: 10.3 }, newPay: {} }
  expect(await standing()).toEqual(['2', 41201.03, bought])
  expect((await zoral.purchase(id)).needStockList).toEqual([])
})

// The wallet starts at 100000. The deposit leaves 100000 - 6000.1 = 93999.9; the shortfall takes
// both amounts, 100000 - 40000 - 6000 = 54000; with code 0 the amount sent is ignored.
test.each<[string, number, Form, number]>([
  ['a deposit', 90202, { 'order.isPavex': 33, psPavex: '6000.1' }, 93999.9],
  ['a shortfall', 90203, { 'order.isPavex': 22, 'order.pavexMoney': 40000, psPavex: 6000 }, 54000],
  ['an amount without its code', 90201, { 'order.isPavex': 0, psPavex: 6000 }, 100000],
])(
  '%s: the wallet gets back what it gave, once, when the bill is cancelled or refused',
  async (_, id, wallet, left) => {
    const zoral = open()
    // Bill ids are the order's id followed by a running number from 51: order 90202 gets 9020251,
    // then 9020252 and 9020253.
    const first = id * 100 + 51
    await zoral.sell(id, wallet)
    expect(await zoral.wallet()).toBe(left)
    expect([await zoral.cancel(first), await zoral.cancel(first)]).toEqual(['取消成功', '该单据已取消，请勿重复操作'])
    expect(await zoral.wallet()).toBe(100000)

    // The remark makes the staff refuse this bill. Its log goes from type 3, waiting, to type 2,
    // refused.
    await zoral.sell(id, { ...wallet, 'tempSaleBillMain.saleRemark': '请拒绝' })
    expect(await zoral.log(first + 1)).toMatchObject({ permitType: 3 })
    await zoral.staff('now')
    expect(await zoral.log(first + 1)).toMatchObject({
      permitType: 2,
      remarkToOperator: expect.stringContaining('请修改'),
    })
    // Cancelling a bill that was already refused must not pay its money out again, so the balance
    // is exactly 100000 and not more.
    await zoral.cancel(first + 1)
    expect(await zoral.wallet()).toBe(100000)
    const { tempSaleBillMain, order, orderDetails } = await zoral.sale(id)
    // The bill and its wallet code are gone from the order, but the sale price that was entered
    // stays on the line.
    expect([tempSaleBillMain.permit, order.isPavex, orderDetails[0].salePrice]).toEqual([-1, 0, 4000])

    await zoral.sell(id, wallet)
    await zoral.staff('now')
    expect(await zoral.cancel(first + 2)).toBe('该单据已审核通过，不能取消')
    expect(await zoral.wallet()).toBe(left)
  },
)

// Two amounts sit one cent beyond a limit: 39999.99 falls short of the 40000 that the wallet test
// gets accepted for the same order, and 100000.01 exceeds the wallet.
test.each<[string, number, string, Form?, string?]>([
  ['no guarantee for the customer', 90208, '-5'],
  ['no total guarantee', 90202, '-7', {}, '13800000004'],
  ['frozen credit', 90209, '-10'],
  ['a shortfall that is not covered', 90203, '-10', { 'order.isPavex': 22, 'order.pavexMoney': 39999.99 }],
  ['a wallet that is short', 90202, '-1', { 'order.isPavex': 33, psPavex: 100000.01 }],
  ['a cancelled order', 90311, '-1'],
])('a sale with %s is refused and leaves no trace', async (_, id, code, form, account) => {
  const zoral = open(account)
  const before = await zoral.sale(id)
  expect(await zoral.sell(id, form)).toBe(code)
  expect(await zoral.sale(id)).toEqual(before)
})

test("a sale on credit uses the customer's credit, on its review's page too", async () => {
  const zoral = open()
  const left = async () => [
    (await zoral.sale(90203)).applySale.leftMoney,
    (await zoral.data('wechat/review/applySaleSearch?searchCond.corpID=3011')).applySale2.leftMoney,
  ]
  expect(await left()).toEqual([60000, 60000])
  // 60000 - 10000 = 50000 is used at 2000 a ton, so the order weighs 25 tons. At the usual 4000 it
  // costs 100000, which is where the shortfall of 40000 in the other tests comes from.
  await zoral.sell(90203, {}, '2000')
  expect(await left()).toEqual([10000, 10000])
})

test('a purchase that is refused or cancelled gives its weight and its share of the wallet back', async () => {
  const zoral = open()
  // While a purchase for the full weight is waiting, the list of needs is empty, hence the `?.`
  // and the undefined weight below.
  const standing = async () => [(await zoral.purchase(90213)).needStockList[0]?.orderWeight, await zoral.wallet()]
  const share = { supUsedPavex: 1, supPavexMoney: '1900.05' }
  await zoral.buy(90213, '10', { ...share, 'tempSaleBillMain.saleRemark': '拒绝' })
  expect(await standing()).toEqual([undefined, 98099.95])
  await zoral.staff('now')
  expect(await standing()).toEqual([10, 100000])
  await zoral.buy(90213, '4', share)
  // The refused purchase used up a number, so this one ends in 53. Deciding after the cancellation
  // shows that approval doesn't bring a cancelled bill back.
  await zoral.cancel(9021353)
  await zoral.staff('now')
  expect(await standing()).toEqual([10, 100000])
  expect((await zoral.hub(90213)).orderInfo.changeOwner).toBeUndefined()
})

test('stock that is matched to a line has left the stock and counts as bought', async () => {
  const zoral = open()
  const query = (search: Form = {}) => zoral.data('wechat/pur/queryStock', { 'needStock.id': 9021801, ...search })
  const match = (id: number) =>
    zoral.ask('pur/saveKCXS', {
      'order.isPavex': 22,
      'order.pavexMoney': '2895.94',
      ...rows('needStockList', [{ id }, { id, stockID: 60211 }]),
    })
  // Weights repeat every five lots, so 24.965 occurs in 6 of the 30. Lot 60211 is one of them.
  expect((await query({ 'stock.weight': '24.965' })).stockList).toHaveLength(6)
  expect([await match(9020101), await match(9021801), await match(9021801)]).toEqual([0, 1, -1])

  // One lot is gone from 30, and 60 - 24.965 leaves 35.035 tons to buy. The wallet paid 2895.94
  // once, although three calls sent it.
  const { stockList, needStock, availablePavexMoney } = await query()
  expect([stockList.length, needStock.matchCount, availablePavexMoney]).toEqual([29, 24.965, 97104.06])
  const offered = await zoral.data('wechat/order/kcStock', { 'stock.checkTypeName': '全部' })
  expect(offered.pager.list[1].id).toBe(60212)
  expect((await zoral.purchase(90218)).needStockList).toMatchObject([{ orderWeight: 35.035 }])
  expect((await zoral.data('wechat/pur/stockResource', {})).needStockList).toMatchObject([{ matchCount: 24.965 }])
  expect((await zoral.hub(90218)).orderInfo.purIndex).toEqual({ weight: 24.965 })
})

test('what was ordered from stock needs no purchase', async () => {
  const zoral = open()
  expect((await zoral.sale(90206)).orderDetails).toMatchObject([{ isKcxd: 1, purPrice: 3820, steQualityID: 15101 }])
  await zoral.sell(90206)
  await zoral.staff('now')
  // No purchase is filed here: approving the sale is enough to empty the needs and to count the
  // 25.4 tons as in the warehouse.
  expect((await zoral.purchase(90206)).needStockList).toEqual([])
  expect((await zoral.hub(90206)).orderInfo.changeOwner).toEqual({ inWeight: 25.4, toWeight: 0 })
})

test('a line can be deleted until its contract is filed', async () => {
  const zoral = open()
  const remove = async (id: number) => (await zoral.ask(`sale/deleteDetail?orderLineID=${id}`, {})).code
  // The second call finds the line already deleted. The third is for order 90212, whose seeded
  // sale is still waiting.
  expect([await remove(9020202), await remove(9020202), await remove(9021201)]).toEqual([1, 0, 0])
  expect((await zoral.sale(90202)).order.conWeight).toBe(10)
})

test('an order is kept by its bills, and free again without them', async () => {
  const zoral = open()
  const cancelOrder = async (id: number) => (await zoral.ask(`order/deleteOrder?orderIndex.orderID=${id}`)).code
  const ids = [90311, 90249, 90248, 90247, 90246, 90245, 90244]
  // The orders don't affect each other, so they can be asked at once; `Promise.all` keeps the
  // codes in the order of `ids`.
  expect(await Promise.all(ids.map(cancelOrder))).toEqual([-1, -2, -3, -4, -5, -6, -8])
  await zoral.cancel(9024951)
  expect(await cancelOrder(90249)).toBe(1)
  expect(await zoral.row(90249)).toMatchObject({ executeStatus: '5', isCancel: 1 })
})

test('the staff decide after some seconds, unless they are held, and never what was seeded as waiting', async () => {
  const zoral = open()
  const permit = async (id: number) => (await zoral.sale(id)).tempSaleBillMain.permit
  await zoral.sell(90201)
  expect(await permit(90201)).toBe(0)
  await zoral.staff('never')
  // Moves the clock well past the staff's delay. The bill still waits because they are held, and
  // switching to 'later' then decides it at once, as its time is already up.
  setClock(Date.now() + 10_000)
  expect(await permit(90201)).toBe(0)
  await zoral.staff('later')
  expect([await permit(90201), await permit(90212)]).toEqual([1, 0])
})

test('the seeded orders stand in every state, with dates counted from today', async () => {
  // Set before `open`, because the seeded dates are counted from the clock. Month 2 is March, and
  // half past midnight catches a day taken from UTC in zones ahead of it.
  setClock(new Date(2031, 2, 1, 0, 30))
  const zoral = open()
  const listed = await Promise.all([90297, 90318, 90288, 90237, 90311].map(zoral.row))
  expect(listed.map(({ executeStatus }) => executeStatus)).toEqual(['1', '2', '3', '4', '5'])
  // From 17 February to 1 March 2031 is 11 + 1 = 12 days overdue.
  expect(listed[1]).toMatchObject({ createDate: '2031-02-11', payDate: '2031-02-17', overDays: 12 })
  expect(listed[2]).toMatchObject({ gatherMoney: listed[2].orderMoney, signedMoney: listed[2].orderMoney, overDays: 0 })
  expect((await zoral.sale(90201)).order.delIDate).toBe('2031-03-06')
  const isInTime = (day: string) => zoral.ask(`sale/getNowTime?delIDate=${day}`, {})
  // Today still counts as in time; yesterday doesn't.
  expect([await isInTime('2031-02-28'), await isInTime('2031-03-01')]).toEqual(['0', '1'])
})

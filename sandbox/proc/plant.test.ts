/*
 * Drives the plant through its HTTP interface and checks that bills, orders, stock and reports
 * keep telling the same story. `openPlant` gives a test its own sandbox with helpers to ask, to
 * read a list to its end and to make the staff act at once. The first tests walk one paper through
 * its whole life, calling `decide` where a real company would wait. The later ones compare lists,
 * totals and filters over the seeded data. Ids and weights in the expectations are those of the
 * seeds, so a change there shows up here.
 */
import { expect, test } from 'vitest'
import { createSandbox } from '../app.ts'
import { dayOf, daysAgo } from '../days.ts'
import { minus, plus, sum } from '../exact.ts'

function openPlant(mobile = '13800000001') {
  // Two tests file a bill and both expect it to be 6301, which only holds while each starts from a
  // fresh sandbox.
  const sandbox = createSandbox()
  async function post(path: string, body: object): Promise<any> {
    // The mobile number in the token decides which company is asking; the test on overdue debts
    // passes another one.
    const headers = { Authorization: `proc.${mobile}.a` }
    return (await sandbox.request(`/sandbox/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }
  const ask = (path: string, body = {}) => post(`proc/api/${path}`, body)
  /** All pages of a list. */
  async function all(path: string, filter = {}) {
    const rows = []
    for (let pageNum = 1; ; pageNum++) {
      // Page numbers go out as text inside `page`, so the lists must read them from there as well
      // as convert them.
      const { data } = await ask(path, { ...filter, page: { pageNum: String(pageNum), pageSize: '10' } })
      // The product list puts its rows under `page` beside its own count; the others have `list`
      // directly in `data`.
      rows.push(...(data.list ?? data.page.list))
      // Also ends after one request when a list is empty and `totalPage` is 0.
      if (pageNum >= data.totalPage) return rows
    }
  }
  return {
    ask,
    all,
    // Runs the steps the staff have waiting, such as a review or the cutting of an order, without
    // their delay. A paper with two such steps needs two calls.
    decide: () => post('control/staff', { decide: 'now' }),
    ids: async (path: string, filter = {}) => (await all(path, filter)).map(({ id }) => id),
    total: async (filter = {}) => (await ask('stock/myStockListOfSum', filter)).data[0],
    stock: async (bagCode: string) =>
      (await all('stock/myStockList', { bagCode })).flatMap((one) => one.tempStockLines),
    // Reads the picker's list, so a bundle taken up entirely by other bills is missing instead of
    // showing a weight of 0.
    free: async (bagCode: string) => linesIn(await all('stock/searchAllStockListForOutBatch', { bagCode })),
  }
}
const linesIn = (groups: any[]) => groups.flatMap(({ data }) => data)
const weightOf = (lines: any[]) => sum(lines, ({ weight }) => weight)

const bills = 'procMain/searchAllWareHouseOutMainOrderForInfo'
const orders = 'procMain/searchAllProcMainListForInfo'
const forecasts = 'procMain/searchAllWareHouseinMainListForPreInfo'
const receipts = 'procMain/searchAllWareHouseinMainListForNormalInfo'
const products = 'procMain/searchAllProcMainForProductInfo'
const toDo = 'procMain/selectProcOrderIndexForPage'
const inbound = 'procMain/selectOrderWareHouseinMainDetailForReport'
const outbound = 'procMain/selectOrderWareHouseOutMainDetailForReport'

/**
 * A complete application for depot 21; the tests vary only the lines.
 */
const pickUp = (...wareHouseOutLines: object[]) => ({
  depotID: '21',
  payType: 1,
  pickCorp: '苏州恒岳机械制造有限公司',
  pickCorpID: 701,
  shiprequirement: 1,
  wareHouseOutMainCars: [{ id: 'a1', transCarNo: '浙B7D325' }],
  wareHouseOutLines,
})
/**
 * Numbers are sent as text here. The bundle has 3000 sheets weighing 5, so 1000 of them weigh 5 /
 * 3, rounded to 1.667.
 */
const someSheets = { stockID: 40004, quantity: '1000.000', weight: '1.667' }

/**
 * What is in stock must equal what came in less what went out, to the last digit. `minus` keeps
 * binary rounding out of the comparison.
 */
async function expectBooksToBalance({ ask, total }: ReturnType<typeof openPlant>) {
  const [{ totalWeight }] = (await ask(`${inbound}OfSum`)).data
  const [{ sumRealWeight }] = (await ask(`${outbound}OfSum`)).data
  expect((await total()).weight).toBe(minus(totalWeight, sumRealWeight))
}

test('part of a bundle is locked, reviewed, agreed to and fetched', async () => {
  const plant = openPlant()
  const { ask, all, ids, decide, stock, free } = plant
  const agree = async () => (await ask('procMain/updateWareHouseOutMainForConfirm', { id: 6301 })).code

  expect(await ask('wareHouseOut/insertOutInfo', pickUp(someSheets))).toMatchObject({ message: '成功' })
  // Filing a bill only locks goods: the stock still shows all 5, while the picker offers 5 - 1.667
  // = 3.333.
  expect(await stock('L26B07201')).toMatchObject([{ quantity: 3000, weight: 5, isPickLock: 1 }])
  expect(await free('L26B07201')).toMatchObject([{ quantity: 2000, weight: 3.333 }])
  const [filed] = await all(toDo)
  expect(filed).toMatchObject({ id: 6301, permit: 0, isUserConfirm: 0 })
  expect(filed.leaveTime).toBeGreaterThan(0)
  // Agreement is refused until the review is through, which is what the first `decide` brings
  // about.
  expect(await agree()).toBe(400)

  await decide()
  // The calls run one after the other, so the second meets a bill that is already agreed to.
  expect([await agree(), await agree()]).toEqual([200, 400])
  expect(await ids(bills, { orderStatus: 2 })).toContain(6301)
  // An agreed bill is not in the outbound report yet; its goods leave with the next `decide`.
  expect(await ids(outbound)).not.toContain(6301)

  await decide()
  expect((await all(bills, { orderStatus: 3 }))[0]).toMatchObject({ id: 6301, permit: 5, feeSum: 41.68 })
  expect(await stock('L26B07201')).toMatchObject([{ quantity: 2000, weight: 3.333, isPickLock: 0 }])
  expect(linesIn((await all(outbound))[0].data)).toMatchObject([{ weight: 1.667, trainShipName: '浙B7D325' }])
  // Once the goods are gone, the line can no longer be cancelled. Its id is the bill's with the
  // line's place after it: 6301 and 1.
  expect(await ask('procMain/updateWareHouseOutMainOfCancel', { id: 6301, idStr: '63011' })).toMatchObject({
    code: 400,
  })
  await expectBooksToBalance(plant)
})

// The first case is over by 0.001. The second pairs a line that would pass alone with one that
// fails, to show that nothing of the bill is kept. Goods 41003 are only announced, so the route
// for stock does not know them.
test.each([
  ['可提库存不足', [{ stockID: 40004, quantity: 3000, weight: 5.001 }]],
  ['可提库存不足', [someSheets, { stockID: 40013, quantity: 1, weight: 10.3 }]],
  ['重复', [someSheets, someSheets]],
  ['不在所选仓库', [{ stockID: 40006, quantity: 1, weight: 8.62 }]],
  ['必须大于0', [{ stockID: 40004, quantity: 0, weight: 0 }]],
  ['不在库存中', [{ stockID: 41003, quantity: 1, weight: 10.5 }]],
])('a bill is refused as a whole: %s', async (why, lines) => {
  const { ask, free } = openPlant()
  expect((await ask('wareHouseOut/insertOutInfo', pickUp(...lines))).message).toContain(why)
  // The whole bundle is still free, so the refused lines have locked nothing.
  expect(await free('L26B07201')).toMatchObject([{ weight: 5 }])
})

test('cancelled lines are free again, cost nothing and stay when the rest leaves', async () => {
  const { ask, all, ids, decide, stock, free } = openPlant()
  // Nothing is free at first, because bill 6251 holds these goods.
  expect(await free('H26A0312')).toEqual([])
  await ask('procMain/updateExOwnerForConfirm', { id: 6251 })
  // Cancelled after the agreement but before `decide`: bundle H26A03121 becomes free again, and
  // H26A03122 leaves with the rest of the bill.
  await ask('procMain/updateExOwnerOfCancel', { id: 6251, idStr: '62511' })
  await decide()
  expect(await free('H26A0312')).toMatchObject([{ bagCode: 'H26A03121', weight: 9.6 }])
  expect(await stock('H26A03122')).toEqual([])
  expect(await all(bills, { billNo: '6251' })).toMatchObject([{ permit: 3, feeSum: 135.2 }])

  await ask('procMain/updateWareHouseOutMainOfCancel', { id: 6202, idStr: '62021' })
  expect([...(await ids(bills)), ...(await ids(toDo))]).not.toContain(6202)
})

test('announced goods come in before they are fetched, and are not withdrawn meanwhile', async () => {
  const plant = openPlant()
  const { ask, ids, decide, stock } = plant
  await ask('wareHouseOut/insertOutInfoPre', pickUp({ stockID: 41003, quantity: 1, weight: 10.5 }))
  // The forecast cannot be withdrawn while a bill counts on its goods.
  expect(await ask('procMain/deleteWareHouseinMain', { id: 5202 })).toMatchObject({ code: 400 })
  await decide()
  await ask('procMain/updateWareHouseOutMainForConfirm', { id: 6301 })
  // This one step brings the forecast into stock and sends the bill's goods out, so the inbound
  // report has to count them too for the books to balance.
  await decide()
  expect(await ids(forecasts)).not.toContain(5202)
  expect(await ids(receipts)).toContain(5202)
  expect(await stock('26H082')).toMatchObject([{ bagCode: 'H26H08202' }, { bagCode: 'C26H08203' }])
  await expectBooksToBalance(plant)
})

test('a withdrawn forecast takes its lines out of the processing order', async () => {
  const { ask, all, ids } = openPlant()
  const { data } = await ask('procMain/queryProcLineByStockID', { id: 41001 })
  await ask('procMain/deleteWareHouseinLine', { id: 41001 })
  // One line is gone and the order goes on with 12.2; withdrawing the whole forecast below takes
  // it off the list of things to do.
  expect(await all(orders, { billNo: data.procBillNo })).toMatchObject([{ id: 7108, procWeight: 12.2 }])
  await ask('procMain/deleteWareHouseinMain', { id: 5201 })
  expect(await ids(forecasts)).not.toContain(5201)
  expect(await ids(toDo)).not.toContain(7108)
})

test('an agreed order ends as products to confirm, which weigh what went in', async () => {
  const { ask, ids, decide, stock, total } = openPlant()
  const before = await total()
  const agree = async () => (await ask('procMain/updateProcMainOfPermitSure', { id: 7101 })).code
  expect([await agree(), await agree()]).toEqual([200, 400])
  await decide()

  // The seven rows add up to 12.5, offcuts and edge strips included. That is why the total weight
  // below is the same as before the cut.
  expect((await stock('C26J09101')).map((one) => [one.steSpec, one.quantity, one.weight, one.isProcLock])).toEqual([
    ['2.0*1250*C', 1, 2, 0],
    ['2.0*400*C', 1, 1.66, 0],
    ['2.0*200*C', 2, 2.4, 0],
    ['2.0*400*2000', 250, 3.14, 0],
    ['2.0*边丝', 1, 0.3, 0],
    ['2.0*1250*2500', 60, 2.944, 0],
    ['2.0*头尾', 1, 0.056, 0],
  ])
  expect((await total()).weight).toBe(before.weight)
  // The finished order waits for confirmation and so is still something to do until
  // `changeSteConfirm`.
  expect((await ask(products)).data.procCount).toBe(3)
  expect(await ids(toDo)).toContain(7101)
  await ask('procMain/changeSteConfirm', { id: 7101 })
  expect(await ids(toDo)).not.toContain(7101)
})

// The first call confirms whatever is waiting; the second finds nothing left and says so with
// another message.
test.each(['updateWareHouseOutMainForConfirmBatchForOutAndWeo', 'updateInputInfoOfBatch', 'changeSteConfirmBatch'])(
  '%s leaves nothing to confirm',
  async (path) => {
    const { ask } = openPlant()
    expect((await ask(`procMain/${path}`)).message).toBe('OK')
    expect((await ask(`procMain/${path}`)).message).toBe('zore')
  },
)

test('a company with overdue debts may apply for cash only, and agree to nothing', async () => {
  const { ask } = openPlant('13800000013')
  expect((await ask('stock/autoCheckStockByOwnerIDForOut', { payType: 1 })).data.type).toBe('error6')
  expect((await ask('stock/autoCheckStockByOwnerIDForWeo', { payType: 0 })).data.type).toBe('error5')
  expect((await ask('procMain/updateWareHouseOutMainForConfirm', { id: 6201 })).code).toBe(300)
  // The batch must not get round the refusal above: four papers are still unconfirmed afterwards.
  await ask('procMain/updateWareHouseOutMainForConfirmBatchForOutAndWeo')
  expect((await ask('procMain/searchAllIsNotConfirmByOwnerID')).data).toBe(4)
})

test('lists, details, totals and reports agree', async () => {
  const plant = openPlant()
  const { ask, all, ids, total } = plant
  await expectBooksToBalance(plant)

  const bundles = await plant.stock('')
  expect(weightOf(bundles)).toBe((await total()).weight)
  expect(new Set(bundles.map(({ bagCode }) => bagCode)).size).toBe(bundles.length)
  // None of the four categories may be empty, and together they must weigh as much as the whole
  // stock, so no bundle is left out.
  const byCategory = await Promise.all([0, 1, 2, 3].map(async (oddmentsCode) => (await total({ oddmentsCode })).weight))
  expect(byCategory).not.toContain(0)
  expect(plus(...byCategory)).toBe(weightOf(bundles))

  const byTab = await Promise.all([1, 2, 3].map((orderStatus) => ids(bills, { orderStatus })))
  // A bill in two tabs would appear twice on the left, and one in no tab would be missing.
  // `toSorted` compares numbers as text, which does no harm as both sides do it.
  expect(byTab.flat().toSorted()).toEqual((await ids(bills, { orderStatus: 4 })).toSorted())
  expect(await ids(toDo)).toEqual(expect.arrayContaining([...byTab[0]!, ...byTab[1]!]))
  expect(await ids(outbound)).toEqual(expect.arrayContaining(byTab[2]!))

  for (const { id, feeSum, billType } of await all(bills)) {
    // Bills of type 1 and the others have their details under different paths.
    const path = billType === 1 ? 'searchWareHouseOutMainDetailsByID' : 'searchExOwnerDetailsByID'
    const { data } = await ask(`procMain/${path}`, { id })
    expect(sum(data.fees, (fee: any) => fee.feeSum)).toBe(feeSum)
  }
  for (const { id, weight } of await all(products)) {
    const { data } = await ask('procMain/searchAllProcMainDetailsForProductInfo', { id })
    expect(weightOf(linesIn(data.procLineGroups))).toBe(weight)
  }
})

test.each([
  bills,
  orders,
  forecasts,
  receipts,
  products,
  toDo,
  inbound,
  outbound,
  'stock/myStockList',
  'stock/searchAllPreStockListForOut',
  'stock/searchAllStockListForOut',
])('%s has a third page', async (path) => {
  // Pages hold 10 rows, so a third page needs at least 21.
  expect((await openPlant().all(path)).length).toBeGreaterThan(20)
})

// Between them the cases cover lower case against codes in capitals, numbers sent as text, a range
// of one day and a weight range whose two ends are equal, so both ends must count as inside.
test.each([
  [bills, { orderStatus: '1', procCorpID: 602, billNo: 'td' }, [6207, 6209]],
  [bills, { startDate: dayOf(daysAgo(2)), endDate: dayOf(daysAgo(2)) }, [6210, 6211, 6212, 6255]],
  [orders, { orderStatus: 1, createDateStart: dayOf(daysAgo(0)), startDate: '' }, [7101, 7102]],
  [receipts, { bagCode: 'l26b', procCorpID: '' }, [5302]],
  [inbound, { depotID: 22, steName: '镀锌', startWeight: '8.62', endWeight: '8.62' }, [5303]],
  [outbound, { mainBillNo: 'WEO', createDateStart: dayOf(daysAgo(1)) }, [6254]],
])('%s is filtered by %o', async (path, filter, found) => {
  expect(await openPlant().ids(path, filter)).toEqual(found)
})

// @vitest-environment node
import { expect, test } from 'vitest'
import { sum } from '../../exact.ts'
import { asMerchant, rows, type Form } from './testing.ts'

/**
 * Opens a merchant's session with helpers for the way of the goods: entry, loading, release. Bill
 * ids are the order's id and a running number, and line ids add three digits, as in 90101, 9010155
 * and 9010155001. A further bill filed in the middle of a test therefore shifts the ids after it.
 */
function open() {
  const zoral = asMerchant()
  const { ask, data, send } = zoral
  const pickUps = (orderID: number) => data(`wechat/trans/checkPickSince?orderID=${orderID}`)
  const stock = async (orderID: number): Promise<any[]> => (await pickUps(orderID)).stocks
  /** Sends the first so many lines of the stock ticked, with these weights, and the others unticked. */
  async function ticked(orderID: number, weights: number[]) {
    // Weights go to lines by position. A line without a weight here is sent without its stockID,
    // which is what makes it unticked.
    const lines = (await stock(orderID)).map(({ stockID, weight }, at) =>
      at < weights.length ? { stockID, weight: weights[at] } : { weight },
    )
    return { 'order.id': orderID, 'transBillMain.transCorpID': 7101, ...rows('stocks', lines) }
  }
  const outForm = (id: number) => data(`wechat/sign/signOutLine?pickBillMain.id=${id}`)

  return {
    ...zoral,
    pickUps,
    stock,
    ticked,
    outForm,
    // Filed bills wait for the staff, so a test calls this before it expects them to count.
    decide: () => zoral.staff('now'),
    entryForm: (id: number) => data(`wechat/warehouse/showLine?tpContractMain.id=${id}`, {}),
    async enter(id: number, lines: Form[]) {
      // A bundle goes to the contract's first line unless the test names another dtLinkID, which
      // wins because it is spread last.
      const typed = lines.map((line) => ({ dtLinkID: id * 1000 + 1, quantity: 1, ...line }))
      return (await ask(`storage/addInLine?purMainID=${id}`, { 'inMain.depotID': 801, ...rows('inLines', typed) })).msg
    },
    load: async (id: number, ids: number[], more?: Form) =>
      (await send('trans/insertPick', { ids, 'transBillMain.id': id, ...more })).msg,
    async release(id: number, changes: Form = {}) {
      // The form is sent back as it was read, with the same changes on every line.
      const lines = (await outForm(id)).pickBillLines.map((line: Form) => ({ ...line, ...changes }))
      return (await send('sign/sure', { 'pickBillMain.id': id, ...rows('pickBillLines', lines) })).code
    },
  }
}

test('goods are entered, moved to another depot and fetched there, and the hub follows', async () => {
  const zoral = open()
  async function standing() {
    const { order, orderInfo } = await zoral.hub(90101)
    const free = (await zoral.stock(90101)).map(({ bagCode, depotID, weight }) => `${bagCode} ${depotID} ${weight}`)
    // The first four stages are cut off, so the last item stays empty until booked goods open
    // more.
    return [order.stockWeight, free, Object.keys(orderInfo).slice(4).join()]
  }
  const bundles = [
    { bagCode: 'A', weight: '10.1' },
    { bagCode: 'B', weight: '9.7' },
  ]
  expect(await zoral.enter(9010152, bundles)).toBe('提交成功')
  expect(await standing()).toEqual([0, [], ''])
  // The entry still waits, yet it already counts against the contract line: 20 less 10.1 and 9.7
  // leaves 0.2. The stock above shows nothing of it.
  expect((await zoral.entryForm(9010152)).purLines[0].weight).toBe(0.2)
  await zoral.decide()
  const stages = 'shortTrans,procIndex,trans'
  expect(await standing()).toEqual([19.8, ['A 801 10.1', 'B 801 9.7'], stages])
  expect(await zoral.data('wechat/warehouse/showLogLine?inMain.id=9010154')).toMatchObject({
    inLine: { permit: 1, billFlowFiles: [{ fileName: '转货权证明.jpg' }] },
    inLines: [{ isIn: 1, realWeight: 10.1 }, { realWeight: 9.7 }],
  })

  const short = { ...(await zoral.ticked(90101, [10.1])), 'transBillMain.receiveDepotID': 802 }
  expect(await zoral.send('trans/saveShort', short)).toEqual({ code: 1 })
  // The first commission holds bundle A before anyone has decided on it, so the same form finds it
  // no longer free.
  expect(await zoral.send('trans/saveShort', short)).toEqual({ code: -1 })
  await zoral.decide()
  // The form named no price. The first decision leaves 45 on the transport, and 10.1 × 45 = 454.5
  // goes into the costs, but permit is still 0. Loading has to wait for a second decision.
  expect(await zoral.data('wechat/shortTrans/shortTrans?orderID=90101', {})).toMatchObject({
    transBillMains: [{ id: 9010155, permit: 0, transPrice: 45, payMoney: 454.5 }],
    qkywmlv: { cbMoney: 152_454.5 },
  })
  expect(await zoral.load(9010155, [9010155001])).not.toBe('提单生成成功')
  await zoral.decide()
  expect(await zoral.load(9010155, [9010155001])).toBe('提单生成成功')
  expect(await zoral.load(9010155, [9010155001])).toContain('已开提单')

  const arrival = rows('inLines', [{ pickBillLineID: 9010156001, quantity: 1, weight: '10.08' }])
  const arrive = async () => (await zoral.send('storage/addInLineDB', arrival)).msg
  // A second release is refused while the first one waits.
  expect([await zoral.release(9010156), await zoral.release(9010156)]).toEqual(['1', '-7'])
  expect(await arrive()).toContain('尚未出库')
  await zoral.decide()
  expect([await arrive(), await arrive()]).toEqual(['success', '该短驳提单已经有入库申请'])
  // On the road, A still belongs to the order's stock weight but is no longer free to take.
  expect(await standing()).toEqual([19.8, ['B 801 9.7'], stages])
  await zoral.decide()
  // A comes back under a new stock id with its arrival weight, so the stock is 9.7 + 10.08 =
  // 19.78.
  expect(await standing()).toEqual([19.78, ['B 801 9.7', 'A 802 10.08'], stages])

  // The row for B has no stockID and so stays behind. The id of A is that of its line in the
  // second entry.
  const fetched = { 'order.id': 90101, ...rows('stocks', [{ weight: 9.7 }, { stockID: 9010158001, weight: 10.08 }]) }
  expect(await zoral.send('sign/insertPickSinceMainLinesteel', fetched)).toBe(1)
  await zoral.decide()
  await zoral.load(9010159, [9010159001])
  await zoral.release(9010160, { weight: '10.05', rkWeight: '10.06' })
  expect((await zoral.outForm(9010160)).pickBillMain).toMatchObject({ sortType: 33, outPermit: 1, isOut: 0 })
  await zoral.decide()
  expect(await standing()).toEqual([9.7, ['B 801 9.7'], `${stages},sign`])
  // Each stage keeps its own weight for A: 10.1 commissioned, 10.08 to be fetched, 10.05 released.
  // The rkWeight corrects what was entered, 9.7 + 10.06 = 19.76, which leaves 20.24 of the 40
  // bought.
  expect(await zoral.hub(90101)).toMatchObject({
    order: { signedMoney: 40_200 },
    orderInfo: {
      changeOwner: { inWeight: 19.76, toWeight: 20.24 },
      shortTrans: { weight: 10.1 },
      trans: { weight: 10.08 },
      sign: { weight: 10.05 },
    },
  })
})

// The last case replaces the default line of enter with one of contract 9010152, while the entry
// itself is for 9010252.
test.each<[string, Form[], string]>([
  ['a code under review', [{ bagCode: 'K102-3', weight: 1 }], 'K102-3已申请入库'],
  ['one code twice', [1, 2].map((weight) => ({ bagCode: 'A', weight })), 'A已申请入库'],
  ['over 130 %', [{ bagCode: 'A', weight: '60.001' }], '超过合同重量30%'],
  ["another contract's line", [{ bagCode: 'A', weight: 1, dtLinkID: 9010152001 }], '明细有误'],
])('an entry with %s is refused and leaves no trace', async (_, lines, reason) => {
  const zoral = open()
  const before = await zoral.entryForm(9010252)
  expect(await zoral.enter(9010252, lines)).toContain(reason)
  // Comparing the whole form shows that a refused entry has not stored some of its lines.
  expect(await zoral.entryForm(9010252)).toEqual(before)
})

test('a deleted or returned line can be entered again, a booked one stays', async () => {
  const zoral = open()
  const remove = async (id: number) =>
    (await zoral.send('storage/deleteInLine', { 'inLine.mainID': id, 'inLine.id': id * 1000 + 1 })).msg
  expect([await remove(9010253), await remove(9010254)]).toEqual(['该明细已入库，不能删除', '删除成功'])
  // K102-3 is the code that the table above sees refused while under review; deleting its line has
  // set it free.
  const again = ['K102-3', 'K102-6'].map((bagCode) => ({ bagCode, weight: 35 }))
  expect(await zoral.enter(9010252, again)).toBe('提交成功')
  expect(await zoral.entryForm(9010252)).toMatchObject({ inLineWeight: 130, billWeight: 130 })
})

test("a depot's own bundle is booked with its figures, and once only", async () => {
  const zoral = open()
  const [{ id }] = await zoral.ask('storage/searchWareHouseInLine?inLine.bagCode=WS001&inLine.depotID=204')
  // The second row names no bundle and is not entered, so the stock below has exactly one. Its
  // weight of 9.98 comes from the depot's record, as the form sends none.
  const lines = [{ allLinkID: 9010152001, wareHourseInLineID: id }, { allLinkID: 9010152002 }]
  await zoral.ask('storage/addInLineJM?purMainID=9010152', { 'inMain.depotID': 204, ...rows('inLineList', lines) })
  await zoral.decide()
  expect(await zoral.stock(90101)).toMatchObject([{ bagCode: 'WS001', weight: 9.98, depotID: 204 }])

  async function arrive(...bundles: number[]) {
    const matched = bundles.map((wareHourseInLineID, at) => ({ pickBillLineID: 9010877001 + at, wareHourseInLineID }))
    return (await zoral.send('storage/addInLineJM', rows('inLineList', matched))).msg
  }
  // One bundle that is already booked refuses the whole form. The last call still gets id + 1, so
  // neither refusal has used it up.
  expect(await arrive(id, id + 1)).toContain('已入库')
  expect(await arrive(id + 1, id + 1)).toContain('已入库')
  expect(await arrive(id + 1, id + 6)).toBe('success')
})

test('freight that breaks the margin takes the wallet, and a cancellation gives money and goods back', async () => {
  const zoral = open()
  const save = async (weights: number[], cover?: number) =>
    zoral.send('trans/saveTrans', {
      ...(await zoral.ticked(90105, weights)),
      'transBillMain.transPrice': 50,
      ...(cover && { 'order.isPavex': 22, 'order.pavexMoney': cover }),
    })
  const standing = async () => [(await zoral.stock(90105)).length, await zoral.wallet()]
  const twoDepots = [10, 10, 10, 10, 10]
  // In turn: no cover, a cent too little, more than 110 % of the bundle's weight, and goods from
  // two depots. The last two bring ample cover, so the margin can't be what refuses them.
  const refused = [await save([10]), await save([10], 448.39), await save([11.001], 999), await save(twoDepots, 9999)]
  expect(refused).toEqual([-1, -1, -4, -1])
  expect(await save([10], 448.4)).toBe(1)
  // The wallet pays on filing, before any decision: 100,000 less 448.4.
  expect(await standing()).toEqual([5, 99_551.6])
  await zoral.decide()
  expect(await zoral.cancel(9010556)).toBe('取消成功')
  await zoral.decide()
  expect(await standing()).toEqual([6, 100_000])
})

test('without a verified name a pick-up waits for its letter, and its deposit is taken once', async () => {
  const zoral = open()
  const permit = async () => (await zoral.pickUps(90106)).picksinceMains.at(-1).permit
  const fileLetter = () => zoral.ask('sign/addAdminIndex?adminIndex.allBillID=9010662')
  await zoral.send('sign/insertPickSinceMainLinesteel', await zoral.ticked(90106, [10, 10]))
  // The letter can't be filed before the pick-up is approved, nor, as the next steps show, does
  // that approval alone give the permit. It takes the upload, the filing and one more decision.
  expect(await fileLetter()).toBe(-1)
  await zoral.decide()
  expect(await permit()).toBe(0)
  await zoral.upload(9010662, 31, 1)
  expect(await fileLetter()).toBe(1)
  await zoral.decide()
  expect([await permit(), await zoral.ask('sign/delPicksince?picksinceMain.id=9010662')]).toEqual([1, -1])

  expect(await zoral.send('trans/isCanPick', { ids: 9010662001, 'transBillMain.id': 9010662 })).toEqual({ msg: '-2' })
  // The deposit of 1,600 comes with the first load. The second line loads without one, and the
  // wallet stands at 98,400.
  await zoral.load(9010662, [9010662001], { ispavex: 33, psPavex: 1600 })
  expect(await zoral.load(9010662, [9010662002])).toBe('提单生成成功')
  expect(await zoral.wallet()).toBe(98_400)

  // Deleting a pick-up that was there from the start puts its bundle back into the free stock.
  expect(await zoral.ask('sign/delPicksince?picksinceMain.id=9010657')).toBe(1)
  expect(await zoral.stock(90106)).toMatchObject([{ bagCode: 'K106-3' }])
})

test('goods that are not paid move between depots, but not to the customer', async () => {
  const zoral = open()
  // Both bills are seeded, because commission would turn down either kind for an order that is not
  // paid.
  expect(await zoral.load(9011355, [9011355001])).toContain('不能开提单')
  expect(await zoral.load(9011356, [9011356001])).toBe('提单生成成功')
})

test('what the supplier delivers itself has its bill of lading with its entry', async () => {
  const zoral = open()
  await zoral.enter(9011052, [{ bagCode: 'A', weight: '10.2' }])
  await zoral.decide()
  // No load call comes before this: approving the entry has made the bill of lading, and its goods
  // never show up as free stock.
  const { pickBillMains } = await zoral.data('wechat/shortTrans/dbOut?orderID=90110', {})
  expect(pickBillMains.at(-1)).toMatchObject({ sortType: 22, lineWeight: 10.2, outPermit: 0 })
  expect(await zoral.stock(90110)).toEqual([])
})

test("every seeded order's records add up to its hub", async () => {
  const zoral = open()
  const pages = Array.from({ length: 20 }, (_, at) => zoral.data(`wechat/order/orderList?pager.pageNum=${at + 1}`))
  const orders = (await Promise.all(pages)).flatMap(({ pager }) => pager.list)
  // Reaching the oldest order shows that twenty pages cover the whole list.
  expect(orders.at(-1).id).toBe(90101)
  for (const { id, stockWeight } of orders) {
    const { orderInfo } = await zoral.hub(id)
    const { inMains } = await zoral.data(`wechat/warehouse/changeOwner?orderID=${id}`)
    const { pickBillMains } = await zoral.data(`wechat/shortTrans/dbOut?orderID=${id}`, {})
    const entered = sum<any>(inMains, ({ permit, weight }) => (permit === 1 ? weight : 0))
    const delivered = sum<any>(pickBillMains, (bill) => (bill.isOut && bill.sortType !== 11 ? bill.sumOutWeight : 0))
    // A stage that an order doesn't offer counts as 0. The id stands on both sides so that a
    // failure names its order.
    expect([id, orderInfo.changeOwner?.inWeight ?? 0, orderInfo.sign?.weight ?? 0]).toEqual([id, entered, delivered])
    // What was entered is either still in stock or delivered.
    expect([id, sum([stockWeight, delivered], (weight) => weight)]).toEqual([id, entered])
  }
})

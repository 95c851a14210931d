// @vitest-environment node
import { expect, test } from 'vitest'
import { asMerchant, rows, type Form } from './testing.ts'

/**
 * The product asked of the plant. It weighs 6 of the 10 that are sent, so 4 of the coil remain.
 */
const sheets = { steName: '热轧开平板', steSpec: '4.75*1500*6000', quantity: 18, weight: 6 }

/**
 * Binds a merchant's session to one order. The helpers read ids and weights from the stage each
 * time they are called, so a step sees what the steps before it have changed.
 */
function open(orderID: number) {
  const zoral = asMerchant()
  const stage = () => zoral.data('wechat/proc/procIndex', { orderID })
  const inputsOf = async (id: number): Promise<any[]> =>
    (await zoral.data(`wechat/proc/showCheck?id=${id}`)).procBillLines
  return {
    ...zoral,
    stage,
    inputsOf,
    cards: async (): Promise<any[]> => (await zoral.data('wechat/proc/jgqr', { orderID })).pager.list,
    /** Sends the first line of the stock to the plant at its depot. */
    async commission(changes: Form = {}) {
      const [{ stockID, weight }] = (await stage()).stocks
      return zoral.ask('proc/saveProcFinal', {
        'procBillMain.orderID': orderID,
        'procBillMain.procCorpID': 3005,
        'procBillMain.procPrice': '50',
        ...rows('stocks', [{ stockID, weight }]),
        ...rows('procBillProducts', [{ ...sheets, stockID }]),
        ...changes,
      })
    },
    /** Accepts the first product of the first input. */
    async accept(id: number, product: Form, yjWeight = '') {
      // A product that is already used up has no first entry, so `allLinkID` is then undefined.
      // `product` is spread last and may replace the quantity and weight of `sheets`.
      const [{ id: lineID, products }] = await inputsOf(id)
      return zoral.ask('proc/saveCheckProcMainAndLine', {
        ...rows('yjCheckProcLines', [{ allBillID: id, lineID, yjWeight }]),
        ...rows('checkProcLines', [{ ...sheets, lineID, allLinkID: products[0]?.id, isAdd: 0, ...product }]),
      })
    },
    update: (id: number, isCheckCon: number) =>
      zoral.ask('proc/updateProcMain', { 'procBillMain.id': id, 'procBillMain.isCheckCon': isCheckCon }),
  }
}

test('a coil goes to a plant, and comes back in parts that never weigh more than it did', async () => {
  const zoral = open(90121)
  // The id that the commissioned bill is expected to get; the cards further down confirm it.
  const id = 9012156
  expect(await zoral.commission()).toBe('1')
  expect(await zoral.commission()).toBe('-6')
  // Nothing can be accepted until the staff has dealt with the commission. The same order gives 1
  // after `staff('now')`.
  expect(await zoral.accept(id, {})).toBe(-1)
  await zoral.staff('now')
  expect(await zoral.hub(90121)).toMatchObject({
    orderInfo: { procIndex: { weight: 10 } },
    qkywmlv: { cbMoney: 228500 },
  })

  // Takes 6 of 18 sheets and 2.1 of 6 tons, which leaves 12 sheets and 3.9 tons for the next
  // acceptance.
  expect(await zoral.accept(id, { quantity: 6, weight: '2.1' })).toBe(1)
  expect(await zoral.inputsOf(id)).toMatchObject([
    { yjCheckQuantity: 6, yjCheckWeight: 2.1, products: [{ quantity: 12, weight: 3.9 }] },
  ])
  // 2.1 + 3.9 + 4.001 is 10.001, just over the 10 that went in. With 4 the sum is exactly 10 and
  // passes.
  expect(await zoral.accept(id, { quantity: 12, weight: '3.9' }, '4.001')).toBe(-2)
  expect(await zoral.accept(id, { quantity: 12, weight: '3.9' }, '4')).toBe(1)
  expect(await zoral.cards()).toMatchObject([{ id, permit: 1, trueCheckWeight: 10, isTJYS: 1 }])
  // Once goods have been accepted the bill can't be cancelled. The next test cancels one with no
  // acceptance and gets 1.
  expect(await zoral.update(id, -1)).toBe(-2)

  // Each acceptance stays a line of its own, and so does the rest of the coil: 2.1, 3.9 and 4 make
  // up the 10.
  const { stocks } = await zoral.data('wechat/trans/checkPickSince?orderID=90121')
  expect(stocks.filter(({ isHaveProc }: Form) => isHaveProc)).toMatchObject([
    { steSpec: '4.75*1500*6000', weight: 2.1 },
    { steSpec: '4.75*1500*6000', weight: 3.9 },
    { steSpec: '4.75*1500*C', weight: 4 },
  ])
  expect((await zoral.hub(90121)).order.stockWeight).toBe(60)
})

test('processing that breaks the margin takes the wallet, and a cancellation gives money, cost and goods back', async () => {
  const zoral = open(90105)
  // Kept whole, so that the stage after the cancellation can be compared with it field by field.
  const before = await zoral.stage()
  // One cent less than the margin needs is refused, and the next line shows that 448.4 is enough.
  expect(await zoral.commission({ 'order.isPavex': 22, 'order.pavexMoney': 448.39 })).toBe('-1')
  expect(await zoral.commission({ 'order.isPavex': 22, 'order.pavexMoney': 448.4 })).toBe('1')
  await zoral.staff('now')
  expect(await zoral.wallet()).toBe(99551.6)
  const [{ id }] = await zoral.cards()
  expect(await zoral.update(id, -1)).toBe(1)
  expect(await zoral.stage()).toEqual(before)
  expect(await zoral.cards()).toEqual([])
})

// Each case changes one field of a commission that would otherwise pass, and has its own refusal.
// The settled order still gets the goods of 90121, yet answers '-5' and not '-1', so settlement is
// checked before the goods.
test.each([
  ["another depot's plant", { 'procBillMain.procCorpID': 6802 }, '-4'],
  ['the platform as its plant', { 'procBillMain.procCorpID': 50 }, '-4'],
  ["another line's product", { 'procBillProducts[0].stockID': 9012154002 }, '-3'],
  ["another order's goods", { 'stocks[0].stockID': 9012354001 }, '-1'],
  ['a settled order', { 'procBillMain.orderID': 90288 }, '-5'],
])('a processing order with %s is refused', async (_, changes, code) => {
  const zoral = open(90121)
  expect(await zoral.commission(changes)).toBe(code)
  // A refusal must leave no bill behind on the order.
  expect(await zoral.cards()).toEqual([])
})

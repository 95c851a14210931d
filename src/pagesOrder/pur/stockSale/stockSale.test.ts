/*
 * Checks the matching of stock to a sale, first through the rule functions alone and then through
 * the opened page. The page tests share one course: answers are steered before the tap that asks
 * for them, the page is worked by its visible texts, and the requests sent are compared at the
 * end. The rule tests and one page test build on the same `offer`, so a change to its figures
 * shifts the limits in all of them.
 */
import { expect, test } from 'vitest'
import type { OfferedStock } from '@/api/order/purchase'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import { isMoreThanOrdered, priceGap, refusalOf } from './rules'

const stock = (fields: Partial<OfferedStock>): OfferedStock => ({ id: 1, weight: 10, ...fields })
/**
 * With 2.2 tons matched already, 7.9 more just reach the 10.1 ordered, and 10.93 more just reach
 * 10.1 * 1.3 = 13.13. Reaching a limit is allowed, so only 10.931 is refused.
 */
const offer = { needStock: { id: 7, salePrice: 3400, orderWeight: 10.1, matchCount: '2.2' }, oldSup: '甲' }

test.for<[Partial<OfferedStock>, string | null, string | undefined, boolean]>([
  [{ weight: 7.9 }, '甲', undefined, false],
  [{ weight: 10.93 }, '甲', undefined, true],
  [{ weight: 10.931 }, '甲', '超过客户所需30%', true],
  [{ weight: 1, oldCheckType: '125' }, '甲', '与货物供应商一致', false],
  [{ weight: 1, oldCheckType: 124 }, '乙', undefined, false],
])('matching %j for %s', ([fields, customer, refusal, isMore]) => {
  const chosen = [stock(fields)]
  expect(refusalOf(chosen, offer, customer)).toEqual(refusal && expect.stringContaining(refusal))
  expect(isMoreThanOrdered(chosen, offer)).toBe(isMore)
})

test('only records whose floor lies above the sale add to the gap', () => {
  // Only 3500 counts: its floor is 3430, 30 above the sale price, times 10 tons. The floor of
  // 3469.39 rounds to exactly 3400.00, that of 3000 lies below the sale, and a missing price adds
  // nothing.
  const prices = [3500, 3469.39, 3000, null]
  expect(
    priceGap(
      prices.map((marketPrice) => stock({ marketPrice })),
      offer,
    ),
  ).toBe(300)
})

async function openStock() {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/pur/stockResource', { id: 9021801, custName: '昆山沣南精密机械有限公司' })
  return app
}

test('the wallet covers a price gap, and the page then shows what is matched', async () => {
  const app = await openStock()
  // Counted before the submission, since the form carries an id for each offered record and the
  // matched one leaves the list afterwards.
  const offered = app.top().querySelectorAll('.item').length
  await app.tap('提交')
  expect(app.toast()).toBe('请先选择需要匹配的库存!')
  await app.tap('24.965吨')
  await app.tap('提交')
  expect(app.text()).toContain('需要使用2895.94元Pavex才能继续提交')
  await app.tap('确定')
  expect(app.text()).toContain('本次匹配库存24.965吨,是否确认提交?')
  // Has to come before the confirming tap, so that the button can be seen still loading before the
  // 2000 ms pass.
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('提交成功!')
  expect(app.top().querySelector('.action-bar .van-button--loading')).not.toBeNull()

  const [saved, ...more] = await app.sent('saveKCXS')
  expect(more).toEqual([])
  expect(saved!.body).toEqual({
    'order.isPavex': 22,
    'order.pavexMoney': '2895.94',
    ...Object.fromEntries(Array.from({ length: offered }, (_, at) => [`needStockList[${at}].id`, 9021801])),
    'needStockList[1].stockID': 60211,
  })
  await app.pass(2000)
  expect(app.text()).toContain('已匹配库存24.965吨')
  expect(app.top().querySelectorAll('.item')).toHaveLength(offered - 1)
})

test('a wallet that is too low, a refusal and a lost answer keep the ticks, with the figures of now', async () => {
  const app = await openSystem('zoral')
  const query = { backend: 'zoral', path: 'wechat/pur/queryStock' }
  // The first record leaves a gap of (3430 - 3400) * 5 = 150 yuan, one cent more than the wallet
  // holds. The second has no market price and so no gap.
  const stockList = [stock({ stockID: 5, marketPrice: 3500, weight: 5 }), stock({ id: 2, stockID: 6, weight: 1 })]
  const data = { ...offer, stockList, availablePavexMoney: '149.99' }
  await app.steer({ ...query, body: { code: 200, data } })
  await app.open('/pagesOrder/pur/stockResource', { id: 7 })
  await app.tap('5.000吨')
  await app.tap('提交')
  await app.tap('确定')
  expect(app.toast()).toBe('当前Pavex可用余额不足，请先充值!')

  // The tick outlived the shortage, so this tap takes it away and only the second record stays
  // chosen.
  await app.tap('5.000吨')
  await app.tap('1.000吨')
  await app.steer({ backend: 'zoral', path: 'pur/saveKCXS', body: '0' })
  // The changed count shows that the page has asked for the stock again after the refusal.
  const needStock = { ...offer.needStock, matchCount: 3.5 }
  await app.steer({ ...query, body: { code: 200, data: { ...data, needStock } } })
  await app.tap('提交')
  await app.tap('确定')
  expect([app.toast(), app.text()]).toEqual([
    '没有有效的销售合同!',
    expect.stringMatching(/已匹配库存3\.500吨.*已选1条/),
  ])
  // A lost answer leaves open whether the match was saved, so the page says that it may have been.
  await app.steer({ backend: 'zoral', path: 'pur/saveKCXS', status: 504 })
  await app.tap('提交')
  await app.tap('确定')
  expect(app.text()).toContain('库存匹配可能已经提交')
  await app.tap('确定')
  expect(app.text()).toContain('已选1条')
  // The first request sent is already without a gap, so the attempt with too low a wallet has sent
  // nothing.
  expect((await app.sent('saveKCXS'))[0]!.body).toMatchObject({ 'order.isPavex': 0, 'order.pavexMoney': 0 })
})

test('a refused query gives its reason, and does not blame the network', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/pur/stockResource', { id: 7 })
  expect(app.text()).toContain('销售明细不存在')
})

test('a search sends only the fields that were set, and drops the ticks', async () => {
  const app = await openStock()
  await app.tap('24.965吨')
  await app.tap('筛选')
  await app.type('品名', '中厚板')
  await app.tap('确定')
  expect((await app.sent('queryStock')).map(({ body }) => body)).toEqual([
    { 'needStock.id': 9021801 },
    { 'needStock.id': 9021801, 'stock.steName': '中厚板' },
  ])
  expect(app.text()).toContain('已选0条')
  expect(app.text()).not.toContain('热轧卷板')
})

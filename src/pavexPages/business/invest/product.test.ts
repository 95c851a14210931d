/*
 * Checks the figures of the two products and the way from the product page to the orders. The
 * first tests call the rules directly; the others type an amount and read dividend and tax from
 * the page. The tax depends on a request for the month's earnings, so its replies are steered or
 * held before the typing that triggers them. What stops a holder is told when 下一步 is tapped, and
 * the path then shows whether the page was left.
 */
import { describe, expect, test } from 'vitest'
import { openSystem } from '../../../../tests/openApp'
import { assets, goBack, openProduct, orders, product, topPath } from '../../../../tests/openProduct'
import { dividendOf, planOf, taxOn } from './rules'

// For the first case, 10000 × 0.09 / 365 is 2.4657…, cut to 2.46 a day and so 73.80 in 30 days.
test.each([
  [10000, 2, 73.8],
  [10000, 3, 270.9],
  [438000, 2, 3240],
  // Exactly 2.97 a day, which binary fractions take for 2.9699…
  [12045, 2, 89.1],
])('%d in product %d earns %d', (amount, index, dividend) => {
  expect(dividendOf(amount, planOf(index))).toBe(dividend)
})

test('the tax follows its scale', () => {
  // The incomes sit on the edges of the scale: 25000 leaves 20000 taxable, the last amount at 0.2,
  // and 62500 leaves 50000, the last at 0.3.
  const incomes = [799, 800, 1000, 4000, 20000, 25000, 30000, 62500, 100000]
  expect(incomes.map(taxOn)).toEqual([0, 0, 40, 640, 3200, 4000, 5200, 13000, 25000])
})

describe('the product', () => {
  test.each([
    [2, 'Velbrook业务订单', '20,000.00', '73.80', '2031-01-15', '254.76'],
    [3, 'Marnith业务订单', '30,000.00', '270.90', '2031-04-15', '294.18'],
  ])('%d shows its own figures', async (index, name, invested, dividend, payDay, tax) => {
    const app = await openSystem('pavex')
    const log = { allSelfmoneyvbk: 20000, allSelfmoneymrn: 30000 }
    const data = { log, isStatus: 0, thisMonth: '2031-01-15', Three: '2031-04-15' }
    await app.steer({ backend: 'pavex', path: 'wechat/index/pavexproduct', body: { code: 200, data } })
    // Earnings of 2000 with a dividend of 73.80 make 2073.80; less 800 and times 0.2 that gives
    // 254.76.
    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', body: { sumTotalinterest: 2000 } })
    await app.open(product, { index })
    expect(app.text()).toContain(`${name}充值金额(元)${invested}`)
    expect(app.text()).toContain(`${payDay.slice(5, 7)}月累计预缴个税：0.00元`)
    await app.type('充值金额', '１００００')
    expect(app.text()).toContain(`预计业务分红：${dividend}元`)
    expect(app.text()).toContain(`个税：${tax}元`)
    expect(await app.sent('sumTotalinterest')).toMatchObject([{ query: { 'tzLog.createDate': payDay } }])
  })

  test('shows the tax of the newest input, and none when that request fails', async () => {
    const app = await openProduct()
    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', body: { sumTotalinterest: 9000 } })
    const answer = app.hold('sumTotalinterest')
    await app.type('充值金额', '1000')
    await app.type('充值金额', '10000')
    // The reply for 1000 comes after the one for 10000 and carries earnings of 9000. It must be
    // ignored: 54.76 is the tax on 1000 earned plus 73.80.
    await answer()
    expect(app.text()).toContain('个税：54.76元')

    await app.steer({ backend: 'pavex', path: 'pavex/sumTotalinterest', status: 500 })
    await app.type('充值金额', '20000')
    expect(app.text()).toContain('个税：--元')
    expect(app.toast()).toBe('')
    // Without an amount there is no dividend, so the tax falls on the 1000 earned alone: 200 ×
    // 0.2.
    await app.type('充值金额', '')
    expect(app.text()).toContain('个税：40.00元')
  })

  test('estimates no tax where none is withheld', async () => {
    const app = await openProduct('13800000005')
    await app.type('充值金额', '900000')
    expect(app.text()).toContain('个税：0.00元')
    expect(await app.sent('sumTotalinterest')).toEqual([])
  })

  // The third column is what the field holds after the refusal: a lone point is cleared, a valid
  // figure is kept and formatted.
  test.each([
    ['', '请先输入投资金额!', ''],
    ['.', '请输入正确的投资金额', ''],
    ['9999.99', 'Velbrook业务订单金额不能低于10000', '9,999.99'],
  ])('refuses the amount "%s"', async (typed, told, left) => {
    const app = await openProduct()
    await app.type('充值金额', typed)
    await app.tap('下一步')
    expect([app.toast(), app.field('充值金额').value, topPath()]).toEqual([told, left, product])
  })

  test('takes the whole balance; a cent more leads to the assets, and back to the typed amount', async () => {
    const app = await openProduct()
    // One cent above the balance of 100,000.00. The exact balance, typed further down, is
    // accepted.
    await app.type('充值金额', '100000.01')
    await app.tap('下一步')
    expect(app.text()).toContain('您的Ostrel不足')
    await app.tap('去充值')
    expect(topPath()).toBe(assets)
    await goBack(app)
    expect(app.field('充值金额').value).toBe('100,000.01')
    // The product is loaded again on return, and that must not overwrite the typed amount.
    expect(await app.sent('pavexproduct')).toHaveLength(2)

    await app.type('充值金额', '100000')
    await app.tap('下一步')
    expect(topPath()).toBe(orders)
  })

  // The first holder has both obstacles and is told of the incomplete data, which fixes the order
  // of the checks.
  test.each([
    [{ isPerfectInfo: 1, custMap: { sale_flag: 4 } }, '请先完善个人信息'],
    [{ custMap: { sale_flag: '4' } }, '您当前未注册Zoral商家'],
  ])('stops a holder with %j', async (data, told) => {
    const app = await openSystem('pavex')
    const body = { code: 200, data: { ...data, isCanTZ: 1, availablePavexMoney: 50000 } }
    await app.steer({ backend: 'pavex', path: 'wechat/index/pavexproduct', body })
    await app.open(product)
    await app.type('充值金额', '10000')
    await app.tap('下一步')
    expect(app.text()).toContain(told)
    expect(topPath()).toBe(product)
  })

  test('has no way on for a holder who may not invest', async () => {
    const app = await openProduct('13800000011')
    expect(app.text()).toContain('预计业务分红')
    expect(app.text()).not.toContain('下一步')
  })
})

/*
 * Checks the profit estimate, first as plain functions over goods, term and rates, then on the
 * calculator page. The tables pin down rounding, the limits between terms and input that is
 * missing or no number. The page test types into the fields and compares the same reckoning as it
 * is shown.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../../../tests/openApp'
import { emptyLine, estimateProfit, readRates, requiredMargin } from './rules'

const rates = { fifteenDayMain: '.005', thirtyDayMain: 0.01, thirtyupperDayMain: '0.02', capitalinterestMain: '.0003' }
const goods = { weight: '2', salePrice: '400', purPrice: '360', procPrice: '10', tranPrice: '6' }

// Costs are 720 + 20 + 12 = 752, so 7 days cost 752 × .0003 × 7 = 1.5792 and leave 46.4208 of 800,
// or 5.80260%. At 60 days the required margin is .02 × 2 × 1.1 = 4.4%.
test.each([
  ['7', '0.00000', '1.58', '46.42', '5.80260'],
  ['20', '1.00000', '4.51', '43.49', '5.43600'],
  ['45', '3.14600', '10.15', '37.85', '4.73100'],
  ['60', '4.40000', '13.54', '34.46', '4.30800'],
])('over %s days the margin has to be %s%%', (days, yqml, zjzylx, ygml, sjml) => {
  const totals = { xszj: '800.00', cgzj: '720.00', jgfy: '20.00', ysfy: '12.00' }
  expect(estimateProfit([goods], days, rates)).toEqual({ ...totals, yqml, zjzylx, ygml, sjml })
})

// Each limit belongs to the shorter term: 15 days still ask for 0.005, 15.1 for 0.01.
test.each([
  ['7', 0],
  ['7.5', 0.005],
  ['15', 0.005],
  ['15.1', 0.01],
  ['30', 0.01],
  ['30.5', 0.02037],
])('a term of %s days asks for %s', (days, margin) => expect(requiredMargin(days, rates)).toBe(margin))

// In the second case each line comes to 0.00001, so sales print as 0.00 yet are not zero, and the
// margin is 100% instead of 0.
test.each([
  ['halves go up', [{ ...emptyLine(), weight: '1', salePrice: '1.005' }], { xszj: '1.01', ygml: '1.01' }],
  [
    'every line is rounded',
    [1, 2].map(() => ({ ...emptyLine(), weight: '.001', salePrice: '.005' })),
    { xszj: '0.00', sjml: '100.00000' },
  ],
  ['nothing typed', [emptyLine()], { xszj: '0.00', ygml: '0.00', sjml: '0' }],
  ['no weight, or no number', [goods, { ...goods, weight: '' }, { ...goods, weight: '-' }], { xszj: '800.00' }],
  ['costs without sales', [{ ...goods, salePrice: '' }], { xszj: '0.00', ygml: '-753.58', sjml: '--' }],
])('%s', (_, lines, result) => expect(estimateProfit(lines, 7, rates)).toMatchObject(result))

test.each([undefined, '', 'null', '<html>', JSON.stringify({ ...rates, thirtyDayMain: '' })])(
  'rates of %s can not be reckoned with',
  (text) => expect(readRates(text)).toBeUndefined(),
)

test('the profit of some goods is estimated, once there are a term and rates', async () => {
  const app = await openSystem('zoral')
  await app.steer({ backend: 'zoral', path: 'wechat/index/profitCalculation', body: { code: 500 } })
  await app.open('/pages/index/hairCalculator')
  await app.tap('添加货物')
  await app.tap('添加货物')
  const typed = () => [...app.top().querySelectorAll('input')].map(({ value }) => value).join()
  // Numbering the fields shows which line a deletion takes: 6 to 10 vanish, the second line.
  for (const [at, input] of app.top().querySelectorAll('input').entries()) {
    input.value = at === 0 ? '-5' : String(at)
    input.dispatchEvent(new Event('input'))
  }
  await app.tap('开始计算')
  expect(app.toast()).toBe('请输入正确的账期天数!')

  await app.type('账期天数', '60')
  await app.tap('删除')
  expect(typed()).toBe('60,1,2,3,4,5,11,12,13,14,15')
  await app.tap('开始计算')
  expect(app.toast()).toBe('系统繁忙')
  await app.tap('开始计算')
  expect(app.text()).toMatch(
    /预估毛利：-348.53元销售总价：¥ 134.00.*资金占用利息：¥ 8.53实际预估毛利率：-260.09851%系统要求毛利率：4.40000%$/,
  )
  await app.tap('关闭')
  expect(typed()).toBe('60,1,2,3,4,5,11,12,13,14,15')
  await app.tap('清空')
  // Ten commas join eleven empty fields: clearing keeps both lines.
  expect(typed()).toBe(','.repeat(10))
})

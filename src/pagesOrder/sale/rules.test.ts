/*
 * Checks the rules of a sale contract as plain functions, with no screen or back-end: refusals,
 * margin and deposit, the wallet's share, the form that is sent and the state of a filed bill.
 * Many rows change a few values of one valid credit contract that contract() builds afresh, so a
 * row shows what tips the outcome. Dates are counted from today and so don't run out. Several
 * tables put an amount on a limit next to one just past it, which fixes the side that the limit
 * belongs to.
 */
import { expect, test } from 'vitest'
import type { Sale, SaleLine, SaleOrder } from '@/api/order/sale'
import { setMaxDate as inDays } from '@/common/dates'
import { cash, credit, onUnloading, stocking10, stocking20 } from '@/common/trade'
import { capitalRefusal, depositOf, estimateOf, marginWarning, walletDecision } from './money'
import { billView, contractForm, earlyRefusal, lateRefusal, newTerms, type Contract, type Terms } from './rules'
import { successText } from './texts'

/**
 * Passes every check as it stands. The ids of 0 count as chosen, since only null, undefined and an
 * empty text are missing.
 */
const line = (more: Partial<SaleLine> = {}): SaleLine => ({
  id: 1,
  steName: '热轧卷板',
  steSpec: '4.75 * 1500*C',
  steSpecID: 0,
  steQualityID: 0,
  weight: 10,
  realWeight: 10,
  realQuantity: 2,
  salePrice: 4000,
  purPrice: 3800,
  ...more,
})
interface Case extends Omit<Sale, 'order'> {
  order?: SaleOrder
  lines?: SaleLine[]
  terms?: Partial<Terms>
}
/**
 * Order and terms are merged field by field over the defaults, but any other field replaces its
 * default whole: a row with applySale { leftMoney: 60000 } has no percentage left. By default the
 * payment follows the delivery by 40 days, within the 45 of creditTerm.
 */
const contract = ({ order, lines = [line()], terms, ...sale }: Case = {}): Contract => ({
  sale: {
    xuFangTelNo: '0510-1',
    isRealNameBack: 1,
    isApplyVIP: '1',
    availablePavexMoney: 100000,
    loginUser: { classify: 1 },
    applySale: { percentage: 10, percentageHH: 15, leftMoney: 60000, creditTerm: 45 },
    ...sale,
    order: { conType: credit, transType: 4, outType: 3001, delIDate: inDays(5), payDate: inDays(45), ...order },
  },
  lines,
  terms: { ...newTerms(), inVoiceType: 1, ...terms },
})
const acceptance = { clearingFormName: '电子银行承兑汇票' }

// A row without a text expects no refusal. Delivery in 20 days and payment in 65 make 45 days,
// which already reaches the 45 granted; delivery in 19 days isn't measured at all. Of two faulty
// lines the first is named, but of two lines that lack a price the last.
test.each<[Case, string | undefined]>([
  [{}, undefined],
  [{ order: { priceType: 29002, percentDate: inDays(45) } }, `您的付款日期要晚于定金交付日期${inDays(45)}`],
  [{ order: { priceType: 29001, percentDate: inDays(50) } }, undefined],
  [{ terms: { isConsult: true, expectedLossRate: '5' } }, '请选择约定回款日期！'],
  [{ lines: [line({ steSpec: '4.75*1500*X' })] }, '输入有误'],
  [{ lines: [line({ steName: 'H型钢', steSpec: '300*300*10*15' })] }, undefined],
  [{ lines: [line({ steQualityID: null }), line({ realWeight: '' })] }, '第(1)条明细，请选择牌号！'],
  [{ lines: [line({ realWeight: '0.' })] }, '请输入重量！'],
  [{ xuFangTelNo: '' }, '完善客户单位电话'],
  [{ isRealNameBack: '0', order: { custFax: '1' } }, '请完善客户的E-mail或传真号！'],
  [{ isRealNameBack: 0, order: { conType: cash } }, undefined],
  [{ order: { delIDate: inDays(20), payDate: inDays(65) } }, '订单账期大于实际评审账期'],
  [{ order: { delIDate: inDays(19), payDate: inDays(80) } }, undefined],
  [{ order: { delIDate: inDays(25), payDate: inDays(85) }, applySale: null }, undefined],
  [{ terms: { inVoiceType: 2 } }, '请选择交货后先票后款日期'],
  [{ terms: { inVoiceType: 2 }, order: { payDate: inDays(4) } }, undefined],
  [{ order: { transType: 3 } }, '请选择送货地址所在地省市区！'],
  [{ order: { transType: 3 }, terms: { region: ['江苏省'], street: ' ' } }, '请填写送货地址所在地详细地址！'],
  [{ order: { transType: 5 } }, undefined],
  [{ lines: [line({ depot: '一号库' })] }, '第(1)条明细，请选择正确的仓库'],
  [{ lines: [line({ salePrice: '' }), line({ purPrice: '.' })] }, '第(2)条明细的采购单价！'],
  [{ order: { outType: 3002 } }, '提货方式为代运，第(1)条明细请输入正确的运输单价！'],
  [{ order: { outType: 3002, conTypeName: '客户单位Marovel业务' } }, undefined],
])('%j is refused with %s', (given, text) => {
  // The late check runs only where the early one finds nothing, so a row for a late rule has to
  // pass all the early ones.
  const refusal = earlyRefusal(contract(given)) ?? lateRefusal(contract(given), '张三')
  expect(refusal?.text).toEqual(text && expect.stringContaining(text))
})

test('margin and deposit are shown by the ordered weights', () => {
  const { sale } = contract({ qkywmlv: { k: 0.012 }, corpLastYearAvgMonthRate: 1.5 })
  // The realWeight of 99 must leave the result alone. The sale is 10 * 4000, the cost 10 * (3800 +
  // 10.5) = 38105, and 0.012 of that cost is 457.26.
  const lines = [line({ realWeight: 99, movePrice: '10.5', feePrice: null })]
  // 40000 - 38105 - 457.26
  expect(estimateOf(sale, lines)).toEqual({
    margin: 1437.74,
    preGrossRate: '0.03594',
    percent: '3.59435',
    overLastYear: '2.09435',
  })
  // Payment by acceptance takes off another 14400, which is 36% of the 40000 sold.
  expect(estimateOf({ ...sale, order: acceptance }, lines).margin).toBe(-12962.26)
  // Without a sale amount there is nothing to divide by, so the rates are absent.
  expect(estimateOf(sale, [line({ weight: 0 })])).toEqual({ margin: 0 })
  // 250 + 246.80 = 496.80, and a tenth of that is 49.68.
  expect(depositOf(sale, [line({ salePrice: 100, weight: 2.5 }), line({ salePrice: 200, weight: 1.234 })])).toBe(49.68)
})

// A loss of 0.10 still passes and one of 0.11 warns. With acceptance 36% of the 4000 comes off
// first, so the purchase price breaks even at 2560.
test.each<[SaleOrder, purPrice: number, text?: string, mayGoOn?: boolean]>([
  [{ conType: cash }, 4000.1],
  [{ conType: cash }, 4000.11, '订单毛利为负'],
  [{ conType: stocking10 }, 4000.11, '客户单位备货业务中'],
  [{ conType: stocking20 }, 5000],
  [{ conType: onUnloading }, 4000.11, 'VIP业务中', true],
  [{ conType: cash, ...acceptance }, 2560.1],
  [{ conType: cash, ...acceptance }, 2560.11, '订单毛利为负'],
])('%j, a ton sold at 4000 and bought at %d: %s', (order, purPrice, text, mayGoOn) => {
  expect(marginWarning({ order }, [line({ realWeight: 1, purPrice })])).toEqual(
    text && { text: expect.stringContaining(text), mayGoOn },
  )
})

// The limit itself is allowed: with 150万 an order of 500000 passes and one of 500001 doesn't. In
// the third row it is the sum of 5100000 that is refused, not the new order.
test.each([
  ['150万', 0, 500000, undefined],
  ['150万', 0, 500001, '单笔业务'],
  [null, 4700000, 400000, '近12个月'],
  ['200万人民币', 9e6, 9e6, undefined],
])('capital %s, %d so far, %d now: %s', (alreadyPaidMoney, allConMoney, total, text) => {
  expect(capitalRefusal({ alreadyPaidMoney, allConMoney }, total)).toEqual(text && expect.stringContaining(text))
})

/**
 * An isApplyVIP of '0' doesn't spare this kind of contract the wallet, as it does the credit
 * contract in the table below.
 */
const quick = { order: { conType: onUnloading }, isApplyVIP: '0' }
const sends = (isPavex: number | undefined, pavexMoney: number, psPavex: number) => ({
  'order.isPavex': isPavex,
  'order.pavexMoney': pavexMoney,
  psPavex,
})
// Where no send is given, the contract must not go out. With leftMoney at 60000, a total of 100000
// leaves 40000 uncovered; 10% of the covered 60000 adds 6000, which makes 46000. With -500 left,
// the wallet's part stops at the total of 1000. Balances are cut off, not rounded: 9.999 is told
// as 9.99.
test.each<[Case, total: number, said: string, send?: object]>([
  [{ order: { conType: cash, isPavex: 0, pavexMoney: 7 } }, 1e6, '', sends(0, 7, 0)],
  [{ isApplyVIP: 0 }, 1e6, '', sends(undefined, 0, 0)],
  [quick, 200000, '需要使用20,000.00元', sends(33, 0, 20000)],
  [quick, 200000.01, '大于20万'],
  [{ ...quick, guarantee: { floatRate: 0.29 } }, 100, '充值最低比例应为29%'],
  [{ ...quick, availablePavexMoney: 9.999 }, 100, 'Pavex可用余额为9.99元,需使用Pavex支付10.00元'],
  [{ availablePavexMoney: 6000 }, 60000, '6,000.00元（10%*销售合同总额）', sends(33, 0, 6000)],
  [{ availablePavexMoney: 4999 }, 50000, '可用余额为4,999.00元，需使用Pavex支付5,000.00元'],
  [{ availablePavexMoney: 4999.999 }, 50000, '可用余额为4,999.99元，需使用Pavex支付5,000.00元'],
  [{ applySale: { leftMoney: 60000 } }, 50000, '扣除担保额度为：50,000.00元', sends(undefined, 0, 0)],
  [{}, 100000, '"ched":40000,"userPavextMoney":46000', sends(22, 40000, 6000)],
  [{ applySale: { leftMoney: -500, percentage: 10 } }, 1000, '"ched":1500,"userPavextMoney":1000', sends(22, 1000, 0)],
  [{ availablePavexMoney: 1e11 }, 1e10, '重新签订最高额担保'],
])('the wallet for %j and %d yuan', (given, total, said, send) => {
  const decision = walletDecision(contract(given).sale, total, 1)
  // An empty text is contained in any string, so those rows test only what is sent.
  expect(JSON.stringify(decision)).toContain(said)
  expect(decision.send).toEqual(send)
})
test('a partner merchant puts up its own share', () => {
  // 15% of 1000, from percentageHH instead of percentage.
  expect(walletDecision(contract().sale, 1000, 2).send?.psPavex).toBe(150)
})

const invoiced = { inVoiceType: 2, inVoiceDate: inDays(15) }
const address = { region: ['江苏省', '无锡市', '锡山区'], street: '东港路8/2号' }
test.each<[Case, string, unknown]>([
  [{ terms: invoiced }, 'tempSaleBillMain.inVoiceTime', 30],
  [{ terms: invoiced, order: { conType: onUnloading } }, 'tempSaleBillMain.inVoiceTime', undefined],
  [{ terms: { ...invoiced, inVoiceType: 1 } }, 'tempSaleBillMain.inVoiceDate', ''],
  [{ terms: { expectedLossRate: '5' } }, 'tempSaleBillMain.expectedLossRate', ''],
  [{ terms: address }, 'order.detailAreasNew', ''],
  [{ terms: address, order: { transType: 5 } }, 'order.detailAreasNew', '江苏省无锡市锡山区东港路8/2号'],
  [{ lines: [line({ feePrice: '.' })] }, 'orderDetails[0].feePrice', ''],
])('%j sends %s as %s', (given, key, value) => {
  // The keys hold dots and brackets, which toHaveProperty would read as a path. The strict
  // comparison also tells an empty text from undefined.
  expect(contractForm(contract(given))).toSatisfy((form) => form[key] === value)
})

// Codes come as numbers or as text and must count the same. In the last row a permit of 0 would
// show as pending, but custDelStatus 2 goes before it.
test.each([
  [{ permit: 0 }, 1, ['审核中...', true, false]],
  [{ permit: '1', status: '0' }, '1', ['审核通过', false, true]],
  [{ permit: 1, status: 1 }, 1, ['审核通过', false, false]],
  [{ permit: 1, status: 0 }, 0, ['审核通过', false, false]],
  [{ permit: 0, custDelStatus: 2 }, 1, [undefined, undefined, undefined]],
])('the bill %j', (bill, isCalApplyDel, expected) => {
  const { state, canCancel, canVoid } = billView({ id: 1, ...bill }, { order: {}, isCalApplyDel })
  expect([state?.text, canCancel, canVoid]).toEqual(expected)
})

test('the hour for paying is told only to those who have nothing to complete', () => {
  const order = { custFax: '1', custEmail: 'a@b.c', submitType: '2', zyType: 2 }
  expect(successText(order)).toContain('60分钟')
  expect(successText({ ...order, custFax: null })).toContain('传真号尚未完善')
})

/*
 * Pins down which contracts are refused and with which text, without opening any page. Each case
 * changes one sound contract, 10 t sold at 4000 and bought at 3800, and names the first refusal
 * that refusalOf should give, or none. A second table puts the two deposit rules through typed
 * ratios and amounts. Many figures sit right at a limit, so a change in rounding or in a
 * comparison shows up here.
 */
import { expect, test } from 'vitest'
import type { PurchaseStage } from '@/api/order/purchase'
import { afterAmount, afterRatio } from './deposit'
import { newTerms, type Line, type Supplier, type Terms } from './proposal'
import { refusalOf, type Limits } from './rules'

/**
 * Bought is exactly what is needed, so the line isn't overbought, and it costs 38,000 against a
 * sale of 40,000.
 */
const line = (changes: Partial<Line> = {}): Line => ({
  id: 1,
  checked: true,
  steName: '热轧卷板',
  depot: '沣南库',
  orderWeight: 10,
  syWeight: 10,
  purPrice: 3800,
  salePrice: 4000,
  tempSalePrice: 4000,
  ...changes,
})

/**
 * What a case leaves out comes from the sound contract. `lines` replaces the single line, whereas
 * `terms`, `supplier`, `sale` and `limits` are merged field by field.
 */
interface Case {
  lines?: Line[]
  terms?: Partial<Terms>
  supplier?: Partial<Supplier>
  sale?: PurchaseStage['saleBillMain']
  /**
   * Spread after `saleBillMain`, so a stage that had its own would replace the whole sale; cases
   * change that through `sale`.
   */
  stage?: PurchaseStage
  limits?: Limits
}
/** 10 t sold at 4000 and bought at 3800. */
const refusal = ({ lines = [line()], terms, supplier, sale, stage, limits }: Case) =>
  refusalOf(
    {
      lines,
      terms: { ...newTerms(), stockType: '现货', bussType: '需方自理', endDeliDate: '2026-03-05', ...terms },
      supplier: { purSupId: 5001, levelType: 1, contact: { gongFangTelNo: '0510-1' }, ...supplier },
      stage: { saleBillMain: { conWeight: 10, conMoney: 40_000, deliDate: '2026-03-05', ...sale }, ...stage },
    },
    { reviewMoney: 90_000, leftReviewMoney: 90_000, ...limits },
  )?.text

/**
 * The amount has to be filled in for checkTerms to pass, but refusalOf doesn't compare it with the
 * ratio, so '1' will do.
 */
const deposit = (percentMoney: string) => ({ payType: '定金', percentMoney, frontMoney: '1' }) as const
const futures = { stockType: '期货' } as const
/**
 * Both marks are needed for a consignment; two cases below give one each and are judged by the
 * supplier's grade. One mark is text and the other a number, as codes may come as either.
 */
const consignment = { submitType: 2, zyType: '2' }
/**
 * `pavexMoney` is left out, so nothing is put up against a shortfall unless a case adds it.
 */
const margin = { k: 0.012, x: 0.008 }
const noRight = '您的供应商不满足操作该业务的权限！'
const noMargin = '订单毛利不足，无法提交采购合同！'

test.each<[string, Case, string?]>([
  ['20% more weight', { lines: [line({ orderWeight: 12.004, purPrice: 3000 })] }],
  [
    'more, on a line that is not selected',
    { lines: [line(), line({ orderWeight: 2.005, checked: false })] },
    '采购多采重量大于销售合同重量的20%',
  ],
  ['no company phone', { supplier: { contact: { gongFangTelNo: 'null' } }, lines: [] }, '请完善客户的单位电话'],
  ['no deposit', { terms: { payType: '定金', stockType: '' } }, '请填写定金比例或定金金额'],
  ['no deposit when stocking up', { terms: { payType: '定金' }, sale: { conType: 131010 } }, '请输入正确的定金比例！'],
  ['a deposit of all', { lines: [line({ orderWeight: 1.2, purPrice: 3799.99 })], terms: deposit('100') }],
  ['no kind of purchase', { terms: { stockType: '', bussType: '' } }, '请选择采购类型'],
  ['no kind of fees', { terms: { bussType: '' } }, '请选择费用类型'],
  [
    'a day late',
    { terms: { endDeliDate: '2026-03-06' }, stage: { isInOrIsPay: '0' } },
    '采购合同交货时间不得晚于销售合同交货时间！',
  ],
  ['a day late with goods in', { terms: { endDeliDate: '2026-03-06' }, stage: { isInOrIsPay: 1 } }],
  ['nothing selected', { lines: [line({ checked: false })] }, '请选择要采购的资源！'],
  ['no weight', { lines: [line({ orderWeight: '.' })] }, '请输入重量！'],
  ['no price', { lines: [line({ purPrice: null })] }, '请填写采购单价!'],
  ['gaps in a line that is not selected', { lines: [line(), { id: 2, checked: false }] }],
  ['all of the quota', { limits: { leftReviewMoney: '38000.00' } }],
  [
    'more than the quota',
    { lines: [line({ orderWeight: 9.999, purPrice: 3800.15 })], limits: { leftReviewMoney: 37_997.69 } },
    '该供应商的评审额度为90,000.00元，当前剩余可使用额度为37,997.69元，不足以抵扣本次采购金额37,997.69985元，请重新进行供应商评审',
  ],
  ['an exempt supplier without quota', { supplier: { purSupId: '77700' }, limits: { leftReviewMoney: 0 } }],
  ['a blank depot', { lines: [line({ depot: ' ' })] }, '请选择仓库！'],
  ['5% above the sale', { stage: { purConMoney: 4000 } }],
  ['a cent more', { stage: { purConMoney: 4000.01 } }, '采购合同总额已超出销售合同总额5%，无法提交！'],
  ['futures of grade 0', { supplier: { levelType: 0 }, terms: futures }],
  ['futures of grade 3, 30% down', { supplier: { levelType: '3' }, terms: { ...futures, ...deposit('30') } }],
  ['and 30.01% down', { supplier: { levelType: 3 }, terms: { ...futures, ...deposit('30.01') } }, noRight],
  ['and paid in full', { supplier: { levelType: 3 }, terms: { ...futures, payType: '全款' } }, noRight],
  ['spot goods of grade 4', { supplier: { levelType: 4 } }],
  ['futures of grade 4', { supplier: { levelType: 4 }, terms: { ...futures, ...deposit('10') } }, noRight],
  ['no grade', { supplier: { levelType: '' } }, noRight],
  ['no grade with one mark of a consignment', { sale: { submitType: 2 }, supplier: { levelType: '' } }, noRight],
  ['no grade with the other mark', { sale: { zyType: 2 }, supplier: { levelType: '' } }, noRight],
  [
    'a consignment without a grade',
    { sale: consignment, supplier: { levelType: '' }, lines: [line({ tempFeePrice: 200 })] },
  ],
  [
    'a consignment at a loss',
    { sale: consignment, lines: [line({ tempMovePrice: 200.01 })] },
    '订单毛利小于0，不允许提交！',
  ],
  // 40000 - (2000 + 38000) × 1.012 - 320 = -800
  [
    'a shortfall that the wallet covers',
    { stage: { saleML: { cbMoney: 2000 } }, limits: { margin: { ...margin, pavexMoney: 800 } } },
  ],
  [
    'a larger one',
    { stage: { saleML: { cbMoney: 2000 } }, limits: { margin: { ...margin, pavexMoney: 799.99 } } },
    noMargin,
  ],
  ['a shortfall with nothing put up', { stage: { saleML: { cbMoney: 2000 } }, limits: { margin } }, noMargin],
  ['an order without rates', { stage: { saleML: { cbMoney: 2000 } }, limits: { margin: {} } }],
  ['a ton more, which counts as sold', { lines: [line({ orderWeight: 11 })], limits: { margin } }],
])('%s', (_, given, text) => expect(refusal(given)).toBe(text))

// The total is 38,000, so 12.345% gives 4691.10. The rules differ in which field leads: with no
// ratio and an amount of 38000, afterRatio refuses, while afterAmount works out 100. Emptying the
// amount sets the ratio to 0 rather than keeping the 5. With a price of 0 the total is 0, and an
// amount of 1 is already too much.
test.each<[typeof afterRatio, string, string, Partial<Line>, string]>([
  [afterRatio, '12.345', '', {}, '12.345 4691.10'],
  [afterRatio, '100', '', {}, '请输入正确的定金比例!'],
  [afterRatio, '1e1', '', {}, '定金比例存在非法数字!'],
  [afterRatio, '10', '', { checked: false }, '请选择采购明细!'],
  [afterRatio, '10', '', { purPrice: '' }, '请填写采购单价!'],
  [afterRatio, '', '38000', {}, '预付款金额大于采购合同金额，不允许提交!'],
  [afterAmount, '', '38000', {}, '100 38000'],
  [afterAmount, '5', '', {}, '0 '],
  [afterAmount, '', '38002', {}, '付款金额大于采购合同金额!'],
  [afterAmount, '', '1', { purPrice: 0 }, '付款金额大于采购合同金额!'],
  [afterAmount, '', '1元', {}, '请输入合法金额!'],
])('a deposit: %o with "%s" and "%s" of %j gives %s', (rule, percentMoney, frontMoney, changes, expected) => {
  // Both rules take the same fields and lines, so one call serves either; the line is the sound
  // one with the row's changes.
  const judged = rule({ percentMoney, frontMoney }, [line(changes)])
  // A refusal is compared by its text, else ratio and amount are joined by a space; hence '0 ' for
  // an amount that is empty.
  expect(judged.refusal?.text ?? `${judged.percentMoney} ${judged.frontMoney}`).toBe(expected)
})

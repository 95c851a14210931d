/*
 * Judges a purchase contract against the order's sale, the supplier's standing and the limits just
 * fetched. refusalOf runs a fixed list of checks on one Proposal and stops at the first that
 * objects; a Refusal carries the text to show and the field, line or wallet to bring into view.
 * The checks change nothing and ask nobody, so the caller has to fetch the limits first.
 * supplierRefusal stands apart: it reads the back-end's verdict on the supplier before the list is
 * run.
 */
import { sameCode, type Id } from '@/common/codes'
import { dateDiff } from '@/common/dates'
import { difference, exceeds, numberOf, product, quotient, read, round, sum, type Figure } from '@/common/decimal'
import { exactMoney } from '@/common/figures'
import { isConsigned, stocking10, stocking20 } from '@/common/trade'
import { settings } from '@/settings'
import type { Margin } from '@/store/order'
import { marginOf } from '../../shared/margin'
import { isNumber } from './deposit'
import { amountOf, selected, totalOf, type Line, type Proposal, type Supplier } from './proposal'

/** These need no review quota, and no authorisation to ship directly. */
export const isExempt = ({ purSupId }: Supplier) => settings.exemptSupplierIds.some((id) => sameCode(purSupId, id))

/**
 * A line without a name gives false.
 */
export const mayBeRenamed = ({ steName }: Line) => Boolean(steName?.includes('酸洗'))

/** Why the back-end lets nobody buy from a supplier, by the `msg` of its check. */
export function supplierRefusal(msg?: Id | null) {
  // Code 1 alone lets the purchase go on; a missing or unknown code ends at the last text, so
  // silence isn't taken for consent.
  if (sameCode(msg, 1)) return undefined
  if (sameCode(msg, 2)) return '供应商信息有误请核实!'
  if (sameCode(msg, 3))
    return '根据平台的风控要求，该单位尚不符合评审要求，请完善评审资料并根据要求上传现场资料后，重新提交!'
  return '请联系管理员!'
}

export interface Refusal {
  text: string
  /** What to bring into view: a field, of `line` where it is a line's; the wallet; else the lines. */
  label?: string
  line?: Line
  isWallet?: boolean
}
/** What the back-end has just said: the supplier's review quota, and the margin that the order must keep. */
export interface Limits {
  reviewMoney?: Figure
  leftReviewMoney?: Figure
  /**
   * Without a margin, or without both of its rates, the margin check is skipped.
   */
  margin?: Margin | null
}
type Check = (proposal: Proposal, limits: Limits) => Refusal | undefined

const isOverbought = ({ orderWeight, syWeight }: Line) => exceeds(orderWeight, syWeight)
/**
 * Points at the first selected line. The checks that use it run after checkLines, which has made
 * sure that there is one.
 */
const atPrice = (text: string, lines: Line[]): Refusal => ({ text, label: '采购单价', line: selected(lines)[0] })

/** Lines that aren't selected count too. */
const checkWeight: Check = ({ stage, lines }) => {
  const weight = sum(lines.map(({ orderWeight }) => orderWeight))
  // The ratio is rounded to three decimals first: 12.004 t for 10 t sold is 1.200 and passes,
  // 12.005 t is 1.201 and doesn't.
  if (round(quotient(weight, stage.saleBillMain?.conWeight), 3) <= 1.2) return undefined
  // Shows the first line that exceeds its own need, or the first of all if none does.
  return { text: '采购多采重量大于销售合同重量的20%', label: '重量', line: lines.find(isOverbought) ?? lines[0] }
}

const checkPhone: Check = ({ supplier }) => {
  // The phone may come as the text 'null', which would otherwise pass for a number.
  const phone = supplier.contact.gongFangTelNo
  return !phone || phone === 'null' ? { text: '请完善客户的单位电话', label: '供应商' } : undefined
}

const checkTerms: Check = ({ stage, terms }) => {
  const sale = stage.saleBillMain
  const isStocking = sameCode(sale?.conType, stocking10) || sameCode(sale?.conType, stocking20)
  // Orders for stocking up skip this, but not the deposit rule: checkDeposit still refuses their
  // empty ratio, with its own text.
  if (!isStocking && terms.payType === '定金' && !(terms.percentMoney && terms.frontMoney))
    return { text: '请填写定金比例或定金金额', label: '定金比例' }
  if (!terms.stockType) return { text: '请选择采购类型', label: '采购类型' }
  if (!terms.bussType) return { text: '请选择费用类型', label: '费用类型' }
  if (!terms.endDeliDate) return { text: '请输入最后交货日期', label: '交货时间' }

  // The text '0' is truthy, so it has to be compared as a code; otherwise an order with nothing in
  // or paid could be late.
  const mayBeLate = stage.isInOrIsPay && !sameCode(stage.isInOrIsPay, 0)
  if (!mayBeLate && dateDiff(sale?.deliDate ?? '', terms.endDeliDate) > 0)
    return { text: '采购合同交货时间不得晚于销售合同交货时间！', label: '交货时间' }
  return undefined
}

const checkLines: Check = ({ lines }) => {
  // Has to be asked first, as the loop below would let an empty selection through.
  if (!selected(lines).length) return { text: '请选择要采购的资源！' }
  for (const line of selected(lines)) {
    if (!line.steName && !line.steNameID) return { text: '请选择品名!', label: '品名', line }
    // Comparing with 0 refuses an empty field, a lone '.' and zero alike; the price below is
    // treated the same way.
    if (!exceeds(line.orderWeight, 0)) return { text: '请输入重量！', label: '重量', line }
    if (!exceeds(line.purPrice, 0)) return { text: '请填写采购单价!', label: '采购单价', line }
  }
  return undefined
}

const checkQuota: Check = ({ supplier, lines }, { reviewMoney, leftReviewMoney }) => {
  // Total and message keep all decimals: 37,997.69985 against 37,997.69 is refused, and the
  // merchant can see by how much. Using up the quota exactly is allowed.
  const total = totalOf(lines)
  if (isExempt(supplier) || !exceeds(total, leftReviewMoney)) return undefined
  const quota = `该供应商的评审额度为${exactMoney(reviewMoney)}元，当前剩余可使用额度为${exactMoney(leftReviewMoney)}元`
  return { text: `${quota}，不足以抵扣本次采购金额${exactMoney(total)}元，请重新进行供应商评审`, label: '供应商' }
}

const checkDepots: Check = ({ lines }) => {
  // A typed depot is enough, with or without an id; blanks count as none.
  const line = selected(lines).find(({ depot }) => !depot?.trim())
  return line && { text: '请选择仓库！', label: '仓库', line }
}

const checkCap: Check = ({ stage, lines }) => {
  const cap = round(product(stage.saleBillMain?.conMoney, 1.05), 2)
  // What other contracts have bought for this sale counts too. A sale of 40,000 allows 42,000:
  // with 4,000 bought before, 38,000 more passes and a cent beyond doesn't.
  if (!exceeds(sum([totalOf(lines), stage.purConMoney]), cap)) return undefined
  return atPrice('采购合同总额已超出销售合同总额5%，无法提交！', lines)
}

const checkDeposit: Check = ({ terms: { payType, percentMoney } }) => {
  if (payType !== '定金') return undefined
  const label = '定金比例'
  if (percentMoney && !isNumber(percentMoney)) return { text: '定金比例存在非法数字', label }
  // Catches an empty ratio as well as 0, since neither exceeds 0; exactly 100 is allowed.
  if (exceeds(percentMoney, 100) || !exceeds(percentMoney, 0)) return { text: '请输入正确的定金比例！', label }
  return undefined
}

function gradeAllows({ supplier, terms }: Proposal) {
  const grade = [0, 1, 2, 3, 4].find((level) => sameCode(supplier.levelType, level))
  // Has to be compared with undefined, because grade 0 is a valid find. An empty grade matches no
  // level and is refused.
  if (grade === undefined) return false
  if (terms.stockType === '现货' || grade < 3) return true
  // Futures from grade 3 need a deposit of at most 30%: 30 passes, 30.01 and full payment don't.
  // Grade 4 is left with spot goods.
  return grade === 3 && terms.payType === '定金' && numberOf(terms.percentMoney) <= 30
}
/** What a line's sale brings in once its costs are paid. */
const proceedsOf = (line: Line) =>
  product(
    difference(line.tempSalePrice, line.tempTransPrice, line.tempProcPrice, line.tempFeePrice, line.tempMovePrice),
    line.orderWeight,
  )

/** A consignment has to pay for itself, whatever the supplier's grade. */
const checkBusiness: Check = (proposal) => {
  const { stage, lines } = proposal
  if (!isConsigned(stage.saleBillMain ?? {}))
    return gradeAllows(proposal) ? undefined : { text: '您的供应商不满足操作该业务的权限！', label: '采购类型' }
  const proceeds = sum(selected(lines).map(proceedsOf))
  // Breaking even is allowed: 10 t sold at 4000 with a fee of 200 a ton bring in 38,000, as much
  // as they cost at 3800.
  return exceeds(totalOf(lines), proceeds) ? atPrice('订单毛利小于0，不允许提交！', lines) : undefined
}

/** What is bought beyond the sale counts as sold at the line's price. */
const checkMargin: Check = ({ stage, lines }, { margin }) => {
  if (!margin || !read(margin.x) || !read(margin.k)) return undefined
  let sales = numberOf(stage.saleBillMain?.conMoney)
  // Without this, overbuying would add cost but no sales. One ton beyond the need at a sale price
  // of 4000 lifts sales from 40,000 to 44,000.
  for (const { orderWeight, syWeight, salePrice } of selected(lines).filter(isOverbought))
    sales = round(sum([sales, product(difference(orderWeight, syWeight), salePrice)]), 2)
  // Each line is rounded to cents before adding, so this sum can differ slightly from totalOf.
  const costs = sum([stage.saleML?.cbMoney, ...selected(lines).map((line) => round(amountOf(line), 2))])
  // A positive margin gives 0. A margin of -800 gives a shortfall of 800, which 800 put up in the
  // wallet covers and 799.99 doesn't.
  const shortfall = Math.max(0, -marginOf(sales, costs, margin))
  return exceeds(shortfall, margin.pavexMoney) ? atPrice('订单毛利不足，无法提交采购合同！', lines) : undefined
}

/**
 * The order decides which objection is heard first, and later checks lean on earlier ones:
 * checkLines assures a selected line before atPrice needs one, and checkDeposit a usable ratio
 * before checkBusiness compares it with 30.
 */
const checks = [
  checkWeight,
  checkPhone,
  checkTerms,
  checkLines,
  checkQuota,
  checkDepots,
  checkCap,
  checkDeposit,
  checkBusiness,
  checkMargin,
]

/** The first thing that speaks against a contract. */
export function refusalOf(proposal: Proposal, limits: Limits) {
  for (const check of checks) {
    const refusal = check(proposal, limits)
    if (refusal) return refusal
  }
  return undefined
}

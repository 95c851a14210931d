/*
 * Holds the choices of a customer's review and the checks on its limit, capital and business
 * block. Each check returns the first thing missing, as text with the field or paper that mends
 * it, or undefined when it passes. The functions with `new` in their name serve a new application
 * and differ from their namesakes in what they demand and in what order.
 */
import { sameCode } from '@/common/codes'
import { exceeds, type Figure } from '@/common/decimal'
import { settings } from '@/settings'
import { lacksCapital } from '../companyData'
import type { Draft } from '../draft'
import { paper } from '../files'
import { methods, uses } from '../guarantee/rules'
import type { Lack } from '../lacks'

export const channels = [
  { value: 1, text: '国内销售' },
  { value: 2, text: '国外销售' },
  { value: 3, text: '国内外销售结合' },
]
/**
 * The first two codes recur as `factoryType` in `plantPapers`; the third has no paper to prove it.
 */
export const ownerships = [
  { value: '819001', text: '自有' },
  { value: '819002', text: '租用' },
  { value: '819003', text: '无法确认' },
]
export const plantAreas = ['1000以内', '1000-3000', '3000以上']
export const deviceTypes = ['国产', '进口']
export const productTypes = ['简单加工', '精细加工']

/**
 * A code that isn't offered gives undefined, which `chosen` below then reports as not chosen.
 */
export const nameOf = (choices: { value: number | string; text: string }[], code: Figure) =>
  choices.find(({ value }) => sameCode(code, value))?.text

/** What shows that a plant is owned or rented. `advice` is given when that ownership is chosen. */
export const plantPapers = [
  {
    key: 'deed',
    factoryType: '819001',
    question: '是否有产权证',
    advice: '需同时上传产证翻阅视频以及产证每页照片',
    missing: '请选上传产权证',
    paper: paper('产权证上传', 3, 1),
  },
  {
    key: 'lease',
    factoryType: '819002',
    question: '是否有厂房租赁合同',
    advice: '需上传完整租赁合同，以及至少三笔租赁费用支出的银行付款凭证',
    missing: '请选上传 厂房租赁合同',
    paper: paper('厂房租赁合同上传', 53, 1),
  },
] as const
export const plantPaperOf = (code: Figure) => plantPapers.find(({ factoryType }) => sameCode(code, factoryType))

const bankProof = '请上传近三个月的银行往来凭证'
/**
 * All are optional, and none of the checks below asks for them.
 */
export const creditPapers = [
  paper('建筑类企业', 28, 1, { optional: true, hint: '需上传建筑工程许可证，复印件需加盖公章' }),
  paper('企业征信报告', 10, 1, { optional: true }),
  paper('水电支付凭证', 5, 1, { optional: true, caption: '水电费支付凭证', hint: bankProof }),
  paper('与其它供应商往来', 6, 1, { optional: true, hint: bankProof }),
]

export const otherMaterial = '其它'
export const materialNames = ['热轧', '冷轧涂镀', '型材', '不锈钢', '优特钢', otherMaterial]

/** The back-end keeps chips and typed names in one text, each behind a comma. */
export function readMaterials(mainProduct?: string | null): Draft['materials'] {
  // With ",热轧,铜,铝" the chips are 热轧 and 其它, and `other` is "铜,铝": unknown names share one chip,
  // which the Set keeps single. Null gives no chips and an empty text.
  const items = (mainProduct ?? '').split(',').filter(Boolean)
  const isOffered = (item: string) => materialNames.includes(item)
  return {
    chosen: [...new Set(items.map((item) => (isOffered(item) ? item : otherMaterial)))],
    other: items.filter((item) => !isOffered(item)).join(','),
  }
}
/**
 * The inverse of `readMaterials`: 热轧 and 其它 with "铜,铝" give ",热轧,铜,铝" again. A blank typed name
 * adds no comma, and typed text is dropped while its chip is off.
 */
export const materialsText = ({ chosen, other }: Draft['materials']) =>
  chosen
    .map((name) => (name === otherMaterial ? other.trim() : name))
    .map((name) => name && `,${name}`)
    .join('')

export function limitLack({ record }: Draft): Lack | undefined {
  if (!exceeds(record.arrearsTypeName, 0)) return { text: '请填写预计账期', field: '期望账期' }
  if (!exceeds(record.applyMoney, 0)) return { text: '请填写预计额度', field: '期望额度' }
  return undefined
}

/** A company without paid-in capital needs its controller or another company to guarantee. */
export function capitalLack({ record, company, companyState }: Draft): Lack | undefined {
  // Either guarantee settles the matter, even while the capital is still unknown.
  const isGuaranteed = uses(record, methods.controller) || uses(record, methods.company)
  if (isGuaranteed || settings.zeroCapitalExemptCorps.includes(record.corp ?? '')) return undefined
  // A capital that wasn't found is not taken for zero here; the user is asked to try again, not to
  // find a guarantor.
  if (companyState !== 'known') return { text: '没有查到该单位的实缴资本，请稍后重新提交' }
  // The service's text may be no plain figure, such as 1,200 or 1.5亿元.
  if (Number.parseFloat(company.alreadyPaidMoney)) return undefined
  // Zero and NaN end up here: "0.00" and an empty text do, while 1,200 is read as 1 and has
  // passed.
  return {
    text: `${lacksCapital(company.alreadyPaidMoney)},需选择单位担保或实控人担保作为担保方式!`,
    field: '担保方式',
  }
}

/** In a new application only another company will do, and a capital that nobody knows counts as none. */
export function newCapitalLack({ record, company }: Draft): Lack | undefined {
  // The controller's guarantee and the exempt companies of `capitalLack` carry no weight here.
  if (uses(record, methods.company) || Number.parseFloat(company.alreadyPaidMoney)) return undefined
  return { text: `${lacksCapital(company.alreadyPaidMoney)},需选择单位担保作为担保方式!`, field: '担保方式' }
}

/**
 * `field` has to be the label on screen, by which the place is found; `name` is the wording where
 * the two differ, as with 厂房面积(m²). A length of 0 counts as nothing chosen.
 */
const chosen = (value: unknown, field: string, name = field): Lack | undefined =>
  value ? undefined : { text: `请选择${name}`, field }

function otherMaterialLack({ chosen: names, other }: Draft['materials']): Lack | undefined {
  if (names.includes(otherMaterial) && !other.trim()) return { text: '请输入其他用料品类', field: '其它用料品类' }
  return undefined
}

/** The plant's paper, while its switch is on screen and on and it has no file. */
function promisedPaper({ record, hasPlantPaper, files }: Draft) {
  // An ownership without a paper, or none chosen, promises nothing.
  const proof = plantPaperOf(record.factoryType)
  return proof && hasPlantPaper[proof.key] && !files.count(proof.paper) ? proof : undefined
}

export function businessLack(draft: Draft): Lack | undefined {
  const { record, materials } = draft
  const promised = promisedPaper(draft)
  // The `??` chain stops at the first lack, so its order is the order of the questions. Of the two
  // plant papers only the deed is demanded here, and last.
  return (
    chosen(nameOf(channels, record.saleType), '销售渠道') ??
    otherMaterialLack(materials) ??
    chosen(record.factoryTypeName, '厂房性质') ??
    chosen(record.factoryAreaName, '厂房面积(m²)', '厂房面积') ??
    (promised?.key === 'deed' ? { text: '请上传产权证!', paper: promised.paper } : undefined)
  )
}

/** A new application needs every entry of the block. */
export function newBusinessLack(draft: Draft): Lack | undefined {
  const { record, materials } = draft
  // Here a promised lease is demanded as well as a deed, and directly after the ownership.
  const promised = promisedPaper(draft)
  return (
    chosen(nameOf(channels, record.saleType), '销售渠道') ??
    chosen(record.factoryTypeName, '厂房性质') ??
    (promised && { text: promised.missing, paper: promised.paper }) ??
    chosen(record.factoryAreaName, '厂房面积(m²)', '厂房面积') ??
    chosen(materials.chosen.length, '用料品类') ??
    otherMaterialLack(materials) ??
    chosen(record.deviceType, '设备类型') ??
    chosen(record.productType, '成品类型')
  )
}

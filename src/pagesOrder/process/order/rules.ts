/*
 * Keeps the draft of a processing order, says what is wrong with it and turns it into the fields
 * to send. Products are added to an input line and their worked-out weights fitted into it;
 * inputsRefusal guards the first step and refusalOf the whole draft. Both give one refusal at a
 * time, with the line, product or label it concerns. The ticked lines must be the very objects in
 * `lines`, since they are looked up there by identity.
 */
import type { Plant, ProcStage, ProcStock } from '@/api/process'
import { sameCode, type Id } from '@/common/codes'
import { difference, exceeds, numberOf, quotient, read, round } from '@/common/decimal'
import { formFields, formMap, pick } from '@/common/formMap'
import { settings } from '@/settings'
import type { MerchantUser } from '@/store/account'
import { failure } from '../../shared/failure'
import { plateWeight } from '../../shared/steSpec'
import { isWrongCoil, weightOfAll, type Product } from '../product/rules'
import { procTypes, requirementFields, usualRemark, type RequirementField } from './requirements'

export type OrderedProduct = Product & {
  key: number
  /** Its pieces were too heavy for its line, and have been taken out. */
  wasTooHeavy?: boolean
}
/** Stock that is processed as a whole, with what is to come out of it. */
export type InputLine = ProcStock & { products?: OrderedProduct[] }

/**
 * The requirement fields are optional because nothing is chosen at first; of them formRefusal
 * demands just productPackage.
 */
export interface Form extends Partial<Record<RequirementField, string>> {
  plant?: Plant
  deliDate: string
  procPrice: string
  owner: string
  custContact: string
  telNum: string
  procType?: Id
  remark: string
}
export const newForm = (user?: MerchantUser | null): Form => ({
  deliDate: '',
  procPrice: '',
  owner: settings.platformCorpName,
  custContact: user?.userName ?? '',
  telNum: String(user?.mobile ?? ''),
  remark: usualRemark,
})

export interface Draft {
  form: Form
  lines: InputLine[]
  ticked: InputLine[]
}
/** What has to be changed: a field of the form, or a line and perhaps a field of one of its products. */
export interface Refusal {
  text: string
  label?: string
  line?: InputLine
  /**
   * The product's index within its line, not its key.
   */
  product?: number
}

/**
 * Shared by all lines, so keys stay distinct when products of several lines meet.
 */
let lastKey = 0
export function addProduct(line: InputLine) {
  const { steName, steQuality, steSpec } = line
  // Puts a new array in place of the old one, and starts with the input's own name, quality and
  // size.
  line.products = [...productsOf(line), { key: ++lastKey, steName, steQuality, steSpec, quantity: '', weight: '' }]
}
export const productsOf = (line: InputLine) => line.products ?? []
/**
 * Both sides are rounded to three decimals first, as the user reads them: an input of 2.6236 takes
 * a product of 2.624 and leaves 0. Negative means too much.
 */
export const weightLeft = (line: InputLine) =>
  difference(round(line.weight, 3), round(weightOfAll(productsOf(line)), 3))

/** A weight that has been worked out has to fit into its line. Gives what the user has to be told. */
export function fitIntoLine(product: OrderedProduct, line: InputLine) {
  // A weight that can't be read is emptied without a word, as it can't be compared.
  if (product.weight && !read(product.weight)) {
    product.weight = ''
    return undefined
  }
  // The product has to be in the line already, since its weight is counted among the others.
  if (weightLeft(line) >= 0) return undefined
  product.quantity = product.weight = ''
  // The mark stays set. hasLostPieces disregards it as soon as a quantity or a weight is filled in
  // again.
  product.wasTooHeavy = true
  return '可用原卷重量不足'
}

/**
 * Number makes '801' and 801 equal. An undefined depot becomes NaN and matches nothing, not even
 * another undefined one.
 */
export const sameDepot = (one: { depotID?: Id | null }, other: { depotID?: Id | null }) =>
  Number(one.depotID) === Number(other.depotID)
/** What must not change once it is ticked. */
export const goodsOf = (lines: InputLine[]) =>
  lines.map(({ stockID, depotID, steSpec, weight }) => [stockID, depotID, steSpec, weight])

export const unregisteredPlant = '该仓库尚未注册加盟加工商，请联系仓库进行注册!'
export const goodsChanged = { text: '所选资源已有变动，请核对后重新提交！' }
const nothingTicked = { text: '请选择加工投料!' }
const withoutProducts = (line: InputLine, lines: InputLine[]) => ({
  text: `选中的第${lines.indexOf(line) + 1}条投料没有新增成品!`,
  line,
})

/** Why the first step can't be left. */
export function inputsRefusal({ lines, ticked }: Omit<Draft, 'form'>): Refusal | undefined {
  if (!ticked.length) return nothingTicked
  // Names the last ticked line without products, just as productsRefusal does.
  const bare = ticked.findLast((line) => !productsOf(line).length)
  return bare ? withoutProducts(bare, lines) : piecesRefusal(ticked)
}

function formRefusal({ form, ticked }: Draft): Refusal | undefined {
  const { plant, procPrice } = form
  const ofPlant = (text: string) => ({ text, label: '加工单位' })
  if (!plant?.corp) return ofPlant('加工单位不能空!')
  // The price is text, so '0' counts as filled in and a price of zero is allowed.
  if (!procPrice) return { text: '请填写加工单价!', label: '加工单价' }
  if (!read(procPrice) || exceeds(0, procPrice)) return { text: '请填写正确的加工单价!', label: '加工单价' }
  if (!form.procType) return { text: '请选择加工方式!', label: '加工方式' }
  // Either the name or the ID is enough to tell that owner and plant are the same.
  if (plant.corp === settings.platformCorpName || sameCode(plant.corpID, settings.platformCorpID))
    return ofPlant('货主和加工单位不能一样!')
  if (!form.productPackage) return { text: '请选择包装方式!', label: '包装要求' }
  // Asked before the depots are compared, so a plant that is not registered is told so even if its
  // depot differs too.
  if (!plant.corpID) return ofPlant(unregisteredPlant)
  if (ticked.some((line) => !sameDepot(line, plant)))
    return ofPlant('加工接收仓库和选中的加工投料仓库不一致，请先进行短驳!')
  return undefined
}

/** Pieces whose weight nobody has worked out weigh something all the same. */
const orderedWeight = (line: InputLine) =>
  weightOfAll(
    productsOf(line).map((product) => ({ weight: numberOf(product.weight) ? product.weight : plateWeight(product) })),
  )

/** The products may weigh this much more than their input. */
const tolerance = 0.05
function excessRefusal(line: InputLine, lines: InputLine[]): Refusal | undefined {
  const excess = difference(orderedWeight(line), line.weight)
  // An input without weight tolerates nothing, and testing that first avoids dividing by zero.
  // Otherwise the share counts: 0.6 on 10 tons is 0.06 and refused, 0.5 is 0.05 and passes.
  const isTolerated = exceeds(line.weight, 0) && round(quotient(excess, line.weight), 5) <= tolerance
  if (excess <= 0 || isTolerated) return undefined
  return { text: `第${lines.indexOf(line) + 1}条投料的成品重量已超过投料加工重量${excess}吨!`, line }
}

/** The last thing that is missing, or else the first line whose products weigh too much. */
function productsRefusal({ lines, ticked }: Draft) {
  // A gap is assigned outright, so it replaces an earlier gap and also an excess found on a line
  // before it. An excess is set only while nothing else has been found.
  let refusal: Refusal | undefined
  for (const line of ticked) {
    if (!productsOf(line).length) refusal = withoutProducts(line, lines)
    for (const [product, { steName, steSpec }] of productsOf(line).entries()) {
      if (steName && steSpec) continue
      // With both missing the name is asked for first.
      const label = steName ? '规格' : '品名'
      const text = `请输入选中的第${lines.indexOf(line) + 1}条投料的第${product + 1}的成品的${label}!`
      refusal = { text, line, product, label }
    }
    refusal ??= excessRefusal(line, lines)
  }
  return refusal
}

/** Leads to the first product that is wrong in this way. */
function faultRefusal(ticked: InputLine[], isWrong: (product: OrderedProduct) => boolean, text: string, label: string) {
  const line = ticked.find((one) => productsOf(one).some(isWrong))
  // The line was found by the same test, so the index is never -1.
  return line && { text, line, product: productsOf(line).findIndex(isWrong), label }
}
const coilRefusal = (ticked: InputLine[]) => faultRefusal(ticked, isWrongCoil, '成品规格输入有误,请检查!', '规格')

const hasLostPieces = ({ wasTooHeavy, quantity, weight }: OrderedProduct) =>
  Boolean(wasTooHeavy) && !numberOf(quantity) && !numberOf(weight)
const piecesRefusal = (ticked: InputLine[]) =>
  faultRefusal(ticked, hasLostPieces, '可用原卷重量不足，请重新填写成品的数量或重量!', '数量')

/**
 * The first check that objects wins, so the order here is what the user meets. With nothing ticked
 * the checks of products pass, which leaves that case to the last line, after any fault of the
 * form.
 */
export const refusalOf = (draft: Draft): Refusal | undefined =>
  formRefusal(draft) ??
  productsRefusal(draft) ??
  coilRefusal(draft.ticked) ??
  piecesRefusal(draft.ticked) ??
  (draft.ticked.length ? undefined : nothingTicked)

/** The back-end keeps the lines of a remark apart with this mark. */
const withBreaks = (remark: string) => remark.replaceAll('\n', '<br/>')

/**
 * Expects a draft that refusalOf has passed: it checks nothing itself, and missing values merely
 * become empty text.
 */
export function fieldsOf({ form, lines, ticked }: Draft, { isDJXK, order }: ProcStage, orderID: Id) {
  const { plant, deliDate, procPrice, owner, custContact, telNum, procType } = form
  const main = {
    orderID: order?.id ?? orderID,
    procCorp: plant?.corp,
    procCorpID: plant?.corpID,
    isProcJoinDepot: 0,
    receiveDepotID: plant?.depotID,
    receiveDepot: ticked[0]?.depot,
    depotID: '',
    depot: '',
    depotAddress: '',
    receiveAddress: '',
    balanceTypeName: '供方统结 ',
    deliDate,
    procPrice,
    owner,
    custContact,
    telNum,
    procType,
    procTypeName: procTypes.find(({ value }) => value === procType)?.text,
    ...pick(form, requirementFields),
    procRequireMent: withBreaks(form.remark),
    outRequireMent: withBreaks(usualRemark),
  }
  // An unticked line leaves an empty entry, so the ticked ones keep the position they have in
  // `lines`.
  const stocks = lines.map((line) => (ticked.includes(line) ? { stockID: line.stockID, weight: line.weight } : {}))
  // Products form one flat list across the lines, and stockID ties each to its input.
  const products = ticked.flatMap((line) =>
    productsOf(line).map(({ steName, steSpec, quantity, weight }) => ({
      stockID: line.stockID,
      steNameID: line.steNameID,
      steSpecID: line.steSpecID,
      steName,
      steSpec,
      quantity: read(quantity) && quantity,
      weight: read(weight) && weight,
    })),
  )
  const fields = {
    ...formFields('procBillMain', main),
    ...formFields('main', { procType: '', procTypeName: '' }),
    ...formMap('stocks', stocks),
    ...formMap('procBillProducts', products),
  }
  // Only null and undefined turn into empty text; a 0 such as isProcJoinDepot is sent as '0'.
  const asTexts = Object.entries(fields).map(([name, value]) => [name, String(value ?? '')] as const)
  return { isDJXK: isDJXK ?? '', ...Object.fromEntries(asTexts) }
}

const reasons = new Map([
  ['-2', '请选择加工投料!'],
  ['-3', '请选择加工成品!'],
  ['-4', '加工单位错误,请联系Tevrin客服!'],
  ['-5', '操作失败，销售合同未审核或销售合同已结算！'],
  ['-7', '加工操作的货物金额大于客户到款金额，不能进行加工操作!'],
  ['-8', '订单号错误！请关闭其他加工下单页面后，重新进入我的订单页面进行操作！'],
])
/**
 * A verdict may be a number or text, so -2 and '-2' find the same reason. Any code not listed gets
 * the general failure.
 */
export const whyRefused = (verdict: Id) => reasons.get(String(verdict)) ?? failure

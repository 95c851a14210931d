import { difference, exceeds, numberOf, quotient, read, round, sum, type Figure } from '@/common/decimal'
import {
  checkStrForEdSteSpec,
  isNumberByStr,
  numberForWeightBySteSpec,
  plateWeight,
  weightOfOnePlate,
} from '../../shared/steSpec'

/** What comes out of an input line: as it is ordered, or as it is accepted. */
export interface Product {
  steName?: string | null
  steQuality?: string | null
  steSpec?: string | null
  quantity?: Figure
  weight?: Figure
  locationCode?: string | null
  /** False once it has failed the coil check. */
  isRight?: boolean
}
export type ProductKind = 'ordered' | 'accepted'

const withoutBlanks = (text?: string | null) => (text ?? '').replaceAll(' ', '')
const isCoil = ({ steName }: Product) => withoutBlanks(steName).includes('卷')
export const isWrongCoil = (product: Product) => product.isRight === false && isCoil(product)

/** What stands before the first star; nothing without one. */
export const thicknessOf = (spec: string) => spec.slice(0, Math.max(0, spec.indexOf('*')))

/** An ordered product has its input's thickness. A size that names no thickness can't be changed at all. */
function orderedSpec(typed: string, ofInput: string) {
  const thickness = thicknessOf(ofInput)
  return thickness && typed.includes('*') ? thickness + typed.slice(typed.indexOf('*')) : ofInput
}

/** An accepted product has the ordered thickness; where that is no whole number, it may be a millimetre off. */
function acceptedSpec(typed: string, ordered: string) {
  const thickness = thicknessOf(ordered)
  if (!thickness) return typed
  if (Number.isInteger(numberOf(thickness))) return thickness + typed.slice(thicknessOf(typed).length)
  const entered = read(thicknessOf(typed) || 0)
  const isFarOff = entered && Math.abs(difference(entered.toString(), thickness)) > 1
  return isFarOff ? `${thickness}*` : typed
}

/** Chinese, digits and the signs that come before them in ASCII but the slash, and each letter of a coil once. */
function hasOnlySpecSigns(typed: string) {
  const rest = ['c', 'C', 'l', 'L'].reduce((text, letter) => text.replace(letter, ''), typed)
  return rest !== '' && [...rest].every((sign) => (sign <= '9' && sign !== '/') || /[\u4E00-\u9FA5]/.test(sign))
}

/** The weight of plates follows from their number; other goods keep theirs. */
export function quantityToWeight(product: Product) {
  product.weight = plateWeight(product)
}

/** How many plates the weight takes. A hundredth of a plate counts as one more. */
export function weightToQuantity(product: Product) {
  const { steName, steSpec, quantity, weight } = product
  if (!isNumberByStr(weight) || !steName || numberForWeightBySteSpec(steSpec) === '0') return
  const ofOne = weightOfOnePlate(product)
  const pieces = Math.ceil(ofOne ? round(quotient(weight, ofOne), 2) : numberOf(quantity))
  product.quantity = String(pieces === 0 && numberOf(quantity) ? 1 : pieces)
}

/** The field to fill in before a weight, or a quantity, can be worked out. Other goods than plates have theirs typed. */
export function missingFor(figure: '重量' | '数量', product: Product) {
  if (!product.steName) return '品名'
  if (!product.steName.includes('板')) return figure
  if (!weightOfOnePlate(product)) return '规格'
  if (figure === '重量') return exceeds(product.quantity, 0) ? undefined : '数量'
  return exceeds(product.weight, 0) ? undefined : '重量'
}

/** A name with 国产 is no product's. */
export function chooseName(product: Product, steName: string) {
  product.steName = steName
  quantityToWeight(product)
  if (withoutBlanks(steName).includes('国产')) product.steName = ''
}

/**
 * Holds a typed size to its `reference`, and the weight to the size: a weight that was typed stays until the size is
 * another than `before`. Gives what the user has to be told.
 */
export function settleSpec(kind: ProductKind, product: Product, reference: string, before?: string | null) {
  const typed = product.steSpec ?? ''
  if (kind === 'accepted' && !hasOnlySpecSigns(typed)) {
    product.steSpec = reference
    return '成品规格中含有非法字符（仅限输入数字、汉字、*、C、L），请重新输入'
  }
  product.steSpec = kind === 'ordered' ? orderedSpec(typed, reference) : acceptedSpec(typed, reference)
  if (product.steSpec !== before || !numberOf(product.weight)) quantityToWeight(product)
  if (isCoil(product)) product.steSpec = withoutBlanks(product.steSpec)
  product.isRight = !isCoil(product) || checkStrForEdSteSpec(product.steSpec, { anyWidth: true }) !== ''
  return product.isRight ? undefined : '输入有误，请按正确的钢板或钢卷的规格输入，比如：2.000*1250*2500或2.000*1250*C'
}

export function quantityWarning({ quantity }: Product) {
  if (!exceeds(quantity, 0)) return '请输入数量'
  return Number.isInteger(numberOf(quantity)) ? undefined : '数量格式错误，请重新输入'
}

export const weightOfAll = (products: Product[]) => sum(products.map(({ weight }) => weight))

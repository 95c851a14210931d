// The size of a plate reads thickness*width*length, in millimetres; a coil has C or L in place of the length.
import { fixed, numberOf, product, type Figure } from '@/common/decimal'
import type { Goods } from '@/common/trade'

/** Back-ends also write a missing value as a word. */
const textOf = (value: Figure) => (!value || /^(null|NULL|undefined)$/.test(String(value)) ? '' : String(value))

/** Looks at the signs only, so 1.0.5 passes. */
export const isNumberByStr = (value: Figure) => /^[\d.-]+$/.test(textOf(value))

function withThreeDecimals(text: string) {
  const [number] = /^-?(\d+\.?\d*|\.\d+)/.exec(text) ?? []
  return number ? fixed(number, 3) : 'NaN'
}
/** Without blanks, and the thickness with three decimals. One that begins with no number reads NaN. */
export const replaceBlank = (text?: string | null) =>
  textOf(text)
    .replace(/\s/g, '')
    .replace(/^[\d.-]+(?=\*)/, withThreeDecimals)

function partsOf(text?: string | null) {
  const [, thickness = '', width = '', end = ''] = /^([^*]+)\*([^*]+)\*(.+)$/.exec(replaceBlank(text)) ?? []
  return [thickness, width, end] as const
}

/** The size of a plate or a coil in its normal form; empty when it is neither. Processing takes `anyWidth`. */
export function checkStrForEdSteSpec(text?: string | null, { anyWidth = false } = {}) {
  const [thickness, width, end] = partsOf(text)
  const isSound =
    isNumberByStr(thickness) && (anyWidth || isNumberByStr(width)) && (isNumberByStr(end) || /^[CL]$/i.test(end))
  return isSound ? replaceBlank(text) : ''
}

/** All three measures are figures. */
export const isNumberForWeightBySteSpec = (text?: string | null) => partsOf(text).every(isNumberByStr)

/** The three measures with commas between them, or "0" when they give no weight. */
export function numberForWeightBySteSpec(text?: string | null) {
  const parts = partsOf(text)
  return isNumberForWeightBySteSpec(text) && parts.every((part) => Number(part) !== 0) ? parts.join(',') : '0'
}

/** Tons per cubic metre; only plates have one. */
function densityOf(steName?: string | null) {
  if (!steName?.includes('板')) return undefined
  if (steName.includes('不锈钢')) return 7.93
  return steName.includes('铝板') ? 2.71 : 7.85
}

/** Tons of one plate, not rounded; undefined when name and size don't tell. */
export function weightOfOnePlate({ steName, steSpec }: Goods) {
  const density = densityOf(steName)
  const measures = numberForWeightBySteSpec(steSpec)
  return density && measures !== '0' ? product(density, ...measures.split(','), '1e-9') : undefined
}

/** The weight that a line takes when its quantity or size has changed. Where that gives none, it keeps its own. */
export function plateWeight({ quantity, weight, ...goods }: Goods & { quantity?: Figure; weight?: Figure }) {
  const ofOne = weightOfOnePlate(goods)
  if (ofOne === undefined || !isNumberByStr(quantity)) return weight
  const computed = fixed(product(ofOne, quantity), 3)
  return numberOf(computed) === 0 && textOf(weight) ? weight : computed
}

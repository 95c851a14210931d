// What a processing order makes of a mother coil, pass by pass. The plant and the dispatch system show the same texts.
// They are calculated with plain numbers: a missing value must spoil its sums, so that what depends on it is left out.

import { sameCode, type Id } from './codes'
import type { Figure } from './decimal'
import { tons } from './figures'
import type { Received } from './received'
import { joined, orDash } from './texts'

/** One product of a pass. */
export type PassItem = Received<{
  /** Empty where the item follows the order's type. */
  procedureName: string
  packageName: string
  height: Figure
  width: Figure
  lenght: Figure
  quantity: Figure
  unitName: string
  weight: Figure
  packetMarking: Id
  bagQuantity: Figure
  bagWeight: Figure
  bagCount: Figure
  // Only the first item of a pass has these three.
  knifeCount: Figure
  externalDiameter: Figure
  ishide: string | boolean
}>
export type MotherCoil = Received<{
  /** Such as 2.0*900*C; the second part is the width. */
  steSpec: string
  /** The remainder coil that is kept back. */
  beyondWeight: Figure
  /** The items and the weight of each pass, by its number. */
  map_temp: { [pass: string]: PassItem[] }
  map_z: { [pass: string]: Figure }
}>

const slitting = '纵剪'
const crossCutting = '横切'
const slittingThenCutting = '纵剪+横切'
const knifeTypes = [slitting, slittingThenCutting, '纵剪横切']
/** These have no standard for their bags. */
const procTypeNameList = ['重卷', '校平', '去钢印', '更新包装', '涂漆']

const leadingNumber = (value: Figure) => parseFloat(String(value))
const rounded = (value: number) => Number(value.toFixed(3))
const total = (values: number[]) => values.reduce((sum, value) => sum + value, 0)
const weightOf = (items: PassItem[]) => total(items.map(({ weight }) => leadingNumber(weight)))
const piece = (before: string, value: number, after: string) =>
  rounded(value) > 0 ? before + value.toFixed(3) + after : ''

function slitText(strips: PassItem[], passWeight: number) {
  const { height, lenght } = strips.at(-1) ?? { height: 0, lenght: 0 }
  const widths = strips.map(({ width, quantity }) => `${orDash(width)}*${orDash(quantity)}`).join('+')
  return (
    `纵剪尺寸：${orDash(height)}*(${widths})*${orDash(lenght)}` +
    piece('\n纵剪重量：', weightOf(strips), '吨') +
    piece('，余', passWeight - weightOf(strips), '吨 可供加工')
  )
}

const weightText = (label: string, items: PassItem[], outOf: number) =>
  piece(label, weightOf(items), '吨') + piece('，余', outOf - weightOf(items), '吨')

function edgeText(strips: PassItem[], steSpec?: string | null) {
  const used = total(strips.map(({ width, quantity }) => leadingNumber(width) * leadingNumber(quantity)))
  const edge = rounded(leadingNumber(steSpec?.split('*')[1]) - used)
  return edge < 0 ? `超出原卷宽度：${-edge}mm` : piece('剩余边宽：', edge, 'mm')
}

/** The cutting-plan text of one pass. */
export function sethtmlStr(type: string, coil: MotherCoil, pass: Id) {
  const items = coil.map_temp?.[pass] ?? []
  const passWeight = leadingNumber(coil.map_z?.[pass])
  if (type === slitting) return `\n${slitText(items, passWeight)}${edgeText(items, coil.steSpec)}`
  if (type !== slittingThenCutting) return weightText(`${type}重量：`, items, passWeight)

  const strips = items.filter(({ procedureName }) => procedureName === slitting)
  const sheets = items.filter(({ procedureName }) => procedureName === crossCutting)
  const hasSlitStep = strips.length > 0 || items.some(({ procedureName }) => !procedureName)
  if (!hasSlitStep) return weightText('\n横切重量：', sheets, passWeight)
  return (
    slitText(strips, passWeight) + weightText('\n横切重量：', sheets, weightOf(strips)) + edgeText(strips, coil.steSpec)
  )
}

/** What stands behind a label in a cutting-plan text. */
export function getStrName(text: string, label: string, endLabel?: string) {
  const segment = text.split(label)[1] ?? ''
  return endLabel ? segment.split(endLabel)[0]! : segment
}

const planRows = (text: string) =>
  [
    { label: '横切重量：', text: getStrName(text, '横切重量：') },
    { label: '纵剪尺寸：', text: getStrName(text, '纵剪尺寸：', '纵剪重量：') },
    { label: '纵剪重量：', text: getStrName(text, '纵剪重量：', '横切重量：') },
  ].filter((row) => row.text)

/** The knife text and the outer diameter, which a pass's first item tells. */
export function first([item]: PassItem[]) {
  if (item?.ishide !== 'false') return undefined
  const isCut = item.knifeCount && item.knifeCount !== '0'
  return {
    knifeCount: isCut ? `中切${item.knifeCount}刀后` : '不中切',
    externalDiameter: `外径：${orDash(item.externalDiameter)}m`,
  }
}

export function bagStandard(type: string, { packetMarking, bagQuantity, bagWeight }: PassItem) {
  const byWeight = `每包标准${tons(bagWeight)}吨`
  if (procTypeNameList.includes(type)) return ''
  if (type === '分卷') return bagWeight ? byWeight : ''
  if (sameCode(packetMarking, 1)) return `每包标准${orDash(bagQuantity)}张`
  return bagWeight === '0.0' || bagWeight === 0 ? '标准包重' : byWeight
}

function productOf(type: string, item: PassItem) {
  const name = item.procedureName || type
  return {
    name,
    packageName: item.packageName,
    size: `厚：${orDash(item.height)}* 宽${orDash(item.width)}* 长${orDash(item.lenght)}`,
    quantity: joined([orDash(item.quantity), item.unitName], ''),
    weight: `${tons(item.weight)}吨`,
    bags:
      name === crossCutting
        ? { standard: bagStandard(type, item), count: `包数约${orDash(item.bagCount)}包` }
        : undefined,
  }
}

/** All that is shown of a coil's passes, in ascending order. */
export const passesOf = (type: string, coil: MotherCoil) =>
  Object.entries(coil.map_temp ?? {}).map(([number, items]) => ({
    number,
    weight: coil.map_z?.[number],
    knife: knifeTypes.includes(type) ? first(items ?? []) : undefined,
    keepsRemainder: number === '1' && Boolean(coil.beyondWeight),
    rows: planRows(sethtmlStr(type, coil, number)),
    products: (items ?? []).map((item) => productOf(type, item)),
  }))

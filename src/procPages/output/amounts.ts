import { difference, exceeds, fixed, product, quotient, read, round, type Figure } from '@/common/decimal'
import type { FreeBundle } from '@/store/plant'

export type Measure = 'quantity' | 'weight'
export interface Amounts {
  newQuantity: Figure
  newWeight: Figure
}
/** A bundle of an application, with how much of it is taken. */
export interface Line extends FreeBundle, Amounts {
  /** What stands in one of its fields and doesn't count yet. */
  typed?: { measure: Measure; text: string }
}

const allOf = ({ quantity, weight }: FreeBundle): Amounts => ({ newQuantity: quantity, newWeight: weight })

/** The lines for the basket's bundles. Those that were there before keep their amounts, new ones start full. */
export function linesFor(bundles: FreeBundle[], before: Line[]): Line[] {
  return bundles.map((bundle) => before.find(({ id }) => id === bundle.id) ?? { ...bundle, ...allOf(bundle) })
}

/** All of the stock with three decimals, unless rounding would change it. */
const whole = (stock: Figure) => (difference(stock, round(stock, 3)) ? String(stock) : fixed(stock, 3))
const upTo = (stock: Figure, amount: Figure) => (exceeds(stock, round(amount, 3)) ? fixed(amount, 3) : whole(stock))

const tooMuch = { quantity: '预提数量不能大于库存数量！', weight: '预提重量不能大于库存重量！' }

/** A line's amounts after the user has entered one of them. The other follows by the weight of a piece. */
export function enter(line: Line, measure: Measure, text: string): Amounts & { refusal?: string } {
  const { quantity, weight, newQuantity, newWeight } = line
  const entry = text.trim() || '0'
  if (!read(entry)) return { newQuantity, newWeight, refusal: '请输入正确的数字！' }
  if (exceeds(entry, line[measure]) || exceeds(0, entry)) return { ...allOf(line), refusal: tooMuch[measure] }
  if (!exceeds(quantity, 0)) return { newQuantity, newWeight: measure === 'weight' ? upTo(weight, entry) : newWeight }

  // The weight of a piece is rounded: all pieces times it aren't the bundle's weight.
  const entered = upTo(line[measure], entry)
  if (entered === whole(line[measure])) return { newQuantity: whole(quantity), newWeight: whole(weight) }
  const perPiece = round(quotient(weight, quantity), 6)
  return measure === 'quantity'
    ? { newQuantity: entered, newWeight: upTo(weight, product(perPiece, entry)) }
    : { newQuantity: upTo(quantity, quotient(entry, perPiece)), newWeight: entered }
}

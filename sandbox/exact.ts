import Big from 'big.js'

/** A figure as records and forms hold it. Whatever isn't a number counts as 0. */
export type Figure = number | string | null | undefined

function big(figure: Figure) {
  try {
    return new Big(typeof figure === 'string' ? figure.trim() : figure || 0)
  } catch {
    return new Big(0)
  }
}

export const figure = (value: unknown) => big(value as Figure).toNumber()
export const plus = (...figures: Figure[]) => figures.reduce((all: Big, one) => all.plus(big(one)), big(0)).toNumber()
export const sum = <Item>(items: readonly Item[], of: (item: Item) => Figure) => plus(...items.map(of))
export const minus = (from: Figure, ...figures: Figure[]) =>
  figures.reduce((rest: Big, one) => rest.minus(big(one)), big(from)).toNumber()
export const times = (...figures: Figure[]) => figures.reduce((all: Big, one) => all.times(big(one)), big(1)).toNumber()
/** Half up; to cents unless told otherwise. */
export const rounded = (value: Figure, places = 2) => big(value).round(places, Big.roundHalfUp).toNumber()
/** Nothing shared among nobody is 0. */
export const divided = (value: Figure, by: Figure, places = 2) =>
  big(by).eq(0) ? 0 : big(value).div(big(by)).round(places, Big.roundHalfUp).toNumber()

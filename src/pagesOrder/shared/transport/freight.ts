import { fixed, numberOf, product, quotient } from '@/common/decimal'
import type { Kind } from './kinds'

/** Yuan for each ton, and in all, as their fields show them. Without a price the carrier quotes one later. */
export interface Freight {
  transPrice: string
  transPriceWeight: string
}

export const hasPrice = ({ transPrice }: Freight) => numberOf(transPrice) !== 0
const amountFor = (price: string, weight: number) => fixed(product(price, weight), 2)
const priceFor = (amount: string, weight: number) => fixed(quotient(amount, weight), 2)

/** After a change of the ticked weight. An amount that was typed alone gives the price, which holds from then on. */
export function afterWeight(freight: Freight, weight: number): Freight {
  const givesPrice = !hasPrice(freight) && numberOf(freight.transPriceWeight) && weight
  const transPrice = givesPrice ? priceFor(freight.transPriceWeight, weight) : freight.transPrice
  return numberOf(transPrice) ? { transPrice, transPriceWeight: amountFor(transPrice, weight) } : freight
}

export function afterPrice(kind: Kind, freight: Freight, transPrice: string, weight: number): Freight {
  if (kind === 'carrier' && !weight) return { ...freight, transPrice }
  if (kind === 'short' && !transPrice) return { transPrice, transPriceWeight: '' }
  return { transPrice, transPriceWeight: amountFor(transPrice, weight) }
}

export function afterAmount(kind: Kind, freight: Freight, transPriceWeight: string, weight: number): Freight {
  if (kind === 'short' || !weight) return { ...freight, transPriceWeight }
  return { transPrice: priceFor(transPriceWeight, weight), transPriceWeight }
}

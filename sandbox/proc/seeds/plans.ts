import { divided, minus, rounded, times } from '../../exact.ts'
import type { Bundle, Cut, Pass } from '../state.ts'

/** Tonnes in a cubic millimetre of steel. */
const density = 7.85e-9

function sizeOf({ steSpec }: Bundle) {
  const [height = '', width, lenght = ''] = steSpec.split('*')
  return { height, width: Number(width), lenght }
}

/** Strips take their share of the coil's width from the pass's weight. */
export function strips(coil: Bundle, passWeight: number, width: number, quantity: number): Cut {
  const size = sizeOf(coil)
  const weight = divided(times(passWeight, width, quantity), size.width, 3)
  return { ...size, procedureName: '纵剪', width, quantity, unitName: '条', weight, packageName: '立式包装' }
}

/** Packed by the count, or without one to the standard weight of about two tonnes. */
export function sheets(coil: Bundle, width: number, lenght: number, quantity: number, bagQuantity?: number): Cut {
  const { height } = sizeOf(coil)
  const weight = rounded(times(height, width, lenght, quantity, density), 3)
  const packing = bagQuantity
    ? { packetMarking: '1', bagQuantity, bagCount: Math.ceil(quantity / bagQuantity) }
    : { packetMarking: '0', bagWeight: '0.0', bagCount: Math.ceil(weight / 2) }
  return {
    procedureName: '横切',
    height,
    width,
    lenght,
    quantity,
    unitName: '张',
    weight,
    packageName: '木架包装',
    ...packing,
  }
}

/** As many sheets as so much strip gives, less its crooked ends. */
function sheetsFrom(coil: Bundle, weight: number, width: number, lenght: number) {
  const each = times(sizeOf(coil).height, width, lenght, density)
  return sheets(coil, width, lenght, Math.floor((weight * 0.995) / each))
}

/** The usual way to process so much of a bundle in one pass. */
export function usualPass(procTypeName: string, coil: Bundle, weight = coil.weight, quantity = coil.quantity): Pass {
  const size = sizeOf(coil)
  const half = Math.floor(size.width / 2) - 5
  if (procTypeName === '横切') return { weight, cuts: [sheetsFrom(coil, weight, size.width, 2500)] }
  if (procTypeName.startsWith('纵剪')) {
    const slit = strips(coil, weight, half, 2)
    return { weight, cuts: procTypeName === '纵剪' ? [slit] : [slit, sheetsFrom(coil, slit.weight / 2, half, 2000)] }
  }
  const same = { ...size, procedureName: '', unitName: coil.unitName }
  if (procTypeName === '分卷') return { weight, cuts: [{ ...same, quantity: 2, weight: minus(weight, 0.03) }] }
  return { weight, cuts: [{ ...same, quantity, weight }] }
}

/*
 * Writes a figure with its unit, or gives undefined where `read` is falsy.
 */
import { read, type Figure } from '@/common/decimal'
import { money, tons } from '@/common/figures'

export const inYuan = (value: Figure) => (read(value) ? `${money(value)}元` : undefined)
export const inTons = (value: Figure) => (read(value) ? `${tons(value)}吨` : undefined)

import { exceeds } from '@/common/decimal'
import { decimals } from '@/common/typing'

/** What a field for yuan keeps. All from a second point on is dropped; a 0 stays, since it may become 0.08. */
export const keepAmount = (typed: string) => decimals(2)(typed.replace(/([.。．｡][^.。．｡]*)[.。．｡].*/, '$1'))
/** Nothing, a lone point and 0 are no amount. */
export const isAmount = (text: string) => exceeds(text, 0)

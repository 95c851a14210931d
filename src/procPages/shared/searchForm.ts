import type { Id } from '@/common/codes'
import { read } from '@/common/decimal'

/** 全部, and a chip for each record that can be named and searched by. */
export function chipsOf<Row>(
  records: Row[] | undefined,
  read: (record: Row) => [value: Id | null | undefined, text: string | null | undefined],
) {
  const named = (records ?? []).map(read).flatMap(([value, text]) => (value != null && text ? [{ value, text }] : []))
  return [{ value: '', text: '全部' }, ...named]
}
/** Nothing for 全部. */
export const chipText = (chips: { value: Id; text: string }[], chosen: Id) =>
  chosen === '' ? '' : chips.find(({ value }) => value === chosen)?.text

/** Before a search: a lone point is no weight. */
export function tidyWeights(filter: { startWeight: string; endWeight: string }) {
  for (const end of ['startWeight', 'endWeight'] as const) if (!read(filter[end])) filter[end] = ''
}

/** A range of which either end may be open. */
export function rangeText(from: string, to: string, unit = '') {
  if (from && to) return `${from} 至 ${to}${unit}`
  if (from) return `${from}${unit}起`
  return to && `至 ${to}${unit}`
}

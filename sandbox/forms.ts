// What all back-ends do with a request: read its fields, find the records that it names, and filter by it.
import type { Context, Handler } from 'hono'
import { dayOf } from './days.ts'

/** A request's body, as it came. */
export type Form = { [key: string]: any }

export const answer =
  (reply: (form: Form, c: Context) => object): Handler =>
  async (c) =>
    c.json(reply(await c.req.json().catch(() => ({})), c))

/** The fields of a form whose names begin so. */
export const fieldsOf = <Value>(form: { [key: string]: Value }, prefix: string): { [key: string]: Value } =>
  Object.fromEntries(
    Object.entries(form).flatMap(([name, value]) =>
      name.startsWith(prefix) ? [[name.slice(prefix.length), value]] : [],
    ),
  )

export const byID = <Item extends { id: number | string }>(items: Item[], id: unknown) =>
  items.find((item) => String(item.id) === String(id))
export const idsIn = (text: unknown) =>
  String(text ?? '')
    .split(',')
    .filter(Boolean)
    .map(Number)

/** The items of a list of ids; nothing unless it names some, each once, and all are among these. */
export function allOf<Item extends { id: number }>(items: Item[], idList: unknown) {
  const ids = idsIn(idList)
  const found = items.filter(({ id }) => ids.includes(id))
  return ids.length && found.length === ids.length ? found : undefined
}

/** A filter that is left blank lets everything through. */
export const isBlank = (asked: unknown) => (asked ?? '') === ''
export const is = (value: unknown, asked: unknown) => isBlank(asked) || String(value) === String(asked)
export const has = (text: string, asked: unknown) =>
  isBlank(asked) || text.toUpperCase().includes(String(asked).trim().toUpperCase())
export const isBetween = (moment: string, first?: string, last?: string) =>
  (!first || dayOf(moment) >= first) && (!last || dayOf(moment) <= last)

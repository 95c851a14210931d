import type { Context } from 'hono'
import type { Form } from './forms.ts'

/** A page of a list, by its number. */
export function pageOf<T>(pageNum: unknown, list: T[], pageSize = 10) {
  const start = (Number(pageNum ?? 1) - 1) * pageSize
  return { list: list.slice(start, start + pageSize), totalPage: Math.ceil(list.length / pageSize) }
}

/** The page of a list that a request asks for. */
export const pagerOf = <T>(c: Context, list: T[], pageSize?: number) =>
  pageOf(c.req.query('pager.pageNum'), list, pageSize)

/** The records from one position to another, both counted from 1. */
export const windowOf = <Item>({ firstrecord, lastrecord }: Form, items: Item[]) =>
  items.slice(Math.max(Number(firstrecord) - 1, 0), Number(lastrecord))

import type { Context } from 'hono'

/** The page of a list that a request asks for. */
export function pagerOf<T>(c: Context, list: T[], pageSize = 10) {
  const start = (Number(c.req.query('pager.pageNum') ?? 1) - 1) * pageSize
  return { list: list.slice(start, start + pageSize), totalPage: Math.ceil(list.length / pageSize) }
}

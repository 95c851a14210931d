import { vi } from 'vitest'
import type { OpenedApp } from './openApp'

/** What says whether a request has succeeded. */
const envelope = ['code', 'status', 'msg', 'message']

/** A reply in which every field that `isHole` picks holds `hole`. Ids and the envelope stay. */
const emptying = (isHole: (value: unknown) => boolean, hole: null | undefined) =>
  function emptied(value: unknown, depth = 0): unknown {
    if (Array.isArray(value)) return value.map((row) => emptied(row, depth + 1))
    if (!value || typeof value !== 'object') return value
    return Object.fromEntries(
      Object.entries(value).map(([key, field]) => {
        if (key === 'id' || (depth === 0 && envelope.includes(key))) return [key, field]
        return [key, isHole(field) ? hole : emptied(field, depth + 1)]
      }),
    )
  }
const isValue = (field: unknown) => typeof field !== 'object'
const emptyRecord = emptying(() => true, null)

/** The ways in which a back-end says that something is empty. */
const rewrites = {
  'null values': emptying(isValue, null),
  'missing values': emptying(isValue, undefined),
  'null lists': emptying(Array.isArray, null),
  'null records': (reply: { data?: unknown }) => (reply.data ? { ...reply, data: emptyRecord(reply.data, 1) } : reply),
  'null data': (reply: object) => (Array.isArray(reply) ? null : emptyRecord(reply)),
}
export type Holes = keyof typeof rewrites
export const allHoles = Object.keys(rewrites) as Holes[]

/** From here on all replies have holes, until the function that it gives is called. */
export function makeHoles(holes: Holes) {
  const send = fetch
  vi.stubGlobal('fetch', async (url: URL | string, init?: RequestInit) => {
    const response = await send(url, init)
    if (!response.headers.get('Content-Type')?.includes('json')) return response
    return Response.json(rewrites[holes](await response.json()), { status: response.status })
  })
  return () => vi.stubGlobal('fetch', send)
}

/** Where a missing value has become text, on the screen or in a request. */
export async function strayTexts(app: OpenedApp) {
  const inputs = [...app.top().querySelectorAll<HTMLInputElement>('input, textarea')]
  const attributes = [...app.top().querySelectorAll('[aria-label], [src], [href]')].flatMap((node) =>
    ['aria-label', 'src', 'href'].map((name) => node.getAttribute(name)),
  )
  const texts = [app.text(), app.toast(), ...inputs.flatMap(({ value, placeholder }) => [value, placeholder])]
  const sent = JSON.stringify(await app.sent(), (_, value) => value ?? '')
  return [...texts, ...attributes, sent].join(' ').match(/.{0,30}(undefined|null|NaN|\[object).{0,10}/g) ?? []
}

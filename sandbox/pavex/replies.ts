/*
 * Wraps data in the reply that carries code 200.
 */
import type { Context } from 'hono'

export const ok = (c: Context, data: object) => c.json({ code: 200, data })

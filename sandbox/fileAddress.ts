import type { Context } from 'hono'

/** Where the file server gives out a path: on the host that the request came to. Without a path, its root. */
export const fileAddress = (c: Context, filePath = '') => new URL(`/sandbox/files/${filePath}`, c.req.url).href

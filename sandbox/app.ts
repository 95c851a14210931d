/*
 * Runs the back-ends in one in-memory Hono app and lets a test watch and bend their traffic. Each
 * back-end call is logged, compared with the queued replies and, unless one replaces it, passed on
 * without its /sandbox prefix. The control routes work on the same log, queue and seeded world,
 * which belong to one `createSandbox` call.
 */
import { Hono, type Context } from 'hono'
import { cors } from 'hono/cors'
import { dispatch } from './dispatch/index.ts'
import { logistic } from './logistic/index.ts'
import { pavex } from './pavex/index.ts'
import { proc } from './proc/index.ts'
import { services } from './services/index.ts'
import { createWorld } from './world.ts'
import { zoral } from './zoral/index.ts'

/** A request, as `GET /sandbox/control/requests` tells it. */
export interface Sent {
  backend: string
  method: string
  path: string
  query: { [key: string]: string | string[] }
  authorization?: string
  body?: any
}
/** How the next requests of a path are answered, as `POST /sandbox/control/replies` takes it. */
export interface Steered {
  backend: string
  path: string
  /**
   * Left out, it matches any method.
   */
  method?: string
  status?: number
  body?: unknown
  /**
   * In milliseconds.
   */
  delay?: number
  /**
   * How many requests the reply serves, 1 if left out; counted down in place.
   */
  times?: number
  /** The request is carried out, and only its answer is late or replaced. */
  booked?: boolean
}

function seed() {
  const world = createWorld()
  const app = new Hono()
  for (const [name, backend] of Object.entries({ proc, zoral, dispatch, pavex, logistic })) {
    app.route(`/${name}`, backend(world))
  }
  return { world, backends: app.route('/', services(world)) }
}

/** The back-ends and services, in memory: a fresh one for every test. */
export function createSandbox() {
  const requests: Sent[] = []
  const replies: Steered[] = []
  let seeded = seed()

  const control = new Hono()
    .get('/requests', (c) => c.json(requests))
    .delete('/requests', (c) => c.json({ forgotten: requests.splice(0).length }))
    .post('/replies', async (c) => c.json({ waiting: replies.push(await c.req.json()) }))
    .post('/staff', async (c) => {
      const { decide } = await c.req.json()
      seeded.world.staff.steer(decide)
      return c.json({ decide })
    })
    .post('/reset', (c) => {
      // Emptied in place, because the handlers hold these very arrays.
      requests.length = replies.length = 0
      seeded = seed()
      return c.json({ reset: true })
    })

  return new Hono()
    .use(cors())
    .route('/sandbox/control', control)
    .all('/sandbox/:backend/*', async (c) => {
      // Logged before any matching, so steered requests show up in the log as well.
      const logged = await log(c)
      requests.push(logged)
      // The oldest match wins, so replies queued for one path are used up in turn.
      const steered = replies.find(
        ({ backend, path, method }) =>
          backend === logged.backend && trim(path) === trim(logged.path) && (method ?? logged.method) === logged.method,
      )
      // `seeded` is read when this runs, so a request held up across a reset reaches the new
      // world.
      const usual = () => {
        seeded.world.staff.catchUp()
        return seeded.backends.request(c.req.url.replace('/sandbox/', '/'), c.req.raw)
      }
      if (!steered) return usual()
      // With `times` 2, the first request leaves 1 and the reply stays; the second leaves 0 and
      // removes it. No await comes between finding and counting, so simultaneous requests can't
      // share one use.
      steered.times = (steered.times ?? 1) - 1
      if (steered.times < 1) replies.splice(replies.indexOf(steered), 1)
      // Booked requests take effect before the delay. Others take effect after it, or not at all
      // if their answer is replaced.
      const carriedOut = steered.booked ? await usual() : undefined
      if (steered.delay) await new Promise((resolve) => setTimeout(resolve, steered.delay))
      // A delay alone holds the back-end's own answer up.
      if (steered.body === undefined && !steered.status) return carriedOut ?? usual()
      // A string goes out as it is, so a reply can be broken JSON. A status alone gives an empty
      // body.
      const text = typeof steered.body === 'string' ? steered.body : JSON.stringify(steered.body)
      return new Response(text, { status: steered.status ?? 200 })
    })
}

const trim = (path: string) => path.replace(/^\/+/, '')

async function log(c: Context): Promise<Sent> {
  const backend = c.req.param('backend')!
  // A body can be read once; the copy leaves the original for the back-end.
  const copy = c.req.raw.clone()
  const body = c.req.header('Content-Type')?.includes('multipart')
    ? asFields(await copy.formData())
    : asJson(await copy.text())
  // `a=1&b=2&b=3` becomes a: '1' and b: ['2', '3'].
  const query = Object.entries(c.req.queries()).map(([key, [first, ...more]]) => [
    key,
    more.length ? [first, ...more] : first,
  ])
  return {
    backend,
    method: c.req.method,
    path: c.req.path.replace(`/sandbox/${backend}/`, ''),
    query: Object.fromEntries(query),
    authorization: c.req.header('Authorization'),
    body,
  }
}
/** Of a file its name. */
const asFields = (form: FormData) =>
  Object.fromEntries([...form].map(([key, value]) => [key, typeof value === 'string' ? value : value.name]))
/**
 * Text that isn't JSON is logged as it came.
 */
function asJson(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return text || undefined
  }
}

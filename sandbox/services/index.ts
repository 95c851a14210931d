import { Hono } from 'hono'
import type { World } from '../world.ts'

/** What isn't a back-end: uploads, stored files, recognition, maps, payment, the administration. */
export const services = (_world: World) => new Hono()

import { Hono } from 'hono'
import type { World } from '../world.ts'

export const proc = (_world: World) => new Hono()

import { Hono } from 'hono'
import type { World } from '../world.ts'

export const zoral = (_world: World) => new Hono()

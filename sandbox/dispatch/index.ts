import { Hono } from 'hono'
import type { World } from '../world.ts'

export const dispatch = (_world: World) => new Hono()

import { Hono } from 'hono'
import type { World } from '../world.ts'

export const pavex = (_world: World) => new Hono()

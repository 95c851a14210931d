import { Hono } from 'hono'
import type { World } from '../world.ts'

export const logistic = (_world: World) => new Hono()

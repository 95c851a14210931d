import { Hono } from 'hono'
import { signedIn } from '../accounts.ts'
import type { World } from '../world.ts'
import { session, signIn } from './session.ts'

export const proc = (world: World) =>
  new Hono().route('/', signIn(world)).use(signedIn(world, 'proc')).route('/', session(world))

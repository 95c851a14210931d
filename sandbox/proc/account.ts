import { Hono } from 'hono'
import type { World } from '../world.ts'
import { ok } from './replies.ts'

/** The company's money with the platform. */
export const account = ({ plant }: World) =>
  new Hono().post('/myAccount', (c) => c.json(ok({ corpMoney: { leftMoney: plant.balances.leftMoney } })))

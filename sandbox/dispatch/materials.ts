/*
 * Moves a material bill on by one state per step: collecting makes it inUse, a callback left with
 * the staff makes it toReturn, and returning takes it off the list. Each request checks the state
 * it starts from, so one that is early or repeated is refused.
 */
import { Hono } from 'hono'
import { answer, byID } from '../forms.ts'
import { pageOf } from '../pager.ts'
import type { World } from '../world.ts'
import { ok, refused } from './replies.ts'
import { materialState } from './state.ts'

/** Packing and tools are collected, used, and what is left of them is returned. */
export const materials = (world: World) =>
  new Hono()
    .post(
      '/receiverConfirmWe',
      answer((form) => ok({ pager: pageOf(form['pager.pageNum'], world.warehouse.materials, form['pager.pageSize']) })),
    )
    .post('/updateAcceMainType', (c) => {
      const bill = byID(world.warehouse.materials, c.req.query('id'))
      if (bill?.type !== materialState.toCollect) return c.json(refused('该领料单不是待领料状态'))
      bill.type = materialState.inUse
      // No request here makes this change, so returning is refused until the callback has run.
      world.staff.later(() => (bill.type = materialState.toReturn))
      return c.json(ok(null, '领料成功'))
    })
    .post('/updateAccessoriesOutMainAndStock', (c) => {
      const { warehouse } = world
      const bill = byID(warehouse.materials, c.req.query('id'))
      // A bill that isn't found has no type and is refused the same way.
      if (bill?.type !== materialState.toReturn) return c.json(refused('该领料单不是待退回状态'))
      warehouse.materials = warehouse.materials.filter((one) => one !== bill)
      return c.json(ok(null, '退回成功'))
    })

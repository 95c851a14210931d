/*
 * Calls useLines through runWithContext, without mounting a component, and checks its totals after
 * ticks and typing, then again after two loads in a row.
 */
import { expect, test } from 'vitest'
import { createApp, nextTick, shallowRef } from 'vue'
import type { GoodsLine } from '@/api/order/goods'
import { useLines } from './lines'

const line = (id: number, weight: number): GoodsLine => ({ id, quantity: 1, weight })

test('the totals are exact, and follow ticks and typing through any number of new loads', async () => {
  const loaded = shallowRef([line(1, 0.1), line(2, 5), line(3, 7), line(4, 9)])
  const { lines, ticks, quantity, weight } = createApp({}).runWithContext(() => useLines(() => loaded.value))
  for (const one of lines.value.slice(0, 3)) ticks.set(one, true)
  lines.value[1]!.weight = '0.2'
  expect([quantity.value, weight.value]).toEqual([3, 7.3])
  expect(loaded.value[1]!.weight).toBe(5)

  for (const first of [0.1, 0.4]) {
    loaded.value = [line(5, 1), line(1, first), line(2, 5), line(4, 9)]
    await nextTick()
  }
  expect(ticks.ticked.value).toEqual([line(1, 0.4), { ...line(2, 5), weight: '0.2' }])
  expect([quantity.value, weight.value]).toEqual([2, 0.6])
})

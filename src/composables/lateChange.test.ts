/*
 * Reports a change in the name of a page that has already been left, and expects the list beneath
 * it to send exactly one request.
 */
import { expect, test } from 'vitest'
import { actAs } from '@/shell/action'
import { back, openPage, stack } from '@/shell/pages'
import { openSystem } from '../../tests/openApp'
import { tellIfLate } from './lateChange'

test('a list that loads whenever it shows loads again for a change that ends after the return to it', async () => {
  const app = await openSystem('zoral')
  for (const path of ['/pages/order/order', '/pagesOrder/gatherList/gatherList'] as const) {
    void openPage(path)
    await stack.at(-1)!.load()
    await app.settle()
  }
  // Taken before `back()`, after which the last of the stack is the list.
  const form = stack.at(-1)
  await back()
  await app.settle()
  await app.forget()

  actAs(form, tellIfLate)
  await app.settle()
  expect(await app.sent('orderList')).toHaveLength(1)
})

/*
 * Shows `MyHead` inside a small screen on the sale route and checks its reloads. Setting
 * `isUpdate` must start a request, and the flag must come back as false even when the reply is of
 * no use, with the stages still shown.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { findRoute } from '@/shell/routes'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'
import MyHead from './MyHead.vue'

const endpoint = { backend: 'zoral', path: 'wechat/order/orderInfo' }

test('a screen that has changed its order has the stages come again', async () => {
  const isUpdate = ref(false)
  const screen = defineComponent(
    () => () =>
      h(MyHead, {
        orderID: 90318,
        isToCorvu: 1,
        corvuOrderID: 555,
        isUpdate: isUpdate.value,
        'onUpdate:isUpdate': (value?: boolean) => (isUpdate.value = value!),
      }),
  )
  // Has to come before `open`, which would otherwise load the real sale screen.
  vi.spyOn((await findRoute('/pagesOrder/sale/sale'))!, 'load').mockResolvedValue({ default: screen } as never)
  const app = await openSystem('zoral')
  storage.set('isCorvu', { corvuOrder: 90316 })
  await app.open('/pagesOrder/sale/sale', { orderID: 90318 })
  expect(app.text()).toMatch(/^订单处理-555\(转\)款到卸货/)

  // The flag must fall back after the first bad reply, or setting it to true again would change
  // nothing and start no second request.
  for (const failure of [{ status: 502 }, { body: { code: 200, data: { order: { transType: 1 }, orderInfo: {} } } }]) {
    await app.steer({ ...endpoint, ...failure })
    isUpdate.value = true
    await app.settle()
    expect(isUpdate.value).toBe(false)
  }
  expect(app.text()).toMatch(/对账\/结算$/)
  // One request for the opening and one for each update. They ask for the stored 90316, not for
  // the 90318 that the screen passes.
  expect((await app.sent(endpoint.path)).map(({ query }) => query.orderID)).toEqual(['90316', '90316', '90316'])
})

/*
 * Checks what the company page shows when its account request fails or reports an ended session.
 */
import { expect, test } from 'vitest'
import { holdTimers, openSystem } from '../../../../tests/openApp'

test('the company page keeps its labels after a failure, and loads again', async () => {
  const app = await openSystem('logistic')
  await app.steer({ backend: 'logistic', path: 'trans/myAccount', status: 500 })
  await app.open('/logisticPages/logisPages/logisAdmin/userinform')
  expect(app.text()).toContain('银行账号--')
  await app.tap('重新加载')
  expect(app.text()).toContain('公司名称江苏澜沣金属材料有限公司')
  expect(app.text()).toContain('银行账号6222000012345678')
})

test('the news of an expired session is not replaced by a refusal', async () => {
  const app = await openSystem('logistic')
  holdTimers()
  // The envelope says 200 and the 401 sits inside `data`, so looking at the outer code alone would
  // take this for a success.
  await app.steer({ backend: 'logistic', path: 'trans/myAccount', body: { code: 200, data: { code: 401 } } })
  await app.open('/logisticPages/logisPages/logisAdmin/userinform')
  expect(app.toast()).toBe('用户登录过期，请重新登录')
})

/*
 * Walks through signing in the opened app: an agreement made, refused, barred by one in force, and
 * ended. `openSigning` takes the account, whose agreements decide what the screen allows. The
 * tests compare what the user is told with the requests that really went out.
 */
import { expect, test } from 'vitest'
import { formatTime1, getDate } from '@/common/dates'
import { loadScreens, openSystem } from '../../../tests/openApp'

await loadScreens('/procPages/signing/signing', '/procPages/signing/toTakeEffect')
const path = 'api/procMain/createSigned'
async function openSigning(account = '13800000001') {
  const app = await openSystem('proc', account)
  await app.open('/procPages/signing/signing')
  return app
}

test('an agreement is signed once with the terms shown, and opens with both seals', async () => {
  const app = await openSigning()
  await app.tap('付款日 每月20日前')
  await app.tap('每月28日前')
  await app.tap('上上月')
  // The first tap waits for this reply, so the second falls while it is under way, and still only
  // one agreement may be sent.
  const release = app.hold('searchAllSignedInfo')
  await app.tap('申请')
  await app.tap('申请')
  await release()

  expect((await app.sent(path)).map(({ body }) => body)).toEqual([
    { baltype: 28, baltypeMonth: '上上月', startdate: getDate(), enddate: formatTime1(0) },
  ])
  expect(app.toast()).toBe('恭喜您,签约成功！')
  await app.tap('合同编号：')
  expect(app.text()).toContain('付款时限:每月28日前付清上上月费用')
  expect(app.text()).toMatch(/九、.*每月28日前付清上月费用.*十三、/)
  expect(app.top().querySelectorAll('img[alt$="印章"]')).toHaveLength(2)
})

// The number is how many `createSigned` requests go out: the check for agreements comes before
// them, so its failure leaves none.
test.each([
  [{ path, body: { code: 400, message: '公司资料不完整' } }, '公司资料不完整', 1],
  [{ path, status: 502 }, '没有收到结果，操作可能已经完成，请先核对', 1],
  [{ path: 'api/procMain/searchAllSignedInfo', body: { code: 500 } }, '操作失败!', 0],
])('%o is no success and keeps the form', async (reply, toast, sent) => {
  const app = await openSigning()
  await app.tap('上上月')
  await app.steer({ backend: 'proc', ...reply })
  await app.tap('申请')
  expect(app.toast()).toBe(toast)
  expect(await app.sent(path)).toHaveLength(sent)
  expect(app.text()).toContain('付款期限每月20日前付清上上月费用')
})

test('a start that is moved behind the end is refused', async () => {
  const app = await openSigning()
  await app.tap('起始日期')
  // Two years on is behind the end, which is one year from today at first.
  await app.tap(String(new Date().getFullYear() + 2))
  await app.tap('确定')
  await app.tap('申请')
  expect(app.toast()).toBe('截止日期不能早于起始日期')
  expect(await app.sent(path)).toEqual([])
})

test('an agreement in force bars another, and can be ended once', async () => {
  const app = await openSigning('13800000011')
  await app.tap('申请')
  expect(app.toast()).toBe('您还有未到期的签约!')
  expect(await app.sent(path)).toEqual([])

  await app.tap('生效中')
  // Code 200 alone is no success: a `msg` of error is a refusal. The steered reply serves the
  // first round only, and the second ends the agreement.
  await app.steer({ backend: 'proc', path: 'api/procMain/updateEndDate', body: { code: 200, data: { msg: 'error' } } })
  for (const toast of ['结束合同失败', '结束成功！']) {
    expect(app.text()).not.toContain(`至 ${getDate()}`)
    await app.tap('结束合同')
    await app.tap('确定')
    expect(app.toast()).toBe(toast)
  }
  expect(app.text()).toContain(`至 ${getDate()}`)
  expect(app.top().querySelector<HTMLButtonElement>('.foot button')!.disabled).toBe(true)
})

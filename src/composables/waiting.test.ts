import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import CodeButton from '@/components/fields/CodeButton.vue'
import { showToast } from '@/shell/feedback'
import { useCountdown } from './countdown'
import { usePaymentArrival } from './payment'

vi.mock('@/shell/feedback', () => ({ showToast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn() }))
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 26, 9) }))
afterEach(() => void vi.useRealTimers())
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

test('each record counts down its own time, and the timer ends with the last of them', async () => {
  const page = mount({
    setup() {
      const timeLeft = useCountdown()
      return () =>
        ['2026-12-26 8:00:03', '2026-12-26 08:00:02', '2026-12-26 07:00:00'].map((start) =>
          h('p', timeLeft(3600000, start) ?? '-'),
        )
    },
  })
  expect(page.text()).toBe('00:00:0300:00:02-')
  await seconds(2)
  expect(page.text()).toBe('00:00:01--')
  await seconds(1)
  expect(page.text()).toBe('---')
  expect(vi.getTimerCount()).toBe(0)
})

test('a code can be asked for again only after its time, and at once when none was sent', async () => {
  let sent = false
  const send = vi.fn(async () => sent)
  const button = mount(CodeButton, { props: { seconds: 120, send } })
  const tap = async () => {
    await Promise.all([button.trigger('click'), button.trigger('click')])
    await flushPromises()
  }
  await tap()
  expect([send.mock.calls.length, button.text()]).toEqual([1, '获取验证码'])
  sent = true
  await tap()
  expect(button.text()).toBe('120秒后重发')
  await seconds(119)
  await tap()
  expect([send.mock.calls.length, button.text()]).toEqual([2, '1秒后重发'])
  await seconds(1)
  expect(button.text()).toBe('获取验证码')
  await tap()
  expect(send).toHaveBeenCalledTimes(3)
})

test.each([
  [1, 1, true],
  [11, 11, true],
  [0, 11, false],
])('a payment that arrives with answer %i is asked for %i times', async (arrivesWith, asked, arrived) => {
  const ask = vi.fn(async () => ask.mock.calls.length === arrivesWith)
  let answer: Promise<boolean>
  mount({ setup: () => ((answer = usePaymentArrival()(ask)), () => null) })
  await seconds(60)
  expect(await answer!).toBe(arrived)
  expect(ask).toHaveBeenCalledTimes(asked)
  expect(vi.mocked(showToast).mock.lastCall).toEqual(arrived ? undefined : ['支付失败，联系管理员！'])
})

test('nothing is asked or said once the page is closed', async () => {
  const ask = vi.fn(async () => false)
  const ended = vi.fn()
  const page = mount({ setup: () => (void usePaymentArrival()(ask).then(ended), () => null) })
  await seconds(4)
  page.unmount()
  await seconds(60)
  expect([ask.mock.calls.length, ended.mock.calls.length]).toEqual([2, 0])
})

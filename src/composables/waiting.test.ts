/*
 * Checks the code that makes a user wait: countdowns beside records, the pause before a code can
 * be asked for again, and the repeated question whether a payment has arrived. The clock is faked
 * and starts at 9:00 on 26 December 2026, so minutes of waiting pass at once and the expected
 * times are exact. The seconds helper moves that clock and lets promises settle in between, which
 * the chains of timer, request and answer need.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import CodeButton from '@/components/fields/CodeButton.vue'
import { useCountdown } from './countdown'
import { waitForPayment } from './payment'

vi.mock('@/shell/toast', () => ({ showToast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn() }))
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 26, 9) }))
afterEach(() => void vi.useRealTimers())
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

test('each record counts down its own time, and the timer ends with the last of them', async () => {
  // At 9:00 the three starts leave 3 seconds, 2 seconds and nothing of their hour. The first is
  // written with a one-digit hour, which has to be read as well.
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
  // The page is still mounted here, so the timer must have stopped by itself.
  expect(vi.getTimerCount()).toBe(0)
})

test('a code can be asked for again only after its time, and at once when none was sent', async () => {
  let sent = false
  const send = vi.fn(async () => sent)
  const button = mount(CodeButton, { props: { seconds: 120, send } })
  const tap = async () => {
    // Both clicks come before the first answer, so a double tap must lead to one call.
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

// Questions are 3 seconds apart: up to second 30 that makes 11 when the first goes out at once,
// and 10 when it waits until second 3. If no answer ever comes, the wait ends with false at 40
// seconds.
test.each([
  { atOnce: true, answers: 'yes at 1', asked: 1, after: 0, arrived: true },
  { atOnce: true, answers: 'yes at 11', asked: 11, after: 30, arrived: true },
  { atOnce: true, answers: 'no', asked: 11, after: 30, arrived: false },
  { atOnce: false, answers: 'yes at 1', asked: 1, after: 3, arrived: true },
  { atOnce: false, answers: 'yes at 10', asked: 10, after: 30, arrived: true },
  { atOnce: false, answers: 'no', asked: 10, after: 30, arrived: false },
  { atOnce: true, answers: 'never', asked: 11, after: 40, arrived: false },
])('asking for a payment: %o', async ({ atOnce, answers, asked, after, arrived }) => {
  const ended = vi.fn()
  const ask = vi.fn(async (): Promise<boolean> => {
    if (answers === 'never') await new Promise(() => {})
    // The mock has already recorded the current call, so the first question sees a count of 1.
    return answers === `yes at ${ask.mock.calls.length}`
  })
  const start = Date.now()
  void waitForPayment(ask, atOnce).then((answer) => ended(answer, (Date.now() - start) / 1000))
  await seconds(300)
  expect(ended.mock.calls).toEqual([[arrived, after]])
  expect(ask).toHaveBeenCalledTimes(asked)
})

test('a slow yes counts although the last question has been answered with no', async () => {
  const ended = vi.fn()
  const ask = vi.fn(async () => false)
  // The first question alone is slow: its yes comes 35 seconds after it was put, when the later
  // ones have got their no.
  ask.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 35_000, true)))
  void waitForPayment(ask).then(ended)
  await seconds(60)
  expect(ended.mock.calls).toEqual([[true]])
})

test('the questions go on once the page is closed', async () => {
  const ended = vi.fn()
  const ask = vi.fn(async () => ask.mock.calls.length === 4)
  const page = mount({ setup: () => (void waitForPayment(ask).then(ended), () => null) })
  // At 4 seconds two questions at most have been put, so the fourth falls after the unmounting.
  await seconds(4)
  page.unmount()
  await seconds(60)
  expect(ask).toHaveBeenCalledTimes(4)
  expect(ended.mock.calls).toEqual([[true]])
})

/*
 * Checks `debounce` on a fake clock.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { debounce } from './debounce'

test('only the last call runs, a full wait later and with its receiver', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const run = vi.fn()
  const later = debounce(() => run, 100)

  later.call('first')
  vi.advanceTimersByTime(99)
  later.call('second')
  // Now 198 ms after the first call but 99 after the second: a timer that was not restarted would
  // have run.
  vi.advanceTimersByTime(99)
  expect(run).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(run.mock.contexts).toEqual(['second'])
})

/*
 * Runs the date helpers in two time zones against a clock that stands still on a leap day, so that
 * neither the zone nor a clock change may shift a calendar day.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import {
  addDays,
  dateDiff,
  formatHMS,
  formatTime,
  formatTime1,
  getDate,
  getS,
  getStartDate,
  setMaxDate,
  startSetInter,
} from './dates'

// One zone without summer time, one where the clocks change between the dates below.
describe.each(['Asia/Shanghai', 'America/New_York'])('in %s', (zone) => {
  beforeEach(() => {
    // The zone has to be set before the date below is built, since its parts are read as local
    // time.
    vi.stubEnv('TZ', zone)
    vi.useFakeTimers({ now: new Date(2028, 1, 29, 23, 5, 7) })
  })
  afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllEnvs()
  })

  test('dates and times from the clock', () => {
    expect([getDate(), getStartDate(), formatHMS()]).toEqual(['2028-02-29', '2028-02-1', '2028-02-29 23:5:7'])
    // A year after 2028-02-29 there is no such day, so it rolls over to 2029-03-01.
    expect([setMaxDate(1), formatTime(0), formatTime(29), formatTime1(0), formatTime1(1)]).toEqual([
      '2028-03-01',
      '2028-02-29',
      '2028-01-31',
      '2029-03-01',
      '2029-02-28',
    ])
  })

  test('days are calendar days', () => {
    expect(addDays('2026-12-25', '10')).toBe('2027-01-04')
    expect(addDays('2026-3-7', 2)).toBe('2026-03-09')
    expect(addDays('', 2)).toBe('')
    expect(dateDiff('2026-3-1', '2026-03-11')).toBe(10)
    expect(dateDiff('2026-11-02', '2026-10-31 23:59:59')).toBe(-2)
    expect(dateDiff('2026-11-02', '')).toBe(0)
  })

  test('seconds, and what is left of a stretch of time', () => {
    expect(getS('2026-1-5 9:5:7', '2026-01-05 09:35:07')).toBe(1800)
    // 1:00:05 has passed since the start, which leaves 00:59:55 of the two hours. Exactly nothing
    // left already counts as over.
    expect(startSetInter(7200000, '2028-02-29 22:05:02')).toBe('00:59:55')
    expect(startSetInter(3600000, Date.now() - 1000)).toBe('00:59:59')
    expect(startSetInter(3600000, '2028-02-29 22:05:07')).toBeUndefined()
    expect(startSetInter(3600000, '')).toBeUndefined()
  })
})

/*
 * Tries the supplier's age and capital limits on both sides against a fixed clock, and expects the
 * refusal to take the place of the warning.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { isEstablished, standingRefusal, standingWarning } from './rules'

// The last column is part of the text expected; empty means that neither function says anything.
test.each([
  ['2023-06-30', '1000', '人民币', false, ''],
  ['2023-05-31', '1000', '人民币', true, ''],
  ['2010-01-01', '200', '美元', true, ''],
  ['2023-07-01', '100', '人民币', false, '成立年限不满3年，不符合平台评审要求，若要继续'],
  ['2023-06-01', '15', '美元', false, '实缴资本不满100万人民币，不符合平台评审要求，若要继续'],
  ['2025-01-01', '0', '', false, '以及成立年限不满3年'],
  ['2025-01-01', '', '', false, ''],
  ['', '5000', '人民币', false, ''],
  ['', '0', '', false, ''],
])('registered %s with %s万 %s', (regDate, alreadyPaidMoney, currency, established, told) => {
  // Month 5 is June, so a registration in 2023-06 is exactly 36 months old.
  vi.setSystemTime(new Date(2026, 5, 15))
  onTestFinished(() => void vi.useRealTimers())
  const company = { regDate, alreadyPaidMoney, currency }
  expect(isEstablished(company)).toBe(established)
  expect(standingRefusal(company) ?? standingWarning(company)).toEqual(told ? expect.stringContaining(told) : undefined)
})

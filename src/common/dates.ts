const two = (part: number) => String(part).padStart(2, '0')
/** The numbers of 2026-3-2 9:05:07, however many digits and parts it has. */
const parts = (text: string) => text.split(/\D+/).map(Number) as [number, number, number]

// Days are counted in UTC, where each of them has 24 hours.
const dayMs = 864e5
const toDay = (date: string) => {
  const [year, month, day] = parts(date)
  return Date.UTC(year, month - 1, day) / dayMs
}
const fromDay = (day: number) => (Number.isNaN(day) ? '' : new Date(day * dayMs).toISOString().slice(0, 10))

const toTime = (text: string) => {
  const [year, month, ...rest] = parts(text)
  return new Date(year, month - 1, ...rest).getTime()
}

/** When a day begins, as date pickers take their limits. */
export const startOf = (date?: string | null) => (date ? new Date(toTime(date.slice(0, 10))) : undefined)

/** Today, as 2026-03-02. */
export function getDate() {
  const now = new Date()
  return `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())}`
}
/** The month's first day, as 2026-03-1. */
export const getStartDate = () => `${getDate().slice(0, 8)}1`
/** Nothing for a date that isn't there yet. */
export const addDays = (date: string, days: number | string) => fromDay(toDay(date) + Number(days))
export const setMaxDate = (days: number) => addDays(getDate(), days)
/** The day so many days ago. */
export const formatTime = (days: number) => addDays(getDate(), -days)
/** The same, a year later. */
export const formatTime1 = (days: number) => {
  const [year, ...rest] = parts(formatTime(days))
  return addDays([year + 1, ...rest].join('-'), 0)
}
/** Days from the first date to the second, negative when that is the earlier one; 0 while one is missing. */
export const dateDiff = (from: string, to: string) => toDay(to) - toDay(from) || 0

/** Now, as 2026-03-02 9:5:7. */
export function formatHMS() {
  const now = new Date()
  return `${getDate()} ${now.getHours()}:${now.getMinutes()}:${now.getSeconds()}`
}
/** Seconds between two times. */
export const getS = (from: string, to: string) => Math.trunc((toTime(to) - toTime(from)) / 1000)

/** As 01:59:30, without whole days. */
export const formatDuration = (ms: number) =>
  [(ms % dayMs) / 36e5, (ms % 36e5) / 6e4, (ms % 6e4) / 1000].map((part) => two(Math.trunc(part))).join(':')

/** What is left of a stretch of time, as 01:59:30; nothing once it is over. It starts at a time or its text. */
export function startSetInter(length: number, start: string | number) {
  const left = length - (Date.now() - (typeof start === 'number' ? start : toTime(start)))
  return left > 0 ? formatDuration(left) : undefined
}

/** A moment by the clock on the wall, as the back-end writes it: 2026-12-24 16:20:00. */
function written(moment: Date) {
  const local = new Date(moment.getTime() - moment.getTimezoneOffset() * 60_000)
  return local.toISOString().slice(0, 19).replace('T', ' ')
}

/** The time of day that it is now, some days from now. */
export function timeText(days = 0) {
  const moment = new Date()
  moment.setDate(moment.getDate() + days)
  return written(moment)
}
export const now = () => timeText()
export const minutesAgo = (minutes: number) => written(new Date(Date.now() - minutes * 60_000))
export const dayOf = (moment: string) => moment.slice(0, 10)
/** A day may come without its leading zeros. */
export const padded = (day?: string) => day?.replace(/\b\d\b/g, '0$&')
export const dayText = (days = 0) => dayOf(timeText(days))

const dayLength = 86_400_000
export const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / dayLength || 0
export const daysAfter = (day: string, days: number) =>
  new Date(Date.parse(day) + days * dayLength).toISOString().slice(0, 10)

/** Now, or a working hour of another day; days to come count below 0. */
export function daysAgo(days: number) {
  if (!days) return now()
  const moment = new Date()
  moment.setDate(moment.getDate() - days)
  moment.setHours(9 + (Math.abs(days) % 8), (Math.abs(days) * 17) % 60, 0)
  return written(moment)
}

/** Records of one day keep their order. */
export const newestFirst = <Item>(items: Item[], momentOf: (item: Item) => string) =>
  items.toSorted((a, b) => dayOf(momentOf(b)).localeCompare(dayOf(momentOf(a))))

export const inMinutes = (minutes: number) => Date.now() + minutes * 60_000
export const secondsUntil = (deadline = 0) => Math.max(0, Math.ceil((deadline - Date.now()) / 1000))

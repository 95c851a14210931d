const dayLength = 86_400_000

/** The local time as the back-end writes it, some days from now. */
export function timeText(days = 0) {
  const time = new Date()
  time.setDate(time.getDate() + days)
  return new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ')
}
export const dayText = (days = 0) => timeText(days).slice(0, 10)

export const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / dayLength || 0
export const daysAfter = (day: string, days: number) =>
  new Date(Date.parse(day) + days * dayLength).toISOString().slice(0, 10)

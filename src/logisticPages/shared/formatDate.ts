import { startOf } from '@/common/dates'

/** Writes a date into a pattern such as "yy/M/d h:mm". Only the first run of each letter is replaced. */
export function formatDate(date: Date, pattern: string) {
  const fields = {
    Y: date.getFullYear(),
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
  }
  let text = pattern.replace(/y+/, (run) => String(fields.Y).slice(-run.length))
  for (const [letter, value] of Object.entries(fields)) {
    text = text.replace(new RegExp(`${letter}+`), (run) => (run.length === 1 ? String(value) : `0${value}`.slice(-2)))
  }
  return text
}

/** The day of a back-end's date text, as 2026-03-02; empty when there is none. */
export function dayOf(text?: string | null) {
  const day = /^\d{4}\D\d\d?\D\d\d?/.exec(text ?? '')?.[0]
  return day ? formatDate(startOf(day)!, 'yyyy-MM-dd') : ''
}

import { formatDuration } from '@/common/dates'
import { numberOf, type Figure } from '@/common/decimal'

/** When a review is due, by the seconds that a reply has just told. So it is right however long its page was away. */
export const deadlineOf = (leaveTime: Figure) => Date.now() + numberOf(leaveTime) * 1000

/** As 00:29:58 or 2天 03:29:58; nothing once the time is over. */
export function timeUntil(deadline: number) {
  const seconds = Math.ceil((deadline - Date.now()) / 1000)
  if (seconds <= 0) return undefined
  const days = Math.floor(seconds / 86400)
  return `${days ? `${days}天 ` : ''}${formatDuration(seconds * 1000)}`
}

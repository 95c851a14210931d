/** How the staff are told to work: at once for what waits now, not at all, or after their usual delay. */
export type Pace = 'now' | 'never' | 'later'

/** The platform's people, and whoever else acts on what has been filed. They are done by the next request. */
export function createStaff() {
  let waiting: { due: number; decide: () => unknown }[] = []
  let isHeld = false

  /** What a decision brings about in turn waits for the next round. */
  function decideUntil(time: number) {
    const due = waiting.filter((task) => task.due <= time)
    waiting = waiting.filter((task) => task.due > time)
    for (const { decide } of due) decide()
  }

  return {
    later: (decide: () => unknown, seconds = 6) => waiting.push({ due: Date.now() + seconds * 1000, decide }),
    catchUp() {
      if (!isHeld) decideUntil(Date.now())
    },
    steer(pace: Pace) {
      if (pace === 'now') decideUntil(Infinity)
      else isHeld = pace === 'never'
    },
  }
}
export type Staff = ReturnType<typeof createStaff>

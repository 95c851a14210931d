/**
 * For searches that overtake one another: each says when it starts, and gets a question in return that only the newest
 * one answers with yes.
 */
export function newestOnly() {
  let latest = 0
  return () => {
    const started = ++latest
    return () => started === latest
  }
}

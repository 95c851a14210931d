/**
 * For what has got no answer: waits until there is a line again, and gives false when there was one. A request may break
 * off a moment before the phone notices that its line has gone.
 */
export async function lineIsBack() {
  if (navigator.onLine) await new Promise((resolve) => setTimeout(resolve, 1000))
  if (navigator.onLine) return false
  await new Promise((resolve) => addEventListener('online', resolve, { once: true }))
  return true
}

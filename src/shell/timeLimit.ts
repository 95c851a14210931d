/** Ends a request that takes longer. */
export function timeLimit(seconds: number) {
  const request = new AbortController()
  setTimeout(() => request.abort(), seconds * 1000)
  return request.signal
}

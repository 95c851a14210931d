/** Stands in for the browser's `XMLHttpRequest`: it sends through the test's `fetch`, and says at once that 40% are out. */
export class FileRequest {
  upload: { onprogress?: (event: { loaded: number; total: number }) => void; onload?: () => void } = {}
  onloadend?: () => void
  status = 0
  statusText = ''
  responseText = ''
  private headers: [string, string][] = []
  private address = ''
  private method = ''
  private isOver = false

  open(method: string, address: string) {
    Object.assign(this, { method, address })
  }
  setRequestHeader(name: string, value: string) {
    this.headers.push([name, value])
  }
  async send(body: BodyInit) {
    // Comes before the first await, so `upload` already knows that something went out and won't
    // send again unwatched.
    this.upload.onprogress?.({ loaded: 4, total: 10 })
    // A failed fetch leaves `response` undefined and `status` 0, which `upload` takes for no
    // answer.
    const response = await fetch(this.address, { method: this.method, headers: this.headers, body }).catch(() => {})
    // After an abort `onloadend` has already been called; a late answer must not call it again.
    if (this.isOver) return
    this.upload.onload?.()
    if (response) {
      const { status, statusText } = response
      Object.assign(this, { status, statusText, responseText: await response.text() })
    }
    this.end()
  }
  abort() {
    // Once the request is over, an abort does nothing.
    if (!this.isOver) this.end()
  }
  private end() {
    this.isOver = true
    this.onloadend?.()
  }
}

import { progressText } from '@/common/attachments'
import { takingTurns } from '@/common/turns'
import { currentAction, runAs } from './action'
import { lineIsBack } from './online'
import { hideLoading, showLoading } from './toast'

/** Seconds after which a file that doesn't move is given up. */
const patience = 60
/** On a slow line the first files then arrive sooner, and less is lost when it breaks. */
const inTurn = takingTurns(2)

/**
 * Sends files, for as long as they move: that is what `fetch` doesn't tell. Whoever has no place of their own to show how
 * far they are gets the loading sign. Once all is out, the answer has `seconds` to come.
 */
export function upload(address: string, { method, headers, body }: RequestInit, seconds: number) {
  const action = currentAction()
  const { signal, onSent = (part: number) => showLoading(progressText(part)) } = action

  /** Refused before anything went out. */
  let isBarred = true
  let isOut = false
  const send = (isWatched: boolean) =>
    new Promise<Pick<Response, 'ok' | 'status' | 'statusText' | 'text'>>((resolve, reject) => {
      if (signal?.aborted) return reject(new Error('stopped'))
      const request = new XMLHttpRequest()
      // Seconds are counted, not measured: none pass while the phone sleeps.
      let still = 0
      let limit = isWatched ? patience : 600
      const clock = setInterval(() => {
        if (++still <= limit) return
        isBarred = false
        request.abort()
      }, 1000)
      if (isWatched) {
        request.upload.onprogress = ({ loaded, total }) => {
          still = 0
          isBarred = false
          runAs(action, () => onSent(loaded / total))
        }
        request.upload.onload = () => {
          isOut = true
          still = 0
          limit = seconds
        }
      }
      request.onloadend = () => {
        clearInterval(clock)
        const { status, statusText, responseText } = request
        if (!status) reject(new Error('no answer'))
        else resolve({ ok: status >= 200 && status < 300, status, statusText, text: async () => responseText })
      }
      signal?.addEventListener('abort', () => request.abort())
      request.open(method!, address)
      new Headers(headers).forEach((value, name) => request.setRequestHeader(name, value))
      request.send(body as XMLHttpRequestBodyInit)
    })
  async function sendInTurn() {
    try {
      return await send(true)
    } catch (error) {
      // A file that hasn't gone out whole waits until there is a line, and gives up its turn.
      const mayWait = action.onSent && signal && !signal.aborted && !isOut
      if (mayWait && !(isBarred && navigator.onLine)) return undefined
      // A browser asks another host first whether it may be watched. One that knows no such question takes the file all the same.
      if (!isBarred) throw error
      return send(false)
    }
  }
  async function attempt(): ReturnType<typeof send> {
    const answer = await inTurn(sendInTurn)
    if (answer) return answer
    if (await lineIsBack()) return attempt()
    throw new Error('no answer')
  }
  return attempt().finally(() => action.onSent || runAs(action, hideLoading))
}

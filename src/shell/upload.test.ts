/*
 * Puts subclasses of FileRequest in place of XMLHttpRequest and sends forms through direct.UPLOAD,
 * where transfer hands any FormData to the uploader instead of fetch. Each subclass plays one kind
 * of trouble: a request that never ends, one that fails while its progress is watched, and one
 * that is cut off midway.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { FileRequest } from '../../tests/fileRequest'
import { openApp } from '../../tests/openApp'
import { runAs } from './action'
import { direct, Failure } from './request'

test('a file takes as long as it moves, and is given up after a minute in which nothing goes out', async () => {
  const app = await openApp()
  const requests: FileRequest[] = []
  class SlowRequest extends FileRequest {
    async send() {
      requests.push(this)
    }
  }
  vi.stubGlobal('XMLHttpRequest', SlowRequest)
  // Only the interval timers are faked, so setTimeout and promises go on by themselves.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())

  const answered = vi.fn()
  const reply = direct.UPLOAD('https://files.example/', new FormData()).then((answer) => (answered(), answer))
  // transfer loads the uploader asynchronously, so requests[0] exists only after this.
  await app.settle()
  // Four steps of 59 seconds make 236, far beyond the 60 that askOutside allows, but each ends in
  // progress, so there is no answer yet. 4 of 8 gives the 50%.
  for (const loaded of [1, 2, 3, 4]) {
    vi.advanceTimersByTime(59_000)
    requests[0]!.upload.onprogress!({ loaded, total: 8 })
  }
  await app.settle()
  expect([app.toast(), answered.mock.calls.length]).toEqual(['上传中 50%', 0])
  // 62 seconds without progress exceed the limit, and the upload ends in a Failure.
  vi.advanceTimersByTime(62_000)
  expect(await reply).toBeInstanceOf(Failure)
  await app.settle()
  expect(app.toast()).toBe('')
})

test('a service that a browser may not watch gets the file all the same, once', async () => {
  const app = await openApp()
  const sent: FormData[] = []
  class BarredRequest extends FileRequest {
    async send(body: FormData) {
      // With a progress listener the request ends with status 0; without one it succeeds. Only the
      // latter is counted, so a length of 1 means that the file arrived once.
      if (!this.upload.onprogress) sent.push(body)
      Object.assign(this, { status: this.upload.onprogress ? 0 : 200, responseText: '{"code":201}' })
      this.onloadend?.()
    }
  }
  vi.stubGlobal('XMLHttpRequest', BarredRequest)
  expect(await direct.UPLOAD('https://files.example/', new FormData())).toEqual({ code: 201 })
  await app.settle()
  expect([sent.length, app.toast()]).toEqual([1, ''])
})

test('files wait for the line that has gone, also if the phone notices a moment later, and hold up no others', async () => {
  await openApp()
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  onTestFinished(() => isOnline.mockRestore())
  const sent: string[] = []
  class CutRequest extends FileRequest {
    async send(body: FormData) {
      sent.push(String(body.get('name')))
      this.upload.onprogress?.({ loaded: 4, total: 10 })
      // The first three sends break off after 4 of 10; from the fourth on they succeed.
      if (sent.length > 3) Object.assign(this, { status: 200, responseText: '{"code":201}' })
      this.onloadend?.()
    }
  }
  vi.stubGlobal('XMLHttpRequest', CutRequest)
  // What sets the uploads apart is onSent: a and b have it and wait for the line, while c has none
  // and fails at once.
  function send(name: string, onSent?: () => void) {
    const body = new FormData()
    body.append('name', name)
    return runAs({ onSent, signal: new AbortController().signal }, () => direct.UPLOAD('https://files.example/', body))
  }
  const waiting = ['a', 'b'].map((name) => send(name, () => {}))
  await vi.waitFor(() => expect(sent).toEqual(['a', 'b']))
  isOnline.mockReturnValue(false)
  expect(await send('c')).toBeInstanceOf(Failure)

  await new Promise((resolve) => setTimeout(resolve, 1100))
  isOnline.mockReturnValue(true)
  dispatchEvent(new Event('online'))
  expect(await Promise.all(waiting)).toEqual([{ code: 201 }, { code: 201 }])
  // c went out while a and b were waiting, and these two were sent again in their old order.
  expect(sent).toEqual(['a', 'b', 'c', 'a', 'b'])
})

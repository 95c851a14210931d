import { expect, onTestFinished, test, vi } from 'vitest'
import { FileRequest } from '../../tests/fileRequest'
import { openApp } from '../../tests/openApp'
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
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())

  const answered = vi.fn()
  const reply = direct.UPLOAD('https://files.example/', new FormData()).then((answer) => (answered(), answer))
  await app.settle()
  for (const loaded of [1, 2, 3, 4]) {
    vi.advanceTimersByTime(59_000)
    requests[0]!.upload.onprogress!({ loaded, total: 8 })
  }
  await app.settle()
  expect([app.toast(), answered.mock.calls.length]).toEqual(['上传中 50%', 0])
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

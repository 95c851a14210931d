/*
 * Checks the viewer inside a whole mounted app, judging it by what reaches the page, the request
 * log or `window.open`. Each test gets its own app from `openSystem`, so nothing opened or sent in
 * one case counts in the next. Browser calls that can't really run here are mocked and recorded.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openSystem } from '../../tests/openApp'
import { stack } from './pages'
import { showToast } from './toast'
import { ViewImage } from './viewer'

// A click on a link would lead this stand-in browser away, download or not.
vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})

// The suffix is compared as it stands: with `?x=1` or in capitals it matches neither list, so
// those two cases are downloaded as documents.
test.each([
  ['2023/05/a.png', 'picture http://localhost:3000/sandbox/files/2023/05/a.png'],
  ['http://x/b.jpeg', 'picture http://x/b.jpeg'],
  ['sample/yard.mp4', 'video http://localhost:3000/sandbox/files/sample/yard.mp4'],
  ['sample/yard.mp4?x=1', 'document sample/yard.mp4'],
  ['c.JPG', 'document c.JPG'],
  ['d', 'document d'],
])('%s opens as %s', async (address, opened) => {
  const app = await openSystem('zoral')
  void ViewImage(address)
  await app.settle()
  const [kind] = opened.split(' ')
  const [download] = await app.sent()
  // Only the expected kind is compared. If 'c.JPG' opened as a picture, nothing would be
  // downloaded and the text would read 'document undefined'.
  const found = {
    picture: app.top().querySelector('img')?.src,
    video: stack.at(-1)!.path === '/pages/resource/iosOpen' && app.top().querySelector('video')?.src,
    document: download?.path,
  }[kind!]
  expect(`${kind} ${found}`).toBe(opened)
  expect(app.toast()).not.toBe('加载中')
})

test('a document on another host goes to the browser with the tap itself, and a failed download is told', async () => {
  const app = await openSystem('zoral')
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  onTestFinished(() => open.mockRestore())
  void ViewImage('https://files.example/a.pdf')
  // Checked before anything is awaited: an `await` ahead of `openBrowser` in `openReport` would
  // leave this list still empty.
  expect(open.mock.calls).toEqual([['https://files.example/a.pdf', '_blank', 'noopener']])

  for (const address of ['gone.pdf', 'javascript:alert("http://x")']) {
    // Clears the last message, or the second address could pass on the toast of the first.
    showToast('')
    await ViewImage(address)
    await app.settle()
    expect(app.toast()).toBe('文件没有下载成功，请稍后重试')
  }
  expect(open).toHaveBeenCalledOnce()
})

test('a video turns the phone for the full screen, and back each time', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/iosOpen', { id: 'http://x/v.mp4' })
  const turns: string[] = []
  vi.stubGlobal('screen', { orientation: { lock: (way: string) => turns.push(way), unlock: () => turns.push('free') } })
  const video = app.top().querySelector('video')!
  for (const full of [video, null, video, null]) {
    // Set before the event, and configurable because each of the four rounds defines it anew.
    Object.defineProperty(document, 'fullscreenElement', { value: full, configurable: true })
    video.dispatchEvent(new Event('fullscreenchange'))
  }
  expect(turns).toEqual(['landscape', 'free', 'landscape', 'free'])
})

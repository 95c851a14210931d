/*
 * Holds codes in front of a made-up camera and checks what the scanner reads, what it offers when
 * its reader can't load, and that the camera doesn't stay on. One camera serves all tests, and
 * `pointAt` sets what it sees. The gallery writes the result on the page as JSON, which `answer`
 * reads back.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test } from 'vitest'
import { addCamera, type Code } from './camera'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, dialog } = stepsOn(opened)
let camera: Awaited<ReturnType<typeof addCamera>>
// Runs ahead of the first `beforeEach`, so the camera is in place before the gallery opens.
beforeAll(async () => {
  camera = await addCamera(opened.page)
})
beforeEach(() => opened.open('/gallery/gallery?name=Phone'))

async function answer() {
  // The key `isQR` is in each result, so it finds the answer whatever was read; textContent()
  // waits until it shows.
  const shown = top().getByText('isQR')
  return JSON.parse((await shown.textContent())!)
}
const barCode: Code = { format: 'Code128', content: 'KB-2612_05' }
const label = '捆包号：KB261201\n重量：9.84'
const qrCode: Code = { format: 'QRCode', content: label, lowered: 120 }

// A negative `lowered` raises a code. In the third case the QR code comes first in the result
// although it is the lower one; in the last, 480 puts it outside the finder and it must be
// missing.
test.each<[string, Code[], object[]]>([
  ['a turned Code 128', [{ ...barCode, turned: 90 }], [{ text: 'KB-2612_05', isQR: false }]],
  ['a Code 39', [{ format: 'Code39', content: 'KB-0105' }], [{ text: 'KB-0105', isQR: false }]],
  [
    'a QR code below a bar code',
    [{ ...barCode, lowered: -180 }, qrCode],
    [
      { text: label, isQR: true },
      { text: 'KB-2612_05', isQR: false },
    ],
  ],
  ['of two codes the one in the finder', [barCode, { ...qrCode, lowered: 480 }], [{ text: 'KB-2612_05', isQR: false }]],
])('%s is read, and the camera goes off', async (_, codes, read) => {
  await tap('扫码')
  // The prompt has to be up before the camera is asked whether it is on.
  await dialog().getByText('请对准').waitFor()
  expect(await camera.isOn()).toBe(true)
  await camera.pointAt(...codes)
  expect(await answer()).toEqual(read)
  expect(await camera.isOn()).toBe(false)
})

test('when the reader’s file doesn’t come the user is told; the next opening brings it, once for all', async () => {
  const { page } = opened
  let asked = 0
  let isOffline = true
  await page.route('**/*.wasm', (route) => {
    // Refused requests return before the count, so `asked` holds only those let through.
    if (isOffline) return route.abort()
    asked++
    return route.continue()
  })
  // The page is shared, so the route has to go even if the test fails midway.
  onTestFinished(() => page.unrouteAll())
  await camera.pointAt(barCode)
  await tap('扫码')
  await dialog().getByText('扫码功能没有加载').waitFor()
  expect(await camera.isOn()).toBe(false)
  await dialog().getByLabel('手动输入').fill('KB01')
  await dialog().getByText('确定').tap()
  // A code typed by hand comes back in the same form as a scanned bar code.
  expect(await answer()).toEqual([{ text: 'KB01', isQR: false }])

  isOffline = false
  // Two openings, one request: the failed load must not be remembered, but the successful one
  // must.
  for (const content of ['KB02', 'KB03']) {
    await camera.pointAt({ format: 'Code128', content })
    await tap('扫码')
    await top().getByText(content).waitFor()
  }
  expect(asked).toBe(1)
})

test('the camera goes off with the sheet, also when it is only allowed after that', async () => {
  const { page } = opened
  await tap('扫码')
  await dialog().getByText('请对准').waitFor()
  await page.goBack()
  await expect.poll(camera.isOn).toBe(false)

  const permission = await page.evaluateHandle(() => {
    // The method is called later without its object or any arguments, so it has to be one that
    // needs neither.
    const { getUserMedia } = navigator.mediaDevices
    const asked = { allow: async () => {} }
    // The promise stays open until the test calls `allow`, like a user who hasn't answered the
    // question yet.
    navigator.mediaDevices.getUserMedia = () =>
      new Promise((resolve) => (asked.allow = async () => resolve(await getUserMedia())))
    return asked
  })
  await tap('扫码')
  await dialog().getByText('正在准备').waitFor()
  await page.goBack()
  // The sheet must be gone before permission is given. The camera then starts with nothing left to
  // show it, and has to be turned off all the same.
  await dialog().waitFor({ state: 'detached' })
  await permission.evaluate((asked) => asked.allow())
  expect(await camera.isOn()).toBe(false)
})

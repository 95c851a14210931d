/*
 * Follows attachments from the phone's chooser through stamping, turning and sending to what is
 * stored. Most tests use one named slot of the gallery's upload part, two go through real forms.
 * Failures are ordered from the sandbox or made by cutting or slowing the line, always before the
 * step that is to meet them. The last test compares pictures by the colours in their corners.
 */
import type { Response } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, field, says } = stepsOn(opened)

interface Photo {
  name: string
  mimeType: string
  buffer: Buffer
}

async function openSlot(name: string) {
  const { page, address } = opened
  await page.goto('about:blank')
  // The part is named behind the #, so without the blank page in between the browser would keep
  // the running app and its earlier uploads.
  await page.goto(`${address}#/gallery/gallery?name=Uploads`)
  const slot = page.getByRole('region', { name, exact: true })
  return {
    page,
    slot,
    first: slot.getByLabel('附件1', { exact: true }),
    /** A tap that opens the phone's chooser, which is answered with one of the sandbox's samples or other photos. */
    async choose(source: '拍摄' | '从相册选择' | undefined, files: string | Photo[]) {
      // The wait begins before the tap and is awaited after it. Begun later, it could miss a
      // chooser that opens at once.
      const chooser = page.waitForEvent('filechooser')
      await slot.getByLabel('添加附件').click()
      // With no source given, the first tap has to open the chooser directly, as it does for
      // videos.
      if (source) await page.getByText(source).click()
      await (await chooser).setFiles(typeof files === 'string' ? `sandbox/samples/${files}` : files)
    },
    /** How wide the picture is that a tap on the first tile shows. */
    async widthShown() {
      await slot.getByLabel('附件1', { exact: true }).click()
      const picture = page.locator('.van-image-preview img')
      // Until the picture is loaded its natural width is 0, and decode() resolves only when it is
      // ready.
      await picture.evaluate((image: HTMLImageElement) => image.decode())
      return picture.evaluate((image: HTMLImageElement) => image.naturalWidth)
    },
  }
}

test('a picture is chosen from the album, sent, looked at and deleted', async () => {
  const { page, slot, first, choose, widthShown } = await openSlot('附件上传')
  await choose('从相册选择', 'coil.jpg')
  await page.getByText('上传附件成功').waitFor()
  expect(await widthShown()).toBe(320)
  await page.goBack()
  await page.locator('.van-image-preview').waitFor({ state: 'hidden' })

  await slot.getByLabel('删除附件1').click()
  await page.getByText('确定', { exact: true }).click()
  await page.getByText('删除附件成功').waitFor()
  expect(await first.count()).toBe(0)
})

test('a document goes to the phone, under its own name', async () => {
  const { page, slot } = await openSlot('只看')
  const download = page.waitForEvent('download')
  await slot.getByLabel('附件2', { exact: true }).click()
  expect((await download).suggestedFilename()).toBe('contract.pdf')
})

test('a photo under review is stamped, at a tenth of its size', async () => {
  await opened.page.context().grantPermissions(['geolocation'])
  await opened.page.context().setGeolocation({ latitude: 31.4, longitude: 121.4 })
  const { page, choose, widthShown } = await openSlot('现场照片')
  await choose('拍摄', 'coil.jpg')
  await page.getByText('上传附件成功').waitFor()
  // The same sample is 320 wide when it is sent from the album slot, so a tenth is 32.
  expect(await widthShown()).toBe(32)
})

test('a photo stays while there is no line, then tells the time of the shot; it also stays when the map fails', async () => {
  const { page, control, open } = opened
  const context = page.context()
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 31.4, longitude: 121.4 })
  await open('/pagesReview/review/vipDateUpload?applySaleId=41001&adminIndexId=42001&operation=1')
  await tap('现场照片上传')
  const slot = page.getByRole('region', { name: '内部办公环境', exact: true })
  // Wraps the canvas's text drawing so that the test can read the stamp, which otherwise exists
  // only as pixels. It still draws, and keeps the last text drawn. A new load of the page would
  // undo it, so it comes after open.
  await page.evaluate(() => {
    const pen = CanvasRenderingContext2D.prototype
    const write = pen.fillText
    pen.fillText = function (text, ...place) {
      document.body.dataset.stamp = text
      write.call(this, text, ...place)
    }
  })
  async function shoot() {
    const chooser = page.waitForEvent('filechooser')
    await slot.getByLabel('添加附件').tap()
    await page.getByRole('button', { name: '拍摄', exact: true }).tap()
    await (await chooser).setFiles('sandbox/samples/coil.jpg')
  }

  await context.setOffline(true)
  // Puts the line back even if the test fails while it is cut.
  onTestFinished(() => context.setOffline(false))
  await shoot()
  await slot.getByText('上传中').waitFor()
  // Noted once the photo is waiting, so the shot is no later than this. A stamp made when the line
  // returns would be at least 2.5 seconds later and fail the comparison below, even if it tells
  // whole seconds only.
  const taken = Date.now()
  await page.waitForTimeout(2500)
  expect(await slot.getByText('上传中').count()).toBe(1)
  await context.setOffline(false)
  await says('上传附件成功')
  const stampedAt = await page.evaluate(() => new Date(document.body.dataset.stamp!).getTime())
  expect(stampedAt).toBeLessThanOrEqual(taken)

  // Ordered before the second shot, whose first try then fails at the map. The retry has to bring
  // it through.
  await control('replies', { backend: 'map', path: 'ws/coord/v1/translate', status: 500 })
  await shoot()
  await slot.getByText('重试').tap()
  await expect.poll(() => slot.getByLabel(/^附件/).count()).toBe(2)
  await expect.poll(() => slot.getByText(/上传/).count()).toBe(0)
  const sent = (await control('requests')) as { path: string }[]
  // Two photos make two uploads, so neither the wait without a line nor the try that failed at the
  // map may have sent one.
  expect(sent.filter(({ path }) => path.endsWith('uploadMultipartFileList'))).toHaveLength(2)
})

test('a video of the same length and size is sent once', async () => {
  const { page, slot, choose } = await openSlot('视频上传')
  await slot.locator('video').waitFor()
  await choose(undefined, 'yard.mp4')
  await page.getByText('上传附件成功').waitFor()
  await choose(undefined, 'yard.mp4')
  await page.getByText('请勿重复添加相同附件').waitFor()
  // One video was there from the start and the first choice added another. The repeated one must
  // not make a third.
  expect(await slot.locator('video').count()).toBe(2)
})

test('on a slow line a photo whose upload breaks off is sent by another try, and then the form', async () => {
  const { page, control, open } = opened
  await open('/pages/index/userApply')
  await tap('电子章')
  await tap('电子章类型')
  await tap('公章')
  await field('用章情况说明').locator('textarea').fill('合同需要盖章，请尽快处理')
  await top().getByPlaceholder('多个订单号').fill('90318')
  const line = await page.context().newCDPSession(page)
  const kilobyte = 1000
  // At 125,000 bytes a second the 300,000 bytes below take about 2.4 seconds, long enough to see
  // the progress. The -1 leaves downloads at full speed.
  await line.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 50,
    downloadThroughput: -1,
    uploadThroughput: 125 * kilobyte,
  })
  onTestFinished(() => line.detach())

  await control('replies', { backend: 'upload', path: 'upload/uploadMultipartFileList', status: 500 })
  const chooser = page.waitForEvent('filechooser')
  await top().getByLabel('添加附件').first().tap()
  await page.getByText('从相册选择').tap()
  // The bytes are all 1, so no picture can be unpacked from them, and the upload has to cope with
  // that.
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.alloc(300 * kilobyte, 1) })
  await says('上传中 ')
  await says('操作失败!')
  await tap('提交')
  await says('有附件没有上传成功，请重试或删除')
  await top().getByText('重试').tap()
  // Matches 10% to 99%, so the retry has to show real progress and not just its start or its end.
  await expect.poll(() => top().getByText('上传中').textContent()).toMatch(/[1-9]\d%/)
  await says('上传附件成功')
  await tap('提交')
  await says('提交成功')
})

/** A photo with another colour in each corner, as it lay on the chip. */
const takePhoto = () =>
  opened.page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 240 })
    const pen = canvas.getContext('2d')!
    for (const [at, colour] of ['red', 'lime', 'blue', 'white'].entries()) {
      pen.fillStyle = colour
      // The index gives the place: 0 and 1 are the upper left and right, 2 and 3 the lower ones.
      // So red is at 0,0 and white at 160,120.
      pen.fillRect((at % 2) * 160, at > 1 ? 120 : 0, 160, 120)
    }
    return canvas.toDataURL('image/jpeg').split(',')[1]!
  })
/** Runs in the browser, and makes of it one that overlooks the note. */
function overlookNotes() {
  // Kept under another name, since the replacement below still needs the browser's own function.
  const unpack = createImageBitmap
  window.createImageBitmap = async (photo: ImageBitmapSource) => {
    const bytes = new Uint8Array(await (photo as Blob).arrayBuffer())
    // A JPEG begins with a two-byte marker, and the next segment's marker fills bytes 2 and 3.
    // There 0xe1 marks the kind of segment that carries the orientation.
    const hasNote = bytes[3] === 0xe1
    // Bytes 4 and 5 hold the segment's length, which counts themselves but not the marker before
    // them. The test's notes say 0x0022, which is 34, so the picture goes on at byte 38. Without a
    // note everything from byte 2 is kept.
    return unpack(new Blob([bytes.subarray(0, 2), bytes.subarray(hasNote ? 4 + bytes[4]! * 256 + bytes[5]! : 2)]))
  }
}
/** The colours in the corners of a picture, as the browser unpacks it. */
const cornersOf = (picture: string) =>
  opened.page.evaluate(async (address) => {
    const bitmap = await createImageBitmap(await (await fetch(address)).blob())
    const { width, height } = bitmap
    const pen = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    pen.drawImage(bitmap, 0, 0)
    // The points lie well inside the quarters at any width and height, so turned or shrunk
    // pictures can be compared too.
    const colourAt = (x: number, y: number) =>
      [...pen.getImageData(width * x, height * y, 1, 1).data].map((part) => part > 128).join()
    return [colourAt(0.2, 0.2), colourAt(0.8, 0.2), colourAt(0.2, 0.8), colourAt(0.8, 0.8)]
  }, picture)

test('a photo arrives upright, however the phone was held, from a browser that doesn’t turn it', async () => {
  const { page, address } = opened
  const { choose } = await openSlot('图片上传')
  const plain = Buffer.from(await takePhoto(), 'base64')
  const photos = [1, 2, 3, 4, 5, 6, 7, 8].map((orientation) => {
    // The orientation fills the last of four hex digits, so it has to be a single digit.
    const note = `ffe100224578696600004d4d002a0000000800010112000300000001000${orientation}000000000000`
    // The note goes right behind the two opening bytes, which is where overlookNotes looks for it.
    const buffer = Buffer.concat([plain.subarray(0, 2), Buffer.from(note, 'hex'), plain.subarray(2)])
    return { name: `${orientation}.jpg`, mimeType: 'image/jpeg', buffer }
  })
  const corners = (addresses: string[]) => Promise.all(addresses.map(cornersOf))
  const taken = photos.map(({ buffer }) => `data:image/jpeg;base64,${buffer.toString('base64')}`)
  // Taken while the browser still heeds the note, so these corners are what the app has to reach.
  // Eight different results show that all the notes are understood.
  const upright = await corners(taken)
  expect(new Set(upright.map(String)).size).toBe(8)
  await page.evaluate(overlookNotes)
  // Now all eight look alike, which proves that the browser no longer turns them and any turning
  // further on is the app's.
  expect(new Set((await corners(taken)).map(String)).size).toBe(1)

  const stored: { [name: string]: string } = {}
  async function note(response: Response) {
    if (!response.url().includes('uploadMultipartFileList')) return
    const [{ fileName, filePath }] = (await response.json()).data
    // Kept by file name, because the answers may arrive in another order than the photos were
    // chosen.
    stored[fileName] = `${address}sandbox/files/${filePath}`
  }
  page.on('response', note)
  onTestFinished(() => void page.off('response', note))
  await choose('从相册选择', photos)
  await expect.poll(() => Object.keys(stored)).toHaveLength(8)
  // Read by the browser that overlooks notes, so the corners match only if the stored pixels
  // themselves were turned.
  expect(await corners(photos.map(({ name }) => stored[name]!))).toEqual(upright)
})

import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

async function openSlot(name: string) {
  const { page, address } = opened
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery?name=Uploads`)
  const slot = page.getByRole('region', { name, exact: true })
  return {
    page,
    slot,
    first: slot.getByLabel('附件1', { exact: true }),
    /** A tap that opens the phone's chooser, which is answered with one of the sandbox's samples. */
    async choose(source: '拍摄' | '从相册选择' | undefined, file: string) {
      const chooser = page.waitForEvent('filechooser')
      await slot.getByLabel('添加附件').click()
      if (source) await page.getByText(source).click()
      await (await chooser).setFiles(`sandbox/samples/${file}`)
    },
    /** How wide the picture is that a tap on the first tile shows. */
    async widthShown() {
      await slot.getByLabel('附件1', { exact: true }).click()
      const picture = page.locator('.van-image-preview img')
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
  expect(await widthShown()).toBe(32)
})

test('a video of the same length and size is sent once', async () => {
  const { page, slot, choose } = await openSlot('视频上传')
  await slot.locator('video').waitFor()
  await choose(undefined, 'yard.mp4')
  await page.getByText('上传附件成功').waitFor()
  await choose(undefined, 'yard.mp4')
  await page.getByText('请勿重复添加相同附件').waitFor()
  expect(await slot.locator('video').count()).toBe(2)
})

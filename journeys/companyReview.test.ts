/*
 * Files photos for a company's review and watches how the upload page behaves under load. The
 * first test fills the slots, is refused for the one it left out, completes it and reads the
 * decision. The second holds back answers of the server, so that it can look at the page while it
 * waits for them.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, says, card, isOn, pile, agree, dialog, staffDecide, workForKeys } = stepsOn(opened)

const slot = (name: string) => top().getByRole('region', { name, exact: true })
const coil = readFileSync('sandbox/samples/coil.jpg')
// Of two sizes, or the second would be taken for the first.
const photos = [coil, Buffer.concat([coil, Buffer.alloc(9)])].map((buffer, at) => ({
  name: `yard${at}.jpg`,
  mimeType: 'image/jpeg',
  buffer,
}))

async function addPhotos(name: string) {
  // Listens before the taps, since the chooser may open at once.
  const chooser = opened.page.waitForEvent('filechooser')
  await slot(name).getByLabel('添加附件').tap()
  await opened.page.getByRole('button', { name: '从相册选择' }).tap()
  await (await chooser).setFiles(photos)
}

/**
 * The count comes first: before the tiles have appeared none is busy, and the second check alone
 * would pass too early.
 */
async function allStored(count: number) {
  await expect.poll(() => top().locator('.tile .delete').count()).toBe(count)
  await expect.poll(() => top().locator('.tile .busy').count()).toBe(0)
}

/** Holds back the requests of a path until the function that it gives is called. */
async function hold(path: string) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  // All requests of the path wait for the same promise, so one release lets them all go.
  await opened.page.route(`**/${path}*`, (route) => released.then(() => route.continue()))
  return async () => {
    release()
    // Waits for the held requests to be passed on. It takes away all routes of the page, so two
    // holds at a time would end together.
    await opened.page.unrouteAll({ behavior: 'wait' })
  }
}

test('a merchant files the photos of a waiting VIP review and reads the decision', async () => {
  const company = card('上海稷川供应链管理有限公司')
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pages/resource/resource')
  await tap('VIP客户评审')
  await press('资料上传', company)
  await tap('现场照片上传')

  // Eight slots with two photos each make 16. 车间 is left out, so that the first submit is refused.
  const office = ['办公楼外观', '内部办公环境', '办公人员/食堂就餐人员']
  for (const name of [...office, '厂区', '机器设备', '原料', '成品', '公司抬头照片']) await addPhotos(name)
  await allStored(16)

  // From the other tab, the refusal leads to the slot that was left out.
  await tap('基本资料')
  await press('提交')
  await says('车间照片不少于2张!')
  // Between these heights the slot is in view; without a box `y` is undefined, and the check goes
  // on trying.
  await expect.poll(async () => (await slot('车间').boundingBox())?.y).toSatisfy((y: number) => y > 85 && y < 550)
  await addPhotos('车间')
  await allStored(18)

  await top().getByLabel('情况说明').fill('厂区生产正常，人员在岗')
  await press('提交')
  await agree('您确定要提交吗？')
  await says('资料已提交')
  await isOn('reviewList')
  // The upload page has gone from the pile, and the list is there once, right above the page it
  // was opened from.
  expect((await pile()).slice(-2)).toEqual(['resource', 'reviewList'])
  await company.getByText('第1节点').waitFor()

  await staffDecide()
  await company.getByText('审批结束').waitFor()
  await press('评审意见', company)
  await dialog().getByText('审批日期').waitFor()
})

test('a re-review with 60 pictures draws at once, loads what comes into view and keeps up with typing', async () => {
  const answerSlots = await hold('upload/reload')
  await opened.open('/pagesReview/review/vipDateUpload?applySaleId=41003&adminIndexId=42003&operation=3')
  await slot('办公楼外观').getByText('加载中').waitFor()
  await answerSlots()

  const pictures = top().locator('.tile img')
  // An image that loads lazily has no `currentSrc` until the browser asks for it.
  const isAskedFor = (image: HTMLImageElement) => image.currentSrc !== '' && image.naturalWidth > 0
  await expect.poll(() => pictures.count()).toBeGreaterThan(60)
  await expect.poll(() => pictures.first().evaluate(isAskedFor)).toBe(true)
  const last = slot('公司抬头照片').locator('img').last()
  expect(await last.evaluate(isAskedFor)).toBe(false)
  await last.scrollIntoViewIfNeeded()
  await expect.poll(() => last.evaluate(isAskedFor)).toBe(true)

  // Held back so that the uploads are still running while the typing is measured.
  const finishUploads = await hold('upload/uploadMultipartFileList')
  await addPhotos('公司抬头照片')
  await slot('公司抬头照片').locator('.busy').first().waitFor()
  expect(await workForKeys(top().getByLabel('情况说明'), 'all in order')).toBeLessThan(100)
  await finishUploads()
  await says('上传附件成功')
})

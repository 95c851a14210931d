/*
 * Plays a plant's work through the app's own screens: one test takes a bundle from the stock list
 * to an agreed pick-up, the other measures ticks and typing in long lists. Both work in the one
 * browser held by `opened`, and `control` sets how the back-end answers before a screen asks. The
 * steps wait for a text or an element to come up, so their order matters and a screen that fails
 * to come ends the test there.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { signIn, top, workFor, workForKeys } = stepsOn(opened)
/**
 * Exact, since a short label such as 提交 is also part of longer texts such as 提货申请已提交成功.
 */
const shown = (text: string) => top().getByText(text, { exact: true })
const answer = (text: string) =>
  opened.page.getByRole('dialog').getByRole('button', { name: text, exact: true }).click()

async function addPhoto(file: string) {
  const { page } = opened
  // Not awaited yet: the wait has to be in place before the click that brings the chooser, or the
  // event could pass unseen.
  const chooser = page.waitForEvent('filechooser')
  await top().getByLabel('添加附件').first().click()
  await page.getByRole('button', { name: '拍摄' }).click()
  // Set up before the file is handed over for the same reason. Awaiting it last means that a
  // second call starts only after the first upload was answered.
  const stored = page.waitForResponse(/uploadMultipartFileList/)
  await (await chooser).setFiles(`sandbox/samples/${file}`)
  await stored
}

test('a plant applies for part of a bundle, agrees to the bill after its review and finds it under 提货中', async () => {
  const { page, control } = opened
  // Staff decisions are held back until the request has gone in; `now` below lets them come before
  // the to-do list is opened.
  await control('staff', { decide: 'never' })
  await signIn()
  await shown('hi,陈立群').waitFor()
  await shown('Tevrin加工').click()

  await shown('查库存').click()
  await top().locator('.bundle', { hasText: 'P26C01501' }).getByText('仓储中').waitFor()
  await page.goBack()

  await shown('申请提货').click()
  await top().getByLabel('提货仓库 请选择').click()
  await answer('宝山钢材仓储园')
  await shown('现结').click()
  await shown('请选择 >').click()
  await shown('P26C01501').click()
  await shown('插入').click()
  await page.getByText('插入成功！').waitFor()
  await page.goBack()

  await top().getByLabel('提货车号').fill('沪A8')
  await shown('沪A88888').click()
  await top().getByLabel('预提数量').fill('1')
  await addPhoto('coil.jpg')
  await addPhoto('coil.jpg')
  // The two photos are counted first, because a count of zero busy tiles would also hold before a
  // tile is drawn.
  await expect.poll(() => top().getByLabel('删除附件1').count()).toBe(2)
  await expect.poll(() => top().locator('.tile .busy').count()).toBe(0)
  // The test never types a weight: 2.500 has to follow from the quantity of 1.
  expect(await top().getByLabel('预提重量').inputValue()).toBe('2.500')

  // The tap that ends the typing doesn't send the whole bundle in place of a slip.
  await top().getByLabel('预提数量').fill('11')
  // The field still has the focus from fill(), so this tap is the one that ends the typing. With
  // 11, more than the stock, a refusal has to come.
  await shown('提交').tap()
  await page.getByText('预提数量不能大于库存数量！').waitFor()
  await top().getByLabel('预提数量').fill('1')
  await shown('提交').tap()
  await answer('正确')
  await shown('提货申请已提交成功').waitFor()
  await control('staff', { decide: 'now' })
  await shown('确定').click()

  await shown('待办事项').click()
  await shown('TD10006301').click()
  await top().locator('.bundle', { hasText: 'P26C01501' }).getByText('2.500吨').waitFor()
  await top().getByText('沪A88888').first().waitFor()
  await shown('同意提货').click()
  await answer('同意整单')
  await top().getByRole('tab', { name: '提货中' }).click()
  // The click alone doesn't prove the change of tab, so the selected state is awaited before the
  // bill is looked for.
  await top().getByRole('tab', { name: '提货中', selected: true }).waitFor()
  await top().getByText('TD10006301').waitFor()
})

test('a slow phone keeps up with ticks among 300 bundles, and with typing among 30 lines and 5 vehicles', async () => {
  const { page, control, open } = opened
  const bundle = (id: number) => ({ id, stockID: id, depotID: 21, bagCode: `K${id}`, quantity: 200, weight: 3.14 })
  // Ids run from 1 to 300 over ten groups: group 9 at place 29 gives 9 * 30 + 29 + 1 = 300, the
  // K300 awaited below.
  const list = Array.from({ length: 10 }, (_, group) => ({
    steName: '冷轧板',
    data: Array.from({ length: 30 }, (_, at) => bundle(group * 30 + at + 1)),
  }))
  const steer = (path: string, body: object) => control('replies', { backend: 'proc', path, body })
  await steer('api/stock/searchAllStockListForOutBatch', { code: 200, data: { list, totalPage: 1 } })
  await steer('api/wareHouseOut/searchAllStockListByStockIDForDelivery', { code: 204 })

  await open('/procPages/output/output')
  await top().getByLabel('提货仓库 请选择').click()
  await answer('宝山钢材仓储园')
  await shown('请选择 >').click()
  await shown('K300').waitFor()
  // The handles are fetched beforehand so that looking up the rows isn't measured with the ticks.
  // These 30 become the 30 lines counted further down.
  const rows = (await top().locator('.bundle').elementHandles()).slice(0, 30)
  const tick = await workFor(rows.map((row) => () => row.dispatchEvent('click')))
  await shown('插入').click()
  await page.getByText('插入成功！').waitFor()
  await page.goBack()

  // Starts at 2, as the form already has its first vehicle.
  for (let count = 2; count <= 5; count++) {
    await shown('添加车辆').click()
    await shown(`提货车辆 ${count}`).waitFor()
  }
  expect(await top().getByLabel('预提数量').count()).toBe(30)
  const times = [tick]
  for (const label of ['预提重量', '身份证号', '联系人']) {
    times.push(await workForKeys(top().getByLabel(label).last(), '1.2345'))
  }
  // The slowest of the four figures decides, so one slow field can't hide behind quick ones.
  expect(Math.max(...times)).toBeLessThan(100)
})

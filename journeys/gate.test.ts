/*
 * Checks a depot's address on its way to a map, and the photos a driver takes of plate and cargo.
 * The second test opens no route of its own: it stores a token and reloads, so it goes on from the
 * page it finds.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

test('a depot’s address reaches the map whole, and the way there', async () => {
  const { page, open, control } = opened
  // The reply has to be set before the page opens and asks for it. An & or # in the address would
  // cut a link short unless encoded.
  await control('replies', {
    backend: 'dispatch',
    path: 'wechat/index/noLoginSearchWareHouseOutMainDetailByID',
    body: {
      data: {
        wareHouseOutMain: { depot: '宝山钢材仓储园', billNo: 'TD1', realWeight: 1 },
        wareHouseOutLineList: [],
        wareHouseOutMainCars: [],
        depot: { province: '江苏省', city: '苏州市', area: '昆山市', addr: '1&2路#3' },
      },
    },
  })
  await open('/pages/home/outProcConfirm?id=1&transCarNo=沪A88888')
  await page.getByText('1&2路#3').click()
  await page.getByRole('heading', { name: '宝山钢材仓储园' }).waitFor()
  const map = page.frameLocator('iframe')
  await map.getByText('江苏省苏州市1&2路#3').waitFor()
  // Encoded, & becomes %26 and # becomes %23, so both stay inside the `wd` part.
  expect(await map.getByText('查看路线').getAttribute('href')).toContain(
    `wd=${encodeURIComponent('江苏省苏州市1&2路#3')}/?third_party=uri_api`,
  )
})

test('a driver photographs the plate, and the camera for the cargo opens from the dialog', async () => {
  const { page } = opened
  await page.evaluate(() => localStorage.setItem('token', '"T"'))
  await page.reload()
  async function photograph(button: string, name: string) {
    const camera = page.waitForEvent('filechooser')
    await page.getByText(button, { exact: true }).click()
    await (await camera).setFiles({ name, mimeType: 'image/png', buffer: Buffer.from('photo') })
  }
  await photograph('车牌号拍照上传', '苏E12345.png')
  await page.getByText('确认', { exact: true }).click()
  await page.getByText('车牌号识别上传成功，请上传货物信息').waitFor()
  // The dialog's own button has to open the chooser, as a browser allows one only upon a user's
  // action.
  await photograph('确定', 'cargo.png')
  await page.getByText('货物信息上传成功！').waitFor()
})

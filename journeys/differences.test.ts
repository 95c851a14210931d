/*
 * Sends a price difference for 50 lines, adjusted together and then one by itself, and reads from
 * the sandbox's recorded requests what really went out. Typing is measured both in the batch
 * dialog and in a single line.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, dialog, isOn, addPhoto, workForKeys } = stepsOn(opened)
const applications = async () =>
  ((await opened.control('requests')) as { path: string; query: { [key: string]: string } }[]).filter(({ path }) =>
    path.endsWith('addPurDif'),
  )

test('a purchase difference of 50 lines takes typing on a slow phone, and goes out whole', async () => {
  const { page, open } = opened
  await open('/pagesOrder/bal/purDif?id=9016152&orderID=90161')
  await top().getByRole('switch').tap()
  await tap('全选')
  await press('批量调整')
  expect(await workForKeys(dialog().getByLabel('单价'), '12.25')).toBeLessThan(100)
  await page.getByLabel('关闭').tap()

  const last = top().locator('.card', { hasText: '实提重量' }).nth(49)
  await press('调整', last)
  expect(await workForKeys(last.getByLabel('补差单价'), '1234567.25')).toBeLessThan(50)
  await last.getByLabel('补差单价').fill('')
  // The sign is set on an empty field, and the keys that follow go to whatever has the focus then,
  // so the tap must leave it in the field.
  await last.getByLabel('负数').first().tap()
  await page.keyboard.type('30')

  await top().locator('[data-part=remark] textarea').fill('表面锈蚀，双方同意调价')
  await addPhoto()
  // 提交 comes up under the second tap.
  await top().getByRole('button', { name: '确定' }).dblclick()
  await top().getByText('1,140.50元').waitFor()
  // The second tap must not have sent the application.
  expect(await applications()).toEqual([])
  await press('提交')
  await isOn('bal')

  const [{ query }] = (await applications()) as [Awaited<ReturnType<typeof applications>>[number]]
  const prices = Array.from({ length: 50 }, (_, at) => query[`applyPayLineList[${at}].balPrice`])
  // From a price of 3800, the batch adds 12.25 to 49 lines, and the last one loses 30 instead.
  expect(prices).toEqual([...Array<string>(49).fill('3812.25'), '3770'])
})

/*
 * Tests the search for freight prices between two regions, and the user type under which it runs.
 * pick works the region chooser one level at a time; the first test uses it for both ends and then
 * swaps them.
 */
import { expect, test } from 'vitest'
import { setMaxDate as inDays } from '@/common/dates'
import { useUrl } from '@/store/url'
import { openApp, type OpenedApp } from '../../../tests/openApp'

async function pick(app: OpenedApp, field: string, ...names: string[]) {
  await app.tap(field)
  for (const name of names) {
    // Shanghai is a province and a city.
    const options = [...app.top().querySelectorAll('li')].filter(({ textContent }) => textContent === name)
    options.at(-1)!.click()
    // The next level has to be rendered before its name can be looked for.
    await app.settle()
  }
}

test('freight prices are found between two regions, and hidden once a region changes', async () => {
  const app = await openApp()
  await app.tap('找物流')
  await app.tap('交换')
  expect(app.toast()).toBe('请选择地址')
  await app.tap('查询')
  expect(app.toast()).toBe('请选择起始地')
  await pick(app, '始发地', '江苏省', '苏州市', '昆山市')
  await app.tap('查询')
  expect(app.toast()).toBe('请选择目的地')
  expect(await app.sent('transSearch')).toEqual([])

  // The repeated 上海市 is sent only once, as 上海市宝山区, while 江苏省苏州市昆山市 keeps all three names.
  await pick(app, '目的地', '上海市', '上海市', '宝山区')
  await app.tap('配车')
  await app.tap('查询')
  expect(app.text()).toContain('暂无数据')
  // Swapping drops the shown result, since it belonged to the other direction. The second search
  // then runs from Shanghai to Kunshan and finds a price.
  await app.tap('交换')
  expect(app.text()).not.toContain('暂无数据')
  await app.tap('查询')
  expect(app.text()).toMatch(new RegExp(`上海市宝山区 → 江苏省苏州市昆山市.*${inDays(-2)} \\| 配车.*￥95.00 元/每吨`))
  expect((await app.sent('transSearch')).at(-1)).toMatchObject({
    backend: 'logistic',
    body: { transTypeName: '配车', startAddr: '上海市宝山区', endPlace: '江苏省苏州市昆山市' },
  })
})

// Without isLogistic the page works as transPrice and shows the entry for carriers; with 1 it
// works as logistic and hides it.
test.each([
  [undefined, 'transPrice', true],
  [1, 'logistic', false],
] as const)('with isLogistic %s the search keeps the user type %s', async (isLogistic, userType, guided) => {
  const app = await openApp()
  useUrl().updateUserType({ userType })
  await app.open('/pages/home/searchPrice', { isLogistic })
  expect(app.text().includes('承运商登录入口')).toBe(guided)
  expect(app.text()).toMatch(/整车、包车、配车运价查询.*运输方式/)
  expect(app.text()).not.toContain('钢材贸易')
  await app.open('/pages/login/login')
  // Another page changes the shared user type in the meantime, so returning to the search has to
  // set it back.
  useUrl().updateUserType({ userType: 'proc' })
  await app.tap('返回')
  expect(useUrl().userType).toBe(userType)
})

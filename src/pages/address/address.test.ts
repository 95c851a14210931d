/*
 * Runs the address screen inside the opened app and checks what the user reads, what is sent and
 * what the screen hands back. Each test opens the screen through openAddresses, then taps and
 * types by visible label. A failure set with fails holds for one request, so repeating the same
 * tap shows the recovery.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../../tests/openApp'

/**
 * The default company applies only when the argument is left out; passing {} opens the screen with
 * no company at all.
 */
async function openAddresses(params: { custMapID?: number; addressID?: string } = { custMapID: 5001 }) {
  const app = await openSystem('zoral')
  // The answer is passed on inside an object, so that awaiting openAddresses doesn't also wait for
  // it.
  const { answer } = await app.open('/pages/address/address', params)
  const fails = (path: string, body = {}) => app.steer({ backend: 'zoral', path, body })
  return { ...app, answer, fails }
}

test('an address is added with the first region, and chosen', async () => {
  const app = await openAddresses({ custMapID: 5010 })
  expect(app.text()).toContain('暂无信息')
  await app.tap('新增地址')
  await app.type('收货人', '白露')
  // Unescaped, the & and # would cut the query short.
  await app.type('详细地址', '1&2号#3门')
  await app.fails('address/saveAddress', { code: 0 })
  await app.tap('保存')
  expect([app.toast(), app.field('详细地址').value]).toEqual(['提交失败', '1&2号#3门'])
  await Promise.all([app.tap('保存'), app.tap('保存')])
  expect(app.toast()).toBe('保存成功')
  // Skips the refused request; the double tap must add just one more.
  const [, { query } = {}, ...more] = await app.sent('saveAddress')
  expect(more).toEqual([])
  expect(query).toEqual({
    'custMapAddress.custMapID': '5010',
    'custMapAddress.contactUser': '白露',
    'custMapAddress.telNum': '',
    'custMapAddress.faxNo': '',
    'custMapAddress.provinceName': '北京市',
    'custMapAddress.cityName': '北京市',
    'custMapAddress.areaName': '东城区',
    'custMapAddress.corpAddress': '1&2号#3门',
  })
  await app.tap('选择')
  expect(await app.answer).toMatchObject({ contactUser: '白露', custMapID: '5010' })
})

test('a changed address keeps its region and its mark', async () => {
  const app = await openAddresses()
  await app.tap('修改')
  await app.type('收货人', '顾晚')
  await app.tap('保存')
  expect(app.text()).toMatch(/选择顾晚.*江苏省 无锡市 惠山区 .*已设为默认/)
})

test('the default moves and an address goes only when the back-end agrees', async () => {
  const app = await openAddresses({ custMapID: 5001, addressID: '7001' })
  expect(app.text().match(/选择/g)).toHaveLength(1)
  // Matches only while the default mark stands between 顾明远 and 仓库值班室.
  const first = /顾明远.*已设为默认.*仓库值班室/
  await app.fails('address/saveAddress', { code: 0 })
  await app.tap('设为默认')
  expect([app.toast(), first.test(app.text())]).toEqual(['设置失败', true])
  await app.tap('设为默认')
  expect([app.toast(), first.test(app.text())]).toEqual(['设置成功', false])

  // Code 1 alone isn't success here, as message 0 still means a refusal.
  await app.fails('address/toDeleteAddress', { code: 1, message: 0 })
  await app.tap('删除')
  expect([app.toast(), app.text().includes('顾明远')]).toEqual(['删除失败', true])
  await app.tap('删除')
  expect([app.toast(), app.text().includes('顾明远')]).toEqual(['删除成功', false])
})

test('nothing is saved for no company', async () => {
  const app = await openAddresses({})
  await app.tap('新增地址')
  await app.tap('保存')
  expect(app.toast()).toBe('单位信息异常')
  expect(await app.sent('saveAddress')).toEqual([])
})

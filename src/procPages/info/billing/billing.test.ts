/*
 * Drives the form for invoice titles: what typing keeps, what looked-up answers may fill in, and
 * what the business register refuses. isFormal decides whether the register takes part, so
 * openForm sets it before the page opens. Held answers show that late replies respect newer input,
 * and the bodies sent show what was really saved.
 */
import { expect, test } from 'vitest'
import { useUrl } from '@/store/url'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'

await loadScreens('/procPages/info/billing/index', '/procPages/info/billing/add')

const known = '苏州恒岳机械制造有限公司'
async function openForm(isFormal = 0) {
  const app = await openSystem('proc')
  useUrl().isFormal = isFormal
  await app.open('/procPages/info/billing/index')
  await app.tap('新增发票信息')
  return app
}
/**
 * The tax number has a dash, a blank and small letters on purpose. Typing drops the first two and
 * raises the letters, which leaves exactly 18 signs.
 */
async function fill(app: OpenedApp, name: string) {
  const texts = {
    单位名称: name,
    公司税号: '9132-0500 ma1abcde12',
    开户银行: '中国银行',
    银行账号: '123456789',
    联系电话: '0512-57001234',
    注册地址: '前进路1号',
  }
  for (const [label, text] of Object.entries(texts)) await app.type(label, text)
}
const inserted = async (app: OpenedApp) => (await app.sent('insertVoiceInfo')).map(({ body }) => body)

test('a valid phone does not let a wrong tax number pass', async () => {
  const app = await openForm()
  await app.tap('提交发票信息')
  expect(app.toast()).toBe('单位名称必填')
  await fill(app, '昆山新开五金厂')
  await app.type('公司税号', '9132')
  // Thirteen digits that begin with 1 are cut to eleven, 13900000031, so this field has no
  // complaint while the tax number of four signs keeps its own.
  await app.type('联系电话', '1390000003199')
  await app.tap('提交发票信息')
  expect(app.toast()).toContain('公司税号只能输入18位')

  await app.type('公司税号', '91320500ma1abcde12')
  await app.tap('提交发票信息')
  expect(await inserted(app)).toMatchObject([
    { id: '', taxNo: '91320500MA1ABCDE12', tel: '13900000031', accountNo: '123456789', tokenID: '', custMapID: 8801 },
  ])
  expect(await app.sent('searchCorpInfo')).toEqual([])
  expect(app.text()).toContain('昆山新开五金厂')
})

test('a known name fills the form, but not over what was typed since, and it stays a new title', async () => {
  const app = await openForm()
  const release = app.hold('searchCorpInfoById')
  await app.type('单位名称', known)
  // Typed after the question about the name was asked, so the answer may fill the other fields but
  // not this one.
  await app.type('注册地址', '自己填的地址')
  await release()
  app.field('单位名称').dispatchEvent(new Event('blur'))
  await app.settle()
  await app.tap('提交发票信息')
  expect(await inserted(app)).toMatchObject([{ id: '', corpName: known, addr: '自己填的地址' }])
  expect(await app.sent('updateVoiceInfo')).toEqual([])
})

test('the answer about a name that is gone fills nothing', async () => {
  const app = await openForm()
  const release = app.hold('searchCorpInfoById')
  await app.type('单位名称', known)
  // The second name makes the held answer outdated, so neither the old name nor its tax number may
  // appear.
  await app.type('单位名称', '别的公司')
  await release()
  expect([app.field('单位名称').value, app.field('公司税号').value]).toEqual(['别的公司', ''])
})

test('in production the tax number is the one of the register', async () => {
  const app = await openForm(1)
  await fill(app, '江苏澜沣供应链管理有限公司')
  // This answer cannot be read as a register entry. The first attempt therefore ends in a toast,
  // and only the second one is saved.
  await app.steer({ backend: 'proc', path: 'myTEV/voiceInfo/searchCorpInfo', body: { code: 200, data: '<html>' } })
  await app.tap('提交发票信息')
  expect(app.toast()).toBe('操作失败!')
  await app.tap('提交发票信息')
  // The tax number typed by fill gives way to the register's, while the address stays as typed.
  expect(await inserted(app)).toMatchObject([{ taxNo: '91320500MA1TEVRIN8', addr: '前进路1号' }])
})

test('the register is not asked about a tax number without a name', async () => {
  const app = await openForm(1)
  // The number is complete, which would set off a question to the register, but that stops at the
  // empty name.
  await app.type('公司税号', '91320500MA1TEVRIN8')
  expect(await app.sent('voiceInfo/searchCorpInfo')).toEqual([])
})

test.each([
  ['昆山澜沣钢材贸易有限公司', '你的公司经营状态:注销不能提交。'],
  ['昆山新开五金厂', '你的公司名称尚未在工商局注册，不能提交。'],
])('in production %s is refused', async (name, message) => {
  const app = await openForm(1)
  await fill(app, name)
  await app.tap('提交发票信息')
  expect(app.toast()).toBe(message)
  expect(await inserted(app)).toEqual([])
})

test('an edited title keeps its id, and as the new default it leads the list', async () => {
  const app = await openSystem('proc')
  await app.open('/procPages/info/billing/index')
  await app.tap('修改', 1)
  await app.type('银行账号', '123456789')
  await app.tap('设置为默认')
  await app.tap('提交发票信息')
  const [update] = await app.sent('updateVoiceInfo')
  // The id of the stored title makes this an update, where a new title is sent with an empty id.
  expect(update!.body).toMatchObject({ id: 9712, accountNo: '123456789', isfirstCorp: 1 })
  expect(app.top().querySelector('.card')!.textContent).toContain('无锡分公司')
})

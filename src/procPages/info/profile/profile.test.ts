/*
 * Covers the password rules directly, and the screens for basic data, password and SMS notices
 * through an opened app. Steered answers stand for one refusal each, after which the same tap is
 * tried again to show that the form still works. Held answers show what happens to input made
 * before a load or a save has finished.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem } from '../../../../tests/openApp'
import { passwordProblem } from './rules'

await loadScreens(
  '/procPages/index/index',
  '/procPages/info/base',
  '/procPages/info/editInfo',
  '/procPages/info/security',
  '/procPages/info/message',
)
const openPlant = () => openSystem('proc', '13800000001')

const malformed = '密码格式不正确！请重新设置密码'
// The malformed ones fail for different reasons: no letter, no digit, five signs, nineteen signs,
// a blank and an underscore. The first row shows that a trailing blank in the repetition is
// forgiven.
test.each<(string | undefined)[]>([
  ['abc123', 'abc123 ', undefined],
  ['abc123', ' ', '请将信息填写完整'],
  ['abc123', 'abc124', '两次密码不一致！'],
  ...['123456', 'abcdef', 'ab123', `${'a'.repeat(18)}1`, 'abc 123', 'abc_123'].map((text) => [text, text, malformed]),
])('the password "%s", repeated as "%s"', (password, repeated, problem) => {
  expect(passwordProblem({ code: '1', password: password!, repeated: repeated! })?.text).toBe(problem)
})

test('edited basics are checked, kept when refused, and shown once saved', async () => {
  const app = await openPlant()
  const release = app.hold('api/basic/basic')
  await app.open('/procPages/info/editInfo')
  // Typed before the data has arrived. The load must not overwrite it, as the bank name in the
  // last check proves.
  await app.type('开户银行', '昆山农商银行')
  await app.tap('确定修改')
  expect(app.toast()).toContain('尚未加载')
  await release()
  // Only nine digits once the blanks are gone. The number is checked first, so its message comes
  // before the one about the blank fax number.
  await app.type('联系手机', '138 0000 12')
  await app.type('传真号码', ' ')
  await app.tap('确定修改')
  expect(app.toast()).toBe('手机号码不正确')
  await app.type('联系手机', '139 0000 0002')
  await app.tap('确定修改')
  expect(app.toast()).toBe('请将信息填写完整')

  await app.type('传真号码', '0512-5500')
  await app.type('银行账号', 'NRA110 20234-01')
  // This status asks the user to log in again and keeps the form open, so the next tap can save
  // the same input.
  await app.steer({ backend: 'proc', path: 'api/basic/saveBasic', body: { code: 200, data: { status: 2 } } })
  await app.tap('确定修改')
  expect(app.toast()).toContain('请重新登录')
  await app.tap('确定修改')
  expect(stack.map(({ path }) => path)).not.toContain('/procPages/info/editInfo')
  expect(app.text()).toMatch(
    /开户银行昆山农商银行银行账号NRA1102 0234-01.*代理人手机13900000002固定电话--传真号码0512-5500/,
  )
})

test('a password is changed with the code, and a refusal leaves the form usable', async () => {
  const app = await openPlant()
  await app.open('/procPages/info/security')
  await app.tap('获取验证码')
  // Tapping the running countdown must not ask for a second code, hence the single request below.
  await app.tap('120秒后重发')
  expect((await app.sent('api/basic/insertApplyMoneyMSG')).map(({ query }) => query)).toEqual([
    { mobilNo: '13800000001' },
  ])
  expect(app.text()).toContain('密码必须由')
  await app.type('新密码', 'Coil2027')
  await app.type('确认密码', 'Coil2027')
  expect(app.text()).not.toContain('密码必须由')

  await app.type('验证码', '1')
  await app.tap('确定修改')
  expect(app.toast()).toBe('验证码错误')
  await app.type('验证码', '246810')
  // A refusal without a message falls back to the general text, and the input stays, so that
  // tapping again succeeds.
  await app.steer({ backend: 'proc', path: 'api/basic/savePsw', body: { code: 500 } })
  await app.tap('确定修改')
  expect(app.toast()).toBe('操作失败!')
  await app.tap('确定修改')
  expect(app.toast()).toBe('修改密码成功')
  expect(stack.at(-1)!.path).toBe('/procPages/index/index')
})

test('an SMS tick ends as it was last saved', async () => {
  const path = 'api/basic/insertOrUpdateMsg'
  const app = await openPlant()
  await app.open('/procPages/info/message')
  const ticks = () => [...app.top().querySelectorAll('[role=checkbox]')].map((box) => box.getAttribute('aria-checked'))
  expect(ticks()).toEqual(['true', 'true', 'true', 'true', 'false'])

  await app.steer({ backend: 'proc', path, body: { code: 500, message: '失败' } })
  await app.tap('入库通知')
  // The box goes back to ticked, because the refused change was never saved.
  expect([app.toast(), ticks()[0]]).toEqual(['定制失败', 'true'])

  await app.steer({ backend: 'proc', path, status: 403, body: { msg: '没有权限' } })
  await app.tap('入库通知')
  expect([app.toast(), ticks()[0]]).toEqual(['没有权限', 'true'])

  // The first of two quick taps is saved and answered late; the second is lost.
  const release = app.hold(path)
  // The box turns at once, before the held answer, so the next tap asks for the opposite.
  await app.tap('入库通知')
  await app.steer({ backend: 'proc', path, status: 500 })
  await app.tap('入库通知')
  await release()
  // The first tap was saved and the second was not, so the box must end unticked, although the
  // failure arrived before the success.
  expect(ticks()[0]).toBe('false')
  // The two refused taps and the held one all ask to switch the notice off, with 1. Only the last
  // asks to switch it on again, with 0.
  expect((await app.sent(path)).map(({ body }) => body)).toEqual(
    [1, 1, 1, 0].map((isRefuse) => ({ isRefuse, msgType: 1, webType: 1 })),
  )
})

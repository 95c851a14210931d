/*
 * Drives the sign-in page inside the opened app and judges it by its toasts, the requests that
 * went out, the page stack and what storage holds afterwards. Storage is handed to openApp before
 * the page opens, which is how a test starts with a remembered password. A successful sign-in is
 * recognised by the entry page being alone on the stack, so tests wait for that before they read
 * storage.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openApp } from '../../../tests/openApp'

const mark = settings.rememberedPasswordMark
/**
 * The state of somebody whose password is remembered: the form then sends the mark in place of a
 * password, and tokenCopy as the authorization.
 */
const known = { mobile: '13800000001', rememberPassword: true, tokenCopy: 'proc.13800000001.kept' }
const onEntryPage = () => vi.waitFor(() => expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home']))

test('the form says one after the other what is missing, and asks nobody until it is complete', async () => {
  const app = await openApp()
  await app.open('/pages/login/login')
  // Each round taps first, reads the toast for the first gap and then fills just that gap, so the
  // rows have to keep the order in which signInProblem checks.
  for (const [toast, complete] of [
    ['请输入账号!', () => app.type('手机号', ' 138 0000 0001 ')],
    ['请输入密码!', () => app.type('登录密码', 'falsch')],
    ['请先勾选页面下方的“同意并接受”《Tevrin网服务协议》和《隐私政策》', () => app.tap('同意并接受')],
  ] as const) {
    await app.tap('登录')
    expect(app.toast()).toBe(toast)
    await complete()
  }
  expect(await app.sent()).toEqual([])

  await app.tap('登录')
  expect(app.toast()).toBe('账号或密码错误!')
  await app.type('登录密码', 'Steel2024')
  await Promise.all([app.tap('登录'), app.tap('登录')])
  await onEntryPage()
  // The skipped first request is the one with the wrong password. The two simultaneous taps may
  // add a single request, so nothing is left for `others`.
  const [, request, ...others] = await app.sent('checkAppLogin')
  expect(request!.body).toEqual({ mobile: '13800000001', userPwd: 'Steel2024', rememberPassword: 0 })
  expect(others).toEqual([])
  expect(app.text()).toContain('hi,陈立群')
  // The request carries the number without its spaces, but storage keeps it as it was typed.
  expect(storage.get('mobile')).toBe(' 138 0000 0001 ')
})

test('a code comes by SMS, can be asked for again after two minutes, and leaves no password to remember', async () => {
  const app = await openApp({ rememberPassword: true })
  await app.open('/pages/login/login')
  await app.tap('短信登录')
  await app.tap('获取验证码')
  expect(app.toast()).toBe('请输入手机号')
  expect(app.text()).toContain('120秒后重发')
  // Changing the way of signing in and back must not end the countdown. The seconds are left out
  // here because they may have moved on.
  await app.tap('密码登录')
  await app.tap('短信登录')
  expect(app.text()).toContain('秒后重发')
  await app.type('手机号', '13800000003')
  await app.type('短信验证码', '246810')
  await app.tap('同意并接受')
  await app.tap('登录')
  await onEntryPage()
  // Signing in by SMS sends a fixed text as the password and no rememberPassword at all.
  expect((await app.sent('checkAppLogin'))[0]!.body).toEqual({
    mobile: '13800000003',
    checkCode: '246810',
    userPwd: '******',
  })
  expect([storage.get('rememberPassword'), storage.get('tokenCopy')]).toEqual([false, undefined])
})

test.each<[{ 手机号?: string; 登录密码?: string }, string | undefined]>([
  [{}, known.tokenCopy],
  [{ 手机号: '13800000002' }, undefined],
  [{ 登录密码: 'Steel2024' }, undefined],
])(
  'a remembered password is for its own number, and a typed one takes its place: %o sends the token %s',
  async (typed, token) => {
    const app = await openApp(known)
    await app.open('/pages/login/login')
    // Fields that aren't typed into keep what was remembered. With only another number typed, the
    // mark still goes out as the password, but without the token, which belongs to the first
    // number.
    for (const [label, text] of Object.entries(typed)) await app.type(label, text)
    await app.tap('登录')
    const [request] = await app.sent('checkAppLogin')
    expect(request).toMatchObject({
      body: { mobile: typed.手机号 ?? known.mobile, userPwd: typed.登录密码 ?? mark, rememberPassword: 1 },
    })
    expect(request!.authorization).toBe(token)
  },
)

test('a remembered password is forgotten by signing in without the tick', async () => {
  const app = await openApp(known)
  await app.open('/pages/login/login')
  await app.tap('记住密码')
  await app.tap('登录')
  await onEntryPage()
  expect([storage.get('rememberPassword'), storage.get('tokenCopy')]).toEqual([false, undefined])
})

test('what was typed is still there after a look at the policy', async () => {
  const app = await openApp(known)
  await app.open('/pages/login/login')
  await app.type('手机号', '13800000002')
  await app.type('登录密码', 'neu')
  await app.tap('《隐私政策》')
  await app.tap('返回')
  await vi.waitFor(() => expect(stack).toHaveLength(2))
  expect([app.field('手机号').value, app.field('登录密码').value]).toEqual(['13800000002', 'neu'])
})

test('an account whose roles can’t be read stays on the form, and isn’t greeted under the last one’s name', async () => {
  // Traces of an earlier account in storage, which must not be taken for those of the account that
  // signs in now.
  const last = { loginInfo: { contact: '陈立群' }, isZoral: true }
  const app = await openApp({ ...known, ...last, mobile: '13800000006', tokenCopy: 'proc.13800000006.kept' })
  await app.open('/pages/login/login')
  await app.tap('登录')
  await vi.waitFor(() => expect(app.toast()).toBe('账号权限读取失败'))
  expect(stack.at(-1)!.path).toBe('/pages/login/login')
  // The token is there because the sign-in itself succeeded; only reading the roles failed. The
  // old isZoral has to be gone all the same.
  expect([typeof storage.get('token'), storage.get('isZoral')]).toEqual(['string', undefined])
  await app.tap('返回')
  await onEntryPage()
  // Despite the stored token both entrances still lead to the form, so a token alone doesn't count
  // as being signed in.
  for (const way of ['请登录', 'Zoral商家']) {
    await app.tap(way)
    expect(stack.at(-1)!.path).toBe('/pages/login/login')
    await app.tap('返回')
    await onEntryPage()
  }
})

test.each(['checkAppLogin', 'searchPersonalMedalRole'])(
  'whoever leaves during %s isn’t signed in behind their back',
  async (path) => {
    const app = await openApp(known)
    // The answer is held back until answer() is called, which puts the step back between request
    // and reply. The two paths cover both requests of a sign-in.
    const answer = app.hold(path)
    await app.open('/pages/login/login')
    await app.tap('登录')
    await app.tap('返回')
    await answer()
    expect(storage.get('token')).toBe(undefined)
  },
)

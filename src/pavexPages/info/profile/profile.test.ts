/*
 * These tests cover what holders can change about themselves: personal data, mobile number and
 * password. The rules are called directly with tables of input, while the pages are driven through
 * open, save, pause and goBack. Completing the personal data empties isPerfectInfo and so opens
 * the wallet, and a new password ends the sign-in. Several tests hold an answer or steer a failure
 * to check what becomes of the input, the flag and the stored sign-in when the holder leaves early
 * or the outcome is unclear.
 */
import { describe, expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { inMemory, storage } from '@/shell/storage'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { newMobileProblem, passwordProblem, personalDataProblem } from './rules'

await loadScreens(
  '/pavexPages/info/index',
  '/pavexPages/info/additional',
  '/pavexPages/info/personal',
  '/pavexPages/info/RetrievePassword',
)

const [complete, referred, incomplete, incompleteReferred] = [
  '13800000001',
  '13800000002',
  '13800000003',
  '13800000012',
]
const idNumber = '31010419900101123x'
const openPaths = () => stack.map(({ path }) => path)

/**
 * The holder's own page is opened first, so that there is a page to go back to. The timers are
 * held only once both have loaded.
 */
async function open(screen: 'additional' | 'RetrievePassword', account: string) {
  const app = await openSystem('pavex', account)
  await app.open('/pavexPages/info/index')
  await app.open(`/pavexPages/info/${screen}`)
  holdTimers()
  return app
}
/**
 * Lets 2.1 seconds pass and the app settle, for what follows a toast with a delay.
 */
async function pause(app: OpenedApp) {
  await vi.advanceTimersByTimeAsync(2100)
  await app.settle()
}
async function goBack(app: OpenedApp) {
  void back()
  await app.settle()
}
async function save(app: OpenedApp, button = '提交') {
  await app.tap(button)
  await app.tap('确定')
}

describe('personal data', () => {
  // The name is judged before the number. Of the numbers, 15 digits pass and 16 do not.
  test.each([
    ['', idNumber, '请输入名称!'],
    ['林a', idNumber, '您输入的姓名中带有非法字符，请检查后重新提交！'],
    ['林芷若', '3101041990010112', '身份证号填写有误'],
    ['林芷若', '310104900101123', undefined],
  ])('the name "%s" with %s: %s', (name, number, problem) => {
    expect(personalDataProblem(name, number, {})).toBe(problem)
  })

  test('a new holder completes them, which opens the wallet and fixes the name', async () => {
    const app = await open('additional', incomplete)
    expect(app.text()).not.toContain('修改手机号')
    // Blanks and the full-width comma have to vanish from the name, and full-width characters, the
    // line break and the trailing blank from the number. The request below shows both as they
    // should arrive.
    await app.type('姓名', '林 芷，兰')
    await app.type('身份证号', '３１0104\n19900101123ｘ ')
    await app.type('推荐账号', '138 0000 0001')
    expect(app.text()).toContain('陈立群')
    await app.type('邮箱', 'lin+1@example.com')
    await save(app)
    expect((await app.sent('updateUser')).map(({ query }) => query)).toEqual([
      {
        'loginUser.userID': '603',
        cardNo: '',
        'loginUser.loginCode': incomplete,
        'loginUser.userName': '林芷兰',
        'loginUser.cardNo': idNumber,
        fromUserID: '601',
        fromUserName: '陈立群',
        'loginUser.email': 'lin+1@example.com',
      },
    ])
    // An empty flag opens the wallet; while the data are incomplete it is 1.
    expect(storage.get('isPerfectInfo')).toBe('')
    await pause(app)
    // The name can be changed only until the data are complete.
    expect(app.field('姓名')).toMatchObject({ value: '林芷兰', disabled: true })
    expect(app.text()).toContain('修改手机号')
  })

  // A locked field doesn't settle what is sent. The incomplete account sends its referrer's ID
  // along, the complete one sends none, though both fields are locked.
  test.each([
    { account: incompleteReferred, locked: true, fromUserID: '601' },
    { account: referred, locked: false, fromUserID: '' },
    { account: complete, locked: true, fromUserID: '' },
  ])('the untouched referrer of $account is sent as "$fromUserID"', async ({ account, locked, fromUserID }) => {
    const app = await open('additional', account)
    expect(app.field('推荐账号').disabled).toBe(locked)
    await app.type('身份证号', idNumber)
    await save(app)
    expect((await app.sent('updateUser'))[0]!.query).toMatchObject({ fromUserID })
  })

  test('a referrer counts only for the number that they were found by', async () => {
    const app = await open('additional', incomplete)
    await app.type('身份证号', idNumber)
    // The lookup is held while the number is replaced by another. The name shown in the end must
    // belong to the number that now stands in the field.
    const answerLate = app.hold('getUserNameByPhone')
    await app.type('推荐账号', complete)
    await app.type('推荐账号', referred)
    await answerLate()
    expect(app.text()).toContain('周志远')

    // An unknown number, an incomplete one and the holder's own are each refused at the submit.
    // The single updateUser at the end, with an empty referrer, proves that none of these three
    // attempts was sent.
    for (const [number, note] of [
      ['13900009999', '请确认您输入的推荐人账号是否正确'],
      ['1380000', '请确认您输入的推荐人账号是否正确'],
      [incomplete, '不能填写本人为推荐人,请重新输入'],
    ] as const) {
      await app.type('推荐账号', number)
      await app.tap('提交')
      expect(app.text()).toContain(note)
    }
    await app.type('推荐账号', '')
    await save(app)
    expect(await app.sent('updateUser')).toMatchObject([{ query: { fromUserID: '', fromUserName: '' } }])
  })

  // Two failures are steered: the lookup after typing uses up the first, the one at the submit the
  // second. The save then asks a third time, finds the referrer and goes through. The number stays
  // in the field all the while.
  test.each([{ status: 502 }, { body: { code: 500, msg: '系统异常' } }])(
    'a referrer who could not be looked up is not called wrong, and is asked for again: %o',
    async (trouble) => {
      const app = await open('additional', incomplete)
      await app.type('身份证号', idNumber)
      await app.steer({ backend: 'pavex', path: 'pavex/getUserNameByPhone', ...trouble, times: 2 })
      await app.type('推荐账号', complete)
      expect(app.text()).toContain('推荐人账号暂时无法核对')
      await app.tap('提交')
      expect(app.toast()).toBe('推荐人账号暂时无法核对，请稍后重新提交')
      expect(app.field('推荐账号').value).toBe(complete)
      await save(app)
      expect(await app.sent('updateUser')).toMatchObject([{ query: { fromUserID: '601', fromUserName: '陈立群' } }])
    },
  )

  test('coming back from another app refills only the untouched fields', async () => {
    const app = await open('additional', incomplete)
    await app.type('身份证号', '310104')
    await app.type('推荐账号', complete)
    const data = { loginUser: { userName: '林芷若', email: 'new@example.com' }, cardNo: idNumber }
    await app.steer({ backend: 'pavex', path: 'wechat/pavex/additional', body: { code: 200, data } })
    // Stands for the return from another app, which loads the data again. The ID number and the
    // referrer have been typed in and must survive; the e-mail is untouched and takes the new
    // value.
    document.dispatchEvent(new Event('visibilitychange'))
    await app.settle()
    const values = ['身份证号', '推荐账号', '邮箱'].map((label) => app.field(label).value)
    expect(values).toEqual(['310104', complete, 'new@example.com'])
    expect(app.text()).toContain('陈立群')
  })

  // Without a steered reply the backend itself refuses this number as bound to another account. A
  // lost answer and an error code follow. None of the three may clear the input or open the
  // wallet.
  test.each([
    [undefined, '您的身份证号码已绑定其他账号，请使用您首次绑定身份证的账号进行登陆。'],
    [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
    [{ body: { code: 500, msg: '系统维护中' } }, '系统维护中'],
  ])('a save that ends in %j says why and keeps the wallet closed', async (reply, toast) => {
    const app = await open('additional', incomplete)
    await app.type('身份证号', '310104198503120018')
    if (reply) await app.steer({ backend: 'pavex', path: 'pavex/updateUser', ...reply })
    await save(app)
    expect(app.toast()).toBe(toast)
    expect(app.field('身份证号').value).toBe('310104198503120018')
    // Made a string first, as the flag may be held as a number or as text.
    expect(String(storage.get('isPerfectInfo'))).toBe('1')
  })

  test('the wallet opens also for a holder who went back before the answer', async () => {
    const app = await open('additional', incomplete)
    await app.type('身份证号', idNumber)
    // The answer comes when the form has already closed. The flag must change all the same, or the
    // wallet would stay shut although the data are complete.
    const answer = app.hold('updateUser')
    await save(app)
    await goBack(app)
    await answer()
    expect(storage.get('isPerfectInfo')).toBe('')
  })
})

describe('mobile number', () => {
  // Both fields are checked for being empty before either is checked for its form: 139 is too
  // short, yet the missing code is named first. When both are malformed, the number is named.
  test.each([
    ['', '', '请输入手机号!'],
    ['139', '', '请输入验证码!'],
    ['139000099990', '246', '请输入正确的手机号码！'],
    ['13900009999', '24680', '验证码长度不正确!'],
  ])('"%s" with the code "%s": %s', (mobile, code, problem) => {
    expect(newMobileProblem(mobile, code)).toBe(problem)
  })

  test('it changes with the code that went to the old one, and the form below keeps its input', async () => {
    const app = await open('additional', complete)
    await app.type('邮箱', 'chen@example.com')
    await app.tap('修改手机号')
    await app.tap('获取验证码')
    await app.type('绑定手机号', referred)
    await app.type('验证码', '1111')
    await app.tap('提交')
    expect(app.toast()).toBe('验证码错误，请重新输入!')

    await app.type('验证码', '2468')
    // The code is right this time, but the check gets no answer. The number must not be changed on
    // an unchecked code, so no updateUserPhone may have gone out.
    await app.steer({ backend: 'pavex', path: 'msg/checkApplyMoneyMSG', status: 504 })
    await app.tap('提交')
    expect(app.toast()).toBe('网关超时!')
    expect(await app.sent('updateUserPhone')).toEqual([])

    await app.tap('提交')
    await pause(app)
    expect(app.field('绑定手机号').value).toBe(referred) // taken by another account

    await app.type('绑定手机号', '139 0000 9999')
    await app.tap('提交')
    expect(app.toast()).toBe('修改成功')
    // The code is checked against the old number, to which it was sent, and not against the one
    // being bound.
    expect((await app.sent('checkApplyMoneyMSG')).at(-1)!.query).toEqual({ code: '2468', MobilNo: complete })
    await pause(app)
    // The change leaves one form above the holder's page, not two, and the e-mail that was typed
    // but not saved is still in it.
    expect(openPaths().slice(-2)).toEqual(['/pavexPages/info/index', '/pavexPages/info/additional'])
    expect(app.text()).toContain('13900009999')
    expect(app.field('邮箱').value).toBe('chen@example.com')
  })
})

describe('password', () => {
  // A blank in a password is reported before anything missing, even when the old password is
  // empty. Missing entries come before lengths: abc is too short, but the empty new password is
  // named first. Only then follow the confirmation, a new password equal to the old, and the
  // mismatch.
  test.each([
    ['', 'abc def', '', '密码不能为空或空格，请您重新输入'],
    ['', '', '', '请输入旧密码!'],
    ['abc', '', '', '请输入新密码!'],
    ['abcdef', 'abcde', '', '密码必须是6-18位!'],
    ['a'.repeat(19), 'abcdef', '', '密码必须是6-18位!'],
    ['abcdef', 'abcdef', '', '请输入确认密码！'],
    ['abcdef', 'abcdef', 'abcdef', '新密码不能与旧密码一致！'],
    ['abcdef', 'abcdefg', 'abc', '两次密码不一致！'],
  ])('"%s", "%s", "%s": %s', (opsw, psw, again, problem) => {
    expect(passwordProblem({ opsw, psw, again })).toBe(problem)
  })

  // The names of what is stored, in memory and in localStorage together. Sorted, so that two lists
  // can be compared whatever the order of writing.
  const kept = () => [...inMemory.keys(), ...Object.keys(localStorage)].sort()

  async function fill(old = 'Steel2024') {
    const app = await open('RetrievePassword', complete)
    // Entries for the clean-up to tell apart: the token copy and the remembered password belong to
    // the sign-in and must go, while the consent belongs to the phone and must stay.
    storage.setAll({ tokenCopy: storage.get('token'), rememberPassword: true, 'phone.consent': 'accepted' })
    await app.type('旧密码', old)
    // The characters &, = and # have a meaning of their own in a URL. Unless they are encoded, the
    // password would arrive cut short or split into several parameters.
    await app.type('新密码', 'a&b=c#2025')
    await app.type('确认新密码', 'a&b=c#2025')
    return app
  }

  test('the hint is about the field that was left last', async () => {
    const app = await fill('abc')
    app.field('旧密码').dispatchEvent(new Event('blur'))
    await app.settle()
    expect(app.text()).toContain('旧密码为6-18位且不含空格!')
    // The old password is still too short, but the field left last is in order, so the hint goes
    // away.
    app.field('新密码').dispatchEvent(new Event('blur'))
    await app.settle()
    expect(app.text()).not.toContain('不含空格')
  })

  test('a failure and a wrong old password keep the input and the sign-in, and log no password', async () => {
    const app = await fill('Wrong2024')
    const before = kept()
    const logs = (['log', 'info', 'warn', 'debug'] as const).map((level) => vi.spyOn(console, level))
    // Only the first save gets the 500, whose outcome is unknown and has to be confirmed. The
    // second reaches the backend, which finds the old password wrong. Neither is a reason to sign
    // the holder out.
    await app.steer({ backend: 'pavex', path: 'userlogin/updateUserPassword', status: 500 })
    await save(app, '确认修改')
    expect(app.text()).toContain('密码可能已经修改')
    await app.tap('确定')
    await save(app, '确认修改')
    expect(app.toast()).toContain('密码')
    expect(app.field('新密码').value).toBe('a&b=c#2025')
    expect(kept()).toEqual(before)
    expect(logs.flatMap(({ mock }) => mock.calls).join()).not.toContain('Wrong2024')
  })

  test.each(['stays', 'leaves before the answer', 'leaves after the answer'])(
    'a change ends the sign-in of a holder who %s, and the phone keeps only their number',
    async (holder) => {
      const app = await fill()
      const answer = app.hold('updateUserPassword')
      await save(app, '确认修改')
      // The bottom page is taken before the change. Afterwards a home page stands there again, so
      // the path alone wouldn't show that the old one, with its data from the ended sign-in, was
      // closed.
      const [pageBelow] = stack
      if (holder === 'leaves before the answer') await goBack(app)
      await answer()
      expect(app.toast()).toBe('修改成功！')
      if (holder === 'leaves after the answer') await goBack(app)
      await pause(app)
      // Of the sign-in only the mobile number is left, and the token copy and the remembered
      // password are gone.
      expect(kept()).toEqual(['ENV', 'mobile', 'phone.consent', 'url'])
      expect(openPaths()).toEqual(['/pages/home/home'])
      expect(pageBelow!.closed).toBe(true)
      expect(await app.sent('updateUserPassword')).toMatchObject([
        { query: { userID: '601', opsw: 'Steel2024', psw: 'a&b=c#2025' } },
      ])
    },
  )
})

/*
 * Checks the cash-out form first as a pure rule and then in the opened app, from the typed amount
 * to the result page. A tap on 确认 sends two requests in turn, the check of the code and then the
 * cash-out itself, and many tests hold or steer one of them to see what happens in between. The
 * balance proves whether money was booked: the account used by default starts at 100,000.00, so a
 * cash-out of 500.50 leaves 99,499.50. The last group guards the card, because the request names
 * none and the money goes to the default one.
 */
import { describe, expect, it } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'
import { cashProblem } from './cashOut/rules'

await loadScreens('/pavexPages/business/cashOut', '/pavexPages/business/cashResult', '/pavexPages/info/myBankinfo')

const cashPath = 'wechat/pavex/pavexCash'
const dataPath = 'wechat/pavex/cashOut'
const checkPath = 'msg/checkApplyMoneyMSG'
const [firstCard, secondCard] = ['6225880212345678', '6222021001098765432']

async function openCashOut(account?: string) {
  const app = await openSystem('pavex', account)
  await app.open('/pavexPages/info/index')
  await app.open('/pavexPages/business/cashOut')
  return app
}
/**
 * Leaves the form one tap away from sending. Asking for a code also starts the countdown that one
 * of the tests looks for.
 */
async function filled() {
  const app = await openCashOut()
  await app.type('请输入提现金额', '500.5')
  await app.tap('获取验证码')
  await app.type('验证码：', '2468')
  return app
}
const input = (app: OpenedApp) => [app.field('请输入提现金额').value, app.field('验证码：').value]
async function goBack(app: OpenedApp) {
  await back()
  await app.settle()
}
/**
 * The event alone makes the open page load its data again; the visibility state of the document
 * isn't changed.
 */
async function comeToForeground(app: OpenedApp) {
  document.dispatchEvent(new Event('visibilitychange'))
  await app.settle()
}

describe('the checks', () => {
  const badForm = '请输入正确金额'
  const tooSmall = 'Pavex提现金额不得少于100元，请重新输入!'
  // A balance of 150 is above 100, so the minimum holds and 99.99 is refused. A balance of exactly
  // 100 isn't above it, so with count 2 even 0.05 may be drawn. Count 0 imposes the minimum
  // whatever the balance is, hence the refusal of 50 out of 80.
  type Case = [amount: string, balance: number, countFK: number, code: string, problem: string | undefined]
  it.each<Case>([
    ...['', '01', '1.234', '.5', '5.'].map((amount): Case => [amount, 150, 2, '2468', badForm]),
    ['0', 150, 2, '2468', tooSmall],
    ['99.99', 150, 2, '2468', tooSmall],
    ['100', 150, 2, '2468', undefined],
    ['150', 150, 2, '2468', undefined],
    ['150.01', 150, 2, '2468', '可提现金额不足!'],
    ['0.05', 100, 2, '2468', undefined],
    ['50', 80, 0, '2468', tooSmall],
    ['100', 150, 0, '', '请输入验证码!'],
    ['100', 150, 0, '24680', '验证码长度不正确!'],
  ])('%s of %s with count %s and code %s: %s', (amount, pavexincrbalance, countFK, code, problem) => {
    // A card is given in all these cases, so undefined means that every check was passed.
    const data = { countFK, pavexMoneyMain: { pavexincrbalance }, loginUserBankCard: { id: 1, accountNo: firstCard } }
    expect(cashProblem({ amount, code }, data)?.text).toBe(problem)
  })

  it('takes wide digits, drops pasted text whole, and draws no parts of a cent', async () => {
    const app = await openCashOut('13800000013')
    await app.type('请输入提现金额', '１２。５')
    expect(app.text()).toContain('壹拾贰元伍角')
    // The letter makes typedAmount return an empty text. Keeping the digits would have turned
    // 20000 into 24.
    await app.type('请输入提现金额', '2e4')
    expect(input(app)[0]).toBe('')
    expect(app.text()).not.toContain('壹拾贰')
    await app.tap('全部提现')
    expect(input(app)[0]).toBe('80.56')
    expect(app.text()).toContain('捌拾元伍角陆分')
  })

  it('sends neither code nor money without a card', async () => {
    const app = await openCashOut('13800000010')
    await app.tap('获取验证码')
    expect(app.toast()).toBe('请先绑定银行卡!')
    // The missing card is the last check in cashProblem, so amount and code must be valid here or
    // their messages would come first.
    await app.type('请输入提现金额', '100')
    await app.type('验证码：', '2468')
    await app.tap('确认')
    expect(app.toast()).toBe('请先绑定银行卡!')
    // A part of a path is enough for the search, so this covers the check of the code too.
    expect(await app.sent('MSG')).toEqual([])
  })

  it('tells a wrong code from a check that failed', async () => {
    const app = await filled()
    await app.steer({ backend: 'pavex', path: checkPath, status: 502 })
    await app.tap('确认')
    expect(app.toast()).toBe('网关错误!')
    // The 502 was steered for one request; this second check gets a regular answer, which finds
    // the code wrong.
    await app.type('验证码：', '1111')
    await app.tap('确认')
    expect(app.toast()).toBe('验证码错误，请重新输入!')
    expect(await app.sent(cashPath)).toEqual([])
  })
})

describe('a cash-out', () => {
  it('is sent once however often it is tapped, and its result takes the place of the form', async () => {
    const app = await filled()
    expect(app.text()).toContain('120秒后重发')
    const answers = [app.hold(checkPath), app.hold(cashPath)]
    await app.tap('确认')
    // In the first round the check is pending, in the second the cash-out. Each time another tap
    // is refused, and 全部提现 must not change the amount: the body sent still says 500.5.
    for (const answer of answers) {
      await app.tap('确认')
      expect(app.toast()).toBe('请勿重复点击!')
      await app.tap('全部提现')
      await answer()
    }
    expect((await app.sent(checkPath)).map(({ query }) => query)).toEqual([{ code: '2468', MobilNo: '13800000001' }])
    expect(await app.sent(cashPath)).toMatchObject([{ body: { cashMoney: '500.5', 'pavexMoneyMain.delUser': '1' } }])
    expect(app.text()).toContain('提现成功500.50')

    // The result replaced the form in the stack, so one step back reaches the page before the
    // form.
    await goBack(app)
    expect(stack.at(-1)!.path).toBe('/pavexPages/info/index')
    await app.open('/pavexPages/business/cashOut')
    expect(app.text()).toContain('99,499.50')
  })

  // Code and type may come as numbers or as strings. The first two refusals are found by type in
  // cashRefusals, the others bring their own message.
  it.each([
    [{ code: 200, data: { type: -3 } }, '验证码超时，请重新获取!'],
    [{ code: '200', data: { type: '-4' } }, '您有提现申请正在处理中，请耐心等待!'],
    [{ code: 500, msg: '账户已冻结' }, '账户已冻结'],
    [{ code: 401, msg: '请重新登录' }, '请重新登录'],
  ])('keeps its input when it is refused with %j', async (body, reason) => {
    const app = await filled()
    holdTimers() // an expired sign-in would lead away during a later test
    await app.steer({ backend: 'pavex', path: cashPath, body })
    await app.tap('确认')
    expect(app.toast()).toBe(reason)
    expect(input(app)).toEqual(['500.5', '2468'])
  })

  // None of these replies says whether the money was booked: a gateway timeout, a 200 without
  // data, an answer without a code, and a bare text.
  it.each([{ status: 504 }, { body: { code: 200, data: null } }, { body: { data: { type: 1 } } }, { body: 'ok' }])(
    'is neither done nor failed after %j',
    async (reply) => {
      const app = await filled()
      // With booked the cash-out takes effect although its reply is lost, which is why the balance
      // below has gone down.
      await app.steer({ backend: 'pavex', path: cashPath, booked: true, ...reply })
      await app.tap('确认')
      expect(app.text()).toContain('结果尚未确认')
      await app.tap('确定')
      // An emptied form keeps a further tap from sending the same cash-out twice.
      expect(input(app)).toEqual(['', ''])
      expect(app.text()).toContain('99,499.50')
      expect(await app.sent(cashPath)).toHaveLength(1)
    },
  )

  // The number is how many cash-outs may be sent. Leaving during the check stops before any money
  // is asked for; leaving during the cash-out can't recall it, so its outcome is told by a toast.
  it.each([
    [checkPath, undefined, 0, '已离开页面，操作没有完成'],
    [cashPath, undefined, 1, '提现成功'],
    [cashPath, 504, 1, '结果尚未确认'],
  ])('opens nothing for a user who left during %s (status %s)', async (path, status, sent, news) => {
    const app = await filled()
    if (status) await app.steer({ backend: 'pavex', path, status })
    const answer = app.hold(path)
    await app.tap('确认')
    await goBack(app)
    await answer()
    expect(app.toast()).toContain(`（500.50元）：${news}`)
    expect(stack.at(-1)!.path).toBe('/pavexPages/info/index')
    expect(await app.sent(cashPath)).toHaveLength(sent)
  })
})

describe('the receiving card', () => {
  async function expectNothingSent(app: OpenedApp) {
    // Both card numbers have at least 16 digits in a row, so no match means that neither is shown.
    expect(app.text()).not.toMatch(/\d{16}/)
    await app.tap('确认')
    expect(await app.sent(checkPath)).toEqual([])
  }

  it('is unknown after a choice until fresh data have come', async () => {
    const app = await filled()
    await app.tap(firstCard)
    // The choice itself succeeds and the reload after it fails. The old card must not reappear
    // then, as it may no longer be the default.
    await app.steer({ backend: 'pavex', path: dataPath, status: 500 })
    const answer = app.hold(dataPath)
    await app.tap(secondCard)
    await expectNothingSent(app)
    await answer()
    await expectNothingSent(app)
    await app.tap('重新加载')
    expect(app.text()).toContain(secondCard)
    expect(input(app)).toEqual(['500.5', '2468'])
  })

  it('is unknown while a choice that the user has left is still on its way', async () => {
    const app = await filled()
    await app.tap(firstCard)
    const answer = app.hold('setUserDefaultBank')
    await app.tap(secondCard)
    await goBack(app)
    // The form is back in view before the choice is answered. Either card could be the default at
    // this moment, so none is shown and 确认 sends nothing.
    await expectNothingSent(app)
    await answer()
    expect(app.text()).toContain(secondCard)
  })

  it('that came after a refusal is shown before money goes to it', async () => {
    const app = await filled()
    await app.steer({ backend: 'pavex', path: cashPath, body: { code: 500, msg: '账户已冻结' } })
    await app.tap('确认')
    const data = { pavexMoneyMain: { pavexincrbalance: 100000 }, loginUserBankCard: { accountNo: secondCard } }
    await app.steer({ backend: 'pavex', path: dataPath, body: { code: 200, data } })
    await app.tap('确认')
    // The single cash-out on record is the refused one; the second tap merely brought the new card
    // into view.
    expect([app.toast(), await app.sent(cashPath)]).toEqual(['页面信息已更新，请核对后再提交', [expect.anything()]])
    expect(app.text()).toContain(secondCard)
  })

  it('must be the one that was shown at the tap', async () => {
    const app = await filled()
    const answer = app.hold(checkPath)
    await app.tap('确认')
    // A balance of 900 still covers 500.5, so the changed card is the one reason left to stop.
    const data = { pavexMoneyMain: { pavexincrbalance: 900 }, loginUserBankCard: { accountNo: secondCard } }
    await app.steer({ backend: 'pavex', path: dataPath, body: { code: 200, data } })
    await comeToForeground(app)
    await answer()
    expect(app.toast()).toContain('银行卡信息已更新')
    expect(await app.sent(cashPath)).toEqual([])
  })
})

/*
 * Drives the withdrawal form from the account screen: the choice of card and fund, the checks
 * before sending, and what follows a refusal, a success or a lost answer. openWithdrawal does the
 * shared steps and adds helpers for confirming, for reading what was sent and for checking the
 * account screen afterwards. The expected balances all start from 58,620.50, the balance of the
 * usual test account.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem } from '../../../../../tests/openApp'

await loadScreens('/procPages/info/account/index', '/procPages/info/account/apply', '/procPages/info/bank/index')
const path = 'api/account/saveApplyBackMoney'

async function openWithdrawal(amount: string, account = '13800000001') {
  const app = await openSystem('proc', account)
  await app.open('/procPages/info/account/index')
  await app.tap('申请提现')
  await app.type('请输入提现金额', amount)
  await app.type('请输入验证码', '246810')
  // The clock is held only once the form is filled in, but still runs on by itself, so that
  // waiting for an answer does not hang.
  holdTimers({ shouldAdvanceTime: true })
  return {
    ...app,
    bodies: async () => (await app.sent(path)).map(({ body }) => body),
    // A form that passes its checks needs a second 确定 before it is sent. One that fails stops at
    // the first with a toast.
    async confirm() {
      await app.tap('确定')
      await app.tap('确定')
    },
    async expectAccount(balance: string) {
      await vi.advanceTimersByTimeAsync(200)
      await app.settle()
      expect(stack.at(-1)!.path).toBe('/procPages/info/account/index')
      await vi.waitFor(() => expect(app.text()).toContain(balance))
    },
  }
}

test('the balance goes to the last company card; a refusal keeps the form', async () => {
  const app = await openWithdrawal('')
  // Typed key by key, since the field must also keep the steps on the way: 0, 0. and 0.0 are no
  // amounts yet.
  for (const key of '0.08') await app.type('请输入提现金额', app.field('请输入提现金额').value + key)
  await app.tap('获取验证码')
  expect(app.text()).toContain('60秒后重发')
  await app.type('请输入验证码', '1')
  await app.confirm()
  expect(app.toast()).toBe('验证码错误')

  await app.type('请输入验证码', '246810')
  await app.confirm()
  await app.expectAccount('58,620.42')
  // The first body is the one refused for its code, so the second is the one that was booked:
  // 58,620.50 less 0.08 is 58,620.42.
  expect((await app.bodies())[1]).toEqual({
    applyMoney: '0.08',
    cardId: 9702,
    code: '246810',
    contactTel: '13800000001',
    custmapId: 8801,
    moneyRadio: 1,
    toCashType: 1,
  })
})

// Each row breaks one rule. 58620.51 is a single cent above the balance.
test.each([
  ['0.0', '13800000001', '请输入提现金额'],
  ['58620.51', '13800000001', '请输入账户资金不足！'],
  ['10', '13800000013', '请选择收款账户！'],
])('%s yuan for %s are not sent', async (amount, account, toast) => {
  const app = await openWithdrawal(amount, account)
  await app.tap('确定')
  expect(app.toast()).toBe(toast)
})

test('a private card moves the fund to scrap, and the amount is checked against that', async () => {
  const app = await openWithdrawal('2000')
  await app.tap('招商银行南宁分行')
  await app.tap('中国建设银行石家庄分行')
  // Tapping the balance must not undo the move to scrap: the body sent below still has toCashType
  // 3.
  await app.tap('余额：')
  await app.tap('确定')
  expect(app.toast()).toBe('请输入账户资金不足！')
  await app.type('请输入提现金额', '1480')
  await app.confirm()
  expect(await app.bodies()).toMatchObject([{ applyMoney: '1480', cardId: 9703, toCashType: 3 }])
})

test('a card whose change is answered after the user has come back is read again', async () => {
  const app = await openWithdrawal('10')
  await app.tap('招商银行南宁分行')
  await app.tap('修改', 1)
  // Held so that the user is back on the form, which shows the steered card, before the change is
  // answered. The release must then bring a fresh read with the real number.
  const release = app.hold('updateBankCardInfo')
  await app.tap('提交')
  await back()
  await app.settle()
  const data = { bankCards: [{ id: 9702, accountStyle: 0, accountNo: '11112222' }] }
  await app.steer({ backend: 'proc', path: 'api/account/applyBackMoney', body: { code: 200, data } })
  await back()
  await app.settle()
  expect(app.text()).toContain('1111 2222')
  await release()
  expect(app.text()).toContain('7719 0234 5610 801')
})

test('a card that is gone after a look at the list is not paid to', async () => {
  const app = await openWithdrawal('10')
  await app.tap('招商银行南宁分行')
  const data = { bankCards: [], corpMoney: { leftMoney: 50 } }
  await app.steer({ backend: 'proc', path: 'api/account/applyBackMoney', body: { code: 200, data } })
  await back()
  await app.settle()
  await app.tap('确定')
  expect(app.toast()).toBe('请选择收款账户！')
})

test('a lost answer is an unknown outcome, and the account shows no balance before the new one', async () => {
  const app = await openWithdrawal('620.5')
  // The withdrawal is booked although its answer is lost, so the balance drops by 620.50 to
  // 58,000.00. The single body at the end shows that nothing was sent twice.
  await app.steer({ backend: 'proc', path, status: 504, booked: true })
  const load = app.hold('myAccount')
  await app.confirm()
  expect(app.text()).toContain('结果尚未确认')
  await app.tap('确定')
  await app.expectAccount('账户余额(元)--')
  await load()
  await app.expectAccount('58,000.00')
  expect(await app.bodies()).toHaveLength(1)
})

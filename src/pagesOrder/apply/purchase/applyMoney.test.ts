/*
 * Plays the purchase payment form through whole screens and a simulated back-end: notice, warning,
 * sending, and the detours to recharge, guarantee and collection. `openForm` brings up a form with
 * a way of payment chosen, `apply` walks through its dialogs, and `saved` gives the bodies sent so
 * far. Replies are steered before the tap that needs them. Since timers are held, toasts and pages
 * go only when a test advances the clock.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { back, stack, type ParamsOf } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'

const path = '/pagesOrder/apply/applyMoney'
const save = { backend: 'zoral', path: 'pay/savePurPay' }
/**
 * Names the open pages above the bottom one, so a lone hub gives `['apply']`.
 */
const pile = () => stack.slice(1).map((page) => page.path.split('/').at(-1))

await loadScreens(
  path,
  '/pagesOrder/apply/apply',
  '/pagesOrder/payment/payment',
  '/pagesOrder/gatherList/search',
  '/pagesOrder/gatherList/gatherList',
  '/pagesGuarantee/guarantee/totalApply',
)
// Toasts stay, however slow the machine is.
beforeEach(() => holdTimers())

/** With a way of payment chosen. */
async function openForm(params: ParamsOf<typeof path> = { id: 9014152 }, account?: string) {
  const app = await openSystem('zoral', account)
  await app.open(path, params)
  await app.tap('直接付款')
  return {
    ...app,
    async apply() {
      // A sending takes three taps: the submit button, 确定 on the deduction notice and 继续申请 on the
      // warning about warehousing.
      for (const button of ['提交', '确定', '继续申请']) await app.tap(button)
    },
    saved: async () => (await app.sent('savePurPay')).map(({ body }) => body),
  }
}
/** The first that reads so is the switch's title. */
const switchWallet = (app: OpenedApp) => app.tap('使用交易保证金', 1)
async function pressBack(app: OpenedApp) {
  // The browser goes back asynchronously, so the app has to settle before anything is checked.
  history.back()
  await app.settle()
}

test('a payment goes out once, to the account shown, and the hub below comes up', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/apply/apply', { orderID: 90141 })
  await app.open(path, { id: 9014152 })
  expect(app.text()).toContain('收款账号1103020109802006014')
  // Read as 12000.509 and cut, not rounded, to the 12000.50 in the body below.
  await app.type('本次申请付款金额', '１２０００。509')
  await app.tap('合并记账')
  await switchWallet(app)
  await app.type('交易保证金金额', '100')
  await app.tap('提交')
  // The first payment takes the whole contract of 228,000 from the guarantee, although only
  // 12,000.50 is applied for. The same figure goes out as `bckced`.
  expect(app.text()).toContain('本次需要扣除担保额度为:228,000.00元')
  await app.tap('确定')
  await app.tap('继续申请')
  expect(app.toast()).toBe('申请成功')
  // Presses submit once more before the page has left. No new notice (大侠) may open, and the list
  // of one body below admits no second request.
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await app.settle()
  expect(app.text()).not.toContain('大侠')
  expect(await app.sent('savePurPay')).toMatchObject([
    {
      body: {
        'purContractMain.id': 9014152,
        'applyPayMain.payAccountNo': '1103020109802006014',
        'applyPayMain.applyMoney': '12000.50',
        'applyPayMain.isMoneyType': 1,
        'applyPayMain.isPavex': 1,
        'applyPayMain.pavexMoney': '100',
        'applyPayMain.bckced': 228000,
        'order.isTeamDividend': 0,
      },
    },
  ])

  await vi.advanceTimersByTimeAsync(2600)
  await app.settle()
  expect(pile()).toEqual(['apply'])
  expect(app.text()).toContain('付款记录（1）')
})

// A timeout and an answer without a code leave the outcome open. The others are refusals: a
// message is appended where there is one, and -3 has a text of its own.
test.each([
  [{ status: 504 }, '付款申请可能已经提交'],
  [{ body: { msg: '好' } }, '付款申请可能已经提交'],
  [{ body: { code: 500, msg: '系统异常' } }, '申请失败! 系统异常'],
  [{ body: { code: '0' } }, '申请失败!'],
  [{ body: { code: -3 } }, '您之前的付款申请正在处理中'],
])('after %j the form says %s and can be sent again', async (reply, text) => {
  const app = await openForm()
  await app.type('付款说明', '急用')
  await app.steer({ ...save, ...reply })
  await app.apply()
  expect(app.text()).toContain(text)
  expect(app.toast()).not.toBe('申请成功')
  // The notice of an unknown outcome closes with 留在此页, a refusal with 确定.
  await app.tap(text.includes('可能') ? '留在此页' : '确定')
  await app.apply()
  const [first, second] = await app.saved()
  // The steered reply has been used up by the first sending, so the second succeeds, and it must
  // carry the same body.
  expect(second).toEqual(first)
  expect(app.toast()).toBe('申请成功')
})

test('the back button on the notice and a no to the warning both end the submission', async () => {
  const app = await openForm()
  await app.tap('提交')
  // Going back closes only the notice. The form stays open and can be submitted again.
  await pressBack(app)
  expect(app.text()).toContain('收款单位')
  await app.tap('提交')
  await app.tap('确定')
  await app.tap('我再看看')
  expect(await app.saved()).toEqual([])
})

test('an advance in dollars needs no warning, and takes the foreign bank along', async () => {
  const app = await openForm({ id: 9014452 })
  // A sum of zero is shown in 元 even on a dollar contract.
  expect(app.text()).toContain('预付款金额15,200.00美元已付款金额0.00元')
  // The amount equals the advance of 15,200, so no warning follows and two taps are enough.
  await app.tap('提交')
  await app.tap('确定')
  expect(await app.saved()).toMatchObject([
    { 'applyPayMain.applyMoney': '15200', 'applyPayMain.usdSwiftCode': expect.any(String) },
  ])
})

test('a field whose label has an explanation is still named by it', async () => {
  const app = await openForm()
  await app.tap('使用电子汇票', 1)
  await switchWallet(app)
  expect(app.top().querySelector('[aria-label=本次申请付款金额说明]')).not.toBeNull()
  // The label that `aria-labelledby` points to must hold the bare name, without the text of the
  // explanation button.
  for (const label of ['联系电话', '本次申请付款金额', '交易保证金金额'])
    expect(document.getElementById(app.field(label).getAttribute('aria-labelledby')!)?.textContent).toBe(label)
})

test('a payment within the credit limit needs no consent', async () => {
  const app = await openForm({ id: 9015052 }, '13800000010')
  await app.apply()
  // The credit limit covers the whole deduction of 38,000, so the joint limit stays at 0 and
  // nothing is asked.
  expect(await app.saved()).toMatchObject([{ 'loginUserLimit.creditLimit': 38000, 'loginUserLimit.jointLimit': 0 }])
})

test('the joint limit is used only with consent', async () => {
  const app = await openForm({ id: 9015053 }, '13800000010')
  // 取消 declines the joint limit and ends the submission, which is why the list starts over with
  // 提交.
  for (const button of ['提交', '确定', '取消', '提交', '确定']) await app.tap(button)
  expect(app.text()).toContain('是否使用合作额度')
  await app.tap('确定')
  await app.tap('继续申请')
  // A deduction of 76,000 uses up the credit limit of 50,000 and takes 26,000 of the joint one.
  // Any use of the joint limit sets `isTeamDividend` to 1.
  expect(await app.saved()).toMatchObject([
    { 'loginUserLimit.creditLimit': 50000, 'loginUserLimit.jointLimit': 26000, 'order.isTeamDividend': 1 },
  ])
})

test('a deduction above the guarantee is refused after the notice', async () => {
  const app = await openForm({ id: 9015055 }, '13800000010')
  await app.tap('提交')
  await app.tap('确定')
  expect(app.text()).toContain('担保额度不足，请重新签订担保函！')
  await app.tap('确定')
  expect(await app.saved()).toEqual([])
})

test.each([
  ['-5', '使用pavex付款不得小于0'],
  ['.', '请输入合法数字金额'],
])('leaving the wallet amount at %s resets it', async (typed, toast) => {
  const app = await openForm()
  await switchWallet(app)
  await app.type('交易保证金金额', typed)
  // The check runs when the field is left, so the blur is fired by hand.
  app.field('交易保证金金额').dispatchEvent(new Event('blur'))
  await app.settle()
  expect([app.toast(), app.field('交易保证金金额').value]).toEqual([toast, '0.00'])
})

test('after a recharge nothing is sent until the new figures are there', async () => {
  const app = await openForm()
  await switchWallet(app)
  // Far more than the wallet holds, which makes the form offer the way to a recharge.
  await app.type('交易保证金金额', '99999999')
  await app.tap('提交')
  await app.tap('现在去')
  expect(pile()).toEqual(['applyMoney', 'payment'])
  // The load on coming back fails, so the form still has the figures from before the recharge.
  await app.steer({ backend: 'zoral', path: 'wechat/pay/purPay', status: 502 })
  void back()
  await app.settle()
  expect(app.field('交易保证金金额').value).toBe('99,999,999.00')

  await switchWallet(app)
  // This submission only fetches the missing figures and stops, so that they can be read before
  // anything is sent.
  await app.tap('提交')
  expect(app.toast()).toBe('付款信息已更新，请核对后再提交')
  await app.steer({ ...save, body: { code: '-1' } })
  await app.apply()
  // With the wallet switched off its amount isn't sent. The key stands in an array because its dot
  // would otherwise be read as a path.
  expect((await app.saved())[0]).not.toHaveProperty(['applyPayMain.pavexMoney'])
  await app.tap('现在去')
  expect(pile()).toEqual(['applyMoney', 'totalApply'])

  // Clears the recorded requests, so that the count below covers only the load on returning.
  await app.forget()
  await app.tap('返回')
  expect(pile()).toEqual(['applyMoney'])
  expect(await app.sent('purPay')).toHaveLength(1) // the guarantee may have grown
})

test('an order that is not collected leads through its write-off, and back to what was typed', async () => {
  const app = await openForm({ id: 9014852 })
  await app.type('本次申请付款金额', '70000')
  await app.apply()
  await app.tap('我去收款')
  expect(pile()).toEqual(['applyMoney', 'gatherList'])
  await app.tap('收款')
  await app.tap('确定')
  await app.tap('返回')
  // Coming back has loaded the form anew: the collected sum is there, and the typed 70000 has
  // survived.
  expect(app.text()).toContain('销售已收款金额80,000.00元')
  await app.apply()
  expect(app.toast()).toBe('申请成功')
  expect((await app.saved())[1]).toMatchObject({ 'applyPayMain.applyMoney': '70000' })
})

test('a load that comes between the checks and the sending stops it', async () => {
  const app = await openForm()
  await app.tap('提交')
  // Fires the page's return by hand while the notice is open, which loads the figures again under
  // a submission already checked.
  await stack.at(-1)!.fire('return')
  await app.tap('确定')
  await app.tap('继续申请')
  expect(app.toast()).toBe('付款信息已更新，请核对后再提交')
  expect(await app.saved()).toEqual([])
})

test('a linked order heads the form, and our own one is where it leads', async () => {
  // `corvuOrder` is the number shown, while `orderID` is the one used to look for the collection.
  const app = await openForm({ id: 7014301, corvuOrder: 70143, orderID: 90143 })
  expect(app.text()).toContain('订单号：70143(转)')
  await app.steer({ ...save, body: { code: -2 } })
  await app.apply()
  await app.tap('我去收款')
  expect(await app.sent('gatherList')).toMatchObject([
    { query: { 'saleBillMain.orderID': '90143', 'saleBillMain.isPass': '5' } },
  ])
})

test('what was paid for since a refusal isn’t paid for again', async () => {
  const app = await openForm()
  await app.apply()
  expect(app.toast()).toBe('申请成功')
  await vi.advanceTimersByTimeAsync(2600)
  await app.settle()

  await app.open(path, { id: 9014152 })
  await app.tap('直接付款')
  await app.type('本次申请付款金额', '228000')
  await app.apply()
  // The first payment is still pending, so the back-end refuses a second one.
  expect(app.text()).toContain('您之前的付款申请正在处理中')
  await app.tap('确定')
  // Once the pending payment is decided the figures change, though the form still holds the old
  // ones.
  await app.decide()
  await app.forget()
  // Stops at the changed figures and keeps the typed amount, so that the user can compare them.
  await app.tap('提交')
  expect([app.toast(), app.field('本次申请付款金额').value]).toEqual(['页面信息已更新，请核对后再提交', '228000'])
  // Checked against the new figures, the same 228,000 is refused before the notice opens, and
  // nothing is sent.
  await app.tap('提交')
  expect(await app.saved()).toEqual([])
  expect(app.text()).not.toContain('大侠')
})

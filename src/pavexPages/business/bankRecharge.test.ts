/*
 * Drives the bank transfer page through the opened app and checks the receiving account, the copy
 * buttons and the list of bound cards. The account comes from the settings and the cards from the
 * back-end, so a failed card request must leave the account readable. Replies are steered before
 * the step that asks for them, since a page sends its request as it opens or is returned to.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { settings } from '@/settings'
import { back, stack } from '@/shell/pages'
import { loadScreens, openSystem } from '../../../tests/openApp'

const bankRecharge = '/pavexPages/business/bankRecharge'
await loadScreens(bankRecharge, '/pavexPages/info/recharge')
const cards = { backend: 'pavex', path: 'wechat/pavex/bankRecharge' } as const
const { bank, bankShort } = settings.platformReceivingAccount

test('the choice of a way names the receiving account, and only Alipay leads on', async () => {
  const app = await openSystem('pavex')
  await app.open('/pavexPages/info/recharge')
  expect(app.text()).toContain(`网银充值${settings.platformCorpName}${bank}3100 0000 9876 5432 101`)
  await app.tap('网银充值')
  expect(stack.at(-1)!.path).toBe('/pavexPages/info/recharge')
  await app.tap('支付宝充值')
  expect(stack.at(-1)!.path).toBe('/pavexPages/business/wxrecharge')
})

test('each line of the account is copied as shown, and only a copy that worked is told', async () => {
  // Just the first write is rejected; after that the spy passes calls on to the clipboard itself,
  // so the copies in the loop succeed.
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('not allowed'))
  onTestFinished(() => write.mockRestore())
  const app = await openSystem('pavex')
  await app.open(bankRecharge)
  await app.tap('复制账号')
  expect(app.toast()).toBe('')

  // The keys complete the labels of the copy buttons, so they must match the page's wording.
  const lines = { 账号: '3100 0000 9876 5432 101', 户名: settings.platformCorpName, 开户行: bankShort }
  for (const [name, text] of Object.entries(lines)) {
    await app.tap(`复制${name}`)
    expect(app.text()).toContain(text)
    expect(write).toHaveBeenLastCalledWith(text)
    expect(app.toast()).toBe('复制成功')
  }
})

test('the cards load again on return, and stay when that fails', async () => {
  const app = await openSystem('pavex')
  await app.steer({ ...cards, body: { code: 200, data: { bankList: null } } })
  await app.open(bankRecharge)
  expect(app.text()).toContain('已绑定银行卡添加银行卡')

  // The first return replaces the empty list with two cards; the second gets a 500 and must still
  // show them. With the opening that makes three requests.
  for (const fails of [false, true]) {
    await app.tap('添加银行卡')
    expect(stack.at(-1)!.path).toBe('/pavexPages/info/addBankinfo')
    if (fails) await app.steer({ ...cards, status: 500 })
    back()
    await app.settle()
    expect(app.text()).toContain('6225880212345678开户行招商银行6222021001098765432开户行中国工商银行')
  }
  expect(await app.sent(cards.path)).toHaveLength(3)
})

test('cards that did not come can be asked for again, while the account shows all the same', async () => {
  const app = await openSystem('pavex')
  await app.steer({ ...cards, status: 500 })
  await app.open(bankRecharge)
  expect(app.text()).toContain(bankShort)
  await app.tap('重新加载')
  expect(app.text()).toContain('招商银行')
  expect(app.text()).not.toContain('重新加载')
})

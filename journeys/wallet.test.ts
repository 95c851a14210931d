/*
 * Follows money through recharging, investing, paying and cashing out, and checks after each move
 * that the balance agrees. Buttons that move money are mostly tapped twice, and the requests
 * counted at the sandbox show that one tap took effect. The helpers build on the shared steps and
 * work on the topmost visible page. A last test measures how much work a key costs in the amount
 * fields.
 */
import { expect, test } from 'vitest'
import type { Sent } from '../sandbox/app'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { signIn, top, tap, press, says, card, isOn, pile, choose, dialog, agree, workForKeys } = stepsOn(opened)
const input = (placeholder: string) => top().getByPlaceholder(placeholder, { exact: true })
const sent = async (end: string) =>
  ((await opened.control('requests')) as Sent[]).filter(({ path }) => path.endsWith(end))
/**
 * Compares against the text of the whole page, where neighbouring elements join without a space.
 * Hence patterns such as a name directly followed by its amount.
 */
const shows = (text: string | RegExp) => expect.poll(() => top().textContent(), { timeout: 10_000 }).toMatch(text)

/** A finger that bounces: the second tap lands on whatever stands there by then. */
async function tapTwice(name: string) {
  const button = top().getByRole('button', { name, exact: true })
  // A trial tap waits until the button can be tapped but doesn't tap it. The raw touches below
  // make no such check.
  await button.tap({ trial: true })
  const { x, y, width, height } = (await button.boundingBox())!
  for (let taps = 0; taps < 2; taps++) await opened.page.touchscreen.tap(x + width / 2, y + height / 2)
}

async function payAtCashier(amount: string) {
  await says(`付款 ${amount} 元`)
  await opened.page.getByText('付款成功').tap()
  await says('查询充值状态中')
  // The app is already asking for the state of the payment at this point, and this decision lets
  // it move on to the success screen.
  await opened.control('staff', { decide: 'now' })
  await isOn('paySuccess')
  await press('确定')
}

async function goBackTo(screen: string) {
  await opened.page.goBack()
  await isOn(screen)
}

/**
 * A recharge raises both figures, a cash-out lowers both, and an investment lowers the balance
 * alone. Investing 10,000 takes 102,000.10 to 92,000.10, while the total stays at 152,000.10.
 */
async function assetsAre(balance: string, total: string) {
  await isOn('businessDetails')
  await shows(`Ostrel${balance}元`)
  await shows(`总资产${total}`)
}

async function drawCash(amount: string) {
  await input('请输入提现金额').fill(amount)
  await tap('获取验证码')
  await says('已发送验证码')
  await top().getByLabel('验证码').fill('2468')
  await tapTwice('确认')
}

test('a holder recharges, invests, adds a card and draws money to it, and the balance follows', async () => {
  await signIn()
  await says('hi,陈立群')
  await press('TevrinPavex')
  await tap('资产')
  await assetsAre('100,000.00', '150,000.00')

  await press('充值')
  await input('请输入投资金额').fill('2000.10')
  await tap('我已阅读并同意')
  await tapTwice('确认')
  await payAtCashier('2000.10')
  await shows('可用余额：102,000.10元')
  // The form is still there after the payment, so the paid amount must be gone from it.
  expect(await input('请输入投资金额').inputValue()).toBe('')
  await goBackTo('businessDetails')
  await assetsAre('102,000.10', '152,000.10')

  await tap('首页')
  await press('查看', card('Velbrook业务订单'))
  await input('10000元起').fill('10000')
  await shows('预计业务分红：73.80元')
  await press('下一步')
  await top().getByLabel('选择订单 91003').tap()
  await tapTwice('立即充值')
  await agree('充值的金额为10000')
  await assetsAre('92,000.10', '152,000.10')
  await shows('业务订单明细Velbrook（91003）¥10,000.00')

  await press('提现')
  await tap('6225880212345678')
  await press('添加银行卡')
  await input('请输入开户银行').fill('建设')
  await tap('中国建设银行')
  // Typed key by key, as the field groups the digits in fours while they come in. The list of
  // cards shows the number without the spaces.
  await input('请输入银行账号').pressSequentially('6217001210024455667')
  expect(await input('请输入银行账号').inputValue()).toBe('6217 0012 1002 4455 667')
  await press('添加银行账号')
  await isOn('myBankinfo')
  await tap('6217001210024455667')
  await isOn('cashOut')
  await shows('中国建设银行6217001210024455667')

  await drawCash('500.05')
  await isOn('cashResult')
  await shows('500.05')
  // The used form has left the pile, so a step back from the result leads to the assets and not to
  // a second cash-out.
  expect(await pile()).not.toContain('cashOut')
  await goBackTo('businessDetails')
  await assetsAre('91,500.05', '151,500.05')
  // All three were confirmed by a double tap, and each may have reached the back-end once.
  for (const path of ['aliPay', 'pavex/tz', 'pavexCash']) expect(await sent(path), path).toHaveLength(1)
})

test('a cash-out whose answer is lost is neither a success nor a failure, and the balance tells', async () => {
  await opened.open('/pavexPages/business/cashOut')
  await shows('100,000.00')
  // The cash-out is booked although its answer is an error, so the balance must fall from 100,000
  // to 99,700.
  await opened.control('replies', { backend: 'pavex', path: 'wechat/pavex/pavexCash', status: 504, booked: true })
  await drawCash('300')
  await dialog().filter({ hasText: '结果尚未确认' }).getByRole('button').last().tap()
  await shows('99,700.00')
  expect(await input('请输入提现金额').inputValue()).toBe('')
  // The app must not send the request again by itself, as the first one was booked.
  expect(await sent('pavexCash')).toHaveLength(1)
})

test('a merchant recharges from a contract, comes back to its prices and submits it', async () => {
  await opened.open('/pagesOrder/sale/sale?orderID=90203')
  await top().getByLabel('销售单价').fill('6400')
  await top().getByLabel('采购单价').fill('6100')
  await choose('增值税发票约定方式', '交货后先款后票')
  await dialog().getByLabel('关闭').tap()

  await tap('提交')
  await agree('是否确认提交')
  await agree('担保')
  await opened.page.getByRole('button', { name: '立即使用' }).tap()
  await says('Pavex可用余额为100,000.00元，需使用Pavex支付106,000.00元')
  await opened.page.getByRole('button', { name: 'Pavex充值' }).tap()

  await shows('Pavex钱包余额(元)100,000.00')
  // The contract needs 106,000 and the wallet holds 100,000, so 6,000 closes the gap exactly.
  await input('请输入充值金额').fill('6000')
  await shows('陆仟元')
  await tap('我已阅读并同意')
  await tapTwice('立即充值')
  await payAtCashier('6000')
  await shows('Pavex钱包余额(元)106,000.00')
  await goBackTo('sale')

  await shows('Pavex钱包余额106,000.00元')
  // The price was typed before the way through the cashier, so the contract's page must have been
  // kept, not opened anew.
  expect(await top().getByLabel('销售单价').inputValue()).toBe('6,400.00')
  await opened.page.getByRole('button', { name: '立即使用' }).tap()
  await agree('使用Pavex支付106,000.00元')
  await says('销售合同提交成功')
  expect(await sent('aliPay')).toHaveLength(1)

  await opened.open('/pavexPages/business/businessDetails')
  // The payment empties the balance. The total goes from 150,000 up by 6,000 and down by 106,000,
  // which leaves 50,000.
  await assetsAre('0.00', '50,000.00')
})

test('a new holder is refused until the personal data are saved', async () => {
  await opened.open('/pavexPages/business/businessDetails?account=13800000003')
  await press('充值')
  await says('请先完善个人信息')
  await tap('我的')
  await tap('账号')
  await input('请输入身份证号').fill('31010419900101002X')
  await press('提交')
  await agree('确定修改')
  await top().getByText('修改手机号').waitFor()
  await goBackTo('index')
  await tap('资产')
  // The same button that was refused above now leads on to the recharge.
  await press('充值')
  await isOn('wxrecharge')
})

test.each([
  ['/pavexPages/business/pavexproduct', '10000元起'],
  ['/pavexPages/business/cashOut', '请输入提现金额'],
  ['/pagesOrder/payment/payment', '请输入充值金额'],
])('%s follows the keys of an amount on a slow phone', async (route, placeholder) => {
  await opened.open(route)
  // The figure is 4 times the middle key's share of the known work, times 5 ms. To stay below 100,
  // that key may cost less than five times the known work.
  expect(await workForKeys(input(placeholder), '98765.43')).toBeLessThan(100)
})

/*
 * Drives the receipts list and its search through the app in a sandbox, and reads the outcome from
 * the page's text, the toasts and the requests sent. openList opens the list on a sandbox order or
 * on one invented receipt, and writtenOff gives the write-offs that went out. Timers are held, so
 * a test that needs time to pass moves the clock itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Receipt } from '@/api/gatherList'
import { settings } from '@/settings'
import { back, stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, seeListEnds } from '../../../tests/openApp'
import { pageQuery } from './rules'

const path = '/pagesOrder/gatherList/gatherList'
const amount = '待核销收款金额'

await loadScreens(path, '/pagesOrder/gatherList/search', '/pages/order/order')
// Toasts stay, however slow the machine is.
beforeEach(() => holdTimers())

/** The list of one order of the sandbox, or of one made-up receipt. */
async function openList(order: number | Receipt) {
  const app = await openSystem('zoral')
  if (typeof order === 'object') {
    // The given fields come last and replace these defaults. The defaults matter to the cases:
    // with 1000 due and a contract of 2000, a test sets only the figures that tip a rule.
    const receipt = {
      orderID: 7,
      corp: '岑岱钢结构',
      corpMoney: 5000,
      conMoney: 2000,
      shouldGatherMoney: 1000,
      ...order,
    }
    const body = { code: 200, data: { pager: { list: [receipt], totalPage: 1 } } }
    // The answer has to be in place before the page opens, as opening it loads the list.
    await app.steer({ backend: 'zoral', path: 'wechat/order/gatherList', body })
  }
  await app.open(path, typeof order === 'number' ? { orderID: order } : {})
  return { ...app, writtenOff: async () => (await app.sent(/order\/addGather/)).map(({ query }) => query) }
}

// Only text made up wholly of digits is an order number, once full-width digits have become plain
// ones. A single letter turns all of it into a company name.
test.each([
  ['12345', '12345', ''],
  ['１２３', '123', ''],
  ['A123', '', 'A123'],
])('%s is searched as the order "%s" and the company "%s"', (text, orderID, corp) => {
  expect(pageQuery(1, { orderID: text })).toMatchObject({ 'saleBillMain.orderID': orderID, 'saleBillMain.corp': corp })
})

test('a search holds for every page, starts from the last one, and can be cleared', async () => {
  seeListEnds()
  const app = await openSystem('zoral')
  const asked = async () => (await app.sent('gatherList')).map(({ query }) => Object.values(query).join())
  await app.open(path)
  await app.tap('订单号、单位名称、是否超期')
  await app.type('请输入订单号', '公司')
  await app.tap('否')
  // Drops the requests made so far, so that the first two looked at below belong to the new
  // search.
  await app.forget()
  await app.tap('完成')
  // Just the list is left above the bottom page: the search page doesn't stay in the stack.
  expect(stack.slice(1)).toMatchObject([{ path }])
  // The values are joined in the order in which pageQuery builds them: order number, company,
  // isPass, page. So ',公司,0,2' is page 2 of the company 公司 with 否, whose value is 0.
  expect((await asked()).slice(0, 2)).toEqual([',公司,0,1', ',公司,0,2'])

  await app.tap('公司 · 否')
  expect(app.field('请输入订单号').value).toBe('公司')
  expect(app.top().querySelector('[aria-checked=true]')?.textContent).toBe('否')
  await app.tap('返回')
  await app.forget()
  await app.tap('清除搜索')
  expect((await asked()).slice(0, 2)).toEqual([',,,1', ',,,2'])
  await app.tap('返回')
  expect(stack).toMatchObject([{ path: '/pages/order/order' }])
})

test('a write-off is sent once, and the whole list follows with the new figures', async () => {
  seeListEnds()
  const app = await openList(90149)
  // The full-width 1, the comma and the Chinese full stop are all cleaned up, and 1000.50 is sent.
  await app.type(amount, '１,000。50')
  await app.tap('收款')
  await app.tap('确定')
  expect(app.toast()).toBe('核销成功')
  // The success is still on show and the list not yet renewed. A second tap in that time must not
  // open the question again.
  await app.tap('收款')
  expect(app.text()).not.toContain('确定核销')
  expect(await app.writtenOff()).toEqual([{ 'saleBillMain.leftMoney': '1000.50', 'applyPayMain.orderID': '90149' }])

  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  expect(app.text()).toContain('订单号、单位名称、是否超期')
  expect(app.text()).toContain('已收款金额1,000.50')
})

// The sign 万 survives the cleaning, so 3万 is refused as a whole instead of being sent as 3.
test.each(['', '0', '-5', '3万', '1.2.3', '-'])('"%s" is never sent', async (typed) => {
  const app = await openList({ leftMoney: 10 })
  await app.type(amount, typed)
  await app.tap('收款')
  expect(app.toast()).toBe('核销金额需大于0')
  expect(await app.writtenOff()).toEqual([])
})

test('a surplus and a low balance are each asked about', async () => {
  // 800 received and 300 to write off make 1100 against 1000 due, a surplus of 100.00. The balance
  // of 500 is also below the contract's 2000, which brings the second question.
  const app = await openList({ gatherMoney: 800, leftMoney: 300, corpMoney: 500 })
  await app.tap('收款')
  expect(app.text()).toContain('（核销金额+已收金额-应收金额）100.00元，是否为超期利息？')
  // Cancelling the first question sends nothing, and the next attempt starts again from that
  // question.
  for (const button of ['取消', '收款', '确定']) await app.tap(button)
  expect(app.text()).toContain('余额不足以支付该销售合同')
  await app.tap('取消')
  expect(await app.writtenOff()).toEqual([])
  // Two confirmations, one for each question, lead to a single request.
  for (const button of ['收款', '确定', '确定']) await app.tap(button)
  expect(await app.writtenOff()).toHaveLength(1)
})

// An outcome counts as a code whether it comes as text or as a number. One without an entry, such
// as 0, gets the general message, and text that isn't a figure is shown as it came.
test.each([
  ['-2', '存在销售对账，无法使用账户核销'],
  [-4, '账户余额不足，请修改待核销收款金额后重新提交！'],
  [0, '核销失败'],
  ['系统异常', '系统异常'],
])('the outcome %s is told, and the amount stays', async (msg, toast) => {
  const app = await openList(90149)
  await app.steer({ backend: 'zoral', path: 'order/addGather', body: { msg } })
  await app.type(amount, '77')
  await app.tap('收款')
  await app.tap('确定')
  expect([app.toast(), app.field(amount).value]).toEqual([toast, '77.00'])
})

test('a write-off without an answer may have been made: nothing is offered until the new figures are there', async () => {
  const app = await openList(90149)
  // The write-off is booked although its answer is a 504, and the list that should show it fails
  // as well. The page then can't tell what happened, so it takes the 收款 button away until a reload
  // succeeds.
  await app.steer({ backend: 'zoral', path: 'order/addGather', status: 504, booked: true })
  await app.steer({ backend: 'zoral', path: 'wechat/order/gatherList', status: 500 })
  await app.type(amount, '77')
  await app.tap('收款')
  await app.tap('确定')
  expect(app.text()).toContain('核销可能已经提交')
  await app.tap('确定')
  expect(app.text()).not.toContain('收款')
  await app.tap('重新加载')
  expect(app.text()).toContain('已收款金额77.00')
})

test('a write-off that is answered while its user is asked about another one stops that', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/home/notice')
  await app.open(path, { orderID: 90149 })
  // The first write-off's answer is held back while the user leaves, opens the order again and
  // reaches a second question. Once the answer arrives, that question rests on old figures, so
  // confirming it must send nothing.
  const answer = app.hold('order/addGather')
  await app.type(amount, '77')
  await app.tap('收款')
  await app.tap('确定')
  app.outwait()
  void back()
  await app.settle()
  await app.open(path, { orderID: 90149 })
  await app.tap('收款')
  await answer()
  await app.tap('确定')
  expect(await app.sent('order/addGather')).toHaveLength(1)
  expect(app.toast()).toContain('页面信息已更新，请核对后再提交')
  expect(app.text()).toContain('已收款金额77.00')
})

test.each([
  ['违约金', '1001'],
  ['预期损失', '1002'],
  ['贴息费', '1003'],
])('%s is written off as type %s', async (name, penaltyType) => {
  const app = await openList(90145)
  await app.tap(`${name}核销`)
  expect(app.text()).toContain(`确定核销${name}？`)
  await app.tap('确定')
  expect(await app.writtenOff()).toEqual([{ orderID: '90145', penaltyType }])
  expect(app.toast()).toBe('核销成功')
})

test('a charge counts from above 1, and the balance has to cover the penalty', async () => {
  // With isPenalty at 0 the first two charges show as none, whatever their amounts. The fee of 50
  // is above 1 and can be tapped, but the balance of 100 is held against the penalty of 200 and
  // not against the fee.
  const app = await openList({ corpMoney: 100, isPenalty: 0, penaltyMoney: 200, penaltyInterest: 1, difcountfee: 50 })
  expect(app.text()).toContain('违约金无预期损失无贴息费50.00')
  await app.tap('贴息费核销')
  expect(app.toast()).toBe('账户余额不足！')
})

test('a settled order takes no receipt, and its charge is refused in a dialog', async () => {
  const app = await openList(90153)
  await app.tap('收款')
  expect(app.text()).not.toContain('确定')
  await app.tap('贴息费核销')
  await app.tap('确定')
  expect(app.text()).toContain('销售合同已结算，无法使用账户核销！')
})

test("the platform's own orders are not shown", async () => {
  const app = await openList({ corp: settings.platformCorpName })
  // Neither the receipt nor the text for an empty list appears: the order is hidden without the
  // page claiming that there is nothing.
  expect(app.text()).not.toMatch(/账户余额|暂无信息/)
})

test.each([
  ['已代付', '查看代付款证明'],
  ['50,000.00', '收款日期'],
])('%s opens its details', async (link, text) => {
  const app = await openList(90146)
  await app.tap(link)
  expect(app.text()).toContain(text)
})

/*
 * Drives the sale page from opening to filing: the tests tap and type through the handle that
 * openSale returns, read the screen, and look at forms() for what was sent. steer() sets the reply
 * of a path, hold() keeps an answer back until the function it returns is called, and
 * changeRecord() alters the record that the next pullDown() loads. Much of it guards two promises:
 * a contract is filed once, and typed prices outlive failures, detours and reloads.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSale } from '../../../tests/openSale'

test('a cash contract is priced, sent once, refused by the staff, sent again and cancelled', async () => {
  const app = await openSale(90201)
  expect(app.text()).not.toContain('Pavex')
  expect(app.text()).toContain('预估毛利率：--')
  await app.complete()
  // 1544 out of a sale of 40000 is 3.86%. The screen shows a percentage, whereas the form below
  // carries the fraction 0.03860.
  expect(app.text()).toContain('预估毛利：1,544.00元预估毛利率：3.86000%')
  // Paying cash rules out the term under which the invoice comes before the money.
  expect(app.text()).not.toContain('交货后先票后款')
  await app.fill('备注', '请拒绝')

  // The answer is held back so that the second click on the button falls while the first
  // submission is still under way.
  const answer = app.hold('sale/apply')
  await app.taps('提交', '确定')
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await answer()
  expect(app.toast()).toBe('销售合同提交成功，请耐心等待审核人员审核！')
  // Extra keys are ignored, but the length of the array counts, so a second filing would fail
  // here.
  expect(await app.forms()).toMatchObject([
    {
      psPavex: 0,
      'tempSaleBillMain.preGrossRate': '0.03860',
      'tempSaleBillMain.inVoiceType': 1,
      'tempSaleBillMain.qualityType': 1,
      'tempSaleBillMain.signUser': '',
      'tmpSaleBillMain.custMapFax': '0510-88886667',
      'orderDetails[0].id': 9020101,
      'orderDetails[0].salePrice': 4000,
    },
  ])
  await app.startsAfresh()
  expect(app.text()).toContain('审核中...')
  await app.tap('合同条款')
  expect(app.text()).toMatch(/不提出质量异议否.*增值税发票约定方式交货后先款后票备注请拒绝/)
  // Filed terms are mere text, with no field, switch or button left to change them.
  expect(app.top().querySelector('input, textarea, [role=switch], .action-bar')).toBeNull()

  await app.decide()
  await app.tap('查看 >')
  expect(app.text()).toContain('合同条款不符合要求')
  await app.tap('关闭') // the log knew more than the page, which has come again
  // The refusal has opened the fields again. Another price tells the second filing from the first.
  await app.complete('4100')
  await app.taps('提交', '确定')
  await app.startsAfresh()
  expect(app.text()).toContain('销售单价4,100.00')
  await app.taps('取消', '取消合同')
  // The pending mark disappears only some time after the tap, so it is polled for up to five
  // seconds.
  await vi.waitUntil(() => !app.text().includes('审核中'), 5000)
  await app.settle()
  // After cancelling, the price that was filed stands in a field that can be edited again.
  expect(app.input('销售单价').value).toBe('4,100.00')
})

test('a warehouse that is typed over holds the contract until one is chosen or the field is empty', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.search('非必填', '沣南')
  await app.tap('沣南库')
  // Typing over the chosen name withdraws the choice; a name that merely reads like a warehouse
  // isn't enough.
  await app.search('非必填', '昱衡仓储园')
  await app.tap('提交')
  expect([app.toast(), await app.forms()]).toEqual(['请从列表中选择仓库', []])
  // Closing the list is no choice either, so the next attempt must be stopped in the same way.
  await app.tap('收起')
  await app.tap('提交')
  expect([app.toast(), await app.forms()]).toEqual(['请从列表中选择仓库', []])
  await app.enter('非必填', '')
  await app.taps('提交', '确定')
  expect(await app.forms()).toHaveLength(1)
})

test('a contract whose answer got lost, and that stands there as filed, is left without a question', async () => {
  const app = await openSale(90201)
  await app.complete()
  // With booked the contract counts as filed although its answer is a 504. A later test leaves the
  // flag out and has to stay on the page.
  await app.steer('sale/apply', { status: 504, booked: true })
  await app.taps('提交', '确定', '确定')
  expect(app.text()).toContain('审核中')
  await app.tap('返回')
  // Nothing is left unsaved, so a single tap leaves the page.
  expect(app.isSamePage()).toBe(false)
})

test('an approved contract is voided in the settlement form', async () => {
  const app = await openSale(90213)
  await app.tap('作废')
  // The bill's id and the order's id are different numbers, and the settlement form gets both.
  expect(stack.at(-1)).toMatchObject({
    path: '/pagesOrder/bal/saleBal',
    params: { id: 9021351, orderID: 90213, balType: 1 },
  })
})

// The rows follow the order of a submission: getNowTime is asked at the tap on 提交,
// checkPaidInMoney only after 确定. A body of '0' means that the delivery date has passed. In the
// last row 4990000 and this contract's 40000 make 5030000, which is over 500万.
test.each([
  ['sale/getNowTime', { status: 500 }, [], '服务器内部错误!'],
  ['sale/getNowTime', { body: '页面迷失在茫茫人海' }, [], '请求失败'],
  ['sale/getNowTime', { body: '0' }, [], '交货日期已过,不可以提交!'],
  ['sale/checkPaidInMoney', { status: 502 }, ['确定'], '网关错误!'],
  ['sale/checkPaidInMoney', { body: { allConMoney: 4_990_000 } }, ['确定'], '近12个月业务总量不得超过500万！'],
])('%s with %j stops the submission', async (path, reply, answers, toast) => {
  const app = await openSale(90201)
  storage.set('ENV', true)
  await app.complete()
  await app.steer(path, reply)
  await app.taps('提交', ...answers)
  expect(app.toast()).toContain(toast)
  expect(app.input('销售单价').value).toBe('4,000.00')
  // An empty list shows that the submission stopped before anything was filed.
  expect(await app.forms()).toEqual([])
})

test('neither a lost answer nor an unknown refusal costs the prices that were typed', async () => {
  const app = await openSale(90201)
  await app.complete()
  // Nothing is booked this time, so the page can only say that the contract may have been
  // submitted.
  await app.steer('sale/apply', { status: 504 })
  await app.taps('提交', '确定')
  expect(app.text()).toContain('合同可能已经提交')
  await app.tap('确定')
  expect([app.isSamePage(), app.input('销售单价').value]).toEqual([true, '4,000.00'])

  const loads = async () => (await app.sent('wechat/sale/saleIndex')).length
  // Counted beforehand because opening the page has already loaded the record. The unknown refusal
  // must load it exactly once more, without overwriting the typed price.
  const before = await loads()
  await app.steer('sale/apply', { body: { code: 500, msg: '合同编号生成失败' } })
  await app.taps('提交', '确定')
  expect([app.toast(), await loads()]).toEqual(['合同编号生成失败', before + 1])
  expect([app.isSamePage(), app.input('销售单价').value]).toEqual([true, '4,000.00'])
})

test.each([
  [90208, undefined, '该客户未通过Tevrin评审', { corp: '南通昱泽船舶配套有限公司' }],
  [90202, '13800000004', '是否确认提交?', { corp: '江苏澜沣金属材料有限公司' }],
])('order %d lacks a guarantee, and leads to it', async (orderID, account, question, params) => {
  const app = await openSale(orderID, account)
  await app.complete()
  await app.tap('提交')
  expect(app.text()).toContain(question)
  // One run of answers serves both rows, although their first questions differ.
  await app.taps('确定', '确定', '确定', '现在去')
  expect(stack.at(-1)).toMatchObject({ path: '/pagesGuarantee/guarantee/totalCustomers', params })
  await back()
  await app.settle()
  // The detour to the guarantee must not cost the typed price.
  expect(app.input('销售单价').value).toBe('4,000.00')
})

test('a negotiated contract asks for its terms, and the address keeps the stroke of its house number', async () => {
  const app = await openSale(90205)
  await app.complete()
  await app.switchConsult()
  // Gives the toast of one attempt, so that each step below fills in what was missing and meets
  // the next refusal in order.
  async function refusal() {
    await app.tap('提交')
    return app.toast()
  }
  expect(await refusal()).toBe('请填写协商合同约定预期损失率！')
  await app.fill('协商合同约定预期损失率', '5')
  await app.taps('约定回款日期', '确定', '约定回款方式', '签收单日期60天内付清所有款项')
  await app.upload(['template.png'])
  // The early checks have passed by now; from here the refusals are those of lateRefusal, the
  // address before the transport price.
  expect(await refusal()).toBe('请选择送货地址所在地省市区！')
  await app.taps('送货地址', '江苏省', '无锡市', '锡山区')
  await app.fill('送货详细地址', '东港路8/2号')
  expect(await refusal()).toBe('提货方式为代运，第(1)条明细请输入正确的运输单价！')
  await app.type('运输单价', '30')
  await app.taps('提交', '确定')
  expect((await app.forms())[0]).toMatchObject({
    checkbox: 'on',
    applyID: 902059,
    'order.detailAreasNew': '江苏省无锡市锡山区东港路8/2号',
    'tempSaleBillMain.consult': 1,
    'tempSaleBillMain.paymentCollectionType': 4,
  })
})

test('a date of the back-end is text in the hint', async () => {
  const app = await openSale(90202)
  // If the date were inserted as markup, the tag would vanish from the text and the expectation
  // below would fail.
  await app.changeRecord((record) => (record.order!.payDate = '<b>明天'))
  await app.pullDown()
  await app.taps('增值税发票约定方式', '交货后先票后款')
  expect(app.text()).toContain('付款截止日<b>明天前')
})

test('a pull-down keeps what was typed, takes the rest from the record, and locks the consult switch', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.fill('备注', '急')
  await app.switchConsult()
  // The measure wasn't touched by the user and has to follow the record, while the price of 1 must
  // give way to the 4000 that was typed.
  await app.changeRecord(({ orderDetails }) => Object.assign(orderDetails![0]!, { measureName: '理算', salePrice: 1 }))
  await app.pullDown()
  // This second tap must have no effect: the negotiated terms are still on the screen at the end.
  await app.switchConsult()
  expect(app.top().querySelector('[role=radio][aria-checked=true]')!.textContent).toContain('理算')
  expect([app.input('销售单价').value, app.field('备注').value]).toEqual(['4,000.00', '急'])
  expect(app.text()).toContain('约定回款方式')
})

test.each([
  [90201, '提交', '请选择增值税发票约定方式'],
  [90201, '删除', '确认删除该条明细吗？'],
  [90212, '取消', '是否确认取消？'],
  [90205, '提交', '附件加载中，请稍候！'],
])('only a negotiated contract waits for the files of its template: %d, %s', async (orderID, button, said) => {
  const app = await openSale(orderID)
  // The files stay on their way while the button is tapped. The first three rows must answer as
  // usual, and only the negotiated contract asks for patience.
  const load = app.hold('upload/reload')
  await app.pullDown()
  await app.tap(button)
  // The reply is a toast in some rows and a dialog in others, so both are searched.
  expect(app.toast() + app.text()).toContain(said)
  await load()
})

/*
 * Drives the card for customer and terms through the running app, with its page replaced by one
 * that shows the card alone. Each test opens the app anew, picks a customer and terms by their
 * visible labels, and then looks at the toast, the text on screen, the requests sent or the call
 * of the mocked save. Back-end answers can be steered or held, which lets the tests put late and
 * failed checks in a definite order.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../../tests/openApp'

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this function.
 */
const save = vi.hoisted(() => vi.fn<(terms: { [name: string]: unknown }) => Promise<void>>())
// The void matters: Vitest takes a function returned from beforeEach as a clean-up and would call
// it, and a mock is a function.
beforeEach(() => void save.mockReset().mockResolvedValue())
/** The card alone on its page: the goods are entered, and what it hands over is kept. */
vi.mock('../customized.vue', async () => {
  const { default: CustInfo } = await import('../CustInfo.vue')
  return { default: defineComponent(() => () => h(CustInfo, { save })) }
})

/**
 * The page has to be open before anything is tapped; the helpers then work on that one app.
 */
async function openTerms() {
  const app = await openSystem('zoral')
  await app.open('/pages/customized/customized')
  const choose = async (label: string, choice: string) => {
    await app.tap(label)
    await app.tap(choice)
  }
  return {
    ...app,
    choose,
    // `open` is the text to tap: the placeholder at first, later the full name of the customer
    // chosen before. The result is tapped repeatedly until the search has brought it up.
    async chooseCustomer(name: string, open = '请选择客户信息') {
      await app.tap(open)
      await app.type('请选择', name)
      await vi.waitFor(() => app.tap(name))
      await app.tap('确定')
    },
    /** All that the order needs but for the kind of business, with today for every day. */
    async agree(payment = '全款支付') {
      await app.tap(payment)
      // Confirming the picker untouched takes the day it opens with.
      await choose('交货时间', '确定')
      await choose('款项付清时间', '确定')
      await choose('付款方式', '电汇')
      await app.tap('供方统结')
    },
  }
}

test('an order is handed over once, and again after a refusal, with all that was chosen', async () => {
  const app = await openTerms()
  await app.chooseCustomer('A&B钢铁#1厂')
  await app.choose('业务类型', '现款业务')
  await app.agree()
  // The promise stays pending until `refused` is called, which keeps the first save under way
  // during the second tap. It resolves rather than rejects: a save that ends with the card still
  // on screen leaves the order to be submitted again.
  let refused = () => {}
  save.mockReturnValue(new Promise((resolve) => (refused = resolve)))
  // Both taps start before either is awaited, so the second one meets a save in progress.
  await Promise.all([app.tap('提交订单'), app.tap('提交订单')])
  expect(save).toHaveBeenCalledOnce()
  refused()
  await app.settle()
  await app.tap('提交订单')
  // The mock returns the same promise again, by now resolved, so this second save ends at once.
  expect(save).toHaveBeenCalledTimes(2)
  expect(save.mock.calls[1]).toEqual(save.mock.calls[0])
  expect(save.mock.calls[0]![0]).toMatchObject({
    'custMap.cust': 'A&B钢铁#1厂',
    'order.conType': 131001,
    'order.priceTypeName': '全款',
    'order.clearingFormName': '电汇',
    'order.costs': '供方统结',
  })
  // The characters & and # have a meaning of their own in a query, so the name arrives whole only
  // if it was encoded.
  expect((await app.sent('testIsBeforeReview'))[0]!.query.corpName).toBe('A&B钢铁#1厂')
})

// The last column tells whether the business stays chosen. If it does, the next thing lacking is
// the type of payment; if it was taken back, the business is asked for again. The last row shows
// that news alone is no refusal.
test.each([
  ['江苏澜沣', '现款业务', '', true],
  ['浙江岑岱', '现款业务', '该单位尚未进行预审', false],
  ['江苏澜沣', '供应链业务', '', true],
  ['内蒙古', '供应链业务', '该客户非VIP客户，可按以下步骤提交VIP申请', false],
  ['内蒙古', '款到卸货', '', true],
  ['无锡祁衡', '款到卸货', '该单位评审为“单笔单议”', false],
  ['南通昱泽', '供应链业务', '该客户单位代理人需按系统要求重新评审核实', true],
])('%s may do %s, or hears why not: "%s"', async (customer, business, news, accepted) => {
  const app = await openTerms()
  await app.chooseCustomer(customer)
  await app.choose('业务类型', business)
  if (news) {
    expect(app.text()).toContain(news)
    // The dialogs close with different buttons, told apart here by their text.
    await app.tap(news.includes('单笔单议') ? '关闭' : news.includes('VIP') ? '我知道了' : '确定')
  }
  await app.tap('提交订单')
  expect(app.toast()).toBe(accepted ? '请选择支付类型!' : '请选择业务类型!')
})

// A check that fails takes the business back, whereas an answer without data lets it stand.
test.each([
  ['a failed check', { status: 502 }, '请选择业务类型!'],
  ['an answer without data', { body: { code: 0 } }, '请选择支付类型!'],
])('after %s of the credit the order lacks: %s %s', async (_, reply, lack) => {
  const app = await openTerms()
  await app.chooseCustomer('江苏澜沣')
  // Steered only now, so the choice of the customer still meets the usual answers.
  await app.steer({ backend: 'zoral', path: 'customized/searchQk', ...reply })
  await app.choose('业务类型', '供应链业务')
  await app.tap('提交订单')
  expect(app.toast()).toBe(lack)
})

test.each([
  ['内蒙古', '供应链业务', 'searchQk', '该客户非VIP客户', '现款业务', 131001],
  ['浙江岑岱', '现款业务', 'testIsBeforeReview', '该单位尚未进行预审', '款到卸货', 131006],
])('%s gives up %s for another business, and the late %s says nothing', async (...given) => {
  const [customer, business, check, refusal, next, conType] = given
  const app = await openTerms()
  await app.choose('业务类型', '供应链业务')
  // Business can't be chosen before a customer, because the checks depend on who it is.
  expect(app.toast()).toBe('请先选择公司信息')
  await app.chooseCustomer(customer)
  // Holds the check's answer back until `answer` is called, after the business has been changed.
  const answer = app.hold(check)
  await app.choose('业务类型', business)
  await app.choose('业务类型', next)
  await answer()
  expect(app.text()).not.toContain(refusal)
  await app.agree()
  await app.tap('提交订单')
  // The late refusal must neither show its text nor clear the newer choice, so the order still
  // carries the second business.
  expect(save.mock.lastCall![0]).toMatchObject({ 'order.conType': conType })
})

test('the review of the present customer counts, however late that of the one before arrives', async () => {
  const app = await openTerms()
  // A term of -1 day refuses even an order delivered and paid today, as 0 days are more than -1.
  // That makes it visible whose review was used.
  const review = { custMapAddressList: [{}], creditTerm: '-1天' }
  await app.steer({ backend: 'zoral', path: 'address/addressList', body: review })
  const answer = app.hold('addressList')
  await app.chooseCustomer('上海稷川')
  await app.chooseCustomer('江苏澜沣', '上海稷川供应链管理有限公司')
  // The first customer's review arrives after the second customer was chosen. Had it counted, the
  // save below would not happen.
  await answer()
  await app.choose('业务类型', '供应链业务')
  await app.agree()
  await app.tap('提交订单')
  expect(save).toHaveBeenCalledOnce()

  // This time the review fails while the customer is chosen, and answers only later. The refusal
  // on submitting shows that the review was asked for again then, and that its term was applied.
  await app.steer({ backend: 'zoral', path: 'address/addressList', status: 502 })
  await app.chooseCustomer('上海稷川', '江苏澜沣金属材料有限公司')
  await app.choose('业务类型', '供应链业务')
  await app.agree()
  await app.steer({ backend: 'zoral', path: 'address/addressList', body: review })
  await app.tap('提交订单')
  expect(app.toast()).toContain('订单账期大于实际评审账期')
  expect(save).toHaveBeenCalledOnce()
})

test('what is still being typed is checked before the order goes', async () => {
  const app = await openTerms()
  await app.chooseCustomer('江苏澜沣')
  await app.choose('业务类型', '供应链业务')
  await app.agree()
  // The field keeps the focus up to the tap on the button, so the days are still being edited when
  // the order is submitted.
  app.field('预计加工天数').focus()
  await app.type('预计加工天数', '16')
  await app.tap('提交订单')
  expect(app.toast()).toBe('预计加工和运输天数不能超过15天')
  // 16 is over the limit of 15 for both fields together, so the entry is emptied as well as
  // refused.
  expect(app.field('预计加工天数').value).toBe('')
  expect(save).not.toHaveBeenCalled()
})

test('the note on acceptance bills comes with each choice, that on deposits only with a new one', async () => {
  const app = await openTerms()
  // The second round chooses the same bill again and still has to agree to the note.
  for (let times = 0; times < 2; times++) {
    await app.choose('付款方式', '电子银行承兑汇票')
    await app.tap('我已阅读并同意')
  }
  await app.tap('定金支付')
  expect(app.text()).toContain('供应链客户定金每10%')
  await app.tap('关闭')
  // The deposit is already chosen here, so this tap changes nothing and brings no note.
  await app.tap('定金支付')
  expect(app.text()).not.toContain('供应链客户定金每10%')
})

test('another customer starts with new terms, but the days that the goods need stay', async () => {
  const app = await openTerms()
  await app.chooseCustomer('江苏澜沣')
  await app.choose('业务类型', '供应链业务')
  await app.type('预计加工天数', '7')
  // Even choosing the same customer again clears the business, as the toast below shows.
  await app.chooseCustomer('江苏澜沣', '江苏澜沣金属材料有限公司')
  await app.tap('提交订单')
  expect(app.toast()).toBe('请选择业务类型!')
  await app.choose('业务类型', '供应链业务')
  expect(app.field('预计加工天数').value).toBe('7')
})

test('blocked merchants hear so first', async () => {
  const app = await openTerms()
  // No customer has been chosen, so the toast also shows that the block is checked before the
  // missing customer.
  storage.set('userInfo', { ...storage.get('userInfo')!, id: 8156 })
  await app.tap('提交订单')
  expect(app.toast()).toContain('您暂时不能提交订单')
})

test('the choice of a customer warns of a shared agent, and a new search takes the customer back', async () => {
  const app = await openTerms()
  await app.chooseCustomer('昆山沣南')
  expect(app.text()).toContain('该手机号和常州稷安汽车零部件有限公司代理人白露的一样，请及时核查！')
  await app.tap('昆山沣南精密机械有限公司')
  expect(app.text()).toContain('陆时雨')
  // Only the fact that matches the other agent's is marked, here the telephone number.
  expect([...document.querySelectorAll('.suspect dt')].map((label) => label.textContent)).toEqual(['联系电话'])
  await app.tap('返回')
  await app.tap('昆山沣南精密机械有限公司')
  await app.type('请选择', '岑海-江')
  // Leaves real time for the typed text to start its search, since timers aren't faked here.
  await new Promise((resolve) => setTimeout(resolve, 60))
  await app.settle()
  // Only the part before the hyphen is searched for.
  expect((await app.sent('selectCorp')).at(-1)!.query['corp.memoCode']).toBe('岑海')
  expect(app.text()).not.toContain('陆时雨')
  expect(document.querySelector('.suspect')).toBeNull()
  // Confirming after the new search, with no row chosen, leaves the order without a customer.
  await app.tap('确定')
  expect(app.text()).toContain('请选择客户信息')
})

test.each(['交货时间', '款项付清时间', '定金支付时间'])('%s offers no past year', async (label) => {
  const app = await openTerms()
  // The day of the deposit is asked for with this type of payment, and its note has to be closed
  // before a picker can be opened.
  await app.tap('定金支付')
  await app.tap('关闭')
  await app.tap(label)
  expect(app.top().querySelector('.van-picker-column li')!.textContent).toBe(String(new Date().getFullYear()))
})

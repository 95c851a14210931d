/*
 * Drives the order form from the first field to the saved order, and checks the toasts, the page
 * text and the requests that leave the app. openForm gives every test a fresh form together with
 * helpers that fill in the goods and then the terms. Steering a path sets the answer to its next
 * request, while hold keeps an answer back until the returned function is called, which lets a
 * test act in between. Tests that wait out a delay hold the timers first and then pass the time
 * themselves.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { holdTimers, loadScreens, openSystem } from '../../../tests/openApp'

// The first test ends on the sale screen, so that is loaded along with the form. The top-level
// await keeps the tests below from being registered before both are there.
await loadScreens('/pages/customized/customized', '/pagesOrder/sale/sale')

async function openForm() {
  const app = await openSystem('zoral')
  await app.open('/pages/customized/customized')
  /** Chooses a name that a field suggests. */
  async function pick(label: string, name: string) {
    // The focus brings up the suggestions, and settling lets them arrive; without it there might
    // be no name to tap yet.
    app.field(label).focus()
    await app.settle()
    await app.tap(name)
  }
  async function choose(label: string, choice: string) {
    await app.tap(label)
    await app.tap(choice)
  }
  return {
    ...app,
    pick,
    choose,
    // The defaults make a complete line of goods. An empty string isn't replaced by a default, so
    // passing '' as the weight gives a line that lacks just that.
    async enterGoods(name = '热轧卷板', weight = '10') {
      await pick('品名', name)
      await pick('规格', '3.0*1250*C')
      await choose('牌号', 'Q235B')
      await app.tap('确定')
      await pick('钢厂', '岑北钢厂')
      await app.tap('理算')
      await app.type('数量', '2')
      await app.type('重量', weight)
      await choose('交货方式', '转货权-直接转货权')
      await app.tap('确定')
    },
    async enterTerms() {
      await app.tap('请选择客户信息')
      await app.type('请选择', '江苏澜沣')
      // The customer's name appears some time after the typing, so the tap is retried until it
      // succeeds.
      await vi.waitFor(() => app.tap('江苏澜沣'))
      await app.tap('确定')
      await choose('业务类型', '现款业务')
      await app.tap('全款支付')
      // Confirming without choosing takes the time that the picker opens with.
      await choose('交货时间', '确定')
      await choose('款项付清时间', '确定')
      await choose('付款方式', '电汇')
      await app.tap('供方统结')
    },
  }
}

test('an order that was refused or got no answer keeps all that was typed, is saved once, and opens its sales contract', async () => {
  const app = await openForm()
  storage.set('isCorvu', { corvuOrder: 90318 })
  await app.enterGoods()
  await app.tap('下一步')
  await app.enterTerms()
  await app.steer({ backend: 'zoral', path: 'customized/saveOrderNew', body: { code: 0 } })
  await app.tap('提交订单')
  expect(app.toast()).toBe('操作失败!')
  // Each round leaves the form for the order list and returns by another way. Nothing is typed
  // again, so the next submission works only if the form was kept.
  for (const wayBack of ['返回', '下单']) {
    // A 504 leaves open whether the order was saved, so the page says that it may have been
    // submitted, instead of reporting a failure.
    await app.steer({ backend: 'zoral', path: 'customized/saveOrderNew', status: 504 })
    await app.tap('提交订单')
    expect(app.text()).toContain('订单可能已经提交')
    await app.tap('查看订单')
    expect(stack.at(-1)!.path).toBe('/pages/order/order')
    await app.tap(wayBack)
  }

  // Drops the requests recorded so far, so that the count below covers only the double tap and not
  // the three earlier attempts.
  await app.forget()
  // Mocked time keeps moving with the real clock, so the submission can finish, and pass can still
  // jump over the wait before the contract opens.
  holdTimers({ shouldAdvanceTime: true })
  await Promise.all([app.tap('提交订单'), app.tap('提交订单')])
  expect(app.toast()).toBe('下单成功')
  const [saved, ...again] = await app.sent('saveOrderNew')
  expect(again).toEqual([])
  // 卷板类 was never entered: the category comes from the lookup that follows the choice of a
  // product. stockIds is empty because these goods were typed and not taken from stock.
  expect(saved).toMatchObject({
    query: { stockIds: '' },
    body: {
      'custMap.cust': '江苏澜沣金属材料有限公司',
      'orderDetails[0].steName': '热轧卷板',
      'orderDetails[0].steSort': '卷板类',
      'orderDetails[0].steQuality': 'Q235B',
      'orderDetails[0].weight': '10',
    },
  })
  await app.pass(2000)
  expect(app.text()).toContain('90319')
  expect([storage.get('MENU_ID'), storage.get('isCorvu')]).toEqual([0, undefined])
  // Going back from the contract must not lead to the form, where the saved order could be
  // submitted again.
  await back()
  await app.settle()
  expect(app.text()).not.toContain('内贸下单')
})

test('a refusal names the last line that lacks something, and opens it', async () => {
  const app = await openForm()
  await app.enterGoods('热轧卷板', '')
  await app.tap('新增货物信息')
  await app.enterGoods('H型钢', '')
  await app.tap('新增货物信息')
  await app.enterGoods('中厚板', '8.125')
  // The weights are now empty, empty and 8.125, so the second line is the last one lacking
  // something and is named first.
  await app.tap('下一步')
  expect(app.toast()).toBe('第2条请输入重量!')
  await app.type('重量', '20.3')
  await app.tap('下一步')
  expect(app.toast()).toBe('第1条请输入重量!')
  expect(app.field('品名').value).toBe('热轧卷板')
  await app.type('重量', '1')
  // The total covers all three lines: 1 + 20.3 + 8.125 = 29.425.
  expect(app.text()).toContain('29.425吨')
  await app.tap('下一步')
  expect(app.text()).toContain('请选择客户信息')
})

test('a product that was touched is chosen again, and its category is waited for', async () => {
  const app = await openForm()
  await app.enterGoods()
  // Focusing the field is enough to undo the choice, even though its text stays the same.
  app.field('品名').focus()
  await app.settle()
  await app.tap('下一步')
  expect(app.toast()).toBe('第1条请在下拉框中选择品名，如无请添加货物信息!')
  const answer = app.hold('loadSteSortBySteName')
  // An element that already has the focus fires no new focus event, so it is blurred before pick
  // focuses it again.
  app.field('品名').blur()
  await app.pick('品名', '热轧卷板')
  await app.tap('下一步')
  expect(app.text()).not.toContain('请选择客户信息')
  // There is no second tap on 下一步: the step that was asked for goes ahead by itself once the
  // category arrives.
  await answer()
  expect(app.text()).toContain('请选择客户信息')
})

test('neither a late category of the product before nor the id of the size before goes with what is ordered', async () => {
  const app = await openForm()
  // Holds back the category of H型钢 until 热轧卷板 has been chosen and has its own. Arriving last, it
  // must not overwrite 卷板类.
  const late = app.hold('loadSteSortBySteName')
  await app.pick('品名', 'H型钢')
  await app.type('品名', '')
  await app.enterGoods()
  // The size picked in enterGoods had an id. Typing another size over it must reset steSpecID to
  // -1, or the order would name one size and carry the id of another.
  await app.enter('规格', '4.5*1500*C')
  await late()
  await app.tap('下一步')
  await app.enterTerms()
  await app.tap('提交订单')
  expect((await app.sent('saveOrderNew'))[0]!.body).toMatchObject({
    'orderDetails[0].steName': '热轧卷板',
    'orderDetails[0].steSort': '卷板类',
    'orderDetails[0].steSpec': '4.5*1500*C',
    'orderDetails[0].steSpecID': -1,
  })
})

test('a chosen mill is changed with one tap; one that is typed is looked up by the next tap', async () => {
  const app = await openForm()
  await app.enterGoods()
  await app.pick('钢厂', '沣南钢铁')
  await app.tap('下一步')
  expect(app.text()).toContain('请选择客户信息')

  await app.tap('返回')
  // Typing, unlike picking, leaves the mill unchosen, so the next step is refused until one is
  // taken from the list.
  await app.type('钢厂', '昱衡')
  await vi.waitFor(() => expect(app.text()).toContain('钢厂请选择'))
  await app.tap('下一步')
  expect(app.toast()).toBe('第1条请在下拉框中选择品名，如无请添加货物信息!')
  // A scripted click doesn't move the focus, so the lookup has to follow from the click itself.
  app.field('钢厂').click()
  await app.settle()
  await app.tap('昱衡钢铁')
  expect(app.field('钢厂').value).toBe('昱衡钢铁')
})

test.each<[string, (app: Awaited<ReturnType<typeof openForm>>) => Promise<unknown>]>([
  ['the main places', (app) => app.tap('订单')],
  ['the arrow', (app) => app.tap('返回')],
  [
    "the phone's back button",
    async (app) => {
      // In a browser, history.state already belongs to the earlier entry when popstate fires.
      // Lowering the depth before dispatching the event reproduces that order.
      history.replaceState({ depth: history.state.depth - 1 }, '')
      dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
      await new Promise((resolve) => setTimeout(resolve))
      await app.settle()
    },
  ],
])('an order that has been begun is not lost by a slip: %s', async (_, leave) => {
  const app = await openForm()
  const path = () => stack.at(-1)!.path
  await app.type('重量', '12')
  await leave(app)
  await app.tap('继续填写')
  expect(app.field('重量').value).toBe('12')
  await leave(app)
  await app.tap('离开')
  expect(path()).not.toBe('/pages/customized/customized')

  // Nothing has been typed into this new form, so the same way out leaves at once, without a
  // question.
  await app.open('/pages/customized/customized')
  await leave(app)
  expect(path()).not.toBe('/pages/customized/customized')
})

test('an order that is on its way can’t be changed, and is left only after a question', async () => {
  const app = await openForm()
  const stepBack = async () => {
    // history.back() returns before the browser has moved, and popstate comes in a later task,
    // hence the short wait.
    history.back()
    await new Promise((resolve) => setTimeout(resolve, 20))
    await app.settle()
  }
  await app.enterGoods()
  await app.tap('下一步')
  // Holds the submission at the check that comes before saving, so the order stays on its way
  // throughout the loop.
  const checked = app.hold('testIsBeforeReview')
  await app.enterTerms()
  await app.steer({ backend: 'zoral', path: 'customized/saveOrderNew', body: { code: 0 } })
  await app.tap('提交订单')

  // The back step comes twice in a row because stopping one must not let the next one through.
  for (const way of [() => app.tap('货物信息'), () => app.tap('业务管理'), () => app.tap('返回'), stepBack, stepBack]) {
    await way()
    expect(app.text()).not.toContain('新增货物信息')
    // Not every way out raises the question, so it is answered only where it shows; in each case
    // the terms must still be on the page.
    if (app.text().includes('放弃填写？')) await app.tap('继续填写')
    expect(app.text()).toContain('款项付清时间')
  }
  await checked()
  expect(await app.sent('saveOrderNew')).toHaveLength(1)

  // The refusal has released the form, so going back works again and ends at the question about
  // giving up.
  await stepBack()
  await stepBack()
  expect(app.text()).toContain('放弃填写？')
})

test('a name that somebody has added is suggested as it is written, and goes so into the order', async () => {
  // Put into the page as HTML, this name would lose its tags and turn bold, so it shows whether
  // suggestions are treated as plain text.
  const name = '<b>加厚</b>板&1'
  const app = await openForm()
  await app.type('重量', '10')
  await app.tap('新增货物信息')
  await app.tap('删除')
  await app.tap('添加+')
  await app.tap('保存')
  expect(app.toast()).toBe('请选择大类！')
  await app.choose('大类', '板材类')
  await app.type('品名', name)
  await app.tap('保存')
  expect(app.toast()).toBe('请添加品名和牌号！')
  await app.type('牌号', 'Q235B')
  // Leaving the field starts the check against existing grades: Q235B is already there and is
  // refused, while Q235 passes.
  app.field('牌号').dispatchEvent(new Event('blur'))
  await app.tap('保存')
  expect(app.toast()).toBe('系统已有该同类牌号，请从系统中选择！')
  await app.type('牌号', 'Q235')
  app.field('牌号').dispatchEvent(new Event('blur'))
  await app.steer({ backend: 'zoral', path: 'depot/saveSteNameInfo.html', body: { code: 500 } })
  await app.tap('保存')
  expect(app.toast()).toBe('操作失败!')
  holdTimers()
  await app.tap('保存')
  expect(app.toast()).toBe('添加成功')
  await app.pass(2000)
  expect(app.text()).not.toContain('添加信息')
  // The order behind it is as unsaved as before.
  await app.tap('返回')
  await app.tap('继续填写')

  await app.tap('货物 1')
  await app.type('品名', name)
  await vi.waitFor(() => app.tap(name))
  expect(app.field('品名').value).toBe(name)
  // encodeURI turns < into %3C and escapes the Chinese characters, but leaves & as it is. The
  // query must hold the name in exactly this form.
  expect((await app.sent('listSteName')).at(-1)!.query['steName.memoCode']).toBe(encodeURI(name))
})

test('goods from the stock take the place of typed ones, which are there again when the last of them is gone', async () => {
  const app = await openForm()
  await app.enterGoods()
  for (const at of [0, 1]) {
    await app.tap('库存下单')
    await app.tap('采购单价', at)
    await app.tap('选择库存')
  }
  await app.tap('下一步')
  // Goods from stock come without a delivery method. Both lines lack it, and again the last one is
  // named.
  expect(app.toast()).toBe('第2条请选择交货方式!')
  for (const at of [0, 1]) {
    await app.tap('交货方式', at)
    await app.tap('直发-客户自提自备车')
    await app.tap('确定')
  }
  await app.tap('下一步')
  await app.enterTerms()
  await app.steer({ backend: 'zoral', path: 'customized/saveOrderNew', body: { code: 0 } }) // so that the form stays
  await app.tap('提交订单')
  const [saved] = await app.sent('saveOrderNew')
  // The ids of both stock lines are joined in order, and the second line carries its own id as a
  // number.
  expect(saved).toMatchObject({
    query: { stockIds: '60210,60212' },
    body: { 'orderDetails[1].stockID': 60212, 'orderDetails[1].transTypeName': '直发-客户自提自备车' },
  })
  await app.tap('货物信息')
  await app.tap('删除')
  await app.tap('删除')
  expect(app.field('品名').value).toBe('热轧卷板')
})

test('grades that are ticked stay through a search, and each can be taken back', async () => {
  const app = await openForm()
  await app.choose('牌号', 'SPHC')
  await app.type('请输入关键字', 'q355')
  await app.tap('Q355B')
  await app.tap('确定')
  expect(app.text()).toContain('SPHCQ355B')
  await app.tap('去掉SPHC')
  expect(app.text()).not.toContain('SPHC')
  // The picker opens with nothing ticked, so confirming straight away replaces the earlier choice
  // with none.
  await app.tap('牌号')
  await app.tap('确定')
  expect(app.text()).not.toContain('Q355B')
})

test('the usual grades, when they come late, leave those that a search has found', async () => {
  const app = await openForm()
  const late = app.hold('selectKsbSteSpec')
  await app.tap('牌号')
  await app.type('请输入关键字', 'q355')
  const found = app.text()
  expect(found).toContain('Q355B')
  // The whole page text is compared, so the late list may neither replace the search results nor
  // add to them.
  await late()
  expect(app.text()).toBe(found)
})

test('finishing and packing are chosen on a page of their own', async () => {
  const app = await openForm()
  await app.tap('其它属性')
  await app.choose('颜色', '海蓝色')
  await app.choose('产品贴膜', '客户自备膜')
  await app.tap('8S')
  await app.choose('包装要求', '精包装')
  expect(app.text()).toContain('钢板精包装')
  await app.tap('确定')
  expect(app.field('其它属性').value).toBe('海蓝色 · 客户自备膜-8S · 精包装')
  await app.tap('其它属性')
  expect(app.text()).not.toContain('钢板精包装')
  await app.tap('包装要求')
  await app.tap('缠绕包装')
  // Leaving by 返回 drops the new packing; only 确定 writes choices into the field.
  await app.tap('返回')
  expect(app.field('其它属性').value).toBe('海蓝色 · 客户自备膜-8S · 精包装')
})

test.each([
  ['数量', '12.5', '数量只能是整数，请重新输入'],
  ['重量', '12,5', '重量只能是数字，请重新输入'],
])('a %s of %s becomes no other figure, and is refused with its reason', async (label, typed, reason) => {
  const app = await openForm()
  // Types one character more each time, so the field passes through states such as 12. on the way
  // to 12.5. None of them may be rewritten, for instance to 12 or 125.
  for (let end = 1; end <= typed.length; end++) await app.type(label, typed.slice(0, end))
  expect(app.field(label).value).toBe(typed)
  // The check waits for the blur, which empties the field and shows the reason; a valid figure
  // then removes the reason.
  app.field(label).dispatchEvent(new Event('blur'))
  await app.settle()
  expect(app.field(label).value).toBe('')
  expect(app.text()).toContain(reason)
  await app.enter(label, '12')
  expect(app.field(label).value).toBe('12')
  expect(app.text()).not.toContain(reason)
})

test('a size that is still being composed stays with its line when the next line is added', async () => {
  const app = await openForm()
  // No compositionend follows, so the input method is still at work when the line is added. Vue's
  // v-model on a text field holds back its updates during composition, so a size kept by that
  // alone would be lost here.
  app.field('规格').dispatchEvent(new Event('compositionstart'))
  await app.type('规格', '4.5*1500*C')
  await app.tap('新增货物信息')
  expect(app.text()).toContain('货物 1 4.5*1500*C')
})

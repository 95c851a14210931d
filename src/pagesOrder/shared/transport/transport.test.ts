/*
 * Runs the transport form from opening to sending, against a back-end whose answers can be held,
 * steered or cut off. Each test opens the form for an order that suits its case, fills it in as a
 * user would, and then compares the texts shown, the pages on the stack and the fields that were
 * sent. Counting the sent requests matters as much as their content, since a bill must not be
 * filed twice or without consent. The carrier's form comes first, with refusals, lost answers and
 * the wallet; the short transport follows, with its depots and its way out to other pages.
 */
import { expect, test, vi } from 'vitest'
import { transInfo } from '@/api/order/transport'
import { getDate } from '@/common/dates'
import { stack } from '@/shell/pages'
import { answered } from '@/shell/request'
import { openForm, pile } from '../../../../tests/transportForm'

test('a transport is filed with every line and the ticked ones named, and its list takes the place of the form', async () => {
  const app = await openForm('carrier', 90107)
  expect(app.text()).toContain('代运申请记录（6）')
  await app.fillIn()
  // The first line stays unticked, so its blank weight must not hold up the bill.
  await app.type('重量', '')
  await app.type('运输金额', '450')
  await app.tick(1)
  // With nothing ticked the 450 stood alone. Ticking a line of 10 t makes it 450 / 10 = 45.00 a
  // ton, and the amount is then worked out anew as 450.00.
  expect(app.value('运输单价')).toBe('45.00')
  await app.tap('隐藏出库码单中的客户单位', 1)
  // The answer is held so that the second press falls while the first request is still under way;
  // just one may be sent.
  const answer = app.hold('saveTrans')
  await app.tap('提交申请')
  app.top().querySelector<HTMLElement>('.action-bar .van-button')!.click()
  await answer()

  const sent = await app.sent('saveTrans')
  expect(sent).toHaveLength(1)
  expect(sent[0]!.query).toMatchObject({
    'transBillMain.sortType': '22',
    'transBillMain.transCorpID': '7101',
    'transBillMain.getCorp': '无锡岑通物流有限公司',
    'transBillMain.getAddr': expect.stringContaining('市'),
    'transBillMain.custMapID': '71011',
    'transBillMain.transType': '5002',
    'transBillMain.transTypeName': '配车',
    'transBillMain.transPrice': '45.00',
    'transBillMain.transPriceWeight': '450.00',
    'transBillMain.isHiddenAddr': '1',
    'transBillMain.isPrice': '0',
    'tempPurContractMain.endDeliDate': getDate(),
    'order.isPavex': '0',
    'order.pavexMoney': '0',
    type: '11',
  })
  // Each line sends its weight, but only the ticked one its stockID. The index is the row in the
  // whole list, so the ticked second line is 1.
  expect(Object.keys(sent[0]!.query).filter((key) => key.startsWith('stocks'))).toEqual([
    'stocks[0].weight',
    'stocks[1].weight',
    'stocks[1].stockID',
    'stocks[2].weight',
  ])
  expect(app.text()).toMatch(/^运输单生成后/)
  await app.tap('我知道了')
  expect(pile()).toEqual(['checkPickSince/shortTransList'])
  await app.tap('返回')
  // Going back from the list opens the form afresh, now with the new bill counted.
  expect(pile()).toEqual(['checkPickSince/trans'])
  expect(app.text()).toContain('代运申请记录（7）')
})

test('a refused or unanswered transport keeps its input, and may go again', async () => {
  const app = await openForm('carrier', 90107)
  await app.fillIn()
  await app.tick(0)
  await app.type('重量', '12.')
  await app.tap('提交申请')
  // Stopped by the form's own check, before anything is sent.
  expect(app.toast()).toBe('第1行重量有误!')
  await app.type('重量', '12t')
  await app.tap('提交申请')
  // This input gets past the form, and the text is the one for the back-end's verdict -4.
  expect(app.toast()).toBe('成品运输重量不能超过入库重量的10%')

  await app.type('重量', '9.5')
  // After a 504 nobody knows whether the bill was filed, so the user is sent to the records. The
  // list is laid on top of the form here instead of replacing it, which keeps the 9.5 for another
  // try.
  await app.steer({ backend: 'zoral', path: 'trans/saveTrans', status: 504 })
  await app.tap('提交申请')
  expect(app.text()).toContain('运输单可能已经提交')
  await app.tap('查看记录')
  expect(pile()).toEqual(['checkPickSince/trans', 'checkPickSince/shortTransList'])
  await app.tap('返回')
  await app.tap('提交申请')
  expect(await app.lastQuery('saveTrans')).toMatchObject({ 'stocks[0].weight': '9.5' })
  expect(app.text()).toMatch(/^您填写的运输单价为0。运输单生成后/)
})

test('goods that were booked while the line was away are gone once it is back', async () => {
  const app = await openForm('carrier', 90107)
  await app.fillIn()
  await app.tick(0)
  const send = fetch
  // The request does reach the back-end and only its answer is lost, so the bill is booked without
  // the app hearing of it.
  vi.stubGlobal('fetch', async (...given: Parameters<typeof fetch>) => {
    await send(...given)
    throw new TypeError('Failed to fetch')
  })
  await app.tap('提交申请')
  expect(app.text()).toContain('运输单可能已经提交')

  // The line must be back before the tap, because staying on the page reads the order again.
  vi.stubGlobal('fetch', send)
  await app.tap('留在此页')
  expect(app.text()).toContain('代运申请记录（7）')
  expect(app.value('承运单位')).toBe('无锡岑通物流有限公司')
  await app.tap('提交申请')
  // The booked goods have lost their tick, so a second tap can't file them twice, while the
  // carrier is kept.
  expect(app.toast()).toBe('请先选中待短驳资源！')
  expect(await app.sent('saveTrans')).toHaveLength(1)
})

test('a thin margin waits for the wallet, whose balance is read again after a recharge', async () => {
  const app = await openForm('carrier', 90105)
  expect(app.text()).toContain('4.承运商签章的运输指令单原件')
  await app.tap('我知道了')
  const loaded = await transInfo(90105)
  // Repeats the whole loaded answer and changes only the balance, so that nothing else about the
  // order moves.
  const withBalance = (availablePavexMoney: number) => {
    const body = { code: 200, data: { ...(answered(loaded) && loaded.data), availablePavexMoney } }
    return app.steer({ backend: 'zoral', path: 'wechat/trans/trans', body })
  }
  await app.fillIn()
  // The business of this order is one where the money is collected on unloading, so carrierFilter
  // asks for such carriers.
  expect(await app.lastQuery('transCorpTop')).toEqual({ 'cartcorpreg.kdxh': '1' })
  await app.tick(0)
  await app.type('运输单价', '50')
  await app.tap('提交申请')
  expect(app.text()).toContain('需要需补充448.40元')
  await app.tap('暂时不用')

  await app.tap('代运申请记录')
  // Set before going back, since the form reads the balance again on its return.
  await withBalance(448.399)
  await app.goBack()
  await app.tap('提交申请')
  // A thousandth short of 448.40 is still short, so the wallet can't be used yet; 448.4 is just
  // enough.
  expect(app.text()).toContain('448.399元 余额不足')
  expect(app.text()).not.toContain('立即使用')
  await app.tap('立即充值')
  expect(pile().at(-1)).toBe('payment/payment')
  await withBalance(448.4)
  await app.goBack()
  // The recharge alone sends nothing: the prompt is still open and waits for the user's consent.
  expect(await app.sent('saveTrans')).toEqual([])
  await app.tap('立即使用')
  expect(await app.lastQuery('saveTrans')).toMatchObject({
    'order.isPavex': '22',
    'order.pavexMoney': '448.4',
    'transBillMain.transPriceWeight': '500.00',
  })
  expect(app.text()).toMatch(/^运输单生成后/)
})

test('after a recharge the prompt and the bill are those of the order as it stands then', async () => {
  const app = await openForm('carrier', 90105)
  await app.tap('我知道了')
  const loaded = await transInfo(90105)
  const data = (answered(loaded) && loaded.data) || {}
  // The answers below share this array, so a shift() here takes the first line out of the next
  // one.
  const stocks = Object.values(data.stockMap!)[0]!
  // Leaves by the button, changes what the order will answer, and comes back, which makes the form
  // read it.
  async function comeBackFrom(button: string, availablePavexMoney: number, pavexMoney: number) {
    await app.tap(button)
    const body = { code: 200, data: { ...data, availablePavexMoney, qkywmlv: { ...data.qkywmlv, pavexMoney } } }
    await app.steer({ backend: 'zoral', path: 'wechat/trans/trans', body })
    await app.goBack()
  }
  await app.fillIn()
  await app.tick(0)
  await app.type('运输单价', '50')
  await comeBackFrom('代运申请记录', 0, 0)
  await app.tap('提交申请')
  // The 500 now covers the whole 448.40, so the prompt has no reason left and must be gone.
  await comeBackFrom('立即充值', 0, 500)
  expect(app.text()).not.toContain('需要需补充')

  await comeBackFrom('代运申请记录', 0, 0)
  await app.tap('提交申请')
  stocks.shift()
  await comeBackFrom('立即充值', 1000, 100)
  // Of the 448.40 the order now covers 100, which leaves 348.40.
  expect(app.text()).toContain('需要需补充348.40元')
  await app.tap('立即使用')
  // The ticked line was the one taken out, so the consent was given for goods that are no longer
  // there, and nothing may be sent.
  expect(app.toast()).toBe('所选资源已有变动，请核对后重新提交！')
  expect(await app.sent('saveTrans')).toEqual([])

  await app.tick(1)
  await comeBackFrom('代运申请记录', 0, 0)
  await app.tap('提交申请')
  // This time the line before the ticked one goes. The tick must follow its goods from row 2 to
  // row 1, and the bill may be sent.
  stocks.shift()
  await comeBackFrom('立即充值', 1000, 100)
  await app.tap('立即使用')
  expect(await app.lastQuery('saveTrans')).toMatchObject({
    'order.pavexMoney': '348.4',
    'stocks[0].stockID': String(stocks[0]!.stockID),
  })
})

test('the 0 that a price starts with is typed over, wherever the tap puts the cursor', async () => {
  const app = await openForm('carrier', 90107)
  const price = app.field('运输单价')
  price.focus()
  // Stands for the tap that puts the cursor before the 0; the 0 must end up selected, or a typed 5
  // would make 50.
  price.setSelectionRange(0, 0)
  await expect.poll(() => [price.selectionStart, price.selectionEnd]).toEqual([0, 1])
})

test('a price that stops at its point goes without it, though the cursor is still there', async () => {
  const app = await openForm('carrier', 90107)
  await app.fillIn()
  await app.tick(0)
  app.field('运输单价').focus()
  // The field keeps the focus, so the point must be dropped on sending and not only on leaving the
  // field. A weight that ends in its point is refused instead.
  await app.type('运输单价', '45.')
  await app.tap('提交申请')
  expect(await app.lastQuery('saveTrans')).toMatchObject({ 'transBillMain.transPrice': '45' })
})

test('the contacts are those of the carrier that is chosen now', async () => {
  const app = await openForm('carrier', 90107)
  // Holds back the contacts of the first carrier until the second is chosen; coming late, they
  // must not replace the newer ones.
  const answerFirst = app.hold('searchCustTrans')
  await app.pick('承运单位', '无锡岑通物流有限公司')
  await app.pick('承运单位', '沣南钢铁自备车队(自运)')
  await answerFirst()
  await app.openPicker('联系人')
  expect(app.text()).not.toContain('马建国')
  await app.tap('罗一鸣')

  // A refused carrier changes nothing: the earlier one stays, together with its contact.
  await app.pick('承运单位', '澜江快运有限公司')
  expect(app.toast()).toContain('该客户为异常客户')
  expect([app.value('承运单位'), app.value('联系人')]).toEqual([
    '沣南钢铁自备车队',
    expect.stringMatching(/^罗一鸣---/),
  ])

  // The new carrier is taken though its contacts fail to load. The old contact must go all the
  // same, as it belongs to another company.
  await app.steer({ backend: 'zoral', path: 'data/searchCustTrans', status: 500 })
  await app.pick('承运单位', '无锡岑通物流有限公司')
  await app.tap('提交申请')
  expect(app.toast()).toBe('请选择联系人！')
  await app.pickContact('马建国')

  // Typing over a chosen carrier gives it up, so the form can't be sent with a name that only
  // looks chosen. The search turns the a into A.
  await app.type('承运单位', '车队a')
  await expect.poll(() => app.lastQuery('depot/transCorp')).toEqual({ 'cartcorpreg.corp': encodeURI('车队A') })
  await app.tap('提交申请')
  expect(app.toast()).toBe('请选择承运单位！')
})

test("a carrier's name is text, above its average prices", async () => {
  const app = await openForm('carrier', 90107)
  // Markup in a name must show up as plain characters. A price of 0 and one of null both count as
  // unknown and show as --.
  const body = [{ cartName: '<i>快运</i>', corpID: 1, onep: 0, twop: 38, thrp: null }]
  await app.steer({ backend: 'zoral', path: 'depot/transCorpTop', body })
  app.field('承运单位').dispatchEvent(new Event('focus'))
  await app.settle()
  expect(app.text()).toContain('<i>快运</i>均价：配车 ￥38 整车 ￥-- 包车 ￥--')
})

test('a short transport goes to another depot than the one where its goods lie', async () => {
  const app = await openForm('short', 90108)
  await app.pick('收货单位', '上海沣南仓储有限公司')
  await app.pick('收货仓库', '岱北货场')
  expect(app.toast()).toContain('该客户为异常客户')
  expect(app.value('收货仓库')).toBe('沣南库')
  await app.fillIn()
  expect(await app.lastQuery('transCorpTop')).toEqual({
    startAdd: expect.stringMatching(/无锡市$/),
    endAdd: '上海市',
  })
  await app.type('运输单价', '12.5')
  // The third line lies in the receiving depot, so its tick is answered with a prompt.
  await app.tick(2)
  expect(app.text()).toContain('收货仓库与入库选择的仓库不能相同')
  await app.tap('我知道了')
  await app.tick(0, 1)
  expect(app.text()).toContain('数量：2重量：20.000吨')

  await app.tap('申请记录')
  await app.tap('返回')
  // Two lines make 20 t, and 12.5 × 20 = 250.00; a visit to the list keeps the ticks.
  expect(app.value('运输金额')).toBe('250.00')
  // Pulling down clears the ticks, so the amount falls to 0.00, but the price stays.
  await app.pullDown()
  expect([app.value('运输单价'), app.value('运输金额')]).toEqual(['12.50', '0.00'])

  await app.tick(0)
  await app.tap('提交')
  expect(app.toast()).toBe('信息提交成功！')
  expect(pile()).toEqual(['shortTrans/shortTransList'])
  expect(await app.lastQuery('saveShort')).toMatchObject({
    'transBillMain.sortType': '11',
    'transBillMain.depotID': '',
    'transBillMain.receiveDepotID': '802',
    'transBillMain.getCorpID': '6802',
    'transBillMain.receiveAddress': expect.stringContaining('上海市'),
    'transBillMain.bizDate': getDate(),
    'transBillMain.transPriceWeight': '125.00',
    cust: '马建国-13600007101',
    timestamp: expect.stringMatching(/^\d+$/),
  })
})

test('a depot that is typed over holds a short transport until one is chosen', async () => {
  const app = await openForm('short', 90108)
  await app.pick('收货仓库', '沣南库')
  await app.fillIn()
  await app.tick(0)
  await app.type('收货仓库', '昱衡')
  await app.tap('提交')
  // The typed text no longer stands for a depot, so neither it nor the one chosen before may be
  // sent.
  expect([app.toast(), await app.sent('saveShort')]).toEqual(['请从列表中选择收货仓库', []])
})

test('a late success takes no other page away', async () => {
  const app = await openForm('short', 90108)
  await app.pick('收货仓库', '沣南库')
  await app.fillIn()
  await app.tick(0)
  const answer = app.hold('saveShort')
  await app.tap('提交')
  app.outwait()
  await app.tap('返回')
  await app.tap('离开')
  await answer()
  // The user has left the form by now, so the message names its order, and the page they are on
  // stays.
  expect(app.toast()).toBe('订单处理-90108：信息提交成功，您运输单价未填写，请等待承运商报价')
  expect(pile()).toEqual(['/pages/order/orderDetail'])
})

test('a short transport of unpaid goods is refused and stays', async () => {
  const app = await openForm('short', 90113)
  await app.pick('收货仓库', '沣南库')
  await app.fillIn()
  await app.tap('全选')
  await app.tap('提交')
  expect(app.toast()).toBe('短驳操作的货物金额大于客户到款金额，不能进行短驳操作!')
  // The refused input is still there, so leaving asks first; the entry page then takes the form's
  // place.
  await app.tap('入库')
  await app.tap('离开')
  expect(pile()).toEqual(['shortTrans/inWareApply'])
  expect(stack.at(-1)!.params).toEqual({ orderID: 90113, num: 2 })
})

test('goods that the customer fetches are given to no carrier', async () => {
  const app = await openForm('carrier', 90104)
  expect(app.text()).toContain('选择资源')
  // The goods can still be looked at, but there is no button to send them.
  expect(app.text()).not.toContain('提交申请')
})

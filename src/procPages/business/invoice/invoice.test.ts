/*
 * Drives invoice applications through the opened app and judges them by the texts on screen and
 * the bodies sent to the back-end. Tests of ticking, tabs and totals start at the list of items;
 * those of the form open it directly with values such as the list hands over. Replies are held
 * back or steered to reach late, lost and refused answers. Timers are held before a step whose
 * delayed effect matters, so that the toast and the form can still be looked at.
 */
import { expect, test, vi } from 'vitest'
import { holdTimers, loadScreens, openSystem, seeListEnds, type OpenedApp } from '../../../../tests/openApp'

const list = '/procPages/business/invoice/invoice'
const form = '/procPages/business/invoice/invoicepay'
await loadScreens(list, form, '/procPages/business/invoice/detail', '/procPages/info/billing/index')
await loadScreens('/procPages/info/billing/add', '/procPages/info/addr/index', '/procPages/info/addr/add')

const handedOver = { invoice: '88101', allPrice: '1200.00', realMoney: '1200.00', weight: '1.1' }
/**
 * `more` overrides the handed-over values. The account 13800000013, used below, starts without any
 * invoice title or address.
 */
async function openForm(more = {}, account?: string) {
  const app = await openSystem('proc', account)
  await app.open(form, { ...handedOver, balFlag: '1', feeType: '9', ...more })
  return app
}
const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body)
async function fill(app: OpenedApp, texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) await app.type(label, text)
}
/**
 * Needs holdTimers() beforehand, because vitest can advance mocked timers only.
 */
async function wait(app: OpenedApp) {
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
}

test('two items are invoiced to another title, and the invoice is found under 已开票', async () => {
  const app = await openSystem('proc')
  await app.open(list)
  await app.tap('下一步')
  expect(app.toast()).toBe('请选择你要开票的记录！')
  await app.tap('JG10008102')
  await app.tap('JG10008101')
  expect(app.text()).toContain('￥2,040.50')
  await app.tap('下一步')
  await app.tap('选择开票信息')
  await app.tap('无锡分公司')
  await app.tap('显示重量')
  await app.tap('上门取件')
  holdTimers()
  await app.tap('确定')
  // With the timers held, the form is still there after its success, so its button can be pressed
  // once more. The one body expected below shows that this files nothing again, as toMatchObject
  // compares the length of arrays too.
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await app.settle()
  expect(app.toast()).toBe('申请开票成功！')
  // The items were ticked as 8102, 8101 but go out in the list's order. No invoice name was
  // tapped, so `isCC` stays 2 from the terms of fee kind 9 instead of the 0 that belongs to 综合加工费.
  expect(await bodies(app, 'applyInvoice')).toMatchObject([
    {
      strIndex: '88101,88102',
      voiceSum: '2040.50',
      voiceWeight: '3.3',
      isBalFlag: '1',
      billType: '9',
      voiceinfoId: 9712,
      expressID: 9721,
      sendType: 1,
      corpID: 501,
      custMapId: 8801,
      isWeight: 1,
      isPrice: 0,
      isJl: 0,
      taxRate: 1,
      isCC: 2,
      taxRateNew: 13,
    },
  ])
  await wait(app)
  expect(app.text()).not.toContain('JG10008101')
  await app.tap('已开票')
  await app.tap('￥2,040.50')
  expect(app.text()).toMatch(/无锡分公司.*开票中.*JG10008101/)
  expect(app.text()).not.toContain('发票号码')
})

test('only the pending list is searched by fee kind, and not on opening', async () => {
  const app = await openSystem('proc')
  await app.open(list)
  await app.tap('JG10008101')
  await app.tap('仓储发票')
  // Changing the fee kind drops the tick made before, so the total is back at zero.
  expect(app.text()).toMatch(/TD10008121.*￥0\.00/)
  await app.tap('已开票')
  const pager = { pageNum: 1, pageSize: 10, resultCount: 0, totalPage: 0 }
  const all = { procCorpID: '', balFlag: '', payType: '', pager }
  // The first request carries nothing but the pager. The filter fields appear once a kind is
  // tapped, and the fee kind is not passed on to the invoiced list.
  expect(await bodies(app, 'findPendingVoiceList')).toEqual([{ pager }, { ...all, feeType: 3 }])
  expect(await bodies(app, 'findInvoicedList')).toEqual([all])
})

test('a late first tab leaves the total of the second alone', async () => {
  const app = await openSystem('proc')
  // The pending list's reply stays back until `late()` is called, by which time the second tab is
  // showing its own total.
  const late = app.hold('findPendingVoiceList')
  await app.open(list)
  await app.tap('已开票')
  const total = app.top().querySelector('.sums')!.textContent
  expect(total).toMatch(/开票金额：￥[\d,]+\.\d\d/)
  await late()
  expect(app.top().querySelector('.sums')!.textContent).toBe(total)
})

test('an item that is refused or unticked does not say whether the application is settled', async () => {
  seeListEnds()
  const app = await openSystem('proc')
  await app.open(list)
  await app.tap('JG10008104')
  await app.tap('全选')
  expect(app.top().querySelectorAll('[role=checkbox][aria-checked=true]')).toHaveLength(0)

  // These taps tick 8018, add 8101, untick 8018 and are refused at 8017, an unpaid cash order.
  // Just 88101 is left, so `isBalFlag` has to come from it and not from the item tapped last.
  for (const bill of ['JG10008018', 'JG10008101', 'JG10008018', 'JG10008017']) await app.tap(bill)
  expect(app.toast()).toContain('尚未付款的现结订单')
  await app.tap('下一步')
  holdTimers()
  // On the form this is an invoice name, not the list's fee kind. Tapping it brings in its codes,
  // `taxRate` 2 and `isCC` 1.
  await app.tap('仓储发票')
  await app.tap('确定')
  expect(await bodies(app, 'applyInvoice')).toMatchObject([{ strIndex: '88101', isBalFlag: '1', taxRate: 2, isCC: 1 }])
})

// The ceiling for storage fees is itself allowed: 105999.99 goes out, and one cent more is stopped
// before any request.
test.each([
  ['105999.99', 1],
  ['106000.00', 0],
])('an amount of %s in storage fees is sent %i times', async (allPrice, times) => {
  const app = await openForm({ allPrice, feeType: '3' })
  holdTimers()
  await app.tap('确定')
  expect(await app.sent('applyInvoice')).toHaveLength(times)
  expect(app.toast().includes('发票金额<105999.99')).toBe(!times)
})

test('a lost answer leads back to the items', async () => {
  const app = await openForm({ allPrice: '1.00' })
  // After a 504 nobody can tell whether the application was filed, so the user is told that it may
  // have been.
  await app.steer({ backend: 'proc', path: 'api/voice/applyInvoice', status: 504 })
  await app.tap('确定')
  expect(app.text()).toContain('开票申请可能已经提交')
  // This tap answers the notice. The form must be gone afterwards, or the same items could be sent
  // a second time.
  await app.tap('确定')
  expect(app.text()).not.toContain('申请开票金额')
})

test('a refusal keeps the form, and one of its items closes it', async () => {
  const app = await openForm({ allPrice: '1.00' })
  // Steers the first attempt alone. The second gets the ordinary answer, which objects to the sum
  // of 1.00; that concerns the items themselves, so the form closes after a delay.
  await app.steer({ backend: 'proc', path: 'api/voice/applyInvoice', body: { code: 1 } })
  await app.tap('确定')
  expect(app.toast()).toBe('操作失败!')
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('开票金额与费用合计不符')
  await wait(app)
  expect(app.text()).not.toContain('申请开票金额')
})

const newAddress = { 收件人: '陆晓芸', 手机号码: '13900000033', 收件单位: '澜沣', 详细地址: '长安街1号' }

test('a first title and a first address are taken over', async () => {
  const app = await openForm({}, '13800000013')
  expect(app.text()).toMatch(/暂无开票信息.*暂无快递信息/)
  await app.tap('去添加')
  await app.type('单位名称', '苏州恒岳机械制造有限公司')
  await app.tap('提交发票信息')
  await app.tap('去添加')
  await fill(app, newAddress)
  await app.tap('确定')
  holdTimers()
  await app.tap('确定')
  // New records are numbered from 9801 in the order they are added: the title first, then the
  // address.
  expect(await bodies(app, 'applyInvoice')).toMatchObject([{ voiceinfoId: 9801, expressID: 9802 }])
})

test('an address added while choosing is taken, and one deleted there is not sent', async () => {
  const app = await openForm()
  await app.tap('选择邮寄地址')
  await app.tap('新增地址')
  await fill(app, newAddress)
  await app.tap('确定')
  expect(app.text()).toMatch(/申请开票金额.*长安街1号/)

  await app.tap('选择邮寄地址')
  // Counts from zero, so this is the third address, the one just added. With it gone, the form
  // falls back to the first in the list, 9721.
  await app.tap('删除', 2)
  await app.tap('确定')
  await app.tap('返回')
  holdTimers()
  await app.tap('确定')
  expect(await bodies(app, 'applyInvoice')).toMatchObject([{ expressID: 9721 }])
})

// Each case adds a single record, which is why both expect the number 9801.
test.each([
  ['title', 0, 'findVoiceInfoList', { 单位名称: '苏州恒岳机械制造有限公司' }, '提交发票信息', { voiceinfoId: 9801 }],
  ['address', 1, 'findExpresslog', newAddress, '确定', { expressID: 9801 }],
])('a first %s is not left out while it is being read', async (_, nth, path, texts, button, sent) => {
  const app = await openForm({}, '13800000013')
  await app.tap('去添加', nth)
  await fill(app, texts)
  const release = app.hold(path)
  await app.tap(button)
  // The section that is being read again must not claim to be empty. The one 去添加 left belongs to
  // the other section.
  expect(app.text().match(/去添加/g)).toHaveLength(1)
  holdTimers()
  await app.tap('确定')
  expect(app.toast()).toBe('正在加载，请稍后再试')
  await release()
  await app.tap('确定')
  expect(await bodies(app, 'applyInvoice')).toMatchObject([sent])
})

test('what could not be read is read again before the application goes, and a refusal says why', async () => {
  const app = await openForm({}, '13800000013')
  await app.tap('去添加')
  await app.type('单位名称', '苏州恒岳机械制造有限公司')
  await app.steer({ backend: 'proc', path: 'myTEV/voiceInfo/findVoiceInfoList', status: 500 })
  const refused = { code: 500, msg: '地址服务维护中' }
  await app.steer({ backend: 'proc', path: 'api/voice/findExpresslog', body: refused, times: 2 })
  await app.tap('提交发票信息')
  expect(app.text()).toContain('没有加载成功')
  await app.tap('确定')
  // Nothing may be filed while the address is unknown, even though the title has been read by now.
  expect(await bodies(app, 'applyInvoice')).toEqual([])
  expect(app.text()).toMatch(/申请开票金额.*苏州恒岳/)
  // Choosing 上门取件 does not lift the need to know the address: the next attempt is stopped too,
  // with the back-end's own words.
  await app.tap('上门取件')
  await app.tap('确定')
  expect([app.toast(), await bodies(app, 'applyInvoice')]).toEqual(['地址服务维护中', []])
})

test('an item that has slid on to the next page is invoiced once', async () => {
  seeListEnds()
  const app = await openSystem('proc')
  const item = (id: number) => ({ id, feeSum: id, realMoney: 0, gatherType: 1, balFlag: 1, feeCorp: '澜沣' })
  // Two replies for pages one and two, with item 20 on both. `realMoney` is 0, so each item counts
  // with its `feeSum`, here equal to its id: 10 + 20 + 40 = 70, where a double 20 would give 90.
  for (const ids of [
    [10, 20],
    [20, 40],
  ]) {
    const data = { pager: { list: ids.map(item), totalPage: 2 } }
    await app.steer({ backend: 'proc', path: 'api/voice/findPendingVoiceList', body: { code: 0, data } })
  }
  await app.open(list)
  await app.tap('全选')
  await app.tap('下一步')
  await app.tap('确定')
  expect(await bodies(app, 'applyInvoice')).toMatchObject([{ strIndex: '10,20,40', voiceSum: '70.00' }])
})

/*
 * Drives real screens by taps and typing to pin down when guardInput() asks before a page is left.
 * A helper enters or merely touches something, then 返回 is tapped and isOpen() tells whether the
 * page stayed. The first table holds what counts as input, the second what doesn't, and the last
 * test an upload that is still under way.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem, type OpenedApp } from '../../tests/openApp'
import type { System } from './systems'

const shipment = '/dispatchPages/shipments/shipmentsDetail'
const address = '/procPages/info/addr/add'
const pickUp = '/procPages/output/output'
const picker = '/procPages/output/selectGoods'
const card = '/pavexPages/info/addBankinfo'
const invoices = '/pages/index/invoice'
const seal = '/pages/index/userApply'
const process = '/pagesOrder/process/process'
const entry = '/pagesOrder/changeOwner/applyWarehouse'
await loadScreens(shipment, address, pickUp, picker, card, invoices, seal, process, entry)

type Form = [system: System, path: (typeof stack)[number]['path'], params?: object]
const ofShipment: Form = ['dispatch', shipment, { id: 6106 }]
const ofAddress: Form = ['proc', address]
const ofPickUp: Form = ['proc', pickUp]
const ofCard: Form = ['pavex', card]
const ofInvoices: Form = ['zoral', invoices]
const ofProcess: Form = ['zoral', process, { orderID: 90121 }]
const ofEntry: Form = ['zoral', entry, { id: 9010152, orderID: 90101 }]

async function openForm([system, path, params]: Form) {
  const app = await openSystem(system)
  await app.open(path, params as never)
  // Reads the stack anew at each call, so it turns false as soon as another page is on top.
  return { ...app, isOpen: () => stack.at(-1)!.path === path }
}
async function takeGoods(app: OpenedApp) {
  await app.tap('请选择 >')
  for (const name of ['P26C01501', 'P26C01501', '插入']) await app.tap(name)
  await app.tap('返回', 1)
}
/**
 * Serves both tables: KB261205 enters something, while KB999 finds nothing and leaves nothing to
 * lose.
 */
async function scan(app: OpenedApp, code: string) {
  await app.tap('扫码')
  await app.type('手动输入', code)
  await app.tap('确定')
}
async function chooseDay(app: OpenedApp) {
  for (const name of ['代运', '到货日期', '确定']) await app.tap(name)
}
async function calculate(app: OpenedApp) {
  // Whatever was opened over the form must be closed again here, so that the 返回 of the test itself
  // meets the form.
  for (const name of ['订单明细', '外径计算器']) await app.tap(name)
  await app.type('卷重(T)：', '20')
  for (const name of ['关闭', '返回']) await app.tap(name)
}
async function switchTwice(app: OpenedApp) {
  // The first tap notes the switch with its old state. The second brings that state back, so
  // note() drops it from `changed`.
  for (const _ of [1, 2]) await app.tap('批量拆分', 1)
}
async function typeInVain(app: OpenedApp) {
  const field = app.field('收件人')
  // With 张 the field enters `changed` against the empty text it held before; emptied, it matches
  // that again and is taken out.
  field.focus()
  await app.type('收件人', '张')
  await app.type('收件人', '')
}
async function chooseSuggested(app: OpenedApp) {
  app.field('开户银行').focus()
  // The suggestions need the cursor in the field and time to appear before one can be clicked.
  await app.settle()
  app.top().querySelector<HTMLElement>('.suggesting li')!.click()
  await app.settle()
}

test.each<[string, Form, (app: OpenedApp) => Promise<unknown>]>([
  ['typed', ofAddress, (app) => app.type('收件人', '张')],
  ['ticked', ofShipment, (app) => app.tap('选择 KB261201')],
  ['chosen from a sheet', ofPickUp, async (app) => (await app.tap('提货仓库 '), app.tap('宝山钢材仓储园'))],
  ['chosen from a calendar', ofPickUp, chooseDay],
  ['chosen from suggestions', ofCard, chooseSuggested],
  ['chosen on another page', ofPickUp, takeGoods],
  ['scanned', ofShipment, (app) => scan(app, 'KB261205')],
])('what was %s is given up only after a question, by both ways back', async (_, form, enter) => {
  const app = await openForm(form)
  await enter(app)
  await app.tap('返回')
  // Staying must not use up the guard: the step back below has to raise the question a second
  // time.
  await app.tap('继续填写')
  expect(app.isOpen()).toBe(true)
  history.back()
  await app.settle()
  await app.tap('离开')
  expect(app.isOpen()).toBe(false)
  expect(app.text()).not.toContain('放弃填写')
})

// Taps count only if a tick, choice or text differs afterwards, and fields of a search are left
// out by isLoss().
test.each<[string, Form, (app: OpenedApp) => Promise<unknown>]>([
  ['was only filled in by its load', ofShipment, async () => {}],
  ['was unfolded and sorted', ofShipment, async (app) => (await app.tap('展开'), app.tap('库位'))],
  ['has scanned in vain', ofShipment, (app) => scan(app, 'KB999')],
  ['had its sheet opened', ofPickUp, async (app) => (await app.tap('提货仓库 '), app.tap('取消'))],
  ['was searched', ofInvoices, async (app) => (await app.tap('筛选'), app.type('供货单位', '昱衡'), app.tap('确定'))],
  ['had a size worked out', ofProcess, calculate],
  ['had a switch turned on and off', ofEntry, switchTwice],
  ['was typed into and emptied again', ofAddress, typeInVain],
  ['had its goods looked at', ofPickUp, async (app) => (await app.tap('请选择 >'), app.tap('返回', 1))],
])('a form that %s goes without a question', async (_, form, use) => {
  const app = await openForm(form)
  await use(app)
  // A question would keep the page on top, so a single tap being enough shows that none was asked.
  await app.tap('返回')
  expect(app.isOpen()).toBe(false)
})

test('a photo on its way is no submission, and its arrival answers no question', async () => {
  const app = await openForm(['zoral', seal])
  // Keeps the upload's answer back until arrive() is called, so the question opens while the file
  // is still on its way.
  const arrive = app.hold('uploadMultipartFileList')
  await app.upload(['contract.jpg'])
  await app.tap('返回')
  await arrive()
  // This title needs holdsInput() to be true and no submission to be unanswered; otherwise it
  // would read 附件正在上传 or 正在提交. That it still shows after the arrival means the question was left
  // open.
  expect(app.text()).toContain('放弃填写？')
})

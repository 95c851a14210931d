/*
 * Checks the texts, buttons and events of the pop-ups. `show` mounts one on a page, collects what
 * it sends and offers its buttons by name; the tables give the props, the words expected and often
 * the events that taps have to send. The listeners just record, so a pop-up stays open after a tap
 * and its other buttons can be tried in turn. Amounts, dates and markup are compared as the user
 * reads them.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent, h, type Component } from 'vue'
import { settings } from '@/settings'
import { Page, providePage } from '@/shell/pages'
import { storage } from '@/shell/storage'
import BulletFrame1 from './BulletFrame1.vue'
import BulletFrame2 from './BulletFrame2.vue'
import BulletFrame4 from './BulletFrame4.vue'
import BulletFrameHx, { type OrderMoney } from './BulletFrameHx.vue'
import Tip from './Tip.vue'

/** A pop-up on a page, with the events that it has sent. */
async function show(popup: Component, props: object = {}) {
  const events: unknown[][] = []
  const names = ['hideModal', 'enter', 'gotoUrl', 'submit', 'reminder', 'setIsBullOpen']
  // Turns hideModal into onHideModal, the form in which Vue takes a listener as a prop. An event
  // missing from `names` isn't recorded.
  const listeners = names.map((name) => [
    `on${name[0]!.toUpperCase()}${name.slice(1)}`,
    (value: unknown) => events.push([name, value]),
  ])
  const page = defineComponent(() => {
    providePage(new Page('/pages/home/home'))
    return () => h('div', h(popup, { ...props, ...Object.fromEntries(listeners) }))
  })
  const shown = mount(page)
  onTestFinished(() => shown.unmount())
  // Waits for parts that load on demand, then for the rendering that follows; read earlier, the
  // text could be incomplete.
  await vi.dynamicImportSettled()
  await flushPromises()
  const buttons = () => shown.findAll('button')
  return {
    events,
    // A button that shows just an icon has its name in aria-label, which goes before its text.
    buttons: () => buttons().map((button) => button.attributes('aria-label') ?? button.text()),
    text: () => shown.text().replace(/\s+/g, ' '),
    // `nth` counts from 0 among buttons of the same name. An unknown name throws here.
    tap: (text: string, nth = 0) =>
      buttons()
        .filter((button) => (button.attributes('aria-label') ?? button.text()) === text)
        [nth]!.trigger('click'),
  }
}

const asked = [
  ['取消', 'hideModal'],
  ['确定', 'enter'],
]
const told = [['我知道了', 'hideModal']]
// Layouts 1, 3, 5, 6 and 8 render markup, while 2, 4 and 7 show it as typed. The type may be a
// number or a string.
test.each([
  [1, '先<b>付款</b>', '先付款', asked],
  ['2', '<b>先付款', '<b>先付款', told],
  [3, '先<b>付款</b>', '先付款', told],
  [4, '<b>先付款', '<b>先付款', asked],
  ['4', '先付款', '先付款', asked],
  [5, '先<b>付款</b>', '先付款', [['我知道了', 'gotoUrl']]],
  [6, '先<b>付款</b>', '先付款', told],
  [7, ['一', '<b>二'], '一<b>二', told],
  [7, [], '', told],
  [8, '先<b>付款</b>', '先付款', asked],
])('layout %s of the general dialog with %s', async (type, txt, text, buttons) => {
  const dialog = await show(BulletFrame1, { content: { type, txt } })
  // The whole text is compared, so an extra word or a further named button in it fails too.
  expect(dialog.text().replace(/ /g, '')).toBe(text + buttons.map(([name]) => name).join(''))
  for (const [name] of buttons) await dialog.tap(name!)
  expect(dialog.events).toEqual(buttons.map(([, event]) => [event, false]))
})

test('the general dialog shows nothing without a layout, and the consent whatever the text', async () => {
  for (const type of [null, '', 0, 10, undefined]) {
    expect((await show(BulletFrame1, { content: { type, txt: '先付款' } })).text()).toBe('')
  }
  expect((await show(BulletFrame1)).text()).toBe('')
  const consent = await show(BulletFrame1, { content: { type: 9, txt: '先付款' } })
  expect(consent.text()).toContain('请您仔细阅读《Tevrin网服务协议》和《隐私政策》全部条款')
  expect(consent.text()).not.toContain('先付款')
  expect(consent.buttons().slice(-2)).toEqual(['不同意', '同意'])
})

// Without `conten` the built-in text asks for a yes or no, sent as true and false. A given text
// has one button, which sends false even when its title is blank.
test.each([
  [undefined, '温馨提示', ['我同意接受', '我拒绝接受'], [true, false]],
  [{ title: '规则', data: [{ id: 1, info: '一、总则' }], buttonTitle: '确定' }, '规则一、总则', ['确定'], [false]],
  [{ title: '规则', data: [], buttonTitle: ' ' }, '规则', [''], [false]],
])('the agreement %o', async (conten, text, buttons, answers) => {
  const agreement = await show(BulletFrame2, { conten })
  expect(agreement.text().replace(/ /g, '')).toBe(text + buttons.join(''))
  for (const name of buttons) await agreement.tap(name)
  expect(agreement.events).toEqual(answers.map((answer) => ['reminder', answer]))
})

/**
 * With isQshow false the two special prompts, for the text '1' and for a record of type 1, stay
 * empty, but an ordinary text still shows.
 */
const limit = { ched: 12500.5, userPavextMoney: 2500, availablePavexMoney: '18000', orderID: 7 }
test.each([
  ['请<b>先</b>付款', true, '请先付款'],
  ['请<b>先</b>付款', false, '请先付款'],
  ['1', true, '3MB'],
  ['1', false, ''],
  [{ type: '1', ...limit }, true, '可用Pavex余额：18,000.00元'],
  [{ type: 1, ...limit }, false, ''],
])('the prompt with %o and isQshow %s', async (content, isQshow, text) => {
  const tip = await show(Tip, { open: true, content, isQshow })
  if (text) expect(tip.text()).toContain(text)
  else expect(tip.text()).toBe('')
  // The closing button is there even when the prompt shows no text.
  await tip.tap('关闭')
  expect(tip.events).toEqual([['hideModal', false]])
})

test('the offer of the wallet gives back the record that it was given', async () => {
  const content = { type: 1, ...limit }
  const tip = await show(Tip, { open: true, content })
  await tip.tap('立即使用')
  expect(tip.events).toEqual([['submit', content]])
  // Without `open` the same content shows nothing.
  expect((await show(Tip, { content })).text()).toBe('')
})

const review = { permitType: 1, permitTypeName: '通过', permitDate: '2026-12-20', billType: '17' }
// Without a log there is no record, and permitType 3 is still pending. Shares of 5 and 0 read 5%
// and 无, and a missing one reads 无 too, but the string '0' alone gives --.
test.each([
  [{}, /^暂无记录$/],
  [{ billFlowLogNew: null, applySale: null }, /^暂无记录$/],
  [{ billFlowLogNew: { permitType: '3' } }, /^流程审批中，请耐心等待$/],
  [
    { billFlowLogNew: { ...review, permitType: 2, permitTypeName: '拒绝', remarkToOperator: '重填' } },
    /^审批拒绝审批意见重填审批日期2026-12-20$/,
  ],
  [{ billFlowLogNew: { ...review, permitType: 2, permitTypeName: '拒绝' } }, /^审批拒绝审批日期2026-12-20$/],
  [{ billFlowLogNew: { ...review, billType: 3 } }, /^审批通过审批日期2026-12-20$/],
  [
    { billFlowLogNew: review, applySale: { creditTerm: 30, percentage: 5, percentageHH: 0 } },
    /账期30天额度-万元Pavex比例5%\(加盟\)无\(合伙\)$/,
  ],
  [{ billFlowLogNew: review, applySale: { percentageHH: 3 } }, /Pavex比例无\(加盟\)3%\(合伙\)$/],
  [{ billFlowLogNew: review, applySale: {} }, /Pavex比例无\(加盟\)无\(合伙\)$/],
  [{ billFlowLogNew: review, applySale: { percentageHH: '0' } }, /Pavex比例--$/],
])('the approval log of %o', async (props, text) => {
  const log = await show(BulletFrame4, props)
  expect(log.text().replace(/ /g, '')).toMatch(text)
  await log.tap('关闭')
  expect(log.events).toEqual([['setIsBullOpen', false]])
})

// sinceBackDate keeps its time, while saleBackDate is cut to the day: 2026-12-31 10:00 reads
// 2026-12-31. A missing flag reads 否.
test.each([
  [
    { outType: 3001, conType: 131009, sinceBackDate: '2026-12-31 10:00', isSinceBack: 1 },
    /自提委托书2026-12-31 10:00是$/,
  ],
  [{ outType: '3001', conType: '131001' }, /对账函---否$/],
  [{ saleBackDate: '2026-12-31 10:00', isSaleBack: '1' }, /销售合同2026-12-31是/],
])('the documents of %o', async (gatherList, text) => {
  expect((await show(BulletFrameHx, { content: { type: 3, gatherList } })).text()).toMatch(text)
})

test.each<OrderMoney>([
  { type: 1, saleBillMain: { corp: '澜沣' }, behalfLines: [] },
  { type: 2, gatherList: [] },
])('order money of type $type without lines says so', async (content) => {
  expect((await show(BulletFrameHx, { content })).text()).toContain('暂无信息')
})

test('each payment on behalf has its certificate, for a person with the ID card and room for a signature', async () => {
  // What both payments share. The first adds a contract sum of its own, 8000; the second has none,
  // so its certificate falls back on the 9000 of saleBillMain.
  const line = { createDate: '2026-12-02', behalfMoney: 1200.5, leftMoney: 3000, bizDate: '2026-12-26' }
  const content: OrderMoney = {
    type: 1,
    saleBillMain: { corp: '澜沣', billNo: 'XS7', conMoney: 9000 },
    behalfLines: [
      { ...line, recordType: 0, corpName: '祁衡', behalfType: 1, conMoney: 8000 },
      { ...line, recordType: 1, corpName: '周启明', cardNo: '310113', payDate: '2026-12-31' },
    ],
  }
  // A person's certificate takes the name of the ID card's picture from this stored record. The
  // back, stored without a path, doesn't appear.
  storage.set('userInfo', { cardFirstName: '正面.jpg', cardFirstPath: 'a.jpg', cardSecondName: '反面.jpg' } as never)
  const popup = await show(BulletFrameHx, { content })
  expect(popup.text()).toContain('您于 2026-12-02 找 《祁衡》代《澜沣》 付款￥1,200.50')
  expect(popup.text()).toContain('您于2026-12-02承诺 《澜沣》在2026-12-31 前付款货款￥1,200.50')

  await popup.tap('查看代付款证明')
  expect(popup.text()).toContain(
    `应向${settings.platformCorpName}支付合同货款人民币8,000.00元。截至2026年12月26日，尚有货款人民币3,000.00元未支付。`,
  )
  expect(popup.text()).toContain('人民币1,200.50元，大写金额壹仟贰佰元伍角整')
  expect(popup.text()).toMatch(/代付单位\(签字\+按手印\)：祁衡/)
  expect(popup.text()).not.toContain('身份证')

  await popup.tap('查看代付款证明', 1)
  expect(popup.text()).toContain('支付合同货款人民币9,000.00元')
  expect(popup.text()).toContain('周启明（身份证号码：310113）代澜沣')
  expect(popup.text()).toMatch(/附【周启明】的身份证： ?正面.jpg ?被代付单位/)
  // For the first payer a name stands behind this label; here nothing does, which leaves the room
  // to sign.
  expect(popup.text()).toMatch(/代付单位\(签字\+按手印\)： ?日/)
})

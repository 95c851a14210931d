/*
 * Runs the sign-off screen and its neighbours inside the opened app, with back-end replies
 * replaced where a case needs its own data. The tests go from the cards and their buttons to the
 * tabs, the page stack, the ticked goods lines and the sending of a sign-off. A reply has to be
 * steered before the action that asks for it, which for the lists is the opening of the screen.
 */
import { expect, test, vi } from 'vitest'
import { returnTo, stack } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../tests/openApp'

const path = '/pagesOrder/sign/sign'
const orderID = 90124
/**
 * Leaves out the bottom page of the stack, so ['sign'] means one screen on top of it.
 */
const pile = () => stack.slice(1).map((page) => page.path.split('/').at(-1))
const loaded = (data: object) => ({ backend: 'zoral', path: 'wechat/sign/sign', body: { data } })
const foot = (app: OpenedApp) => app.top().querySelector('.action-bar')!.textContent.replace(/\s/g, '')
async function tick(app: OpenedApp, ...places: number[]) {
  for (const at of places) app.top().querySelectorAll<HTMLElement>('.card [role=checkbox]')[at]!.click()
  await app.settle()
}
async function openSign(params: object = {}) {
  const app = await openSystem('zoral')
  await app.open(path, { orderID, ...params })
  return app
}

const returned = '退回，签收附件不符合要求'
// Codes come as numbers or strings and must give the same result. The last column is the purpose
// passed on: 1 to apply or hand in files, 2 to view. In the sixth row the tag says returned, but
// the bill isn't applied for yet, so its button still starts an application.
test.each([
  [0, 0, null, '可出库', '出库申请', 1],
  ['0', '1', 0, '待确认', '查看', 2],
  [0, -1, 0, returned, '出库申请', 1],
  [1, 0, 0, '已出库', '查看', 2],
  [0, 1, '-1', returned, '提交签收附件', 1],
  [0, 0, -1, returned, '出库申请', 1],
  [1, 1, -1, returned, '查看', 2],
  [0, 5, 0, undefined, '出库申请', 1],
])(
  'isOut %j, outPermit %j, isSureSignFile %j: %s, %s',
  async (isOut, outPermit, isSureSignFile, state, text, status) => {
    const app = await openSystem('zoral')
    await app.steer(loaded({ pickBillMains: [{ id: 9012456, sortType: 22, isOut, outPermit, isSureSignFile }] }))
    await app.open(path, { orderID })
    expect(app.top().querySelector('.card .tag')?.textContent).toBe(state)
    const button = app.top().querySelector<HTMLElement>('.card button')!
    expect(button.textContent.trim()).toBe(text)
    button.click()
    expect(stack.at(-1)!.params).toEqual({ id: orderID, pickBillMainId: 9012456, status, sign: 1 })
    await app.settle()
  },
)

test('only a carrier’s bill shows its details', async () => {
  const app = await openSystem('zoral')
  // The ids are the array positions, so TD0 is the bill with sortType '22', which counts although
  // it is a string.
  const pickBillMains = ['22', 11, 33].map((sortType, id) => ({ id, sortType, billNo: `TD${id}`, isOut: 1 }))
  await app.steer(loaded({ pickBillMains }))
  await app.open(path, { orderID })
  expect(app.text()).toMatch(/TD0.*运输类型成品运输.*申请时间--/)
  expect(app.text()).not.toMatch(/TD1|TD2/)
  expect(app.text().match(/已出库/g)).toHaveLength(3)
})

// The strip needs a matching pair, 3 with 6 or 5 with 7; 5 with 6 doesn't bring it up.
test.each([
  [{ num: 0 }, false, false],
  [{ transType: 5, index: 6 }, false, false],
  [{ transType: '3', index: '6', num: '1' }, true, false],
  [{ transType: 5, index: '7' }, true, false],
  [{ num: '1' }, false, true],
])('opened with %j: strip %s, goods lines %s', async (params, strip, lines) => {
  const app = await openSign(params)
  expect([app.text().includes('开票申请'), app.text().includes('选择资源')]).toEqual([strip, lines])
})

test('a return shows the tab that it asks for, whatever the screen was opened with', async () => {
  const app = await openSign({ transType: 3, index: 6 })
  // The rounds go 1, 0, 1, so a screen that heeded just its first return would fail.
  for (const [num, text] of [
    [1, '选择资源'],
    [0, '可出库'],
    [1, '选择资源'],
  ] as const) {
    await app.open('/pagesOrder/sign/signCHistory', { orderID })
    await returnTo(path, { orderID, num })
    await app.settle()
    expect([pile(), app.text()]).toEqual([['sign'], expect.stringContaining(text)])
  }
  await app.tap('确认签收')
  expect(app.text()).toContain('可出库')
})

test('sign-off and invoice lead to one another without piling up, within the last sign-off stage', async () => {
  const app = await openSign({ transType: 5, index: 7 })
  await app.tap('开票申请')
  expect([pile(), app.top().querySelector('[aria-current]')!.textContent]).toEqual([
    ['sign', 'invoiceApply'],
    '签收确认',
  ])
  await app.tap('确认签收')
  expect(pile()).toEqual(['sign'])
  await app.tap('开票申请')
  await app.tap('出库申请')
  // The screen was opened with index 7 and comes back with 6, so the way back sets its own
  // parameters.
  expect([pile(), stack.at(-1)!.params.index]).toEqual([['sign'], 6])
})

test('ticked lines count with their signed weight and their invoice amount, until the next load', async () => {
  const app = await openSystem('zoral')
  const pickLines = [
    { id: 1, outWeight: '2.5', backWeight: 0.5, unitPrice: '400', difPrice: '50' },
    { id: 2, outWeight: 1.005, backWeight: null, unitPrice: 1, difPrice: null },
  ]
  // Two replies, because pulling down loads the lines again.
  await app.steer({ ...loaded({ pickLines }), times: 2 })
  await app.open(path, { orderID, num: 1 })
  // First line: (2.5 − 0.5) × (400 + 50) = 900.00. In the second the nulls count as zero, and
  // 1.005 is shown as 1.01.
  expect(app.text()).toMatch(/签收记录（0）.*开票重量\(吨\)2.000.*开票金额\(元\)900.00.*开票金额\(元\)1.01/)
  await app.tap('确认收货')
  expect([app.toast(), await app.sent('sureApplyPickSteel')]).toEqual(['请选择收货明细！', []])

  await tick(app, 0)
  // The foot adds the signed 2.5, not the invoice weight of 2.
  expect(foot(app)).toContain('已选2.500吨，共￥900.00')
  await tick(app, 1)
  // The label stays 全选 though both lines are ticked by hand; it turns to 全不选 when tapped.
  expect(foot(app)).toContain('全选已选3.505吨，共￥901.01')
  await app.tap('全选')
  expect(foot(app)).toContain('全不选已选3.505吨')
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(foot(app)).toContain('全选已选0.000吨，共￥0.00')
})

test('a sign-off is sent once, takes the form’s place with its record, and the arrow leads to what is left', async () => {
  const app = await openSign({ num: 1 })
  await tick(app, 2, 1)
  // Holding the answer back lets the second click fall while the first request is pending, and
  // still one request may go out.
  const answer = app.hold('sureApplyPickSteel')
  await app.tap('确认收货')
  app.top().querySelector<HTMLElement>('.action-bar .van-button')!.click()
  await answer()
  const sent = await app.sent('sureApplyPickSteel')
  expect(sent.map(({ query }) => query.pickMainIDs)).toEqual([['9012464002', '9012464003']])
  expect([app.toast(), pile()]).toEqual(['提交成功!', ['signCHistory']])
  await vi.waitFor(() => expect(app.text().match(/已收货/g)).toHaveLength(3))

  await app.tap('返回')
  expect([pile(), app.top().querySelectorAll('.line').length]).toEqual([['sign'], 1])
  expect(app.text()).toContain('签收记录（3）')
})

test('a sign-off that is refused or gets no answer keeps its ticks', async () => {
  const app = await openSign({ num: 1 })
  const endpoint = { backend: 'zoral', path: 'sign/sureApplyPickSteel' }
  await app.tap('全选')
  await app.steer({ ...endpoint, body: { message: 'FAIL' } })
  await app.tap('确认收货')
  expect(app.toast()).toBe('提交失败!')
  // A gateway timeout leaves open whether the sign-off was taken in, so the text differs from that
  // of a plain refusal.
  await app.steer({ ...endpoint, status: 504 })
  await app.tap('确认收货')
  expect(app.text()).toContain('签收可能已经提交')
  await app.tap('确定')
  expect(foot(app)).toContain('已选30.000吨，共￥118,475.00')
})

test('a failure brings back no tick that an earlier return has taken away', async () => {
  const app = await openSign({ num: 1 })
  const boxes = () => [...app.top().querySelectorAll<HTMLElement>('.card [role=checkbox]')]
  const ticked = () => boxes().map((box) => box.getAttribute('aria-checked'))
  boxes()[0]!.click()
  // The return clears the first tick. Putting back a copy of the ticks from before it would revive
  // that one after the failure.
  await stack.at(-1)!.fire('return')
  await app.settle()
  boxes()[1]!.click()
  await app.settle()
  const before = ticked()
  await app.steer({ backend: 'zoral', path: 'sign/sureApplyPickSteel', body: { message: 'FAIL' } })
  await app.tap('确认收货')
  expect([before.slice(0, 2), ticked()]).toEqual([['false', 'true'], before])
})

test('a record shows its lines with the back-end’s totals', async () => {
  const app = await openSystem('zoral')
  // This record carries no figures, so the totals expected below can't come from it.
  await app.steer(loaded({ pickMains: [{ id: 9012467, orderID }] }))
  await app.open('/pagesOrder/sign/signCHistory', { orderID })
  await app.tap('查看明细')
  expect(app.text()).toMatch(/^90124代客户签收记录.*签收20.000吨，\s?开票78,475.00元.*9.500.*38,475.00/)
})

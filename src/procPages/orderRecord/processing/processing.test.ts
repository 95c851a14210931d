/*
 * Tests the detail page of a processing order and the quality sheet, partly through the whole app
 * and partly by calling their rules directly. The order's tests agree to it or cancel lines, then
 * check what was sent, what the page says and which page is left on the stack. Held timers make
 * the two seconds between success and leaving exact. The sheet's tests check which tables and
 * ticks appear.
 */
import { describe, expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { productColumns } from './qualitySheet'
import { offersOf, priceOf, titleOf } from './rules'

const list = '/procPages/orderRecord/processingList/processingList'
const detail = '/procPages/orderRecord/processingOrderConfirmed'

const steer = (app: OpenedApp, name: string, reply: object) =>
  app.steer({ backend: 'proc', path: `api/procMain/${name}`, ...reply })
/**
 * The name may be a part of the path, which is how 'OfCancel' finds the cancelling requests below.
 */
const bodies = async (app: OpenedApp, name: string) => (await app.sent(name)).map(({ body }) => body)

describe('a processing order', () => {
  /** Above the list, with the clock held. */
  async function open(id: number, navActive = 1) {
    const app = await openSystem('proc')
    await app.open(list, { navActive })
    await app.open(detail, { id, navActive })
    // Held only after both pages are open, so that loading them doesn't depend on pass().
    holdTimers()
    return app
  }
  async function confirmed(app: OpenedApp, button: '同意加工' | '取消加工') {
    await app.tap(button)
    await app.tap(button === '同意加工' ? '同意整单' : '取消明细')
  }

  test('shows its plans and requirements', async () => {
    const app = await open(7101)
    // Some figures follow from others: 250 sheets at 125 a pack make 2 packs, and 3.000 tons less
    // 2.944 leave 0.056.
    for (const text of [
      '第1次加工重量：7.500吨中切1刀后 外径：1.2m收余卷：2.0*1250*C收余卷重量：2.000吨',
      '横切重量：3.140吨，余4.060吨剩余边宽：50.000mm纵剪尺寸：2.0*(400*2+200*2)*C',
      '规格 厚：2.0* 宽400* 长2000数量 250张重量 3.140吨每包标准125张包数约2包',
      '第2次加工重量：3.000吨横切重量：2.944吨，余0.056吨',
      '出库重量要求过磅',
      '贴膜要求不贴膜不良品单独打包公司抬头无',
    ]) {
      expect(app.text()).toContain(text)
    }
    expect(stack.at(-1)!.title.value).toBe('待确认')
  })

  test('is agreed to once, stays busy, and gives way to the list below', async () => {
    const app = await open(7101)
    await confirmed(app, '同意加工')
    expect(app.toast()).toBe('操作成功!')
    // The page leaves 2000 ms after success. At 1900 it must still stand and ignore all three
    // buttons; the 100 that follow bring the list back.
    await app.pass(1900)
    for (const button of ['同意中', '全选', '取消加工']) await app.tap(button)
    expect(await bodies(app, 'updateProcMainOfPermitSure')).toEqual([{ id: 7101 }])
    await app.pass(100)
    expect(stack.slice(1)).toMatchObject([{ path: list }])
    expect(app.text()).toContain('JG10007104')
    expect(app.text()).not.toContain('JG10007101')
  })

  // Opened without the list below, the page still has to lead there, with the tab it was given.
  test('goes back to the processing list on its tab, also when that is not open below', async () => {
    const app = await openSystem('proc')
    await app.open(detail, { id: 7103, navActive: 2 })
    await app.tap('返回', 1)
    expect(stack.slice(1)).toMatchObject([{ path: list, params: { navActive: 2 } }])
  })

  test('cancels only what is ticked, and shows no cancelled line when the new load fails', async () => {
    const app = await open(7101)
    await app.tap('取消加工')
    expect(app.toast()).toBe('请选择需要取消的明细')
    await app.tap('选择C26J09102')
    // Makes the load after the cancelling fail. The old lines must not stay in view then, as one
    // of them has just been cancelled.
    await steer(app, 'searchProcMainDetail', { status: 500 })
    await confirmed(app, '取消加工')
    expect(app.text()).not.toContain('C26J09102')
    await app.tap('重新加载')
    expect(app.text()).toContain('C26J09101')

    // One line is left by now. Cancelling it leaves the order without lines, and the page gives
    // way to the list as it does after agreeing.
    await app.tap('全选')
    await confirmed(app, '取消加工')
    await app.pass(2000)
    expect(await bodies(app, 'OfCancel')).toEqual([
      { id: 7101, idStr: '71012' },
      { id: 7101, idStr: '71011' },
    ])
    expect(stack.slice(1)).toMatchObject([{ path: list }])
  })

  test('never cancels a processed line, and a modified one only when it is ticked by hand', async () => {
    const app = await openSystem('proc')
    // A is processed, B modified, with its flag as a text, and C neither.
    const procLines = [
      { id: 1, bagCode: 'A', isprocend: 1, modifyFlag: 2 },
      { id: 2, bagCode: 'B', isprocend: 0, modifyFlag: '1' },
      { id: 3, bagCode: 'C' },
    ]
    await steer(app, 'searchProcMainDetail', { body: { data: { procMain: { checkFlag: 0 }, procLines } }, times: 3 })
    // Both cancellings are refused, so all three lines are still there for the second round.
    await steer(app, 'updateProcMainOfCancel', { body: { code: 500 }, times: 2 })
    await app.open(detail, { id: 7103, navActive: 2 })
    await app.tap('全选')
    await app.tap('选择A')
    await confirmed(app, '取消加工')
    await app.tap('选择B')
    await confirmed(app, '取消加工')
    // 全选 ticks C alone and the tap on A does nothing, hence '3'. B joins when ticked by hand, and
    // the ids go in the order of the lines, '2,3', not in that of the ticking.
    expect(await bodies(app, 'OfCancel')).toMatchObject([{ idStr: '3' }, { idStr: '2,3' }])
    await app.tap('全不选')
    expect(app.top().querySelector('[aria-checked=true]')).toBeNull()
  })

  test.each([
    [{ body: { code: '400' } }, '数据有误、该订单已作废、该订单关联费用已结算。'],
    [{ body: { code: 500, data: '异常' } }, '操作失败'],
    [{ body: { code: 0, data: '订单已锁定' } }, '订单已锁定'],
    [{ body: {} }, '操作失败!'],
    [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
  ])('stays and says why after %j', async (reply, reason) => {
    const app = await open(7101)
    await steer(app, 'updateProcMainOfPermitSure', reply)
    await confirmed(app, '同意加工')
    // Some reasons come as a toast and others in a dialog that has to be closed, so the text of
    // the page is read when there is no toast.
    expect(app.toast() || app.text()).toContain(reason)
    if (!app.toast()) await app.tap('关闭')
    // Longer than a success would need to leave, so the button still there proves that the page
    // stays.
    await app.pass(2000)
    expect(app.text()).toContain('同意加工')
  })

  test.each([
    // permit, checkFlag, createBillType, tab
    [[0, 0, 1, 1], '待确认', '0.00', 'hasBar canCancel'],
    [['1', 0, '1', 4], '待确认', '110.00', 'hasBar canCancel canAgree'],
    [[1, 0, 2, 1], '待确认', '110.00', 'hasBar canCancel'],
    [[4, 0, 2, '3'], '加工中', '110.00', ''],
    [[4, 1, 1, 3], '已加工', '110.00', ''],
    [[4, 1, 2, 3], '已加工', '110.00', 'hasBar'],
    [[7, 1, 1, 4], '', undefined, 'hasBar'],
  ])('in the state %j', ([permit, checkFlag, createBillType, tab], title, price, offers) => {
    // The price is 110 in all rows, so '0.00' and undefined come from the permit: 0 hides the
    // amount, and 7, which is unknown, gives neither title nor price. Rows two and three show that
    // createBillType 2 takes canAgree away.
    const order = { permit, checkFlag, createBillType, procPrice: 110 }
    // Keeps the names of the offers that are true, so one text per row shows both what is offered
    // and what is not.
    const offered = Object.entries(offersOf(order, [{ id: 1 }], tab!)).flatMap(([name, is]) => (is ? name : []))
    expect([titleOf(order), priceOf(order), offered.join(' ')]).toEqual([title, price, offers])
  })
})

describe('a quality sheet', () => {
  async function open(id: number) {
    const app = await openSystem('proc')
    await app.open('/procPages/orderRecord/lookProcMainCheckDetail', { id })
    return app
  }

  test('shows the measurements and ticks the checks that were passed, for good', async () => {
    const app = await open(7501)
    // This check was not passed. The tap must leave it unticked, as the sheet is only for reading.
    await app.tap('木架整齐无外露')
    const ticked = [...app.top().querySelectorAll('[aria-checked=true]')].map(({ textContent }) => textContent.trim())
    expect(ticked).toEqual(['卷曲整齐', '卷心圆整无塌卷', '堆垛整齐', '包装美观、牢固'])
    expect(app.text()).toContain('宽度镰刀弯长度对角线平整度板面毛刺')
  })

  // The first two sheets exist but lack one part and raise no toast; the third is not found, and
  // its reason shows both on the page and as a toast.
  test.each([
    [7502, '母材检查', '暂无数据', ''],
    [7503, '成品检查', '成品包装', ''],
    [7599, '母材检查', '质量跟踪单不存在', '质量跟踪单不存在'],
  ])('%i has no %s', async (id, absent, present, toast) => {
    const app = await open(id)
    expect(app.text()).not.toContain(absent)
    expect(app.text()).toContain(present)
    expect(app.toast()).toBe(toast)
  })

  test('has the tables that its first product fills, if only with zeros', () => {
    // Zeros count as filled, the text '0' too, but the empty widthMid does not, so the width table
    // is dropped. The second product has all its widths and still doesn't bring it back, because
    // the first one decides.
    const first = { camberHead: 0, camberMid: 0, camberTail: '0', widthHead: 620, widthMid: '', widthTail: 620 }
    expect(productColumns([first, { ...first, widthMid: 620 }]).map(({ title }) => title)).toEqual(['镰刀弯'])
  })
})

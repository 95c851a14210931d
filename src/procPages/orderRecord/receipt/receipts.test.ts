/*
 * Drives the receipt pages in the opened app and checks them by what the user sees and what the
 * back-end gets. A detail is opened above the receipts list, replies are steered by the name of
 * the call, and buttons are tapped by their text. The outcome is read from the toast, the page
 * text, the sent bodies and the page stack. A steered reply serves one call and the next gets the
 * back-end's ordinary answer, which is how a refusal followed by a success is played. Time moves
 * by `pass` on held timers, so a test can stop shortly before a page leaves.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack, type ParamsOf, type Path } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { feeFacts } from './rules'

const list = '/procPages/orderRecord/warehousing/warehousing'
const forecast = '/procPages/orderRecord/preLoading'
const rawMaterial = '/procPages/orderRecord/prewarehousingdetails'
const products = '/procPages/orderRecord/preDetails'
const rawReceipt = { id: 5301, billNo: 'RK10005301', library: '宝山钢材仓储园' }

/** A detail above the list, with the clock held. */
async function open<P extends Path>(path: P, params: ParamsOf<P>) {
  // The list is opened first because the details lead back to it. The timers are held only once
  // both pages are open, so that opening doesn't wait on a stopped clock.
  const app = await openSystem('proc')
  await app.open(list, { navActive: 0 })
  await app.open(path, params)
  holdTimers()
  return app
}
const steer = (app: OpenedApp, name: string, reply: object) =>
  app.steer({ backend: 'proc', path: `api/procMain/${name}`, ...reply })
/**
 * In order of sending, and empty if there was no such call, so one `toEqual` checks both the
 * content and the number of calls. Part of a path is enough as the name: 'ByStockID' finds
 * queryProcMainByStockID.
 */
const bodies = async (app: OpenedApp, name: string) => (await app.sent(name)).map(({ body }) => body)
/**
 * Leaves out the lowest page of the stack. A result of the list alone means that the detail above
 * it has closed.
 */
const openPaths = () => stack.slice(1).map(({ path }) => path)

describe('a forecast', () => {
  test('is cancelled once, stays busy, and gives way to the list below', async () => {
    const app = await open(forecast, { id: 5202 })
    expect(app.text()).toContain('重量：27.500吨')
    await app.tap('取消入库')
    expect(app.text()).toContain('你确定要取消此笔入库预报吗?')
    await app.tap('取消预报')
    expect(app.toast()).toBe('删除成功')
    // The page leaves 2500 ms after the success. At 2400 it is still there with its button reading
    // 取消中, and neither that button nor the deletion of a line may send anything more: a second
    // request would show as a second body below.
    await app.pass(2400)
    await app.tap('取消中')
    await app.tap('删除')
    expect(await bodies(app, 'ByStockID')).toEqual([{ id: 5202 }])
    expect(await bodies(app, 'deleteWareHouseinMain')).toEqual([{ id: 5202 }])

    // Completes the 2500 ms. The list that comes up must no longer show the cancelled forecast,
    // while its neighbour stays.
    await app.pass(100)
    expect(openPaths()).toEqual([list])
    expect(app.text()).toContain('YRK10005201')
    expect(app.text()).not.toContain('YRK10005202')
  })

  test('names the processing order of a line before it deletes that line', async () => {
    const app = await open(forecast, { id: 5201 })
    // The first line is asked about and kept, the second deleted. The single body with id 41002
    // shows that keeping sends nothing.
    await app.tap('删除', 0)
    await app.tap('保留')
    await app.tap('删除', 1)
    expect(app.text()).toContain('该货物已关联加工单：JG10007108，删除后将连同该加工单一并更新。大侠，您确认删除吗？')
    await app.tap('删除明细')
    expect(await bodies(app, 'deleteWareHouseinLine')).toEqual([
      { id: 41002, pages: { pageNum: '1', pageSize: '10', totalPage: 0 } },
    ])
  })

  test('loads again after a deletion without an answer, which may have been done', async () => {
    const app = await open(forecast, { id: 5202 })
    expect(app.text()).toContain('H26H08201')
    // The deletion gets a 504 although it is carried out. Only a page that loads again can notice
    // this; one that took the 504 for a failure would go on showing the bundle.
    await steer(app, 'deleteWareHouseinLine', { status: 504, booked: true })
    await app.tap('删除', 0)
    await app.tap('删除明细')
    expect(app.text()).not.toContain('H26H08201')
  })

  test('stays after a deletion without an answer, and leads to the list after a refused one', async () => {
    const app = await open(forecast, { id: 5203 })
    // Here the 504 comes without a deletion. The outcome is unknown to the page, so it says that
    // the forecast may be cancelled and lets the user choose to stay.
    await steer(app, 'deleteWareHouseinMain', { status: 504 })
    await app.tap('取消入库')
    await app.tap('取消预报')
    expect(app.text()).toContain('入库预报可能已经取消')
    await app.tap('留在此页')

    // No reply is steered now, and the back-end itself refuses because of a pick-up applied for.
    // The page still goes to the list after 2500 ms, as it does after a success.
    await app.tap('取消入库')
    await app.tap('取消预报')
    expect(app.toast()).toContain('已申请预提货')
    await app.pass(2500)
    expect(openPaths()).toEqual([list])
  })

  // Each row is a failed check of the linked processing order, without which the page can't know
  // what to ask. A code 400 is told in the page's own words and not with its data, a message is
  // shown as it came, and a reply without one gets the general text. In the last row the outer
  // code is 200, and the 401 inside `data` has to count.
  test.each([
    [{ code: 400, message: 'error', data: '不存在' }, '删除失败'],
    [{ code: 500, message: '单据已锁定' }, '单据已锁定'],
    [{ code: 500, data: {} }, '操作失败!'],
    [{ code: 200, data: { code: 401 } }, '用户登录过期，请重新登录'],
  ])('asks nothing when the check answers %j', async (body, toast) => {
    const app = await open(forecast, { id: 5202 })
    await steer(app, 'queryProcMainByStockID', { body })
    await app.tap('取消入库')
    expect(app.toast()).toBe(toast)
    expect(app.text()).toContain('取消入库')
  })
})

describe('raw material', () => {
  test('shows each fee under its name, and under a bundle only its own entry', async () => {
    const app = await open(rawMaterial, rawReceipt)
    // The fees run in the order of `feeLabels`, whatever the receipt lists. A fee without an entry
    // appears as 0.00, as 其他费用 does here.
    expect(app.text()).toContain('拆箱费用260.00运输费用1,450.00加班费用120.00其他费用0.00')
    expect(app.text().match(/实入/g)).toHaveLength(3)
    await app.tap('卸货照片.jpg')
    // Looked up in the whole document, because the preview needn't lie within the page's own
    // element.
    expect(document.querySelector('.van-image-preview')).not.toBeNull()
  })

  test('shows the later of two fees of one name', () => {
    const fees = [10, 20].map((feeSum) => ({ feeTypeName: '拆箱费', feeSum }))
    // Index 0 is 拆箱费, the first key of `feeLabels`. `findLast` picks the entry of 20, so the
    // result is neither 10.00 nor the sum 30.00.
    expect(feeFacts(fees)[0]).toEqual({ label: '拆箱费用', value: '20.00' })
  })

  test('that is confirmed asks nothing, and without fees has no place for them', async () => {
    const app = await open(rawMaterial, { id: 5302 })
    await app.tap('已确认')
    expect(app.text()).toContain('有货月结')
    expect(app.text()).not.toContain('费用明细')
  })
})

// Each row gives the page, its parameters, the button, the call, the expected body and the list's
// tab, 1 for raw material and 2 for products. The products page was opened with an id alone, so it
// sends `billNo` as null. `as const` keeps the paths as literals, which the typing of `open`
// needs.
test.each([
  [rawMaterial, rawReceipt, '待确认', 'updateInputInfo', rawReceipt, 1],
  [products, { id: 7121 }, '确认', 'changeSteConfirm', { id: 7121, billNo: null }, 2],
] as const)(
  '%s is confirmed after a refusal, once, and leads to its tab',
  async (path, params, button, name, body, navActive) => {
    const app = await open(path, params)
    // The code is 200, yet the message 'error' makes this a refusal, with its reason in `data`.
    // The button must work again afterwards.
    await steer(app, name, { body: { code: 200, message: 'error', data: '仓库正在盘点' } })
    await app.tap(button)
    await app.tap('确定')
    expect(app.toast()).toBe('仓库正在盘点')

    await app.tap(button)
    await app.tap('确定')
    expect(app.toast()).toBe('操作成功')
    // 1900 of the 2000 ms before the page leaves. A further tap must not even bring up the
    // question, and the two bodies below are the refused request and the accepted one.
    await app.pass(1900)
    await app.tap(button)
    expect(app.text()).not.toContain('确认入库?')
    await app.pass(100)
    expect(await bodies(app, name)).toEqual([body, body])
    // `toMatchObject` also compares the length of an array, so this proves that the detail has
    // gone and the list stands alone on the right tab.
    expect(stack.slice(1)).toMatchObject([{ path: list, params: { navActive } }])
  },
)

describe('finished products', () => {
  // Searches the top page only, as the list stays open beneath it. The attribute is text, hence
  // the comparisons with 'true' and 'false'.
  const isDisplayed = (app: OpenedApp) => app.top().querySelector('[role=switch]')!.getAttribute('aria-checked')
  const toggle = (app: OpenedApp) => {
    app.top().querySelector<HTMLElement>('[role=switch]')!.click()
    return app.settle()
  }

  test('need no confirmation without the mark, and lead to their quality sheet', async () => {
    const app = await open(products, { id: 7123 })
    expect(app.text()).not.toContain('确认')
    await app.tap('ZJ10007503')
    expect(app.text()).toContain('质量跟踪单号：ZJ10007503')
  })

  test('turn the switch back when the change is refused', async () => {
    const app = await open(products, { id: 7124 })
    await steer(app, 'changeDisplayStatus', { status: 403, body: { msg: '没有权限' } })
    // Loading is set to fail too, so that the switch can't owe its right position to a fresh load,
    // and the toast must still be that of the refused change.
    await steer(app, 'searchAllProcMainDetailsForProductInfo', { status: 500 })
    await toggle(app)
    expect([app.toast(), isDisplayed(app)]).toEqual(['没有权限', 'false'])
    await steer(app, 'changeDisplayStatus', { body: { code: 200, message: 'error' } })
    await toggle(app)
    expect([app.toast(), isDisplayed(app)]).toEqual(['操作失败!', 'false'])
    await toggle(app)
    expect([app.toast(), isDisplayed(app)]).toEqual(['修改成功', 'true'])
  })

  test('take no second toggle while the first is on its way', async () => {
    const app = await open(products, { id: 7121 })
    // Holds the answer back until `answer()` is called, so both toggles fall into the time of one
    // request. The receipt starts as displayed, therefore the one body carries `display.hidden`,
    // which is 1.
    const answer = app.hold('changeDisplayStatus')
    await toggle(app)
    await toggle(app)
    await answer()
    expect(await bodies(app, 'changeDisplayStatus')).toEqual([{ displayStatus: 1, id: 7121 }])
    expect(isDisplayed(app)).toBe('false')
  })

  test('ask where the switch stands when the answer to a change is lost', async () => {
    const app = await open(products, { id: 7121 })
    // The real `fetch` is kept before the stub replaces it; otherwise the stub would call itself.
    // The request does reach the back-end and the change is made, only its answer is swapped for a
    // 504. The switch stood at 'true', so a page that simply turned it back would fail here.
    const send = fetch
    vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
      const response = await send(url, init)
      return url.includes('changeDisplayStatus') ? new Response('', { status: 504 }) : response
    })
    await toggle(app)
    expect([app.toast(), isDisplayed(app)]).toEqual(['没有收到结果，操作可能已经完成，请先核对', 'false'])
  })
})

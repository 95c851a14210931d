/*
 * Takes an order through its states: found in the list, given vehicles, picked up and provided
 * with documents. Each action is tried with success, refusal and a lost answer, and in several
 * tests the user has gone back before the answer arrives. What counts then is the page that is
 * left on top and whether the list of orders was asked for again. For this the record of requests
 * is cleared just before the answer is released, so that older loads cannot satisfy the check.
 */
import { describe, expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, openSystem, seeListEnds, type OpenedApp } from '../../../../tests/openApp'

const shownPage = () => stack.at(-1)!.path.split('/').at(-1)
const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body)
const answer = (app: OpenedApp, path: string, body: object) =>
  app.steer({ backend: 'logistic', path: `trans/${path}`, body })
const pageOf = (transBillMains: object[], pageCount = 1) => ({ code: '200', data: { transBillMains, pageCount } })

async function openHome() {
  const app = await openSystem('logistic')
  await app.open('/logisticPages/index/tarBarIndex')
  return app
}
/**
 * The order number ends in the id: 7301 is found as HT267301.
 */
async function openOrder(id: number) {
  const app = await openHome()
  await app.tap('订单')
  await app.tap(`订单号：HT26${id}`)
  return app
}
async function goBack(app: OpenedApp) {
  void back()
  await app.settle()
}

describe('the list of orders', () => {
  test('goes on after a page of orders that it hides; an unknown state opens nothing', async () => {
    seeListEnds()
    const app = await openHome()
    // The first page consists of a single order in state 3, which the list hides. With nothing to
    // show it must still ask for the second page.
    await answer(app, 'orderList', pageOf([{ id: 1, allBillNo: 'HIDDEN', orderTransType: '3' }], 2))
    // An empty allBillNo makes the list fall back on orderID, 92. State 9 has no page, so the tap
    // below leaves the home on top.
    await answer(app, 'orderList', pageOf([{ id: 2, orderID: 92, allBillNo: '', orderTransType: 9 }], 2))
    await app.tap('订单')
    expect(app.text()).not.toMatch(/HIDDEN|NaN/)
    expect(app.text()).toContain('没有更多了')
    await app.tap('订单号：92')
    expect(shownPage()).toBe('tarBarIndex')
  })

  test.each([
    ['待派车', 1, 'willSendCar'],
    ['待提货', 2, 'willTakenOrder'],
    ['已签收', 4, 'hadTakenOrder'],
  ])('%s asks for state %i, and whatever comes opens %s', async (filter, orderTransType, page) => {
    const app = await openHome()
    await app.tap('订单')
    // Drops the request made by opening the tab, leaving just the one of the filter.
    await app.forget()
    // The row has no state of its own, so the page it opens must follow from the filter.
    await answer(app, 'orderList', pageOf([{ id: 7301, allBillNo: 'A1', bizDate: '2026-03-02 08:00:00' }]))
    await app.tap(filter)
    expect(await bodies(app, 'orderList')).toEqual([{ orderTransType, pageNo: 1, transCorpID: 501 }])
    expect(app.text()).toContain('订单号：A12026-03-02--')
    await app.tap('订单号：A1')
    expect(shownPage()).toBe(page)
    expect(await bodies(app, 'queryLine')).toEqual([{ id: 7301, permit: 1, transCorpID: 501 }])
  })
})

describe('the page of an order', () => {
  // The goods stand both on the order itself and in its lines, with different values, to show
  // which a page uses: willSubmitOrder takes the order's own, the other three the lines. The name
  // is spelled stename on the order and steName in a line.
  const order = {
    startAddr: '宝山',
    startDate: '2026-03-02 08:00',
    endPlace: '昆山',
    stename: '热轧卷',
    steSpec: '3.0*1250',
    quantity: 5,
    weight: 12,
    transBillLines: [{ steName: '冷轧板', quantity: 2, weight: 4.5 }],
    transCars: [{ cartNo: '苏E52K18', driverName: '王建国', mobile: '13900000801' }],
  }
  const lines = '货物信息冷轧板2件4.500吨'
  const vehicles = '用车信息苏E52K18王建国13900000801'

  test.each([
    ['willSendCar', `宝山起运时间：2026-03-02 08:00昆山到货时间：${lines}派车`],
    ['willTakenOrder', `宝山2026-03-02 08:00昆山${lines}确认提货`],
    ['willSubmitOrder', `宝山2026-03-02 08:00昆山货物信息热轧卷 3.0*12505件12.000吨${vehicles}传单据`],
    ['hadTakenOrder', `宝山2026-03-02 08:00昆山${lines}${vehicles}`],
  ] as const)('%s shows its dates, goods, vehicles and button', async (page, text) => {
    const app = await openSystem('logistic')
    await answer(app, 'queryLine', { code: 200, data: [order] })
    await app.open(`/logisticPages/logOrder/orderIndex/${page}`, { id: 1 })
    // The rest of the page is compared whole, so a button or section that doesn't belong fails
    // too.
    expect(app.text().split('运输信息')[1]).toBe(text)
  })

  test('an order that is not there has no button', async () => {
    const app = await openSystem('logistic')
    await answer(app, 'queryLine', { code: 200, data: [] })
    await app.open('/logisticPages/logOrder/orderIndex/willSendCar', { id: 1 })
    expect(app.text()).toBe('待派车订单暂无信息重新加载')
  })
})

describe('a dispatch', () => {
  async function openChooser() {
    const app = await openOrder(7301)
    await app.tap('派车')
    return app
  }

  test('needs a vehicle, keeps its ticks when refused, and sends them in the order of the list', async () => {
    const app = await openChooser()
    await app.tap('选择苏E52K18')
    // The second tap takes the tick away again, so nothing is chosen.
    await app.tap('选择苏E52K18')
    await app.tap('确认')
    expect(app.toast()).toBe('请选择车辆')

    // Ticked against the order of the list; the request must still say 801,803.
    await app.tap('选择沪D83261')
    await app.tap('选择苏E52K18')
    await answer(app, 'saveCarList', { code: 400, msg: '车辆证件已过期' })
    await app.tap('确认')
    expect(app.toast()).toBe('车辆证件已过期')
    expect(app.text()).toContain('已选择2辆')

    await app.tap('确认')
    // The first request is the refused one, and this is the repeat with the ticks that were kept.
    expect((await bodies(app, 'saveCarList'))[1]).toEqual({ id: 7301, transCarIDs: '801,803', transCorpID: 501 })
    expect([app.toast(), shownPage()]).toEqual(['派车成功', 'tarBarIndex'])
    expect(app.text()).toContain('待提货订单号：HT267301')
  })

  test('that gets no answer may have been made, and says so', async () => {
    const app = await openChooser()
    await app.tap('选择苏E52K18')
    await app.steer({ backend: 'logistic', path: 'trans/saveCarList', status: 504 })
    await app.tap('确认')
    expect(app.text()).toContain('派车可能已经提交')
    await app.tap('确定')
    expect(app.text()).toContain('已选择1辆')
  })

  // Nobody knows whether the dispatch was made, so the list under the user's eyes may be out of
  // date and has to be loaded again.
  test('that gets no answer has the list loaded again for one who went back to it', async () => {
    const app = await openChooser()
    await app.tap('选择苏E52K18')
    await app.steer({ backend: 'logistic', path: 'trans/saveCarList', status: 504 })
    const release = app.hold('saveCarList')
    await app.tap('确认')
    // Two pages back, past the order to the list.
    void back(2)
    await app.settle()
    await app.forget()
    await release()
    expect(await bodies(app, 'orderList')).toContainEqual({ orderTransType: 0, pageNo: 1, transCorpID: 501 })
  })

  test('ends on the home also when a vehicle was added on the way', async () => {
    const app = await openChooser()
    await app.tap('选择苏E52K18')
    await app.tap('+添加车辆')
    await app.type('车牌号', '沪A12345')
    await app.type('司机姓名', '周明')
    await app.type('身份证号', '11010519491231002X')
    await app.type('联系电话', '13912345678')
    // This 确认 saves the new vehicle and the later one sends the dispatch. The new vehicle still
    // has to be ticked, while the earlier tick has survived the detour.
    await app.tap('确认')
    await app.tap('选择沪A12345')
    expect(app.text()).toContain('已选择2辆')
    await app.tap('确认')
    // Neither the order nor a chooser may be left beneath, where going back would offer the
    // dispatch again.
    expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home', '/logisticPages/index/tarBarIndex'])
  })

  // One page back is the order, two is the list. In both cases the success must end on the home
  // with the list loaded again, as the order is no longer waiting for vehicles.
  test.each([1, 2])('is not offered again to one who went back %i pages before its answer', async (pages) => {
    const app = await openChooser()
    await app.tap('选择苏E52K18')
    const release = app.hold('saveCarList')
    await app.tap('确认')
    void back(pages)
    await app.settle()
    await app.forget()
    await release()
    expect(shownPage()).toBe('tarBarIndex')
    expect(await bodies(app, 'orderList')).toContainEqual({ orderTransType: 0, pageNo: 1, transCorpID: 501 })
  })
})

describe('a pick-up', () => {
  test('is sent once, and the page leaves a second after the tap', async () => {
    const app = await openOrder(7311)
    // Held only once the order is open. From here time moves by app.pass, which makes the second
    // measurable: still open at 900 ms, gone at 1010.
    holdTimers()
    await app.tap('确认提货')
    await app.tap('提交中')
    await app.pass(900)
    expect([app.toast(), shownPage()]).toEqual(['提货成功', 'willTakenOrder'])
    await app.pass(110)
    expect(shownPage()).toBe('tarBarIndex')
    expect(app.text()).not.toContain('HT267311')
    expect(await bodies(app, 'savePickType')).toEqual([{ id: 7311, transCorpID: 501 }])
  })

  // A refusal with a message, one without, and an answer that was lost, each with its own words.
  test.each([
    [{ body: { code: 400, msg: '车辆未到库' } }, '车辆未到库'],
    [{ body: { code: 400 } }, '提货失败'],
    [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
  ])('waits for a slow answer %j, names the failure and goes back', async (reply, told) => {
    const app = await openOrder(7311)
    holdTimers()
    await app.steer({ backend: 'logistic', path: 'trans/savePickType', ...reply })
    const release = app.hold('savePickType')
    await app.tap('确认提货')
    // Far longer than the usual second: the page must wait for the answer rather than leave on
    // time alone.
    await app.pass(5000)
    expect(shownPage()).toBe('willTakenOrder')
    await release()
    expect([app.toast(), shownPage()]).toEqual([told, 'tarBarIndex'])
    expect(app.text()).toContain('待提货订单号：HT267311')
  })
})

describe('the documents', () => {
  const path = '/logisticPages/logOrder/orderIndex/willSubmitOrder'

  test('go to the one bill of lading that is ticked', async () => {
    const app = await openSystem('logistic')
    await app.open(path, { id: 7321 })
    await app.tap('TD2673211')
    // Ticking the second bill of lading replaces the first, so just 73212 is handed on.
    await app.tap('TD2673212')
    await app.tap('传单据')
    expect([shownPage(), stack.at(-1)!.params]).toEqual(['provideOrder', { applyId: 73212 }])

    await goBack(app)
    // The tick has survived the visit to the next page, so this tap removes it and nothing is
    // chosen.
    await app.tap('TD2673212')
    await app.tap('传单据')
    expect([app.toast(), shownPage()]).toEqual(['请选择提单信息', 'willSubmitOrder'])
  })

  // Order 7322 has none to tick, so the message differs from the one for a missing choice.
  test('need a bill of lading', async () => {
    const app = await openSystem('logistic')
    await app.open(path, { id: 7322 })
    expect(app.text()).not.toContain('提单信息')
    await app.tap('传单据')
    expect(app.toast()).toBe('暂无提单信息')
  })
})

/*
 * Walks a carrier through the home tabs, the list of quotes and the page on which a price is
 * entered and sent. The home tests compare the whole sequence of requests, so one too many fails
 * as surely as one missing. The list tests deal with late answers, odd replies and addresses that
 * must reach the map intact. The quote tests depend on the difference between typing a price and
 * leaving its field, since leaving is what checks and formats it.
 */
import { describe, expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, seeListEnds, type OpenedApp } from '../../../tests/openApp'

const home = '/logisticPages/index/tarBarIndex'
const start = '上海市宝山区宝杨路2001号'
const top = () => stack.at(-1)!
/**
 * Without a path it takes in the bodies of all requests sent.
 */
const bodies = async (app: OpenedApp, path = '') => (await app.sent(path)).map(({ body }) => body)

async function openHome() {
  const app = await openSystem('logistic')
  await app.open(home)
  return app
}
async function goBack(app: OpenedApp) {
  await back()
  await app.settle()
}

describe('the home', () => {
  // Coming back from a quote loads the segment that was open, permit 1. Opening the tab anew
  // starts at permit 0 again. The pull on 我的 asks for nothing.
  test('asks once for each tab that is opened and for each return, and a tab starts afresh', async () => {
    const app = await openHome()
    await app.tap('报价', 1)
    await app.tap('已报价')
    await app.tap('订单号：HT267201')
    await goBack(app)
    await app.tap('订单')
    await app.tap('我的')
    await top().fire('pullDown')
    await app.tap('报价')

    expect((await app.sent()).map(({ path, body }) => [path, body])).toEqual([
      ['trans/quote', { pageNo: 1, permit: 0, transCorpID: 501 }],
      ['trans/quote', { pageNo: 1, permit: 1, transCorpID: 501 }],
      ['trans/quoteLine', { id: 7201, permit: 1 }],
      ['trans/quote', { pageNo: 1, permit: 1, transCorpID: 501 }],
      ['trans/orderList', { orderTransType: 0, pageNo: 1, transCorpID: 501 }],
      ['trans/quote', { pageNo: 1, permit: 0, transCorpID: 501 }],
    ])
  })

  test('a tab that has been left says nothing of its late refusal', async () => {
    const app = await openHome()
    await app.steer({ backend: 'logistic', path: 'trans/orderList', body: { code: 400, msg: '查询失败' } })
    // The refusal is steered first and then held, so that it arrives after the user has moved on
    // to 我的.
    const release = app.hold('trans/orderList')
    await app.tap('订单')
    await app.tap('我的')
    await release()
    expect(app.toast()).toBe('')
  })

  test('the banner opens the price search, whose arrow leads back', async () => {
    const app = await openHome()
    await app.tap('运价查询')
    expect(top().path).toBe('/pages/home/searchPrice')
    await app.tap('返回')
    expect(top().path).toBe(home)
  })
})

describe('the list of quotes', () => {
  test('goes through all pages, and never shows the rows of one segment under the other', async () => {
    seeListEnds()
    const app = await openHome()
    // One for each row without a price, counted over the further pages too.
    expect(app.text().match(/暂无报价/g)).toHaveLength(12)

    // The quoted rows arrive once 待报价 is showing again. Had they been put in, their amounts would
    // bring a ￥.
    const release = app.hold('trans/quote')
    await app.tap('已报价')
    expect(app.text()).not.toContain('订单号')
    await app.tap('待报价')
    await release()
    expect(app.text()).not.toContain('￥')
  })

  test('a reply counts by its rows, whatever its code; the amount is calculated in decimals', async () => {
    const app = await openHome()
    // 85.5 × 12.35 = 1055.925, which rounds to 1,055.93. The sum of 1 that comes with the row must
    // not be shown.
    const row = { id: 1, transPrice: 85.5, weight: 12.35, transMoneySum: 1, startDate: '2026-03-02 08:00:00' }
    // Code 200 without rows counts as a failure, and its message is not repeated to the user. The
    // next reply has code 0 but brings rows, and is shown.
    await app.steer({ backend: 'logistic', path: 'trans/quote', body: { code: 200, msg: '查询失败', data: {} } })
    await app.tap('已报价')
    expect(app.text()).toContain('系统繁忙')

    await app.steer({ backend: 'logistic', path: 'trans/quote', body: { code: 0, data: { transBillMains: [row] } } })
    await app.tap('重新加载')
    expect(app.text()).toContain('￥1,055.93')
    expect(app.text()).toContain('2026-03-02')
    expect(app.text()).not.toContain('08:00')
  })

  test('an address opens the map and not the card, and reaches it whole', async () => {
    const app = await openHome()
    // Unencoded, the # would end the address of the map and the & would start another parameter.
    const place = '宝杨路 2001号 #3库&东门'
    const data = { transBillMains: [{ id: 1, startAddr: place }] }
    await app.steer({ backend: 'logistic', path: 'trans/quote', body: { data } })
    await app.tap('已报价')
    await app.tap(place)
    // Exactly one page above the home: had the card reacted to the same tap, the quote would have
    // opened as well.
    expect(stack.slice(-2).map(({ path }) => path)).toEqual([home, '/logisticPages/index/mapLine'])
    expect(app.top().querySelector('h1')!.textContent).toBe(place)
    expect(app.top().querySelector('[src]')!.getAttribute('src')).toContain(`map?addr=${encodeURIComponent(place)}`)
  })
})

describe('a quote', () => {
  async function openRequest() {
    const app = await openHome()
    await app.tap('订单号：97101')
    return app
  }
  // Typing alone leaves the entry unchecked, so the blur is sent by hand.
  async function leavePrice(app: OpenedApp, text: string) {
    await app.type('单价', text)
    app.field('单价').dispatchEvent(new Event('blur'))
    await app.settle()
  }

  test('leaves once, with the total of the price that is still being typed, and is then among the quoted', async () => {
    const app = await openRequest()
    expect(app.text()).toMatch(new RegExp(`订单号97101总吨位28.600吨.*${start}起运时间：\\d{4}-\\d\\d-\\d\\d江苏`))
    await app.tap('配车')
    await leavePrice(app, '30')
    // The field is not left after this, so the total must follow the typing: 35 × 28.6 = 1,001.00,
    // not the 858.00 of the earlier price.
    await app.type('单价', '35')
    expect(app.field('总金额').value).toBe('1,001.00')
    const release = app.hold('saveQuote')
    await app.tap('提交报价')
    // The button has changed its text while the answer is held. Tapping it then must not send a
    // second quote.
    await app.tap('提交中')
    await release()

    // The price goes out as typed, twice, and the total as text without the comma that the page
    // shows.
    expect(await bodies(app, 'saveQuote')).toEqual([
      {
        id: 7101,
        orderNum: 'HT267101',
        price: '35',
        transPrice: '35',
        quoteType: expect.anything(),
        totalMoney: '1001.00',
        transType: 5002,
        transTypeName: '配车',
        weight: 28.6,
      },
    ])
    expect([app.toast(), top().path]).toEqual(['提交成功', home])
    expect(app.text()).not.toContain('97101')
    await app.tap('已报价')
    await app.tap('订单号：HT267101')
    expect(app.text()).toContain('订单号HT267101运输方式配车单价35.00元/吨总吨位28.600吨总金额1,001.00元')
  })

  // 12. passes as a price, and 12 × 28.6 gives 343.20. The entry after it is refused, which
  // empties the price but does not touch that total.
  test.each(['', '.5', '1.2.3', '1a'])('"%s" is no price: it is emptied, and the total stays', async (text) => {
    const app = await openRequest()
    await leavePrice(app, '12.')
    await leavePrice(app, text)
    expect([app.toast(), app.field('单价').value, app.field('总金额').value]).toEqual(['请输入数字', '', '343.20'])
  })

  test('the button says what is missing or wrong, and a refusal keeps the entries', async () => {
    const app = await openRequest()
    const tapped = async () => {
      await app.tap('提交报价')
      return app.toast()
    }
    expect(await tapped()).toBe('请选择运输方式')
    await app.tap('整车')
    expect(await tapped()).toBe('请输入单价')
    await leavePrice(app, '35')
    // Not left before the tap, so the button itself has to check it. That check empties the field,
    // which is why the second tap asks for a price.
    await app.type('单价', '3a')
    expect(await tapped()).toBe('请输入数字')
    expect(await tapped()).toBe('请输入单价')
    expect(await app.sent('saveQuote')).toEqual([])

    await app.type('单价', '36')
    await app.steer({ backend: 'logistic', path: 'trans/saveQuote', body: { code: 400, msg: '报价已截止' } })
    expect(await tapped()).toBe('报价已截止')
    // The refused attempt has formatted the entry but not lost it, so the next tap can send it as
    // it is.
    expect(app.field('单价').value).toBe('36.00')
    expect(await tapped()).toBe('提交成功')
  })

  // Without the request there is no weight to calculate with, so the button appears only after the
  // load succeeds.
  test('cannot be sent before its request has loaded', async () => {
    const app = await openHome()
    await app.steer({ backend: 'logistic', path: 'trans/quoteLine', status: 500 })
    await app.tap('订单号：97101')
    expect(app.text()).not.toContain('提交报价')
    await app.tap('重新加载')
    expect(app.text()).toContain('提交报价')
  })
})

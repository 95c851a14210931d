/*
 * Follows a plant's money through payment, invoicing and its account, then measures ticking among
 * 300 fees and checks a countdown and the wrapping of dates. The tests share one browser, but each
 * opens its own screen by path, after setting the staff's decisions or a reply where it needs
 * them. In the first test the amounts tie the screens together: 2,602.50 less a coupon of 50 is
 * 2,552.50, which the invoice and the account must show again.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { middleOf, stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, card, isOn, pile, doubleTap, workFor } = stepsOn(opened)
/**
 * Takes the first match, because waiting on a locator that finds several elements is an error in
 * Playwright.
 */
const shows = (text: string | RegExp) => top().getByText(text).first().waitFor()
const tab = (name: string, selected?: true) => top().getByRole('tab', { name, selected })
/**
 * Picks two capitals and the digits after them out of each fee's text, in the order on screen. A
 * fee without such a number stays in the list as undefined, so places don't shift.
 */
const billNumbers = async () =>
  (await top().locator('.fee').allInnerTexts()).map((text) => /[A-Z]{2}\d+/.exec(text)?.[0])
const twoFees = ['JG10008001', 'JG10008002']

/**
 * Naming the expected screen at each step back shows that no leftover screen lies in between.
 */
async function goBackTo(screen: string) {
  await opened.page.goBack()
  await isOn(screen)
}

test('a plant pays two fees with a coupon and its balance, and has them invoiced to another title', async () => {
  const { control, open } = opened
  await control('staff', { decide: 'never' })
  await open('/procPages/index/index')
  // The balance before paying. Less 2,552.50 it gives the 56,068.00 expected in the account at the
  // end.
  await shows('58,620.50')
  await tap('结算开票')
  await isOn('business')
  await top().getByRole('button', { name: '自主结算' }).tap()
  await isOn('settlement')

  for (const billNo of twoFees) await card(billNo).getByRole('checkbox').tap()
  await shows('￥2,602.50')
  await press('确定')
  await isOn('settlementPay')
  await tap('请选择额度 >')
  await isOn('coupon')
  await top().getByLabel('选择 ¥50.00').tap()
  await press('确定')
  await shows(/使用优惠券50(\.00)?元/)
  await top().getByRole('checkbox', { name: '账户余额' }).tap()
  // The second tap must not pay again; the count of requests below has to be exactly one.
  await doubleTap(top().getByRole('button', { name: '确定' }))

  await tab('已结算', true).waitFor()
  // Polled because the list may still be loading when the tab is already selected.
  await expect.poll(async () => (await billNumbers()).slice(0, 2)).toEqual(twoFees)
  // The payment and coupon screens must be gone from the pile, so that one step back from here
  // leads to `business`.
  expect(await pile()).toEqual(['index', 'business', 'settlement'])
  const requests = (await control('requests')) as { path: string }[]
  expect(requests.filter(({ path }) => path.endsWith('saveProcgetMoneyJiaGongByCustomer'))).toHaveLength(1)

  await goBackTo('business')
  await tap('结算开票')
  await isOn('invoice')
  for (const billNo of twoFees) await card(billNo).getByRole('checkbox').tap()
  await shows('￥2,552.50')
  await press('下一步')
  await shows('91320500MA1TEVRIN0')
  await press('选择开票信息')
  await isOn('billing/index')
  // Choosing a title returns to the invoice by itself, and the number shown there must change with
  // it.
  await card('无锡分公司').getByRole('radio').tap()
  await isOn('invoicepay')
  await shows('91320206MA1TEVRIN1')
  await press('确定')

  await isOn('invoice')
  // Another fee at the head of the list tells that the two invoiced ones no longer lead it.
  await expect.poll(async () => (await billNumbers())[0]).toBe('JG10008101')
  await control('staff', { decide: 'now' })
  await tab('已开票').tap()
  await card('32109601').filter({ hasText: '无锡分公司' }).getByText('￥2,552.50').tap()
  await isOn('detail')
  for (const billNo of twoFees) await shows(billNo)

  await goBackTo('invoice')
  await goBackTo('business')
  await goBackTo('index/index')
  await tap('资金账户')
  await isOn('account/index')
  await shows('56,068.00')
  await top().getByText('-2,552.50').tap()
  await isOn('account/detail')
  for (const billNo of twoFees) await shows(billNo)
})

// The third value is the `code` put into the reply: 200 for the one list, 0 for the other.
test.each([
  ['settlement/settlement', 'api/gather/paymentForBalOfCustomer', 200],
  ['invoice/invoice', 'api/voice/findPendingVoiceList', 0],
])('a slow phone keeps up with ticks and select-all among 300 fees of %s', async (screen, path, code) => {
  const company = '江苏澜沣金属材料有限公司'
  // With 10.1 for each fee, 15 ticks must total 151.50 and all 300 must total 3,030.00. As 10.1
  // has no exact binary form, the totals also show whether rounding holds to the cent.
  const list = Array.from({ length: 300 }, (_, at) => ({
    id: at + 1,
    mainBillNo: `JG${at + 1}`,
    owner: company,
    feeCorp: company,
    feeCorpID: 501,
    feeTypeName: '加工费',
    feeSum: 10.1,
    agencyFlag: 0,
    payType: 0,
    balFlag: 1,
    gatherType: 1,
  }))
  await opened.control('replies', { backend: 'proc', path, body: { code, data: { pager: { list, totalPage: 1 } } } })
  await opened.open(`/procPages/business/${screen}`)
  await shows('JG300')

  const fees = (await top().locator('.fee').elementHandles()).slice(0, 15)
  const tick = await workFor(fees.map((fee) => () => fee.dispatchEvent('click')))
  await shows('￥151.50')

  // One handle serves all rounds, and a dispatched click skips the scrolling and checks of a real
  // tap, which would blur the measurement.
  const all = (await top().getByRole('checkbox', { name: '全选' }).elementHandle())!
  const tapAll = () => all.dispatchEvent('click')
  const times = []
  // Clearing is cheaper, and is left out so that it can't hide what ticking costs.
  for (let round = 0; round < 5; round++) {
    times.push(await workFor([tapAll]))
    // The full total must be on screen before the next tap clears it, so that each round starts
    // from nothing ticked.
    await top().locator('.total').getByText('￥3,030.00').waitFor()
    await tapAll()
  }
  const tickAll = middleOf(times)
  expect(Math.max(tick, tickAll)).toBeLessThan(100)
})

test('a name change filed just now has its half hour on a phone in China', async () => {
  await opened.control('staff', { decide: 'never' })
  // Sent from the test itself and not through the page, so the filing is moments old when the
  // screen opens.
  await fetch(`${opened.address}sandbox/proc/api/toCorpInfoChange/saveCorpInfoChange`, {
    method: 'POST',
    headers: { Authorization: 'proc.13800000001.a' },
    body: JSON.stringify({ id: 'change3', newCorpName: '澜沣新材料', isAutoPermit: 0 }),
  })
  await opened.open('/procPages/workChange/workChange')
  await tab('变更记录').tap()
  // Matches from 29:59 down to 29:00. A filing time read in the wrong time zone would be hours off
  // and never fit.
  await shows(/^\s*29:\d\d\s*$/)
})

test('the dates of an agreement stay whole however little room they have', async () => {
  await opened.open('/procPages/signing/signing')
  await tab('已过期').tap()
  const dates = top().locator('dd').first()
  // Four ems are too narrow for a date of ten characters, so a date that may break will do so.
  await dates.evaluate((value) => (value.style.width = '4em'))
  // An inline element has one client rectangle for each line it runs over; [1, 1] therefore means
  // two dates, both unbroken.
  const lines = await dates
    .getByText(/^\d{4}-\d\d-\d\d$/)
    .evaluateAll((all) => all.map((date) => date.getClientRects().length))
  expect(lines).toEqual([1, 1])
})

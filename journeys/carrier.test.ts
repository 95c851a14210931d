/*
 * Walks through the carrier's screens against a sandbox whose staff decide when the test tells
 * them. The long journey takes the settlement amounts once at its start, moves one order's amount
 * between them after each step, and compares them all with the screen. The shorter tests look at
 * taps on an address, at speed with many bills and at long names.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { signIn, top, tap, field, card, isOn, workFor } = stepsOn(opened)
const tab = (name: string) => top().getByRole('tab', { name, exact: true }).tap()

/** The settlement tab's amounts in cents, once they have come. */
async function sums() {
  // Takes the nearest surrounding box with a ￥ in it and keeps its digits, so ￥1,001.00 gives
  // 100100. This counts on two decimals in each amount.
  const cents = async (label: string) => {
    const text = await top()
      .getByText(label, { exact: true })
      .locator('xpath=ancestor::div[contains(., "￥")][1]')
      .innerText()
    return Number(text.replace(/\D/g, ''))
  }
  return {
    toReconcile: await cents('待对账'),
    reconciled: await cents('已对账'),
    toInvoice: await cents('待开票'),
    invoiced: await cents('已开票'),
    unpaid: await cents('待付款（元）'),
    paid: await cents('已付款（元）'),
  }
}

test('a carrier quotes a request, carries it with a new vehicle, reconciles and invoices it', async () => {
  const { page, control } = opened
  // Decisions are held back from the start, so that the steps before each one can't be overtaken
  // by it.
  const decide = () => control('staff', { decide: 'now' })
  await control('staff', { decide: 'never' })
  await signIn()
  await top().getByText('hi,陈立群').waitFor()
  await top().getByRole('button', { name: '找物流', exact: true }).tap()

  await tab('结算')
  // The amounts come after the tab does; a start taken too early would make all later comparisons
  // wrong.
  await expect.poll(async () => (await sums()).paid).toBeGreaterThan(0)
  const expected = await sums()
  // In cents: the ￥1,001.00 that the quoted order shows below.
  const amount = 100100
  // Compares all six amounts, so one that moves without reason fails too. `expected` has to be
  // changed before the call.
  const sumsFollow = () => expect.poll(sums, { timeout: 5000 }).toEqual(expected)
  // Goes by way of another tab, so that the settlement tab is entered anew.
  async function reopenSums() {
    await tab('我的')
    await tab('结算')
    await sumsFollow()
  }

  // The tap that ends the typing sends the new price with its own total.
  await tab('报价')
  await tap('订单号：97101')
  // This price is there to be replaced: the total below has to come from the 35.
  await top().getByLabel('单价').fill('30')
  await tap('整车')
  await top().getByLabel('单价').fill('35')
  await tap('提交报价')
  await isOn('tarBarIndex')
  await tab('已报价')
  await card('HT267101').getByText('￥1,001.00').waitFor()
  await decide()

  await tab('订单')
  await card('HT267101').getByText('待派车').tap()
  await tap('派车')
  await tap('+添加车辆')
  await top().getByLabel('车牌号').fill('沪A12345')
  await top().getByLabel('司机姓名').fill('周明')
  await top().getByLabel('身份证号').fill('11010519491231002X')
  await top().getByLabel('联系电话').fill('13912345678')
  await tap('确认')
  await top().getByLabel('选择沪A12345').tap()
  await tap('确认')
  await isOn('tarBarIndex')

  await card('HT267101').getByText('待提货').tap()
  await tap('确认提货')
  await isOn('tarBarIndex')
  await decide()
  await tab('已签收')
  await tap('订单号：HT267101')
  await card('用车信息').getByText('沪A12345').waitFor()
  await page.goBack()
  await isOn('tarBarIndex')
  expected.toReconcile += amount
  await reopenSums()

  await tap('待对账')
  // While the rows unfold, a tap on the second scrolls them, and may land on the first.
  const rows = top().locator('.van-collapse-item__wrapper')
  // An inline height is set as long as the rows unfold; when it is gone and the box has a height,
  // they are at rest.
  await expect.poll(() => rows.evaluate((box) => box.clientHeight > 0 && !box.style.height)).toBe(true)
  await tap('贸易待对账')
  await isOn('shopsAccount')
  await card('HT267101').getByRole('checkbox').tap()
  await tap('提交对账')
  await card('HT267101').waitFor({ state: 'detached' })
  await decide()
  await page.goBack()
  await isOn('tarBarIndex')
  // Reconciling moves the amount to 已对账 and makes it due for an invoice at the same time.
  expected.toReconcile -= amount
  expected.reconciled += amount
  expected.toInvoice += amount
  await sumsFollow()

  await tap('待开票')
  await card('7101').getByRole('checkbox').tap()
  await tap('上传发票')
  await top().getByLabel('发票编号').fill('26319999')
  await field('开票日期').tap()
  await page.getByRole('dialog').getByText('确定').tap()
  // The wait has to begin before the tap, or the chooser could open with nobody listening.
  const chooser = page.waitForEvent('filechooser')
  await top().getByLabel('添加附件').tap()
  await (await chooser).setFiles('sandbox/samples/coil.jpg')
  await top().getByText('1/4').waitFor()
  await tap('提交')
  await isOn('noBillOrder')
  await page.goBack()
  await isOn('tarBarIndex')
  // The invoice turns the amount into an unpaid one; 已开票 keeps it even after the payment below.
  expected.toInvoice -= amount
  expected.invoiced += amount
  expected.unpaid += amount
  await sumsFollow()

  await decide()
  await tap('已开票')
  await card('26319999').getByText('已付款').waitFor()
  await card('26319999').getByText('.jpg').tap()
  const photo = page.locator('.van-image-preview img')
  // The width stays 0 until the picture has really loaded, and also when it fails to.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  // The first step back closes the picture, the second leaves the page.
  await page.goBack()
  await photo.waitFor({ state: 'hidden' })
  await page.goBack()
  await isOn('tarBarIndex')
  expected.unpaid -= amount
  expected.paid += amount
  await sumsFollow()
})

test('an address opens the map and the room beside it the card; on the page its whole row opens the map', async () => {
  const { page, open } = opened
  const address = () => top().getByText('上海市宝山区宝杨路2001号').first()
  async function tapBeside() {
    // A trial tap scrolls the address into view and waits until it can be tapped, without tapping.
    // The touch below does neither, and needs a position that holds.
    await address().tap({ trial: true })
    const { x, y, width, height } = (await address().boundingBox())!
    await page.touchscreen.tap(x + width + 40, y + height / 2)
  }
  await open('/logisticPages/index/tarBarIndex')
  await address().tap()
  await isOn('mapLine')
  await page.goBack()
  await isOn('tarBarIndex')
  await tapBeside()
  await isOn('noPriceDetail')
  await tapBeside()
  await isOn('mapLine')
})

test('a slow phone keeps up with ticks among 200 bills', async () => {
  const transBillMains = Array.from({ length: 200 }, (_, at) => ({
    id: at + 1,
    allBillNo: `HT${at + 1}`,
    transPrice: 85.5,
    weight: 10,
  }))
  const body = { code: 200, data: { transBillMains, pageCount: 1 } }
  await opened.control('replies', { backend: 'logistic', path: 'trans/clearApplyMng', body })
  await opened.open('/logisticPages/account/accountIndex/shopsAccount')
  await card('HT200').waitFor()
  // Looked up beforehand, so that the search for the boxes doesn't count as work of the page.
  const boxes = (await top().locator('.card').getByRole('checkbox').elementHandles()).slice(0, 20)
  expect(await workFor(boxes.map((box) => () => box.dispatchEvent('click')))).toBeLessThan(100)
  // Each bill comes to 85.5 × 10 = 855, and 20 ticked ones to 17,100.
  await top().getByText('￥17,100.00').waitFor()
})

test('a route between long names shows both of its cities', async () => {
  await opened.open('/logisticPages/logisPages/logisAdmin/lineManage')
  const names = card('内蒙古自治区包头市').locator('strong')
  await names.first().waitFor()
  // A name that is cut off is wider inside than its box; a difference of 0 for both means that
  // they show in full.
  expect(await names.evaluateAll((all) => all.map((name) => name.scrollWidth - name.clientWidth))).toEqual([0, 0])
})

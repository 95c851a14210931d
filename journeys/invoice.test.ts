/*
 * Follows a coil from processing to the invoice, then puts two forms under load: 20 inputs with
 * three products each, and 100 lines to invoice. In the long test each function starts on the
 * screen where the one before it ended, so they can't change places. The weight accepted from the
 * plant, 9.715, is carried through the pick-up to the invoiced sum.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { orderStepsOn } from './orderSteps'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, says, field, card, choose, agree, isOn, pile, stage, workFor, workForKeys } = stepsOn(opened)
const { applyForPickUp, makeLading, takeOutToCustomer } = orderStepsOn(opened)
const input = (within: Locator, name: string) => within.getByRole('textbox', { name, exact: true })

/** Nothing lies over its middle, neither the header nor the bar at the foot. */
const isInView = (part: Locator) =>
  part.evaluate((node) => {
    // The elements at the middle come topmost first. Those outside `.page` are passed over, so
    // what floats outside the page doesn't count as a cover. If none is left, `contains(null)`
    // gives false.
    const { x, y, width, height } = node.getBoundingClientRect()
    const there = document.elementsFromPoint(x + width / 2, y + height / 2)
    return node.contains(there.find((one) => one.closest('.page')) ?? null)
  })
const comesIntoView = (part: Locator) => expect.poll(() => isInView(part), { timeout: 10_000 }).toBe(true)

async function sendToPlant() {
  await top().getByRole('listitem').filter({ hasText: '加工' }).tap()
  const coil = card('K121-1')
  await coil.getByRole('checkbox').tap()
  await press('增加成品', coil)
  await input(coil, '品名').fill('花纹')
  await tap('花纹板')
  await input(coil, '规格').fill('4.75*1500*6000')
  await input(coil, '数量').fill('29')
  await press('自动计算重量', coil)
  // A steel sheet of 4.75 × 1500 × 6000 mm weighs 335.5875 kg at 7.85 t/m³, and 29 of them 9.732
  // tonnes. Together with the 0.268 left over this makes 10 tonnes.
  await coil.getByText('重量合计：9.732吨，余0.268吨').waitFor()
  await press('确定')

  await choose('加工单位', '无锡祁衡板材加工厂———昱衡仓储园3号库')
  await top().getByLabel('加工单价').fill('60')
  await choose('加工方式', '开平')
  await choose('包装要求', '简包装')
  await press('提交')
  await top().getByText('加工中').waitFor()
  await opened.control('staff', { decide: 'now' })
}

async function acceptProducts() {
  await tap('成品验收')
  await press('成品验收', card('无锡祁衡板材加工厂'))
  await isOn('processAcceptance')
  // Differs from the calculated 9.732, so the later steps show which of the two they go by.
  await input(top(), '重量').fill('9.715')
  await tap('全部')
  await press('提交')
  await agree('本次验收重量：9.715吨')
  await isOn('process')
  await top().getByText('加工完成').waitFor()
}

async function fetchProducts() {
  await stage('转货权申请')
  await applyForPickUp(card('花纹板').getByRole('checkbox'))
  await makeLading('9.715')
}

async function takeOut() {
  await isOn('sign')
  // The current entry may lie beyond the edge of the header, and then has to be scrolled to.
  await comesIntoView(top().locator('header nav [aria-current]'))
  await takeOutToCustomer()
}

async function applyForInvoice() {
  await stage('签收确认')
  await tap('开票申请')
  await card('花纹板').getByRole('checkbox').tap()
  // 38,860.00 is 9.715 tonnes at 4,000 each; the calculated 9.732 would give 38,928.00.
  await top().getByText('开票金额：38,860.00元').waitFor()
  // Sent once without a way of mailing, to see the refusal lead to that field.
  await press('提交')
  await says('请选择收票邮寄方式！')
  await comesIntoView(field('邮寄方式'))
  await choose('邮寄方式', '顺丰快递')
  await press('提交')
  await agree('不得进行补差操作')
  await isOn('invoiceHistory')
  await top().getByText('开票中').waitFor()
}

async function approveInvoice() {
  await press('返回')
  await isOn('invoiceApply')
  await top().getByText('开票审批记录').tap()
  await press('同意', card('38,860.00'))
  await isOn('invoiceApply')
  await opened.control('staff', { decide: 'now' })
}

test('a coil is processed, its sheets are fetched and signed for, and invoiced', { timeout: 120_000 }, async () => {
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pages/order/orderDetail?orderID=90121')
  await sendToPlant()
  await acceptProducts()
  await fetchProducts()
  await takeOut()
  await applyForInvoice()
  await approveInvoice()

  await top().getByText('申请记录').tap()
  const issued = card('申请开票 29012161')
  await issued.getByText('已通过').waitFor()
  await press('查看', issued)
  await card('花纹板').getByText('38,860.00').waitFor()
  const screens = await pile()
  expect(screens).toEqual([...new Set(screens)])
})

test(
  '20 inputs with three products each take typing, and a refusal leads to its line',
  { timeout: 120_000 },
  async () => {
    await opened.open('/pagesOrder/process/process?orderID=90123')
    const inputs = top().locator('.card', { hasText: 'K123-' })
    // The twentieth card shows that the list is complete. `all()` below doesn't wait and would
    // return just what is there.
    await inputs.nth(19).waitFor()
    for (const line of await inputs.all()) {
      // Dispatched clicks skip the scrolling and the checks of a real tap, which would add up over
      // 80 of them.
      await line.getByRole('checkbox').dispatchEvent('click')
      for (let count = 0; count < 3; count++) await line.getByText('增加成品').dispatchEvent('click')
    }
    // Typed into the last product of the last input. 10.625 is 0.625 more than 10 tonnes, the
    // excess that the refusal names later.
    expect(await workForKeys(input(inputs.last(), '重量').last(), '10.625')).toBeLessThan(50)

    await press('修改成品', inputs.first())
    await press('确定')
    await choose('加工单位', '无锡祁衡板材加工厂———昱衡仓储园3号库')
    await top().getByLabel('加工单价').fill('60')
    await choose('加工方式', '开平')
    await choose('包装要求', '简包装')
    await press('提交')
    await says('第20条投料的成品重量已超过投料加工重量0.625吨!')
    await comesIntoView(inputs.last().locator('.product').first())
    expect(await input(inputs.last(), '重量').last().inputValue()).toBe('10.625')
  },
)

test('100 lines to invoice are all ticked at once', async () => {
  await opened.open('/pagesOrder/sign/invoiceApply?orderID=90132')
  // Found beforehand, so that the search for it doesn't count.
  const all = (await top().getByText('全选').elementHandle())!
  // All, none, all, none, all.
  expect(await workFor(Array.from({ length: 5 }, () => () => all.dispatchEvent('click')))).toBeLessThan(100)
  // Five clicks, an odd number, leave the lines ticked, so the sum covers all 100.
  await top().getByText('开票金额：800,000.00元').waitFor()

  await choose('邮寄方式', '中通快递')
  await press('提交')
  await agree('不得进行补差操作')
  await top().getByText('开票中').waitFor()
})

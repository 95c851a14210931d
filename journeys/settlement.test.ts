/*
 * Carries a cash order through sale, purchase, payment, delivery and settlement, and separately
 * settles a contract after a price difference. The functions here are stretches of that journey,
 * and each begins on the screen where the one before it stopped, so their order can't be changed
 * freely. With the staff set to `never`, decisions come at the points where a test calls for them
 * by `approve` or `staffDecide`.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { orderStepsOn } from './orderSteps'
import { stepsOn } from './steps'

const opened = openBrowser()
const steps = { ...stepsOn(opened), ...orderStepsOn(opened) }
const { top, tap, press, says, card, dialog, agree, isOn, pile, stage, staffDecide, approve, addPhoto } = steps

async function toOrderList() {
  await top().getByLabel('菜单').tap()
  await dialog().getByText('订单').tap()
  await isOn('order')
}

async function sellAndBuy() {
  await steps.submitSale()
  // The purchase stage is entered only once the sale is approved.
  await approve()
  await stage('采购合同')
  await steps.describePurchase()
  await steps.submitPurchase()
  await approve()
  await top().getByText('审核通过').waitFor()
}

async function writeOff(orderID: string) {
  await toOrderList()
  await tap('待核销收款订单')
  // The field is filled in by the app and not by the test, so its value is polled until the whole
  // sum stands there.
  await expect.poll(() => card(orderID).getByLabel('待核销收款金额').inputValue()).toBe('40,000.00')
  await press('收款', card(orderID))
  await agree('确定核销')
  await says('核销成功')
  await press('返回')
  await isOn('order')
}

async function paySupplier() {
  await press('申请', card('采购合同'))
  await isOn('applyMoney')
  await tap('直接付款')
  await top().getByLabel('企业代理人').fill('钱思远')
  await steps.field('联系电话').getByRole('textbox').fill('13700001001')
  await press('提交')
  // Filtering by the sentence also checks the sum: exactly 38,000.00 must be taken from the
  // guarantee, the same amount that later counts as paid.
  await dialog().filter({ hasText: '本次需要扣除担保额度为:38,000.00元' }).getByRole('button').tap()
  await dialog().getByText('继续申请').tap()
  await says('申请成功')
  await isOn('apply')
  // The contract shows the sum as paid only after this decision.
  await staffDecide()
  await card('采购合同').getByText('已付 38,000.00').waitFor()
}

/**
 * Coils have to be entered before they can be applied for, and released before they are taken out;
 * the last wait confirms that they have left.
 */
async function deliver() {
  await stage('采购货物入库')
  await steps.enterCoils({ hasProof: false })
  await stage('转货权申请')
  await steps.applyForPickUp(top().getByText('全选'))
  await steps.makeLading('10.000')
  await isOn('sign')
  await steps.takeOutToCustomer()
  await stage('签收确认')
  await card('已出库').waitFor()
}

/**
 * `question` is a part of the confirming text, which differs between a sale and a purchase, so a
 * wrong dialog isn't agreed to.
 */
async function settle(contract: string, question: string) {
  await press('申请', card(contract))
  await top().getByText('结算原因').waitFor()
  await press('提交')
  await agree(question)
  await isOn('bal')
}

test('a new cash order runs from its entry to its settlement', { timeout: 180_000 }, async () => {
  // Set before the first screen opens, so that no request is decided early.
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pages/customized/customized')
  await steps.describeGoods()
  await steps.orderForCash('10')
  await sellAndBuy()
  await writeOff('90319')
  await card('90319').getByText('江苏澜沣金属材料有限公司').tap()
  await top().getByRole('listitem').filter({ hasText: '付款申请' }).tap()
  await paySupplier()
  await deliver()

  await stage('对账/结算')
  await tap('结算/作废')
  await settle('销售合同', '是否确定结算该合同')
  await settle('采购合同', '作废所有审核中的付款')
  await staffDecide()
  // Goes from the label to its parent, whose text holds the label and the amount together.
  const paidOn = (contract: string) => card(contract).getByText('已收/付金额').locator('..').textContent()
  expect(await paidOn('销售合同')).toContain('40,000.00')
  expect(await paidOn('采购合同')).toContain('38,000.00')
  const screens = await pile()
  // A Set drops repeats, so the two lists are equal only if no screen lies on the pile twice.
  expect(screens).toEqual([...new Set(screens)])

  // The list is opened again from the menu to see that the order itself, not just its contracts,
  // counts as settled.
  await toOrderList()
  await card('90319').getByText('已结算').waitFor()
})

test('an approved difference lets its contract be settled', { timeout: 60_000 }, async () => {
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pagesOrder/bal/bal?orderID=90161')
  await press('申请', card('采购合同'))
  await top().getByRole('switch', { name: '合同补差' }).tap()
  // Negative, so the difference lowers the price.
  await top().getByLabel('补差单价').fill('-125.25')
  await card('补差说明').getByRole('textbox').fill('末卷锈蚀')
  await addPhoto()
  await press('确定')
  await press('提交')
  await isOn('bal')

  // The difference has to be approved before settling, and the settlement amount awaited below
  // must stand before the contract is submitted.
  await approve()
  await card('采购合同').getByText('审核通过').waitFor()
  await tap('结算/作废')
  await card('采购合同').getByText('结算金额 379,749.50').waitFor()
  await settle('采购合同', '作废所有审核中的付款')
  await staffDecide()
  // The outcome is read from the record of requests, where the settlement has an entry of its own.
  await top().getByText('申请记录').tap()
  await card('采购合同结算').getByText('审核通过').waitFor()
})

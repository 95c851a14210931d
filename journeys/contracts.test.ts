/*
 * Takes one order from its goods through the sale and purchase contracts to the goods entry, with
 * approvals that come when the test gives them. A second test puts 50 lines into a purchase and
 * measures the typing.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { orderStepsOn } from './orderSteps'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, field, scrollTo, describeGoods, orderForCash, workForKeys } = stepsOn(opened)
const { approve, submitSale, describePurchase, submitPurchase } = orderStepsOn(opened)

test('a new order is sold and bought, and its hub then opens the goods entry', { timeout: 90_000 }, async () => {
  const { page, control } = opened
  await control('staff', { decide: 'never' })
  await opened.open('/pages/customized/customized')
  await describeGoods()
  await orderForCash('10')

  await submitSale()
  await top().getByText('审核中').waitFor()
  // Until the sale is approved, the purchase contract must not be offered.
  expect(await top().getByText('采购合同', { exact: true }).count()).toBe(0)
  await approve()
  await top().getByText('审核通过').waitFor()

  await tap('采购合同')
  await describePurchase()

  // From the top of the page, the refused submit itself has to bring the warehouse field to where
  // it can be seen.
  await scrollTo(0)
  await tap('提交')
  await page.getByText('请选择仓库！').waitFor()
  await expect.poll(async () => (await field('仓库').boundingBox())!.y).toBeLessThan(320)
  await submitPurchase()
  await approve()
  await top().getByText('审核通过').waitFor()

  await top().locator('header .back').tap()
  const stage = (name: string) => top().getByRole('listitem').filter({ hasText: name })
  for (const name of ['销售合同', '采购合同']) await stage(name).getByText('10.000吨').waitFor()
  await stage('采购货物入库').getByText('待入库10.000吨').tap()
  await page.locator('.page:visible[data-path="/pagesOrder/changeOwner/changeOwner"]').waitFor()
})

test('a purchase of 50 lines takes typing without lag on a slow phone', async () => {
  const { open, control } = opened
  // Each line weighs 2 at a price of 1, which the total below builds on.
  const needStockList = Array.from({ length: 50 }, (_, id) => ({ id, steName: '中厚板', orderWeight: 2, purPrice: 1 }))
  await control('replies', {
    backend: 'zoral',
    path: 'wechat/pur/purIndex',
    body: { code: 200, data: { needStockList } },
  })
  await open('/pagesOrder/pur/pur?orderID=90213')
  await top().getByText('已选50条').waitFor()
  expect(await workForKeys(top().getByLabel('采购单价'), '1234567.25')).toBeLessThan(50)
  // The typed price goes to one line: 2 × 1,234,567.25 = 2,469,134.50, and the other 49 add 2
  // each, so 98.
  await top().getByText('2,469,232.50').waitFor()
})

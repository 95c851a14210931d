import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, field, choose, dialog, agree, scrollTo, pullDown, describeGoods, orderForCash, workForKeys } =
  stepsOn(opened)

async function approve() {
  await top().getByText('审核中').waitFor()
  await opened.control('staff', { decide: 'now' })
  await pullDown()
  await top().getByText('审核通过').waitFor()
}

test('a new order is sold and bought, and its hub then opens the goods entry', { timeout: 90_000 }, async () => {
  const { page, control } = opened
  await control('staff', { decide: 'never' })
  await opened.open('/pages/customized/customized')
  await describeGoods()
  await orderForCash('10')

  await top().getByLabel('销售单价').fill('4000')
  await top().getByLabel('采购单价').fill('3800')
  await choose('增值税发票约定方式', '交货后先款后票')
  await dialog().getByLabel('关闭').tap()
  await tap('提交')
  await agree('是否确认提交')
  await top().getByText('审核中').waitFor()
  expect(await top().getByText('采购合同', { exact: true }).count()).toBe(0)
  await approve()

  await tap('采购合同')
  await tap('请选择供应商')
  await top().getByPlaceholder('请选择').tap()
  await tap('岑北钢铁销售有限公司(1级)')
  await top().getByLabel('核查中').waitFor({ state: 'detached' })
  await choose('联系人及账号', '钱思远-13700001001')
  await tap('确定')
  await top().getByText('中国工商银行无锡分行').waitFor()
  for (const choice of ['现货', '需方自理']) await tap(choice)
  await top().getByRole('radio', { name: '全款' }).tap()

  await scrollTo(0)
  await tap('提交')
  await page.getByText('请选择仓库！').waitFor()
  await expect.poll(async () => (await field('仓库').boundingBox())!.y).toBeLessThan(320)
  await choose('仓库', '沣南库')
  await tap('提交')
  await agree('需要扣除担保度：38000元')
  await top().getByText('38,000.00元').waitFor()
  await tap('确认提交采购合同')
  await page.getByText('采购合同已提交成功!').waitFor()
  await approve()

  await top().locator('header .back').tap()
  const stage = (name: string) => top().getByRole('listitem').filter({ hasText: name })
  for (const name of ['销售合同', '采购合同']) await stage(name).getByText('10.000吨').waitFor()
  await stage('采购货物入库').getByText('待入库10.000吨').tap()
  await page.locator('.page:visible[data-path="/pagesOrder/changeOwner/changeOwner"]').waitFor()
})

test('a purchase of 50 lines takes typing without lag on a slow phone', async () => {
  const { open, control } = opened
  const needStockList = Array.from({ length: 50 }, (_, id) => ({ id, steName: '中厚板', orderWeight: 2, purPrice: 1 }))
  await control('replies', {
    backend: 'zoral',
    path: 'wechat/pur/purIndex',
    body: { code: 200, data: { needStockList } },
  })
  await open('/pagesOrder/pur/pur?orderID=90213')
  await top().getByText('已选 50 条').waitFor()
  expect(await workForKeys(top().getByLabel('采购单价'), '1234567.25')).toBeLessThan(50)
  await top().getByText('2,469,232.50').waitFor()
})

/*
 * Tests the guarantee from both ends: a sales contract that can't go through without one, and the
 * long application forms themselves. The first test leaves a filled-in contract for the
 * application and returns to it, sending it three times in all: turned away for want of a
 * guarantee, held up before the signature, then accepted. The others look at typing speed, the
 * late loading of the regions, and amounts on a narrow screen.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, says, field, card, choose, dialog, agree, isOn, pile, workForKeys } = stepsOn(opened)
const customer = '南通昱泽船舶配套有限公司'

async function submitContract() {
  await press('提交')
  // Each attempt meets the same three questions, in this order.
  for (const question of ['该客户未通过Tevrin评审', '本次需要扣除担保额度', '是否现在使用']) await agree(question)
}
async function chooseRegion(label: string) {
  await field(label).tap()
  // Province, city and district are picked in one dialog, and what a list offers depends on the
  // choice before it, so the order matters.
  for (const name of ['河北省', '石家庄市', '长安区']) await dialog().getByText(name, { exact: true }).tap()
}

test(
  'a contract that lacks a guarantee leads to it, and is accepted once it is signed',
  { timeout: 60_000 },
  async () => {
    const { page, open, control } = opened
    await control('staff', { decide: 'never' })
    await open('/pagesOrder/sale/sale?orderID=90208')
    await isOn('sale')
    await top().getByLabel('销售单价').fill('4000')
    await top().getByLabel('采购单价').fill('3800')
    await choose('增值税发票约定方式', '交货后先款后票')
    await dialog().getByLabel('关闭').tap()
    await submitContract()
    await press('现在去', dialog().filter({ hasText: `您尚未申请关于客户《${customer}》的最高额担保` }))

    await isOn('totalCustomers')
    // The form fills in the customer by itself, perhaps only after a moment, hence the poll.
    await expect.poll(() => top().getByLabel('担保单位').inputValue()).toBe(customer)
    await chooseRegion('本人通讯地址')
    await top().getByPlaceholder('请输入至具体的门牌号').fill('澜沣路18号')
    await top().getByLabel('申请金额').fill('500000')
    await tap('我已阅读并同意')
    await press('提交申请')
    await says('提交成功!')

    await isOn('customerDetail')
    await card(customer).getByText('审核中').waitFor()
    // The sent form has to leave the pile, or the step back would lead to it and not towards the
    // contract.
    expect(await pile()).not.toContain('totalCustomers')
    await page.goBack()

    await isOn('sale')
    // What was typed before the detour must still be there, now written as an amount: 4000 reads
    // 4,000.00.
    expect(await top().getByLabel('销售单价').inputValue()).toBe('4,000.00')
    expect(await top().getByLabel('采购单价').inputValue()).toBe('3,800.00')
    await control('staff', { decide: 'now' }) // approved, but not signed yet
    await submitContract()
    await press('我再看看', dialog())

    // The first decision approved the application; this second one brings the signature that was
    // still lacking.
    await control('staff', { decide: 'now' })
    await submitContract()
    await says('销售合同提交成功')
    await top().getByText('审核中').waitFor()
  },
)

/** Runs in the browser: whether one of the scripts loaded so far names a county. */
async function hasRegionData() {
  // This runs in the page and so can use nothing from this module. The set below keeps a script
  // that is listed twice from being fetched twice.
  const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'))
  const texts = await Promise.all(
    [...new Set(scripts.map(({ name }) => name))].map(async (name) => (await fetch(name)).text()),
  )
  return texts.some((text) => text.includes('阿拉善左旗'))
}

test('the long form takes typing without lag on a slow phone, and loads the regions with their picker', async () => {
  const { page, open } = opened
  await open('/pagesGuarantee/guarantee/totalApply?account=13800000004')
  await isOn('totalApply')
  for (const asset of ['自有房产', '自有车辆']) await field(asset).getByText('有', { exact: true }).tap()

  const typed = {
    身份证号: '32020619900704',
    申请金额: '1234567.25',
    居住详细地址: '澜沣路18号2幢301室',
    车辆型号: 'SUV 2.0T 2024',
  }
  for (const [label, text] of Object.entries(typed)) {
    expect(await workForKeys(top().getByLabel(label), text), label).toBeLessThan(50)
  }
  await says('壹佰贰拾叁万肆仟伍佰陆拾柒元贰角伍分')

  expect(await page.evaluate(hasRegionData)).toBe(false)
  await chooseRegion('居住地')
  await says('河北省/石家庄市/长安区')
  // The same question got false just before the picker was used, so the data must have come with
  // it.
  expect(await page.evaluate(hasRegionData)).toBe(true)
})

test.each(['totalApply', 'totalCustomers'])('no amount on %s is cut by the edge of a narrow phone', async (form) => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open(`/pagesGuarantee/guarantee/${form}`)
  await says('可用额度/总额度')
  // `scrollWidth` counts content that sticks out of a card, so the left edge plus that width is
  // where the amount really ends.
  const edges = await top()
    .locator('.amounts .card')
    .evaluateAll((cards) => cards.map((one) => one.getBoundingClientRect().left + one.scrollWidth))
  // Guards the next line: the maximum of no edges is -Infinity and would pass.
  expect(edges).toHaveLength(2)
  expect(Math.max(...edges)).toBeLessThan(360)
})

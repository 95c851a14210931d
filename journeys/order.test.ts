import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const top = () => opened.page.locator('.page:visible')
const tap = (text: string) => top().getByText(text, { exact: true }).tap()
const field = (label: string) => top().locator('.van-field', { hasText: label })

/** Taps a field, and then what it offers. */
async function choose(label: string, choice: string) {
  await field(label).first().tap()
  await opened.page.getByText(choice, { exact: true }).last().tap()
}

test('a merchant enters an order, finds it on top of the list, and opens its hub', async () => {
  const { page } = opened
  await tap('请登录')
  await page.getByPlaceholder('手机号').fill('13800000001')
  await page.getByPlaceholder('登录密码').fill('Steel2024')
  await tap('同意并接受')
  await page.getByPlaceholder('登录密码').press('Enter')
  await tap('Zoral商家')
  await tap('下单')

  await choose('品名', '热轧卷板')
  await choose('规格', '3.0*1250*C')
  await choose('牌号', 'Q235B')
  await tap('确定')
  await choose('钢厂', '岑北钢厂')
  await tap('过磅')
  await top().getByLabel('数量').fill('1')
  await choose('交货方式', '转货权-直接转货权')
  await page.getByRole('dialog').getByText('确定').tap()
  await tap('下一步')
  await page.getByText('第1条请输入重量!').waitFor()
  await top().getByLabel('重量').fill('10')
  await tap('下一步')

  await tap('请选择客户信息')
  await top().getByPlaceholder('请选择').tap()
  await top().getByText('江苏澜沣金属材料有限公司').tap()
  await tap('确定')
  await choose('业务类型', '现款业务')
  await tap('全款支付')
  await choose('交货时间', '确定')
  await choose('款项付清时间', '确定')
  await choose('付款方式', '电汇')
  await tap('供方统结')
  await tap('提交订单')

  await top().getByText('订单处理-90319').waitFor()
  await page.getByLabel('菜单').tap()
  await page.getByRole('dialog').getByText('订单').tap()
  const first = top().locator('.card').first()
  await first.getByText('90319').waitFor()
  await first.getByText('江苏澜沣金属材料有限公司').tap()
  await top().getByText('销售合同').waitFor()
})

test('an order of 50 lines can be typed into without lag on a slow phone, and what it lacks comes into view', async () => {
  const { page, open } = opened
  await open('/pages/customized/customized')
  for (let lines = 1; lines < 50; lines++) await tap('新增货物信息')
  await top().getByText('共 50 条货物').waitFor()
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const times = await top()
    .getByLabel('重量')
    .evaluate(async (input: HTMLInputElement) => {
      const list: number[] = []
      for (const key of '1234567.125') {
        const start = performance.now()
        input.value += key
        input.dispatchEvent(new Event('input', { bubbles: true }))
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
        list.push(performance.now() - start)
      }
      return list.sort((a, b) => a - b)
    })
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  expect(times[5]).toBeLessThan(50)

  await top()
    .locator('.scroller')
    .evaluate((scroller) => (scroller.scrollTop = 0))
  await tap('下一步')
  await page.getByText('第50条请选择品名!').waitFor()
  const middle = async () => {
    const { y, height } = (await field('品名').boundingBox())!
    return y + height / 2
  }
  await expect.poll(middle).toBeLessThan(600)
  expect(await middle()).toBeGreaterThan(100)
})

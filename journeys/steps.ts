import type { Locator } from 'playwright-core'
import type { openBrowser } from './openBrowser'

export const middleOf = (times: number[]) => [...times].sort((a, b) => a - b)[Math.floor(times.length / 2)]!

/** What `knownWork` takes a machine that does nothing else. */
const knownWorkMs = 5
/** Draws a list of its own and takes it away, so many times. */
function knownWork(times: number) {
  for (let time = 0; time < times; time++) {
    const list = document.createElement('div')
    list.style.cssText = 'position: fixed; visibility: hidden'
    for (let row = 0; row < 400; row++) list.append(document.createElement('p'), `第${row}条`)
    document.body.append(list)
    void list.offsetHeight
    list.remove()
  }
}

/** What a user does in several journeys. */
export function stepsOn(opened: ReturnType<typeof openBrowser>) {
  const top = () => opened.page.locator('.page:visible').last()
  const tap = (text: string) => top().getByText(text, { exact: true }).tap()
  const press = (name: string, within = top()) => within.getByRole('button', { name, exact: true }).tap()
  const says = (text: string) => opened.page.getByText(text).first().waitFor()
  const field = (label: string) => top().locator('.van-field', { hasText: label }).first()
  const card = (text: string) => top().locator('.card', { hasText: text })
  const isOn = (screen: string) => opened.page.locator(`.page:visible[data-path$="/${screen}"]`).waitFor()
  const pile = () =>
    opened.page.locator('.page').evaluateAll((pages) => pages.map((page) => page.dataset.path!.split('/').at(-1)))
  /** Goes to another stage of an order. */
  const stage = (name: string) => top().locator('header nav').getByText(name, { exact: true }).tap()
  const dialog = () => opened.page.getByRole('dialog')
  /** Says yes to the dialog that asks so. */
  const agree = (question: string) => dialog().filter({ hasText: question }).getByText('确定', { exact: true }).tap()
  const scrollTo = (height: number) =>
    top()
      .locator('.scroller')
      .evaluate((scroller, to) => (scroller.scrollTop = to), height)

  /** From the entry page, and back to it. */
  async function signIn(mobile = '13800000001') {
    const password = opened.page.getByPlaceholder('登录密码')
    await tap('请登录')
    await opened.page.locator('[name=mobile]').fill(mobile)
    await password.fill('Steel2024')
    await tap('同意并接受')
    await password.press('Enter')
    await top().getByText(/^hi,/).waitFor()
  }

  async function drag(x: number, from: number, to: number) {
    const browser = await opened.page.context().newCDPSession(opened.page)
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      browser.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x, y }] : [] })
    await touch('touchStart', from)
    for (let step = 1; step <= 10; step++) await touch('touchMove', from + ((to - from) * step) / 10)
    await touch('touchEnd')
  }
  async function pullDown() {
    await scrollTo(0)
    await top().tap({ trial: true }) // none takes touches while a dialog is on its way
    await drag(180, 220, 550)
  }

  async function staffDecide() {
    await opened.control('staff', { decide: 'now' })
    await pullDown()
  }
  /** To the first slot of the page, or of a part of it. */
  async function addPhoto(within = top()) {
    const chooser = opened.page.waitForEvent('filechooser')
    await within.getByLabel('添加附件').first().tap()
    await opened.page.getByRole('button', { name: '拍摄' }).tap()
    await (await chooser).setFiles('sandbox/samples/coil.jpg')
    await opened.page.getByText('上传附件成功').waitFor()
  }

  /** Taps a field, and then what it offers. */
  async function choose(label: string, choice: string) {
    await field(label).tap()
    await opened.page.getByText(choice, { exact: true }).last().tap()
  }

  /** The goods of a new order, all but their weight. */
  async function describeGoods() {
    await choose('品名', '热轧卷板')
    await choose('规格', '3.0*1250*C')
    await choose('牌号', 'Q235B')
    await tap('确定')
    await choose('钢厂', '岑北钢厂')
    await tap('过磅')
    await top().getByLabel('数量').fill('1')
    await choose('交货方式', '转货权-直接转货权')
    await opened.page.getByRole('dialog').filter({ hasText: '采购付款前' }).getByText('确定').tap()
  }
  /** From the goods on, for a customer who pays in cash. */
  async function orderForCash(weight: string) {
    await top().getByLabel('重量').fill(weight)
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
  }

  async function doubleTap(target: Locator) {
    const { page } = opened
    await target.tap({ trial: true })
    const { x, y, width, height } = (await target.boundingBox())!
    for (let taps = 0; taps < 2; taps++) {
      await page.touchscreen.tap(x + width / 2, y + height / 2)
      await page.waitForTimeout(120)
    }
    await page.waitForTimeout(600)
  }

  /**
   * How many milliseconds a phone four times slower works for the middle one of these steps. It is reckoned from the page's
   * own processor time. A busy machine needs more of that too, so each step is compared with a piece of work that always
   * is the same, done right after it.
   */
  async function workFor(steps: (() => Promise<unknown>)[]) {
    const { page } = opened
    const browser = await page.context().newCDPSession(page)
    await browser.send('Performance.enable', { timeDomain: 'threadTicks' })
    async function worked() {
      await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))))
      const { metrics } = await browser.send('Performance.getMetrics')
      return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
    }
    await page.evaluate(knownWork, 30) // the browser learns to do it fast
    const shares: number[] = []
    for (const step of steps) {
      const start = await worked()
      await step()
      const end = await worked()
      await page.evaluate(knownWork, 1)
      shares.push((end - start) / ((await worked()) - end))
    }
    await browser.detach()
    return 4 * middleOf(shares) * knownWorkMs
  }
  /** The same for each key of a text that is typed into an emptied field. */
  async function workForKeys(input: Locator, text: string) {
    await input.fill('')
    return workFor([...text].map((key) => () => opened.page.keyboard.type(key)))
  }

  return {
    top,
    tap,
    press,
    says,
    field,
    card,
    isOn,
    pile,
    stage,
    signIn,
    staffDecide,
    addPhoto,
    choose,
    dialog,
    agree,
    scrollTo,
    drag,
    pullDown,
    describeGoods,
    orderForCash,
    doubleTap,
    workFor,
    workForKeys,
  }
}

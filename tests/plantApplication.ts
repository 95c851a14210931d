/*
 * Opens the plant's application from its home page and returns a `form` whose small steps, such as
 * `take` and `search`, are used by the larger ones that fill a whole section. `readyPickUp` and
 * `readyTransfer` run those sections in order and stop before the vehicle and the sending, which
 * are left to the test.
 */
import { back, stack } from '@/shell/pages'
import { holdTimers, openSystem } from './openApp'

export const owner = '江苏澜沣金属材料有限公司'
export const receiver = '苏州恒岳机械制造有限公司'
export const depot = '宝山钢材仓储园'
export const debtor = '13800000013'
export const topPath = () => stack.at(-1)!.path

/** The plant's application for a pick-up or a transfer, opened from its home, with the steps that fill it in. */
export async function openForm(account?: string) {
  const app = await openSystem('proc', account)
  await app.open('/procPages/index/index')
  await app.tap('申请提货')
  // The clock is replaced only after the opening; it still advances with real time, and `pass` can
  // push it further.
  holdTimers({ shouldAdvanceTime: true })

  const form = {
    ...app,
    // Gives undefined when nothing was sent, so a test can also check that a request stayed out.
    bodyOf: async (path: string) => (await app.sent(path)).at(-1)?.body as Record<string, unknown> | undefined,
    async chooseDepot(name = depot) {
      await app.tap('提货仓库 ')
      await app.tap(name)
    },
    /** Through the picker and back. */
    async take(bundles: string[], kind = '选库存') {
      await app.tap(kind)
      for (const bundle of bundles) await app.tap(bundle)
      await app.tap('插入')
      await back()
      await app.settle()
    },
    // The field keeps its focus and the clock moves 60 ms on, so that the suggestions can be asked
    // for and tapped next.
    async search(label: string, text: string) {
      app.field(label).focus()
      await app.type(label, text)
      await form.pass(60)
    },
    // Unlike `search`, this leaves the field again, so whatever the form does on blur has
    // happened.
    async enter(label: string, text: string) {
      app.field(label).focus()
      await app.type(label, text)
      app.field(label).blur()
      await app.settle()
    },
    amounts: () => [...app.top().querySelectorAll<HTMLInputElement>('.amounts input')].map(({ value }) => value),
    async fillVehicle() {
      await form.search('提货车号', '沪A8')
      await app.tap('沪A88888')
      await app.upload(['card.jpg', 11])
      await app.upload(['licence.jpg', 12])
    },
    async fillGoods(bundles = ['P26C01501'], kind?: string) {
      await app.tap('现结')
      await form.chooseDepot()
      // Without a `kind` the default of `take` applies, the choice from stock.
      await form.take(bundles, kind)
    },
    async fillDelivery() {
      await app.tap('代运')
      await form.search('目的仓库', '昱衡')
      await app.tap('昱衡仓储园3号库')
      await app.tap('到货日期')
      await app.tap('确定')
    },
    async send() {
      await app.tap('提交')
      await app.tap('正确')
    },
  }
  return form
}
export async function readyPickUp(account?: string) {
  const form = await openForm(account)
  await form.fillGoods()
  await form.fillDelivery()
  return form
}
export async function readyTransfer(account?: string) {
  const form = await openForm(account)
  // The switch to a transfer comes first, as the receiver is asked for there; the delivery section
  // isn't filled in.
  await form.tap('申请转货')
  await form.search('接收单位', '苏州恒岳机械')
  await form.tap(receiver)
  await form.fillGoods()
  return form
}

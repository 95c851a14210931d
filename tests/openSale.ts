/*
 * Opens the sales contract of an order and returns the app together with steps for filling it in,
 * reloading it and reading what it sent. The steps look up the top page on each call, so they
 * still work after the page has been replaced. `type` takes the place of the app's own step and
 * works on one line of goods, counted from 0; the app's version remains as `fill`.
 */
import { vi } from 'vitest'
import type { Sale } from '@/api/order/sale'
import { stack } from '@/shell/pages'
import { GET, hasCode } from '@/shell/request'
import { openSystem } from './openApp'

/** An order's sales contract, with the steps that its tests share. */
export async function openSale(orderID: number, account?: string) {
  const app = await openSystem('zoral', account)
  await app.open('/pagesOrder/sale/sale', { orderID })
  const first = stack.at(-1)
  const steer = (path: string, reply: { status?: number; body?: unknown; booked?: boolean }) =>
    app.steer({ backend: 'zoral', path, ...reply })
  // The same labels occur in each line's card, so the search stays within one card and wants the
  // exact label. A missing card or field throws.
  const input = (label: string, line = 0) =>
    [...app.top().querySelectorAll('.card-stack > .card')[line]!.querySelectorAll('.van-field')]
      .find((field) => field.querySelector('label')?.textContent === label)!
      .querySelector('input')!
  async function type(label: string, text: string, line = 0) {
    input(label, line).value = text
    input(label, line).dispatchEvent(new Event('input'))
    await app.settle()
  }
  async function taps(...texts: string[]) {
    for (const text of texts) await app.tap(text)
  }
  return {
    ...app,
    steer,
    input,
    type,
    taps,
    fill: app.type,
    switchConsult: () => app.tap('使用协商合同模板', 1),
    /** Types into a suggestion input, which asks after a short rest. */
    async search(label: string, text: string) {
      await app.type(label, text)
      await new Promise((resolve) => setTimeout(resolve, 60))
      await app.settle()
    },
    /** Prices every line, and chooses the one term that has to be chosen. */
    async complete(salePrice = '4000') {
      // Every line gets the same prices; the purchase price stays 3800, below the default sale
      // price of 4000.
      for (const line of [...app.top().querySelectorAll('.card-stack > .card')].keys()) {
        await type('销售单价', salePrice, line)
        await type('采购单价', '3800', line)
      }
      await taps('增值税发票约定方式', '交货后先款后票', '关闭')
    },
    /** The next load brings the sandbox's record with these changes. */
    async changeRecord(change: (record: Sale) => unknown) {
      // Fetches the record as it stands, lets `change` edit it in place and steers the whole reply
      // back. The open screen keeps its old data until it loads again, for example by `pullDown`.
      const reply = await GET<Sale>('wechat/sale/saleIndex', { orderID })
      if (hasCode(reply, 200)) change(reply.data!)
      await steer('wechat/sale/saleIndex', { body: reply })
    },
    pullDown: () => stack.at(-1)!.fire('pullDown').then(app.settle),
    forms: async () => (await app.sent('sale/apply')).map(({ body }) => body as { [key: string]: unknown }),
    isSamePage: () => stack.at(-1) === first,
    async startsAfresh() {
      // The page is noted when the step is called, so call it before the replacement happens;
      // otherwise it waits 5 seconds and fails.
      const before = stack.at(-1)
      await vi.waitUntil(() => stack.at(-1) !== before, 5000)
      await app.settle()
    },
  }
}

/*
 * Opens one of the invoice screens in a fresh app for a test and adds shorthands to the app's own
 * helpers. Changed answers are put in place before the screen opens, because it loads its data at
 * once.
 */
import { checkPickLineSteel, type Invoicing } from '@/api/order/sign'
import { stack } from '@/shell/pages'
import { answered } from '@/shell/request'
import { openSystem } from './openApp'

export const ordinary = 90125
/**
 * The names of the pages above the entry page, lowest first: the last part of each path.
 */
export const pile = () => stack.slice(1).map((page) => page.path.split('/').at(-1))

type Screen = 'invoiceApply' | 'invoiceHistory' | 'invoiceSpHistory'
/** `changes` replace fields of what the sandbox gives for the first load. */
/** The first `loads` answers have the `changes`. */
export async function open(screen: Screen, orderID = ordinary, changes?: Invoicing, loads = 1) {
  const app = await openSystem('zoral')
  const reply = (path: string, body: unknown) => app.steer({ backend: 'zoral', path, body })
  if (changes) {
    // A steered answer replaces the whole body, so the sandbox's own data is fetched first and
    // `changes` are laid over it.
    const seeded = await checkPickLineSteel(orderID)
    const body = { data: { ...(answered(seeded) && seeded.data), ...changes } }
    await app.steer({ backend: 'zoral', path: 'wechat/sign/checkPickLineSteel', body, times: loads })
  }
  await app.open(`/pagesOrder/sign/${screen}`, { orderID })
  return {
    ...app,
    reply,
    fail: (path: string) => app.steer({ backend: 'zoral', path, status: 504 }),
    queries: async (path: string) => (await app.sent(path)).map(({ query }) => query),
    foot: () => app.top().querySelector('.action-bar')!.textContent.replace(/\s/g, ''),
    // Places count from 0 over the checkboxes in all cards; the app settles once, after the last
    // click.
    async tick(...places: number[]) {
      for (const at of places) app.top().querySelectorAll<HTMLElement>('.card [role=checkbox]')[at]!.click()
      await app.settle()
    },
  }
}

// The four forms that settle or void a contract.
import type { Opening } from '@/pagesOrder/bal/settlement/settlement'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from './openApp'

export type Form = 'saleBal' | 'purBal' | 'procBal' | 'transBal'
export const hub = '/pagesOrder/bal/bal'
export const saves = { saleBal: 'addSaleBal', purBal: 'addPurBal', procBal: 'addProcBal', transBal: 'addTransBal' }
/** Contracts on which nothing is open. */
export const even = { saleBal: 9016251, purBal: 9016252, procBal: 9016258, transBal: 9016260 }
export const forms = Object.keys(even) as Form[]

export async function signIn() {
  const app = await openSystem('zoral')
  // The timers are held once the app is open, so from here on a test has to move them itself.
  holdTimers()
  return app
}
export async function openForm(form: Form, id = even[form], more: Partial<Opening> = {}) {
  const app = await signIn()
  // The order's number is the contract's without its last two digits: 9016251 / 100 rounds down to
  // 90162. Another `id` therefore changes the order too, unless `more` names one.
  await app.open(`/pagesOrder/bal/${form}`, { id, orderID: Math.floor(id / 100), ...more })
  return app
}
export async function apply(app: OpenedApp, form: Form) {
  await app.tap('提交')
  // The transport form sends without a question; a tap on 确定 would find no button there.
  if (form !== 'transBal') await app.tap('确定')
}
export const steer = (app: OpenedApp, path: string, reply: object) => app.steer({ backend: 'zoral', path, ...reply })
/**
 * The pattern matches the beginning that all four names in `saves` share, so one call serves every
 * form.
 */
export const filed = async (app: OpenedApp) => (await app.sent(/^bal\/add/)).map(({ body }) => body)
/**
 * The bottom page of the stack is left out.
 */
export const pile = () => stack.slice(1).map(({ path }) => path)
export const button = (app: OpenedApp) => app.top().querySelector<HTMLButtonElement>('.action-bar button')!
/**
 * A checked chip gets a star before its text, so one list shows both the choices and the chosen
 * one.
 */
export const chips = (app: OpenedApp, label: string) =>
  [...app.top().querySelectorAll(`[aria-label="${label}"] button`)].map(
    (chip) => (chip.getAttribute('aria-checked') === 'true' ? '*' : '') + chip.textContent.trim(),
  )

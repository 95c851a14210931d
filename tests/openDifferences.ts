// The four forms that apply for a difference, and contracts for them.
import { openSystem, type OpenedApp } from './openApp'

/**
 * The keys serve twice: as the last part of the screen's path and as the name by which tests pick
 * a form. `price` is the label of the field that `enter` types into, a unit price for the first
 * two and a total for the other two.
 */
export const forms = {
  saleDif: { id: 9016151, add: 'bal/addSaleDif', price: '补差单价' },
  purDif: { id: 9016152, add: 'bal/addPurDif', price: '补差单价' },
  procDif: { id: 9016158, add: 'bal/addProcDif', price: '总金额差额' },
  transDif: { id: 9016160, add: 'bal/addTransDif', price: '总金额差额' },
}
export type Form = keyof typeof forms
export const allForms = Object.keys(forms) as Form[]

/** A form on the seeded contract, or on these data. */
export async function open(form: Form, data?: object) {
  const app = await openSystem('zoral')
  // The reply is set before the screen opens, so that its first load already gets these data.
  if (data) await app.steer({ backend: 'zoral', path: `wechat/bal/${form}`, body: { code: 200, data } })
  await app.open(`/pagesOrder/bal/${form}`, { id: forms[form].id, orderID: 90161 })
  return app
}

/** The switch has the name of the label before it. */
export const flip = (app: OpenedApp) => app.tap('合同补差', 1)
export async function explain(app: OpenedApp, text = '质量异议') {
  // A value set by script fires no event, so the input event is sent by hand; without it the form
  // would never learn of the text.
  const field = app.top().querySelector<HTMLTextAreaElement>('[data-part=remark] textarea')!
  field.value = text
  field.dispatchEvent(new Event('input'))
  await app.settle()
}
/**
 * It flips the switch itself, so a test that has already called `flip` would turn it off again. Of
 * the four forms only purDif gets an attachment.
 */
export async function enter(app: OpenedApp, form: Form, price: string) {
  await flip(app)
  await app.type(forms[form].price, price)
  await explain(app)
  if (form === 'purDif') await app.upload(['claim.jpg'])
  await app.tap('确定')
}
/**
 * The latest request wins, and its query is given only when it has no body. If nothing was sent to
 * the path, this throws.
 */
export async function lastSent(app: OpenedApp, path: string) {
  const { body, query } = (await app.sent(path)).at(-1)!
  return (body || query) as { [key: string]: unknown }
}
export async function stepBack(app: OpenedApp) {
  history.back()
  // `history.back()` returns before the browser has moved, so settling at once could come too
  // early.
  await new Promise((resolve) => setTimeout(resolve, 20))
  await app.settle()
}

/**
 * `contract` changes single fields of the main record, while `rest` replaces whole top-level keys:
 * a `saleBillMain` in `rest` would drop what `contract` set.
 */
export const sale = (contract: object, rest: object = {}) => ({
  saleBillMain: { id: 1, saleMoney: 1000, gashMoney: 1200, outMoney: 1000, outWeight: 10, ...contract },
  pickBillLines: [{ id: 1, unitPrice: 100, outWeight: 10 }],
  isApplyBackCount: '0',
  ...rest,
})
/**
 * The sums fit each other: 90000 + 500 + 9500 makes the signed 100000, and the lines weigh 100 +
 * 10 + 0 = 110. The third line has no weight and no quantity.
 */
export const purchase = (rest: object = {}) => ({
  purContractMain: { id: 1 },
  signWeight: 110,
  intoWeight: 110,
  signMoney: 100000,
  prePayMoney: 90000,
  prePayInterest: 500,
  applyBalMain: { balPayMoney: 9500 },
  isApplyBackCount: 0,
  inLineList: [
    { id: 1, steName: '热轧卷', unitPrice: 3000, realWeight: 100, quantity: 4 },
    { id: 2, steName: '冷轧卷', unitPrice: 4000, realWeight: 10, quantity: 2 },
    { id: 3, steName: '镀锌卷', unitPrice: 5000, realWeight: 0 },
  ],
  ...rest,
})
export const processing = (rest: object = {}) => ({
  procBillMain: { id: 1 },
  signWeight: 100,
  signMoney: 1000,
  payMoney: 0,
  ...rest,
})
/**
 * By default 1000 is paid against 800 signed for, 200 too much; pass `payedMoney` in `bill` to
 * turn that round.
 */
export const transport = (bill: object, rest: object = {}) => ({
  transBillMain: { id: 1, sortTypeName: '短驳', qsWeight: 10, qsMoney: 800, payedMoney: 1000, ...bill },
  ...rest,
})

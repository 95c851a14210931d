/*
 * Follows a pick-up beyond its filing, across the to-do list, the fees, the invoices and the
 * signing of an agreement. Both tests share one simulated plant per run, in which `decide` stands
 * for the other side's next decision. The order of steps matters, because each list is read before
 * and after the decision that should change it.
 */
import { expect, test } from 'vitest'
import { back } from '@/shell/pages'
import { loadScreens, seeListEnds } from '../../../tests/openApp'
import { openForm } from '../../../tests/plantApplication'

const toDo = '/procPages/remind/remind'
const fees = '/procPages/business/settlement/settlement'
const invoices = '/procPages/business/invoice/invoice'
const signing = '/procPages/signing/signing'
// The screens are loaded before the tests begin, so that opening one does not wait for its import.
await loadScreens(toDo, fees, invoices, signing, '/procPages/index/index', '/procPages/output/output')
await loadScreens('/procPages/output/selectGoods', '/procPages/submit/success', '/procPages/orderRecord/billWhether')
await loadScreens('/procPages/orderRecord/billLadingOrder/billLadingOrder')
await loadScreens('/procPages/business/settlement/settlementPay')

test('the fees of a pick-up are due once it has left, and wait for their invoice once they are paid', async () => {
  seeListEnds()
  const app = await openForm()
  await app.fillGoods()
  await app.fillVehicle()
  await app.send()
  await app.pass(2000)
  await app.decide()
  await app.open(toDo)
  // The number is given out on filing, so it has to be read from the page.
  const billNo = app.text().match(/TD\d{8}/)![0]
  await app.tap(billNo)
  expect(app.text()).toContain('P26C01501')
  await app.tap('同意提货')
  await app.tap('同意整单')
  await app.pass(2000)

  /** How many fees of the bill a list has. */
  async function countIn(list: typeof fees | typeof invoices) {
    await app.open(list)
    if (list === invoices) await app.tap('仓储发票') // it opens on the processing fees
    // Splitting yields one part more than there are matches: two fees make three parts, hence the
    // 1 taken off. Going back afterwards lets each count start from the same page.
    const count = app.text().split(billNo).length - 1
    await back()
    await app.settle()
    return count
  }
  expect(await countIn(fees)).toBe(0)
  await app.decide()
  const due = await countIn(fees)
  expect(due).toBeGreaterThan(0)
  expect(await countIn(invoices)).toBe(0)

  await app.open(fees)
  // Chosen fees stay in the list, so the index has to move on with each tap.
  for (let nth = 0; nth < due; nth++) await app.tap(`选择 ${billNo}`, nth)
  for (const text of ['确定', '账户余额', '确定']) await app.tap(text)
  await app.pass(2000)
  expect(app.text()).toMatch(new RegExp(`自主结算-已结算.*${billNo}`))
  // Each paid fee must turn up as one to be invoiced.
  expect(await countIn(invoices)).toBe(due)
})

test('a new agreement lets a pick-up be settled monthly, once the platform has confirmed it', async () => {
  const form = await openForm()
  // The form learns of the agreement when it opens, so a change shows after leaving and opening it
  // anew.
  async function openAgain() {
    await back()
    await form.settle()
    await form.tap('申请提货')
  }
  await form.tap('有货月结')
  expect(form.toast()).toBe('尚未签订月结协议,无法先择现货月结')
  await form.open(signing)
  await form.tap('申请')
  await back()
  await openAgain()
  expect(form.text()).toContain('月结协议确认后才能选择有货月结')

  await form.decide()
  await openAgain()
  await form.fillGoods()
  await form.fillVehicle()
  await form.tap('有货月结')
  await form.send()
  await form.pass(2000)
  // 0 is the value of monthly settling and must not get lost as an empty one.
  expect(await form.bodyOf('insertOutInfo')).toMatchObject({ payType: 0 })
  expect(form.text()).toContain('提货申请已提交成功')
})

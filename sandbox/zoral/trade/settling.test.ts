/*
 * Plays the merchant who applies for differences, settlements, voids and refunds on the seeded
 * orders, and checks the replies and the sums that follow. Each test gets its helpers from
 * settling, files applications through them and then calls decide, which has the staff answer what
 * is waiting. What is asserted before decide shows the state while an application waits; what
 * comes after shows its effect.
 */
import { expect, test } from 'vitest'
import { asMerchant, rows, type Form } from './testing.ts'

const waiting = '该合同有正在审核中的申请，请勿重复提交'
/**
 * The receivable and payable as the form states them. They have to match what is open once the
 * change is counted in, or the application is turned away as stale.
 */
const balance = (balGatherMoney: number, balPayMoney: number) => ({
  'applyBalMain.balGatherMoney': balGatherMoney,
  'applyBalMain.balPayMoney': balPayMoney,
})

function settling() {
  const zoral = asMerchant()
  const list = (orderID: number) => zoral.data(`wechat/bal/balList?orderID=${orderID}`, {})
  // A contract's id is the order's id with two more digits, so 9016151 divided by 100 and rounded
  // down gives order 90161.
  const card = async (id: number) =>
    (await list(Math.floor(id / 100))).contractInfoList.find((one: Form) => one.id === id)
  // Forms for a difference name the contract under applyPayMain, the others under applyBalMain.
  const load = (form: string, id: number) =>
    zoral.data(`wechat/bal/${form}?apply${form.endsWith('Dif') ? 'Pay' : 'Bal'}Main.allBillID=${id}`)
  /** What is answered to a settlement, a void or a refund. */
  async function end(form: string, id: number, billType: number, more: Form = {}) {
    const idKey = form === 'Trans' ? 'transBillMain.id' : 'applyBalMain.allBillID'
    const reply = await zoral.ask(`bal/add${form}Bal`, { [idKey]: id, 'applyBalMain.billType': billType, ...more })
    // The replies differ in shape: a message within data, a message beside it, or a bare value
    // such as the 1 that a transport's settlement gives.
    return reply.data?.msg ?? reply.msg ?? reply
  }
  // Answers 1 while an application with this code stands on the contract, and 0 without one or
  // once it is withdrawn.
  const earlier = (id: number, code: number) =>
    zoral.ask(`public/isExist?applyBalMain.allBillID=${id}&applyBalMain.modelID=${code}`)
  return { ...zoral, list, card, load, end, earlier, decide: () => zoral.staff('now') }
}

test('every kind of contract tells what is signed, paid and open', async () => {
  const { contractInfoList } = await settling().list(90161)
  // The last column is what the seed left open. 100 tons make 400,000 at 4000 and 380,000 at 3800;
  // processing was overpaid by 200, hence the -200.
  expect(contractInfoList.map((one: Form) => [one.id, one.signMoney, one.prepayMoney, one.difMoney])).toEqual([
    [9016151, 400_000, 390_000, 10_000],
    [9016152, 380_000, 370_000, 10_000],
    [9016158, 600, 800, -200],
    [9016160, 4050, 4000, 50],
    [9016163, 450, 450, 0],
    [9016154, 180, 0, 180],
  ])
})

test('an approved sales difference changes the price, evens the contract and lets it be settled', async () => {
  const { ask, load, card, end, decide, hub } = settling()
  // The account is read before anything is filed, because the end of the test compares it with
  // what is left afterwards.
  const { pickBillLines, corpMoney } = await load('saleDif', 9016151)
  const lines = rows('applyPayLineList', [{ allLineID: pickBillLines[0].esLinkID, difPrice: '-12.5' }])
  const apply = async (receivable: number) =>
    (await ask('bal/addSaleDif', { 'applyPayMain.allBillID': 9016151, ...lines, ...balance(receivable, 0) })).data.msg

  expect(await end('Sale', 9016151, 24, balance(10_000, 0))).toContain('存在差额')
  // -12.5 on 100 tons takes 1250 off the signed amount, so of the 10,000 open 8750 remain. The old
  // figure is stale, the new one passes, and a repeat meets the application already waiting.
  expect([await apply(10_000), await apply(8750), await apply(8750)]).toEqual([
    '金额已变化，请刷新后重试',
    '申请成功',
    waiting,
  ])
  await decide()
  expect(await card(9016151)).toMatchObject({ signMoney: 398_750, prepayMoney: 398_750, difStatus: 1 })
  expect((await hub(90161)).order).toMatchObject({ signedMoney: 398_750, gatherMoney: 398_750 })
  const after = await load('saleDif', 9016151)
  // The remaining 8750 count as received on the sale and leave the customer's account in return.
  expect([after.pickBillLines[0].unitPrice, corpMoney.leftMoney - after.corpMoney.leftMoney]).toEqual([3987.5, 8750])
  expect(await end('Sale', 9016151, 24)).toBe('1')
})

test('saved purchase prices count only once a difference with all lines is approved', async () => {
  const { send, load, card, decide } = settling()
  const { inLineList } = await load('purDif', 9016152)
  const priced = inLineList.map(({ id }: Form, at: number) => ({ detailLineID: id, balPrice: at < 3 ? 3700 : 3800 }))
  const form = (lines: Form[]) => ({ 'applyPayMain.allBillID': 9016152, ...rows('applyPayLineList', lines) })

  // lineIds holds positions among the rows sent, so the first and third prices are saved and the
  // second is not, although it is 3700 as well.
  await send('bal/updateDif', { ...form(priced), lineIds: '0,2' })
  const saved = await load('purDif', 9016152)
  expect(saved.inLineList.slice(0, 3).map((line: Form) => line.difPrice)).toEqual([-100, 0, -100])
  expect(saved.signMoney).toBe(380_000)

  // Three bundles of 2 tons at 100 less make -600, which brings the 10,000 open down to 9400.
  const apply = async (lines: Form[]) => (await send('bal/addPurDif', { ...form(lines), ...balance(0, 9400) })).data.msg
  expect([await apply(priced.slice(0, 3)), await apply(priced)]).toEqual(['补差明细不完整，请刷新后重试', '申请成功'])
  await decide()
  expect(await card(9016152)).toMatchObject({ signMoney: 379_400, difMoney: 0 })
  // Approval turns the proposal into the price, so the difference shown returns to 0, and the 9400
  // stand on the supplier's account.
  const booked = await load('purDif', 9016152)
  expect([booked.inLineList[0], booked.corpMoney]).toMatchObject([
    { unitPrice: 3700, difPrice: 0 },
    { leftMoney: 9400 },
  ])
})

test('a refused or withdrawn application changes nothing and can be filed again', async () => {
  const { ask, card, list, end, earlier, decide } = settling()
  // A change of 300 turns the 200 overpaid into 100 payable, and the signed amount of 600 into
  // 900.
  const form = { 'applyPayMain.allBillID': 9016158, 'applyPayMain.difConMoney': 300, ...balance(0, 100) }
  // The staff refuse an application with this remark.
  await ask('bal/addProcDif', { ...form, 'applyPayMain.remark': '请拒绝' })
  await decide()
  expect(await card(9016158)).toMatchObject({ difStatus: -1, difMoney: -200 })
  await ask('bal/addProcDif', form)
  await decide()
  expect(await card(9016158)).toMatchObject({ difStatus: 1, signMoney: 900, prepayMoney: 900 })

  await end('Proc', 9016158, 59)
  expect([await earlier(9016158, 59), await earlier(9016158, 60)]).toEqual([1, 0])
  // The list has the newest application first, so its first entry is the settlement just filed.
  await ask(`public/cancelPayMain?vID=${(await list(90161)).applyBalMainList[0].id}&subSortType=59`)
  await decide()
  // A withdrawn application counts as none, hence status 2 and not -1, even after the staff have
  // had their turn.
  expect([await earlier(9016158, 59), (await card(9016158)).balStatus]).toEqual([0, 2])
})

test('an order is settled with the last of its contracts', async () => {
  const { end, decide, hub } = settling()
  const state = async () => (await hub(90162)).order.executeStatus
  const replies = [
    await end('Sale', 9016251, 24),
    await end('Pur', 9016252, 50),
    await end('Proc', 9016258, 59),
    await end('Trans', 9016260, 56),
    await end('Trans', 9016263, 56),
    await end('Trans', 9016254, 56),
  ]
  expect(replies).toEqual(['1', '提交成功', '提交成功', 1, 1, '结算原因有误'])
  await decide()
  expect(await state()).toBe('2')
  await end('Trans', 9016254, 57)
  await decide()
  expect(await state()).toBe('3')
})

test('a refund gives back money, guarantee and goods, and only then can the sale be voided', async () => {
  const { data, end, decide, hub, list } = settling()
  const stage = () => data('wechat/pur/purIndex?orderID=90163')
  const before = await stage()
  // The sale can't be voided while a supplier has been paid, and the paid purchase can't be voided
  // either: it needs a refund. 20 tons at 3800 are the 76,000.
  expect(await end('Sale', 9016351, 72)).toBe('-2')
  expect(await end('Pur', 9016352, 53, balance(76_000, 0))).toContain('无货退款')
  await end('Pur', 9016352, 51, balance(76_000, 0))
  await decide()
  const after = await stage()
  expect(after.guarantee.leftMoney - before.guarantee.leftMoney).toBe(76_000)
  // With the purchase gone, its 20 tons have to be bought again.
  expect([before.needStockList.length, after.needStockList[0].syWeight]).toEqual([0, 20])

  await end('Sale', 9016351, 72)
  await decide()
  expect((await hub(90163)).order).toMatchObject({ payMoney: 0, executeStatus: '1' })
  expect((await list(90163)).contractInfoList).toEqual([])
})

test('voided fee contracts give their lines back to the stock', async () => {
  const { data, end, decide } = settling()
  const free = async () => Object.values((await data('wechat/trans/trans?orderID=90166')).stockMap).flat().length
  await end('Trans', 9016655, 29)
  await end('Proc', 9016656, 60)
  await end('Trans', 9016657, 27)
  // Lines stay bound to their contracts while the voids wait, and come free with the approval.
  expect(await free()).toBe(0)
  await decide()
  expect(await free()).toBe(3)
  expect(await end('Trans', 9016260, 27)).toContain('不能作废')
})

test('a void is turned down when the goods have moved while it waited', async () => {
  const { ask, end, decide, card } = settling()
  await end('Pur', 9016552, 53)
  // The void was in order when filed. Entering the 20 tons before the staff decide makes the
  // second check fail, and the purchase stands.
  const line = { dtLinkID: 9016552001, quantity: 2, weight: 20, bagCode: 'V-1' }
  await ask('storage/addInLine?purMainID=9016552', { 'inMain.depotID': 801, ...rows('inLines', [line]) })
  await decide()
  expect(await card(9016552)).toMatchObject({ balStatus: -1, signWeight: 20 })
})

test('a settled purchase gives back the guarantee and the deposit of its payment, and takes no more goods', async () => {
  const { ask, send, data, wallet, end, decide } = settling()
  const form = () => data('wechat/pay/purPay?tempPurContractMain.id=9016552')
  const held = async () => [(await form()).guarantee.leftMoney, await wallet()]
  const enter = async (bagCode: string, weight: number) => {
    const lines = rows('inLines', [{ dtLinkID: 9016552001, quantity: 1, weight, bagCode }])
    return (await ask('storage/addInLine?purMainID=9016552', { 'inMain.depotID': 801, ...lines })).code
  }
  const [guarantee, money] = await held()
  await send('order/addGather', { 'applyPayMain.orderID': 90165, 'saleBillMain.leftMoney': 7600 })
  // 2 tons at 3800 come to the 7600 paid below. Without goods signed for and an even balance the
  // settlement would be turned down.
  await enter('V-1', 2)
  await ask('pay/savePurPay', {
    'purContractMain.id': 9016552,
    'applyPayMain.payAccountNo': (await form()).purContractMain.supAccountNo,
    'applyPayMain.applyMoney': 7600,
    'applyPayMain.bckced': 76_000,
    'applyPayMain.isPavex': 1,
    'applyPayMain.pavexMoney': 500,
  })
  await decide()
  // The payment ties up 76,000 of the guarantee and 500 from the wallet; the settlement has to
  // return both.
  expect(await held()).toEqual([guarantee - 76_000, money - 500])

  await end('Pur', 9016552, 50)
  await decide()
  expect([await held(), await enter('V-2', 10)]).toEqual([[guarantee, money], 500])
})

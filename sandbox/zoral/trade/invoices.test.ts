// @vitest-environment node
import { expect, test } from 'vitest'
import { plus, sum } from '../../exact.ts'
import { asMerchant, rows, type Form } from './testing.ts'

function open(orderID: number) {
  const zoral = asMerchant()
  // Puts the prefix on plain names, so that id goes out as applyVoiceMain.id. Fields given through
  // `more` bypass this and need their full name.
  const main = (fields: Form) =>
    Object.fromEntries(Object.entries(fields).map(([name, value]) => [`applyVoiceMain.${name}`, value]))
  return {
    ...zoral,
    stage: () => zoral.data(`wechat/sign/checkPickLineSteel?orderID=${orderID}`, {}),
    apply(ids: number[], voiceSum: string, more: Form = {}) {
      const lines = ids.map((id) => ({ id }))
      return zoral.send('sign/saveApplyVoice', {
        ...main({ orderID, voiceSum }),
        ...rows('pickBillLines', lines),
        ...more,
      })
    },
    agree: (id: number, isgross = 0) => zoral.send('sign/applyVoicePermit', main({ id, isgross })),
    sendBack: (id: number, remark: string) => zoral.send('sign/applyVoiceBack', main({ id, remark })),
  }
}

test('sign-off and invoice each take a delivered line once, and neither waits for the other', async () => {
  const zoral = open(90124)
  const [first, amended, last] = [9012464001, 9012464002, 9012464003]
  const sign = async (...pickMainIDs: number[]) =>
    (await zoral.send('sign/sureApplyPickSteel', { pickMainIDs })).message
  expect(await zoral.apply([amended], '38475.00')).toBe(1)
  expect(await zoral.apply([amended], '38475.00')).toBe(-1)
  // The second batch fails as a whole: amended is already signed off, and last stays open, as
  // pickLines shows below. That amended has an invoice doesn't stop its sign-off.
  expect([await sign(first, amended), await sign(amended, last)]).toEqual(['SUCC', 'FAIL'])
  expect(await zoral.apply([first], '40000.00')).toBe(1)

  const { pickLines, pickMains } = await zoral.data('wechat/sign/sign?orderID=90124', {})
  expect(pickLines).toMatchObject([{ id: last }])
  const signed = await zoral.data(`wechat/sign/surePickLineDetail?applyVoiceMain.id=${pickMains.at(-1).id}`, {})
  // 38,475 for amended and 40,000 for first make 78,475.
  expect(signed).toMatchObject({ detailTotalWeight: 20, detailTotalMoney: 78475 })
})

test('an application is right to the cent; a return frees its lines and fees, an approval brings its number', async () => {
  const zoral = open(90126)
  const lines = [9012657001]
  const before = await zoral.stage()
  const withLoss = { penaltyInterest: 1200.5 }
  // One cent above 44,200.50 is enough for a refusal, and the refused attempt must hold no lines,
  // or the next one would fail.
  expect(await zoral.apply(lines, '44200.51', withLoss)).toBe(-1)
  expect(await zoral.apply(lines, '44200.50', withLoss)).toBe(1)
  // The discount fee wasn't taken along, so its 860 can still be invoiced.
  expect(await zoral.stage()).toMatchObject({ penaltyInterest: 0, discountFee: 860, lsMoney: 0 })
  expect(await zoral.sendBack(9012661, '税号有误')).toBe(1)
  const returned = { permit: -1, remark: '税号有误' }
  expect(await zoral.stage()).toMatchObject({ ...before, pickMains: [returned] })
  expect(await zoral.agree(9012661)).toBe(-1)

  expect(await zoral.apply(lines, '40860.00', { 'applyVoiceMain.remark': '备注' })).toBe(1)
  // This run of the staff leaves permit at 0, as an invoice waits for the merchant's agreement.
  // The row's remark is an objection, not the note sent with the application, hence null.
  await zoral.staff('now')
  expect((await zoral.stage()).pager.list).toMatchObject([{ permit: 0, applyMoney: 40860, remark: null }])
  expect([await zoral.agree(9012662), await zoral.agree(9012662)]).toEqual([1, -1])
  // Approval alone leaves voiceNO empty. The next run of the staff issues it as a 2 before the
  // bill's id: 29012662.
  expect((await zoral.stage()).pickMains).toMatchObject([returned, { permit: 1, voiceNO: null }])
  await zoral.staff('now')
  expect(await zoral.stage()).toMatchObject({ pickMains: [returned, { voiceNO: '29012662' }], pager: { list: [] } })
  expect((await zoral.hub(90126)).order.saleVoiceMoney).toBe(40860)
})

test('what the admission check holds back is not saved or approved either', async () => {
  const overdue = open(90130)
  expect(await overdue.ask('sign/isCanVoice?applyVoiceMain.orderID=90130')).toBe(-1)
  expect(await overdue.apply([9013057001], '40000.00')).toBe(-1)
  expect(await overdue.ask('sign/isCanVoice?applyVoiceMain.orderID=90131')).toBe(-6)
  // With isgross 1 the same invoice is approved that was held back a moment before.
  expect([await overdue.agree(9013158), await overdue.agree(9013158, 1)]).toEqual([-1, 1])
})

test.each([90318, 90316, 90288])('what order %i has signed for is either invoiced or open', async (orderID) => {
  const zoral = open(orderID)
  const { order, pickBillLines } = await zoral.stage()
  // The equation needs orders whose invoices are all decided and carry no fees: a pending invoice
  // takes its lines but doesn't count in saleVoiceMoney yet, and an invoiced fee would count there
  // without being part of signedMoney.
  const left = sum<any>(pickBillLines ?? [], ({ applyMoney }) => applyMoney)
  expect(plus(order.saleVoiceMoney, left)).toBe(order.signedMoney)
})

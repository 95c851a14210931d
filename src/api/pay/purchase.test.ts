/*
 * Sends overlapping applications through `savePurPay` while an answer is held back, showing that
 * the lock goes by `applyPayMain.allBillID` and ends with the answer.
 */
import { expect, test } from 'vitest'
import { openSystem } from '../../../tests/openApp'
import { savePurPay } from './purchase'

test('a contract takes no second application while the first is unanswered, whatever the id of each', async () => {
  const app = await openSystem('zoral')
  const apply = (id: number, contract: number) =>
    savePurPay({ 'applyPayMain.id': id, 'applyPayMain.allBillID': contract })
  const answer = app.hold('savePurPay')
  const first = apply(1, 9014152)
  // Refused before anything is sent, so id 2 is missing from the bodies compared below.
  await expect(apply(2, 9014152)).rejects.toThrow('上一次付款申请正在处理中，请勿重复操作')
  await apply(3, 9014452)
  await answer()
  await first
  await apply(4, 9014152)
  expect((await app.sent('savePurPay')).map(({ body }) => body['applyPayMain.id'])).toEqual([1, 3, 4])
})

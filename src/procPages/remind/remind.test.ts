/*
 * Checks the to-do list: which steps are drawn for a bill, which bills stand out, where a tap
 * leads, and how review times run down. The table tests `progressOf` directly, while the other
 * tests render the page, either with a list of their own or with the simulated plant's bills.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, seeListEnds } from '../../../tests/openApp'
import { progressOf } from './rules'

const path = 'api/procMain/selectProcOrderIndexForPage'
async function openToDos(list?: object[]) {
  const app = await openSystem('proc')
  // The answer has to be replaced before the page opens, since opening it loads the list.
  if (list) await app.steer({ backend: 'proc', path, body: { data: { list, totalPage: 1 } } })
  await app.open('/procPages/remind/remind')
  // White space is removed, so that the texts do not depend on the layout of the template.
  const cards = () => [...app.top().querySelectorAll('.card')].map(({ textContent }) => textContent.replace(/\s/g, ''))
  return { ...app, cards, card: (billNo: string) => cards().find((text) => text.includes(billNo)) }
}
// One test replaces the clock; it is restored even when that test fails.
afterEach(() => void vi.useRealTimers())

// Drawn as labels, marks from the third step on, and links, parted by bars. Undefined stands for a
// state without a line. Codes come as numbers and as texts, and both must give the same result.
test.each([
  [{ billType: 1, permit: 2, isUserConfirm: 1 }, '已审核 待确认 提货中 已完成 | grey grey | on off off'],
  [{ billType: 1, permit: '4', isUserConfirm: 0 }, '已审核 待确认 提货中 已完成 | goods grey | on on off'],
  [{ billType: 1, permit: 5, isUserConfirm: 1 }, '已审核 已确认 已确认 已完成 | clock grey | on on on'],
  [{ billType: 1, permit: null }, undefined],
  [{ billType: 2, permit: 1 }, undefined],
  [{ billType: '2', permit: 3, isUserConfirm: 1 }, '已审核 已确认 已完成 | grey | on on'],
  [{ permit: 9, checkFlag: 1 }, '已审核 已确认 已加工 待确认 | clock filled | on on on'],
  [{ permit: 1, createBillType: 3 }, '审核中 待确认 加工中 已完成 | clock grey | off off off'],
  [{ permit: 1, createBillType: 1, isUserConfirm: 1 }, '已审核 待确认 加工中 已完成 | clock grey | on on off'],
  [{ permit: 1, createBillType: 2, isUserConfirm: 1 }, '已审核 待确认 加工中 已完成 | clock grey | on off off'],
  [{ permit: 2, createBillType: 1, isUserConfirm: 0 }, '已审核 待确认 加工中 已完成 | grey grey | on off off'],
  [{ permit: 3, createBillType: 1, isUserConfirm: 1 }, '已审核 待确认 加工中 已完成 | clock grey | on on on'],
  [{ permit: 3, createBillType: 2 }, '已审核 待确认 加工中 已完成 | clock grey | on none off'],
  [{ permit: 4, createBillType: 1, isUserConfirm: 0 }, '已审核 待确认 加工中 已完成 | clock grey | on off off'],
  [{ permit: 4, createBillType: 2, isUserConfirm: 0 }, '已审核 已确认 加工中 已完成 | clock grey | on on off'],
  [{ permit: 5 }, undefined],
])('%j stands at %s', (bill, drawn) => {
  // A row without a `billType` is an order; one that has it overrides the 3.
  const line = progressOf({ id: 1, billType: 3, ...bill })
  expect(line && [line.labels, line.laterMarks, line.links].map((row) => row.join(' ')).join(' | ')).toBe(drawn)
})

// A, D and F can be agreed to, and H has products to confirm. B is still in review, C is already
// confirmed, E is finished, and G is an order of the second kind, which asks for no agreement.
test('only a bill that waits for the company’s own word stands out', async () => {
  const open = { isUserConfirm: 0, createBillType: 1 }
  const bills = [
    { billNo: 'A', billType: 1, permit: 1, ...open },
    { billNo: 'B', billType: 1, permit: 0, ...open },
    { billNo: 'C', billType: 1, permit: 1, isUserConfirm: 1 },
    { billNo: 'D', billType: 2, permit: 2, ...open },
    { billNo: 'E', billType: 2, permit: 3, ...open },
    { billNo: 'F', billType: 3, permit: 1, ...open },
    { billNo: 'G', billType: 3, permit: 1, isUserConfirm: 0, createBillType: 2 },
    { billNo: 'H', billType: 3, permit: 4, checkFlag: 1 },
  ]
  const app = await openToDos(bills.map((bill, id) => ({ id, ...bill })))
  const standOut = [...app.top().querySelectorAll('.card')].filter((card) => card.querySelector('li strong'))
  // The card's text begins with the bill's number, here a single letter.
  expect(standOut.map(({ textContent }) => textContent.trim()[0])).toEqual(['A', 'D', 'F', 'H'])
})

test('each kind opens its own detail', async () => {
  seeListEnds()
  const app = await openToDos()
  for (const [billNo, detail, params] of [
    ['TD10006201', 'billWhether', { id: 6201, navActive: 1 }],
    ['WEO10006251', 'transferOrderConfirmation', { id: 6251, navActive: 1 }],
    ['JG10007101', 'processingOrderConfirmed', { id: 7101, navActive: 1 }],
    ['JG10007121', 'preDetails', { id: 7121 }],
  ] as const) {
    // The bills may be on later pages of the list, which load after one another.
    await vi.waitFor(() => expect(app.text()).toContain(billNo))
    await app.tap(billNo)
    expect([stack.at(-1)!.path, { ...stack.at(-1)!.params }]).toEqual([`/procPages/orderRecord/${detail}`, params])
    await back()
  }
})

test('review times count to their deadline, also while the page is covered, and end there', async () => {
  // Only Date is replaced. Timers keep running, so the countdown still ticks and `waitFor` can
  // poll.
  vi.useFakeTimers({ toFake: ['Date'] })
  // 93600 seconds are 26 hours, shown as 1 day and 02:00:00, also when given as text. C is past
  // its review, so its 60 seconds do not show, and D has an unknown type and gets no card.
  const app = await openToDos([
    { id: 6202, billNo: 'A', billType: 1, permit: 0, leaveTime: 5 },
    { id: 6252, billNo: 'B', billType: 2, permit: 0, leaveTime: '93600' },
    { id: 7103, billNo: 'C', billType: 3, permit: 4, leaveTime: 60, procTime: '明天完成' },
    { id: 1, billNo: 'D', billType: 4, permit: 0 },
  ])
  expect(app.cards()).toEqual([
    'A审核中00:00:05待确认提货中已完成',
    'B审核中1天02:00:00待确认已完成',
    'C已审核已确认加工中明天完成已完成',
  ])
  // Opens the bill's detail, which covers the list while the clock jumps ahead.
  await app.tap('A')
  vi.setSystemTime(Date.now() + 600_000)
  // With the reload held back, the times that follow can come from nothing but the page's own
  // count.
  app.hold(path)
  void back()
  await app.settle()
  // 93600 - 600 = 93000 seconds, or 1 day and 01:50:00. The pattern leaves room for the seconds
  // that the test itself takes.
  await vi.waitFor(() => expect(app.card('B')).toMatch(/审核中1天01:(50:00|49:5\d)/), 2500)
  // The 5 seconds are long over: the time vanishes instead of going below zero.
  await vi.waitFor(() => expect(app.card('A')).toBe('A审核中待确认提货中已完成'))
})

test('who comes back sees the new state', async () => {
  seeListEnds()
  const app = await openToDos()
  await vi.waitFor(() => expect(app.card('WEO10006251')).not.toMatch(/已确认|^$/))
  // The bill is confirmed on another page, so the list has to fetch its state anew on return.
  await app.open('/procPages/orderRecord/billLadingOrder/billLadingOrder')
  await app.tap('批量确认')
  await app.tap('确定')
  await back()
  await app.settle()
  expect(app.card('WEO10006251')).toContain('已审核已确认已完成')
})

/*
 * Checks the page from which the payments of an order are applied for: what a contract offers,
 * what bars it, which papers are missing and which form its card opens. The rules offerOf and
 * missingPapers are called directly with small contracts, while the other tests work on the opened
 * page. There openHub serves the given data, or leaves the seeded order as it is when none is
 * given. The depot fees have tests of their own, from loading the lines to the changed card.
 */
import { describe, expect, test, vi } from 'vitest'
import type { PayContract, PayHub } from '@/api/pay/hub'
import { settings } from '@/settings'
import { back, stack } from '@/shell/pages'
import { holdTimers, openSystem } from '../../../tests/openApp'
import { missingPapers } from './hub/papers'
import { offerOf } from './hub/rules'

const path = '/pagesOrder/apply/apply'
/**
 * Path and params in one flat object, so a comparison with toEqual also notices a param that
 * shouldn't be there.
 */
const top = () => ({ path: stack.at(-1)!.path, ...stack.at(-1)!.params })
/**
 * The default is a contract that nothing bars. The count '0' is a string and therefore truthy, so
 * the rules have to read it as a number.
 */
const contract = (given: Partial<PayContract>): PayContract => ({ id: 7, difCount: 0, balCount: '0', ...given })

async function openHub(orderID: number, data?: PayHub) {
  const app = await openSystem('zoral')
  if (data) await app.steer({ backend: 'zoral', path: 'wechat/pay/newPay', body: { data } })
  await app.open(path, { orderID })
  return app
}

// For types 1, 3 and 5 a settlement bars the button but leaves it in place, while type 2 is still
// open with the same count. A count of null takes the offer away altogether, and type 4 is barred
// here because the order passed in is empty.
test.each([
  [{ paytype: 1 }, '申请', undefined],
  [{ paytype: '3' }, '申请', undefined],
  [{ paytype: 1, difCount: 1 }, '申请', '已做补差或结算'],
  [{ paytype: 3, balCount: '2' }, '申请', '已做补差或结算'],
  [{ paytype: 5, balCount: 1 }, '申请', '已做补差或结算'],
  [{ paytype: 4 }, '付款申请', '需要承运商'],
  [{ paytype: 2, balCount: 1 }, '申请', undefined],
  [{ paytype: 1, difCount: null }, undefined, undefined],
  [{ paytype: 6 }, undefined, undefined],
])('a contract of %o offers %s, barred by %s', (given, button, reason) => {
  const offer = offerOf(contract(given), {})
  expect([offer?.button, offer?.barred]).toEqual([button, reason && expect.stringContaining(reason)])
})

/**
 * The two flags waive the purchase contract together, and only once the sales contract is back:
 * with isSaleBack at 0 both contracts are missing again.
 */
const waived = { isCheckCon: 1, sqsTakeBack: '1' }
// A fax, an e-mail or the original each count as a return. A status without an id counts for
// nothing, as transport 5 shows, and transport 7 asks for no papers even when there is no status.
test.each([
  [1, null, {}, '销售合同、采购合同和送货委托书'],
  [2, { id: 1, isSaleFax: 1 }, {}, '采购合同和自提委托书'],
  [3, { id: 1, isSaleBack: '1', isPurEmail: '1', isDeliveryFaxEmailBack: 1 }, {}, '自提委托书'],
  [3, { id: 1, isSaleBack: '1', isPurEmail: '1', isSinceFax: 1 }, {}, undefined],
  [4, { id: 1, isSaleEmail: 1, isPurBack: 1 }, {}, undefined],
  [5, { isSaleEmail: 1 }, {}, '销售合同、采购合同'],
  [6, { id: 1, isSaleBack: 1 }, waived, undefined],
  [6, { id: 1, isSaleBack: 1 }, { isCheckCon: 1 }, '采购合同'],
  [6, { id: 1, isSaleBack: 0 }, waived, '销售合同、采购合同'],
  [7, null, {}, undefined],
])(
  'with transport %s and the returns %o, a purchase of %o lacks %s',
  (transType, orderExecuteStatus, given, papers) => {
    expect(missingPapers(contract(given), { order: { transType }, orderExecuteStatus })).toBe(papers)
  },
)

const purchase = contract({ paytype: 1, purMainID: 8, corvuOrder: 70216 })
const depot = contract({ paytype: 2, contype: '仓库费', depotName: '沣南库', depotID: 801, fileGuid: 'a&b' })
// Only conType 131001 together with supID 77577 opens the form for purMainID 8 and adds the order.
// Either value alone keeps the contract's own id 7, and the codes may come as strings. The & in
// the fileGuid has to arrive whole.
test.each([
  [purchase, { conType: 131001, transType: 1 }, 'applyMoney', { id: 7 }],
  [purchase, { conType: 131009, supID: 77577 }, 'applyMoney', { id: 7 }],
  [purchase, { conType: '131001', supID: '77577' }, 'applyMoney', { id: 8, corvuOrder: 70216, orderID: 90316 }],
  [contract({ paytype: 3 }), {}, 'procPay', { id: 7 }],
  [depot, {}, 'stoPay', { id: 7, orderID: 90316, depotID: 801, fileGuid: 'a&b', contype: '仓库费' }],
])('a card opens its form with values only (%#)', async (one, order, form, params) => {
  const app = await openHub(90316, { order, contractInfoList: [one] })
  await app.tap('申请')
  expect(top()).toEqual({ path: `/pagesOrder/apply/${form}`, ...params })
})

test('a payment under review is told at its own contract, which can still be paid', async () => {
  // Only a permit of 0, as number or string, means under review. The third payment has no bill
  // number and neither has the third contract; two nulls must not be taken for a match.
  const applyPayMainList = [
    { id: 1, allBillNo: 'CG1', permit: '0' },
    { id: 2, allBillNo: 'CG2', permit: 1 },
    { id: 3, allBillNo: null, permit: 0 },
  ]
  const contractInfoList = ['CG1', 'CG2', null].map((billNo) => contract({ paytype: 1, billNo }))
  const app = await openHub(90316, { applyPayMainList, contractInfoList })
  const told = [...app.top().querySelectorAll('.card:has(.sum)')].map(({ textContent }) => [
    textContent.includes('付款审核中'),
    textContent.includes('申请'),
  ])
  expect(told).toEqual([
    [true, true],
    [false, true],
    [false, true],
  ])
})

test('missing papers and a dimmed button say why, and open nothing', async () => {
  const contractInfoList = [purchase, contract({ paytype: 3, difCount: 1 })]
  // Transport 4 asks for the two contracts alone, and neither has been returned, so the dialog
  // names both. The second contract lacks nothing but is barred by its count.
  const app = await openHub(90316, { order: { conType: 131009, transType: 4 }, contractInfoList })
  await app.tap('申请')
  expect(app.text()).toContain('请收回销售合同、采购合同对应原件')
  expect(app.text()).toContain(`发送至${settings.contractEmail}，`)
  await app.tap('确定')
  // The index 1 picks the second card's button, which is dimmed but still takes the tap in order
  // to explain itself.
  await app.tap('申请', 1)
  expect(app.text()).toContain('该合同已做补差或结算申请，无法申请付款')
  expect(top().path).toBe(path)
})

test('once the commission is complete, nothing can be applied for', async () => {
  const app = await openHub(90316, { isOrdrFinish: '1', contractInfoList: [purchase, depot] })
  expect(app.text().match(/订单提成已完成/g)).toHaveLength(2)
  expect(app.top().querySelector('.card .van-button')).toBeNull()
})

describe('a depot’s fees', () => {
  const lines = { backend: 'zoral', path: 'resource/selectline' }
  const saving = { backend: 'zoral', path: 'resource/updateWaitFee' }
  const other = { ...depot, depotName: '昱衡库', fileGuid: 'c' }

  test('start from the depot’s own lines, whichever was opened before', async () => {
    const app = await openHub(90316, { contractInfoList: [depot, other] })
    await app.steer({ ...lines, body: [{ id: 11, feeType: '46', feePrice: 3, depot: '沣南库' }] })
    await app.tap('(沣南库)')
    expect(app.field('加班费').value).toBe('3.00')
    await app.tap('关闭')

    await app.steer({ ...lines, body: [{ id: 21, feeType: '28', feePrice: 0.125, depot: '昱衡库' }] })
    await app.tap('(昱衡库)')
    await app.steer({ ...saving, body: '1' })
    await app.tap('保存')
    expect((await app.sent('selectline')).map(({ query }) => query)).toEqual([{ lineId: 'a&b' }, { lineId: 'c' }])
    // Four prices go out, one for each field of the popup, and those without a line go empty and
    // without an id. A price left over from the first depot would show up here, and 0.125 is sent
    // with all its decimals.
    expect((await app.sent('updateWaitFee'))[0]!.query).toEqual({
      'waitFees[0].feePrice': '',
      'waitFees[1].id': '21',
      'waitFees[1].feePrice': '0.125',
      'waitFees[2].feePrice': '',
      'waitFees[3].feePrice': '',
    })
  })

  test('stay closed while a payment is under review, and when their lines don’t come', async () => {
    // The names come as one text separated by commas, and the depot is found in second place. It
    // isn't even asked for its lines, while the other depot is.
    const app = await openHub(90316, { contractInfoList: [depot, other], applyPayMainDepotName: '甲库,沣南库' })
    await app.tap('(沣南库)')
    expect([app.toast(), await app.sent('selectline')]).toEqual(['待审核付款中不可调整!', []])
    await app.steer({ ...lines, status: 500 })
    await app.tap('(昱衡库)')
    expect(app.text()).not.toContain('仓库费修改')
  })

  test('aren’t sent while one of them is only a point', async () => {
    const app = await openHub(90141)
    await app.tap('(昱衡仓储园3号库)')
    await app.type('仓储费', '.')
    await app.tap('保存')
    expect([app.toast(), await app.sent('updateWaitFee')]).toEqual(['请输入正确的仓储费', []])
  })

  test('keep their input after a failure, are saved once, and change the card', async () => {
    const app = await openHub(90141)
    const name = app.top().querySelector('.depot')!
    const card = () => app.top().querySelector('.depot')!.closest('.card')!.textContent
    const before = card()
    await app.tap(name.textContent.trim())
    await app.type('出库费', '77.5')
    // The two failures are told apart: '0' means that nothing was saved, a 502 leaves that open.
    // The input stays in both.
    for (const [reply, toast] of [
      [{ body: '0' }, '修改失败'],
      [{ status: 502 }, '没有收到结果，操作可能已经完成，请先核对'],
    ] as const) {
      await app.steer({ ...saving, ...reply })
      await app.tap('保存')
      expect([app.toast(), app.field('出库费').value]).toEqual([toast, '77.50'])
    }

    holdTimers()
    // Drops the two failed saves from the record, so the count of 1 below is that of the last
    // round.
    await app.forget()
    // Found before the tap and clicked directly, so the second click reaches the same button
    // whatever it says by then.
    const save = app.top().querySelector<HTMLElement>('.van-popup .van-button')!
    await app.tap('保存')
    save.click()
    await app.settle()
    expect([app.toast(), (await app.sent('updateWaitFee')).length]).toEqual(['修改成功', 1])
    await vi.advanceTimersByTimeAsync(1500)
    expect(app.text()).not.toContain('仓库费修改')
    expect(card()).not.toBe(before)
    await app.tap(name.textContent.trim())
    expect(app.field('出库费').value).toBe('77.50')
  })
})

test.each(['before', 'after'])('the hub counts a withdrawal that is answered %s the user is back', async (when) => {
  const app = await openHub(90147)
  const count = () => Number(/付款记录（(\d+)）/.exec(app.text())![1])
  const before = count()
  await app.tap('付款记录')
  const answer = app.hold('cancelPayMain')
  await app.tap('取消')
  // One run answers while the records are still on top, the other after the return to the hub.
  if (when === 'before') await answer()
  await app.forget()
  await back()
  await app.settle()
  await answer()
  // Answered before, the return loads the hub once. Answered after, that load is too early to know
  // of the withdrawal, so the answer has to bring a second one.
  expect([count(), (await app.sent('newPay')).length]).toEqual([before - 1, when === 'before' ? 1 : 2])
})

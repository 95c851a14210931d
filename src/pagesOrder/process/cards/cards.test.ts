/*
 * Checks the card rules in tables, then drives the card list and the detail page as a user would.
 * The tables call progressOf and actionOf directly with bare records. The other tests open an app,
 * steer what single back-end paths answer, tap buttons by their text, and read the outcome from
 * the page stack, the toast and the requests sent. Each test opens an app of its own, so what one
 * steers is set up where it is used.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/action'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import { actionOf, progressOf } from './rules'

const stage = '/pagesOrder/process/process'
const detail = '/pagesOrder/process/processDetail'
/**
 * The paths above the bottom entry of the stack, which is left out.
 */
const pile = () => stack.slice(1).map(({ path }) => path)

/** Order 90122 has a processing order in every state. */
async function openCards(tab: 1 | 2) {
  const app = await openSystem('zoral')
  await app.open(stage, { orderID: 90122, tab })
  // Only card footers of the top page count, and the whole trimmed text has to match, so a longer
  // label that contains the word is not found.
  const buttons = (text: string) =>
    [...app.top().querySelectorAll<HTMLElement>('.card footer button')].filter((one) => one.textContent.trim() === text)
  return { ...app, buttons }
}

// Codes come as numbers or as text, and both must read alike. At a joined depot emPermit 3 is past
// waiting but neither returned nor confirmed, so it shows nothing. A null isTJYS also shows
// nothing, while 0 means running: an empty code must not be taken for 0. Without a known kind of
// depot even isTJYS 0 gives no progress.
test.each([
  [{ isProcJoinDepot: 1, emPermit: 0 }, '待确认'],
  [{ isProcJoinDepot: '1', emPermit: '1' }, '待确认'],
  [{ isProcJoinDepot: 1, emPermit: 2 }, '被退回'],
  [{ isProcJoinDepot: 1, emPermit: 3, emCheckFlag: 0 }, undefined],
  [{ isProcJoinDepot: 1, emPermit: 4, emCheckFlag: 0, isTJYS: 1 }, '加工中'],
  [{ isProcJoinDepot: 1, emPermit: 4, emCheckFlag: 2 }, '加工完成'],
  [{ isProcJoinDepot: 0, isTJYS: '0', emPermit: 2 }, '加工中'],
  [{ isProcJoinDepot: 0, isTJYS: 1 }, '加工完成'],
  [{ isProcJoinDepot: 0, isTJYS: null }, undefined],
  [{ isProcJoinDepot: null, isTJYS: 0 }, undefined],
])('the progress of %o reads %s', (bill, text) => {
  expect(progressOf({ id: 1, ...bill })?.text).toBe(text)
})

// The first row meets the conditions of all three actions and the second those of two, so together
// they pin the order: print before cancel before void.
test.each([
  [{ isCheckCon: 1, emPermit: 2, permit: 1, status: 0 }, 'print'],
  [{ emPermit: 2, permit: 1, status: 0 }, 'cancel'],
  [{ permit: '1', status: '0' }, 'void'],
  [{ permit: 1, status: 1 }, undefined],
  [{ permit: 0, status: 0 }, undefined],
])('%o offers %s', (bill, action) => {
  expect(actionOf({ id: 1, ...bill })).toBe(action)
})

describe('the cards', () => {
  test('lead to the print, the void and, on their own tab, the acceptance', async () => {
    const app = await openCards(1)
    expect(app.text()).toContain('加盟仓库')
    expect(app.buttons('成品验收')).toEqual([])
    for (const [text, path, params] of [
      ['打印', '/pages/index/cakOpen', { id: 9012266, type: 4, orderID: 90122 }],
      ['作废', '/pagesOrder/bal/procBal', { id: expect.any(Number), fromType: 1 }],
    ] as const) {
      // Each page is closed again before the next tap, because taps are meant for the card list
      // underneath.
      await app.tap(text)
      expect([stack.at(-1)!.path, { ...stack.at(-1)!.params }]).toEqual([path, params])
      await stack.at(-1)!.close()
    }

    // Just the middle record is both approved and open. The single button expected among all the
    // footers must therefore be that of 9012258.
    const list = [
      { id: 1, permit: 0, status: 0 },
      { id: 9012258, permit: 1, status: 0, trueCheckWeight: 4 },
      { id: 3, permit: 1, status: 1 },
    ]
    await app.steer({ backend: 'zoral', path: 'wechat/proc/jgqr', body: { data: { pager: { list } } } })
    await app.open(stage, { orderID: 90122, tab: 2 })
    expect(app.top().querySelectorAll('.card footer button')).toHaveLength(1)
    app.buttons('成品验收')[0]!.click()
    await app.settle()
    // The record itself travels along as data, which is how the acceptance learns that 4 tons have
    // been accepted before.
    expect(stack.at(-1)!.params).toMatchObject({ id: 9012258, orderID: 90122, data: { trueCheckWeight: 4 } })
  })

  test('a returned order is cancelled after a question; a failure keeps the list', async () => {
    const app = await openCards(1)
    // The first tap merely raises the question. Keeping the order must send nothing.
    await app.tap('取消')
    await app.tap('保留加工单')
    expect(await app.sent('public/cancel')).toEqual([])

    // Both the cancelling and the reading of the list fail here. The outcome is then unknown, so
    // the message asks the user to check, and the cards already shown have to stay.
    await app.steer({ backend: 'zoral', path: 'public/cancel', status: 502 })
    await app.steer({ backend: 'zoral', path: 'wechat/proc/jgqr', status: 502 })
    await app.tap('取消')
    await app.tap('取消加工单')
    expect(app.toast()).toBe('没有收到结果，操作可能已经完成，请先核对')
    expect(app.text()).toContain('被退回')

    // The same two taps now succeed. Exactly one request is expected afterwards, so the failed
    // attempt above no longer counts.
    await app.forget()
    await app.tap('取消')
    await app.tap('取消加工单')
    expect(await app.sent('public/cancel')).toMatchObject([{ body: { id: 9012263, billType: 3, orderID: 90122 } }])
    expect(app.toast()).toBe('取消成功')
    expect(app.text()).not.toContain('被退回')
  })
})

describe('the detail', () => {
  test('cancels once however often it is tapped, and leaves for the stage below', async () => {
    const app = await openCards(1)
    await app.open(detail, { id: 9012257 })
    expect(app.text()).toMatch(
      /货主单位无锡祁衡板材加工厂.*原热轧卷板.*成热轧开平板 4\.75\*1500\*6000.*数量18重量6\.000吨/,
    )
    expect(app.text()).not.toContain('提交')

    // With the timers and the answer both held, the second tap falls while the request is still
    // under way, and the third falls after its success but before the page has left. Neither may
    // send anything, so one request is expected in the end.
    holdTimers()
    const answer = app.hold('updateProcMain')
    await app.tap('取消')
    await app.tap('取消')
    await answer()
    expect(app.toast()).toBe('操作成功!')
    await app.tap('取消')
    // The page leaves by a timer, which has to be run on by hand since the timers are held.
    await vi.advanceTimersByTimeAsync(3000)
    await app.settle()
    expect((await app.sent('updateProcMain')).map(({ body }) => body)).toEqual([
      { 'procBillMain.id': 9012257, 'procBillMain.isCheckCon': -1, rm: expect.any(Number) },
    ])
    expect(pile()).toEqual([stage])
    expect(app.text()).toContain('资源清单')
  })

  test('a refusal shows how the order stands now, and no button that it has no use for', async () => {
    const app = await openSystem('zoral')
    await app.open(detail, { id: 9012257 })
    await app.steer({ backend: 'zoral', path: 'proc/updateProcMain', body: '-2' })
    // An ordinary depot with isTJYS 1 fails canCancel, so the button has to vanish once the detail
    // is read again after the refusal.
    const procBillMain = { id: 9012257, isProcJoinDepot: 0, isTJYS: 1 }
    await app.steer({ backend: 'zoral', path: 'wechat/proc/procDetail', body: { data: { procBillMain } } })
    await app.tap('取消')
    expect(app.toast()).toBe('该加工单已成品验收不能取消!')
    expect(app.text()).not.toContain('取消')
  })

  test('at a joined depot it submits; a refusal or a lost answer frees the button', async () => {
    const app = await openSystem('zoral')
    await app.open(detail, { id: 9012265 })
    expect(app.text()).not.toContain('取消')
    // Every round taps the same button again, which works only if the refusal before it has freed
    // the button.
    for (const [body, text] of [
      ['-2', '该加工单已成品验收不能取消!'],
      [{ code: 500 }, '操作失败!'],
    ]) {
      await app.steer({ backend: 'zoral', path: 'proc/updateProcMain', body })
      await app.tap('提交')
      expect(app.toast()).toBe(text)
    }
    // A lost answer is told in a dialog instead of a toast, and it has to be confirmed before the
    // next tap.
    await app.steer({ backend: 'zoral', path: 'proc/updateProcMain', status: 504 })
    await app.tap('提交')
    expect(app.text()).toContain('加工单可能已经提交')
    await app.tap('确定')

    await app.tap('提交')
    expect(app.toast()).toBe('操作成功!')
    // Looks at the last request, since attempts that failed may be listed before it.
    expect((await app.sent('updateProcMain')).at(-1)!.body['procBillMain.isCheckCon']).toBe(1)
  })

  // Kind 1 reads the requirements of procMain, kind 0 those of the bill itself, and kind 2 is
  // neither and shows dashes. In the middle row the break has become white space while the other
  // tag stays visible as plain text.
  test.each([
    [1, '加工要求厂方的'],
    [0, '加工要求一； <b>二'],
    [2, '加工要求--'],
  ])('with isProcJoinDepot %i reads %s, and offers nothing unless its state allows it', async (kind, text) => {
    const app = await openSystem('zoral')
    // isTJYS 1 rules out cancelling and permit 0 rules out submitting, so no kind of depot may
    // show a button.
    const data = {
      procBillMain: { id: 1, isProcJoinDepot: kind, isTJYS: 1, outRequireMent: '一；<br/><b>二' },
      procMain: { permit: 0, outRequireMent: '厂方的' },
      procBillLines: [{ id: 2, bagCode: 'K1', products: [{ id: 3, steName: '板', bagCode: 'K2' }] }],
    }
    await app.steer({ backend: 'zoral', path: 'wechat/proc/procDetail', body: { data } })
    await app.open(detail, { id: 1 })
    expect(app.text()).toContain(text)
    // The product's own bagCode K2 is passed over for K1 of its input, and the absent quantity and
    // weight read as zero.
    expect(app.text()).toContain('成板数量0重量0.000吨捆包号K1')
    expect(app.text()).not.toMatch(/取消|提交/)
  })
})

/*
 * Tests the acceptance of processed goods in two ways. The first group drives the form in the
 * sandbox through the helpers of openForm, which find a line's card, type into its boxes and
 * collect the saves. The tests after it call the rules directly with small lines, for the limits
 * and the order of the checks. Weights run through most of it: what was accepted before, plus
 * products and remainders, may not exceed the input.
 */
import { describe, expect, test, vi } from 'vitest'
import { showCheck } from '@/api/process'
import type { Figure } from '@/common/decimal'
import { stack } from '@/shell/action'
import { hasCode } from '@/shell/request'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import { entryRefusal, formOf, lineOf, newProduct, totalRefusal, type HandedBill } from './rules'

const stage = '/pagesOrder/process/process'
const save = 'proc/saveCheckProcMainAndLine'

/**
 * Of these 30 tons 4 have been accepted. The first input is 4.75 thick and has 6 tons to come, the second 2.000 with 10,
 * and the third has no products.
 */
async function openForm(data: HandedBill = { trueCheckWeight: 4 }) {
  const app = await openSystem('zoral')
  await app.open(stage, { orderID: 90122, tab: 1 })
  await app.open('/pagesOrder/process/processAcceptance', { id: 9012258, orderID: 90122, data })
  // The card is looked up anew at each call, because loading, adding or folding changes the page.
  // An element kept from before might no longer be the one on show.
  const card = (at: number) => app.top().querySelectorAll('.goods')[at]!
  const product = (lineAt: number, at = 0) => card(lineAt).querySelectorAll('.product')[at]!
  const input = (place: Element, label: string) =>
    [...place.querySelectorAll('.van-field')]
      .find((row) => row.textContent.startsWith(label))!
      .querySelector<HTMLInputElement>('input, textarea')!
  // The box keeps the focus after typing, as it does for a user. What the form does when an entry
  // ends, such as correcting a size, needs leave or a tap elsewhere.
  async function typeIn(place: Element, label: string, text: string) {
    const field = input(place, label)
    field.focus()
    field.value = text
    field.dispatchEvent(new Event('input', { bubbles: true }))
    await app.settle()
  }
  return {
    ...app,
    product,
    remainder: (at: number) => card(at).querySelector('.remainder')!,
    value: (place: Element, label: string) => input(place, label).value,
    typeIn,
    async leave() {
      ;(document.activeElement as HTMLElement).blur()
      await app.settle()
    },
    async tick(at: number) {
      card(at).querySelector<HTMLElement>('.van-checkbox')!.click()
      await app.settle()
    },
    async send() {
      await app.tap('提交')
      await app.tap('确定')
    },
    saves: async () => (await app.sent(save)).map(({ body }) => body),
  }
}

describe('the form', () => {
  test('sends all lines once, ticked or not, and leaves for the acceptance tab', async () => {
    const app = await openForm()
    expect(app.text()).toContain('订单：90122验收明细')
    expect(app.text()).toContain('加工数量/重量1/10.000已验收数量/重量12/4.000')
    await app.tap('提交')
    expect(app.toast()).toBe('请勾选明细!')
    await app.tick(0)
    expect(app.text()).toContain('已选择1条')

    await app.tap('增加成品', 2)
    await app.typeIn(app.product(2), '数量', '1')
    // The total is 4 accepted before, 6 and 10 from the loaded products, 7.1 here and a remainder
    // of 3.5: 30.6 of 30, hence 0.60 too much. With 2.9 it is exactly 30, which is allowed, and
    // 26.000 of it belongs to this acceptance.
    await app.typeIn(app.product(2), '重量', '7.1')
    // The ampersand has to arrive as part of the value and must not split the form that is sent.
    await app.typeIn(app.product(2), '库位', 'A&1')
    await app.tap('收余卷', 5)
    await app.typeIn(app.remainder(2), '重量', '3.5')
    await app.tap('提交')
    expect(app.toast()).toBe('投料多验收0.60吨,不能继续验收!')
    await app.typeIn(app.remainder(2), '重量', '2.9')
    await app.tap('提交')
    expect(app.text()).toContain('加工投料总重量：30.000吨, 本次验收重量：26.000吨,')

    holdTimers()
    await app.tap('确定')
    expect(app.toast()).toBe('提交成功!')
    // A click on the button after the save has been confirmed. The list below has one entry and
    // toMatchObject compares lengths, so a second save would fail the test.
    app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
    await vi.advanceTimersByTimeAsync(1500)
    await app.settle()
    expect(await app.saves()).toMatchObject([
      {
        'yjCheckProcLines[2].yjWeight': '2.9',
        'checkProcLines[1].steSpec': '2.000*1250*2500',
        'checkProcLines[2].weight': '7.1',
        'checkProcLines[2].locationCode': 'A&1',
      },
    ])
    // The form is gone, and the process page below it is on tab 2 although it was opened on tab 1.
    expect(stack.slice(1).map(({ path, params }) => [path, params.tab])).toEqual([[stage, 2]])
  })

  // Text from the address is parsed: 14.5 plus the 16 tons of the form is 30.5, so 0.50 too much.
  // A null or a cut-off text counts as nothing accepted before, and the form still works.
  test.each([
    ['{"trueCheckWeight":"14.5"}', '投料多验收0.50吨,不能继续验收!'],
    ['null', '本次验收重量：16.000吨'],
    ['{"trueCheck', '本次验收重量：16.000吨'],
  ])('reads what was accepted before from an address that has %s', async (data, text) => {
    const app = await openForm(data)
    await app.tick(0)
    await app.tap('提交')
    expect(document.body.textContent).toContain(text)
  })

  // Each row gives the line, the size typed and the size left after the box loses focus. The
  // thickness of the input wins over the typed one. The third line has no products and takes 9 as
  // it is.
  test('holds each line to its own thickness, and one without products to none', async () => {
    const app = await openForm()
    await app.tap('增加成品', 2)
    for (const [at, typed, kept] of [
      [0, '4.75*1500*6000', '4.75*1500*6000'],
      [0, '6*1500*6000', '4.75*'],
      [1, '3*1000*2000', '2.000*1000*2000'],
      [2, '9*1500*C', '9*1500*C'],
    ] as const) {
      await app.typeIn(app.product(at), '规格', typed)
      await app.leave()
      expect(app.value(app.product(at), '规格')).toBe(kept)
    }
    // The weight follows the new size: it was 10 when the form opened.
    expect(app.value(app.product(1), '重量')).toBe('6.406')
  })

  test('a weight that was typed outlasts a look at the size, and every load until the input has been accepted', async () => {
    const app = await openForm()
    await app.tick(0)
    await app.typeIn(app.product(0), '重量', '5.87')
    await app.typeIn(app.product(0), '规格', '4.75*1500*')
    // The size passes through an unfinished state on its way. Neither that nor leaving the box may
    // replace the typed 5.87 with a weight worked out from the size.
    await app.typeIn(app.product(0), '规格', '4.75*1500*6000')
    await app.leave()
    expect(app.value(app.product(0), '重量')).toBe('5.87')
    // An emptied weight is no longer a typed one, so the form fills it in again once the box is
    // left.
    await app.typeIn(app.product(0), '重量', '')
    app.product(0).querySelectorAll('input')[1]!.focus()
    await app.leave()
    expect(app.value(app.product(0), '重量')).not.toBe('')

    await app.typeIn(app.product(0), '重量', '5.87')
    await app.tap('增加成品', 2)
    await app.typeIn(app.product(2), '重量', '0.1')
    await app.typeIn(app.product(2), '数量', '1')
    const weights = () => [0, 2].map((at) => app.value(app.product(at), '重量'))
    // A refused save leaves both typed weights as they were.
    await app.steer({ backend: 'zoral', path: save, body: -1 })
    await app.send()
    expect([app.toast(), ...weights()]).toEqual(['操作失败!', '5.87', '0.1'])

    const reply = await showCheck(9012258)
    // From the next load on, 9.87 tons of the first input count as accepted, so the 5.87 typed for
    // it no longer fits and is replaced. Nothing changed for the third input, and its 0.1 stays.
    if (hasCode(reply, 200)) reply.data!.procBillLines![0]!.yjCheckWeight = 9.87
    await app.steer({ backend: 'zoral', path: 'wechat/proc/showCheck', body: reply })
    await app.steer({ backend: 'zoral', path: save, status: 504 })
    await app.send()
    await app.tap('确定')
    expect(app.text()).toContain('已验收数量/重量12/9.870')
    expect(weights()).toEqual([expect.not.stringMatching('5.87'), '0.1'])
  })

  test('a wrong size that the tap on the button ends is told first, and nothing is sent', async () => {
    const app = await openForm()
    await app.tap('全部')
    expect(app.text()).toContain('已选择3条')
    await app.typeIn(app.product(1), '规格', '2/1250')
    // The tap ends the entry and asks to submit at once. The complaint about the size has to win,
    // and the question with the total must not open beside it.
    await app.tap('提交')
    expect(document.body.textContent).toContain('成品规格中含有非法字符')
    expect(document.body.textContent).not.toContain('本次验收重量')
  })

  test('sends the name that its box shows, with the old id, and no product without a name', async () => {
    const app = await openForm()
    await app.tick(0)
    for (const [at, steName] of ['花纹板', '国产镀锌板'].entries()) {
      await app.steer({ backend: 'zoral', path: 'data/listSteName', body: [{ id: -77, steName }] })
      await app.typeIn(app.product(at), '品名', '板')
      await vi.waitFor(() => expect(app.text()).toContain(steName))
      await app.tap(steName)
      await app.leave()
      await app.typeIn(app.product(at), '重量', '1')
    }
    // The first name was taken over, but the second line's box ends up empty after its pick. The
    // save below is refused for that line until another name is chosen.
    expect([0, 1].map((at) => app.value(app.product(at), '品名'))).toEqual(['花纹板', ''])
    await app.send()
    expect(app.toast()).toBe('请填写第2条投料的第1条成品的品名!')
    await app.steer({ backend: 'zoral', path: 'data/listSteName', body: [{ id: -78, steName: '彩涂板' }] })
    await app.typeIn(app.product(1), '品名', '彩')
    await vi.waitFor(() => expect(app.text()).toContain('彩涂板'))
    await app.tap('彩涂板')
    await app.send()
    const [form] = await app.saves()
    expect(form).toMatchObject({ 'checkProcLines[0].steName': '花纹板', 'checkProcLines[1].steName': '彩涂板' })
    // The name changes but the id of the picked entry, -77, isn't sent with it.
    expect(form['checkProcLines[0].steNameID']).not.toBe(-77)
  })

  test('a refusal opens its line, and no refusal or failure loses anything', async () => {
    const app = await openForm()
    await app.tick(0)
    await app.typeIn(app.product(1), '数量', '')
    await app.tap('收起', 1)
    // A folded line has no product on the page. The typing after the refusal works only because
    // the refusal has opened the line again.
    expect(app.product(1)).toBeUndefined()
    await app.send()
    expect(app.toast()).toBe('请填写第2条投料的第1条成品的数量!')
    await app.typeIn(app.product(1), '数量', '200')

    await app.tap('提交')
    await app.tap('取消')
    expect(await app.saves()).toEqual([])

    // The total leaves room, since 4 + 6 + 10.5 is 20.5 of 30. What is exceeded is the second
    // input's own 10 tons.
    await app.typeIn(app.product(1), '重量', '10.5')
    await app.send()
    expect(app.toast()).toBe('存在验收重量超过投料明细的重量的数据!')
    await app.steer({ backend: 'zoral', path: save, body: -1 })
    await app.send()
    expect(app.toast()).toBe('操作失败!')
    // Unlike the -1 before it, a 504 leaves open whether the save was made, so the form says that
    // it may have been. The typed weight and the tick outlast both.
    await app.steer({ backend: 'zoral', path: save, status: 504 })
    await app.send()
    expect(app.text()).toContain('成品验收可能已经提交')
    await app.tap('确定')
    expect(app.value(app.product(1), '重量')).toBe('10.5')
    expect(app.text()).toContain('已选择1条')
  })

  test('an acceptance whose answer was lost counts against the next one', async () => {
    const app = await openForm()
    await app.tick(0)
    // The save is booked although the answer is lost. Its 16 tons and the 4 before make 20, and
    // 10.5 more comes to 30.5, which is 0.50 over. The old figure of 4 would have let this pass.
    await app.steer({ backend: 'zoral', path: save, status: 504, booked: true })
    await app.send()
    await app.tap('确定')
    await app.tap('增加成品', 2)
    await app.typeIn(app.product(2), '重量', '10.5')
    await app.tap('提交')
    expect(app.toast()).toBe('投料多验收0.50吨,不能继续验收!')
  })

  test('lines that a slow load changes behind the question aren’t sent', async () => {
    const app = await openForm()
    await app.tick(0)
    const reply = await showCheck(9012258)
    // The late reply says 9.87 tons of the first input are accepted, so the lines no longer match
    // what the user was asked to confirm. The form asks for a new check and sends nothing.
    if (hasCode(reply, 200)) reply.data!.procBillLines![0]!.yjCheckWeight = 9.87
    await app.submitWhileLoading('wechat/proc/showCheck', reply)
    expect([app.toast(), await app.saves()]).toEqual(['验收明细已更新，请核对后重新提交！', []])
  })

  test('a deleted product and a remainder that is switched off count no more', async () => {
    const app = await openForm()
    await app.tick(0)
    await app.tap('增加成品')
    // An added product starts with the weight of the one already there, here 6 tons.
    expect(app.value(app.product(0, 1), '重量')).toBe(app.value(app.product(0), '重量'))
    await app.typeIn(app.product(0, 1), '重量', '2')
    await app.tap('删除')
    await app.tap('删除')
    await app.tap('收余卷', 1)
    await app.typeIn(app.remainder(0), '重量', '3')
    await app.tap('收余卷', 1)
    await app.tap('提交')
    // 2 from the added product and 10 from the second line. The deleted 6 tons and the 3 tons of
    // the remainder that was switched off again are both left out.
    expect(app.text()).toContain('本次验收重量：12.000吨')
  })
})

type Made = [quantity: Figure, weight: Figure]
/**
 * Leaving yjWeight out means that no remainder is taken. An empty string means that it is switched
 * on but not filled in, which the entry checks refuse.
 */
function line(products: Made[], yjWeight?: string) {
  const made = products.map(([quantity, weight], id) => ({ id, steName: '热轧板', quantity, weight }))
  const loaded = lineOf({ id: 1, products: made })
  return { ...loaded, difBal: yjWeight !== undefined, yjWeight: yjWeight ?? '' }
}

// The excess is judged at two decimals: 4 + 6.004 is 0.004 over and passes, while 6.005 counts as
// 0.01. Earlier weights may be text with a unit or null, and 6 with a remainder of 4.6 gives the
// 0.60.
test.each([
  [[line([[1, 6.004]])], 4, undefined],
  [[line([[1, 6.005]])], '4吨', '投料多验收0.01吨,不能继续验收!'],
  [[line([[1, 6]]), line([], '4.6')], null, '投料多验收0.60吨,不能继续验收!'],
  [[line([]), line([])], 0, '请新增成品或勾选收余卷!'],
])('the total of case %# is held against 10 tons', (lines, before, text) => {
  expect(totalRefusal(lines, 10, before)).toBe(text)
})

// A weight of 0.000 counts as not filled in, and a product's weight is told before its quantity. A
// remainder of -2 beside 12 tons would bring the sum down to an allowed 10, so it has to be
// refused by itself. A line with neither product nor remainder passes here.
test.each([
  [[line([['0', '0.000']], '')], '请填写第1条投料的第1条成品的重量!'],
  [[line([[-1, -1]])], '第1条投料的第1条成品的重量填写不正确!'],
  [[line([[-1, 1]])], '第1条投料的第1条成品的数量填写不正确!'],
  [[line([[1, '']]), line([[1, 1]], '')], '请填写第2的投料余卷重量!'],
  [[line([], '0')], '第1的投料余卷重量填写不正确!'],
  [[line([[1, 12]], '-2')], '第1的投料余卷重量填写不正确!'],
  [[line([[1, 1]], '0.5'), line([])], undefined],
])('the entries of case %# are checked', (lines, text) => {
  expect(entryRefusal(lines)?.text).toBe(text)
})

// The first input has a recorded product and an added one, so the second input's product gets
// index 2. The indexes run on across inputs, and allLinkID says which input a product belongs to.
test('products are numbered across the lines, and tied to their own records and to their input', () => {
  const made = { id: 11, mainID: 5, mainBillNo: 'JG5', stockID: 71, steSpecID: 8, bagCode: 'X', locationCode: 'A1' }
  const lines = [
    lineOf({ id: 1, mainID: 5, stockID: 70, bagCode: 'K1', steSortID: 3, products: [made] }),
    lineOf({ id: 2, mainID: 5, stockID: 72, bagCode: 'K2', steName: '热轧卷', quantity: 1, weight: 10 }),
  ]
  for (const input of lines) input.products.push(newProduct(input))
  const form = formOf(lines)
  // The recorded product keeps its own id, 11, as prLinkID but takes the bag code K1 of its input,
  // not its own X. The added one is marked by isAdd 1 and has a steSpecID of -1 and no location,
  // yet it carries the recorded product's stock, 71.
  expect(form).toMatchObject({
    'checkProcMain.tokenID': '',
    checkbox: 'on',
    'yjCheckProcLines[0].allLinkID': 1,
    'yjCheckProcLines[0].oldStockID': 70,
    'yjCheckProcLines[0].steSortID': 3,
    'yjCheckProcLines[1].isSYJ': '1',
    'checkProcLines[0].prBillNo': 'JG5',
    'checkProcLines[0].prLinkID': 11,
    'checkProcLines[0].lineID': 1,
    'checkProcLines[0].bagCode': 'K1',
    'checkProcLines[0].steSpecID': 8,
    'checkProcLines[0].isAdd': 0,
    'checkProcLines[1].oldStockID': 71,
    'checkProcLines[1].steSpecID': '-1',
    'checkProcLines[1].locationCode': '',
    'checkProcLines[1].isAdd': 1,
    'checkProcLines[2].allLinkID': 2,
    'checkProcLines[2].steName': '热轧卷',
    'checkProcLines[2].weight': '',
  })
  expect(Object.keys(form).join()).not.toContain('yjWeight')
  // A remainder alone is a valid entry, but a form without any product goes out without the
  // checkbox field.
  expect(formOf([line([], '1')])).not.toHaveProperty('checkbox')
})

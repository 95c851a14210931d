/*
 * Drives the four difference forms through an opened app and checks what they show, refuse and
 * send. The first block runs the same tests on each form; after it come changed figures, refusals,
 * and the arithmetic of the single forms. A typical test opens a form with given data, types a
 * difference with its explanation, submits, and reads the last request to the form's `add` path.
 * Replies last for the requests that follow them, so a reply to a submission is steered before the
 * tap on 提交.
 */
import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import {
  allForms,
  enter,
  explain,
  flip,
  forms,
  lastSent,
  open,
  processing,
  purchase,
  sale,
  stepBack,
  transport,
  type Form,
} from '../../../../tests/openDifferences'

describe.each(allForms)('%s', (form) => {
  const { add, price } = forms[form]

  test('a negative difference is filed once, and the hub takes the form’s place', async () => {
    const app = await open(form)
    await enter(app, form, '-20')
    // Timers are held before the submission, so the form stays in place under its success message
    // until the test moves time on.
    holdTimers()
    await app.tap('提交')
    expect(app.toast()).toBe('提交成功')
    // A second click while the success shows must not file again; the count of one request below
    // proves it.
    app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
    // 3000 ms is the longest time a success shows in `kinds`; a sale needs only 2000.
    await vi.advanceTimersByTimeAsync(3000)
    await app.settle()

    expect(await app.sent(add)).toHaveLength(1)
    const filed = await lastSent(app, add)
    // Sale and purchase take a price per ton, which is multiplied by the weight, while processing
    // and transport take the total itself, so -20 stays -20.
    expect(Number(filed['applyPayMain.difConMoney'])).toBe(
      { saleDif: -2000, purDif: -40, procDif: -20, transDif: -20 }[form],
    )
    // The order must reach both the request that loads the form and the application. Forms differ
    // in whether it goes out under `applyPayMain` or at the top level.
    const { orderID } = await lastSent(app, `wechat/bal/${form}`)
    expect([orderID, filed['applyPayMain.orderID'] ?? filed.orderID].map(Number)).toEqual([90161, 90161])
    // Above the bottom page only the hub is left: the form has been replaced, so going back can't
    // reach it.
    expect(stack.slice(1).map(({ path, params }) => [path, params.orderID])).toEqual([['/pagesOrder/bal/bal', 90161]])
  })

  test('silence and refusals say so, and leave the form usable with its input', async () => {
    const app = await open(form)
    await enter(app, form, '-20')
    // A 504 leaves open whether the application was stored, so the form points to the records and
    // doesn't report a plain failure.
    await app.steer({ backend: 'zoral', path: add, status: 504 })
    await app.tap('提交')
    expect(app.text()).toContain('可能已经提交')
    // Neither the way to the records nor any way on from there loses what was typed.
    await app.tap('查看记录')
    await app.tap('菜单')
    await app.tap('首页')
    await app.tap('继续填写')
    await app.tap('返回')
    expect(stack.at(-1)!.path).toBe(`/pagesOrder/bal/${form}`)

    // A code of 200 without a message is no success.
    await app.steer({ backend: 'zoral', path: add, body: { code: 200 } })
    await app.tap('提交')
    expect(app.toast()).toBe('系统繁忙')

    // Each form reads its own field of the reply.
    const [msg, inData] = form === 'procDif' ? ['不行', '申请成功'] : ['申请成功', '不行']
    // The field that the form ignores holds the success message, so reading the wrong one would
    // pass the refusal off as filed.
    await app.steer({ backend: 'zoral', path: add, body: { code: 200, msg, data: { msg: inData } } })
    await app.tap('提交')
    expect(['purDif', 'procDif'].includes(form) ? app.text() : app.toast()).toContain('不行')
    const sent = (await app.sent(add)).map(({ body, query }) => body || query)
    // Three submissions with equal contents show that neither the detour nor the refusals changed
    // the input.
    expect(sent).toEqual([sent[0], sent[0], sent[0]])
  })

  test('the back button closes the editor, and 提交 opens it again for what it lacks, also with the switch off', async () => {
    const app = await open(form)
    await flip(app)
    await app.type(price, '-')
    // A lone minus sign has to survive as typed, or no negative number could be entered.
    expect(app.field(price).value).toBe('-')
    await app.type(price, '-5')
    await stepBack(app)
    await flip(app)
    expect(app.text()).toContain('补差总额：-')
    await app.tap('提交')

    // A purchase lacks its attachment first and its explanation only after that; the other forms
    // start with the explanation.
    expect(app.toast()).toBe(form === 'purDif' ? '请上传附件!' : '补差说明不能为空')
    expect(app.field(price).value).toBe('-5.00')
    expect(await app.sent(add)).toEqual([])
  })

  test('查看 changes nothing', async () => {
    const app = await open(form)
    await enter(app, form, '-20')
    await app.tap('查看 >')
    expect(app.top().querySelectorAll('.viewed input:enabled, .viewed textarea:enabled')).toHaveLength(0)
    await app.tap('添加附件')
    expect(app.toast()).toBe('禁止操作!')
    await app.tap('返回', 1)
    expect(app.text()).toContain('业务差额')
  })
})

// Each row holds the form, the typed difference, the figures at opening, the changed ones, and
// what must go out in the end. The typed value stays and the rest is worked out anew: for the
// purchase, -20 on 50 tons is -1000 and 3100 becomes 3080; for processing, -400 over 200 tons is
// -2.00.
test.each<[Form, string, object, object, object]>([
  [
    'saleDif',
    '-5',
    sale({}),
    sale({ outMoney: 900 }, { pickBillLines: [{ id: 1, unitPrice: 100, outWeight: 9 }] }),
    { 'applyPayMain.signMoney': 900, 'applyPayMain.difConMoney': -45, 'applyPayLineList[0].checkWeight': 9 },
  ],
  [
    'purDif',
    '-20',
    purchase(),
    purchase({ signMoney: 90000, inLineList: [{ id: 1, unitPrice: 3100, realWeight: 50 }] }),
    {
      'applyPayMain.signMoney': '90000',
      'applyPayMain.difConMoney': '-1000',
      'applyPayLineList[0].balPrice': '3080',
    },
  ],
  [
    'procDif',
    '-400',
    processing(),
    processing({ signWeight: 200, signMoney: 2000 }),
    { 'applyPayMain.signMoney': 2000, 'applyPayMain.difConMoney': '-400', textfield22: '-2.00' },
  ],
  [
    'transDif',
    '-20',
    transport({}),
    transport({ qsMoney: 900 }),
    { 'applyPayMain.signMoney': 900, 'applyBalMain.balGatherMoney': 120 },
  ],
])('%s: figures that have changed are loaded once the back-end says so, and %s stays', async (form, price, ...rest) => {
  const [before, now, sent] = rest
  const { add } = forms[form]
  const app = await open(form, before)
  // Steered after the form has opened, so that the first load still shows the old figures.
  await app.steer({ backend: 'zoral', path: `wechat/bal/${form}`, body: { code: 200, data: now }, times: 3 })
  await enter(app, form, price)
  await app.steer({ backend: 'zoral', path: add, body: { code: 500, msg: '金额已变化，请刷新后重试' } })
  await app.tap('提交')
  expect(document.body.textContent).toContain('金额已变化')
  // These two show a refusal as a prompt, which has to be closed before the form can be used
  // again.
  if (form === 'purDif' || form === 'procDif') await app.tap('确定')
  await app.tap('提交')
  // The second tap only loads the new figures and asks the user to check them; the list still
  // holds the one request that was refused. The third tap files.
  expect([app.toast(), await app.sent(add)]).toMatchObject(['页面信息已更新，请核对后再提交', [{}]])
  await app.tap('提交')
  expect(await lastSent(app, add)).toMatchObject(sent)
})

// Refusals come before anything is sent. In the second sale the unconfirmed pick-up outranks the
// missing signature, although its weight is 0 too. Codes are given as numbers and as strings, and
// both must count.
test.each<[Form, object, string]>([
  ['saleDif', sale({ outWeight: 0 }, { isCanBal: 1 }), '客户尚未签收，销售合同不能做补差'],
  [
    'saleDif',
    sale({ outWeight: 0 }, { isApplyBackCount: 2, isCanBal: '1' }),
    '该销售合同存在未出库确认的提单记录，请先进行出库确认',
  ],
  ['saleDif', sale({ gashMoney: 1000 }), '应收应付都为0，无需做对账申请'],
  ['purDif', purchase({ signWeight: null }), '未入库不能进行补差操作!'],
  ['purDif', purchase({ applyBalMain: null }), '应收应付都为0，无需做对账补差申请'],
  ['procDif', processing({ signWeight: 0 }), '签收重量为0不能进行对账补差申请!'],
  ['procDif', processing({ payMoney: 1000 }), '应收应付都为0，无需做对账申请'],
  ['transDif', transport({ qsMoney: '' }), '签收重量和签收金额为0不能提交申请'],
  ['transDif', transport({ payedMoney: 800 }), '应收应付都为0，无需做对账补差申请'],
  [
    'transDif',
    transport({}, { isAllStockout: '1' }),
    '还有未开提单明细或者提单未全部出库，不能进行对账！系统卡住流程不能提交申请!',
  ],
])('%s refuses case %#', async (form, data, refusal) => {
  const app = await open(form, data)
  await app.tap('提交')
  expect(app.toast()).toBe(refusal)
  expect(await app.sent(forms[form].add)).toEqual([])
})

// The lower form was opened with its id as a string and without an order, the upper one with a
// numeric id. Both have to leave the stack, or going back would offer a form for what has already
// been filed.
test('a form of the same contract further down goes with what is filed, however it was opened', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/bal/procDif', { id: String(forms.procDif.id) })
  await enter(app, 'procDif', '-10')
  await app.open('/pagesOrder/bal/procDif', { id: forms.procDif.id, orderID: 90161 })
  await enter(app, 'procDif', '-20')
  holdTimers()
  await app.tap('提交')
  await app.pass(3000)
  expect(stack.slice(1).map(({ path }) => path)).toEqual(['/pagesOrder/bal/bal'])
})

describe('a sale', () => {
  // The goods come to 1000 for 10 tons. A price of 5 adds 50, so 1200 collected against 1050
  // leaves 150 payable; a price of 30 makes 1300 and leaves 100 receivable. The average goes out
  // as 0 in the rows where no more than 1000 was collected, whatever the line's price. A lone
  // minus sign counts as 0.
  test.each([
    [1200, '5', { receivable: 0, payable: 150, total: 50, average: 5, line: '5' }],
    [1200, '30', { receivable: 100, payable: 0, total: 300, average: 30, line: '30' }],
    [800, '5', { receivable: 250, payable: 0, total: 50, average: 0, line: '5' }],
    [1000, '-10', { receivable: 0, payable: 100, total: -100, average: 0, line: '-10' }],
    [1200, '-', { receivable: 0, payable: 200, total: 0, average: 0, line: 0 }],
  ])('with %d collected, a price changed to "%s" gives %o', async (gashMoney, price, expected) => {
    const app = await open('saleDif', sale({ gashMoney }))
    await flip(app)
    // A first price is typed and replaced, so a total that added up successive entries would fail.
    await app.type('补差单价', '7')
    await app.type('补差单价', price)
    await explain(app)
    await app.tap('确定')
    await app.tap('提交')
    expect(await lastSent(app, 'addSaleDif')).toMatchObject({
      'applyBalMain.balGatherMoney': expected.receivable,
      'applyBalMain.balPayMoney': expected.payable,
      'applyPayMain.difConMoney': expected.total,
      'applyPayMain.difConprice': expected.average,
      'applyPayLineList[0].difPrice': expected.line,
    })
  })

  // The stored -5 on 10 tons makes -50, so 950 stands against 1200 collected and 250 is payable.
  // Nothing has been typed, yet the explanation is still required.
  test('a price stored earlier counts from the start', async () => {
    const pickBillLines = [{ id: 1, unitPrice: 100, outWeight: 10, difPrice: -5 }]
    const app = await open('saleDif', sale({}, { pickBillLines }))
    expect(app.text()).toMatch(/应付\(元\)250\.00.*补差总额：-50\.00元/)
    await app.tap('提交')
    expect(app.toast()).toBe('补差说明不能为空')
    await explain(app)
    await app.tap('确定')
    await app.tap('提交')
    expect(await lastSent(app, 'addSaleDif')).toMatchObject({
      'applyBalMain.balPayMoney': 250,
      'applyPayMain.difConMoney': -50,
      'applyPayMain.difConprice': -5,
      'applyPayLineList[0].difPrice': -5,
    })
  })

  // Two equal lines at 100 with -20 on one give 180 of 200, exactly 90 %, which is allowed; one
  // cent more falls below it. The limit applies to the lines together, since the changed line
  // alone stands at 80 %, and it doesn't shift with the tons picked up.
  test.each([
    ['-20', 5, 1],
    ['-20.01', 5, 0],
    ['-20', 1, 1],
    ['-20.01', 1, 0],
  ])(
    'lines that come to 90 %% of the contract together may go: %s on one of two, with %d tons picked up, is sent %d times',
    async (price, outWeight, times) => {
      const pickBillLines = [1, 2].map((id) => ({ id, unitPrice: 100, outWeight }))
      const app = await open('saleDif', sale({}, { pickBillLines }))
      await enter(app, 'saleDif', price)
      await app.tap('提交')
      expect(await app.sent('addSaleDif')).toHaveLength(times)
      expect(app.text().includes('您该笔订单金额低于合同金额90%，不可提交！')).toBe(!times)
    },
  )

  test('with an invoice applied for, the switch stays off', async () => {
    const app = await open('saleDif', sale({}, { isVoice: 1, order: { tevOrCv: 2 } }))
    await flip(app)
    expect(app.toast()).toBe('该订单已提交开票申请，禁止补差!')
    expect(app.text()).toContain('Corvu应付(元)200.00')
    expect(app.text()).not.toContain('补差总额')
  })
})

describe('processing and transport', () => {
  // The unit difference derived from a total is rounded to a whole number: -25 over 10 tons is
  // -2.5 and shows as -3.00. The other way, 30.5 times 10 gives 305.00.
  test('total and unit difference follow each other, and the balance follows the present total', async () => {
    const app = await open('transDif', transport({}))
    expect(stack.at(-1)!.title.value).toBe('短驳对账补差申请')
    await flip(app)
    await app.type('总金额差额', '-25')
    expect(app.field('单价差额').value).toBe('-3.00')
    await app.type('单价差额', '30.5')
    expect(app.field('总金额差额').value).toBe('305.00')
    await app.type('总金额差额', '-')
    await explain(app)
    await app.tap('确定')
    expect(app.toast()).toBe('请输入补差单价')

    await stepBack(app)
    await flip(app)
    await app.tap('提交')
    // The unfinished minus sign stops the editor's confirmation, but with the switch off the form
    // goes out with a difference of 0 and the balance of 200 that it had without one.
    expect(await lastSent(app, 'addTransDif')).toMatchObject({
      'applyPayMain.difConMoney': 0,
      'applyBalMain.balGatherMoney': 200,
      'applyBalMain.balPayMoney': 0,
    })
  })

  // 500 on top of 1000 is exactly 150 % and passes; one cent more is refused before sending.
  test.each([
    ['500', 1],
    ['500.01', 0],
  ])('processing may cost half as much again: %s more on 1000 is sent %d times', async (total, times) => {
    const app = await open('procDif', processing())
    await enter(app, 'procDif', total)
    await app.tap('提交')
    expect(await app.sent('addProcDif')).toHaveLength(times)
    expect(app.toast().includes('150%')).toBe(!times)
  })
})

test('the specimen takes four pictures at a time, and asks before it drops one', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/bal/saleDifDetail')
  const pictures = () => app.top().querySelectorAll('.tile img').length
  // Three pictures and then four make seven, at which point the button for adding more is gone.
  for (const names of ['abc', 'defg']) {
    await app.tap('添加附件')
    await app.choose(...[...names].map((name): [string] => [`${name}.jpg`]))
  }
  expect([pictures(), app.text().includes('添加')]).toEqual([7, false])
  await app.tap('删除附件1')
  await app.tap('确定')
  expect(pictures()).toBe(6)
  // The specimen only demonstrates the form: neither opening it nor handling its pictures sends a
  // request.
  expect(await app.sent()).toEqual([])
})

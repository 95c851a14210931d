/*
 * Puts the sale, purchase, processing and transport settlement forms through the same steps and
 * compares what they file. Tables supply the form, the contract and the expected outcome; `apply`
 * carries a submission through and `filed` reads the applications that were sent. `steer` sets the
 * next reply of a request and `hold` delays one, which is how failures and late answers are
 * produced. Where requests are counted, `forget` first drops those made while the pages were
 * opening.
 */
import { describe, expect, test } from 'vitest'
import { formFields } from '@/common/formMap'
import { back, stack } from '@/shell/pages'
import {
  apply,
  button,
  chips,
  even,
  filed,
  forms,
  hub,
  openForm,
  pile,
  saves,
  signIn,
  steer,
  type Form,
} from '../../../../tests/openSettlements'

// `wait` is the time in milliseconds between the success toast and the moment the form leaves, the
// `leaveAfter` of an outcome. The typed note travels under a different key by form:
// `applyBalMain.remark` for a sale, `applyPayMain.difRemark` for purchase and processing,
// `transBillMain.difRemark` for transport. The two transport rows differ in the sort of bill,
// which gives type 56 or 57.
test.each<[Form, id: number, toast: string, wait: number, sent: object, again: string]>([
  [
    'saleBal',
    even.saleBal,
    '申请成功',
    2500,
    {
      'applyBalMain.billType': 24,
      'applyBalMain.allBillID': even.saleBal,
      'applyBalMain.prePayMoney': 200000,
      'applyBalMain.signWeight': 50,
      'applyBalMain.balGatherMoney': 0,
      'applyBalMain.balPayMoney': '0.00',
      'applyBalMain.remark': '两清',
    },
    '您已经提交过销售合同 结算申请',
  ],
  [
    'purBal',
    even.purBal,
    '提交成功',
    4000,
    { 'applyBalMain.billType': 50, 'applyBalMain.prePayMoney': 190000, 'applyPayMain.difRemark': '两清' },
    '您已经提交过采购合同正常结算',
  ],
  [
    'procBal',
    even.procBal,
    '提交成功',
    2000,
    { 'applyBalMain.billType': 59, signWeight: 10, 'applyBalMain.sortType': 4, 'applyPayMain.difRemark': '两清' },
    '您已经提交过加工合同结算',
  ],
  [
    'transBal',
    even.transBal,
    '提交申请成功!',
    2000,
    { 'applyBalMain.billType': 56, 'applyBalMain.subSortTypeName': 22, 'transBillMain.difRemark': '两清' },
    '过申请',
  ],
  ['transBal', 9016254, '提交申请成功!', 2000, { 'applyBalMain.billType': 57, r: expect.any(Number) }, '过申请'],
])('%s settles %i once, and gives way to the hub below', async (form, id, toast, wait, sent, again) => {
  const app = await signIn()
  await app.open(hub, { orderID: 90162 })
  await app.open(`/pagesOrder/bal/${form}`, { id, orderID: 90162 })
  // The spaces around the note are typed on purpose: the expected records hold it trimmed.
  await app.type('结算说明', ' 两清 ')
  await app.forget()
  await apply(app, form)
  expect(app.toast()).toBe(toast)

  // A second click 100 ms before the form leaves must start nothing, which the single `isExist`
  // request confirms.
  await app.pass(wait - 100)
  button(app).click()
  await app.settle()
  expect(await app.sent('isExist')).toHaveLength(1)
  await app.pass(100)
  expect(await filed(app)).toMatchObject([sent])
  // The hub that was already open comes up again; a second one on top of it, or a form left in
  // between, would show in the pile.
  expect(pile()).toEqual([hub])
  expect(stack.at(-1)!.params).toEqual({ orderID: 90162, tab: 1 })
  // One request after `forget` means that the hub has loaded its list anew, and has done so once.
  expect(await app.sent('balList')).toHaveLength(1)

  // The back-end now counts an application of this type, so `isFirst` gets a number above 0 and
  // ends the second attempt with the form's own text.
  await app.open(`/pagesOrder/bal/${form}`, { id, orderID: 90162 })
  await app.tap('提交')
  expect(app.text()).toContain(again)
})

/** No two figures are alike, so that none can be sent for another. */
const records: [Form, record: object, sent: object][] = [
  [
    'saleBal',
    {
      corpMoney: { leftMoney: 1, corpMoney: 2 },
      saleBillMain: {
        id: even.saleBal,
        billNo: 'XS1',
        orderID: 90162,
        orderBillNo: 'DD1',
        corp: '澜沣',
        corpID: 3,
        custName: '岑岱',
        conWeight: 4,
        saleMoney: 5,
        gashMoney: 6.5,
        outWeight: 7,
        outMoney: 6,
        signMoney: 8,
      },
    },
    {
      corpLeftMoney: 2,
      corp: '澜沣',
      corpID: 3,
      allBillNo: 'XS1',
      orderID: 90162,
      orderBillNo: 'DD1',
      prePayMoney: 6.5,
      conWeight: 4,
      signWeight: 7,
      conMoney: 5,
      signMoney: 6,
      balGatherMoney: 0,
      balPayMoney: '0.50',
    },
  ],
  [
    'purBal',
    {
      purContractMain: { id: even.purBal, billNo: 'CG1', sup: '岑北', conWeight: 5, signMoney: 1, frontMoney: 3 },
      applyBalMain: { balGatherMoney: 0.25, balPayMoney: 0.5 },
      corpMoney: { leftMoney: 4, corpMoney: 12 },
      conMoney: 6,
      signMoney: 2,
      signWeight: 8,
      prePayMoney: 9,
      prepayMoney: 10,
      prePayInterest: 11,
    },
    {
      allBillID: even.purBal,
      allBillNo: 'CG1',
      corp: '岑北',
      operLeftMoney: 4,
      frontMoney: 3,
      prePayMoney: 9,
      signMoney: 2,
      signWeight: 8,
      conMoney: 6,
      conWeight: 5,
      balGatherMoney: 0.25,
      balPayMoney: 0.5,
    },
  ],
  [
    'procBal',
    {
      procBillMain: {
        id: even.procBal,
        billNo: 'JG1',
        orderID: 90162,
        orderBillNo: 'DD1',
        procCorp: '祁衡',
        procCorpID: 1,
        frontMoney: 2,
        conWeight: 3,
        conMoney: 4,
        procPrice: 5,
        signMoney: 6,
      },
      applyBalMain: { subSortType: 7, subSortTypeName: '加工' },
      signMoney: 9,
      signWeight: 10,
      payMoney: 8.5,
      procBillMoney: 11,
    },
    {
      allBillID: even.procBal,
      allBillNo: 'JG1',
      orderID: 90162,
      orderBillNo: 'DD1',
      corp: '祁衡',
      corpID: 1,
      subSortType: 7,
      subSortTypeName: '加工',
      frontMoney: 2,
      prePayMoney: 8.5,
      conWeight: 3,
      conMoney: 11,
      signWeight: 10,
      signMoney: 9,
      balPayMoney: '0.50',
      balGatherMoney: 0,
    },
  ],
  [
    'transBal',
    {
      transBillMain: {
        id: even.transBal,
        sortType: 22,
        totalMoney: 1,
        moneySum: 2,
        weight: 3,
        transPrice: 4,
        qsMoney: 5,
        qsWeight: 6,
        balMoney: 7.5,
        payedMoney: 7,
        remark: '急',
      },
      op_type: 'trans',
    },
    {
      op_type: 'trans',
      'transBillMain.id': even.transBal,
      'transBillMain.balMoney': 7.5,
      'applyBalMain.balPayMoney': 0.5,
      'applyBalMain.balGatherMoney': 0,
      'applyPayMain.remark': '急',
    },
  ],
]
// The small differences can be traced to their figures: the sale sends 6.5 - 6 as '0.50',
// processing 9 - 8.5 as '0.50', and transport 7.5 - 7 as the number 0.5. The purchase passes on
// the 0.25 and 0.5 that its record already holds.
test.each(records)('%s sends each figure of the record as what it is', async (form, data, sent) => {
  const app = await signIn()
  await steer(app, `wechat/bal/${form}`, { body: { code: 200, data } })
  await app.open(`/pagesOrder/bal/${form}`, { id: even[form], orderID: 90162 })
  await app.type('结算说明', '两清')
  await apply(app, form)
  // Transport fields belong to several prefixes, so its expectation spells out the full keys; for
  // the other forms `formFields` puts one prefix before them.
  expect(await filed(app)).toMatchObject([form === 'transBal' ? sent : formFields('applyBalMain', sent)])
})

// The text in a row marks the point where that contract's submission halts: an open balance, a
// pending penalty, an original not returned, a company not verified, or, for 9016851, the last
// question after every check has passed.
test.each<[Form, number, string]>([
  ['saleBal', 9016151, '有应收金额'],
  ['saleBal', 9016951, '违约金待核销'],
  ['saleBal', 9016851, '是否确定结算该合同'],
  ['saleBal', 9017051, '盖章原件没有收回，不能结算'],
  ['saleBal', 9017151, '尚未完成实名认证'],
  ['purBal', 9016152, '有应付金额'],
  ['purBal', 9017052, '请及时联系客户收回原件'],
  ['procBal', 9016158, '有应收金额'],
  ['transBal', 9016160, '有应付金额'],
])('%s of %i gets as far as "%s"', async (form, id, told) => {
  const app = await openForm(form, id)
  await app.tap('提交')
  expect(app.text()).toContain(told)
  // A question has to be declined here, as confirming it would file the application. A plain
  // notice offers "确定" to close it.
  await app.tap(told.includes('是否') ? '取消' : '确定')
  expect(app.text()).toContain('业务差额')
  expect(await filed(app)).toEqual([])
})

// The open 50 is 4050 less 4000. `openDifference` is consulted for a settlement and not for a
// void, and `isCandel` 0 is what puts "作废" on offer.
test('a contract with an open balance can be voided', async () => {
  const app = await signIn()
  const data = { transBillMain: { id: even.transBal, sortType: 22, balMoney: 4050, payedMoney: 4000 }, isCandel: 0 }
  await steer(app, 'wechat/bal/transBal', { body: { code: 200, data } })
  await app.open('/pagesOrder/bal/transBal', { id: even.transBal, orderID: 90162 })
  await app.tap('作废')
  await apply(app, 'transBal')
  expect(await filed(app)).toMatchObject([{ 'applyBalMain.balPayMoney': 50 }])
})

describe('when a request fails', () => {
  // A server error, an envelope without data and an empty body: none of them holds a verdict or an
  // error message of its own, so it cannot be told whether the application was filed.
  const mishaps = [{ status: 500 }, { body: { code: 200, data: null } }, { body: '' }]
  test.each(forms)('%s says that the outcome is unknown, and stays usable', async (form) => {
    const app = await openForm(form)
    await app.type('结算说明', '两清')
    // The same open form goes through the three mishaps in turn, so a lock or a question left over
    // from one would spoil the next.
    for (const mishap of mishaps) {
      await steer(app, `bal/${saves[form]}`, mishap)
      await apply(app, form)
      expect(app.text()).toContain('申请可能已经提交')
      await app.tap('查看记录')
      expect([stack.at(-1)!.path, stack.at(-1)!.params.tab]).toEqual([hub, 1])
      await app.tap('返回')
      // Five seconds outlast the longest delay in this suite, 4000 ms, so a form that was still
      // going to leave would be gone by now.
      await app.pass(5000)
      expect(app.field('结算说明').value).toBe('两清')
    }
    // A steered reply serves one request; this attempt gets the ordinary answer and succeeds.
    await apply(app, form)
    expect(app.toast()).toContain('成功')
  })

  // `realNameOf` tells the error itself and returns nothing, which ends the submission before the
  // last question. A failed request gets a general text, while an envelope with code 500 is quoted
  // by its own `msg`.
  test.each<Form>(['saleBal', 'purBal'])('%s just stops at the real-name check', async (form) => {
    const app = await openForm(form)
    for (const [mishap, toast] of [
      [{ status: 500 }, '服务器内部错误!'],
      [{ body: { code: 500, msg: '系统异常' } }, '系统异常'],
    ] as const) {
      await steer(app, 'public/checkRealNameApplyStatus', mishap)
      await app.tap('提交')
      expect(app.toast()).toBe(toast)
      expect(app.text()).toContain('业务差额')
    }
    expect(await filed(app)).toEqual([])
  })

  // `isFirst` goes on at 0 and speaks of an earlier application above 0. A failed request, -1 and
  // an empty body are neither, and must not pass for "none yet".
  test.each([{ status: 500 }, { body: -1 }, { body: '' }])('%j is no count of earlier applications', async (reply) => {
    const app = await openForm('transBal')
    await steer(app, 'public/isExist', reply)
    await app.tap('提交')
    expect(app.text()).toContain('参数错误')
    expect(await filed(app)).toEqual([])
  })
})

// `isHeld` tells whether the button stays disabled afterwards. The sale code -3 is among the final
// refusals, even as a number, while a text such as '稍后再试' leaves the form open for another try.
// The last row shows that markup in a reply appears as plain characters.
test.each<[Form, body: unknown, told: string, isHeld: boolean]>([
  ['saleBal', { code: 200, data: { msg: -3 } }, '白条金额可用不足', true],
  ['saleBal', { code: 200, data: { msg: '稍后再试' } }, '稍后再试', false],
  ['procBal', { code: 200, data: { msg: '稍后再试' } }, '稍后再试', false],
  ['procBal', { code: 500, msg: '系统异常' }, '系统异常', false],
  ['transBal', -1, '请联系客服400-000-0000。', false],
  ['transBal', '<b>稍后再试</b>', '<b>稍后再试</b>', false],
])('%s tells the refusal %j and stays', async (form, body, told, isHeld) => {
  const app = await openForm(form)
  await steer(app, `bal/${saves[form]}`, { body })
  await apply(app, form)
  expect(app.text()).toContain(told)
  await app.tap('确定')
  await app.pass(5000)
  expect(button(app).disabled).toBe(isHeld)
})

// The star in `chips` marks the chosen entry. "合并记账" has the value 1 and is picked while voiding;
// switching back to "正常结算" hides the choice but keeps it in the draft, so `isMoneyType` is still
// sent as 1.
test('a way of handling the difference is sent even when it is hidden again', async () => {
  const app = await openForm('procBal', 9016656, { fromType: 1 })
  expect(chips(app, '结算原因')).toEqual(['*正常结算', '作废'])
  await app.tap('作废')
  await app.tap('合并记账')
  await app.tap('正常结算')
  expect(chips(app, '差额处理')).toEqual([])
  await apply(app, 'procBal')
  expect(await filed(app)).toMatchObject([{ 'applyBalMain.billType': 59, 'applyBalMain.isMoneyType': 1 }])
})

// Pasted unescaped into the address, this id would split into a second `orderID` parameter and a
// path. It has to arrive as one query value.
test('an id is a value, whatever it holds', async () => {
  const app = await signIn()
  await app.open('/pagesOrder/bal/saleBal', { id: '1&orderID=2/../x' })
  expect(await app.sent('saleBal')).toMatchObject([{ query: { 'applyBalMain.allBillID': '1&orderID=2/../x' } }])
  expect(app.text()).toContain('合同不存在')
})

// The rows name the stage, the tab or list that holds its bills, the form, the expected bill type
// and the request by which the stage loads.
describe('a void that a stage has opened', () => {
  test.each([
    ['/pagesOrder/sale/sale', 90165, '', 'saleBal', 72, 'saleIndex'],
    ['/pagesOrder/pur/pur', 90165, '', 'purBal', 53, 'purIndex'],
    ['/pagesOrder/shortTrans/shortTrans', 90166, '申请记录', 'transBal', 29, 'shortTrans'],
    ['/pagesOrder/checkPickSince/trans', 90166, '代运申请记录', 'transBal', 27, 'wechat/trans/trans'],
  ] as const)('leads back to %s, which loads again', async (stage, orderID, records, form, billType, loader) => {
    const app = await signIn()
    await app.open(stage, { orderID })
    if (records) await app.tap(records)
    await app.tap('作废')
    // A transport settlement has no `opensOnVoid`, so the form starts on "正常结算" and "作废" has to be
    // chosen there as well.
    if (form === 'transBal') await app.tap('作废')
    expect(chips(app, '结算原因')).toEqual(['正常结算', '*作废'])
    await app.type('结算说明', '客户退单')
    await app.forget()
    await apply(app, form)
    expect(app.toast()).toContain('成功')
    await app.pass(4000)
    expect(await filed(app)).toMatchObject([{ 'applyBalMain.billType': billType }])
    // Neither the form nor the list of bills may remain above the stage.
    expect(pile()).toEqual([stage])
    expect(await app.sent(loader)).toHaveLength(1)
  })

  // The list is opened on its own here, so there is no stage to return to: the list is dropped and
  // the stage opened in its place.
  test('leaves no list of bills behind where the stage was not open', async () => {
    const app = await signIn()
    await app.open('/pagesOrder/checkPickSince/shortTransList', { orderID: 90166 })
    await app.tap('作废')
    await app.tap('作废')
    await apply(app, 'transBal')
    await app.pass(2000)
    expect(pile()).toEqual(['/pagesOrder/checkPickSince/trans'])
  })

  // The application is still under way when the user leaves. Its success must reach the page below
  // although the form is gone, and must not open that page a second time.
  test('has the page below load again when it is answered after the user went back', async () => {
    const app = await signIn()
    await app.open('/pagesOrder/process/process', { orderID: 90166, tab: 1 })
    await app.tap('作废')
    await app.tap('作废')
    const release = app.hold('addProcBal')
    await apply(app, 'procBal')
    void back()
    await app.settle()
    // Forgetting after the way back leaves out a load that going back itself may have caused, so
    // the one `jgqr` request belongs to the late answer.
    await app.forget()
    await release()
    await app.pass(2000)
    expect(await app.sent('jgqr')).toHaveLength(1)
    expect(pile()).toEqual(['/pagesOrder/process/process'])
  })
})

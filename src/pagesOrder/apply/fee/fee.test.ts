/*
 * Follows the two fee applications, for processing and for a warehouse, from the opened page to
 * the request, including payment by another party on the payee's behalf. The builders procFee and
 * stoFee give a complete answer that a test changes in a few places; openProc and openSto serve
 * it, and filledProc and filledSto go on to make the choices a submit needs. What withForm adds
 * deals with accounts and dialogs, and an account's reply has to be steered before the party is
 * picked. The rules on amounts are also called directly.
 */
import { describe, expect, test, vi } from 'vitest'
import type { ProcFee, StoFee } from '@/api/pay/fees'
import { newPay } from '@/api/pay/hub'
import { getDate } from '@/common/dates'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { hasCode } from '@/shell/request'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { defaultAmount, refusalOf } from './procRules'
import { amountLabel, newInput, type FeeInput } from './rules'
import { leadingAmount } from './stoRules'

const orderID = 90141
const hub = '/pagesOrder/apply/apply'
const incomplete = '付款信息不全，请先完善信息在支付'
const nothingToPay = '付款总金额为0，无需申请付款！'
const overCap = '申请付款的金额总额不能大于合同金额或签收金额的150%!'
const contract = { id: 7, billNo: 'HT7', orderID, orderBillNo: 'DD1', frontMoney: 50 }
const transBillMains = [{ comCorp: '顺达运输公司', comCorpID: 61 }]

/**
 * 10 tons at 100 make 1000, of which 300 have been applied for, so 700 is proposed unless a test
 * changes something. The account list has a null entry and one whose number is a sentence, and the
 * page has to cope with both.
 */
const procFee = (changes: ProcFee = {}): ProcFee => ({
  procBillMain: { ...contract, procCorp: '精工加工厂', procCorpID: 31, procPrice: 100, conWeight: 10, conMoney: 1000 },
  checkWeight: 0,
  applyMoneying: 300,
  accountProcList: [
    null,
    { payBankAccount: '工商银行', payAccountNo: '111' },
    { payBankAccount: '农业银行', payAccountNo: '没找到银行账号' },
  ],
  isAccountNO: 1,
  applyID: 99,
  userName: '王经理',
  userId: 5,
  transBillMains,
  ...changes,
})
/**
 * Names and companies of the depots come as JSON inside strings. Both companies belong to depot 1
 * although the page is opened for depot 2, and depots 2 and 3 have no entry, which the test on
 * weights relies on.
 */
const stoFee = (changes: StoFee = {}): StoFee => ({
  depotID: 2,
  inLineDepot: '{"3":"三号库","2":"二号库","1":"一号库"}',
  depotCorp: JSON.stringify([
    { depotID: 1, corpID: 41, corp: '东港仓储公司', weight: 5, realWeight: 4, feePrice: 9 },
    { depotID: 1, corpID: 42, corp: '西港仓储公司', weight: 7, realWeight: 6, feePrice: '' },
  ]),
  tpContractMain: { ...contract, createUser: '王经理', createUserID: 5 },
  inMain: { billNo: 'ZK1', feePrice: 20, weight: 10, realWeight: 9 },
  inLine: { fileGuid: 'g1', contype: '转货权', permit: 0, remark: '上次的说明' },
  totalFeePirceMoneyBC: 180.567,
  depotCountForPermit1: 0,
  depotCountForPermit0: 0,
  applyID: 99,
  transBillMains,
  ...changes,
})

function withForm(app: OpenedApp) {
  const answer = (path: string, reply: object) => app.steer({ backend: 'zoral', path, ...reply })
  async function pick(label: string, text: string) {
    // The label is matched by its beginning and on the top page only, so a page underneath with
    // the same field isn't touched.
    app.top().querySelector<HTMLElement>(`.picked[aria-label^=${label}]`)!.click()
    await app.settle()
    await app.tap(text)
  }
  // With verID 1 the account comes locked; a test that wants open fields overrides it through
  // more.
  const company = (payAccountNo: string, more = {}) =>
    answer('storage/loadPayAccountNo', {
      body: { msg: { payBankAccount: '建设银行', payAccountNo, verID: 1, ...more } },
    })
  return {
    ...app,
    answer,
    pick,
    company,
    account: () => [app.field('收款银行').value, app.field('收款账户').value],
    certificate: () => app.top().querySelector('article')!.textContent.replace(/\s/g, ''),
    async pickPerson(name: string) {
      const msg = { selfBankAccount: '招商银行', selfAccountNo: '555', cardNO: '320101199001011234' }
      await answer('storage/loadPayAccountNoByUserId', { body: { msg } })
      await pick('代付人', name)
    },
    // Finds the button by its place and not by its text, so it can be tapped whatever it says at
    // that moment.
    async tapBusyButton() {
      app.top().querySelector<HTMLElement>('.action-bar button')!.click()
      await app.settle()
    },
    async send() {
      await app.tap('提交')
      await app.tap('确定')
    },
    // For refusals that come as a dialog, which has to be closed before the next step. Those that
    // come as a toast are checked without it.
    async refused(text: string) {
      await app.tap('提交')
      expect(app.text()).toContain(text)
      await app.tap('确定')
    },
  }
}
async function openProc(changes?: ProcFee) {
  const app = withForm(await openSystem('zoral'))
  await app.answer('wechat/pay/procPay', { body: { data: procFee(changes) } })
  await app.open('/pagesOrder/apply/procPay', { id: 7 })
  return app
}
async function filledProc(changes?: ProcFee) {
  const app = await openProc(changes)
  await app.tap('13%')
  await app.tap('预付款')
  await app.pick('收款银行', '工商银行--111')
  return app
}
async function openSto(changes?: StoFee) {
  const app = withForm(await openSystem('zoral'))
  await app.answer('wechat/pay/stoPay', { body: { data: stoFee(changes) } })
  await app.open('/pagesOrder/apply/stoPay', { id: 7, orderID, depotID: 2, fileGuid: 'g1', contype: '转货权' })
  return app
}
async function filledSto(changes?: StoFee) {
  const app = await openSto(changes)
  await app.tap('预付款')
  await app.tap('付款')
  await app.company('222', { leftMoney: 1234.5 })
  await app.pick('收款单位', '东港仓储公司')
  return app
}
/** What was last sent to a path, without the name of its record. */
async function lastSent(app: OpenedApp, path: string) {
  // The processing fee travels as a query, so its numbers are compared as strings; the warehouse
  // fee travels as a body and keeps its types. That is why one test expects '99' and another 99.
  const { query, body } = (await app.sent(path)).at(-1)!
  return Object.fromEntries(
    Object.entries(body ?? query).map(([key, value]) => [key.replace('applyPayMain.', ''), value]),
  )
}

describe('a processing fee', () => {
  // Without an accepted weight the contract's 10 tons count: 1000 - 300 = 700. With 12 tons it is
  // 1200 - 300 = 900. A half cent goes upwards, also below zero: 100.005 becomes 100.01 and
  // -99.995 becomes -99.99.
  test.each([
    [0, 300, 700],
    [12, 300, 900],
    [8, 1000, -200],
    [1.00005, 0, 100.01],
    [1.00005, 200, -99.99],
  ])('with %s tons accepted and %s applied for, %s is proposed', (checkWeight, applyMoneying, amount) => {
    expect(defaultAmount(procFee({ checkWeight, applyMoneying }))).toBe(amount)
  })

  // The cap is 150% of the larger of contract and accepted money, and what was applied for before
  // counts towards it. For 8 tons that is 1500 - 300 = 1200, for 12 tons 1800 - 300 = 1500. A lone
  // minus counts as no amount.
  test.each([
    [8, '1200', undefined],
    [8, '1200.01', overCap],
    [12, '1500', undefined],
    [12, '1500.01', overCap],
    [8, '-', nothingToPay],
  ])('with %s tons accepted, %s more gives %s', (checkWeight, amount, text) => {
    const payeeAccount = { bank: '工商银行', number: '111', locked: true }
    const input: FeeInput = { ...newInput(amount, {}), prepay: 0, payeeAccount }
    expect(refusalOf(procFee({ checkWeight }), input, '3')?.text).toBe(text)
  })

  test('names what is missing in order, and sends nothing until then', async () => {
    // 1000 - 1200 proposes -200, so the form starts with an amount that can't be paid.
    const app = await openProc({ applyMoneying: 1200 })
    expect(app.field(amountLabel).value).toBe('-200')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择加工发票税率')
    await app.tap('3%')
    expect(app.text()).toContain('若税后毛利不足以覆盖税额差')
    await app.refused(nothingToPay)
    await app.type(amountLabel, '-20')
    await app.refused(nothingToPay)
    // Full-width digits are read as 301, and 1200 + 301 is just over the cap of 1500. The missing
    // account is told first, and the cap only after a usable one has been picked.
    await app.type(amountLabel, '３０１')
    await app.refused(incomplete)
    // The sentence in place of a number fills the field but doesn't count as an account.
    await app.pick('收款银行', '农业银行--没找到银行账号')
    await app.refused(incomplete)
    await app.pick('收款银行', '工商银行--111')
    expect(app.field('收款账户').readOnly).toBe(true)
    await app.refused(overCap)
    await app.type(amountLabel, '300')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('见票付款')
    await app.tap('提交')
    await app.tap('取消')
    expect(await app.sent('submitPayProc')).toEqual([])
  })

  test('goes out once with every key, and the hub takes its place', async () => {
    // 7.12345 tons at 100 make 712.345, which is sent unrounded as signMoney. The amount is
    // 712.345 - 300 = 412.345, rounded to 412.35.
    const app = await filledProc({ checkWeight: 7.12345 })
    holdTimers()
    await app.answer('pay/submitPayProc', { body: { msg: '提交成功' } })
    await app.send()
    expect(app.toast()).toBe('提交成功')
    // The form is still on screen after the success, and a further tap must not even bring up the
    // question.
    await app.tapBusyButton()
    expect(app.text()).not.toContain('是否提交')
    expect(await lastSent(app, 'submitPayProc')).toEqual({
      id: '99',
      allBillID: '7',
      allBillNo: 'HT7',
      orderID: '90141',
      orderBillNo: 'DD1',
      corpID: '31',
      corp: '精工加工厂',
      sortType: '4',
      sortTypeName: '待处理申请',
      frontMoney: '50',
      prePayMoney: '',
      conWeight: '10',
      conMoney: '1000',
      signWeight: '7.12345',
      signMoney: '712.345',
      beyondWeight: '0',
      isAccountNO: '1',
      prepay: '1',
      applyMoney: '412.35',
      payBankAccount: '工商银行',
      payAccountNo: '111',
      payBankAccountV: '工商银行',
      payAccountNoV: '111',
      procRate: '13',
      remark: '',
      isBehalf: '0',
      anotherName: '',
      anotherID: '',
      beHalftype: '',
      beHalftypeName: '',
    })
    await vi.advanceTimersByTimeAsync(2000)
    await app.settle()
    // The form was opened without the hub underneath, so the hub being the one page above the
    // bottom shows that it replaced the form.
    expect(stack.slice(1).map(({ path }) => path)).toEqual([hub])
  })

  test('stays as it was after a refusal and after no answer', async () => {
    const app = await filledProc()
    // Code 200 alone doesn't make a success: the text is told and the form stays.
    await app.answer('pay/submitPayProc', { body: { code: 200, msg: '已有申请在审核' } })
    await app.send()
    expect(app.toast()).toBe('已有申请在审核')
    await app.answer('pay/submitPayProc', { status: 502 })
    await app.send()
    expect(app.text()).toContain('付款申请可能已经提交')
    await app.tap('确定')
    await app.send()
    // The third request equals the first, so neither the refusal nor the lost answer has changed
    // what the form holds.
    const [first, , third] = await app.sent('submitPayProc')
    expect(third!.query).toEqual(first!.query)
  })

  test('checks the digits that the keyboard still held at the tap', async () => {
    const app = await filledProc()
    const field = app.field(amountLabel)
    field.focus()
    // From here on the text counts as still being composed, and the page may not have taken it
    // over yet.
    field.dispatchEvent(new Event('compositionstart'))
    field.value = '70099'
    field.dispatchEvent(new Event('input'))
    // Ends the composition when the field loses the focus, as a keyboard does. The capture phase
    // puts this before listeners that wait for the blur in the ordinary way.
    field.addEventListener('blur', () => field.dispatchEvent(new Event('compositionend')), { capture: true })
    // A click made by script doesn't move the focus, so the page itself has to end the entry. If
    // it checked the proposed 700 instead, the cap would not be reached.
    await app.tapBusyButton()
    expect(field.value).toBe('70099')
    expect(app.text()).toContain(overCap)
  })

  test('waits for a file on its way, but not for the list of earlier ones', async () => {
    const app = withForm(await openSystem('zoral'))
    await app.answer('wechat/pay/procPay', { body: { data: procFee() } })
    // The list of earlier files is still out at the first submit, yet that submit gets as far as
    // the tax rate.
    const list = app.hold('upload/reload')
    await app.open('/pagesOrder/apply/procPay', { id: 7 })
    await app.tap('提交')
    expect(app.toast()).toBe('请选择加工发票税率')
    await list()
    await app.tap('3%')
    app.hold('/sandbox/upload/')
    await app.upload(['fee.pdf'])
    await app.tap('提交')
    expect(app.toast()).toContain('上传')
    expect(app.text()).not.toContain(incomplete)
  })
})

describe('a warehouse fee', () => {
  // Decimals are cut and not rounded, full-width signs are read as plain ones, and the text ends
  // at the first character that doesn't fit. It has to start with a digit, so -5 and .5 leave
  // nothing.
  test.each([
    ['12.345', '12.34'],
    ['１２。５', '12.5'],
    ['12a3', '12'],
    ['-5', ''],
    ['.5', ''],
  ])('of the amount %s, "%s" stays', (typed, kept) => expect(leadingAmount(typed)).toBe(kept))

  // An earlier remark is carried over while permit is 0 and left out when it is 1.
  test.each([
    [{ contype: '短驳入库', permit: '1' }, '短驳入库费用付款申请', ''],
    [{ contype: '转货权', permit: 0 }, '转货权费用付款申请', '说明'],
  ])('the line %o gives title and remark', async (line, title, remark) => {
    const app = await openSto({ inLine: { ...line, remark: '说明' } })
    expect(stack.at(-1)!.title.value).toBe(title)
    expect(app.field('付款说明').value).toBe(remark)
  })

  // When both counts are set, the waiting review is told first. JSON that can't be read must not
  // break the page; it ends as incomplete data.
  test.each([
    [{ depotCountForPermit1: 1, depotCountForPermit0: 1 }, '尚在等待审核确认'],
    [{ depotCountForPermit0: '2' }, '尚未通过审核'],
    [{ depotCorp: '[{', inLineDepot: 'null' }, incomplete],
  ])('%o refuses the application', async (changes, text) => {
    const app = await openSto(changes)
    await app.tap('提交')
    expect(app.text()).toContain(text)
  })

  test('checks and sends the account as it stands in the fields', async () => {
    const app = await openSto()
    // The bank is a sentence that says nothing was found, so the form counts as incomplete. With
    // verID 0 the fields are open and the user can put it right.
    await app.company('222', { payBankAccount: '没找到开户银行信息', verID: 0 })
    await app.pick('收款单位', '西港仓储公司')
    expect(app.field('收款银行').readOnly).toBe(false)
    await app.refused(incomplete)
    await app.type('收款银行', '交通银行')
    await app.type('收款账户', ' ')
    await app.refused(incomplete)
    // A blank alone was refused just before. Here the blank is trimmed and the full-width digits
    // are sent as 333.
    await app.type('收款账户', '３３３ ')
    await app.type(amountLabel, '')
    await app.refused(nothingToPay)
    await app.type(amountLabel, '12.345')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款方式!')
    await app.tap('合并记账')
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('见票付款')
    await app.send()
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      payBankAccount: '交通银行',
      payAccountNo: '333',
      applyMoney: '12.34',
      isMoneyType: 1,
      prepay: 0,
    })
  })

  test('takes the weights of the warehouse, shows any answer as text, and is held until it has left', async () => {
    const app = await filledSto()
    expect(app.text()).toContain('1,234.50元')
    // No company is listed for depot 3, so its weight is zero and doesn't remain that of the depot
    // before.
    await app.tap('三号库')
    expect(app.text()).toContain('转库重量0.000吨')
    await app.tap('一号库')
    holdTimers()
    // The look-up of the company fails, and the application is sent all the same.
    await app.answer('depot/listCorpByAllName2', { status: 500 })
    await app.answer('pay/saveStoPay', { body: { data: { msg: '<b>已有申请</b>' } } })
    await app.send()
    expect(app.text()).toContain('<b>已有申请</b>')
    await app.tap('关闭')
    // Closing the dialog doesn't free the button. The single look-up found below shows that this
    // tap started nothing.
    await app.tapBusyButton()
    expect(await app.sent('listCorpByAllName2')).toMatchObject([{ query: { 'corp.id': '41' } }])
    // The weights 7 and 6 go by the depot and not by the payee, whose own entry has 5 and 4. The
    // price of 20 is that of inMain, and 180.567 is cut to 180.56.
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      id: 99,
      allBillID: 7,
      corpID: 41,
      corp: '东港仓储公司',
      depotID: '1',
      'inMain.id': 'g1',
      subSortType: '44',
      prePayMoney: '',
      conWeight: 7,
      signWeight: 6,
      conPrice: 20,
      isMoneyType: 0,
      applyMoney: '180.56',
      payAccountNo: '222',
      remark: '上次的说明',
    })
    await vi.advanceTimersByTimeAsync(2000)
    await app.settle()
    expect(stack.at(-1)!.path).toBe(hub)
  })

  test('the answer "1" does not bring up the rules of uploads', async () => {
    const app = await filledSto()
    holdTimers()
    await app.answer('pay/saveStoPay', { body: { data: { msg: '1' } } })
    await app.send()
    expect(app.text()).not.toContain('产品质量证明书')
  })

  // A reply with code 200 but no data says as little about the outcome as a timeout, so both are
  // treated alike.
  test.each([{ status: 504 }, { body: { code: 200, msg: '操作成功', data: null } }])(
    'after %o the outcome is unknown and the form stays',
    async (reply) => {
      const app = await filledSto()
      await app.answer('pay/saveStoPay', reply)
      await app.send()
      expect(app.text()).toContain('付款申请可能已经提交')
      await app.tap('确定')
      await app.send()
      const [first, second] = await app.sent('saveStoPay')
      expect(second!.body).toEqual(first!.body)
    },
  )

  test("never shows one payee's account for another", async () => {
    const app = await filledSto()
    // Catches the request for the second payee, whose 777 is released only after the first has
    // been chosen again.
    const late = app.hold('loadPayAccountNo')
    await app.company('777')
    await app.pick('收款单位', '西港仓储公司')
    expect(app.account()).toEqual(['', ''])
    await app.refused(incomplete)
    await app.answer('storage/loadPayAccountNo', { status: 500 })
    await app.pick('收款单位', '东港仓储公司')
    await late()
    // The request for this payee has failed, and the late 777 belongs to the other one, so the
    // fields stay empty.
    expect(app.account()).toEqual(['', ''])
    await app.company('222')
    // Choosing the same payee once more loads the account again, which is the way out of a failed
    // request.
    await app.pick('收款单位', '东港仓储公司')
    expect(app.account()).toEqual(['建设银行', '222'])
  })
})

describe('payment on behalf', () => {
  test('switched off again, the money goes to the payee', async () => {
    const app = await filledProc()
    await app.tap('是否代付', 1)
    // The account fields now stand for the payer, who hasn't been chosen, so the payee's account
    // no longer completes the form.
    await app.refused(incomplete)
    await app.pickPerson('王经理')
    expect(app.account()).toEqual(['招商银行', '555'])
    await app.tap('是否代付', 1)
    expect(app.account()).toEqual(['工商银行', '111'])
    // The payee's account has come back, but the payment type chosen before the switch has not and
    // must be chosen again.
    await app.tap('提交')
    expect(app.toast()).toBe('请选择付款类型!')
    await app.tap('预付款')
    await app.send()
    expect(await lastSent(app, 'submitPayProc')).toMatchObject({
      isBehalf: '0',
      beHalftypeName: 'Zoral商家',
      payBankAccount: '工商银行',
      payAccountNo: '111',
      payAccountNoV: '111',
    })
  })

  test('switched on, it goes to the payer against an invoice, whichever payee is chosen', async () => {
    const { name, userID } = settings.behalfLogisticsPayer
    const app = await filledSto()
    await app.tap('是否代付', 1)
    // This tap has no effect on the request: on behalf, prepay goes out as 0.
    await app.tap('预付款')
    await app.pickPerson(name)
    await app.company('777')
    await app.pick('收款单位', '西港仓储公司')
    expect(app.certificate()).toContain('无需支付给西港仓储公司。')
    await app.send()
    // The company look-up that comes before an ordinary warehouse payment is left out here.
    expect(await app.sent('listCorpByAllName2')).toEqual([])
    expect(await lastSent(app, 'saveStoPay')).toMatchObject({
      isBehalf: 1,
      prepay: 0,
      anotherName: name,
      anotherID: userID,
      beHalftype: 2,
      beHalftypeName: '物流',
      corpID: 42,
      payAccountNo: '555',
    })
  })

  test('the certificate follows the amount and the payer', async () => {
    const app = await filledProc()
    await app.tap('是否代付', 1)
    expect(app.certificate()).toContain('付订单90141中加工费，代付金额为人民币700.00元，大写：(柒佰元整)。')
    await app.pickPerson('王经理')
    expect(app.certificate()).toContain(`姓名：王经理身份证号：320101199001011234日期：${getDate()}`)
    expect(app.field('收款账户').readOnly).toBe(false)

    // Held before the payer is picked, so the fields can be seen empty in between, without the
    // account of the person chosen before.
    const arrive = app.hold('loadPayAccountNo')
    await app.company('888')
    await app.pick('代付人', '顺达运输公司')
    expect(app.account()).toEqual(['', ''])
    await arrive()
    expect(app.account()).toEqual(['建设银行', '888'])
    expect(app.field('收款账户').readOnly).toBe(true)
    await app.type(amountLabel, '12.5')
    expect(app.certificate()).toContain('(壹拾贰元伍角整)。该笔款项已由顺达运输公司支付给精工加工厂')
    // A company brings neither an identity number nor a date, and those of the person must not
    // stay on the certificate.
    expect(app.certificate()).toContain('身份证号：日期：')
    await app.send()
    expect(await lastSent(app, 'submitPayProc')).toMatchObject({
      anotherID: '61',
      beHalftype: '0',
      payAccountNo: '888',
    })
  })
})

// No answer is steered here, so pages and back end have to agree on the seeded data by themselves.
test.each([
  ['processing', 'procPay', 65],
  ['warehouse', 'stoPay', 44],
])('a seeded %s fee is filed with its order', async (_, form, subSortType) => {
  const app = withForm(await openSystem('zoral'))
  if (form === 'procPay') {
    await app.open('/pagesOrder/apply/procPay', { id: 9014159 })
    await app.tap('13%')
  } else {
    await app.open('/pagesOrder/apply/stoPay', { id: 9014153, orderID, depotID: 801, fileGuid: '9014153' })
    await app.tap('付款')
    await app.pick('收款单位', '无锡昱衡仓储有限公司')
  }
  // No payment type is tapped after this, since payment on behalf settles it.
  await app.tap('是否代付', 1)
  await app.pick('代付人', '无锡岑通物流有限公司')
  holdTimers()
  await app.send()
  // Read through the hub's own request, so the application has to be on record under its order and
  // not merely accepted. If the reply has another code, the expression is false and the match
  // fails.
  const reply = await newPay(orderID)
  expect(hasCode(reply, 200) && reply.data?.applyPayMainList).toMatchObject([{ subSortType, applyMoney: 600 }])
})

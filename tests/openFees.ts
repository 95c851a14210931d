// The two forms that pay a fee, on records that a test can change.
import { expect } from 'vitest'
import type { ProcFee, StoFee } from '@/api/pay/fees'
import { openSystem, type OpenedApp } from './openApp'

export const orderID = 90141
export const hub = '/pagesOrder/apply/apply'
export const incomplete = '付款信息不全，请先完善信息在支付'
export const nothingToPay = '付款总金额为0，无需申请付款！'
const contract = { id: 7, billNo: 'HT7', orderID, orderBillNo: 'DD1', frontMoney: 50 }
const transBillMains = [{ comCorp: '顺达运输公司', comCorpID: 61 }]

/**
 * `changes` replaces whole top-level keys, so a new `procBillMain` has to bring all its fields.
 * The price of 100 for a weight of 10 gives the 1000 of `conMoney`. The account list holds a null
 * and an account with a text in place of its number.
 */
export const procFee = (changes: ProcFee = {}): ProcFee => ({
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
 * `inLineDepot` and `depotCorp` are JSON texts, not objects, and a change to them has to be a text
 * too. Both companies belong to depot 1, although the record's own depot is 2. One has a fee price
 * of 9, the other an empty one.
 */
export const stoFee = (changes: StoFee = {}): StoFee => ({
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

export function withForm(app: OpenedApp) {
  const answer = (path: string, reply: object) => app.steer({ backend: 'zoral', path, ...reply })
  // The label goes into the selector without quotes and matches the beginning of the aria-label,
  // so it must be a plain word without spaces. The list has to be on the screen before the choice
  // can be tapped, hence the settling in between.
  async function pick(label: string, text: string) {
    app.top().querySelector<HTMLElement>(`.picked[aria-label^=${label}]`)!.click()
    await app.settle()
    await app.tap(text)
  }
  // Only prepares the account that the next choice of a company will load, so call it before
  // `pick`. Fields in `more` win over the defaults.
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
    // Blanks and line breaks are taken out, so expected texts have to be written without them.
    certificate: () => app.top().querySelector('article')!.textContent.replace(/\s/g, ''),
    async pickPerson(name: string) {
      const msg = { selfBankAccount: '招商银行', selfAccountNo: '555', cardNO: '320101199001011234' }
      await answer('storage/loadPayAccountNoByUserId', { body: { msg } })
      await pick('代付人', name)
    },
    async tapBusyButton() {
      // Found by its place and not by its text, so this works whatever the button says at the
      // time.
      app.top().querySelector<HTMLElement>('.action-bar button')!.click()
      await app.settle()
    },
    async send() {
      await app.tap('提交')
      await app.tap('确定')
    },
    // Taps the same two buttons as `send`, but checks in between that the reason is shown; the
    // second tap closes the message.
    async refused(text: string) {
      await app.tap('提交')
      expect(app.text()).toContain(text)
      await app.tap('确定')
    },
  }
}
export async function openProc(changes?: ProcFee) {
  const app = withForm(await openSystem('zoral'))
  await app.answer('wechat/pay/procPay', { body: { data: procFee(changes) }, times: 9 })
  await app.open('/pagesOrder/apply/procPay', { id: 7 })
  return app
}
export async function filledProc(changes?: ProcFee) {
  const app = await openProc(changes)
  await app.tap('13%')
  await app.tap('预付款')
  await app.pick('收款银行', '工商银行--111')
  return app
}
export async function openSto(changes?: StoFee) {
  const app = withForm(await openSystem('zoral'))
  await app.answer('wechat/pay/stoPay', { body: { data: stoFee(changes) }, times: 9 })
  // `depotID`, `fileGuid` and `contype` repeat the values in `stoFee`; a test that changes one
  // there may need to look at this address too.
  await app.open('/pagesOrder/apply/stoPay', { id: 7, orderID, depotID: 2, fileGuid: 'g1', contype: '转货权' })
  return app
}
/**
 * The account reply is prepared before the company is picked, because the choice is what asks for
 * it.
 */
export async function filledSto(changes?: StoFee) {
  const app = await openSto(changes)
  await app.tap('预付款')
  await app.tap('付款')
  await app.company('222', { leftMoney: 1234.5 })
  await app.pick('收款单位', '东港仓储公司')
  return app
}
/** What was last sent to a path, without the name of its record. */
export async function lastSent(app: OpenedApp, path: string) {
  const { query, body } = (await app.sent(path)).at(-1)!
  // For example `applyPayMain.remark` becomes `remark`. If a form sent both names, the later one
  // would win.
  return Object.fromEntries(
    Object.entries(body ?? query).map(([key, value]) => [key.replace('applyPayMain.', ''), value]),
  )
}

/** The seeded fee of 600 that a plant or a warehouse is owed, with all but its amount filled in. */
export async function openFee(form: string) {
  // No record is steered here, so the sandbox answers from its own. Any form other than procPay
  // takes the warehouse's way.
  const app = withForm(await openSystem('zoral'))
  if (form === 'procPay') {
    await app.open('/pagesOrder/apply/procPay', { id: 9014159 })
    await app.tap('13%')
  } else {
    await app.open('/pagesOrder/apply/stoPay', { id: 9014153, orderID, depotID: 801, fileGuid: '9014153' })
    await app.tap('付款')
    await app.pick('收款单位', '无锡昱衡仓储有限公司')
  }
  // The second match is meant, since the label before the switch carries the same text.
  await app.tap('是否代付', 1)
  await app.pick('代付人', '无锡岑通物流有限公司')
  return app
}

import type { Carriers } from '@/api/pay/fees'
import type { Id } from '@/common/codes'
import { exceeds, type Figure } from '@/common/decimal'

/** A bank account as the form shows it. */
export interface Account {
  bank: string
  number: string
  locked: boolean
  /** Why it is still empty and takes no input. */
  missing?: 'noPayer' | 'loading' | 'failed'
  /** Of a company. */
  balance?: Figure
  /** Of a person, with the day for the certificate. */
  cardNO?: string | null
  date?: string
}

const payerKinds = {
  merchant: { beHalftype: 1, beHalftypeName: 'Zoral商家' },
  logistics: { beHalftype: 2, beHalftypeName: '物流' },
  company: { beHalftype: 0, beHalftypeName: '单位' },
}
/** A third party that has paid the fee already, and gets the money in the payee's place. */
export interface Payer {
  kind: keyof typeof payerKinds
  name?: string | null
  id?: Id | null
}
type Person = Omit<Payer, 'kind'>

export function payersOf(merchant: Person, logistics: Person, carriers?: Carriers | null) {
  const payers: Payer[] = [
    { kind: 'merchant', ...merchant },
    { kind: 'logistics', ...logistics },
    ...(carriers ?? []).map(({ comCorp, comCorpID }) => ({ kind: 'company' as const, name: comCorp, id: comCorpID })),
  ]
  return payers.filter(({ name }) => name)
}

export const prepayment = 1
export const onInvoice = 0

/** What is entered for any fee. */
export interface FeeInput {
  amount: string
  prepay?: Id
  remark: string
  isBehalf: boolean
  payer?: Payer
  payeeAccount: Account
  payerAccount: Account
}
export const newInput = (amount: string, { locked = false, remark = '' }): FeeInput => ({
  amount,
  remark,
  isBehalf: false,
  payeeAccount: { bank: '', number: '', locked },
  payerAccount: { bank: '', number: '', locked, missing: 'noPayer' },
})

/** The account that is shown, checked and paid to. */
export function accountOf({ isBehalf, payerAccount, payeeAccount }: FeeInput) {
  return isBehalf ? payerAccount : payeeAccount
}

/** `label` names the field that it is about. */
export interface Refusal {
  text: string
  label?: string
  inDialog?: boolean
}
export const incomplete = (label: string): Refusal => ({
  text: '付款信息不全，请先完善信息在支付',
  label,
  inDialog: true,
})

/** The back-end puts a text in the place of a bank or a number that it doesn't have. */
export function accountRefusal(input: FeeInput) {
  const { bank, number, missing } = accountOf(input)
  if (missing === 'noPayer') return incomplete('代付人')
  if (['', '没找到开户银行信息'].includes(bank.trim())) return incomplete('收款银行')
  if (['', '没找到银行账号'].includes(number.trim())) return incomplete('收款账户')
  return undefined
}
export const amountLabel = '本次申请付款金额'
export const amountRefusal = ({ amount }: FeeInput): Refusal | undefined =>
  exceeds(amount, 0) ? undefined : { text: '付款总金额为0，无需申请付款！', label: amountLabel, inDialog: true }
export const typeRefusal = ({ prepay }: FeeInput): Refusal | undefined =>
  prepay === undefined ? { text: '请选择付款类型!', label: '付款类型' } : undefined

/** The part of `applyPayMain` that all fees have. */
export function inputFields(input: FeeInput) {
  const { payer } = input
  const { bank, number } = accountOf(input)
  const kind = payer && payerKinds[payer.kind]
  return {
    sortType: '4',
    sortTypeName: '待处理申请',
    prepay: input.prepay,
    applyMoney: input.amount,
    payBankAccount: bank.trim(),
    payAccountNo: number.trim(),
    remark: input.remark,
    isBehalf: input.isBehalf ? 1 : 0,
    anotherName: payer?.name,
    anotherID: payer?.id,
    beHalftype: kind?.beHalftype,
    beHalftypeName: kind?.beHalftypeName,
  }
}

/** The back-end expects every key, and a request leaves out what isn't set. */
export const withEmpty = (fields: object) =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, value ?? '']))

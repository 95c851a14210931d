import type { Receipt } from '@/api/gatherList'
import { sameCode, type Id } from '@/common/codes'
import { difference, exceeds, fixed, numberOf, read, sum } from '@/common/decimal'
import { plainFigures } from '@/common/plainFigures'

/** `orderID` is an order's number or part of a company's name, `type` one of `overdueChoices` or `either`. */
export interface Search {
  orderID?: Id
  type?: Id
}
export const overdueChoices = [
  { value: 1, text: '是' },
  { value: 0, text: '否' },
]
export const either = 5
export const overdueChoice = (type?: Id) => overdueChoices.find(({ value }) => sameCode(type, value))

export function pageQuery(pageNum: number, { orderID = '', type = '' }: Search) {
  const text = String(orderID)
  const figures = plainFigures(text)
  const isNumber = /^\d+$/.test(figures)
  return {
    'saleBillMain.orderID': isNumber ? figures : '',
    'saleBillMain.corp': isNumber ? '' : text,
    'saleBillMain.isPass': type,
    'pager.pageNum': pageNum,
  }
}

/** Drops commas, blanks and the like. What changes the meaning stays and is refused: "3万" must not pass for 3. */
export const stripscript = (text: string) => plainFigures(text).replace(/[^\d\u4E00-\u9FA5/.-]/g, '')

export const isSettled = ({ isFinBal }: Receipt) => sameCode(isFinBal, 1)
export const isBalanceLow = ({ corpMoney, conMoney }: Receipt) => exceeds(conMoney, corpMoney)

export function behalfLink({ isBehalf, isPromise }: Receipt) {
  if (numberOf(isBehalf)) return '已代付'
  return numberOf(isPromise) ? '付款承诺函' : undefined
}

export function surplusQuestion({ gatherMoney, shouldGatherMoney }: Receipt, amount: string) {
  const surplus = difference(sum([gatherMoney, amount]), shouldGatherMoney)
  if (surplus <= 0) return undefined
  return `该订单多核销（核销金额+已收金额-应收金额）${fixed(surplus, 2)}元，是否为超期利息？`
}

/** The three charges of an order. One that isn't due has no amount. */
export function chargesOf({ isPenalty, penaltyMoney, penaltyInterest, difcountfee }: Receipt) {
  const applies = sameCode(isPenalty, 1)
  return [
    { type: '1001', name: '违约金', amount: applies ? penaltyMoney : 0 },
    { type: '1002', name: '预期损失', amount: applies ? penaltyInterest : 0 },
    { type: '1003', name: '贴息费', amount: difcountfee },
  ].map((charge) => ({ ...charge, amount: exceeds(charge.amount, 1) ? charge.amount : undefined }))
}
export type Charge = ReturnType<typeof chargesOf>[number]

/** Whichever charge is written off, the balance is held against the penalty. */
export const canPayCharges = ({ corpMoney, penaltyMoney }: Receipt) => !exceeds(penaltyMoney, corpMoney)

const badRequest = '参数错误，核销失败'
const noAccount = '单位账户不存在，无法使用账户核销'
const accountShort = '账户余额不足，请修改待核销收款金额后重新提交！'
const settled = '销售合同已结算，无法使用账户核销！'
const refusals: Record<'receipt' | 'charge', { [outcome: number]: string | undefined }> = {
  receipt: {
    [-1]: badRequest,
    [-2]: '存在销售对账，无法使用账户核销',
    [-3]: noAccount,
    [-4]: accountShort,
    [-5]: settled,
  },
  charge: { [-1]: badRequest, [-2]: settled, [-3]: noAccount, [-4]: accountShort },
}
export type WriteOff = keyof typeof refusals

/** Why a write-off was refused; nothing if it was made. */
export function whyNotWrittenOff(kind: WriteOff, outcome: Id) {
  if (!read(outcome)) return String(outcome)
  return numberOf(outcome) === 1 ? undefined : (refusals[kind][numberOf(outcome)] ?? '核销失败')
}

/*
 * Decides which funds can be withdrawn, which bank card may receive them and what stops a form
 * from being sent. fundsOf turns an account answer into three funds, and the toCashType of the
 * chosen one tells mayReceive whether a private card will do.
 */
import type { BankCard, Withdrawable } from '@/api/procApi/info'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { firstRefusal } from '@/common/firstRefusal'
import { isAmount } from '../../../shared/amount'

export const balance = 1
const leftovers = 2
export const scrap = 3

/**
 * Without an answer the three funds are still there, with undefined amounts.
 */
export const fundsOf = ({ corpMoney, corpLeftMoney }: Withdrawable = {}) =>
  [
    { toCashType: balance, label: '余额', amount: corpMoney?.leftMoney },
    { toCashType: leftovers, label: '余料款', amount: corpLeftMoney?.oddmentsMoney },
    { toCashType: scrap, label: '废料款', amount: corpLeftMoney?.flMoney },
  ] as const
export type Fund = ReturnType<typeof fundsOf>[number]

export const lastCompanyCard = (cards: BankCard[]) => cards.findLast((card) => sameCode(card.accountStyle, 0))
/** A private account takes the money for scrap only. */
export const mayReceive = (card: BankCard | undefined, toCashType: Fund['toCashType']) =>
  toCashType === scrap || !sameCode(card?.accountStyle, 1)

/**
 * The card is asked for before the amount is compared with the fund, so 10 yuan without a card
 * gives the card message.
 */
export const withdrawalProblem = (form: { amount: string; code: string }, fund: Fund, card?: BankCard) =>
  firstRefusal([
    [!isAmount(form.amount), '请输入提现金额', '￥'],
    [!form.code, '请输入验证码', '验证码：'],
    [!card, '请选择收款账户！'],
    [exceeds(form.amount, fund.amount), '请输入账户资金不足！', '￥'],
  ])

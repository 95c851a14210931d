import type { CashData } from '@/api/pavexApi/business'
import { sameCode } from '@/common/codes'
import { cut, exceeds } from '@/common/decimal'
import { firstRefusal } from '@/common/firstRefusal'
import { withoutCommas } from '@/common/typing'
import { codeLength } from '../../shared/smsCode'

export interface CashForm {
  amount: string
  code: string
}

const minimum = 100
export const noCard = '请先绑定银行卡!'

export const balanceOf = (data: CashData) => data.pavexMoneyMain?.pavexincrbalance || 0
export const cardNumberOf = (data: CashData) => data.loginUserBankCard?.accountNo
/** Interest leaves parts of a cent, which can't be drawn. */
export const wholeBalance = (data: CashData) => String(cut(balanceOf(data), 2))

/** Pasted text that is no figure is dropped whole: picking out its digits would give another amount. */
export function typedAmount(text: string) {
  const amount = withoutCommas(text).replace(' ', '')
  return /^[\d.]*$/.test(amount) ? amount : ''
}

/** The first thing that stands in the way of a cash-out. */
export function cashProblem({ amount, code }: CashForm, data: CashData) {
  const balance = balanceOf(data)
  const hasMinimum = exceeds(balance, minimum) || sameCode(data.countFK, 0)
  return firstRefusal([
    [!/^(0|[1-9]\d*)(\.\d{1,2})?$/.test(amount), '请输入正确金额', '提现金额：'],
    [exceeds(amount, balance), '可提现金额不足!', '提现金额：'],
    [hasMinimum && exceeds(minimum, amount), 'Pavex提现金额不得少于100元，请重新输入!', '提现金额：'],
    [!code, '请输入验证码!', '验证码：'],
    [code.length !== codeLength, '验证码长度不正确!', '验证码：'],
    [!cardNumberOf(data), noCard],
  ])
}

/** It names no card: the money goes to the holder's default one. */
export const cashRequest = (amount: string, { WithDrawID, pavexMoneyMain: account }: CashData) => ({
  ID: WithDrawID,
  cashMoney: amount,
  'pavexMoneyMain.leftMoney': account?.leftMoney,
  'pavexMoneyMain.leftMoneyRate': account?.leftMoneyRate,
  'pavexMoneyMain.selfMoney': account?.selfMoney,
  'pavexMoneyMain.delUser': '1',
  'pavexMoneyMain.integral': account?.integral,
  'pavexMoneyMain.cardNo': '',
  dat: '',
})

/** By the `type` of the answer. With any other the cash-out is accepted. */
export const cashRefusals = new Map([
  ['-2', '操作异常，请联系Tevrin管理员!'],
  ['-3', '验证码超时，请重新获取!'],
  ['-4', '您有提现申请正在处理中，请耐心等待!'],
  ['-5', '您的Pavex钱包已不足，无法提现！'],
])

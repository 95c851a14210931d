import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'

// The records that several of the wallet's endpoints answer with. Money is in yuan.

/** `pavexzhData` */
export type WalletFigures = Received<{
  /** The available balance, called Ostrel on the screens. */
  pavexincrbalance: Figure
  /** Yesterday's interest. */
  yestotalsy: Figure
  /** All dividends so far. */
  totalsy: Figure
  totalmoney: Figure
}>

/** `pavexMoneyMain`. The operator is the holder. */
export type WalletAccount = Received<{
  operator: string
  operatorID: Id
  pavexincrbalance: Figure
  leftMoney: Figure
  leftMoneyRate: Figure
  selfMoney: Figure
  integral: Figure
}>

/** `loginUser` */
export type WalletHolder = Received<{
  userID: Id
  userName: string
  loginCode: string
  mobile: string
  /** The number of the ID card. */
  cardNo: string
  email: string
}>

/** `loginUserBankCard` */
export type BankCard = Received<{
  id: Id
  /** The bank's name. */
  bankAccount: string
  accountNo: string
  /** 0: the default card. */
  isDefault: Id
}>

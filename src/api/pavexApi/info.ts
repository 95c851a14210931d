import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { paying } from '@/shell/onceAtATime'
import { bare, bareList, GET, POST, quietly, type Reply, type Values } from '@/shell/request'
import type { BankCard, WalletFigures, WalletHolder } from './records'

/** The meal card is for those whose `count` is empty or 0. */
export const info = () => POST<{ count: Id }>('wechat/pavex/info')

// Personal data
export type PersonalData = Received<{
  loginUser: WalletHolder
  /** The referrer. */
  custMap: { mobile: string; fromUserName: string }
  /** The ID number on record. */
  cardNo: string
  /** 0: a referrer may still be entered. */
  tzCount: Id
}>
export const additional = () => POST<PersonalData>('wechat/pavex/additional')
/** `code` 1: found. */
export const getUserNameByPhone = (mobile: string) =>
  bare<{ code: Id; userName: string; userID: Id }>(POST('pavex/getUserNameByPhone', { mobile }))
/** 1: saved. Only an error of the back-end comes in an envelope. */
export const updateUser = binding((form: Values) => bare<Id | { msg: string }>(GET('pavex/updateUser', form)))

// Mobile number and password
export const personal = () => POST<{ loginUser: WalletHolder }>('wechat/pavex/personal')
/** `type` is "success", or else `msg` says why not. */
export type Verdict = { type: string; msg: string }
export const updateUserPhone = binding((query: { userID?: Id | null; phone: string }) =>
  bare<Verdict>(GET('userlogin/updateUserPhone', query)),
)
export const updateUserPassword = binding((query: { userID?: Id | null; opsw: string; psw: string }) =>
  bare<Verdict>(GET('userlogin/updateUserPassword', query)),
)

// Meal card
export type MealRecharge = Received<{ rechargeStatus: string; rechargeDate: string; rechargeMoney: Figure }>
export type MealCard = Received<{ pavexzhData: WalletFigures; pager: { list: MealRecharge[] }; pagerAllSum: Figure }>
export const food = () => POST<MealCard>('wechat/pavex/food')
/** `rechargeMoneyTypeName` carries the balance. At the top of the reply, `ask` is 1 when done and -1 when refused. */
export const saveLifeService = paying(
  '充值',
  (query: { rechargeMoney: Figure; rechargeMoneyTypeName?: Figure | null }) =>
    GET('pavex/saveLifeService', query) as Promise<Reply & { ask?: Id | null }>,
)
export const sendMsg = (rechargeMoney: Figure) =>
  quietly(() => POST('wechat/pavex/sendMsg', { 'pavexLifeServiceLog.rechargeMoney': rechargeMoney }))

// Bank cards
/** `dat` 1: the cash-out follows the choice of a default card. */
export const myBankinfo = () => POST<{ bankList: BankCard[]; dat: Id }>('wechat/pavex/myBankinfo')
/** 1: done. */
export const setUserDefaultBank = binding((id: Id) =>
  bare<Id>(GET('pavex/setUserDefaultBank', { 'loginUserBankCard.id': id })),
)
/** Deletes a card; `dat` is 1 for the default card and 2 for another. 1: deleted. */
export const updateUserBankInfo = binding((accountNo: string, dat: 1 | 2) =>
  bare<Id>(POST('pavex/updateUserBankInfo', { 'loginUserBankCard.accountNo': accountNo }, { dat })),
)
/** `dat` 2: the cash-out follows the adding. */
export const addBankinfo = () => POST<{ dat: Id }>('wechat/pavex/addBankinfo')
export type Bank = Received<{ bankAccount: string; bankType: Id }>
/** The banks that go with a typed name. */
export const getSearchData = (bankAccount: string) =>
  bareList<Bank>(GET('userlogin/selectBankByName', { 'bankCardInfo.bankType': 2, bankAccount }))
/** -1: the number is known already. */
export const insertUserBankInfo = binding((card: Record<'bankAccount' | 'branchInfo' | 'accountNo', string>) =>
  bare<unknown>(GET('userlogin/insertUserBankInfo', card)),
)

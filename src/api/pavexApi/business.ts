import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { paying } from '@/shell/onceAtATime'
import { bare, GET, POST } from '@/shell/request'
import type { BankCard, WalletAccount, WalletFigures, WalletHolder } from './records'

// Products and investing. A product's `billtype` is 31 (Velbrook) or 32 (Marnith).
export type WalletProduct = Received<{
  log: { allSelfmoneyvbk: Figure; allSelfmoneymrn: Figure }
  pavexzhData: WalletFigures
  /** Dates in the months in which the two products pay out. */
  thisMonth: string
  Three: string
  /** 0: tax is withheld from the dividends. */
  isStatus: Id
  /** `sale_flag` 4: not a registered merchant. */
  custMap: { sale_flag: Id }
  availablePavexMoney: Figure
  isPerfectInfo: Id
  /** 1: may invest. */
  isCanTZ: Id
}>
export const pavexproduct = (index: Id) => POST<WalletProduct>('wechat/index/pavexproduct', undefined, { dat: index })
/** The dividends of the month in which `date` lies. */
export const sumTotalinterest = (date: string) =>
  bare<{ sumTotalinterest: Figure }>(POST('pavex/sumTotalinterest', undefined, { 'tzLog.createDate': date }))

/** `billtype` 1: to be paid by Alipay. */
export type Investment = Received<{ billtype: Id; selfMoney: Figure; operator: string; operatorID: Id }>
export type BusinessOrder = Received<{
  orderID: Id
  createDate: string
  conMoney: Figure
  conBillNo: string
  conTypeName: string
  conSteName: string
  orderOperator: string
}>
export const chooseOrders = (body: Record<'tzLog.billtype' | 'tzLog.selfMoney', number>) =>
  POST<{ logs: BusinessOrder[]; tzLog: Investment }>('wechat/index/chooseOrders', body)
/** Answers with a bare code. 1: invested, -2: wrong data, -3: too little money. */
export const tz = paying(
  '投资',
  (query: Record<`tzLog.${'billtype' | 'selfMoney' | 'orderID' | 'pavexTypeName'}`, unknown>) => GET('pavex/tz', query),
)

// Assets
export type WalletRecord = Received<{
  /** 15: a dividend on the balance. */
  billtype: Id
  billTypeName: string
  orderID: Id
  selfMoney: Figure
  createDate: string
  /** When it is paid back. */
  endjxTime: string
  /** The tax withheld. */
  monthsTotalinTerest: Figure
  /** The dividend so far. */
  lxMoney: Figure
  orderOperator: string
  conTypeName: string
  /** In days. */
  orderCycle: Figure
  orderDate: string
  conMoney: Figure
  conBillNo: string
  pickBillNo: string
  conSteName: string
  orderWeight: Figure
}>
export type WalletAssets = Received<{
  pavexzhData: WalletFigures
  pavexMoneyMainLogList: WalletRecord[]
  /** 0: tax is withheld from the dividends. */
  isStatus: Id
  isCanTixian: boolean
}>
export const account = () => POST<WalletAssets>('wechat/pavex/account')

// Recharging
/** `pavexMoney2` is the available balance, written out by the back-end. */
export const realWxrecharge = () =>
  POST<{ pavexMoney2: string; pavexMoneyMain: WalletAccount }>('wechat/pavex/realWxrecharge')
export const bankRecharge = () => POST<{ bankList: BankCard[] }>('wechat/pavex/bankRecharge')
/** Answers with "redirect:" and an address, which `appnull` fetches. */
export const authorize = (token: string | undefined) => bare<string>(GET('wechat/pavex/authorize', { token }))
export const appnull = (address: string) => GET(address)
/** `msg` 1: the payment has arrived. */
export const checkPayLog = (logID: Id) =>
  POST<{ msg: Id }>('wechat/pavex/checkPayLog', { 'alipayLog.id': logID, type: 1 })

// SMS codes. Both answer with the `message` "success", or else say why in `msg`.
export const insertApplyMoneyMSG = (mobile: string) => GET('msg/insertApplyMoneyMSG', { MobilNo: mobile })
export const checkApplyMoneyMSG = (code: string, mobile: string) =>
  GET('msg/checkApplyMoneyMSG', { code, MobilNo: mobile })

// Cash-out
export type CashData = Received<{
  WithDrawID: Id
  pavexMoneyMain: WalletAccount
  /** The default card, to which the money goes. */
  loginUserBankCard: BankCard
  loginUser: WalletHolder
  /** 0: the minimum amount holds whatever the balance. */
  countFK: Id
}>
export const cashOut = () => POST<CashData>('wechat/pavex/cashOut')
type AccountKey = `pavexMoneyMain.${'leftMoney' | 'leftMoneyRate' | 'selfMoney' | 'delUser' | 'integral' | 'cardNo'}`
/** The types -2 to -5 are refusals. */
export const pavexCash = paying('Pavex提现', (body: Record<'ID' | 'cashMoney' | AccountKey | 'dat', unknown>) =>
  POST<{ type: Id }>('wechat/pavex/pavexCash', body),
)

// What the back-end offers besides
export const automaticWithDraw = binding((id: Id) => GET('TevAdmin/pavex/automaticWithDraw', { id }))

import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { bare, GET, POST } from '@/shell/request'
import { payingForContract } from './purchase'

/** The order's carriers, which may have paid a fee in the platform's place. */
export type Carriers = Received<{ comCorp: string; comCorpID: Id }[]>
interface Contract {
  id: Id
  billNo: string
  orderID: Id
  orderBillNo: string
  frontMoney: Figure
}

export type ProcFee = Received<{
  procBillMain: Contract & { procCorp: string; procCorpID: Id; procPrice: Figure; conWeight: Figure; conMoney: Figure }
  /** Of the products accepted so far. */
  checkWeight: Figure
  /** Of the remaining coils. */
  beyondWeight: Figure
  /** Applied for already. */
  applyMoneying: Figure
  payMoney: Figure
  corpMoney: { corpMoney: Figure }
  accountProcList: ({ payBankAccount: string; payAccountNo: string } | null)[]
  isAccountNO: Id
  applyID: Id
  userName: string
  userId: Id
  transBillMains: Carriers
}>
export const procPay = (id: Id) => POST<ProcFee>('wechat/pay/procPay', undefined, { 'procBillMain.id': id })
export const submitPayProc = payingForContract((fields) => GET('/pay/submitPayProc', fields))

export type PayeeRow = Received<{
  depotID: Id
  corpID: Id
  corp: string
  weight: Figure
  realWeight: Figure
  feePrice: Figure
}>
export type StoFee = Received<{
  depotID: Id
  /** JSON text: the warehouses' names by their ids. */
  inLineDepot: string
  /** JSON text: a list of `PayeeRow`. */
  depotCorp: string
  tpContractMain: Contract & { createUser: string; createUserID: Id }
  inMain: { billNo: string; feePrice: Figure; weight: Figure; realWeight: Figure }
  inLine: { fileGuid: string; contype: string; permit: Id; remark: string }
  /** The fee of this payment, and the whole fee. */
  totalFeePirceMoneyBC: Figure
  totalFeePirceSumKF: Figure
  prepayMoney: Figure
  /** Above 0, the warehouse is a new one that awaits its review (1) or hasn't passed it (0). */
  depotCountForPermit1: Figure
  depotCountForPermit0: Figure
  procBillMain: { procCorp: string }
  applyID: Id
  transBillMains: Carriers
}>
interface DepotLine {
  id: Id
  depotID?: Id | null
  fileGuid?: Id | null
  contype?: string | null
}
export const stoPay = ({ id, depotID, fileGuid, contype }: DepotLine) =>
  POST<StoFee>('/wechat/pay/stoPay', {
    'applyPayMain.allBillID': id,
    depotID,
    'inLine.fileGuid': fileGuid,
    'inLine.contype': contype,
  })
export const listCorpByAllName2 = (corpID: Id) => GET('/depot/listCorpByAllName2', { 'corp.id': corpID })
export const saveStoPay = payingForContract((fields) => POST<{ msg: string }>('/pay/saveStoPay', fields))

/** These replies have their record in `msg`, where a refusal has its reason. */
type InMsg<Account> = { msg: Account | string }
type Company = { corpID?: Id | null; corpName?: string | null }
/** `verID` 1: the account is verified and can't be changed; 0: it can. */
export type CompanyAccount = Received<{ payBankAccount: string; payAccountNo: string; leftMoney: Figure; verID: Id }>
type PersonAccount = { selfBankAccount: string; selfAccountNo: string; cardNO: string }

export const loadPayeeAccount = (company: Company) =>
  bare<InMsg<CompanyAccount>>(GET('/storage/loadPayAccountNo', company))
export const loadPayAccountNo = (company: Company) =>
  bare<InMsg<CompanyAccount>>(POST('/storage/loadPayAccountNo', company))
export const loadPayAccountNoByUserId = (userID?: Id | null) =>
  bare<InMsg<PersonAccount>>(POST('/storage/loadPayAccountNoByUserId', { 'loginUserInfo.userID': userID }))

import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { paying } from '@/shell/onceAtATime'
import { GET, POST, type Values } from '@/shell/request'

type Amount = number | string

/** What the payment of a purchase contract is applied for with. */
export type PurPay = Received<{
  purContractMain: {
    id: Id
    billNo: string
    sup: string
    supBankAccount: string
    supAccountNo: string
    conWeight: Amount
    /** The advance that the contract agrees on. */
    frontMoney: Amount
    /** 1: the amounts are US dollars. */
    isLetterPur: Id
    isProc: Id
    conProperty: Id
    transActionTypeName: string
  }
  applyPayMain: { permit: Id; remark: string; contactUser: string; contactTel: string; pavexLeftMoney: Amount }
  saleBillMain: { orderID: Id; gatherMoney: Amount }
  applySupplier: { usdSwiftCode: string; bankAddress: string }
  guarantee: { leftMoney: Amount }
  loginUserLimit: { leftCreditLimit: Amount; leftJointLimit: Amount }
  sessionUser: { classify: Id }
  corpMoney: { corpMoney: Amount }
  conMoney: Amount
  signMoney: Amount
  signWeight: Amount
  /** Paid on this contract. */
  prepayMoney: Amount
  /** The earlier payments, as the guarantee counts them. */
  preTotalPayMoney: Amount
  /** Received from the customer. */
  realPayMoney: Amount
  serviceType: Id
  isJiShou: Id
  applyID: Id
  fileGUID: string
}>

export const purPay = (id: Id) => GET<PurPay>('wechat/pay/purPay', { 'tempPurContractMain.id': id })
/** Of two applications for the same contract the second waits for the first one's answer. */
export const payingForContract = <Answer>(send: (fields: Values) => Promise<Answer>) =>
  paying('付款申请', send, (fields) => fields['applyPayMain.allBillID'])
export const savePurPay = payingForContract((fields) => POST('pay/savePurPay', fields))

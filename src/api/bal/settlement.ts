import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { filing } from '@/shell/onceAtATime'
import { GET, POST, type Values } from '@/shell/request'

/** Which contract is to be settled. A linked order's contract has no `orderID`; `fromType` tells of a "作废" on its bill. */
export interface ContractQuery {
  id: Id
  orderID?: Id
  fromType?: Id
}
const queryOf = ({ id, orderID, fromType }: ContractQuery) => ({ 'applyBalMain.allBillID': id, orderID, fromType })

/** Of one contract, one application at a time is filed. */
const contractIn = (form: Values) => form['applyBalMain.allBillID']

interface Common {
  sysOrderID: Id
  /** The other party's account with the platform. */
  corpMoney: { leftMoney: Id; corpMoney: Id }
}

export type SaleBal = Received<
  Common & {
    saleBillMain: {
      id: Id
      billNo: string
      orderID: Id
      orderBillNo: string
      corp: string
      corpID: Id
      custName: string
      conWeight: Id
      saleMoney: Id
      /** What has been received, and what the customer has signed for. */
      gashMoney: Id
      outWeight: Id
      outMoney: Id
      signMoney: Id
      isPenalty: Id
      penaltyMoney: Id
      penaltyInterest: Id
    }
    /** 1: the form opens on the void. */
    fromType: Id
    order: { bizDate: string; zyType: Id }
    /** 3: what a void pays back is drawn on the platform's credit. */
    isFHOtherOrder: Id
    /** 1: the platform has found the truck, and paid for it. */
    isQuote: Id
    /** Both 1: the contract can be voided. */
    isPickKTD: Id
    isPickAll: Id
    /** 1: a supplier's refund is still to come. */
    payCashCount: Id
    isStock: Id
    isIn: Id
    /** How many bills of lading have not been confirmed as out of the warehouse. */
    isCanBal: Id
    removePenaltyOrder: Id
    corpSufficeRateCount: Id
  }
>
export const saleBal = (contract: ContractQuery) => GET<SaleBal>('wechat/bal/saleBal', queryOf(contract))
export const addSaleBal = filing('销售结算', (form: Values) => POST<{ msg: Id }>('bal/addSaleBal', form), contractIn)

export type PurBal = Received<
  Common & {
    purContractMain: { id: Id; billNo: string; sup: string; conWeight: Id; signMoney: Id; frontMoney: Id }
    applyBalMain: { balGatherMoney: Id; balPayMoney: Id }
    /** 2: the form opens on the void. */
    fromType: Id
    conMoney: Id
    signMoney: Id
    signWeight: Id
    /** The first is sent back, the second is shown. */
    prePayMoney: Id
    prepayMoney: Id
    prePayInterest: Id
    /** Both 0: the contract can be voided. */
    isInLine: Id
    isCandel: Id
    /** 1: a short transport has begun. */
    isPayMoney: Id
    isCanBack: Id
  }
>
export const purBal = (contract: ContractQuery) => GET<PurBal>('wechat/bal/purBal', queryOf(contract))
export const addPurBal = filing('采购结算', (form: Values) => POST('bal/addPurBal', form), contractIn)

export type ProcBal = Received<
  Common & {
    procBillMain: {
      id: Id
      billNo: string
      orderID: Id
      orderBillNo: string
      procCorp: string
      procCorpID: Id
      frontMoney: Id
      conWeight: Id
      conMoney: Id
      procPrice: Id
      signMoney: Id
    }
    applyBalMain: { subSortType: Id; subSortTypeName: string }
    signMoney: Id
    signWeight: Id
    payMoney: Id
    procBillMoney: Id
    /** 0: the contract can be voided. */
    isCandel: Id
  }
>
export const procBal = (contract: ContractQuery) => GET<ProcBal>('wechat/bal/procBal', queryOf(contract))
export const addProcBal = filing(
  '加工结算',
  (form: Values) => POST<{ msg: string }>('bal/addProcBal', form),
  contractIn,
)

export type TransBal = Received<
  Common & {
    transBillMain: {
      id: Id
      billNo: string
      sortType: Id
      sortTypeName: string
      transType: Id
      transCorp: string
      totalMoney: Id
      moneySum: Id
      weight: Id
      transPrice: Id
      qsMoney: Id
      qsWeight: Id
      balMoney: Id
      payedMoney: Id
      remark: string
    }
    op_type: Id
    /** 0: the bill can be voided. */
    isCandel: Id
  }
>
export const transBal = (contract: ContractQuery) => GET<TransBal>('wechat/bal/transBal', queryOf(contract))
/** Answers with a bare 1, or with why not. */
export const addTransBal = filing(
  '运输结算',
  (form: Values) => POST('bal/addTransBal', { ...form, r: Math.random(), t: new Date().toISOString() }),
  (form) => form['transBillMain.id'],
)

/** Answers with a bare count of the contract's applications of this kind. */
export const isExist = (id: Id, modelID: number) =>
  GET('public/isExist', { 'applyBalMain.allBillID': id, 'applyBalMain.modelID': modelID })

/** `sqsTakeBack` 0: the sealed letter of authorization has not come back. */
export type CustomerRealName = Received<{
  applyRealName: { isRealName: Id; sqsTakeBack: Id }
  order: { conType: Id }
  beforeTiming: boolean
}>
export type SupplierRealName = Received<{ sqsTakeBack: Id }>
/** Answers with one of those two, without an envelope. */
export const checkRealNameApplyStatus = (contract: 'saleBillMain' | 'purContractMain', id: Id) =>
  GET('public/checkRealNameApplyStatus', { [`${contract}.id`]: id })

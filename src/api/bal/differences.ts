import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { paying } from '@/shell/onceAtATime'
import { GET, POST, type Reply, type Values } from '@/shell/request'

interface Contract {
  id: Id
  billNo: string
  orderID: Id
  orderBillNo: string
}
interface Account {
  leftMoney: Figure
}
interface Line {
  id: Id
  steName: string
  steQuality: string
  steArea: string
  steSpec: string
  unitPrice: Figure
  quantity: Figure
  weight: Figure
  /** What is added to the price of each ton. */
  difPrice: Figure
}

export type SaleDifLine = Received<Line & { esLinkID: Id; outWeight: Figure }>
export type SaleDif = Received<{
  /** `gashMoney` has been collected; `outWeight` and `outMoney` have been signed for. */
  saleBillMain: Contract & {
    corp: string
    corpID: Id
    custName: string
    saleMoney: Figure
    gashMoney: Figure
    conWeight: Figure
    outWeight: Figure
    outMoney: Figure
  }
  pickBillLines: SaleDifLine[]
  corpMoney: Account
  order: { tevOrCv: Id }
  /** 1: an invoice has been applied for. */
  isVoice: Id
  /** 0: the goods must have been signed for. */
  isApplyBackCount: Id
  /** How many bills of lading aren't confirmed as out of the warehouse. */
  isCanBal: Figure
}>

export type PurDifLine = Received<
  Line & {
    dtLinkID: Id
    orderID: Id
    realWeight: Figure
    surplusWeight: Figure
    /** The unit price with its difference. */
    balPrice: Figure
    isChangFa: Id
    isTip: boolean
  }
>
export type PurDif = Received<{
  purContractMain: Contract & { sup: string; conMoney: Figure; conWeight: Figure; frontMoney: Figure }
  conMoney: Figure
  signWeight: Figure
  signMoney: Figure
  intoWeight: Figure
  /** The balance counts `prePayMoney` and `penalty`; `prepayMoney` and `penaltyMoney` are sent back. */
  prePayMoney: Figure
  prepayMoney: Figure
  penalty: Figure
  penaltyMoney: Figure
  prePayInterest: Figure
  preInterest: Figure
  corpMoney: Account
  applyBalMain: { balGatherMoney: Figure; balPayMoney: Figure }
  isVoice: Id
  isApplyBackCount: Id
  inLineList: PurDifLine[]
}>

export type ProcDif = Received<{
  procBillMain: Contract & {
    procCorp: string
    procCorpID: Id
    conWeight: Figure
    procPrice: Figure
    frontMoney: Figure
  }
  payMoney: Figure
  signMoney: Figure
  signWeight: Figure
  procBillMoney: Figure
  applyBalMain: { subSortType: Id; subSortTypeName: string }
  corpMoney: Account
}>

export type TransDif = Received<{
  /** `qsWeight` and `qsMoney` have been signed for. */
  transBillMain: Contract & {
    sortTypeName: string
    transCorp: string
    transCorpID: Id
    weight: Figure
    transPrice: Figure
    frontMoney: Figure
    payedMoney: Figure
    qsWeight: Figure
    qsMoney: Figure
  }
  corpMoney: Account
  /** 1: some goods have NOT left the warehouse. */
  isAllStockout: Id
  op_type: Id
}>

const ofContract = (id: Id, orderID?: Id) => ({ 'applyPayMain.allBillID': id, orderID })
export const saleDif = (id: Id, orderID?: Id) => GET<SaleDif>('/wechat/bal/saleDif', ofContract(id, orderID))
export const purDif = (id: Id, orderID?: Id) => GET<PurDif>('/wechat/bal/purDif', ofContract(id, orderID))
export const procDif = (id: Id, orderID?: Id) => GET<ProcDif>('/wechat/bal/procDif', ofContract(id, orderID))
export const transDif = (id: Id, orderID?: Id) => GET<TransDif>('/wechat/bal/transDif', ofContract(id, orderID))

export const purDifLines = (form: Values) => POST<{ inLineList: PurDifLine[] }>('/wechat/bal/purDifLines', form)
export const updateDif = binding((form: Values) => GET('/bal/updateDif', form))

/** "申请成功" or a refusal. `addProcDif` says it in the envelope's `msg`. */
export interface Verdict {
  msg: string
}
const filingDifference = (kind: string, send: (form: Values) => Promise<Reply<Verdict>>) =>
  paying(`${kind}对账`, send, (form) => form['applyPayMain.allBillID'])
export const addSaleDif = filingDifference('销售', (form) => POST('/bal/addSaleDif', form))
export const addPurDif = filingDifference('采购', (form) => GET('/bal/addPurDif', form))
export const addProcDif = filingDifference('加工', (form) => POST('/bal/addProcDif', form))
export const addTransDif = filingDifference('运输', (form) => POST('/bal/addTransDif', form))

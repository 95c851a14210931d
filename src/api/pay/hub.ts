import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { formMap } from '@/common/formMap'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, bareList, GET, POST } from '@/shell/request'
import type { Application } from '../bal/records'

export type PayContract = Received<{
  id: Id
  paytype: Id
  /** What the kind of contract is called. */
  contype: string
  billNo: string
  conWeight: Figure
  conMoney: Figure
  signWeight: Figure
  signMoney: Figure
  prepayMoney: Figure
  /** How many differences and settlements have been applied for. */
  difCount: Figure
  balCount: Figure
  /** The contract and its order on the linked platform. */
  purMainID: Id
  corvuOrder: Id
  /** Both 1: the purchase contract needn't come back. */
  isCheckCon: Id
  sqsTakeBack: Id
  /** Of a warehouse fee. */
  depotName: string
  depotID: Id
  fileGuid: string
}>

export type PaperFlag = `is${'Sale' | 'Pur' | 'Since'}${'Back' | 'Fax' | 'Email'}` | 'isDeliveryFaxEmailBack'
export type PayHub = Received<{
  order: { conType: Id; supID: Id; transType: Id }
  /** 1 for each way in which a paper has come back. */
  orderExecuteStatus: { id?: Id | null } & Record<PaperFlag, Id>
  contractInfoList: PayContract[]
  applyPayMainList: Application[]
  /** Names the depots whose fee payment is under review. */
  applyPayMainDepotName: string
  isOrdrFinish: Id
}>
export const newPay = (orderID: Id) => POST<PayHub>('wechat/pay/newPay', undefined, { orderID })

export type FeeLine = Received<{ id: Id; feeType: Id; feePrice: Figure; depot: string }>
export const selectline = (lineId: Id) => bareList<FeeLine>(POST('resource/selectline', undefined, { lineId }))
/** Answers 1 when the prices are saved. */
export const updateWaitFee = binding((waitFees: { id?: Id; feePrice: Figure }[]) =>
  bare<Id>(GET('resource/updateWaitFee', formMap('waitFees', waitFees))),
)

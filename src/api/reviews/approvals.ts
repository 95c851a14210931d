import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { GET } from '@/shell/request'

/** The latest step of an approval. */
export type BillFlowLog = Received<{
  /** 1 approved, 2 refused, 3 still running. */
  permitType: number | string
  permitTypeName: string
  remarkToOperator: string
  permitDate: string
  /** 17 is a customer's review. */
  billType: number | string
}>
/** What a customer's review has granted. */
export type ApplySale = Received<{
  creditTerm: number | string
  allowMoney: number | string
  percentage: number | string
  percentageHH: number | string
}>
export type BillLog = Received<{ billFlowLogs: unknown[]; billFlowLogNew: BillFlowLog; applySale: ApplySale }>
/** `modelID` is the kind of bill. */
export const showBillLogs = (billID: Id, modelID: Id) =>
  GET<BillLog>('public/showBillLogsForWeChat', { 'billFlowLog.billID': billID, 'billFlowLog.modelID': modelID })

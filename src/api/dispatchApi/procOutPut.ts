import type { Id } from '@/common/codes'
import type { MotherCoil } from '@/common/cuttingPlan'
import type { Figure } from '@/common/decimal'
import type { OrderDemands, ProcMainDemand } from '@/common/procDemands'
import type { Received } from '@/common/received'
import type { Goods } from '@/common/trade'
import { POST } from '@/shell/request'
import type { RecordWindow } from './recordWindow'

export type NamedFile = Received<{ fileName: string; fileUrl: string }>

/** A bill that counts for the signed-in worker. */
export type ReportRow = Received<{
  allBillID: Id
  /** Letters in it tell the kind of bill. */
  allBillNo: string
  bizDate: string
  weight: Figure
  eveGrossProfit: Figure
  procProfit: Figure
  benefit: Figure
  billFlowFiles: NamedFile[]
}>
interface Report {
  operatorinOuts: ReportRow[]
  /** The totals of the whole range. */
  operatorinOut: { inCount: Figure; weight: Figure; procProfit: Figure; benefit: Figure }
  /** 1: gross profit and benefit may be shown. */
  isShowXy: Id
}

type Bundle = Goods & { bagCode: string; weight: Figure }
interface HandledBill {
  billNo: string
  craneDriver: string
  unpackingWorker: string
}
interface InputDetail {
  wareHouseinMain: HandledBill & { totalWeight: Figure; depot: string; inOuter: string }
  billFlowFiles: NamedFile[]
  wareHouseinLines: (Bundle & {
    resourceCode: string
    productCode: string
    quantity: Figure
    crossWeight: Figure
    remark: string
    billFlowFileList: NamedFile[]
  })[]
}
interface OutputDetail {
  wareHouseOutMain: HandledBill & { weight: Figure; managerBillNo: string; outUser: string }
  billFlowFiles: NamedFile[]
  wareHouseOutLines: (Bundle & { locationCode: string; quantity: Figure; unitName: string })[]
}

export type CrewEntry = Received<{ jobID: Id; userName: string }>
interface ProcessingDetail {
  procMain: OrderDemands & { billNo: string; procWeight: Figure; procTypeName: string }
  procMainDemand: ProcMainDemand
  procLines: (Bundle & MotherCoil)[]
  billFlowFiles: NamedFile[]
  operatorinOuts: CrewEntry[]
}

export const personReportForWeChat = (window: RecordWindow, bizDateStart: string, bizDateEnd: string) =>
  POST<Report>('wechat/procOutPut/personReportForWeChat', { bizDateStart, bizDateEnd, ...window })

export const searchOperatorinOutWareHouseinMainDetail = (id: Id) =>
  POST<InputDetail>('wechat/procOutPut/searchOperatorinOutWareHouseinMainDetail', undefined, { id })
export const searchOperatorinOutWareHouseOutMainDetail = (id: Id) =>
  POST<OutputDetail>('wechat/procOutPut/searchOperatorinOutWareHouseOutMainDetail', undefined, { id })
export const searchOperatorinOutProcMainDetail = (id: Id) =>
  POST<ProcessingDetail>('wechat/procOutPut/searchOperatorinOutProcMainDetail', undefined, { id })

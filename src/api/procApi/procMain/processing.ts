/*
 * Reads a processing order with its coils and demands, confirms or cancels it, and reads the
 * record of its quality checks. An order's details arrive in one reply, the check sheet in
 * another, and both are asked for by `id` alone. The two requests that change an order go through
 * `binding`.
 */
import type { Id } from '@/common/codes'
import type { MotherCoil } from '@/common/cuttingPlan'
import type { Figure } from '@/common/decimal'
import type { OrderDemands, ProcMainDemand } from '@/common/procDemands'
import type { Received } from '@/common/received'
import type { Goods } from '@/common/trade'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'

export type ProcMain = OrderDemands &
  Received<{
    billNo: string
    procTypeName: string
    /** The settlement type, as text. */
    balType: string
    preDate: string
    delIDate: string
    permit: Id
    procPrice: Figure
    integralOperator: string
    /** 1 once the processing is done. */
    checkFlag: Id
    createBillType: Id
  }>
export type ProcLine = Goods &
  MotherCoil &
  Received<{
    id: number
    bagCode: string
    quantity: Figure
    unitName: string
    weight: Figure
    isprocend: Id
    modifyFlag: Id
  }>

/**
 * The reply spells the key `ProcMainDemand` with a capital P, unlike its neighbours. It has to be
 * read exactly so, or the demands come out undefined.
 */
export const searchProcMainDetail = (id: Id) =>
  POST<{ procMain: ProcMain; procLines: ProcLine[]; ProcMainDemand: ProcMainDemand }>(
    'api/procMain/searchProcMainDetail',
    { id },
  )
export const updateProcMainOfPermitSure = binding((id: Id) => POST('api/procMain/updateProcMainOfPermitSure', { id }))
/**
 * Takes its two values as separate arguments and builds the body itself, unlike the cancellations
 * of bills, which are handed a ready `ChosenLines`.
 */
export const updateProcMainOfCancel = binding((id: Id, idStr: string) =>
  POST('api/procMain/updateProcMainOfCancel', { id, idStr }),
)

export type CoilCheck = Received<{
  bagCode: string
  steSpec: string
  steQuality: string
  steArea: string
  procLineWeight: Figure
  thickness: Figure
  width: Figure
  length: Figure
  /** As weighed on the scale. */
  weight: Figure
  appearance: string
}>
export type Measure = 'width' | 'camber' | 'length' | 'diagonal' | 'planeness' | 'board' | 'ragTolerance'
/**
 * Joins each measure to each position, 7 by 3, which gives 21 keys such as `widthHead`, `widthMid`
 * and `widthTail`. A new `Measure` adds three keys at once. All are optional, so a reader must
 * expect gaps.
 */
export type ProductCheck = { [field in `${Measure}${'Head' | 'Mid' | 'Tail'}`]?: Figure }
interface QualitySheet {
  procMainCheck: {
    baseBillNo: string
    billNo: string
    procType: Id
    procLineExamineUser: string
    /** Names the packaging checks that were passed. */
    packCheck: string
    packExamineUser: string
    remark: string
    finalExamineUser: string
  }
  procLineChecks: CoilCheck[]
  /**
   * These entries hold measurements only. Unlike `procLineChecks`, they have no `bagCode` to tell
   * which bundle was measured.
   */
  procLineCheckDetails: ProductCheck[]
}
export const selectProcMainOfProcMainCheckDetail = (id: Id) =>
  POST<QualitySheet>('api/procMain/selectProcMainOfProcMainCheckDetail', { id })

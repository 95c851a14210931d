import { formMap } from '@/common/formMap'

/** What a warehouse charges, in the order in which the back-end takes it. */
const feeTypes = { 出库费: '1', 仓储费: '28', 加班费: '46', 其它费用: '50' }
export type FeeName = keyof typeof feeTypes
export const feeNames = Object.keys(feeTypes) as FeeName[]

/** Yuan for each ton, as typed. */
export type Fees = Record<FeeName, string | number>
export const noFees = (): Fees => ({ 出库费: 0, 仓储费: 0, 加班费: 0, 其它费用: 0 })

export const feeFields = (fees: Fees) =>
  formMap(
    'waitFees',
    feeNames.map((name) => ({ feePrice: fees[name], feeTypeName: name, feeType: feeTypes[name] })),
  )

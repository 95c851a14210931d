import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { POST, type Reply } from '@/shell/request'

/** The order stands beside the reply's code, not in its data. */
type Ordered = Reply & Received<{ requestPayment: string; traceNo: Id }>

/** With ids it pays those fees; without, it recharges the account. */
export const scanCodeBankAccRegAliPay = (realMoney: number | string, idsStr?: string): Promise<Ordered> =>
  idsStr
    ? POST('api/gather/scanCodetoPay', undefined, { realMoney, idsStr })
    : POST('api/gather/scanCodeBankAccReg', undefined, { realMoney })
/** Code 200 once it is paid. */
export const searchTraeNo = (traceNo: Id) => POST('api/gather/searchTraeNo', undefined, { traceNo, call: 1 })
export const cancelPayment = (traceNo: Id) => POST('api/gather/cancelPayment', undefined, { traceNo })

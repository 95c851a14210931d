import type { CarrierBill, CarrierBillToInvoice, CarrierReconciliationBill } from '@/api/logisticApi/trans'
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { orderNumber } from '../../shared/lists'
import { freightOf } from './amounts'

/** What a bill is called and what it is worth, which differs from list to list. */
export interface BillFace {
  orderNum?: Id | null
  courierNumber?: string | null
  price?: Figure
}

export const asReconciled = (bill: CarrierReconciliationBill): BillFace => ({
  orderNum: orderNumber(bill),
  courierNumber: bill.billNo,
  price: freightOf(bill),
})
export const asInvoiced = (bill: CarrierBillToInvoice): BillFace => ({
  orderNum: orderNumber(bill, 'orderID'),
  courierNumber: bill.allBillNo,
  price: bill.applyMoney,
})

export const idList = (bills: Pick<CarrierBill, 'id'>[]) => bills.map(({ id }) => id).join(',')

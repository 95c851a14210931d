import { now } from '../days.ts'
import { rounded, sum, times } from '../exact.ts'

export const modes: { [transType: string]: string } = { 5001: '整车', 5002: '配车', 5003: '包车' }
export const orderStates = { toDispatch: 1, toPickUp: 2, onItsWay: 3, signed: 4 }

/** A load, from the request for a quote to its invoice. */
export interface Bill {
  id: number
  orderID: number | null
  allBillNo: string | null
  billNo: string
  bizDate: string | null
  startAddr: string
  startDate: string | null
  endPlace: string
  endDate: string | null
  stename: string | null
  steSpec: string
  transBillLines: { steName: string; quantity: number; weight: number }[]
  /** Carried for a processing order, not for a trade order. */
  isMachining: boolean
  /** 0 to be quoted, 1 quoted; none where the carrier was given the order without a quote. */
  permit?: 0 | 1
  transTypeName: string | null
  transPrice: number | null
  /** None until the carrier has the order. */
  orderTransType?: number
  pickBillMains: { id: number; billNo: string }[]
  transCars: { cartNo: string; driverName: string; mobile: string }[]
  /** None until it is signed. */
  settlement?: 'toReconcile' | 'reconciled' | 'toInvoice' | 'invoiced'
  /** Why the plant won't have it reconciled: -1 it lacks the right, 2 an earlier payment is pending. */
  hindrance?: -1 | 2
}

export interface Vehicle {
  id: number
  carNum: string
  driverName: string
  mobile: string
}

export interface Route {
  id: number
  startAdd: string
  endAdd: string
  lineType: number | null
}

export interface Picture {
  fileName: string
  filePath: string
}

export interface Invoice {
  billNo: string
  voiceNo: string
  day: string
  bills: Bill[]
  pictures: Picture[]
  isPaid: boolean
}

export interface Carrier {
  /** What was last worked on comes first. */
  bills: Bill[]
  vehicles: Vehicle[]
  routes: Route[]
  /** The newest first. */
  invoices: Invoice[]
  /** By the key that they were uploaded under. */
  pictures: Map<string, Picture[]>
  lastID: number
}

export const weightOf = (bill: Bill) => sum(bill.transBillLines, ({ weight }) => weight)
export const freightOf = (bill: Bill) => times(bill.transPrice, weightOf(bill))
/** The freight in whole cents, as it is invoiced. */
export const dueOf = (bill: Bill) => rounded(freightOf(bill))
export const totalOf = (invoice: Invoice) => sum(invoice.bills, dueOf)

export const carOf = ({ carNum, driverName, mobile }: Vehicle) => ({ cartNo: carNum, driverName, mobile })
export const billOfLading = (id: number) => ({ id, billNo: `TD26${id}` })

/** Takes bills a step further, which brings them to the head of their lists. */
export function advance(carrier: Carrier, bills: Bill[], change: Partial<Bill>) {
  for (const bill of bills) Object.assign(bill, change)
  carrier.bills = [...bills, ...carrier.bills.filter((bill) => !bills.includes(bill))]
}

export function award(carrier: Carrier, bill: Bill) {
  advance(carrier, [bill], { orderTransType: orderStates.toDispatch, bizDate: now() })
}

/** The customer signs for the goods, once. */
export function sign(carrier: Carrier, bill: Bill) {
  if (bill.orderTransType !== orderStates.onItsWay) return
  advance(carrier, [bill], { orderTransType: orderStates.signed, settlement: 'toReconcile' })
}

export function addInvoice(carrier: Carrier, filed: Omit<Invoice, 'billNo'>) {
  const invoice = { billNo: `DZ${260001 + carrier.invoices.length}`, ...filed }
  carrier.invoices.unshift(invoice)
  return invoice
}

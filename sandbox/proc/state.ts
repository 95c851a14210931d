import { minus, sum } from '../exact.ts'

export interface Product {
  steName: string
  steQuality: string
  steArea: string
}
export interface Amounts {
  quantity: number
  weight: number
}

export const category = { finished: 0, edgeTrim: 1, cropEnds: 2, raw: 3 }

/** Its amounts are what lies there now: a bundle that has gone stays on record with none. */
export interface Bundle extends Product, Amounts {
  id: number
  depotID: number
  bagCode: string
  steSpec: string
  unitName: string
  oddmentsCode: number
  /** None while the goods are only announced. */
  inDate: string | null
  resourceCode: string
  productCode: string
  remark?: string
  /** Sold by the platform on the company's behalf. */
  isConsignee?: 1
  /** The offer in the shop that lists it. */
  mainID?: number
  unitPrice?: string
}
/** So much of a bundle. */
export interface Line extends Amounts {
  id: number
  bundle: Bundle
}

/** What receipts, bills and processing orders have in common. */
export interface Paper<Of extends Line = Line> {
  id: number
  billNo: string
  depotID: number
  payType: number
  createDate: string
  lines: Of[]
}
export interface Charge {
  feeTypeName: string
  feeSum: number
}

/** A forecast until its goods have come in. */
export interface Receipt extends Paper<Line & { billFlowFileList?: { fileName: string; fileUrl: string }[] }> {
  inDate: string | null
  inType: number
  shiprequirement: number
  trainShipName: string
  isUserConfirmOfWare: number
  fees: Charge[]
}

export interface Vehicle {
  id: string
  transCarNo: string
  pickCardNo: string
  pickUser: string
  pickMobile: string
}
export const billType = { pickUp: 1, transfer: 2, processing: 3 }
/** A pick-up or a transfer of title. */
export interface Bill extends Paper<Line & { outDate?: string; modifyFlag?: 1 }> {
  billType: number
  /** Who fetches the goods, or receives their title. */
  pickCorp: string
  permit: number
  isUserConfirm: number
  reviewEnd?: number
  outRequire: string
  shiprequirement: number
  vehicles: Vehicle[]
  /** Bills written at the depot's counter name their truck themselves. */
  truck?: { truckNo: string; truckUserName: string; truckUserCardNo: string; truckTelNum: string }
  delivery?: { startDate: string; endDate: string; endDepot: string; endAddress: string }
  isPrinted?: boolean
  cancelFlag?: 1
}

/** What a pass makes: strips, sheets or coils. */
export interface Cut extends Amounts {
  procedureName: string
  height: string
  width: number
  lenght: number | string
  unitName: string
  packageName?: string
  packetMarking?: string
  bagQuantity?: number
  bagWeight?: string
  bagCount?: number
}
export interface Pass {
  weight: number
  cuts: Cut[]
  knifeCount?: number
}
export interface OrderLine extends Line {
  passes: Pass[]
  /** Set once the line has been processed. */
  products?: Line[]
}
export interface Order extends Paper<OrderLine> {
  procTypeName: string
  createBillType: number
  permit: number
  isUserConfirm: number
  reviewEnd?: number
  isArranged?: boolean
  preDate: string
  doneDate?: string
  /** The products want the company's confirmation. */
  oddmentsFlag: '0' | '1'
  isSteConfirm: number
  displayStatus: number
  sheet?: { id: number; hasProductLines: boolean }
}
export const orderPermit = { inReview: 0, reviewed: 1, refused: 2, lapsed: 3, inWork: 4, cancelled: 5, givenOut: 6 }

/** What the company owes, or has paid, for a receipt, a bill or an order. */
export interface Fee extends Charge {
  id: number
  paper: Paper & { procTypeName?: string }
  feeType: number
  bizDate: string
  isSettled: boolean
  couponSum?: number
  /** The business amount, where it differs from the fee. */
  realMoney?: number
  /** Another than 1: the depot collected it itself, and invoices it too. */
  gatherType?: number
  /** Who has been asked to pay it in the company's place, or has done so. */
  payer?: Party
}
export const feeType = { processing: 9, storage: 3, scrap: 6 }
/** Without an id it isn't registered with the platform. */
export interface Party {
  id?: number
  corpName: string
}

/** The company's goods, papers and fees. What is locked is never stored: it follows from the open papers. */
export interface Plant {
  bundles: Bundle[]
  receipts: Receipt[]
  bills: Bill[]
  orders: Order[]
  /** The newest last. */
  fees: Fee[]
}

/** The platform's merchant who serves the company. */
export const operator = '许文博'

export const numbered = (prefix: string, id: number) => `${prefix}1000${id}`
export const whole = (bundle: Bundle, id = bundle.id): Line => ({
  id,
  bundle,
  quantity: bundle.quantity,
  weight: bundle.weight,
})
export const totalOf = (lines: Amounts[]): Amounts => ({
  quantity: sum(lines, ({ quantity }) => quantity),
  weight: sum(lines, ({ weight }) => weight),
})

export const inStock = ({ bundles }: Plant) => bundles.filter(({ inDate, weight }) => inDate && weight > 0)
export const announced = ({ bundles }: Plant) => bundles.filter(({ inDate }) => !inDate)

export const isLive = ({ permit }: Order) =>
  ![orderPermit.refused, orderPermit.lapsed, orderPermit.cancelled].includes(permit)
export const awaitingPickUp = ({ bills }: Plant, bundle: Bundle) =>
  bills.flatMap(({ lines }) => lines.filter((line) => line.bundle === bundle && !line.outDate))
export const awaitingWork = ({ orders }: Plant, bundle: Bundle) =>
  orders.filter(isLive).flatMap(({ lines }) => lines.filter((line) => line.bundle === bundle && !line.products))

/** What of a bundle can still be applied for. */
export function freeOf(plant: Plant, bundle: Bundle): Amounts {
  if (bundle.isConsignee) return { quantity: 0, weight: 0 }
  const locked = totalOf([...awaitingPickUp(plant, bundle), ...awaitingWork(plant, bundle)])
  return { quantity: minus(bundle.quantity, locked.quantity), weight: minus(bundle.weight, locked.weight) }
}

export function takeFrom(bundle: Bundle, { quantity, weight }: Amounts) {
  bundle.quantity = minus(bundle.quantity, quantity)
  bundle.weight = minus(bundle.weight, weight)
}

export function charge({ fees }: Plant, paper: Fee['paper'], charges: Charge[], bizDate: string) {
  const kind = paper.procTypeName ? feeType.processing : feeType.storage
  for (const one of charges) {
    fees.push({ id: 80001 + fees.length, paper, feeType: kind, bizDate, isSettled: false, ...one })
  }
}

import { sum, type Figure } from '../exact.ts'

export const depots = [
  {
    depotID: 31,
    depot: '宝山钢材仓储园',
    address: { province: '上海市', city: '上海市', area: '宝山区', addr: '蕴川路2000号3号门' },
  },
  {
    depotID: 32,
    depot: '昆山板材加工配送中心',
    address: { province: '江苏省', city: '苏州市', area: '昆山市', addr: '千灯镇石浦中节路18号' },
  },
]

export const roles = ['receiver', 'craneDriver', 'unpackingWorker', 'craneWorker'] as const
export type Role = (typeof roles)[number]
/** Names are joined by "," and ids by ";". */
export type Crew = { [key in Role | `${Role}ID`]?: string }

/** The kinds of record that pictures are filed under. */
export const tables = {
  input: 'em_warehouseinmain',
  inputLine: 'em_warehouseinline',
  output: 'em_warehouseoutmain',
  processing: 'em_procmain',
}

interface Goods {
  id: number
  steName: string
  steSpec: string
  steQuality: string
  steArea: string
  bagCode: string
  locationCode: string
  quantity: number
  unitName: string
}

export interface InputLine extends Goods {
  mainID: number
  measure: number
  measureName: string
  unit: number
  weight: number
  crossWeight: number | null
  productCode: string | null
  resourceCode: string | null
  trainCarName: string | null
  remark: string | null
  materialstate: number
}
/** Goods that are booked to come, or that have come. */
export interface Input {
  id: number
  billNo: string
  owner: string
  ownerID: number
  depot: string
  depotID: number
  machine?: string
  crew: Crew
  lines: InputLine[]
}

export interface OutputLine extends Goods {
  realQuantity: number
  realWeight: number
  packTypeName: string
  packagename?: string
  prBillNo?: string
}
export interface Car {
  id: number
  allBillID: number
  transCarNo: string
  transCarNoScan: string | null
  pickCardNo: string
  pickCardFile: string
  pickUser: string | null
  pickMobile: string | null
}
interface Output {
  id: number
  billNo: string
  depot: string
  owner: string
  pickCorp: string
  truckNo: string
  moneySum: Figure
  crew: Crew
  cars: Car[]
  lines: OutputLine[]
}
export const fromWeightMemo = 2
/** A bill of lading with the lines that are still to be picked up. */
export interface Pickup extends Output {
  createBillType: number
  permit: number
  waitingTime: string
  /** The driver is on the way to the office to pay. */
  isAboutToPay?: boolean
  /** Its weight memos are looked over before they count. */
  isReviewed?: boolean
}
/** What has left with one shipment, under the number of its bill of lading. */
export interface Shipment extends Output {
  outNo: string
  bizDate: string
}

export const materialState = { toCollect: 0, inUse: 1, toReturn: 2 }
export interface MaterialBill {
  id: number
  billNo: string
  bizDate: string
  type: number
  accessoriesOutLineList: object[]
}

export interface ProcessingBill {
  id: number
  procMain: { billNo: string; procWeight: number; procTypeName: string }
  procMainDemand: object | null
  procLines: object[]
  operatorinOuts: { jobID: number; userName: string }[]
}

/** A bill that counts towards the clerk's output. */
export interface Counted {
  table: string
  allBillID: number
  allBillNo: string
  bizDate: string
  weight: number
}

export interface Warehouse {
  lastID: number
  bookings: Input[]
  received: Input[]
  pickups: Pickup[]
  shipments: Shipment[]
  materials: MaterialBill[]
  processing: ProcessingBill[]
  counted: Counted[]
}

export const newID = (warehouse: Warehouse) => ++warehouse.lastID
export const billNoOf = (prefix: string, day: string, id: number) =>
  `${prefix}${day.slice(2, 10).replaceAll('-', '')}${String(id).slice(-3)}`

export const weightIn = ({ lines }: Input) => sum(lines, ({ weight }) => weight)
export const weightOut = ({ lines }: Output) => sum(lines, ({ realWeight }) => realWeight)

/** A bundle code is given once, also after its goods have left. */
export const isUsed = ({ received, pickups, shipments }: Warehouse, code: string) =>
  code !== '' &&
  [...received, ...pickups, ...shipments].some(({ lines }) => lines.some(({ bagCode }) => bagCode === code))
export const isDisputed = (code: string) => code.startsWith('ZY')

export const countedInput = (input: Input, bizDate: string): Counted => ({
  table: tables.input,
  allBillID: input.id,
  allBillNo: input.billNo,
  bizDate,
  weight: weightIn(input),
})
export const countedShipment = (shipment: Shipment): Counted => ({
  table: tables.output,
  allBillID: shipment.id,
  allBillNo: shipment.outNo,
  bizDate: shipment.bizDate,
  weight: weightOut(shipment),
})

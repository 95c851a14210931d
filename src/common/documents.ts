import { sameCode, type Id } from './codes'

/** What the print page can show, by the code that it takes as its `type`. */
export const printTypes = {
  salesContract: 1,
  purchaseContract: 2,
  transportInstruction: 3,
  processingOrder: 4,
  billOfLading: 5,
  weightList: 6,
  pickupLetter: 7,
  titleTransfer: 8,
}

interface DocumentKind {
  name: string
  printType: number
}
type Kinds = { [code: string]: DocumentKind }

const billsOfLading: Kinds = {
  11: { name: '短驳提单', printType: printTypes.billOfLading },
  22: { name: '运输提单', printType: printTypes.billOfLading },
}
const kinds: Kinds = {
  ...billsOfLading,
  2: { name: '出库码单', printType: printTypes.weightList },
  3: { name: '加工单', printType: printTypes.processingOrder },
  4: { name: '运输指令单', printType: printTypes.transportInstruction },
  5: { name: '短驳运输指令单', printType: printTypes.transportInstruction },
  9: { name: '自提委托书', printType: printTypes.pickupLetter },
  10: { name: '转货权', printType: printTypes.titleTransfer },
  20: { name: '模拟库码单/签收单', printType: printTypes.weightList },
}

/** Undefined for what has no name and can't be printed. Bills of lading of the code 1 are told apart by `sortType`. */
export const documentKind = (type?: Id | null, sortType?: Id | null): DocumentKind | undefined =>
  sameCode(type, 1) ? billsOfLading[String(sortType)] : kinds[type ?? '']

/** What documents can be searched by. */
export const searchedKinds = [
  { value: 1, text: '提单' },
  ...[2, 3, 4, 5, 20].map((value) => ({ value, text: kinds[value]!.name })),
]

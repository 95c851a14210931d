import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { bareList, GET, type Values } from '@/shell/request'
import { typed } from '../data'

// The records of goods on their way, which the stages from the entry to the invoice have in common. Weights are in tons.

/** For the stages' many small questions, each of which has its typed line in its module. */
export const getTransSearchData = <T>(search: Values, path: string) => GET<T>(path, search)

export type GoodsLine = Received<{
  id: Id
  steName: string
  /** In foreign trade. */
  steEnName: string
  steQuality: string
  steArea: string
  steSpec: string
  quantity: Figure
  weight: Figure
  measureName: string
  bagCode: string
}>
/** A batch of the order's goods in a depot. A bill names it by `stockID`. */
export type Stock = GoodsLine & Received<{ stockID: Id; depotID: Id; depot: string; checkTypeName: string }>

/** An application to book goods into a warehouse. */
export type InMain = Received<{
  id: Id
  allBillNo: string
  depot: string
  depotID: Id
  /** 0: valid. */
  status: Id
  permit: Id
  createDate: string
  feePrice: Figure
  quantity: Figure
  weight: Figure
}>

/** A carrier's transport, or a short transport between depots. */
export type TransBillMain = Received<{
  id: Id
  orderID: Id
  purID: Id
  billNo: string
  createDate: string
  sortType: Id
  preTransType: Id
  preTransTypeName: string
  transCorp: string
  getCorp: string
  getAddr: string
  startAddr: string
  depot: string
  receiveDepot: string
  /** Yuan for each ton; none until the carrier has quoted. */
  transPrice: Figure
  bizDate: string
  startDate: string
  endDate: string
  weight: Figure
  pickWeight: Figure
  payMoney: Figure
  permit: Id
  status: Id
  isCalApplyDel: Id
  /** 1: it has no unit price, 5: it has or will have one. */
  type: Id
  /** The date of its print form, as 20190604. */
  billVersion: Id
}>

/** A customer's application to fetch goods (`billType` 1) or to take over their title (2). */
export type PicksinceMain = Received<{
  id: Id
  billNo: string
  createDate: string
  permit: Id
  isPickBillMain: Id
  billType: Id
  transcarNo: string
  transUser: string
  transUserCard: string
  transTel: string
  corp: string
  newOwner: string
}>

/** A bill of lading: it releases goods from one depot. */
export type PickBillMain = Received<{
  id: Id
  orderID: Id
  orderBillNo: string
  purID: Id
  billNo: string
  allBillNo: string
  sortType: Id
  conType: Id
  /** 2: foreign trade. */
  orderType: Id
  permit: Id
  createDate: string
  weight: Figure
  quantity: Figure
  /** Tons and pieces applied for, and those that are out. */
  sumWeight: Figure
  sumQuality: Figure
  sumOutWeight: Figure
  sumOutQuality: Figure
  lineWeight: Figure
  lineQuantity: Figure
  depotID: Id
  depot: string
  receiveDepot: string
  receiveDepotID: Id
  transCorp: string
  transCorpID: Id
  transTelNum: string
  corpID: Id
  corp: string
  operatorID: Id
  operator: string
  ownerID: Id
  owner: string
  startDate: string
  bizDate: string
  outPermitDate: string
  isOut: Id
  outPermit: Id
  /** -1: the sign-off's files were returned. */
  isSureSignFile: Id
  /** 1: it needs no sign-off sheet. */
  isSign: Id
  /** 1: a person signs, on video; else the company does. */
  isPersonalSign: Id
  signUser: string
  signDate: string
  fileUploadType: Id
}>
export type PickBillLine = GoodsLine &
  Received<{
    fistInLineID: Id
    dtBillID: Id
    dtLinkID: Id
    stockID: Id
    /** 1: processed goods, which have no in-weight. */
    isHaveProc: Id
    /** The weight at which the goods were entered. */
    rkWeight: Figure
    outQuantity: Figure
    outWeight: Figure
    unitPrice: Figure
    depot: string
    measure: Id
    measureEnName: string
    orderType: Id
    oldOrderID: Id
  }>

/** By when the originals of an order's papers have to be back. */
export type BackDates = Received<
  Record<'saleBackDate' | 'pickBackDate' | 'applyVoiceBackDate' | 'sinceBackDate', string>
>
/** An order as these stages' loaders have it. `outType` 3001: the customer fetches the goods. */
export type StageOrder = BackDates &
  Received<{ id: Id; outType: Id; conType: Id; transType: Id; custName: string; detailAreas: string }>

/** A depot with the company that runs it. */
export type Depot = Received<{
  depot: string
  depotID: Id
  corp: string
  corpID: Id
  isProcJoinDepot: Id
  depotAddress: string
  /** Its contact person. */
  contract: string
  telNum: string
  transporterBanned: Id
}>
const depots = (search: Values, list: string) => bareList<Depot>(getTransSearchData(search, `depot/${list}`))
export const topDepots = (by: 'depot' | 'corp') => depots({}, by === 'depot' ? 'procDepotTop' : 'procCorpTop')
export const searchDepots = (by: 'depot' | 'corp', text: string) =>
  depots({ [`depotCorp.${by}`]: typed(text) }, 'procCorp')

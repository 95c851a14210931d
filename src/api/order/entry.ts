import type { AttachmentFile } from '@/common/attachments'
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bareList, GET, POST, type Reply, type Values } from '@/shell/request'
import { getTransSearchData, type GoodsLine, type InMain, type PickBillLine, type PickBillMain } from './goods'

// Goods go into a warehouse: those of a purchase contract, and those that a short transport has brought.

/** A purchase contract whose goods can be entered. `isCorvuOrder` above 0: it belongs to the linked platform. */
export type EntryContract = Received<{
  id: Id
  sup: string
  transActionTypeName: string
  billNo: string
  isCorvuOrder: Id
}>
export const changeOwner = (orderID: Id) =>
  GET<{ pager: { list: EntryContract[] }; inMains: InMain[]; isToCorvu: Id; corvuOrderID: Id }>(
    'wechat/warehouse/changeOwner',
    { orderID },
  )

/** A line of an application that has been filed. */
export type FiledInLine = GoodsLine &
  Received<{
    mainID: Id
    billType: Id
    /** 1: spot stock, 2: futures, whose figures are fixed by `futuresPermit` 0. */
    futuresFlag: Id
    futuresPermit: Id
    permit: Id
    isIn: Id
    /** The purchase contract, and its line. One that was matched by bundle code has only the second of these two. */
    allBillID: Id
    dtLinkID: Id
    allLinkID: Id
    steAreaID: Id
    unitName: string
    /** 1: split. */
    isChaiFen: Id
    backReason: string
    /** What the warehouse has booked. */
    realQuantity: Figure
    realWeight: Figure
    surplusWeight: Figure
    depot: string
    /** 1: the customer has paid for it. */
    isGather: Id
  }>
export type FiledInMain = Received<{ permit: Id; billType: Id; backReason: string; billFlowFiles: AttachmentFile[] }>
export type StoreInfo = { 'inMain.id': Id; 'inMain.depotID'?: Id | null }
/** The application's files are stored under `mainID`. */
export const inMainDetail = (storeInfo: StoreInfo) =>
  getTransSearchData<{ inLines: FiledInLine[]; inLine: FiledInMain; mainID: Id }>(
    storeInfo,
    'wechat/warehouse/showLogLine',
  )
export const deleteInLine = binding(({ mainID, id }: FiledInLine) =>
  getTransSearchData({ 'inLine.mainID': mainID, 'inLine.id': id }, 'storage/deleteInLine'),
)

export type ContractLine = GoodsLine &
  Received<{
    /** The contract's id and number. */
    mainID: Id
    mainBillNo: string
    steQualityID: Id
    steAreaID: Id
    steSpecID: Id
    measure: Id
    unitName: string
    /** The part of the weight that the supplier isn't paid for. */
    surplusWeight: Figure
    unitPrice: Figure
  }>
/** A purchase contract whose goods are to be entered. */
export type Storage = Received<{
  mainID: Id
  purLines: ContractLine[]
  /** 1: it takes no further application. */
  isShowBtn: Id
  /** The most that may be entered, 130% of its weight, and what has been applied for. */
  billWeight: Figure
  inLineWeight: Figure
  /** Set while it is unpaid. */
  isMsg: Id | boolean
  /** Those that are taken. */
  bagCodes: string[]
  fileGuid: string
  /** Whether transport and warehouse are settled on one ticket: 0 or 1 once that is decided. */
  transStorage: Id
  tpContractMain: { endDeliDate: string }
}>
/** `rm` keeps answers on the way from being reused. */
export const storage = (contractID: Id) =>
  POST('wechat/warehouse/showLine', undefined, { 'tpContractMain.id': contractID, rm: Math.random() }) as Promise<
    Reply<Storage> & Pick<Storage, 'transStorage'>
  >
export const showLine = (entry: Values) =>
  POST(
    'wechat/warehouse/showLine',
    { ...entry, rm: Math.random() },
    undefined,
    'application/x-www-form-urlencoded;charset=UTF-8',
  )
export const showLogLine = (entry: Values) => POST('storage/showLogLine', entry)
export const addInLine = binding((purMainID: Id, lines: Values) => POST('storage/addInLine', lines, { purMainID }))
export const addInLineJM = binding((bill: { purMainID: Id; fileGuid: string }, lines: Values) =>
  POST<{ msg?: string }>('storage/addInLineJM', lines, bill),
)
/** Of all the merchant's orders: the short transports' bills of lading, and the applications made for them. */
export const dbInLine = () => GET<{ pickBillMains: PickBillMain[]; inMains: InMain[] }>('wechat/shortTrans/dbInLine')

/** The goods of a short transport's bill of lading, at the receiving depot. */
export type Arrival = Received<{
  /** 1: their entry has been applied for. */
  isCanTJ: Id
  /** 1: they have left the depot that they come from. */
  isOut: Id
  /** 1: the receiving depot matches them by bundle code. */
  isJM: Id
  purID: Id
  fileGuid: string
  pickBillMain: PickBillMain
  pickBillLines: PickBillLine[]
  /** What has been booked already. */
  inLines: GoodsLine[]
}>
export const showdbLine = (id: Id) =>
  POST<Arrival>('wechat/shortTrans/showdbLine', undefined, { 'pickBillMain.id': id })
export const saveArrival = binding(({ purID, fileGuid }: Arrival, form: Values) =>
  GET('storage/addInLineDB', { fileGuid, ids: '', purMainID: purID, ...form }),
)
export const saveMatchedArrival = binding(({ purID, fileGuid }: Arrival, form: Values) =>
  GET('storage/addInLineJM', { fileGuid, purMainID: purID, ...form }),
)

/** The bundles of this code that a depot has in its own books. */
export const searchBundles = (bagCode: string, depotID: Id) =>
  bareList<GoodsLine>(GET('storage/searchWareHouseInLine', { 'inLine.bagCode': bagCode, 'inLine.depotID': depotID }))

/*
 * Holds the carrier's side of the back-end: quotes, transport orders, settlement, invoices,
 * vehicles and routes. Calls that depend on the company go through `ofCarrier`, which adds the id
 * found in storage; the others post their body as it is given. Paged lists share `CarrierPage`,
 * and the bill types build on `CarrierBill`, so one row can serve several screens. Calls that
 * change something are mostly wrapped in `binding`, `lasting` or `filing`, while plain reads go
 * straight to POST. An invoice takes several calls in order, since its file key must be fetched
 * before it can be submitted.
 */
import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { EncodedFile } from '@/common/encodedFile'
import type { Received } from '@/common/received'
import { servers } from '@/servers'
import { binding, lasting } from '@/shell/action'
import { filing } from '@/shell/onceAtATime'
import { POST, type Values } from '@/shell/request'
import { storage } from '@/shell/storage'

/** The hand-off gives only a token, so the company is the one that the account has on the platform. */
function carrierCorpID() {
  // Read anew at each call, so a change of account takes effect with the next request. The stored
  // user may be absent.
  const id = storage.get('procUserInfo')?.corpID
  // A stored '57' becomes 57. A missing or empty id gives undefined, where Number would turn null
  // or '' into 0.
  return id ? Number(id) : undefined
}
/**
 * The company id is spread in last, so it replaces a value of the same key in the body. `{ id: 5
 * }` with company 57 is sent as `{ id: 5, transCorpID: 57 }`. Some paths expect the id as
 * `corpID`, hence the third parameter.
 */
const ofCarrier = <T>(path: string, body?: Values, key: 'transCorpID' | 'corpID' = 'transCorpID') =>
  POST<T>(path, { ...body, [key]: carrierCorpID() })

/**
 * Rows come under `transBillMains` whatever they are, invoices included.
 */
export interface CarrierPage<Row> {
  transBillMains: Row[]
  pageCount: Figure
}

/** What every list tells of a transport bill. */
export type CarrierBill = Received<{ id: Id; orderID: Id; allBillNo: string; startAddr: string; endPlace: string }>
export type CarrierGoodsLine = Received<{ steName: string; quantity: Figure; weight: Figure }>
/** A bill with its goods and its terms; prices are in yuan for each ton. */
export type CarrierFreight = CarrierBill &
  Received<{
    startDate: string
    endDate: string
    stename: string
    quantity: Figure
    weight: Figure
    transTypeName: string
    transPrice: Figure
    transMoneySum: Figure
    /**
     * The goods one by one; `stename`, `quantity` and `weight` above belong to the bill itself.
     * Mind the spelling: `stename` on the bill, `steName` on a line.
     */
    transBillLines: CarrierGoodsLine[]
  }>

// Quotes. `permit` 0: still to quote, 1: quoted
export type CarrierQuoteRequest = CarrierFreight & Received<{ quoteType: Id }>
export const getOffer = (list: { pageNo: number; permit: number }) =>
  ofCarrier<CarrierPage<CarrierQuoteRequest>>('trans/quote', list)
/**
 * Goes by the request's id without adding the company. The answer is a list, even though one id is
 * asked for.
 */
export const getOfferDetail = (request: { id: Id; permit: number }) =>
  POST<CarrierQuoteRequest[]>('trans/quoteLine', request)
/**
 * The company isn't added here, so the quote must already hold every field that the back-end
 * needs.
 */
export const saveOffer = binding((quote: Values) => POST('trans/saveQuote', quote))

// Transport orders
export type CarrierTransportOrder = CarrierFreight &
  Received<{
    /** It waits for 1: vehicles, 2: the pick-up, 3: documents; 4: signed. */
    orderTransType: Id
    bizDate: string
    steSpec: string
    pickBillMains: { id: Id; billNo: string }[]
    transCars: { cartNo: string; driverName: string; mobile: string }[]
  }>
export const getOrder = (list: { orderTransType: number; pageNo: number }) =>
  ofCarrier<CarrierPage<CarrierTransportOrder>>('trans/orderList', list)
/**
 * Also answers with a list for a single id, so the caller has to take the order out of it and
 * allow for an empty one.
 */
export const getOrderDetail = (id: Id) => ofCarrier<CarrierTransportOrder[]>('trans/queryLine', { id, permit: 1 })
/**
 * The last function gives `filing` the bill's id alone. Two dispatches of one bill therefore have
 * the same key, even with different vehicles.
 */
export const saveCarList = filing(
  '派车',
  (dispatch: { id: Id; transCarIDs: string }) => ofCarrier('trans/saveCarList', dispatch),
  ({ id }) => id,
)
export const saveTake = binding((id: Id) => ofCarrier('trans/savePickType', { id }))

/**
 * The files leave out their own `applyID` because a single one, beside the list, holds for the
 * whole upload.
 */
export interface CarrierImageUpload {
  imgList: Omit<EncodedFile, 'applyID'>[]
  applyID: Id
  tableName: string
}
/** Answers 201. */
export const upLoadImg = lasting((upload: CarrierImageUpload) =>
  POST(`${servers.imageUploadBase}upload/uploadImage`, upload),
)

// Settlement. An `id` of several bills has commas between them.
export type CarrierFeeSums = Received<Record<`moneySum${1 | 2 | 3 | 4 | 5 | 6 | 7}`, Figure>>
export const settleMoney = () => ofCarrier<CarrierFeeSums>('trans/feeList')
export type CarrierReconciliationBill = CarrierBill &
  Received<{ billNo: string; transPrice: Figure; weight: Figure; bizDate: string }>
export const unSettleData = (list: { isMachining: 0 | 1; pageNo: number }) =>
  ofCarrier<CarrierPage<CarrierReconciliationBill>>('trans/clearApplyMng', list)
/**
 * The key is the whole text of ids: '12,15' is one key, and differs from both '12' and '15,12'.
 */
export const tradeSettle = filing(
  '对账',
  (id: string) => ofCarrier('trans/insertClearApplyMng', { id }),
  (id) => id,
)
/**
 * To be asked before `machineSettle`, whose invoice has to carry a `fileGUID`.
 */
export const getFileGUID = (id: string) => POST<{ fileGUID: string }>('trans/uPVoiceFileJG', { id })
/** With code 200, `msg` holds the verdict. */
export const machineSettle = filing(
  '发票',
  (invoice: Record<'fileGUID' | 'id' | 'invoiceNo' | 'procRate' | 'procRateDate' | 'procRateName', string>) =>
    POST('trans/insertClearApplyMngJGNew', invoice),
  ({ id }) => id,
)
export type CarrierBillToInvoice = CarrierBill & Received<{ applyMoney: Figure }>
/** `msg` holds the key under which the invoice's pictures are to be filed. */
export const unVoice = () => ofCarrier<CarrierBillToInvoice[]>('trans/voiceList')
/**
 * `fileApplyID` has to be the key under which the pictures were stored, or the invoice and its
 * pictures don't belong together. This path takes the company as `corpID`.
 */
export const upVoice = filing(
  '发票',
  (invoice: Record<'id' | 'fileApplyID' | 'invoiceNo' | 'applyMoney' | 'voiceDate', string>) =>
    ofCarrier('trans/insertVoice', invoice, 'corpID'),
  ({ id }) => id,
)
export const settled = (pageNo: number) =>
  ofCarrier<CarrierPage<CarrierReconciliationBill>>('trans/clearApplyMnged', { pageNo })
export type CarrierInvoice = Received<{
  billNo: string
  voiceMain: { voiceNo: string; corpbizDate: string; voiceSum: Figure }
  billFlowFiles: { fileName: string; fileUrl: string }[]
  /** 1: paid. */
  realMoney: Id
  /**
   * The bills that the invoice covers, each with its own sum; `voiceSum` is the figure of the
   * invoice itself.
   */
  checkFeeLineList: { orderID: Id; allBillNo: string; moneySum: Figure }[]
}>
export const invoiced = (pageNo: number) => ofCarrier<CarrierPage<CarrierInvoice>>('trans/voiceListTd', { pageNo })

// The company, its vehicles and its routes
export const myInfo = () =>
  ofCarrier<Record<'cust' | 'reg_Addr' | 'contact' | 'contactTel' | 'bankofposit' | 'accountNo', string>>(
    'trans/myAccount',
  )
export type CarrierVehicle = Received<{ id: Id; carNum: string; driverName: string; mobile: string }>
export const myCar = () => ofCarrier<CarrierVehicle[]>('trans/myCar')
export const addCar = binding((vehicle: Record<'carNum' | 'driverName' | 'mobile' | 'driverCardNo', string>) =>
  ofCarrier('trans/addCar', vehicle, 'corpID'),
)
export const deleteCar = binding((id: Id) => POST('trans/delCar', { id }))
/** `lineType` 1: one way, 2: both ways. */
export type CarrierRoute = Received<{ id: Id; startAdd: string; endAdd: string; lineType: Id }>
/**
 * The undefined stands in for the body, so that the key can be given; only `corpID` is sent.
 */
export const TransLine = () => ofCarrier<CarrierRoute[]>('trans/myTransLine', undefined, 'corpID')
export const addTransLine = binding((route: { startAdd: string; endAdd: string }) => POST('trans/addTransLine', route))
/** `status` 1 deletes the route. */
export const updateTransLine = binding((change: { id: Id } & ({ lineType: 1 | 2 } | { status: 1 })) =>
  POST('trans/updateTransLine', change),
)

interface FreightPrice {
  startAddr: string
  endPlace: string
  createDate: string
  transTypeName: string
  /** Yuan for each ton. */
  transPrice: number | string
}
export const transSearch = (route: { transTypeName: string; startAddr: string; endPlace: string }) =>
  POST<FreightPrice[]>('trans/transSearch', route)

// What the back-end offers besides
export const getCarList = (body: Values) => POST('trans/carList', body)
/**
 * As with its neighbours, `Values` leaves field names unchecked by the compiler, and no company id
 * is added.
 */
export const login = (body: Values) => POST('trans/login', body)
export const myVoice = (body: Values) => POST('trans/myVoice', body)
export const getCode = (body: Values) => POST('user/sendCheckCodeForResetPwd', body)
export const editPassword = binding((body: Values) => POST('user/editPassword', body))
export const userReg = binding((body: Values) => POST('user/frontRegist', body))
export const regGetCode = (body: Values) => POST('user/sendCheckCode', body)
export const realName = binding((body: Values) => POST('user/saveApplyTrans', body))
export const sceneReview = (body: Values) => POST('ste/loadOperatorsForSceneReview', body)
export const reviewInfo = (body: Values) => POST('user/loadApplyTransReviewInfo', body)
export const downloadContract = (body: Values) => POST('user/downloadContract', body)
export const queryFiles = (body: Values) => POST('ste/queryFiles', body)

import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, bareList, GET, POST, type Values } from '@/shell/request'
import type { CompanyContact, Margin } from '@/store/order'
import { typed } from '../data'
import { getTransSearchData, type StageOrder, type Stock, type TransBillMain } from './goods'

// A carrier takes goods to the customer, or to another depot.

/** The goods that can go, by the place where they lie. */
type StockGroups = { [start: string]: Stock[] }
/** What both kinds of transport are loaded with; each leaves out what only the other needs. */
export type TransportStage = Received<{
  /** What a new bill starts from. */
  transBillMain: TransBillMain
  transBillMains: TransBillMain[]
  qkywmlv: Margin
  availablePavexMoney: Figure
  isDJXK: Id

  stockMap: StockGroups
  order: StageOrder
  saleML: { saleConMoney: Figure }
  contractInfoList: { contype: string; signMoney: Figure; prepayMoney: Figure }[]
  /** Above 0: the merchant is reminded of the originals. */
  isKTD: Figure
  /** 0 or below: the customer owes too much, unless `sqsTakeBack` is 1. */
  isSaleBack: Figure
  applyRealName: { sqsTakeBack: Id }

  mapStocks: StockGroups
  /** The area in which the goods lie. */
  depotZone: string
}>
export const transInfo = (orderID: Id) => GET<TransportStage>('wechat/trans/trans', { orderID })
export const shortTrans = (orderID: Id) => POST<TransportStage>('wechat/shortTrans/shortTrans', undefined, { orderID })

export type Carrier = Received<{
  cartName: string
  corpID: Id
  /** 1: it carries its own goods. */
  isZY: Id
  /** Its average prices for 整车, 配车 and 包车; 0 for none. */
  onep: Figure
  twop: Figure
  thrp: Figure
  transporterBanned: Id
}>
export type CarrierFilter = { 'cartcorpreg.kdxh'?: 1; startAdd?: string; endAdd?: string }
export const topCarriers = (filter: CarrierFilter) =>
  bareList<Carrier>(getTransSearchData(filter, 'depot/transCorpTop'))
export const searchCarriers = (text: string, filter: CarrierFilter) =>
  bareList<Carrier>(getTransSearchData({ 'cartcorpreg.corp': typed(text), ...filter }, 'depot/transCorp'))
export const searchCustTrans = (corpID: Carrier['corpID']) =>
  bareList<CompanyContact>(getTransSearchData({ 'custMap.corpID': corpID }, 'data/searchCustTrans'))
export const searchAllAddrByCorp = (customer: string) =>
  bare<{ expressList: { recAddr: string }[] }>(
    getTransSearchData({ 'express.recCorp': customer }, 'trans/searchAllAddrByCorp'),
  )

// Both give the back-end's verdict, 1 when the bill is filed, and undefined when no answer came.
export const saveTrans = binding((form: Values) => bare<unknown>(getTransSearchData(form, 'trans/saveTrans')))
export const saveShort = binding(async (form: Values) => {
  const timestamp = Math.floor(Math.random() * 1e13)
  const reply = await bare<{ code: Id }>(getTransSearchData({ ...form, timestamp }, 'trans/saveShort'))
  return reply === undefined ? undefined : (reply.code ?? '')
})
export const cancelTransport = binding((bill: { vID: Id; billType: Id; orderID: Id }) =>
  bare<{ message: string }>(getTransSearchData(bill, 'cancel')),
)

/*
 * Searches a company's stock, totals it, and supplies the choices for the search's filter:
 * warehouses, products, origins and qualities. Everything here only reads, so nothing is wrapped
 * in `binding`. The list and its totals are separate requests that take the same kind of search.
 */
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'

/** A warehouse that holds goods of the company. */
export type Depot = Received<{
  depotID: Id
  depot: string
  province: string
  city: string
  area: string
  depotAddress: string
}>

/**
 * The seven fields of the record are text, the two weight limits included, so they must be
 * converted before they are compared as numbers.
 */
export type StockFilter = {
  depotID: Id
  /** The category. */
  oddmentsCode: Id
} & Record<'steName' | 'steArea' | 'steQuality' | 'bagCode' | 'steSpec' | 'startWeight' | 'endWeight', string>

export type StockBundle = Received<{
  bagCode: string
  steSpec: string
  quantity: Id
  weight: Id
  inDate: string
  isPickLock: Id
  isConsignee: Id
  isProcLock: Id
  /** Its offer on the market, with the price. */
  mainID: Id
  unitPrice: Id
}>
interface StockGroup {
  steName: string
  steArea: string
  steQuality: string
  tempStockLines: StockBundle[]
}

/**
 * Any filter may be left out, and so may the page. For totals that match the list, pass both
 * requests the same filters.
 */
type StockSearch = Partial<StockFilter> & { page?: object }
/**
 * `list` counts groups, not bundles: two groups with three `tempStockLines` each are six bundles.
 */
export const myStockList = (search: StockSearch) =>
  POST<{ list: StockGroup[]; totalPage: number }>('api/stock/myStockList', search)
/** The totals come as a list of one. */
export const myStockListOfSum = (search: StockSearch) =>
  POST<{ quantity: Id; weight: Id }[]>('api/stock/myStockListOfSum', search)
export const loadDepotByStock = () => POST<Depot[]>('api/wareHouseOut/loadDepotByStock')

/**
 * Typing "ab" asks for `{ memoCode: 'ab', page: { pageNum: 1, pageSize: 10 } }`, so suggestions
 * past the first ten are reached only by typing more.
 */
const firstTen = (memoCode: string) => ({ memoCode, page: { pageNum: 1, pageSize: 10 } })
/** Products to begin with, before anything is typed. */
export const querySteNameInfo = () => POST<{ id: Id; steName: string }[]>('api/stock/querySteNameInfo1')
/**
 * The suggestions lie under `list`, whereas `querySteNameInfo` answers with the bare array.
 */
export const querySteNameInfoTop = (memoCode: string) =>
  POST<{ list: { id: Id; steName: string }[] }>('api/stock/querySteNameInfoTop', firstTen(memoCode))
export const querySteAreaInfo = (memoCode: string) =>
  POST<{ list: { id: Id; areaName: string }[] }>('api/stock/querySteAreaInfo', firstTen(memoCode))
export const querySteQualityInfo = (memoCode: string) =>
  POST<{ list: { id: Id; qualityName: string }[] }>('api/stock/querySteQualityInfo', firstTen(memoCode))

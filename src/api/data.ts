import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, bareList, GET, POST, type Reply, type Values } from '@/shell/request'

/** The goods dictionary and its neighbours: lists that are searched while the user types. */
interface Lists {
  listSteName: { id: Id; steName: string }
  listSteSpec: { id: Id; specName: string }
  listSteAreaNew: { id: Id; areaName: string }
  listSteAreaTop: { id: Id; areaName: string }
  listSteArea: { id: Id; areaName: string }
  listSteQualityBySteName: { id: Id; qualityName: string }
  selectKsbSteSpec: { dataID: Id; dataName: string }
  listDepot: { id: Id; depotName: string }
  listDepotNewTop: { id: Id; depotName: string }
  listSupplier: SupplierFound
  selectCorp: CustomerFound
}
/** A customer company, as the search finds it. */
export type CustomerFound = Received<{
  id: Id
  custMapID: Id
  corpName: string
  contact: string
  mobile: string
  contactTel: string
  contactAddress: string
  bankofposit: string
  accountNo: string
  taxNo: string
  isCanQK: Id
  days: Id
  checkDays: Id
}>
/** A supplier with what speaks against it. The search calls its name `corp`, the list of the usual ones `corpName`. */
export type SupplierFound = Received<{
  id: Id
  corp: string
  corpName: string
  corpID: Id
  corpId: Id
  levelType: Id
  contactTel: string
  supplierBanned: Id
  /** 1: reviewed for a single deal, which is running; 2: that review is over. */
  onlyOne: Id
  isOverDate: Id
  /** The share of each purchase that has to go through the wallet. */
  pavexPercent: Id
}>
const getSearchData = <Name extends keyof Lists>(search: Values, list: Name) =>
  bareList<Lists[Name]>(GET(`data/${list}`, { ...search, t: Date.now() }))
/** How the dictionary wants a typed text: it decodes it once more than others do. */
export const typed = (text: string) => encodeURI(text)

export const findSteNames = (text: string) => getSearchData({ 'steName.memoCode': typed(text) }, 'listSteName')
export const findSteSpecs = (text: string) => getSearchData({ 'steSpec.specName': typed(text) }, 'listSteSpec')
export const findSteAreas = (text: string) =>
  getSearchData({ 'steArea.steSortID': '', 'steArea.memoCode': typed(text) }, 'listSteAreaNew')
export const topSteAreas = () => getSearchData({}, 'listSteAreaTop')
export const searchSteAreas = (text: string) => getSearchData({ 'steArea.memoCode': typed(text) }, 'listSteArea')
export const findDepots = (text: string) => getSearchData({ 'depot.memoCode': typed(text) }, 'listDepot')
export const usualDepots = (text: string) => getSearchData({ 'depot.memoCode': typed(text) }, 'listDepotNewTop')
export const usualQualities = () => getSearchData({ 'basicDataConfig.dataType': 2 }, 'selectKsbSteSpec')
export const findQualities = (text: string) =>
  getSearchData(
    { 'steNameQuality.steNameID': '', 'steNameQuality.qualityName': typed(text) },
    'listSteQualityBySteName',
  )
export const findCustomers = (text: string) => getSearchData({ 'corp.memoCode': text }, 'selectCorp')
export const findSuppliers = (text: string, selectUserID?: 1) =>
  getSearchData({ 'supplier.memoCode': text, 'supplier.selectUserID': selectUserID }, 'listSupplier')

export const listSteName = (text: string) =>
  POST<Lists['listSteName'][]>('data/listSteName', undefined, { 'steName.memoCode': text, t: Date.now() })
export const listDepot = (text: string) =>
  POST<Lists['listDepot'][]>('data/listDepot', undefined, { 'depot.memoCode': text })
/** The ones used most; two apostrophes stand for no text. */
export const listDepotTop = () =>
  bareList<Lists['listDepotNewTop']>(POST('data/listDepotNewTop', undefined, { 'depot.memoCode': "''" }))
export const loadSteSortBySteName = (steNameID: Id) =>
  bare<{ steSortID?: Id; steSort?: string }>(
    POST('data/loadSteSortBySteName', undefined, { 'steName.id': steNameID, t: Date.now() }),
  )
const nameChecks = { steName: 'searchSteName', qualityName: 'searchQuality', areaName: 'searchAreaName' }
/** The names that resemble a text, for a look before one is added. */
export const getDepotData = (text: string, kind: keyof typeof nameChecks) =>
  POST<{ steName?: string; qualityName?: string; areaName?: string }[]>(`depot/${nameChecks[kind]}.html`, undefined, {
    searchCode: text,
  })
export const saveSteNameInfo = binding((names: Values) => POST('depot/saveSteNameInfo.html', names))

// Customers and where their goods go
export type Address = Received<{
  id: Id
  custMapID: Id
  contactUser: string
  telNum: string
  faxNo: string
  provinceName: string
  cityName: string
  areaName: string
  provinceID: Id
  cityID: Id
  areasID: Id
  corpAddress: string
  isDefault: Id
}>
export const getAddressList = (custMapID: Id) =>
  bare<{ custMapAddressList?: Address[]; creditTerm?: string }>(POST('address/addressList', undefined, { custMapID }))
/** Adds an address, or changes one: fields that are missing stay as they are. */
export const saveAddress = binding((address: Partial<Address>) =>
  GET('address/saveAddress', formFields('custMapAddress', address)),
)
export const deleteAddress = binding((id: Id) =>
  bare<{ message?: Id; custMapID?: Id }>(POST('address/toDeleteAddress', undefined, { id })),
)
export const checkMobileIsAgentedByCustMapID = (agent: { custMapID: Id; agentMobile: string }) =>
  bare<{ count?: Id; realName?: { corp?: string; agentUserName?: string } }>(
    POST('customer/checkMobileIsAgentedByCustMapID', {
      'applyRealName.custMapID': agent.custMapID,
      'applyRealName.agentMobile': agent.agentMobile,
    }),
  )
export const searchQk = (business: { custMapID: Id; applyType: Id }) =>
  GET<{ isAuthZfb?: Id }>('customized/searchQk', business)
export const testIsBeforeReview = (corpName: string) => GET<{ msg?: Id }>('customer/testIsBeforeReview', { corpName })

// Orders and the merchant's own stock
/** Ids of a list, with the commas between them as they are. */
const ids = (list: Id[]) => list.map((id) => encodeURIComponent(id)).join(',')

export const saveOrder = binding((order: Values, stockIDs: Id[]) =>
  POST<Id>(`customized/saveOrderNew?stockIds=${ids(stockIDs)}`, order),
)
/** Goods that lie in the merchant's own stock. */
interface StockItem {
  id: Id
  steName: string
  steQuality: string
  steArea: string
  steSpec: string
  unitPrice: Figure
  weight: Figure
  quantity: Figure
  measureName: string
  /** The order that brought them in. */
  formerOrderID: Id
  checkTypeName: string
  inDate: string
  depot: string
}
export const getKcStockData = (search: Values) => POST<{ pager: Paged<StockItem> }>('wechat/order/kcStock', search)

/** The same goods as a line of an order. */
export type StockLine = Received<{
  stockID: Id
  steSortID: Id
  steSort: string
  steNameID: Id
  steName: string
  steSpecID: Id
  steSpec: string
  steQuality: string
  steAreaID: Id
  steArea: string
  measure: Id
  measureName: string
  unit: Id
  unitName: string
  weight: Figure
  quantity: Figure
  preOrderID: Id
  preOrderLineID: Id
  orderNumber: Id
}>
/** An order can take only what it can name. */
export type ChosenStock = StockLine & { stockID: Id }
export const selectStockList = (stockIDs: Id[]) =>
  POST(`resource/selectStockList.html?idstr=${ids(stockIDs)}`) as Promise<Reply & Received<{ stocklist: StockLine[] }>>

// Checks of a supplier before a purchase
export const testIsNeedReview = (purchase: { corpID: Id; sum: Id }) =>
  bare<{ msg: Id }>(POST('pur/testIsNeedReview', undefined, purchase))
export const testIsHavaSuSong = (corpID: Id) => bare<{ msg: Id }>(POST('pur/testIsHavaSuSong', undefined, { corpID }))
export const testIsAuthZfb = (corpID: Id) => bare<{ msg: Id }>(POST('pur/testIsAuthZfb', undefined, { corpID }))

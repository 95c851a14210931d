// Goods that come into the plant's warehouse, with a booking or without.
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST, type Values } from '@/shell/request'
import type { PersonChoose } from './persons'

const path = (name: string) => `wechat/wareHouseInPut/${name}`

/** What a confirmation sends back of its bill, as it came. */
export const billFields = [
  'id',
  'billNo',
  'inType',
  'prOrderID',
  'prOrderBillNO',
  'owner',
  'ownerID',
  'depot',
  'depotID',
  'tagType',
  'tagTypeName',
  'isConfirm',
  'createBillType',
  'balanceCorpID',
  'balanceCorp',
  'createUserID',
  'createUser',
  'compID',
  'comp',
  'sumWeight',
  'permitPut',
] as const
export type InputBill = Received<Record<(typeof billFields)[number], string | number>>

export type InputLine = Received<{
  id: Id
  mainID: Id
  steName: string
  steSpec: string
  steQuality: string
  steArea: string
  measure: Id
  measureName: string
  quantity: number | string
  unit: Id
  unitName: string
  weight: number | string
  crossWeight: number | string
  bagCode: string
  locationCode: string
  /** The heat number. */
  productCode: string
  resourceCode: string
  /** The plate of the vehicle that brought the goods. */
  trainCarName: string
  remark: string
  materialstate: Id
  billFlowFileList: { id: Id; fileUrl: string }[]
}>

export const wareHouseinMainConfirmWx = (id: Id) =>
  POST<{ wareHouseinMain: InputBill; wareHouseinLines: InputLine[]; personChoose: PersonChoose }>(
    path('wareHouseinMainConfirmWx'),
    { 'wareHouseinMain.id': id },
  )
/** 201: confirmed. */
export const saveWareHouseinMain = binding((body: Values) => POST(path('saveWareHouseinMain'), body))
/** "false": the code is in use. */
export const checkBadCode = (bagCode: string) => POST<string>(path('checkBadCode'), undefined, { bagCode })
/** 400, with the code: the goods are under a quality dispute. */
export const checkBadCodeOfProcAfterProcess = (bagCode: string) =>
  POST<string>(path('checkBadCodeOfProcAfterProcess'), undefined, { bagCode })

export type Depot = Received<{ depot: string; depotID: Id }>
export type OwnerCorp = Received<{
  id: Id
  corpName: string
  contact: string
  mobileTel: string
  contactTel: string
  isRealName: Id
  signedID: Id
  custMapID: Id
}>

/** Begins a new bill, and gives the id of its first line. */
export const addStock = () =>
  POST<{ inLineID: Id; personChoose: PersonChoose; wareHouseinMain: InputBill }>(path('addStock'))
/** The id of one more line. */
export const createNewID = () => POST<{ mainID: Id }>(path('createNewID'))
export const searchAllDepotByCorp = () => POST<Depot[]>(path('searchAllDepotByCorp'))
export const searchCorpForInPut = (searchCode: string, depotID: Id) =>
  POST<OwnerCorp[]>(path('searchCorpForInPut'), undefined, { searchCode, depotID })
export const saveInputInfo = binding((body: Values) => POST(path('saveInputInfo'), body))

/** The two apostrophes are what the back-end takes for no text. */
export const querySteSpec = () =>
  POST<{ steSpec: string; steSpecID: Id }[]>(path('querySteSpec'), undefined, { searchCode: "''" })
export const listSteSpec = (gg: string) =>
  POST<{ specName: string; id: Id }[]>(path('listSteSpec'), gg, { gg, rm: Math.random() })
export const querySteNameInfo1 = () => POST<{ steName: string; id: Id }[]>(path('querySteNameInfo1'))
export const querySteNameInfoTop = (searchCode: string) =>
  POST<{ steName: string; id: Id }[]>(path('querySteNameInfoTop'), undefined, { searchCode })
export const querySteAreaInfo = (searchCode: string) =>
  POST<{ areaName: string; id: Id }[]>(path('querySteAreaInfo'), undefined, { searchCode })
export const querySteQualityInfo = (searchCode: string, steNameID: Id) =>
  POST<{ qualityName: string; qualityID: Id }[]>(path('querySteQualityInfo'), undefined, { searchCode, steNameID })

// No screen calls these two.
export const updateTransCarNoScanForOutMainCarByID = binding((body: Values) =>
  POST('wechat/index/updateTransCarNoScanForOutMainCarByID', body),
)
export const searchPowerByMobile = (body: Values) => POST('wechat/index/searchPowerByMobile', body)

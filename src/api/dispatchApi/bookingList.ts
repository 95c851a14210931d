import type { Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { POST } from '@/shell/request'
import type { RecordWindow } from './recordWindow'

/** Goods that are announced and wait for the clerk's confirmation. */
export type ListedBooking = Received<{
  id: Id
  owner: string
  billNo: string
  depot: string
  steNameOne: string
  totalQuantity: Figure
  unitName: string
  totalWeight: Figure
  /** The machine that the goods are planned for. */
  machine: string
}>

export const initStockPreConfirmList = (window: RecordWindow, owner: string) =>
  POST<{ wareHouseinMains: ListedBooking[]; inCount: Figure }>('wechat/wareHouseInPut/initStockPreConfirmList', {
    ...window,
    'wareHouseinMain.owner': owner,
  })

export const searchWareHouseInListForOwnernoPage = () =>
  POST<{ wareHouseinMains: { owner: string }[] }>('wechat/wareHouseInPut/searchWareHouseInListForOwnernoPage')
/** Without a text: all owners. */
export const searchWareHouseInPutForOwner = (text?: string) =>
  POST<{ owner: string }[]>('wechat/wareHouseInPut/searchWareHouseInPutForOwner', {
    'wareHouseinMain.owner': text,
    'wareHouseinMain.inType': text === undefined ? 0 : 1,
  })

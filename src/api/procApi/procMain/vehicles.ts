/*
 * Reads, saves and removes the vehicles of a pick-up bill, along with their photos.
 */
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'

export type StoredCar = Received<{
  id: Id
  transCarNo: string
  pickCardNo: string
  pickUser: string
  pickMobile: string
  /** Its photos. */
  data: { id: Id; tabletdID: Id; fileUrl: string }[]
}>

/**
 * Answers with a list under `wareHouseOutMainCars`, the same key that the bill's details use.
 */
export const editWareHouseOutMainCarForWareHouseOutMain = (body: { id: Id }) =>
  POST<{ wareHouseOutMainCars: StoredCar[] }>('api/wareHouseOut/editWareHouseOutMainCarForWareHouseOutMain', body)
/** `idStr` is the vehicle, `id` its bill. */
export const delectWareHouseOutMainCarForOut = binding((body: { idStr: Id; id: Id }) =>
  POST<string>('api/wareHouseOut/delectWareHouseOutMainCarForOut', body),
)
/**
 * Takes several vehicles in one request. They are typed as plain `object`, so the compiler won't
 * notice a missing or misspelt field.
 */
export const saveCarForWareHouseOutMainCarForOut = binding((body: { id: Id; wareHouseOutMainCars: object[] }) =>
  POST<string>('api/wareHouseOut/saveCarForWareHouseOutMainCarForOut', body),
)

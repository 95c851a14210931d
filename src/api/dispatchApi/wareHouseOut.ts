import { POST } from '@/shell/request'

/** Finds the car that waits to leave by the photo of its plate. */
export const queryWareHouseOutCarByTransCarNo = (photo: {
  id: number | string
  transCarNo: string
  pickMobile: string
  /** 0: from the entry screen. */
  resourceType: number
}) => POST<{ parkFlag: number; outMainCarID?: number | string }>('wechat/index/queryWareHouseOutCarByTransCarNo', photo)
/** Files the stored picture of the cargo for a car that leaves. */
export const uploadCargoAndTransCarNo = (cargo: {
  allBillID: number | string
  id: number | string
  pickMobile: string
}) => POST('wechat/index/uploadCargoAndTransCarNo', cargo)
export const delByID = (id: number | string) =>
  POST('weChat/billFlowFile/deleteBillFlowFile', { 'billFlowFile.id': id })

import type { EncodedFile } from '@/common/encodedFile'
import { binding, lasting } from '@/shell/action'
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
export const uploadCargoAndTransCarNo = binding(
  (cargo: { allBillID: number | string; id: number | string; pickMobile: string }) =>
    POST('wechat/index/uploadCargoAndTransCarNo', cargo),
)

interface PictureUpload {
  fileDateType: number
  imgList: [EncodedFile]
}
interface BillFlowFile {
  id: number | string
  fileUrl: string
}
/** What was read from an ID card, or the plate on a vehicle licence. Empty when nothing was. */
export type IdCardInfo = {
  [field in 'idCardNo' | 'userName' | 'gender' | 'nation' | 'address' | 'travelCartNo']?: string | null
}
export const upload = lasting((body: PictureUpload) => POST<BillFlowFile[]>('wechat/uploadFile/uploadFile', body))
/** Stores a picture, and reads it. */
export const getImageInfo = lasting((body: PictureUpload) =>
  POST<{ billFlowFile: BillFlowFile; idCardInfo: IdCardInfo }>('wechat/wareHouseOutPut/getImageInfo', body),
)
export const delByID = lasting((id: number | string) =>
  POST('weChat/billFlowFile/deleteBillFlowFile', { 'billFlowFile.id': id }),
)

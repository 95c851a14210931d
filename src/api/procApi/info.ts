import type { Id } from '@/common/codes'
import { POST } from '@/shell/request'
import type { SignedInCompany } from '@/store/account'

export const userInfo = () => POST<SignedInCompany>('index/userInfo')
export const myAccount = (page: { pageNum: number; pageSize: number }) =>
  POST<{ corpMoney: { leftMoney: Id } }>('api/account/myAccount', page)
export const deleteBillFlowFile = (file: { id: Id; applyID: Id }) => POST('api/wareHouseOut/deleteBillFlowFile', file)

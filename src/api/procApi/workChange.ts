/*
 * Supports a company's change of name: reads its present registration, looks up the new name in a
 * business register, files the application with its pictures, and lists the applications made. The
 * requests don't call each other, so the caller carries the ids and names from one to the next.
 */
import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding, lasting } from '@/shell/action'
import { POST } from '@/shell/request'

export type Registration = Received<{
  cust: string
  contact: string
  mobile: string
  taxNo: string
  reg_Addr: string
  isRealName: Id
  /** 0 while an earlier change awaits its review. */
  corpChangePermit: Id
  corpID: Id
}>
export type NameChange = Received<{
  permit: Id
  /** The new name. */
  corpName: string
  /** The name before. */
  custName: string
  taxNo: string
  createDate: string
  custmobile: string
  custContract: string
  remark: string
  billFlowFileList: { tabletdID: Id; fileUrl: string }[]
}>
/**
 * The company's id and tax number take their types from `Registration`, so a change there carries
 * over to the application.
 */
export interface NameChangeApplication {
  corpID: Registration['corpID']
  id: Id
  isAutoPermit: 0 | 1
  newCorpName: string
  newTaxNo: Registration['taxNo']
}
/**
 * The picture itself travels as text in `content`, so a request grows with every picture added.
 */
export interface EncodedPicture {
  content: string
  fileGUID: Id
  fileName: string
  nodeID: string
  tabletdID: string
  sceneType: string
  tableName: string
}

export const myCorpInfoSearch = () =>
  POST<{ custMap: Registration; applyNameChangeId: Id }>('api/toCorpInfoChange/myCorpInfoSearch')
/** The answer is read with `readRegister`. */
export const searchCorpForQCC = (newCorpName: string) =>
  POST<string>('api/toCorpInfoChange/searchCorpForQCC', undefined, { newCorpName })
export const searchApplyChangeList = () =>
  POST<{ applyNameChangeList: NameChange[] }>('api/toCorpInfoChange/searchApplyChangeList')
export const saveCorpInfoChange = binding((application: NameChangeApplication) =>
  POST<{ msg: Id }>('api/toCorpInfoChange/saveCorpInfoChange', application),
)
/**
 * All pictures go in one request, tied to their application by `applyID`, so that id must be known
 * first. This is the one call here wrapped in `lasting` instead of `binding`.
 */
export const uploadFile = lasting((pictures: { imgList: EncodedPicture[]; applyID: Id }) =>
  POST<string>('api/toCorpInfoChange/uploadFile', pictures),
)

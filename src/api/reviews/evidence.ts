import { servers } from '@/servers'
import { binding } from '@/shell/action'
import { GET, POST, type Values } from '@/shell/request'
import type { ReviewDetail } from './records'

export const saleLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/saleLocalDetail', review)
export const supLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/supLocalDetail', review)
export const transLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/transLocalDetail', review)
export const procLocalDetail = (review: Values) => POST<ReviewDetail>('wechat/review/procLocalDetail', review)

// A first upload and a re-review of each kind. Their `msg` says 资料已提交.
export const saveSaleLocal = binding((form: Values) => GET('customer/saveSaleLocal', form))
export const saveSaleZoralToBackstage = binding((form: Values) => GET('customer/saveSaleZoralToBackstage', form))
export const saveSupLocal = binding((form: Values) => POST('customer/saveSupLocal', form))
export const saveSupLocalZoralToBackstage = binding((form: Values) =>
  GET('customer/saveSupLocalZoralToBackstage', form),
)
export const saveTransLocal = binding((form: Values) => POST('customer/saveTransLocal', form))
export const saveTransLocalAgain = binding((form: Values) => GET('customer/saveTransLocalAgain', form))
export const saveProcLocal = binding((form: Values) => POST('customer/saveProcLocal', form))
export const saveProcLocalAgain = binding((form: Values) => POST('customer/saveProcLocalAgain', form))

// A second guarantor, handed in later. Code 1: saved.
export const updateApplySaleEnhanceByID = binding((form: Values) => GET('customer/updateApplySaleEnhanceByID', form))
export const updateSupplierEnhanceByID = binding((form: Values) => GET('customer/updateSupplierEnhanceByID', form))

export const uploadByAjax = (fields: Values) =>
  POST(`${servers.uploadServerTestBase}upload/uploadMultipartFileList`, fields)
export const toContractFile = (fields: Values) => GET('customer/toContractFile.html', fields)

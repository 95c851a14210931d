/*
 * Fetches what a review holds and hands in its evidence, for four kinds of record. The reads go
 * straight to the back-end and share one reply type, in which each kind has its own optional
 * record. The saves and updates go through `filingEvidence`, which makes a key of the record's
 * name and id. Uploads and contract files are sent without such a key.
 */
import { servers } from '@/servers'
import { filing } from '@/shell/onceAtATime'
import { GET, POST, type Reply, type Values } from '@/shell/request'
import type { ReviewDetail } from './records'

export const saleLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/saleLocalDetail', review)
export const supLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/supLocalDetail', review)
export const transLocalDetail = (review: Values) => GET<ReviewDetail>('wechat/review/transLocalDetail', review)
export const procLocalDetail = (review: Values) => POST<ReviewDetail>('wechat/review/procLocalDetail', review)

/** Of two submissions for the same review the second waits for the first one's answer. `record` holds the review's id. */
const filingEvidence = (record: string, send: (form: Values) => Promise<Reply>) =>
  filing('资料提交', send, (form) => `${record} ${form[`${record}.id`]}`)

// A first upload and a re-review of each kind. Their `msg` says 资料已提交.
export const saveSaleLocal = filingEvidence('applySale', (form) => GET('customer/saveSaleLocal', form))
/**
 * With `applySale.id` 12 the key is `applySale 12`, the same text that `saveSaleLocal` makes of
 * that form.
 */
export const saveSaleZoralToBackstage = filingEvidence('applySale', (form) =>
  GET('customer/saveSaleZoralToBackstage', form),
)
/**
 * The name has to match the prefix of the form's fields. Without a `supplier.id` in the form the
 * key ends in undefined, and unrelated reviews would share it.
 */
export const saveSupLocal = filingEvidence('supplier', (form) => POST('customer/saveSupLocal', form))
export const saveSupLocalZoralToBackstage = filingEvidence('supplier', (form) =>
  GET('customer/saveSupLocalZoralToBackstage', form),
)
export const saveTransLocal = filingEvidence('applyTrans', (form) => POST('customer/saveTransLocal', form))
/**
 * Sent by GET although the first upload is posted: the method goes with the endpoint, not with the
 * kind.
 */
export const saveTransLocalAgain = filingEvidence('applyTrans', (form) => GET('customer/saveTransLocalAgain', form))
export const saveProcLocal = filingEvidence('applyProc', (form) => POST('customer/saveProcLocal', form))
export const saveProcLocalAgain = filingEvidence('applyProc', (form) => POST('customer/saveProcLocalAgain', form))

// A second guarantor, handed in later. Code 1: saved.
export const updateApplySaleEnhanceByID = filingEvidence('applySale', (form) =>
  GET('customer/updateApplySaleEnhanceByID', form),
)
export const updateSupplierEnhanceByID = filingEvidence('supplier', (form) =>
  GET('customer/updateSupplierEnhanceByID', form),
)

/**
 * Nothing is put between base and path, so the base has to end in a slash.
 */
export const uploadByAjax = (fields: Values) =>
  POST(`${servers.uploadServerTestBase}upload/uploadMultipartFileList`, fields)
export const toContractFile = (fields: Values) => GET('customer/toContractFile.html', fields)

import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { bare, GET, POST, type Values } from '@/shell/request'
import type { AdmissionFlag } from './records'

/** The back-end passes the answers of the company-information service on as JSON texts. */
type CorpDataText = 'GetBasicDetailsByName' | 'SuspectedActualControl' | 'GetInfo' | 'baseinfo' | 'companyType'
export type CorpData = Received<Record<CorpDataText, string> & { condition: Id }>
export type TaxGrade = Received<{ taxGrade: string } & Record<AdmissionFlag, Id | boolean>>

export const searchCorpDataByQCC = (corpName: string) => bare<CorpData>(GET('depot/searchCorpDataByQCC', { corpName }))
export const searchTaxGradeForQCC = (corpName: string) =>
  bare<TaxGrade>(GET('customer/searchTaxGradeForQCC.html', { corpName }))

/** `status` 2: a company of that name is on the platform. */
export const checkCorpExists = (name: string) =>
  bare<{ status: Id }>(POST('depot/checkCorpExists.html', { 'custMap.cust': name }))
/** A company as the business register has it. `statusCd` 200: found, 201: not registered, 115: the register refused us. */
export type CorpLookup = Received<
  { statusCd: Id } & Record<'status' | 'taxNo' | 'bankName' | 'bankCard' | 'address' | 'fixedTel', string>
>
export const searchCorpInfoByName = (corpname: string) =>
  bare<CorpLookup>(GET('depot/searchCorpInfoByName.html', { corpname }))
/** Registers the company of a warehouse; answers 1, or below 0 why not. */
export const addCorp = binding((company: Values) => bare<Id>(GET('depot/addCorp', company)))

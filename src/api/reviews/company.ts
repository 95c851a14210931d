import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { bare, GET } from '@/shell/request'
import type { AdmissionFlag } from './records'

/** The back-end passes the answers of the company-information service on as JSON texts. */
type CorpDataText = 'GetBasicDetailsByName' | 'SuspectedActualControl' | 'GetInfo' | 'baseinfo' | 'companyType'
export type CorpData = Received<Record<CorpDataText, string> & { condition: Id }>
export type TaxGrade = Received<{ taxGrade: string } & Record<AdmissionFlag, Id | boolean>>

export const searchCorpDataByQCC = (corpName: string) => bare<CorpData>(GET('depot/searchCorpDataByQCC', { corpName }))
export const searchTaxGradeForQCC = (corpName: string) =>
  bare<TaxGrade>(GET('customer/searchTaxGradeForQCC.html', { corpName }))

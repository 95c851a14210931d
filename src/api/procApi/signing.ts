import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { POST } from '@/shell/request'

interface Terms {
  createdate: string
  enddate: string
  /** The day of the month by which fees are paid. */
  baltype: Id
  /** Whose fees: "上月" or "上上月". */
  baltypeMonth: string
}
export type Agreement = Received<Terms & { id: Id; billno: string }>
export type Applicant = Received<{
  owner: string
  jtaxID: string
  jaddress: string
  jcontact: string
  jtel: string
  jbank: string
  accountno: string
}>
export type Signer = Received<{
  cust: string
  taxNo: string
  detailAreas: string
  contact: string
  contactTel: string
  bankofposit: string
  accountNo: string
}>

/** `permit` is 1 for the agreements in force and 2 for those that have expired. */
export const sarchAllSignedInfo = (state: { permit: 1 | 2 }) =>
  POST<{ page: { list: Agreement[] } }>('api/procMain/searchAllSignedInfo', state)
export const createSigned = binding(
  (terms: { baltype: number; baltypeMonth: string; startdate: string; enddate: string }) =>
    POST('api/procMain/createSigned', terms),
)
export const createSignInfo = () => POST<Applicant>('api/procMain/createSignInfo')
export const updateEndDate = binding((agreement: { id: Id }) =>
  POST<{ msg: string }>('api/procMain/updateEndDate', agreement),
)
export const printSignInfo = (agreement: { id: Id }) =>
  POST<{ custMap: Signer; signed: Terms & { cachetPath: string } }>('api/procMain/printSignInfo', agreement)

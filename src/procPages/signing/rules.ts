/*
 * Supplies the terms an agreement can have and its two parties. An applicant's record and the
 * platform's settings are both brought into the shape of a `Party`, so that one display can serve
 * either side.
 */
import type { Agreement, Applicant, Signer } from '@/api/procApi/signing'
import { formatTime, formatTime1, getDate } from '@/common/dates'
import { orDash } from '@/common/texts'
import { settings } from '@/settings'

export const inForce = 1
export const expired = 2

/** Every month has these days. */
export const payDays = Array.from({ length: 28 }, (_, at) => at + 1)
/**
 * The words themselves go out as `baltypeMonth`.
 */
export const payMonths = ['上月', '上上月']

export const yearFromToday = () => ({ startdate: formatTime(0), enddate: formatTime1(0) })
/**
 * Compared as text, so `enddate` must be written as `getDate` writes it.
 */
export const endsToday = (agreement?: Agreement) => agreement?.enddate === getDate()
/**
 * For example, 28 and 上上月 give 每月28日前付清上上月费用.
 */
export const paymentTerm = ({ baltype, baltypeMonth }: Pick<Agreement, 'baltype' | 'baltypeMonth'>) =>
  `每月${orDash(baltype)}日前付清${orDash(baltypeMonth)}费用`

export type Party = Signer

export const applicantAsParty = (applicant: Applicant = {}): Party => ({
  cust: applicant.owner,
  taxNo: applicant.jtaxID,
  detailAreas: applicant.jaddress,
  contact: applicant.jcontact,
  contactTel: applicant.jtel,
  bankofposit: applicant.jbank,
  accountNo: applicant.accountno,
})

const { taxNo, custAddress, name, bank, account } = settings.platformInvoiceInfo
export const platformAsParty: Party = {
  cust: settings.platformCorpName,
  taxNo,
  detailAreas: custAddress,
  contact: name,
  contactTel: settings.serviceHotline,
  bankofposit: bank,
  accountNo: account,
}

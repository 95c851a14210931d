/*
 * Holds the rules for the two invoice forms: what has to be filled in, and how type, rate, date
 * and verdict translate between the pages and the back-end. The problem functions take the form
 * and the number of photos and pass their checks to firstRefusal, while the other functions shape
 * single values.
 */
import { asChoices } from '@/common/choices'
import { sameCode, type Id } from '@/common/codes'
import { firstRefusal } from '@/common/firstRefusal'

/**
 * Months count from 0, so this is 1 January 2000.
 */
export const earliestInvoiceDate = new Date(2000, 0, 1)

/** A freight invoice is always of this type and rate. */
export const freightInvoice = { type: '专用发票', rate: '9%' }

export interface InvoiceForm {
  invoiceNo: string
  /** As 2026-03-05. */
  date: string
}

/**
 * The order of the rows decides which gap is told first: here the number comes before the date, in
 * a processing invoice after it. Blanks alone do not count as a number.
 */
export const freightInvoiceProblem = ({ invoiceNo, date }: InvoiceForm, photos: number) =>
  firstRefusal([
    [!invoiceNo.trim(), '请填写发票编号', '发票编号'],
    [!date, '请选择开票日期', '开票日期'],
    [!photos, '请上传发票照片', 'photos'],
  ])

/** 2000-03-05 is sent as 2000/3/5. */
export const voiceDateOf = (date: string) => date.split('-').map(Number).join('/')

export const invoiceTypes = asChoices(['增票', '普票'])
/** Only a 增票 has a rate; the back-end knows each by a code. */
export const taxRates = [
  { value: '34011', text: '1%' },
  { value: '34006', text: '3%' },
  { value: '34010', text: '9%' },
  { value: '34004', text: '11%' },
  { value: '34009', text: '13%' },
]
const withoutRate = '34001'

export interface ProcessingInvoiceForm extends InvoiceForm {
  type: string
  rate: string
}
export const hasRate = ({ type }: ProcessingInvoiceForm) => type === '增票'
/**
 * The form may still hold a rate chosen before the type was changed, so the type decides: 普票 with
 * 34009 left over gives 34001.
 */
export const procRateOf = (form: ProcessingInvoiceForm) => (hasRate(form) ? form.rate : withoutRate)

export const processingInvoiceProblem = (form: ProcessingInvoiceForm, photos: number) =>
  firstRefusal([
    [!form.type, '请选择发票类型', '发票类型'],
    [hasRate(form) && !form.rate, '请选择税率', '税率'],
    [!form.date, '请选择日期', '日期选择'],
    [!form.invoiceNo.trim(), '请填写发票号', '发票号'],
    [!photos, '请上传发票照片', 'photos'],
  ])

/** What the back-end has made of a processing reconciliation. */
export function verdictText(verdict?: Id | null) {
  // The verdict may come as text or number, '0' or 0. Null and unknown codes fall through to the
  // general failure.
  if (sameCode(verdict, 0)) return '对账成功!'
  if (sameCode(verdict, -1)) return '提交申请失败,提交明细内含加工明细,加工商未配置对账权限,请联系Tevrin客服!'
  if (sameCode(verdict, 2)) return '您之前的付款申请正在处理中，请待前笔付款完成后，再次申请!'
  return '提交申请失败,请联系Tevrin客服!'
}

import { returnedFields, type InvoiceMain, type PurchaseLine } from '@/api/admin'
import { quotient, read, round, sum } from '@/common/decimal'
import { formMap } from '@/common/formMap'
import type { MerchantUser } from '@/store/account'

/** A purchase line as the merchant is choosing what an invoice covers. */
export interface Line extends PurchaseLine {
  checked?: boolean
  /** The merchant has typed the amount. */
  edited?: boolean
}

export const isInvoiced = ({ noVoiceMoney }: Line) => read(noVoiceMoney)?.eq(0) ?? false

/** An invoice covers all that is outstanding, unless another amount was typed. */
export function tick(line: Line) {
  line.checked = !line.checked
  if (line.checked && !line.edited) line.curVoiceMoney = line.noVoiceMoney
}

/** Once an amount was typed, lines that no goods have come in for no longer count. */
export function sumsOf(lines: Line[]) {
  const edited = lines.some((line) => line.edited)
  const counted = lines.filter(({ checked, inLineID }) => checked && (inLineID || !edited))
  return {
    voiceMoneySum: round(sum(counted.map(({ curVoiceMoney }) => curVoiceMoney)), 2),
    voiceWeightSum: round(sum(counted.map(({ curVoiceMoney, balprice }) => quotient(curVoiceMoney, balprice))), 3),
  }
}

/** What the first step hands to the second. */
export interface Selection {
  voiceMoneySum: number
  voiceWeightSum: number
  purContractMain: InvoiceMain
  /** Every line of the list, chosen or not. */
  list: Line[]
}
interface InvoiceForm {
  voiceNo: string
  corpbizDate: string
  taxRate: string
  remark: string
}

/** The first thing that is missing. Numbers have eight digits; several are joined by commas, or by a hyphen as a range. */
export function invoiceProblem({ voiceNo, corpbizDate }: InvoiceForm, photos: number) {
  if (!photos) return '请上传发票！'
  if (!voiceNo) return '请填写发票编号！'
  if (!/^\d{8}([,-]\d{8})*$/.test(voiceNo)) return '请填写正确格式的发票编号！'
  if (!corpbizDate) return '请选择开票日期！'
}

const each = (values: unknown[]) => values.map((value) => `${value},`).join('')

/** The form as the administration takes it: chosen lines are named by their place in the list. */
export function registrationOf(
  { list, purContractMain, voiceMoneySum }: Selection,
  form: InvoiceForm,
  { userID, userName }: MerchantUser,
) {
  const chosen = list.filter(({ checked }) => checked)
  const lines = list.map((line) => ({
    allBillID: line.id,
    inLineID: line.inLineID,
    mainID: line.mainID,
    ...Object.fromEntries(returnedFields.map((field) => [field, line[field] ?? ''])),
  }))
  return {
    'user.userID': userID,
    'user.userName': userName,
    lineIds: each(chosen.map((line) => list.indexOf(line))),
    mainIDs: each(chosen.flatMap(({ mainID }) => mainID || [])),
    checkboxvoice: chosen.at(-1)?.inLineID,
    'voiceMain.voiceNo': form.voiceNo,
    'voiceMain.applyID': purContractMain.applyID,
    'voiceMain.voiceSum': voiceMoneySum,
    'voiceMain.corpbizDate': form.corpbizDate,
    taxRate: form.taxRate,
    'voiceMain.remark': form.remark,
    ...formMap('lineList', lines),
  }
}

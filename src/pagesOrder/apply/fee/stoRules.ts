/*
 * Holds the rules for paying a warehouse: reading the choices that the record carries as JSON
 * text, keeping the chosen terms in step with them, refusing incomplete applications and building
 * the request. Weights and price follow the chosen warehouse through `withDepot`, and
 * `renewedTerms` repeats that after a new load. IDs may be numbers in one place and text in
 * another, so they are compared with `sameCode` or as text.
 */
import type { PayeeRow, StoFee } from '@/api/pay/fees'
import { sameCode, type Id } from '@/common/codes'
import { exceeds, read, type Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { plainFigures } from '@/common/plainFigures'
import { orDash } from '@/common/texts'
import {
  accountRefusal,
  amountRefusal,
  incomplete,
  inputFields,
  typeRefusal,
  withEmpty,
  type FeeInput,
  type Refusal,
} from './rules'

/** What a warehouse fee has besides the input of any fee. */
export interface Terms {
  isMoneyType?: Id
  depotID?: Id
  payee?: PayeeRow
  weight?: Figure
  realWeight?: Figure
  feePrice?: Figure
}
/**
 * A null warehouse becomes undefined, which is what `renewedTerms` tests for to see that none is
 * chosen.
 */
export const newTerms = ({ depotID, inMain }: StoFee): Terms => ({
  depotID: depotID ?? undefined,
  weight: inMain?.weight,
  realWeight: inMain?.realWeight,
  feePrice: inMain?.feePrice,
})

function parsed(text?: string | null): unknown {
  try {
    // A missing text is parsed as an empty one, which throws and ends as undefined, just like
    // malformed JSON.
    return JSON.parse(text ?? '')
  } catch {
    return undefined
  }
}
export function depotsOf({ inLineDepot }: StoFee) {
  const names = parsed(inLineDepot)
  // `{"1":"A"}` gives one choice with value '1': the ID is text from here on. JSON that isn't an
  // object gives no choices.
  return Object.entries(names instanceof Object ? names : {}).map(([value, name]) => ({ value, text: orDash(name) }))
}
export function payeesOf({ depotCorp }: StoFee): PayeeRow[] {
  const rows = parsed(depotCorp)
  return Array.isArray(rows) ? rows.filter(Boolean) : []
}

export function withDepot(terms: Terms, depotID: Id, payees: PayeeRow[]): Terms {
  // If several payees share the warehouse, the last row supplies the figures.
  const row = payees.findLast((payee) => sameCode(payee.depotID, depotID))
  // Without a row the weights drop to 0, so those of the warehouse chosen before don't remain.
  if (!row) return { ...terms, depotID, weight: 0, realWeight: 0 }
  const feePrice = read(row.feePrice) ? row.feePrice : terms.feePrice
  return { ...terms, depotID, weight: row.weight, realWeight: row.realWeight, feePrice }
}

/**
 * Joining makes 41 and '41' equal, and null equal to undefined: both pairs below would read '41,1'
 * for company 41 in warehouse 1.
 */
export const isSamePayee = (one: PayeeRow, other?: PayeeRow) =>
  String([one.corpID, one.depotID]) === String([other?.corpID, other?.depotID])

/** The figures as a new load has them; what was chosen stays as long as it is offered. */
export function renewedTerms({ isMoneyType, depotID, payee }: Terms, fee: StoFee): Terms {
  const payees = payeesOf(fee)
  // A payee that is no longer offered becomes undefined, and `refusalOf` then asks for one.
  const fresh = { ...newTerms(fee), isMoneyType, payee: payees.find((one) => isSamePayee(one, payee)) }
  // The record's own figures hold for the record's own warehouse; for another one they are
  // replaced from its payee row.
  return depotID === undefined || sameCode(fee.depotID, depotID) ? fresh : withDepot(fresh, depotID, payees)
}

/** A warehouse that has payees is paid through one of them. */
function mayBePaid(corpID: Id, { depotID = '' }: Terms, payees: PayeeRow[]) {
  const ofDepot = payees.filter((row) => sameCode(row.depotID, depotID))
  // A warehouse without payee rows accepts any company.
  return !ofDepot.length || ofDepot.some((row) => sameCode(row.corpID, corpID))
}

/** The number that a text begins with, cut after two decimals. */
export const leadingAmount = (text: string) =>
  /^\d+(\.\d{0,2})?/.exec(plainFigures(text).replace(/^\./, '0.'))?.[0] ?? ''

/**
 * The warehouse's approval comes first, since nothing entered on the form can settle it. Unlike
 * for processing, the account is checked before the amount.
 */
export function refusalOf(fee: StoFee, input: FeeInput, terms: Terms): Refusal | undefined {
  if (exceeds(fee.depotCountForPermit1, 0))
    return { text: '该仓库信息为新增仓库，尚在等待审核确认，请耐心等待。', inDialog: true }
  if (exceeds(fee.depotCountForPermit0, 0))
    return { text: '抱歉，该仓库信息为新增仓库，尚未通过审核，请重新选择仓库。', inDialog: true }
  if (!terms.payee?.corpID) return incomplete('收款单位')
  if (!mayBePaid(terms.payee.corpID, terms, payeesOf(fee)))
    return { text: '收款单位与入库仓库不符，请重新选择收款单位！', label: '收款单位', inDialog: true }
  // Worked out ahead, but reported only after the account and the amount have passed.
  const noMethod = terms.isMoneyType === undefined ? { text: '请选择付款方式!', label: '付款方式' } : undefined
  return accountRefusal(input) ?? amountRefusal(input) ?? noMethod ?? typeRefusal(input)
}

export function applicationFields(fee: StoFee, input: FeeInput, terms: Terms) {
  const contract = fee.tpContractMain
  const application = {
    id: fee.applyID,
    allBillID: contract?.id,
    allBillNo: contract?.billNo,
    orderID: contract?.orderID,
    orderBillNo: contract?.orderBillNo,
    frontMoney: contract?.frontMoney,
    corpID: terms.payee?.corpID,
    corp: terms.payee?.corp,
    depotID: terms.depotID,
    subSortType: '44',
    subSortTypeName: '仓库费用付款申请',
    prePayMoney: fee.prepayMoney,
    conWeight: terms.weight,
    signWeight: terms.realWeight,
    conPrice: terms.feePrice,
    isMoneyType: terms.isMoneyType,
    ...inputFields(input),
  }
  // A weight of 0 from `withDepot` is sent as 0, because only unset values become empty texts. The
  // last three keys are added outside `formFields`.
  return withEmpty({
    ...formFields('applyPayMain', application),
    'inMain.id': fee.inLine?.fileGuid,
    depotCountForPermit1: fee.depotCountForPermit1,
    depotCountForPermit0: fee.depotCountForPermit0,
  })
}

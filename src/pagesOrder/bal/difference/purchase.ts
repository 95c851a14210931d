/*
 * Holds the rules of the purchase difference form: its facts, the pricing of its lines, the
 * balance, the refusals and the record that is sent. `setPrice` and `setSurplus` change a line in
 * place and mark it unsaved; `withTyped` carries such edits over to freshly loaded lines.
 * `totalOf` sums the lines, and `recordOf` builds the total, average and balance of the
 * application from that one sum. The balance stored by the back-end is kept apart from the one
 * that follows from typed prices.
 */
import type { PurDif, PurDifLine } from '@/api/bal/differences'
import type { AttachmentSlot } from '@/common/attachments'
import { sameCode } from '@/common/codes'
import { numberOf, product, quotient, round, roundHalfUp, sum, type Figure } from '@/common/decimal'
import { money } from '@/common/figures'
import { formFields, formMap } from '@/common/formMap'
import { splitBalance } from '../../shared/money/balance'
import { inTons, inYuan } from '../../shared/money/units'
import { balanceFields, isEven, orZero, remarkLack, type Lack, type Notes } from './rules'

/**
 * The contract is required here, so a load without one has to be turned away before its data is
 * used as a `Purchase`.
 */
export type Purchase = PurDif & { purContractMain: NonNullable<PurDif['purContractMain']> }
export type Line = PurDifLine & {
  /** Its price follows from its surplus weight, and can't be typed. */
  isSurplusWeight?: boolean
  /** Its price is the user's, and not yet the back-end's. */
  isUnsaved?: boolean
}

/**
 * Empty strings stand for no restriction, and they are sent as such with an application that isn't
 * a filter request.
 */
export const noFilter = { steName: '', steSpec: '', steQuality: '', priceStart: '', priceEnd: '' }
export type Filter = typeof noFilter

export const factsOf = ({ purContractMain: contract, ...purchase }: Purchase) => [
  { label: '单位名称', value: contract.sup, wide: true },
  { label: '采购合同号', value: contract.billNo, wide: true },
  { label: '采购合同金额', value: inYuan(contract.conMoney) },
  { label: '采购合同重量', value: inTons(contract.conWeight) },
  { label: '入库重量', value: inTons(purchase.signWeight) },
  { label: '入库金额', value: inYuan(purchase.signMoney) },
  { label: '预付款金额', value: inYuan(contract.frontMoney || 0) },
  { label: '已付款金额', value: inYuan(purchase.prepayMoney) },
  { label: '已付采购利息金额', value: inYuan(purchase.prePayInterest || 0) },
  { label: '已产生采购利息', value: inYuan(purchase.preInterest || 0) },
  { label: '当前账户余额', value: inYuan(purchase.corpMoney?.leftMoney || 0) },
]
export const lineFacts = (line: Line) => [
  { label: '单价(元)', value: money(line.unitPrice) },
  { label: '数量', value: line.quantity },
  { label: '重量', value: inTons(line.weight) },
  { label: '实提重量', value: inTons(line.realWeight) },
]
/**
 * A `balPrice` that is absent or comes to 0 gives way to the unit price.
 */
export const adjustedPrice = (line: Line) => numberOf(line.balPrice) || line.unitPrice

/**
 * Sets the three fields together: `balPrice` has to follow `difPrice`, and without the mark the
 * next load would discard the price. At a unit price of 3000, -10 gives 2990.
 */
export function setPrice(line: Line, price: Figure) {
  line.difPrice = price
  line.balPrice = sum([line.unitPrice, price])
  line.isUnsaved = true
}
/** The worth of the surplus is taken off the price of what was received. */
export function setSurplus(line: Line, weight: string) {
  // With 2 tons of surplus at 3000 and 100 received, the price is -(2 × 3000) / 100 = -60. The
  // fallback turns NaN into 0.
  const price = round(quotient(product(-1, weight, line.unitPrice), line.realWeight), 2) || 0
  // Kept as typed, even when it is only a minus sign; `recordOf` makes it a number.
  line.surplusWeight = weight
  // Only a surplus that changes the price locks it, so clearing the weight opens the price field
  // again.
  line.isSurplusWeight = price !== 0
  setPrice(line, price)
}

/** A line that has just been loaded, with what the user has typed into it and not stored. */
export function withTyped(line: Line, edited?: Line) {
  if (!edited?.isUnsaved) return line
  // The price is worked out again from the loaded weight and unit price, since the earlier result
  // may rest on old figures.
  if (edited.isSurplusWeight) setSurplus(line, String(edited.surplusWeight))
  else {
    line.surplusWeight = edited.surplusWeight
    setPrice(line, edited.difPrice)
  }
  return line
}

/**
 * Rounds once, after adding up. Lines of 100 tons at -60 and 10 tons at -600 give -12000; a
 * missing weight or price counts as 0.
 */
export const totalOf = (lines: Line[]) =>
  roundHalfUp(sum(lines.map((line) => product(line.realWeight || 0, line.difPrice || 0))), 2)

/** As the back-end holds it, without what has been typed. */
export const heldBalance = ({ applyBalMain }: Purchase) => ({
  receivable: numberOf(applyBalMain?.balGatherMoney),
  payable: numberOf(applyBalMain?.balPayMoney),
})
/**
 * Sets the goods' value with the difference against what has been paid, with interest and penalty.
 * It reads `prePayMoney`, which is a different field from the `prepayMoney` that is shown and
 * sent.
 */
export const balanceOf = ({ signMoney, prePayMoney, prePayInterest, penalty }: Purchase, total: number) =>
  splitBalance(sum([signMoney, total]), sum([prePayMoney, prePayInterest, penalty]))

/**
 * Attachments are checked first, so a missing explanation is reported only once a file is there.
 */
export const lackOf = (notes: Notes, files: AttachmentSlot): Lack | undefined =>
  files.setImg.length ? remarkLack(notes, '补差说明不能为空!') : { text: '请上传附件!', part: 'files' }

/**
 * The first refusal needs `isApplyBackCount` to be 0 as well as a missing weight or amount. The
 * second looks at the stored balance and is skipped while a difference is being applied for,
 * because the difference itself can make something due.
 */
export function refusalOf(purchase: Purchase, isDifBal: boolean) {
  const isStored = numberOf(purchase.signWeight) && numberOf(purchase.signMoney)
  if (sameCode(purchase.isApplyBackCount, 0) && !isStored) return '未入库不能进行补差操作!'
  if (isEven(heldBalance(purchase)) && !isDifBal) return '应收应付都为0，无需做对账补差申请'
  return undefined
}

/** The application, which filtering and saving send as well. It always holds all lines. */
export function recordOf(
  purchase: Purchase,
  lines: Line[],
  notes: Notes,
  { ticked = [], filter = noFilter }: { ticked?: Line[]; filter?: Filter } = {},
) {
  const contract = purchase.purContractMain
  const total = totalOf(lines)
  // Places are found by identity, so `ticked` must hold the very objects in `lines`; a copy would
  // go out as -1. Nothing ticked gives an empty string.
  return {
    lineIds: ticked.map((line) => lines.indexOf(line)).join(),
    ...formFields('loginUserLimit', { creditLimit: 0, jointLimit: 0 }),
    ...formFields('order', { isTeamDividend: 0, isPavex: 0 }),
    pavexMoney: 0,
    ...formFields('applyPayMain', {
      allBillID: contract.id,
      allBillNo: contract.billNo,
      corp: contract.sup,
      subSortTypeName: '采购合同对账申请',
      conWeight: contract.conWeight,
      conMoney: purchase.conMoney,
      frontMoney: contract.frontMoney,
      signWeight: purchase.signWeight,
      signMoney: purchase.signMoney,
      prePayMoney: purchase.prepayMoney,
      prePayInterest: purchase.prePayInterest,
      preInterestTotal: purchase.preInterest,
      penaltyMoney: numberOf(purchase.penaltyMoney) || '',
      operLeftMoney: purchase.corpMoney?.leftMoney || 0,
      difConMoney: total,
      difConprice: round(quotient(total, purchase.intoWeight), 2),
      ...notes,
    }),
    ...balanceFields(balanceOf(purchase, total)),
    isVoice: purchase.isVoice,
    isApplyBackCount: purchase.isApplyBackCount,
    ...formFields('inLine', filter),
    ids: lines.length,
    checkboxline: 'on',
    orderID: lines[0]?.orderID ?? '',
    ...formMap(
      'applyPayLineList',
      lines.map((line) => ({
        surplusWeight: line.surplusWeight && orZero(line.surplusWeight),
        allLineID: line.dtLinkID,
        detailLineID: line.id,
        feePrice: line.unitPrice,
        feeItemName: line.steSpec,
        formTypeName: line.steName,
        feeWeight: line.weight,
        checkWeight: line.realWeight,
        isChangFa: line.isChangFa,
        balPrice: line.balPrice,
      })),
    ),
  }
}

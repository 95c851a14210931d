/*
 * Decides what a warehouse-out form shows, what is still wrong with it and which fields it sends.
 * The problem functions return the first thing to put right, or undefined, together with its place
 * where it has one; two of them chain the smaller checks with ??, so the order of the operands is
 * the order in which the user is told. Which files are there is not known here: the caller passes
 * `lacks`, which answers for one slot. A line carries the in-weight it was loaded with, and the
 * comparison with the current one decides whether entry documents are needed.
 */
import type { PickBillLine, PickBillMain } from '@/api/order/goods'
import { sameCode } from '@/common/codes'
import { difference, fixed, sum, type Figure } from '@/common/decimal'
import { formFields, formMap, pick } from '@/common/formMap'
import { cash } from '@/common/trade'
import { failure } from '../../shared/failure'
import { isCarried, isProcessed, isShort, isTypedOut, outStateOf } from '../../shared/goods'

/** A line as it is edited, beside the in-weight with which it came. */
export type Line = PickBillLine & { loadedWeight: Figure }
/**
 * rkWeight is overwritten by editing, so its first value is kept beside it, both to detect a
 * change and to put it back when the back-end rejects the new weight.
 */
export const lineOf = (line: PickBillLine): Line => ({ ...line, loadedWeight: line.rkWeight })
export type SlotName = 'outDocument' | 'entryDocuments' | 'signSheet' | 'video'

export interface OutForm {
  bill: PickBillMain
  lines: Line[]
  /** The pledge business does without entry documents and sign-off. */
  isPledge: boolean
  isPersonalSign: PickBillMain['isPersonalSign']
  signUser: string
  signDate: string
}
/** What is wrong, and where: in a line, a field or a slot. */
export interface Problem {
  text: string
  line?: number
  label?: string
  slot?: SlotName
}

/**
 * A returned bill can be edited again, to be corrected and sent once more.
 */
export function canEdit(bill: PickBillMain) {
  const state = outStateOf(bill)
  return state === 'ready' || state === 'returned'
}
export const hasSignOff = ({ bill, isPledge }: OutForm) => !isShort(bill) && !isPledge
/**
 * The flag alone isn't enough: on a short transport or in pledge business it is ignored, as there
 * is no sign-off at all.
 */
export const isPersonal = (form: OutForm) => hasSignOff(form) && sameCode(form.isPersonalSign, 1)

/** The slots that a bill has. That of the video shows only while a person signs. */
export const slotsOf = (form: OutForm): Record<SlotName, boolean> => ({
  outDocument: isShort(form.bill) || form.isPledge,
  entryDocuments: !form.isPledge,
  signSheet: hasSignOff(form),
  video: hasSignOff(form),
})

/**
 * The values are subtracted, not compared as they stand, because a typed weight can be a text:
 * '20' for a loaded 20.000 is no change.
 */
export const hasNewInWeight = (line: Line) => !isProcessed(line) && difference(line.rkWeight, line.loadedWeight) !== 0

export function inWeightProblem(line: Line, at: number) {
  if (isProcessed(line) || isTypedOut(line.rkWeight)) return undefined
  // Null, undefined and the empty text count as empty. A 0 becomes the text '0' and so gets the
  // message about a wrong weight, with the line counted from 1.
  return String(line.rkWeight ?? '') ? `请正确输入第${at + 1}条记录的入库重量!` : '入库重量不能为空！'
}

export function linesProblem(lines: Line[]): Problem | undefined {
  for (const [at, line] of lines.entries()) {
    const wrong = (label: string) => ({ text: `请正确输入第${at + 1}条记录的${label}!`, line: at, label })
    const text = inWeightProblem(line, at)
    if (text) return { text, line: at, label: '入库重量' }
    if (!isTypedOut(line.quantity)) return wrong('出库数量')
    if (!isTypedOut(line.weight)) return wrong('出库重量')
  }
  return undefined
}

/** Whether a slot is shown and empty. */
type Lacks = (slot: SlotName) => boolean
const demand = (lacks: Lacks, slot: SlotName, text: string) => (lacks(slot) ? { text, slot } : undefined)

/**
 * A bill whose in-weights are all as loaded needs no entry documents, even if the slot is empty.
 */
const entryDocumentsProblem = ({ lines }: OutForm, lacks: Lacks) =>
  lines.some(hasNewInWeight) ? demand(lacks, 'entryDocuments', '请上传入库单据！') : undefined
const sheetProblem = (lacks: Lacks) => demand(lacks, 'signSheet', '请上传仓库出库签收单！')
const videoProblem = (form: OutForm, lacks: Lacks) =>
  isPersonal(form) ? demand(lacks, 'video', '请上传个人签收视频！') : undefined

/** In foreign trade the back-end keeps pictures from the site of the entry; these codes say that it has none. */
function sitePicturesProblem({ orderType, fileUploadType }: PickBillMain) {
  // No slot is named in the problem, since these pictures aren't among the form's own files.
  const areMissing = sameCode(orderType, 2) && [0, 12, 13].some((code) => sameCode(fileUploadType, code))
  return areMissing ? { text: '入库现场附件为空，请上传附件!' } : undefined
}

function signerProblem(form: OutForm) {
  if (!hasSignOff(form)) return undefined
  if (!form.signUser.trim()) return { text: '签收人不能为空！', label: '签收人' }
  // Digits are refused in both widths, 3 as well as ３, since a Chinese keyboard can produce
  // either.
  if (/[\d０-９]/.test(form.signUser)) return { text: '请输入正确的签收人姓名！', label: '签收人' }
  return form.signDate ? undefined : { text: '签收日期不能为空！', label: '签收日期' }
}

export const shortTransportProblem = (form: OutForm, lacks: Lacks): Problem | undefined =>
  entryDocumentsProblem(form, lacks) ??
  demand(lacks, 'outDocument', '请上传仓库出库单！') ??
  sitePicturesProblem(form.bill)

/**
 * Differs from the short transport in its order, with the out document first. A bill whose isSign
 * is 1 needs no sheet here. In pledge business the site pictures are passed over, and the video
 * and the signer drop out by themselves because there is no sign-off.
 */
export const signOffProblem = (form: OutForm, lacks: Lacks): Problem | undefined =>
  demand(lacks, 'outDocument', form.isPledge ? '请上传仓库出库转库单！' : '请上传仓库出库单！') ??
  entryDocumentsProblem(form, lacks) ??
  (sameCode(form.bill.isSign, 1) ? undefined : sheetProblem(lacks)) ??
  (form.isPledge ? undefined : sitePicturesProblem(form.bill)) ??
  videoProblem(form, lacks) ??
  signerProblem(form)

export const newFilesProblem = (form: OutForm, lacks: Lacks): Problem | undefined =>
  sheetProblem(lacks) ?? videoProblem(form, lacks)

/**
 * The new weight adds up what goes out, the old one the in-weights as loaded, not as edited: lines
 * of 10.5 and 9.5 give 20.000. The stock and its measure are taken from the first line and are
 * undefined when there is none.
 */
export const weightsOf = ({ bill, lines }: OutForm) => ({
  applyID: bill.id,
  nodeID: 3,
  orderID: bill.orderID,
  newWeight: fixed(sum(lines.map(({ weight }) => weight)), 3),
  oldWeight: fixed(sum(lines.map(({ loadedWeight }) => loadedWeight)), 3),
  stockID: lines[0]?.stockID,
  measure: lines[0]?.measure,
})

/** The comparison of the weights binds only a carrier's transport. */
export function weightsProblem(bill: PickBillMain, code: unknown) {
  const isOneOf = (...codes: number[]) => codes.some((one) => sameCode(code, one))
  if (!isCarried(bill)) return undefined
  // Must follow the test for a carrier's transport; before it, every other bill without a code
  // would be reported as failed.
  if (code == null) return failure
  if (isOneOf(-1, -2)) return '待出库总重量超过入库重量的10%，请重新核实出入库重量！'
  if (isOneOf(-3, -4)) return '待出库总重量低于入库重量的10%，请重新核实出入库重量！'
  // A missing receipt of the customer is overlooked for cash contracts. Codes not named here raise
  // no problem.
  return isOneOf(-5) && !sameCode(bill.conType, cash) ? '客户签收单为空，请上传附件!' : undefined
}

export function applicationOf({ bill, lines, signUser, signDate, isPersonalSign }: OutForm, isSignOff: boolean) {
  const head = pick(bill, [
    'id',
    'orderID',
    'orderBillNo',
    'weight',
    'quantity',
    'depotID',
    'depot',
    'transCorp',
    'transCorpID',
    'transTelNum',
    'corpID',
    'corp',
    'operatorID',
    'operator',
    'ownerID',
    'owner',
    'fileUploadType',
    'orderType',
  ])
  // Spreading false adds nothing, so without a sign-off the signer's fields are absent from the
  // request. The name is trimmed just as signerProblem judged it.
  const signer = isSignOff && { signUser: signUser.trim(), signDate, isPersonalSign }
  // Only the listed fields go out; loadedWeight stays behind, as it serves the form alone.
  const goods = lines.map((line) => ({
    ...pick(line, ['id', 'fistInLineID', 'dtBillID', 'isHaveProc', 'rkWeight', 'quantity', 'weight']),
    bagCode: line.bagCode?.trim(),
  }))
  return { ...formFields('pickBillMain', { ...head, ...signer }), delLen: '', ...formMap('pickBillLines', goods) }
}

/**
 * The type admits undefined, so whoever looks up a code has to deal with one that has no text.
 */
export const refusals: { [code: string]: string | undefined } = {
  '-2': '销售合同已结算,不能进行出库确认!',
  '-3': '订单提成已完成,不能进行出库确认!',
  '-5': '请检查入库单据是否上传完毕!',
  '-6': '预提单还未成品验收，不能进行出库操作!',
  '-7': '该批货物已出库，请核实后再操作',
  '-8': '请务必收回签收单原件，才能提交出库申请。',
  '-9': '操作失败！请联系Tevrin管理员！',
}

/*
 * Holds the rules for applying to pick up goods or to transfer their title, as functions that keep
 * no state. The kinds offered follow from the transport type, the form and its lines are each
 * checked for a first refusal, and applicationFields turns the form into what is sent. The later
 * functions judge an application that exists already: whether its bill of lading may be made,
 * whether it can be deleted and how its state is shown.
 */
import type { PicksinceMain, Stock } from '@/api/order/goods'
import type { PickUpStage } from '@/api/order/pickUp'
import { sameCode, type Id } from '@/common/codes'
import { exceeds, read, type Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { cash } from '@/common/trade'
import type { Status } from '@/components/records/StatusTag.vue'
import { isApproved, isReturned, isWaiting } from '../../shared/goods'
import { isOnCredit } from '../../shared/originals'

/**
 * formRefusal compares kinds by identity, so pass this object or transfer itself. A copy with the
 * same values would skip both the driver's checks and the one for the new owner.
 */
export const pickUp = { billType: 1, billTypeName: '提货' }
export const transfer = { billType: 2, billTypeName: '转货权' }
export type Kind = typeof pickUp

/** What an order's transport type allows; the form opens on the first. */
export function kindsOf(transType?: Id | null) {
  if (sameCode(transType, 2)) return [pickUp, transfer]
  // A type that is neither 2 nor 4 ends here with the transfer alone.
  return sameCode(transType, 4) ? [pickUp] : [transfer]
}

/** `QSweight` is the weight that the customer will sign for. */
export type Line = Stock & { QSweight: Figure }

export const newForm = () => ({
  transcarNo: '',
  transUser: '',
  transUserCard: '',
  transTel: '',
  customer: '',
  customerTel: '',
  isPrice: false,
})
export type Form = ReturnType<typeof newForm>

/**
 * formRefusal doesn't trim, so a name of blanks would count as filled in unless the form goes
 * through here first. The boolean isPrice passes unchanged.
 */
export const trimmed = (form: Form) =>
  Object.fromEntries(
    Object.entries(form).map(([name, value]) => [name, typeof value === 'string' ? value.trim() : value]),
  ) as Form

/** What has to be changed, and the label of its field. */
interface Refusal {
  text: string
  label: string
}

function driverRefusal({ transcarNo, transUser, transUserCard, transTel }: Form): Refusal | undefined {
  // Car number and identity card are optional, so their checks run only on text. 苏B12345 has 7
  // characters and passes, 苏B1234 has 6 and is refused.
  if (transcarNo && transcarNo.length < 7) return { label: '提货车号', text: '提货车号太短!' }
  if (transUserCard && transUserCard.length !== 18) return { label: '身份证号码', text: '身份证长度错误!' }
  // The length is known to be 18 here, so the pattern covers the first 17 and leaves the last
  // character free, which may be an X.
  if (transUserCard && !/^\d{17}/.test(transUserCard))
    return { label: '身份证号码', text: '身份证前17位中存在非法数字!' }
  if (!transUser) return { label: '提货人', text: '提货人不能为空!' }
  if (!transTel) return { label: '提货人电话', text: '提货人电话不能为空!' }
  if (!/^\d{11}$/.test(transTel)) return { label: '提货人电话', text: '请输入正确的提货人电话!' }
  return undefined
}

export function formRefusal(kind: Kind, form: Form, { custMap }: PickUpStage): Refusal | undefined {
  const ofDriver = kind === pickUp && driverRefusal(form)
  if (ofDriver) return ofDriver
  if (kind === transfer && !custMap?.cust) return { label: '接收货主', text: '接收货主不能为空!' }
  if (!form.customer) return { label: '客户联系人', text: '客户联系人不能为空!' }
  if (!form.customerTel) return { label: '联系人电话', text: '客户联系电话不能为空!' }
  return undefined
}

/** Lines without a tick are sent with their weight too, so all of them need one. */
export function linesRefusal(lines: Line[], tickedQuantity: number) {
  if (tickedQuantity === 0) return { at: 0, text: '请勾选货物明细!' }
  const at = lines.findIndex(({ QSweight }) => !read(QSweight))
  return at < 0 ? undefined : { at, text: `第${at + 1}行签收单重量有误!`, label: '签收单重量' }
}

/**
 * The isPrice below has to follow the spread form, or the form's boolean would replace the 1 or 0.
 * Without a customer both owner fields are sent empty.
 */
export const applicationFields = (orderID: Id, kind: Kind, form: Form, { custMap }: PickUpStage) => ({
  'order.id': orderID,
  supplierID: '',
  returnUrl: '',
  ...formFields('picksinceMain', {
    ...kind,
    ...form,
    isPrice: form.isPrice ? 1 : 0,
    newOwnerID: custMap?.corpID ?? '',
    newOwner: custMap?.cust ?? '',
  }),
})

/** A customer whose name is verified needs no stamped letter. */
export const isVerified = ({ custMap }: PickUpStage) => sameCode(custMap?.isRealName, 1)
const paysCash = ({ order }: PickUpStage) => sameCode(order?.conType, cash)
export const remindsOfLetter = (stage: PickUpStage) =>
  !isVerified(stage) && (paysCash(stage) || isOnCredit(stage.order ?? {}))

/** Why an approved application gets no bill of lading yet. */
export function ladingRefusal(stage: PickUpStage, hasLetter: boolean) {
  // The letter comes first, so a cash order without one is refused too. Past that, cash or an
  // isSaleBack above 0 is enough.
  if (!hasLetter && !isVerified(stage)) return '尚未上传客户盖章的自提委托书'
  if (paysCash(stage) || exceeds(stage.isSaleBack, 0)) return undefined
  return '该客户累计交易欠款额度已达50万元，请收回销售合同原件和自提委托书原件后再开提单'
}

export const canDelete = (application: PicksinceMain) =>
  sameCode(application.isPickBillMain, 0) && !isApproved(application)

/**
 * Approval is asked about first, then return. A bill that is neither of these nor waiting has no
 * state to show.
 */
export function stateOf(bill: Pick<PicksinceMain, 'permit'>, waitingText = '审核中'): Status | undefined {
  if (isApproved(bill)) return { tone: 'approved', text: '审核通过' }
  if (isReturned(bill)) return { tone: 'refused', text: '退回' }
  return isWaiting(bill) ? { tone: 'waiting', text: waitingText } : undefined
}

export const factsOf = ({ billNo, createDate }: Pick<PicksinceMain, 'billNo' | 'createDate'>) => [
  { label: '单据号', value: billNo },
  { label: '申请日期', value: createDate },
]
/** The list's messages are long. */
export const toastTime = { time: 5000 }

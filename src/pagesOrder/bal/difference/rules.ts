import { read, type Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import type { Balance } from '../../shared/money/balance'

export interface Notes {
  /** Explains the difference. */
  remark: string
  /** Says what is to become of the balance. */
  difRemark: string
}
export const newNotes = (): Notes => ({ remark: '', difRemark: '' })

/** What is wrong in the editor, and the `data-part` in which it stands. */
export interface Lack {
  text: string
  part: 'figures' | 'flagged' | 'remark' | 'files'
}
export const remarkLack = ({ remark }: Notes, text = '补差说明不能为空'): Lack | undefined =>
  remark.trim() ? undefined : { text, part: 'remark' }

export const tooLow = '您该笔订单金额低于合同金额90%，不可提交！'

/** Where the attachments of a contract's differences are kept. */
export const filesPlace = 91

export const isEven = ({ receivable, payable }: Balance) => !receivable && !payable

/** A half-typed figure, such as a lone minus, goes out as 0. */
export const orZero = (typed: Figure) => (read(typed) ? typed : 0)

export const balanceFields = ({ receivable, payable }: Balance) =>
  formFields('applyBalMain', { balGatherMoney: receivable, balPayMoney: payable })

import type { AccountRecord } from '@/api/procApi/info'
import { sameCode } from '@/common/codes'
import { numberOf, read } from '@/common/decimal'
import { joined } from '@/common/texts'
import type { Status } from '@/components/records/StatusTag.vue'

const reviewedKinds = [110, 784, 781]
const reviewStates: { [permit: string]: Status } = {
  '0': { tone: 'waiting', text: '审核中' },
  '-1': { tone: 'refused', text: '已退回' },
  '1': { tone: 'approved', text: '审批通过' },
}

/** Of an application. A record with fee lines behind it has none. */
export function reviewOf({ idStr, billType, permit }: AccountRecord) {
  const isReviewed = !idStr && reviewedKinds.some((kind) => sameCode(billType, kind))
  return isReviewed ? reviewStates[String(permit)] : undefined
}
export function reviewText(record: AccountRecord) {
  const text = reviewOf(record)?.text
  return text && sameCode(record.permit, -1) ? joined([text, record.remark], ',') : text
}

/** Flags come as true, 1 or "1". */
const isSet = (flag: AccountRecord['isBalance']) => Boolean(flag) && flag !== '0'

function movements(record: AccountRecord) {
  const { balance, receiveMoney, remainBalance, realPayMoney } = record
  if (isSet(record.isBalance)) return [balance, receiveMoney]
  if (isSet(record.isRemainBalance)) return [remainBalance, balance]
  if (isSet(record.isCoupon)) return [receiveMoney, remainBalance]
  return [read(receiveMoney)?.eq(0) ? realPayMoney : receiveMoney]
}
/** The signed amounts that a record shows. */
export const amountsOf = (record: AccountRecord) => movements(record).map(numberOf).filter(Boolean)

/** The sale of remnants has a detail of its own. */
export const remnantSale = 1
export const feesPaid = 2
export const detailTypeOf = ({ billTypeName }: AccountRecord) => (billTypeName === '余料代售' ? remnantSale : feesPaid)

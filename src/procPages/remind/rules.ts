/*
 * Works out where a bill on the to-do list stands and whether the company has to act on it.
 * `progressOf` picks a table by the type of bill and looks up its permit, which gives the labels,
 * marks and links to draw. `awaitsReader` is independent of that line and relies on the rules of
 * the detail pages, so that list and detail agree on what can be confirmed.
 */
import type { ToDo } from '@/api/procApi/remind'
import { sameCode } from '@/common/codes'
import { canAgree, isFinished } from '../orderRecord/bill/rules'
import { canAgree as canAgreeToOrder } from '../orderRecord/processing/rules'

export const isPickUp = ({ billType }: ToDo) => sameCode(billType, 1)
export const isTransfer = ({ billType }: ToDo) => sameCode(billType, 2)
const isOrder = ({ billType }: ToDo) => sameCode(billType, 3)
/**
 * `progressOf` treats whatever is neither pick-up nor transfer as an order, so this has to be
 * asked first.
 */
export const isKnown = (bill: ToDo) => isPickUp(bill) || isTransfer(bill) || isOrder(bill)
export const hasProducts = (bill: ToDo) => isOrder(bill) && sameCode(bill.checkFlag, 1)

/** Whether the bill waits for the company's own word. */
export function awaitsReader(bill: ToDo) {
  if (!isOrder(bill)) return canAgree(bill) && !isFinished(bill)
  // Finished products wait for a word whatever `isUserConfirm` says; otherwise a confirmed order
  // is done with.
  return hasProducts(bill) || (canAgreeToOrder(bill) && !sameCode(bill.isUserConfirm, 1))
}

export type Mark = 'filled' | 'grey' | 'clock' | 'goods'
export type Link = 'on' | 'off' | 'none'
/** Where a bill stands. A link joins its step to the next one. */
export interface Progress {
  /**
   * Four steps have two later marks and three links, three steps have one and two. The arrays must
   * keep to these lengths.
   */
  labels: string[]
  /** Of the steps after the second: the first two are always filled. */
  laterMarks: Mark[]
  links: Link[]
  green?: boolean
  /** The time that is left stands with the first step. */
  inReview?: boolean
  /** Stands with the third step. */
  procTime?: string | null
}

/**
 * Labels are parted at spaces, so a label cannot contain one itself.
 */
const line = (labels: string, laterMarks: Mark[], links: Link[], more?: Partial<Progress>): Progress => ({
  labels: labels.split(' '),
  laterMarks,
  links,
  ...more,
})
type ByPermit = { [permit: string]: Progress | undefined }
/**
 * Anything but 1, also an absent value, counts as not yet confirmed.
 */
const agreement = ({ isUserConfirm }: ToDo) => (sameCode(isUserConfirm, 1) ? '已确认' : '待确认')

/**
 * The tables are built per bill, because some labels depend on its confirmation.
 */
function pickUpLines(bill: ToDo): ByPermit {
  const reviewed = line('已审核 待确认 提货中 已完成', ['grey', 'grey'], ['on', 'off', 'off'])
  const loading = line(`已审核 ${agreement(bill)} 提货中 已完成`, ['goods', 'grey'], ['on', 'on', 'off'], {
    green: true,
  })
  return {
    0: line('审核中 待确认 提货中 已完成', ['grey', 'grey'], ['off', 'off', 'off'], { inReview: true }),
    1: reviewed,
    2: reviewed,
    3: loading,
    4: loading,
    5: line(`已审核 ${agreement(bill)} 已确认 已完成`, ['clock', 'grey'], ['on', 'on', 'on']),
  }
}

/**
 * Permit 1 has no entry, so a transfer in that state gets no line.
 */
const transferLines = (bill: ToDo): ByPermit => ({
  0: line('审核中 待确认 已完成', ['grey'], ['off', 'off'], { inReview: true }),
  2: line(`已审核 ${agreement(bill)} 已完成`, ['grey'], ['on', 'off']),
  3: line(`已审核 ${agreement(bill)} 已完成`, ['grey'], ['on', 'on']),
})

function orderLines({ createBillType, isUserConfirm, procTime }: ToDo): ByPermit {
  // Only orders of the first kind ask for the company's agreement.
  const isAsked = sameCode(createBillType, 1)
  // Without a value in `isUserConfirm`, both this and `waits` are false. At permit 4 such an order
  // reads 已确认, since just an explicit 0 holds it back.
  const agreed = isAsked && sameCode(isUserConfirm, 1)
  const waits = isAsked && sameCode(isUserConfirm, 0)

  const inReview = line('审核中 待确认 加工中 已完成', ['clock', 'grey'], ['off', 'off', 'off'], { inReview: true })
  const reviewed = (third: Mark, links: Link[]) => line('已审核 待确认 加工中 已完成', [third, 'grey'], links)
  // Kinds that ask for no agreement have no link between the second and third step.
  let decided = reviewed('clock', ['on', 'none', 'off'])
  if (isAsked) decided = agreed ? reviewed('clock', ['on', 'on', 'on']) : reviewed('grey', ['on', 'off', 'off'])

  // At permit 1 an order of the third kind is still drawn as in review, one of the other kinds as
  // reviewed.
  return {
    0: inReview,
    1: sameCode(createBillType, 3) ? inReview : reviewed('clock', ['on', agreed ? 'on' : 'off', 'off']),
    2: decided,
    3: decided,
    4: waits
      ? line('已审核 待确认 加工中 已完成', ['clock', 'grey'], ['on', 'off', 'off'], { procTime })
      : line('已审核 已确认 加工中 已完成', ['clock', 'grey'], ['on', 'on', 'off'], { procTime }),
  }
}
const finished = line('已审核 已确认 已加工 待确认', ['clock', 'filled'], ['on', 'on', 'on'])

/** Some states have no line. */
export function progressOf(bill: ToDo) {
  // Comes before the lookup, since products decide the line whatever the permit: a permit of 9
  // with `checkFlag` 1 still has one.
  if (hasProducts(bill)) return finished
  const lines = isPickUp(bill) ? pickUpLines : isTransfer(bill) ? transferLines : orderLines
  // As text, 4 and '4' find the same entry, while null becomes 'null' and finds none.
  return lines(bill)[String(bill.permit)]
}

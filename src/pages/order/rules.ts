import type { ListedFile } from '@/api/common'
import type { OrderRow, OrderStatus } from '@/api/order/order'
import { sameCode } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { needsPickUpLetter } from '@/common/trade'
import type { Status } from '@/components/records/StatusTag.vue'
import { settings } from '@/settings'

type Code = number | string | null

export const executeStates: { [code: string]: Status | undefined } = {
  1: { tone: 'waiting', text: '待执行' },
  2: { tone: 'running', text: '执行中' },
  3: { tone: 'approved', text: '已结算' },
  4: { tone: 'approved', text: '已分红' },
  5: { tone: 'cancelled', text: '已取消' },
}
export const isFollowedUp = ({ executeStatus }: OrderRow) => sameCode(executeStatus, 2) || sameCode(executeStatus, 3)

/** What is entered only goes by the number of its coming sales contract. */
export const orderNumber = ({ id, status, orderType, saleOrderID }: OrderRow) =>
  sameCode(status, 0) && !sameCode(orderType, 2) && saleOrderID ? `Y${saleOrderID}-1` : String(id)

export const papersToReturn = (order: Pick<OrderRow, 'outType' | 'conType'>) => (needsPickUpLetter(order) ? 4 : 3)

/**
 * One page of all orders, or of those that a text finds: digits are an order's number, anything else is part of a
 * company's name. The first page of a search goes without its number.
 */
export const pageQuery = (pageNum: number, searched?: string) =>
  searched === undefined
    ? { 'pager.pageNum': pageNum }
    : {
        [/^\d+$/.test(searched) ? 'order.id' : 'order.corp']: searched,
        'pager.pageNum': pageNum > 1 ? pageNum : undefined,
      }

export const needsCredit = ({ id }: OrderRow) => exceeds(id, settings.creditThreshold)
/** A record with a code of its own is a refusal, no report. */
export function isCreditValid(answer: unknown) {
  const { code = 200 } = Object(answer) as { code?: unknown }
  return Boolean(answer) && sameCode(code, 200)
}

export const canCancel = ({ id, status, isgrossend, isCancel }: OrderRow) =>
  !settings.keptOrderIDs.includes(String(id)) &&
  sameCode(status, 0) &&
  !sameCode(isgrossend, 1) &&
  sameCode(isCancel, 0)

const refusals: { [code: string]: string } = {
  '-1': '取消不成功,请联系Tevrin管理员!',
  '-2': '该订单存在有效的销售合同不能取消!',
  '-3': '该订单存在有效的采购合同不能取消!',
  '-4': '该订单存在有效的运输合同不能取消!',
  '-5': '该订单存在有效的短驳合同不能取消!',
  '-6': '该订单存在有效的加工合同不能取消!',
  '-8': '该订单尚有应收或应付款,无法取消订单!',
}
/** Why an order wasn't cancelled. */
export const cancelRefusal = (code: unknown) => refusals[String(code)] ?? '您尚有其他业务合同在执行,不能取消订单!'

/** How things stand with an order that is being followed up. */
export const followUpStates: { [code: string]: string | undefined } = {
  0: '正常',
  1: '协商中',
  2: '诉讼中',
  3: '诉讼执行中',
  4: '结案',
  5: '无需跟进',
  6: '付款承诺中',
}

/** Papers that may have come back: the flag in a follow-up record that says so, and the slot that holds the files. */
export const papers = [
  { name: '销售合同', flag: 'isSaleBack', tabletdID: 10 },
  { name: '签收单', flag: 'isPickBack', tabletdID: 11 },
  { name: '对账函', flag: 'isApplyVoiceBack', tabletdID: 12 },
  { name: '自提委托书', flag: 'isSinceBack', tabletdID: 17 },
  { name: '销售合同传真', flag: 'isSaleFax', tabletdID: 13 },
  { name: '销售合同E-mail', flag: 'isSaleEmail', tabletdID: 14 },
  { name: '签收单传真件E-mail', flag: 'isPickFaxEmail', tabletdID: 15 },
  { name: '付款承诺函', flag: 'isPayLetter', tabletdID: 16 },
  { name: '质量异议函', flag: 'isLetterBack', tabletdID: 18 },
] as const

export interface FollowUp extends OrderStatus {
  /** One for each paper. */
  img: { imgList: Omit<ListedFile, 'filePath'>[] }[]
}

/** The papers of a record that are back, with their files. Only customers who collect their goods give a letter for it. */
export const returnedPapers = (record: FollowUp, outType?: Code) =>
  papers
    .map((paper, at) => ({ ...paper, slot: record.img[at]! }))
    .filter(({ flag }) => sameCode(record[flag], 1) && (flag !== 'isSinceBack' || sameCode(outType, 3001)))

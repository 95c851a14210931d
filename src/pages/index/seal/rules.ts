import type { SealApplication } from '@/api/index'
import { sameCode } from '@/common/codes'
import type { Received } from '@/common/received'
import { joined } from '@/common/texts'
import type { Status } from '@/components/records/StatusTag.vue'

/** A seal has a code of its own on paper (0) and as an electronic one (1). */
export const seals = {
  0: [
    { value: 8, text: '合同章' },
    { value: 9, text: '公章' },
    { value: 5, text: '外贸用章' },
    { value: 3, text: '质保章' },
    { value: 15, text: '财务章' },
    { value: 19, text: '授权委托书' },
  ],
  1: [
    { value: 2, text: '公章' },
    { value: 8, text: '合同章' },
    { value: 10, text: '加工章' },
    { value: 1, text: '发货章' },
    { value: 3, text: '质保章' },
    { value: 6, text: '骑缝+章' },
    { value: 7, text: '合同(协议)审核' },
  ],
}
export const kinds = { 1: '电子章', 0: '线下章' }

export interface SealForm {
  isOnLine?: 0 | 1
  printType?: number
  remark: string
  /** 1: the application belongs to orders. */
  isGuanLianOrderID: 0 | 1
  orderID: string
  /** How often the document is printed, for a seal on paper. */
  copies: string
}

/** The first thing that keeps the form from being sent. */
export function sealProblem(form: SealForm, documents: number) {
  const { isOnLine, printType, remark, isGuanLianOrderID, orderID, copies } = form
  if (isOnLine === undefined) return '请选择用印类型!'
  if (!printType) return `请选择${kinds[isOnLine]}类型!`
  if (remark.length < 10) return '请填写用章情况说明，内容不少于10个字符。'
  if (!documents) return '上传文件不能为空!'
  if (isOnLine === 0 && !copies) return '请输入打印份数!'
  if (isGuanLianOrderID && !orderID) return '请填写订单号!'
}

/** What the check of the order numbers has against them. */
export function orderProblem({ num, msg }: Received<{ num: number | string; msg: string }>) {
  if (sameCode(num, 1)) return msg || '系统繁忙'
  if (sameCode(num, 2)) return '提交失败，请联系管理员!'
}

const origins: { [recordType: string]: string | undefined } = { 1: '(贸易)', 2: '(加工)' }
export const sealTitle = ({ isOnLine, billtypename, recordType }: SealApplication) =>
  joined([kinds[sameCode(isOnLine, 0) ? 0 : 1], billtypename], '-') + (origins[recordType ?? ''] ?? '')

export const linkedNumbers = ({ recordType, orderID, allbillno }: SealApplication) =>
  sameCode(recordType, 1) ? orderID : sameCode(recordType, 2) ? allbillno : undefined

const reviewTime = 2 * 60 * 60 * 1000
/** Pending applications show what is left of the two hours that a review may take. */
export function sealState(
  { permit, createdate }: Pick<SealApplication, 'permit' | 'createdate'>,
  timeLeft: (length: number, start: string) => string | undefined,
): Status {
  if (sameCode(permit, 1)) return { tone: 'approved', text: '同意申请' }
  if (!sameCode(permit, 0)) return { tone: 'refused', text: '未通过' }
  return { tone: 'waiting', text: joined(['审核中', createdate && timeLeft(reviewTime, createdate)], ' ') }
}

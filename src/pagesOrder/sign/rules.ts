/*
 * Turns bills, goods lines and invoice applications into what the cards show: a status tag, a
 * button with its page parameters, or a list of labelled figures. The functions keep no state. A
 * bill's tag and its button both start from the same out state, and an undefined status stands for
 * no tag.
 */
import type { PickBillMain } from '@/api/order/goods'
import type { ApplyVoiceMain, SignedLine, VoiceLine } from '@/api/order/sign'
import { sameCode } from '@/common/codes'
import { difference, product, read, sum, type Figure } from '@/common/decimal'
import { money, tons } from '@/common/figures'
import type { Fact } from '@/components/records/FactList.vue'
import type { Status } from '@/components/records/StatusTag.vue'
import { isApproved, isReturned, isWaiting, outPurposes, outStateOf, outStates } from '../shared/goods'

const filesReturned = ({ isSureSignFile }: PickBillMain) => sameCode(isSureSignFile, -1)

/**
 * Returned files override the out state: a bill that is already out still reads as returned while
 * isSureSignFile is -1.
 */
export function billState(bill: PickBillMain): Status | undefined {
  const state = outStateOf(bill)
  if (filesReturned(bill) || state === 'returned') return { tone: 'refused', text: '退回，签收附件不符合要求' }
  return state && outStates[state]
}

const action = (text: string, status: number) => ({ text, params: { status, sign: 1 as const } })
export function billAction(bill: PickBillMain) {
  const state = outStateOf(bill)
  // Must come before the next line, which would otherwise give an applied bill with returned files
  // the 查看 button.
  if (state === 'applied' && filesReturned(bill)) return action('提交签收附件', outPurposes.apply)
  if (state === 'applied' || state === 'out') return action('查看', outPurposes.view)
  return action('出库申请', outPurposes.apply)
}

const invoiceWeight = ({ outWeight, backWeight }: SignedLine) => difference(outWeight, backWeight)
/**
 * Signed 2.5 less returned 0.5, at 400 plus a price difference of 50, makes 2 × 450 = 900.
 */
export const invoiceAmount = (line: SignedLine) => product(invoiceWeight(line), sum([line.unitPrice, line.difPrice]))

/**
 * Weight and amount come from the caller: signedFacts computes them, or passes null when outWeight
 * gives no figure, while openFacts takes the applied ones from the line.
 */
const lineFacts = (line: SignedLine, weight: Figure, amount: Figure): Fact[] => [
  { label: '签收重量(吨)', value: tons(line.outWeight) },
  { label: '退货重量(吨)', value: tons(line.backWeight) },
  { label: '开票重量(吨)', value: tons(weight) },
  { label: '含税单价(元)', value: money(line.unitPrice) },
  { label: '补差单价(元)', value: money(line.difPrice) },
  { label: '开票金额(元)', value: money(amount), main: true },
]
/** With the weight and amount that follow from what was signed for. */
export const signedFacts = (line: SignedLine) =>
  read(line.outWeight) ? lineFacts(line, invoiceWeight(line), invoiceAmount(line)) : lineFacts(line, null, null)
/** With those that the back-end has still open. */
export const openFacts = (line: SignedLine) => lineFacts(line, line.applyWeight, line.applyMoney)
export const approvalFacts = (line: VoiceLine): Fact[] => [
  { label: '签收重量(吨)', value: tons(line.outWeight) },
  { label: '开票重量(吨)', value: tons(line.weight) },
  { label: '含税单价(元)', value: money(line.salePrice) },
  { label: '开票金额(元)', value: money(line.saleMoney), main: true },
]

export const received: Status = { tone: 'approved', text: '已收货' }
const invoicing: Status = { tone: 'running', text: '开票中' }

export function applicationState(application: ApplyVoiceMain): Status | undefined {
  if (isWaiting(application)) return invoicing
  if (isReturned(application)) return { tone: 'refused', text: '被退回' }
  // An approved application with voiceNO '' gets no tag, while null or a missing one goes on to
  // 审核中, so the two must not be merged.
  if (!isApproved(application) || application.voiceNO === '') return undefined
  return application.voiceNO ? { tone: 'approved', text: '已通过' } : { tone: 'waiting', text: '审核中' }
}
export function approvalState(application: ApplyVoiceMain): Status | undefined {
  if (isWaiting(application)) return invoicing
  return isApproved(application) ? { tone: 'approved', text: '审核通过' } : undefined
}

/*
 * Works out what a carrier's review still lacks on the transport side, and builds the address that
 * prints its contracts. The papers are defined once as constants, so the list of them and the
 * checks count the same files. The checks only read the draft and return a single gap, or nothing
 * when there is none.
 */
import { numberOf } from '@/common/decimal'
import { settings } from '@/settings'
import { withQuery } from '@/shell/request'
import type { Draft } from '../draft'
import { paper, type Paper } from '../files'
import { methods, uses } from '../guarantee/rules'
import type { Lack } from '../lacks'

export const transTypes = ['汽运', '海运', '空运', '铁路运输']
/**
 * Any other value, even an unset one, counts as transport by land in `transportLack`.
 */
export const isBySea = ({ record }: Draft) => record.transTypeName === '海运'

/** The kinds of parking lot, each with the paper that may prove it. */
export const parkingLots = [
  { name: '自有', question: '是否有产权证', proof: paper('产权证上传', 72, 1), missing: '请上传产权证' },
  { name: '租赁', question: '是否有租赁合同', proof: paper('租赁合同上传', 73, 1), missing: '请上传租赁合同' },
]
export const parkingLotOf = ({ record }: Draft) => parkingLots.find(({ name }) => name === record.parkingLot)

export const licences = [
  paper('运输资质证件上传', 13, 1),
  paper('货运代理资格证书', 14, 1),
  paper('车辆行驶证', 3, 1, { hint: '若为协议车辆，请上传对应的挂靠协议' }),
]
export const quotation = paper('报价单', 9, 1)
export const transportContract = paper('运输合同', 6, 1)
/** Filed in the same place as the controller's guarantee letter, so the two show the same files. */
export const bookingContract = paper('订舱合同', 7, 1)

/**
 * Holds both parking lot proofs and both contracts whatever is chosen, while `transportLack` asks
 * only for those that fit the choice.
 */
export const transportPapers = [
  ...parkingLots.map(({ proof }) => proof),
  ...licences,
  quotation,
  transportContract,
  bookingContract,
]

export function transportLack(draft: Draft): Lack | undefined {
  const { record, files } = draft
  const missing = (of: Paper, text = `请上传${of.name}`) => (files.count(of) ? undefined : { text, paper: of })
  const byLand = !isBySea(draft)
  const lot = parkingLotOf(draft)

  // Has to come first, because without a type the checks below would treat the carrier as one by
  // land.
  if (!record.transTypeName) return { text: '请选择运输类型', field: '运输类型' }
  if (!byLand && missing(bookingContract)) return missing(bookingContract)
  // Only an empty answer is refused: a carrier may state 0 vehicles.
  if ((record.carNum ?? '') === '') return { text: '请输入自有车辆数量', field: '自有车辆数量' }
  if (byLand && !record.parkingLot) return { text: '请选择停车场性质', field: '停车场性质' }
  // The order of this list is the order in which gaps are reported. A parking lot's proof is asked
  // for only if `provenLots` says that the carrier has one.
  return [
    byLand ? missing(transportContract) : undefined,
    byLand && lot && draft.provenLots[lot.name] ? missing(lot.proof, lot.missing) : undefined,
    ...[...licences, quotation].map((of) => missing(of)),
  ].find(Boolean)
}

/** A carrier with few vehicles and little capital needs its controller's guarantee. One without vehicles doesn't. */
export function smallCarrierLack({ record, company }: Draft): Lack | undefined {
  const vehicles = numberOf(record.carNum)
  // Commas go first, as parsing "1,200" would stop at 1. A text without a number counts as 0.
  const paidIn = Number.parseFloat(company.alreadyPaidMoney.replace(/,/g, '')) || 0
  // Either limit is enough to pass: 4 vehicles with 499 need the guarantee, 5 vehicles or a
  // capital of 500 don't.
  if (!vehicles || vehicles >= 5 || paidIn >= 500 || uses(record, methods.controller)) return
  return { text: '实缴资本小于500万，且自有车辆小于5辆，须提供实控人担保!', field: '担保方式', asDialog: true }
}

export interface Template {
  type: number
  name: string
  link: string
}
export const transportTemplates: Template[] = [{ type: 1, name: '运输合同模板', link: '运输合同模板打印' }]
export const bookingTemplates: Template[] = [
  { type: 2, name: '订舱合同模板(海运)', link: '订舱合同模板打印(海运)' },
  { type: 3, name: '订舱合同模板(空运)', link: '订舱合同模板打印(空运)' },
]

/** The page that prints a contract with the carrier filled in. */
export function printAddress({ type }: Template, draft: Draft) {
  // A new application has its company in `custMap`, the other modes in `customer`, which may be
  // missing and then leaves the fields empty.
  const carrier = draft.mode === 'new' ? draft.custMap : draft.customer
  return withQuery(`${settings.webHostBase}customer/toPrintYSHT`, {
    type,
    'customer.reg_Addr': carrier?.reg_Addr ?? '',
    'customer.contact': draft.realName.agentUserName ?? '',
    'customer.bankofposit': carrier?.bankofposit ?? '',
    'customer.accountNo': carrier?.accountNo ?? '',
    'customer.taxNo': carrier?.taxNo ?? '',
    'customer.cust': carrier?.cust ?? '',
  })
}

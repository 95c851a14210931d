import type { StoredFile } from '../../world.ts'
import type { Fields, LogStep } from '../trade/model.ts'

/** `name` is the list's word for a kind, `record` the name of its record in replies and forms. */
export const kinds = {
  vip: { name: '客户评审', record: 'applySale', line: 'applySaleLine', codes: [17, 10], count: 'vipCount' },
  supplier: { name: '供应商', record: 'supplier', line: 'supplierLine', codes: [16, 11], count: 'supplierCount' },
  plant: { name: '加工商', record: 'applyProc', line: 'applyProcLine', codes: [18, 13], count: 'procCount' },
  carrier: { name: '承运商', record: 'applyTrans', line: 'applyTransLine', codes: [58, 12], count: 'transCount' },
  warehouse: { name: '仓库', record: 'applyProc', line: 'applyProcLine', codes: [89], count: 'depotCount' },
}
export type Kind = keyof typeof kinds

export type Slot = [tabletdID: number | string, nodeID: number | string]

const siteVideos: { [field: string]: Slot } = { files620: [62, 0], files610: [61, 0], files630: [63, 0] }
/** The videos that come with a detail: the one for everything, then the two for one scene each. */
export const videoSlots: { [kind in Kind]: { [field: string]: Slot } } = {
  vip: siteVideos,
  supplier: { files610: [61, 0], files611: [61, 1], files631: [63, 1] },
  plant: siteVideos,
  carrier: { files12: [12, 0], files9: [9, 0], files10: [10, 0] },
  warehouse: siteVideos,
}

export const lastNode = 4

/** A company's review. Its records hold their fields by the back-end's names. */
export interface Review {
  /** The record's id, under which its files lie too. */
  id: number
  entryID: number
  kind: Kind
  corp: string
  corpID: number
  createDate: string
  /** 0: running, 1: approved, -1: returned, -2: ended. */
  permit: number
  /** Null until the evidence has been handed in. */
  nodeID: number | null
  record: Fields
  line: Fields
  realName: Fields
  customer: Fields
  /** A depot's documents lie under its `id`, which is that of its link to the company. */
  depots: Fields[]
  log: LogStep[]
  /** The staff have taken it up. Seeded reviews stay at their node. */
  isMoving?: boolean
}

/** The ids that have been given out for a new review. */
export type Application = Record<'applyID' | 'applyRealNameID' | 'depotID', number>

export interface Reviews {
  /** The newest first. */
  all: Review[]
  /** The links between companies and depots that have been given out, by company name and depot. */
  newLinks: Map<string, number>
  applications: Application[]
}

export const waitsForUpload = ({ permit, nodeID }: Review) => permit === 0 && nodeID === null
export const isAtNode = ({ permit, nodeID }: Review) => permit === 0 && nodeID !== null

export const runningOf = ({ all }: Reviews, kind: Kind | undefined, corpID: unknown) =>
  all.filter((review) => review.kind === kind && review.corpID === Number(corpID) && isAtNode(review))

export const findReview = ({ all }: Reviews, id: unknown) => all.find((review) => review.id === Number(id))

/** The link of a company to a depot, or the id that a new one will have. */
export function linkTo({ all, newLinks }: Reviews, corp: unknown, depotID: unknown) {
  const linked = all.flatMap((review) => (review.corp === corp ? review.depots : []))
  const link = linked.find((depot) => depot.depotID === Number(depotID))
  if (link) return { depotCorpID: link.id, thisID: null }
  const key = `${corp} ${depotID}`
  if (!newLinks.has(key)) newLinks.set(key, 450_001 + newLinks.size)
  return { depotCorpID: null, thisID: newLinks.get(key) }
}

export const filesIn = (files: StoredFile[], id: unknown, [table, node]: Slot) =>
  files.filter((file) => file.applyID === String(id) && file.tabletdID === `${table}` && file.nodeID === `${node}`)

export const noSecondGuarantor = {
  isHaveEnhancePerson: null,
  enhanceHouse: null,
  enhanceHouseValuation: null,
  enhanceCar: null,
  enhanceCarValuation: null,
  enhancePerson: null,
  enhancePersonCard: null,
  enhanceRelationShip: null,
}

/** Whose review has been approved since the sandbox started. That lifts what stood against the company. */
export type Passed = Set<`${Kind} ${number}`>

/** A company that has been approved as a supplier, carrier, warehouse or plant since the sandbox started. */
export interface Partner {
  kind: Kind
  corp: string
  corpID: number
  contact: string
  mobile: string
  telNo: string
  fax: string
  bank: string
  accountNo: string
  depotIDs: number[]
}

import type { DepotCorp } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import { paper, type Paper, type ReviewFiles } from '../files'
import type { Lack } from '../lacks'

/** A depot on its card. `id` is its link to the company, under which its documents are filed. */
export interface Depot extends DepotCorp {
  /** Tells cards apart, wherever they stand. */
  key: symbol
  /** Where the card stood when it was made: its documents are numbered by that. */
  place: number
  region: string[]
  xxAddr: string
  /** Another company has taken the place of the one for which the depot was chosen. */
  relinked?: boolean
}

export const loadedDepot = (stored: DepotCorp, place: number): Depot => ({
  ...stored,
  key: Symbol('depot'),
  place,
  region: [],
  xxAddr: stored.depotAddress ?? '',
})

const unfilled = {
  depotType: '',
  serviceType: '',
  procType: '',
  telNum: '',
  acreage: '',
  pacreage: '',
  cacreage: '',
  storAbility: '',
  ladingTimeStart: '',
  ladingTimeEnd: '',
  freeTime: '',
}
export const emptyDepot = (place: number) => loadedDepot(unfilled, place)

export const hours = [...Array.from({ length: 22 }, (_, at) => `${at + 1}:00`), '23:59']

/** Land and building are each owned (1) or rented (0), and each case has its document. */
export const grounds = [
  {
    field: 'landType',
    label: '土地性质',
    stored: 'oBillFlowFiles',
    owned: { digit: 1, name: '土地证上传', missing: '土地证' },
    rented: { digit: 3, name: '土地租赁合同上传', missing: '土地租赁合同' },
  },
  {
    field: 'plantType',
    label: '厂房性质',
    stored: 'tbillFlowFiles',
    owned: { digit: 2, name: '房产证上传', missing: '厂房证' },
    rented: { digit: 4, name: '租赁合同上传', missing: '厂房租赁合同' },
  },
] as const
export type Ground = (typeof grounds)[number]

const proofOf = (depot: Depot, ground: Ground) => (sameCode(depot[ground.field], 1) ? ground.owned : ground.rented)
const filedAs = ({ place, id }: Depot, { digit, name }: Ground['owned' | 'rented']) =>
  paper(name, `${place}${digit}`, `${digit}${place}`, { applyID: id ?? '' })

/** The document that the ground's present nature asks for. */
export const groundPaper = (depot: Depot, ground: Ground) => filedAs(depot, proofOf(depot, ground))
export const depotPapers = (depot: Depot): Paper[] =>
  grounds.flatMap(({ owned, rented }) => [filedAs(depot, owned), filedAs(depot, rented)])

export const hasNature = (depot: Depot, { field }: Ground) => (depot[field] ?? '') !== ''

export const sizes = [
  { field: 'acreage', label: '土地面积', unit: 'm²' },
  { field: 'pacreage', label: '厂房面积', unit: 'm²' },
  { field: 'cacreage', label: '仓储面积', unit: 'm²' },
  { field: 'storAbility', label: '仓储能力', unit: '吨' },
] as const

/** Old records lack the type and the sizes altogether, and pass: only what was left empty here is refused. */
function lackOf(depot: Depot, files: ReviewFiles): Lack | undefined {
  if (!depot.depotID) return { text: '请填写正确的仓库信息简称', field: '仓库简称' }
  if (depot.id === '') return { text: '请重新选择仓库信息简称', field: '仓库简称' }
  if (depot.depotType === '') return { text: '请选择仓库类型（室内室外库）', field: '仓库类型' }
  if (!depot.serviceType) return { text: '请选择业务类型', field: '业务类型' }
  if (!depot.procType) return { text: '请选择加工类型', field: '加工类型' }
  if (!depot.telNum?.trim()) return { text: '请填写仓库电话', field: '仓库电话' }
  for (const ground of grounds) {
    if (!hasNature(depot, ground)) return { text: `请选择${ground.label}`, field: ground.label }
    const proof = groundPaper(depot, ground)
    if (!files.count(proof)) return { text: `请上传${proofOf(depot, ground).missing}附件`, paper: proof }
  }
  const empty = sizes.find(({ field }) => depot[field] === '')
  return empty && { text: `请填写${empty.label}`, field: empty.label }
}

export const depotPart = (at: number) => `depot${at}`

export function depotsLack(depots: Depot[], files: ReviewFiles, { onlyRelinked = false } = {}): Lack | undefined {
  for (const [at, depot] of depots.entries()) {
    if (onlyRelinked && !depot.relinked) continue
    const lack = lackOf(depot, files)
    if (lack) return { ...lack, text: `第${at + 1}条${lack.text}`, part: depotPart(at) }
  }
}

/** A card as the back-end takes it. */
export const depotLine = (depot: Depot) => ({
  depotID: depot.depotID,
  depot: depot.depot,
  depotType: depot.depotType,
  id: depot.id,
  flagForP: 0,
  serviceType: depot.serviceType,
  procType: depot.procType,
  depotAddress: depot.region.join('-') + depot.xxAddr,
  telNum: depot.telNum,
  landType: depot.landType,
  plantType: depot.plantType,
  acreage: depot.acreage,
  pacreage: depot.pacreage,
  cacreage: depot.cacreage,
  storAbility: depot.storAbility,
  ladingTimeStart: depot.ladingTimeStart,
  ladingTimeEnd: depot.ladingTimeEnd,
  freeTime: depot.freeTime,
})

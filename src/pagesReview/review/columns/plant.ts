/*
 * Serves two kinds of review, plants and warehouses, with one column that differs in kind, title
 * and type code. Opening turns the stored depots into draft depots and hands their files to the
 * draft; a re-review sends those depots back in full, while a first upload sends just the links to
 * them. Both forms end with the same shared fields.
 */
import { procLocalDetail, saveProcLocal, saveProcLocalAgain } from '@/api/reviews/evidence'
import type { ReviewDetail } from '@/api/reviews/records'
import { formFields, formMap } from '@/common/formMap'
import { getProduction } from '@/store/url'
import { companyFields } from '../../shared/companyData'
import { depotLine, depotsLack, groundPaper, grounds, loadedDepot } from '../../shared/depots/rules'
import type { Draft } from '../../shared/draft'
import { sceneLack } from '../../shared/scene/rules'
import type { Column } from '../column'
import PlantCards from './PlantCards.vue'

/**
 * Each depot has a slot for each ground, filled here from the detail itself. That is why the
 * column names no papers to be fetched.
 */
function prepare(draft: Draft, detail: ReviewDetail) {
  draft.depots = (detail.depotCorpList ?? []).map(loadedDepot)
  for (const depot of draft.depots) {
    for (const ground of grounds) draft.files.put(groundPaper(depot, ground), depot[ground.stored])
  }
}

/**
 * With annexType 1 there is no selectMethod to send. Number() lets the text '1' count like the
 * number 1.
 */
const alwaysSent = ({ record, line, realName, selectMethod }: Draft, detail: ReviewDetail) => ({
  'applyProcLine.remark': line.remark,
  selectMethod: Number(record.annexType) === 1 ? undefined : selectMethod,
  'adminIndex.id': detail.adminIndex?.id,
  ...formFields('applySale', { agentUserName: realName.agentUserName, agentMobile: realName.agentMobile }),
})

/**
 * The depots come from the detail and not from the draft, cut down to four ids and names, while
 * the record goes out whole.
 */
function uploadForm(draft: Draft, detail: ReviewDetail) {
  const links = (detail.depotCorpList ?? []).map(({ id, corp, corpID, depotID }) => ({ id, corp, corpID, depotID }))
  return { ...formMap('depotCorpList', links), ...formFields('applyProc', draft.record), ...alwaysSent(draft, detail) }
}

/**
 * corp and corpID of the first stored depot go into every line, also into those of further depots;
 * with no stored depot both are undefined. Fields of the same name from depotLine would win, being
 * spread later.
 */
function againForm(draft: Draft, detail: ReviewDetail, type: string) {
  const { corp, corpID } = detail.depotCorpList?.[0] ?? {}
  const { id, oneself, annexType } = draft.record
  const lines = draft.depots.map((depot) => ({ corp, corpID, ...depotLine(depot) }))
  return {
    ...formMap('depotCorpList', lines),
    ...formFields('applyProc', { oneself, annexType, id }),
    ...formFields('custMapNew', { ...companyFields(draft), id: detail.customer?.id }),
    'custMap.id': detail.customer?.id,
    type,
    oldID: detail.oldID,
    ...alwaysSent(draft, detail),
  }
}

const columnOf = (kind: 'plant' | 'warehouse', name: string, type: string): Column => ({
  kind,
  titles: { upload: `${name}资料上传`, view: `${name}现场资料查看`, again: `${name}资料上传` },
  // The ids are turned into text here, whether the list handed them over as numbers or as strings.
  detail: ({ id, adminIndexId, operation }) =>
    procLocalDetail({
      'applyProc.id': String(id),
      'adminIndex.id': String(adminIndexId),
      operation: String(operation),
      type,
    }),
  prepare,
  papers: () => [],
  lookUps: () => ({ company: getProduction() ? { capitals: 'both' } : undefined }),
  cards: PlantCards,
  // Depots are checked before the scene, so a gap in a depot is named even if the videos are
  // wanting too.
  lack: (draft) => depotsLack(draft.depots, draft.files) ?? sceneLack(draft),
  save: (draft, detail) =>
    draft.mode === 'again'
      ? saveProcLocalAgain(againForm(draft, detail, type))
      : saveProcLocal(uploadForm(draft, detail)),
})

export const plantColumn = columnOf('plant', '加工商', '18')
export const warehouseColumn = columnOf('warehouse', '仓库', '89')

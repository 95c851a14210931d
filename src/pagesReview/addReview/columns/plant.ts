/*
 * Describes the applications of a plant and of a warehouse, which differ here only in kind and
 * title. Both start with one empty depot, and the steps check the real name, the depots and the
 * scene in turn. On sending, the depots of the draft become the lines of `depotCorpList`.
 */
import { formFields, formMap } from '@/common/formMap'
import { depotLine, depotsLack, emptyDepot } from '../../shared/depots/rules'
import type { Draft } from '../../shared/draft'
import { sceneLack } from '../../shared/scene/rules'
import SceneCard from '../../shared/scene/SceneCard.vue'
import type { Column } from '../column'
import RealNameCard from '../realName/RealNameCard.vue'
import { realNameLack } from '../realName/rules'
import PlantData from './PlantData.vue'

/** A change of company leaves the depots' documents behind, and the step bar leads past their check. */
const lastLack = (draft: Draft) => sceneLack(draft) ?? depotsLack(draft.depots, draft.files, { onlyRelinked: true })

function form({ depots, ids, line }: Draft) {
  // `id` comes after the spread, so every line carries the draft's `depotID`, whatever `depotLine`
  // gives.
  const lines = depots.map((depot) => ({ ...depotLine(depot), id: ids.depotID }))
  return {
    'applySale.custMapID': '',
    ...formFields('custMap', { isRealName: 1, id: '' }),
    'applyProc.remark': line.remark,
    ...formMap('depotCorpList', lines),
  }
}

const columnOf = (kind: 'plant' | 'warehouse', title: string): Column => ({
  kind,
  title,
  // `void` drops the new length that `push` returns, so `prepare` returns nothing.
  prepare: ({ depots }) => void depots.push(emptyDepot(0)),
  steps: [
    { label: '实名认证信息', cards: RealNameCard, lack: realNameLack },
    { label: '评审资料', cards: PlantData, lack: ({ depots, files }) => depotsLack(depots, files) },
    { label: '现场资料', cards: SceneCard, lack: lastLack },
  ],
  rules: { accept: 'agree', title: '加工商注册协议', load: () => import('../rules/plant') },
  form,
})

export const plantColumn = columnOf('plant', '新增加工商评审')
export const warehouseColumn = columnOf('warehouse', '新增仓库评审')

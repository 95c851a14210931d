import type { Stages } from '@/api/order/order'
import { exceeds, type Figure } from '@/common/decimal'
import { money, tons } from '@/common/figures'
import type { Status } from '@/components/records/StatusTag.vue'
import { openStage, stagesOf } from '@/composables/orderStages'
import type { Order } from '@/store/order'
import type { Step } from '../shared/StepList.vue'

type Key = keyof Stages
type Figures = NonNullable<Stages[Key]>

const due = (amount: Figure, text: string): Status => ({ tone: exceeds(amount, 0) ? 'waiting' : 'approved', text })
/** What has gone through a stage, and what is still due in it. */
function progress(key: Key, { weight, noGather, inWeight, toWeight }: Figures): Partial<Step> {
  if (key === 'newPay') return {}
  const gone = key === 'changeOwner' ? inWeight : weight
  const tags: { [key in Key]?: Status } = {
    saleIndex: due(noGather, `待收款${money(noGather)}元`),
    changeOwner: due(toWeight, `待入库${tons(toWeight)}吨`),
  }
  return { state: exceeds(gone, 0) ? 'begun' : 'offered', note: `${tons(gone)}吨`, tag: tags[key] }
}

/** An order's stages as its hub shows them: each leads on once the order offers it, the settlement always. */
export function stepsOf({ transType }: Order, offered: Stages, orderID: number | string): Step[] {
  const stages = stagesOf(transType, orderID).filter(({ key }) => key !== 'procIndex' || Number(transType) > 3)
  return stages.map((stage) => {
    const { key, name, screen } = stage
    const figures = key && offered[key]
    const isOffered = figures || !key
    return {
      title: name,
      state: isOffered ? 'offered' : 'later',
      open: isOffered && screen ? () => openStage(stage) : undefined,
      ...(figures && progress(key, figures)),
    }
  })
}

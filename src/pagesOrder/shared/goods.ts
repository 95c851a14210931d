import type { PickBillLine, PickBillMain, Stock } from '@/api/order/goods'
import { sameCode } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { formMap } from '@/common/formMap'
import type { Status } from '@/components/records/StatusTag.vue'

/** What a transport bill or a bill of lading is for. */
export const sortTypes = { short: 11, carrier: 22, pickUp: 33 }
export const isShort = ({ sortType }: Pick<PickBillMain, 'sortType'>) => sameCode(sortType, sortTypes.short)
export const isCarried = ({ sortType }: Pick<PickBillMain, 'sortType'>) => sameCode(sortType, sortTypes.carrier)
export const isPickUp = ({ sortType }: Pick<PickBillMain, 'sortType'>) => sameCode(sortType, sortTypes.pickUp)

type Reviewed = Pick<PickBillMain, 'permit'>
export const isWaiting = ({ permit }: Reviewed) => sameCode(permit, 0)
export const isApproved = ({ permit }: Reviewed) => sameCode(permit, 1)
export const isReturned = ({ permit }: Reviewed) => sameCode(permit, -1)

export const outStates = {
  ready: { tone: 'running', text: '可出库' },
  applied: { tone: 'waiting', text: '待确认' },
  returned: { tone: 'refused', text: '退回' },
  out: { tone: 'approved', text: '已出库' },
} satisfies Record<string, Status>
/** How far the goods of a bill of lading are on their way out of the warehouse. */
export function outStateOf({ isOut, outPermit }: PickBillMain): keyof typeof outStates | undefined {
  if (sameCode(isOut, 1)) return 'out'
  if (sameCode(outPermit, 1)) return 'applied'
  if (sameCode(outPermit, -1)) return 'returned'
  return sameCode(outPermit, 0) ? 'ready' : undefined
}

/** What the out-of-warehouse screen is opened for, as its `status`. */
export const outPurposes = { addFiles: 0, apply: 1, view: 2 }
/** Processed goods have no in-weight. */
export const isProcessed = ({ isHaveProc }: PickBillLine) => sameCode(isHaveProc, 1)
/** The pledge business for customers' companies. */
export const isPledge = ({ orderConTypeName }: { orderConTypeName?: string | null }) =>
  orderConTypeName === '客户单位Marovel业务'

/** A figure that is typed to its end: no sign, and no point without digits on both sides. */
export const isTypedOut = (figure: Figure) => /^\d+(\.\d+)?$/.test(String(figure ?? ''))

/** Every line that is shown goes with its weight. The back-end takes those that name their stock: the ticked ones. */
export const stockFields = <Line extends Stock>(
  lines: Line[],
  isTicked: (line: Line) => boolean,
  weightOf = (line: Line) => line.weight,
) =>
  formMap(
    'stocks',
    lines.map((line) => ({ weight: weightOf(line), ...(isTicked(line) && { stockID: line.stockID }) })),
  )

/** Stands below an order's goods. */
export const endText = '已经到底咯，以下没有信息啦...'

export const outDocumentTip =
  '1.只允许上传仓库出库码单，否则核查不通过。2.仓库单据必须按仓库出库单据模板进行确认，其他单据无效，没有模板的必须上传客户签收单模板'

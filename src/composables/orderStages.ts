import { orderInfo, type Stages } from '@/api/order/order'
import { sameCode, type Id } from '@/common/codes'
import { dropBelow, openPage, replacePage, type Given, type Page, type ParamsOf, type Path } from '@/shell/pages'
import { hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'
import type { Order } from '@/store/order'
import { newestOnly } from './newest'
import { whyNone } from './refusal'

interface Stage {
  id: number
  /** What the order offers when the stage is open; the settlement always is. */
  key?: keyof Stages
  name: string
  screen?: { path: Path; params: object }
}

/** What depends on how the goods reach the customer: 1 to 3 straight from the supplier, 4 to 6 through a warehouse. */
const ways: { [transType: number]: { entry: string; transport: string } } = {
  1: { entry: '供应商发货确认', transport: '' },
  2: { entry: '供应商发货确认', transport: '运输合同' },
  3: { entry: '供应商发货确认', transport: '' },
  4: { entry: '采购货物入库', transport: '转货权申请' },
  5: { entry: '采购货物入库', transport: '运输合同' },
  6: { entry: '采购货物入库', transport: '自提确认' },
}

const to = <P extends Path>(path: P, params: ParamsOf<P>) => ({ path, params })

/** Every stage that an order can go through, with the screen that it opens. */
export function stagesOf(way: Order['transType'], orderID: Id): Stage[] {
  const transType = way ?? ''
  const type = Number(transType)
  const { entry, transport } = ways[type] ?? { entry: '货权入库', transport: '货物运输' }
  const order = { orderID }
  const pickUp = ways[type] && to('/pagesOrder/checkPickSince/checkPickSince', { orderID, transType })
  const carrier = to('/pagesOrder/checkPickSince/trans', order)
  const sign = (index: 6 | 7) => to('/pagesOrder/sign/sign', { orderID, transType, index })
  const pay = to('/pagesOrder/apply/apply', order)
  const settle = to('/pagesOrder/bal/bal', order)

  const start: Stage[] = [
    { id: 0, key: 'saleIndex', name: '销售合同', screen: to('/pagesOrder/sale/sale', order) },
    { id: 1, key: 'purIndex', name: '采购合同', screen: to('/pagesOrder/pur/pur', order) },
    { id: 2, key: 'changeOwner', name: entry, screen: to('/pagesOrder/changeOwner/changeOwner', order) },
    { id: 3, key: 'shortTrans', name: type > 3 ? '短驳' : '', screen: to('/pagesOrder/shortTrans/shortTrans', order) },
    { id: 4, key: 'procIndex', name: '加工', screen: to('/pagesOrder/process/process', order) },
    { id: 5, key: 'trans', name: transport, screen: type === 5 ? carrier : pickUp },
  ]
  const end: Stage[] =
    type > 3
      ? [
          { id: 6, key: 'sign', name: '出库申请', screen: sign(6) },
          { id: 7, key: 'sign', name: '签收确认', screen: sign(7) },
          { id: 8, key: 'newPay', name: '付款申请', screen: pay },
          { id: 9, name: '对账/结算', screen: settle },
        ]
      : [
          { id: 6, key: 'sign', name: '客户签收确认', screen: sign(6) },
          { id: 7, key: 'newPay', name: '付款申请', screen: pay },
          { id: 8, name: '对账/结算', screen: settle },
        ]
  return [...start.filter(({ name }) => name), ...end]
}

/** Screens of a stage that it doesn't open itself, or not for every order. */
const furtherScreens = (transType: Order['transType']): { [path in Path]?: number } => ({
  '/pagesOrder/shortTrans/inWareApply': 3,
  '/pagesOrder/checkPickSince/checkPickSince': 5,
  '/pagesOrder/checkPickSince/trans': 5,
  '/pagesOrder/sign/invoiceApply': Number(transType) > 3 ? 7 : 6,
})

/** The stage that a page shows, however it was reached. Of two stages with one screen, `index` names the open one. */
export function stageOf({ path, params }: Page, { transType, id }: Order) {
  const stages = stagesOf(transType, id).filter(({ screen }) => screen?.path === path)
  const stage = stages.find((one) => sameCode(one.id, params.index as Id)) ?? stages[0]
  return stage?.id ?? furtherScreens(transType)[path as Path]
}

let askedFor: string
const [forStages, forCheck] = [newestOnly(), newestOnly()]

/**
 * Fetches an order and keeps it for the screens of its stages, unless it or another has been asked for since; or why it
 * didn't come.
 */
export async function getMenu(orderID: Id, build = true) {
  askedFor = String(orderID)
  const isNewest = (build ? forStages : forCheck)()
  const reply = await orderInfo(orderID)
  if (!hasCode(reply, 200) || !reply.data?.order) return whyNone(reply)
  const { order, qkywmlv } = reply.data
  const offered = reply.data.orderInfo ?? {}
  const tabs = stagesOf(order.transType, order.id)
    .filter(({ key }) => !key || key in offered)
    .map(({ id, name }) => ({ id, name }))
  const isKept = isNewest() && askedFor === String(orderID)
  if (isKept) storage.setAll({ qkywmlv: qkywmlv ?? undefined, orderInfo: order, ...(build && { saleTab: tabs }) })
  return { orderInfo: offered, order, margin: qkywmlv, tabs, isKept }
}

type Opener = <P extends Path>(path: P, ...params: Given<P>) => unknown

export function openStage({ id, screen }: Stage, open: Opener = openPage) {
  storage.set('MENU_ID', id)
  return screen && open(screen.path, screen.params as ParamsOf<Path>)
}

/** Opens a stage in the top screen's place. If it lies below as well, it goes from there. */
export const openInstead: Opener = (path, ...params) => {
  dropBelow(path)
  return replacePage(path, ...params)
}

/**
 * Stages lead to one another in circles. So that the pile doesn't grow with every round, only the one that the user comes
 * from stays below.
 */
export const openAbove: Opener = (path, ...params) => {
  dropBelow((passed) => passed.startsWith('/pagesOrder/'))
  return openPage(path, ...params)
}

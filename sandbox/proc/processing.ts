/*
 * Answers for processing orders: their list, their details, the company's agreement and the
 * cancelling of lines. The handlers share `plant.orders` and change the orders in place, so a
 * later request sees the result. An order moves from review through agreement into work, and `cut`
 * is called either by the staff some time after the agreement or at once when a cancellation
 * leaves only lines already cut. A line with `products` counts as cut and can no longer be
 * cancelled.
 */
import { Hono } from 'hono'
import { newestFirst, now, secondsUntil } from '../days.ts'
import { sum } from '../exact.ts'
import { answer, byID, idsIn } from '../forms.ts'
import type { World } from '../world.ts'
import { cut, isSlit, passWeightOf, procTypes, remainderOf } from './cutting.ts'
import { answersAbout, goodsOf, headOf, ok, paged, paperMatches, refused } from './replies.ts'
import { billType, isLive, operator, orderPermit, type Order, type OrderLine, type Pass } from './state.ts'

/** Only an order that the platform wrote for the company wants its agreement. */
const writtenByPlatform = 1

/**
 * A status without an entry here, or none at all, lets every order through.
 */
const tabs: { [orderStatus: string]: (order: Order) => boolean } = {
  1: ({ permit }) => permit <= orderPermit.reviewed,
  2: (order) => isLive(order) && order.permit >= orderPermit.inWork && !order.doneDate,
  3: ({ doneDate }) => Boolean(doneDate),
}

export const orderRow = (order: Order) => ({
  ...headOf(order),
  billType: billType.processing,
  procTypeName: order.procTypeName,
  procWeight: sum(order.lines, passWeightOf),
  permit: order.permit,
  isUserConfirm: order.isUserConfirm,
  createBillType: order.createBillType,
  arrangementStatus: order.isArranged ? '1' : '0',
  checkFlag: order.doneDate ? 1 : 0,
  leaveTime: order.permit <= orderPermit.reviewed ? secondsUntil(order.reviewEnd) : 0,
  procTime: order.isArranged && !order.doneDate ? `预计${order.preDate.slice(5)}完工` : '',
})

/**
 * `ishide` goes out as the text "true" or "false", not as a boolean.
 */
const itemsOf = (pass: Pass) =>
  pass.cuts.map((item) => ({
    ...item,
    ishide: String(!isSlit(pass)),
    knifeCount: pass.knifeCount ?? 0,
    externalDiameter: isSlit(pass) ? 1.2 : null,
  }))
/**
 * Keys count from 1: a line with two passes gives an object with the keys 1 and 2.
 */
const byPass = <Value>({ passes }: OrderLine, of: (pass: Pass) => Value) =>
  Object.fromEntries(passes.map((pass, at) => [at + 1, of(pass)]))
const lineRow = (line: OrderLine) => ({
  ...goodsOf(line),
  isprocend: line.products ? 1 : 0,
  modifyFlag: line.products ? 1 : 0,
  beyondWeight: remainderOf(line),
  map_temp: byPass(line, itemsOf),
  map_z: byPass(line, ({ weight }) => weight),
})

const requirements = {
  packTypeName: '普通包装',
  notice: '首件检验合格后再批量加工',
  laminaTion: '贴膜要求:不贴膜',
  procRequireMent: '板面不得有划伤、压痕，成品分规格打包。',
}
const ProcMainDemand = {
  inDiameter: '508',
  tagHandleTypeName: '原标签处理:撕除',
  outTagTypeName: '出库机打标签:中性标签',
  outWeightTagTypeName: '出库重量要求-过磅',
  accessHandleTagTypeName: '余料处理:随货带走',
  lengthTolerance: '长度公差:±1mm',
  ragTolerance: '毛刺公差:≤0.05mm',
  rejectsSave: '不良品:单独打包',
  corpIsShow: '',
}

/** Orders to slit, cut or rewind the company's coils. */
export function processing({ plant, staff }: World) {
  // A function rather than the array itself, so the orders are looked up when a request comes.
  const about = answersAbout(() => plant.orders, '加工单不存在')

  const list = answer((form) => {
    const found = plant.orders.filter((order) => (tabs[form.orderStatus]?.(order) ?? true) && paperMatches(form, order))
    return ok(paged(form, newestFirst(found, (order) => order.createDate).map(orderRow)))
  })

  const detail = about((order) => {
    const procMain = {
      ...orderRow(order),
      ...procTypes[order.procTypeName],
      ...requirements,
      balType: ['有货月结', '现结', '清仓结算'][order.payType],
      // The date that the company asked for stands until the review has promised one.
      preDate: order.permit === orderPermit.inReview ? null : order.preDate,
      delIDate: order.preDate,
      integralOperator: operator,
    }
    return ok({ procMain, procLines: order.lines.map(lineRow), ProcMainDemand })
  })

  const agree = about((order) => {
    // The permit must be exactly `reviewed`, so a second agreement is refused once the first has
    // moved it on.
    if (order.permit !== orderPermit.reviewed || order.createBillType !== writtenByPlatform) {
      return refused('该加工单当前不能确认')
    }
    order.permit = orderPermit.inWork
    order.isUserConfirm = 1
    order.isArranged = true
    // `now()` stands inside the callback, so the cut gets the time at which it happens, not that
    // of the agreement.
    staff.later(() => cut(plant, order, now()), 30)
    return ok()
  })

  const cancel = about((order, { idStr }) => {
    const ids = idsIn(idStr)
    const open = order.lines.filter(({ products }) => !products)
    // The whole choice is checked before anything changes: one unknown or already cut line, or an
    // empty choice, refuses the request.
    if (!isLive(order) || !ids.length || !ids.every((id) => byID(open, id))) return refused('所选明细不能取消')
    order.lines = order.lines.filter(({ id }) => !ids.includes(id))
    if (!order.lines.length) {
      order.permit = orderPermit.cancelled
      // With one line cut and one open, cancelling the open one leaves nothing to wait for, so
      // `cut` is called right away.
      order.isArranged = false
    } else if (order.lines.every(({ products }) => products)) cut(plant, order, now())
    return ok()
  })

  return new Hono()
    .post('/searchAllProcMainListForInfo', list)
    .post('/searchProcMainDetail', detail)
    .post('/updateProcMainOfPermitSure', agree)
    .post('/updateProcMainOfCancel', cancel)
}

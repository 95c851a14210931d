/*
 * Answers requests about trade orders from one shared array, `orders` in the world it gets, so a
 * cancelled or saved order shows up in the next list. Order objects come from one builder that
 * lays overrides over defaults, both for the seeded list and for orders sent in a form. Building
 * the routes also files two documents for each order then present, so it should happen once per
 * world. Lists leave out an order's lines and stages; the stages travel separately with the single
 * order, and they also decide whether it can be cancelled.
 */
import { Hono } from 'hono'
import { accounts, caller } from '../accounts.ts'
import { pagerOf } from '../pager.ts'
import type { World } from '../world.ts'

/** How the goods reach the customer. */
const transTypes: { [transType: number]: string } = {
  1: '直发-供应商送货客户签收',
  2: '直发-我司代运',
  3: '直发-客户自提自备车',
  4: '转货权-直接转货权',
  5: '转货权-客户自提帮找车',
  6: '转货权-客户自提自备车',
}

const goods = [
  { steNameID: 11, steName: '热轧卷板', steSpec: '4.75*1500*C', steQuality: 'Q235B', steArea: '岑北钢厂' },
  { steNameID: 12, steName: 'H型钢', steSpec: '300*300*10*15', steQuality: 'Q355B', steArea: '沣南钢铁' },
  { steNameID: 13, steName: '镀锌板卷', steSpec: '1.2*1250*C', steQuality: 'DX51D+Z', steArea: '昱衡钢铁' },
]
/**
 * `at` chooses the goods in rotation and also shifts the ids, which don't wrap. With `at` 1 the
 * line is H型钢 with steSpecID 22 and quantity 13; with `at` 3 the goods would start again at 热轧卷板
 * while steSpecID went on to 24.
 */
const line = (id: number, at: number, weight: number) => ({
  id,
  ...goods[at % goods.length]!,
  steSortID: 1,
  steSort: '板材',
  steSpecID: 21 + at,
  steQualityID: 31 + at,
  steAreaID: 41 + at,
  measure: 14002,
  measureName: '过磅',
  unit: 15006,
  unitName: '吨',
  weight,
  quantity: 12 + at,
})

type Stage = 'saleIndex' | 'purIndex' | 'changeOwner' | 'shortTrans' | 'procIndex' | 'trans' | 'sign' | 'newPay'
/** What an order offers. A stage with a weight has a valid contract. */
type Stages = { [stage in Stage]?: { [figure: string]: number } }
/**
 * Later spreads win, so 'changeOwner' loses its plain weight and gets two figures that add up to
 * it: 320.5 is split into 32.56 and about 287.94. The sales stage is there even without keys, and
 * passing 'saleIndex' as a key would drop its `noGather`.
 */
const stages = (weight: number, noGather: number, ...keys: Stage[]): Stages => ({
  saleIndex: { weight, noGather },
  ...Object.fromEntries(keys.map((key) => [key, { weight }])),
  ...(keys.includes('changeOwner') && { changeOwner: { toWeight: 32.56, inWeight: weight - 32.56 } }),
})

/**
 * `more` comes last and replaces whole top-level fields, so an override of `stages` or `lines`
 * must be complete. It is cloned because constants such as `all` and `entered` serve several
 * orders, and a change to one order's nested data would otherwise reach the others. The default
 * `saleOrderID` follows from the id: 90318 gives 30318.
 */
const order = (id: number, transType: number, corp: string, more: object = {}) => ({
  id,
  corp,
  overDays: 0,
  /** 0: entered only; 1: with a sales contract. */
  status: 1,
  orderType: 1,
  saleOrderID: (id - 60000) as number | null,
  submitType: 1,
  zyType: 1,
  isNew: 0,
  conType: 131009,
  conTypeName: '供应链业务',
  transType,
  transTypeName: transTypes[transType]!,
  createDate: '2026-12-08',
  orderMoney: 1286400,
  gatherMoney: 860000,
  payMoney: 1102300,
  signedMoney: 980000,
  saleVoiceMoney: 860000,
  unGatherMoney: 426400,
  stockWeight: 32.56,
  statusCount: 2,
  outType: 3002,
  payDate: '2027-01-07',
  grossType: '1',
  executeStatus: '2',
  isgrossend: 0,
  isCancel: 0,
  isTeamDividend: 0,
  saleBackDate: '2026-12-20 00:00:00',
  isSaleBack: 1,
  pickBackDate: '2026-12-28 00:00:00',
  isPickBack: 0,
  applyVoiceBackDate: null as string | null,
  isApplyVoiceBack: 0,
  sinceBackDate: null as string | null,
  isSinceBack: 0,
  stages: stages(320.5, 426400, 'purIndex', 'changeOwner'),
  lines: [line(id * 10 + 1, 0, 252.36), line(id * 10 + 2, 1, 68.14)],
  ...structuredClone(more),
})
/**
 * Holds the default fields only, as `more` is typed as a plain object. The compiler therefore
 * doesn't notice a misspelt override, and an extra field such as `custMapID` isn't visible in this
 * type.
 */
export type SeededOrder = ReturnType<typeof order>

/**
 * Has no `unGatherMoney`, so each order that uses it must set that itself or keep the default of
 * 426400.
 */
const nothingYet = {
  gatherMoney: 0,
  payMoney: 0,
  signedMoney: 0,
  saleVoiceMoney: 0,
  stockWeight: 0,
  statusCount: 0,
  isSaleBack: 0,
}
/**
 * `stages(0, 0)` still gives a sales stage, but its weight of 0 counts as no contract when the
 * order is cancelled.
 */
const entered = { ...nothingYet, status: 0, saleOrderID: null, executeStatus: '1', stages: stages(0, 0) }
/**
 * The gathered sum equals the default `orderMoney`, which is why nothing is left to gather. An
 * order with another sum would need its own figures.
 */
const settled = { gatherMoney: 1286400, unGatherMoney: 0, stockWeight: 0, statusCount: 3, isPickBack: 1 }
const all = stages(320.5, 0, 'purIndex', 'changeOwner', 'shortTrans', 'procIndex', 'trans', 'sign', 'newPay')

/** A merchant's trade orders, the newest first: every way of delivery, and every state. */
export const seededOrders = () => [
  order(90318, 4, '江苏澜沣金属材料有限公司', { overDays: 12, isTeamDividend: 1, payDate: '2026-12-14' }),
  order(90316, 5, '内蒙古呼伦贝尔澜沣昱衡重型装备制造与钢结构工程集团有限责任公司', {
    orderType: 2,
    conType: 131006,
    conTypeName: '款到卸货',
    orderMoney: 12345678.9,
    gatherMoney: 12345678.9,
    payMoney: 11870250,
    signedMoney: 10922300.55,
    saleVoiceMoney: 9800000,
    unGatherMoney: 0,
    stockWeight: 1204.385,
    stages: all,
  }),
  order(90311, 1, '上海稷川供应链管理有限公司', {
    ...nothingYet,
    createDate: '2026-12-03',
    orderMoney: 412000,
    unGatherMoney: 0,
    executeStatus: '5',
    isCancel: 1,
    stages: stages(0, 0),
  }),
  order(90297, 1, '无锡祁衡板材加工厂', {
    ...entered,
    conType: 131001,
    conTypeName: '现款业务',
    createDate: '2026-11-28',
    orderMoney: 138720.5,
    unGatherMoney: 138720.5,
  }),
  order(90288, 6, '浙江岑岱钢结构有限公司', {
    ...settled,
    createDate: '2026-11-13',
    grossType: '2',
    executeStatus: '3',
    outType: 3001,
    stages: all,
  }),
  order(90281, 2, '昆山沣南精密机械有限公司', {
    createDate: '2026-11-10',
    conTypeName: '欠款业务',
    submitType: 2,
    zyType: 2,
    isNew: 1,
    stages: stages(320.5, 426400, 'purIndex', 'changeOwner', 'trans', 'sign', 'newPay'),
  }),
  order(90274, 3, '南通昱泽船舶配套有限公司', {
    createDate: '2026-11-06',
    stages: stages(320.5, 426400, 'purIndex', 'changeOwner', 'procIndex', 'trans', 'sign', 'newPay'),
  }),
  order(90267, 4, '安徽祁门塔吊制造有限公司', { createDate: '2026-11-02', stages: all }),
  order(90256, 1, '常州稷安汽车零部件有限公司', {
    createDate: '2026-10-28',
    stages: stages(320.5, 426400, 'purIndex', 'changeOwner', 'trans', 'sign', 'newPay'),
  }),
  order(90255, 1, '常州稷安汽车零部件有限公司', { ...entered, saleOrderID: 30255, createDate: '2026-10-28' }),
  // Entered only, and yet each has a contract that keeps it from being cancelled, and the last one money.
  ...(['saleIndex', 'purIndex', 'trans', 'shortTrans', 'procIndex', 'newPay'] as const).map((stage, at) =>
    order(90249 - at, 4, '宁波岑海集装箱有限公司', {
      ...entered,
      createDate: '2026-10-20',
      gatherMoney: stage === 'newPay' ? 50000 : 0,
      stages: { ...entered.stages, [stage]: { weight: 52.36, noGather: 0 } },
    }),
  ),
  ...Array.from({ length: 8 }, (_, at) =>
    order(90240 - at * 3, 1 + (at % 6), '山东沣泰石油装备有限公司', {
      ...settled,
      createDate: `2026-09-${28 - at * 3}`,
      executeStatus: at % 2 ? '4' : '3',
      isgrossend: 1,
      stages: all,
    }),
  ),
]

/** Why an order can't be cancelled: the contract that it still has. */
const refusals: [Stage, number][] = [
  ['saleIndex', -2],
  ['purIndex', -3],
  ['trans', -4],
  ['shortTrans', -5],
  ['procIndex', -6],
]
/**
 * Gives 1 when the order is now cancelled, otherwise a negative code for the first obstacle met.
 * An unknown order and one that is cancelled already both give -1.
 */
function cancel(found?: SeededOrder) {
  if (!found || found.isCancel) return -1
  // The order of `refusals` decides when several contracts exist: order 90318 has sales and
  // purchase weights and gets -2, not -3. A missing stage and a weight of 0 both let the search go
  // on.
  const contract = refusals.find(([stage]) => found.stages[stage]?.weight)
  if (contract) return contract[1]
  // Stages outside `refusals` don't block by themselves. The seeded order 90244 has only a
  // 'newPay' weight, so it gets this far and is refused with -8 for its 50000 gathered.
  if (found.gatherMoney || found.payMoney) return -8
  // The order stays in the array and is only marked, so lists go on showing it.
  Object.assign(found, { isCancel: 1, executeStatus: '5' })
  return 1
}

/** The fields of a form whose names begin so. */
const fieldsOf = (form: { [name: string]: unknown }, prefix: string) =>
  Object.fromEntries(
    Object.entries(form).flatMap(([name, value]) =>
      name.startsWith(prefix) ? [[name.slice(prefix.length), value]] : [],
    ),
  )
/**
 * Builds an order from a flat form whose keys look like `orderDetails[0].steName`. The way of
 * delivery is taken from the first line and stands for the whole order.
 */
function newOrder(id: number, form: { [name: string]: unknown }) {
  const lines: object[] = []
  // The length of `lines` is both the counter and the next index, so the body has to push once per
  // round. The first index without a `steName` ends the loop, and lines after such a gap are left
  // out.
  while (`orderDetails[${lines.length}].steName` in form) {
    lines.push({ id: id * 10 + lines.length + 1, ...fieldsOf(form, `orderDetails[${lines.length}].`) })
  }
  // The form's `order.` fields override the blank state, but those listed after them win over the
  // form: a sent `orderMoney` becomes 0. The 'sv-SE' locale writes the local date as
  // year-month-day, the same shape as the seeded dates.
  return order(id, Number(form['orderDetails[0].transType']), String(form['custMap.cust']), {
    ...entered,
    ...fieldsOf(form, 'order.'),
    custMapID: form['custMap.id'],
    createDate: new Date().toLocaleDateString('sv-SE'),
    orderMoney: 0,
    unGatherMoney: 0,
    lines,
  })
}

/** How an order is followed up. Its documents are stored as files of each record. */
const followUps = (id: number) => [
  {
    id: id * 10 + 2,
    executeStatus: 6,
    operator: '陈立群',
    isappend: 1,
    dispute: null,
    isPayLetter: 1,
    createUser: '林芷若',
    createDate: '2026-12-22 10:05:41',
    remark: '客户承诺元旦前付清',
  },
  {
    id: id * 10 + 1,
    executeStatus: 0,
    operator: '陈立群',
    isappend: null,
    dispute: null,
    isSaleBack: 1,
    isPickBack: 1,
    isSinceBack: 1,
    createUser: '周志远',
    createDate: '2026-12-15 16:30:12',
    remark: '',
  },
]

export const tradeOrders = ({ orders, files }: World) => {
  // Ids are compared as text because queries deliver strings. A missing parameter finds nothing.
  const find = (id?: string) => orders.find((one) => String(one.id) === id)
  // Fields set to undefined vanish when the answer is turned into JSON.
  const row = (one: SeededOrder) => ({ ...one, lines: undefined, stages: undefined })
  for (const { id } of orders) {
    // The `applyID` values match the ids of the order's follow-up records, which is how these find
    // their documents: order 90318 has records 903182 and 903181, and the first one's file gets id
    // 9031820.
    const stored = [
      { applyID: `${id}2`, tabletdID: '16', fileName: '付款承诺函.pdf' },
      { applyID: `${id}1`, tabletdID: '10', fileName: '销售合同盖章件.pdf' },
    ]
    for (const file of stored) {
      const filePath = 'sample/contract.pdf'
      files.push({ id: Number(file.applyID) * 10, ...file, nodeID: '1', filePath, fileUrl: filePath })
    }
  }

  return new Hono()
    .get('/wechat/order/orderList', (c) => {
      const { 'order.id': id, 'order.corp': corp = '' } = c.req.query()
      // An id has to match exactly and makes the company filter irrelevant. Without an id, part of
      // the company name is enough, and an empty name matches every order.
      const found = orders.filter((one) => (id ? String(one.id) === id : one.corp.includes(corp)))
      return c.json({ code: 200, data: { pager: pagerOf(c, found.map(row)) } })
    })
    .get('/wechat/order/orderInfo', (c) => {
      const found = find(c.req.query('orderID'))
      // The failure is told in the body; the HTTP status stays 200.
      if (!found) return c.json({ code: 500, msg: '订单不存在' })
      const qkywmlv = { k: 0.012, x: 0.008, pavexMoney: 0, cbMoney: found.payMoney, saleConMoney: found.orderMoney }
      return c.json({ code: 200, data: { order: row(found), orderInfo: found.stages, qkywmlv } })
    })
    .get('/order/deleteOrder', (c) => c.json({ code: cancel(find(c.req.query('orderIndex.orderID'))) }))
    .get('/wechat/order/orderShow', (c) => {
      const found = find(c.req.query('orderStatus.orderID'))
      // Only status '2' has follow-ups, so other orders get an empty list. For an unknown order
      // `pointOrder` is left out too.
      const listStatus = found?.executeStatus === '2' ? followUps(found.id) : []
      return c.json({ code: 200, data: { listStatus, pointOrder: found && row(found) } })
    })
    .get('/wechat/order/gatherDetail', (c) => {
      const sum = find(c.req.query('orderID'))?.gatherMoney ?? 0
      // The second payment is the remainder, so the two add up to the gathered sum despite
      // rounding: 12345678.9 becomes 6172839 and about 6172839.9.
      const first = Math.round(sum / 2)
      const gatherList = [
        { receiveDate: '2026-12-10', realPayMoney: first },
        { receiveDate: '2026-12-18', realPayMoney: sum - first },
      ]
      return c.json({ code: 200, data: { gatherList: sum ? gatherList : [] } })
    })
    .post('/wechat/established/established/findCredit', (c) => c.json(caller(c) !== accounts[3]))
    .post('/customized/saveOrderNew', async (c) => {
      // The highest id counts, not the first in the array. With the seeded orders the first new
      // one gets 90319, and `unshift` keeps the newest on top.
      const id = Math.max(...orders.map((one) => one.id)) + 1
      orders.unshift(newOrder(id, await c.req.json()))
      return c.json({ code: 1, data: id })
    })
}

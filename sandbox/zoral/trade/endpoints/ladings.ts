/*
 * Opens bills of lading on approved applications, and serves the form that prepares them. The
 * form, the check and the opening share openLines and depositDue, so what is offered, what is
 * tested and what is recorded follow the same rules. A request is first gathered by asked, which
 * changes nothing; check turns the result into a code, and open runs check again before it records
 * the bill. A recorded bill then follows its application, which closes its lines to later bills
 * and settles the question of the deposit.
 */
import { Hono, type Context } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure, rounded, sum, times } from '../../../exact.ts'
import type { World } from '../../../world.ts'
import { findBill, record } from '../bills.ts'
import { papersOf, stateOf } from '../figures.ts'
import { pickUpRow, transportRow } from '../goods/applications.ts'
import { destinationOf, hasNotPaid, lacksOriginal } from '../goods/customer.ts'
import { ladingDraft, ladingKindFor } from '../goods/ladings.ts'
import { billHead, depotOf, realNameRow, saleValueOf, stageOrder, stockRow } from '../goods/rows.ts'
import { byDepot, following, pickedFrom, untouched } from '../goods/trail.ts'
import { pickUp, shortTransport, transport } from '../kinds/goods.ts'
import type { Bill, Kind, Order, Trade } from '../model.ts'
import { balanceOf } from '../wallet.ts'
import { paysShare } from './sale.ts'

/**
 * A percentage, so calculations multiply it by 0.01 as well.
 */
const depositPercent = 2

/**
 * An application whose permit isn't 1 has no open lines. For an approved one, lines that a
 * following bill already uses drop out, which keeps a line from being released twice.
 */
const openLines = (order: Order, application: Bill) =>
  application.permit === 1 ? untouched(application.lines, following(order, application)) : []
const depositsFor = (order: Order, application: Bill) => following(order, application).filter(({ deposit }) => deposit)

/** While the contract's original is out, the wallet puts up a share of an application, with its first bill of lading. */
function depositDue(order: Order, application: Bill) {
  // An earlier bill with a deposit secures the whole application, so the share is asked for once.
  // The base is the application's full value and not just the picked lines: 50000 gives 50000 × 2
  // × 0.01 = 1000, even if the first bill takes a single line. Short transports put up nothing.
  const isSecured = !lacksOriginal(order) || realNameRow(order).sqsTakeBack || depositsFor(order, application).length
  if (isSecured || application.kind === shortTransport) return 0
  const value = sum(application.lines, (line) => saleValueOf(order, line))
  return rounded(times(value, depositPercent, 0.01))
}

/**
 * The two branches give the page different heads: a pick-up gets its addresses and its own main
 * row, a transport of either sort only a transport row. sumMoney drops to 0 as soon as pavexCount
 * is above 0.
 */
function ladingForm(trade: Trade, order: Order, application: Bill, merchant: Account) {
  const head =
    application.kind === pickUp
      ? {
          transBillMain: { ...billHead(order, application), sortType: 33, transPrice: 0 },
          steelPicksinceMain: pickUpRow(order, application),
          startAddrSince: depotOf(application.lines)?.depotAddress,
          endAddrSince: destinationOf(order),
        }
      : { transBillMain: transportRow(order, application) }
  return {
    ...head,
    order: stageOrder(order),
    stocks: openLines(order, application).map((line) => stockRow(order, line)),
    title: application.kind === shortTransport ? 'short' : 'trans',
    availablePavexMoney: balanceOf(trade, merchant),
    sumMoney: depositDue(order, application),
    pavexPercentage: depositPercent,
    pavexCount: depositsFor(order, application).length,
    isSaleBack: papersOf(order).isSaleBack,
    applyRealName: realNameRow(order),
    isCheckCon: 0,
    BHType: null,
  }
}

/** The application that a request names, with the lines of its `ids` if all of them are open. */
function asked({ trade }: World, c: Context) {
  const found = findBill(trade, c.req.query('transBillMain.id'), transport, shortTransport, pickUp)
  if (!found) return undefined
  const { order, bill: application } = found
  // An order's lines are picked only from those still open, so ids from an outdated page fail here
  // and open reports it.
  const lines = pickedFrom(openLines(order, application), c.req.queries('ids') ?? [])
  const deposit = depositDue(order, application)
  // An offer counts only when ispavex equals paysShare; otherwise it is 0 and a deposit that is
  // due counts as missing. The smaller of offer and balance must reach it: with 1000 due, an offer
  // of 1200 from a balance of 800 falls short.
  const offered = Number(c.req.query('ispavex')) === paysShare ? figure(c.req.query('psPavex')) : 0
  return {
    order,
    application,
    lines,
    deposit,
    lacksDeposit: deposit > Math.min(offered, balanceOf(trade, caller(c))),
  }
}
type Asked = ReturnType<typeof asked>

/** "1": it may be opened; "-1": not paid; "-2": the deposit is missing; "-3": the dividend has been paid out. */
function check(request: Asked) {
  // The order of the tests matters: "-1" is given only after the deposit has passed, so open can
  // let "-1" through for short transports without skipping an earlier refusal. "0" means that the
  // application wasn't found. The picked lines are not looked at here.
  if (!request) return '0'
  if (stateOf(request.order) === 4) return '-3'
  if (request.lacksDeposit) return '-2'
  return hasNotPaid(request.order) ? '-1' : '1'
}

function open(trade: Trade, request: Asked, days: number, by: Account) {
  // A missing application and lines that can't be picked share this message.
  if (!request?.lines) return { code: 500, msg: '所选明细已开提单，请刷新后重试' }
  const { order, application, lines, deposit } = request
  // One bill releases goods from a single depot, so a mixed selection must be split over several
  // bills.
  if (byDepot(lines).size > 1) return { code: 500, msg: '所选明细的仓库不一致' }
  // Goods that haven't been paid may still move between depots.
  const passing = application.kind === shortTransport ? ['1', '-1'] : ['1']
  if (!passing.includes(check(request))) return { code: 500, msg: '该订单目前不能开提单' }
  // The deposit recorded is the amount due, not the amount offered, so an offer of 1200 for 1000
  // due records 1000.
  const draft = { ...ladingDraft(order, application, lines, by), deposit, details: { days } }
  record(trade, order, ladingKindFor(application), draft)
  return { code: 200, msg: '提单生成成功' }
}

/** A bill of lading releases lines of an approved pick-up, transport or short transport. */
export function ladingEndpoints(world: World) {
  // The query key and the accepted kinds are fixed per route, so a pick-up's id given to the
  // transport form is answered as not found.
  const form =
    (key: string, ...kinds: Kind[]) =>
    (c: Context) => {
      const found = findBill(world.trade, c.req.query(key), ...kinds)
      if (!found) return c.json({ code: 500, msg: '单据不存在' })
      return c.json({ code: 200, data: ladingForm(world.trade, found.order, found.bill, caller(c)) })
    }

  return new Hono()
    .get('/wechat/trans/createPick', form('transBillMain.id', transport, shortTransport))
    .get('/wechat/trans/createPickForZT', form('steelPicksinceMain.id', pickUp))
    .get('/trans/isCanPick', (c) => c.json({ msg: check(asked(world, c)) }))
    .get('/trans/insertPick', (c) =>
      c.json(open(world.trade, asked(world, c), figure(c.req.query('transBillMain.days')), caller(c))),
    )
}

/*
 * Enters, finds and cancels orders in the trade's shared list. `enterOrder` turns a form's rows
 * into lines and puts the order in its place, the highest id first. Ids may come as text, since
 * the finders convert them before comparing.
 */
import { figure } from '../../exact.ts'
import { live } from './bills.ts'
import type { Customer } from './customers.ts'
import { unitPrices, type Fields, type Line, type Order, type Prices, type Terms, type Trade } from './model.ts'
import { credit } from './terms.ts'

export const findOrder = ({ orders }: Trade, id: unknown) => orders.find((order) => order.id === Number(id))

/**
 * Goes through the lines of all orders, and gives the order too, because a line doesn't name it.
 */
export function findLine({ orders }: Trade, id: unknown) {
  for (const order of orders) {
    const line = order.lines.find((one) => one.id === Number(id))
    if (line) return { order, line }
  }
  return undefined
}

const goodsFields = ['steSort', 'steName', 'steSpec', 'steQuality', 'steArea', 'depot']
  .flatMap((name) => [name, `${name}ID`])
  .concat('measure', 'measureName', 'unit', 'unitName')

/** What a form's row says of the goods. */
export const goodsOf = (row: Fields): Fields =>
  Object.fromEntries(goodsFields.filter((name) => name in row).map((name) => [name, row[name]]))
/**
 * A price of 0 becomes null, so an unpriced line never looks like one that is free.
 */
export const pricesOf = (row: Fields) =>
  Object.fromEntries(unitPrices.map((name) => [name, figure(row[name]) || null])) as Prices

/**
 * When the row names a lot of the stock, the lot's goods and purchase price come last and override
 * what the form says.
 */
function newLine({ stock }: Trade, id: number, row: Fields): Line {
  const lot = stock.find((one) => one.id === Number(row.stockID))
  return {
    id,
    goods: { unitName: '吨', depot: null, depotID: null, ...goodsOf(row), ...(lot && goodsOf(lot)) },
    weight: figure(row.weight),
    quantity: figure(row.quantity),
    ...pricesOf(row),
    ...(lot && { stockID: lot.id, purPrice: lot.unitPrice }),
  }
}

/**
 * Line ids follow from the order's: 90101 gets 9010101, 9010102 and so on, which leaves room for
 * 99 lines. The given terms are spread last and replace the defaults.
 */
export function enterOrder(trade: Trade, id: number, customer: Customer, terms: Partial<Terms>, rows: Fields[]) {
  const createDate = trade.now().slice(0, 10)
  const order: Order = {
    id,
    saleOrderID: null,
    customer,
    createDate,
    terms: {
      conType: credit,
      conTypeName: '供应链业务',
      transType: 4,
      priceType: 29001,
      priceTypeName: '全款',
      clearingFormName: '电汇',
      costs: '供方统结',
      delIDate: createDate,
      payDate: createDate,
      percentDate: '',
      detailAreas: '',
      grossType: '1',
      orderType: 1,
      submitType: 1,
      zyType: 1,
      isNew: 0,
      isTeamDividend: 0,
      ...terms,
    },
    lines: rows.map((row, at) => newLine(trade, id * 100 + at + 1, row)),
    bills: [],
    followUps: [],
    isCancelled: false,
  }
  trade.orders.push(order)
  trade.orders.sort((one, other) => other.id - one.id)
  return order
}

/** 1, or why not: the earliest kind of bill that the order still has. */
export function cancelOrder(order?: Order) {
  if (!order || order.isCancelled) return -1
  const refusals = live(order).map(({ kind }) => kind.keepsOrder ?? -7)
  // The codes are negative, so the largest is the one nearest to 0: of -7 and -3 the answer is -3.
  // The length is checked first because `Math.max` of nothing is -Infinity.
  if (refusals.length) return Math.max(...refusals)
  order.isCancelled = true
  return 1
}

/** A line as the stages show it. */
export const lineRow = (order: Order, { goods, ...line }: Line) => ({
  ...goods,
  ...line,
  mainID: order.id,
  isKcxd: Number(line.stockID !== undefined),
})

import { daysAfter, daysBetween, dayText } from '../../days.ts'
import { minus, plus, rounded, sum, times } from '../../exact.ts'
import { approved, live } from './bills.ts'
import { stockWeightOf } from './goods/trail.ts'
import type { Order, Paper, Stage, Total } from './model.ts'
import { cash, outTypeOf, pickUp, transTypes } from './terms.ts'

export const total = (order: Order, name: Total) =>
  sum(approved(order), (bill) => {
    const figure = bill.kind.adds?.[name]
    return figure && bill[figure]
  })

/** 1 待执行, 2 执行中, 3 已结算, 4 已分红, 5 已取消. */
export const stateOf = (order: Order) =>
  order.isCancelled ? 5 : Math.max(1, ...approved(order).map(({ kind }) => kind.reaches ?? 1))
export const isSettled = (order: Order) => [3, 4].includes(stateOf(order))

/** The customer owes nothing before its contract is approved, and nothing once the order is settled. */
export const unpaid = (order: Order) =>
  isSettled(order) ? 0 : Math.max(0, minus(total(order, 'saleConMoney'), total(order, 'gatherMoney')))

/** For how many days the customer has been late with what it owes. */
export const overDaysOf = (order: Order) =>
  unpaid(order) ? Math.max(0, daysBetween(order.terms.payDate, dayText())) : 0

export function papersOf({ terms, followUps }: Order) {
  const isBack = (paper: Paper) => Number(followUps.some((followUp) => followUp[paper]))
  const needsLetter = outTypeOf(terms) === pickUp && terms.conType !== cash
  const papers = {
    isSaleBack: isBack('isSaleBack'),
    isPickBack: isBack('isPickBack'),
    isApplyVoiceBack: isBack('isApplyVoiceBack'),
    isSinceBack: needsLetter ? isBack('isSinceBack') : 0,
  }
  return {
    ...papers,
    statusCount: Object.values(papers).filter(Boolean).length,
    saleBackDate: `${daysAfter(terms.delIDate, 7)} 00:00:00`,
    pickBackDate: `${daysAfter(terms.delIDate, 15)} 00:00:00`,
    applyVoiceBackDate: null,
    sinceBackDate: null,
  }
}

/** An order as the list, the hub and every stage have it. */
export function orderRow(order: Order) {
  const { id, saleOrderID, customer, createDate, terms, lines } = order
  const saleConMoney = total(order, 'saleConMoney')
  return {
    id,
    saleOrderID,
    corp: customer.corpName,
    createDate,
    ...terms,
    transTypeName: transTypes[terms.transType],
    outType: outTypeOf(terms),
    outTypeName: outTypeOf(terms) === pickUp ? '自提' : '代运',
    status: Number(saleConMoney > 0),
    executeStatus: String(stateOf(order)),
    isCancel: Number(order.isCancelled),
    isgrossend: Number(stateOf(order) === 4),
    overDays: overDaysOf(order),
    orderMoney: saleConMoney || rounded(sum(lines, ({ weight, salePrice }) => times(weight, salePrice))),
    gatherMoney: total(order, 'gatherMoney'),
    unGatherMoney: unpaid(order),
    payMoney: total(order, 'payMoney'),
    signedMoney: total(order, 'signedMoney'),
    saleVoiceMoney: total(order, 'saleVoiceMoney'),
    stockWeight: stockWeightOf(order),
    ...papersOf(order),
  }
}

/** The stages that an order offers, each with how far it has come. */
export function stagesOf(order: Order) {
  const inWeight = total(order, 'inWeight')
  const boughtWeight = total(order, 'boughtWeight')
  const figures: { [stage in Stage]: object } = {
    saleIndex: { weight: total(order, 'soldWeight'), noGather: unpaid(order) },
    purIndex: { weight: boughtWeight },
    changeOwner: { inWeight, toWeight: Math.max(0, minus(boughtWeight, inWeight)) },
    shortTrans: { weight: total(order, 'shortWeight') },
    procIndex: { weight: total(order, 'procWeight') },
    trans: { weight: total(order, 'transWeight') },
    sign: { weight: total(order, 'signedWeight') },
    newPay: {},
  }
  const offered: Stage[] = ['saleIndex', ...approved(order).flatMap(({ kind }) => kind.opens?.(order) ?? [])]
  return Object.fromEntries(offered.map((stage) => [stage, figures[stage]]))
}

/** What an order has cost so far, and the margin that it must keep. */
export const marginOf = (order: Order) => ({
  k: 0.012,
  y: 0.012,
  x: 0.008,
  days: Math.max(0, daysBetween(order.terms.delIDate, order.terms.payDate)),
  saleConMoney: total(order, 'saleConMoney'),
  cbMoney: sum(live(order), ({ kind, amount }) => (kind.isCost ? amount : 0)),
  pavexMoney: sum(live(order), ({ cover }) => cover),
})

/** What the wallet has to put up so that the order keeps its margin with one more cost, at this rate on costs. */
export function shortfallOf(order: Order, cost: number, rate: 'k' | 'y') {
  const { saleConMoney, cbMoney, x, pavexMoney, ...rates } = marginOf(order)
  return minus(times(plus(cbMoney, cost), plus(1, rates[rate])), times(saleConMoney, minus(1, x)), pavexMoney)
}

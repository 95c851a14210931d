/*
 * Turns contracts and their applications into the records that the overview of an order and its
 * settlement forms read. The sums come from signedOn, paidOn and openOn, and the flags from the
 * same checks that endings.ts applies, so a form and the decision on it agree. Nothing is stored
 * or changed here: each record is worked out from the order's bills when it is asked for. headOf
 * gives the forms of the four kinds their common head.
 */
import { divided, plus, sum } from '../../../exact.ts'
import { approved, billsOf, live, quantityOf, weightOf } from '../bills.ts'
import { orderRow } from '../figures.ts'
import { transportRow } from '../goods/applications.ts'
import { processingRow } from '../goods/processing.ts'
import { goodsRow } from '../goods/rows.ts'
import { chargeOf, deliveredLines, finalPriceOf, keptWeightOf } from '../goods/signed.ts'
import { purIDOf } from '../goods/trail.ts'
import { shortTransport, transport } from '../kinds/goods.ts'
import { invoice } from '../kinds/money.ts'
import { sale } from '../kinds/sale.ts'
import type { Bill, FiledLine, Kind, Order, Trade } from '../model.ts'
import {
  applicationRow,
  applicationsOn,
  contractRow,
  contractsOf,
  isContractSettled,
  paidOn,
  signedLinesOf,
  signedOn,
} from '../money/accounts.ts'
import { corpMoneyOf } from '../money/companies.ts'
import { penaltiesOf } from '../money/penalties.ts'
import { balanceOf, openOn } from './balance.ts'
import { hasMoved, hasPaidSuppliers, isAllOut, ladingsNotOut } from './endings.ts'

/** The `permit` of the last application that wasn't withdrawn; 2 without one. */
const statusOf = (order: Order, contract: Bill, role: Kind['role']) =>
  applicationsOn(order, contract, role).findLast(({ status }) => status === 0)?.permit ?? 2

function hubRow(order: Order, contract: Bill) {
  const row = contractRow(order, contract)
  const difMoney = openOn(order, contract)
  // 0 is waiting, 1 approved, -1 refused and 2 none. An approved difference shows as 2 again if
  // money is open: 1 with 50 open becomes 2, 1 with 0 open stays 1.
  const difStatus = statusOf(order, contract, 'difference')
  return {
    ...row,
    penalty: null,
    difMoney,
    // What has come up since an approved difference needs another.
    difStatus: difStatus === 1 && difMoney ? 2 : difStatus,
    balMoney: row.signMoney,
    balStatus: isContractSettled(order, contract) ? 1 : statusOf(order, contract, 'settlement'),
  }
}

/**
 * Kinds without a role, such as goods and payments, are left out, and so is what was withdrawn. A
 * difference shows the balance it leaves, so -1250 on 10,000 open reads 8750; an ending has no
 * balance and shows its amount. A balance of 0 is kept as 0.
 */
export const hubRecord = (trade: Trade, order: Order) => ({
  order: orderRow(order),
  contractInfoList: contractsOf(order).map((contract) => hubRow(order, contract)),
  applyBalMainList: billsOf(order)
    .filter(({ kind, status }) => kind.role && status === 0)
    .map((bill) => ({ ...applicationRow(trade, order, bill), applyMoney: bill.details.balance ?? bill.amount }))
    .toReversed(),
})

/** What all forms have. */
export function formRecord(trade: Trade, order: Order, { corp }: Bill) {
  // Both money fields carry the same balance of the contract's company, the customer on a sale and
  // the supplier on a purchase.
  const money = corpMoneyOf(trade, corp)
  return {
    sysOrderID: order.id,
    order: { ...orderRow(order), bizDate: order.createDate, tevOrCv: order.corvuOrderID ? 2 : 1 },
    corpMoney: { leftMoney: money, corpMoney: money },
    isVoice: Number(live(order, invoice).length > 0),
    isApplyBackCount: 0,
  }
}

/**
 * conWeight and conMoney are as contracted, before anything was signed for. The number of the
 * order's sale is null until a sale is approved.
 */
const headOf = (order: Order, { id, billNo, weight, amount }: Bill) => ({
  id,
  billNo,
  orderID: order.id,
  orderBillNo: approved(order, sale)[0]?.billNo ?? null,
  conWeight: weight,
  conMoney: amount,
  frontMoney: 0,
})

export function saleRecord(order: Order, contract: Bill) {
  const { corp, corpID, amount, details } = contract
  const { signWeight, signMoney } = signedOn(order, contract)
  // One answer feeds three flags: they are 1 while no goods have moved and turn 0 together.
  const isVoidable = Number(!hasMoved(order, contract))
  return {
    saleBillMain: {
      ...headOf(order, contract),
      corp,
      corpID,
      custName: corp,
      saleMoney: amount,
      gashMoney: paidOn(order, contract),
      outWeight: signWeight,
      outMoney: signMoney,
      signMoney,
      ...penaltiesOf(order),
    },
    fromType: isVoidable,
    isPickKTD: isVoidable,
    isPickAll: isVoidable,
    isFHOtherOrder: details.isFHOtherOrder ?? '0',
    isQuote: live(order, transport).some((bill) => bill.details.isQuote === 1) ? '1' : '0',
    payCashCount: Number(hasPaidSuppliers(order)),
    isStock: '1',
    isIn: '0',
    isCanBal: ladingsNotOut(order).length,
    removePenaltyOrder: 0,
    corpSufficeRateCount: 0,
  }
}

/**
 * Matched by the line of the order that both come from, since a delivered line doesn't carry the
 * id of the sale's line.
 */
export const deliveredOf = (order: Order, sold: FiledLine) =>
  deliveredLines(order).filter(({ lineID }) => lineID === sold.lineID)

/** One row for all that has been delivered of a line of the sale. */
export const soldRows = (order: Order, contract: Bill) =>
  contract.lines.flatMap((sold) => {
    const lines = deliveredOf(order, sold)
    // A line of which nothing has been delivered gets no row, which also keeps the division below
    // from an empty list.
    if (!lines[0]) return []
    // The price is an average over the weight kept: charges of 40,000 and 39,000 for 20 tons give
    // 3950. A change of price entered on this row is therefore meant for the sold line, named by
    // esLinkID, and not for one bundle.
    const outWeight = sum(lines, keptWeightOf)
    return {
      ...goodsRow(order, sold),
      id: lines[0].id,
      esLinkID: sold.id,
      unitPrice: divided(sum(lines, chargeOf), outWeight),
      quantity: quantityOf(lines),
      weight: weightOf(lines),
      outWeight,
      difPrice: 0,
    }
  })

/**
 * isCandel tells here whether something was paid, while on processing and transports it tells
 * whether goods have moved. isCanBack turns '0' with the first goods entered, as a refund is then
 * ruled out.
 */
export function purchaseRecord(order: Order, contract: Bill) {
  const signed = signedOn(order, contract)
  const paid = paidOn(order, contract)
  const isInLine = hasMoved(order, contract)
  return {
    purContractMain: { ...headOf(order, contract), sup: contract.corp, signMoney: signed.signMoney },
    applyBalMain: balanceOf(contract, openOn(order, contract)),
    ...signed,
    intoWeight: signed.signWeight,
    conMoney: contract.amount,
    prePayMoney: paid,
    prepayMoney: paid,
    prePayInterest: 0,
    preInterest: 0,
    penalty: 0,
    penaltyMoney: 0,
    isInLine: Number(isInLine),
    isCandel: Number(paid > 0),
    isCanBack: isInLine ? '0' : '1',
    isPayMoney: live(order, shortTransport).some((bill) => purIDOf(order, bill) === contract.id) ? '1' : '0',
  }
}

/** An entered line keeps as `details.proposal` what was saved for it and is not yet approved. */
export interface Proposal {
  /**
   * A change per ton and not a price: 3700 saved against 3800 is kept as -100.
   */
  difPrice: number
  surplusWeight: number
}

export const inboundRows = (order: Order, contract: Bill) =>
  signedLinesOf(order, contract).map((line) => {
    // Approving a difference clears the proposal, so both values fall back to 0 and the change is
    // part of unitPrice from then on. Until then a line at 3800 with -100 saved shows a balPrice
    // of 3700.
    const { difPrice = 0, surplusWeight = 0 } = (line.details?.proposal ?? {}) as Partial<Proposal>
    const unitPrice = finalPriceOf(line)
    return {
      ...goodsRow(order, line),
      dtLinkID: line.sourceID,
      orderID: order.id,
      unitPrice,
      realWeight: line.weight,
      surplusWeight,
      difPrice,
      balPrice: plus(unitPrice, difPrice),
      isChangFa: 0,
    }
  })

export function processingRecord(order: Order, contract: Bill) {
  const signed = signedOn(order, contract)
  // headOf is spread after processingRow, so its fields win where both have the same key. The same
  // goes for transportRow below.
  return {
    procBillMain: { ...processingRow(order, contract), ...headOf(order, contract), signMoney: signed.signMoney },
    ...signed,
    payMoney: paidOn(order, contract),
    procBillMoney: contract.amount,
    isCandel: Number(hasMoved(order, contract)),
  }
}

export function carriageRecord(order: Order, contract: Bill) {
  // totalMoney and moneySum keep the contracted amount, while qsMoney and balMoney follow what was
  // signed for.
  const { signWeight, signMoney } = signedOn(order, contract)
  // Both kinds of transport share this record, and isShort picks the type, its name and op_type.
  // isAllStockout is '0' once every lading is out and '1' before that.
  const isShort = contract.kind === shortTransport
  return {
    transBillMain: {
      ...transportRow(order, contract),
      ...headOf(order, contract),
      sortType: isShort ? 11 : 22,
      sortTypeName: isShort ? '短驳' : '运输',
      totalMoney: contract.amount,
      moneySum: contract.amount,
      qsWeight: signWeight,
      qsMoney: signMoney,
      balMoney: signMoney,
      payedMoney: paidOn(order, contract),
      remark: contract.remark || null,
    },
    op_type: isShort ? 'short' : 'trans',
    isCandel: Number(hasMoved(order, contract)),
    isAllStockout: isAllOut(order, contract) ? '0' : '1',
  }
}

/*
 * Checks the rules of refusal by tables, with no app or back-end involved. Each row alters a
 * contract that would pass, or a bare purchase, and names a part of the expected text or the word
 * passes. Several rows break more than one rule at once and so pin down which one is told first.
 */
import { expect, test } from 'vitest'
import type { CustomerRealName, PurBal, SaleBal } from '@/api/bal/settlement'
import { purchaseRefusal, realNameLack, saleRefusal, type Purpose } from './rules'

type SaleBill = Partial<SaleBal['saleBillMain']>
/**
 * By default 1000 is paid and signed for on order 7, so a row fails only through what it adds.
 */
const sale = (bill: SaleBill, rest: SaleBal): SaleBal => ({
  saleBillMain: { id: 1, orderID: 7, gashMoney: 1000, outMoney: 1000, outWeight: 2, ...bill },
  ...rest,
})
/**
 * No refusal reads as passes, which lets one column cover both outcomes. A fragment is enough, so
 * the wording around it may change.
 */
const toldIs = (told: string | undefined, part: string) => expect(told ?? 'passes').toContain(part)

/**
 * Just above the one yuan that may stay open, and a string, as figures may come either way.
 */
const interest = { isPenalty: 1, penaltyInterest: '1.01' }
const nothingSigned = { gashMoney: 0, outMoney: 0, outWeight: 0 }
/**
 * An hour before the day on which the waiver ends; the row with 2021-02-24 itself shows that this
 * day no longer counts.
 */
const early = { corpSufficeRateCount: 1, order: { bizDate: '2021-02-23 23:00:00' } }

// Order 8 is exempt from the penalty but not from the interest. The row with nothing paid also has
// 1000 receivable, yet the penalty must be told first. The pair 1023.13 and 1024.13 differs by
// exactly one yuan, which plain floating-point subtraction cannot be relied on to give.
test.each<[SaleBill, SaleBal, string]>([
  [{ isPenalty: 1, penaltyMoney: 1 }, {}, 'passes'],
  [{ isPenalty: '1', penaltyMoney: '1.01', gashMoney: 0 }, {}, '违约金待核销'],
  [{ isPenalty: 0, penaltyMoney: 50, penaltyInterest: 50 }, {}, 'passes'],
  [{ isPenalty: 1, penaltyMoney: 50, orderID: 8 }, {}, 'passes'],
  [{ ...interest, penaltyMoney: 50, orderID: 8 }, {}, '逾期付款利息'],
  [interest, { removePenaltyOrder: 1 }, 'passes'],
  [interest, early, 'passes'],
  [interest, { ...early, corpSufficeRateCount: 0 }, '逾期付款利息'],
  [interest, { ...early, order: { bizDate: '2021-02-24' } }, '逾期付款利息'],
  [interest, { ...early, order: null }, '逾期付款利息'],
  [{ outMoney: 998.5 }, {}, '有应付金额'],
  [{ outMoney: 1001.01 }, {}, '有应收金额'],
  [{ gashMoney: 1023.13, outMoney: 1024.13 }, {}, 'passes'],
  [{ outWeight: null }, {}, '尚未签收'],
  [nothingSigned, { isStock: '0', isIn: '0' }, '尚未签收'],
  [nothingSigned, { isStock: '0', isIn: '1' }, 'passes'],
  [{}, { isCanBal: 2 }, '未出库确认'],
])('settling a sale with %j and %j: %s', (bill, rest, told) => {
  // The list of exempt orders holds strings, while the bills have numbers.
  toldIs(saleRefusal(sale(bill, rest), { purpose: 'settle', remark: '' }, ['8']), told)
})

// The first row has open penalties, an open balance and unconfirmed pickups, none of which may
// hinder a void. The second has no note either, but the unreturned money is told first.
test.each<[SaleBill, SaleBal, remark: string, string]>([
  [{ ...interest, penaltyMoney: 50, outMoney: 0 }, { isCanBal: 1, order: { zyType: 1 } }, '退单', 'passes'],
  [{}, { payCashCount: 1 }, '', '款项尚未退回'],
  [{}, {}, '', '请先填写结算说明'],
  [{}, { isQuote: '1', order: { zyType: 2 } }, '退单', '帮找车'],
  [{}, { isQuote: '1', order: { zyType: 0 } }, '退单', 'passes'],
  [{}, { order: { zyType: 1 } }, '退单', '提单已出库'],
])('voiding a sale with %j, %j and the note "%s": %s', (bill, rest, remark, told) => {
  toldIs(saleRefusal(sale(bill, rest), { purpose: 'void', remark }, []), told)
})

const withoutLetter = { isRealName: 1, sqsTakeBack: 0 }
// The third column is undefined where nothing is lacking, true where the settlement stops and
// false for a mere warning. The same missing letter stops credit contracts only, and not even
// those when beforeTiming is set.
test.each<[CustomerRealName, string, stops?: boolean]>([
  [{ applyRealName: { isRealName: 1, sqsTakeBack: 1 } }, 'passes', undefined],
  [{ applyRealName: null, beforeTiming: true }, 'passes', undefined],
  [{ applyRealName: { isRealName: 0, sqsTakeBack: 1 } }, '尚未完成实名认证', true],
  [{ applyRealName: withoutLetter, order: { conType: '131009' } }, '不能结算', true],
  [{ applyRealName: withoutLetter, order: { conType: '131009' }, beforeTiming: true }, '请尽快收回', false],
  [{ applyRealName: withoutLetter, order: { conType: '131001' } }, '请尽快收回', false],
])('a customer with %j: %s', (status, told, stops) => {
  toldIs(realNameLack(status)?.text, told)
  expect(realNameLack(status)?.stops).toBe(stops)
})

/**
 * Open on both sides, so the row that settles shows that the receivable is told first.
 */
const owing = { applyBalMain: { balGatherMoney: '1.01', balPayMoney: 5 } }
// Voiding with goods and a transport fee must name the goods, while a refund ignores isPayMoney.
// An empty purchase passes all checks of figures and is stopped only by the missing note.
test.each<[Purpose, PurBal, remark: string, string]>([
  ['settle', { signWeight: 2, signMoney: 9, applyBalMain: { balPayMoney: 1 } }, '', 'passes'],
  ['settle', owing, '', '有应收金额'],
  ['settle', { signWeight: 2, signMoney: null }, '', '未入库'],
  ['void', owing, '退单', 'passes'],
  ['void', { signWeight: 0.5, isPayMoney: '1' }, '', '已有签收重量'],
  ['void', { isPayMoney: '1' }, '', '短驳流程'],
  ['void', { isCanBack: '0' }, '', '请先填写结算说明'],
  ['refund', { ...owing, isPayMoney: '1' }, '无货', 'passes'],
  ['refund', { signMoney: 1 }, '无货', '货物已入库'],
  ['refund', { isCanBack: '0' }, '无货', '货物已入库'],
  ['refund', {}, '', '请先填写结算说明'],
])('%s a purchase with %j and the note "%s": %s', (purpose, purchase, remark, told) => {
  toldIs(purchaseRefusal(purchase, { purpose, remark }), told)
})

/*
 * Lists open and settled fees and settles them in one of two ways: the company pays from its funds
 * and coupons, or asks another company to pay. Both ways start from `openFees`, so a fee that is
 * settled by one can't be picked again by the other. `toSettle` hands out the token that `pay`
 * demands, and a successful payment replaces it. A request to another company takes effect later,
 * when the staff acts, and until then it can be taken back.
 */
import { Hono, type Context } from 'hono'
import { daysAgo, now } from '../../days.ts'
import { figure, minus, plus } from '../../exact.ts'
import { answer, byID, has, is, type Form } from '../../forms.ts'
import type { World } from '../../world.ts'
import { companies, ownCompany } from '../companies.ts'
import { depotOf } from '../depots.ts'
import { profileOf } from '../profile/state.ts'
import { goodsOf, ok, refused } from '../replies.ts'
import type { Fee } from '../state.ts'
import { feeSumOf, fundOf, invoiceOf, markSettled, named, openFees, settle, usableCoupons, worthOf } from './books.ts'
import { feeRow, pagerFor, processorsList } from './rows.ts'

const daysToPay = 15
const initials: { [id: number]: string } = { 701: 'SZHYJXZZYXGS', 702: 'SZHYJXPJYXGS', 703: 'SHMCGTMYYXGS' }
const alreadyPaid = '所选费用已结算，请刷新后重试'

/** The fees that the company wants to pay itself, or why it can't. */
export function payable({ plant, plantBooks }: World, ids: unknown, amount: unknown) {
  // `named` drops repeated ids and gives nothing if one of them is no longer open. Naming 88001
  // twice with 3720 thus fails below, as the fee counts once, with 1860.
  const asked = named(openFees(plant), ids)
  if (!asked) return alreadyPaid
  // An invoice in the company's own name has no title, so this stops only fees that are invoiced
  // to somebody else.
  if (asked.some((fee) => invoiceOf(plantBooks, fee)?.title)) return '发票抬头与货主单位不一致，请找该单位代付'
  return feeSumOf(asked) === figure(amount) ? asked : '结算金额与费用合计不符'
}

/** Fees to settle and settled ones; payment from the funds, with coupons, or by another company. */
export function fees(world: World) {
  const { plant, plantBooks: books, staff } = world

  function pageOfFees(list: Fee[], form: Form, c: Context) {
    const owner = profileOf(world, c).basics.cust
    // A fee is flagged 1 if its date lies before the day 15 days ago, otherwise 0.
    const dueSince = daysAgo(daysToPay)
    const matching = list.filter(
      (fee) =>
        is(depotOf(fee.paper).procCorpID, form.procCorpID) &&
        is(fee.feeType, form.feeType) &&
        is(Number(fee.bizDate < dueSince), form.diffBizDateFlag),
    )
    return pagerFor(form.pager, matching, (fee) => {
      const invoice = invoiceOf(books, fee)
      // An invoice without a title is in the company's own name, so its id and name are filled in
      // for the row. A title that was just typed in has a name but no id, which makes `isreg` 0.
      const title = invoice && (invoice.title ?? { id: ownCompany.id, corpName: owner })
      return {
        ...feeRow(fee, owner),
        finalBizDate: fee.bizDate,
        procLineIdStr: fee.paper.lines.map(({ id }) => id).join(),
        agencyFlag: fee.payer ? 1 : 0,
        isInVoiced: invoice ? (invoice.voiceNo ? 2 : 1) : 0,
        invoiceFeeCorp: title?.corpName ?? '',
        invoiceFeeCorpID: title?.id ?? '',
        isreg: title?.id ? 1 : 0,
      }
    })
  }

  const toSettle = answer((form, c) =>
    ok({
      pager: pageOfFees(openFees(plant), form, c),
      processorsList,
      corpMoney: fundOf(books.entries, 'balance'),
      corpLeftMoney: fundOf(books.entries, 'oddments'),
      couponList: usableCoupons(books),
      leftMoney: worthOf(usableCoupons(books)),
      tokenID: books.tokenID,
    }),
  )
  const settled = answer((form, c) => ok({ pager: pageOfFees(books.settled, form, c) }))

  const goods = answer(({ mainID, oldBillNo }) => {
    const paper = plant.fees.find((fee) => fee.paper.id === figure(mainID) && is(fee.paper.billNo, oldBillNo))?.paper
    if (!paper) return refused('单据不存在')
    const work = { procTypeName: paper.procTypeName ?? '--', packName: paper.procTypeName ? '简包装' : '--' }
    return ok(
      paper.lines.map((line) => ({
        ...goodsOf(line),
        ...work,
        steSort: line.bundle.steSpec.endsWith('C') ? '卷' : '板',
      })),
    )
  })

  /** Pays, or tells why not. */
  function pay(form: Form) {
    // Checked before anything else, so a repeated request is told so and not that its fees are
    // already paid.
    if (form.tokenID !== books.tokenID) return '请勿重复提交'
    const asked = payable(world, form.idsStr, form.srealMoney)
    if (typeof asked === 'string') return asked
    // With the coupon switch off, ids that are sent along are ignored. With it on, an empty list
    // or one unusable coupon refuses the payment.
    const coupons = figure(form.isCoupon) ? named(usableCoupons(books), form.couponidsStr) : []
    if (!coupons) return '优惠券已失效，请重新选择'
    if (new Set(coupons.map(({ isgx }) => isgx)).size > 1) return '共享券与专用券不能同时使用'

    const type = figure(form.type)
    // A type other than 1, 2 or 3 leaves coupons as the only means. With type 3, `settle` empties
    // the oddments first: 4175.8 takes 3260.8 from them and 915 from the balance.
    const means = {
      coupons: worthOf(coupons),
      balance: type === 1 || type === 3 ? fundOf(books.entries, 'balance') : 0,
      oddments: type === 2 || type === 3 ? fundOf(books.entries, 'oddments') : 0,
    }
    // `settle` doesn't check that the means suffice, so this has to come before it.
    if (plus(...Object.values(means)) < feeSumOf(asked)) return '余额不足'

    // The entry counts coupons below 0; the sign is turned to get the amount to take off them.
    let toTake = minus(0, settle(books, asked, means, now()).coupons)
    // Coupons are emptied in turn: 60 out of two with 50 and 30 left takes 50 and 10, and the
    // second keeps 20.
    for (const coupon of coupons) {
      const taken = Math.min(toTake, coupon.leftMoney)
      coupon.leftMoney = minus(coupon.leftMoney, taken)
      toTake = minus(toTake, taken)
    }
    // Reached only after success, so a refused payment can be tried again with the same token.
    books.tokenID = crypto.randomUUID()
  }
  const payFromFunds = answer((form) => {
    const why = pay(form)
    return { code: 0, data: why ? { status: 2, msg: why } : { status: 1, msg: '支付成功' } }
  })

  const earlierAgents = answer(() =>
    ok(books.agents.map(({ id, corpName }) => ({ agencyCorpID: id, agencyCorp: corpName }))),
  )
  const others = companies.filter((company) => company !== ownCompany)
  // The search text may match the name or the initials.
  const searchAgents = answer((_, c) =>
    ok(others.filter(({ id, corpName }) => has(`${corpName} ${initials[id]}`, c.req.query('memoCode')))),
  )
  const askAgent = answer(({ id, feeCorpID }) => {
    const company = byID(others, feeCorpID)
    const asked = named(openFees(plant), id)
    if (!company) return ok({ code: 400, msg: '代付单位不存在' })
    if (!asked) return ok({ code: 400, msg: alreadyPaid })
    // A copy for each request: one that was taken back is not paid, even if the company is asked again.
    const payer = { ...company }
    for (const fee of asked) fee.payer = payer
    if (!books.agents.includes(company)) books.agents.unshift(company)
    const stillAsked = () => asked.filter((fee) => fee.payer === payer && !fee.isSettled)
    // What is still asked is worked out when the staff acts, not now, so fees released or paid in
    // the meantime drop out. No entry is made, because the company's funds don't move.
    staff.later(() => markSettled(books, stillAsked()), 15)
    return ok({ code: 200 })
  })
  const releaseAgent = answer((_, c) => {
    const asked = named(openFees(plant), c.req.query('idstr'))
    // One settled fee among the ids is enough to refuse, and then none of them is released.
    if (!asked) return { code: 400, msg: '代付单位已付款，无法退回' }
    for (const fee of asked) fee.payer = undefined
    return ok()
  })

  return new Hono()
    .post('/paymentForBalOfCustomer', toSettle)
    .post('/findGatherListForBalMent', settled)
    .post('/paymentShowDetail', goods)
    .post('/saveProcgetMoneyJiaGongByCustomer', payFromFunds)
    .post('/searchFeeProcAgency', earlierAgents)
    .post('/selectCorpForAgency', searchAgents)
    .post('/agencyConfim', askAgent)
    .post('/cancelFeeAgency', releaseAgent)
}

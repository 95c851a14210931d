/*
 * Lists the fees that wait for an invoice and the invoices themselves, and turns the first into
 * the second. Applying moves fees from `toInvoice` into a new invoice, whose number stays empty
 * until the staff acts. Amounts come from `invoiceSumOf`, so the lists, the detail and the check
 * on an application agree on leaving out what coupons paid.
 */
import { Hono, type Context } from 'hono'
import { now } from '../../days.ts'
import { figure } from '../../exact.ts'
import { answer, byID, is, type Form } from '../../forms.ts'
import type { World } from '../../world.ts'
import { companies, ownCompany } from '../companies.ts'
import { depotOf } from '../depots.ts'
import { profileOf } from '../profile/state.ts'
import { offered, refused } from '../replies.ts'
import { feeType, type Fee } from '../state.ts'
import { businessSumOf, invoiceSumOf, named, weightOf, type Invoice } from './books.ts'
import { feeRow, pagerFor, processorsList } from './rows.ts'

const kindNames = { [feeType.processing]: '加工发票', [feeType.storage]: '仓储发票', [feeType.scrap]: '废料发票' }

const matches = (form: Form, fee: Fee) =>
  is(depotOf(fee.paper).procCorpID, form.procCorpID) &&
  is(Number(fee.isSettled), form.balFlag) &&
  is(fee.paper.payType, form.payType)

/** Fees that wait for their invoice, and the invoices. */
export function invoices(world: World) {
  const { plantBooks: books, staff } = world
  const ownName = (c: Context) => profileOf(world, c).basics.cust
  // Raised before use, so the first invoice applied for gets 9601.
  let lastID = 9600

  const pending = answer((form, c) => {
    // One kind is listed at a time; without a choice it is processing.
    const kind = figure(form.feeType) || feeType.processing
    const matching = books.toInvoice.filter((fee) => fee.feeType === kind && matches(form, fee))
    const pager = pagerFor(form.pager, matching, (fee) => ({
      ...feeRow(fee, ownName(c)),
      realMoney: fee.realMoney ?? 0,
      couponSum: fee.couponSum ?? 0,
      balFlag: Number(fee.isSettled),
      gatherType: fee.gatherType ?? 1,
      feeCorp: fee.payer?.corpName ?? ownName(c),
      feeCorpID: fee.payer ? (fee.payer.id ?? 0) : ownCompany.id,
      weight: weightOf(fee),
    }))
    return offered({ pager, processorsList })
  })

  function invoiceRow({ id, title, voiceNo, createDate, fees }: Invoice, c: Context) {
    // The first fee names the kind for the whole invoice, so an invoice must never be empty.
    // `named` ensures that for new ones.
    const kind = fees[0]!.feeType
    return {
      id,
      corp: title?.corpName ?? ownName(c),
      voiceNo,
      createDate,
      moneySum: invoiceSumOf(fees),
      voiceNameTemp: kindNames[kind],
      billTypeName: kind === feeType.processing ? '加工发票单' : '其他费用',
    }
  }
  const issued = answer((form, c) => {
    // One matching fee brings in the whole invoice, and the total below counts all its fees, on
    // every page.
    const matching = books.invoices.filter(({ fees }) => fees.some((fee) => matches(form, fee)))
    const pager = pagerFor(form.pager, matching, (invoice) => invoiceRow(invoice, c))
    return offered({ pager, processorsList, moneySum: invoiceSumOf(matching.flatMap(({ fees }) => fees)) })
  })
  const detail = answer((_, c) => {
    const invoice = byID(books.invoices, c.req.query('mainID'))
    if (!invoice) return refused('发票不存在')
    const list = invoice.fees.map((fee) => ({
      allBillNo: fee.paper.billNo,
      feeTypeName: fee.feeTypeName,
      businessSum: businessSumOf(fee),
      moneySum: invoiceSumOf([fee]),
    }))
    return offered({ outputinVoiceMain: invoiceRow(invoice, c), pager: { list } })
  })

  const apply = answer((form, c) => {
    const refusal = (meg: string) => offered({ message: 'UNSUCC', meg })
    const fees = named(books.toInvoice, form.strIndex)
    if (!fees) return refusal('所选费用已申请开票，请勿重复申请')
    // For fees of 2602.5 with 50 paid by coupon, the sum asked for must be 2552.5.
    if (invoiceSumOf(fees) !== figure(form.voiceSum)) return refusal('开票金额与费用合计不符')

    // An unknown title id falls back to the company's own name.
    const corpName = byID(profileOf(world, c).titles, form.voiceinfoId)?.corpName ?? ownName(c)
    // A name among the known companies brings its id along; any other is kept as a bare name.
    const other = companies.find((company) => company.corpName === corpName) ?? { corpName }
    // No title stands for the company itself, and `payable` relies on that to let it pay these
    // fees.
    const title = corpName === ownName(c) ? undefined : other
    const invoice: Invoice = { id: ++lastID, title, voiceNo: '', createDate: now(), fees }
    books.invoices.unshift(invoice)
    // Taking the fees off the list is what makes a second application for them fail.
    books.toInvoice = books.toInvoice.filter((fee) => !fees.includes(fee))
    // Invoice 9601 gets the number 32109601.
    staff.later(() => (invoice.voiceNo = String(32100000 + invoice.id)))
    return offered({ message: 'SUCC' })
  })

  return new Hono()
    .post('/findPendingVoiceList', pending)
    .post('/findInvoicedList', issued)
    .post('/findInvoicedDetail', detail)
    .post('/applyInvoice', apply)
}

/*
 * Takes signed bills through reconciliation and invoicing and totals the money on the way. A trade
 * bill goes from toReconcile to reconciled, on to toInvoice when the staff have acted, and to
 * invoiced once an invoice is filed; a processing bill goes straight from toReconcile to invoiced.
 * All handlers work on world.carrier, and the filters run anew for each request because advance
 * replaces the bills array. Each change first looks its bills up among those still in the right
 * state.
 */
import { Hono, type Context } from 'hono'
import { figure, sum } from '../exact.ts'
import { fileAddress } from '../fileAddress.ts'
import { allOf, answer } from '../forms.ts'
import type { World } from '../world.ts'
import { ok, paged, refused, rowOf, seenBy } from './replies.ts'
import { addInvoice, advance, dueOf, freightOf, totalOf, type Bill, type Invoice } from './state.ts'

const changed = refused('所选账单的状态已变更，请返回后重新选择')
/** What `msg` says of a processing reconciliation, unless a bill's own hindrance does. */
const verdicts = { done: 0, failed: 1 }

export function settlement(world: World) {
  const toReconcile = (isMachining: boolean) =>
    world.carrier.bills.filter((bill) => bill.settlement === 'toReconcile' && bill.isMachining === isMachining)
  // Everything past toReconcile, invoiced bills included. Bills without a settlement aren't signed
  // yet and drop out.
  const reconciled = () => world.carrier.bills.filter((bill) => bill.settlement && bill.settlement !== 'toReconcile')
  const toInvoice = () => world.carrier.bills.filter((bill) => bill.settlement === 'toInvoice')

  // Both ways of invoicing end here. The invoice holds the same bill objects that advance has just
  // changed. addInvoice returns the very object it put in the list, so setting isPaid on it later
  // shows in the sums and the invoice list.
  function fileInvoice(bills: Bill[], filed: Pick<Invoice, 'voiceNo' | 'day' | 'pictures'>) {
    advance(world.carrier, bills, { settlement: 'invoiced' })
    const invoice = addInvoice(world.carrier, { ...filed, bills, isPaid: false })
    world.staff.later(() => (invoice.isPaid = true))
  }

  const sums = answer((form) => {
    const invoices = seenBy(form, world.carrier.invoices)
    const unpaid = invoices.filter(({ isPaid }) => !isPaid)
    const paid = invoices.filter(({ isPaid }) => isPaid)
    // Freight still to be reconciled is added unrounded, later stages in whole cents per bill: two
    // bills of 1055.925 make 2111.85 here, and rounding each first would be a cent off. moneySum3
    // is a part of moneySum2, while moneySum5 and moneySum6 divide up moneySum4.
    return ok({
      moneySum1: sum(seenBy(form, toReconcile(false)), freightOf),
      moneySum2: sum(seenBy(form, reconciled()), dueOf),
      moneySum3: sum(seenBy(form, toInvoice()), dueOf),
      moneySum4: sum(invoices, totalOf),
      moneySum5: sum(unpaid, totalOf),
      moneySum6: sum(paid, totalOf),
      moneySum7: sum(seenBy(form, toReconcile(true)), freightOf),
    })
  })

  const listToReconcile = answer((form) =>
    paged(form, seenBy(form, toReconcile(Number(form.isMachining) === 1)).map(rowOf)),
  )
  const listReconciled = answer((form) => paged(form, seenBy(form, reconciled()).map(rowOf)))

  const reconcileTrade = answer((form) => {
    const bills = allOf(seenBy(form, toReconcile(false)), form.id)
    if (!bills) return changed
    advance(world.carrier, bills, { settlement: 'reconciled' })
    // Until this callback runs, the bills count as reconciled but can't be invoiced.
    world.staff.later(() => advance(world.carrier, bills, { settlement: 'toInvoice' }))
    return ok()
  })

  // The key comes back as form.fileGUID in reconcileProcessing, which looks the pictures up under
  // it.
  const newKey = answer((form) => (allOf(toReconcile(true), form.id) ? ok({ fileGUID: crypto.randomUUID() }) : changed))

  const reconcileProcessing = answer((form) => {
    const bills = allOf(toReconcile(true), form.id)
    const pictures = world.carrier.pictures.get(form.fileGUID)
    const day = dayIn(form.procRateDate, '-')
    if (!form.invoiceNo || !form.procRate || !day) return refused('发票信息不完整')
    if (!bills || !pictures) return ok(null, verdicts.failed)
    // One hindered bill stops the whole selection, and the first one found gives the code.
    // Choosing 7512 along with others answers 2 and files nothing.
    const hindered = bills.find(({ hindrance }) => hindrance)
    if (hindered) return ok(null, hindered.hindrance)
    fileInvoice(bills, { voiceNo: form.invoiceNo, day, pictures })
    return ok(null, verdicts.done)
  })

  const listToInvoice = answer((form) =>
    ok(
      seenBy(form, toInvoice()).map((bill) => ({ ...rowOf(bill), applyMoney: dueOf(bill) })),
      crypto.randomUUID(),
    ),
  )

  const invoiceFreight = answer((form) => {
    const bills = allOf(seenBy(form, toInvoice(), 'corpID'), form.id)
    const pictures = world.carrier.pictures.get(form.fileApplyID)
    const day = dayIn(form.voiceDate, '/')
    if (!bills) return changed
    if (!form.invoiceNo || !day) return refused('发票信息不完整')
    if (!pictures) return refused('请先上传发票照片')
    // The amount has to equal the sum of the bills' freights, each rounded before adding, just as
    // listToInvoice gives them in applyMoney. All checks come before fileInvoice, so a refusal
    // leaves bills and invoices as they were.
    if (figure(form.applyMoney) !== sum(bills, dueOf)) return refused('开票金额与所选账单不符')
    fileInvoice(bills, { voiceNo: form.invoiceNo, day, pictures })
    return ok()
  })

  const listInvoices = answer((form, c) =>
    paged(
      form,
      seenBy(form, world.carrier.invoices).map((invoice) => invoiceRow(invoice, c)),
    ),
  )

  return new Hono()
    .post('/feeList', sums)
    .post('/clearApplyMng', listToReconcile)
    .post('/clearApplyMnged', listReconciled)
    .post('/insertClearApplyMng', reconcileTrade)
    .post('/uPVoiceFileJG', newKey)
    .post('/insertClearApplyMngJGNew', reconcileProcessing)
    .post('/voiceList', listToInvoice)
    .post('/insertVoice', invoiceFreight)
    .post('/voiceListTd', listInvoices)
}

/** As 2026-03-05, if the text is a year, a month and a day with this between them. */
function dayIn(text: unknown, separator: string) {
  const parts = String(text).split(separator)
  // With a slash as separator, 2026/3/5 becomes 2026-03-05. A missing value turns into the text
  // "undefined", which has a single part and so gives no day.
  const day = parts.map((part) => part.padStart(2, '0')).join('-')
  return parts.length === 3 && Date.parse(day) ? day : undefined
}

/**
 * The sums per bill and voiceSum both rest on dueOf, so the lines add up to the invoice's total.
 */
const invoiceRow = (invoice: Invoice, c: Context) => ({
  billNo: invoice.billNo,
  realMoney: invoice.isPaid ? 1 : 0,
  voiceMain: { voiceNo: invoice.voiceNo, corpbizDate: invoice.day, voiceSum: totalOf(invoice) },
  billFlowFiles: invoice.pictures.map(({ fileName, filePath }) => ({
    fileName,
    fileUrl: fileAddress(c, filePath),
  })),
  checkFeeLineList: invoice.bills.map((bill) => ({
    orderID: bill.orderID,
    allBillNo: bill.allBillNo,
    moneySum: dueOf(bill),
  })),
})

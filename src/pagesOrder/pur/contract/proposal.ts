/*
 * Holds a purchase contract as the merchant edits it and turns it into the form that is sent.
 * Lines, supplier, terms and the order's stage make up a Proposal; totals and the wallet's share
 * are computed from its selected lines whenever they are asked for, so no stored sum can go stale.
 * After a reload, linesAfterLoad merges fresh lines with typed ones. Once the contract has passed
 * its checks, confirmationOf flattens it into keys such as 'order.id' and 'needStockList[0].id',
 * looking up codes for the names chosen.
 */
import type { NeededLine, PurchaseStage } from '@/api/order/purchase'
import { asChoices } from '@/common/choices'
import { sameCode } from '@/common/codes'
import { getDate } from '@/common/dates'
import { exceeds, fixed, numberOf, product, sum } from '@/common/decimal'
import { formFields, formMap } from '@/common/formMap'
import { keepTyped } from '@/common/keepTyped'
import type { Order, StoredOrder, SupplierContact } from '@/store/order'

/**
 * The codes of what can be chosen, by name: two forms of payment share one code. Those of 全款 and 定金 are the other way
 * round than in a sale.
 */
export const codes = {
  stockType: { 现货: '2002', 期货: '2001' },
  transActionType: { 现款现货: '99991', 先货后款: '99992' },
  clearingForm: { 电汇: '4003', 银行转账支票: '4002', 现金: '40010', 电子银行承兑汇票: '40010' },
  deliMode: { 自提: '3001', 代运: '3002', 转货权: '3003' },
  bussType: { 需方自理: '7102', 供方统结: '7103' },
  payType: { 全款: '29002', 定金: '29001' },
  measure: { 抄码: 14008, 过磅: 14006, 理算: 14007 },
}
type Choice = keyof typeof codes
type Name<Field extends Choice> = keyof (typeof codes)[Field] | ''

export const choicesOf = (field: Choice) => asChoices(Object.keys(codes[field]))
/**
 * An empty or unknown name gives ''. Looking up in a Map, rather than on the object, keeps
 * inherited keys such as 'toString' from matching.
 */
export const codeOf = (field: Choice, name: string) => new Map(Object.entries(codes[field])).get(name) ?? ''

/**
 * A function, so that each form gets its own object and the current date; the terms are changed in
 * place when a contract is vetted.
 */
export const newTerms = () => ({
  stockType: '' as Name<'stockType'>,
  transActionType: '现款现货' as Name<'transActionType'>,
  clearingForm: '电汇' as Name<'clearingForm'>,
  deliMode: '自提' as Name<'deliMode'>,
  arrstation: '',
  bussType: '' as Name<'bussType'>,
  isProc: false,
  payType: '' as Name<'payType'>,
  /** The deposit, in percent and in yuan. */
  percentMoney: '',
  frontMoney: '',
  endDeliDate: getDate(),
  isDirectShipment: false,
  saleRemark: '',
})
export type Terms = ReturnType<typeof newTerms>

/** `checked`: the contract covers it. */
export type Line = NeededLine & { checked: boolean }

/** What was typed stays, but for a weight that would buy again what stock or another contract has served since. */
export const linesAfterLoad = (loaded: Line[], before: Line[], edited: Line[]) =>
  keepTyped(loaded, before, edited).map((line, at) => {
    // `syWeight` is what still has to be bought. If it fell from 60 to 33.82, a typed 55 gives way
    // to the loaded weight, but a typed 20 stays.
    const neededBefore = before.find(({ id }) => id === line.id)?.syWeight
    // Both conditions are needed: an excess typed on purpose survives a reload as long as the need
    // hasn't fallen.
    if (!exceeds(neededBefore, line.syWeight) || !exceeds(line.orderWeight, line.syWeight)) return line
    // Taking the loaded line by position relies on keepTyped giving the lines in the order of
    // `loaded`. Quantity goes with weight, so that the two still match; price and depot stay as
    // typed.
    const { orderWeight, orderQuantity } = loaded[at]!
    return { ...line, orderWeight, orderQuantity }
  })

/**
 * Everything but `contact` may be missing, as when no supplier is chosen yet; `contact` is
 * required, so its fields can be read without a check.
 */
export type Supplier = Partial<StoredOrder['purCorpName'] & StoredOrder['purUsedPavex']> & { contact: SupplierContact }

/** A purchase contract as the merchant has filled it in. */
export interface Proposal {
  stage: PurchaseStage
  lines: Line[]
  supplier: Supplier
  terms: Terms
}

export const selected = (lines: Line[]) => lines.filter(({ checked }) => checked)
export const amountOf = ({ purPrice, orderWeight }: NeededLine) => product(purPrice, orderWeight)
/**
 * Not rounded: 9.999 t at 3800.15 gives 37,997.69985, and the quota is compared with exactly that.
 */
export const totalOf = (lines: Line[]) => sum(selected(lines).map(amountOf))

/** Some suppliers have to be paid in part through the wallet. */
export const usesWallet = ({ supUsedPavex }: Supplier) => sameCode(supUsedPavex, 1)
/**
 * 5% of 9 t at 3800 is '1710.00', text with two decimals; a supplier that isn't paid through the
 * wallet gives the number 0.
 */
export const walletShareOf = ({ supplier, lines }: Pick<Proposal, 'supplier' | 'lines'>) =>
  usesWallet(supplier) ? fixed(product(totalOf(lines), supplier.supPavexPercent, 0.01), 2) : 0

/**
 * Lists what is sent of a line, so that `checked`, the weight still needed and the sale prices
 * stay behind. Weight and price become numbers, while quantity goes as it is; the purchase price
 * goes out as `supQuotePrice`.
 */
const lineFields = (line: Line) => ({
  id: line.id,
  orderLineID: line.orderLineID,
  steSortID: line.steSortID,
  steSort: line.steSort,
  unit: line.unit,
  unitName: line.unitName,
  orderID: line.orderID,
  orderBillNo: line.orderBillNo,
  steNameID: line.steNameID,
  steSpec: line.steSpec,
  steSpecID: line.steSpecID,
  steQualityID: line.steQualityID,
  steQuality: line.steQuality,
  orderQuantity: line.orderQuantity,
  orderWeight: numberOf(line.orderWeight),
  measure: line.measure,
  measureName: line.measureName,
  steAreaID: line.steAreaID,
  depotID: line.depotID,
  depot: line.depot?.trim(),
  supQuotePrice: numberOf(line.purPrice),
})

function contractFields({ stage, supplier, terms }: Proposal) {
  // Gives a choice as code and name: 现货 becomes stockType '2002' and stockTypeName '现货'. The name
  // has to go along, since 现金 and 电子银行承兑汇票 have the same code. A choice left open gives '' for
  // both.
  const chosen = (field: Choice & keyof Terms) => ({
    [field]: codeOf(field, terms[field]),
    [`${field}Name`]: terms[field],
  })
  const { contact } = supplier
  // `startDeliDate` is the day on which this runs, whereas `endDeliDate` is the merchant's choice.
  // `bussType` goes out by name alone.
  return {
    id: stage.tempPurContractMainID,
    ...chosen('stockType'),
    ...chosen('transActionType'),
    ...chosen('clearingForm'),
    ...chosen('deliMode'),
    ...chosen('payType'),
    bussTypeName: terms.bussType,
    isProc: terms.isProc ? 1 : 0,
    isDirectShipment: terms.isDirectShipment ? 1 : '0',
    percentMoney: terms.percentMoney,
    frontMoney: terms.frontMoney,
    arrstation: terms.arrstation,
    startDeliDate: getDate(),
    endDeliDate: terms.endDeliDate,
    purType: 1,
    purTypeName: '已销',
    isLetterPur: 0,
    selfOwner: '',
    supID: supplier.purSupId,
    sup: supplier.supName,
    custMapID: contact.custMapID,
    supContracter: contact.supContracter,
    supMobileTel: contact.contracterMobil,
    supTel: contact.contactTel,
    supEmail: contact.supEmail,
    supfaxNo: contact.supfaxNo,
  }
}

/**
 * A missing part is left empty, so a contact without name and number gives '-'.
 */
export const contactName = ({ supContracter, contracterMobil }: SupplierContact) =>
  `${supContracter ?? ''}-${contracterMobil ?? ''}`

/** What the confirmation list shows, and the form that it sends. */
export function confirmationOf(proposal: Proposal, order: Order) {
  const { stage, supplier, terms } = proposal
  const sale = stage.saleBillMain
  // The stage may lack a sale; the order's own id then stands in, and the fields taken from the
  // sale are undefined.
  const orderID = sale?.orderID ?? order.id
  // Numbering in the form follows the selection: if the first line is deselected, the second goes
  // out as needStockList[0].
  const lines = selected(proposal.lines)
  const form = {
    isDJXK: '',
    noVoice: '',
    noPay: '',
    orderID,
    delIDate: sale?.deliDate,
    ...formFields('order', {
      id: orderID,
      transType: order.transType,
      transTypeName: order.transTypeName,
      custNameE: sale?.custName,
      isPavex: 0,
      pavexMoney: 0,
    }),
    ...formFields('tempPurContractMain', contractFields(proposal)),
    cust: contactName(supplier.contact),
    'tempSaleBillMain.saleRemark': terms.saleRemark,
    supUsedPavex: supplier.supUsedPavex ?? 0,
    supPavexPercent: supplier.supPavexPercent ?? 0,
    supPavexMoney: walletShareOf(proposal),
    ...formMap('needStockList', lines.map(lineFields)),
  }
  // The form holds the values of this moment, but `lines` holds the proposal's own line objects: a
  // later change to one would show in the list and not in what is sent.
  return { custMapID: supplier.contact.custMapID ?? '', lines, form }
}
export type Confirmation = ReturnType<typeof confirmationOf>

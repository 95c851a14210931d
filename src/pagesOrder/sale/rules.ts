/*
 * Decides what may be done with a sale contract and turns it into the form that is filed. Nothing
 * is stored here: the functions work on the loaded record, to which a Contract adds the edited
 * lines and terms. Small predicates say which fields apply, and both the checks and contractForm
 * use them, so that what is asked for and what is sent agree. A submission passes earlyRefusal,
 * then lateRefusal, each giving one refusal or undefined; agreedTerms and billView show what has
 * been filed already.
 */
import type { Sale, SaleBill, SaleLine, SaleOrder } from '@/api/order/sale'
import { sameCode } from '@/common/codes'
import { dateDiff, setMaxDate } from '@/common/dates'
import { exceeds, numberOf, read, type Figure } from '@/common/decimal'
import { firstRefusal } from '@/common/firstRefusal'
import { formFields, formMap } from '@/common/formMap'
import { orDash } from '@/common/texts'
import { cash, credit, deposit, dividendKind, measures } from '@/common/trade'
import type { Fact } from '@/components/records/FactList.vue'
import type { BillView } from '../shared/BillCard.vue'
import { checkStrForEdSteSpec } from '../shared/steSpec'
import { estimateOf, extraPrices, walletPercent } from './money'
import { collectionTypes, invoiceFirst, invoiceTerms } from './texts'

export type LoadedSale = Sale & { order: SaleOrder }

/** What the merchant agrees besides the prices. */
export interface Terms {
  /** Province, city and district. */
  region: string[]
  /**
   * Trimmed both when it is checked and when it is sent, so blanks alone count as empty.
   */
  street: string
  /**
   * Governs the three fields below: while it is false they aren't checked, and contractForm sends
   * them empty whatever was typed.
   */
  isConsult: boolean
  /**
   * In parts per ten thousand: 5 is shown as 万分之5.
   */
  expectedLossRate: string
  payMentDate: string
  /**
   * One of the values in collectionTypes; any other is sent as empty.
   */
  paymentCollectionType?: number
  /** The customer waives objections to the quality. */
  isQualityType: boolean
  grossType: number
  /**
   * newTerms leaves it out, and earlyRefusal turns the contract down until it is set.
   */
  inVoiceType?: number
  /**
   * Counts only while asksInvoiceDate holds; otherwise an empty date is sent.
   */
  inVoiceDate: string
  saleRemark: string
}
/**
 * Gives a new object and a new region array at each call, so editing one set of terms can't change
 * another. contractForm also uses it as the blank for terms that are switched off.
 */
export const newTerms = (): Terms => ({
  region: [],
  street: '',
  isConsult: false,
  expectedLossRate: '',
  payMentDate: '',
  isQualityType: false,
  grossType: 0,
  inVoiceDate: '',
  saleRemark: '',
})

/** The record as it was loaded, with the lines and terms as they stand on the screen. */
export interface Contract {
  sale: LoadedSale
  lines: SaleLine[]
  terms: Terms
}

export const canSubmit = ({ tempSaleBillMain }: Sale) => sameCode(tempSaleBillMain?.permit, -1)
/**
 * A status of 1 closes the fields while canSubmit still holds, so the two can't stand in for each
 * other.
 */
export const canEdit = (sale: Sale) => canSubmit(sale) && !sameCode(sale.tempSaleBillMain?.status, 1)

export const isFromStock = ({ isKcxd }: SaleLine) => sameCode(isKcxd, 1)
/**
 * A missing or unknown name falls back to the first measure, so the list must not be empty.
 */
export const measureOf = ({ measureName }: SaleLine) =>
  measures.find(({ text }) => text === measureName) ?? measures[0]!
/**
 * '10.125' gives 3; a whole figure, null and undefined give 0.
 */
const placesOf = (figure: Figure) => String(figure ?? '').split('.')[1]?.length ?? 0
/** Two, unless the line has come with more: a key must not cut off kilograms that can't be typed in again. */
export const weightPlaces = ({ weight, realWeight }: SaleLine) => Math.max(2, placesOf(weight), placesOf(realWeight))
const collectsItself = ({ outType }: SaleOrder) => sameCode(outType, 3001)
export const asksTranPrice = (order: SaleOrder) => !collectsItself(order) && order.conTypeName !== '客户单位Marovel业务'

/** Days from the delivery to the last payment. */
export const accountTerm = ({ delIDate, payDate }: SaleOrder) =>
  delIDate && payDate ? dateDiff(delIDate, payDate) : undefined

/**
 * Codes above 0 and below 4, both ends excluded.
 */
const needsAddress = ({ transType }: SaleOrder) => exceeds(transType, 0) && exceeds(4, transType)
/**
 * Code 5 takes an address without demanding it, so lateRefusal lets it stay empty. For code 4 the
 * address isn't asked, and contractForm drops one that was typed earlier.
 */
export const asksAddress = (order: SaleOrder) => needsAddress(order) || sameCode(order.transType, 5)

export const invoiceTermsOf = ({ conType }: SaleOrder) =>
  invoiceTerms.filter(({ value }) => value !== invoiceFirst || !sameCode(conType, cash))
/** The day lies between delivery and payment, so there is none where the customer pays first. */
export const asksInvoiceDate = (order: SaleOrder, { inVoiceType }: Terms) =>
  inVoiceType === invoiceFirst && (accountTerm(order) ?? 0) >= 0

/**
 * A field that was never filed stays undefined instead of turning into 否. The code for 是 is passed
 * in because it differs: 1 for consult, 0 for qualityType.
 */
const yesOrNo = (code: unknown, yes: number) => ((code ?? '') === '' ? undefined : sameCode(code, yes) ? '是' : '否')
/** The terms as they were filed, which can't be changed any more. */
export function agreedTerms({ order, tempSaleBillMain }: LoadedSale): Fact[] {
  const agreed = tempSaleBillMain ?? {}
  // An empty rate is passed on as it is, so that 万分之 doesn't stand without a figure.
  const ofTemplate = [
    { label: '约定预期损失率', value: agreed.expectedLossRate && `万分之${agreed.expectedLossRate}` },
    { label: '约定回款日期', value: agreed.payMentDate },
    { label: '约定回款方式', value: agreed.paymentCollectionTypeName },
  ]
  const invoiceTerm = invoiceTerms.find(({ value }) => sameCode(agreed.inVoiceType, value))
  return [
    { label: '使用协商合同模板', value: yesOrNo(agreed.consult, 1) },
    ...(sameCode(agreed.consult, 1) ? ofTemplate : []),
    { label: '不提出质量异议', value: yesOrNo(agreed.qualityType, 0) },
    { label: '订单分红方式', value: dividendKind(order) },
    { label: '增值税发票约定方式', value: invoiceTerm?.text },
    ...(agreed.inVoiceDate ? [{ label: '增值税发票约定时间', value: agreed.inVoiceDate }] : []),
    { label: '备注', value: agreed.saleRemark },
  ]
}

/**
 * The keys are text, so billView converts the permit first, and 0 and '0' find the same entry. A
 * permit without an entry gives no state.
 */
const billStates: { [permit: string]: BillView['state'] } = {
  0: { tone: 'waiting', text: '审核中...' },
  1: { tone: 'approved', text: '审核通过' },
  '-1': { tone: 'refused', text: '审核不通过' },
}
export function billView(bill: SaleBill, { order, isCalApplyDel }: LoadedSale): BillView {
  const head = { company: order.custName, billNo: bill.billNo, date: bill.createDate }
  // Has to come before the permit is read: such a bill can still carry a permit of 0 and would
  // then be offered for cancelling.
  if (sameCode(bill.custDelStatus, 2)) return head
  // A pending bill can be cancelled and an approved one voided, so the two flags exclude each
  // other. Voiding needs a status of 0 and an isCalApplyDel of 1 as well.
  return {
    ...head,
    state: billStates[String(bill.permit)],
    hasLog: true,
    canCancel: sameCode(bill.permit, 0),
    canVoid: sameCode(bill.permit, 1) && sameCode(bill.status, 0) && sameCode(isCalApplyDel, 1),
  }
}

/** Why a contract can't be submitted, with the label of the field to change and the line that it stands in. */
export interface Refusal {
  text: string
  label?: string
  /**
   * Counted from zero; the texts add one.
   */
  line?: number
  /** Milliseconds, where it isn't read for the usual time. */
  time?: number
}

/**
 * Zero is a value here, so an id of 0 passes where a plain truth test would refuse it.
 */
const isMissing = (value: unknown) => (value ?? '') === ''

/**
 * Handed straight to lines.map, which supplies the index and the whole array, so the order of the
 * parameters must stay.
 */
function goodsRefusal(goods: SaleLine, line: number, lines: SaleLine[]) {
  // The first hit wins, from what the goods are to how much there is. The form of the
  // specification matters only where the name contains 卷. A weight of '0.' counts as none.
  const refusal = firstRefusal([
    [
      Boolean(goods.steName?.includes('卷')) && !checkStrForEdSteSpec(goods.steSpec),
      '输入有误，请按正确的钢板或钢卷的规格输入，比如：2.000*1250*2500或2.000*1250*C！',
    ],
    [isMissing(goods.steSpecID), '请选择规格！'],
    [isMissing(goods.steQualityID), '请选择牌号！'],
    [!numberOf(goods.realQuantity), '请输入数量！', '数量'],
    [!numberOf(goods.realWeight), '请输入重量！', '重量'],
  ])
  // A lone line needs no number in the text; of several, the one at index 0 is called 第(1)条明细.
  const name = lines.length > 1 ? `第(${line + 1})条明细，` : ''
  return refusal && { ...refusal, text: name + refusal.text, line }
}
/**
 * A warehouse name without its id is refused, while no warehouse at all is fine.
 */
function priceRefusal(goods: SaleLine, line: number, order: SaleOrder) {
  const name = `第(${line + 1})条明细`
  const refusal = firstRefusal([
    [Boolean(goods.depot) && !goods.depotID, `${name}，请选择正确的仓库`, '仓库'],
    [!numberOf(goods.salePrice), `${name}的销售单价！`, '销售单价'],
    [!numberOf(goods.purPrice), `${name}的采购单价！`, '采购单价'],
    [!numberOf(goods.tranPrice) && asksTranPrice(order), `提货方式为代运，${name}请输入正确的运输单价！`, '运输单价'],
  ])
  return refusal && { ...refusal, line }
}

/**
 * Reaching the granted term is already too long: with 45 granted, 45 days are refused and 44 pass.
 * Deliveries less than 20 days ahead aren't measured, nor are contracts without a granted term.
 */
function outlastsReview({ order, applySale }: LoadedSale) {
  const term = accountTerm(order)
  const granted = read(applySale?.creditTerm)
  // The assertion on delIDate holds because accountTerm gives undefined without that date, and the
  // chain stops there.
  return term !== undefined && granted !== undefined && order.delIDate! >= setMaxDate(20) && granted.lte(term)
}

/** What is looked at before the back-end is asked whether the delivery date has passed. */
export function earlyRefusal({ sale, lines, terms }: Contract): Refusal | undefined {
  const { order } = sale
  const { conType, priceType, payDate, percentDate } = order
  const isCredit = sameCode(conType, credit)
  // The text '0' is truthy, so it takes the second test to count it as unverified.
  const isVerified = Boolean(sale.isRealNameBack) && !sameCode(sale.isRealNameBack, 0)
  // Deposit and negotiated terms come first, then the goods, then customer, credit and invoice; a
  // later group counts only if the earlier ones pass. Payment on the very day of the deposit is
  // refused too, since it has to be later.
  return (
    firstRefusal([
      [
        sameCode(priceType, deposit) && Boolean(payDate && percentDate && payDate <= percentDate),
        `您的付款日期要晚于定金交付日期${orDash(percentDate)}`,
      ],
      [terms.isConsult && !terms.expectedLossRate.trim(), '请填写协商合同约定预期损失率！', '协商合同约定预期损失率'],
      [terms.isConsult && !terms.payMentDate, '请选择约定回款日期！', '约定回款日期'],
      [terms.isConsult && !terms.paymentCollectionType, '请选择约定回款方式！', '约定回款方式'],
    ]) ??
    lines.map(goodsRefusal).find(Boolean) ??
    firstRefusal([
      [!sale.xuFangTelNo, '请在客户角色-我的Tevrin-账户信息界面完善客户单位电话！'],
      [!sameCode(conType, cash) && !isVerified && !(order.custFax && order.custEmail), '请完善客户的E-mail或传真号！'],
      [isCredit && outlastsReview(sale), '订单账期大于实际评审账期，请修改业务时间后再提交!'],
      [
        isCredit && asksInvoiceDate(order, terms) && !terms.inVoiceDate,
        '请选择交货后先票后款日期',
        '增值税发票约定时间',
      ],
      [!terms.inVoiceType, '请选择增值税发票约定方式', '增值税发票约定方式'],
    ])
  )
}
/** What is looked at after that. Of several lines that lack a price, the last one is named. */
export function lateRefusal(
  { sale: { order }, lines, terms }: Contract,
  userName?: string | null,
): Refusal | undefined {
  // Worked out first but reported only after the user name has passed. Either address refusal then
  // stays for two seconds.
  const address = firstRefusal([
    [needsAddress(order) && !terms.region.length, '请选择送货地址所在地省市区！', '送货地址'],
    [needsAddress(order) && !terms.street.trim(), '请填写送货地址所在地详细地址！', '送货详细地址'],
  ])
  return (
    firstRefusal([[!userName, '请选择Zoral商家的信息显示内容!']]) ??
    (address && { ...address, time: 2000 }) ??
    lines.map((goods, line) => priceRefusal(goods, line, order)).findLast(Boolean)
  )
}

/**
 * Only these fields of a line are sent, so a new one has to be listed here to reach the back-end.
 * The line's weight isn't among them; realWeight is.
 */
const lineFields = [
  'equalsStr',
  'steName',
  'steSpec',
  'steSpecID',
  'steQuality',
  'steQualityID',
  'realQuantity',
  'realWeight',
  'measureName',
  'measure',
  'steArea',
  'id',
  'mainID',
  'salePrice',
  'purPrice',
  'movePrice',
  'procPrice',
  'depotID',
  'tranPrice',
  'depot',
  'commissionPrice',
  'feePrice',
] as const
/**
 * Typed as plain strings so that includes() accepts any field name. Ids and names aren't in the
 * list and go out untouched.
 */
const typedFields: string[] = ['realQuantity', 'realWeight', 'salePrice', 'purPrice', ...extraPrices]
/** A whole figure goes as a number, any other as it was typed. A point by itself is no figure. */
function asSent(typed: Figure) {
  if (typed === '.') return ''
  // '4100' becomes 4100, while '10.5' and null stay as they are. Any whole figure of 15 digits
  // fits a JavaScript number exactly; longer ones could lose digits and remain text.
  return /^\d{1,15}$/.test(String(typed)) ? Number(typed) : typed
}
const detailOf = (line: SaleLine) =>
  Object.fromEntries(
    lineFields.map((field) => [field, typedFields.includes(field) ? asSent(line[field]) : line[field]]),
  )

/** The back-end expects the fields of a signature, though nobody signs here. */
const unsigned = Object.fromEntries(
  [
    'signUserCardNo',
    'signUser',
    'conversion',
    'signOrder',
    'signOrderName',
    'signType',
    'signTypeName',
    'signUserfirstCardPath',
    'signUserSecondCardPath',
    'handwritingPath',
    'signCorpofficialPath',
    'treatyconversionPath',
  ].map((field) => [field, '']),
)

/** The contract as the back-end takes it, but for the wallet's part. Fields that the screen has hidden again go empty. */
export function contractForm({ sale, lines, terms }: Contract) {
  const { order, applySale } = sale
  // A loss rate typed before the switch was turned off again must not be sent, so blank terms take
  // its place.
  const consulted = terms.isConsult ? terms : newTerms()
  // Code and name come from the same entry and so can't disagree.
  const collection = collectionTypes.find(({ value }) => value === consulted.paymentCollectionType)
  // inVoiceTime depends on this too: an invoice on day 15 and payment on day 45 give 30 on credit,
  // and without a date there is no term.
  const inVoiceDate = asksInvoiceDate(order, terms) ? terms.inVoiceDate : ''
  // The quality code is 0 for a waiver and 1 otherwise, which agreedTerms reads back the same way.
  // Where the estimate has no rate, as with a weight of zero, the rate filed before is sent.
  return {
    applyMoney: 0,
    isDJXK: sale.isDJXK,
    isApplyVIP: sale.isApplyVIP,
    floatRate: sale.guarantee?.floatRate,
    applyID: sale.fileID,
    uploadUrl: sale.uploadUrl,
    corpLastYearAvgMonthRate: sale.corpLastYearAvgMonthRate,
    'applyRealName.dbDateStart': sale.applyRealName?.dbDateStart ?? '',
    radio: 'on',
    checkbox: terms.isConsult ? 'on' : undefined,
    ...formFields('order', {
      delIDate: order.delIDate,
      payDate: order.payDate,
      preOrderTime: order.preOrderTime ?? '',
      detailAreasNew: asksAddress(order) ? terms.region.join('') + terms.street.trim() : '',
      transType: order.transType,
      transTypeName: order.transTypeName,
    }),
    // The back-end spells this one key so.
    'tmpSaleBillMain.custMapFax': order.custFax,
    ...formFields('tempSaleBillMain', {
      ...unsigned,
      preGrossRate: estimateOf(sale, lines).preGrossRate ?? sale.tempSaleBillMain?.preGrossRate,
      leftPositionmoney: applySale?.leftMoney,
      custMapEmail: order.custEmail,
      consult: Number(terms.isConsult),
      expectedLossRate: consulted.expectedLossRate,
      payMentDate: consulted.payMentDate,
      paymentCollectionType: collection?.value ?? '',
      paymentCollectionTypeName: collection?.text ?? '',
      qualityType: terms.isQualityType ? 0 : 1,
      saleRemark: terms.saleRemark,
      pavexPercentage: walletPercent(sale),
      ownreprName: sale.loginUser?.userName,
      grossType: terms.grossType,
      inVoiceType: terms.inVoiceType,
      inVoiceDate,
      inVoiceTime:
        inVoiceDate && sameCode(order.conType, credit) ? dateDiff(inVoiceDate, order.payDate ?? '') : undefined,
    }),
    ...formMap('orderDetails', lines.map(detailOf)),
  }
}

/*
 * Turns an order's transport data into a form, judges what was entered and lays out the fields
 * that are sent. The loaded stage gives the first form and the lines; with the ticked lines they
 * make up a draft, which is first checked for refusals, then flattened into the request, and last
 * used to word the success. The kind picks a branch or a table entry wherever the two transports
 * differ. No state is kept here, but today's date and the hour are read from the clock at the time
 * of the call.
 */
import type { Depot, Stock } from '@/api/order/goods'
import type { Carrier, CarrierFilter, TransportStage } from '@/api/order/transport'
import { sameCode, type Id } from '@/common/codes'
import { getDate } from '@/common/dates'
import { exceeds, read, sum, type Figure } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { joined } from '@/common/texts'
import { onUnloading, transList } from '@/common/trade'
import type { CompanyContact } from '@/store/order'
import { failure } from '../failure'
import { sortTypes, stockFields } from '../goods'
import { hasPrice, type Freight } from './freight'
import type { Kind } from './kinds'

export interface Form {
  /**
   * Carrier, contact, transport type and receiver stay undefined until they are chosen, which is
   * what the refusals test for.
   */
  carrier?: Carrier
  contact?: CompanyContact
  bizDate: string
  startDate: string
  endDate: string
  transType?: Id
  freight: Freight
  /** Of a transport to the customer: where to, and what the warehouse's weight list shows. */
  getAddr: string
  isPrice: boolean
  isHiddenAddr: boolean
  /** Of a short transport. */
  receiver?: Depot
}
/** `start` is the place where the goods lie. */
export type Line = Stock & { start: string }
/** All that a bill is made of. */
export interface Draft {
  stage: TransportStage
  form: Form
  lines: Line[]
  /**
   * These must be the very objects that stand in `lines`: row numbers and the fields sent find
   * them by identity, so a copy would count as not ticked.
   */
  ticked: Line[]
}

/**
 * A carrier's dates come from the bill that the back-end proposes; a short transport starts with
 * today as its bizDate and leaves the other two to be filled in. The price of '0' counts as none,
 * so an amount typed first can still give the price.
 */
export function newForm(kind: Kind, { transBillMain, order }: TransportStage): Form {
  const proposed = kind === 'carrier' ? transBillMain : { bizDate: getDate(), startDate: '', endDate: '' }
  return {
    bizDate: proposed?.bizDate ?? '',
    startDate: proposed?.startDate ?? '',
    endDate: proposed?.endDate ?? '',
    freight: { transPrice: '0', transPriceWeight: '0' },
    getAddr: order?.detailAreas ?? '',
    isPrice: false,
    isHiddenAddr: false,
  }
}

/**
 * Each kind has its own map from a place to its stocks. The place is copied into every line, since
 * flattening would lose it; a place without stocks adds no line.
 */
export const linesOf = (kind: Kind, { stockMap, mapStocks }: TransportStage): Line[] =>
  Object.entries((kind === 'carrier' ? stockMap : mapStocks) ?? {}).flatMap(([start, stocks]) =>
    (stocks ?? []).map((stock) => ({ ...stock, start })),
  )

/**
 * Keeps all up to the first 市: 江苏省无锡市惠山区 gives 江苏省无锡市, and 惠山区 gives undefined.
 */
const cityOf = (address?: string | null) => address?.match(/^[^市]*市/)?.[0]
/** Which carriers are offered: those that collect the money on unloading, or those that serve two cities. */
export function carrierFilter(kind: Kind, { order, depotZone }: TransportStage, receiver?: Depot): CarrierFilter {
  if (kind === 'carrier') return sameCode(order?.conType, onUnloading) ? { 'cartcorpreg.kdxh': 1 } : {}
  const [startAdd, endAdd] = [cityOf(depotZone), cityOf(receiver?.depotAddress)]
  // One city alone would make half a filter, so without both of them the carriers are not narrowed
  // down.
  return startAdd && endAdd ? { startAdd, endAdd } : {}
}

export const contactText = (kind: Kind, { contact, mobile }: CompanyContact) =>
  joined([contact, mobile], kind === 'carrier' ? '---' : '-')

/**
 * No depot, or one without an ID, matches no line.
 */
export const liesAt = (line: Line, depot?: Depot) => depot?.depotID != null && sameCode(line.depotID, depot.depotID)

/** A plant may hold back goods that are fetched today if its fee is still open; until 16:00 it can be paid. */
function owesProcessingFee({ stage, form }: Pick<Draft, 'stage' | 'form'>) {
  const contract = stage.contractInfoList?.find(({ contype }) => contype === '加工合同')
  // Only the beginning is compared, so a time after the day does no harm, and an empty date is not
  // today.
  const isToday = form.startDate.startsWith(getDate())
  return exceeds(contract?.signMoney, contract?.prepayMoney) && isToday && new Date().getHours() < 16
}

/** What to say, and the field or the line that it is about; with neither it is about the goods as a whole. */
export interface Refusal {
  text: string
  field?: string
  /**
   * Set for a wrong weight, so that the page can point to the row.
   */
  line?: Line
}
/**
 * '.5' is a weight, but '9.' is taken as typing that was broken off.
 */
const isWeight = (weight: Figure) => read(weight) !== undefined && !String(weight).endsWith('.')
/**
 * Compared as strings, so that depot 1 and depot '1' are one place. An empty list does not differ.
 */
const differ = (places: unknown[]) => new Set(places.map(String)).size > 1

/**
 * The first gap wins, so the order of the checks is the order in which the user is led through the
 * form.
 */
function fieldRefusal(kind: Kind, form: Form): Refusal | undefined {
  if (kind === 'short' && !form.contact)
    return { text: '请选择收货仓库承运单位后，选择联系人！', field: form.carrier ? '联系人' : '承运单位' }
  if (!form.carrier) return { text: '请选择承运单位！', field: '承运单位' }
  if (!form.contact) return { text: '请选择联系人！', field: '联系人' }
  if (!form.contact.contactTel) return { text: '该联系人信息不全，请选择其他联系人！', field: '联系人' }
  if (!form.startDate) return { text: '请选择提货日期！', field: '提货日期' }
  if (!form.endDate) return { text: '请选择到货日期！', field: '到货日期' }
  if (!form.transType) return { text: '请选择运输方式！', field: '运输方式' }
  return undefined
}

const goodsRefusals: Record<Kind, (draft: Draft) => Refusal | undefined> = {
  carrier({ lines, ticked }) {
    // Counts pieces, not lines: ticked lines whose quantities add up to 0 are as good as none.
    if (!sum(ticked.map(({ quantity }) => quantity))) return { text: '请先选中待短驳资源！' }
    const line = ticked.find(({ weight }) => !isWeight(weight))
    // The row is counted among all lines, not the ticked ones: if only the second line is ticked,
    // the text says 第2行.
    if (line) return { text: `第${lines.indexOf(line) + 1}行重量有误!`, line }
    if (differ(ticked.map(({ start }) => start)))
      return { text: '大侠，您选中的货物起运地不同，不能生成一个运输指令单，请分开操作!' }
    return undefined
  },
  short({ form, ticked }) {
    if (!ticked.length) return { text: '请先选中待短驳资源！' }
    if (differ(ticked.map(({ depotID }) => depotID))) return { text: '选中的待短驳资源的起运地不同！' }
    // The first line can speak for all: the checks above have made sure that there is one and that
    // the ticked lines share a depot.
    if (liesAt(ticked[0]!, form.receiver)) return { text: '收货仓库与入库选择的仓库不能相同！', field: '收货仓库' }
    return undefined
  },
}
/**
 * The goods are looked at only once the fields have nothing left to refuse.
 */
export const refusalOf = (kind: Kind, draft: Draft) => fieldRefusal(kind, draft.form) ?? goodsRefusals[kind](draft)

/** What must not change between the tap and the sending. */
export const goodsOf = (lines: Line[]) =>
  lines.map(({ stockID, start, quantity, weight }) => [stockID, start, quantity, weight])

/**
 * Spread after the common fields, so on an equal key these would win. The form's bizDate travels
 * under a different key for each kind.
 */
const ownFields: Record<Kind, (draft: Draft) => object> = {
  carrier: ({ stage, form }) => ({
    ...formFields('transBillMain', {
      sortType: sortTypes.carrier,
      sortTypeName: '运输',
      preTransType: stage.transBillMain?.preTransType,
      preTransTypeName: stage.transBillMain?.preTransTypeName,
      // The back-end takes the carrier's name here, not the customer's.
      getCorp: form.carrier?.cartName,
      getAddr: form.getAddr,
      isHiddenAddr: Number(form.isHiddenAddr),
      isPrice: Number(form.isPrice),
    }),
    'tempPurContractMain.endDeliDate': form.bizDate,
  }),
  // Without a receiver the empty default lets its fields go out as blanks instead of failing on
  // undefined.
  short: ({ stage, form: { receiver = {}, contact, bizDate } }) => ({
    ...formFields('transBillMain', {
      sortType: sortTypes.short,
      sortTypeName: '短驳',
      startAddr: stage.transBillMain?.startAddr,
      // The back-end takes the start from the ticked lines.
      depotID: '',
      depot: '',
      depotAddress: '',
      getCorpID: receiver.corpID ?? '',
      getCorp: receiver.corp ?? '',
      receiveDepotID: receiver.depotID ?? '',
      receiveDepot: receiver.depot ?? '',
      receiveAddress: receiver.depotAddress ?? '',
      getAddr: receiver.depotAddress ?? '',
      getconter: receiver.contract ?? '',
      getTel: receiver.telNum ?? '',
      bizDate,
    }),
    cust: contact && contactText('short', contact),
  }),
}

/** The bill as it is sent, but for the wallet's keys. */
export function fieldsOf(kind: Kind, draft: Draft) {
  const { stage, form, lines, ticked } = draft
  // Every line goes into the stock fields, with the ticked ones marked by the test given to
  // stockFields. A blank weight is sent as 0, which is allowed because unticked lines are not
  // checked for one.
  return {
    isDJXK: stage.isDJXK,
    ...formFields('transBillMain', {
      transCorpID: form.carrier?.corpID,
      transCorp: form.carrier?.cartName,
      custMapID: form.contact?.id,
      comconter: form.contact?.contact,
      comTel: form.contact?.contactTel,
      transType: form.transType,
      transTypeName: transList.find(({ value }) => value === form.transType)?.text,
      transPrice: form.freight.transPrice,
      transPriceWeight: form.freight.transPriceWeight,
      startDate: form.startDate,
      endDate: form.endDate,
    }),
    ...ownFields[kind](draft),
    ...stockFields(
      lines,
      (line) => ticked.includes(line),
      ({ weight }) => weight || 0,
    ),
    // For both kinds.
    type: 11,
  }
}

/**
 * The same code can need another text for the other kind, and -4 has one only for a carrier.
 */
const verdicts: Record<Kind, { [code: string]: string | undefined }> = {
  carrier: {
    '-2': '操作失败,销售合同未审核或销售合同已结算',
    '-3': '运输操作的货物金额大于客户到款金额，不能进行运输操作',
    '-4': '成品运输重量不能超过入库重量的10%',
  },
  short: {
    '-2': '操作失败,销售合同未审核或销售合同已结算!',
    '-3': '短驳操作的货物金额大于客户到款金额，不能进行短驳操作!',
  },
}
/**
 * String() lets -2 and '-2' find the same text; a code without an entry falls back on the general
 * failure.
 */
export const whyRefused = (kind: Kind, verdict: unknown) => verdicts[kind][String(verdict)] ?? failure

export function successText(kind: Kind, draft: Draft) {
  const isPriced = hasPrice(draft.form.freight)
  // Returns before the processing fee is looked at, so that reminder is given for a carrier only.
  if (kind === 'short') return isPriced ? '信息提交成功！' : '信息提交成功，您运输单价未填写，请等待承运商报价'
  return [
    isPriced ? '' : '您填写的运输单价为0。',
    '运输单生成后，请及时联系承运商在物流管理系统中进行报价确认及派车，方可开提单！',
    owesProcessingFee(draft) ? '\n\n大侠，您好！您未支付加工费，请及时申请加工费用付款，以免影响您正常提货。' : '',
  ].join('')
}

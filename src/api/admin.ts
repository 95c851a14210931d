import type { Figure } from '@/common/decimal'
import type { Paged } from '@/common/paged'
import type { Received } from '@/common/received'
import { settings } from '@/settings'
import { filing } from '@/shell/onceAtATime'
import { bare, direct, type Values } from '@/shell/request'
import { getProduction } from '@/store/url'

// The platform's administration has no sessions: it goes by the merchant's name and id.
const addressOf = (path: string) =>
  (getProduction() ? settings.adminServerBase : settings.adminServerTestBase) + `login/${path}`

/** Names that come with an id each. */
const named = ['steSort', 'steName', 'steSpec', 'steQuality', 'steArea', 'sup', 'operator'] as const
/** What a registration sends back of every line, as it came. */
export const returnedFields = [
  ...named,
  ...named.map((field) => `${field}ID` as const),
  'standardID',
  'standardName',
  'unit',
  'unitName',
  'orderID',
  'mobile',
  'noVoiceMoney',
  'curVoiceMoney',
] as const

/** A settled purchase, with what its supplier has invoiced so far. */
export type PurchaseLine = Received<Record<Exclude<(typeof returnedFields)[number], 'sup'>, Figure>> &
  Received<{
    id: number | string
    inLineID: number | string
    mainID: number | string
    mainBillNo: string
    sup: string
    /** 2: foreign trade. */
    orderType: number | string
    balWeight: Figure
    balprice: Figure
    balMoney: Figure
    unitPrice: Figure
    voiceMoney: Figure
  }>
/** The next registration, by the id under which its photos are stored. */
export interface InvoiceMain {
  applyID: number | string
}
interface LineSearch {
  orderID: string
  sup: string
  steSpec: string
  steName: string
  operator: string
}

export const getInvoiceForZoral = (pageNum: number, search: LineSearch) =>
  bare<{ status: number | string; msg: string; purContractMain: InvoiceMain; pager: Paged<PurchaseLine> }>(
    direct.GET(addressOf('getInvoiceForZoral'), {
      pager: { pageSize: 10, pageNum, resultCount: '' },
      purContractMain: { orderByType: 'desc', orderByCol: 'x.orderID', ...search },
      originate: 'tevrin',
    }),
  )
export const voiceAddMoreForZoral = filing(
  '发票登记',
  (registration: Values) => bare<{ msg?: string }>(direct.POST(addressOf('voiceAddMoreForZoral'), registration)),
  ({ lineIds, ...lines }) =>
    String(lineIds)
      .split(',')
      .flatMap((at) => lines[`lineList[${at}].inLineID`] ?? []),
)

import type { Id } from '@/common/codes'
import type { Paged } from '@/common/paged'
import type { Status } from '@/components/records/StatusTag.vue'
import type { Reply } from '@/shell/request'

// What the lists of receipts, processing orders and bills of lading differ in. Each has its file beside this one.

export const everything = { procCorpID: '' as Id, start: '', end: '', billNo: '', bagCode: '' }
export type Filter = typeof everything

/** A record as its card shows it. */
export interface Entry {
  title: string
  note: string
  depot?: string | null
  /** Its weight or its fees. */
  figure: string
  status?: Status
  /** When its review is due. */
  deadline?: number
  procTime?: string | null
  open: () => unknown
}

/** Confirming all that waits at once. */
export interface Batch {
  send: (search: object) => Promise<Reply>
  question: string
  done: string
  nothingWaits: string
  /** How long these are shown, in milliseconds. */
  time?: number
  /** Where the pages of the list don't tell whether anything waits. Gives nothing when it failed. */
  askWaiting?: () => Promise<boolean | undefined>
}

export interface Tab {
  value: number
  text: string
  tip?: string
  /** Gives a text when it was refused, and nothing when no answer came. */
  fetch: (search: object) => Promise<(Paged<Entry> & { anyWaits?: boolean }) | string | undefined>
  batch?: Batch
}

export interface List {
  title: string
  tabs: [Tab, ...Tab[]]
  numberLabel: string
  findsBundles?: boolean
  pullShowsAll?: boolean
  /** The filter in the back-end's words. */
  search: (filter: Filter, tab: number) => object
}

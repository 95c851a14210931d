/*
 * Describes the two reports, inbound and outbound, as data: title, the fields that hold date and
 * amounts, and how a bill's type becomes a coloured tag. `reportOf` picks one by its code.
 */
import { inbound, outbound, type ReportedBill } from '@/api/procApi/output'
import { sameCode, type Id } from '@/common/codes'
import type { Status } from '@/components/records/StatusTag.vue'

type Types = { [code: string]: Status | undefined }
const plain = (text: string): Status => ({ tone: 'cancelled', text })
const red = (text: string): Status => ({ tone: 'refused', text })
const inTypes: Types = { 0: plain('全部'), 13012: plain('验收入库'), 13003: plain('原料入库'), 72006: red('转货入库') }
const outTypes: Types = { 1: red('提货出库'), 2: plain('转货出库') }

export const reports = [
  {
    kind: inbound,
    name: '入库报表',
    title: '入库报表',
    // An absent, empty or zero type reads as 全部, while an unlisted one gives no tag.
    typeOf: ({ inType }: ReportedBill) => inTypes[inType || 0],
    date: 'inDate',
    quantity: 'totalQuantity',
    weight: 'totalWeight',
  },
  {
    kind: outbound,
    name: '出库记录',
    title: '出库报表',
    // No default here: an absent type finds no tag.
    typeOf: ({ outType }: ReportedBill) => outTypes[String(outType)],
    date: 'outNowDate',
    quantity: 'sumRealQuantity',
    weight: 'sumRealWeight',
  },
] as const
export type Report = (typeof reports)[number]
/**
 * An unknown or absent code opens the inbound report.
 */
export const reportOf = (code?: Id) => reports.find(({ kind }) => sameCode(code, kind)) ?? reports[0]

/*
 * Describes the records in a company's profile and hands out the profile that belongs to a
 * request. The first request of an account seeds it; later ones get the same object, so what a
 * handler changes stays changed for the next.
 */
import type { Context } from 'hono'
import { caller } from '../../accounts.ts'
import { dayText } from '../../days.ts'
import type { Form } from '../../forms.ts'
import type { World } from '../../world.ts'
import { seededProfile, type seededBasics } from './seeds.ts'

export interface Card {
  id: number
  corpName: string
  accountStyle: string
  bankAccount: string
  accountNo: string
  bankAddress: string
  isFirstCard: number
}
/**
 * An accountStyle.
 */
export const privateCard = '1'

export interface Title {
  id: number
  corpName: string
  taxNo: string
  bankAccount: string
  accountNo: string
  addr: string
  tel: string
  isfirstCorp: number
  custMapID: number
}

export interface Address {
  id: number
  recName: string
  recPhone: string
  recCorp: string
  recAddr: string
  recCorpId: number | string
  isFirst: number
}

/** On monthly settlement. */
export interface Agreement {
  id: number
  billno: string
  createdate: string
  enddate: string
  baltype: number
  baltypeMonth: string
  /**
   * 0 from signing until the staff callback sets it to 1.
   */
  isConfrim: number
}
/** Its last day still counts. */
export const isActive = ({ enddate }: Agreement) => enddate >= dayText()

export interface NameChange {
  id: string
  /**
   * 0 while pending, 1 once approved, -1 for the seeded one that was turned down.
   */
  permit: number
  corpName: string
  /**
   * The name before the change; corpName is the one applied for.
   */
  custName: string
  taxNo: string
  createDate: string
  custmobile: string
  custContract: string
  remark?: string
  billFlowFileList: { tabletdID: number; fileUrl: string }[]
}

/** What an account keeps about its company. */
export interface Profile {
  basics: ReturnType<typeof seededBasics>
  cards: Card[]
  titles: Title[]
  addresses: Address[]
  agreements: Agreement[]
  nameChanges: NameChange[]
  notices: { id: number; msgType: number; msgTypeName: string; remark: string; isRefuse: boolean }[]
  /**
   * Raised before use, so the first new record gets 9801. Cards, titles, addresses and agreements
   * share it.
   */
  lastID: number
}

export function profileOf({ plantProfiles }: World, c: Context) {
  const account = caller(c)
  if (!plantProfiles.has(account)) plantProfiles.set(account, seededProfile(account))
  return plantProfiles.get(account)!
}

/**
 * A missing field becomes an empty text, never 'undefined'.
 */
export const textsIn = <Key extends string>(form: Form, ...keys: Key[]) =>
  Object.fromEntries(keys.map((key) => [key, String(form[key] ?? '')])) as { [key in Key]: string }

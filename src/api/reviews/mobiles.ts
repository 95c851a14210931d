import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { bare, GET, POST } from '@/shell/request'
import type { Member, RealName } from './records'

type KnownMember = Member &
  Received<Record<'custID' | 'isRealName' | 'isGoodcompany' | 'regCapital' | 'checkMoney', Id>> &
  Received<Record<'mobile' | 'email' | 'detailAreas' | 'cardNO', string>>

export interface MobileOwner {
  /** 1: the number is that of a company on the platform, which comes with it. 2: it is registered otherwise. */
  msg?: Id | null
  custMap?: KnownMember | null
  applyRealName?: RealName | null
}

export const checkMobileIsExit = (mobile: string) => bare<MobileOwner>(GET('customer/checkMobileIsExit', { mobile }))
/** Counts the other companies that have an agent with this number. */
export const checkMobileIsAgented = (agentMobile: string, corp: string) =>
  bare<{ count: Id }>(
    POST('customer/checkMobileIsAgented', { 'applyRealName.agentMobile': agentMobile, 'applyRealName.corp': corp }),
  )

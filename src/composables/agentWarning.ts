import { checkMobileIsAgentedByCustMapID } from '@/api/data'
import type { Id } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import { orDash } from '@/common/texts'

/** What to say when a contact's number is that of another company's agent; else nothing. */
export async function agentWarning(custMapID?: Id | null, mobile?: string | null) {
  const reply = await checkMobileIsAgentedByCustMapID({ custMapID: custMapID ?? '', agentMobile: mobile ?? '' })
  if (numberOf(reply?.count) <= 0) return undefined
  return `该手机号和${orDash(reply?.realName?.corp)}代理人${orDash(reply?.realName?.agentUserName)}的一样，请及时核查！`
}

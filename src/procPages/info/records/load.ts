/*
 * Reads the stored company record and fetches that company's bank cards, invoice titles and
 * mailing addresses. On success a loader gives an array, empty when the reply holds no rows;
 * otherwise it gives what whyNone makes of the reply.
 */
import { findExpresslog, findVoiceInfoList, queryBankCard } from '@/api/procApi/info'
import { whyNone } from '@/composables/refusal'
import { hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'

export function ownCompany() {
  const company = storage.get('procUserInfo')
  return { name: company?.cust ?? '', corpID: company?.corpID ?? '', custMapID: company?.id ?? '' }
}

// Each gives a text when it was refused, and nothing when no answer came.

export async function loadCards() {
  const reply = await queryBankCard()
  return hasCode(reply, 200) ? (reply.data?.bankCards ?? []) : whyNone(reply)
}

export async function loadTitles(balFlag: 0 | 1) {
  const { name } = ownCompany()
  const reply = await findVoiceInfoList({ owner: name, corpName: name, balFlag })
  if (!hasCode(reply, 200)) return whyNone(reply)
  return Array.isArray(reply.data) ? reply.data : []
}

export async function loadAddresses() {
  // Success is code 0 here, whereas the other two loaders expect 200.
  const reply = await findExpresslog(ownCompany().corpID)
  return hasCode(reply, 0) ? (reply.data?.expressList ?? []) : whyNone(reply)
}

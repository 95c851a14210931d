import { login, searchPersonalMedalRole } from '@/api/common'
import { handOff, type System } from '@/composables/systems'
import { hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'
import { accountOf } from '@/store/session'
import { useUrl } from '@/store/url'

/** Signs an account of the sandbox in, whatever its password is by now, and has a system let it in. */
export async function enterAs(system: System, mobile = system === 'dispatch' ? '13800000002' : '13800000001') {
  useUrl().updateUserType({ userType: 'proc' })
  const account = await login({ mobile, userPwd: '', checkCode: '246810' })
  if (!hasCode(account, 200) || !account.data?.token) throw new Error(`${mobile}: ${account.message}`)
  storage.setAll({ mobile, token: account.data.token })
  const roles = await searchPersonalMedalRole()
  if (hasCode(roles, 200)) storage.setAll(accountOf(roles.data ?? {}, account.data.custMap))
  await handOff(system)
}

const areas: { [start: string]: System | undefined } = {
  procPages: 'proc',
  dispatchPages: 'dispatch',
  pavexPages: 'pavex',
  logisticPages: 'logistic',
}
const open = /^\/(pages\/(home|login|guide)\/|gallery\/screens$)/

/** Enters the system that a screen belongs to; without an account, as who may do everything there. */
export async function enterFor(path: string, account?: string) {
  if (open.test(path)) return useUrl().updateUserType({ userType: 'dispatch' })
  await enterAs(areas[path.split('/')[1]!] ?? 'zoral', account)
}

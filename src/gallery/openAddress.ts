import { relaunch, type Path } from '@/shell/pages'
import { resolveRoute } from '@/shell/routes'
import { showToast } from '@/shell/toast'
import { enterFor } from './enterAs'
import { exampleOf } from './examples'

/**
 * Signs in and opens the screen of an address, with its example where the address has no params. `account=13800000004`
 * says as whom, and is no param. False when nothing was opened.
 */
export async function openAddress(address: string, open: (path: Path, params?: any) => unknown = relaunch) {
  const route = await resolveRoute(address)
  if (!route) return false
  const { account, ...given } = route.params
  try {
    await enterFor(route.path, account)
  } catch (error) {
    showToast(`没有登录：${(error as Error).message}`)
    return false
  }
  const params = Object.keys(given).length ? given : await exampleOf(route.path)
  if (!params) {
    showToast('沙箱没有给出这个页面的示例')
    return false
  }
  await open(route.path, params)
  return true
}

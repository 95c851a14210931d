import { storage } from '@/shell/storage'
import { showToast } from '@/shell/toast'

/** What the company's main account can grant to the others. */
export const menus = { pickUp: 103, stock: 104, settlement: 105, invoicing: 106, reports: 108 }

/** The granted ids come as one text, of which the first two signs don't count. */
const isGranted = (menuID: string | null | undefined, id: number) => String(menuID ?? '').indexOf(String(id)) > 1
/** For marking an entry. Only the first sign doesn't count here. */
export const inOf = (id: number, menuID?: string | null) => String(menuID ?? '').indexOf(String(id)) > 0

/** Whether the account has one of these menus. If not, the user is told for `time` ms whom to ask. */
export function mayUse(ids: number[], time = 2000) {
  const { menuID, data: tel } = storage.get('permissions') ?? {}
  if (ids.some((id) => isGranted(menuID, id))) return true
  showToast(`您没有该菜单权限,请联系主账号${tel ?? ''}申请开通`, { time })
  return false
}

import { isOnTop, topPage } from '@/shell/action'
import { inform } from '@/shell/dialogs'
import { relaunch } from '@/shell/pages'
import { isStaff } from '@/store/session'

let telling = false

/** Trade orders are for business staff: anybody else hears so and lands on the merchants' home. */
export async function staffGuard() {
  if (isStaff() || telling) return
  const page = topPage()
  telling = true
  await inform('您暂无操作权限!')
  telling = false
  if (isOnTop(page)) await relaunch('/pages/index/index') // else they have left already
}

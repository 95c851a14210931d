import { inform } from '@/shell/dialogs'
import { relaunch, stack } from '@/shell/pages'
import { isStaff } from '@/store/session'

let telling = false

/** Trade orders are for business staff: anybody else hears so and lands on the merchants' home. */
export async function staffGuard() {
  if (isStaff() || telling) return
  const page = stack.at(-1)
  telling = true
  await inform('您暂无操作权限!')
  telling = false
  if (stack.at(-1) === page) await relaunch('/pages/index/index') // else they have left already
}

import { confirm, inform } from '@/shell/dialogs'
import { usePage } from '@/shell/pages'
import { showToast } from '@/shell/toast'

/** Accounts are cancelled by the platform's staff, once all paper is back. */
export function useCancelAccount() {
  const page = usePage()
  return async () => {
    if (!(await confirm('您确定要注销账号？'))) return
    showToast('账号注销中')
    await page.wait(2000)
    await inform('请收回单据后再注销账号！')
  }
}

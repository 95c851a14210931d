import { cancelSale } from '@/api/order/sale'
import { useSubmit } from '@/composables/submit'
import { confirm } from '@/shell/dialogs'
import { usePage } from '@/shell/pages'
import { answered } from '@/shell/request'
import { showToast } from '@/shell/toast'

/** What each kind of bill is called when it is printed, cancelled, and asked for its approval log. */
export const billKinds = {
  sale: { printType: 1, billType: '1', modelID: '14' },
  purchase: { printType: 2, billType: '2', modelID: '15' },
}

/** The reply doesn't tell whether the bill is cancelled, only its text does: `reload` follows every answer. */
export function useCancelBill(reload: () => unknown) {
  const page = usePage()
  const { submit, submitting } = useSubmit(
    async (bill: Parameters<typeof cancelSale>[0]) => {
      if (!(await confirm('是否确认取消？', { cancelText: '保留合同', confirmText: '取消合同' }))) return
      const reply = await cancelSale(bill)
      if (!answered(reply)) return
      showToast(reply.message || reply.msg)
      await page.wait(1000)
      await reload()
    },
    () => false,
  )
  return { cancel: submit, cancelling: submitting }
}

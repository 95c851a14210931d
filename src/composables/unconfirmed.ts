import { settings } from '@/settings'
import { inform } from '@/shell/dialogs'
import { dropToast } from '@/shell/toast'

/** For money that may or may not have moved. */
export function tellUnconfirmed() {
  dropToast() // which says the same
  const advice = `请勿重复操作。如有问题请拨打客户热线：${settings.serviceHotline}`
  return inform(`结果尚未确认，请稍后查看余额和记录，${advice}`, { title: 'Tevrin提醒' })
}

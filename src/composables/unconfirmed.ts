import { settings } from '@/settings'
import { actAs, hasLeft } from '@/shell/action'
import { inform, showToast } from '@/shell/feedback'

/** For money that may or may not have moved. Whoever has left the page gets a toast in place of the dialog. */
export async function tellUnconfirmed() {
  const news = `结果尚未确认，请稍后查看余额和记录，请勿重复操作。如有问题请拨打客户热线：${settings.serviceHotline}`
  if (hasLeft()) actAs(undefined, () => showToast(news, { time: 4000 }))
  else await inform(news, { title: 'Tevrin提醒' })
}

import { isCanVoice, type Invoicing } from '@/api/order/sign'
import { sameCode } from '@/common/codes'
import { confirm } from '@/shell/dialogs'
import type { Values } from '@/shell/request'
import { showToast } from '@/shell/toast'

/** Most of what is said about invoices is long. */
export const tell = (text: string) => showToast(text, { time: 4000 })

type Step = 'application' | 'approval'
const refusals: [code: number, text: string | Record<Step, string>][] = [
  [-1, '您的订单存在应收款，请先对应收款进行处理后再提交开票申请！'],
  [
    -2,
    {
      application: '请确认该笔订单当月采购发票必须完成收回，否则该笔订单分红将进行扣除不予发放，请做好发票回收工作！',
      approval: '大侠，经核实您所在区域开票额度不足，请尽快回收采购发票后再提交开票申请！',
    },
  ],
  [-3, '大侠，您申请开票金额超出开票额度的值大于1000元，开票额度严重不足。请尽快收回采购发票再提交开票申请！'],
  [-4, '大侠，您的供应链业务已超过30天未收回采购发票，开票额度严重不足。请尽快收回采购发票再提交开票申请！'],
  [-5, '大侠，该笔订单采购发票暂未全部收回，请尽快收回采购发票再提交开票申请！！'],
  [-7, { application: 'Pavex余额不足需充值！', approval: '余额不足需充值！' }],
  [-8, '需收回签收单原件才可申请开票！'],
]
const monthEnd = '请当月最后一个工作日的5点前收回进项发票，否则该订单分红永久不进行发放。'
const queued = '大侠，本月我司开票缺口已超额，暂无法开票，您的订单已在待开队列，待后续开出。'

interface Admission {
  /** 1: the merchant has agreed to get the purchase's invoices back by the month's end. */
  isgross: 0 | 1
  /** To be told with whatever the user reads next. */
  notice?: string
}

/** Asks whether an invoice may be made out. Where it may not, this has said why and gives nothing. */
export async function admit(step: Step, application: Values, stage: Invoicing): Promise<Admission | undefined> {
  const result = await isCanVoice(application)
  if (result === undefined) return undefined
  if (sameCode(result, 0)) return { isgross: 0, notice: sameCode(stage.isMonthgap, 1) ? queued : undefined }

  if (sameCode(result, -6) || (sameCode(result, -3) && sameCode(stage.loginUserInfo?.classify, 0)))
    return (await confirm(monthEnd)) ? { isgross: 1 } : undefined

  const text = refusals.find(([code]) => sameCode(result, code))?.[1] ?? '参数错误,请联系Tevrin客服!'
  tell(typeof text === 'string' ? text : text[step])
  return undefined
}

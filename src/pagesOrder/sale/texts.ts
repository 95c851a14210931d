/*
 * Holds the wording and the choices of a sale contract: option lists, the hints that go with a
 * choice, and what is said before and after sending. During a submission `submitQuestion` is asked
 * first, then the reply's code is looked up in `refusalsFor`, and `successText` is shown only when
 * no refusal matches and the code is 1. The functions keep no state and read only their arguments,
 * apart from the hotline number that comes from the settings.
 */
import type { Sale, SaleOrder } from '@/api/order/sale'
import { asMarkup } from '@/common/asMarkup'
import { sameCode } from '@/common/codes'
import { orDash } from '@/common/texts'
import { dividendKind, isConsigned } from '@/common/trade'
import { settings } from '@/settings'
import { contactReminder } from '../shared/contactReminder'
import { usesWallet } from './money'

export const dividendTerms = [0, 1].map((value) => ({ value, text: dividendKind({ grossType: value }) }))
/**
 * Shared by the option list and `invoiceHint`, so that both mean the same choice. The hint
 * compares with `===`: a string '2' would get the other text.
 */
export const invoiceFirst = 2
export const invoiceTerms = [
  { value: 1, text: '交货后先款后票' },
  { value: invoiceFirst, text: '交货后先票后款' },
]
export const collectionTypes = [
  { value: 1, text: '签收单日期7天内付清所有款项' },
  { value: 2, text: '收到发票35个工作日内付清所有款项' },
  { value: 3, text: '为滚动计算，每次在周期内回款60%，剩余40%计入下一个回款周期' },
  { value: 4, text: '签收单日期60天内付清所有款项' },
  { value: 5, text: '签收单日期确认且开具完发票后45天内付清所有款项' },
  { value: 6, text: '两月结算一次，如签收单日期为2、3月份，那么就在4.15日内付清所有款项，以此类推' },
]

// Hints are shown as markup.
export const dividendHint = (grossType: unknown) =>
  grossType === 1
    ? '资金占用利息为0.05%。订单结算时，税后毛利的60%参与分红；订单亏损时，Zoral商家需承担60%的亏损金额'
    : '订单毛利20%~55%的分红（取决于创业保障金及订单毛利率）'
/**
 * A missing `payDate` becomes what `orDash` gives, and goes through `asMarkup` because it is set
 * into a text with a `<br>` in it.
 */
export const invoiceHint = (inVoiceType: unknown, { payDate }: SaleOrder) =>
  inVoiceType === invoiceFirst
    ? `供方须在供需双方约定的需方付款截止日<br>${asMarkup(orDash(payDate))}前 （需方要求开票日期）将交货货款金额等同的增值税发票开具并邮寄给需方。`
    : '供方须在需方付清全部货款日起15日内开具货款等同金额的增值税发票并邮寄给需方。'
export const collectionHint = '请按照协商合同约定付款日期选择，若提交不正确，经核实后将被退回！'

/**
 * The warning needs an order, a yes from `usesWallet` and a `permitType` of 2. Without an order or
 * an `applySale` the plain question is asked.
 */
export const submitQuestion = ({ order, applySale }: Sale) =>
  order && usesWallet(order) && sameCode(applySale?.permitType, 2)
    ? `该客户未通过Tevrin评审，评审意见为：“${orDash(applySale?.remark)}”,欠款操作存在风险，请确认是否继续？`
    : '是否确认提交?'

export function successText(order: SaleOrder) {
  const reminder = contactReminder('sale', { fax: order.custFax, email: order.custEmail })
  // The reminder goes first, as it reports the success itself. A consigned order with a fax number
  // but no e-mail therefore shows the reminder and not the 60 minutes.
  if (reminder) return reminder
  return isConsigned(order)
    ? '提交成功，请在60分钟内确保客户完成货款支付，否则系统会自动取消该订单。'
    : '销售合同提交成功，请耐心等待审核人员审核！'
}

/** The back-end's refusals by their codes, some of which a guarantee would mend. */
export const refusalsFor = (
  customer: string,
): { [code: string]: { text: string; needsGuarantee?: boolean } | undefined } => ({
  '-1': { text: '提交失败，请联系Tevrin客服!' },
  '-2': { text: '已有销售合同在审核中,不能再次提交！' },
  '-3': { text: '已有销售合同审批通过，不能再次提交！' },
  '-4': { text: '您的信息不完善，请到电脑端个人信息界面完善身份证信息！审核通过后会短信通知您，请耐心等待。' },
  '-5': { text: `您尚未申请关于客户《${customer}》的最高额担保或最高额担保余额不足！`, needsGuarantee: true },
  '-6': { text: '客户担保余额不足，请到担保管理界面申请！', needsGuarantee: true },
  '-7': {
    text: `您尚未申请总额担保！请到担保管理界面进行申请！咨询电话：${settings.serviceHotline}`,
    needsGuarantee: true,
  },
  '-8': {
    text: `您尚未申请关于客户《${customer}》的最高额担保，请到担保管理界面进行申请！`,
    needsGuarantee: true,
  },
  '-10': { text: '该销售客户可用授信额度不足，不能提交合同!' },
  '-11': { text: '采购合同尚未审核通过，不能提交销售合同！' },
})

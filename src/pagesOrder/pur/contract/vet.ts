import { checkSupSceneType } from '@/api/order/purchase'
import type { Id } from '@/common/codes'
import { cut, exceeds, numberOf } from '@/common/decimal'
import { money } from '@/common/figures'
import { getMenu } from '@/composables/orderStages'
import { confirm } from '@/shell/dialogs'
import { showToast } from '@/shell/toast'
import { finalDeposit } from './deposit'
import { confirmationOf, totalOf, usesWallet, walletShareOf, type Proposal } from './proposal'
import { refusalOf, supplierRefusal, type Refusal } from './rules'

const title = '提示'

/**
 * Checks a contract and asks the merchant about what it binds. Gives what the confirmation list is opened with, or
 * nothing once it has said why not; `show` brings what was refused into view.
 */
export async function vet(proposal: Proposal, orderID: Id, show: (refusal: Refusal) => unknown) {
  const { stage, supplier, lines, terms } = proposal
  function refuse(refusal: Refusal, time = 5000) {
    showToast(refusal.text, { time })
    show(refusal)
    return undefined
  }
  if (!supplier.purSupId) return refuse({ text: '请选择供应商!', label: '供应商' }, 2000)

  // The order is asked for anew: what is stored may be another order's, or from before its last bill.
  const [review, menu] = await Promise.all([checkSupSceneType(supplier.purSupId), getMenu(orderID, false)])
  if (review === undefined) return undefined
  const objection = supplierRefusal(review.msg)
  if (objection) return refuse({ text: objection, label: '供应商' })
  if (typeof menu !== 'object') {
    showToast(menu ?? '订单信息没有加载成功，请重试')
    return undefined
  }
  const refusal = refusalOf(proposal, { ...review, margin: menu.margin })
  if (refusal) return refuse(refusal)
  Object.assign(terms, finalDeposit(terms, lines))

  if (usesWallet(supplier)) {
    const share = numberOf(walletShareOf(proposal))
    const balance = cut(stage.availablePavexMoney, 2)
    if (exceeds(share, balance))
      return refuse(
        { text: `Pavex可用余额为${money(balance)}元，需使用Pavex支付${money(share)}元,请先充值。`, isWallet: true },
        2000,
      )
    if (!(await confirm(`Pavex可用余额为${money(balance)}元，使用Pavex支付${money(share)}元,确认提交吗？`, { title })))
      return undefined
  }

  const guarantee = `大侠，您当前的总额担保额度为：${money(stage.guarantee?.leftMoney)}元`
  const question = `${guarantee}，采购付款时需要扣除担保度：${money(totalOf(lines))}元，额度不足将无法申请付款，确认提交该申请？`
  return (await confirm(question, { title })) ? confirmationOf(proposal, menu.order) : undefined
}

import { testIsAuthZfb, testIsHavaSuSong, testIsNeedReview, type SupplierFound } from '@/api/data'
import { checkIsVoice } from '@/api/order/purchase'
import { sameCode, type Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { orDash } from '@/common/texts'
import { confirm, inform } from '@/shell/dialogs'
import { openPage } from '@/shell/pages'
import type { Envelope } from '@/shell/request'
import { showToast } from '@/shell/toast'
import type { StoredOrder } from '@/store/order'

const tell = (text: string) => showToast(text, { time: 3000 })

/** True, and the user is told, when a reply is the back-end's report of an error, or a page. */
export function wentWrong(reply: object | string) {
  const { code, msg } = reply as Envelope<unknown>
  const isVerdict = /^-?\d+$/.test(String(msg))
  const isWrong = typeof reply === 'string' ? reply !== '' : exceeds(code, 200) && !isVerdict
  if (isWrong) tellOfFailure()
  return isWrong
}
const tellOfFailure = () => showToast('查询失败，请重新选择')

export const walletShareOf = ({ pavexPercent }: SupplierFound): StoredOrder['purUsedPavex'] =>
  exceeds(pavexPercent, 0)
    ? { supUsedPavex: 1, supPavexPercent: pavexPercent! }
    : { supUsedPavex: 0, supPavexPercent: 0 }

async function offerNewReview() {
  const expired = '该单位评审已过期，请至“业务管理>单位管理>评审中心”重新发起评审，或选择其他供应商！'
  if (await confirm(expired, { title: '提示' })) await openPage('/pages/resource/resource')
}
async function offerReview() {
  if (await confirm('该单位需进行单位评审，并按系统要求提交现场资料！', { confirmText: '去评审' })) {
    await openPage('/pagesReview/review/reviewList', { index: 1 })
  }
}

/** By what the list says of a supplier: false, and the user is told, when the merchant may not buy from it. */
function passesItsRecord(supplier: SupplierFound) {
  const { supplierBanned, onlyOne, isOverDate } = supplier
  if (sameCode(supplierBanned, 1)) tell('该客户为异常客户，无法与其进行交易。详情请咨询风控部！')
  else if (sameCode(onlyOne, 1)) tell('该单位评审为“单笔单议”，存在执行中的采购合同，现无法再次选择此单位！')
  else if (sameCode(isOverDate, 1) || sameCode(onlyOne, 2)) void offerNewReview()
  else return true
  return false
}

/**
 * The platform's risk checks, one after the other; true when all have passed. They end at one that gives no verdict,
 * and once the merchant has chosen another supplier or left.
 */
export async function vet(supplier: SupplierFound, purchase: { corpID: Id; sum: Id }, isChosen: () => boolean) {
  if (!passesItsRecord(supplier)) return false
  const { supUsedPavex, supPavexPercent } = walletShareOf(supplier)
  if (supUsedPavex) {
    tell(`大侠你好，该供应商风险等级较高，采购付款时需使用${supPavexPercent}%Pavex进行采购，请谨慎合作`)
  }

  async function verdictOf<Verdict extends object>(check: Promise<Verdict | '' | undefined>) {
    const reply = await check
    if (reply === undefined || !isChosen() || wentWrong(reply)) return undefined
    if (!reply) tellOfFailure()
    return reply
  }

  const review = await verdictOf(testIsNeedReview(purchase))
  if (!review) return false
  if (sameCode(review.msg, 2)) {
    void offerReview()
    return false
  }

  const lawsuit = await verdictOf(testIsHavaSuSong(purchase.corpID))
  if (!lawsuit) return false
  if (sameCode(lawsuit.msg, 2)) {
    tell('该供应商已涉诉，禁止向其采购，请选择其他供应商')
    return false
  }

  const agent = await verdictOf(testIsAuthZfb(purchase.corpID))
  if (!agent) return false
  if (!sameCode(agent.msg, 1)) {
    const notice = '该供应商单位代理人需按系统要求重新评审核实，请在2022年4月1日前完成，到期将限制该供应商业务'
    void inform(notice, { title: '提示' })
  }

  const owed = await verdictOf(checkIsVoice(purchase.corpID))
  if (!owed) return false
  if (sameCode(owed.msg, 1)) return true
  if (sameCode(owed.msg, -7)) tell(`该供应商还存在${orDash(owed.noPay)}元货物未入库，待货物入库后再进行交易。！`)
  else tell(`该供应商还存在${orDash(owed.noVoice)}元采购发票未收回，待发票回收后再进行交易。！`)
  return false
}

/*
 * Loads a purchase contract and builds the settlement that the shared form works with, including
 * voids and refunds. The balance comes ready from the answer and is not computed here. A draft is
 * first checked against the loaded figures, then admitted by questions to the back-end and the
 * user, and only then sent. A filed application leads back to the hub or to the purchase stage,
 * depending on how the page was opened.
 */
import { addPurBal, purBal, type SupplierRealName } from '@/api/bal/settlement'
import { sameCode, type Id } from '@/common/codes'
import { numberOf } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { returnTo } from '@/shell/pages'
import type { Values } from '@/shell/request'
import { storage } from '@/shell/storage'
import { dataOf } from '../../shared/stage'
import { purchaseBalance, purchaseRefusal } from './rules'
import { moneyFact, textFact, weightFact } from './settlement'
import type { Draft, Opening, Outcome, Settlement } from './settlement'
import { confirmVoidingPayments, isFirst, realNameOf, stop, toHub, withoutVerdict } from './steps'

/**
 * Each step may end the submission, and the later ones then do not run. The confirmation comes
 * last, so the user is not asked in vain.
 */
async function admit(id: Id, { billType, billTypeName }: Draft) {
  if (!(await isFirst(id, billType, `您已经提交过采购合同${billTypeName}`))) return false
  const status = await realNameOf<SupplierRealName>('purContractMain', id)
  if (!status) return false
  // Only a 0 stops here, and it does so for voids and refunds as well as settlements.
  if (sameCode(status.sqsTakeBack, 0))
    return stop('该单位账号的实名认证授权委托书盖章原件尚未收回，请及时联系客户收回原件。')
  return confirmVoidingPayments()
}

/** Only the reply's text tells whether the application is filed; the page that follows shows it. */
async function send(application: Values): Promise<Outcome> {
  const reply = await addPurBal(application)
  // A reply without text, or with a code of 400 and above, is left to withoutVerdict. Any other
  // text is shown as it is, even when it refuses, and the page is left after four seconds.
  if (!reply.msg || Number(reply.code) >= 400) return withoutVerdict(reply)
  return { toast: reply.msg, time: 4000, leaveAfter: 4000 }
}

const toStage = (orderID: Id) => returnTo('/pagesOrder/pur/pur', { orderID })

/**
 * Gives a message instead of a settlement when there is nothing to work with. The order to return
 * to is read from storage at this moment, so a change made there while the form is open has no
 * effect.
 */
export async function loadPurchase(opening: Opening): Promise<Settlement | string | undefined> {
  const purchase = dataOf(await purBal(opening))
  if (typeof purchase !== 'object') return purchase
  const bill = purchase.purContractMain
  if (!bill) return '暂无信息'

  const balance = purchaseBalance(purchase)
  // Shown among the facts and also sent with the application, so both have the same figure.
  const leftMoney = purchase.corpMoney?.leftMoney ?? 0
  // Voiding needs isCandel to be 0 and a refund needs it not to be, so the two are never offered
  // together.
  const canVoid = sameCode(purchase.isInLine, 0) && sameCode(purchase.isCandel, 0)
  // A missing signed weight counts as zero here and leaves the refund open.
  const canRefund = !numberOf(purchase.signWeight) && !sameCode(purchase.isCandel, 0)
  return {
    title: '采购合同结算',
    head: { orderID: opening.corvuOrder || purchase.sysOrderID, isToCorvu: Boolean(opening.corvuOrder) },
    // Depends on the draft because the business type shown follows the chosen reason.
    facts: ({ billTypeName }) => [
      textFact('单位名称', bill.sup),
      textFact('采购合同号编号', bill.billNo),
      { label: '业务类型', value: billTypeName },
      moneyFact('当前账户余额', leftMoney),
      moneyFact('采购合同金额', purchase.conMoney),
      weightFact('采购合同重量', bill.conWeight),
      { ...moneyFact('结算金额', purchase.signMoney), main: true },
      moneyFact('签收金额', bill.signMoney),
      weightFact('已签收重量', purchase.signWeight),
      moneyFact('已付款金额', purchase.prepayMoney),
      { ...moneyFact('已付采购利息金额', purchase.prePayInterest), wide: true },
    ],
    balance,
    reasons: [
      { purpose: 'settle', billType: 50, billTypeName: '正常结算', isOffered: true },
      { purpose: 'void', billType: 53, billTypeName: '作废申请', isOffered: canVoid },
      { purpose: 'refund', billType: 51, billTypeName: '无货退款', isOffered: canRefund },
    ],
    opensOnVoid: sameCode(purchase.fromType, 2),
    needsNote: true,
    // Judges by the figures loaded with the page, without asking again.
    refusal: (draft) => purchaseRefusal(purchase, draft),
    admit: (draft) => admit(bill.id, draft),
    // The balance is sent as it was loaded, without rounding. The last three keys are written out
    // in full, as two of them belong to other groups than applyBalMain.
    application: ({ billTypeName, billType, isMoneyType, remark }) => ({
      ...formFields('applyBalMain', {
        prePayMoney: purchase.prePayMoney,
        signMoney: purchase.signMoney,
        signWeight: purchase.signWeight,
        frontMoney: bill.frontMoney,
        conMoney: purchase.conMoney,
        conWeight: bill.conWeight,
        billTypeName,
        billType,
        allBillNo: bill.billNo,
        operLeftMoney: leftMoney,
        corp: bill.sup,
        balGatherMoney: balance.receivable,
        balPayMoney: balance.payable,
        isMoneyType,
      }),
      'applyPayMain.difRemark': remark,
      'stock.id': '',
      'applyBalMain.allBillID': bill.id,
    }),
    send,
    next: {
      orderID: storage.get('isCorvu')?.corvuOrder ?? purchase.sysOrderID,
      open: opening.balType ? toStage : toHub,
    },
  }
}

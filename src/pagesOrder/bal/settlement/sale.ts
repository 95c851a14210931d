/*
 * Turns one loaded sale contract into the `Settlement` that the form works with. `loadSale`
 * derives the balance once and returns closures over the record: `refusal` judges a draft, `admit`
 * asks the back-end and the user, `application` builds the fields, and `send` posts them and
 * translates the reply. When there is no contract to settle, a string or undefined comes back
 * instead.
 */
import { addSaleBal, saleBal, type CustomerRealName, type SaleBal } from '@/api/bal/settlement'
import { sameCode, type Id } from '@/common/codes'
import { fixed } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { settings } from '@/settings'
import { askYesOrNo, confirm, inform } from '@/shell/dialogs'
import { openPage, returnTo } from '@/shell/pages'
import { answered, type Values } from '@/shell/request'
import { dataOf } from '../../shared/stage'
import { hasPlatformFreight, realNameLack, saleBalance, saleRefusal } from './rules'
import { bookTogether, moneyFact, settleNow, textFact, voidNotice, weightFact } from './settlement'
import type { Draft, Opening, Outcome, Settlement } from './settlement'
import { isFirst, realNameOf, stop, toHub, withoutVerdict } from './steps'

const freightQuestion =
  '该订单存在Tevrin代付运费，请先核对销售单价是否已含运费，若未含请先对销售单 价进行补差（单价调整）操作后再申请结算。是否继续提交结算？'

/**
 * The keys are strings because `send` turns the verdict into one first: a numeric -3 becomes '-3'
 * and is found. Being listed here also makes a refusal final, so an entry added here blocks
 * further applications from the form.
 */
const finalRefusals = new Map([
  ['-1', '结算申请提交失败，请联系Tevrin客服!'],
  ['-2', '备货订单有付款申请，不允许作废销售合同!'],
  ['-3', '白条金额可用不足，不允许作废销售合同!'],
])

/**
 * A missing order, or one with an empty type, counts as 0 and gets both ways. Type 1 leaves only
 * the joint booking, and other types get an empty list.
 */
function handlingsOf({ order }: SaleBal) {
  if (sameCode(order?.zyType || 0, 0)) return [settleNow, bookTogether]
  return sameCode(order?.zyType, 1) ? [bookTogether] : []
}

/**
 * A failed check yields no status and ends the submission, as does a lack that stops. A milder
 * lack is told, and the submission goes on once that notice has been confirmed.
 */
async function isRegistered(id: Id) {
  const status = await realNameOf<CustomerRealName>('saleBillMain', id)
  if (!status) return false
  const lack = realNameLack(status)
  if (!lack) return true
  return lack.stops ? stop(lack.text) : Boolean(await inform(lack.text))
}

/**
 * The steps run one after another and the first that fails ends the submission, so the final
 * question comes last. A void skips the freight and real-name steps; a settlement skips the credit
 * question.
 */
async function admit(sale: SaleBal, id: Id, { purpose, billType }: Draft) {
  if (purpose === 'settle' && hasPlatformFreight(sale)) {
    const adjustsPrice = await askYesOrNo(freightQuestion, { confirmText: '去补差', cancelText: '继续结算' })
    if (adjustsPrice) void openPage('/pagesOrder/bal/saleDif', { id, orderID: sale.sysOrderID ?? undefined })
    // A dialog closed without an answer must end here too, hence the comparison with false and not
    // a plain truth test.
    if (adjustsPrice !== false) return false
  }
  if (!(await isFirst(id, billType, '您已经提交过销售合同 结算申请'))) return false
  if (purpose === 'settle' && !(await isRegistered(id))) return false

  const { payable } = saleBalance(sale)
  // With `isFHOtherOrder` at 3 and 80000 payable, voiding asks about 80000元 first; with nothing
  // payable it goes straight to the final question.
  const drawsOnCredit = purpose === 'void' && sameCode(sale.isFHOtherOrder, 3) && payable > 0
  if (drawsOnCredit && !(await confirm(`此次合同作废需要使用Tevrin白条${payable}元，确认作废？`))) return false
  return confirm('合同结算后，将不能再对此合同进行任何操作，是否确定结算该合同？')
}

/**
 * The verdict lies in `data.msg` and may be a number or a text. '1' is success, a listed code gets
 * its text, and anything else, such as '稍后再试', is shown as it came and leaves the form usable. An
 * empty verdict goes to `withoutVerdict`, as the application may have been filed.
 */
async function send(application: Values): Promise<Outcome> {
  const reply = await addSaleBal(application)
  const verdict = answered(reply) ? String(reply.data?.msg ?? '') : ''
  if (!verdict) return withoutVerdict(reply)
  if (verdict === '1') return { toast: '申请成功', icon: 'success', time: 3000, leaveAfter: 2500 }
  return { refusal: finalRefusals.get(verdict) ?? verdict, isFinal: finalRefusals.has(verdict) }
}

const toStage = (orderID: Id) => returnTo('/pagesOrder/sale/sale', { orderID })

export async function loadSale(opening: Opening): Promise<Settlement | string | undefined> {
  const sale = dataOf(await saleBal(opening))
  if (typeof sale !== 'object') return sale
  const bill = sale.saleBillMain
  if (!bill) return '暂无信息'

  // The figures shown and sent share this balance. With `gashMoney` 6.5 and `outMoney` 6,
  // `balGatherMoney` goes out as 0 and `balPayMoney` as '0.50'. Where something is receivable,
  // `balPayMoney` is a plain 0.
  const balance = saleBalance(sale)
  // Both flags must be 1. The result also decides whether the form takes a memo.
  const canVoid = sameCode(sale.isPickKTD, 1) && sameCode(sale.isPickAll, 1)
  return {
    title: '销售合同结算',
    head: { orderID: bill.orderID },
    facts: () => [
      textFact('收款单位', bill.custName),
      textFact('合同编号', bill.billNo),
      moneyFact('合同金额', bill.saleMoney),
      moneyFact('已收款金额', bill.gashMoney),
      weightFact('合同重量', bill.conWeight),
      moneyFact('当前账户余额', sale.corpMoney?.leftMoney ?? 0),
      { label: '银行费用', value: '23.000元' },
      { ...moneyFact('结算金额', bill.signMoney), main: true },
      weightFact('签收重量', bill.outWeight),
      moneyFact('签收金额', bill.outMoney),
    ],
    balance,
    reasons: [
      { purpose: 'settle', billType: 24, billTypeName: '销售合同结算', isOffered: true },
      { purpose: 'void', billType: 72, billTypeName: '销售合同作废', isOffered: canVoid, notice: voidNotice },
    ],
    opensOnVoid: sameCode(sale.fromType, 1),
    handlings: handlingsOf(sale),
    needsNote: true,
    memoID: canVoid ? bill.id : undefined,
    // The exempt orders are read from the settings at the time of the check, not when the contract
    // is loaded.
    refusal: (draft) => saleRefusal(sale, draft, settings.penaltyExemptOrders),
    admit: (draft) => admit(sale, bill.id, draft),
    // Some names differ from their source: `signWeight` and `signMoney` are filled from
    // `outWeight` and `outMoney`, not from the bill's own `signMoney`. `corpLeftMoney` takes
    // `corpMoney.corpMoney`, while the balance on display is `leftMoney`.
    application: ({ billTypeName, billType, isMoneyType, remark }) =>
      formFields('applyBalMain', {
        corpLeftMoney: sale.corpMoney ? sale.corpMoney.corpMoney : '',
        corp: bill.corp,
        corpID: bill.corpID,
        allBillID: bill.id,
        allBillNo: bill.billNo,
        orderID: bill.orderID,
        orderBillNo: bill.orderBillNo,
        prePayMoney: bill.gashMoney,
        conWeight: bill.conWeight,
        signWeight: bill.outWeight,
        conMoney: bill.saleMoney,
        signMoney: bill.outMoney,
        balGatherMoney: balance.receivable,
        balPayMoney: balance.receivable ? 0 : fixed(balance.payable, 2),
        billTypeName,
        billType,
        isMoneyType,
        remark,
      }),
    send,
    next: { orderID: sale.sysOrderID, open: opening.balType ? toStage : toHub },
  }
}

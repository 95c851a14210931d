/*
 * Loads a processing contract and turns it into the settlement that the shared form works with.
 * The balance is worked out once on loading, and the refusal and the application both use it.
 * Submitting is meant to pass through refusal, then admit, then application, whose values go to
 * send. A string in place of a settlement is a message to show.
 */
import { addProcBal, procBal } from '@/api/bal/settlement'
import { sameCode } from '@/common/codes'
import { fixed } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import { answered, type Values } from '@/shell/request'
import { splitBalance } from '../../shared/money/balance'
import { dataOf } from '../../shared/stage'
import { openDifference } from './rules'
import { moneyFact, textFact, weightFact } from './settlement'
import type { Opening, Outcome, Settlement } from './settlement'
import { confirmVoidingPayments, isFirst, toHub, withoutVerdict } from './steps'

/**
 * Turns the back-end's answer into what the form does next: show a refusal, or show a toast and
 * leave after two seconds.
 */
async function send(application: Values): Promise<Outcome> {
  const reply = await addProcBal(application)
  // Stays empty when the request was not answered or the answer has no text; withoutVerdict then
  // decides from the whole reply.
  const verdict = answered(reply) && reply.data?.msg
  if (!verdict) return withoutVerdict(reply)
  // Success is recognised by this exact text, so any other wording counts as a refusal.
  if (verdict !== '提交成功') return { refusal: verdict }
  return { toast: verdict, icon: 'success', time: 2000, leaveAfter: 2000 }
}

export async function loadProcessing(opening: Opening): Promise<Settlement | string | undefined> {
  const processing = dataOf(await procBal(opening))
  // Anything but an object is passed on as it is, so the caller sees the message or undefined.
  if (typeof processing !== 'object') return processing
  const { procBillMain: bill, signMoney, signWeight, payMoney } = processing
  if (!bill) return '暂无信息'

  // The signed sum comes first, so what it exceeds the payments by is payable: 1000 signed for and
  // 998.5 paid leave 1.5 payable. Swapping the two would turn debts into claims.
  const balance = splitBalance(signMoney, payMoney)
  return {
    title: '加工合同结算',
    head: { orderID: bill.orderID, taggedAs: processing.sysOrderID },
    facts: () => [
      textFact('单位名称', bill.procCorp),
      textFact('加工指令单（合同）编号', bill.billNo),
      moneyFact('当前账户余额', processing.corpMoney?.leftMoney ?? 0),
      moneyFact('加工合同金额', bill.conMoney ?? 0),
      weightFact('加工合同重量', bill.conWeight ?? 0),
      moneyFact('加工合同单价', bill.procPrice),
      moneyFact('签收金额', bill.signMoney),
      { ...moneyFact('结算金额', signMoney), main: true },
      moneyFact('已付款金额', payMoney),
      weightFact('已签收重量', signWeight),
      { label: '发票金额', value: '0元' },
    ],
    balance,
    reasons: [
      { purpose: 'settle', billType: 59, billTypeName: '加工合同结算', isOffered: true },
      { purpose: 'void', billType: 60, billTypeName: '加工合同作废', isOffered: sameCode(processing.isCandel, 0) },
    ],
    // Only settling needs a balance within one yuan, so the 1.5 above would be refused; a void
    // goes through with any balance.
    refusal: ({ purpose }) => (purpose === 'settle' ? openDifference(balance) : undefined),
    // The order matters: the user is asked about voiding payments only once it is clear that no
    // such application was filed before.
    admit: async ({ billType, billTypeName }) =>
      (await isFirst(bill.id, billType, `您已经提交过${billTypeName}`)) && confirmVoidingPayments(),
    // At most one side of the balance is sent with a sum, the other as 0. The note goes under
    // applyPayMain, although the figures belong to applyBalMain.
    application: ({ billType, billTypeName, isMoneyType, remark }) => ({
      'applyBalMain.billType': billType,
      signWeight,
      ...formFields('applyBalMain', {
        anotherName: '',
        beHalftype: '',
        beHalftypeName: '',
        sortType: 4,
        sortTypeName: '待处理申请',
        subSortType: processing.applyBalMain?.subSortType,
        subSortTypeName: processing.applyBalMain?.subSortTypeName,
        corpID: bill.procCorpID,
        corp: bill.procCorp,
        allBillID: bill.id,
        allBillNo: bill.billNo,
        orderID: bill.orderID,
        orderBillNo: bill.orderBillNo,
        frontMoney: bill.frontMoney,
        prePayMoney: payMoney,
        conWeight: bill.conWeight,
        conMoney: processing.procBillMoney,
        signWeight,
        signMoney,
        balPayMoney: balance.receivable ? 0 : fixed(balance.payable, 2),
        balGatherMoney: balance.receivable ? fixed(balance.receivable, 2) : 0,
        billTypeName,
        isMoneyType,
      }),
      'applyPayMain.difRemark': remark,
    }),
    send,
    next: { orderID: bill.orderID, open: toHub },
  }
}

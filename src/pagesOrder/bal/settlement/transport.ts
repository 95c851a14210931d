/*
 * Turns one transport bill into the `Settlement` that the form works with, in closures over the
 * loaded record. `send` reads a reply that is a bare value and not an envelope, and `goOn` chooses
 * the page that follows by the `balType` with which the form was opened.
 */
import { addTransBal, transBal } from '@/api/bal/settlement'
import { sameCode, type Id } from '@/common/codes'
import { difference } from '@/common/decimal'
import { settings } from '@/settings'
import { dropBelow, returnTo } from '@/shell/pages'
import type { Values } from '@/shell/request'
import { dataOf } from '../../shared/stage'
import { kinds } from '../../shared/transport/kinds'
import { openDifference } from './rules'
import { moneyFact, textFact, weightFact } from './settlement'
import type { Opening, Outcome, Settlement } from './settlement'
import { isFirst, toHub, withoutVerdict } from './steps'

/**
 * An object here is an envelope without a verdict and goes to `withoutVerdict`, as does blank
 * text. Otherwise the trimmed value decides: '1' is success, '-1' gets the text with the hotline,
 * and other text is shown as the refusal itself.
 */
async function send(application: Values): Promise<Outcome> {
  const reply = await addTransBal(application)
  const verdict = typeof reply === 'object' ? '' : String(reply).trim()
  if (!verdict) return withoutVerdict(reply)
  if (verdict === '1') return { toast: '提交申请成功!', icon: 'success', time: 2000, leaveAfter: 2000 }
  return { refusal: verdict === '-1' ? `请回收合同票据，若已收回请联系客服${settings.serviceHotline}。` : verdict }
}

/**
 * Without a `balType` that belongs to one of the transport kinds, the way leads to the hub.
 */
function goOn(orderID: Id, balType?: Id) {
  const stage = Object.values(kinds).find((kind) => sameCode(balType, kind.balType))
  if (!stage) return toHub(orderID)
  // The list of bills may have been opened without its stage below it.
  dropBelow(stage.list)
  // This has to follow the drop: where the stage is not open yet, it then takes the place of the
  // list and does not lie above it.
  return returnTo(stage.form, { orderID })
}

export async function loadTransport(opening: Opening): Promise<Settlement | string | undefined> {
  const transport = dataOf(await transBal(opening))
  if (typeof transport !== 'object') return transport
  const bill = transport.transBillMain
  if (!bill) return '暂无信息'

  const name = bill.sortTypeName ?? ''
  // Sort 22 files as 56 or 27; another sort, or none, as 57 or 29. The same number is used for the
  // count of earlier applications and for the application.
  const billTypes = sameCode(bill.sortType, 22) ? { settle: 56, void: 27 } : { settle: 57, void: 29 }
  // The whole difference stands on the payable side: 4050 to settle less 4000 paid gives 50.
  const balance = { receivable: 0, payable: difference(bill.balMoney, bill.payedMoney) }
  return {
    title: `${name}合同结算`,
    head: { orderID: transport.sysOrderID },
    // The contract amount is `totalMoney` where `transType` is 5003 and `moneySum` otherwise.
    // Without an account the balance shows as 0.
    facts: () => [
      textFact('单位名称', bill.transCorp),
      textFact(`${name}指令单（合同）编号`, bill.billNo),
      moneyFact('当前账户余额', transport.corpMoney?.leftMoney ?? 0),
      moneyFact(`${name}合同金额`, sameCode(bill.transType, 5003) ? bill.totalMoney : bill.moneySum),
      weightFact(`${name}合同重量`, bill.weight),
      moneyFact(`${name}合同单价`, bill.transPrice),
      moneyFact('签收金额', bill.qsMoney),
      { ...moneyFact('结算金额', bill.balMoney), main: true },
      moneyFact('已付款金额', bill.payedMoney),
      weightFact('已签收重量', bill.qsWeight),
    ],
    balance,
    reasons: [
      { purpose: 'settle', billType: billTypes.settle, billTypeName: '正常结算', isOffered: true },
      {
        purpose: 'void',
        billType: billTypes.void,
        billTypeName: '合同作废',
        isOffered: sameCode(transport.isCandel, 0),
      },
    ],
    // An open difference holds up a settlement, but not a void.
    refusal: ({ purpose }) => (purpose === 'settle' ? openDifference(balance) : undefined),
    admit: ({ billType }) => isFirst(bill.id, billType, `您已经提交${bill.remark ?? ''}过申请`),
    // The keys are written in full because they span several prefixes. The user's note goes into
    // `transBillMain.difRemark`, while `applyPayMain.remark` repeats the remark that the bill
    // already had.
    application: ({ billType, billTypeName, isMoneyType, remark }) => ({
      op_type: transport.op_type ?? '',
      'transBillMain.isInVoiceEnd': 3,
      'transBillMain.balMoney': bill.balMoney,
      'applyBalMain.balPayMoney': balance.payable,
      'applyBalMain.balGatherMoney': 0,
      'transBillMain.sortType': bill.sortType,
      'applyBalMain.subSortType': bill.sortType,
      // The back-end gets the code here too, not a name.
      'applyBalMain.subSortTypeName': bill.sortType,
      'applyBalMain.billTypeName': billTypeName,
      'transBillMain.difRemark': remark,
      'transBillMain.id': bill.id,
      'applyBalMain.billType': billType,
      'applyBalMain.isMoneyType': isMoneyType,
      'applyPayMain.remark': bill.remark,
    }),
    send,
    next: { orderID: transport.sysOrderID, open: (orderID) => goOn(orderID, opening.balType) },
  }
}

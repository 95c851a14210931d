/*
 * Works out what is still to be paid for a processing order, finds the first reason to refuse an
 * application, and builds the fields to send. The proposal and the cap weigh differently: the
 * proposal takes the accepted weight as soon as there is one, the cap takes the larger of accepted
 * and contracted weight.
 */
import type { ProcFee } from '@/api/pay/fees'
import type { Id } from '@/common/codes'
import { difference, exceeds, numberOf, product, roundHalfUp, sum } from '@/common/decimal'
import { formFields } from '@/common/formMap'
import {
  accountRefusal,
  amountLabel,
  amountRefusal,
  inputFields,
  typeRefusal,
  withEmpty,
  type FeeInput,
  type Refusal,
} from './rules'

/** Below 0 when more has been applied for than the accepted products are worth. */
export function defaultAmount({ procBillMain: bill, checkWeight, applyMoneying }: ProcFee) {
  const weight = numberOf(checkWeight) || bill?.conWeight
  return roundHalfUp(difference(product(weight, bill?.procPrice), applyMoneying), 2)
}

/**
 * At 100 a ton, 10 tons contracted and 8 accepted, the cap is 10 × 100 × 1.5 = 1500. With 300
 * applied for, 1200 more just passes and 1200.01 is refused.
 */
function capRefusal({ procBillMain: bill, checkWeight, applyMoneying }: ProcFee, { amount }: FeeInput) {
  const weight = exceeds(bill?.conWeight, checkWeight) ? bill?.conWeight : checkWeight
  if (!exceeds(sum([applyMoneying, amount]), product(weight, bill?.procPrice, 1.5))) return undefined
  return { text: '申请付款的金额总额不能大于合同金额或签收金额的150%!', label: amountLabel, inDialog: true }
}

/**
 * The first refusal wins, so the cap is reported only once the amount is above 0 and the account
 * is complete.
 */
export function refusalOf(fee: ProcFee, input: FeeInput, procRate?: Id): Refusal | undefined {
  if (!procRate) return { text: '请选择加工发票税率', label: '加工发票税点' }
  return amountRefusal(input) ?? accountRefusal(input) ?? capRefusal(fee, input) ?? typeRefusal(input)
}

export function applicationFields(fee: ProcFee, input: FeeInput, procRate?: Id) {
  const bill = fee.procBillMain
  const entered = inputFields(input)
  const application = {
    id: fee.applyID,
    allBillID: bill?.id,
    allBillNo: bill?.billNo,
    orderID: bill?.orderID,
    orderBillNo: bill?.orderBillNo,
    corpID: bill?.procCorpID,
    corp: bill?.procCorp,
    frontMoney: bill?.frontMoney,
    prePayMoney: fee.payMoney,
    conWeight: bill?.conWeight,
    conMoney: bill?.conMoney,
    signWeight: fee.checkWeight,
    signMoney: product(fee.checkWeight, bill?.procPrice),
    beyondWeight: fee.beyondWeight ?? 0,
    ...entered,
    payBankAccountV: entered.payBankAccount,
    payAccountNoV: entered.payAccountNo,
    procRate,
  }
  // `isAccountNO` bypasses `formFields` but not `withEmpty`, so it is sent even when unset.
  return withEmpty({ ...formFields('applyPayMain', application), isAccountNO: fee.isAccountNO })
}

/*
 * Holds the rules of a purchase payment, worked out from the loaded `PurPay` and the `Form` that
 * the user fills in. `newForm` sets the start, `refusalOf` finds the first fault, and `coverOf`
 * turns the amount into a deduction from the guarantee and the merchant's limits. That cover then
 * goes into `applicationFields`, which builds the body to send. Nothing is stored here, so form,
 * load and cover must belong together. Sums go through the decimal helpers, as floating point
 * would miss exact limits.
 */
import type { PurPay } from '@/api/pay/purchase'
import { sameCode } from '@/common/codes'
import { difference, exceeds, fixed, numberOf, product, quotient, sum, type Figure } from '@/common/decimal'
import { money } from '@/common/figures'
import { formFields } from '@/common/formMap'
import { cash } from '@/common/trade'
import { inTons, inYuan } from '../../shared/money/units'

/** A contract of this property pays for no more than has come into the warehouse. */
const paidOnEntry = 32004
/** Merchants of this class have a credit limit and a joint limit besides their guarantee. */
const limitedClass = 1111

export const ways = [
  { value: 0, text: '直接付款' },
  { value: 1, text: '合并记账' },
]

export interface Form {
  /**
   * Unset until the user chooses; `refusalOf` insists on a choice, and 0 is a valid one.
   */
  isMoneyType?: string | number
  contactUser: string
  contactTel: string
  isBankBill: boolean
  applyMoney: string
  isPavex: boolean
  pavexMoney: string
  remark: string
}

/**
 * Null or empty text becomes '0', but '0.00' passes through as it is, so whoever tests for an
 * advance has to compare numbers.
 */
const advanceOf = ({ purContractMain }: PurPay) => purContractMain?.frontMoney || '0'
const hasProcessing = ({ purContractMain }: PurPay) => sameCode(purContractMain?.isProc, 1)
export const currencyOf = ({ purContractMain }: PurPay) => (sameCode(purContractMain?.isLetterPur, 1) ? '美元' : '元')

/**
 * Proposes the advance, or the whole contract where there is none, cut to two decimals:
 * 37980.90905 becomes 37980.90. The old remark comes along unless that application has `permit` 1.
 */
export function newForm(pay: PurPay): Form {
  const { permit, remark, contactUser, contactTel } = pay.applyPayMain ?? {}
  return {
    contactUser: contactUser ?? '',
    contactTel: String(contactTel ?? ''),
    isBankBill: false,
    applyMoney: cutAmount(String((numberOf(advanceOf(pay)) ? advanceOf(pay) : pay.conMoney) ?? '')),
    isPavex: false,
    pavexMoney: '0',
    remark: sameCode(permit, 1) ? '' : (remark ?? ''),
  }
}

export function detailsOf(pay: PurPay) {
  const contract = pay.purContractMain
  // Only a sum other than zero is given in the contract's currency; zero reads 元 even on a dollar
  // contract.
  const priced = (amount: Figure) => money(amount) + (numberOf(amount) ? currencyOf(pay) : '元')
  return {
    payee: [
      { label: '收款单位', value: contract?.sup, main: true },
      { label: '收款银行', value: contract?.supBankAccount },
      { label: '收款账号', value: contract?.supAccountNo },
      { label: '采购合同号', value: contract?.billNo },
    ],
    figures: [
      { label: '采购合同金额', value: priced(pay.conMoney), main: true },
      { label: '采购合同重量', value: inTons(contract?.conWeight) },
      { label: '预付款金额', value: priced(advanceOf(pay)) },
      { label: '已付款金额', value: priced(pay.prepayMoney) },
      { label: '已入库金额', value: priced(pay.signMoney) },
      { label: '已入库重量', value: inTons(pay.signWeight) },
      { label: '销售已收款金额', value: inYuan(pay.realPayMoney || 0) },
      { label: '当前账户余额', value: inYuan(pay.corpMoney?.corpMoney || 0) },
      { label: '是否包含加工', value: hasProcessing(pay) ? '是' : '否' },
    ],
  }
}

/** Further decimals are dropped, not rounded. */
export const cutAmount = (text: string) => /^\d+(\.\d{1,2})?/.exec(text.replace(/^\./, '0.'))?.[0] ?? ''

/**
 * Any Chinese or Latin letter spoils the number, while digits and signs such as `021-6688` pass.
 * Empty text passes too and is caught later in `refusalOf`.
 */
export const phoneRefusal = (phone: string) =>
  /[\u4E00-\u9FA5A-Za-z]/.test(phone) ? '请输入有效的联系电话！' : undefined

/** `label` is that of the field to be mended. */
export interface Refusal {
  text: string
  label?: string
  asToast?: boolean
}

/**
 * Returns the first fault only, so the order decides what the user reads; `undefined` means that
 * the form may go on. Missing payee data come first, as nothing typed here can mend them.
 */
export function refusalOf(form: Form, pay: PurPay): Refusal | undefined {
  const contract = pay.purContractMain
  const ofAmount = (text: string) => ({ text, label: '本次申请付款金额' })
  if (!contract?.sup || !contract.supBankAccount || !contract.supAccountNo)
    return { text: '付款信息不全，请先完善信息在支付' }
  if (!exceeds(form.applyMoney, 0)) return ofAmount('付款总金额为0，无需申请付款！')

  const badPhone = phoneRefusal(form.contactTel)
  if (badPhone) return { text: badPhone, label: '联系电话', asToast: true }
  // Decides which field is pointed out: the name if that is blank, otherwise the phone.
  const hasAgent = form.contactUser.trim() !== ''
  if (!hasAgent || !form.contactTel.trim())
    return {
      text: '请填写真实业务联系人和联系电话，信息不正确不能进行付款!',
      label: hasAgent ? '联系电话' : '企业代理人',
    }
  if (form.isMoneyType === undefined) return { text: '请选择付款方式!', label: '是否直接付款', asToast: true }

  // What will have been paid once this application is through; the limits below apply to this
  // total and not to the amount alone.
  const paid = sum([pay.prepayMoney, form.applyMoney])
  // Reaching the entered value exactly is allowed, and a bank bill gives no exemption here.
  if (sameCode(contract.conProperty, paidOnEntry) && exceeds(paid, pay.signMoney))
    return ofAmount('申请付款金额不能大于入库金额!')
  // A tenth above the larger of contract and entered goods: 1000 and 2000 give 2200. A bank bill
  // lifts this ceiling.
  const ceiling = product(Math.max(numberOf(pay.conMoney), numberOf(pay.signMoney)), 1.1)
  if (paid > ceiling && !form.isBankBill) return ofAmount('已付款金额超出合同金额，请确认提货后再付款')
  // A cash order pays out no more than its sale has brought in: with 600 collected and 100 paid,
  // 500 is the most.
  if (sameCode(pay.serviceType, cash) && exceeds(paid, pay.saleBillMain?.gatherMoney))
    return ofAmount('您的采购付款金额不得超过销售收款金额！')
  if (form.isPavex && !exceeds(form.pavexMoney, 0))
    return { text: 'Pavex付款金额必须大于0', label: '交易保证金金额', asToast: true }
}

/**
 * Kept apart from `refusalOf`, because a short wallet leads to a recharge instead of a correction.
 * With the wallet switched off it is never short.
 */
export const isWalletShort = (form: Form, pay: PurPay) =>
  form.isPavex && exceeds(form.pavexMoney, pay.applyPayMain?.pavexLeftMoney)

/**
 * Adds to `preTotalPayMoney`, which may differ from the `prepayMoney` already paid; null there
 * counts as nothing.
 */
const totalWith = (amount: Figure, pay: PurPay) => sum([amount, pay.preTotalPayMoney])

/** What a payment takes of the guarantee. The first one takes the whole contract, so later ones take only what passes it. */
export function deductionOf(amount: Figure, pay: PurPay) {
  const contract = numberOf(pay.conMoney)
  const paid = numberOf(pay.prepayMoney)
  const total = totalWith(amount, pay)
  // 300 on a contract of 1000 takes 1000, whereas 1050 takes 1050.
  if (paid === 0) return total < contract ? contract : numberOf(amount)
  // The first payment has covered this much already: 300 counted and 700 more make exactly 1000
  // and cost nothing.
  if (total <= contract) return 0
  // With 300 counted, 700.1 takes the 0.1 above 1000. If the contract is already paid in full, the
  // whole amount is taken.
  return paid < contract ? difference(total, contract) : numberOf(amount)
}

export function deductionNotice(amount: Figure, pay: PurPay) {
  const left = money(numberOf(pay.guarantee?.leftMoney))
  const notice = `大侠，您当前的总额担保额度为：${left}元，本次需要扣除担保额度为:${money(deductionOf(amount, pay))}元，担保额度将在采购合同结算后返还。`
  // The share is brought to two decimals before it is compared, so the text never shows 95.00% as
  // being above 95.
  const share = fixed(quotient(product(totalWith(amount, pay), 100), pay.conMoney), 2)
  if (!exceeds(share, 95)) return notice
  return `${notice}\n对于定金业务,本次申请付款金额+已付款金额已达到合同金额的${share}%,已付定金必须用来冲抵货款。`
}

/** A deduction, with what it takes of the merchant's two limits. */
export interface Cover {
  deduction: number
  creditLimit: number
  jointLimit: number
}

/** How a payment is covered, or why it can't be. */
export function coverOf(amount: Figure, pay: PurPay): Cover | string {
  const deduction = deductionOf(amount, pay)
  // Applies to merchants with limits as well: their guarantee has to hold the whole deduction
  // first. An equal sum is enough.
  if (exceeds(deduction, pay.guarantee?.leftMoney)) return '担保额度不足，请重新签订担保函！'
  if (!sameCode(pay.sessionUser?.classify, limitedClass)) return { deduction, creditLimit: 0, jointLimit: 0 }

  const credit = numberOf(pay.loginUserLimit?.leftCreditLimit)
  if (deduction <= credit) return { deduction, creditLimit: deduction, jointLimit: 0 }
  // The credit limit is used up before the joint one is touched: 1000 against 999.9 leaves 0.1 for
  // the joint limit.
  const excess = difference(deduction, credit)
  if (exceeds(excess, pay.loginUserLimit?.leftJointLimit))
    return '大侠，您好！你所能使用的信用及合作额度已不足本次付款所需，您可以去结算前面操作订单的采购合同来释放额度或者多操作小额订单以提高信用额度。'
  return { deduction, creditLimit: credit, jointLimit: excess }
}

/** Who pays more than the advance has to bring the goods in soon. */
export function entryWarning(amount: Figure, pay: PurPay) {
  // Counts earlier payments, so an amount equal to the advance warns if anything came before it.
  // Without an advance the first payment already warns.
  if (!exceeds(totalWith(amount, pay), advanceOf(pay))) return undefined
  const hours = hasProcessing(pay) ? 96 : 24
  return `采购款项支付完成后，必须在${hours}小时之内完成货物的入库操作或者供应商退回货款，否则将每超出一天扣除Pavex金额200元进行考核。`
}

/**
 * The cover has to come from `coverOf` for this same amount and load, or the deduction sent won't
 * match the payment.
 */
export function applicationFields(form: Form, pay: PurPay, { deduction, creditLimit, jointLimit }: Cover) {
  const contract = pay.purContractMain
  // Switches go out as 0 or 1, and the wallet amount stays undefined while its switch is off.
  // Spreading `false` adds nothing, so the foreign bank's data go along only for `T/T`.
  return {
    ...formFields('applyPayMain', {
      isMoneyType: form.isMoneyType,
      contactUser: form.contactUser.trim(),
      contactTel: form.contactTel.trim(),
      isBankBill: Number(form.isBankBill),
      applyMoney: form.applyMoney,
      pavexLeftMoney: pay.applyPayMain?.pavexLeftMoney,
      isPavex: Number(form.isPavex),
      pavexMoney: form.isPavex ? form.pavexMoney : undefined,
      remark: form.remark,
      bckced: deduction,
      isJiShou: pay.isJiShou,
      id: pay.applyID,
      fileGUID: pay.fileGUID,
      corp: contract?.sup,
      payBankAccount: contract?.supBankAccount,
      payAccountNo: contract?.supAccountNo,
      allBillNo: contract?.billNo,
      allBillID: contract?.id,
      conWeight: contract?.conWeight,
      conMoney: pay.conMoney,
      signWeight: pay.signWeight,
      signMoney: pay.signMoney,
      operLeftMoney: pay.corpMoney?.corpMoney ?? '',
      frontMoney: advanceOf(pay),
      prePayMoney: pay.prepayMoney,
      ...(contract?.transActionTypeName === 'T/T' && {
        usdSwiftCode: pay.applySupplier?.usdSwiftCode,
        bankAddress: pay.applySupplier?.bankAddress,
      }),
    }),
    ...formFields('loginUserLimit', { creditLimit, jointLimit }),
    'order.isTeamDividend': Number(jointLimit > 0),
    'purContractMain.id': contract?.id,
  }
}

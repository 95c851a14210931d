// Processing and transport: their difference is one sum for the whole contract.
import type { ProcDif, TransDif } from '@/api/bal/differences'
import { sameCode, type Id } from '@/common/codes'
import {
  difference,
  exceeds,
  fixed,
  numberOf,
  product,
  quotient,
  read,
  round,
  sum,
  type Figure,
} from '@/common/decimal'
import { formFields } from '@/common/formMap'
import type { Values } from '@/shell/request'
import { splitBalance, type Balance } from '../../shared/money/balance'
import { inTons, inYuan } from '../../shared/money/units'
import { balanceFields, isEven, orZero, remarkLack, type Lack, type Notes } from './rules'

/** The difference as its two fields hold it. Typing one sets the other. */
export interface Typed {
  /**
   * Kept as text, so that the field being typed in stays as typed. The two need not agree to the
   * cent: a total of 100 over a weight of 3 sets the unit to 33, yet typing 33 as the unit sets
   * the total to 99.
   */
  total: string
  unit: string
}
/** The unit difference that follows from a total is a whole number. */
export const fromTotal = (total: string, signWeight: Figure): Typed => ({
  total,
  unit: read(total) ? fixed(round(quotient(total, signWeight), 0), 2) : '',
})
/**
 * The total is rounded to cents: 10.5 on a weight of 2.345 is 24.6225 and becomes 24.62. A unit
 * that cannot be read empties the total, so no stale sum stays behind.
 */
export const fromUnit = (unit: string, signWeight: Figure): Typed => ({
  total: read(unit) ? fixed(round(product(unit, signWeight), 2), 2) : '',
  unit,
})

/**
 * The remark is asked for before the figure, so only one lack is told at a time. A total of zero
 * counts as missing.
 */
export const lackOf = ({ total }: Typed, notes: Notes): Lack | undefined =>
  remarkLack(notes) ?? (numberOf(total) ? undefined : { text: '请输入补差单价', part: 'figures' })

/**
 * What processing and transport have in common, so that one editor can serve both. The two
 * functions at the end close over the loaded contract, and the caller supplies only what changes
 * with typing.
 */
export interface Service {
  id: Id
  orderID?: Id | null
  /** 加工, 运输 or 短驳. */
  name: string
  facts: { label: string; value: Figure; wide?: boolean }[]
  filesHint?: string
  /**
   * The weight that turns a unit difference into a total and back.
   */
  signWeight: Figure
  signMoney: Figure
  paid: Figure
  /**
   * Gives the text to show, or undefined when the application may go out. The balance has to be
   * the one that balanceOf gives for the present total.
   */
  refusal: (balance: Balance, isDifBal: boolean) => string | undefined
  /**
   * Expects the same balance that refusal has judged, as it is sent without being worked out
   * again.
   */
  application: (balance: Balance, typed: Typed, notes: Notes) => Values
}

/**
 * The difference is added to the signed sum before payments are set against it. With 1000 signed
 * for, a total of 50 and 900 paid, 150 is payable; with 1100 paid, 50 is receivable.
 */
export const balanceOf = ({ signMoney, paid }: Service, { total }: Typed) => splitBalance(sum([signMoney, total]), paid)

/**
 * Both kinds of application are filed under this sort; they differ in the sub-sort.
 */
const toBeHandled = { sortType: 4, sortTypeName: '待处理申请' }

/**
 * Gives undefined when the answer holds no bill, so the caller must handle that before anything is
 * shown. The signed and paid figures come from the answer itself, not from the bill.
 */
export function processingOf({ procBillMain: bill, ...loaded }: ProcDif): Service | undefined {
  if (!bill) return undefined
  const { signWeight, signMoney, payMoney } = loaded
  return {
    id: bill.id,
    orderID: bill.orderID,
    name: '加工',
    facts: [
      { label: '单位名称', value: bill.procCorp, wide: true },
      { label: '加工单（合同）编号', value: bill.billNo, wide: true },
      { label: '加工合同重量', value: inTons(bill.conWeight) },
      { label: '加工合同单价', value: inYuan(bill.procPrice) },
      { label: '当前账户余额', value: inYuan(loaded.corpMoney?.leftMoney || 0) },
      { label: '预付款金额', value: inYuan(bill.frontMoney || 0) },
      { label: '已付款金额', value: inYuan(payMoney) },
      { label: '已签收重量', value: inTons(signWeight) },
      { label: '签收金额', value: inYuan(signMoney) },
    ],
    signWeight,
    signMoney,
    paid: payMoney,
    refusal(balance, isDifBal) {
      // Only the weight is tested here, while transport also requires a signed sum.
      if (!numberOf(signWeight)) return '签收重量为0不能进行对账补差申请!'
      if (isEven(balance) && !isDifBal) return '应收应付都为0，无需做对账申请'
      // What will have been paid once the balance is settled. With 1000 signed for, 500 paid and a
      // total of 600, 1100 is payable, which makes 1600 in all and exceeds the limit of 1500. A
      // total of 500 lands exactly on the limit and passes.
      const paidInAll = difference(sum([payMoney, balance.payable]), balance.receivable)
      if (exceeds(paidInAll, product(signMoney, 1.5))) return '申请付款的金额总额不能大于签收金额的150%!'
      return undefined
    },
    // Takes only the remark from the notes and sends the unit difference along with the total. The
    // sub-sort is handed back as it was loaded.
    application: (balance, typed, { remark }) => ({
      ...formFields('applyPayMain', {
        anotherName: '',
        beHalftype: '',
        beHalftypeName: '',
        ...toBeHandled,
        subSortType: loaded.applyBalMain?.subSortType,
        subSortTypeName: loaded.applyBalMain?.subSortTypeName,
        corpID: bill.procCorpID,
        corp: bill.procCorp,
        allBillID: bill.id,
        orderID: bill.orderID,
        orderBillNo: bill.orderBillNo,
        frontMoney: bill.frontMoney,
        prePayMoney: payMoney,
        conWeight: bill.conWeight,
        conMoney: loaded.procBillMoney,
        signWeight,
        signMoney,
        difConMoney: orZero(typed.total),
        remark,
      }),
      'applyBalMain.allBillNo': bill.billNo,
      ...balanceFields(balance),
      payMoney,
      textfield22: orZero(typed.unit),
    }),
  }
}

export function transportOf({ transBillMain: bill, ...loaded }: TransDif): Service | undefined {
  if (!bill) return undefined
  // Goes into the labels and the hint for files; without a type name they simply start with the
  // common words.
  const name = bill.sortTypeName ?? ''
  return {
    id: bill.id,
    orderID: bill.orderID,
    name,
    facts: [
      { label: '单位名称', value: bill.transCorp, wide: true },
      { label: `${name}指令单（合同）编号`, value: bill.billNo, wide: true },
      { label: '当前账户余额', value: inYuan(loaded.corpMoney?.leftMoney || 0) },
      { label: `${name}合同重量`, value: inTons(bill.weight) },
      { label: `${name}合同单价`, value: inYuan(bill.transPrice) },
      { label: '预付款金额', value: inYuan(bill.frontMoney || 0) },
      { label: '已付款金额', value: inYuan(bill.payedMoney) },
      { label: '已签收重量', value: inTons(bill.qsWeight) },
      { label: '签收金额', value: inYuan(bill.qsMoney) },
    ],
    filesHint: `请上传${name}合同发票`,
    signWeight: bill.qsWeight,
    signMoney: bill.qsMoney,
    paid: bill.payedMoney,
    // A missing signature is told before an even balance, and the stock-out check comes last. That
    // check also holds when isDifBal lets an even balance through.
    refusal(balance, isDifBal) {
      if (!numberOf(bill.qsWeight) || !numberOf(bill.qsMoney)) return '签收重量和签收金额为0不能提交申请'
      if (isEven(balance) && !isDifBal) return '应收应付都为0，无需做对账补差申请'
      if (sameCode(loaded.isAllStockout, 1))
        return '还有未开提单明细或者提单未全部出库，不能进行对账！系统卡住流程不能提交申请!'
      return undefined
    },
    // Sends both notes, unlike processing, and works out conMoney as weight times price.
    application: (balance, typed, notes) => ({
      ...formFields('applyPayMain', {
        ...toBeHandled,
        subSortType: '',
        subSortTypeName: '',
        corpID: bill.transCorpID,
        corp: bill.transCorp,
        allBillID: bill.id,
        orderID: bill.orderID,
        orderBillNo: bill.orderBillNo,
        frontMoney: bill.frontMoney,
        prePayMoney: bill.payedMoney,
        conWeight: bill.weight,
        conMoney: product(bill.weight, bill.transPrice),
        signWeight: bill.qsWeight,
        signMoney: bill.qsMoney,
        difConMoney: orZero(typed.total),
        ...notes,
      }),
      'applyBalMain.allBillNo': bill.billNo,
      ...balanceFields(balance),
      op_type: loaded.op_type,
      'transBillMain.id': bill.id,
    }),
  }
}

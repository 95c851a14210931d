/*
 * Holds the rules for making a bill of lading as plain functions that send nothing and keep no
 * state. Before the request, refusalOf looks for what the user must put right, and ladingFields
 * builds the fields from the form, the ticked lines and the days; afterwards verdictOf reads the
 * code that the check returned. Both of the former ask needsDeposit, so the wallet is named in the
 * request under the same condition under which its balance was compared.
 */
import type { Stock } from '@/api/order/goods'
import type { LadingForm } from '@/api/order/lading'
import { sameCode } from '@/common/codes'
import { difference, exceeds, quotient } from '@/common/decimal'
import { joined, orDash } from '@/common/texts'
import type { Fact } from '@/components/records/FactList.vue'
import { failure } from '../../shared/failure'
import { isCarried, isPickUp, isShort } from '../../shared/goods'
import { isOnCredit } from '../../shared/originals'

const billOf = (form: LadingForm) => form.transBillMain ?? {}

export function headOf({ transBillMain: bill, steelPicksinceMain: application }: LadingForm): Fact[] {
  if (bill && isPickUp(bill))
    return [
      { label: '自提单据号', value: application?.billNo },
      { label: '承运人', value: application?.transUser },
      { label: '证件号', value: application?.transUserCard },
      { label: '车牌号', value: application?.transcarNo },
      { label: '联系电话', value: application?.transTel },
      { label: '提货公司', value: application?.corp },
      { label: '业务日期', value: bill.bizDate },
      {
        label: '备注信息',
        value: sameCode(application?.billType, 2) ? `将货权转给 ${orDash(application?.newOwner)}名下` : undefined,
      },
    ]
  return [
    { label: '业务日期', value: bill?.bizDate },
    { label: '承运单位', value: bill?.transCorp },
    { label: '送货时间', value: bill?.startDate },
    { label: '起运地址', value: joined([bill?.depot, bill?.startAddr], ' - ') },
    { label: '送货地址', value: joined([bill?.receiveDepot, bill?.getAddr], ' - ') },
    { label: '收货单位', value: bill?.getCorp },
    { label: '收货日期', value: bill?.endDate },
  ]
}

/** The wallet stands in for the sales contract, as long as its original isn't back. */
export const needsDeposit = (form: LadingForm) =>
  isOnCredit(form.order ?? {}) &&
  !sameCode(form.applyRealName?.sqsTakeBack, 1) &&
  !exceeds(form.isSaleBack, 0) &&
  exceeds(form.pavexPercentage, 0) &&
  exceeds(1, form.pavexCount) &&
  form.title !== 'short' &&
  sameCode(form.isCheckCon, 0)

const walletIsShort = 'Pavex余额不足，请先充值Pavex后再提交！'

/**
 * The order matters: with nothing chosen there is no first line whose depot the others could be
 * compared with. The wallet comes last, and a balance equal to the sum is enough: 1600 against
 * 1600.00 passes, against 1599.99 it doesn't. Undefined means that the bill may go to the check.
 */
export function refusalOf(form: LadingForm, chosen: Stock[]): { about: 'goods' | 'wallet'; text: string } | undefined {
  if (!chosen.length) return { about: 'goods', text: '请选择送货明细！' }
  if (chosen.some(({ depot }) => depot !== chosen[0]!.depot))
    return { about: 'goods', text: '选择送货明细的仓库不一致,请分开开提单！' }
  if (needsDeposit(form) && exceeds(form.sumMoney, form.availablePavexMoney))
    return { about: 'wallet', text: walletIsShort }
  return undefined
}

/**
 * Also used for bills that aren't carried and where the map knows no place for one of the ends.
 */
export const usualDays = 7
/** Beyond 500 km the count starts anew: a day for every 100 km that are begun. */
export const daysFor = (kilometres: number) =>
  kilometres > 500 ? Math.min(14, Math.ceil(quotient(difference(kilometres, 500), 100))) : usualDays

/**
 * A missing BHType counts like 0. The second test is there for the text '0', which is truthy and
 * would slip past the first.
 */
export const hasDayLimit = (form: LadingForm) => isShort(billOf(form)) && (!form.BHType || sameCode(form.BHType, 0))

const depositByWallet = 33
/**
 * The wallet's fields are sent empty rather than left out when no deposit is due.
 */
export const ladingFields = (form: LadingForm, chosen: Stock[], days: number) => ({
  ids: chosen.map(({ id }) => id),
  'transBillMain.id': form.transBillMain?.id,
  'transBillMain.days': days,
  availablePavexMoney: form.availablePavexMoney ?? '',
  spareMoney: '',
  sumMoney: form.sumMoney ?? '',
  ispavex: needsDeposit(form) ? depositByWallet : '',
  psPavex: needsDeposit(form) ? (form.sumMoney ?? '') : '',
})

/**
 * The keys are texts because the code is turned into one for the lookup, so -2 and '-2' find the
 * same entry.
 */
const refusals = new Map([
  ['-2', walletIsShort],
  ['-3', '订单提成完成,不能继续开提单！'],
  ['-4', '备货定金已不足5%，不能提货，请及时补充，敬请谅解！'],
])

/** What the back-end's check means. The customer's payments count only where the goods go to the customer. */
export function verdictOf(form: LadingForm, code: unknown): 'granted' | 'unpaid' | { refusal: string } {
  const bill = billOf(form)
  const goesToCustomer = isCarried(bill) || isPickUp(bill)
  // -1 has two meanings, told apart by the sort of the bill: a short transport may go on, while
  // goods on their way to the customer are held until paid. For a bill that is neither, it falls
  // through to the general failure.
  if (sameCode(code, 1) || (sameCode(code, -1) && isShort(bill))) return 'granted'
  if (sameCode(code, -1) && goesToCustomer) return 'unpaid'
  if (sameCode(code, -5) && goesToCustomer) return { refusal: '销售合同定金还未全部到账，不能进行提货操作！' }
  // Whatever has no text here, a missing code included, ends as a refusal; a new code from the
  // back-end therefore can't let a bill through.
  return { refusal: refusals.get(String(code)) ?? failure }
}

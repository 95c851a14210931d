/*
 * Holds the rules of an invoice application apart from any screen. `newForm` fills the form from
 * the sale, `feesOf` finds the fees that can be ticked, and `refusalOf` names the first obstacle
 * in the form, the invoice title or the chosen lines. Once it finds none, `applicationFields`
 * turns the same form and choice into the request. That order matters, because the last step
 * relies on a title the refusals have vouched for.
 */
import type { Invoicing, InvoiceTitle, SignedLine } from '@/api/order/sign'
import { sameCode, type Id } from '@/common/codes'
import { exceeds, fixed, round, type Figure } from '@/common/decimal'
import { formFields, formMap } from '@/common/formMap'

export const units = [
  { value: 15006, text: '吨' },
  { value: 15040, text: '千克' },
  { value: 15041, text: '个' },
]
export const mailed = 0
export const sendTypes = [
  { value: mailed, text: '快递到家' },
  { value: 1, text: '自取' },
]
export const couriers = [
  { value: '0', text: '中通快递' },
  { value: '1', text: '顺丰快递' },
]
export const taxRate = 13

/**
 * Takes its defaults from the sale, with empty strings for what is missing, so the checks can trim
 * the texts. The courier stays undefined because the user has to choose one.
 */
export const newForm = ({ sale }: Invoicing) => ({
  getDate: sale?.createDate ?? '',
  /** Whether the invoice names the goods' grade. */
  isSpec: false,
  tempUnit: units[0]!.value,
  sendType: mailed,
  expressType: undefined as string | undefined,
  corp: sale?.corp ?? '',
  contact: sale?.counterPartrepr ?? '',
  contactTel: String(sale?.supMobileTel ?? ''),
  contactAddress: sale?.supAddress?.trim() ?? '',
  remark: '',
})
export type Form = ReturnType<typeof newForm>

const feeNames = {
  penaltyInterest: '价外费用（预期损失）',
  discountFee: '贴息费用',
  lsMoney: '价外费用（律师费）',
}
export interface Fee {
  id: keyof typeof feeNames
  name: string
  amount: Figure
}
/**
 * The order is that of `feeNames`. Fees that aren't above zero are left out, so they can't be
 * ticked.
 */
export const feesOf = (stage: Invoicing): Fee[] =>
  (Object.keys(feeNames) as Fee['id'][])
    .map((id) => ({ id, name: feeNames[id], amount: stage[id] }))
    .filter(({ amount }) => exceeds(amount, 0))

/** What the user has ticked. */
export interface Chosen {
  /** All the lines, since those that are ticked go by their place among them. */
  lines: SignedLine[]
  isTicked: (line: SignedLine) => boolean
  fees: Fee[]
  weight: number
  amount: number
}

/**
 * A text's place is its code: 0, 1 or 2. A code that matches none gives undefined, which means
 * there is no window to wait for.
 */
const windows = ['请在每月15日-23日提交开票申请', '请在当月26日前提交开票申请', '请在当月28日前提交开票申请']
/** While no applications are taken: when they are. */
export const windowOf = ({ order }: Invoicing) => windows.find((_, code) => sameCode(order?.isCanInvoice, code))

export const mustPayFirst = ({ orderConTypeName, isLeftMoney, sale }: Invoicing) =>
  orderConTypeName === '供应链业务' && sameCode(isLeftMoney, 0) && sameCode(sale?.inVoiceType, 1)

/** Some users may apply only for the orders that are listed with their name. */
export function maySubmit({ sessionUser, sale }: Invoicing, blocked: { userName: string; orderIDs: Id[] }[]) {
  // Entries with the same name are pooled, so one that lists the order is enough. A user without
  // an entry may always apply; one whose entries list no orders never may.
  const entries = blocked.filter(({ userName }) => userName === sessionUser?.userName)
  return !entries.length || entries.some(({ orderIDs }) => orderIDs.some((id) => sameCode(sale?.orderID, id)))
}

/**
 * It is handed back and not shown here, so the caller decides how to tell the user and where to
 * lead them.
 */
export interface Refusal {
  text: string
  /** Where it is mended: in the form, under this label, in the invoice's title, or among the lines. */
  place?: 'form' | 'title' | 'lines'
  label?: string
  /** It has to be acknowledged. */
  inDialog?: boolean
}
const inForm = (label: string, text: string): Refusal => ({ place: 'form', label, text })

/**
 * The order of the checks decides which gap is named first. It applies to mailed invoices only;
 * for those picked up `refusalOf` skips it.
 */
function mailingRefusal({ expressType, corp, contact, contactTel, contactAddress }: Form) {
  if (expressType === undefined) return inForm('邮寄方式', '请选择收票邮寄方式！')
  if (!corp.trim()) return inForm('单位名称', '请输入收票单位名称！')
  if (!contact.trim()) return inForm('联系人', '请输入收票联系人！')
  if (!contactTel.trim()) return inForm('联系电话', '请输入收票联系电话！')
  // Blanks at the ends don't count: "湖州澜庭路8号 " has seven characters and is refused.
  if (contactAddress.trim().length < 8)
    return inForm('收票地址', '联系地址需精准到门牌号，请核实您填写的联系地址是否完整无误！')
  return undefined
}

/**
 * Asked in this order, with null and an empty string both counting as gaps. A title that is
 * missing altogether is caught by the first entry.
 */
const titleGaps: [keyof InvoiceTitle, string][] = [
  ['corpName', '请去“我的Tevrin”账户信息中完善开票信息！'],
  ['taxNo', '请维护开票公司税号！'],
  ['addr', '请维护开票公司地址！'],
  ['bankAccount', '请维护开票开户银行！'],
  ['accountNo', '请维护开票银行账号！'],
  ['tel', '请维护开票联系电话！'],
]

/** The first thing that stands in the application's way. */
export function refusalOf(form: Form, { weight }: Pick<Chosen, 'weight'>, stage: Invoicing): Refusal | undefined {
  if (!form.getDate) return inForm('收货日期', '收货日期不能为空！')
  const ofMailing = form.sendType === mailed && mailingRefusal(form)
  if (ofMailing) return ofMailing

  const title = stage.corpVoiceInfo
  const gap = titleGaps.find(([field]) => !title?.[field])
  if (gap) return { place: 'title', text: gap[1] }
  // Compared exactly, without trimming, and for invoices that are picked up too.
  if (form.corp !== title?.corpName) return inForm('单位名称', '提交开票单位与合同单位不一致，无法提交开票申请！')

  // Rounded to the three decimals of a weight in tons, so 0.0004 counts as nothing. A choice of
  // fees alone has no weight and ends here as well.
  if (!round(weight, 3)) return { place: 'lines', text: '请选择收货明细！' }
  if (mustPayFirst(stage))
    return {
      text: "您已选择'交货后先款后票'的开票方式，请先至'待核销收款订单'页面进行款项核销，方可进行开票申请提交。",
      inDialog: true,
    }
  // Compared as text, so 7 equals "7". Two missing IDs count as equal, but one missing ID against
  // a present one is refused.
  if (String(stage.orderCustMapId ?? '') !== String(stage.loginCustMapId ?? ''))
    return { text: '当前提交的开票申请和当前登陆用户不一致，请核实后提交！' }
  return undefined
}

/** Of the fees only the expected loss has a key; the others are in `voiceSum` alone. */
export function applicationFields(orderID: Id, form: Form, chosen: Chosen, { corpVoiceInfo }: Invoicing) {
  // Throws if there is no title, so call this only after `refusalOf` has found nothing to object
  // to.
  const { id, corpName, taxNo, addr, bankAccount, accountNo, tel } = corpVoiceInfo!
  // Unticked lines become empty objects and aren't dropped, so the ticked ones keep their index:
  // with the first and third of three ticked, the keys use 0 and 2.
  return {
    ...formFields('applyVoiceMain', {
      voiceSum: fixed(chosen.amount, 2),
      orderID,
      getDate: form.getDate,
      isSpec: form.isSpec ? 1 : 0,
      tempUnit: form.tempUnit,
      taxRate,
      sendType: form.sendType,
      expressType: form.expressType ?? 0,
      remark: form.remark.trim(),
    }),
    contact: form.contact.trim(),
    contactTel: form.contactTel.trim(),
    corp: form.corp,
    contactAddress: form.contactAddress.trim(),
    ...formFields('corpVoiceInfo', { id, corpName, taxNo, addr, bankAccount, accountNo, tel }),
    ...formMap(
      'pickBillLines',
      chosen.lines.map((line) => (chosen.isTicked(line) ? { id: line.id } : {})),
    ),
    penaltyInterest: chosen.fees.find((fee) => fee.id === 'penaltyInterest')?.amount,
  }
}

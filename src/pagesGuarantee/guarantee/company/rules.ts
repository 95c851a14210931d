/*
 * Holds the choices, initial values, ordered checks and sent fields of the company guarantee form.
 * It builds on the basics and checks shared with the other application and adds the company, the
 * address and the guaranteeing entity. The company is passed beside the form, because its name and
 * id are kept apart from it.
 */
import type { GuaranteeData } from '@/api/guarantee'
import type { Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { settings } from '@/settings'
import { agreementCheck, amountChecks, idChecks, newBasics, type Check } from '../form/rules'

export const guaranteeList = [
  { value: 1, text: '客户担保' },
  { value: 2, text: '供应商担保' },
]
/**
 * Codes are positions counted from 1, so reordering the names in the settings changes what number
 * is sent for each.
 */
export const entities = settings.guaranteeEntityNames.map((text, at) => ({ value: at + 1, text }))

/**
 * A function, so that each form gets a `region` array of its own.
 */
export const newForm = () => ({
  ...newBasics(),
  region: [] as string[],
  zhucedizhi: '',
  guaraneeEntityType: undefined as number | undefined,
  guaranteeType: 1,
  isRemotely: false,
})
export type CompanyForm = ReturnType<typeof newForm>

/** What the company's field reads. Only a name that was chosen has an id. */
export interface Company {
  corp: string
  /**
   * Empty as long as the name is only typed; the checks then ask for a new search.
   */
  corpID: Id
}

/** The hit with exactly that name, else the first. */
export const bestHit = <Hit extends { corpName?: string | null }>(hits: Hit[], name: string) =>
  hits.find(({ corpName }) => corpName === name) ?? hits[0]

/**
 * Holds for a chosen company whose name contains a Latin letter, in either case.
 */
export const asksForEntity = ({ corp, corpID }: Company) => !!corpID && /[a-z]/i.test(corp)

/** Three years from a day, without leading zeros. From a 29 February they end with that February. */
export function periodFrom(start: Date) {
  const [year, month, day] = [start.getFullYear(), start.getMonth() + 1, start.getDate()]
  // `month` counts from 1 here but `Date` counts from 0, so this is day 0 of the following month,
  // the last day of the wanted one. From 2028-2-29 it gives 28 for 2031, and the period ends on
  // 2031-2-28.
  const lastDay = new Date(year + 3, month, 0).getDate()
  return { startDate: `${year}-${month}-${day}`, endDate: `${year + 3}-${month}-${Math.min(day, lastDay)}` }
}

/**
 * The order is what the user notices, as only the first failure is told: amount, company, address,
 * agreement, and the ID number last.
 */
export const companyChecks = (form: CompanyForm, { corp, corpID }: Company, { guarantee }: GuaranteeData): Check[] => [
  ...amountChecks(form, '申请金额'),
  { fails: exceeds(form.maxMoney, guarantee?.maxMoney), text: '申请金额不得大于个人总额额度!', field: '申请金额' },
  { fails: !corp.trim(), text: '担保单位不能为空！', field: '担保单位' },
  { fails: !corpID, text: '担保单位不存在，请重新检索！', field: '担保单位' },
  { fails: !form.region.length, text: '本人通讯地址不能为空！', field: '本人通讯地址' },
  { fails: !form.zhucedizhi.trim(), text: '请填写详细地址！', field: '详细地址' },
  agreementCheck(form),
  ...idChecks(form),
]

/**
 * An entity that was not chosen is sent as two empty strings. Region and street are joined without
 * a separator, as in 上海市/上海市/宝山区友谊路1号.
 */
export const companyFields = (form: CompanyForm) => ({
  valuationAmount: '',
  selfAddress: form.region.join('/') + form.zhucedizhi.trim(),
  guaraneeEntityType: form.guaraneeEntityType ?? '',
  guaraneeEntity: entities.find(({ value }) => value === form.guaraneeEntityType)?.text ?? '',
  guaranteeType: form.guaranteeType,
  isRemotely: form.isRemotely ? 1 : 0,
})

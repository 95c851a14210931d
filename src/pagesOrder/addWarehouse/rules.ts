/*
 * Holds what the company form knows apart from its page: labels, the empty form, the checks before
 * filing, the reading of the register's answer and the shape of the request. A form starts as
 * newCompany, has to pass problemOf and is then turned into a query by queryOf. The functions work
 * on what they are given and keep nothing between calls.
 */
import type { CorpLookup } from '@/api/reviews/company'
import { sameCode } from '@/common/codes'
import { corpTypeList } from '@/common/corpTypes'
import { formFields } from '@/common/formMap'
import { isMobile } from '@/common/mobile'

export const labels = {
  corpType: '企业性质',
  cust: '公司名称',
  taxNo: '公司税号',
  bankofposit: '开户银行',
  accountNo: '银行账号',
  contact: '联系人',
  contactTel: '手机号码',
  telNo: '固定电话',
  custfax: '传真号码',
  depotName: '仓库名称',
  addr: '仓库地址',
  reg_Addr: '注册地址',
  remark: '备注',
}
export type Field = keyof typeof labels
export type CompanyForm = Record<Exclude<Field, 'corpType'>, string> & { corpType?: number }

export const newCompany = (): CompanyForm => ({
  cust: '',
  taxNo: '',
  bankofposit: '',
  accountNo: '',
  contact: '',
  contactTel: '',
  telNo: '',
  custfax: '',
  depotName: '',
  addr: '',
  reg_Addr: '',
  remark: '',
})

/**
 * An optional area code, bare or in brackets, then 5 to 8 digits that don't start with 0, then an
 * optional extension: 021-66001234 and 66001-12 both match.
 */
const landline = /^(0\d{2,3}-?|\(0\d{2,3}\))?[1-9]\d{4,7}(-\d{1,8})?$/

/** The first thing that is wrong, and where. */
export function problemOf(form: CompanyForm) {
  // The order decides which problem is told, since the first failure wins. Emptiness is tested
  // before length, so later checks can rely on a value.
  const checks: [Field, passes: unknown, text: string][] = [
    ['corpType', form.corpType, '请选择企业类型!'],
    ['cust', form.cust, '请填写公司名称!'],
    ['taxNo', form.taxNo, '请填写公司税号!'],
    ['bankofposit', form.bankofposit, '请填写开户银行!'],
    ['bankofposit', /[\u4E00-\u9FA5A-Za-z()]/.test(form.bankofposit), '开户银行只允许输入汉字.'],
    ['accountNo', form.accountNo, '请填写银行账号.'],
    ['accountNo', /^\d+$/.test(form.accountNo), '银行账号只允许输入数字.'],
    ['contactTel', form.contactTel, '请填写手机号码!'],
    ['telNo', form.telNo, '请填写固定电话!'],
    ['custfax', form.custfax, '请填写传真号码!'],
    ['reg_Addr', form.reg_Addr, '请填写注册地址!'],
    ['taxNo', form.taxNo.length === 18, '请填写18位税号。'],
    ['cust', form.cust.trim().length > 5, '公司名称只能输入汉字或英文,且必须大于5个字符'],
    ['cust', !form.cust.includes('Tevrin'), '大侠，您好！您填写的公司名称含有“Tevrin”二字，请重新填写!'],
    ['contactTel', isMobile(form.contactTel) || landline.test(form.contactTel), '请填写正确的手机号码'],
  ]
  const failed = checks.find(([, passes]) => !passes)
  return failed && { label: labels[failed[0]], text: failed[2] }
}

/** Why the register's answer keeps a company out. */
export function registerRefusal({ statusCd, status }: CorpLookup) {
  if (sameCode(statusCd, 201)) return '你的公司名称尚未在工商局注册，不能提交!'
  // Codes 200 and 115 pass whatever the status says. Another code bars the company only when a
  // status comes with it, as that is what the message quotes.
  if (sameCode(statusCd, 200) || sameCode(statusCd, 115) || !status) return undefined
  return `你的公司经营状态:${status}，不能提交!`
}
/**
 * The form holds strings, so null or a missing value becomes an empty one.
 */
export const registered = (found: CorpLookup) => ({
  taxNo: found.taxNo ?? '',
  bankofposit: found.bankName ?? '',
  accountNo: found.bankCard ?? '',
  reg_Addr: found.address ?? '',
  telNo: found.fixedTel ?? '',
})

/**
 * Three fields belong to the depot and the type to the corp; the rest goes under custMap,
 * including a text field added later.
 */
export const queryOf = ({ corpType, depotName, addr, remark, ...company }: CompanyForm) => ({
  ...formFields('corp', { corpTypeName: corpTypeList.find(({ value }) => value === corpType)?.text, corpType }),
  ...formFields('custMap', company),
  ...formFields('depot', { depotName, addr, remark }),
})

export const verdicts: { [reply: string]: string | undefined } = {
  '1': '添加成功，等待确认 ',
  '-1': '操作失败,请联系Tevrin客服',
  '-2': '该仓库系统中已存在,请联系Tevrin客服',
  '-3': '该仓库尚待审核',
  '-4': '该手机号已被注册!',
}

/*
 * Turns a draft into rows of label and value for showing a company. The rows draw on the review's
 * record, the real-name record and the customer, not on `draft.company`. Codes and amounts become
 * text here, and a value that is missing is passed on without a placeholder.
 */
import { sameCode } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { orDash } from '@/common/texts'
import type { Fact } from '@/components/records/FactList.vue'
import { inform } from '@/shell/dialogs'
import type { Draft } from './draft'
import { paper } from './files'

/**
 * A stored code is the position here plus one, so "1,3," reads 现款,款到卸货. Reordering would change
 * what stored records say.
 */
export const businessTypes = ['现款', '欠款', '款到卸货', '定制加工']
/**
 * Also numbered from 1. A missing or unknown code reads as the third entry.
 */
export const invoiceNeeds = ['先开票后收款', '先收款后开票', '按合同执行']

/** Filed under the real-name record. */
export const capitalProof = paper('验资资料', 41, 1)

export const explainEmail = () => inform('该E-mail将作为和Tevrin合同件往来的专用邮箱！')

/** The back-end puts a comma behind each of them. */
const inWords = (conType: Figure) =>
  businessTypes.reduce((text, name, at) => text.replace(String(at + 1), name), String(conType ?? '')).replace(/,$/, '')

/** A company under review, in the four blocks in which it is shown. */
export function companyFacts({ record, realName, customer }: Draft) {
  // Any currency but 美元, a missing one included, gets the yuan sign.
  const sign = customer?.currency === '美元' ? '$' : '￥'
  // With 美元, 500 becomes "$500万". Without a customer the currency is unknown and no sign is shown,
  // and passing '' leaves it out on purpose. A figure that `orDash` would show as a dash gives
  // undefined, so that no sign or unit stands alone.
  const capital = (figure: Figure, currency = customer ? sign : '') =>
    orDash(figure) === '--' ? undefined : `${currency}${figure}万`

  // `satisfies` checks the rows but keeps the block names in the type, so a caller can take out
  // `trade` by name.
  return {
    company: [
      { label: '企业性质', value: realName.corpTypeName },
      { label: '是否上市公司', value: sameCode(customer?.isList, 1) ? '是' : '否' },
      { label: '公司名称', value: record.corp, main: true },
      { label: '公司税号', value: customer?.taxNo },
      { label: '法人姓名', value: customer?.legalPerson },
      { label: '实控人姓名', value: customer?.actualPerson },
      { label: '开户银行', value: record.bankAccount },
      { label: '银行账号', value: record.accountNo },
      { label: '美元开户银行地址', value: customer?.usdBankAddress },
      { label: 'Swift Code', value: customer?.usdSwiftCode },
    ],
    capital: [
      { label: '注册资本', value: capital(record.regCapital) },
      { label: '注册时间', value: customer?.regDate },
      { label: '实缴资本', value: capital(customer?.alreadyPaidMoney) },
      { label: '营业期限', value: customer?.businessTime },
      { label: '实缴验资金额', value: capital(record.regCapital, '') },
    ],
    contact: [
      { label: '固定电话', value: record.custTelNum },
      { label: 'E-mail', value: record.custDuty || record.custEmail, explain: explainEmail },
      { label: '公司传真', value: record.custFaxNo },
      { label: '公司网址', value: customer?.webSite },
      { label: '联系地址', value: record.corpAddress },
      { label: '注册地址', value: customer?.reg_Addr },
    ],
    trade: [
      { label: '行业分类', value: realName.companyType },
      { label: '业务类型', value: inWords(realName.conType) },
      { label: '企业类别', value: realName.custSortName },
      { label: '开票需求', value: invoiceNeeds[Number(realName.invoice) - 1] ?? invoiceNeeds[2] },
    ],
  } satisfies { [block: string]: Fact[] }
}

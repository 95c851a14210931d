/*
 * Holds the known companies and tells how an account stands, by laying the exceptions for its
 * mobile number over the usual values. companyOf builds an account's company data on top of that.
 */
import { accounts, type Account } from '../accounts.ts'

export const ownCompany = { id: 501, corpName: '江苏澜沣金属材料有限公司' }
export const companies = [
  ownCompany,
  { id: 701, corpName: '苏州恒岳机械制造有限公司' },
  { id: 702, corpName: '苏州恒岳机械配件有限公司' },
  { id: 703, corpName: '上海沐川钢铁贸易有限公司' },
]

/**
 * Accounts without an exception get these as they are; an exception replaces just the fields it
 * names.
 */
const usual = {
  cust: ownCompany.corpName,
  menuID: '100,103,104,105,106,108',
  /** On monthly settlement, from the start. */
  hasAgreement: false,
  isOverdue: false,
}
const unusual: { [mobile: string]: Partial<typeof usual> } = {
  13800000011: { hasAgreement: true },
  13800000012: { cust: '无锡祁衡板材加工厂', menuID: '100,104' },
  13800000013: { isOverdue: true },
}
/** All accounts look at the same goods and bills; they differ in this. */
export const standingOf = ({ mobile }: Account) => ({ ...usual, ...unusual[mobile] })

/**
 * The id comes from the last two digits of the mobile: 13800000011 gives 8800 + 11 = 8811.
 */
export function companyOf(account: Account) {
  const { mobile, contact, roles } = account
  const { cust, menuID } = standingOf(account)
  return {
    id: 8800 + Number(mobile.slice(-2)),
    corpID: roles.corpID,
    cust,
    contact,
    contactTel: mobile,
    myCorp: { taxNo: '91320500MA1TEVRIN0', bankofposit: '澜沣银行昆山支行', accountNo: '6222000012345678' },
    data: { menuID, data: accounts[0]!.mobile },
  }
}

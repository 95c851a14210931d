interface Reach {
  fax?: string | null
  email?: string | null
}

function lackOf({ fax, email }: Reach) {
  if (fax) return email ? undefined : 'E-mail尚未完善'
  return email ? '传真号尚未完善' : '传真号和E-mail均未完善'
}
const reminder = '请提醒客户登录我的Tevrin>账户信息板块予以完善，以免影响你后续的业务'

/** What is said of a contract whose other party can't be reached in writing; nothing when it has fax and e-mail. */
export function contactReminder(contract: 'sale' | 'purchase', reach: Reach) {
  const lack = lackOf(reach)
  if (!lack) return undefined
  if (contract === 'sale') return `销售合同已提交成功，该客户单位的${lack}，${reminder}操作！`
  return `采购合同已提交成功，该供应商的${lack}，${reminder}${reach.fax || reach.email ? '操作！' : '操!'}`
}

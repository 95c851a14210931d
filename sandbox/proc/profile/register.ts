import { companies, ownCompany } from '../companies.ts'
import { ok } from '../replies.ts'

const entry = (Name: string, CreditCode: string, Address: string, Status = '存续') => ({
  Name,
  CreditCode,
  Address,
  Status,
  Tel: '0512-66308800',
  Bank: '中国银行苏州分行',
  BankAccount: `5378${CreditCode.slice(2, 8)}0216`,
})
const ownSeat = '江苏省苏州市昆山市前进东路1288号'

/** The business register, as the outside company-data service knows it. */
const register = [
  entry(ownCompany.corpName, '91320500MA1TEVRIN0', ownSeat),
  entry(`${ownCompany.corpName}无锡分公司`, '91320206MA1TEVRIN1', '江苏省无锡市惠山区钱桥街道金岸路68号'),
  entry('江苏澜沣新材料科技有限公司', '91320500MA1TEVRIN0', ownSeat),
  entry('江苏澜沣供应链管理有限公司', '91320500MA1TEVRIN8', ownSeat),
  entry('昆山澜沣钢材贸易有限公司', '91320583MA1TEVRIN9', ownSeat, '注销'),
  entry('苏州恒岳机械制造有限公司', '91320505MA1HENGYU1', '江苏省苏州市虎丘区嵩山路185号'),
  entry('苏州恒岳机械配件有限公司', '91320505MA1HENGYU2', '江苏省苏州市虎丘区嵩山路187号'),
  entry('上海沐川钢铁贸易有限公司', '91310113MA1MUCHUA3', '上海市宝山区友谊路1518号'),
]
const registered = (name?: string) => register.find(({ Name }) => Name === name)

/** The service's answer is passed on as the text that it came as. */
export function registerReply(name?: string) {
  const Result = registered(name)
  return ok(JSON.stringify(Result ? { Status: 200, Result } : { Status: 201, Message: '查询无结果' }))
}

/** The invoice title of another member of the platform, with that member's ids. */
export function memberTitleReply(name?: string) {
  const member = companies.find((company) => company !== ownCompany && company.corpName === name)
  if (!member) return ok({ Status: '201' })
  const { CreditCode: taxNo, Address: addr, Tel: tel, Bank: bankAccount, BankAccount: accountNo } = registered(name)!
  const ids = { id: 5000 + member.id, custMapID: 8000 + member.id, isfirstCorp: 1 }
  return ok({ Status: '200', Result: { ...ids, corpName: name, taxNo, addr, tel, bankAccount, accountNo } })
}

/*
 * Answers two questions about a mobile number typed into a form: whether it is already taken, and
 * whether its holder acts as agent for a different company. The first question goes to the
 * register's members and then to the sandbox accounts, and a member's company data is sent along
 * with the verdict. Both handlers only read fixed lists, so calls can come in any order.
 */
import { Hono } from 'hono'
import { accounts } from '../../accounts.ts'
import { dataOf, endOfTerm, foundingDay, members, registeredAt } from './register.ts'

export const memberOf = (number: unknown) => members.find(({ mobile }) => mobile === number)

const agent = { mobile: '13700003009', corp: '衡川板材有限公司' }

function custMapOf({ mobile, corp, corpID }: (typeof members)[number]) {
  const company = dataOf(corp)
  return {
    id: corpID + 2000,
    custID: corpID,
    cust: corp,
    mobile,
    isRealName: 1,
    isList: 0,
    isGoodcompany: company.condition,
    taxNo: company.taxNo,
    legalPerson: company.legalPerson,
    actualPerson: company.controller,
    bankofposit: registeredAt.bankName,
    accountNo: company.accountNo,
    currency: '人民币',
    regCapital: String(company.registered),
    alreadyPaidMoney: String(company.paidIn),
    regDate: foundingDay(company),
    businessTime: `${foundingDay(company)} ~ ${endOfTerm}`,
    email: `office${corpID}@steel.example`,
    reg_Addr: registeredAt.address,
    detailAreas: registeredAt.address,
  }
}

/** Whose a number is already. */
export const mobileChecks = () =>
  new Hono()
    .get('/checkMobileIsExit', (c) => {
      const number = c.req.query('mobile')
      const member = memberOf(number)
      // Membership is settled first, so '2' means that an account has the number but no member
      // does, and '0' that neither list has it.
      if (!member) return c.json({ msg: accounts.some(({ mobile }) => mobile === number) ? '2' : '0' })
      return c.json({ msg: '1', custMap: custMapOf(member), applyRealName: { id: member.realNameID, account: number } })
    })
    .post('/checkMobileIsAgented', async (c) => {
      const { 'applyRealName.agentMobile': number, 'applyRealName.corp': corp } = await c.req.json()
      // The agent may be named again by his own company: 13700003009 gives 0 with 衡川板材有限公司 and 1
      // with another name.
      return c.json({ count: number === agent.mobile && corp !== agent.corp ? 1 : 0 })
    })

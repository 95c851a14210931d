import { Hono } from 'hono'
import { accounts, userOf } from '../accounts.ts'
import type { World } from '../world.ts'
import { carriers } from './carriers.ts'
import { depots } from './depots.ts'
import { plants } from './plants.ts'
import type { Fields } from './trade/model.ts'
import { corpMoneyOf } from './trade/money/companies.ts'

/** The back-end says so in place of what it doesn't know. */
export const noAccount = { payBankAccount: '没找到开户银行信息', payAccountNo: '没找到银行账号' }
const banks = ['中国农业银行无锡惠山支行', '江苏银行无锡分行', '招商银行上海宝山支行']

const payees = [...depots, ...plants, ...carriers.map(({ corpID, cartName }) => ({ corpID, corp: cartName }))]
const findPayee = (id: unknown) => payees.find(({ corpID }) => corpID === Number(id))
/** A company that has just been approved is paid to the account that its review names. */
const partnerOf = ({ partners }: World, id: unknown) => partners.find(({ corpID }) => corpID === Number(id))
const withoutAccount = 6803
/** Their accounts aren't verified, and may be typed over. */
const unverified = [6802, 7102, withoutAccount]

/** A company's first account, or a further one. */
export function companyAccountOf(corpID: unknown, nth = 0) {
  if (!findPayee(corpID) || Number(corpID) === withoutAccount) return noAccount
  return {
    payBankAccount: banks[(Number(corpID) + nth) % banks.length]!,
    payAccountNo: `10650101${corpID}00${2385 + nth * 1111}`,
  }
}

const logisticsClerkID = 8801
function ownAccountOf(userID: number) {
  if (userID !== logisticsClerkID && !accounts.some((one) => userOf(one).userID === userID)) return null
  const serial = String(userID).padStart(4, '0')
  return {
    selfBankAccount: userID === logisticsClerkID ? '交通银行上海宝山支行' : '中国建设银行无锡分行',
    selfAccountNo: `621700124000573${serial}`,
    cardNO: userID === logisticsClerkID ? '310113198807150036' : '320206198503120019',
  }
}

/** Where a fee is paid to: the account of a company, or of a person who has paid it already. */
export const bankAccounts = (world: World) =>
  new Hono()
    .on(['GET', 'POST'], '/storage/loadPayAccountNo', async (c) => {
      const { corpID } = c.req.method === 'GET' ? c.req.query() : await c.req.json<Fields>()
      const partner = findPayee(corpID) ? undefined : partnerOf(world, corpID)
      const payee = findPayee(corpID) ?? partner
      const account = partner
        ? { payBankAccount: partner.bank, payAccountNo: partner.accountNo }
        : companyAccountOf(corpID)
      const verID = Number(!!payee && !unverified.includes(Number(corpID)))
      const leftMoney = payee ? corpMoneyOf(world.trade, payee.corp) : 0
      return c.json({ code: 200, msg: { ...account, verID, leftMoney } })
    })
    .post('/storage/loadPayAccountNoByUserId', async (c) =>
      c.json({ code: 200, msg: ownAccountOf(Number((await c.req.json<Fields>())['loginUserInfo.userID'])) }),
    )
    .get('/depot/listCorpByAllName2', (c) => {
      const payee = findPayee(c.req.query('corp.id')) ?? partnerOf(world, c.req.query('corp.id'))
      return c.json(payee ? [{ id: payee.corpID, corpName: payee.corp }] : [])
    })

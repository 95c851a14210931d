import { Hono } from 'hono'
import { caller } from '../../accounts.ts'
import { dayText } from '../../days.ts'
import type { World } from '../../world.ts'
import { carriers } from '../carriers.ts'
import { depots } from '../depots.ts'
import { plants } from '../plants.ts'
import { suppliers } from '../suppliers.ts'
import { text } from '../trade/forms.ts'

export const construction = '工程建筑类企业'

const ordinary = {
  taxGrade: 'A',
  /** 1: a company of good standing, which names a business tracker in place of its controller. */
  condition: 0,
  /** Capitals in 万元. */
  registered: 2000,
  paidIn: 800,
  ageInMonths: 96,
  legalPerson: '顾明远',
  controller: '顾长林',
  industry: '生产加工类企业',
  nature: '民营企业',
  /** As a supplier: nothing has been bought from it yet; a delivery is overdue. */
  isNew: false,
  isOverDays: false,
}
export type CompanyData = typeof ordinary

const particulars: { [name: string]: Partial<CompanyData> } = {
  浙江岑岱钢结构有限公司: { industry: construction },
  安徽祁门塔吊制造有限公司: { industry: construction },
  宁波岑海集装箱有限公司: { condition: 1, registered: 30_000, paidIn: 30_000 },
  盐城衡岳机械有限公司: { taxGrade: 'D' },
  扬州岱宗钢构有限公司: { taxGrade: 'D' },
  泰州稷丰金属制品有限公司: { paidIn: 0 },
  岑东型钢有限公司: { nature: '国企', isOverDays: true },
  岱川建材有限公司: { nature: '国企' },
  澜南线材有限公司: { ageInMonths: 14, registered: 200, paidIn: 50, isNew: true },
  岑北钢铁销售有限公司: { ageInMonths: 220, registered: 8000, paidIn: 5000 },
  衡川板材有限公司: { ageInMonths: 24, registered: 500, paidIn: 150 },
}
export const dataOf = (name: string): CompanyData => ({ ...ordinary, ...particulars[name] })

export function foundingDay({ ageInMonths }: CompanyData) {
  const [year, month] = dayText().split('-').map(Number)
  return new Date(Date.UTC(year!, month! - 1 - ageInMonths, 1)).toISOString().slice(0, 10)
}
export const endOfTerm = '2055-12-31'
export const webSite = 'www.steel.example'

export const noRisks = {
  isBreakPromise: 0,
  isLitigation: 0,
  isPersonChange: 0,
  isSamePerson: 0,
  isTradingCompany: 0,
  relationShip: 0,
}

/** The register knows every company that the platform has heard of. */
function lookUp(world: World, typed: unknown) {
  const name = text(typed)
  const known = [
    ...Object.keys(particulars),
    ...world.companies.map(({ corpName }) => corpName),
    ...suppliers.map((supplier) => supplier.name),
    ...carriers.map(({ cartName }) => cartName),
    ...[...depots, ...plants, ...world.reviews.all].map(({ corp }) => corp),
  ]
  return known.includes(name) ? dataOf(name) : undefined
}

const capital = (amount: number) => (amount ? `${amount}万元人民币` : '')
const answer = (Result: object) => JSON.stringify({ Status: '200', Message: '查询成功', Result })
const noAnswer = JSON.stringify({ Status: '201', Message: '查询无结果', Result: null })
const baseinfo = (company?: CompanyData) =>
  JSON.stringify(
    company
      ? { error_code: 0, result: { regCapital: capital(company.registered), actualCapital: capital(company.paidIn) } }
      : { error_code: 300000, reason: '无数据' },
  )

const companyData = (company: CompanyData) => ({
  condition: company.condition,
  GetBasicDetailsByName: answer({
    OperName: company.legalPerson,
    IsOnStock: '0',
    RegistCapi: capital(company.registered),
    RecCap: capital(company.paidIn),
    StartDate: `${foundingDay(company)} 00:00:00`,
    TermStart: `${foundingDay(company)} 00:00:00`,
    TeamEnd: `${endOfTerm} 00:00:00`,
  }),
  GetCreditCodeNew: answer({ CreditCode: '91320206MA1W7K3X5Q' }),
  GetInfo: answer({ ContactInfo: { WebSite: [{ Url: webSite }] } }),
  SuspectedActualControl: answer({ ControllerData: { Name: company.controller } }),
  baseinfo: baseinfo(company),
})

const hasNoUndertaking = '13800000004'

/** What the back-end finds out about a company, most of it from outside services whose answers it passes on as text. */
export const companyChecks = (world: World) =>
  new Hono()
    .get('/depot/searchCorpDataByQCC', (c) => {
      const company = lookUp(world, c.req.query('corpName'))
      if (company) return c.json(companyData(company))
      return c.json({ condition: 0, GetBasicDetailsByName: noAnswer, baseinfo: baseinfo() })
    })
    .get('/customer/checkCorpRealMoney', (c) => c.json({ baseinfo: baseinfo(lookUp(world, c.req.query('corpName'))) }))
    .get('/customer/searchTaxGradeForQCC.html', (c) =>
      c.json({ taxGrade: lookUp(world, c.req.query('corpName'))?.taxGrade ?? '', ...noRisks }),
    )
    .post('/customer/supplierCheck', async (c) => {
      const { isNew = true, isOverDays } = lookUp(world, (await c.req.json())['applySupplier.corp']) ?? {}
      return c.json({ code: '1', isNew: isNew ? '1' : '0', isOverDays: isOverDays ? '1' : '0' })
    })
    .post('/customer/checkIsHaveGurrentee', (c) =>
      c.json({ code: '1', count: caller(c).mobile === hasNoUndertaking ? 0 : 1 }),
    )

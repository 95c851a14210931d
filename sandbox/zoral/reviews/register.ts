/*
 * Plays the business register and the other look-ups that a form makes about a company by its
 * name. A name's traits are laid over one ordinary company by dataOf, and the routes shape the
 * result into the answers that the pages expect. Being known is a separate question, put to the
 * traits and to the world's lists, because dataOf has an answer for strangers too. The world is
 * read anew on each request and not changed here.
 */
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

/**
 * What a company is like where its own traits say nothing else. CompanyData is taken from this
 * object, so a new trait needs a default here, and standing needs its cast or it would widen to
 * plain text.
 */
const ordinary = {
  taxNo: '91320206MA1W7K3X5Q',
  accountNo: '10650101040023857',
  standing: 'open' as 'open' | 'closed' | 'unregistered',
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

/** On the platform, but never reviewed. */
const unreviewed: [name: string, traits?: Partial<CompanyData>][] = [
  ['无锡澜岳机械制造有限公司'],
  ['江阴岑川钢材有限公司'],
  ['无锡稷通运输有限公司', { registered: 500, paidIn: 300 }],
  ['常熟沣港仓储有限公司'],
  ['太仓祁川剪切加工有限公司'],
  ['南京岱岳建设工程有限公司', { industry: construction }],
  ['上海衡泰重工股份有限公司', { condition: 1, registered: 50_000, paidIn: 50_000 }],
  ['宿迁昱禾五金有限公司', { taxGrade: 'M' }],
  ['镇江沣屿金属制品有限公司', { paidIn: 0 }],
  ['无锡澜芽钢贸有限公司', { ageInMonths: 10, registered: 100, paidIn: 30, isNew: true }],
  ['马鞍山岑岭钢铁有限公司', { ageInMonths: 240, registered: 9000, paidIn: 6000 }],
  ['苏州稷禾商贸有限公司', { standing: 'unregistered' }],
  ['常州祁岸钢管有限公司', { standing: 'closed' }],
  ['苏州昱川机电有限公司', { taxGrade: 'B', paidIn: 1200 }],
]
/**
 * Gives each unreviewed company numbers of its own by its place in the list: the first gets 01,
 * the tenth 10. Inserting an entry shifts the numbers of those behind it.
 */
function numbered(at: number) {
  const serial = String(at + 1).padStart(2, '0')
  return { taxNo: `91320206MA1W7K3X${serial}`, accountNo: `106501010400238${serial}` }
}

/**
 * The generated entries spread traits after numbers, so a trait could replace either number. The
 * names written out below set neither, and so share the ordinary ones.
 */
const particulars: { [name: string]: Partial<CompanyData> } = {
  ...Object.fromEntries(unreviewed.map(([name, traits], at) => [name, { ...numbered(at), ...traits }])),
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
/**
 * Builds a new object on each call, so a caller can't change the defaults. An unknown name gets
 * the ordinary company rather than undefined.
 */
export const dataOf = (name: string): CompanyData => ({ ...ordinary, ...particulars[name] })

/** Companies that have opened an account, and have verified their name for it. */
export const members = [
  { mobile: '13700003001', corp: '苏州昱川机电有限公司', corpID: 3301, realNameID: 43901 },
  { mobile: '13700003002', corp: '宿迁昱禾五金有限公司', corpID: 3302, realNameID: 43902 },
]

/**
 * Counts back whole months from today and gives the first of that month. Date.UTC carries negative
 * months into earlier years: in March, an age of 14 months makes 3 - 1 - 14 = -12, which is
 * January of the year before.
 */
export function foundingDay({ ageInMonths }: CompanyData) {
  const [year, month] = dayText().split('-').map(Number)
  return new Date(Date.UTC(year!, month! - 1 - ageInMonths, 1)).toISOString().slice(0, 10)
}
export const endOfTerm = '2055-12-31'
export const webSite = 'www.steel.example'

/**
 * Shared by the tax grade answer and the seeded records, so both report the same absence of risks.
 */
export const noRisks = {
  isBreakPromise: 0,
  isLitigation: 0,
  isPersonChange: 0,
  isSamePerson: 0,
  isTradingCompany: 0,
  relationShip: 0,
}

/**
 * Brings the lists to one shape of name and id. The order counts for corpIDOf, which takes the
 * first entry with the name and a non-zero id, so the world's own companies go before reviews.
 */
const withIDs = (world: World) => [
  ...world.companies.map(({ corpName, corpID }) => ({ corp: corpName, corpID })),
  ...suppliers.map(({ name, corpID }) => ({ corp: name, corpID })),
  ...carriers.map(({ cartName, corpID }) => ({ corp: cartName, corpID })),
  ...depots,
  ...plants,
  ...members,
  ...world.reviews.all,
]
/**
 * The traits cover companies that stand in no list with an id, so they are asked as well. With
 * hasOwn, an inherited key such as toString doesn't pass for a company.
 */
export const isOnPlatform = (world: World, name: string) =>
  Object.hasOwn(particulars, name) || withIDs(world).some(({ corp }) => corp === name)

/** A company's id, or the one that it gets with its first review. */
export const corpIDOf = (world: World, name: string) =>
  withIDs(world).find(({ corp, corpID }) => corp === name && corpID)?.corpID ?? 3400 + world.reviews.all.length

/** The outside services know the companies that the platform has heard of. */
function lookUp(world: World, typed: unknown) {
  const company = dataOf(text(typed))
  // Without the first condition a stranger would come back as the ordinary company. A closed
  // company is still found here; only an unregistered one is treated like a stranger.
  return isOnPlatform(world, text(typed)) && company.standing !== 'unregistered' ? company : undefined
}

export const registeredAt = {
  bankName: '中国农业银行无锡惠山支行',
  address: '江苏省无锡市惠山区钱桥路120号',
  fixedTel: '0510-83201188',
}

/** The business register knows strangers too, unless their name tells otherwise. */
function registerEntry(name: string) {
  // The checks run from top to bottom and the first match wins, so a name with both 未注册 and 注销
  // answers 201. A name that is neither marked nor known falls through to 200 with the ordinary
  // numbers.
  const { standing, taxNo, accountNo } = dataOf(name)
  if (standing === 'unregistered' || name.includes('未注册')) return { statusCd: 201 }
  // Reached through the name alone, as no standing leads to this answer.
  if (name.includes('过期')) return { statusCd: 115 }
  if (standing === 'closed' || name.includes('注销')) return { statusCd: 202, status: '注销' }
  return { statusCd: 200, status: '存续', taxNo, bankCard: accountNo, ...registeredAt }
}

/**
 * Zero becomes an empty text instead of an amount: 2000 gives 2000万元人民币, while a paid-in capital
 * of 0 gives nothing.
 */
const capital = (amount: number) => (amount ? `${amount}万元人民币` : '')
/**
 * The answers are texts inside the JSON response, so a page has to parse twice: the response
 * first, then the field.
 */
const answer = (Result: object) => JSON.stringify({ Status: '200', Message: '查询成功', Result })
const noAnswer = JSON.stringify({ Status: '201', Message: '查询无结果', Result: null })
/**
 * Without a company there is an error code and no result field, so a reader has to check before
 * reaching for the capitals.
 */
const baseinfo = (company?: CompanyData) =>
  JSON.stringify(
    company
      ? { error_code: 0, result: { regCapital: capital(company.registered), actualCapital: capital(company.paidIn) } }
      : { error_code: 300000, reason: '无数据' },
  )

/**
 * Each field but condition is a JSON text. The industry is narrowed to two values: construction
 * becomes 建筑业, whatever else becomes 制造业.
 */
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
  GetCreditCodeNew: answer({ CreditCode: company.taxNo }),
  GetInfo: answer({ ContactInfo: { WebSite: [{ Url: webSite }] } }),
  SuspectedActualControl: answer({ ControllerData: { Name: company.controller } }),
  companyType: answer({ Data: { Industry: company.industry === construction ? '建筑业' : '制造业' } }),
  baseinfo: baseinfo(company),
})

/**
 * The one caller for whom checkIsHaveGurrentee counts 0; others get 1.
 */
const hasNoUndertaking = '13800000004'

/** What the back-end finds out about a company, most of it from outside services whose answers it passes on as text. */
export const companyChecks = (world: World) =>
  new Hono()
    .post('/depot/checkCorpExists.html', async (c) =>
      c.json({ status: isOnPlatform(world, text((await c.req.json())['custMap.cust'])) ? '2' : '1' }),
    )
    .get('/depot/searchCorpInfoByName.html', (c) => c.json(registerEntry(c.req.query('corpname') ?? '')))
    .get('/depot/searchCorpDataByQCC', (c) => {
      const company = lookUp(world, c.req.query('corpName'))
      if (company) return c.json(companyData(company))
      // A stranger gets just these three fields. The remaining texts of companyData are left out,
      // not sent empty.
      return c.json({ condition: 0, GetBasicDetailsByName: noAnswer, baseinfo: baseinfo() })
    })
    .get('/customer/checkCorpRealMoney', (c) => c.json({ baseinfo: baseinfo(lookUp(world, c.req.query('corpName'))) }))
    .get('/customer/searchTaxGradeForQCC.html', (c) =>
      c.json({ taxGrade: lookUp(world, c.req.query('corpName'))?.taxGrade ?? '', ...noRisks }),
    )
    .post('/customer/supplierCheck', async (c) => {
      // The default for isNew applies when nothing was found, so a stranger counts as new and not
      // overdue: '1' and '0'. 岑东型钢有限公司 is known and overdue, which gives '0' and '1'.
      const { isNew = true, isOverDays } = lookUp(world, (await c.req.json())['applySupplier.corp']) ?? {}
      return c.json({ code: '1', isNew: isNew ? '1' : '0', isOverDays: isOverDays ? '1' : '0' })
    })
    .post('/customer/checkIsHaveGurrentee', (c) =>
      c.json({ code: '1', count: caller(c).mobile === hasNoUndertaking ? 0 : 1 }),
    )

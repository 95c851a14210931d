/*
 * Answers what a merchant asks about its customers: the list with terms and money, the past order
 * lines and the review sheet. A customer's position in `world.companies` ties the parts together,
 * for it picks the terms, the entry of `world.customers` whose review counts, and the exceptions
 * in the sheet. Both lists must therefore keep the same order. Reviews and money are read from
 * `world.trade` on each request, while the order lines are fixed.
 */
import { Hono } from 'hono'
import { dayText, daysAgo } from '../days.ts'
import { pagerOf } from '../pager.ts'
import type { World } from '../world.ts'
import type { Company } from './companies.ts'
import { reviewOf, type Review } from './trade/customers.ts'
import { corpMoneyOf } from './trade/money/companies.ts'

/** How a merchant trades with its customers, from the first one on; the others are like the last. */
const terms = [
  { conweight: 3204.385, conmoney: 12345678.9 },
  { conweight: null, conmoney: null, positionmoney: null, creditterm: null },
  { corpTypeName: '共享客户', custType: '现款业务', applyTypeName: null },
  { custType: '款到卸货', applyTypeName: '生产型企业', conweight: 1204.385, conmoney: 10922300.55 },
  { custType: '现款业务', applyTypeName: '加工型企业' },
]
/**
 * Shared by the list and the review sheet, so that both show the same dates.
 */
const approval = { permitDate: daysAgo(284), expireDate: dayText(80) }
/**
 * Later spreads win: the terms replace the defaults and even what the review granted, as with the
 * second customer, whose `positionmoney` and `creditterm` become null. From the fifth customer on
 * the last terms apply: position 7 gives min(7, 4) = 4.
 */
const customer = ({ corpID, corpName }: Company, at: number, granted: Review) => ({
  corpID,
  corpName,
  defaultcustSortName: at % 3 ? '普通客户' : 'VIP客户',
  custType: '供应链业务',
  applyTypeName: '贸易型企业' as string | null,
  corpTypeName: '交易客户',
  conweight: 52.36,
  conmoney: 198450.5,
  positionmoney: granted.positionMoney,
  creditterm: granted.creditTerm,
  ...approval,
  ...terms[Math.min(at, terms.length - 1)],
})

const goods = [
  { steName: '热轧卷板', steQuality: 'Q235B', steArea: '岑北钢厂', steSpec: '4.75*1500*C' },
  { steName: 'H型钢', steQuality: 'Q355B', steArea: '沣南钢铁', steSpec: '300*300*10*15' },
  { steName: '镀锌板卷', steQuality: 'DX51D+Z', steArea: '昱衡钢铁', steSpec: '1.2*1250*C' },
]
/**
 * Twelve lines that run through the three goods in turn, with IDs falling from 90318 to 90285 and
 * days from -7 to -73.
 */
const lines = Array.from({ length: 12 }, (_, at) => ({
  ...goods[at % goods.length],
  mainID: 90318 - at * 3,
  purPrice: 3820 + at * 15,
  salePrice: 3905.5 + at * 15,
  weight: 52.36 - at,
  createDate: dayText(-7 - at * 6),
}))

/** The second customer is no member of the platform, the third has no review. */
function review({ contact, mobile, address, bank, accountNo, taxNo }: Company, at: number, granted: Review) {
  // Without a granted permit there is no sheet, and JSON then leaves `data` out of the answer.
  if (!granted.permitType) return undefined
  const file = (fileName: string) => ({ fileName, fileUrl: `sample/${fileName}` })
  return {
    applySale2: { ...granted, ...approval },
    applySale: {
      applyTypeName: '贸易型企业',
      regCapital: '',
      custContact: contact,
      custMobile: mobile,
      corpAddress: address,
      custTelNum: '0510-88886666',
      industryName: '钢结构',
      saleTypeName: '直销',
      landTypeName: '自有',
      landAreaName: '12000',
      factoryTypeName: '自有',
      factoryAreaName: '8600',
      corpTypeName: '民营企业',
      formInvestName: '',
      mainProduct: '热轧卷板、H型钢、中厚板',
      isForeign: 0,
      isWarrant: 2,
    },
    ...(at !== 1 && {
      customer: { regAddress: address, regCapital: 5000, addr: address, bankAccount: bank, accountNo, taxNo },
    }),
    applySaleLine: {
      workInfoName: '1200',
      newTypeName: '3500',
      procsTockName: '860',
      producTionID: 8,
      sceneTypeName: '整洁',
      isRelated: 0,
    },
    billFileList1: [file('营业执照.jpg'), file('年度钢材购销框架合同及补充协议（双方盖章扫描件）.pdf')],
    billFileList2: [file('合作意向说明.docx')],
    billFileList3: [file('担保人身份证.jpg')],
    billFileList4: [file('办公室.jpg')],
    billFileList5: [file('车间.jpg'), file('车间巡视.mp4')],
    billFileList6: [],
  }
}

/** Whom a merchant sells to. */
export function customers(world: World) {
  const { companies } = world
  // A function rather than a value, so that a review decided later counts from the next request
  // on.
  const granted = (at: number) => reviewOf(world.trade, world.customers[at]!)
  const moneyOf = ({ corpName }: Company) => corpMoneyOf(world.trade, corpName)

  return new Hono()
    .get('/customerList', (c) => {
      // Terms are attached before the search filters, because `at` must be the position in the
      // whole list. If the filter came first, a company found alone would get the terms of the
      // first.
      const found = companies
        .map((company, at) => ({ ...customer(company, at, granted(at)), corpMoney: moneyOf(company) }))
        .filter(({ corpName }) => corpName.includes(c.req.query('searchCond.corp') ?? ''))
      return c.json({ code: 200, data: { pager: pagerOf(c, found, 5) } })
    })
    .get('/custOrderList', (c) => {
      // The last company stands for a customer that has never ordered; a request without an ID
      // gets the lines.
      const hasOrdered = c.req.query('searchCond.corpID') !== String(companies.at(-1)!.corpID)
      return c.json({ code: 200, data: { pager: pagerOf(c, hasOrdered ? lines : []) } })
    })
    .get('/applySaleSearch', (c) => {
      // Compares as text because query values are strings; an ID that isn't found gives -1 and so
      // no `data`.
      const at = companies.findIndex(({ corpID }) => String(corpID) === c.req.query('searchCond.corpID'))
      return c.json({ code: 200, data: at < 0 ? undefined : review(companies[at]!, at, granted(at)) })
    })
}

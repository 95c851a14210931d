/*
 * Shows what trade orders have earned, from a fixed set of bills that covers the states a bill can
 * be in. Each bill names only what sets it apart; the rest comes from shared defaults, which it
 * overrides even with null or an empty text.
 */
import { Hono } from 'hono'
import { dayText } from '../days.ts'
import { pagerOf } from '../pager.ts'

const paid = { isGrossStart: 1, isBalEnd: 1, isGrossEnd: 1 }
/**
 * Leaves `isGrossEnd` to the default of 0, whereas `paid` sets it to 1.
 */
const unsettled = { isGrossStart: 0, isBalEnd: 0 }

/** One for each way in which an order can be taxed and paid out. */
const dividends = [
  { ...unsettled, corp: '100%纯钢&贸易' },
  { ...paid, linkOrderIDs: '90311,90297' },
  { isGrossStart: 1, isBalEnd: 1 },
  { ...paid, linkOrderIDs: '90297' },
  { ...paid, linkOrderIDs: '903110' },
  { ...paid, linkOrderIDs: '9031100' },
  { ...paid, linkOrderIDs: '' },
  { ...paid, orderType: 2 },
  { isGrossStart: 1, isBalEnd: 0, linkOrderIDs: '90288,90275' },
  { ...paid, orderType: 2, linkOrderIDs: '90288,90275', addRatel: 0, printRatel: null, personRatel: '' },
  { ...unsettled, orderType: 2, grossType: 2 },
  { isGrossStart: null, isBalEnd: null, grossType: 2 },
].map((bill, at) => ({
  orderID: String(90318 - at * 7),
  bizDate: dayText(-7 - at * 5),
  corp: '上海稷川供应链管理有限公司',
  leftMoney: 28415.19 + at * 1000,
  sumRatel: 6813.98,
  addRatel: 3269.01,
  elseRatel: 392.28,
  printRatel: 385.92,
  companyRatel: 1218.6,
  personRatel: 1548.17,
  isGrossEnd: 0,
  orderType: 1,
  payGross: 21601.21 + at * 100,
  linkOrderIDs: null,
  grossType: 1,
  gatherMoney: 1286400,
  payMoney: 1238600,
  feePayMoney: 3200,
  capitalMoney: 9684.81,
  transPayMoney: 6500,
  beyondWeight: 0.36,
  ...bill,
}))

/** What trade orders have earned. A search answers with all that it finds. */
export const tradeDividends = () =>
  new Hono().get('/profitIndex', (c) => {
    // Order IDs fall by 7 from 90318, so '9031' finds 90318 and 90311 on a single page. Without a
    // text the whole set is paged.
    const text = c.req.query('grossProfit.orderID')
    const pager = text
      ? { list: dividends.filter(({ orderID }) => orderID.includes(text)), totalPage: 1 }
      : pagerOf(c, dividends)
    return c.json({ code: 200, data: { pager } })
  })

/*
 * Answers what the order forms ask about a customer: its contact and bank data, the payment terms
 * it may have, and its delivery addresses. Customers come from the world and are just read here,
 * found by `custMapID` or by company name. The addresses belong to this closure: they are seeded
 * from the customers, then edited through the save and delete routes, so each call of `tradeTerms`
 * starts with a fresh set.
 */
import { Hono } from 'hono'
import type { World } from '../world.ts'

interface Address {
  id: number
  custMapID: string
  /**
   * A number when seeded, but text once saved from a query, so compare it through String.
   */
  isDefault: number | string
  [field: string]: unknown
}

/** Customers of trade orders: what may be agreed with them, and where their goods go. */
export function tradeTerms({ customers }: World) {
  const byID = (custMapID?: string) => customers.find((customer) => customer.custMapID === custMapID)

  // Raised before use, so the first address is 7001.
  let lastID = 7000
  // `more` is spread last and wins over the defaults. It must not bring an `id`, or the counted
  // one would be lost.
  const address = (custMapID: string, more: object): Address => ({
    id: ++lastID,
    custMapID,
    isDefault: 0,
    provinceID: 32,
    cityID: 3202,
    areasID: 320206,
    ...more,
  })
  // Two for each customer, the first being its default, so the first customer with addresses has
  // 7001 and 7002. It is reassigned on deletion, hence `let`.
  let addresses = customers
    .filter(({ hasNoAddress }) => !hasNoAddress)
    .flatMap(({ custMapID, contact, mobile }) => [
      address(custMapID, {
        contactUser: contact,
        telNum: mobile,
        faxNo: '0510-88886666',
        provinceName: '江苏省',
        cityName: '无锡市',
        areaName: '惠山区',
        corpAddress: '昱衡仓储园3号库东门',
        isDefault: 1,
      }),
      address(custMapID, {
        contactUser: '仓库值班室',
        telNum: '0512-66668888',
        faxNo: '',
        provinceName: '江苏省',
        cityName: '苏州市',
        areaName: '昆山市',
        corpAddress: '千灯镇石浦中节路18号',
      }),
    ])

  // In `selectCorp` the rest pattern gathers what isn't named into `terms`, of which three fields
  // are sent. A customer without them gets 1, 12 and 30天.
  return new Hono()
    .get('/data/selectCorp', (c) =>
      c.json(
        customers
          .filter(({ corpName }) => corpName.includes(c.req.query('corp.memoCode') ?? ''))
          .map(({ corpID, custMapID, corpName, contact, mobile, address, bank, accountNo, taxNo, ...terms }) => ({
            id: corpID,
            custMapID,
            corpName,
            contact,
            mobile,
            contactTel: mobile,
            contactAddress: address,
            bankofposit: bank,
            accountNo,
            taxNo,
            isCanQK: terms.isCanQK ?? 1,
            days: terms.days ?? 12,
            checkDays: terms.checkDays ?? '30天',
          })),
      ),
    )
    .post('/customer/checkMobileIsAgentedByCustMapID', async (c) => {
      const realName = byID(String((await c.req.json())['applyRealName.custMapID']))?.agentOf
      return c.json({ count: realName ? 1 : 0, realName })
    })
    .get('/customized/searchQk', (c) => {
      const customer = byID(c.req.query('custMapID'))
      // 0 means no objection, also for an unknown customer. One with refusals of 2 for 131009 is
      // answered 2 for that type and 0 for a type it doesn't list.
      const code = customer?.refusals?.[c.req.query('applyType')!] ?? 0
      return c.json({ code, data: { isAuthZfb: customer?.isAuthZfb ?? 1 } })
    })
    .get('/customer/testIsBeforeReview', (c) => {
      // The name must match exactly. One that isn't found counts as looked at beforehand.
      const isNew = customers.find(({ corpName }) => corpName === c.req.query('corpName'))?.isNew
      return c.json({ code: 200, data: { msg: isNew ? '0' : '1' } })
    })
    .post('/address/addressList', (c) => {
      const custMapID = c.req.query('custMapID')
      const list = addresses.filter((one) => one.custMapID === custMapID)
      // `checkDays` may be a number such as 365, while the reply carries text.
      return c.json({ custMapAddressList: list, creditTerm: String(byID(custMapID)?.checkDays ?? '30天') })
    })
    .get('/trans/searchAllAddrByCorp', (c) => {
      // An unknown company gives undefined, which equals no `custMapID`, so its list is empty.
      const customer = customers.find(({ corpName }) => corpName === c.req.query('express.recCorp'))
      const expressList = addresses
        .filter(({ custMapID }) => custMapID === customer?.custMapID)
        .map((one) => ({
          id: one.id,
          recAddr: [one.provinceName, one.cityName, one.areaName, one.corpAddress].join(''),
        }))
      return c.json({ expressList })
    })
    .get('/address/saveAddress', (c) => {
      const fields = Object.entries(c.req.query()).map(([name, value]) => [name.replace('custMapAddress.', ''), value])
      // The id is taken out so that the text from the query can't replace the number in the
      // record.
      const { id, ...saved } = Object.fromEntries(fields)
      if (!byID(saved.custMapID)) return c.json({ code: 0 })
      const known = addresses.find((one) => String(one.id) === id)
      // The old default is cleared before the new fields are written. The other way round, the
      // loop would also reset the address just saved.
      if (String(saved.isDefault) === '1') {
        for (const one of addresses) if (one.custMapID === saved.custMapID) one.isDefault = 0
      }
      // An edit replaces just the fields that were sent. An id that is missing or unknown makes a
      // new address.
      if (known) Object.assign(known, saved)
      else addresses.push(address(saved.custMapID, saved))
      return c.json({ code: 1 })
    })
    .post('/address/toDeleteAddress', (c) => {
      const gone = addresses.find(({ id }) => String(id) === c.req.query('id'))
      // If nothing was found, `gone` is undefined and the filter keeps the whole list.
      addresses = addresses.filter((one) => one !== gone)
      return c.json(gone ? { message: 1, custMapID: gone.custMapID } : { message: 0 })
    })
}

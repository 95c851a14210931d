import { Hono } from 'hono'
import { sheet } from '../zoral/documents.ts'

const contracts = ['运输合同', '订舱合同(海运)', '订舱合同(空运)']

/** The platform's web site, and the outside sites that tell about companies. */
export const site = () =>
  new Hono()
    .get('/site/', (c) => c.html('<!doctype html><title>Tevrin网</title><h1>Tevrin网</h1>'))
    .get('/site/companyInfo/:number{[1-3]}', (c) =>
      c.html(sheet(`企业信息查询 ${c.req.param('number')}`, { 可查询: '工商登记、税务信用等级、失信记录、诉讼信息' })),
    )
    .get('/site/customer/toPrintYSHT', (c) => {
      const title = contracts[Number(c.req.query('type')) - 1]
      if (!title) return c.notFound()
      const of = (field: string) => c.req.query(`customer.${field}`)
      const carrier = { 承运方: of('cust'), 联系人: of('contact'), 注册地址: of('reg_Addr'), 税号: of('taxNo') }
      return c.html(sheet(title, { ...carrier, 开户银行: of('bankofposit'), 银行账号: of('accountNo') }))
    })

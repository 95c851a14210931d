/*
 * Serves small HTML pages: a home page, company information and two kinds of contract. The
 * contracts are filled from the query alone and laid out by `sheet`, so nothing is stored or
 * looked up.
 */
import { Hono } from 'hono'
import { sheet } from '../zoral/documents.ts'

const contracts = ['运输合同', '订舱合同(海运)', '订舱合同(空运)']

/**
 * The keys are whole query names, dots included, and their order here is the order of the rows.
 */
const contractLabels = {
  'supplier.id': '评审编号',
  'applyRealName.ID': '实名认证编号',
  'supplier.corp': '供方',
  'supplier.corpAddress': '联系地址',
  'supplier.custTelNum': '电话',
  'supplier.custFaxNo': '传真',
  'supplier.bankAccount': '开户银行',
  'supplier.accountNo': '银行账号',
  'custMap.taxNo': '税号',
  'custMap.email': '邮箱',
  'applyRealName.agentUserName': '代理人',
  'applyRealName.agentMobile': '代理人手机',
  'user.userName': '经办商家',
  'user.mobile': '商家手机',
}

/** The platform's web site, and the outside sites that tell about companies. */
export const site = () =>
  new Hono()
    .get('/site/', (c) => c.html('<!doctype html><title>Tevrin网</title><h1>Tevrin网</h1>'))
    .get('/site/companyInfo/:number{[1-3]}', (c) =>
      c.html(sheet(`企业信息查询 ${c.req.param('number')}`, { 可查询: '工商登记、税务信用等级、失信记录、诉讼信息' })),
    )
    .get('/site/customer/toContractFile.html', (c) => {
      const query = c.req.query()
      // A row appears when its parameter is present, even if empty; parameters without a label are
      // ignored.
      const given = Object.entries(contractLabels).filter(([key]) => key in query)
      return c.html(sheet('供应商合同', Object.fromEntries(given.map(([key, label]) => [label, query[key]]))))
    })
    .get('/site/customer/toPrintYSHT', (c) => {
      // `type` counts from 1, so 2 picks the second title. A missing, non-numeric or out-of-range
      // type finds no title and ends as not found.
      const title = contracts[Number(c.req.query('type')) - 1]
      if (!title) return c.notFound()
      const of = (field: string) => c.req.query(`customer.${field}`)
      const carrier = { 承运方: of('cust'), 联系人: of('contact'), 注册地址: of('reg_Addr'), 税号: of('taxNo') }
      return c.html(sheet(title, { ...carrier, 开户银行: of('bankofposit'), 银行账号: of('accountNo') }))
    })

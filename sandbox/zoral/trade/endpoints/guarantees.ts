/*
 * Lets a merchant apply for a guarantee limit, for one company or in total, and withdraw the
 * application while it is under review. An application needs an id prepared for that merchant
 * beforehand, and filing uses it up. Lookups go through the merchant's own applications, so nobody
 * reaches those of another. Results are bare numbers, with 1 for success.
 */
import { Hono } from 'hono'
import { caller, type Account } from '../../../accounts.ts'
import { figure } from '../../../exact.ts'
import { fieldsOf } from '../../../forms.ts'
import type { World } from '../../../world.ts'
import { suppliers } from '../../suppliers.ts'
import { text } from '../forms.ts'
import { companyInUse, guaranteeOf, totalInUse } from '../guarantee.ts'
import { add, applicationsOf, review } from '../guarantees/applications.ts'
import { guarantorRecord } from '../guarantees/rows.ts'
import type { Fields, Trade } from '../model.ts'

const totalRecord = 1
const guaranteeModel = '122'

/** A search for its company finds this branch first. */
const branch = { id: 3901, corpName: '南通昱泽船舶配套有限公司如皋分公司' }

/** Whom a merchant can answer for, also those whom a review has approved since. */
function counterparts({ companies, partners }: World) {
  const all = [
    branch,
    ...companies.map(({ corpID, corpName }) => ({ id: corpID, corpName })),
    ...suppliers.map(({ corpID, name }) => ({ id: corpID, corpName: name })),
    ...partners.filter(({ kind }) => kind === 'supplier').map(({ corpID, corp }) => ({ id: corpID, corpName: corp })),
  ]
  // Keeps the first of each name, so the order of the sources decides whose id stands for a
  // company.
  return all.filter(({ corpName }, at) => all.findIndex((other) => other.corpName === corpName) === at)
}

/** 1: filed; -2, -4: one for the company, or for the total, is under review; -3: more is in use; -1: anything else. */
function apply(world: World, form: Fields, by: Account) {
  const { trade } = world
  const { prepared } = trade.guaranteeApplications
  const id = Number(form.id)
  const amount = figure(form.maxMoney)
  // As the prepared id is removed on filing, sending the same form twice gives -1 the second time.
  if (id !== prepared.get(by) || amount <= 0) return -1

  // Stays undefined for an application for the total, and the checks below tell the two apart by
  // that.
  let corp: string | undefined
  if (Number(form.recordType) !== totalRecord) {
    corp = counterparts(world).find((company) => company.id === Number(form.corpID))?.corpName
    if (!corp || amount > guaranteeOf(trade, by).maxMoney) return -1
  }
  // Two applications for the total match as well, since undefined equals undefined.
  if (applicationsOf(trade, by).some((other) => other.corp === corp && other.permit === 0)) return corp ? -2 : -4
  if (amount < (corp ? companyInUse(trade, by, corp) : totalInUse(trade, by))) return -3

  prepared.delete(by)
  // Reviewed right after it is added, within the same request.
  review(trade, add(trade, id, by, corp, form))
  return 1
}

const findOwn = (trade: Trade, merchant: Account, id: unknown) =>
  applicationsOf(trade, merchant).find((application) => application.id === Number(id))

function cancel(trade: Trade, merchant: Account, id: unknown) {
  const application = findOwn(trade, merchant, id)
  if (application?.permit !== 0) return -1
  const { filed } = trade.guaranteeApplications
  // Relies on applicationsOf handing out the very objects held in filed. For a copy, indexOf would
  // give -1 and splice would remove the last application instead.
  filed.splice(filed.indexOf(application), 1)
  return 1
}

export const guaranteeEndpoints = (world: World) =>
  new Hono()
    .post('/wechat/guarantee/dbsq', (c) => c.json({ code: 200, data: guarantorRecord(world, caller(c)) }))
    .get('/guarantee/insertApplyGuprantee', (c) =>
      c.json(apply(world, fieldsOf(c.req.query(), 'applyGuarantee.'), caller(c))),
    )
    .get('/guarantee/cancelApplyGuarantee', (c) => c.json(cancel(world.trade, caller(c), c.req.query('vID'))))
    .get('/guarantee/guaranteeModel', (c) => c.json({ code: 200, message: 'OK' }))
    .get('/data/listCorpNew', (c) => {
      const sought = text(c.req.query('corp.memoCode'))
      return c.json(counterparts(world).filter(({ corpName }) => corpName.includes(sought)))
    })
    .get('/public/showBillLogsForWeChat', async (c, next) => {
      // The bill routes answer the same path without passing on, so these routes must be
      // registered before them. Other models are handed on with next().
      if (c.req.query('billFlowLog.modelID') !== guaranteeModel) return next()
      const log = findOwn(world.trade, caller(c), c.req.query('billFlowLog.billID'))?.log
      if (!log) return c.json({ message: '单据不存在' })
      return c.json({
        code: 200,
        message: 'OK',
        data: { billFlowLogs: log, billFlowLogNew: log.at(-1), applySale: null },
      })
    })

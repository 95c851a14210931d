/*
 * Turns a flat application form into a review and hands it in. A client first asks for a set of
 * ids, which is remembered in the world, and may upload documents under them; the form is accepted
 * only if it names one of these ids. Filing checks the form, builds the review from its prefixed
 * fields and passes it to the flow, which puts it in the list. The kind of review decides which id
 * and which record name apply.
 */
import { Hono } from 'hono'
import { now } from '../../days.ts'
import { fieldsOf } from '../../forms.ts'
import type { World } from '../../world.ts'
import { findDepot } from '../depots.ts'
import { rowsOf, text } from '../trade/forms.ts'
import type { Fields } from '../trade/model.ts'
import { handIn } from './flow.ts'
import { memberOf } from './mobiles.ts'
import { corpIDOf } from './register.ts'
import { stored } from './saving.ts'
import { findReview, kinds, linkTo, runningOf, type Application, type Kind, type Review } from './state.ts'

/** By a form's `type`, from 1. */
const types: Kind[] = ['vip', 'supplier', 'carrier', 'warehouse', 'plant']

const hasDepots = (kind: Kind) => kinds[kind].record === 'applyProc'
const recordIDOf = (kind: Kind, ids: Application) => (hasDepots(kind) ? ids.depotID : ids.applyID)

/** Every depot comes with the application's id, while its documents lie under its link to the company. */
function depotsOf(world: World, form: Fields, corp: string, corpID: number) {
  return rowsOf(form, 'depotCorpList').map((row) => {
    // The row's own id is replaced by the one that links company and depot, since documents are
    // looked up by it.
    const { depotCorpID, thisID } = linkTo(world.reviews, corp, row.depotID)
    return { ...stored(row), id: depotCorpID ?? thisID, corp, corpID }
  })
}

/**
 * Splits the form by prefix into record, line, real name and customer. Several company fields are
 * copied into the record under other names, such as `bankofposit` as `bankAccount`.
 */
function reviewOf(world: World, kind: Kind, ids: Application, form: Fields): Review {
  const id = recordIDOf(kind, ids)
  const { fromUserId, fromUserName, cardNO, ...company } = fieldsOf(form, 'custMap.')
  // The remark belongs to the line, not to the record. There, a remark sent under the line's own
  // prefix comes first, then this one, then an empty text.
  const { remark, ...record } = stored(fieldsOf(form, `${kinds[kind].record}.`))
  const { ID: _, ...realName } = fieldsOf(form, 'applyRealName.')
  const corp = text(company.cust)
  const corpID = corpIDOf(world, corp)
  const custMapID = corpID + 2000
  return {
    id,
    entryID: id + 1000,
    kind,
    corp,
    corpID,
    createDate: now(),
    permit: 0,
    nodeID: null,
    record: {
      ...record,
      id,
      corp,
      corpID,
      custMapID,
      billNo: `PS${id}`,
      bankAccount: company.bankofposit,
      accountNo: company.accountNo,
      regCapital: company.regCapital,
      custTelNum: company.telNo,
      custMobile: company.mobile,
      custEmail: company.email,
      custFaxNo: company.custfax,
      corpAddress: company.detailAreas,
    },
    line: {
      applyID: id,
      operator: fromUserName,
      operatorID: Number(fromUserId),
      remark: form[`${kinds[kind].line}.remark`] ?? remark ?? '',
    },
    // A known account keeps its real-name record, with the documents that lie there.
    realName: { ...realName, cardNO, id: memberOf(company.mobile)?.realNameID ?? ids.applyRealNameID },
    customer: { ...company, id: custMapID },
    depots: depotsOf(world, form, corp, corpID),
    log: [],
  }
}

/** 1: filed; the negative of `type`: the company is in review already; 0: anything else is wrong. */
function file(world: World, form: Fields) {
  const type = Number(form.type)
  // A missing or unknown type gives no kind, and the form is refused with 0.
  const kind = types[type - 1]
  if (!kind) return 0
  const id = Number(form[`${kinds[kind].record}.id`])
  const ids = world.reviews.applications.find((given) => recordIDOf(kind, given) === id)
  const corp = text(form['custMap.cust'])
  if (!ids || !corp) return 0
  // Comes before the check for a used id, so filing a form again while its review is running gives
  // the negative type rather than 0.
  if (runningOf(world.reviews, kind, corpIDOf(world, corp)).length) return -type
  if (findReview(world.reviews, id)) return 0
  // One unknown depot refuses the whole form, before anything is stored. Later code looks these
  // depots up without expecting a miss.
  if (rowsOf(form, 'depotCorpList').some(({ depotID }) => !findDepot(depotID))) return 0
  handIn(world, reviewOf(world, kind, ids, form))
  return 1
}

/** A new review gets its ids first, so that documents can be uploaded before the form is sent. */
export const reviewApplications = (world: World) =>
  new Hono()
    .post('/wechat/review/addReviews', (c) => {
      const { applications } = world.reviews
      // The number of earlier applications sets the ids, so entries must stay in the array. The
      // first gets 46001, with 48001 for the real name and 46501 for depots.
      const applyID = 46_001 + applications.length
      const data = { applyID, applyRealNameID: applyID + 2000, depotID: applyID + 500 }
      applications.push(data)
      return c.json({ code: 200, message: 'OK', data })
    })
    .get('/customer/addReviewsByType', (c) => c.json({ code: file(world, c.req.query()) }))

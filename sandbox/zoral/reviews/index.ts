/*
 * Puts together all routes for company reviews and answers the reading ones itself: lists, counts,
 * details and logs. Reviews live in the world, where filing and the staff's steps change them, so
 * each request builds its answer from their present state. The detail pages differ only in the
 * record they expect and share one function, which gathers the review's parts, its videos and, for
 * depots, their documents.
 */
import { Hono } from 'hono'
import { dayOf, dayText, daysBetween } from '../../days.ts'
import { figure } from '../../exact.ts'
import { pagerOf } from '../../pager.ts'
import type { World } from '../../world.ts'
import { depots } from '../depots.ts'
import type { Fields } from '../trade/model.ts'
import { reviewApplications } from './applications.ts'
import { mobileChecks } from './mobiles.ts'
import { companyChecks } from './register.ts'
import { reviewSaving } from './saving.ts'
import {
  filesIn,
  findReview,
  kinds,
  linkTo,
  runningOf,
  videoSlots,
  waitsForUpload,
  type Kind,
  type Review,
} from './state.ts'

const allKinds = Object.keys(kinds) as Kind[]

/**
 * The entry has its own id and points to the review through `allBillID`. Missing guarantee fields
 * become null, because undefined ones would be absent from the JSON.
 */
const entryOf = ({ entryID, id, kind, corp, corpID, createDate, permit, nodeID, record }: Review) => ({
  id: entryID,
  allBillID: id,
  subSortType: kinds[kind].codes[0],
  corp,
  corpID,
  createDate,
  permit,
  nodeID,
  overdays: daysBetween(dayOf(createDate), dayText()),
  isWarrant: record.isWarrant ?? null,
  isHaveAbility: record.isHaveAbility ?? null,
  isHaveEnhancePerson: record.isHaveEnhancePerson ?? null,
})

/** A document's node begins with 1 or 3 for land that is owned or rented, with 2 or 4 for the plant. */
function withDocuments({ files }: World, depot: Fields) {
  // Only the first digit of the node counts, so a document at node 40 belongs to the group '4'.
  const documents = (digit: string) =>
    files.filter(({ applyID, nodeID }) => applyID === String(depot.id) && nodeID.startsWith(digit))
  // Anything but 1 counts as rented: `landType` 1 with `plantType` 0 collects nodes that begin
  // with 1 and with 4. The types are compared as text, so numbers and strings both work.
  return {
    ...depot,
    oBillFlowFiles: documents(String(depot.landType) === '1' ? '1' : '3'),
    tbillFlowFiles: documents(String(depot.plantType) === '1' ? '2' : '4'),
  }
}

function detailOf(world: World, record: string, asked: Fields) {
  const review = findReview(world.reviews, asked[`${record}.id`])
  // An id of another kind of review counts as not found. Warehouses and plants share 'applyProc',
  // so one detail page serves both.
  if (!review || kinds[review.kind].record !== record) return { message: '评审记录不存在' }
  const videos = Object.entries(videoSlots[review.kind]).map(([name, slot]) => [
    name,
    filesIn(world.files, review.id, slot),
  ])
  // The record and the line appear under names that depend on the kind, so the keys of the answer
  // differ from page to page.
  const data = {
    [record]: review.record,
    [kinds[review.kind].line]: review.line,
    applyRealName: review.realName,
    customer: review.customer,
    adminIndex: entryOf(review),
    oldID: review.id,
    today: dayText(),
    ...Object.fromEntries(videos),
    ...(record === 'applyProc' && { depotCorpList: review.depots.map((depot) => withDocuments(world, depot)) }),
  }
  return { code: 200, message: 'OK', data }
}

/**
 * Credit terms are given only for an approved 'vip' review; for others `applySale` is null. A
 * review without steps gets an empty object as its latest step.
 */
function logOf({ kind, log, permit, record }: Review) {
  const billFlowLogs = log.map((step) => ({ ...step, billType: kinds[kind].codes[0] }))
  const terms = { creditTerm: figure(record.arrearsTypeName), allowMoney: figure(record.applyMoney) }
  const applySale = kind === 'vip' && permit === 1 ? { ...terms, percentage: 10, percentageHH: 15 } : null
  return { billFlowLogs, billFlowLogNew: billFlowLogs.at(-1) ?? {}, applySale }
}

const workbench = (world: World) =>
  new Hono()
    .get('/reviewLocal', (c) => {
      const { 'adminIndex.subSortTypeName': name, 'adminIndex.corp': typed = '' } = c.req.query()
      // The name of the kind has to match exactly, while part of the company name is enough.
      const found = world.reviews.all.filter(({ kind, corp }) => kinds[kind].name === name && corp.includes(typed))
      return c.json({ code: 200, message: 'OK', data: { pager: pagerOf(c, found.map(entryOf)) } })
    })
    .get('/checkIsHavePermitting', (c) => {
      const { corpID, subSortType } = c.req.query()
      // A kind can have several codes and each of them finds it, although entries show only the
      // first.
      const kind = allKinds.find((one) => kinds[one].codes.includes(Number(subSortType)))
      return c.json({ code: 200, message: 'OK', data: { count: runningOf(world.reviews, kind, corpID).length } })
    })
    .post('/searchReviewCountLine', (c) => {
      const waiting = world.reviews.all.filter(waitsForUpload)
      // Kinds with nothing waiting are listed too, with a count of 0.
      const counts = allKinds.map((one) => [kinds[one].count, waiting.filter(({ kind }) => kind === one).length])
      return c.json({ code: 200, data: Object.fromEntries(counts) })
    })
    .get('/saleLocalDetail', (c) => c.json(detailOf(world, 'applySale', c.req.query())))
    .get('/supLocalDetail', (c) => c.json(detailOf(world, 'supplier', c.req.query())))
    .get('/transLocalDetail', (c) => c.json(detailOf(world, 'applyTrans', c.req.query())))
    .post('/procLocalDetail', async (c) => c.json(detailOf(world, 'applyProc', await c.req.json())))

/** The reviews that companies pass before the platform trades with them. */
export const companyReviews = (world: World) =>
  new Hono()
    .route('/wechat/review', workbench(world))
    .route('/customer', reviewSaving(world))
    .route('/customer', mobileChecks())
    .route('/', reviewApplications(world))
    .route('/', companyChecks(world))
    .get('/public/showBillLogsForWeChat', async (c, next) => {
      const review = findReview(world.reviews, c.req.query('billFlowLog.billID'))
      // Passes the request on instead of failing, so that another handler for the same path can
      // answer for bills that aren't reviews.
      if (!review) return next()
      return c.json({ code: 200, message: 'OK', data: logOf(review) })
    })
    .get('/depot/listDepotNew.html', (c) => {
      const typed = (c.req.query('depot.depotName') ?? '').toUpperCase()
      const found = depots.filter(({ depot }) => depot.toUpperCase().includes(typed))
      return c.json(found.map(({ depotID, depot }) => ({ id: depotID, depotName: depot })))
    })
    .post('/depot/findGuIDByDepot.html', async (c) => {
      const form = await c.req.json<Fields>()
      // Gives the same link that filing looks up for a company and its depot, so documents
      // uploaded beforehand are found in the review.
      return c.json(linkTo(world.reviews, form['depot.corp'], form['depot.id']))
    })

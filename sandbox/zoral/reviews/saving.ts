/*
 * Takes in the forms that companies send for a review, and starts or resumes the review. A handler
 * made by save finds the review, turns the form away if it can't be filed, writes it into the
 * review and calls handIn; one made by supplement patches a single record and may call moveOn. The
 * Review objects in world.reviews are shared and changed in place, so the checks have to come
 * before the first write.
 */
import { Hono, type Context } from 'hono'
import { fieldsOf } from '../../forms.ts'
import type { World } from '../../world.ts'
import { findDepot } from '../depots.ts'
import { rowsOf, text } from '../trade/forms.ts'
import type { Fields } from '../trade/model.ts'
import { handIn, moveOn } from './flow.ts'
import { findReview, isAtNode, kinds, noSecondGuarantor, runningOf, type Kind, type Review } from './state.ts'

/** Whatever way these come, they are numbers in the database. */
const numbers =
  /^(is(?!List)[A-Z]\w+|oneself|annexType|projectType|saleType|enhanceType|relationShip|depotType|voice\w+Date|id|\w+ID)$/

/**
 * Query strings bring texts, so the fields named by the pattern are turned into numbers here:
 * isWarrant '2' becomes 2 and an empty one null, not 0. Other fields, such as applyMoney, stay as
 * they came, and so does isList, which the pattern leaves out.
 */
export const stored = (fields: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => {
      if (!numbers.test(name) || typeof value !== 'string') return [name, value]
      return [name, value === '' ? null : Number(value)]
    }),
  )
/**
 * Drops empty values, so that a field left blank doesn't wipe what is stored.
 */
const filled = (fields: Fields) => Object.fromEntries(Object.entries(fields).filter(([, value]) => text(value)))

/** Every kind sends what has changed about its people under the VIP review's name. */
function peopleOf(form: Fields) {
  const { agentUserName, agentMobile, realControl, businessDirector, directorPosition, directotrPhone } = fieldsOf(
    form,
    'applySale.',
  )
  const people = { agentUserName, agentMobile, realControl, businessDirector, directorPosition }
  // The form's spelling of the director's phone differs from the stored one, so it is renamed on
  // the way.
  return filled({ ...people, directorPhone: directotrPhone })
}

function take(review: Review, form: Fields) {
  const { record, line } = kinds[review.kind]
  const { id, corp, corpID } = review
  // The review's own id and company go last and win over the form, which therefore can't turn the
  // record into another company's.
  Object.assign(review.record, stored(fieldsOf(form, `${record}.`)), { id, corp, corpID })
  review.line.remark = form[`${line}.remark`] ?? ''
  Object.assign(review.realName, peopleOf(form))
  Object.assign(review.customer, filled(fieldsOf(form, 'custMapNew.')))
}

/** A re-review tells the second guarantor and the depots anew. */
function takeAgain(review: Review, form: Fields) {
  const { kind, record } = review
  const hasSecondGuarantor = kind === 'vip' || kind === 'supplier'
  // Has to run before take: what the form sends then overwrites the cleared fields, and what it
  // omits stays cleared instead of keeping the old answer.
  if (hasSecondGuarantor) Object.assign(record, noSecondGuarantor, { isHaveAbility: null })
  take(review, form)
  if (kind === 'supplier') {
    // Its form carries neither answer about the guarantors, but isn't sent without them.
    record.isHaveaBilityForq = record.isHaveAbility === 0 ? 0 : 1
    // Compares with the number 0, which works because take has already converted the text. A named
    // enhancePerson makes this 1, a missing one 0.
    if (record.isHaveAbility === 0) record.isHaveEnhancePerson = record.enhancePerson ? 1 : 0
  }
  // The rows replace the old list, so a depot missing from the form is dropped. A row that keeps
  // its id keeps the files stored under it.
  if (kinds[kind].record === 'applyProc') review.depots = rowsOf(form, 'depotCorpList').map(stored)
}

/** A form names its review twice: by the record and by the entry of the list. */
function reviewOf(world: World, kind: Kind, form: Fields) {
  const { record } = kinds[kind]
  const review = findReview(world.reviews, form[`${record}.id`])
  // Compares records rather than kinds, because a warehouse review also comes in through the
  // plant's routes under applyProc.
  const fits = review && kinds[review.kind].record === record && review.entryID === Number(form['adminIndex.id'])
  return fits ? review : undefined
}

const formOf = async (c: Context): Promise<Fields> => (c.req.method === 'GET' ? c.req.query() : c.req.json())

export function reviewSaving(world: World) {
  const save = (kind: Kind, takeIn: typeof take) => async (c: Context) => {
    const form = await formOf(c)
    const review = reviewOf(world, kind, form)
    if (!review) return c.json({ msg: '评审记录不存在' })
    // Looks for a running review of the whole company, not just this one, and under the review's
    // own kind, which can differ from the route's.
    if (runningOf(world.reviews, review.kind, review.corpID).length) {
      return c.json({ msg: '该单位正在评审中，请勿重复提交' })
    }
    // One unknown depot turns the whole form away while nothing has been written yet.
    if (rowsOf(form, 'depotCorpList').some(({ depotID }) => !findDepot(depotID))) return c.json({ msg: '仓库不存在' })
    takeIn(review, form)
    handIn(world, review)
    return c.json({ msg: '资料已提交' })
  }

  const supplement = (kind: Kind) => (c: Context) => {
    const form = c.req.query()
    const review = reviewOf(world, kind, form)
    if (!review) return c.json({ code: 0 })
    Object.assign(review.record, stored(fieldsOf(form, `${kinds[kind].record}.`)))
    // Only a review that rests at a node is pushed on. In other states the record is changed and
    // the review stays where it is.
    if (isAtNode(review) && !review.isMoving) moveOn(world, review)
    return c.json({ code: 1 })
  }

  return new Hono()
    .get('/saveSaleLocal', save('vip', take))
    .get('/saveSaleZoralToBackstage', save('vip', takeAgain))
    .post('/saveSupLocal', save('supplier', take))
    .get('/saveSupLocalZoralToBackstage', save('supplier', takeAgain))
    .post('/saveTransLocal', save('carrier', take))
    .get('/saveTransLocalAgain', save('carrier', takeAgain))
    .post('/saveProcLocal', save('plant', take))
    .post('/saveProcLocalAgain', save('plant', takeAgain))
    .get('/updateApplySaleEnhanceByID', supplement('vip'))
    .get('/updateSupplierEnhanceByID', supplement('supplier'))
}

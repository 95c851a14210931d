import { now } from '../../days.ts'
import { figure } from '../../exact.ts'
import type { World } from '../../world.ts'
import { asCustomer, type Customer } from '../trade/customers.ts'
import { text } from '../trade/forms.ts'
import type { LogStep } from '../trade/model.ts'
import { lastNode, type Review } from './state.ts'

const secondsAtNode = 4

const decisions = { 1: '审核通过', 2: '审核不通过', 3: '审核中' }
export const logStep = (permitType: LogStep['permitType'], permitDate = now()): LogStep => ({
  permitType,
  permitTypeName: decisions[permitType],
  remarkToOperator: permitType === 2 ? '现场资料不清晰，请重新拍摄后提交' : '',
  permitDate,
})

function newCustomer(world: World, { corp, corpID, record, realName, customer }: Review): Customer {
  const company = {
    corpID,
    corpName: corp,
    contact: text(realName.agentUserName),
    mobile: text(realName.agentMobile),
    address: text(record.corpAddress),
    bank: text(record.bankAccount),
    accountNo: text(record.accountNo),
    taxNo: text(customer.taxNo),
    balance: 0,
  }
  const added = asCustomer(company)
  world.companies.push(company)
  world.customers.push(added)
  return added
}

/** The customer is granted the limit and the term that were asked for. */
function grantCredit(world: World, review: Review) {
  const customer = world.customers.find(({ corpID }) => corpID === review.corpID) ?? newCustomer(world, review)
  for (const hindrance of ['isCanQK', 'hasNoReview', 'objection', 'refusals', 'isNew'] as const) {
    delete customer[hindrance]
  }
  customer.positionMoney = figure(review.record.applyMoney)
  customer.checkDays = figure(review.record.arrearsTypeName)
  customer.days = 0
}

function addPartner(world: World, { kind, corp, corpID, record, realName, depots }: Review) {
  const others = world.partners.filter((partner) => partner.kind !== kind || partner.corpID !== corpID)
  const partner = {
    kind,
    corp,
    corpID,
    contact: text(realName.agentUserName),
    mobile: text(realName.agentMobile),
    telNo: text(record.custTelNum),
    fax: text(record.custFaxNo),
    bank: text(record.bankAccount),
    accountNo: text(record.accountNo),
    depotIDs: depots.map(({ depotID }) => Number(depotID)),
  }
  world.partners = [...others, partner]
}

/** The staff return a review when its statement says 退回. */
function decide(world: World, review: Review) {
  const isReturned = text(review.line.remark).includes('退回')
  review.nodeID = lastNode
  review.permit = isReturned ? -1 : 1
  review.log.push(logStep(isReturned ? 2 : 1))
  if (isReturned) return
  world.passed.add(`${review.kind} ${review.corpID}`)
  if (review.kind === 'vip') grantCredit(world, review)
  else addPartner(world, review)
}

/** Lets the staff take a review from the node where it stands to its end. */
export function moveOn(world: World, review: Review) {
  const start = review.nodeID!
  for (let node = start + 1; node < lastNode; node++) {
    world.staff.later(() => (review.nodeID = node), (node - start) * secondsAtNode)
  }
  world.staff.later(() => decide(world, review), (lastNode - start) * secondsAtNode)
  review.isMoving = true
}

/** The controller who guarantees isn't the real one, and nobody has said whether there is a second. */
const lacksSecondGuarantor = ({ record }: Review) =>
  record.isWarrant === 2 && record.isHaveAbility === 0 && (record.isHaveEnhancePerson ?? null) === null

/** Puts a review at the first node, and on top of its list. There it waits for a second guarantor that it lacks. */
export function handIn(world: World, review: Review) {
  Object.assign(review, { permit: 0, nodeID: 1, createDate: now(), isMoving: false })
  review.log.push(logStep(3))
  world.reviews.all = [review, ...world.reviews.all.filter((other) => other !== review)]
  if (!lacksSecondGuarantor(review)) moveOn(world, review)
}

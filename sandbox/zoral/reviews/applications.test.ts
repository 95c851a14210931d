/*
 * Tests applications for company review from the first ids to the staff's decision. Each test
 * makes its own merchant, asks for ids, files a form under them and lets the staff decide, then
 * checks the result through the searches and detail pages that a user would see. A shared helper
 * does the first steps and returns a function that files the form, so that a test can upload
 * documents before filing or file the same form twice.
 */
import { expect, test } from 'vitest'
import { asMerchant, rows, type Form } from '../trade/testing.ts'

type Merchant = ReturnType<typeof asMerchant>
/**
 * Looked up with `type - 1`. Types 4 and 5 use the same record name.
 */
const records = ['applySale', 'supplier', 'applyTrans', 'applyProc', 'applyProc']

async function application(merchant: Merchant, type: number, corp: string, more: Form = {}) {
  const ids = await merchant.data('wechat/review/addReviews', {})
  // Types 4 and 5 are filed under `depotID`, the others under `applyID`; the wrong one of the two
  // would be refused with 0.
  const id = type > 3 ? ids.depotID : ids.applyID
  const form = { type, [`${records[type - 1]}.id`]: id, 'custMap.cust': corp, ...more }
  // `other` is spread last, so a test can spoil one field for a single call without changing the
  // form.
  const file = async (other?: Form) => (await merchant.send('customer/addReviewsByType', { ...form, ...other })).code
  return { ...ids, id, file }
}
const inDepot = rows('depotCorpList', [{ id: 46501, depotID: 802, landType: 1, plantType: 0 }])

test.each([
  [1, '无锡澜岳机械制造有限公司', 'data/selectCorp?corp.memoCode='],
  [2, '江阴岑川钢材有限公司', 'data/listSupplier?supplier.memoCode='],
  [3, '杭州无名运输有限公司', 'depot/transCorp?cartcorpreg.corp='],
  [4, '常熟沣港仓储有限公司', 'depot/procCorp?depotCorp.corp='],
  [5, '太仓祁川剪切加工有限公司', 'data/procCorp?depotCorp.corp='],
])('an application of type %i blocks a second one, and %s can be chosen once approved', async (type, corp, search) => {
  const merchant = asMerchant()
  const { file } = await application(merchant, type, corp, type > 3 ? inDepot : {})
  // An id that was never handed out is refused and leaves nothing behind, so the correct form
  // still goes through next.
  expect(await file({ [`${records[type - 1]}.id`]: 99 })).toBe(0)
  expect(await file()).toBe(1)
  // This application has new ids, so only the company can be the reason for the refusal. It needs
  // no depots even for types 4 and 5, because a running review is reported before depots are
  // checked.
  expect(await (await application(merchant, type, corp)).file()).toBe(-type)
  expect(await merchant.ask(search + corp)).toEqual([])
  await merchant.staff('now')
  expect(await merchant.ask(search + corp)).toHaveLength(1)
  // The review is decided by now, yet its id has been used and can't be filed again.
  expect(await file()).toBe(0)
})

test('an approved supplier comes with its agent and its bank account', async () => {
  const merchant = asMerchant()
  const typed = { 'applyRealName.agentUserName': '周砚', 'custMap.accountNo': '6222001' }
  await (await application(merchant, 2, '江阴岑川钢材有限公司', typed)).file()
  await merchant.staff('now')
  // Each answer supplies the key for the next request: the company's id finds its customer record,
  // whose id finds the bank account.
  const [{ corpID }] = await merchant.ask('data/listSupplier?supplier.memoCode=江阴')
  const [{ id, contact }] = await merchant.ask(`data/searchCustMap?custMap.corpID=${corpID}`)
  const { AccountNo } = await merchant.ask(`pur/searchDefaultBank?custMapID=${id}`)
  expect([contact, AccountNo]).toEqual(['周砚', '6222001'])
})

test('a filed warehouse tells what was typed, and finds the documents of its depot', async () => {
  const merchant = asMerchant()
  const corp = '常熟沣港仓储有限公司'
  const typed = { ...inDepot, 'applyProc.remark': '已到现场', 'custMap.detailAreas': '沣港路1号' }
  const { id, applyRealNameID, file } = await application(merchant, 4, corp, typed)
  // The depot's documents need an id before the form is filed. The same company and depot have to
  // lead to this id again later, which the last expectation checks.
  const { thisID } = await merchant.ask('depot/findGuIDByDepot.html', { 'depot.id': 802, 'depot.corp': corp })
  // Node 40 begins with 4, which fits the `plantType` 0 of `inDepot`, so the document appears
  // under `tbillFlowFiles`. No document begins with 1 for the land, so the other list stays empty.
  await merchant.upload(thisID, 4, 40)
  await merchant.upload(id, 62, 0)
  await file()
  expect(await merchant.data('wechat/review/procLocalDetail', { 'applyProc.id': id })).toMatchObject({
    adminIndex: { nodeID: 1, subSortType: 89 },
    applyProc: { corp, corpAddress: '沣港路1号' },
    applyProcLine: { remark: '已到现场' },
    applyRealName: { id: applyRealNameID },
    files620: [{ nodeID: '0' }],
    depotCorpList: [{ id: thisID, oBillFlowFiles: [], tbillFlowFiles: [{ nodeID: '40' }] }],
  })
})

test('an application without its second guarantor waits for the supplement', async () => {
  const merchant = asMerchant()
  const guarantee = { 'applySale.isWarrant': 2, 'applySale.isHaveAbility': 0, 'applySale.isHaveEnhancePerson': '' }
  const { id, file } = await application(merchant, 1, '无锡澜岳机械制造有限公司', guarantee)
  async function decided() {
    await merchant.staff('now')
    return (await merchant.data(`wechat/review/saleLocalDetail?applySale.id=${id}`)).adminIndex
  }
  await file()
  // The staff have run, but the review still stands at node 1 because filing didn't schedule any
  // further steps.
  expect(await decided()).toMatchObject({ nodeID: 1, permit: 0 })
  // The entry's id is the review's id plus 1000, and the supplement carries both.
  const supplement = { 'applySale.id': id, 'adminIndex.id': id + 1000, 'applySale.isHaveEnhancePerson': 1 }
  await merchant.send('customer/updateApplySaleEnhanceByID', supplement)
  expect(await decided()).toMatchObject({ nodeID: 4, permit: 1 })
})

test('a known account brings its company and its proof of capital into the review', async () => {
  const merchant = asMerchant()
  const { msg, custMap, applyRealName } = await merchant.ask('customer/checkMobileIsExit?mobile=13700003001')
  expect(msg).toBe('1')
  const { id, file } = await application(merchant, 1, custMap.cust, { 'custMap.mobile': applyRealName.account })
  await file()
  const filed = await merchant.data(`wechat/review/saleLocalDetail?applySale.id=${id}`)
  expect(filed.applySale.corpID).toBe(custMap.custID)
  // The document wasn't uploaded in this test. It is found because the review took over the known
  // account's real-name record.
  expect(await merchant.ask(`upload/reload?applyID=${filed.applyRealName.id}&tableNum=41&nodeID=1`)).toHaveLength(1)
})

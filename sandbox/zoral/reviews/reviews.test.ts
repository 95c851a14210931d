/*
 * Runs whole review stories through the sandbox's requests: filing, waiting, the verdict, and what
 * the verdict changes elsewhere. A test starts from a merchant or sandbox of its own and looks at
 * the state before and after its calls. The ids come from the seeds, where a review's place in its
 * kind's list decides its number, so moving a seed breaks expectations here. The helpers at the
 * top build the list and log requests and the pair of ids that a form must carry.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createSandbox } from '../../app.ts'
import { asMerchant, rows } from '../trade/testing.ts'

// The first test fakes the clock; without this, its frozen date would leak into the tests that
// follow.
afterEach(() => vi.useRealTimers())

type Merchant = ReturnType<typeof asMerchant>
const listOf = async (merchant: Merchant, name: string, more = '') =>
  (await merchant.data(`wechat/review/reviewLocal?adminIndex.subSortTypeName=${name}${more}`)).pager
/**
 * A form is accepted only with both ids, and a seeded entry's id is the review's plus 1000: 41011
 * goes with 42011.
 */
const named = (record: string, id: number) => ({ [`${record}.id`]: id, 'adminIndex.id': id + 1000 })
const logOf = (merchant: Merchant, id: number) => merchant.data(`public/showBillLogsForWeChat?billFlowLog.billID=${id}`)

test('a filed review moves from node to node, blocks a second filing, and its company becomes a customer', async () => {
  // Only Date is faked, so awaited requests still finish on real timers while the test decides
  // what time it is.
  vi.useFakeTimers({ toFake: ['Date'] })
  const merchant = asMerchant()
  const form = { ...named('applySale', 41011), 'applySale.applyMoney': 80, 'applySale.arrearsTypeName': 45 }
  const file = async () => (await merchant.send('customer/saveSaleZoralToBackstage', form)).msg
  const running = async () =>
    (await merchant.data('wechat/review/checkIsHavePermitting?corpID=3102&subSortType=17')).count
  const customers = async () => (await merchant.data('wechat/review/customerList?searchCond.corp=泰州')).pager.list

  // Review 41011 is seeded as refused, so nothing is running for company 3102 and it isn't a
  // customer yet. This is what the later expectations are measured against.
  expect([await running(), await customers()]).toEqual([0, []])
  expect(await file()).toBe('资料已提交')
  // The elements are evaluated in order, so the count is read before the second filing is tried.
  expect([await running(), await file()]).toEqual([1, '该单位正在评审中，请勿重复提交'])
  // The node is checked before the clock moves, so node 1 shows right after filing and node 4
  // after three steps of four seconds. Only there does permit turn to 1.
  for (const nodeID of [1, 2, 3, 4]) {
    const [first] = (await listOf(merchant, '客户评审')).list
    expect(first).toMatchObject({ allBillID: 41011, nodeID, permit: Number(nodeID === 4) })
    vi.advanceTimersByTime(4000)
  }
  expect(await logOf(merchant, 41011)).toMatchObject({
    billFlowLogNew: { permitType: 1, billType: 17 },
    applySale: { creditTerm: 45, allowMoney: 80 },
  })
  // The 80 applied for in the form has arrived as the customer's amount, which ties the verdict to
  // the form and not to the seeded 500.
  expect(await customers()).toMatchObject([{ positionmoney: 80 }])
  expect(await merchant.ask('data/listCorpNew?corp.memoCode=泰州')).toMatchObject([{ id: 3102 }])
})

// The remark alone differs between the two runs, so it is what decides between approval (1) and
// refusal (2).
test.each([
  ['现场正常', 1, '1'],
  ['请退回', 2, '2'],
])('a supplier whose statement says %s', async (remark, permitType, needsReview) => {
  const merchant = asMerchant()
  const waiting = async () => (await merchant.data('wechat/review/searchReviewCountLine', {})).supplierCount
  // Four supplier seeds are in the waiting state. Filing one of them has to bring the count to 3,
  // whatever the verdict.
  expect(await waiting()).toBe(4)
  const form = { ...named('supplier', 41101), 'supplierLine.remark': remark, 'applySale.directotrPhone': '13700009999' }
  await merchant.ask('customer/saveSupLocal', form)
  // Table 61 and node 0 make this the file that the detail returns as files610.
  await merchant.upload(41101, 61, 0)
  await merchant.staff('now')

  expect(await waiting()).toBe(3)
  expect(await merchant.data('wechat/review/supLocalDetail?supplier.id=41101')).toMatchObject({
    supplierLine: { remark },
    applyRealName: { directorPhone: '13700009999' },
    files610: [{ applyID: '41101' }],
  })
  expect((await logOf(merchant, 41101)).billFlowLogNew.permitType).toBe(permitType)
  expect((await merchant.ask('pur/testIsNeedReview?corpID=5010', {})).msg).toBe(needsReview)
})

test('an approved carrier can be chosen', async () => {
  const merchant = asMerchant()
  const found = () => merchant.ask('depot/transCorp?cartcorpreg.corp=航运')
  await merchant.ask('customer/saveTransLocal', named('applyTrans', 41306))
  // Filing isn't enough to be listed; the carrier appears after the staff have acted, so both
  // sides of that call are checked.
  expect(await found()).toEqual([])
  await merchant.staff('now')
  expect(await found()).toHaveLength(1)
})

test('a second guarantor ends the call for one', async () => {
  const merchant = asMerchant()
  const entry = async () => (await listOf(merchant, '供应商', '&adminIndex.corp=稷山')).list[0]
  // The sixth supplier seed is dated six days back, hence the 6. Its isHaveAbility of 0 is what
  // calls for a second guarantor.
  expect(await entry()).toMatchObject({ isWarrant: 2, isHaveAbility: 0, isHaveEnhancePerson: null, overdays: 6 })
  const form = { ...named('supplier', 41106), 'supplier.isHaveEnhancePerson': 1 }
  expect((await merchant.send('customer/updateSupplierEnhanceByID', form)).code).toBe(1)
  expect((await entry()).isHaveEnhancePerson).toBe(1)
})

test('a depot that a re-review adds keeps the documents stored under its new link', async () => {
  const merchant = asMerchant()
  const link = (depotID: number) =>
    merchant.ask('depot/findGuIDByDepot.html', { 'depot.id': depotID, 'depot.corp': '无锡昱衡仓储有限公司' })
  // Depot 802 is the second one of review 41403, and link ids are the review's id times ten plus
  // the place: 414032.
  expect((await link(802)).depotCorpID).toBe(414032)
  const { depotCorpID, thisID } = await link(806)
  // The link has no saved id yet, but thisID is already handed out, so that files can be uploaded
  // before the form is saved.
  expect(depotCorpID).toBeNull()
  await merchant.upload(thisID, 23, 32)
  const depots = [
    { id: 414031, depotID: 801, landType: '1', plantType: '1' },
    { id: thisID, depotID: 806, landType: '0', plantType: '1' },
  ]
  // Sent under the new depot's thisID, the row becomes a link that the uploaded file already
  // belongs to. Another id would leave the file behind.
  await merchant.ask('customer/saveProcLocalAgain', { ...named('applyProc', 41403), ...rows('depotCorpList', depots) })

  expect((await merchant.data('wechat/review/procLocalDetail', named('applyProc', 41403))).depotCorpList).toMatchObject(
    [
      { oBillFlowFiles: [{ nodeID: '10' }], tbillFlowFiles: [{ nodeID: '20' }] },
      { oBillFlowFiles: [{ nodeID: '32' }], tbillFlowFiles: [] },
    ],
  )
  expect((await link(806)).depotCorpID).toBe(thisID)
})

test('the register answers in JSON texts, and knows nothing of a strange name', async () => {
  const merchant = asMerchant()
  const basics = async (name: string) =>
    JSON.parse((await merchant.ask(`depot/searchCorpDataByQCC?corpName=${name}`)).GetBasicDetailsByName)
  // 澜南线材有限公司 has a paid-in capital of 50 in the register's traits.
  expect(await basics('澜南线材有限公司')).toMatchObject({ Status: '200', Result: { RecCap: '50万元人民币' } })
  expect((await basics('无名公司')).Status).toBe('201')
  expect(
    JSON.parse((await merchant.ask('customer/checkCorpRealMoney?corpName=无名公司')).baseinfo).result,
  ).toBeUndefined()
})

test('seeded videos, example videos, print links and outside sites open', async () => {
  const { files620 } = await asMerchant().data('wechat/review/saleLocalDetail?applySale.id=41003')
  // Seeding numbers files by their order, so a path read above is also valid in this newly made
  // sandbox.
  const sandbox = createSandbox()
  const opened = (path: string) => sandbox.request(`/sandbox/${path}`)
  for (const path of [`files/${files620[0].filePath}`, 'resource/zoral2020/images/expReview/vip.mp4']) {
    expect((await opened(path)).headers.get('Content-Type')).toBe('video/mp4')
  }
  // The parameter decodes to A&B, and the page has to escape it before putting it into HTML.
  expect(await (await opened('site/customer/toPrintYSHT?type=2&customer.cust=A%26B')).text()).toContain('A&amp;B')
  expect((await opened('site/companyInfo/3')).status).toBe(200)
})

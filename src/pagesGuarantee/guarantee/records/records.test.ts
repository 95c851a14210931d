/*
 * Plays a merchant who looks through guarantee records, cancels one, reads its log or hands in
 * signing files, and checks both the page and the requests that left it. A page is usually opened
 * through openRecords, with the sandbox's own records or a prepared list, then worked by tapping
 * labels and read back through texts and facts. Where timing matters, a reply is held, the taps
 * are made meanwhile, and the reply is released before the outcome is checked.
 */
import { expect, test } from 'vitest'
import type { GuaranteeApplication } from '@/api/guarantee'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { readVideos } from '../../../../tests/uploaders'

readVideos()

const totals = '/pagesGuarantee/guarantee/applyDetail'
const companies = '/pagesGuarantee/guarantee/customerDetail'
await loadScreens(totals, companies, '/pages/resource/iosOpen')

const dbsq = { backend: 'zoral', path: 'wechat/guarantee/dbsq' } as const
/**
 * A prepared list has to be steered in before the page opens, since opening is what requests it.
 * The reply carries it as ZEList for totals and as KHList for companies, so a list under the wrong
 * key would leave the page without records.
 */
async function openRecords(path: typeof totals | typeof companies, list?: GuaranteeApplication[]) {
  const app = await openSystem('zoral')
  if (list)
    await app.steer({ ...dbsq, times: 2, body: { code: 200, data: { [path === totals ? 'ZEList' : 'KHList']: list } } })
  await app.open(path)
  return app
}
const texts = (app: OpenedApp, selector: string) =>
  [...app.top().querySelectorAll(selector)].map(({ textContent }) => textContent.trim())
/**
 * Pairs labels with values by position, so a dt without its dd would shift the pairs after it.
 * When several cards repeat a label, the last one wins; prepare a single card or open its details
 * before relying on a value.
 */
const facts = (app: OpenedApp) => {
  const values = texts(app, 'dd')
  return Object.fromEntries(texts(app, 'dt').map((label, at) => [label, values[at]]))
}

// The rows pin where the rules part ways. An expired company with permit '0' reads 已过期 but can
// still be cancelled, because canCancel ignores isOut. Permit 7 falls through to 审核通过, yet
// isSigned wants exactly 1, so it stays 未签订 while isPermit 1 alone reveals the grant. The last row
// shows that a total ignores isOut and gets neither the 远 tag nor the upload buttons.
test.each([
  [companies, { permit: 0 }, '审核中', '未签订', '--', '取消 查看'],
  [companies, { permit: '0', isOut: '1' }, '已过期', '未签订', '--', '取消 查看'],
  [companies, { permit: -1, isRemotely: 1 }, '远 审核未通过', '未签订', '--', '查看'],
  [companies, { permit: 1, isPermit: 0 }, '审核通过', '未签订', '--', '查看'],
  [companies, { permit: 1, isRemotely: 1 }, '远 审核通过', '未签订', '--', '视频上传 担保函上传 查看'],
  [companies, { permit: 1, isRemotely: 1, isPermit: 1 }, '远 审核通过', '已签订', '800.50', '查看'],
  [totals, { permit: 7, isPermit: 1 }, '审核通过', '未签订', '800.50', '查看'],
  [totals, { permit: 1, isRemotely: 1, isOut: 1 }, '审核通过', '未签订', '--', '查看'],
] as const)('%s shows %j as %s', async (path, record, tags, signing, grant, buttons) => {
  const app = await openRecords(path, [{ id: 1, maxMoney: 1000, grantAmount: '800.5', ...record }])
  // In the document the state comes before the 远 tag; reversing lets the table name the remote
  // mark first.
  expect(texts(app, '.tag').reverse().join(' ')).toBe(tags)
  expect(facts(app)).toMatchObject({ '申请额度(元)': '1,000.00', '供应链业务额度(元)': grant, 签订状态: signing })
  expect(texts(app, '.foot button').join(' ')).toBe(buttons)
})

test('a failure can be retried, and does not look like an empty list', async () => {
  const app = await openSystem('zoral', '13800000004')
  // The failing reply is spent on the first load, so the retry gets the sandbox's normal answer,
  // which is an empty list for this account.
  await app.steer({ ...dbsq, body: { code: 500 } })
  await app.open(companies)
  await app.tap('重新加载')
  expect(app.text()).toContain('暂无申请记录')
  expect(app.text()).not.toContain('样例')
  // Two identical queries show that the retry really asked again.
  expect((await app.sent('dbsq')).map(({ query }) => query)).toEqual([{ type: '3' }, { type: '3' }])
})

test('a cancellation asks first, goes out once and takes that card away', async () => {
  const app = await openRecords(companies)
  const before = texts(app, '.head strong')
  await app.tap('取消')
  await app.tap('保留申请')
  expect(await app.sent('cancelApplyGuarantee')).toEqual([])

  // Holding the answer keeps the cancellation pending, so the extra click on the first card's
  // button falls into the time when a second request could slip out.
  const release = app.hold('cancelApply')
  await app.tap('取消')
  await app.tap('取消申请')
  app.top().querySelector<HTMLElement>('.foot button')!.click()
  await release()
  expect((await app.sent('cancelApplyGuarantee')).map(({ query }) => query)).toEqual([{ vID: '122019' }])
  expect(app.toast()).toBe('取消成功!')
  expect(texts(app, '.head strong')).toEqual(before.slice(1))
})

// Codes count the same as text or number. The reply -2 has no entry in whyNotCancelled and still
// has to end in the general failure text, with the card kept.
test.each([
  [{ body: '1' }, '取消成功!', ['1.00', '3.00']],
  [{ body: -1 }, '提交失败,请联系Tevrin客服', ['1.00', '2.00', '3.00']],
  [{ body: '-3' }, '您申请的担保金额小于使用中的担保金额，请重新申请!', ['1.00', '2.00', '3.00']],
  [{ body: -4 }, '您申请的总额担保评审还在审核中…', ['1.00', '2.00', '3.00']],
  [{ body: -2 }, '提交失败,请联系Tevrin客服', ['1.00', '2.00', '3.00']],
])('cancelling the second of three, answered with %j', async (reply, toast, left) => {
  // Each amount equals its id, so 1.00, 2.00 and 3.00 tell which cards are left.
  const list = [1, 2, 3].map((id) => ({ id, maxMoney: id, permit: 0 }))
  const app = await openRecords(totals, list)
  await app.steer({ backend: 'zoral', path: 'guarantee/cancelApplyGuarantee', ...reply })
  await app.tap('取消', 1)
  await app.tap('取消申请')
  expect(app.toast()).toBe(toast)
  expect(texts(app, '.main dd')).toEqual(left)
  // Every card that remains must offer its cancel button again, after a refusal too.
  expect(texts(app, '.foot button').filter((text) => text === '取消')).toHaveLength(left.length)
})

test.each([true, false])('a cancellation without an answer isn’t repeated; records load: %s', async (loads) => {
  const app = await openRecords(companies)
  const before = texts(app, '.head strong')
  // The sandbox books the cancellation but answers with a 500, so the page can't tell whether it
  // went through.
  await app.steer({ backend: 'zoral', path: 'guarantee/cancelApplyGuarantee', status: 500, booked: true })
  if (!loads) await app.steer({ ...dbsq, status: 500 })
  await app.tap('取消')
  await app.tap('取消申请')
  expect(app.text()).toContain('没有收到提交结果，申请可能已经取消。')
  await app.tap('确定')
  // When the reload failed as well, the cancelled card is still on screen. Tapping its button must
  // lead to the fresh list, not to a second cancellation.
  if (!loads) await app.tap('取消')
  expect(texts(app, '.head strong')).toEqual(before.slice(1))
  expect(await app.sent('cancelApplyGuarantee')).toHaveLength(1)
})

test('a second tap on the state leaves the log open', async () => {
  const app = await openRecords(companies)
  const release = app.hold('showBillLogs')
  await app.tap('审核未通过')
  await app.tap('审核未通过')
  await release()
  expect(facts(app).审批意见).toBe('担保资料不完整，请补充后重新申请')
  // One request for two taps: the second neither asks again nor closes the log.
  expect((await app.sent('showBillLogsForWeChat')).map(({ query }) => query)).toEqual([
    { 'billFlowLog.billID': '122014', 'billFlowLog.modelID': '122' },
  ])
})

test('of two logs asked for on a slow network, only the last one opens', async () => {
  const app = await openRecords(companies)
  const release = app.hold('showBillLogs')
  await app.tap('审核中')
  await app.tap('审核未通过')
  await release()
  // The array has a single element, so a popup left by the first tap would fail here even if the
  // right one were open too.
  expect(texts(app, '.popup')).toEqual([expect.stringContaining('担保资料不完整')])
})

test('the details of a company name the grant once it is approved', async () => {
  const record = { corp: '甲', maxMoney: 1000, grantAmount: 800, startDate: '2026-1-5', endDate: '2029-1-5' }
  // The same figures under review and approved: guaranteedAmount gives maxMoney, 1,000.00, for
  // permit 0 and grantAmount, 800.00, for permit 1.
  const list = [0, 1].map((permit) => ({ ...record, id: permit, permit }))
  const app = await openRecords(companies, list)
  await app.tap('查看')
  expect(facts(app)).toMatchObject({ 担保单位: '甲', '担保金额(元)': '1,000.00', 担保时间: '2026-1-5 -- 2029-1-5' })
  await app.tap('关闭')
  await app.tap('查看', 1)
  expect(facts(app)).toMatchObject({ '担保金额(元)': '800.00', 加盟时间: '--' })
})

test('the details of a total have the ID number and the letter', async () => {
  const app = await openRecords(totals)
  await app.tap('查看')
  expect(facts(app)).toMatchObject({ 申请人: '陈立群', 身份证: '310104198503120018' })
  expect(texts(app, '.names button')).toEqual(['保证函.pdf'])
})

test('the samples open by their kind', async () => {
  const app = await openRecords(companies)
  await app.tap('远程担保签订视频样例')
  expect(stack.at(-1)).toMatchObject({ path: '/pages/resource/iosOpen', params: { id: settings.guaranteeSampleVideo } })
  // The video's page lies on top of the records and has to go before the picture's link can be
  // tapped.
  await stack.at(-1)!.close()
  await app.tap('担保函示例图')
  expect(app.top().querySelector('img')?.getAttribute('src')).toBe(settings.guaranteeSamplePicture)
})

test('a remote signing takes its two files, and waits for them', async () => {
  const app = await openRecords(companies)
  await app.tap('视频上传')
  await app.tap('添加附件')
  await app.choose(['signing.mp4'])
  expect(app.top().querySelectorAll('video')).toHaveLength(1)
  await app.tap('确定')

  await app.tap('担保函上传')
  // With the letter still uploading, 确定 must not finish but offer 继续上传; it goes through once the
  // upload has been released.
  const release = app.hold('/sandbox/upload/')
  await app.upload(['letter.jpg'])
  await app.tap('确定')
  await app.tap('继续上传')
  await release()
  await app.tap('确定')

  await app.decide()
  await app.open(companies)
  const card = (name: string) => texts(app, '.card').find((text) => text.includes(name))
  // The s flag lets the dots cross line breaks within the card's text.
  expect(card('宁波岑海')).toMatch(/已签订.*signing\.mp4.*letter\.jpg/s)
  // Another company's card guards against the files being booked to the wrong record.
  expect(card('山东沣泰')).toContain('未签订')
})

/*
 * Checks the personal report of the dispatch side and the detail screens behind its rows. The
 * report tests steer a reply with one row and look at the figures and at where a tap leads; the
 * detail tests open a screen by the id of a bill and unfold its parts. Text is matched in the
 * order in which it stands on the screen, so a pattern also fails when parts change places.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

const openClerk = () => openSystem('dispatch', '13800000002')
async function openReport(row: object, more: object = {}) {
  const app = await openClerk()
  // The given row is spread last, so it can replace the number WIN1, which by itself would lead to
  // the input detail.
  const body = { code: 200, data: { operatorinOuts: [{ allBillID: 7, allBillNo: 'WIN1', ...row }], ...more } }
  await app.steer({ backend: 'dispatch', path: 'wechat/procOutPut/personReportForWeChat', body })
  await app.open('/dispatchPages/personReport/personReport')
  return app
}

// A flag of 1 shows profit and benefit, also when it comes as text; 0 and null put dashes in their
// place. The output value of 1,200.00 stays visible in either case.
test.each([
  ['1', /效益88\.50该页面数据仅供参考.*毛利30\.00产值1,200\.00效益9\.90/],
  [0, /效益--废料收入尚未达标，加工效益未计算.*毛利--产值1,200\.00效益--/],
  [null, /效益--废料收入尚未达标.*毛利--.*效益--/],
])('profit and benefit with the flag %j', async (isShowXy, shown) => {
  // The row has its figures in all three cases, so the dashes come from the flag and not from
  // lacking data.
  const row = { eveGrossProfit: 30, procProfit: 1200, benefit: 9.9 }
  const app = await openReport(row, { isShowXy, operatorinOut: { weight: 0, benefit: 88.5 } })
  expect(app.text()).toContain('产量0.000吨产值0.00效益')
  expect(app.text()).toMatch(shown)
})

// The markers are tried in the order WIN, PRO, Out: PRO-WIN1 contains two of them and counts as
// WIN, OutPRO1 as PRO. Case matters, so OUT1 matches none and the tap stays on the report.
test.each([
  ['PRO-WIN1', 'personReportDetail_win'],
  ['OutPRO1', 'personReportDetail_pro'],
  ['XOut1', 'personReportDetail_out'],
  ['OUT1', 'personReport'],
])('a tap on %s ends on %s', async (allBillNo, screen) => {
  const app = await openReport({ allBillNo })
  await app.tap(allBillNo)
  expect(stack.at(-1)!.path).toBe(`/dispatchPages/personReport/${screen}`)
})

test('an attachment opens by itself, without its bill', async () => {
  const app = await openReport({ billFlowFiles: [{ fileName: '签收单', fileUrl: 'a/receipt.jpg' }] })
  await app.tap('签收单')
  expect(document.querySelector('.van-image-preview')).not.toBeNull()
  // WIN1 has a detail, so a tap that also reached the row would have changed the screen.
  expect(stack.at(-1)!.path).toBe('/dispatchPages/personReport/personReport')
})

// Between 收发工 and 行车工 the crew pattern allows no dash, so the first job must have a name and not a
// placeholder.
test.each([
  [
    'win',
    4201,
    /单据号WIN.*收货仓库.*入库附件.*捆包号.*张.*资源号.*毛重.*炉号.*质量描述.*问题图片/,
    /收发工[^-]+行车工.+拆箱工/,
  ],
  ['out', 6201, /单据号Out.*提单号TD.*入库附件.*捆包号.*库位/, /收发工[^-]+行车工.+装箱工/],
] as const)('the %s detail shows its bill, and its crew when unfolded', async (kind, id, bill, crew) => {
  const app = await openClerk()
  await app.open(`/dispatchPages/personReport/personReportDetail_${kind}`, { id })
  expect(app.text()).toMatch(bill)
  expect(app.text()).not.toMatch(crew)
  await app.tap('作业人员')
  expect(app.text()).toMatch(crew)
})

test('a processing bill unfolds into its crew by job and the cutting plan of a coil', async () => {
  const app = await openClerk()
  await app.open('/dispatchPages/personReport/personReportDetail_pro', { id: 5201 })
  expect(app.text()).toMatch(/加工方式纵剪\+横切.*加工要求.*内径要求.*备注要求/)
  expect(app.text()).not.toContain('第1次')
  await app.tap('作业人员')
  // Each name is followed by a comma, the last one too, as crewFacts builds them.
  expect(app.text()).toMatch(/主操([^,]+,)+副操([^,]+,)+打包工/)
  await app.tap('加工明细')
  expect(app.text()).toMatch(
    /第1次.*中切3刀后.*收余卷.*3\.100吨，余5\.600吨 ?剩余边宽：50\.000mm.*3\*\(300\*2\+250\*1\)\*C/,
  )
  expect(app.text()).not.toContain('超出原卷宽度')
  // The 1 picks the second of the equal buttons, that is another coil, whose plan is 50 mm too
  // wide; the first coil must not carry that warning.
  await app.tap('加工明细', 1)
  expect(app.text()).toContain('超出原卷宽度：50mm')
})

// The bill decides before the code: one that comes with code 500 is shown. Without a bill the
// message of a refusal is shown, but that of a 200 is not, since 查询成功 would tell the user nothing.
test.each([
  [{ code: 500, data: { procMain: { billNo: 'PRO9' } } }, '单据号PRO9'],
  [{ code: 400, message: '单据不存在', data: {} }, '单据不存在'],
  [{ code: 200, message: '查询成功' }, '暂无信息'],
])('a detail that is answered with %j reads %s', async (body, text) => {
  const app = await openClerk()
  await app.steer({ backend: 'dispatch', path: 'wechat/procOutPut/searchOperatorinOutProcMainDetail', body })
  await app.open('/dispatchPages/personReport/personReportDetail_pro', { id: 1 })
  expect(app.text()).toContain(text)
})

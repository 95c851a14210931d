/*
 * Fills in and sends the application for a total as a merchant would, from the hub or straight at
 * the form. The helpers answer what no record supplies, and the tests add what their merchant
 * lacks. Sending takes two steps, a valuation to confirm and then the request, so the cases check
 * the amount shown, what is sent and what stays on the form after a refusal.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'

const path = '/pagesGuarantee/guarantee/totalApply'
const insert = { backend: 'zoral', path: 'guarantee/insertApplyGuprantee' }
const newcomer = '13800000004'
/**
 * Leaves out the bottom entry of the stack and shortens the rest to the last part of their paths.
 */
const pile = () => stack.slice(1).map((page) => page.path.split('/').at(-1))

await loadScreens(path, '/pages/resource/resource', '/pagesGuarantee/guarantee/applyDetail')
// Loaded beforehand, so that opening a picker later finds its module ready.
await Promise.all([import('@/shell/layers/DayPicker.vue'), import('@/shell/layers/RegionPicker.vue')])

async function openForm(account?: string) {
  const app = await openSystem('zoral', account)
  await app.open(path)
  return app
}
async function pick(app: OpenedApp, label: string, answer: string) {
  app.field(label).click()
  // The choices are there only after the layer has opened, so the tap has to wait for it.
  await app.settle()
  await app.tap(answer)
}
async function addProof(app: OpenedApp, slot: string, count: number) {
  app.top().querySelector<HTMLElement>(`[aria-label="${slot}"] [aria-label="添加附件"]`)!.click()
  await app.settle()
  await app.tap('从相册选择')
  // Names and sizes differ, so that the files can't be taken for one another.
  await app.choose(...Array.from({ length: count }, (_, at): [string, number] => [`proof${at}.jpg`, 10 + at]))
}
/** What no merchant has on record. */
async function fillIn(app: OpenedApp) {
  await app.enter('申请金额', '60000000')
  await app.tap('已婚')
  // Confirms the day that the picker proposes, without choosing one.
  await pick(app, '出生日期', '确定')
  await pick(app, '居住地', '广东省')
  await app.tap('广州市')
  await app.tap('天河区')
  await app.type('居住详细地址', '幸福路8号')
  await pick(app, '工作年限', '5-10年')
  await pick(app, '钢铁行业从业年限', '10-20年')
  await pick(app, '平均月收入', '5000-8000')
  app.top().querySelector<HTMLElement>('[role=checkbox]')!.click()
  await app.settle()
}
async function send(app: OpenedApp) {
  // The first tap runs the checks and shows the valuation; the second, in that dialog, sends the
  // request.
  await app.tap('提交申请')
  await app.tap('提交')
}

test('a merchant without a guarantee applies once, and the records take the place of the form', async () => {
  const app = await openSystem('zoral', newcomer)
  storage.setAll({ ENV: true })
  await app.open('/pages/resource/resource')
  await app.tap('担保管理')
  expect(app.text()).toMatch(/担保额度.*0\.00\/0\.00.*备货额度.*0\.00\/0\.00.*申请记录（0）/)

  await fillIn(app)
  // The blanks typed into the ID number and the address must be gone from the request.
  await app.type('身份证号', '310104 19850312001X')
  await app.type('电子邮箱', 'xu @mail.example')
  await app.tap('男')
  await app.type('毕业院校', 'A&B学院 ')
  await app.type('籍贯', '无锡')
  await app.tap('有')
  await pick(app, '房产地址', '直辖市')
  await pick(app, '房产面积', '>150平')
  await addProof(app, '房产证附件上传', 3)
  await app.tap('有', 1)
  await pick(app, '车辆价值', '>50万')
  // Takes the car back after its value was chosen: the request then carries isHaveCar 0 together
  // with >50万.
  await app.tap('无', 1)
  await app.type('财产说明', '另有商铺')

  await app.tap('提交申请')
  // The flat has 150 and 100, which earns one million. The person has 75, 80, 120, 25 for being
  // married and 25 for the home, 325 in all, which earns two. With the base of two million that
  // makes five.
  expect(app.text()).toContain('系统评估额度为:5000000元，是否进行提交？')
  // Timers stop before the request goes out, so the form is still there for another tap until the
  // 1.5 seconds are advanced by hand.
  holdTimers()
  await app.tap('提交')
  expect(app.toast()).toBe('提交成功!')
  await app.tap('提交申请')
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  // The records replace the form instead of covering it, so going back leads to the hub.
  expect(pile()).toEqual(['resource', 'applyDetail'])

  const [filed, ...again] = await app.sent(insert.path)
  expect(again).toEqual([])
  // A field sent without the prefix would end up under the key undefined and fail the comparison.
  const sent = Object.entries(filed!.query).map(([key, value]) => [key.split('applyGuarantee.')[1], value])
  expect(Object.fromEntries(sent)).toEqual({
    id: '122101',
    suggestMoney: '3000000',
    valuationAmount: '5000000',
    recordType: '1',
    userName: '许文博',
    cardNo: '31010419850312001X',
    maxMoney: '60000000',
    email: 'xu@mail.example',
    signZoneName: '上海',
    signZoneID: '22',
    address: expect.stringContaining('上海'),
    gender: '男',
    maritalStatus: '已婚',
    birthDay: '1985-01-01',
    education: '',
    graduateSchool: 'A&B学院',
    nativePlace: '无锡',
    domicile: '广东省/广州市/天河区幸福路8号',
    workAge: '5-10年',
    steelWorkAge: '10-20年',
    incomeAve: '5000-8000',
    sesameScore: '',
    isEstateName: '有',
    isEstate: '1',
    estateArea: '>150平',
    estateAddress: '直辖市',
    isHaveCarName: '无',
    isHaveCar: '0',
    carName: '',
    carValuation: '>50万',
    remark: '另有商铺',
  })
})

test('files on their way are waited for, and then count in the valuation', async () => {
  const app = await openForm()
  await fillIn(app)
  await app.tap('有')
  await pick(app, '房产地址', '直辖市')
  await pick(app, '房产面积', '80-100平')
  await app.tap('提交申请')
  expect(app.toast()).toBe('请上传房产证附件!')

  // While the files are held the form must refuse to go on, or the valuation would be made without
  // them.
  const arrive = app.hold('/upload/')
  await addProof(app, '房产证附件上传', 3)
  await app.tap('提交申请')
  expect(app.toast()).toBe('附件上传中，请稍候！')
  await arrive()
  await app.tap('提交申请')
  // 150 and 60 for the flat just pass 200 and earn a million.
  expect(app.text()).toContain('系统评估额度为:5000000元')
  await app.tap('取消')
  expect(await app.sent(insert.path)).toEqual([])

  await app.tap('无')
  await app.tap('提交申请')
  // The files are still attached, but a flat answered with 无 no longer counts.
  expect(app.text()).toContain('系统评估额度为:4000000元')
})

test('a refusal keeps the form with its files', async () => {
  const app = await openForm()
  await fillIn(app)
  await addProof(app, '其他财产证明', 1)
  for (const [code, text] of [
    [-1, '提交失败,请联系Tevrin客服'],
    ['-3', '您申请的担保金额小于使用中的担保金额，请重新申请!'],
    [-4, '您申请的总额担保评审还在审核中…'],
  ]) {
    await app.steer({ ...insert, body: code })
    await send(app)
    expect(app.toast()).toBe(text)
  }
  expect(app.field('居住详细地址').value).toBe('幸福路8号')
  expect(app.top().querySelector('[aria-label="附件1"]')).not.toBeNull()
  // An empty remark becomes undefined and is left out. The key is given as an array because its
  // dot would otherwise be read as a path.
  expect((await app.sent(insert.path))[0]!.query).not.toHaveProperty(['applyGuarantee.remark'])
})

test('opened from the hub: after a failed start the retry brings what is on record, with the ID number locked', async () => {
  const app = await openSystem('zoral')
  // Has no address for mail, so the one expected below has to come from elsewhere than this reply.
  const record = { applyID: 7, applyGuarantee: { cardNo: '310104850312001' }, talentMain: { educatedName: '中专' } }
  await app.steer({ backend: 'zoral', path: 'wechat/guarantee/dbsq', status: 502 })
  await app.open('/pages/resource/resource')
  await app.tap('担保管理')
  expect(app.text()).toContain('保证函模板')
  await app.steer({ backend: 'zoral', path: 'wechat/guarantee/dbsq', body: { code: 200, data: record } })
  await app.tap('重新加载')
  expect(app.field('身份证号')).toMatchObject({ value: '310104850312001', readOnly: true })
  expect(app.field('学历').value).toBe('中专')
  expect(app.field('电子邮箱').value).toBe('merchant@tevrin.example')
})

test('a merchant whose ID card is incomplete is told where to complete it', async () => {
  const app = await openForm('13800000010')
  await fillIn(app)
  await app.tap('提交申请')
  // The tip comes after the checks of mail, marital status and gender, so those must pass first.
  // It is looked for in the whole document, not just the page.
  expect(document.body.textContent).toContain('请到Zoral商家网站端个人信息界面完善身份证信息')
  expect(await app.sent(insert.path)).toEqual([])
})

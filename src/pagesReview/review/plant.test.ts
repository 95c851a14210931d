/*
 * Drives the evidence screen shared by plants and warehouses through a simulated app and checks
 * what it shows, refuses and sends. Each test opens a review, edits its depot cards by their
 * visible labels, submits, and then reads either the toast or the body of the recorded request.
 * Several tests hold back or fail an answer of the backend to see that late or missing depot data
 * is not taken for the chosen depot's own.
 */
import { expect, test } from 'vitest'
import { loadScreens, type OpenedApp } from '../../../tests/openApp'
import { chooseDepot, depotCard, openEvidence } from '../../../tests/reviews'
import { readVideos } from '../../../tests/uploaders'

const path = '/pagesReview/review/procLocalDateUpload'
await loadScreens(path)

readVideos()

const openReview = (id: number, operation: number, kind: 'plant' | 'warehouse' = 'plant') =>
  openEvidence(kind, id, operation)
/**
 * Searches within one card, because every depot card repeats the same chip groups. The text must
 * match in full once trimmed, and a chip that isn't found makes the test throw here.
 */
async function tapIn(app: OpenedApp, within: Element, group: string, text: string) {
  const chips = [...within.querySelectorAll<HTMLElement>(`[aria-label="${group}"] button`)]
  chips.find((chip) => chip.textContent.trim() === text)!.click()
  await app.settle()
}
async function send(app: OpenedApp) {
  await app.tap('提交')
  await app.tap('确定')
}

test('a first upload of a warehouse goes with its record, its depot links and the agent as edited', async () => {
  const app = await openReview(41401, 1, 'warehouse')
  expect((await app.sent('procLocalDetail'))[0]!.body).toEqual({
    'applyProc.id': '41401',
    'adminIndex.id': '42401',
    operation: '1',
    type: '89',
  })
  expect(app.text()).toContain('仓库资料上传')
  expect(app.text()).not.toContain('仓库简称')
  // No confirmation is expected yet: without a video the submission stops at the first tap.
  await app.tap('提交')
  expect(app.toast()).toBe('请上传视频!')

  await app.tap('添加附件')
  await app.choose(['yard.mp4'])
  await app.type('情况说明', '库区整洁')
  await app.type('业务代理人', '周砚')
  await send(app)
  expect((await app.sent('saveProcLocal'))[0]!.body).toMatchObject({
    'depotCorpList[0].id': 414011,
    'applyProc.id': 41401,
    'applyProc.corp': '上海沣南仓储有限公司',
    'applyProc.annexType': 2,
    'applyProcLine.remark': '库区整洁',
    selectMethod: 1,
    'adminIndex.id': 42401,
    'applySale.agentUserName': '周砚',
  })
  expect(app.toast()).toBe('资料已提交')
})

test('a re-review sends each depot as its card shows it', async () => {
  const app = await openReview(41203, 3)
  expect(depotCard(app, 0).textContent).toMatch(/土地证上传.*房产证上传/)
  expect(depotCard(app, 1).querySelectorAll('[aria-label=加工类型] [aria-checked=true]')).toHaveLength(2)
  await tapIn(app, depotCard(app, 1), '加工类型', '涂镀')
  // A lone full stop holds no digit, so the area counts as missing. The message numbers cards from
  // 1, while the request keys number them from 0.
  await app.enter('土地面积', '。')
  await app.tap('提交')
  expect(app.toast()).toBe('第1条请填写土地面积')
  // Full-width digits have to arrive as plain ones, '1200.5', and the dangling point of '7.' below
  // has to be gone from the request.
  await app.type('土地面积', '１２００.５')
  await app.enter('仓储免息期', '7.')
  await send(app)

  const { body } = (await app.sent('saveProcLocalAgain'))[0]!
  expect(body).toMatchObject({
    'depotCorpList[0].id': 412031,
    'depotCorpList[0].acreage': '1200.5',
    'depotCorpList[0].freeTime': '7',
    'depotCorpList[1].corp': '苏州祁衡剪切配送有限公司',
    'depotCorpList[1].procType': '涂镀',
    'depotCorpList[1].flagForP': 0,
    'custMapNew.legalPerson': '顾明远',
    type: '18',
    oldID: 41203,
  })
  // The path is given as an array because the key itself contains dots and brackets; as a plain
  // string it would be read as a path into nested objects.
  expect(body).toHaveProperty(['depotCorpList[0].depotAddress'], app.field('详细地址').value)
})

test('a review is filed once until its answer is there, and holds up no other', async () => {
  const app = await openReview(41203, 3)
  const late = app.hold('saveProcLocalAgain')
  await send(app)
  // The first save is still unanswered here. Opening 41203 again must not get round that, while
  // 41204 goes through, so the lock belongs to the review and not to the screen.
  for (const [id, told] of [
    [41203, '上一次资料提交正在处理中，请勿重复操作'],
    [41204, '资料已提交'],
  ] as const) {
    app.outwait()
    await app.open(path, { index: 2, applyProcId: id, adminIndexId: id + 1000, operation: 3 })
    await app.type('情况说明', '已重新拍摄')
    await send(app)
    expect(app.toast()).toBe(told)
  }
  await late()
})

test('documents belong to the chosen depot: typing drops the choice, and another depot needs its own', async () => {
  const app = await openReview(41203, 3)
  // Only types a search text and picks nothing, which is enough to lose the depot chosen before.
  await chooseDepot(app, 0, '岱北')
  await app.tap('提交')
  expect(app.toast()).toBe('第1条请填写正确的仓库信息简称')

  await chooseDepot(app, 0, '岱北', '岱北货场')
  await app.tap('提交')
  expect(app.toast()).toBe('第1条请上传土地证附件')

  // This depot brings its own documents, so the same submission now passes without an upload.
  await chooseDepot(app, 0, '祁衡', '祁衡加工库')
  await send(app)
  expect(app.toast()).toBe('资料已提交')
})

test('the documents of a depot chosen before don’t pass for those of the one that is chosen', async () => {
  const app = await openReview(41203, 3)
  const late = app.hold('findGuIDByDepot')
  await chooseDepot(app, 0, '祁衡', '祁衡加工库')
  await chooseDepot(app, 0, '岱北', '岱北货场')
  // The look-up for the first depot is let go only after the second was chosen. If its answer were
  // still applied, the land certificate would seem present and the submission would pass.
  await late()
  await app.tap('提交')
  expect(app.toast()).toBe('第1条请上传土地证附件')
})

test('an added depot takes no nature before it is chosen, and a failed look-up of its link leaves it unchosen', async () => {
  const app = await openReview(41203, 3)
  await app.tap('新增')
  await tapIn(app, depotCard(app, 2), '土地性质', '自有')
  expect(app.toast()).toBe('请先选择仓库信息简称！')
  expect(depotCard(app, 2).querySelector('[aria-label=土地性质] [aria-checked=true]')).toBeNull()

  // The failure is used up by the next choice: choosing the same depot again below succeeds
  // without the backend being reset, and the check moves on to the warehouse type.
  await app.steer({ backend: 'zoral', path: '/depot/findGuIDByDepot.html', status: 500 })
  await chooseDepot(app, 2, '岱北', '岱北货场')
  await app.tap('提交')
  expect(app.toast()).toBe('第3条请填写正确的仓库信息简称')

  await chooseDepot(app, 2, '岱北', '岱北货场')
  await app.tap('提交')
  expect(app.toast()).toBe('第3条请选择仓库类型（室内室外库）')
  // With the unfinished third card gone, the two stored depots are complete enough to be sent.
  await app.tap('删除第3条')
  await send(app)
  expect(app.toast()).toBe('资料已提交')
})

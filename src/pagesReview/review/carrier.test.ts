/*
 * Drives the evidence screen of a carrier, and at the end that of a supplier, the way a user
 * would: each test opens one review, fills or empties its slots and fields, and then reads the
 * toast, the drawn text or the request that went out. Refusals are expected in the order in which
 * the column looks for its lacks, so a test has to satisfy one before it can see the next.
 */
import { expect, test } from 'vitest'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'
import { openEvidence, refusal } from '../../../tests/reviews'
import { addFile, countIn, readVideos, removeAll, tapDelete } from '../../../tests/uploaders'

await loadScreens('/pagesReview/review/CarrierDateUpload', '/pagesReview/review/supplierDateUpload')

readVideos()

const openCarrier = (id: number, operation: number) => openEvidence('carrier', id, operation)
/**
 * Needs a form with no lack left, since 提交 must lead to the confirmation and the toast must say
 * 资料已提交. Gives back the first request sent to the path, so it suits one hand-in per opened app.
 */
async function file(app: OpenedApp, path: string) {
  holdTimers()
  await app.tap('提交')
  await app.tap('确定')
  expect(app.toast()).toBe('资料已提交')
  return (await app.sent(path))[0]!
}

test('a sea carrier’s first upload needs a video and a statement, but no parking lot', async () => {
  const app = await openCarrier(41306, 1)
  expect(app.text()).not.toContain('运输类型')
  expect(await refusal(app, '提交')).toBe('请上传视频!')
  await addFile(app, '现场视频', { size: 20 })
  // The same file a second time must not take a second place: the toast names the duplicate and
  // the count stays at 1.
  await addFile(app, '现场视频', { size: 20 })
  expect(app.toast()).toContain('请勿重复添加相同附件')
  expect(countIn(app, '现场视频')).toBe(1)
  expect(await refusal(app, '提交')).toBe('情况说明不能为空')

  await app.type('情况说明', '船期正常')
  // 分两次上传 asks for other videos, so the one in 现场视频 satisfies the check again only after going
  // back to 一次性上传.
  await app.tap('分两次上传')
  expect(await refusal(app, '提交')).toBe('请上传办公环境及工作人员视频!')
  await app.tap('一次性上传')
  await app.tap('是否本人评审', 1)
  const { method, body } = await file(app, 'saveTransLocal')
  expect(method).toBe('POST')
  expect(body).toMatchObject({
    applyTrans: { id: 41306, transTypeName: '海运' },
    'applyTrans.oneself': 0,
    'applyTrans.annexType': 2,
    'applyTransLine.remark': '船期正常',
    allBillID: 41306,
    subSortType: 12,
    selectMethod: 1,
  })
  // The key stands in an array because a plain string with a dot would be read as a path, isSelect
  // inside applyTrans.
  expect(body).not.toHaveProperty(['applyTrans.isSelect'])

  // Opened to be looked at, a filed 0 must stay unticked; takeDetail replaces a 0 by 1 only while
  // the draft isn't locked.
  await app.open('/pagesReview/review/CarrierDateUpload', { applyTransId: 41306, adminIndexId: 42306, operation: 2 })
  expect(app.top().querySelector('[aria-label=是否本人评审]')!.getAttribute('aria-checked')).toBe('false')
})

test('a re-review counts what its slots hold now, and sends the transport data', async () => {
  const app = await openCarrier(41303, 3)
  // A lone point is no number, so the field still counts as empty; 18. is taken as 18, which the
  // query below confirms.
  await app.enter('自有车辆数量', '.')
  expect(await refusal(app, '提交')).toBe('请输入自有车辆数量')
  await app.enter('自有车辆数量', '18.')

  await app.tap('租赁')
  await app.tap('是否有租赁合同', 1)
  await removeAll(app, '租赁合同上传')
  await removeAll(app, '运输合同')
  expect(await refusal(app, '提交')).toBe('请上传运输合同')
  await addFile(app, '运输合同', { file: 'contract.png' })
  expect(await refusal(app, '提交')).toBe('请上传租赁合同')

  // The booking contract shares its files with the controller's letter.
  await app.tap('海运')
  expect(app.text()).not.toContain('停车场性质')
  expect(countIn(app, '订舱合同')).toBe(1)
  const { method, query } = await file(app, 'saveTransLocalAgain')
  expect(method).toBe('GET')
  expect(query).toMatchObject({
    'applyTrans.transTypeName': '海运',
    'applyTrans.carNum': '18',
    'applyTrans.isSelect': '1',
    'applyTrans.selectOperator': '',
    oldID: '41303',
  })
  // A re-review sends single dotted fields and not the whole record under applyTrans, as a first
  // upload does.
  expect(query).not.toHaveProperty('applyTrans')
})

test('a print link carries each value whole, and is copied without being shown', async () => {
  const app = await openSystem('zoral')
  // Left unencoded, the & in the name would cut the query apart; the null has to arrive as an
  // empty text and not as the word null.
  const data = { applyTrans: { id: 41303, transTypeName: '海运' }, customer: { cust: 'A&B =航运', taxNo: null } }
  await app.steer({ backend: 'zoral', path: 'wechat/review/transLocalDetail', body: { message: 'OK', data } })
  await app.open('/pagesReview/review/CarrierDateUpload', { applyTransId: 41303, adminIndexId: 42303, operation: 3 })
  await app.tap('订舱合同模板打印(空运)')
  expect(document.querySelector('.popup')!.textContent).toBe('请您复制订舱合同模板(空运)链接前往PC端打印复制链接')

  await app.tap('复制链接')
  expect(app.toast()).toBe('复制成功')
  expect(document.querySelector('.popup')).toBeNull()
  const link = new URL(await navigator.clipboard.readText())
  // Exactly one slash may stand before customer, which fails if base address and path both bring
  // one.
  expect(link.pathname).toMatch(/[^/]\/customer\/toPrintYSHT$/)
  expect(Object.fromEntries(link.searchParams)).toMatchObject({
    type: '3',
    'customer.cust': 'A&B =航运',
    'customer.taxNo': '',
  })
})

test('a review that is only looked at offers no change', async () => {
  const app = await openCarrier(41302, 2)
  await app.tap('视频拍摄上传')
  expect(app.text()).toContain('车辆考察照片')
  expect(countIn(app, '车辆考察照片')).toBe(5)
  expect(app.top().querySelector('[aria-label="添加附件"], [aria-label^="删除附件"]')).toBeNull()
  expect(app.field('情况说明').readOnly).toBe(true)
})

test('a supplier’s letterhead photos of older tables count, and can be deleted', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesReview/review/supplierDateUpload', { supplierId: 41103, adminIndexId: 42103, operation: 3 })
  expect(countIn(app, '公司抬头')).toBe(2)
  await tapDelete(app, '公司抬头')
  await app.tap('确定')
  // Two stored photos less one leave 1, which is too few; with 0 left the slot is refused as
  // empty, in other words.
  expect(await refusal(app, '提交')).toBe('请上传不少于2张公司抬头照片!')
  await removeAll(app, '公司抬头')
  expect(await refusal(app, '提交')).toBe('请上传公司抬头照片!')
})

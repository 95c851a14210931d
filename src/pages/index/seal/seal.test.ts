/*
 * Checks applications for a seal, from the rules that find what a form lacks to the filing and the
 * records on the opened pages. The table tests change one complete form or state at a time. The
 * page tests fill the form, upload files, tap 提交 and then look at the toast and at what was sent.
 * Filing follows the order check and the uploads, so several tests hold or steer one of those to
 * see that nothing is saved too early.
 */
import { expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { orderProblem, sealProblem, sealState, type SealForm } from './rules'

/**
 * Complete as it stands, with a remark of exactly ten characters, the least that is accepted.
 */
const form: SealForm = {
  isOnLine: 0,
  printType: 9,
  remark: '十个字的用章情况说明',
  isGuanLianOrderID: 1,
  orderID: '90318',
  copies: '两份',
}
// Rows that lack two things settle which is reported first: the seal before the remark, the remark
// before the files, the files before the copies, the copies before the order number.
test.each<[string | undefined, Partial<SealForm>, number?]>([
  [undefined, {}],
  [undefined, { isGuanLianOrderID: 0, orderID: '' }],
  [undefined, { isOnLine: 1, copies: '' }],
  ['请选择用印类型!', { isOnLine: undefined, printType: undefined }],
  ['请选择线下章类型!', { printType: undefined, remark: '' }],
  ['请选择电子章类型!', { isOnLine: 1, printType: undefined }],
  ['请填写用章情况说明，内容不少于10个字符。', { remark: '九个字的用章情况说' }, 0],
  ['上传文件不能为空!', { copies: '' }, 0],
  ['请输入打印份数!', { copies: '', orderID: '' }],
  ['请填写订单号!', { orderID: '' }],
])('"%s" is what %o lacks', (problem, changes, documents = 1) => {
  expect(sealProblem({ ...form, ...changes }, documents)).toBe(problem)
})

// A missing num counts as no objection, and a refusal with 1 but without msg falls back to 系统繁忙.
test('an order check refuses with 1 and 2 only', () => {
  const problems = [{ num: '1', msg: '不存在' }, { num: 1 }, { num: '2' }, { num: 0 }, {}].map(orderProblem)
  expect(problems).toEqual(['不存在', '系统繁忙', '提交失败，请联系管理员!', undefined, undefined])
})

test.each([
  ['0', '00:10:00', '审核中 00:10:00'],
  [0, undefined, '审核中'],
  ['1', '00:10:00', '同意申请'],
  [2, '00:10:00', '未通过'],
])('permit %s with %s left reads %s', (permit, left, text) => {
  // The stub replaces the clock; when it gives undefined, the text ends after 审核中 without a
  // trailing space.
  expect(sealState({ permit, createdate: '2026-12-24 09:00:00' }, () => left).text).toBe(text)
})

async function addReference(app: OpenedApp) {
  // The second of the two upload buttons.
  await app.tap('添加附件', 1)
  await app.tap('从相册选择')
  await app.choose(['reference.jpg'])
}
async function openForm(from?: '/pages/index/index') {
  const app = await openSystem('zoral')
  if (from) await app.open(from)
  await app.open('/pages/index/userApply')
  return {
    ...app,
    // The way of sealing is tapped before the seal, because changing it empties the chosen seal.
    async fill({ remark = form.remark, orderID = form.orderID } = {}) {
      await app.tap('线下章')
      await app.tap('线下章类型')
      await app.tap('公章')
      await app.type('用章情况说明（不得少于10字）', remark)
      await app.type('订单号', orderID)
      await app.type('打印份数', '2')
    },
    saves: async () => (await app.sent('saveApplyPrint')).map(({ body }) => body),
  }
}

test('an application is filed once and reviewed; the next one has an id and files of its own', async () => {
  const app = await openForm()
  await app.fill()
  await app.upload(['a.jpg'])
  await addReference(app)
  // Timers are held before the taps, so the toast can be read before the page moves on to the
  // records.
  holdTimers()
  await Promise.all([app.tap('提交'), app.tap('提交')])
  expect(app.toast()).toBe('提交成功')
  await app.pass(1500)
  expect(app.text()).toMatch(/^用印申请记录.*a\.jpg/)
  // Two hours less the few seconds since filing.
  expect(app.text()).toMatch(/^用印申请记录审核中 01:59:5\d线下章-公章\(贸易\)关联单号90318申/)
  const [saved, ...more] = await app.saves()
  expect(more).toEqual([])
  expect(saved).toEqual({
    'applyprint.id': expect.any(Number),
    'applyprint.isOnLine': 0,
    'applyprint.printtype': 9,
    'applyprint.remark': form.remark,
    'applyprint.orderID': '90318',
    'applyprint.copies': '2',
    radio: 'on',
  })

  await app.decide()
  // The decision shows up after the list is pulled down again.
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(app.text()).toMatch(/^用印申请记录同意申请线下章-公章/)

  await app.tap('返回')
  expect(app.top().querySelectorAll('.tile img')).toHaveLength(0)
  // The complaint is about files, which come after seal and remark in the checks, so those fields
  // are still filled while the files are gone.
  await app.tap('提交')
  expect(app.toast()).toBe('上传文件不能为空!')
  await app.upload(['b.jpg'])
  await app.tap('提交')
  const ids = (await app.saves()).map((body) => body['applyprint.id'])
  expect(new Set(ids).size).toBe(2)
  const uploads = await app.sent('uploadMultipartFileList')
  // Two uploads carry the first id and one the second, so files are tied to the application they
  // were added for.
  expect(uploads.map(({ body }) => Number(body.applyID))).toEqual([ids[0], ...ids])
})

test.each([
  ['X77', '订单号X77不存在!'],
  ['ERR', '提交失败，请联系管理员!'],
  ['HTTP500', '服务器内部错误!'],
])('an order number %s keeps the application from being filed: %s', async (orderID, problem) => {
  const app = await openForm()
  await app.fill({ orderID })
  await app.upload(['a.jpg'])
  await app.tap('提交')
  expect(app.toast()).toBe(problem)
  expect(await app.saves()).toEqual([])
})

test('an application waits for each of its files', async () => {
  const app = await openForm()
  await app.fill()
  await app.upload(['a.jpg'])
  // Held after the first file has arrived, so that just the second is outstanding.
  const arrive = app.hold('uploadMultipartFileList')
  await addReference(app)
  await app.tap('提交')
  expect([app.toast(), await app.saves()]).toEqual(['附件上传中，请稍候！', []])
  await arrive()
  await app.tap('提交')
  expect(app.toast()).toBe('提交成功')
})

test('a refused application stays as it was filled in', async () => {
  const app = await openForm()
  await app.fill({ remark: '这一次的用印申请会失败' })
  await app.upload(['a.jpg'])
  // Without a link to orders the number is not checked, though the one typed earlier is still sent
  // along.
  await app.tap('否')
  await app.tap('提交')
  expect(app.toast()).toBe('提交失败')
  expect(await app.sent('checkOrderNum')).toEqual([])
  expect((await app.saves())[0]).toMatchObject({ 'applyprint.orderID': '90318' })
  expect(app.text()).toContain('用印申请')
  expect(app.top().querySelectorAll('.tile img')).toHaveLength(1)
})

test('without an id nothing is uploaded or filed; the tap on 提交 asks for one again', async () => {
  const app = await openSystem('zoral')
  const path = 'wechat/index/searchApplyprintListView'
  // Two failures cover the opening of the page and the first tap. The second tap gets an id, so
  // both upload buttons appear and the form itself is checked.
  await app.steer({ backend: 'zoral', path, body: { message: 'FAIL' }, times: 2 })
  await app.open('/pages/index/userApply')
  const uploaders = () => app.top().querySelectorAll('.add').length
  await app.tap('提交')
  expect([uploaders(), app.toast()]).toEqual([0, '系统繁忙'])
  await app.tap('提交')
  expect([uploaders(), app.toast()]).toEqual([2, '请选择用印类型!'])
})

test('choosing how the seal is put empties the chosen seal', async () => {
  const app = await openForm()
  await app.fill()
  await app.tap('电子章')
  await app.tap('提交')
  expect(app.toast()).toBe('请选择电子章类型!')
})

test('records show each kind of application, and a document as it came back with its seal', async () => {
  const app = await openSystem('zoral')
  // Where a sealed copy exists, it is opened in place of the document that was handed in.
  const sealed = { imagename: '合同', imagepath: 'http://x/a.jpg', receivefilepath: 'http://x/sealed.jpg' }
  await app.steer({ backend: 'zoral', path: 'index/loadFileListForLine', body: [sealed] })
  await app.open('/pages/index/useOfSeal')
  expect(app.text()).toMatch(/电子章-发货章\(贸易\)关联单号90318,90290/)
  expect(app.text()).toMatch(/电子章-质保章\(加工\)关联单号JG261226002/)
  await app.tap('合同')
  expect(app.top().querySelector('img')!.src).toBe('http://x/sealed.jpg')
})

test.each([1, 2])('an application whose user goes back %i pages during its check is called off', async (levels) => {
  // The index page is opened beneath the form, so that there are pages enough to go back two
  // levels.
  const app = await openForm('/pages/index/index')
  await app.fill()
  await app.upload(['a.jpg'])
  const checked = app.hold('checkOrderNum')
  await app.tap('提交')
  await app.tap('电子章') // takes no touch
  void back(levels)
  await app.settle()
  // The check is answered after the form was left; its result must not lead to a save.
  await checked()
  expect([await app.sent('saveApplyPrint'), app.toast()]).toEqual([[], '用印申请：已离开页面，操作没有完成'])
})

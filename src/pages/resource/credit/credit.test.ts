/*
 * Tries the credit report rules as plain functions, then the same rules through the running app.
 * Each page test opens its own system and plays out one story, so the order of the steps inside it
 * matters: what was handed in or uploaded earlier decides what a later tap may do. Answers are
 * steered or held for each back-end path, and the requests sent are the proof that a refused tap
 * stayed on the phone.
 */
import { expect, test } from 'vitest'
import type { CreditReport } from '@/api/reviews/credit'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import { reportProblem, reviewState } from './rules'

// Codes come as numbers or strings. Empty, null and 0 all become 0 in `Number(permit ?? 0)` and so
// block a new report. Code 2 is not 0, so it blocks nothing, yet its text falls through to 审批中.
test.each([
  [1, true, '审批通过'],
  ['-1', true, '审批未通过'],
  [0, false, '审批中'],
  ['0', false, '审批中'],
  ['', false, '审批中'],
  [null, false, '审批中'],
  [2, true, '审批中'],
])('after a report with permit %s another one may be handed in: %s', (permit, free, text) => {
  const report = { permit } as CreditReport
  const pending = '您有征信在评审中，请勿重复提交！'
  // The pending check comes before the one for files, so a pending report gives the same message
  // with and without an attachment.
  expect(reportProblem([report], [])).toBe(free ? '请上传征信附件！' : pending)
  expect(reportProblem([report], [{ id: 1, filePath: 'a.pdf' }])).toBe(free ? undefined : pending)
  expect(reviewState(report).text).toBe(text)
})

test('a credit report is handed in once, and going back leads past the form', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/customerS')
  await app.open('/pages/resource/creditInfo')
  expect(app.text()).toContain('征信提交记录（2）')
  await app.tap('提交')
  expect(app.toast()).toBe('请上传征信附件！')

  await app.upload(['report.jpg'])
  await app.steer({ backend: 'zoral', path: 'wechat/established/saveCredit', body: { msg: 'fail' } })
  await app.tap('提交')
  expect(app.toast()).toBe('提交失败!')
  await app.tap('返回')
  // Staying keeps the form with its file: the next 提交 succeeds without another upload.
  await app.tap('继续填写')

  await app.forget()
  holdTimers()
  // Both taps start before either is awaited, and only one `saveCredit` may result from them.
  await Promise.all([app.tap('提交'), app.tap('提交')])
  expect(app.toast()).toBe('提交成功!')
  await app.pass(2500)
  expect(app.text()).toMatch(/征信提交记录.*审批中.*审批通过.*审批未通过/)
  expect(await app.sent('saveCredit')).toHaveLength(1)
  await app.tap('返回')
  expect(app.text()).toContain('客户管理')

  // The report just handed in is pending now, so a fresh visit is refused, too.
  await app.open('/pages/resource/creditInfo')
  await app.tap('提交')
  expect(app.toast()).toBe('您有征信在评审中，请勿重复提交！')
})

test('a report waits for each of its files', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/resource/creditInfo')
  await app.upload(['first.jpg', 1])
  // From here the answer to the upload is held back until `arrive` is called, so the tap on 提交
  // meets an unfinished file.
  const arrive = app.hold('uploadMultipartFileList')
  await app.upload(['second.jpg', 2])
  await app.tap('提交')
  expect([app.toast(), await app.sent('saveCredit')]).toEqual(['附件上传中，请稍候！', []])
  await arrive()
  const deleted = app.hold('delByID')
  await app.tap('删除附件1')
  await app.tap('确定')
  await app.tap('提交')
  expect([app.toast(), await app.sent('saveCredit')]).toEqual(['附件删除中，请稍候！', []])
  await deleted()
  await app.tap('提交')
  expect(app.toast()).toBe('提交成功!')
})

test('without an id for the next report there is nothing to fill in, and it can be asked for again', async () => {
  const app = await openSystem('zoral', '13800000004')
  // Only the first answer is steered to fail; the reload further down gets a normal one.
  await app.steer({ backend: 'zoral', path: 'wechat/established/queryEstablished', body: { code: 500 } })
  await app.open('/pages/resource/creditInfo')
  expect(app.text()).not.toContain('提交')
  await app.tap('重新加载')
  expect(app.text()).toContain('征信提交记录（3）')
})

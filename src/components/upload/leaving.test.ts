/*
 * Follows files whose page is left, or whose part of the page goes, while they are sent or after
 * they have failed. Most tests hold an upload's answer, leave, release it, and then look at the
 * question, the toast, the notice or the reopened page. Photos of an unsent form are given up with
 * it, whereas files of a record go on and turn up when it is opened again. Each test starts above
 * a plain page, so a stack of two means that the tested page has closed.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'
import { addFile, countIn, readVideos } from '../../../tests/uploaders'

const [review, outDocuments, transfer, sealForm] = [
  '/pagesReview/review/vipDateUpload',
  '/pagesOrder/shortTrans/outWareApply',
  '/pagesOrder/changeOwner/storageDetail',
  '/pages/index/userApply',
] as const
await loadScreens(review, outDocuments, transfer, sealForm)
readVideos()

const uploading = 'upload/uploadMultipartFileList'
const openReview = (app: OpenedApp) => app.open(review, { applySaleId: 41001, adminIndexId: 42001, operation: 1 })
const openDocuments = (app: OpenedApp) => app.open(outDocuments, { id: 90108, pickBillMainId: 9010861, status: 0 })
const openTransfer = (app: OpenedApp) =>
  app.open(transfer, { storeInfo: { 'inMain.id': 9010254, 'inMain.depotID': 801 }, orderID: 90102 })
const goBack = (app: OpenedApp) => app.tap('返回')
/** Home would change over to another back-end when it shows. */
async function openAbove() {
  const app = await openSystem('zoral')
  await app.open('/pages/index/tevNotice')
  return app
}
const isAsked = (app: OpenedApp) => app.text().includes('放弃填写？')

test.each([
  ['a review', openReview, '现场视频'],
  ['an order’s papers', openDocuments, '仓库出库单上传'],
  ['a transfer', openTransfer, ''],
])('whoever has stored a file with %s leaves unasked, but not while one has failed', async (_, open, name) => {
  const app = await openAbove()
  await open(app)
  await addFile(app, name)
  expect(app.toast()).toBe('上传附件成功')
  await goBack(app)
  expect([isAsked(app), stack.length]).toEqual([false, 2])

  await open(app)
  // A steered reply serves one request, so it is the next upload that fails, after the first was
  // stored.
  await app.steer({ backend: 'upload', path: uploading, status: 500 })
  await addFile(app, name, { size: 20 })
  // A failed file leaves an entry in the page's `unfinished`, and that is what brings the question
  // up.
  await goBack(app)
  expect(app.text()).toContain('填写的内容和没有上传成功的附件不会保留。')
  await app.tap('离开')
  expect(stack.length).toBe(2)
})

test('photos of a form that was given up stop without a word, and hold up none of the next', async () => {
  const app = await openAbove()
  await app.open(sealForm)
  // Two files are sent at a time, so these holds stop a.jpg and b.jpg, and c.jpg has to wait for a
  // free line.
  const held = [1, 2].map(() => app.hold(uploading))
  await app.upload(['a.jpg', 1], ['b.jpg', 2], ['c.jpg', 3])
  await goBack(app)
  await app.tap('离开')
  await app.open(sealForm)
  // Leaving aborted the two held uploads and so freed their lines. Without that, this photo would
  // wait behind them.
  await app.upload(['next.jpg', 4])
  expect(app.toast()).toBe('上传附件成功')
  // The late answers of the abandoned photos must change nothing: c.jpg is not sent, and the toast
  // stays that of next.jpg.
  for (const release of held) await release()
  const names = (await app.sent(uploading)).map(({ body }) => body.file)
  expect([names, app.toast()]).toEqual([['a.jpg', 'b.jpg', 'next.jpg'], '上传附件成功'])
})

test('videos go on being sent once their review is left, and join what it shows when it is opened again', async () => {
  const app = await openAbove()
  await openReview(app)
  await addFile(app, '现场视频', { size: 1 })
  const arrive = app.hold(uploading)
  await addFile(app, '现场视频', { size: 2 })
  // Swallows one setting of `src`, so the third video never loads and its length isn't known. It
  // stays in its preparation, not yet sent, until the measuring gives up.
  vi.spyOn(HTMLMediaElement.prototype, 'src', 'set').mockImplementationOnce(() => {})
  await addFile(app, '现场视频', { size: 3 })
  await goBack(app)
  // The two are the held video and the one still being measured; the first is stored already.
  expect(app.text()).toContain('还有2个附件没有上传完')
  await app.tap('离开')

  await openReview(app)
  await arrive()
  // Two are shown, the first and the one that has just arrived, while the third keeps the loading
  // text up.
  expect([countIn(app, '现场视频'), app.text().includes('加载中')]).toEqual([2, true])
  // The phone hasn't measured the third one, and gives that up.
  await vi.waitFor(() => expect(countIn(app, '现场视频')).toBe(3), 5000)
  // A file that arrives after its page was closed is not announced, so no toast is left.
  expect([app.text().includes('加载中'), app.toast()]).toEqual([false, ''])
})

test('news of a file that was lost after its review was left names slot and company, and stands until it is touched', async () => {
  const app = await openAbove()
  await openReview(app)
  await app.steer({ backend: 'upload', path: uploading, status: 500 })
  // Holds are taken in order: this one keeps the upload that gets the 500, the next one the upload
  // that succeeds.
  const fail = app.hold(uploading)
  const arrive = app.hold(uploading)
  await addFile(app, '现场视频')
  await addFile(app, '现场视频', { size: 2 })
  await goBack(app)
  await app.tap('离开')
  await fail()
  await arrive()
  // The notice is appended to the document's body, outside the app, so it is looked up there.
  const news = document.querySelector<HTMLElement>('.lost-files')!
  // Two files were on their way, but only the lost one makes news. It goes to the notice and not
  // to a toast, as nobody waits for it on the page now open.
  expect([news.textContent, app.toast()]).toEqual([
    expect.stringMatching(/^资料上传（.+公司）：“现场视频”有附件可能没有上传成功，请打开核对并补传$/),
    '',
  ])
  news.click()
  expect(news.isConnected).toBe(false)
})

test('only files of the chosen way hold a review up, and the refusal shows which by the name on the screen', async () => {
  const app = await openAbove()
  await openReview(app)
  await app.steer({ backend: 'upload', path: uploading, status: 500 })
  await addFile(app, '现场视频')
  await app.tap('现场资料')
  await app.tap('提交')
  expect(app.toast()).toBe('“现场视频”有附件没有上传成功，请重试或删除')
  expect(app.text()).toContain('未上传')
  // With the photos chosen instead, the failed video no longer counts, and the submit gets as far
  // as the rule on photos.
  await app.tap('现场照片上传')
  await app.tap('提交')
  expect(app.toast()).toBe('办公楼外观照片不少于2张!')
})

test('a photo on its way to a part that isn’t there any more holds no review up', async () => {
  const app = await openAbove()
  await app.open('/pagesReview/review/CarrierDateUpload', { applyTransId: 41303, adminIndexId: 42303, operation: 3 })
  const arrive = app.hold(uploading)
  await addFile(app, '实控人担保函')
  await app.tap('提交')
  expect(app.toast()).toBe('附件上传中，请稍候！')
  // This takes the slot off the form while its upload is still held, so the next submit must not
  // wait for it.
  await app.tap('无')
  await app.tap('提交')
  // Other rules of the form may still refuse it, so only the absence of the upload message is
  // checked.
  expect(app.toast()).not.toBe('附件上传中，请稍候！')
  await arrive()
})

/*
 * Tests what the uploaders share through `useUploads`, from choosing a file to storing, retrying,
 * taking back and deleting it. Most tests steer or hold a back-end's answer, act while it is out,
 * and then compare the slot's `setImg`, the toast and `running()`, which counts what still holds
 * the page up. Two rules recur: a file enters `setImg` only once it is stored and read, and an
 * upload's result goes to the slot it was chosen for. Where several uploaders must behave alike, a
 * test runs once for each.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { attachmentSlot } from '@/common/attachments'
import { fillSlots } from '@/composables/slots'
import { stack } from '@/shell/pages'
import { FileRequest } from '../../../tests/fileRequest'
import { openUploader, slotWith, type Uploader } from '../../../tests/openUploader'
import Carupload1 from '../plates/Carupload1.vue'
import { stampPhoto } from './stamp'
import Update from './Update.vue'
import Upload from './Upload.vue'

// With `spy`, the module keeps its real code, and a test can replace `stampPhoto` for a single
// call.
vi.mock('./stamp', { spy: true })

test('a slot takes new files at its end, gives itself back, and shows what is no picture by its kind', async () => {
  const { app, slot, shown, pictures, pick, remove } = await openUploader(
    Upload,
    {},
    slotWith('sample/contract.pdf', 'http://x/b.png', 'c.JPG'),
  )
  expect(pictures()).toEqual([
    expect.stringContaining('PDF'),
    'http://x/b.png',
    expect.stringMatching(/^http.*c\.JPG$/),
  ])
  await pick(['d.jpg'])
  expect(app.toast()).toBe('上传附件成功')
  expect(slot.setImg.map(({ filePath }) => filePath)).toEqual([
    expect.stringMatching(/^http.*\/sandbox\/files\/sample\/contract.pdf$/),
    'http://x/b.png',
    expect.stringMatching(/^http.*c\.JPG$/),
    expect.stringMatching(/^http.*\/sandbox\/files\/.*\.jpg$/),
  ])
  // Form fields travel as text, hence the numbers in quotes.
  const fields = { applyID: 'sample', nodeID: '3', tabletdID: '91', sceneType: '0', file: 'd.jpg' }
  expect((await app.sent('uploadMultipartFileList'))[0]!.body).toMatchObject(fields)

  await remove(4)
  expect(app.toast()).toBe('删除附件成功')
  expect(slot.setImg.map(({ id }) => id)).toEqual([1, 2, 3])
  // The whole slot is given back, once for the added file and once for the deleted one.
  expect(shown.emitted('returnImg')).toEqual([[slot], [slot]])

  // The delete call succeeds with code 1. Code 0 is a clear refusal, so the file stays, unlike one
  // whose deletion got no answer.
  await app.steer({ backend: 'zoral', path: 'upload/delByID', body: { code: 0 } })
  await remove(1)
  expect(app.toast()).toBe('操作失败!')
  expect(slot.setImg).toHaveLength(3)
})

test.each([true, false])(
  'a file whose deletion got no answer stays only if it is still stored (deleted: %s)',
  async (booked) => {
    // This record has nothing else stored. The reload that follows an unanswered deletion would
    // otherwise add to the count.
    const { app, slot, pick, remove } = await openUploader(Upload, { applyID: 'new' })
    await pick(['a.jpg'])
    // `booked` says whether the back-end carried the deletion out although it answered 504. The
    // file leaves the list in both cases, and the reload brings it back if it is still stored.
    await app.steer({ backend: 'zoral', path: 'upload/delByID', status: 504, booked })
    await remove(1)
    expect([app.toast(), slot.setImg.length]).toEqual(['没有收到结果，操作可能已经完成，请先核对', booked ? 0 : 1])
  },
)

test.each<[string, Uploader]>([
  ['Upload', Upload],
  ['Update', Update],
  ['Carupload1', Carupload1],
])('in %s a reply without a stored file leaves the slot as it was, and the file waits', async (_, uploader) => {
  const { app, slot, shown, pick, remove, running } = await openUploader(uploader)
  // Each reply lacks something that `storeFile` needs. The 502 has a sound body but the wrong
  // status; the last four have the right code, but no file, no address or no id.
  for (const reply of [
    { body: { code: 500, msg: '文件过大' } },
    { status: 502, body: { code: 201, data: [{ id: 1, filePath: 'x' }] } },
    { body: '<html>' },
    ...[[], null, [{ id: 1, filePath: null }], [{ filePath: 'x' }]].map((data) => ({ body: { code: 201, data } })),
  ]) {
    await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', ...reply })
    await pick(['a.jpg'])
    // The reply is compared with itself so that a failing run shows which one it was.
    expect([reply, app.toast(), slot.setImg]).toEqual([reply, '操作失败!', []])
    expect(shown.text()).toMatch(/未上传\s*重试/)
    expect(shown.text()).not.toContain('上传中')
    // Giving the failed file up clears its tile and its hold on the page, so each round starts
    // from nothing.
    await remove(1)
    expect([running(), shown.text().includes('重试')]).toEqual([0, false])
  }
  expect([shown.emitted('returnImg'), shown.emitted('content')]).toEqual([undefined, undefined])
})

test('a file whose upload has failed holds the form up until another try has stored it', async () => {
  const { app, slot, shown, pick } = await openUploader(Upload)
  const notices = () => [...stack.at(-1)!.unfinished.values()]
  await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', status: 500 })
  // The steered failure meets the first file only; b.jpg is stored.
  await pick(['a.jpg', 5], ['b.jpg', 6])
  // The toast still tells of the failure: `someFailed` keeps the success of b.jpg from covering
  // it.
  expect([app.toast(), slot.setImg.length]).toEqual(['操作失败!', 1])
  expect(notices()).toEqual(['“合同”有附件没有上传成功，请重试或删除'])

  const arrive = app.hold('uploadMultipartFileList')
  await app.tap('重试')
  // The retry puts the file back under way, which replaces the notice of failure at once.
  expect(notices()).toEqual(['附件上传中，请稍候！'])
  expect(shown.text()).toContain('上传中 40%')
  await arrive()
  expect([app.toast(), slot.setImg.length, notices()]).toEqual(['上传附件成功', 2, []])
  // The second request was b.jpg. The retry must equal the first, as a failed file keeps its
  // content and the place it was chosen for.
  const [first, , again] = await app.sent('uploadMultipartFileList')
  expect(again!.body).toEqual(first!.body)
})

test('two files are sent at a time, in order, and the cross takes one back that waits or is on its way', async () => {
  const { app, slot, shown, pick, running } = await openUploader(Upload)
  const sent = async () => (await app.sent('uploadMultipartFileList')).map(({ body }) => body.file)
  const [first, second] = [1, 2].map(() => app.hold('uploadMultipartFileList'))
  await pick(['a.jpg', 1], ['b.jpg', 2], ['c.jpg', 3], ['d.jpg', 4])
  // All four hold the page up, though just two are on the line.
  expect([await sent(), running()]).toEqual([['a.jpg', 'b.jpg'], 4])

  await app.tap('删除附件3')
  expect(shown.findAll('.busy')).toHaveLength(3)
  // Aborting a.jpg frees a line. d.jpg takes it and, not being held, is stored at once, while
  // b.jpg is still out.
  await app.tap('删除附件1')
  expect([await sent(), app.toast()]).toEqual([['a.jpg', 'b.jpg', 'd.jpg'], '上传附件成功'])
  await first!()
  await second!()
  // Only b.jpg and d.jpg are stored: the late answer to a.jpg counts for nothing.
  expect([slot.setImg.length, running(), shown.text()]).toEqual([2, 0, expect.not.stringContaining('重试')])
})

/** From here on files are out at once, and only their answers are to come. */
const sendAtOnce = () =>
  vi.stubGlobal(
    'XMLHttpRequest',
    class extends FileRequest {
      /**
       * Ten of ten gives a part of 1, at which `deliver` marks the file as `out`. From then on the
       * cross can't abort it, since the back-end may have it already.
       */
      override send(body: BodyInit) {
        const sent = super.send(body)
        this.upload.onprogress?.({ loaded: 10, total: 10 })
        return sent
      }
    },
  )

test.each([
  ['is deleted', undefined, 0, ''],
  ['stays when that is refused', { body: { code: 0 } }, 1, '操作失败!'],
  ['stays when that is forbidden', { status: 403, body: { msg: '无权删除' } }, 1, '无权删除'],
])('a file that is taken back when all of it is out %s', async (_, reply, left, toast) => {
  const { app, slot, shown, pick, running, deleted } = await openUploader(Upload)
  sendAtOnce()
  if (reply) await app.steer({ backend: 'zoral', path: 'upload/delByID', ...reply })
  const arrive = app.hold('uploadMultipartFileList')
  await pick(['a.jpg'])
  expect(shown.text()).toContain('上传中 100%')
  await app.tap('删除附件1')
  // The tile stays, without a cross, and still holds the page up: only the answer will tell which
  // id to delete.
  expect([shown.find('.busy').text(), shown.find('.delete').exists(), running()]).toEqual(['删除', false, 1])
  await arrive()
  // Every row asks for the deletion once. If it fails, the file joins the slot like any other; if
  // it succeeds, nothing is said.
  expect([(await deleted()).length, slot.setImg.length, running(), app.toast()]).toEqual([1, left, 0, toast])
  expect(shown.findAll('.delete')).toHaveLength(left)
})

test.each<[string, number, (uploader: Awaited<ReturnType<typeof openUploader>>) => Promise<unknown>]>([
  ['is sent again', 2, ({ app }) => app.tap('重试')],
  ['is given up', 1, ({ remove }) => remove(2)],
])('a file that was stored without an answer shows once it %s, beside what the slot held', async (_, count, end) => {
  const uploader = await openUploader(Upload, {}, slotWith('http://x/elsewhere.png'))
  const { app, slot, pick, remove, running } = uploader
  // The file is stored but its answer is lost, so the uploader marks it as one that may be stored.
  await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', status: 504, booked: true })
  await pick(['a.jpg'])
  // Ending with such a file makes the uploader read the slot again. This makes that reading fail,
  // so that its own retry is tested too.
  await app.steer({ backend: 'zoral', path: 'upload/reload', status: 500 })
  await end(uploader)
  expect(app.text()).toContain('已上传的附件没有加载成功')
  await app.tap('重新加载')
  // Sending again stores a second copy, so two join the old file; giving up leaves the one copy.
  // The old file stays although the reload doesn't list it.
  expect([slot.setImg.length, running(), app.text().includes('重新加载')]).toEqual([1 + count, 0, false])
  await remove(1 + count)
  expect(slot.setImg).toHaveLength(count)
})

test('a photo that can’t be stamped keeps its tile, until another try has stamped it or it is given up', async () => {
  const { app, slot, running, remove } = await openUploader(Update, { isWatermark: true })
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => logged.mockRestore())
  const fail = () => vi.mocked(stampPhoto).mockRejectedValueOnce(new Error('out of memory'))
  for (const _ of [1, 2]) {
    fail()
    await app.tap('添加附件')
    await app.tap('拍摄')
    await app.choose(['a.jpg'])
  }
  // Two tiles have failed, yet one entry holds the page up, for the failure notice is kept once
  // per uploader.
  expect([app.toast(), running(), app.text()]).toEqual(['操作失败!', 1, expect.stringMatching(/重试.*重试/)])
  vi.mocked(stampPhoto).mockImplementationOnce(async (photo) => photo)
  await app.tap('重试')
  // Files under way stand before stored ones here, so the first tile is the photo that still
  // waits, not the one just stored.
  await remove(1)
  expect([slot.setImg.length, running(), app.text().includes('重试')]).toEqual([1, 0, false])
})

test('a file that waits for a line can be taken back, and holds the form up no longer', async () => {
  const { app, slot, shown, pick, running } = await openUploader(Upload)
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  onTestFinished(() => isOnline.mockRestore())
  vi.stubGlobal(
    'XMLHttpRequest',
    class extends FileRequest {
      override async send(body: BodyInit) {
        if (navigator.onLine) return super.send(body)
        // Offline, the request ends with no answer and nothing is recorded as sent.
        this.onloadend?.()
      }
    },
  )
  await pick(['a.jpg', 1], ['b.jpg', 2])
  // Without a line the files wait; they don't fail, so there is no message.
  expect([running(), shown.findAll('.busy').length, app.toast()]).toEqual([2, 2, ''])
  await app.tap('删除附件1')
  // The abort ends the hold at once, even though the upload itself still waits for the line.
  expect(running()).toBe(1)
  isOnline.mockReturnValue(true)
  // The mocked getter fires no event of its own, so the return of the line has to be announced.
  dispatchEvent(new Event('online'))
  await app.settle()
  expect([slot.setImg.length, running()]).toEqual([1, 0])
  expect((await app.sent('uploadMultipartFileList')).map(({ body }) => body.file)).toEqual(['b.jpg'])
})

test('a photo is on its way from the moment it is chosen until it has been read', async () => {
  const { app, slot, shown, running } = await openUploader(Update, { isInvoice: true })
  let endCompressing = () => {}
  // Compressing hangs until the test rejects it, which keeps the photo from being sent.
  vi.stubGlobal('createImageBitmap', () => new Promise((_, reject) => (endCompressing = reject)))
  const endReading = app.hold('vat_invoice')
  await app.tap('添加附件')
  await app.tap('从相册选择')
  const chooser = document.querySelector('body > input[type=file]')!
  Object.defineProperty(chooser, 'files', { value: [new File(['x'], '11111111.jpg', { type: 'image/jpeg' })] })
  chooser.dispatchEvent(new Event('change'))
  await app.settle()
  // Nothing has gone out yet, but the photo already has its tile and holds the page up.
  expect([running(), shown.text().includes('上传中'), await app.sent()]).toEqual([1, true, []])

  endCompressing()
  // The invoice is read from the stored picture, so this request shows that the upload is over.
  // The slot stays empty until the reading has ended.
  await vi.waitFor(async () => expect(await app.sent('vat_invoice')).toHaveLength(1))
  expect([running(), slot.setImg.length]).toEqual([1, 0])
  await endReading()
  expect([running(), slot.setImg.length]).toEqual([0, 1])
})

test.each<[string, object | undefined, boolean]>([
  ['is taken off the page', undefined, false],
  ["is given another record's slot", { applyID: 'other' }, false],
  ['is given the same slot anew', {}, true],
])('a file arrives in the slot that it was chosen for, though its uploader %s', async (_, props, inNewSlot) => {
  const { app, slot, shown, pick, running } = await openUploader(Update)
  const arrive = app.hold('uploadMultipartFileList')
  await pick(['a.jpg'])
  const next = slotWith()
  // With no change of record, the new object stands for the same place and gets the file. With
  // another record, the file still goes to the slot it was chosen for.
  if (props) await shown.setProps({ ...props, imgData: next })
  else shown.unmount()
  expect(running()).toBe(1)
  await arrive()
  expect([slot.setImg.length, next.setImg.length, running()]).toEqual(inNewSlot ? [0, 1, 0] : [1, 0, 0])
})

test.each<[string, Uploader]>([
  ['Upload', Upload],
  ['Update', Update],
])('in %s stored files that come late join a new one, and bring no deleted one back', async (_, uploader) => {
  const { app, slot, pictures, pick, remove } = await openUploader(uploader, {}, attachmentSlot('合同', 1))
  const arrive = app.hold('upload/reload')
  // Not awaited, as its answer is held until the new file is stored.
  void fillSlots([slot], 'sample')
  await pick(['new.jpg'])
  await arrive()
  // Four stored files and the new one. Adding makes a new list, by which `fillSlots` knows that
  // its answer is out of date and must not replace it.
  expect(pictures()).toHaveLength(5)

  const arriveAgain = app.hold('upload/reload')
  void fillSlots([slot], 'sample')
  // The held answer may still name file 1, and must not bring it back.
  await remove(1)
  // The size 3 keeps this file from being refused as the first one again.
  await pick(['newer.jpg', 3])
  await arriveAgain()
  expect(slot.setImg.map(({ id }) => id)).toEqual([2, 3, 4, expect.any(Number), expect.any(Number)])
  expect(pictures()).toHaveLength(5)
})

test('a slot whose files did not come is no empty slot, and asks for them again', async () => {
  const { app, slot, shown, pictures } = await openUploader(Upload, { noUp: true }, attachmentSlot('合同', 1))
  expect(shown.text()).toBe('合同暂无附件')
  await app.steer({ backend: 'zoral', path: 'upload/reload', status: 500 })
  const fail = app.hold('upload/reload')
  void fillSlots([slot], 'sample')
  await app.settle()
  expect(shown.text()).toBe('合同加载中')
  await fail()
  // After a failure the slot must not claim to be empty, so the text offers another load instead.
  expect(shown.text()).toMatch(/^合同\s*已上传的附件没有加载成功\s*重新加载$/)
  await app.tap('重新加载')
  expect([shown.text(), pictures().length]).toEqual(['合同', 4])
})

test('a cargo slot takes one pick, reports the newest photo first, and deletes at the dispatch', async () => {
  const { app, shown, pick, remove, canAdd, reports } = await openUploader(Carupload1)
  const arrive = app.hold('uploadMultipartFileList')
  await pick(['a.jpg'])
  expect(app.toast()).toBe('上传中 40%')
  await arrive()
  expect([app.toast(), canAdd()]).toEqual(['', false])
  // The add tile has gone after one pick, but the exposed `getShot` still opens the camera, which
  // is how a second photo gets in.
  void (shown.vm as unknown as InstanceType<typeof Carupload1>).getShot()
  await app.choose(['b.png'])
  const [newest, first] = reports()[1]!.imgList
  expect(reports()[1]).toMatchObject({ name: '合同', id: 'testDIV913', type: 0 })
  expect([newest!.url, first!.url]).toEqual([expect.stringMatching(/^http.*png$/), expect.stringMatching(/jpg$/)])

  // At the dispatch, code 1 is a failure, whereas the usual delete call means success by it.
  await app.steer({ backend: 'dispatch', path: 'weChat/billFlowFile/deleteBillFlowFile', body: { code: 1 } })
  await remove(1)
  expect([app.toast(), reports().length]).toEqual(['操作失败!', 2])
  await remove(1)
  expect(reports()[2]).toMatchObject({ type: 1, imgList: [first] })
  expect((await app.sent('deleteBillFlowFile'))[1]!.body).toEqual({ 'billFlowFile.id': newest!.id })
})

test('a file of the same size is refused until the first is deleted, but not within one pick or from the camera', async () => {
  const { app, slot, pick, remove } = await openUploader(Upload)
  // What is known is settled before any file of a pick is sent, so two of equal size in one pick
  // both pass.
  await pick(['a.jpg', 5], ['b.jpg', 5])
  expect(slot.setImg).toHaveLength(2)
  // Only d.jpg is added; c.jpg has the size of the two stored files.
  await pick(['c.jpg', 5], ['d.jpg', 6])
  expect(slot.setImg).toHaveLength(3)
  await pick(['c.jpg', 5])
  expect(app.toast()).toBe('提示：您已选择了此附件，请勿重复添加相同附件！')
  const arrive = app.hold('uploadMultipartFileList')
  await pick(['f.jpg', 7])
  // f.jpg isn't stored yet, but files under way count as known too.
  await pick(['f.jpg', 7])
  expect(app.toast()).toBe('提示：您已选择了此附件，请勿重复添加相同附件！')
  await arrive()
  expect(slot.setImg).toHaveLength(4)
  await remove(4)
  await app.tap('添加附件')
  await app.tap('拍摄')
  // Photos from the camera skip the comparison, so size 5 is accepted here.
  await app.choose(['e.jpg', 5])
  expect(slot.setImg).toHaveLength(4)
  // The sizes are now 5, 5, 6 and 5. Going from the back keeps the positions valid, and leaves
  // only the 6.
  for (const nth of [4, 2, 1]) await remove(nth)
  await pick(['c.jpg', 5])
  expect(slot.setImg).toHaveLength(2)
})

test('a slot takes a whole pick while it holds fewer than nine files', async () => {
  const files = Array.from({ length: 8 }, (_, at) => `${at}.jpg`)
  const { slot, pick, canAdd } = await openUploader(Upload, {}, slotWith(...files))
  await pick(...files.map((name): [string] => [name]), ['9.jpg'])
  // Eight files leave the slot open, and the pick of nine goes in whole, which makes 17. The limit
  // decides only whether more can be added afterwards.
  expect([slot.setImg.length, canAdd()]).toEqual([17, false])
})

test.each<[string, Uploader]>([
  ['Upload', Upload],
  ['Update', Update],
  ['Carupload1', Carupload1],
])('in %s a photo named in capitals shows and opens as a picture', async (_, uploader) => {
  const photo = 'http://x/IMG_0001.JPG'
  const { app, pictures } = await openUploader(uploader, {}, slotWith(photo, 'SCAN.PDF'))
  // The PDF shows an icon as a data address, while the picture shows itself.
  expect(pictures()).toEqual([photo, expect.stringMatching(/^data:.*PDF/)])
  await app.tap('附件1')
  expect(document.querySelector<HTMLImageElement>('.van-image-preview img')?.src).toBe(photo)
})

test('without adding and deleting, files still open', async () => {
  // The odd ending still has to open as a picture.
  const { app, shown, canAdd } = await openUploader(Upload, { noUp: true, noDel: true }, slotWith('http://x/a.jpge'))
  expect([canAdd(), shown.find('.delete').exists()]).toEqual([false, false])
  await app.tap('附件1')
  expect(app.top().querySelector('img')!.src).toBe('http://x/a.jpge')
})

/*
 * Drives the review uploader through `openUploader`: each test picks files, lets them be stored
 * and read, and then compares the reports, the toast and the deletions that were asked for. A
 * picture whose reading fails must leave no trace but a toast and one deletion. The invoice test
 * also mounts a second uploader by hand, because the numbers live in a map of `readings.ts` that
 * outlasts a single instance.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { storage } from '@/shell/storage'
import { openUploader, slotWith } from '../../../tests/openUploader'
import Update from './Update.vue'

test('a review uploader puts new files first, and reports what its slot holds', async () => {
  const { slot, pictures, pick, remove, reports } = await openUploader(
    Update,
    {},
    slotWith('http://x/1.png', 'http://x/2.png'),
  )
  expect(pictures()).toEqual(['http://x/1.png', 'http://x/2.png'])
  await pick(['3.pdf'])
  // New files stand first, so the tiles are the PDF, 1 and 2, and the third is stored file 2. What
  // remains is the PDF and 1.
  await remove(3)
  // The id and address come with the upload's answer, so only their form is checked. A PDF has a
  // type icon, while the pictures have an empty `imgUrl`.
  const added = { id: expect.any(Number), url: expect.stringMatching(/^http.*\.pdf$/), imgUrl: expect.any(String) }
  const [one, two] = [1, 2].map((id) => ({ id, url: `http://x/${id}.png`, imgUrl: '' }))
  const slotNames = { name: '合同', id: 'testDIV913', realName: '' }
  expect(reports()).toEqual([
    { ...slotNames, type: 0, imgList: [added, one, two] },
    { ...slotNames, type: 1, imgList: [added, one] },
  ])
  // The uploader writes to the slot object it was given, so the caller sees the same order there.
  expect(slot.setImg.map(({ id }) => id)).toEqual([reports()[0]!.imgList[0]!.id, 1])
})

test.each<[object, string]>([
  [{ operation: '2' }, '禁止操作!'],
  [{ operation: 2, isMobileNull: 2 }, '请先输入正确的手机号！'],
  [{ operation: 2, bu: '1' }, ''],
  [{ operation: 3 }, ''],
])('under %o the tap on the add tile says "%s"', async (props, refusal) => {
  const { app, shown } = await openUploader(Update, props, slotWith('a.jpg'))
  await app.tap('添加附件')
  expect(app.toast()).toBe(refusal)
  // An empty refusal means that the tap goes through: then the sheet must be open and the delete
  // mark present, and otherwise neither.
  expect(app.text().includes('从相册选择')).toBe(!refusal)
  expect(shown.find('.delete').exists()).toBe(!refusal)
})

// The first two rows steer nothing, as the file's name alone brings the error. Code 7 is not in
// the table of problems, "busy" is no JSON, and a 500 brings no card, so these three end in the
// general message.
test.each<[string, object | undefined, string]>([
  ['101001.jpg', undefined, '图片中无法找到证件!'],
  ['101002.jpg', undefined, '图片数据无效!'],
  ['card.jpg', { body: { code: 200, data: '{"errcode":"7"}' } }, '操作失败!'],
  ['card.jpg', { body: { code: 200, data: 'busy' } }, '操作失败!'],
  ['card.jpg', { status: 500 }, '操作失败!'],
])('a picture %s that shows no ID card (%o) is deleted again', async (name, reply, problem) => {
  const { app, reports, pick, deleted } = await openUploader(Update, { isIdCard: true })
  if (reply) await app.steer({ backend: 'zoral', path: 'wechat/login/ocrIdcard', ...reply })
  await pick([name])
  expect(app.toast()).toBe(problem)
  // The picture is erased before `changed` could be called, so the parent never hears of it.
  expect(reports()).toEqual([])
  expect(await deleted()).toEqual([{ id: expect.any(String), applyID: 'sample' }])
})

test('the name on an ID card is reported; outside production a sample stands for it', async () => {
  const { app, reports, pick } = await openUploader(Update, { isIdCard: true })
  await pick(['card.jpg'])
  expect(reports()[0]!.realName).toMatchObject({ name: '陈立群', id: '310101199001011234', type: 'Front' })
  await app.forget()
  storage.set('ENV', false)
  // In production this name gives an error. The size 8 keeps it from being refused as the first
  // card chosen again.
  await pick(['101001.jpg', 8])
  expect(reports()[1]!.realName).toMatchObject({ name: '陈立群', type: 'Front' })
  // One request means that no recognition was asked for: the sample stood in.
  expect((await app.sent()).map(({ backend }) => backend)).toEqual(['uploadTest'])
})

test('each invoice keeps its own number, and a picture without one is deleted again', async () => {
  const { app, reports, pick, deleted } = await openUploader(Update, { isInvoice: true })
  await pick(['11111111.jpg', 1])
  await pick(['22222222.jpg', 2])
  expect(reports().at(-1)).toMatchObject({
    invoiceNum: '22222222',
    imgList: [{ invoiceNum: '22222222' }, { invoiceNum: '11111111' }],
  })
  await pick(['cat.jpg', 3])
  expect(app.toast()).toBe('图片中无法找到证件!')
  // The third pick adds no report, and it is the one picture deleted.
  expect([reports().length, (await deleted()).length]).toEqual([2, 1])

  // Built anew, the uploader still knows it by the stored file.
  const setImg = reports()[1]!.imgList.map(({ id, url }) => ({ id, filePath: url }))
  // These files carry just an id and an address, so the number can come only from what was
  // remembered by id.
  const again = mount(Update, {
    attachTo: app.top(),
    props: { imgData: { ...slotWith(), setImg }, applyID: 'sample', isInvoice: true },
  })
  onTestFinished(() => again.unmount())
  // The newest stands first, so this deletes 22222222 and leaves 11111111.
  await again.get('[aria-label=删除附件1]').trigger('click')
  await app.settle()
  await app.tap('确定')
  expect(again.emitted('content')).toMatchObject([[{ imgList: [{ invoiceNum: '11111111' }] }]])
})

/*
 * Drives the upload page for a transport order's two documents through the opened app, from
 * choosing files to what the image service receives. `openForm` stacks home, the order and the
 * form, so a test can check which pages are left afterwards. `choose` and `submit` act as a user
 * would, and `submit` waits for the toast because the pictures are read asynchronously first.
 * `readWith` replaces one file read, to make it fail or wait.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'

const home = '/logisticPages/index/tarBarIndex'
const eightMegabytes = 8 * 1024 * 1024

async function openForm() {
  const app = await openSystem('logistic')
  await app.open(home)
  await app.open('/logisticPages/logOrder/orderIndex/willSubmitOrder', { id: 7323 })
  await app.open('/logisticPages/logOrder/orderIndex/provideOrder', { applyId: 73231 })
  return app
}
/** Fills the first empty slot. */
async function choose(app: OpenedApp, name: string, size?: number) {
  await app.tap('添加附件')
  await app.choose([name, size])
}
async function submit(app: OpenedApp, toast: string) {
  await app.tap('提交')
  await expect.poll(app.toast).toBe(toast)
  await app.settle()
}
function readWith(read: FileReader['readAsDataURL']) {
  // Only the next read is replaced; later ones reach the real method again, and the spy goes when
  // the test ends.
  const reading = vi.spyOn(FileReader.prototype, 'readAsDataURL').mockImplementationOnce(read)
  onTestFinished(() => reading.mockRestore())
}

test('both documents are needed, each of 8 MB at most; what is sent is what shows, and the home comes next', async () => {
  const app = await openForm()
  await choose(app, 'large.png', eightMegabytes + 1)
  expect(app.toast()).toBe('请上传8M大小以内的图片')
  await choose(app, 'large.png', eightMegabytes)
  await choose(app, 'signed.Jpg', 2)
  // Empties the first slot while signed.Jpg stays in the second, so the next file chosen lands in
  // the first.
  await app.tap('删除附件1')
  await submit(app, '请上传发票')
  await choose(app, 'IMG_1234.jpg', 1)
  await submit(app, '上传成功')

  const item = (slot: string, fileName: string, content: string) => ({
    nodeID: slot,
    tableName: slot,
    tabletdID: slot,
    sceneType: '0',
    fileGUID: '73231',
    fileName,
    content: expect.stringMatching(`^data:.*;base64,${content}$`),
  })
  // IMG_1234.jpg is cut to 234.jpg, while signed.Jpg gives an empty name because its mixed-case
  // extension is not in the list.
  expect((await app.sent('uploadImage')).map(({ body }) => body)).toEqual([
    {
      applyID: '73231',
      tableName: 'tev_transbillmain',
      imgList: [item('0', '234.jpg', 'eA=='), item('2', '', 'eHg=')],
    },
  ])
  expect(stack.slice(1).map(({ path }) => path)).toEqual([home])
})

test('nothing is sent when a picture fails to be read, and a refusal keeps both', async () => {
  const app = await openForm()
  await choose(app, 'a.png')
  await choose(app, 'b.png')
  readWith(function (this: FileReader) {
    this.dispatchEvent(new Event('error'))
  })
  await submit(app, '有图片无法读取，请删除后重新选择')
  expect(await app.sent('uploadImage')).toEqual([])

  await app.steer({ backend: 'images', path: 'upload/uploadImage', body: { code: 500, msg: '空间不足' } })
  // The third submit succeeds without choosing again, which shows that the refusal left both
  // pictures in place.
  await submit(app, '空间不足')
  await submit(app, '上传成功')
})

test('the button is busy while pictures are read, and whoever leaves meanwhile hears that nothing was sent', async () => {
  const app = await openForm()
  await choose(app, 'a.png')
  await choose(app, 'b.png')
  let goOn = () => {}
  readWith(function (this: FileReader, picture) {
    // The single replacement is used up by now, so this call does the real read and lets the
    // submit continue after the page is left.
    goOn = () => this.readAsDataURL(picture)
  })
  await app.tap('提交')
  expect(app.top().querySelector('.van-button--loading')).not.toBeNull()
  await back()
  goOn()
  await expect.poll(app.toast).toBe('单据上传：已离开页面，操作没有完成')
  expect(await app.sent('uploadImage')).toEqual([])
})

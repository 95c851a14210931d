/*
 * Plays a carrier who reconciles processing and trade bills and files freight invoices, tapping
 * through the real pages while the test decides what the back-ends answer. A steered reply serves
 * one request, after which the usual answers return; that is how one test can fail a step and then
 * repeat it with success. A held answer waits until its release is called, which leaves room to go
 * back in between. The helpers bring a list or form to the point where it can be sent, and the
 * tests then compare toasts, open pages and request bodies.
 */
import { expect, test, vi } from 'vitest'
import { back, stack } from '@/shell/pages'
import { holdTimers, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { voiceDateOf } from './invoices'

const area = '/logisticPages/account/accountIndex'
const bodies = async (app: OpenedApp, path: string) => (await app.sent(path)).map(({ body }) => body as any)
/** Those above the home. */
const openPages = () => stack.slice(2).map(({ path }) => path.split('/').at(-1))
/**
 * Covers the logistic back-end alone; photos go to another one, so a failing upload has to be
 * steered through the app directly.
 */
const steer = (app: OpenedApp, path: string, reply: object) =>
  app.steer({ backend: 'logistic', path: `trans/${path}`, ...reply })

/**
 * The home tab is opened first so that the list lands above the two pages that openPages leaves
 * out. The held clock still runs on by itself, so waiting code finishes, while app.pass can jump
 * over the delay before a form closes.
 */
async function openScreen(list: 'procAccount' | 'shopsAccount' | 'noBillOrder') {
  const app = await openSystem('logistic')
  holdTimers({ shouldAdvanceTime: true })
  await app.open('/logisticPages/index/tarBarIndex')
  await app.open(`${area}/${list}`)
  return app
}
async function addPhotos(app: OpenedApp, ...files: Parameters<OpenedApp['choose']>) {
  await app.tap('添加附件')
  await app.choose(...files)
}
/**
 * Confirms the picker without moving it, so the date is the one it opens with; the freight test
 * relies on that being today.
 */
async function pickToday(app: OpenedApp) {
  await app.tap('点击选择日期')
  await app.tap('确定')
}
/** Photos take a moment to be read. */
async function submit(app: OpenedApp) {
  await app.tap('提交')
  await app.pass(50)
}
/**
 * Merely compares the toast after a submit, so it serves for success messages as well.
 */
async function expectRefusal(app: OpenedApp, text: string) {
  await submit(app)
  expect(app.toast()).toBe(text)
}

/**
 * Ready to send: one bill, and a 普票, which needs no rate. Tests that want a rate switch the type
 * themselves.
 */
async function filledProcessingForm() {
  const app = await openScreen('procAccount')
  for (const text of ['HT267501', '提交对账', '普票']) await app.tap(text)
  await pickToday(app)
  await app.type('发票号', '0451')
  await addPhotos(app, ['a.png'])
  return app
}
/**
 * Trade bills have no invoice form. A tick is all that 提交对账 needs here.
 */
async function tickedTradeList() {
  const app = await openScreen('shopsAccount')
  await app.tap('HT267401')
  return app
}
async function filledFreightForm() {
  const app = await openScreen('noBillOrder')
  for (const text of ['97601', '上传发票']) await app.tap(text)
  await pickToday(app)
  await app.type('发票编号', '0451')
  await addPhotos(app, ['a.png'])
  return app
}

// The refusals come one by one in the order of processingInvoiceProblem, and each entry made moves
// the message on to the next gap.
test('processing bills are reconciled with their invoice and exactly the photos that show', async () => {
  const app = await openScreen('procAccount')
  for (const text of ['HT267501', 'HT267502', '提交对账']) await app.tap(text)
  expect(openPages()).toEqual(['procBillUpload'])
  expect(app.text()).toContain('3,003.00')

  await expectRefusal(app, '请选择发票类型')
  await app.tap('增票')
  await expectRefusal(app, '请选择税率')
  // The text 请选择税率 is also what opens the choice of rates. Switching to 普票 and back must keep the
  // 9%, or the next refusal would ask for the rate again instead of the date.
  for (const text of ['请选择税率', '9%', '普票', '增票']) await app.tap(text)
  await expectRefusal(app, '请选择日期')
  await pickToday(app)
  await expectRefusal(app, '请填写发票号')
  // The space after the comma is dropped before sending: the request has 0451,0452.
  await app.type('发票号', '0451, 0452')
  await expectRefusal(app, '请上传发票照片')
  // The numbers give the photos different contents, so the ones that remain can be told apart in
  // the upload.
  await addPhotos(app, ['IMG_0001.png', 1], ['IMG_0002.png', 2], ['IMG_0003.png', 3])
  await addPhotos(app, ['IMG_0004.png', 4], ['IMG_0005.png', 5])
  // Five were chosen but four is the limit: the fifth is left out and the button for adding goes.
  expect(app.text()).toContain('4/4')
  expect(app.text()).not.toContain('添加')
  // The higher number is deleted first, because deleting 2 first would turn photo 4 into number 3.
  // Photos 1 and 3 remain.
  for (const text of ['删除附件4', '删除附件2']) await app.tap(text)
  // This date is sent just as the field shows it, unlike that of a freight invoice, which goes
  // through voiceDateOf.
  const procRateDate = app.field('日期选择').value
  await submit(app)

  expect(app.toast()).toBe('对账成功!')
  expect(await bodies(app, 'uPVoiceFileJG')).toEqual([{ id: '7501,7502' }])
  const [upload] = await bodies(app, 'uploadImage')
  // The photos and the reconciliation must carry the same key, so the one found in the upload is
  // expected again in JGNew.
  const fileGUID = upload.applyID
  const place = { fileGUID, nodeID: '1', sceneType: '2', tableName: 'tev_pickbillmain', tabletdID: '16' }
  // File names arrive cut to their last seven characters: IMG_0001.png becomes 001.png.
  expect(upload).toEqual({
    applyID: expect.stringMatching(/^[\da-f-]{36}$/),
    tableName: 'tev_transbillmain',
    imgList: [
      { ...place, fileName: '001.png', content: expect.stringMatching(/^data:.*;base64,eA==$/) },
      { ...place, fileName: '003.png', content: expect.stringMatching(/^data:.*;base64,eHh4$/) },
    ],
  })
  expect(await bodies(app, 'JGNew')).toEqual([
    { fileGUID, id: '7501,7502', invoiceNo: '0451,0452', procRate: '34010', procRateDate, procRateName: '增票' },
  ])
  await app.pass(1000)
  expect(openPages()).toEqual(['procAccount'])
  expect(app.text()).not.toContain('HT267501')
})

test('a 普票 is sent without the rate that was chosen before', async () => {
  const app = await filledProcessingForm()
  // 13% would be sent as 34009. The later switch to 普票 must win, with 34001.
  for (const text of ['增票', '请选择税率', '13%', '普票']) await app.tap(text)
  await submit(app)
  expect(await bodies(app, 'JGNew')).toMatchObject([{ procRate: '34001', procRateName: '普票' }])
})

// The verdict comes in msg of a reply with code 200, as text, number or null. Whichever it is, the
// form closes and the list is loaded, whereas a reply with code 400 keeps the form open.
test.each([
  ['0', '对账成功!'],
  [-1, '提交申请失败,提交明细内含加工明细,加工商未配置对账权限,请联系Tevrin客服!'],
  ['2', '您之前的付款申请正在处理中，请待前笔付款完成后，再次申请!'],
  [null, '提交申请失败,请联系Tevrin客服!'],
])('the verdict %j says %s and leads to a fresh list', async (msg, text) => {
  const app = await filledProcessingForm()
  await steer(app, 'insertClearApplyMngJGNew', { body: { code: '200', msg } })
  await expectRefusal(app, text)
  await app.pass(1000)
  expect(openPages()).toEqual(['procAccount'])
})

// The key is asked for when 提交对账 is tapped on the list. Without one, be it refused or missing from
// a successful reply, the form must not open and the tick must stay.
test.each([
  [{ code: 400, msg: '账单已变更' }, '账单已变更'],
  [{ code: 200, data: null }, '系统繁忙'],
])('without a key for the photos (%j) the list stays as it is', async (body, text) => {
  const app = await openScreen('procAccount')
  await steer(app, 'uPVoiceFileJG', { body })
  for (const tapped of ['HT267501', '提交对账']) await app.tap(tapped)
  expect(app.toast()).toBe(text)
  expect(app.text()).toContain('已选金额：￥1,001.00')
})

test.each([
  ['insertClearApplyMngJGNew', filledProcessingForm, '对账成功!'],
  ['insertVoice', filledFreightForm, '上传成功'],
])('whatever fails on the way to %s, the form keeps all for another try', async (path, fill, success) => {
  const app = await fill()
  // A file of size 0 cannot be read. The submit has to stop before anything is uploaded, even
  // though a.png is fine.
  await addPhotos(app, ['empty.png', 0])
  await expectRefusal(app, '有图片无法读取，请删除后重新选择')
  expect(await app.sent('uploadImage')).toEqual([])
  await app.tap('删除附件2')

  // Code 200 without data is no upload, so the invoice request must not follow.
  await app.steer({ backend: 'images', path: 'upload/uploadImage', body: { code: 200, msg: '上传成功' } })
  await expectRefusal(app, '图片上传失败，请重试')
  expect(await app.sent(path)).toEqual([])
  await steer(app, path, { body: { code: 400, msg: '发票号重复' } })
  await expectRefusal(app, '发票号重复')
  // A 504 leaves open whether the invoice was filed, so the page asks instead of reporting a
  // failure. Staying keeps the entries.
  await steer(app, path, { status: 504 })
  await submit(app)
  expect(app.text()).toContain('可能已经提交')
  await app.tap('留在此页')

  await expectRefusal(app, success)
  // Every try that got past reading the photos uploads them anew: the one without data, the
  // refused one, the one with the 504 and the successful one.
  expect(await app.sent('uploadImage')).toHaveLength(4)
})

test('a freight invoice covers the ticked bills, and is found under 已开票 with its photo and lines', async () => {
  const app = await openScreen('noBillOrder')
  expect(app.text()).toContain('订单号：HT267605')
  await app.tap('上传发票')
  expect(app.toast()).toBe('请选择开票账单')
  // Ticked in reverse, yet the table and the ids sent follow the list: 7601 before 7602. The total
  // is 1,055.93 + 2,445.30 = 3,501.23.
  for (const text of ['97602', '97601', '上传发票']) await app.tap(text)
  const lines = /97601\s*HT267601\s*1,055\.93\s*97602\s*HT267602\s*2,445\.30\s*合计\s*--\s*3,501\.23/
  expect(app.text()).toMatch(lines)

  await expectRefusal(app, '请填写发票编号')
  await app.type('发票编号', '26319999')
  await expectRefusal(app, '请选择开票日期')
  await pickToday(app)
  await expectRefusal(app, '请上传发票照片')
  await addPhotos(app, ['invoice.png'])
  await expectRefusal(app, '上传成功')

  const [{ applyID, imgList }] = await bodies(app, 'uploadImage')
  expect(imgList).toMatchObject([
    { fileGUID: applyID, nodeID: '0', sceneType: '0', tabletdID: '0', tableName: 'tev_pickbillmain' },
  ])
  // Built from the numbers of today, so month and day have no leading zeros.
  const now = new Date()
  const voiceDate = `${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}`
  expect(await bodies(app, 'insertVoice')).toEqual([
    { corpID: 501, id: '7601,7602', fileApplyID: applyID, invoiceNo: '26319999', applyMoney: '3501.23', voiceDate },
  ])
  await app.pass(1000)
  expect(openPages()).toEqual(['noBillOrder'])
  expect(app.text()).not.toContain('97601')

  await app.open(`${area}/hadBillOrder`)
  // The new invoice has to stand under 未付款, ahead of the paid one. Its photo invoice.png shows by
  // the last seven characters, ice.png.
  expect(app.text()).toMatch(
    /未付款\s*对账单号：DZ260004.*?26319999.*?ice\.png\s*￥3,501\.23.*已付款\s*对账单号：DZ260002/,
  )
  await app.tap('DZ260004')
  expect(app.text()).toMatch(lines)
  // A tap on the details closes them, and the wait gives them time to disappear.
  await app.tap('合计')
  await app.pass(600)
  expect(app.text()).not.toContain('合计')
  await app.tap('ice.png')
  expect(app.top().querySelector('img')!.src).toContain('/sandbox/files/')
})

// The second case guards the zero that belongs to 10, while the one in 01 goes.
test.each([
  ['2000-03-05', '2000/3/5'],
  ['2000-10-01', '2000/10/1'],
])('the invoice date %s is sent as %s', (date, sent) => {
  expect(voiceDateOf(date)).toBe(sent)
})

test('the ticks outlast a look at another app, but not a return from the form', async () => {
  const app = await openScreen('noBillOrder')
  await app.tap('多选')
  // Stands for leaving the app and returning to it, which must neither load the list nor drop the
  // ticks.
  document.dispatchEvent(new Event('visibilitychange'))
  await app.settle()
  await app.tap('上传发票')
  await back()
  await app.settle()
  // One request for opening the list and one for the return from the form; the visibility change
  // adds none.
  expect(await app.sent('voiceList')).toHaveLength(2)
  expect(app.text()).toContain('已选金额：￥0.00')
  expect(app.top().querySelector('[aria-checked=true]')).toBeNull()
})

// Going back during the photo upload ends the filing, and the toast names the bill concerned.
// During upVoice the invoice is completed all the same, so the bill leaves the list.
test.each([
  { during: 'uploadImage', isFiled: false, news: '发票上传（HT267601）：已离开页面，操作没有完成' },
  { during: 'upVoice', isFiled: true, news: '上传成功' },
])('whoever goes back during a step hears what has become of the invoice: %o', async ({ during, isFiled, news }) => {
  const app = await filledFreightForm()
  const answer = app.hold(during)
  await submit(app)
  await back()
  await answer()
  expect([openPages(), app.toast()]).toEqual([['noBillOrder'], news])
  expect(app.text().includes('97601')).toBe(!isFiled)
})

// The two lists have different replies: voiceList gives the rows themselves, voiceListTd wraps
// them in transBillMains.
test.each([
  ['noBillOrder', 'voiceList', []],
  ['hadBillOrder', 'voiceListTd', { transBillMains: [] }],
] as const)('%s tells a failure from an empty list', async (list, path, data) => {
  const app = await openSystem('logistic')
  await steer(app, path, { status: 500 })
  await app.open(`${area}/${list}`)
  expect(app.text()).not.toContain('暂无信息')
  await steer(app, path, { body: { code: 200, data } })
  await app.tap('重新加载')
  expect(app.text()).toContain('暂无信息')
  expect(app.text()).not.toContain('多选')
})

test.each([
  ['procAccount', 'HT267501', filledProcessingForm, '提交'],
  ['shopsAccount', 'HT267401', tickedTradeList, '提交对账'],
] as const)(
  '%s, opened anew before a slow reconciliation ends, then loses its bills',
  async (list, bill, fill, button) => {
    const app = await fill()
    // Taken before the stub is set, since the stub would otherwise call itself.
    const network = fetch
    let arrive = () => {}
    const arrived = new Promise<void>((resolve) => (arrive = resolve))
    vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
      // The request is kept back before it is passed on, so the list opened meanwhile still has
      // the bill and it can be ticked again. The part of the path compared here occurs in the
      // processing request as well as the trade one.
      if (address.includes('insertClearApplyMng')) await arrived
      return network(address, init)
    })
    await app.tap(button)
    await app.pass(50)
    await back()
    await app.open(`${area}/${list}`)
    await app.tap(bill)

    // The success now meets a newer page than the one that sent it. That page must drop the bill
    // together with its tick, or the amount would not return to 0.00.
    arrive()
    await app.pass(50)
    expect(app.toast()).toContain('成功')
    expect(app.text()).not.toContain(bill)
    expect(app.text()).toContain('已选金额：￥0.00')
  },
)

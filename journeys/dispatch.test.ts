/*
 * Plays a clerk's work through a browser: a booking is taken in, bundles are shipped by scanned
 * labels, goods are entered by hand, and two long lists are timed. The steps come from
 * `stepsOn(opened)`, and the helpers below add photos, workers and scans to them. Weights and
 * bundle numbers typed early in a test are looked for later in the report, so a change to one has
 * to be made in both places. `beforeAll` must put the camera in place before `scan` can point it.
 */
import { readFileSync } from 'node:fs'
import type { Locator, Request } from 'playwright-core'
import { beforeAll, expect, onTestFinished, test } from 'vitest'
import { addCamera, type Code } from './camera'
import { openBrowser } from './openBrowser'
import { middleOf, stepsOn } from './steps'

const opened = openBrowser()
const { signIn, top, tap, field, card, dialog, agree, isOn, scrollTo, workFor, workForKeys } = stepsOn(opened)
let camera: Awaited<ReturnType<typeof addCamera>>
beforeAll(async () => {
  camera = await addCamera(opened.page)
})

const asClerk = 'account=13800000002'
const tick = (name: string) => top().getByRole('checkbox', { name, exact: true })
const told = (text: string) => opened.page.locator('.van-toast', { hasText: text }).waitFor()

/** The sandbox reads a plate from the photo's name. */
async function photograph(name: string, ...taps: Locator[]) {
  // The wait has to begin before the taps, or a chooser that opens at once would go unnoticed. It
  // is awaited only after the last tap, since nothing would open it before.
  const chooser = opened.page.waitForEvent('filechooser')
  for (const button of taps) await button.tap()
  await (await chooser).setFiles({ name, mimeType: 'image/jpeg', buffer: readFileSync('sandbox/samples/coil.jpg') })
}
async function addReceipt() {
  await photograph('签收单.jpg', top().getByLabel('签收单').getByLabel('添加附件'), opened.page.getByText('拍摄'))
  await told('上传成功')
}
async function chooseWorker(role: string, name: string) {
  await field(role).tap()
  await tap(name)
  // The button counts the chosen workers, so this also fails if somebody else was already ticked.
  await tap('确定（1）')
  await field(role).getByText(name).waitFor()
}
async function fill(line: Locator, texts: { [label: string]: string }) {
  for (const [label, text] of Object.entries(texts)) await line.getByLabel(label, { exact: true }).fill(text)
}
async function scan(codes: Code[], news: string) {
  await camera.pointAt(...codes)
  await tap('扫码')
  await told(news)
}

test('a clerk takes a booking in, ships two scanned bundles, and finds both in the report', async () => {
  const { page, address } = opened
  const asked: string[] = []
  const note = (request: Request) => asked.push(request.url())
  // Listening starts before the reload, so that what the page loads at its start is recorded too.
  // `readerFiles` filters this growing list anew on each call.
  page.on('request', note)
  onTestFinished(() => void page.off('request', note))
  const readerFiles = () => asked.filter((url) => /\.wasm$|CodeScanner.*\.js$/.test(url))

  await page.reload()
  await signIn('13800000002')
  await top().getByText('hi,周志远').waitFor()
  await tap('Tevrin加工')

  const booking = top().locator('.card', { hasText: /WIN\d{6}102/ })
  // Six digits of the number are left open above, so the full one is read off the card. The report
  // is searched for it later.
  const inputNo = /WIN\d{9}/.exec((await booking.textContent())!)![0]
  await booking.getByText('上海岑海钢铁贸易有限公司').tap()
  await chooseWorker('收发工', '陈卫东')
  await addReceipt()
  // Lines of 10.1 and 10.2 make the 20.300 tonnes that the report must show, and the index turns
  // into the bundle numbers XH00 and XH01.
  for (const [at, 重量] of ['10.1', '10.2'].entries()) {
    const line = top().locator('.card-stack > .card').nth(at)
    await line.getByText('填写').tap()
    await fill(line, { 重量, 捆包号: `XH0${at}`, 库位: 'A3-01', 车牌号: '沪A88888' })
  }
  await tap('全选')
  await tap('提交')
  await agree('收货明细准确无误')
  await top().getByText('目前有24份预约入库').waitFor()

  await tap('在线发货')
  await tap('TD261226006')
  await chooseWorker('行车工', '李志强')
  await photograph('沪C12345.jpg', card('沪C12345').getByText('拍照识别'))
  await agree('车牌号匹配成功')
  await tick('选择 沪C12345').tap()

  // The code reader may be fetched only when a scan needs it: none of its files before the first
  // scan, and just two after the second.
  expect(readerFiles()).toEqual([])
  const gbkCaption = Buffer.from('c0a6b0fcbac5a3ba', 'hex') // 捆包号：
  // A label in GBK has to go in as bytes, since a string wouldn't keep that encoding. Of the
  // caption, the number and the weight on the next line, only KB261201 may remain.
  const label = Buffer.concat([gbkCaption, Buffer.from('KB261201\r\n9.84T')])
  await scan([{ format: 'QRCode', content: label }], '捆包号KB261201已识别成功！')
  // With two codes in view, the scan has to pick the one that names a bundle. The report below
  // shows that bundle as KB-2612_05, so kb2612-05 must match in spite of its case and its
  // separators.
  const heatNumber: Code = { format: 'Code128', content: '2612-05871', lowered: -120 }
  await scan([heatNumber, { format: 'Code128', content: 'kb2612-05' }], '捆包号kb2612-05已识别成功！')
  expect(readerFiles()).toHaveLength(2)
  await top().getByText('22.200吨/2.0件').waitFor()
  await tap('发货')
  await agree('货物准确无误')
  await told('出库码单已生成！')
  await card('TD261226006').getByText('7.505').waitFor()

  await page.goBack()
  await tap('产值产量')
  await card(inputNo).getByText('20.300吨').waitFor()
  await card('22.200吨').getByText(/^Out/).tap()
  await top().getByText('TD261226006').waitFor()
  await tap('作业人员')
  // A dot matches no line break, so the worker and both bundles must follow each other in one run
  // of text, in this order.
  expect(await top().textContent()).toMatch(/李志强.*KB-2612_05.*KB261201/)
  await page.goBack()
  await tap(inputNo)
  await top().getByText('XH01').waitFor()
  await tap('作业人员')
  expect(await top().textContent()).toMatch(/签收单\.jpg.*陈卫东/)

  expect(asked.filter((url) => url.startsWith('http') && !url.startsWith(address))).toEqual([])
}, 90_000)

test('a new input of two cards outlasts a refusal, a second thought and a failure, and is saved', async () => {
  const { page, open, control } = opened
  await open(`/dispatchPages/index/index?${asClerk}`)
  await tap('新增入库')
  await top().getByLabel('货主', { exact: true }).fill('jslfjs')
  await top().getByText('江苏澜沣金属材料有限公司--周志远').tap()
  await addReceipt()
  // The empty first location provokes the refusal. An index of 0 is false, so the first card is
  // used as it stands and only the second is added; weights of 5.001 and 5.002 give the 10.003
  // tonnes sought in the report.
  for (const [at, 库位] of ['', 'B1'].entries()) {
    if (at) await tap('+ 新增货物信息')
    const line = card(`第${at + 1}条`)
    for (const [label, word] of Object.entries({
      品名: '热轧卷板',
      规格: '3.0*1250*C',
      牌号: 'Q235B',
      钢厂: '岑北钢厂',
    })) {
      await line.getByLabel(label, { exact: true }).tap()
      await line.getByText(word, { exact: true }).tap()
    }
    await fill(line, { 数量: '1', 重量: `5.00${at + 1}`, 捆包号: `XZ0${at}`, 库位, 车牌号: '苏E12345' })
  }

  await scrollTo(9999)
  await tap('提交')
  await told('第1条请输入库位!')
  const location = card('第1条').getByLabel('库位', { exact: true })
  const heightOf = async () => (await location.boundingBox())!.y
  // Polled, because scrolling takes a while. The limits keep the field clear of the top and the
  // foot of the screen.
  await expect.poll(heightOf).toSatisfy((y: number) => y > 48 && y < 650)
  await location.fill('A1')

  await tap('提交')
  await dialog().getByText('取消').tap()
  // Set after the cancelled attempt, so that it meets the confirmed one. It must be spent by then,
  // as the same form is sent again and has to succeed.
  await control('replies', { backend: 'dispatch', path: 'wechat/wareHouseInPut/saveInputInfo', body: { code: 500 } })
  await tap('提交')
  await agree('收货明细准确无误')
  await told('确认入库失败！')
  await tap('提交')
  await agree('收货明细准确无误')
  await isOn('dispatchPages/index/index')

  await tap('产值产量')
  await card('10.003吨').getByText(/^WIN/).tap()
  await top().getByText('XZ01').waitFor()
  expect(await top().textContent()).toMatch(/签收单\.jpg.*XZ00.*XZ01/)
  expect(page.url()).toContain('personReportDetail_win')
}, 60_000)

test('among 50 lines a key shows at once, and a refusal brings its line into view', async () => {
  await opened.open(`/dispatchPages/wareHouseInPut/detail?id=4103&${asClerk}`)
  await addReceipt()
  await tap('全选')
  const line = top().locator('.card-stack > .card').nth(39)
  await line.getByText('修改').tap()
  const plate = line.getByLabel('车牌号')
  expect(await workForKeys(plate, 'A1234567890')).toBeLessThan(100)

  // Folding the line can leave the plate without a box, which is why the poll below reads it with
  // `?.`: undefined fails the comparisons, and the poll goes on until the line is open again.
  await line.getByText('收起').tap()
  await scrollTo(0)
  await tap('提交')
  await told('请输入正确的提货车号')
  await expect.poll(async () => (await plate.boundingBox())?.y).toSatisfy((y: number) => y > 48 && y < 650)
  await top().getByText('已选50条').waitFor()
})

test('among 300 lines a tick and a scan show at once', async () => {
  const { page, open } = opened
  await open(`/dispatchPages/shipments/shipmentsDetail?id=6108&${asClerk}`)
  await tick('选择 CK6108300').waitFor({ state: 'attached' })
  // Handles are fetched beforehand, so that only the clicks are timed. These ten ticks are the
  // base of the counts below: 11, 12 and 13 after the three scans.
  const boxes = (await top().locator('.lines [role=checkbox]').elementHandles()).slice(0, 10)
  expect(await workFor(boxes.map((box) => () => box.dispatchEvent('click')))).toBeLessThan(100)

  // Typed, so that the camera's own work doesn't count.
  await page.evaluate(() => void (navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('refused'))))
  const scans: number[] = []
  for (const [at, code] of ['CK6108290', 'CK6108150', 'CK6108220'].entries()) {
    await tap('扫码')
    await dialog().getByLabel('手动输入').fill(code)
    const sure = (await dialog().getByRole('button', { name: '确定' }).elementHandle())!
    scans.push(await workFor([() => sure.dispatchEvent('click')]))
    await top()
      .getByText(`/${11 + at}.0件`)
      .waitFor()
    // Until the old sheet is gone, the next round could type into it.
    await page.getByLabel('手动输入').waitFor({ state: 'detached' })
  }
  // A scan also closes its sheet and jumps to the line, which takes about 100 ms. Drawing all lines anew takes 500.
  expect(middleOf(scans)).toBeLessThan(250)
})

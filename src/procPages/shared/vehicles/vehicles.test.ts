/*
 * Checks `faultOf` and `savedCar` on plain objects first, then the mounted `SelectCar` in an
 * opened app. `car` makes a row without a fault, which a case spoils by what it gives. For the
 * mounted tests `showList` returns ways to type and read, while `app` holds or steers the replies
 * and tells what was sent. A hold or steer has to come before the step whose request it should
 * meet.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { pageKey, stack } from '@/shell/action'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'
import { faultOf, newCar, savedCar, whenApplying, whenEditing, type Car } from './rules'
import SelectCar from './SelectCar.vue'

const idCard = '310113198203154217'
/**
 * Both photo slots are filled, since `faultOf` tells of a missing photo before anything else.
 * `given` is spread last, so a case can bring back empty slots with `photos`.
 */
function car(given: Partial<Car> = {}): Car {
  const made = { ...newCar('token'), transCarNo: '沪A88888', pickCardNo: idCard }
  for (const slot of made.photos) slot.setImg = [{ id: 1, filePath: 'a.jpg' }]
  return { ...made, ...given }
}
const wrongPlate = '行，请输入正确的提货车号，例如:沪A88888或沪AA88888！'
const wrongCard = '行，请输入正确的18位身份证号！'
const wrongMobile = '行，请输入正确的11位手机号！'
const twice = '所填提货车号重复，请重新填写！'
const noPhoto = '必须上传身份证行驶证！'

// After the rows come the text for `whenApplying` and that for `whenEditing`, undefined where
// nothing is wrong. With a bad card in row 1 and a bad mobile in row 2, the first tells row 1 and
// the second row 2; that both rows have the same plate isn't told, as the mobile is checked
// earlier. `沪a88888` repeats `沪A88888`, because plates are compared in capitals.
test.each<[Partial<Car>[], string | undefined, string | undefined]>([
  [[{ transCarNo: '沪a1234b', pickCardNo: '32058319790621331x' }], undefined, undefined],
  [
    [{ transCarNo: '', pickCardNo: '' }],
    '第1行，提货车号，请重新输入！',
    '第1行，提货车号或者身份证号不能为空，请重新输入！',
  ],
  [[{ transCarNo: '' }], '第1行，提货车号，请重新输入！', `第1${wrongPlate}`],
  [[{ pickCardNo: '' }], '第1行，身份证号不能为空，请重新输入！', undefined],
  [[{ transCarNo: '沪Ad12345' }], `第1${wrongPlate}`, `第1${wrongPlate}`],
  [[{ pickCardNo: '31011319820315421Y' }, { pickMobile: '23800000009' }], `第1${wrongCard}`, `第2${wrongMobile}`],
  [[{}, { transCarNo: '苏E12345' }, { transCarNo: '沪a88888' }], twice, twice],
  [[{ transCarNo: '' }, { photos: newCar().photos }], noPhoto, noPhoto],
])('of the vehicles %j an application says %s and an edit says %s', (rows, applying, editing) => {
  const cars = rows.map(car)
  expect([faultOf(cars, whenApplying)?.text, faultOf(cars, whenEditing)?.text]).toEqual([applying, editing])
})

test('wide digits and letters are taken, and sent as plain ones', () => {
  const wide = car({ transCarNo: '沪Ａ８８８８８', pickCardNo: '３2058319790621331ｘ', pickMobile: '１３800000009' })
  expect(faultOf([wide], whenEditing)).toBeUndefined()
  expect(savedCar(wide)).toMatchObject({
    transCarNo: '沪A88888',
    pickCardNo: '32058319790621331X',
    pickMobile: '13800000009',
  })
})

const tokenPath = 'myTEV/voiceInfo/findVoiceInfoTokenId'
async function showList(app: OpenedApp) {
  const shown = mount(SelectCar, { attachTo: app.top(), global: { provide: { [pageKey]: stack.at(-1) } } })
  onTestFinished(() => shown.unmount())
  await app.settle()
  const plates = () => shown.findAll<HTMLTextAreaElement>('.suggesting textarea')
  return {
    checkData: () => shown.vm.checkData(),
    plates: () => plates().map(({ element }) => element.value),
    photos: () => shown.findAll('.card').map((row) => row.findAll('img').length),
    async typePlate(row: number, text: string) {
      await plates()[row]!.setValue(text)
      await new Promise((resolve) => setTimeout(resolve, 60)) // the field waits for the next key
      await app.settle()
    },
  }
}
const filedUnder = async (app: OpenedApp) =>
  (await app.sent('uploadMultipartFileList')).map(({ body }) => (body as { applyID: string }).applyID)

test('an earlier vehicle fills the row, which goes out under the token that its photos are filed under', async () => {
  const app = await openSystem('proc')
  const list = await showList(app)
  await list.typePlate(0, '苏E')
  expect((await app.sent('queryPickCorpInfo')).at(-1)!.query).toEqual({ searchCode: '苏E', ids: '' })
  await app.tap('苏E12345')
  await app.upload(['card.jpg'])
  expect(list.checkData()).toBe(false)
  await app.upload(['licence.jpg'])
  // A plate altered after the pick keeps the driver's data, goes out in capitals and has no
  // `pickCorpInfoID`.
  await list.typePlate(0, '苏e12346')

  const [id, second] = await filedUnder(app)
  expect([id, second]).toEqual([expect.stringMatching(/[a-z]/i), id])
  const driver = { pickCardNo: '32058319790621331X', pickUser: '李长顺', pickMobile: '13900000021' }
  expect(list.checkData()).toEqual([{ id, transCarNo: '苏E12346', ...driver, pickCorpInfoID: '' }])
})

test('a photo waits for a late token, and what was typed stays', async () => {
  const app = await openSystem('proc')
  // Held before the list is mounted, so that no token can come first.
  const release = app.hold(tokenPath)
  const list = await showList(app)
  await list.typePlate(0, '皖A00002')
  await app.tap('添加附件')
  expect(app.text()).not.toContain('从相册选择')
  await release()
  await app.tap('从相册选择')
  await app.choose(['card.jpg'])
  expect(await filedUnder(app)).toEqual([expect.stringMatching(/[a-z]/i)])
  expect([list.plates(), (await app.sent(tokenPath)).length]).toEqual([['皖A00002'], 1])
})

// In the second case `data` holds the reason, which mustn't be taken for a token: code 400 tells
// them apart.
test.each([
  [{ status: 502 }, '网关错误!'],
  [{ body: { code: 400, message: 'error', data: '系统繁忙' } }, '系统繁忙'],
])('no photo is taken without a token (%j), which is asked for again', async (reply, told) => {
  const app = await openSystem('proc')
  // Only three requests fail, so that the upload at the end can get its token.
  await app.steer({ backend: 'proc', path: tokenPath, ...reply, times: 3 })
  const list = await showList(app)
  await app.tap('添加车辆')
  await app.tap('添加附件')
  expect([app.toast(), list.plates().length]).toEqual([told, 1])
  expect(app.text()).not.toContain('从相册选择')
  await app.upload(['card.jpg'])
  expect(await filedUnder(app)).toEqual([expect.stringMatching(/[a-z]/i)])
})

test('a row that is deleted takes its text and its photo along, also one that is on its way', async () => {
  const app = await openSystem('proc')
  const list = await showList(app)
  // One row is there from the start, so four taps fill the list to `mostCars` and the fifth is
  // refused.
  for (let taps = 0; taps < 5; taps++) await app.tap('添加车辆')
  expect([app.toast(), list.plates().length]).toEqual(['同一个提单安排的提货车辆不能超过5个', 5])
  await list.typePlate(1, '皖A00002')
  await list.typePlate(2, '皖A00003')
  async function uploadAt(tile: number) {
    await app.tap('添加附件', tile)
    await app.tap('从相册选择')
    await app.choose(['card.jpg'])
  }
  // Each row has two tiles: 6 is the first of the fourth row, 2 the first of the second. Once the
  // second row is gone, the fourth is the third, hence the photo at index 2 below.
  await uploadAt(6)
  const release = app.hold('uploadMultipartFileList')
  await uploadAt(2)
  await app.tap('删除车辆2')
  await release()
  expect(list.plates()).toEqual(['', '皖A00003', '', ''])
  expect(list.photos()).toEqual([0, 0, 1, 0])
  // The upload of the deleted row must not stay behind as unfinished on the page.
  expect(stack.at(-1)!.unfinished.size).toBe(0)
})

test('a photo goes by its `fileUrl`, and is deleted by the plant’s back-end', async () => {
  const app = await openSystem('proc')
  const list = await showList(app)
  const stored = { code: 201, data: [{ id: 77, fileUrl: 'http://x/scan.pdf' }] }
  await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', body: stored })
  await app.upload(['scan.jpg'])
  // The chosen file is a jpg, so pdf can only come from the reply.
  expect(app.top().querySelector<HTMLImageElement>('.files img')!.src).toMatch(/pdf/i)

  // A refused deletion keeps the photo, so the same one can be deleted in the second round.
  for (const [code, toast, left] of [[400, '操作失败!', 1] as const, [200, '删除附件成功', 0] as const]) {
    await app.steer({ backend: 'proc', path: 'api/wareHouseOut/deleteBillFlowFile', body: { code } })
    await app.tap('删除附件1')
    await app.tap('确定')
    expect([app.toast(), list.photos()]).toEqual([toast, [left]])
  }
  expect((await app.sent('deleteBillFlowFile'))[0]!.body).toEqual({ id: 77, applyID: (await filedUnder(app))[0] })
})

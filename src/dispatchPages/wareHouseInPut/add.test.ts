/*
 * Fills in the form for goods received as a clerk would and checks what is refused, shown and
 * sent. `openForm` gives each test the running screen with helpers for typing, picking suggestions
 * and adding the receipt; the rules for owners and cards are also tested directly at the end. The
 * form has three kinds of state that must agree: the text in a field, the choice behind it, and
 * the ids that the back-end hands out for the bill and its cards.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { stack } from '@/shell/action'
import { holdTimers, openSystem, type OpenedApp } from '../../../tests/openApp'
import { linesRefusal, newLine, newLineRefusal, noOwner, ownerOf, type NewLine } from './rules'

const path = (name: string) => `wechat/wareHouseInPut/${name}`
const lanfeng = '江苏澜沣金属材料有限公司'

/**
 * `before` runs ahead of the opening, the only time to steer or hold the replies to the form's
 * first requests.
 */
async function openForm(before?: (app: OpenedApp) => unknown) {
  const app = await openSystem('dispatch', '13800000002')
  // The clock runs on by itself, so `vi.waitFor` still works, and `pass` can push it further.
  holdTimers({ shouldAdvanceTime: true })
  await before?.(app)
  await app.open('/dispatchPages/wareHouseInPut/add')
  /** In the open card, or above the cards. */
  const input = (placeholder: string) =>
    [...app.top().querySelectorAll<HTMLInputElement>(`[placeholder^="${placeholder}"]`)].find(
      (field) => !field.closest('[style*="display: none"]'),
    )!
  // The focus comes first because it also leaves the previous field, which makes that one settle
  // on its text. The pause gives a search started by the typing time to go out.
  async function key(placeholder: string, text: string) {
    input(placeholder).focus()
    input(placeholder).value = text
    input(placeholder).dispatchEvent(new Event('input', { bubbles: true }))
    await app.pass(60)
  }
  /** Takes the first suggestion. */
  async function pick(placeholder: string, text: string) {
    await key(placeholder, text)
    input(placeholder).closest('.suggesting')!.querySelector('li')!.click()
    await app.settle()
  }
  async function fillCard(bagCode: string) {
    await pick('请输入品名', '热轧')
    await pick('请输入规格', '3.0*1250*c')
    await pick('请输入牌号', '')
    await pick('请输入钢厂', '岑北')
    const typed = { 数量: '2', 重量: '9.5', 捆包号: bagCode, 库位: ' b3 ', 车牌号: '沪A88888' }
    for (const [placeholder, text] of Object.entries(typed)) await key(placeholder, text)
  }
  async function addReceipt() {
    await app.upload(['receipt.jpg'])
    await vi.waitFor(() => expect(app.toast()).toContain('成功'))
  }
  return { ...app, input, key, pick, fillCard, addReceipt }
}

test('a bill with several cards is saved, also after a refusal', async () => {
  const app = await openForm()
  await app.tap('提交')
  expect(app.toast()).toBe('货主单位信息不能为空！')
  await app.tap('仓库')
  await app.tap('昆山板材加工配送中心')
  // Five letters once trimmed, too few for a search; the six below are enough and go out in
  // capitals, with the depot chosen above.
  await app.key('请输入汉字', ' jslfj ')
  expect(await app.sent('searchCorpForInPut')).toEqual([])
  await app.pick('请输入汉字', 'jslfjs')
  expect((await app.sent('searchCorpForInPut'))[0]!.query).toEqual({ searchCode: 'JSLFJS', depotID: '32' })
  await app.tap('提交')
  expect(app.toast()).toBe('请上传签收单！')
  await app.addReceipt()
  await app.fillCard(' Ｎ 1 ')

  await app.tap('+ 新增货物信息')
  // The second tap adds nothing while the new card is empty. That is why deleting one card and
  // adding one later ends with two lines.
  await app.tap('+ 新增货物信息')
  await app.tap('提交')
  expect(app.toast()).toBe('第2条请选择品名!')
  await app.tap('删除这条')
  await app.pass(500)
  await app.steer({ backend: 'dispatch', path: path('createNewID'), body: { code: 500 } })
  // The refused reply for the card's id is held until after 提交. Saving has to wait for it, so the
  // confirmation is tapped only once it is out.
  const numbered = app.hold('createNewID')
  await app.tap('+ 新增货物信息')
  await app.fillCard('N2')
  await app.tap('过磅')

  await app.steer({ backend: 'dispatch', path: path('saveInputInfo'), body: { code: 500 } })
  await app.tap('提交')
  await numbered()
  await app.tap('确定')
  expect(app.toast()).toBe('确认入库失败！')
  await app.tap('提交')
  await app.tap('确定')
  expect(app.toast()).toBe('确认入库成功！')

  const [refused, saved] = await app.sent('saveInputInfo')
  // A failed save must leave the form as it was, with the same ids, so that another try sends the
  // same bill.
  expect(saved!.body).toEqual(refused!.body)
  const body = saved!.body as Record<string, unknown>
  // Texts are saved narrowed and trimmed: ` Ｎ 1 ` becomes `N 1`, keeping its inner blank, and ` b3
  // ` becomes `b3`.
  expect(body).toMatchObject({
    'wareHouseinMain.owner': lanfeng,
    'wareHouseinMain.signedID': 7501,
    'wareHouseinMain.depotID': 32,
    'wareHouseinMain.receiver': '王建国',
    'wareHouseinMain.craneDriver': '请选择',
    'wareHouseinMain.craneDriverID': '',
    'inLineList[0].steName': '热轧卷板',
    'inLineList[0].steSpec': '3.0*1250*C',
    'inLineList[0].measure': 14003,
    'inLineList[0].unit': 15007,
    'inLineList[0].bagCode': 'N 1',
    'inLineList[0].locationCode': 'b3',
    'inLineList[0].crossWeight': '',
    'inLineList[1].bagCode': 'N2',
    'inLineList[1].measureName': '过磅',
    'inLineList[1].trainCarName': '沪A88888',
  })
  // The bill itself has 22 keys and each card 21. The deleted card must leave none behind.
  expect(Object.keys(body)).toHaveLength(22 + 2 * 21)
  // The back-end gave this card no id, so the form had to supply one.
  expect(body['inLineList[1].id']).toBeGreaterThan(1e12)
  await app.pass(1000)
  expect(stack.map((page) => page.path)).not.toContain('/dispatchPages/wareHouseInPut/add')
})

test('a field that was left shows what will be saved', async () => {
  const app = await openForm()
  const owner = () => app.input('请输入汉字').value
  await app.pick('请输入汉字', lanfeng)
  const chosen = owner()
  expect(chosen).toContain(`${lanfeng}--周志远--`)

  await app.pick('请输入汉字', '常州祁门五金')
  // A company that may not be chosen leaves the former owner in place, in the field as well.
  expect([app.toast(), owner()]).toEqual([expect.stringContaining('尚未实名认证'), chosen])
  await app.key('请输入汉字', '别家')
  await app.pick('请输入品名', '热轧')
  await app.key('请输入品名', '冷')
  await app.tap('提交')
  // Text that was typed but not picked is no choice. It stays visible for correction, and the
  // owner is complained about before the cards.
  expect([app.toast(), owner(), app.input('请输入品名').value]).toEqual(['请从列表中选择货主', '别家', '冷'])
  await app.key('请输入汉字', '')
  await app.key('请输入品名', '')
  // Typing elsewhere leaves 品名. A field left empty goes back to its last choice, while one left
  // with other text doesn't.
  await app.key('数量', '1')
  expect([owner(), app.input('请输入品名').value]).toEqual([chosen, '热轧卷板'])

  // Picking the row offered when nothing is found drops the choice for good, so the owner counts
  // as missing below.
  await app.pick('请输入品名', '没有这种货')
  await app.pick('请输入汉字', '没有这家公司的')
  expect([owner(), app.input('请输入品名').value]).toEqual(['', ''])
  await app.tap('提交')
  expect(app.toast()).toBe('货主单位信息不能为空！')
})

// The field shows the company with its contact, a text that as a whole is no company name. The
// search has to go by the company in it.
test('a tap on the chosen owner finds that company again', async () => {
  const app = await openForm()
  await app.pick('请输入汉字', 'jslfjs')
  const field = app.input('请输入汉字')
  field.focus()
  await app.settle()
  const rows = [...field.closest('.suggesting')!.querySelectorAll('li')]
  expect(rows.map((row) => row.textContent!.trim())).toEqual([field.value])

  rows[0]!.click()
  await app.settle()
  await app.tap('提交')
  // The receipt is checked right after the owner, so this toast shows that the owner is still
  // chosen.
  expect(app.toast()).toBe('请上传签收单！')
})

test('nothing is filed before the bill has its id, and a late proposal leaves the chosen crew', async () => {
  // Three failures: one for the opening and one for each of the two taps, as each tap tries again
  // to create the bill.
  const app = await openForm(({ steer }) =>
    steer({ backend: 'dispatch', path: path('addStock'), body: { code: 500 }, times: 3 }),
  )
  for (const [button, nth] of [
    ['添加附件', 1],
    ['提交', 0],
  ] as const) {
    await app.tap(button, nth)
    expect(app.toast()).toBe('入库单没有创建成功，请重试')
    expect(app.text()).not.toContain('从相册选择')
  }
  await app.tap('收发工')
  await app.tap('刘永刚')
  await app.tap('确定')

  // The proposal arrives after 刘永刚 was chosen. It may fill the crane driver, still open, but not
  // replace the receiver.
  const personChoose = { receiver: '王建国', receiverID: '801', craneDriver: '李志强', craneDriverID: '802' }
  const data = { inLineID: 78, wareHouseinMain: { id: 77 }, personChoose }
  await app.steer({ backend: 'dispatch', path: path('addStock'), body: { code: 200, data } })
  await app.addReceipt()
  // The picture is filed under the id from the late reply, 77, so the upload had to wait for it.
  expect((await app.sent('uploadFile')).map(({ body }) => body)).toMatchObject([
    { imgList: [{ applyID: '77', fileGUID: '' }] },
  ])
  expect([app.field('收发工').value, app.field('行车工').value]).toEqual(['刘永刚', '李志强'])
})

test('the owner search waits for the depots', async () => {
  let answer = async () => {}
  const app = await openForm(({ hold }) => void (answer = hold('searchAllDepotByCorp')))
  // The depot is part of the query. The text typed early isn't lost: its search goes out once the
  // depots are there, with the first bill's depot 31.
  await app.key('请输入汉字', lanfeng)
  expect(await app.sent('searchCorpForInPut')).toEqual([])
  await answer()
  expect((await app.sent('searchCorpForInPut'))[0]!.query.depotID).toBe('31')
})

test('contact and phone carry over to the next company, its ids do not', () => {
  const first = ownerOf({ id: 1, corpName: '甲', contact: '周', contactTel: '021', signedID: 7, custMapID: 8 }, noOwner)
  expect(ownerOf({ id: 2, corpName: '乙' }, first)).toMatchObject({
    ownerID: 2,
    ownerContact: '周',
    ownerTel: '021',
    signedID: '',
    custMapID: '',
  })
  // The platform's own company gets no `signedID`, even when the record has one.
  expect(ownerOf({ id: 3, corpName: settings.platformCorpName, signedID: 9 }, first).signedID).toBe('')
})

/**
 * Complete and valid by itself, so that a refusal comes from the changes of its case or from the
 * cards being alike.
 */
const card = (change: Partial<NewLine>): NewLine => ({
  ...newLine(),
  steNameID: 1,
  steSpec: '3*1250',
  steQualityID: 2,
  steAreaID: 3,
  quantity: '1',
  weight: '2',
  bagCode: 'A',
  locationCode: 'A1',
  trainCarName: '沪A88888',
  ...change,
})
// One text is given for all cards, so the order of the checks shows: the third card's weight is
// named although the second has no product, and the plate comes before the empty location. A lone
// `.` is no weight.
test.each<[Partial<NewLine>[], string | undefined]>([
  [[{}, { steNameID: undefined }, { weight: '.' }], '第3条请输入重量!'],
  [[{ trainCarName: '沪ad12345', locationCode: '' }], '第1行，请输入正确的提货车号，例如:沪A88888或沪AA88888！'],
  [[{}, {}], '捆包号有重复，请重新输入！'],
  [[{}, { bagCode: 'A ', trainCarName: '沪A88888 ' }], undefined],
])('the cards %j are refused with %s', (cards, text) => {
  expect(linesRefusal(cards.map(card), newLineRefusal)?.text).toBe(text)
})

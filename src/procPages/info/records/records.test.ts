/*
 * Drives the card, title and address screens through a simulated app and checks what the user
 * sees, which requests go out and which pages stay open. Most tests open a list, tap through to a
 * form and compare the last request body with what was typed. The pages form a stack, so a form
 * has to leave it after saving, or hand its record to whoever opened the list for choosing. The
 * address rules are also tested directly, without a screen.
 */
import { describe, expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'
import { addressProblem } from '../addr/rules'

const cardList = '/procPages/info/bank/index'
const titleList = '/procPages/info/billing/index'
const addressList = '/procPages/info/addr/index'
await loadScreens(cardList, titleList, addressList, '/procPages/info/bank/add', '/procPages/info/bank/edit')
await loadScreens('/procPages/info/addr/add', '/procPages/index/index')

const paths = () => stack.map(({ path }) => path)
const lastBody = async (app: OpenedApp, path: string) => (await app.sent(path)).at(-1)?.body
/**
 * Fields are found by their labels and typed one after another, in the order of the keys.
 */
async function fill(app: OpenedApp, texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) await app.type(label, text)
}

// Each row holds the list, the path its deletion is sent to, a text of the record that goes, and
// how many records offer 删除.
test.each([
  [cardList, 'api/basic/del/9702/0', '招商银行南宁分行', 2],
  [titleList, 'myTEV/voiceInfo/updateVoiceInfo', '无锡分公司', 1],
  [addressList, 'api/voice/saveExpressInfo', '前进东路1288号', 2],
] as const)('%s: a record goes only once its deletion is granted', async (list, path, text, deletable) => {
  const app = await openSystem('proc')
  await app.open(list)
  expect(app.text().match(/删除/g)).toHaveLength(deletable)

  // This refusal is used up by the first attempt: the second one below succeeds without further
  // steering.
  await app.steer({ backend: 'proc', path, body: { code: 500, data: { msg: '正在使用，不能删除' } } })
  await app.tap('删除')
  await app.tap('确定')
  expect(app.toast()).toBe('正在使用，不能删除')
  expect(app.text()).toContain(text)

  await app.tap('删除')
  await app.tap('确定')
  expect(app.toast()).toBe('删除成功')
  expect(app.text()).not.toContain(text)
})

test('the back arrow leads home, but to the form below while choosing', async () => {
  const app = await openSystem('proc')
  await app.open(addressList)
  // The title list now lies above the address list and was opened for choosing, so it hides its
  // editing buttons and ticks title 9712.
  await app.open(titleList, { selectBilling: 1, id: 9712 })
  expect(app.text()).not.toMatch(/修改|删除|新增/)
  expect(app.top().querySelector('[aria-checked=true]')?.getAttribute('aria-label')).toContain('无锡分公司')
  await app.tap('返回')
  expect(paths().at(-1)).toBe(addressList)
  await app.tap('返回')
  // Going home leaves no list beneath: the home page is the only entry of the stack.
  expect(paths()).toEqual(['/procPages/index/index'])
})

describe('cards', () => {
  // The default number mixes a dash, a blank and a letter into 19 digits, so that each saving also
  // checks that only digits go out.
  async function addCard(app: OpenedApp, accountNo = '6222-0212 3456x7890123') {
    await app.tap('新增账户')
    await fill(app, { 开户银行: '中国银行昆山支行', 银行账号: accountNo })
  }

  test('a new card is checked, kept when refused, and then stands in the list below', async () => {
    const app = await openSystem('proc')
    await app.open(cardList)
    await addCard(app, '1102023409000123456')
    await app.tap('设置为默认地址')
    // A private card needs a holder's name, which is why the first 提交 stops at 请输入对私账户. The name
    // is typed with blanks around it and must be sent without them.
    await app.tap('对私账号')
    await app.tap('提交')
    expect(app.toast()).toBe('请输入对私账户')
    await app.type('对私账户', ' 陆晓芸 ')
    await app.tap('提交')
    expect(app.toast()).toBe('该银行账号已存在')

    // The field drops the dash, the blank and the x and shows groups of four, the last one
    // shorter: 6222 0212 3456 7890 123. The request carries the same digits without blanks.
    await app.type('银行账号', '6222-0212 3456x7890123')
    expect(app.field('银行账号').value).toBe('6222 0212 3456 7890 123')
    await app.tap('提交')
    expect(await lastBody(app, 'saveBankCard')).toEqual({
      accountNo: '6222021234567890123',
      accountStyle: '1',
      bankAccount: '中国银行昆山支行',
      corpName: '陆晓芸',
      isFirstCard: 1,
      province: '北京市',
      city: '北京市',
      areas: '东城区',
    })
    expect(paths().filter((path) => path.includes('/bank/'))).toEqual([cardList])
    // The new card was made the default, so it comes first in the list.
    expect(app.text()).toMatch(/^银行信息 ?陆晓芸/)
  })

  test('a card that is added while choosing is the answer, with its id', async () => {
    const app = await openSystem('proc')
    const { answer } = await app.open(cardList, { bankChoose: 1, bankID: 9701 })
    await addCard(app)
    await app.tap('提交')
    // The id 9801 was never typed; it has to be found after saving, and the test below shows what
    // happens when that fails.
    expect(await answer).toMatchObject({ id: 9801, accountNo: '6222021234567890123', accountStyle: 0 })
  })

  test('when its id cannot be read, the form gives way to the list, where it can be chosen', async () => {
    const app = await openSystem('proc')
    const { answer } = await app.open(cardList, { bankChoose: 1 })
    await addCard(app)
    // The card is saved, but the query for its id fails. The list then shows the card, and tapping
    // it gives the answer.
    await app.steer({ backend: 'proc', path: 'api/basic/queryBankCard', status: 500 })
    await app.tap('提交')
    await app.tap('中国银行昆山支行')
    expect(await answer).toMatchObject({ id: 9801 })
    // Falling back on the list must not save the card a second time.
    expect(await app.sent('saveBankCard')).toHaveLength(1)
  })

  test.each([
    [1, 9702, '广西壮族自治区', '广西壮族自治区-南宁市-青秀区'],
    [2, 9703, '河北省', '河北省-石家庄市-长安区'],
  ])('only a short province is completed: card %i', async (nth, id, province, bankAddress) => {
    const app = await openSystem('proc')
    const { answer } = await app.open(cardList, { bankChoose: 1 })
    // The index counts from zero, so 1 taps the second card, 9702.
    await app.tap('修改', nth)
    await app.tap('提交')
    expect(await lastBody(app, 'updateBankCardInfo')).toMatchObject({ id, province, isFirstCard: 0 })
    expect(await answer).toMatchObject({ id, bankAddress })
  })
})

describe('addresses', () => {
  // Each row replaces fields of a form that is otherwise valid. The first two rows break two
  // fields at once and so fix the order of the checks: recipient before address, address before
  // phone. A name of one blank counts as missing.
  test.each([
    [{ recName: ' ', detail: '' }, '请输入收件人'],
    [{ detail: '', recPhone: '' }, '请输入收件地址'],
    [{ recPhone: '' }, '请输入手机号码'],
    [{ recPhone: '238 0000 0001' }, '请输入正确的手机号码'],
    [{ recCorp: '' }, '请输入收件单位'],
    [{ recCorp: '123' }, '收件单位不能为数字'],
    [{}, undefined],
  ])('%j: %s', (typed, problem) => {
    const form = { recName: '陆晓芸', detail: '友谊路1号', recPhone: '139 0000 0031', recCorp: '澜沣', ...typed }
    expect(addressProblem(form)?.text).toBe(problem)
  })

  test('a detail with a star of its own is saved whole, and a refusal keeps the form', async () => {
    const app = await openSystem('proc')
    await app.open(addressList)
    await app.tap('修改', 1)
    // The first digit is a full-width １, which the field has to turn into a plain 1.
    await app.type('手机号码', '１3900000032')
    expect(app.field('手机号码').value).toBe('139 0000 0032')
    // This refusal brings neither a code nor a text, only the type error, so the general message
    // appears. The second 确定 then works on the form as it was left.
    await app.steer({ backend: 'proc', path: 'api/voice/saveExpressInfo', body: { data: { type: 'error' } } })
    await app.tap('确定')
    expect(app.toast()).toBe('操作失败,请联系Tevrin客服!')
    await app.tap('确定')
    // Only the first star parts region and detail, so 友谊路1588号3*2室 keeps its own star in recAddr
    // as well as in detailAddr.
    expect(await lastBody(app, 'saveExpressInfo')).toMatchObject({
      id: 9722,
      recAddr: '上海市-上海市-宝山区*友谊路1588号3*2室',
      detailAddr: '友谊路1588号3*2室',
      selAddr: '上海市-上海市-宝山区',
      bankAddress: ['上海市', '上海市', '宝山区'],
      recCorpId: 501,
    })
    expect(app.text()).toMatch(/13900000032.*宝山区友谊路1588号3\*2室/)
  })
})

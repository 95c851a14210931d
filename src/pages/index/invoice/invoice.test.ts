/*
 * Checks how ticked purchase lines become a registered invoice, first on the plain functions and
 * then on the opened page. The table tests feed small lines and forms to sumsOf, invoiceProblem
 * and registrationOf. The page tests reach the same rules through taps: amounts on the list, then
 * photos, number and date on the form behind 下一步. Their steps depend on order, since choices and
 * photos carry over between list and form, and an answer has to be held or steered before the tap
 * that asks for it.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { holdTimers, openSystem } from '../../../../tests/openApp'
import { invoiceProblem, registrationOf, sumsOf, type Line } from './rules'

/**
 * Ticked and priced by default, so that a case names just what differs. The amount is a string, as
 * a typed one would be.
 */
const line = (more: Partial<Line> = {}) =>
  ({ id: 1, inLineID: 5, mainID: 7, balprice: 4000, curVoiceMoney: '100.5', checked: true, ...more }) as Line

test.each<[Partial<Line>[], number, number]>([
  [[{}], 100.5, 0.025],
  [[{}, { checked: false }], 100.5, 0.025],
  [[{ curVoiceMoney: 0.1 }, { curVoiceMoney: '0.2' }], 0.3, 0],
  [[{ balprice: 0 }, { balprice: '' }, { balprice: null }], 301.5, 0],
  [[{ balprice: 3 }, { balprice: 3 }], 201, 67],
  [[{ inLineID: null }, {}], 201, 0.05],
  [[{ inLineID: null }, { edited: true }], 100.5, 0.025],
])('the chosen of %o come to %s yuan and %s tons', (lines, voiceMoneySum, voiceWeightSum) => {
  expect(sumsOf(lines.map(line))).toEqual({ voiceMoneySum, voiceWeightSum })
})

// The first row has a good number and date, so the photos must be asked for before either. A
// trailing comma, a space after a comma and numbers of six or seven digits break the pattern,
// while a range and a comma may be mixed.
test.each([
  ['12345678', '2026-12-01', 0, '请上传发票！'],
  ['', '2026-12-01', 1, '请填写发票编号！'],
  ['654321,789564', '2026-12-01', 1, '请填写正确格式的发票编号！'],
  ['12345678,1234567', '2026-12-01', 1, '请填写正确格式的发票编号！'],
  ['12345678,', '2026-12-01', 1, '请填写正确格式的发票编号！'],
  ['12345678, 87654321', '2026-12-01', 1, '请填写正确格式的发票编号！'],
  ['12345678-12345688,87654321', '', 1, '请选择开票日期！'],
  ['12345678-12345688,87654321', '2026-12-01', 1, undefined],
])('an invoice "%s" of "%s" with %s photos: %s', (voiceNo, corpbizDate, photos, problem) => {
  expect(invoiceProblem({ voiceNo, corpbizDate, taxRate: '13', remark: '' }, photos)).toBe(problem)
})

// The unticked line in the middle keeps its place, so the chosen ones are 0 and 2. An empty mainID
// is left out, which can make mainIDs shorter than lineIds.
test('a registration names the chosen lines by their place and brings all of them along', () => {
  const list = [line(), line({ checked: false }), line({ inLineID: 6, mainID: '', steName: 'H型钢' })]
  const fields = registrationOf(
    { list, purContractMain: { applyID: 'A' }, voiceMoneySum: 201, voiceWeightSum: 0.05 },
    { voiceNo: '12345678', corpbizDate: '2026-12-01', taxRate: '13', remark: '' },
    { userID: 601, userName: '陈立群' } as never,
  )
  // checkboxvoice is the inLineID of the last chosen line, and the sum is the one handed over, not
  // reckoned again.
  expect(fields).toMatchObject({ lineIds: '0,2,', mainIDs: '7,', checkboxvoice: 6, 'voiceMain.voiceSum': 201 })
  expect(fields).toMatchObject({ 'lineList[1].mainID': 7, 'lineList[2].steName': 'H型钢', 'lineList[2].steArea': '' })
})

async function openLines() {
  const app = await openSystem('zoral')
  await app.open('/pages/index/invoice')
  return {
    ...app,
    /** What stands at the foot. */
    total: () => app.top().querySelector('.action-bar .total')!.textContent!.replace(/\s+/g, ' ').trim(),
    /** Types into the amount of a line and leaves it. */
    async enter(text: string, nth = 0) {
      const input = app.top().querySelectorAll<HTMLInputElement>('.line input')[nth]!
      input.focus()
      await app.settle()
      // Focus empties the field. Without text no input event follows, so leaving it shows what
      // becomes of an amount that was not replaced.
      expect(input.value).toBe('')
      if (text) {
        input.value = text
        input.dispatchEvent(new Event('input', { bubbles: true }))
      }
      // Read before the blur, because leaving the field can rewrite its value.
      const typed = input.value
      input.blur()
      await app.settle()
      return [typed, input.value]
    },
    photograph: (name: string) => app.upload([name, Number(name[0])]),
  }
}

test('the total follows every tick and every amount, and starts over with the list', async () => {
  const app = await openLines()
  const { tap, total, enter } = app
  await tap('选择CG26120030')
  await tap('选择CG26120029')
  // 48,125.00 for CG26120030 and 64,754.04 for CG26120029.
  expect(total()).toBe('112,879.04元 2条 28.217吨')
  expect(await enter('')).toEqual(['', '48,125.00'])
  expect(await enter('万')).toEqual(['', '48,125.00'])
  expect(total()).toBe('112,879.04元 2条 28.217吨')

  // One point and two decimals survive. The total falls to 64,754.04 + 1.23.
  expect(await enter('1.2.345')).toEqual(['1.23', '1.23'])
  expect(total()).toBe('64,755.27元 2条 15.717吨')
  await tap('选择CG26120030')
  expect(total()).toBe('64,754.04元 1条 15.717吨')
  // Ticking again keeps the typed 1.23, since tick fills in the outstanding amount just for lines
  // that were not edited.
  await tap('选择CG26120030')
  expect(total()).toBe('64,755.27元 2条 15.717吨')

  storage.set('ENV', false)
  // Forgetting comes before the pull, so that the first request found below is the one the refresh
  // makes.
  await app.forget()
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(total()).toBe('0.00元 0条 0.000吨')
  const [request] = await app.sent()
  expect([request!.backend, request!.authorization]).toEqual(['adminTest', undefined])
  await tap('下一步')
  expect(app.toast()).toBe('未选择任何核销内容!')
})

test('a filter starts the list over, and what fails can be asked for again', async () => {
  const app = await openLines()
  await app.tap('选择CG26120030')
  await app.tap('筛选')
  await app.type('供货单位', '祁衡')
  await app.type('品名', '镀锌')
  await app.forget()
  await app.steer({ backend: 'admin', path: 'login/getInvoiceForZoral', body: { status: 500 } })
  await app.tap('确定')
  // The old lines and their ticks are gone even though the new list failed to load.
  expect([app.total(), app.text().includes('江苏澜沣')]).toEqual(['0.00元 0条 0.000吨', false])
  await app.tap('重新加载')
  expect(app.text()).toContain('选择订单祁衡 · 镀锌筛选无锡祁衡板材贸易有限公司CG26120028 · 90328(外贸)镀锌板卷')
  // The first request is the one that failed; the retry must carry the same filter and start at
  // page 1.
  const [, { query }] = (await app.sent()) as [unknown, { query: { [name: string]: string } }]
  expect(JSON.parse(query.pager!)).toEqual({ pageSize: 10, pageNum: 1, resultCount: '' })
  const texts = { orderID: '', sup: '祁衡', steSpec: '', steName: '镀锌' }
  const order = { orderByType: 'desc', orderByCol: 'x.orderID' }
  expect(JSON.parse(query.purContractMain!)).toEqual({ ...order, ...texts, operator: '陈立群' })
})

test('what was read from an invoice is shown as text', async () => {
  const app = await openLines()
  await app.tap('选择CG26120030')
  await app.tap('下一步')
  // Taken as markup, this would read 1<2 on the page; as text it keeps its tags and its entity.
  const body = { words_result: { InvoiceNum: '<s>1</s>&lt;2' } }
  await app.steer({ backend: 'ocr', path: 'rest/2.0/ocr/v1/vat_invoice', body })
  await app.photograph('12345678.jpg')
  await vi.waitFor(() => expect(app.text()).toContain('您上传的发票号是：<s>1</s>&lt;2'))
})

test('a photo that is still being read when its form is left and opened again is waited for', async () => {
  const app = await openLines()
  await app.tap('选择CG26120030')
  await app.tap('下一步')
  // Held before the upload, so the reading is still under way when the form is left, opened again
  // and confirmed.
  const read = app.hold('vat_invoice')
  await app.upload(['12345670.png'])
  await app.tap('返回')
  await app.tap('离开')
  await app.tap('下一步')
  await app.tap('确认登记')
  expect(app.toast()).toBe('附件加载中，请稍候！')
  await read()
  expect(app.field('发票号').value).toBe('12345670')
})

test('an invoice on two photos is registered once, and its lines come back with what is left', async () => {
  const app = await openLines()
  await app.tap('选择CG26120030')
  await app.enter('48000')
  await app.tap('下一步')
  const answer = app.hold('uploadMultipartFileList')
  await app.photograph('12345678.jpg')
  await app.tap('确认登记')
  expect(app.toast()).toBe('附件上传中，请稍候！')
  await answer()
  await vi.waitFor(() => expect(app.text()).toContain('您上传的发票号是：12345678'))
  await app.tap('我知道了')
  await app.photograph('87654321.jpg')
  await app.tap('我知道了')
  // The later photo's number stands in front here; once the form is opened again, the numbers
  // follow the order of the photos.
  expect(app.field('发票号').value).toBe('87654321,12345678')

  // Photos stay when the merchant goes back for another line.
  await app.tap('返回')
  await app.tap('离开')
  await app.tap('选择CG26120029')
  await app.tap('下一步')
  expect(app.field('发票号').value).toBe('12345678,87654321')
  // Removing a photo takes its number out of the field as well.
  await app.tap('删除附件1')
  await app.tap('确定')
  expect(app.field('发票号').value).toBe('87654321')
  await app.tap('确认登记')
  expect(app.toast()).toBe('请选择开票日期！')

  await app.tap('开票日期')
  await app.tap('确定')
  // A 502 leaves open whether the registration arrived, so the merchant is sent back to the list
  // and has to choose lines, amount and date anew. The photo and its number stay.
  await app.steer({ backend: 'admin', path: 'login/voiceAddMoreForZoral', status: 502 })
  await app.tap('确认登记')
  expect(app.text()).toContain('没有收到提交结果，发票登记可能已经提交。')
  await app.tap('确定')
  await app.tap('选择CG26120030')
  await app.enter('48000')
  await app.tap('选择CG26120029')
  await app.tap('下一步')
  await app.tap('开票日期')
  await app.tap('确定')
  // A refusal with a message is a definite answer, so the form stays open and can be sent again at
  // once.
  await app.steer({ backend: 'admin', path: 'login/voiceAddMoreForZoral', body: { msg: '发票号已登记' } })
  await app.tap('确认登记')
  expect([app.toast(), app.field('发票号').value]).toEqual(['发票号已登记', '87654321'])
  await app.forget()
  // Stops the form from closing by itself, so what happens before that can be looked at.
  holdTimers()
  // Two taps at once must lead to a single registration.
  await Promise.all([app.tap('确认登记'), app.tap('确认登记')])
  expect(app.toast()).toBe('确认成功')
  const [registration, ...others] = await app.sent()
  // The sum is 48000 + 64754.04, with the typed amount in place of the full 48,125.00.
  expect(Object.fromEntries(new URLSearchParams(registration!.body))).toMatchObject({
    'user.userName': '陈立群',
    lineIds: '0,1,',
    'voiceMain.applyID': 'invoice1',
    'voiceMain.voiceNo': '87654321',
    'voiceMain.voiceSum': '112754.04',
    'lineList[0].curVoiceMoney': '48000',
  })
  // The list is already up to date for those who don't wait until the form closes.
  expect(others.map(({ path }) => path)).toEqual(['login/getInvoiceForZoral'])
  // Now the form closes, and the line shows 48,125.00 - 48,000.00 = 125.00 as outstanding.
  await app.pass(2000)
  expect(app.text()).toContain('未收票金额125.00')
  expect(app.total()).toBe('0.00元 0条 0.000吨')
  await app.tap('返回')
  expect(stack).toHaveLength(1)
})

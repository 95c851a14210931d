/*
 * Drives the form that books arriving goods into a depot through the whole app, against a back-end
 * whose answers the tests can steer. Each test that uses the form gets it from openForm, which
 * lays it on the list of bills, so that the stack shows afterwards whether the form stayed, went
 * back or gave way to the next page. The last table needs no app: it calls the rules for one
 * line's weight directly.
 */
import { expect, test } from 'vitest'
import { showdbLine } from '@/api/order/entry'
import { stack } from '@/shell/action'
import { hasCode } from '@/shell/request'
import { loadScreens, openSystem } from '../../../tests/openApp'
import { lineOf, weightProblem } from './arrival/rules'

const form = '/pagesOrder/shortTrans/dbInLine'
const list = '/pagesOrder/shortTrans/inWareApply'
await loadScreens(form, list, '/pagesOrder/checkPickSince/trans')
/**
 * The page at the bottom of the stack is left out; what remains runs from the list upwards.
 */
const pile = () => stack.slice(1).map(({ path }) => path)

async function openForm(pickBillMainId: number) {
  const app = await openSystem('zoral')
  await app.open(list, { orderID: 90108, num: 2 })
  await app.open(form, { orderID: 90108, pickBillMainId })
  return app
}

test('goods are entered with the weight that arrived, also after a request that failed', async () => {
  const app = await openForm(9010865)
  await app.tap('提交')
  expect(app.toast()).toBe('请上传附件！')
  await app.upload(['proof.jpg'])
  await app.type('加班费', '3')
  await app.type('数量', '2.5')
  await app.tap('提交')
  expect(app.toast()).toBe('数量为正整数！')
  await app.type('数量', '1')
  await app.type('重量', '12.001')
  await app.tap('提交')
  expect(app.toast()).toBe('重量输入范围为：8 — 12')
  await app.type('重量', '12')

  // Only the first request is made to fail. The form must survive that, so that the next tap can
  // send the same entry again.
  await app.steer({ backend: 'zoral', path: 'storage/addInLineDB', status: 504 })
  await app.tap('提交')
  await app.tap('留在此页')
  expect(pile()).toEqual([list, form])
  await app.tap('提交')
  // Index 1 is the second request, the one that got through. The waiting fee stands at index 2,
  // the place of its type among the fees.
  expect((await app.sent('addInLineDB'))[1]!.query).toMatchObject({
    ids: '',
    purMainID: '9010852',
    'inLine.depotID': '802',
    'waitFees[2].feeTypeName': '加班费',
    'waitFees[2].feePrice': '3',
    'inLines[0].weight': '12',
    'inLines[1].billType': '59004',
    'inLines[1].pickBillLineID': '9010865002',
  })
  expect(app.toast()).toBe('提交成功！')
  expect(pile()).toEqual([list, '/pagesOrder/checkPickSince/trans'])

  // Opened once more, the bill has its entry: the weight is now plain text with three decimals,
  // and there is neither a field nor a button to submit.
  await app.open(form, { orderID: 90108, pickBillMainId: 9010865 })
  expect(app.text()).toContain('该短驳提单已经有入库申请')
  expect(app.text()).toContain('12.000吨')
  expect(() => app.field('重量')).toThrow()
  expect(app.top().querySelector('.van-button--primary')).toBeNull()
})

test('an arrival that was filed without an answer is left without a question', async () => {
  const app = await openForm(9010865)
  await app.upload(['proof.jpg'])
  await app.type('加班费', '3')
  // Here the entry is booked although its answer is lost. The form must find that out by itself,
  // or the goods could be entered twice.
  await app.steer({ backend: 'zoral', path: 'storage/addInLineDB', status: 504, booked: true })
  await app.tap('提交')
  await app.tap('留在此页')
  expect(app.top().querySelector('.action-bar')).toBeNull()
  await app.tap('返回')
  expect(pile()).toEqual([list])
})

test('a refusal is told, and the form stays as it was typed, but for goods that have changed', async () => {
  const app = await openForm(9010865)
  // Fetched before anything is steered, to be altered below and served as the back-end's newer
  // state.
  const reply = await showdbLine(9010865)
  await app.upload(['proof.jpg'])
  await app.type('数量', '3')
  await app.type('加班费', '3')
  await app.steer({ backend: 'zoral', path: 'storage/addInLineDB', body: { code: 500, msg: '捆包号L3已被使用' } })
  await app.tap('提交')
  expect([app.toast(), pile()]).toEqual(['捆包号L3已被使用', [list, form]])
  expect([app.field('数量').value, app.field('加班费').value]).toEqual(['3', '3.00'])

  // The first line now has 2 pieces out instead of what the form had loaded, so the typed 3 no
  // longer fits and gives way to 2. The fee has nothing to do with the goods and is kept.
  if (hasCode(reply, 200)) reply.data!.pickBillLines![0]!.outQuantity = 2
  await app.steer({ backend: 'zoral', path: 'wechat/shortTrans/showdbLine', body: reply })
  await app.steer({ backend: 'zoral', path: 'storage/addInLineDB', status: 504 })
  await app.tap('提交')
  await app.tap('留在此页')
  expect([app.field('数量').value, app.field('加班费').value]).toEqual(['2', '3.00'])
})

test('at a depot with bundle codes every line needs its bundle, and no file is asked for', async () => {
  const app = await openForm(9010877)
  // Setting the value from code fires no event, so the input event is sent by hand; without it the
  // form wouldn't notice the code.
  async function typeCode(at: number, code: string) {
    const input = app.top().querySelectorAll<HTMLInputElement>('.goods input')[at]!
    input.focus()
    input.value = code
    input.dispatchEvent(new Event('input'))
    await app.settle()
  }
  await typeCode(0, 'WS001')
  await app.tap('提交')
  expect(app.toast()).toBe('转库明细中第2未匹配成功')
  await typeCode(1, 'WS999')
  await app.tap('提交')
  expect(app.toast()).toBe('该捆包号未查询到数据!')
  await typeCode(1, 'WS002')
  await app.tap('提交')
  expect(app.toast()).toBe('提交成功！')
  expect(await app.sent('addInLineJM')).toMatchObject([{ query: { purMainID: '9010852' } }])
})

test("goods that haven't left can't be entered", async () => {
  const app = await openForm(9010860)
  expect(app.text()).toContain('该短驳提单尚未出库')
  expect(app.top().querySelector('.van-button--primary')).toBeNull()
})

test.each([
  ['0.000', 5, '6', undefined],
  [null, 5, '6.001', '重量输入范围为：4 — 6'],
  [4.35, 5, '5.22', undefined],
  [4.35, 5, '', '重量输入范围为：3.48 — 5.22'],
])('out weight %s on a bill of %s, %s typed: %s', (outWeight, weight, typed, problem) => {
  const line = lineOf({ id: 1, outWeight, weight })
  expect(weightProblem({ ...line, weight: typed })).toBe(problem)
})

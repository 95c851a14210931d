/*
 * Takes the page that makes a bill of lading from its ticked lines to the page that follows, after
 * tables for the rules beneath it: days, distance, deposit and verdict. A submit that isn't
 * refused at once goes through two requests, isCanPick for permission and insertPick for the
 * making, and the tests break this path at each step. What counts in most of them is how many
 * bills were asked for, since a bill sent twice or too early does the harm.
 */
import { expect, test } from 'vitest'
import { createPick, type LadingForm } from '@/api/order/lading'
import { back, stack } from '@/shell/pages'
import { answered } from '@/shell/request'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../../tests/openApp'
import { distance } from './days'
import { daysFor, needsDeposit, verdictOf } from './rules'

const path = '/pagesOrder/shortTrans/mackBill'
const carried = { orderID: 90107, mid: 9010759 }
const short = { orderID: 90108, mid: 9010858 }
const fetched = { orderID: 90106, mid: 9010658, zt: 1 }
const shown = () => stack.at(-1)!.path

/** With all lines ticked; `change` makes another form of the one that the back-end has. */
async function openLading(params: typeof short & { zt?: number }, change?: (form: LadingForm) => LadingForm) {
  // A change is laid over the form that the back-end really has, so a test names just the fields
  // it cares about. That form has to be fetched before the page opens, because the steered answer
  // is meant for the page's own load.
  const app = await openSystem('zoral')
  if (change) {
    const reply = await createPick(params.mid, params.zt)
    const form = (answered(reply) && reply.data) || {}
    const loader = `wechat/trans/${params.zt ? 'createPickForZT' : 'createPick'}`
    await app.steer({ backend: 'zoral', path: loader, body: { data: { ...form, ...change(form) } } })
  }
  await app.open(path, params)
  await app.tap('全选')
  // The requests of the opening are dropped, so that every count below starts from zero with the
  // first tap of the test.
  await app.forget()
  return { ...app, made: async () => (await app.sent('insertPick')).map(({ query }) => query) }
}

test.each([
  [500, 7],
  [500.1, 1],
  [600, 1],
  [600.1, 2],
  [1234.5, 8],
  [2500, 14],
])('%f km take %i days', (kilometres, days) => expect(daysFor(kilometres)).toBe(days))

// One degree along the equator is 111.3 km, and a quarter of the globe 10018.8 km, both with the
// equatorial radius.
test.each([
  [0, 0, 0, 1, 111.3],
  [0, 0, 90, 0, 10018.8],
  [31.2304, 121.4737, 23.1291, 113.2644, 1213.2],
])('from %d,%d to %d,%d it is %d km', (lat1, lng1, lat2, lng2, kilometres) => {
  const from = { latitude: lat1, longitude: lng1 }
  expect(distance(from, { latitude: lat2, longitude: lng2 })).toBe(kilometres)
  expect(distance(from, from)).toBe(0)
})

test('the deposit is due only while all of its conditions hold', () => {
  const due = { order: { id: 1, conType: '131006' }, isSaleBack: 0, pavexPercentage: 2, pavexCount: 0, isCheckCon: 0 }
  expect(needsDeposit(due)).toBe(true)
  // Each change breaks one condition and leaves the others as they are in `due`, so every
  // condition has to be sufficient to drop the deposit.
  const changes: LadingForm[] = [
    { order: { id: 1, conType: 131001 } },
    { applyRealName: { sqsTakeBack: 1 } },
    { isSaleBack: 1 },
    { pavexPercentage: 0 },
    { pavexCount: 1 },
    { title: 'short' },
    { isCheckCon: 1 },
  ]
  expect(changes.filter((change) => needsDeposit({ ...due, ...change }))).toEqual([])
})

// The same code differs by sort: -1 grants a bill of sort 11 but means unpaid for 22 and 33, and
// -5 has its own text only for the latter kind. A missing code is a failure, never a permission.
test.each([
  [11, '-1', 'granted'],
  ['22', '-1', 'unpaid'],
  [33, -1, 'unpaid'],
  [11, '-2', 'Pavex余额不足'],
  [22, '-3', '订单提成完成'],
  [33, '-4', '备货定金已不足5%'],
  [22, '-5', '销售合同定金还未全部到账'],
  [11, '-5', '操作失败,请联系Tevrin客服!'],
  [22, null, '操作失败,请联系Tevrin客服!'],
])('a bill of sort %s that is checked with %s: %s', (sortType, code, meaning) => {
  // A verdict is either a word or an object with a refusal; as JSON both can be searched for the
  // expected text.
  expect(JSON.stringify(verdictOf({ transBillMain: { id: 1, sortType } }, code))).toContain(meaning)
})

test('a transport gets its days from the distance, and gives way to the sign-off', async () => {
  const app = await openLading(carried)
  expect(app.text()).toContain('数量：2.00重量：20.000吨')
  expect(app.text()).not.toContain('Pavex操作业务')
  await app.tap('提交')
  const [checked] = await app.sent('isCanPick')
  expect(checked!.query).toMatchObject({
    ids: ['9010759001', '9010759002'],
    'transBillMain.id': '9010759',
    'transBillMain.days': '1',
    spareMoney: '',
    ispavex: '',
    psPavex: '',
  })
  // The making must send exactly the fields that were checked, or the permission would be for
  // another bill.
  expect(await app.made()).toEqual([checked!.query])
  expect(app.toast()).toBe('提单生成成功')
  expect(stack.slice(1)).toMatchObject([{ path: '/pagesOrder/sign/sign', params: { orderID: 90107, num: 0 } }])
  expect(storage.get('MENU_ID')).toBe(6)
})

test('a place that the map does not know means 7 days; a search that failed stops', async () => {
  const app = await openLading(carried)
  const search = { backend: 'map', path: 'ws/place/v1/suggestion' }
  // Without an answer from the map the days are unknown, so the submit ends before the check and
  // nothing reaches the back-end.
  await app.steer({ ...search, status: 500 })
  await app.tap('提交')
  expect(app.toast()).toContain('没有查到运输距离')
  expect(await app.sent('isCanPick')).toEqual([])

  // An empty list is an answer, unlike the failure above: the place is unknown, and the usual 7
  // days apply.
  await app.steer({ ...search, body: { status: 0, data: [] } })
  await app.tap('提交')
  expect(await app.made()).toMatchObject([{ 'transBillMain.days': '7' }])
})

test('a short transport asks about its 24 hours, and leads to the warehouse applications', async () => {
  const app = await openLading(short)
  await app.tap('提交')
  await app.tap('取消')
  // Declining the question about the 24 hours must leave no trace, neither a check nor a bill.
  expect(await app.sent()).toEqual([])
  await app.tap('提交')
  await app.tap('确定')
  expect(await app.made()).toMatchObject([{ 'transBillMain.days': '7' }])
  expect(stack.slice(1)).toMatchObject([{ path: '/pagesOrder/shortTrans/inWareApply', params: { num: 1 } }])
  expect(storage.get('MENU_ID')).toBe(3)
})

test('a bill takes goods of one depot', async () => {
  // BHType 1 takes away the question about the 24 hours, so no dialog stands between the tap and
  // the result. The depots become 0号库 and 1号库 to make the lines disagree.
  const app = await openLading(short, ({ stocks }) => ({
    BHType: 1,
    stocks: stocks!.map((stock, at) => ({ ...stock, depot: `${at}号库` })),
  }))
  await app.tap('提交')
  expect(app.toast()).toBe('选择送货明细的仓库不一致,请分开开提单！')
  await app.tap('全不选')
  await app.tap('提交')
  expect(app.toast()).toBe('请选择送货明细！')
  // The 1 picks the second line of that name, hence the id that ends in 002.
  await app.tap('热轧卷板', 1)
  await app.tap('提交')
  expect(await app.made()).toMatchObject([{ ids: '9010858002' }])
})

test('a balance that equals the deposit suffices', async () => {
  // The deposit is 1600 as well; only a balance below it is refused, and the text with its two
  // zeros must compare as a number.
  const app = await openLading(fetched, () => ({ availablePavexMoney: '1600.00' }))
  expect(app.text()).toContain('将货权转给 南通昱泽船舶配套有限公司名下')
  expect(app.text()).toContain('2% / 1,600.00元')
  await app.tap('提交')
  expect(await app.made()).toMatchObject([{ ispavex: '33', psPavex: '1600', sumMoney: '1600' }])
})

test('a wallet that is short can be recharged, and the ticks wait meanwhile', async () => {
  // One cent short of the 1600 that are due.
  const app = await openLading(fetched, () => ({ availablePavexMoney: 1599.99 }))
  await app.tap('提交')
  expect(app.toast()).toBe('Pavex余额不足，请先充值Pavex后再提交！')
  expect(await app.sent()).toEqual([])
  await app.tap('去充值')
  expect(shown()).toBe('/pagesOrder/payment/payment')
  // Nothing is ticked again after the return, yet both ids are sent below: the load that brings
  // the new balance must keep the ticks.
  await back()
  await app.settle()
  await app.tap('提交')
  expect(await app.made()).toMatchObject([{ ids: ['9010658001', '9010658002'], ispavex: '33' }])
})

test('a check that fails or refuses makes no bill and frees the button', async () => {
  const app = await openLading({ orderID: 90113, mid: 9011355 })
  // Three failures follow one another: no answer, a code without a text of its own, and the
  // back-end's real verdict of unpaid. That each next tap has an effect shows that the button was
  // released.
  await app.steer({ backend: 'zoral', path: 'trans/isCanPick', status: 502 })
  await app.tap('提交')
  expect(app.toast()).toBe('网关错误!')
  await app.steer({ backend: 'zoral', path: 'trans/isCanPick', body: { msg: '-9' } })
  await app.tap('提交')
  expect(app.toast()).toBe('操作失败,请联系Tevrin客服!')
  await app.tap('提交')
  expect(app.text()).toContain('到款金额不足，无法发货！')
  await app.tap('我再看看')
  await app.tap('提交')
  await app.tap('我去核销')
  expect(stack.slice(-2).map((page) => page.path)).toEqual([path, '/pagesOrder/gatherList/gatherList'])
  expect(await app.made()).toEqual([])
})

test.each([
  ['离开', 0],
  ['继续填写', 1],
])('no bill is made while its user is asked whether to give it up, and after %s there are %i', async (answer, made) => {
  const app = await openLading(carried)
  // With the check held back, the question about leaving opens in the middle of the submit. The
  // permission then arrives first, and the making still has to wait for the user's answer.
  const checked = app.hold('trans/isCanPick')
  await app.tap('提交')
  await app.tap('返回')
  expect(app.text()).toContain('放弃填写？')
  await checked()
  expect(await app.made()).toEqual([])
  await app.tap(answer)
  expect(await app.made()).toHaveLength(made)
})

test('when the making gets no answer the page stays and loads its lines again', async () => {
  const app = await openLading(carried)
  // After a 504 nobody knows whether the bill exists. The empty list that is steered in next
  // stands for the case in which it does, with no goods left to put on another.
  await app.steer({ backend: 'zoral', path: 'trans/insertPick', status: 504 })
  await app.steer({ backend: 'zoral', path: 'wechat/trans/createPick', body: { data: { stocks: [] } } })
  await app.tap('提交')
  expect(app.text()).toContain('提单可能已经提交')
  await app.tap('确定')
  expect(shown()).toBe(path)
  expect(app.text()).toContain('没有可开提单的货物')
})

test('a making that is refused does not lead on', async () => {
  const app = await openLading(carried)
  await app.steer({ backend: 'zoral', path: 'trans/insertPick', body: { code: 500, msg: '系统异常' } })
  await app.tap('提交')
  expect([shown(), app.toast()]).toEqual([path, '系统异常'])
  // The load of the opening was forgotten, so this one is a new load that the refusal caused.
  expect(await app.sent('createPick')).toHaveLength(1)
  await app.tap('提交')
  expect(shown()).toBe('/pagesOrder/sign/sign')
})

test('lines that may be on a bill already are not sent again before they have been loaded anew', async () => {
  const app = await openLading(fetched)
  await app.steer({ backend: 'zoral', path: 'trans/insertPick', status: 504 })
  // Two loads fail: the one after the making and the one that the next submit starts. The third
  // succeeds, but even then the submit stops to let the user look at the lines, and only the tap
  // after that makes a second bill.
  await app.steer({ backend: 'zoral', path: 'wechat/trans/createPickForZT', status: 504, times: 2 })
  await app.tap('提交')
  await app.tap('确定')
  await app.tap('提交')
  expect(app.toast()).toBe('网关超时!')
  await app.tap('提交')
  expect(app.toast()).toBe('送货明细已更新，请核对后再提交')
  expect(await app.made()).toHaveLength(1)
  await app.tap('提交')
  expect(await app.made()).toHaveLength(2)
})

test('a recharge counts also when the load after it has failed', async () => {
  const app = await openLading(fetched, () => ({ availablePavexMoney: 0 }))
  await app.tap('去充值')
  // The page comes back from the payment without the new balance. The next submit has to load it
  // first and merely shows the 100,000; the one after it sends the bill, with the deposit taken
  // from the wallet.
  await app.steer({ backend: 'zoral', path: 'wechat/trans/createPickForZT', status: 502 })
  await back()
  await app.settle()
  await app.tap('提交')
  expect(app.text()).toContain('100,000.00元')
  await app.tap('提交')
  expect(await app.made()).toMatchObject([{ availablePavexMoney: '100000', psPavex: '1600' }])
})

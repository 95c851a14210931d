/*
 * Runs the wallet screen in the opened app against steered answers of the account service. The
 * cases cover how records read, what opens from them, the three money buttons with their
 * conditions, and failed loads. An answer has to be steered before the step that loads it; where
 * none is, the app's standard wallet of 100,000.00 and 150,000.00 appears.
 */
import { expect, test } from 'vitest'
import type { WalletAssets, WalletRecord } from '@/api/pavexApi/business'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { loadScreens, openSystem } from '../../../../tests/openApp'

const path = '/pavexPages/business/businessDetails'
const ways = [
  ['充值', '/pavexPages/business/wxrecharge'],
  ['提现', '/pavexPages/business/cashOut'],
  ['网银充值', '/pavexPages/business/bankRecharge'],
] as const
// The button targets are loaded too, since the tests go on to them.
await loadScreens(path, ...ways.map(([, to]) => to))

const account = { backend: 'pavex', path: 'wechat/pavex/account' }
const answer = (data: WalletAssets) => ({ ...account, body: { code: 200, data } })
const record = (fields?: WalletRecord): WalletRecord => ({
  billtype: 31,
  billTypeName: 'Velbrook',
  orderID: 91001,
  selfMoney: 20000,
  createDate: '2026-11-01',
  endjxTime: '2026-12-01',
  monthsTotalinTerest: 40.5,
  ...fields,
})
async function openAssets(data?: WalletAssets) {
  const app = await openSystem('pavex')
  // Before `open`, so that the first load already gets this data.
  if (data) await app.steer(answer(data))
  await app.open(path)
  return app
}

// `isStatus` may come as number or text. Without an `endjxTime` the list shows the `createDate`,
// and with status 1 the tax reads 0.00 although the record holds 40.5.
test.each<[WalletRecord, number | string | null, string]>([
  [{}, '0', 'Velbrook（91001）¥20,000.00回款时间：2026-12-01代缴个税：¥40.50'],
  [{ billtype: '15', orderID: null }, 0, 'Ostrel业务分红（--）'],
  [{ endjxTime: null, monthsTotalinTerest: null }, 0, '回款时间：2026-11-01代缴个税：¥0.00'],
  [{ billTypeName: 'Pavex收益记录' }, 0, '代缴个税：¥0.00'],
  [{}, 1, '代缴个税：¥0.00'],
])('the record %j with isStatus %j reads %s', async (fields, isStatus, text) => {
  const app = await openAssets({ isStatus, pavexMoneyMainLogList: [record(fields)] })
  expect(app.text()).toContain(text)
})

test('a record opens with its order and its recharge', async () => {
  const app = await openAssets({
    pavexMoneyMainLogList: [
      record({ lxMoney: 147.9, orderCycle: 30, orderWeight: 32.5, endjxTime: null }),
      record({ billtype: 15, billTypeName: '活期收益' }),
    ],
  })
  // Unlike the list, the opened order shows a missing `endjxTime` as two dashes.
  await app.tap('Velbrook')
  for (const text of ['订单号91001已产生业务分红147.90', '30天', '32.500吨', 'Velbrook业务订单', '回款时间--']) {
    expect(app.text()).toContain(text)
  }
  await app.tap('关闭')
  // Type 15 is listed under this fixed title; its own name 活期收益 appears only once it is opened.
  await app.tap('Ostrel业务分红')
  expect(app.top().textContent).toContain('充值类型活期收益充值金额')
})

test.each(ways)('%s opens its screen, and the balance loads again afterwards', async (button, to) => {
  const app = await openAssets()
  expect(app.text()).toMatch(/Ostrel100,000.00元.*总资产150,000.00/)
  await app.tap(button)
  expect(stack.at(-1)!.path).toBe(to)
  // Steered after the screen has opened, so these figures can come only from the reload on return.
  // A total of null reads 0.00.
  await app.steer(answer({ pavexzhData: { pavexincrbalance: '99500.5', totalmoney: null } }))
  await back()
  await app.settle()
  expect(app.text()).toMatch(/Ostrel99,500.50元.*总资产0.00/)
})

test.each([...ways.map(([button]) => button), 'Velbrook'])('%s waits for the personal data', async (control) => {
  // Cash-out is allowed here, so that the personal data alone can stop its button.
  const app = await openAssets({ isCanTixian: true, pavexMoneyMainLogList: [record()] })
  storage.set('isPerfectInfo', 1)
  await app.tap(control)
  expect(app.toast()).toContain('请先完善个人信息')
  expect(stack.at(-1)!.path).toBe(path)
  expect(app.top().textContent).not.toContain('订单信息')
})

test('where cash-out is not allowed, its button does and says nothing', async () => {
  const app = await openAssets({ isCanTixian: false })
  await app.tap('提现')
  // The second tap shows that the ban comes before the request for personal data, which would
  // otherwise raise a toast.
  storage.set('isPerfectInfo', 1)
  await app.tap('提现')
  expect([stack.at(-1)!.path, app.toast()]).toEqual([path, ''])
})

test('a failed load shows no empty wallet, and a failed reload keeps the figures', async () => {
  const app = await openSystem('pavex')
  await app.steer({ ...account, status: 500 })
  await app.open(path)
  expect(app.text()).toContain('Ostrel--')
  // An empty list would claim that there are no orders, which a failed load can't know.
  expect(app.text()).not.toContain('暂无业务订单')
  await app.tap('重新加载')
  expect(app.text()).toContain('Ostrel100,000.00')

  // This time the request itself succeeds and the body reports the failure, whose message is shown
  // while the old figures stay.
  await app.steer({ ...account, body: { code: 500, msg: '系统维护中' } })
  await stack.at(-1)!.fire('pullDown')
  await app.settle()
  expect(app.toast()).toBe('系统维护中')
  expect(app.text()).toContain('Ostrel100,000.00')
})

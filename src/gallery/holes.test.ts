import { describe, expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { useUrl } from '@/store/url'
import { allHoles, makeHoles, strayTexts } from '../../tests/holes'
import { openApp, openSystem, type OpenedApp } from '../../tests/openApp'
import { openAddress } from './openAddress'

type Step = string | ((app: OpenedApp) => unknown)

async function go(app: OpenedApp, step: Step) {
  await (typeof step === 'string' ? app.tap(step) : step(app))
  await app.settle()
}
/** Taps what has lost its text, where the holes have left it. */
const first = (selector: string) => (app: OpenedApp) => app.top().querySelector<HTMLElement>(selector)?.click()
const ifThere = (text: string) => (app: OpenedApp) => app.text().includes(text) && app.tap(text)
const focus = (label: string) => (app: OpenedApp) => app.field(label).focus()
const card = first('.card button.head')
const plate = async (app: OpenedApp) => {
  await app.tap('车牌号')
  for (const sign of '沪A88888') {
    const keys = [...app.top().querySelectorAll<HTMLElement>('.keys button')]
    keys.find((key) => key.textContent === sign)!.click()
    await app.settle()
  }
}
const lastOption = (name: string) => (app: OpenedApp) =>
  [...app.top().querySelectorAll('li')].findLast(({ textContent }) => textContent === name)!.click()
const owner = (app: OpenedApp) => app.type('货主单位', '江苏澜沣')

const orders = '/pages/order/order'
const orderEntry = '/pages/customized/customized'
const dividends = '/pages/resource/tradeS'

describe.each(allHoles)('with %s', (holes) => {
  test.each<[name: string, path: string, before: Step[], withHoles: Step[]]>([
    ['receipts of an order', orders, [], ['860,000.00']],
    ['follow-ups of an order', orders, [], ['跟进状态']],
    ['pick-up bills', '/pages/home/searchWareHouse', [plate], ['查询', card]],
    ['warehouse receipts', '/pages/home/searchRkd', [owner, plate], ['查询', first('.card .foot button')]],
    [
      'freight prices',
      '/pages/home/searchPrice',
      ['配车', '始发地', '上海市', lastOption('上海市'), '宝山区', '目的地', '江苏省', '苏州市', '昆山市'],
      ['查询'],
    ],
    ['suggested goods and grades', orderEntry, [], [focus('品名'), focus('钢厂'), '牌号']],
    ['suggested customers', '/pages/customized/selUserInfo/selUserInfo', [], [focus('请选择')]],
    ['goods from the stock', orderEntry, ['库存下单', '全选'], ['选择库存']],
    ['an address to change', '/pages/address/address', [], ['新增地址', '保存', ifThere('修改'), ifThere('保存')]],
    ['a dividend', dividends, [], [(app) => app.open(dividends), card]],
    ['a customer', '/pages/resource/customerS', [], [(app) => app.open('/pages/resource/customerS'), card]],
    [
      'an invoice',
      '/pages/index/invoice',
      [],
      [(app) => app.open('/pages/index/invoice'), first('.tick'), '下一步', ifThere('确认登记')],
    ],
  ])('nothing breaks in %s', async (_, path, before, withHoles) => {
    const app = await openApp()
    await openAddress(path)
    await app.settle()
    for (const step of before) await go(app, step)

    await app.forget()
    makeHoles(holes)
    for (const step of withHoles) {
      await go(app, step)
      expect(await strayTexts(app)).toEqual([])
    }
    expect(await app.sent()).not.toEqual([])
  })
})

test('a customer of whom only the name is known can be chosen', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/customized/selUserInfo/selUserInfo')
  const body = [{ id: 1, custMapID: 5001, corpName: '某钢铁', contact: null, contactTel: '138', mobile: null }]
  await app.steer({ backend: 'zoral', path: 'data/selectCorp', body, times: 9 })
  await app.steer({ backend: 'zoral', path: 'customer/checkMobileIsAgentedByCustMapID', body: { count: 1 } })
  await go(app, focus('请选择'))
  await vi.waitFor(() => app.tap('某钢铁'))
  expect(app.text()).toContain('该手机号和--代理人--的一样')
  expect(await strayTexts(app)).toEqual([])
})

test.each([[{ code: 500, msg: '系统异常' }], [{}], ['<html>']])(
  'the grades stay usable after the reply %j',
  async (body) => {
    const app = await openSystem('zoral')
    await app.open(orderEntry)
    await app.steer({ backend: 'zoral', path: 'data/selectKsbSteSpec', body })
    await app.tap('牌号')
    expect(app.text()).toContain('没有数据...')
    await app.type('请输入关键字', 'Q235')
    expect(app.text()).toContain('Q235B')
  },
)

test.each([[{ pager: { list: null, totalPage: null } }], [{ pager: null }], [null]])(
  'a success with the data %j is an empty list',
  async (data) => {
    const app = await openSystem('zoral')
    await app.steer({ backend: 'zoral', path: 'wechat/order/orderList', body: { code: 200, data }, times: 9 })
    await app.open(orders)
    expect(app.text()).toContain('暂无信息')
  },
)

test('a card that has lost its name keeps its state and leads on', async () => {
  const app = await openSystem('zoral')
  const body = { code: 200, data: { pager: { list: [{ id: 90316, executeStatus: 2 }] } } }
  await app.steer({ backend: 'zoral', path: 'wechat/order/orderList', body, times: 9 })
  await app.open(orders)
  expect(app.text()).toMatch(/执行中.*--.*90316 · 订单日期 --/)
})

test('a sign-in without a token is none', async () => {
  const app = await openApp()
  await app.tap('请登录')
  await app.type('手机号', '13800000001')
  await app.type('登录密码', 'Steel2024')
  await app.tap('同意并接受')
  await app.steer({ backend: 'proc', path: 'index/checkAppLogin', body: { code: 200, data: { token: null } } })
  await app.tap('登录')
  expect(app.toast()).toBe('系统繁忙')
  expect(await app.sent('searchPersonalMedalRole')).toEqual([])
  expect(storage.get('token')).toBeUndefined()
})

test.each([
  ['Zoral商家', 'proc', 'api/basic/searchPersonalRoleToken', null],
  ['Zoral商家', 'zoral', 'wechat/login/loginByGuid', { tokenID: null, loginUser: { id: 1 } }],
  ['TevrinPavex', 'pavex', 'wechat/login/loginByGuid', {}],
  ['找物流', 'logistic', 'trans/checkLoginToken', null],
])('%s stays closed when %s answers %s without a token', async (entry, backend, path, data) => {
  const app = await openSystem('proc')
  await app.open('/pages/home/home')
  await app.steer({ backend, path, body: { code: 200, data } })
  await app.tap(entry)
  expect(app.toast()).toBe('系统繁忙')
  expect(stack.at(-1)!.path).toBe('/pages/home/home')
  expect(useUrl().userType).toBe('dispatch')
})

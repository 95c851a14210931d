import { expect, test, vi } from 'vitest'
import type { Sale } from '@/api/order/sale'
import { layers } from '@/shell/layers'
import { back, stack } from '@/shell/pages'
import { GET, hasCode } from '@/shell/request'
import { storage } from '@/shell/storage'
import { openSystem } from '../../../tests/openApp'

async function openSale(orderID: number, account?: string) {
  const app = await openSystem('zoral', account)
  await app.open('/pagesOrder/sale/sale', { orderID })
  const first = stack.at(-1)
  const steer = (path: string, reply: { status?: number; body?: unknown }) =>
    app.steer({ backend: 'zoral', path, ...reply })
  const input = (label: string, line = 0) =>
    [...app.top().querySelectorAll('.lines > .card')[line]!.querySelectorAll('.van-field')]
      .find((field) => field.querySelector('label')?.textContent === label)!
      .querySelector('input')!
  async function type(label: string, text: string, line = 0) {
    input(label, line).value = text
    input(label, line).dispatchEvent(new Event('input'))
    await app.settle()
  }
  async function taps(...texts: string[]) {
    for (const text of texts) await app.tap(text)
  }
  return {
    ...app,
    steer,
    input,
    type,
    taps,
    fill: app.type,
    switchConsult: () => app.tap('使用协商合同模板', 1),
    /** Types into a suggestion input, which asks after a short rest. */
    async search(label: string, text: string) {
      await app.type(label, text)
      await new Promise((resolve) => setTimeout(resolve, 60))
      await app.settle()
    },
    /** Prices every line, and chooses the one term that has to be chosen. */
    async complete(salePrice = '4000') {
      for (const line of [...app.top().querySelectorAll('.lines > .card')].keys()) {
        await type('销售单价', salePrice, line)
        await type('采购单价', '3800', line)
      }
      await taps('增值税发票约定方式', '交货后先款后票', '关闭')
    },
    /** The next load brings the sandbox's record with these changes. */
    async changeRecord(change: (record: Sale) => unknown) {
      const reply = await GET<Sale>('wechat/sale/saleIndex', { orderID })
      if (hasCode(reply, 200)) change(reply.data!)
      await steer('wechat/sale/saleIndex', { body: reply })
    },
    pullDown: () => stack.at(-1)!.fire('pullDown').then(app.settle),
    forms: async () => (await app.sent('sale/apply')).map(({ body }) => body as { [key: string]: unknown }),
    isSamePage: () => stack.at(-1) === first,
    async startsAfresh() {
      const before = stack.at(-1)
      await vi.waitUntil(() => stack.at(-1) !== before, 5000)
      await app.settle()
    },
  }
}
const wallet = (form: { [key: string]: unknown }) => [form['order.isPavex'], form['order.pavexMoney'], form.psPavex]

test('a cash contract is priced, sent once, refused by the staff, sent again and cancelled', async () => {
  const app = await openSale(90201)
  expect(app.text()).not.toContain('Pavex')
  expect(app.text()).toContain('预估毛利率：--')
  await app.complete()
  expect(app.text()).toContain('预估毛利：1,544.00元预估毛利率：3.86000%')
  expect(app.text()).not.toContain('交货后先票后款')
  await app.fill('备注', '请拒绝')

  const answer = app.hold('sale/apply')
  await app.taps('提交', '确定')
  expect(app.toast()).toBe('提交中...')
  app.top().querySelector<HTMLElement>('.action-bar button')!.click()
  await answer()
  expect(app.toast()).toBe('销售合同提交成功，请耐心等待审核人员审核！')
  expect(await app.forms()).toMatchObject([
    {
      psPavex: 0,
      'tempSaleBillMain.preGrossRate': '0.03860',
      'tempSaleBillMain.inVoiceType': 1,
      'tempSaleBillMain.qualityType': 1,
      'tempSaleBillMain.signUser': '',
      'tmpSaleBillMain.custMapFax': '0510-88886667',
      'orderDetails[0].id': 9020101,
      'orderDetails[0].salePrice': 4000,
    },
  ])
  await app.startsAfresh()
  expect(app.text()).toContain('审核中...')
  expect(app.top().querySelector('.lines input, .action-bar')).toBeNull()

  await app.decide()
  await app.pullDown()
  await app.tap('查看 >')
  expect(app.text()).toContain('合同条款不符合要求')
  await app.tap('关闭')
  await app.complete('4100')
  await app.taps('提交', '确定')
  await app.startsAfresh()
  expect(app.text()).toContain('销售单价4,100.00')
  await app.taps('取消', '确定')
  await app.startsAfresh()
  expect(app.text()).not.toContain('审核中')
  expect(app.input('销售单价').value).toBe('4100')
})

test('an approved contract is voided in the settlement form', async () => {
  const app = await openSale(90213)
  await app.tap('作废')
  expect(stack.at(-1)).toMatchObject({
    path: '/pagesOrder/bal/saleBal',
    params: { id: 9021351, orderID: 90213, balType: 1 },
  })
})

test.each([
  [90202, '10% / 6,000.00元', ['确定', '确定', '确定'], [33, 0, 6000], '94,000.00'],
  [90203, '10% / 10,000.00元', ['确定', '确定', '立即使用', '确定'], [22, 40000, 6000], '54,000.00'],
  [90204, '10% / 4,000.00元', ['确定', '确定'], [33, 0, 4000], '96,000.00'],
])('the wallet pays for order %d', async (orderID, shown, answers, sent, balance) => {
  const app = await openSale(orderID)
  await app.complete()
  expect(app.text()).toContain(shown)
  await app.taps('提交', ...answers.slice(0, -1))
  expect(await app.forms()).toEqual([])
  await app.tap('确定')
  expect((await app.forms()).map(wallet)).toEqual([sent])
  await app.startsAfresh()
  expect(app.text()).toContain(`Pavex钱包余额${balance}元`)
})

test('nothing of a refused wallet decision goes out with the next contract', async () => {
  const app = await openSale(90203)
  await app.complete()
  await app.steer('sale/apply', { body: { code: -10 } })
  await app.taps('提交', '确定', '确定', '立即使用', '确定')
  expect(app.toast()).toBe('该销售客户可用授信额度不足，不能提交合同!')
  await app.type('重量', '10')
  await app.taps('提交', '确定', '确定', '确定')
  expect((await app.forms()).map(wallet)).toEqual([
    [22, 40000, 6000],
    [33, 0, 4000],
  ])
})

/** At the credit-limit prompt with too little in the wallet, and on to the recharge page. */
async function toRecharge() {
  const app = await openSale(90203)
  await app.complete()
  await app.changeRecord((record) => (record.availablePavexMoney = 100))
  await app.pullDown()
  expect(app.text()).toContain('去充值')
  await app.taps('提交', '确定', '确定', '立即使用')
  expect(app.toast()).toBe('Pavex可用余额为100.00元，需使用Pavex支付46,000.00元,请先充值!')
  await app.tap('Pavex充值')
  return app
}
test('after a recharge the prompt goes on with the new balance, also when that comes late', async () => {
  const app = await toRecharge()
  await app.steer('wechat/sale/saleIndex', { status: 502 })
  await back()
  await app.settle()
  const load = app.hold('saleIndex')
  await app.tap('立即使用')
  await load()
  expect(app.text()).toContain('Pavex可用余额为100,000.00元，使用Pavex支付46,000.00元')
  await app.tap('确定')
  expect((await app.forms()).map(wallet)).toEqual([[22, 40000, 6000]])
})
test.each<[string, (record: Sale) => unknown, string[]]>([
  ['a weight', (record) => (record.orderDetails![0]!.realWeight = 26), ['立即使用', '确定']],
  ['the credit', (record) => (record.applySale!.leftMoney = 1e6), []],
])('a contract in which %s has changed since the checks is not sent', async (_, change, answers) => {
  const app = await toRecharge()
  await app.changeRecord(change)
  await back()
  await app.settle()
  await app.taps(...answers)
  expect(app.text()).toContain('订单信息有更新')
  await app.taps('确定', '提交')
  expect(app.text()).toContain('是否确认提交?')
  expect(await app.forms()).toEqual([])
})

test('a notice that is closed with the back button ends the submission', async () => {
  const app = await openSale(90202)
  await app.complete()
  await app.taps('提交', '确定')
  expect(app.text()).toContain('客户担保额度')
  layers.at(-1)!.answer()
  await app.settle()
  expect(app.text()).toContain('订单明细')
  expect(await app.forms()).toEqual([])
})

test.each([
  ['sale/getNowTime', { status: 500 }, [], '服务器内部错误!'],
  ['sale/getNowTime', { body: '页面迷失在茫茫人海' }, [], '请求失败'],
  ['sale/getNowTime', { body: '0' }, [], '交货日期已过,不可以提交!'],
  ['sale/checkPaidInMoney', { status: 502 }, ['确定'], '网关错误!'],
  ['sale/checkPaidInMoney', { body: { allConMoney: 4_990_000 } }, ['确定'], '近12个月业务总量不得超过500万！'],
])('%s with %j stops the submission', async (path, reply, answers, toast) => {
  const app = await openSale(90201)
  storage.set('ENV', true)
  await app.complete()
  await app.steer(path, reply)
  await app.taps('提交', ...answers)
  expect(app.toast()).toContain(toast)
  expect(app.input('销售单价').value).toBe('4000')
  expect(await app.forms()).toEqual([])
})

test('a submission without an answer keeps the prices and says so; an unknown code starts afresh', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.steer('sale/apply', { status: 504 })
  await app.taps('提交', '确定')
  expect(app.text()).toContain('合同可能已经提交')
  await app.tap('确定')
  expect([app.isSamePage(), app.input('销售单价').value]).toEqual([true, '4000'])

  await app.steer('sale/apply', { body: { code: '-9' } })
  await app.taps('提交', '确定')
  await vi.waitUntil(() => !app.isSamePage())
})

test.each([
  [90208, undefined, '该客户未通过Tevrin评审', { corp: '南通昱泽船舶配套有限公司' }],
  [90202, '13800000004', '是否确认提交?', { corp: '江苏澜沣金属材料有限公司' }],
])('order %d lacks a guarantee, and leads to it', async (orderID, account, question, params) => {
  const app = await openSale(orderID, account)
  await app.complete()
  await app.tap('提交')
  expect(app.text()).toContain(question)
  await app.taps('确定', '确定', '确定', '现在去')
  expect(stack.at(-1)).toMatchObject({ path: '/pagesGuarantee/guarantee/totalCustomers', params })
  await back()
  await app.settle()
  expect(app.input('销售单价').value).toBe('4000')
})

test('a negotiated contract asks for its terms, and the address keeps the stroke of its house number', async () => {
  const app = await openSale(90205)
  await app.complete()
  await app.switchConsult()
  async function refusal() {
    await app.tap('提交')
    return app.toast()
  }
  expect(await refusal()).toBe('请填写协商合同约定预期损失率！')
  await app.fill('协商合同约定预期损失率', '5')
  await app.taps('约定回款日期', '确定', '约定回款方式', '签收单日期60天内付清所有款项')
  await app.upload(['template.png'])
  expect(await refusal()).toBe('请选择送货地址所在地省市区！')
  await app.taps('送货地址', '江苏省', '无锡市', '锡山区')
  await app.fill('送货详细地址', '东港路8/2号')
  expect(await refusal()).toBe('提货方式为代运，第(1)条明细请输入正确的运输单价！')
  await app.type('运输单价', '30')
  await app.taps('提交', '确定')
  expect((await app.forms())[0]).toMatchObject({
    checkbox: 'on',
    applyID: 902059,
    'order.detailAreasNew': '江苏省无锡市锡山区东港路8/2号',
    'tempSaleBillMain.consult': 1,
    'tempSaleBillMain.paymentCollectionType': 4,
  })
})

test('a date of the back-end is text in the hint', async () => {
  const app = await openSale(90202)
  await app.changeRecord((record) => (record.order!.payDate = '<b>明天'))
  await app.pullDown()
  await app.taps('增值税发票约定方式', '交货后先票后款')
  expect(app.text()).toContain('付款截止日<b>明天前')
})

test('a pull-down keeps what was typed, takes the rest from the record, and locks the consult switch', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.fill('备注', '急')
  await app.switchConsult()
  await app.changeRecord(({ orderDetails }) => Object.assign(orderDetails![0]!, { measureName: '理算', salePrice: 1 }))
  await app.pullDown()
  await app.switchConsult()
  expect(app.top().querySelector('[role=radio][aria-checked=true]')!.textContent).toContain('理算')
  expect([app.input('销售单价').value, app.field('备注').value]).toEqual(['4000', '急'])
  expect(app.text()).toContain('约定回款方式')
})

test('a sale price may begin with 0, which goes only when it is left alone', async () => {
  const app = await openSale(90201)
  const shown = []
  for (const text of ['0', '0.567', '0']) {
    await app.type('销售单价', text)
    shown.push(app.input('销售单价').value)
  }
  app.input('销售单价').dispatchEvent(new Event('blur'))
  await app.settle()
  expect([...shown, app.input('销售单价').value]).toEqual(['0', '0.56', '0', ''])
})

test('only a line that is gone is told as a success, and the last one leads to the orders', async () => {
  const app = await openSale(90202)
  const isSuccess = () => Boolean(document.querySelector('.van-toast--success'))
  await app.type('销售单价', '4100', 1)
  await app.steer('sale/deleteDetail', { body: { code: 0, msg: '不能删除' } })
  await app.taps('展开', '删除', '确定')
  expect([app.toast(), isSuccess()]).toEqual(['不能删除', false])
  await app.taps('删除', '确定')
  expect([app.toast(), isSuccess(), app.input('销售单价').value]).toEqual(['删除成功', true, '4100'])
  expect(app.text()).toContain('订单重量5.000吨')
  await app.taps('展开', '删除', '确定')
  expect(stack.map(({ path }) => path)).toEqual(['/pages/order/order'])
})

test('goods and depot are changed by choices only, and new grades bring their id', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.taps('修改信息', '去掉Q235B', '保存', '提交')
  expect(app.toast()).toBe('请选择牌号！')

  await app.taps('修改信息', '选择牌号', 'Q355B', 'SPHC', '确定')
  await app.search('规格', '5.75')
  await app.tap('5.75*1500*C')
  await app.search('品名', '没有这种')
  app.field('品名').dispatchEvent(new Event('blur'))
  await app.settle()
  expect(app.field('品名').value).toBe('热轧卷板')
  await app.tap('保存')
  await app.search('仓库', '沣南')
  await app.tap('沣南库')
  await app.steer('sale/apply', { body: { code: '-1' } })
  await app.taps('提交', '确定')
  await app.search('仓库', '')
  await app.taps('提交', '确定')
  expect(await app.forms()).toMatchObject([
    {
      'orderDetails[0].steName': '热轧卷板',
      'orderDetails[0].steSpec': '5.75*1500*C',
      'orderDetails[0].steQuality': 'Q355B或SPHC',
      'orderDetails[0].steQualityID': 15103,
      'orderDetails[0].depot': '沣南库',
      'orderDetails[0].depotID': expect.any(Number),
    },
    { 'orderDetails[0].depot': '', 'orderDetails[0].depotID': '' },
  ])
})

test('a grade that is taken back takes its id with it', async () => {
  const app = await openSale(90201)
  await app.complete()
  await app.taps('修改信息', '选择牌号', 'Q355B', 'SPHC', '确定', '保存')
  await app.steer('data/listSteQualityBySteName', { status: 502 })
  await app.taps('修改信息', '去掉SPHC', '保存')
  expect([app.toast(), app.text()]).toEqual(['网关错误!', expect.stringContaining('Q355B或SPHC')])
  const found = [
    { id: 7, qualityName: 'Q355B-Z15' },
    { id: 8, qualityName: 'Q355B' },
  ]
  await app.steer('data/listSteQualityBySteName', { body: found })
  await app.taps('保存', '提交', '确定')
  expect(await app.forms()).toMatchObject([
    { 'orderDetails[0].steQuality': 'Q355B', 'orderDetails[0].steQualityID': 8 },
  ])
})

test('a weight has two places, or as many as it was ordered with', async () => {
  const app = await openSale(90201)
  await app.type('重量', '12.345')
  expect(app.input('重量').value).toBe('12.34')

  await app.changeRecord(({ orderDetails }) => Object.assign(orderDetails![0]!, { weight: 10.456, realWeight: 10.456 }))
  await app.open('/pagesOrder/sale/sale', { orderID: 90201 })
  const shown = [app.input('重量').value]
  for (const text of ['10.456a', '10.45', '11.4567']) {
    await app.type('重量', text)
    shown.push(app.input('重量').value)
  }
  expect(shown).toEqual(['10.456', '10.456', '10.45', '11.456'])
  await app.complete()
  await app.taps('提交', '确定')
  expect(await app.forms()).toMatchObject([{ 'orderDetails[0].realWeight': '11.456' }])
})

test.each([
  [90201, '提交', '请选择增值税发票约定方式'],
  [90201, '删除', '确认删除该条明细吗？'],
  [90212, '取消', '是否确认取消？'],
  [90205, '提交', '附件加载中，请稍候！'],
])('only a negotiated contract waits for the files of its template: %d, %s', async (orderID, button, said) => {
  const app = await openSale(orderID)
  const load = app.hold('upload/reload')
  await app.pullDown()
  await app.tap(button)
  expect(app.toast() + app.text()).toContain(said)
  await load()
})

test('goods from the stock keep their weight and their grades', async () => {
  const app = await openSale(90206)
  expect(() => app.field('重量')).toThrow('no field')
  await app.taps('修改信息', '牌号', 'Q235B')
  expect(app.text()).toContain('牌号Q235B')
  expect(await app.sent('selectKsbSteSpec')).toEqual([])
})

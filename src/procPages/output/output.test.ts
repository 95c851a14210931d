import { describe, expect, test, vi } from 'vitest'
import { enterAs } from '@/gallery/enterAs'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { holdTimers, openSystem } from '../../../tests/openApp'

const owner = '江苏澜沣金属材料有限公司'
const receiver = '苏州恒岳机械制造有限公司'
const depot = '宝山钢材仓储园'
const debtor = '13800000013'
const topPath = () => stack.at(-1)!.path

async function openForm(account?: string) {
  const app = await openSystem('proc', account)
  await app.open('/procPages/index/index')
  await app.tap('申请提货')
  holdTimers({ shouldAdvanceTime: true })

  const form = {
    ...app,
    async pass(ms: number) {
      await vi.advanceTimersByTimeAsync(ms)
      await app.settle()
    },
    bodyOf: async (path: string) => (await app.sent(path)).at(-1)?.body as Record<string, unknown> | undefined,
    async chooseDepot(name = depot) {
      await app.tap('提货仓库 ')
      await app.tap(name)
    },
    /** Through the picker and back. */
    async take(bundles: string[], kind = '选库存') {
      await app.tap(kind)
      for (const bundle of bundles) await app.tap(bundle)
      await app.tap('插入')
      await back()
      await app.settle()
    },
    async search(label: string, text: string) {
      app.field(label).focus()
      await app.type(label, text)
      await form.pass(60)
    },
    async enter(label: string, text: string) {
      app.field(label).focus()
      await app.type(label, text)
      app.field(label).blur()
      await app.settle()
    },
    amounts: () => [...app.top().querySelectorAll<HTMLInputElement>('.amounts input')].map(({ value }) => value),
    async fillVehicle() {
      await form.search('提货车号', '沪A8')
      await app.tap('沪A88888')
      await app.upload(['card.jpg', 11])
      await app.upload(['licence.jpg', 12])
    },
    async fillGoods(bundles = ['P26C01501'], kind?: string) {
      await app.tap('现结')
      await form.chooseDepot()
      await form.take(bundles, kind)
    },
    async fillDelivery() {
      await app.tap('代运')
      await form.search('目的仓库', '昱衡')
      await app.tap('昱衡仓储园3号库')
      await app.tap('到货日期')
      await app.tap('确定')
    },
    async send() {
      await app.tap('提交')
      await app.tap('正确')
    },
  }
  return form
}
async function readyPickUp(account?: string) {
  const form = await openForm(account)
  await form.fillGoods()
  await form.fillDelivery()
  return form
}
async function readyTransfer(account?: string) {
  const form = await openForm(account)
  await form.tap('申请转货')
  await form.search('接收单位', '苏州恒岳机械')
  await form.tap(receiver)
  await form.fillGoods()
  return form
}

describe('a pick-up', () => {
  test('of part of a bundle is checked, filed once as entered, and ends on the success page', async () => {
    const form = await openForm()
    await form.fillGoods(['P26C01501', 'H26A03101'])
    await form.tap('过磅出库')
    await form.tap('隐藏牌号')
    await form.type('联系人', '周敏')
    await form.fillVehicle()
    await form.type('预提数量', '1')
    await form.tap('提交')
    await form.tap('不正确')
    expect(await form.sent('autoCheck')).toEqual([])
    expect(form.text()).toContain('预提数量：2 重量 14.860吨')

    await form.send()
    form.top().querySelector<HTMLElement>('.action-bar button')!.click()
    await form.settle()
    const bill = {
      wareHouseOutLines: [
        { stockID: 40003, quantity: '1.000', weight: '2.500' },
        { stockID: 40001, quantity: 1, weight: 12.36 },
      ],
      outRequire: '1,4',
      pickCorpID: 501,
      pickCorp: owner,
      shiprequirement: 1,
      depot,
      depotID: '21',
      ownerContact: '周敏',
      ownerTel: '13800000001',
      payType: 1,
      wareHouseOutMainCars: [expect.objectContaining({ transCarNo: '沪A88888', pickUser: '王建国' })],
      preOutFlag: 0,
    }
    const question = { depotID: 21, payType: 1, idsStr: '40003,40001', pickCorpID: 501 }
    expect(await form.bodyOf('autoCheck')).toEqual({ ...question, wareHouseOutMain: bill })
    const figure = expect.anything()
    expect((await form.sent('insertOutInfo')).map(({ body }) => body)).toEqual([
      { ...bill, owingSum: figure, restValue: figure, restWeight: figure },
    ])
    expect(storage.get('stockGoodsList')).toBeUndefined()

    await form.pass(2000)
    expect(form.text()).toContain('提货申请已提交成功')
    await form.tap('确定')
    expect(topPath()).toBe('/procPages/index/index')
  })

  test('of announced goods goes by their own ids, and takes no stock beside them', async () => {
    const form = await openForm()
    await form.fillGoods(['H26H08201'], '预提货')
    expect(await form.bodyOf('ForPreOut')).toEqual({ idsStr: '41003' })
    await form.tap('选库存')
    expect(form.toast()).toBe('已选库存出库明细，不能选择预提货！')
    expect(form.top().querySelector('[aria-label=提货明细] [aria-checked=true]')!.textContent).toContain('预提货')
    await form.fillVehicle()
    await form.send()
    expect(await form.bodyOf('insertOutInfoPre')).toMatchObject({
      wareHouseOutLines: [{ stockID: 41003 }],
      preOutFlag: 1,
    })
  })

  test('with delivery sends its way and no vehicles; these are kept, and their upload is no obstacle', async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.type('提货人', '王建国')
    const endUpload = form.hold('uploadMultipartFileList')
    await form.upload(['card.jpg'])
    await form.tap('提交')
    expect(form.toast()).toBe('附件上传中，请稍候！')
    await form.fillDelivery()
    await form.tap('自提')
    expect(form.field('提货人').value).toBe('王建国')
    await form.tap('代运')
    await form.send()

    const bill = await form.bodyOf('insertOutInfo')
    expect(bill).toMatchObject({
      shiprequirement: 2,
      startDepot: depot,
      startDepotid: 21,
      startPlaceName: '上海市上海市宝山区蕴川路2000号3号门',
      endDate: bill!.startDate,
      endDepot: '昱衡仓储园3号库',
      endDepotID: 23,
      endAddress: '江苏省无锡市惠山区钱桥街道金岸路66号',
    })
    expect(bill).not.toHaveProperty('wareHouseOutMainCars')
    expect(bill).not.toHaveProperty('preOutFlag')
    await endUpload()
  })

  test('says the first thing that is missing', async () => {
    const form = await openForm()
    async function lack() {
      await form.tap('提交')
      return form.toast()
    }
    await form.search('提货单位', '')
    expect(await lack()).toBe('提货单位不能为空！')
    await form.search('提货单位', '苏州恒岳机')
    expect(await lack()).toBe('提货单位尚未注册，请重新选择！')
    expect((await form.sent('selectCorpNameForOwner')).map(({ query }) => query.searchCode)).toEqual([owner])
    await form.search('提货单位', '苏州恒岳机械')
    await form.tap(receiver)
    expect(await lack()).toBe('提货仓库不能为空！')
    await form.chooseDepot()
    await form.tap('有货月结')
    expect(await lack()).toBe('请选择结算方式！')
    await form.tap('清仓结算')
    expect(await lack()).toBe('您还未选择货物！')
    await form.take(['P26C01501'])
    expect(await lack()).toBe('必须上传身份证行驶证！')
    await form.tap('代运')
    expect(await lack()).toBe('请输入到货地址！')
    await form.type('到货地址', '金岸路66号')
    expect(await lack()).toBe('请选择到货日期！')
    form.field('提货单位').focus()
    expect(await lack()).toBe('提货单位尚未注册，请重新选择！')
    expect(await form.sent('autoCheck')).toEqual([])
  })

  test('whose start has failed loads again, without overwriting what was typed', async () => {
    const form = await openForm()
    await form.tap('申请转货')
    await form.steer({ backend: 'proc', path: 'api/wareHouseOut/createOutInit', status: 500 })
    await form.tap('申请提货')
    await form.type('联系人', '周敏')
    await form.tap('重新加载')
    expect([form.field('提货单位').value, form.field('联系人').value]).toEqual([owner, '周敏'])
  })
})

describe('the goods', () => {
  test('keep their amounts over the camera and the picker; only new lines start full', async () => {
    const form = await openForm()
    await form.fillGoods(['L26B07201'])
    await form.enter('预提数量', '1000')
    document.dispatchEvent(new Event('visibilitychange'))
    await form.take(['P26C01501'])
    expect(form.amounts()).toEqual(['1000.000', '1.667', '4', '10'])

    await form.enter('预提数量', '3000')
    expect(form.amounts()).toEqual(['3000.000', '5.000', '4', '10'])
    await form.tap('删除L26B07201')
    await form.take(['L26B07201'])
    expect(form.amounts()).toEqual(['4', '10', '3000', '5'])
  })

  test.each(['typed', 'composed'])('are not sent in full when the tap refuses an amount just %s', async (how) => {
    const form = await readyPickUp()
    form.field('预提重量').focus()
    if (how === 'composed') form.field('预提重量').dispatchEvent(new Event('compositionstart'))
    await form.type('预提重量', '25')
    await form.tap('提交')
    expect(form.text()).not.toContain('提货单位检查')
    expect(form.toast()).toBe('预提重量不能大于库存重量！')
    expect(form.amounts()).toEqual(['4', '10'])
  })

  test('go with every choice of a depot, and with the tab', async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.chooseDepot()
    expect(form.text()).toContain('您还未选择货物')
    await form.take(['P26C01501'])
    await form.tap('申请转货')
    expect(stack.at(-1)!.title.value).toBe('申请转货')
    await form.take(['H26A03101', 'H26A03101'])
    expect(form.text()).toContain('H26A03101')
    expect(form.text()).not.toContain('P26C01501')
  })

  test("can't be chosen over the weight limit", async () => {
    const form = await openForm()
    const path = 'api/stock/checkIsOutWeightLimitByOwnerID'
    await form.steer({ backend: 'proc', path, body: { code: 200, message: '今日提货已达上限' } })
    await form.tap('请选择 >')
    expect(await form.bodyOf(path)).toEqual({ ownerID: 8801 })
    expect([form.toast(), topPath()]).toEqual(['今日提货已达上限', '/procPages/output/output'])
  })
})

describe('the picker', () => {
  test('without a depot narrows at the first tick, adds in steps, and gives the form its depot', async () => {
    const form = await openForm()
    await form.tap('请选择 >')
    await form.tap('G26D04402')
    expect(form.text()).not.toContain('H26A03101')
    await form.tap('插入')
    expect(form.toast()).toBe('请选择要插入的数据！')

    await form.tap('G26D04402')
    await form.tap('插入')
    expect(await form.bodyOf('ForOutBatch')).toMatchObject({ depotID: 22, idsStr: '540007', 'stock.outType': 1 })
    expect(form.text()).not.toContain('G26D04402')
    await form.tap('G26D04401')
    expect(form.text()).toContain('数量：1 重量：8.620吨')
    await form.tap('插入')
    await form.tap('返回', 1)
    expect(form.text()).toMatch(/提货仓库昆山板材加工配送中心.*G26D04402.*G26D04401/)
  })

  test("replaces the basket with another depot's goods", async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.tap('继续选择货物')
    await form.tap('查询')
    await form.tap('昆山板材加工配送中心')
    await form.tap('确定')
    await form.tap('G26D04401')
    await form.tap('插入')
    await form.tap('返回', 1)
    expect(form.text()).toMatch(/提货仓库昆山板材加工配送中心.*G26D04401/)
    expect(form.text()).not.toContain('P26C01501')
  })

  test('keeps the ticks and the basket when goods are refused', async () => {
    const form = await openForm()
    await form.fillGoods()
    await form.tap('选库存')
    await form.tap('H26A03101')
    const path = 'api/wareHouseOut/searchAllStockListByStockIDForDelivery'
    await form.steer({ backend: 'proc', path, body: { code: 400, data: '货物已被锁定' } })
    await form.tap('插入')
    expect(form.toast()).toBe('货物已被锁定')
    expect(form.text()).toContain('重量：12.360吨')
    expect(storage.get('stockGoodsList')).toHaveLength(1)
  })
})

describe('a transfer', () => {
  test("takes whole lines, and sends the owner's contact", async () => {
    const form = await readyTransfer()
    await form.type('联系人', '周敏')
    await form.tap('提交')
    expect(await form.bodyOf('autoCheckStockByOwnerIDForWeo')).toEqual({ depotID: 21, payType: 1, idsStr: '40003' })
    expect(await form.bodyOf('insertWeoInfo')).toMatchObject({
      exOwnerLines: [{ stockID: 40003, quantity: 4, weight: 10 }],
      receiveOwner: receiver,
      receiveOwnerID: 701,
      owner,
      ownerID: 501,
      ownerContact: '陈立群',
    })
    await form.pass(2000)
    expect(form.text()).toContain('转货申请已提交成功')
  })

  test('needs a chosen receiver other than the owner', async () => {
    const form = await readyTransfer()
    await form.search('接收单位', '苏州恒岳机械配')
    await form.tap('提交')
    expect(form.toast()).toBe('接收单位尚未注册，请重新选择！')
    await form.search('接收单位', '江苏澜沣金属')
    await form.tap(owner)
    expect([form.toast(), form.field('接收单位').value]).toEqual(['下家单位不能和上家单位相同', ''])
    await form.tap('提交')
    expect(form.toast()).toBe('接收单位不能为空！')
    expect(await form.sent('autoCheck')).toEqual([])
  })

  test('of a debtor is filed at once, and a refusal has its reason', async () => {
    const form = await readyTransfer(debtor)
    await form.steer({ backend: 'proc', path: 'api/wareHouseOut/insertWeoInfo', body: { code: 400, data: '库存不足' } })
    await form.tap('提交')
    expect(form.toast()).toBe('库存不足!')
  })
})

describe('filing', () => {
  test('every refusal says why and keeps the form, which can be sent again', async () => {
    const form = await readyPickUp()
    const check = 'api/stock/autoCheckStockByOwnerIDForOut'
    const insert = 'api/wareHouseOut/insertOutInfo'
    const credit = (type: string, message?: string) => ({ body: { code: 200, message: 'OK', data: { type, message } } })
    for (const [path, reply, told] of [
      [check, credit('error1'), '致电客服人员400-000-0000'],
      [check, credit('error2'), '请重新登录后操作！'],
      [check, credit('error5', '不显示'), '您公司存在超期未付款'],
      [check, credit('error7', '仓库盘点中'), '仓库盘点中'],
      [check, credit('error9'), '操作失败!'],
      [check, { body: { code: 500, message: '服务繁忙' } }, '服务繁忙'],
      [check, { status: 502 }, '网关错误!'],
      [insert, { body: { code: 200, message: '库存不足' } }, '库存不足'],
    ] as const) {
      await form.forget()
      await form.steer({ backend: 'proc', path, ...reply })
      await form.send()
      expect(form.toast()).toContain(told)
      await form.pass(3000)
      expect(await form.sent(insert)).toHaveLength(path === insert ? 1 : 0)
    }
    for (const lost of [{ status: 504 }, { body: '<p>页面迷失在茫茫人海</p>' }]) {
      await form.steer({ backend: 'proc', path: insert, ...lost })
      await form.send()
      expect(form.text()).toContain('提货申请可能已经提交')
      await form.tap('确定')
    }
    await form.send()
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/submit/success')
  })

  test('after the reminder of unpaid fees goes on for a user who has left, and leaves their next form alone', async () => {
    const form = await readyPickUp(debtor)
    await form.send()
    expect(form.toast()).toContain('您公司有现结未付款')
    await form.pass(1000)
    expect(await form.sent('insertOutInfo')).toEqual([])

    const answer = form.hold('insertOutInfo')
    await back()
    await form.pass(3000)
    await form.tap('申请提货')
    await form.fillGoods(['H26A03101'])
    await answer()
    expect(form.toast()).toBe('提货申请已提交成功')
    await form.pass(2000)
    expect(topPath()).toBe('/procPages/output/output')
    expect(storage.get('stockGoodsList')).toHaveLength(1)
    expect(await form.sent('insertOutInfo')).toMatchObject([{ backend: 'proc' }])
  })

  test.each([
    ['stays', () => {}],
    ['leaves the plant system meanwhile', () => back()?.then(() => enterAs('zoral'))],
  ])('after the reminder is sent once for a user who %s', async (_, goOn) => {
    const form = await readyPickUp(debtor)
    await form.send()
    await goOn()
    await form.pass(3000)
    expect(await form.sent('insertOutInfo')).toMatchObject([{ backend: 'proc' }])
  })

  test('sends nothing to another system that the user has gone over to during the check, and says so', async () => {
    const form = await readyPickUp(debtor)
    const answer = form.hold('autoCheckStockByOwnerIDForOut')
    await form.send()
    await back()
    await enterAs('zoral')
    await answer()
    await form.pass(3000)
    expect(await form.sent('insertOutInfo')).toEqual([])
    expect(form.toast()).toBe('提货申请没有提交：已离开Tevrin加工')
  })
})

/*
 * Plays the application form through its rendered pages and compares the requests that reach the
 * backend. Each test opens a fresh form, fills or breaks it step by step, and then reads toasts,
 * page text and recorded request bodies. Submitting runs in stages that the tests rely on: local
 * checks, for a pick-up a question to confirm, the credit check, and then the filing of the bill.
 * Calls that hold or steer an answer must come before the tap that causes the request.
 */
import { describe, expect, test } from 'vitest'
import { storage } from '@/shell/storage'
import { debtor, depot, openForm, owner, readyTransfer, receiver, topPath } from '../../../tests/plantApplication'

describe('a pick-up', () => {
  test('of part of a bundle is checked, filed once as entered, and ends on the success page', async () => {
    const form = await openForm()
    await form.fillGoods(['P26C01501', 'H26A03101'])
    // Tapped in the order 4, 1, while the bill below expects '1,4': the ids are sorted when it is
    // built.
    await form.tap('过磅出库')
    await form.tap('隐藏牌号')
    await form.type('联系人', '周敏')
    await form.fillVehicle()
    // One of 4 pieces weighing 10 tons is asked for, so the weight becomes 10 / 4 = 2.5. With the
    // untouched second bundle, 1 piece of 12.36 tons, the sum is 2 pieces and 14.860 tons.
    await form.type('预提数量', '1')
    await form.tap('提交')
    // Declining the summary must end the attempt before the credit check, hence the empty list of
    // requests.
    await form.tap('不正确')
    expect(await form.sent('autoCheckStockByOwnerIDForOut')).toEqual([])
    expect(form.text()).toContain('预提数量：2 重量 14.860吨')

    await form.send()
    // A second press directly after sending. The comparison below allows a single insertOutInfo,
    // so this press must not file the bill again.
    form.top().querySelector<HTMLElement>('.action-bar button')!.click()
    await form.settle()
    // The edited line carries texts with three decimals, while the untouched one keeps the numbers
    // from the stock.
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
    expect(await form.bodyOf('autoCheckStockByOwnerIDForOut')).toEqual({ ...question, wareHouseOutMain: bill })
    // Matches whatever is neither null nor undefined: the three sums have to be there, but their
    // values are left open.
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
    // Changing the kind is refused while lines are chosen, because one bill has one kind, and that
    // decides which ids are sent.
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
    // The upload stays open until the end of the test. It blocks submitting while the goods are
    // fetched with vehicles, and must no longer do so once delivery is chosen.
    const endUpload = form.hold('uploadMultipartFileList')
    await form.upload(['card.jpg'])
    await form.tap('提交')
    expect(form.toast()).toBe('附件上传中，请稍候！')
    await form.fillDelivery()
    // Going back and forth shows that the vehicle data outlives the change, although a delivery
    // leaves it out of the bill.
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
    // Vehicles and preOutFlag are left out as keys, not sent empty.
    expect(bill).not.toHaveProperty('wareHouseOutMainCars')
    expect(bill).not.toHaveProperty('preOutFlag')
    await endUpload()
  })

  // The gaps are closed one by one in the order of the checks, so each toast proves that the check
  // before it now passes.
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
    // One lookup, by the owner's full name, has been made so far; neither the empty nor the
    // partial name caused another.
    expect((await form.sent('selectCorpNameForOwner')).map(({ query }) => query.searchCode)).toEqual([owner])
    await form.search('提货单位', '苏州恒岳机械')
    await form.tap(receiver)
    expect(await lack()).toBe('提货仓库不能为空！')
    await form.chooseDepot()
    // Without a signed agreement this choice is refused and payType stays undefined, so the next
    // attempt still asks for a way of settling.
    await form.tap('有货月结')
    expect(await lack()).toBe('请选择结算方式！')
    await form.tap('清仓结算')
    expect(await lack()).toBe('您还未选择货物！')
    const marked = () => form.top().querySelector('[data-lacking]')?.textContent
    expect(marked()).toContain('请选择 >')
    await form.take(['P26C01501'])
    // The mark goes as soon as goods are taken, without another submit.
    expect(marked()).toBeUndefined()
    expect(await lack()).toBe('必须上传身份证行驶证！')
    // Delivery drops the demand for vehicle papers and brings in the address and the date instead.
    await form.tap('代运')
    expect(await lack()).toBe('请输入到货地址！')
    await form.type('到货地址', '金岸路66号')
    expect(await lack()).toBe('请选择到货日期！')
    await form.type('目的仓库', '昱衡')
    expect(await lack()).toBe('请从列表中选择目的仓库')
    await form.enter('目的仓库', '')
    // Focusing the field is enough for its company to count as unchosen, so the very first check
    // fails again although it had passed.
    form.field('提货单位').focus()
    expect(await lack()).toBe('提货单位尚未注册，请重新选择！')
    expect(await form.sent('autoCheckStockByOwnerIDForOut')).toEqual([])
  })

  test('whose start has failed loads again, without overwriting what was typed', async () => {
    const form = await openForm()
    await form.tap('申请转货')
    // Has to be set before the tap on 申请提货, since opening the form is what sends this request.
    await form.steer({ backend: 'proc', path: 'api/wareHouseOut/createOutInit', status: 500 })
    await form.tap('申请提货')
    await form.type('联系人', '周敏')
    // The agreement is still undefined after the failed start, which gives a different notice from
    // having none.
    await form.tap('有货月结')
    expect(form.toast()).toBe('月结协议尚未加载，请稍后再试')
    await form.tap('重新加载')
    // The retry fills in the owner but leaves the typed contact alone.
    expect([form.field('提货单位').value, form.field('联系人').value]).toEqual([owner, '周敏'])
  })

  test('goes out as it stood at the tap, also when its start comes late', async () => {
    const form = await openForm()
    await form.tap('申请转货')
    const answer = form.hold('createOutInit')
    await form.tap('申请提货')
    await form.search('提货单位', owner)
    await form.tap(owner)
    await form.fillGoods()
    await form.fillVehicle()
    await form.tap('提交')
    // The answer must arrive between submitting and confirming. Contact details it brings come too
    // late for this bill, which keeps the empty ones.
    await answer()
    await form.tap('正确')
    expect(await form.bodyOf('insertOutInfo')).toMatchObject({ ownerContact: '', ownerTel: '' })
  })
})

describe('a transfer', () => {
  test("takes whole lines, and sends the owner's contact", async () => {
    const form = await readyTransfer()
    await form.type('联系人', '周敏')
    await form.tap('提交')
    // Unlike a pick-up's, this question carries no bill with it.
    expect(await form.bodyOf('autoCheckStockByOwnerIDForWeo')).toEqual({ depotID: 21, payType: 1, idsStr: '40003' })
    // The contact is the one from the owner's record, not the one typed above, and the line goes
    // out with its full 4 pieces and 10 tons.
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
    // One character more than the registered name: a text that resembles a company is not a
    // choice.
    await form.search('接收单位', '苏州恒岳机械配')
    await form.tap('提交')
    expect(form.toast()).toBe('接收单位尚未注册，请重新选择！')
    await form.search('接收单位', '江苏澜沣金属')
    // Choosing the owner empties the field, so the next submit reports it as empty, not as
    // unregistered.
    await form.tap(owner)
    expect([form.toast(), form.field('接收单位').value]).toEqual(['下家单位不能和上家单位相同', ''])
    await form.tap('提交')
    expect(form.toast()).toBe('接收单位不能为空！')
    expect(await form.sent('autoCheckStockByOwnerIDForOut')).toEqual([])
  })

  test('of a debtor is filed at once, and a refusal has its reason', async () => {
    const form = await readyTransfer(debtor)
    // The refusal comes with a successful HTTP status and code 400 in the body; its `data` is
    // shown with an exclamation mark added.
    await form.steer({ backend: 'proc', path: 'api/wareHouseOut/insertWeoInfo', body: { code: 400, data: '库存不足' } })
    await form.tap('提交')
    expect(form.toast()).toBe('库存不足!')
  })
})

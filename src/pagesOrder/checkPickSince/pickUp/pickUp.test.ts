/*
 * Drives the pick-up form and the list of its applications by taps, typing and uploads, then
 * checks the requests sent, the toasts and the open pages. The form cases file ticked lines and
 * follow the list that takes the form's place; the list cases cover states, bills of lading,
 * deletion and uploaded letters. Replies are steered or held before the tap that asks for them,
 * and a held one arrives when the function returned by hold is called.
 */
import { describe, expect, test } from 'vitest'
import { back, stack } from '@/shell/pages'
import { openSystem, type OpenedApp } from '../../../../tests/openApp'

const form = '/pagesOrder/checkPickSince/checkPickSince'
const list = '/pagesOrder/checkPickSince/pickSinceList'
const insert = 'sign/insertPickSinceMainLinesteel'
/**
 * Leaves out the bottom page of the stack and shortens the others to the last part of their path.
 */
const pile = () => stack.slice(1).map(({ path }) => path.split('/').at(-1))

async function openForm(orderID: number, transType?: number) {
  const app = await openSystem('zoral')
  await app.open(form, { orderID, transType })
  return app
}
/**
 * The spaces in the name and the phone number are deliberate input: the request is expected to
 * carry both without them. The last tap ticks the first line.
 */
async function fillIn(app: OpenedApp) {
  await app.type('提货人', ' 周大勇 ')
  await app.type('提货人电话', '136 0000 1234')
  await app.tap('热轧卷板')
}
/**
 * `at` counts the decimal inputs of the page from 0, whether their lines are ticked or not.
 * Setting the value fires no event, so the input event has to be dispatched by hand.
 */
async function typeWeight(app: OpenedApp, at: number, text: string) {
  const input = app.top().querySelectorAll<HTMLInputElement>('input[inputmode=decimal]')[at]!
  input.value = text
  input.dispatchEvent(new Event('input'))
  await app.settle()
}

describe('the form', () => {
  test('files the ticked lines once and gives way to the list, whose arrow leads to a new form of the same kind', async () => {
    const app = await openForm(90104, 4)
    await fillIn(app)
    await app.tap('热轧卷板', 2)
    await typeWeight(app, 0, '9.1t')
    await typeWeight(app, 2, '8.2')
    // 9.1 + 8.2 makes 17.3: the "t" is dropped, and the middle line, which is not ticked, adds
    // nothing.
    expect(app.text()).toContain('已选2，共17.300吨')
    await app.tap('出库码单中显示货物单价', 1)

    // Holding the reply keeps the first request under way while the button is clicked again; the
    // single query expected below shows that the second click files nothing.
    const release = app.hold(insert)
    await app.tap('提交申请')
    app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
    await release()
    await app.settle()
    // The unticked line still sends its weight, as stocks[1], but no stockID, and so the indexes
    // keep to the lines of the form.
    expect((await app.sent(insert)).map(({ query }) => query)).toEqual([
      {
        'order.id': '90104',
        supplierID: '',
        returnUrl: '',
        'picksinceMain.billType': '1',
        'picksinceMain.billTypeName': '提货',
        'picksinceMain.transcarNo': '',
        'picksinceMain.transUser': '周大勇',
        'picksinceMain.transUserCard': '',
        'picksinceMain.transTel': '13600001234',
        'picksinceMain.customer': '沈清和',
        'picksinceMain.customerTel': '13900000022',
        'picksinceMain.isPrice': '1',
        'picksinceMain.newOwnerID': expect.stringMatching(/^\d+$/),
        'picksinceMain.newOwner': '湖州澜庭门窗有限公司',
        'stocks[0].weight': '9.1',
        'stocks[0].stockID': expect.stringMatching(/001$/),
        'stocks[1].weight': '10',
        'stocks[2].weight': '8.2',
        'stocks[2].stockID': expect.stringMatching(/003$/),
      },
    ])
    expect(app.toast()).toBe('提交成功!')
    // The form is gone from the pile, so the list's arrow has no old form to return to and has to
    // open a new one.
    expect(pile()).toEqual(['pickSinceList'])

    await app.tap('返回')
    expect(pile()).toEqual(['checkPickSince'])
    expect(app.field('提货人').value).toBe('')
    expect(app.text()).toContain('自提申请记录（1）')
    expect(app.text().match(/K104-\d/g)).toEqual(['K104-2'])
  })

  test('only type 2 offers both kinds, and only an order that the customer fetches has the button', async () => {
    const app = await openForm(90109, 2)
    expect(app.text()).toContain('提货车号')
    await app.tap('转货权')
    expect(app.text()).toContain('接收货主湖州澜庭门窗有限公司')
    await app.tap('全选')
    await app.tap('提交申请')
    expect((await app.sent(insert))[0]!.query).toMatchObject({ 'picksinceMain.billTypeName': '转货权' })

    // No transType is given here, and the page shows the receiving owner without tabs or a submit
    // button.
    await app.open(form, { orderID: 90107 })
    expect(app.text()).toContain('接收货主')
    expect(app.top().querySelector('[role=tab]')).toBeNull()
    expect(app.text()).not.toContain('提交申请')
  })

  test('refusals, a failure and a look at the records keep all that was typed', async () => {
    const app = await openForm(90104, 4)
    await fillIn(app)
    await app.type('客户联系人', '沈经理')
    // This line is not ticked, yet its empty weight is refused.
    await typeWeight(app, 1, '')
    await app.tap('提交申请')
    expect(app.toast()).toBe('第2行签收单重量有误!')

    await typeWeight(app, 1, '10')
    // The weight stays at 40 through the next two attempts, so their steered replies alone account
    // for the different messages.
    await typeWeight(app, 0, '40')
    await app.tap('提交申请')
    expect(app.toast()).toBe('成品运输重量不能超过入库重量的10%')
    await app.steer({ backend: 'zoral', path: insert, body: -1 })
    await app.tap('提交申请')
    expect(app.toast()).toBe('提交失败!')
    // A 504 leaves open whether the application was stored, so the page says that it may have been
    // and leads to the records.
    await app.steer({ backend: 'zoral', path: insert, status: 504 })
    await app.tap('提交申请')
    expect(app.text()).toContain('申请可能已经提交')
    await app.tap('查看记录')
    await app.tap('返回')

    await app.tap('自提申请记录')
    await app.forget()
    await app.tap('返回')
    expect(pile()).toEqual(['checkPickSince'])
    // Coming back asks the server once more, and the answer must not overwrite the contact or the
    // weight typed before.
    expect(await app.sent('checkPickSince')).toHaveLength(1)
    expect(app.field('客户联系人').value).toBe('沈经理')
    expect(app.text()).toContain('已选1，共40.000吨')
  })

  test('reminds of the originals once, and of the letter while the application is already on its way', async () => {
    const app = await openForm(90106, 6)
    expect(app.text()).toMatch(/^大侠.*4\.自提委托书原件，请于\d{4}-/)
    await app.tap('我知道了')
    await app.tap('自提申请记录')
    await app.tap('返回')
    // This tap follows the return directly, with no reminder to dismiss first.
    await app.tap('全选')

    await app.tap('提交申请')
    // The request is out before the notice is dismissed, but the list has to wait for that
    // dismissal.
    expect(await app.sent(insert)).toHaveLength(1)
    expect(app.text()).toContain('必须要上传盖章委托书才能提货')
    expect(pile()).toEqual(['checkPickSince'])
    await app.tap('我知道了')
    await app.settle()
    expect(pile()).toEqual(['pickSinceList'])
  })
})

describe('the list', () => {
  // `before` runs ahead of the list's opening, so it can put a page beneath it or hold the replies
  // to its first requests.
  async function openList(orderID: number, before?: (app: OpenedApp) => unknown) {
    const app = await openSystem('zoral')
    await before?.(app)
    await app.open(list, { orderID })
    // Queried anew at each call, so states and counts follow the page after a deletion or an
    // upload.
    const cards = () => [...app.top().querySelectorAll('.card')]
    return {
      ...app,
      cards,
      states: () => cards().map((card) => card.querySelector('.tag')?.textContent),
      buttons: (at: number) => [...cards()[at]!.querySelectorAll('.van-button')].map((one) => one.textContent.trim()),
    }
  }

  test('tells each state, and offers what can be done in it', async () => {
    const app = await openList(90106)
    expect(app.states()).toEqual(['未审核', '审核中', '退回', '审核通过', '审核通过', '审核通过', '审核通过'])
    // Cards 3, 4 and 6 share the state 审核通过 and still differ in their buttons, so the state alone
    // does not decide what is offered.
    expect([0, 3, 4, 6].map(app.buttons)).toEqual([
      ['删除', '打印查看'],
      ['开提单', '打印查看'],
      ['打印查看'],
      ['提单查看'],
    ])

    // The second such button belongs to an application without a stamped letter; the first, tapped
    // next, opens the bill.
    await app.tap('开提单', 1)
    expect(app.toast()).toBe('尚未上传客户盖章的自提委托书')
    await app.tap('开提单')
    expect(stack.at(-1)!.params).toEqual({ orderID: 90106, mid: 9010658, zt: 1 })
    await back()
    await app.settle()
    await app.tap('打印查看')
    expect(stack.at(-1)!.params).toEqual({ id: 9010655, type: 7, orderID: 90106 })
    await back()
    await app.settle()
    await app.tap('提单查看')
    expect(stack.at(-1)!.params).toEqual({ id: 9010660, type: 5, orderID: 90106, purID: 9010652 })
  })

  test('an order of the linked platform is only shown', async () => {
    const app = await openList(90111)
    expect(app.cards()).toHaveLength(2)
    expect(app.top().querySelectorAll('.card button')).toHaveLength(0)
  })

  test('a deleted application goes with its letters; after a refusal it stays', async () => {
    const app = await openList(90106)
    // The steered refusal serves one request, so the same tap succeeds the second time.
    await app.steer({ backend: 'zoral', path: 'sign/delPicksince', body: -1 })
    await app.tap('删除')
    expect([app.toast(), app.cards().length]).toEqual(['删除失败!', 7])
    await app.tap('删除')
    expect([app.toast(), app.cards().length]).toEqual(['删除成功!', 6])
    expect(app.states()[0]).toBe('审核中')
    expect(app.cards()[0]!.querySelectorAll('img')).toHaveLength(1)

    // This reply is never released: the deletion and the way to the bill must do without it.
    app.hold('trans/checkPickSince')
    await app.tap('删除')
    await app.tap('开提单')
    expect(pile()).toEqual(['pickSinceList', 'mackBill'])
  })

  // In each case the upload succeeds and the request that files the letter fails. A 500 leaves the
  // result open, hence the advice to check first, while -1 is a plain refusal.
  test.each([
    [{ status: 500 }, '没有收到结果，操作可能已经完成，请先核对'],
    [{ status: 403 }, '请求错误'],
    [{ body: -1 }, '委托书已上传，但没有提交审核'],
  ])('a letter is under review only once it is filed: %o', async (failure, toast) => {
    const app = await openList(90106)
    await app.steer({ backend: 'zoral', path: 'sign/addAdminIndex', ...failure })
    await app.upload(['letter.jpg'])
    expect(app.toast()).toBe(toast)
    // The reload takes the state from the server, which shows that the card had not moved on by
    // itself.
    await stack.at(-1)!.fire('pullDown')
    await app.settle()
    expect(app.states()[0]).toBe('未审核')

    await app.tap('重新提交')
    expect(app.states()[0]).toBe('审核中')
    expect(app.text()).not.toContain('没有提交审核')
  })

  test.each([
    ['filed', undefined, '审核中'],
    ['not filed when that is refused', { body: -1 }, '未审核'],
  ])('two letters that are chosen together are stored, and %s by one request', async (_, reply, state) => {
    const app = await openList(90106)
    if (reply) await app.steer({ backend: 'zoral', path: 'sign/addAdminIndex', ...reply })
    // Held so that the upload's own toast can be seen before the filing is answered.
    const answer = app.hold('sign/addAdminIndex')
    await app.upload(['a.jpg', 1], ['b.jpg', 2])
    expect(app.toast()).toBe('上传附件成功')
    await answer()
    expect([app.states()[0], (await app.sent('addAdminIndex')).length]).toEqual([state, 1])
    // Both pictures stay on the card even when the filing is refused.
    expect(app.cards()[0]!.querySelectorAll('img')).toHaveLength(2)
  })

  test('whoever leaves a letter that has failed reads that it goes', async () => {
    // The order page lies beneath the list, so that there is a page to go back to, and the message
    // is read there.
    const app = await openList(90106, (opened) => opened.open('/pages/order/orderDetail', { orderID: 90106 }))
    await app.steer({ backend: 'upload', path: 'upload/uploadMultipartFileList', status: 500 })
    await app.upload(['letter.jpg'])
    await app.tap('返回')
    expect(app.text()).toContain('没有上传成功的附件不会保留')
  })

  test('every letter files its application, also when the page has been left, but not a returned one', async () => {
    const app = await openList(90106, (opened) => opened.open('/pages/order/orderDetail', { orderID: 90106 }))
    async function addLetter(at: number) {
      await app.tap('添加附件', at)
      await app.tap('从相册选择')
      await app.choose(['letter.jpg'])
    }
    // Card 2 has been returned, so its letter files nothing. Cards 1 and 0 follow in that order,
    // which gives 9010656 before 9010655.
    await addLetter(2)
    await addLetter(1)
    const release = app.hold('/sandbox/upload/')
    await addLetter(0)
    // The page is left while the last upload is still held, so its application is filed after the
    // list has gone.
    await back()
    await release()
    const filed = await app.sent('addAdminIndex')
    expect(filed.map(({ query }) => query['adminIndex.allBillID'])).toEqual(['9010656', '9010655'])
  })

  test('a tap needs no answer for other cards, and takes no letter for missing that has yet to load', async () => {
    // One hold for each of the two requests that the list makes on opening; neither is released.
    const app = await openList(90106, (opened) => [opened.hold('upload/reload'), opened.hold('upload/reload')])
    expect(await app.sent('upload/reload')).toHaveLength(2)
    await app.tap('开提单')
    expect(pile()).toEqual(['pickSinceList', 'mackBill'])
  })

  test('a bill of lading whose letters come late opens over no other page', async () => {
    const app = await openList(90106, (opened) => [opened.hold('upload/reload'), opened.hold('upload/reload')])
    // A third hold, for the request that the tap itself makes. By the time it is answered the
    // print page is on top, and the bill must not open over it.
    const answer = app.hold('upload/reload')
    await app.tap('开提单')
    await app.tap('打印查看')
    await answer()
    expect(pile()).toEqual(['pickSinceList', 'printPage'])
  })
})

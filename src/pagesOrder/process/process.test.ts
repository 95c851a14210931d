/*
 * Plays a user on the page for processing orders, from picking goods and giving them products,
 * through the form, to the filed request. The tests act through labels and buttons, then check
 * what the top page shows, what the toast says and what was sent. Order matters: the form comes up
 * once 确定 has accepted the goods, so ticks and products go before any of its fields.
 */
import { expect, test, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, openSystem } from '../../../tests/openApp'

const path = '/pagesOrder/process/process'

async function openStage(orderID = 90121) {
  const app = await openSystem('zoral')
  await app.open(path, { orderID })
  const cards = () => [...app.top().querySelectorAll('.goods')]
  const click = async (element: Element | null | undefined) => {
    ;(element as HTMLElement).click()
    await app.settle()
  }
  /** A field of one of the open line's products. */
  const input = (label: string, product = 0) => {
    const fields = [...app.top().querySelectorAll('.product')[product]!.querySelectorAll('.van-field')]
    return fields
      .find((field) => field.textContent.startsWith(label))!
      .querySelector<HTMLInputElement>('input, textarea')!
  }
  const page = {
    ...app,
    input,
    tick: (line: number) => click(cards()[line]!.querySelector('.van-checkbox')),
    // Positions count from 0, while the messages on the page count from 1: position 3 is 第4条.
    ticked: () => cards().flatMap((card, at) => (card.querySelector('[aria-checked=true]') ? [at] : [])),
    add: (line: number) => app.tap('增加成品', line),
    // Setting the value alone tells the page nothing, hence the input event. Leaving the field is
    // what normally settles a size, so `leave: false` shows what happens without that.
    async enter(label: string, text: string, { product = 0, leave = true } = {}) {
      const field = input(label, product)
      field.value = text
      field.dispatchEvent(new Event('input', { bubbles: true }))
      await app.settle()
      if (leave) field.dispatchEvent(new Event('blur'))
      await app.settle()
    },
    async choosePlant(name: string) {
      app.field('加工单位').dispatchEvent(new Event('focus'))
      await app.settle()
      await app.tap(`${name}———`)
    },
    async choose(label: string, ...texts: string[]) {
      await click(app.field(label))
      for (const text of texts) await app.tap(text)
    },
    async fillForm(price = '60') {
      await page.choosePlant('无锡祁衡板材加工厂')
      await app.type('加工单价', price)
      await page.choose('加工方式', '横切')
      await page.choose('包装要求', '裸包装')
    },
    async reachForm(price?: string) {
      await page.tick(0)
      await page.add(0)
      await app.tap('确定')
      await page.fillForm(price)
    },
    stepBack: () => click([...app.top().querySelectorAll('header .back')].at(-1)),
    async fire(hook: 'pullDown' | 'return') {
      await stack.at(-1)!.fire(hook)
      await app.settle()
    },
    // Requests add up, so after two submits both bodies are here in order.
    filed: async () => (await app.sent('saveProcFinal')).map(({ body }) => body as Record<string, unknown>),
  }
  return page
}

test('an order is filed once as it was entered, and then stands among the confirmations', async () => {
  const app = await openStage()
  await app.add(0)
  await app.tick(2)
  await app.add(2)
  await app.enter('规格', '12*2000*4000')
  await app.enter('数量', '10')
  await app.tap('自动计算重量')
  // The second product takes what the first one leaves: ten pieces weigh 6.280, and 6.280 + 3.72
  // is the full 10.000.
  await app.add(2)
  await app.enter('重量', '3.72', { product: 1 })
  await app.tap('自动计算数量', 1)
  expect(app.text()).toContain('重量合计：10.000吨，余0.000吨可供加工')
  await app.tap('确定')
  await app.fillForm()
  await app.choose('贴膜要求', '仓库供膜', '双面贴膜', '黑白膜', '4S')
  await app.choose('木架/铁架', '仓库标准')
  await app.type('备注要求', '轻放\n防潮')

  // The clock is taken over before the submit, so that the delay it starts can be skipped below.
  holdTimers({ shouldAdvanceTime: true })
  await Promise.all([app.tap('提交'), app.tap('提交')])
  expect(app.toast()).toBe('提交成功,请及时申请支付加工费用!')
  const [sent, ...more] = await app.filed()
  expect(more).toEqual([])
  // The size was typed with thickness 12 but goes out with the input's 10, and the line break in
  // the remark goes out as a break tag.
  expect(sent).toMatchObject({
    'procBillMain.orderID': '90121',
    'procBillMain.procCorp': '无锡祁衡板材加工厂',
    'procBillMain.procCorpID': '3005',
    'procBillMain.receiveDepotID': '801',
    'procBillMain.balanceTypeName': '供方统结 ',
    'procBillMain.custContact': '陈立群',
    'procBillMain.procType': '162',
    'procBillMain.notice': '',
    'procBillMain.tmRequire': '仓库供膜-双面贴膜-黑白膜-4S',
    'procBillMain.mjOrtj': '仓库标准',
    'procBillMain.procRequireMent': '轻放<br/>防潮',
    'procBillMain.outRequireMent': expect.stringMatching(/^1\.上机前.*请电联；<br\/>2\./),
    'order.isPavex': 0,
    'procBillProducts[0].stockID': '9012154003',
    'procBillProducts[0].steSpec': '10*2000*4000',
    'procBillProducts[0].weight': '6.280',
    'procBillProducts[1].quantity': '3',
  })
  // Goods are numbered by their place in the list and products in sequence, so the third line
  // files `stocks[2]` beside products 0 and 1. A third product or another line's stock would show
  // up here.
  expect(Object.keys(sent!).filter((key) => /^stocks|\[2]/.test(key))).toEqual([
    'stocks[2].stockID',
    'stocks[2].weight',
  ])

  await vi.advanceTimersByTimeAsync(3000)
  await app.settle()
  expect(app.text()).toMatch(/加工单明细.*无锡祁衡板材加工厂/)
  expect(stack.filter((page) => page.path === path)).toHaveLength(1)
  await app.tap('下加工单')
  expect(app.top().querySelectorAll('.goods')).toHaveLength(5)
  expect(app.text()).not.toContain('重量合计')
})

test('the first step wants goods of one depot, each with a product', async () => {
  const app = await openStage()
  await app.tap('确定')
  expect(app.toast()).toBe('请选择加工投料!')
  // The fifth line lies in another depot, so its tick is refused and the first two stay.
  for (const line of [1, 3, 4]) await app.tick(line)
  expect([app.toast(), app.ticked()]).toEqual(['不同仓库的货物不能一起加工!', [1, 3]])
  await app.add(1)
  await app.tap('确定')
  expect(app.toast()).toBe('选中的第4条投料没有新增成品!')
  await app.add(3)
  await app.enter('规格', 'Φ25', { leave: false })
  expect(app.toast()).toBe('非厚*宽*长的规格不允许修改')
})

test('a weight that can’t be worked out yet leads to what is missing', async () => {
  const app = await openStage()
  await app.add(2)
  // The added product already has a name and a plate size, so the quantity is the first thing
  // missing.
  await app.tap('自动计算重量')
  expect(document.activeElement).toBe(app.input('数量'))
})

test('a worked-out weight has to fit, and the totals follow a deletion', async () => {
  const app = await openStage()
  await app.add(2)
  await app.enter('重量', '4')
  await app.add(2)
  // With 4 of 10 tons taken, five pieces are heavier than the 6 left, so both figures are emptied.
  await app.enter('数量', '5', { product: 1 })
  await app.tap('自动计算重量', 1)
  expect([app.toast(), app.input('数量', 1).value, app.input('重量', 1).value]).toEqual(['可用原卷重量不足', '', ''])
  await app.tick(2)
  await app.tap('确定')
  expect(app.toast()).toBe('可用原卷重量不足，请重新填写成品的数量或重量!')
  await app.enter('重量', '1', { product: 1 })
  // The first tap asks and the second confirms: one product goes, and the remaining 1 leaves 9 of
  // 10.
  await app.tap('删除')
  await app.tap('删除')
  expect(app.text()).toContain('重量合计：1.000吨，余9.000吨可供加工')
})

test('a size is held to its thickness also when its field goes away without being left', async () => {
  const app = await openStage()
  await app.tick(2)
  await app.add(2)
  await app.enter('规格', '12*1000*4000', { leave: false })
  // The step changes with no blur sent, yet the typed 12 has to be back at 10 afterwards.
  await app.tap('确定')
  await app.stepBack()
  expect(app.input('规格').value).toBe('10*1000*4000')
})

test('a wrong coil is refused at its line, until it is deleted', async () => {
  const app = await openStage()
  await app.tick(0)
  await app.add(0)
  await app.add(0)
  // This size lacks the C of a coil. It stays as typed, so that the user can mend it.
  await app.enter('规格', '4.75*1500')
  expect(app.text()).toContain('输入有误，请按正确的钢板或钢卷的规格输入')
  await app.tap('关闭')
  await app.enter('规格', '4.75*750*C', { product: 1 })
  // Folded away, the wrong product has no field on show; the refused submit has to open its line
  // again.
  await app.tap('收起')
  await app.tap('确定')
  await app.fillForm()
  await app.tap('提交')
  expect([app.toast(), app.input('规格').value]).toEqual(['成品规格输入有误,请检查!', '4.75*1500'])
  await app.tap('删除')
  await app.tap('删除')
  await app.tap('确定')
  await app.tap('提交')
  expect(await app.filed()).toMatchObject([{ 'procBillProducts[0].steSpec': '4.75*750*C' }])
})

test('a refused quantity stays marked until it is another one, also one that is worked out', async () => {
  const app = await openStage()
  await app.tick(2)
  await app.add(2)
  await app.enter('数量', '50')
  await app.tap('自动计算重量')
  await app.tap('确定')
  const marked = () => app.top().querySelector('[data-lacking]')?.textContent
  expect(marked()).toContain('数量')
  // The mark is on the quantity, so a new weight alone doesn't lift it.
  await app.enter('重量', '5')
  expect(marked()).toContain('数量')
  await app.tap('自动计算数量')
  await vi.waitFor(() => expect(marked()).toBeUndefined())
})

test('a plant that was chosen for other goods, or a name that was typed over, is not sent', async () => {
  const app = await openStage()
  await app.reachForm()
  await app.stepBack()
  // The plant was chosen for the first line's depot. Swapping to the fifth line leaves it in the
  // form, though it no longer fits.
  await app.tick(0)
  await app.tick(4)
  await app.add(4)
  await app.enter('品名', '别的')
  expect(app.text()).toContain('请从列表中选择品名')
  await app.tap('确定')
  await app.tap('提交')
  expect(app.toast()).toBe('加工接收仓库和选中的加工投料仓库不一致，请先进行短驳!')
  await app.type('加工单位', '')
  await app.tap('提交')
  expect(app.toast()).toBe('加工单位不能空!')
  await app.choosePlant('上海沣南仓储有限公司')
  await app.tap('提交')
  expect(app.toast()).toBe('请输入选中的第5条投料的第1的成品的品名!')
  expect(await app.filed()).toEqual([])
})

test('only a pull-down on the list of inputs starts over, and only when it brings goods', async () => {
  const app = await openStage()
  await app.reachForm()
  // Opening the page has asked for the goods already; with that forgotten, the empty list below
  // means that the pull sent nothing.
  await app.forget()
  await app.fire('pullDown')
  expect(await app.sent('procIndex')).toEqual([])
  await app.fire('return')
  expect(app.field('加工单价').value).toBe('60.00')
  await app.stepBack()
  await app.tap('加工确认')
  await app.fire('pullDown')
  await app.tap('下加工单')
  await app.steer({ backend: 'zoral', path: 'wechat/proc/procIndex', status: 500 })
  await app.fire('pullDown')
  expect([app.ticked(), app.input('规格').value]).toEqual([[0], '4.75*1500*C'])

  const release = app.hold('procIndex')
  // The pull can't end before its answer is let go, so awaiting it here would hang. What is typed
  // meanwhile has to outlast the answer.
  const pulled = app.fire('pullDown')
  await app.enter('数量', '7')
  await release()
  await pulled
  expect(app.input('数量').value).toBe('7')

  await app.fire('pullDown')
  await app.tap('继续填写')
  expect([app.ticked(), app.input('数量').value]).toEqual([[0], '7'])
  await app.fire('pullDown')
  await app.tap('重新选择')
  expect([app.ticked(), app.text().includes('重量合计')]).toEqual([[], false])
})

test('ticked goods that are gone after a return are told of, also behind the prompt of the wallet', async () => {
  const app = await openStage(90105)
  await app.reachForm('50')
  await app.tap('提交')
  // The goods are gone while the wallet still has money, so the change turns up behind an open
  // prompt.
  const body = { code: 200, data: { stocks: [], qkywmlv: { cbMoney: 900 }, availablePavexMoney: 9999 } }
  await app.steer({ backend: 'zoral', path: 'wechat/proc/procIndex', body })
  await app.fire('return')
  expect(app.toast()).toBe('所选资源已有变动，请核对后重新提交！')
  await app.tap('立即使用')
  expect(app.text()).toContain('暂无信息')
  expect(await app.filed()).toEqual([])
})

test('the wallet covers a thin margin only when the user says so', async () => {
  const app = await openStage(90105)
  await app.reachForm('50')
  await app.tap('提交')
  await app.tap('暂时不用')
  expect(await app.filed()).toEqual([])
  await app.tap('提交')
  await app.fire('return')
  await app.tap('立即使用')
  expect(await app.filed()).toMatchObject([{ 'order.isPavex': 22, 'order.pavexMoney': 448.4 }])
})

// A row gives the reply, the message and the button that closes its dialog; without a button the
// message is a toast. The code may come as text or as a number.
test.each([
  [{ body: '-6' }, '存在审核中的代加工', undefined],
  [{ body: -7 }, '货物金额大于客户到款金额', '关闭'],
  [{ body: { code: 500 } }, '操作失败,请联系Tevrin客服!', '关闭'],
  [{ status: 500 }, '加工单可能已经提交', '查看加工单'],
])('the answer %o says why and keeps the form', async (reply, text, close) => {
  const app = await openStage()
  await app.reachForm()
  await app.steer({ backend: 'zoral', path: 'proc/saveProcFinal', ...reply })
  await app.tap('提交')
  expect(close ? app.text() : app.toast()).toContain(text)
  if (close) await app.tap(close)
  // After a server error the order may have been filed all the same, so the user is led to the
  // confirmations first and can still go back to the form.
  if (close === '查看加工单') {
    expect(app.top().querySelector('[aria-selected=true]')!.textContent).toContain('加工确认')
    await app.tap('返回')
  }
  await app.tap('提交')
  const [first, second] = await app.filed()
  expect(second).toEqual(first)
})

test('the calculator estimates a coil, and keeps its result over what it refuses', async () => {
  const app = await openStage()
  await app.tap('订单明细')
  await app.tap('外径计算器')
  await app.type('内径(mm)：', '508')
  await app.type('卷宽(mm)：', '1250')
  expect(app.text()).toMatch(/外径约：0m ?壁厚约：0cm/)
  await app.type('卷重(T)：', '20')
  // The wall is half of what the outer width has over the inner: (1.69 - 0.508) / 2 is 0.591 m,
  // shown as 59cm.
  expect(app.text()).toMatch(/外径约：1.69m ?壁厚约：59cm/)
  await app.type('中切(次)：', '1')
  await app.type('卷重(T)：', '41')
  expect(app.toast()).toBe('请输入0与40之间数值')
  await app.type('中切(次)：', '1.5')
  expect(app.toast()).toBe('请中切栏输入数字！比如1、2')
  // One cut halves the coil, hence 1.25m and (1.25 - 0.508) / 2, shown as 37cm. The refused 41 and
  // 1.5 leave that result standing.
  expect(app.text()).toMatch(/外径约：1.25m ?壁厚约：37cm/)
  await app.tap('清空')
  expect([app.field('内径(mm)：').value, app.text().includes('外径约：0m')]).toEqual(['200', true])
})

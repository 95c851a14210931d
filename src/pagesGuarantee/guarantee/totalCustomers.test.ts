/*
 * Fills in and submits the guarantee application for a company as a user would, then compares the
 * request, the toast and the pages left on the stack. The helper openForm opens the page with the
 * timers held, complete enters what is needed besides the company, and filed reads back the
 * applications that went out. Replies are steered or held before the tap that asks for them, so
 * that order has to be kept when a test is changed. Time moves by hand, which is why steps that
 * wait on a delay advance it first.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'

const path = '/pagesGuarantee/guarantee/totalCustomers'
const insert = 'guarantee/insertApplyGuprantee'
const customer = '南通昱泽船舶配套有限公司'
await loadScreens(path, '/pagesGuarantee/guarantee/customerDetail', '/pagesGuarantee/guarantee/totalApply')
await import('@/shell/layers/RegionPicker.vue')

async function openForm(corp = customer, account?: string) {
  const app = await openSystem('zoral', account)
  holdTimers()
  await app.open(path, { corp })
  return app
}
async function complete(app: OpenedApp) {
  await app.type('申请金额', '1200.5')
  await app.type('详细地址', '友谊路1号')
  app.field('本人通讯地址').click()
  await app.settle()
  // The address is picked and not typed: province, city and district are tapped in turn, and the
  // last tap gives the consent.
  for (const text of ['江苏省', '无锡市', '锡山区', '我已阅读并同意']) await app.tap(text)
}
async function search(app: OpenedApp, text: string) {
  await app.type('担保单位', text)
  await vi.advanceTimersByTimeAsync(50)
  await app.settle()
}
/**
 * Strips the prefix from the keys, so applyGuarantee.corp is compared as corp; a key without it
 * stays as it is.
 */
const filed = async (app: OpenedApp) =>
  (await app.sent(insert)).map(({ query }) =>
    Object.fromEntries(Object.entries(query).map(([key, value]) => [key.replace(/^applyGuarantee\./, ''), value])),
  )

test('an application goes once, for the very company, and the records take its place', async () => {
  const app = await openForm()
  expect(app.field('担保单位').value).toBe(customer)
  await complete(app)
  expect(app.text()).toContain('壹仟贰佰元伍角整')
  await app.tap('远程核保')

  // Holding the answer catches the form between sending and knowing. Going back then raises a
  // question, and choosing to wait must leave the pending request free to finish with its toast.
  const release = app.hold(insert)
  await app.tap('提交申请')
  app.outwait()
  await app.tap('返回')
  await app.tap('继续等待')
  await release()
  expect(app.toast()).toBe('提交成功!')
  // The page is still there after the success, so a second tap is possible. The single entry
  // expected below shows that it files nothing more.
  await app.tap('提交申请')
  // The amount goes out as plain 1200.5, without the separators of the field. The dates have no
  // leading zeros: 2024-3-5 matches, 2024-03-05 does not.
  expect(await filed(app)).toEqual([
    {
      id: '122101',
      suggestMoney: '3000000',
      valuationAmount: '',
      recordType: '2',
      userName: '陈立群',
      mobile: '13800000001',
      cardNo: '310104198503120018',
      selfAddress: '江苏省/无锡市/锡山区友谊路1号',
      corp: customer,
      corpID: '3008',
      guaraneeEntityType: '',
      guaraneeEntity: '',
      maxMoney: '1200.5',
      guaranteeType: '1',
      isRemotely: '1',
      signZoneID: '22',
      signZoneName: '上海',
      address: settings.signZoneAddresses[22],
      startDate: expect.stringMatching(/^\d{4}-[1-9]\d?-[1-9]\d?$/),
      endDate: expect.stringMatching(/^\d{4}-[1-9]\d?-[1-9]\d?$/),
    },
  ])
  await vi.advanceTimersByTimeAsync(1500)
  await app.settle()
  expect(stack.slice(1).map((page) => page.path)).toEqual(['/pagesGuarantee/guarantee/customerDetail'])
})

test('typing drops the company at once; an entity that was chosen is still sent', async () => {
  const app = await openForm('A&B钢铁#1厂')
  await complete(app)
  app.field('请选择担保主体').click()
  await app.settle()
  await app.tap(settings.guaranteeEntityNames[1]!)

  // The submit follows without time for a search. The typing itself has to drop the company chosen
  // before, or its id would be filed under the new name.
  await app.enter('担保单位', '没有这家')
  await app.tap('提交申请')
  expect([app.toast(), app.field('担保单位').value]).toEqual(['担保单位不存在，请重新检索！', '没有这家'])
  await search(app, '没有这家公司')
  // The row that reports no match is no company, so tapping it must leave the typed text alone.
  await app.tap('没有数据...')
  expect(app.field('担保单位').value).toBe('没有这家公司')

  await search(app, '湖州澜庭')
  await app.tap('湖州澜庭门窗有限公司')
  expect(app.text()).not.toContain('请选择担保主体')
  await app.type('申请金额', '500000')
  await app.tap('提交申请')
  // The new company offers no choice of entity, yet the earlier one goes along: index 1 is sent as
  // type '2'. One entry also shows that the refused tap sent nothing.
  expect(await filed(app)).toMatchObject([
    {
      corp: '湖州澜庭门窗有限公司',
      corpID: '3013',
      guaraneeEntityType: '2',
      guaraneeEntity: settings.guaranteeEntityNames[1],
    },
  ])
})

test('a late answer leaves what has been typed', async () => {
  const app = await openSystem('zoral')
  holdTimers()
  // Held before the page opens, because the look-up of the company in the params starts with the
  // page.
  const release = app.hold('listCorpNew')
  await app.open(path, { corp: customer })
  await app.type('担保单位', '湖州')
  await release()
  expect(app.field('担保单位').value).toBe('湖州')
})

test('refusals and a lost answer keep the form', async () => {
  const app = await openForm()
  await complete(app)
  // The code may be a number or a string, as '-2' shows, and both have to find their text. The
  // form is filled in once for the whole loop, so a refusal that cleared it would fail the next
  // round.
  for (const [body, text] of [
    [-4, '您申请的总额担保评审还在审核中…'],
    [-1, '提交失败,请联系Tevrin客服'],
    ['-2', '该客户的担保评审还在审核中…'],
    [-3, '您申请的担保金额小于使用中的担保金额，请重新申请!'],
  ]) {
    await app.steer({ backend: 'zoral', path: insert, body })
    await app.tap('提交申请')
    expect(app.toast()).toBe(text)
  }
  await app.steer({ backend: 'zoral', path: insert, status: 504 })
  await app.tap('提交申请')
  expect(app.text()).toContain('担保申请可能已经提交')
  await app.tap('确定')
  // Five requests: four refusals and the one whose answer was lost.
  expect([app.field('申请金额').value, (await filed(app)).length]).toEqual(['1,200.50', 5])

  // The records tell that it has arrived.
  holdTimers()
  await app.steer({ backend: 'zoral', path: insert, status: 504, booked: true })
  await app.tap('提交申请')
  expect(app.toast()).toBe('提交成功!')
  await app.pass(1500)
  expect(app.text()).toContain(customer)
})

test('the header is there without data, and a merchant without a guarantee has 0 of 0', async () => {
  const app = await openSystem('zoral', '13800000004')
  // The failure is used up by the first request, so the reload gets real data without further
  // steering.
  await app.steer({ backend: 'zoral', path: 'wechat/guarantee/dbsq', status: 500 })
  await app.open(path, { corp: '' })
  expect(app.text()).toMatch(/担保管理.*保证函模板.*没有加载成功/)
  await app.tap('重新加载')
  expect(app.text()).toMatch(/0\.00 ?\/0\.00.*申请记录（0）/)
  expect(await app.sent('listCorpNew')).toEqual([])
  await app.type('申请金额', '1')
  await app.tap('提交申请')
  expect(app.toast()).toBe('申请金额不得大于个人总额额度!')
})

test('only a form that has been begun asks before it is left', async () => {
  const app = await openForm()
  await app.tap('单位担保申请')
  // No question came up: a company that was brought by the params does not count as a form begun.
  expect(app.field('担保单位').value).toBe('')

  await app.type('申请金额', '5')
  await app.tap('返回')
  await app.tap('继续填写')
  expect(app.field('申请金额').value).toBe('5.00')
  await vi.advanceTimersByTimeAsync(1000)
  await app.tap('总额申请')
  await app.tap('离开')
  expect(stack.slice(1).map((page) => page.path)).toEqual(['/pagesGuarantee/guarantee/totalApply'])
})

test('a form without an answer can be left, and the outcome is told elsewhere', async () => {
  const app = await openForm()
  await complete(app)
  const answer = app.hold(insert)
  await app.tap('提交申请')
  app.outwait()
  await app.tap('返回')
  expect(app.text()).toContain('填写的内容可能已经提交')
  await app.tap('离开')
  expect(stack.at(-1)!.path).not.toBe(path)
  await answer()
  // The form has gone by now, so the toast puts the name of the application before the result.
  expect(app.toast()).toBe('客户担保申请：提交成功!')
})

test('a refusal by status frees the form', async () => {
  const app = await openForm()
  await complete(app)
  await app.steer({ backend: 'zoral', path: insert, status: 403, body: { msg: '账号已停用' } })
  const answer = app.hold(insert)
  await app.tap('提交申请')
  app.outwait()
  await app.tap('返回')
  expect(app.text()).toContain('正在提交')
  await answer() // the question has had its answer too
  expect([app.toast(), app.text().includes('正在提交')]).toEqual(['账号已停用', false])
  await app.tap('返回')
  // Going back asks about giving up the input again, no longer about a pending request, so the
  // refusal has ended the sending state.
  expect(app.text()).toContain('放弃填写？')
})

/*
 * Covers what happens to applications once they are filed: how the history shows them, and how an
 * approver grants or returns them. Approving repeats the admission check before it sends
 * `applyVoicePermit`, while a return goes out with its reason. Held answers prove that a second
 * tap in the meantime sends nothing.
 */
import { expect, test } from 'vitest'
import { open, ordinary, pile } from '../../../../tests/invoiceScreens'

test('applications show their states, and lead to their lines', async () => {
  // A granted application has three looks: a number gives 已通过, null gives 审核中, and an empty string
  // no tag. A returned one shows its reason only if there is one. The first has a seeded ID,
  // because its lines are opened below.
  const pickMains = [
    { id: 9012560, permit: '0' },
    { id: 2, permit: 1, voiceNO: 'N77' },
    { id: 3, permit: 1, voiceNO: null, remark: '加急' },
    { id: 4, permit: 1, voiceNO: '' },
    { id: 5, permit: -1, remark: '抬头有误' },
    { id: 6, permit: -1, remark: '' },
  ]
  const app = await open('invoiceHistory', ordinary, { pickMains })
  const states = [...app.top().querySelectorAll('.card')].map((card) => card.querySelector('.tag')?.textContent)
  expect(states).toEqual(['开票中', '已通过', '审核中', undefined, '被退回', '被退回'])
  expect(app.text().match(/申请开票 N77|（原因：.*?）/g)).toEqual(['申请开票 N77', '（原因：抬头有误）'])
  await app.tap('查看')
  expect(app.text()).toMatch(/^90125发票申请详情.*已收货.*9.500.*38,475.00/)
})

test('one approval counts at a time, for the card that was tapped', async () => {
  const list = [
    { id: 9012562, permit: 0, applyMoney: 1 },
    { id: 9012560, permit: 0, applyWeight: 12.3456, applyMoney: 234.5 },
  ]
  const app = await open('invoiceSpHistory', ordinary, { pager: { list } })
  expect(app.text()).toContain('12.346吨')
  await app.reply('sign/isCanVoice', -6)
  await app.tap('同意', 1)
  const answer = app.hold('applyVoicePermit')
  await app.tap('确定')
  // This tap is on the first card while the second's approval is under way. Neither a check nor an
  // approval for 9012562 may follow.
  await app.tap('同意')
  await answer()
  expect(await app.queries('isCanVoice')).toEqual([
    { 'applyVoiceMain.orderID': '90125', 'applyVoiceMain.voiceSum': '234.5' },
  ])
  expect(await app.queries('applyVoicePermit')).toEqual([
    { 'applyVoiceMain.id': '9012560', 'applyVoiceMain.isgross': '1' },
  ])
  expect(pile()).toEqual(['invoiceApply'])
})

test('an approval that is refused or gets no answer stays on the list; a used-up quota is told with the success', async () => {
  const app = await open('invoiceSpHistory', ordinary, { isMonthgap: 1, pager: { list: [{ id: 9012560 }] } })
  await app.tap('查看')
  expect(app.text()).toMatch(/开票重量\(吨\)9.500.*开票金额\(元\)38,475.00/)
  await app.tap('返回')
  await app.reply('sign/applyVoicePermit', -1)
  await app.tap('同意')
  expect(app.toast()).toBe('提交失败,请联系Tevrin客服')

  await app.fail('sign/applyVoicePermit')
  // The reload after the unanswered approval brings another card. The next approval has to go by
  // that card's ID and not by the old one.
  await app.reply('wechat/sign/checkPickLineSteel', { data: { isMonthgap: 1, pager: { list: [{ id: 9012562 }] } } })
  await app.tap('同意')
  expect(app.text()).toContain('审批可能已经提交')
  await app.tap('确定')
  await app.tap('同意')
  expect(app.toast()).toMatch(/本月我司开票缺口已超额.*操作成功/)
  expect((await app.queries('applyVoicePermit')).at(-1)).toMatchObject({ 'applyVoiceMain.id': '9012562' })
})

test('a return needs its reason, keeps it when refused, and frees the lines of the form below', async () => {
  const app = await open('invoiceApply')
  await app.tap('开票审批记录')
  await app.tap('不同意', 1)
  await app.type('请输入不同意原因', ' ')
  await app.tap('提交')
  // A reason of blanks counts as none, and nothing is sent.
  expect([app.toast(), await app.sent('applyVoiceBack')]).toEqual(['请填写退回原因', []])

  await app.type('请输入不同意原因', '单价有误')
  await app.reply('sign/applyVoiceBack', 0)
  await app.tap('提交')
  expect(app.toast()).toBe('提交失败,请联系Tevrin客服!')
  const answer = app.hold('applyVoiceBack')
  await app.tap('提交')
  app.top().querySelector<HTMLElement>('.reason .van-button--primary')!.click()
  await answer()
  const sent = { 'applyVoiceMain.id': '9012560', 'applyVoiceMain.remark': '单价有误' }
  // One request was refused and one accepted. Both carry the same reason, so it wasn't lost in
  // between, and the click during the wait added no third.
  expect(await app.queries('applyVoiceBack')).toEqual([sent, sent])
  expect([app.toast(), pile(), app.top().querySelectorAll('.line').length]).toEqual(['退回成功！', ['invoiceApply'], 5])
})

/*
 * Takes the invoice form from its first refusal to a saved application, and on through approval
 * and the records. A submit passes the form's own rules, then `isCanVoice`, then a last question,
 * and only then `saveApplyVoice`; the requests sent to the two show where it stopped. `openFilled`
 * gives a form that gets past the rules, so a test can begin at the admission check. Answers are
 * held to test double taps, replaced to test verdicts, and failed to test what the user is told
 * when the outcome is unknown.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { checkPickLineSteel, type Invoicing } from '@/api/order/sign'
import { settings } from '@/settings'
import { stack } from '@/shell/pages'
import { answered } from '@/shell/request'
import { open, ordinary, pile } from '../../../../tests/invoiceScreens'

const monthEnd = '请当月最后一个工作日的5点前收回进项发票'
const lastQuestion = '提交开票申请后的货物明细将不得进行补差操作。'

/**
 * The courier has no default and nothing is ticked at first, so without these two taps a submit
 * would be refused before it asked the back-end.
 */
async function openFilled(orderID = ordinary, changes?: Invoicing) {
  const app = await open('invoiceApply', orderID, changes, 9)
  await app.tap('顺丰快递')
  await app.tap('全选')
  return app
}

test('an application is checked and saved once, approved, and found with its number', async () => {
  const app = await open('invoiceApply')
  await app.tap('提交')
  expect(app.toast()).toBe('请选择收票邮寄方式！')
  await app.tap('顺丰快递')
  await app.tap('千克')
  app.top().querySelector<HTMLElement>('[role=switch]')!.click()
  await app.type('开票备注', ' 加急 & 盖章 ')
  await app.tick(2, 0)

  // The second click falls while the check is unanswered. One check and one save in the end show
  // that it was ignored.
  const answer = app.hold('isCanVoice')
  await app.tap('提交')
  app.top().querySelector<HTMLElement>('.action-bar .van-button')!.click()
  await answer()
  expect(app.text()).toContain(lastQuestion)
  await app.tap('确定')
  const saved = await app.queries('saveApplyVoice')
  // The whole request is compared, so an extra key would fail too. The unticked middle line sends
  // nothing, yet the third keeps its index 2: the keys go by a line's place among all the lines.
  expect(saved).toEqual([
    {
      'applyVoiceMain.isgross': '0',
      'applyVoiceMain.voiceSum': '80000.00',
      'applyVoiceMain.orderID': '90125',
      'applyVoiceMain.getDate': expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      'applyVoiceMain.isSpec': '1',
      'applyVoiceMain.tempUnit': '15040',
      'applyVoiceMain.taxRate': '13',
      'applyVoiceMain.sendType': '0',
      'applyVoiceMain.expressType': '1',
      'applyVoiceMain.remark': '加急 & 盖章',
      contact: '沈清和',
      contactTel: '13900000022',
      corp: '湖州澜庭门窗有限公司',
      contactAddress: '浙江省湖州市澜庭路8号',
      'corpVoiceInfo.corpName': '湖州澜庭门窗有限公司',
      ...Object.fromEntries(
        ['id', 'taxNo', 'addr', 'bankAccount', 'accountNo', 'tel'].map((key) => [
          `corpVoiceInfo.${key}`,
          expect.any(String),
        ]),
      ),
      'pickBillLines[0].id': '9012557001',
      'pickBillLines[2].id': '9012557003',
    },
  ])
  // The check is asked with the very fields that are then saved.
  expect(await app.queries('isCanVoice')).toEqual(saved)
  expect([app.toast(), pile()]).toEqual(['操作成功', ['invoiceHistory']])

  await vi.waitFor(() => expect(app.text()).toContain('发票申请记录'))
  await app.tap('返回')
  // Two of the three lines have been applied for, so one is left on the form.
  expect([pile(), app.top().querySelectorAll('.line').length]).toEqual([['invoiceApply'], 1])
  await app.tap('开票审批记录')
  const cards = [...app.top().querySelectorAll('.card')]
  // The list holds other applications as well, so the card is found by its amount and its place
  // picks the button.
  await app.tap(
    '同意',
    cards.findIndex((card) => card.textContent.includes('80,000.00')),
  )
  expect([app.toast(), pile()]).toEqual(['操作成功', ['invoiceApply']])
  await app.decide()
  await app.tap('申请记录')
  expect(app.text().match(/已通过\s?申请开票 \w+/g)!.length).toBeGreaterThan(1)
  expect(app.text().match(/开票中/g)).toHaveLength(2)
})

test('fees go into the total, and only the expected loss has a key', async () => {
  const app = await open('invoiceApply', 90126)
  await app.tap('自取')
  expect(app.text()).toContain(settings.invoicePickupAddress)
  // Rows 0 and 1 are the lines and the fees come after them. A fee by itself has no weight, so the
  // submit is refused for want of a line.
  await app.tick(4)
  await app.tap('提交')
  expect(app.toast()).toBe('请选择收货明细！')
  await app.tick(0, 1)
  // The button already reads 全不选 with two fees unticked, because it follows the lines. The amount
  // is 80,000 for the lines and 3,000 for the fee.
  expect(app.foot()).toContain('全不选开票重量：20.000吨开票金额：83,000.00元')
  await app.tap('全不选')
  expect(app.foot()).toContain('0.000吨开票金额：0.00元')
  await app.tap('全选')
  expect(app.foot()).toContain('85,060.50元')

  await app.tap('提交')
  await app.tap('取消')
  // Takes out the expected loss: 85,060.50 less 1,200.50 is 83,860.00. Unticking a fee also turns
  // the button back to 全选, though all lines are still ticked.
  await app.tick(2)
  expect(app.foot()).toMatch(/^全选.*83,860.00元/)
  await app.tap('提交')
  await app.tap('确定')
  const asked = await app.queries('isCanVoice')
  expect(asked.map((query) => [query['applyVoiceMain.voiceSum'], query.penaltyInterest])).toEqual([
    ['85060.50', '1200.5'],
    ['83860.00', undefined],
  ])
  // Picking up needs no courier, and the field is then sent as 0.
  expect(await app.queries('saveApplyVoice')).toMatchObject([{ 'applyVoiceMain.expressType': '0' }])
  expect(pile()).toEqual(['invoiceHistory'])
})

test('outside its window, or for a blocked user, there is nothing to submit', async () => {
  const app = await open('invoiceApply', 90127)
  expect([app.foot(), app.text()]).toEqual([
    '请在当月26日前提交开票申请',
    expect.stringContaining('节假日提前;请在当月26日前提交开票申请'),
  ])

  // The name of the seeded user is read from the back-end's answer. With an empty list of orders
  // the entry blocks that user for every order.
  const seeded = await checkPickLineSteel(ordinary)
  const userName = (answered(seeded) && seeded.data?.sessionUser?.userName) || ''
  settings.invoiceSubmitBlockedUsers.push({ userName, orderIDs: [] })
  // The settings are shared, so the entry is removed even if the test fails.
  onTestFinished(() => void settings.invoiceSubmitBlockedUsers.pop())
  await app.open('/pagesOrder/sign/invoiceApply', { orderID: ordinary })
  // The text ends with the amount, so no submit button follows it.
  expect(app.foot()).toMatch(/^全选.*元$/)
})

test('a customer who has to pay first is told of in the notice and at the tap', async () => {
  const app = await openFilled(90129)
  expect(app.text()).toContain('您已选择“交货后先款后票"的开票方式')
  await app.tap('提交')
  // The dialog comes from the form's own rules, before the back-end is asked.
  expect([app.text(), await app.sent('isCanVoice')]).toEqual([expect.stringContaining('我知道了'), []])
})

test('each verdict of the admission check has its text, and the two steps differ in two', async () => {
  // The third entry is the approval's text where it differs from the application's. One code is
  // given as a string, since codes match whatever their type, and an answer that is no known code
  // gets the general text.
  const verdicts = [
    [-1, '存在应收款'],
    [-2, '分红将进行扣除', '所在区域开票额度不足'],
    [-3, '大于1000元'],
    [-4, '已超过30天'],
    [-5, '暂未全部收回'],
    [-7, '^Pavex余额不足', '^余额不足'],
    ['-8', '签收单原件'],
    [{ code: 500 }, '参数错误'],
  ] as const
  const app = await openFilled()
  for (const button of ['提交', '同意']) {
    if (button === '同意') await app.tap('开票审批记录')
    for (const [result, text, ofApproval = text] of verdicts) {
      await app.reply('sign/isCanVoice', result)
      await app.tap(button)
      expect(app.toast()).toMatch(new RegExp(button === '同意' ? ofApproval : text))
    }
    // A check without an answer gives no verdict, so the failed request's own message is what the
    // user sees.
    await app.fail('sign/isCanVoice')
    await app.tap(button)
    expect(app.toast()).toBe('网关超时!')
  }
  expect([await app.sent('saveApplyVoice'), await app.sent('applyVoicePermit')]).toEqual([[], []])
})

test('the month-end question leads to a save with isgross 1, which the next check is told', async () => {
  const app = await openFilled(ordinary, { loginUserInfo: { classify: '0' }, isMonthgap: '1' })
  await app.reply('sign/isCanVoice', -6)
  await app.tap('提交')
  await app.tap('取消')
  // For a user with `classify` 0, -3 leads to the month-end question just as -6 does, instead of
  // to a refusal.
  await app.reply('sign/isCanVoice', -3)
  await app.reply('sign/saveApplyVoice', -1)
  await app.tap('提交')
  expect(app.text()).toContain(monthEnd)
  await app.tap('确定')
  await app.tap('确定')
  expect(app.toast()).toBe('操作失败,请联系管理员')

  // The consent given before the refused save is still told to this check, hence the third 1. The
  // check now answers 0, so the save goes out with `isgross` 0, and the notice about the queue
  // stands before the last question.
  await app.tap('提交')
  expect(app.text()).toMatch(new RegExp(`本月我司开票缺口已超额.*${lastQuestion}`))
  await app.tap('确定')
  const told = async (path: string) => (await app.queries(path)).map((query) => query['applyVoiceMain.isgross'])
  expect([await told('isCanVoice'), await told('saveApplyVoice')]).toEqual([
    ['0', '0', '1'],
    ['1', '0'],
  ])
})

test('a save without an answer may have been filed: the lines come anew, and all input stays', async () => {
  const app = await openFilled(90126)
  await app.type('联系人', '周敏')
  await app.fail('sign/saveApplyVoice')
  await app.tap('提交')
  await app.tap('确定')
  expect(app.text()).toContain('开票申请可能已经提交')
  await app.tap('查看记录')
  expect(app.text()).toContain('发票申请记录')
  // Only requests made after the return count, so the assertion below shows that coming back loads
  // the lines anew. The ticks and the typed contact must outlast that load.
  await app.forget()
  await app.tap('返回')
  expect(await app.sent('checkPickLineSteel')).not.toEqual([])
  expect([app.field('联系人').value, app.foot()]).toEqual(['周敏', expect.stringMatching(/^全不选.*85,060.50元/)])
})

test.each([
  ['the same lines', [40000, 40000], ['85060.50']],
  ['another amount', [40000, 123.45], []],
  ['no lines', [], []],
])('a load that brings %s while the question is open: only what is shown is saved', async (_, amounts, saved) => {
  const app = await openFilled(90126)
  const seeded = await checkPickLineSteel(90126)
  const data = (answered(seeded) && seeded.data) || {}
  // Changes nothing but the lines. The fees of 5,060.50 stay, so the first row still comes to
  // 85,060.50.
  const pickBillLines = amounts.map((applyMoney, at) => ({ ...data.pickBillLines![at], applyMoney }))
  await app.tap('提交')
  await app.reply('wechat/sign/checkPickLineSteel', { data: { ...data, pickBillLines } })
  // Makes the page load again under the open question. A confirmation then holds only if it fits
  // what the user was shown; otherwise nothing is saved and the user is asked to look again.
  await stack.at(-1)!.fire('return')
  await app.settle()
  await app.tap('确定')
  expect((await app.queries('saveApplyVoice')).map((query) => query['applyVoiceMain.voiceSum'])).toEqual(saved)
  expect(app.toast()).toBe(saved.length ? '操作成功' : '开票信息已更新，请核对后重新提交！')
})

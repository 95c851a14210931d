/*
 * Follows a merchant through the review of a new customer: the notes, the company's name, the
 * steps of the form, submission and the list, up to the staff's decision. The helpers below work
 * on the visible page and wait for the step they lead to, so their calls have to follow the order
 * of the form. Two checks also set a limit to the work that quick touches and typing may cause.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, press, says, card, choose, isOn, pile, agree, addPhoto, staffDecide, workFor, workForKeys } =
  stepsOn(opened)

const slot = (name: string) => top().getByRole('region', { name, exact: true })
const input = (label: string) => top().getByRole('textbox', { name: label, exact: true })
const chip = (label: string, choice: string) =>
  top().locator(`[aria-label="${label}"]:visible`).getByText(choice, { exact: true }).tap()
const step = (name: string) => top().getByLabel('评审步骤').getByText(name)
/**
 * Both conditions must hold for one element: it bears the step's name and is marked as the current
 * one.
 */
const isAt = (name: string) => step(name).and(top().locator('[aria-current]')).waitFor()

/** A bare touch: looking for a locator's element would count as the page's work. */
async function touchOf(target: Locator) {
  // The place is fixed here, so the target must not move before the touch. A box at x 20 that is
  // 80 wide is touched at 60.
  const { x, y, width, height } = (await target.boundingBox())!
  return () => opened.page.touchscreen.tap(x + width / 2, y + height / 2)
}

async function fill(texts: { [label: string]: string }) {
  for (const [label, text] of Object.entries(texts)) await input(label).fill(text)
}

/**
 * The form begins at a different step for each kind of review, so the caller names the one to
 * expect.
 */
async function confirmCompany(name: string, firstStep: string) {
  await input('公司名称').fill(name)
  await press('确认公司名称')
  await isAt(firstStep)
}

async function goOnTo(name: string) {
  await press('下一步')
  await isAt(name)
}

/** All that the look-ups leave to the merchant, whatever the kind. */
async function fillRealName() {
  await fill({ 手机号码: '13700005001' })
  await choose('企业性质', '民营')
  await top().locator('input[inputmode=email]').fill('office@lanyue.example')
  await choose('行业分类', '机械制造类企业')
  await chip('业务类型', '欠款')
  await chip('企业类别', '终端客户')
  await fill({ 固定电话: '0510-83205001', 固定电话所属部门: '采购部', 公司传真: '0510-83205002' })
  await fill({ 业务代理人: '周砚', 代理人手机号: '13700005002' })
}

test('a merchant puts a new customer forward, and finds on top of the list what was entered', async () => {
  const name = '无锡澜岳机械制造有限公司'
  // With the staff kept from deciding, the review stays at its first node until staffDecide is
  // called near the end.
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pages/resource/resource')
  await tap('新增评审')
  await isOn('reviewNotes')
  await press('我已阅读')
  await isOn('addVipReview')
  await confirmCompany(name, '准入资格')
  await goOnTo('实名认证信息')

  // This leaves out 实控人手机号, which the refusal below asks for.
  await fillRealName()
  await addPhoto(slot('验资资料'))
  // The field that was left out lies far below.
  await press('下一步')
  await says('请输入实控人电话!')
  // Positions count from the top of the window, which is 740 high, so these bounds mean that the
  // field has been brought into view. While it has no box, the comparison is false and the poll
  // goes on.
  await expect
    .poll(async () => (await input('实控人手机号').boundingBox())?.y)
    .toSatisfy((y: number) => y > 85 && y < 650)
  await fill({ 实控人手机号: '13700005003' })
  await goOnTo('评审资料')

  await choose('销售渠道', '国内销售')
  await chip('厂房性质', '无法确认')
  await tap('1000-3000')
  await tap('热轧')
  await chip('设备类型', '国产')
  await chip('成品类型', '精细加工')
  await fill({ 期望额度: '320', 期望账期: '45', 情况说明: '厂区生产正常，订单稳定' })
  await goOnTo('现场资料')

  // The wait has to begin before the tap, or the chooser's event could be missed.
  const chooser = opened.page.waitForEvent('filechooser')
  await top().getByLabel('添加附件').locator('visible=true').tap()
  await (await chooser).setFiles('sandbox/samples/yard.mp4')
  await opened.page.getByText('上传附件成功').waitFor()

  // The steps are touched in quick succession, ending on the one where the form is submitted.
  const tour = ['实名认证信息', '评审资料', '实名认证信息', '评审资料', '现场资料']
  const work = await workFor(await Promise.all(tour.map((label) => touchOf(step(label)))))
  await isAt('现场资料')
  expect(work).toBeLessThan(100)

  await tap('我已阅读并同意')
  await press('提交评审')
  await agree('您确定要提交吗？')
  await says('提交成功')
  await isOn('reviewList')
  // The form's own pages must be gone from the pile, so that one step back from the list leads to
  // where the journey began.
  expect((await pile()).slice(-2)).toEqual(['resource', 'reviewList'])
  await top().locator('.card').first().filter({ hasText: name }).getByText('第1节点').waitFor()

  await press('评审中', card(name))
  await isOn('vipDateUpload')
  await top().locator('video').first().waitFor()
  expect(await input('情况说明').inputValue()).toBe('厂区生产正常，订单稳定')
  await tap('基本资料')
  // The first of these was never typed in this test; the others were entered or chosen in
  // fillRealName.
  for (const text of ['91320206MA1W7K3X01', '0510-83205001', 'office@lanyue.example', '机械制造类企业']) {
    await top().getByText(text).waitFor()
  }
  expect(await input('业务代理人').inputValue()).toBe('周砚')
  await top().getByText('coil.jpg').waitFor()

  await opened.page.goBack()
  await isOn('reviewList')
  await staffDecide()
  await card(name).getByText('审批结束').waitFor()
  await opened.page.goBack()
  await isOn('resource')
})

test('five depot cards keep up with typing, and a refusal opens the one that it means', async () => {
  await opened.open('/pagesReview/addReview/addProcLocaLReview?index=3')
  await confirmCompany('常熟沣港仓储有限公司', '实名认证信息')
  await fillRealName()
  await goOnTo('评审资料')
  // One card is there from the start, so four taps make five, from depot0 to depot4. The typing
  // then goes into the last.
  for (let cards = 1; cards < 5; cards++) await top().getByRole('button', { name: '新增' }).tap()

  const work = await workForKeys(top().locator('[data-part=depot4]').getByLabel('详细地址'), 'Harbour Road 18')
  expect(work).toBeLessThan(100)

  await press('下一步')
  await says('第1条请填写正确的仓库信息简称')
  // The message counts cards from 1 and the parts count from 0, so its first card is depot0. The
  // typing was done in depot4, so the form has to move back up to it.
  const first = top().locator('[data-part=depot0]').getByLabel('仓库简称').first()
  await expect.poll(async () => (await first.boundingBox())?.y).toSatisfy((y: number) => y > 85 && y < 650)
})

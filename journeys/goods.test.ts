/*
 * Takes purchased goods through an order: entry, transport to a second depot, release there, and
 * the printed bill at the end. Staff decisions are held back at the start and released at chosen
 * moments, so the helpers must run in the order in which the first test calls them. The second
 * test delays the server's answers to a list and checks that it stays usable.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'
import { orderStepsOn } from './orderSteps'
import { stepsOn } from './steps'

const opened = openBrowser()
const { top, tap, choose, dialog, agree, isOn, pile, card, stage, staffDecide, addPhoto } = stepsOn(opened)
const { enterCoils, applyForPickUp, makeLading } = orderStepsOn(opened)
/**
 * The callback is handed on to `makeLading`, so that the caller can name the depot that must
 * appear on card J-1.
 */
const makeLadingAt = (depot: string) => makeLading('20.000', () => card('J-1').getByText(depot).waitFor())

async function orderShortTransport() {
  await stage('短驳')
  await choose('收货仓库', '沣南库--上海沣南仓储有限公司')
  await choose('承运单位', '无锡岑通物流有限公司')
  await top().locator('.van-field', { hasText: '联系人' }).tap()
  await dialog().getByText('马建国').tap()
  for (const date of ['提货日期', '到货日期']) await choose(date, '确定')
  await top().getByLabel('运输单价').fill('18')
  await tap('整车')
  await tap('全选')
  await top().locator('.action-bar button').tap()
  // 20 tonnes at 18 a tonne make 360.00.
  await top().getByText('360.00元').waitFor()
  await opened.control('staff', { decide: 'now' }) // the carrier confirms its price first
  await staffDecide()
}

async function takeOutAndIn() {
  await top().getByText('可出库').waitFor()
  // The number is read off the page, because it has to pick out the same card again after the
  // visits to other screens.
  const billNo = (await top().getByText('提单号').textContent())!
  await card(billNo).getByRole('button').tap()
  await isOn('outWareApply')
  await addPhoto()
  await tap('提交')
  await agree('是否确认出库')
  await card(billNo).getByText('尚未出库').waitFor()
  await staffDecide()
  await card(billNo).getByText('入库申请', { exact: true }).tap()
  await isOn('dbInLine')
  await addPhoto()
  await tap('提交')
  await isOn('trans')
  await opened.control('staff', { decide: 'now' })
}

test('purchased goods are entered, moved to a second depot and fetched from there', { timeout: 120_000 }, async () => {
  // Otherwise a decision could come before the test has seen the state that waits for it.
  await opened.control('staff', { decide: 'never' })
  await opened.open('/pages/order/orderDetail?orderID=90101')
  await top().getByRole('listitem').filter({ hasText: '采购货物入库' }).getByText('待入库40.000吨').tap()
  await enterCoils()
  await orderShortTransport()
  await makeLadingAt('昱衡仓储园3号库')
  await agree('24小时')
  await takeOutAndIn()

  await stage('转货权申请')
  await applyForPickUp(top().getByText('全选', { exact: true }))
  await makeLadingAt('沣南库')
  await isOn('sign')
  const screens = await pile()
  // A set drops repeats, so the comparison fails if a screen lies in the pile twice.
  expect(screens).toEqual([...new Set(screens)])

  await opened.page.goBack()
  await tap('提单查看')
  await top().frameLocator('iframe').getByText('重量：20吨').waitFor()
})

test('a list of 20 applications answers a tap while its questions are still out', async () => {
  const slow = (path: string, delay: number, times: number) =>
    opened.control('replies', { backend: 'zoral', path, delay, times })
  // One answer without delay and 19 held back for 30 seconds make up the 20 applications. The
  // quick one is enough for a first button to show while the others still wait.
  await slow('wechat/trans/createPickForZT', 0, 1)
  await slow('wechat/trans/createPickForZT', 30_000, 19)
  await slow('upload/reload', 30_000, 20)
  await opened.open('/pagesOrder/checkPickSince/pickSinceList?orderID=90116')
  await top().getByText('开提单').waitFor()
  expect(await card('自提委托书').count()).toBe(20)

  // A browser has few lines to a host: the printed form needs one of them.
  await top().getByText('打印查看').last().tap()
  await top().frameLocator('iframe').getByText('单据编号：9011674').waitFor()
})

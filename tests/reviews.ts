/*
 * Drives the review screens: one group of helpers opens the evidence of a seeded review and
 * answers it, the other fills in the steps of a new application. They share no state but the app
 * that each is given, and work on its top page. The fill helpers don't move on to the next step;
 * that is left to `submit` or `refusal`.
 */
import { expect, vi } from 'vitest'
import { openSystem, type OpenedApp } from './openApp'
import { addFile } from './uploaders'

export type Before = (app: OpenedApp) => unknown

/** The evidence screen of a seeded review. `before` runs ahead of its first request. */
export async function openEvidence(
  kind: 'vip' | 'supplier' | 'carrier' | 'plant' | 'warehouse',
  id: number,
  operation: number,
  { before, account }: { before?: Before; account?: string } = {},
) {
  const app = await openSystem('zoral', account)
  // Awaited before the screen opens, so replies that it steers are in place for the first load.
  await before?.(app)
  const opening = { adminIndexId: id + 1000, operation }
  const depots = (index: number) =>
    app.open('/pagesReview/review/procLocalDateUpload', { index, applyProcId: id, ...opening })
  // The entries are functions so that only the chosen screen opens. Three kinds have a screen and
  // an id name of their own; plant and warehouse share one screen and differ in `index`, 2 or 4.
  await {
    vip: () => app.open('/pagesReview/review/vipDateUpload', { applySaleId: id, ...opening }),
    supplier: () => app.open('/pagesReview/review/supplierDateUpload', { supplierId: id, ...opening }),
    carrier: () => app.open('/pagesReview/review/CarrierDateUpload', { applyTransId: id, ...opening }),
    plant: () => depots(2),
    warehouse: () => depots(4),
  }[kind]()
  return app
}

/**
 * `nth` counts from 0 among the matches on the top page; if there is none, this throws.
 */
export async function press(app: OpenedApp, selector: string, nth = 0) {
  app.top().querySelectorAll<HTMLElement>(selector)[nth]!.click()
  await app.settle()
}
/** A re-review asks each time whether its guarantor really controls the company. */
export const answerControl = (app: OpenedApp, isReal = true) =>
  press(app, '.chips[aria-label="是否是真实实控人"] button', isReal ? 0 : 1)
export const submit = (app: OpenedApp) => press(app, '.action-bar .van-button--primary')
export const isDimmed = (app: OpenedApp) => !!app.top().querySelector('.action-bar .dimmed')
/** What a tap on the button is answered with. */
export async function refusal(app: OpenedApp, button = '下一步') {
  await app.tap(button)
  return app.toast()
}
export async function addVideo(app: OpenedApp, place: string) {
  // The place has to be only the beginning of the paper's name. The tap on the add button comes
  // first, as it opens the choice that the file answers.
  await press(app, `[data-paper^="${place}"] .add`)
  await app.choose(['scene.mp4'])
}

// The steps of a new application.

export async function tapAll(app: OpenedApp, ...texts: string[]) {
  for (const text of texts) await app.tap(text)
}
/**
 * The fields are filled in the order in which the entries are written.
 */
export async function typeAll(app: OpenedApp, entries: { [label: string]: string }) {
  for (const [label, text] of Object.entries(entries)) await app.enter(label, text)
}
export async function choose(app: OpenedApp, label: string, choice: string) {
  app.field(label).click()
  await app.settle()
  await app.tap(choice)
}
export async function confirmName(app: OpenedApp, name: string) {
  await app.enter('公司名称', name)
  await app.tap('确认公司名称')
}

/** For a company without a landline or a fax. */
export async function fillTraderRealName(app: OpenedApp, kind: 'vip' | 'supplier') {
  await app.enter('手机号码', '13700004001')
  await choose(app, '企业性质', '民营')
  await tapAll(app, '终端客户', '现款')
  // The switches go before the typing, whose first two entries are the reasons for having no
  // landline and no fax.
  for (const line of ['固定电话', '公司传真']) await press(app, `[role=switch][aria-label="是否有${line}"]`)
  await typeAll(app, { 无固定电话原因: '只用手机', 无公司传真原因: '已停用', 业务代理人: '沈一舟' })
  await app.enter('代理人手机号', '13700004002')
  // Customers also give their trade, an e-mail address and the mobile number of their controller;
  // suppliers give the agent's position instead.
  if (kind === 'vip') {
    await choose(app, '行业分类', '机械制造类企业')
    await typeAll(app, { 'E-mail': 'shen@example.com', 实控人手机号: '13700004003' })
  } else await app.enter('代理人职务', '经理')
}
/** For a carrier, a warehouse or a plant. */
export async function fillServiceRealName(app: OpenedApp) {
  await app.enter('手机号码', '13700003100')
  const typed = {
    固定电话: '0510-83201188',
    固定电话所属部门: '行政部',
    公司传真: '0510-83201189',
    'E-mail': 'office@example.com',
    联系地址: '钱桥路8号',
    注册地址: '钱桥路120号',
    业务代理人: '周砚',
    代理人手机号: '13700003101',
  }
  for (const [label, text] of Object.entries(typed)) await app.type(label, text)
  // The texts work in sequence: 企业性质 opens its list and 民营 is chosen from it, then the same for
  // the trade. Reordering them would tap choices that aren't shown.
  await tapAll(app, '企业性质', '民营', '行业分类', '物流仓储类企业', '现款', '终端客户')
}

export const depotCard = (app: OpenedApp, at: number) => app.top().querySelector(`[data-part=depot${at}]`)!
export async function typeInDepot(app: OpenedApp, at: number, label: string, text: string) {
  // The first field whose text begins with the label is taken, so a short label may meet an
  // earlier field.
  const field = [...depotCard(app, at).querySelectorAll('.van-field')].find((one) => one.textContent.startsWith(label))!
  const input = field.querySelector<HTMLInputElement>('input, textarea')!
  input.focus()
  input.value = text
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await app.settle()
}
/** Without a name, the text is only typed. */
export async function chooseDepot(app: OpenedApp, at: number, typed: string, name?: string) {
  await typeInDepot(app, at, '仓库简称', typed)
  if (!name) return
  // The suggestions arrive some time after the typing, so this waits until the card shows the name
  // before tapping it.
  await vi.waitFor(() => expect(depotCard(app, at).textContent).toContain(name))
  await app.tap(name)
}
export async function fillDepot(app: OpenedApp, at: number, name: string) {
  // Two characters are enough to search by: for 沣南库 it types 沣南 and then taps the full name.
  await chooseDepot(app, at, name.slice(0, 2), name)
  // Takes the first option of each group of chips. The clicks aren't settled one by one; the
  // typing below does that.
  for (const chip of depotCard(app, at).querySelectorAll<HTMLElement>('[aria-checked]:first-child')) chip.click()
  for (const label of ['仓库电话', '土地面积', '厂房面积', '仓储面积', '仓储能力'])
    await typeInDepot(app, at, label, '8000')
  // The search for the upload stays within this card, since other depots' cards carry the same
  // paper names.
  for (const paper of ['土地证上传', '房产证上传']) await addFile(app, paper, { within: depotCard(app, at) })
}
export async function fillScene(app: OpenedApp) {
  await addFile(app, '现场视频')
  await app.type('情况说明', '库区整洁')
}

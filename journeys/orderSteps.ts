/*
 * Bundles the steps of an order from the sale over purchase and stock to pick-up and delivery, so
 * that journeys can be put together from them. The steps drive one shared browser and hand on
 * nothing but what the app itself now shows, so a caller has to open the right screen before each.
 * Several of them end with `approve`, which lets the staff decide on what was just submitted.
 */
import type { Locator } from 'playwright-core'
import type { openBrowser } from './openBrowser'
import { stepsOn } from './steps'

/** What a merchant does at the stages of an order, in several journeys. Each begins on its stage's screen. */
export function orderStepsOn(opened: ReturnType<typeof openBrowser>) {
  const { top, tap, press, says, card, choose, dialog, agree, isOn, staffDecide, addPhoto } = stepsOn(opened)

  /** The staff decide on what the screen shows as waiting. */
  async function approve(waiting = '审核中') {
    // Without this wait the staff could decide before the application has reached them.
    await top().getByText(waiting).waitFor()
    await staffDecide()
  }

  async function submitSale() {
    await top().getByLabel('销售单价').fill('4000')
    await top().getByLabel('采购单价').fill('3800')
    await choose('增值税发票约定方式', '交货后先款后票')
    // A dialog still lies over the form after this choice and has to be closed before the form can
    // be submitted.
    await dialog().getByLabel('关闭').tap()
    await tap('提交')
    await agree('是否确认提交')
  }

  /** All but its depot. */
  async function describePurchase() {
    await tap('请选择供应商')
    await top().getByPlaceholder('请选择').tap()
    await tap('岑北钢铁销售有限公司(1级)')
    // The supplier is still being checked while this label stands; the contact is chosen after
    // that.
    await top().getByLabel('核查中').waitFor({ state: 'detached' })
    await choose('联系人及账号', '钱思远-13700001001')
    await tap('确定')
    await top().getByText('中国工商银行无锡分行').waitFor()
    for (const choice of ['现货', '需方自理']) await tap(choice)
    await top().getByRole('radio', { name: '全款' }).tap()
  }
  /** Of ten tons. */
  async function submitPurchase() {
    await choose('仓库', '沣南库')
    await tap('提交')
    // Ten tons at the 3800 that submitSale enters as the purchase price make 38,000.00. A change
    // to either number has to be made here too.
    await agree('需要扣除担保度：38,000.00元')
    await top().getByText('38,000.00元').waitFor()
    await tap('确认提交采购合同')
    await says('采购合同已提交成功!')
  }

  /** The purchase's coils, as the bundle J-1. */
  async function enterCoils({ hasProof = true } = {}) {
    await top().getByRole('button', { name: '申请入库' }).tap()
    await choose('选择仓库', '昱衡仓储园3号库--无锡昱衡仓储有限公司')
    await top().getByRole('button', { name: '请选择' }).tap()
    await dialog().getByText('确定').tap()
    await top().getByText('热轧卷板').tap()
    await card('热轧卷板').getByLabel('捆包号').fill('J-1')
    // No photo is added by default. A caller that passes false gets one added before the form is
    // submitted.
    if (!hasProof) await addPhoto()
    await tap('提交')
    await approve()
    await top().getByText('已入库').waitFor()
  }

  /** For the lines that this box ticks. */
  async function applyForPickUp(box: Locator) {
    // The label has to match exactly, because 提货人电话 contains it and two matches would make the
    // fill fail.
    await top().getByLabel('提货人', { exact: true }).fill('周大勇')
    await top().getByLabel('提货人电话').fill('13600001234')
    await box.tap()
    await tap('提交申请')
    await approve('未审核')
  }

  async function makeLading(weight: string, check?: () => Promise<unknown>) {
    await tap('开提单')
    // Runs on the open form before anything is ticked; without a check, the step goes straight on.
    await check?.()
    await tap('全选')
    // Waits until the total has taken in the ticks. The weight is compared as text, so it has to
    // be written as the screen writes it: 10 looks for 重量：10吨.
    await top().getByText(`重量：${weight}吨`).first().waitFor()
    // The step ends here without approval, so what follows the submission is left to the caller.
    await press('提交')
  }

  async function takeOutToCustomer() {
    await press('出库申请', card('可出库'))
    await isOn('outWareApply')
    await addPhoto(top().locator('.files', { hasText: '签收单' }))
    await top().getByLabel('签收人').fill('沈清和')
    // Confirming without picking a day takes the date that the picker opens with.
    await choose('签收日期', '确定')
    await press('提交')
    await agree('是否确认出库')
    await approve('待确认')
    await top().getByText('已出库').waitFor()
  }

  return {
    approve,
    submitSale,
    describePurchase,
    submitPurchase,
    enterCoils,
    applyForPickUp,
    makeLading,
    takeOutToCustomer,
  }
}

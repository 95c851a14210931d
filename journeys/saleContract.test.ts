/*
 * Works in a sale contract with many lines to see how much Vue draws anew for a key, and whether a
 * refused submission leads to the field at fault. `watchDrawing` is sent into the page, notes the
 * tree of each component it finds and hands back a function that compares them later.
 */
import { expect, test } from 'vitest'
import type { ComponentInternalInstance, VNode } from 'vue'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
const top = () => opened.page.locator('.page:visible')
/**
 * Counts from 1, as the screen does, while nth() counts from 0.
 */
const line = (number: number) =>
  top()
    .locator('.card-stack > .card')
    .nth(number - 1)

/** Runs in the browser. Its function tells where parts have been drawn anew since: Vue gives each a new tree. */
function watchDrawing() {
  // Only the source of the function reaches the browser, so it can use nothing of this module but
  // types.
  const trees = new Map<ComponentInternalInstance, VNode>()
  function visit({ component, children }: VNode) {
    // A component is noted and followed into its own tree; an element is followed through its
    // children; a text ends the walk.
    if (component) {
      trees.set(component, component.subTree)
      visit(component.subTree)
    } else if (Array.isArray(children)) for (const child of children) visit(child as VNode)
  }
  // Vue keeps the root of the mounted tree on the container under this name.
  visit((document.querySelector('#app') as unknown as { _vnode: VNode })._vnode)

  function placeOf({ el }: VNode) {
    // The first node of a part may be a text or a comment, which has no closest(), so its parent
    // stands in.
    const element = el instanceof Element ? el : (el as Node).parentElement!
    if (element.closest('.action-bar')) return 'foot'
    return element.closest('.card')?.querySelector('.aside small, strong')?.textContent ?? 'screen'
  }
  // Compares by identity, and only parts that existed at the start: one that is mounted later
  // isn't in the map.
  return () => [...trees].filter(([part, tree]) => part.subTree !== tree).map(([part]) => placeOf(part.subTree))
}

test('in a contract of 50 lines a key redraws its own line and the totals, also on a slow phone', async () => {
  const { page, open } = opened
  await open('/pagesOrder/sale/sale?orderID=90207')
  await line(30).getByLabel('采购单价').fill('3800')
  // The line is opened and focused before the watch begins, so that the drawing this causes isn't
  // counted.
  await line(30).getByLabel('销售单价').tap()
  await page.waitForLoadState('networkidle')

  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // A handle, because the returned function can't leave the browser; it is called there through
  // `redrawn`.
  const redrawn = await page.evaluateHandle(watchDrawing)
  await page.keyboard.type('4000')
  // The total must have caught up with the last key before the trees are compared.
  await top().getByText('10% / 800.00元').waitFor()
  const places = await redrawn.evaluate((since) => since())
  // Back to full speed, as the next test uses the same page.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 })

  expect(new Set(places)).toEqual(new Set(['第30条', '订单毛利', 'Pavex操作业务', 'foot']))
  expect(await top().locator('.action-bar').textContent()).toContain('308.80')
})

test('a refusal names a line far down, opens it in place of another and brings its field into view', async () => {
  await opened.open('/pagesOrder/sale/sale?orderID=90207')
  await line(40).getByText('展开').tap()
  await line(40).getByLabel('重量').fill('')
  await line(2).getByText('展开').tap()
  await top().getByRole('button', { name: '提交' }).tap()

  await opened.page.getByText('第(40)条明细，请输入重量！').waitFor()
  expect(await top().getByLabel('重量').count()).toBe(1)
  // Looks up the topmost element just inside the field's corner. It is another one if a bar covers
  // the field, and null if the field is off the screen.
  const isUncovered = (input: Element) => {
    const { x, y } = input.getBoundingClientRect()
    return document.elementFromPoint(x + 1, y + 1) === input
  }
  await expect.poll(() => line(40).getByLabel('重量').evaluate(isUncovered), { timeout: 5000 }).toBe(true)
})

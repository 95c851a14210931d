/*
 * Plays back steps against a running app to see what closeOnBack() takes from the history and
 * when. One dialog is mounted by hand for a page; the other cases tap through gallery screens.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { providePage, relaunch, stack } from '@/shell/pages'
import { openApp } from '../../tests/openApp'
import { closeOnBack } from './closeOnBack'

test('a dialog that opens on a covered page waits until that page is back', async () => {
  const app = await openApp()
  const open = ref(false)
  const close = vi.fn(() => (open.value = false))
  // closeOnBack() runs in a child, so that its usePage() finds the page the outer component
  // provides.
  const dialog = defineComponent(() => (closeOnBack(open, close), () => undefined))
  const page = stack[0]!
  mount(defineComponent(() => (providePage(page), () => h(dialog))))
  async function stepBack() {
    // The depth goes down first, because the event below carries this state.
    history.replaceState({ depth: history.state.depth - 1 }, '')
    dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
    await app.settle()
  }

  await app.open('/gallery/gallery')
  open.value = true
  await app.settle()
  await stepBack()
  // This step only uncovers the page. The dialog's entry is added now, and the next step uses it
  // up.
  expect([stack.length, open.value]).toEqual([1, true])
  await stepBack()
  expect(open.value).toBe(false)
  expect(close).toHaveBeenCalledOnce()
})

test('a sheet that was closed and is opened again takes the next step back, and its page stays', async () => {
  const app = await openApp()
  await app.open('/gallery/gallery', { name: 'Fields' })
  // Opens the sheet, closes it by a choice, and opens it again with a new entry.
  for (const text of ['收货仓库', '自有仓库', '收货仓库']) await app.tap(text)
  expect(app.text()).toContain('其它')
  history.back()
  await app.settle()
  expect(app.text()).not.toContain('其它')
  expect(app.text()).toContain('自有仓库')
})

test('a page that goes takes its open dialog along, which answers nothing any more', async () => {
  const app = await openApp()
  await app.open('/gallery/gallery', { name: 'BulletFrame1' })
  await app.tap('版式5')
  expect(app.text()).toContain('我知道了')
  await relaunch('/pages/home/home')
  await app.settle()
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home'])
})

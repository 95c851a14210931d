/*
 * Checks the binding of dialogs in the source text of the Vue files, then mounts a small screen
 * and follows which of its elements carry `inert`.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { useModal } from './modal'

test('every pop-up, dialog, sheet and preview is bound to useModal', () => {
  const sources = import.meta.glob<string>('../**/*.vue', { query: '?raw', import: 'default', eager: true })
  // Only the first attribute counts: `<van-popup v-model:show="x" v-bind="modal">` is reported as
  // well. The name may have a prefix, as in `payModal`, and the binding may start on a new line.
  const unbound = /<van-(popup|dialog|action-sheet|image-preview)\s(?!\s*v-bind="\w*[mM]odal")/
  const inFirstDownload = '../shell/layers/NewRelease.vue' // an alert, which has its name and focus by itself
  const faulty = Object.keys(sources).filter((file) => file !== inFirstDownload && unbound.test(sources[file]!))
  expect(faulty, 'their first attribute is v-bind="modal"').toEqual([])
})

test('what comes behind an open dialog is inert too, an alert is not, and what was inert before stays so', async () => {
  const open = ref(true)
  const loaded = ref(false)
  const screen = mount(
    {
      setup() {
        const modal = useModal(open, '提示')
        return () => [
          h('nav', { inert: true }),
          loaded.value && [h('article'), h('aside', { role: 'alertdialog' })],
          h('div', { id: modal.value.id }),
        ]
      },
    },
    { attachTo: document.body },
  )
  const inert = () => screen.findAll('[inert]').map(({ element }) => element.localName)
  await nextTick()
  loaded.value = true
  // Polled, because a MutationObserver reports the new siblings only after they are drawn. `nav`
  // was inert already, so it isn't recorded and keeps the attribute on closing.
  await expect.poll(inert).toEqual(['nav', 'article'])
  open.value = false
  await expect.poll(inert).toEqual(['nav'])
  screen.unmount()
})

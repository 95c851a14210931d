/*
 * Covers a slot that shows files of other records behind its own: they load and fail list by list,
 * can't be deleted here, and don't fill the slot. The first test goes through `fillSlots`, the
 * second sets the lists directly.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { attachmentSlot } from '@/common/attachments'
import { fillSlots } from '@/composables/slots'
import { openSystem } from '../../../tests/openApp'
import Upload from './Upload.vue'

test('a slot shows other records’ files behind its own, each list by itself, and deletes only its own', async () => {
  const app = await openSystem('zoral')
  const others = ['lost', 'sample'].map((applyID) => ({ ...attachmentSlot('', 1), applyID }))
  const slot = { ...attachmentSlot('合同', 19), others }
  // The replies are used in the order of the lists: one file for the slot itself, then a failure
  // for "lost". "sample" gets its ordinary answer of four files, which makes five in all.
  await app.steer({ backend: 'zoral', path: 'upload/reload', body: [{ id: 9, filePath: '9.png' }] })
  await app.steer({ backend: 'zoral', path: 'upload/reload', status: 500 })
  await fillSlots([slot], 'own')
  const shown = mount(Upload, { props: { imgData: slot } })
  expect(shown.findAll('[aria-label^=附件]')).toHaveLength(5)
  expect(shown.findAll('.delete').map((mark) => mark.attributes('aria-label'))).toEqual(['删除附件1'])

  await app.forget()
  await shown.find('.failed button').trigger('click')
  await app.settle()
  // The retry asks only for the list that failed, so the others aren't loaded twice.
  expect((await app.sent()).map(({ query }) => query.applyID)).toEqual(['lost'])
  expect(shown.find('.failed').exists()).toBe(false)
})

test.each([
  [8, true],
  [9, false],
])('only a slot’s own files count against its limit: with %i of them, it takes more: %s', async (count, addable) => {
  await openSystem('zoral')
  const files = (length: number, from: number) =>
    Array.from({ length }, (_, at) => ({ id: from + at, filePath: `${from + at}.png` }))
  const others = [{ ...attachmentSlot('', 1), applyID: 'entry', setImg: files(12, 100) }]
  // With 8 own files and 12 others, 20 are shown and the slot still takes more; the ninth own file
  // closes it.
  const imgData = { ...attachmentSlot('入库单据', 7), setImg: files(count, 1), others }
  expect(mount(Upload, { props: { imgData } }).find('.add').exists()).toBe(addable)
})

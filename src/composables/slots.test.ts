/*
 * Fills attachment slots from a back-end whose answers are steered or held back, to show what a
 * slot holds after a good or a bad answer, and which of two requests counts.
 */
import { expect, test } from 'vitest'
import { attachmentSlot } from '@/common/attachments'
import { openSystem } from '../../tests/openApp'
import { fillSlots } from './slots'

const file = (id: number) => ({ id, filePath: `${id}.png` })

test.each<[unknown, number[], boolean]>([
  [[file(2)], [2], false],
  [[], [], false],
  [null, [], false],
  [{ code: 500 }, [1], true],
  ['<html>', [1], true],
])('after the answer %j a slot holds %j, and has failed: %s', async (body, ids, failed) => {
  const app = await openSystem('zoral')
  const [slot, other] = [{ ...attachmentSlot('合同', 19), setImg: [file(1)] }, attachmentSlot('照片', 1)]
  await app.steer({ backend: 'zoral', path: 'upload/reload', body })
  await fillSlots([slot, other], 'sample')
  expect([slot.setImg.map(({ id }) => id), Boolean(slot.retry), slot.loading]).toEqual([ids, failed, false])
  // Slots are asked for one by one, so a failure of the first doesn't keep this one from its
  // files.
  expect(other.setImg).toHaveLength(4)
})

test('the files of a record that was asked for earlier never replace those of a later one', async () => {
  const app = await openSystem('zoral')
  const slot = attachmentSlot('照片', 1)
  const arrive = app.hold('upload/reload')
  // Not awaited, as its answer is held until the later request is done.
  void fillSlots([slot], 'sample')
  await fillSlots([slot], 'other')
  await arrive()
  expect(slot.setImg).toEqual([])
})

import { expect, test, vi } from 'vitest'
import { reload } from '@/api/common'
import { attachmentSlot } from '@/common/attachments'
import { fillSlots } from './slots'

vi.mock('@/api/common', () => ({ reload: vi.fn() }))
const file = (id: number) => ({ id, filePath: `${id}.png`, fileName: `${id}.png`, fileUrl: `${id}.png` })

test('slots take what is stored for them, and keep their files when nothing comes', async () => {
  const slots = [attachmentSlot('合同', 19), attachmentSlot('发票', 20), attachmentSlot('照片', 21)]
  for (const slot of slots) slot.setImg = [file(1)]
  const stored: { [slot: string]: unknown } = { 19: [file(2)], 20: [], 21: { code: 401 } }
  vi.mocked(reload).mockImplementation(async (_, { tabletdID }) => stored[tabletdID] as never)
  await fillSlots(slots, 90211)
  expect(slots.map(({ setImg }) => setImg)).toEqual([[file(2)], [], [file(1)]])
})

test('a file that was added meanwhile is not lost', async () => {
  const slots = [attachmentSlot('合同', 19)]
  vi.mocked(reload)
    .mockImplementationOnce(async () => (slots[0]!.setImg.push(file(2)), [file(1)]))
    .mockImplementationOnce(async () => [file(1), file(2)])
  await fillSlots(slots, 90211)
  expect(slots[0]!.setImg).toEqual([file(1), file(2)])
})

/*
 * Makes the dialog's file fail to load and checks what takes its place: a notice becomes a toast
 * with the same words, a question only a network message.
 */
import { expect, test, vi } from 'vitest'
import { tellUnknownOutcome } from '@/composables/submit'
import { openSystem } from '../../tests/openApp'
import { confirm } from './dialogs'

vi.mock('./layers/DialogBox.vue', () => {
  throw new Error('no network')
})

test('where the dialog’s file can’t come, a toast has the same words, but no question', async () => {
  const app = await openSystem('zoral')
  await tellUnknownOutcome('合同', '请先查看。')
  await app.settle()
  expect(app.toast()).toBe('没有收到提交结果，合同可能已经提交。请先查看。')
  // A question that nobody has seen counts as refused.
  expect(await confirm('取消订单？')).toBe(false)
  await app.settle()
  expect(app.toast()).toBe('没有打开，请检查网络')
})

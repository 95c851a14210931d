/*
 * Opens the notice list and a single notice as a merchant, checking the paging sent, the pinned
 * marks, the text with dates reckoned from today, and the message for a notice that fails to load.
 */
import { expect, test } from 'vitest'
import { setMaxDate as inDays } from '@/common/dates'
import { openSystem } from '../../../tests/openApp'

test('a merchant reads the notices; the pinned ones are marked red', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/index/tevNotice')
  expect((await app.sent('noticeList'))[0]!.query).toEqual({ 'pager.pageSize': '6', 'pager.pageNum': '1' })
  const notices = [...app.top().querySelectorAll('.van-cell')]
  const marks = notices.map((notice) => [notice.textContent!.includes('置顶'), Boolean(notice.querySelector('.dot'))])
  // The label 置顶 and the dot must agree on each notice; the first two have both.
  expect(marks).toEqual([true, true, false, false, false, false].map((pinned) => [pinned, pinned]))

  await app.tap('业务受理时间')
  expect(app.text()).toMatch(
    new RegExp(`业务受理时间的通知${inDays(-2)} 09:00.*顺延至${inDays(8)}.*附件：盘点排班表.pdf`),
  )
})

test('a notice that cannot be read says so', async () => {
  const app = await openSystem('zoral')
  await app.open('/pages/index/advertisement', { id: 414 })
  expect(app.text()).toContain('系统繁忙重新加载')
})

/*
 * Checks the list of notices and the page of a single one, each with its normal, empty or failing
 * answer. Dates are reckoned from today, so the expected text moves along with the data.
 */
import { expect, test, vi } from 'vitest'
import { setMaxDate as inDays } from '@/common/dates'
import { openApp, seeListEnds } from '../../../tests/openApp'

test('all notices come, page after page, marked as pinned or new', async () => {
  // From here on the end of a list counts as visible, which makes the list ask for page after
  // page. At ten a page, 23 notices take three requests, the last bringing three.
  seeListEnds()
  const app = await openApp()
  await app.open('/pages/home/notice')
  await vi.waitFor(() => expect(app.text()).toContain('没有更多了'))
  expect((await app.sent('searchTevApiNotices')).map(({ body }) => body)).toEqual(
    [1, 2, 3].map((page) => ({ 'pager.pageSize': 10, 'pager.pageNum': page })),
  )
  const notices = [...app.top().querySelectorAll('.van-cell')]
  expect(notices).toHaveLength(23)
  const marks = notices.map((notice) => [notice.textContent!.includes('置顶'), Boolean(notice.querySelector('.dot'))])
  expect(marks.slice(0, 3)).toEqual([
    [true, false],
    [false, true],
    [false, false],
  ])
})

test('a page without a list is an empty one, and a notice that is gone says so', async () => {
  const app = await openApp()
  // An answer with code 200 but no list in its data must read as "no notices", not as an error.
  await app.steer({ backend: 'dispatch', path: 'wechat/index/searchTevApiNotices', body: { code: 200, data: {} } })
  await app.open('/pages/home/notice')
  expect(app.text()).toContain('暂无数据')
  await app.open('/pages/home/showNotice', { id: 1 })
  expect(app.text()).toContain('公告不存在')
})

test('a notice shows its text and its attachments; one that fails can be asked for again', async () => {
  const app = await openApp()
  // Only the first request for the detail fails, so the tap on 重新加载 brings the notice.
  await app.steer({ backend: 'dispatch', path: 'wechat/index/searchNoticeDetailByID', body: { code: 500 } })
  await app.open('/pages/home/showNotice', { id: 301 })
  await app.tap('重新加载')
  expect(app.text()).toMatch(
    new RegExp(`盘点期间各仓库收发货安排${inDays(-3)} 09:00.*夜班停止作业.*附件：.*a.jpg.*c.JPG.*d.pdf`),
  )

  await app.tap('a.jpg')
  expect(app.top().querySelector('img')!.src).toMatch(/\/sandbox\/files\/notice\/a\.jpg$/)
})

/*
 * Puts a bare list in place of a real route's screen, so that covering, returning and scrolling go
 * through the app's own pages. A row is its page number and the version in force when it was
 * fetched: `4b` is page 4, fetched in version b. Together with `asked`, the text thus shows which
 * pages were renewed and which were kept.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { back, onReturn } from '@/shell/pages'
import { findRoute } from '@/shell/routes'
import { openApp } from '../../tests/openApp'
import { usePagedList } from './pagedList'

const path = '/pages/order/order'

test('whoever comes back to a long list keeps it whole: what is in view is renewed, the rest when they scroll there', async () => {
  let version = 'a'
  let totalPage = 6
  let asked: number[] = []
  let list!: ReturnType<typeof usePagedList<string>>
  const screen = defineComponent(() => {
    list = usePagedList<string>(async (pageNum) => {
      asked.push(pageNum)
      if (version === 'c') return '系统维护中'
      return { list: [`${pageNum}${version}`], totalPage }
    })
    onReturn(list.refresh)
    return () => list.rows.value.join(' ')
  })
  // Must come before the route is opened, or its own screen would be loaded.
  vi.spyOn((await findRoute(path))!, 'load').mockResolvedValue({ default: screen })
  const app = await openApp()
  await app.open(path)
  const scroller = app.top().querySelector('.scroller')!
  // Sizes are set by hand: a view of 100, 400 for each row, and no height while the page is
  // covered.
  Object.defineProperties(scroller, {
    clientHeight: { value: 100 },
    scrollHeight: { get: () => (scroller.closest('[style*="display: none"]') ? 0 : list.rows.value.length * 400) },
  })
  await list.reload()
  for (let page = 2; page <= 4; page++) await list.more()

  async function comeBack(to: string) {
    await app.open('/pages/guide/guide')
    version = to
    // Emptied before the return, so that only the requests it causes are counted.
    asked = []
    await back()
    await app.settle()
  }
  async function scrollTo(height: number) {
    asked = []
    scroller.scrollTop = height
    scroller.dispatchEvent(new Event('scroll'))
    await new Promise((resolve) => setTimeout(resolve, 200))
    await app.settle()
  }
  // The fifth page comes while the list is covered, and the user is at its end before the sixth has come.
  await app.open('/pages/guide/guide')
  await list.more()
  await back()
  await app.settle()
  asked = []
  // Five rows are 2000 high, so 1900 to 2000 is the end of the list and lies in row 5.
  scroller.scrollTop = 1900
  await list.more()
  expect(asked).toEqual([6, 5])

  // 1350 lies in the fourth row, from 1200 to 1600, so page 4 alone is renewed.
  await scrollTo(1350)
  await comeBack('b')
  expect([asked, app.text()]).toEqual([[4], expect.stringContaining('1a 2a 3a 4b 5a 6a')])
  await scrollTo(0)
  expect([asked, app.text()]).toEqual([[1], expect.stringContaining('1b 2a 3a 4b 5a 6a')])

  // A refused renewal keeps the rows and is told in a toast. Page 1 is asked for again at the next
  // scroll.
  await comeBack('c')
  expect([asked, app.text()]).toEqual([[1], expect.stringContaining('1b 2a 3a 4b 5a 6a')])
  expect(app.toast()).toBe('系统维护中')
  version = 'd'
  await scrollTo(0)
  expect([asked, app.text()]).toEqual([[1], expect.stringContaining('1d 2a 3a 4b 5a 6a')])
  // The reply for page 1 now says four pages, which removes rows 5 and 6.
  totalPage = 4
  await comeBack('e')
  expect([asked, app.text()]).toEqual([[1], expect.stringMatching(/1e 2a 3a 4b$/)])

  // Unlike a renewal, a refused reload shows in the list's own state.
  version = 'c'
  await list.reload()
  expect([list.state.value, list.refusal.value]).toEqual(['failed', '系统维护中'])
})

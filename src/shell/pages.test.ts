/*
 * Checks the page stack by replacing four screens with stubs that log what they are told.
 * `openScreens` starts the app with them, each step moves through the stack, and `news` hands over
 * and empties the log, so an expectation covers only what has happened since the last look. The
 * order of the entries matters as much as their presence. The tables for links and for pages of
 * one record need no running app.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { openApp } from '../../tests/openApp'
import { GoneOn } from './action'
import { onEvent, sendEvent } from './events'
import { holdStill } from './holdStill'
import {
  back,
  onHide,
  onPullDown,
  onShow,
  openLink,
  openPage,
  Page,
  relaunch,
  replacePage,
  returnTo,
  stack,
  usePage,
  type Path,
} from './pages'
import { findRoute, resolveRoute } from './routes'

const [list, detail, form, other] = [
  '/pages/order/order',
  '/pages/order/orderDetail',
  '/pages/customized/customized',
  '/pages/address/address',
] as const satisfies Path[]

/** The app with these four routes leading to screens that only write down what happens to them. */
async function openScreens() {
  const log: string[] = []
  for (const path of [list, detail, form, other]) {
    const name = path.split('/').pop()
    const screen = defineComponent({
      props: ['orderID'],
      emits: ['answer'],
      setup(props) {
        const note = (what: string) => void log.push(`${name} ${what}`)
        onShow(() => note('show'))
        onHide(() => note('hide'))
        // Without an `orderID` the trim leaves just "order reload"; with 8 it is "order reload 8".
        onPullDown(() => note(`reload ${props.orderID ?? ''}`.trim()))
        onEvent('refreshData', () => note('event'))
        return () => h('p', `${name} ${props.orderID ?? ''}`)
      },
    })
    // `load` is replaced on the route itself, which the app looks up as well, so it gets the stub
    // when it opens that path.
    vi.spyOn((await findRoute(path))!, 'load').mockResolvedValue({ default: screen } as never)
  }
  const app = await openApp()
  /** What has happened since the last look. */
  const news = async () => {
    // The browser reports a step back in its history only later, so a short real pause comes
    // before the app settles.
    await new Promise((resolve) => setTimeout(resolve, 5))
    await app.settle()
    return log.splice(0)
  }
  // The cast drops the parameter types of the single routes, since the tests open whichever path a
  // loop or table gives them.
  return { app, log, news, open: openPage as (path: Path, params?: object) => Promise<unknown> }
}
const paths = () => stack.slice(1).map(({ path }) => path)

test('an answer is in place before the page below shows, through as many pages as give one', async () => {
  const { log, news, open } = await openScreens()
  void open(list).then((answer) => log.push(`home gets ${answer}`))
  await news()
  // The list closes itself as soon as it gets its answer, passing it on with a mark: 7 becomes 7!,
  // which home receives.
  void open(detail).then((answer) => {
    log.push(`list gets ${answer}`)
    void stack.at(-1)!.close(`${answer}!`)
  })
  expect(await news()).toEqual(['order hide', 'orderDetail show'])
  void stack.at(-1)!.close('7')
  // No "order show" stands here: the list has closed before it could come into view, so it doesn't
  // load anything for nothing.
  expect(await news()).toEqual(['list gets 7', 'home gets 7!'])
  expect(paths()).toEqual([])
})

test('only the top page hears that the app was left and is back; events reach them all', async () => {
  const { news, open } = await openScreens()
  for (const path of [list, detail]) {
    // The promise of an opened page waits for that page's answer, so awaiting it here would never
    // end.
    void open(path)
    await news()
  }
  for (const hidden of [true, false]) {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden)
    // The event is sent by hand, once with `hidden` true and once with false. The covered list
    // stays silent both times.
    document.dispatchEvent(new Event('visibilitychange'))
  }
  sendEvent('refreshData')
  expect(await news()).toEqual(['orderDetail hide', 'orderDetail show', 'order event', 'orderDetail event'])
})

test('replacePage, returnTo, relaunch and back leave the pages that they should', async () => {
  const { news, open } = await openScreens()
  // Each step has the paths it leaves above the bottom page and what the screens are told.
  // `returnTo` a page in the stack closes those above it and reloads it with the new parameters
  // before it shows; for a path that isn't there, it replaces the top page. `back(9)` with one
  // page open stops at the bottom.
  const steps: [() => unknown, Path[], string[]][] = [
    [() => open(list), [list], ['order show']],
    [() => open(detail), [list, detail], ['order hide', 'orderDetail show']],
    [() => replacePage(form), [list, form], ['customized show']],
    [() => open(other), [list, form, other], ['customized hide', 'address show']],
    [() => returnTo(list, { orderID: '8' } as never), [list], ['order reload 8', 'order show']],
    [() => returnTo(detail, { orderID: 8 }), [detail], ['orderDetail show']],
    [() => open(list), [detail, list], ['orderDetail hide', 'order show']],
    [() => open(form), [detail, list, form], ['order hide', 'customized show']],
    [() => back(2), [detail], ['orderDetail show']],
    [() => back(9), [], []],
  ]
  // Inside the loop `open` is the expected list of paths and hides the function of that name.
  for (const [step, open, told] of steps) {
    void step()
    expect(await news()).toEqual(told)
    expect(paths()).toEqual(open)
  }
  void open(list)
  await news()
  await relaunch(detail, { orderID: 8 })
  expect(stack.map(({ path }) => path)).toEqual([detail])
  // The relaunched page is the only one in the stack, so going back from it leads home.
  void back()
  await news()
  expect(stack.map(({ path }) => path)).toEqual(['/pages/home/home'])
})

test('a pause before leaving ends only on the page itself', async () => {
  const { news, open } = await openScreens()
  void open(form)
  await news()
  const ended = vi.fn<() => void>()
  const gone = stack
    .at(-1)!
    .wait(1)
    .then(ended, (error: unknown) => error)
  void open(other)
  // Covering the page ends its pause with an error, so that whatever should follow the pause
  // doesn't act on another page.
  expect(await gone).toBeInstanceOf(GoneOn)
  void back()
  await news()

  // A form that was filed leaves once it is back in view.
  holdStill(stack.at(-1)!)
  // The page is held now, so being covered doesn't end its pause: it lasts while the address page
  // lies above and ends after the return.
  void stack.at(-1)!.wait(1).then(ended)
  void open(other)
  await news()
  expect(ended).not.toHaveBeenCalled()
  void back()
  await news()
  expect(ended).toHaveBeenCalledOnce()
  void stack.at(-1)!.wait(1).then(ended)
  void back()
  await news()
  // Still once: the last pause belonged to a page that was closed meanwhile, so its end is never
  // told.
  expect(ended).toHaveBeenCalledOnce()
})

test.each([
  ['/pages/order/orderDetail?orderID=90%26211&a=', '/', { path: detail, params: { orderID: '90&211', a: '' } }],
  [
    './personReportDetail_out',
    '/dispatchPages/personReport/personReport',
    '/dispatchPages/personReport/personReportDetail_out',
  ],
  ['../home/home', '/pages/login/login', '/pages/home/home'],
  ['login', '/pages/login/logout', '/pages/login/login'],
  ['https://elsewhere.example/pages/home/home', '/', undefined],
  ['//elsewhere.example/pages/home/home', '/', undefined],
  ['javascript:alert(1)', '/', undefined],
  ['/constructor', '/', undefined],
])('the link %s on %s leads to %o', async (link, from, route) => {
  // A row with a plain string stands for a route without parameters. Relative links start from the
  // page they are on: `../home/home` on `/pages/login/login` gives `/pages/home/home`. Other hosts
  // and schemes lead nowhere, nor does `/constructor`, a name that every plain object inherits.
  expect(await resolveRoute(link, from)).toEqual(typeof route === 'string' ? { path: route, params: {} } : route)
})

test.each<[object, object, boolean]>([
  [{ id: 7, orderID: 90161 }, { orderID: '90161', id: '7' }, true],
  [{ id: 7, orderID: 90161 }, { id: 7, fromType: 1 }, true],
  [{ id: 7, orderID: 90161 }, { id: 8, orderID: 90161 }, false],
  [{ id: 7, data: { id: 7, weight: 0 } }, { id: 7, data: { id: 7, weight: 4 } }, true],
  [{ card: { id: 1 }, choosing: true }, { card: { id: 2 }, choosing: true }, false],
  [{ id: 7 }, { id: 7, returned: [] }, false],
  [{}, {}, false],
  [{ id: undefined }, { orderID: 7 }, false],
])('pages with %o and %o are of one record: %s', (params, others, isLike) => {
  // Ids are compared as text, so 7 equals '7', and a record inside counts by its own id: another
  // weight changes nothing, but card 1 and card 2 differ. Two pages without any id are not alike.
  expect(new Page(detail, params).isLike(new Page(detail, others))).toBe(isLike)
})

test('a page shows its title at once, loads again what has failed, and changes its title and colours', async () => {
  const { app, news } = await openScreens()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const screen = defineComponent(() => {
    const { title, bar } = usePage()
    title.value = '90211-地址'
    bar.value = { color: 'white', background: 'black' }
    return () => 'loaded'
  })
  // The first load fails and later ones succeed, which is what the button for trying again needs.
  vi.spyOn((await findRoute(other))!, 'load')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({ default: screen } as never)
  // The link is relative to the home page, so it leads to `/pages/address/address`.
  void openLink('../address/address')
  await flushPromises()
  // The title comes from the route, so it stands there although the screen has not loaded; the
  // screen replaces it once it is set up.
  expect(app.text()).toBe('收货地址页面没有打开，请检查网络重新打开')
  await app.tap('重新打开')
  await news()
  expect(app.text()).toBe('90211-地址loaded')
  expect(app.top().querySelector('header')!.style).toMatchObject({ color: 'white', background: 'black' })
})

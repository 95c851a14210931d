/*
 * Checks what the shell does for a screen that is covered, returned to, broken or still loading.
 * `openScreen` puts a small screen written by the test in the place of a real route's, so each
 * test chooses the hooks, loads and failures itself. The tests then tap buttons by their text and
 * look at the calls, the page and the errors that `fail` has left.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref, type VNodeChild } from 'vue'
import ListEnd from '@/components/lists/ListEnd.vue'
import { useLookUp } from '@/composables/lookUp'
import { usePagedList } from '@/composables/pagedList'
import { useParam } from '@/composables/param'
import { useSubmit } from '@/composables/submit'
import { openApp } from '../../tests/openApp'
import { back, onPullDown, onReturn, onShow, returnTo, stack } from './pages'
import { findRoute } from './routes'
import { showLoading, showToast } from './toast'

// It draws its header itself.
const path = '/pages/order/order'
const above = '/pages/guide/guide'

async function openScreen(setup: (props: { tab?: number }) => () => VNodeChild, params = {}) {
  // Vue fills the props of a setup function only from this list. Without it `tab` would arrive as
  // an attribute and `props.tab` would stay undefined.
  const screen = defineComponent(setup, { props: ['tab'] })
  // This has to be in place before the page is opened, or the route would load its real screen.
  vi.spyOn((await findRoute(path))!, 'load').mockResolvedValue({ default: screen })
  const app = await openApp()
  await app.open(path, params)
  return app
}
const button = (text: string, onClick: () => unknown) => h('button', { onClick }, text)
function fail(): never {
  throw new Error('broken')
}

test('onReturn is heard once for each uncovering, and neither at the opening nor in the foreground', async () => {
  const returned = vi.fn<() => void>()
  const app = await openScreen(() => {
    onReturn(returned)
    return () => ''
  })
  document.dispatchEvent(new Event('visibilitychange'))
  // Two pages lie on top, so of the two steps back only the second uncovers the screen. A hook
  // that heard both would be called twice.
  await app.open(above)
  await app.open(above)
  expect(returned).not.toHaveBeenCalled()
  void back()
  void back()
  await app.settle()
  document.dispatchEvent(new Event('visibilitychange'))
  expect(returned).toHaveBeenCalledOnce()
})

test.each([
  ['no hook', []],
  ['pull-down', [onPullDown]],
  ['onReturn', [onReturn]],
  ['both hooks', [onReturn, onPullDown]],
])('returnTo loads a screen with %s once, on the tab asked for', async (_, hooks) => {
  const loads: unknown[] = []
  const app = await openScreen(
    (props) => {
      const tab = useParam(props, 'tab')
      const load = () => loads.push(tab.value)
      load()
      for (const hook of hooks) hook(load)
      return () => button('换页', () => (tab.value = 2))
    },
    { tab: 1 },
  )
  await app.tap('换页')
  await app.open(above)
  await returnTo(path, { tab: 1 } as never)
  await app.settle()
  // The first 1 comes from the setup, the second from `returnTo`. A 2 would mean that the load ran
  // before the tab was set back, and a third entry that a hook and a new setup, or both hooks, had
  // loaded.
  expect(loads).toEqual([1, 1])
  expect(stack).toHaveLength(2)
})

test('returnTo asks once for what a screen looks up both when it shows and on pull-down', async () => {
  const ask = vi.fn<() => Promise<object>>(async () => ({}))
  const app = await openScreen(() => {
    const { lookUp } = useLookUp(ask)
    onShow(lookUp)
    onPullDown(lookUp)
    return () => ''
  })
  await app.open(above)
  await returnTo(path)
  // One call belongs to the opening and one to the return. The return concerns both hooks, so a
  // third call would mean that each had asked for itself.
  expect(ask).toHaveBeenCalledTimes(2)
})

test.each(['set up', 'drawn'])('a screen that throws while it is %s shows its header and a retry', async (when) => {
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {}) // Vue hasn't got anything to draw
  // Kept outside the screen, so that the one set up by the retry finds it mended.
  const isBroken = ref(true)
  const app = await openScreen(() => {
    if (isBroken.value && when === 'set up') fail()
    return () => (isBroken.value ? fail() : '好了')
  })
  expect(app.text()).toBe('我的订单页面出错了，没有显示出来重新打开')
  expect(app.takeErrors()).toContain('broken')
  isBroken.value = false
  await app.tap('重新打开')
  expect(app.text()).toBe('好了')
})

test.each([
  ['a form', (action: () => Promise<unknown>) => useSubmit(action).submit],
  ['a plain button', (action: () => Promise<unknown>) => action],
])('the action of %s that throws ends sign and mask, says so, and can be tried again', async (_, guard) => {
  // `pop` takes from the end: the first try leaves the masked toast behind, the second the loading
  // sign.
  const leftBehind = [() => showLoading(), () => showToast('上传中', { mask: true })]
  const app = await openScreen(() => {
    const action = guard(async () => {
      leftBehind.pop()!()
      fail()
    })
    return () => button('提交', action)
  })
  for (let tries = 0; tries < 2; tries++) {
    await app.tap('提交')
    expect([app.toast(), app.takeErrors()]).toEqual(['操作失败!', ['broken']])
    // Vant puts this class on the body while a toast blocks taps. Left behind, it would keep the
    // user from trying again.
    expect(document.body.classList.contains('van-toast--unclickable')).toBe(false)
  }
})

type Load = () => Promise<{ list: number[]; totalPage: number }>
/**
 * Gives a look-up the same shape as a paged list, so that one test serves both. It has to be
 * started here, whereas `usePagedList` loads by itself.
 */
function lookingUp(load: Load) {
  const { state, lookUp } = useLookUp(load)
  void lookUp()
  return { state, more: lookUp }
}
test.each([
  ['a list', (load: Load) => usePagedList(load)],
  ['a look-up', lookingUp],
])('%s whose loader throws has failed, and is asked again', async (_, use) => {
  const load = vi
    .fn<Load>()
    .mockImplementationOnce(fail)
    .mockResolvedValue({ list: [1], totalPage: 1 })
  const app = await openScreen(() => {
    const { state, more } = use(load)
    return () => h(ListEnd, { state: state.value!, empty: false, onMore: more })
  })
  expect(app.takeErrors()).toEqual(['broken'])
  await app.tap('重新加载')
  expect(app.text()).toBe('没有更多了')
})

test('a list goes to its top when page 1 replaces its rows, and only then', async () => {
  const app = await openScreen(() => {
    const { more, refresh, reload } = usePagedList(async (pageNum) => ({ list: [pageNum], totalPage: 3 }))
    return () => [button('下一页', more), button('原地刷新', refresh), button('搜索', reload)]
  })
  const scroller = app.top().querySelector('main')!
  scroller.scrollTop = 500
  const places = []
  for (const text of ['下一页', '原地刷新', '搜索']) {
    await app.tap(text)
    places.push(scroller.scrollTop)
  }
  // The next page and the refresh in place leave the scroll position at 500; only the new search
  // goes back to 0.
  expect(places).toEqual([500, 500, 0])
})

import { ref, shallowReactive, watch, type Component, type Ref } from 'vue'
import { actAs, carry, currentAction, GoneOn, isOnTop, runAs } from './action'
import { addEntry, releaseEntry } from './history'
import NewRelease from './layers/NewRelease.vue'
import { loadFile, Outdated } from './loadFile'
import type { Page } from './pages'
import { hideLoading, newsTime, showLoading, showToast } from './toast'

interface Layer {
  id: symbol
  component: Component
  props: object
  open: Ref<boolean>
  answer: (value?: unknown) => void
}
/** What lies over the pages: dialogs, sheets, pickers, previews. `App.vue` draws them. */
export const layers = shallowReactive<Layer[]>([])

type PropsOf<C> = C extends abstract new (...args: any) => { $props: infer P } ? P : never
type AnswerOf<C> = PropsOf<C> extends { onAnswer?: (value: infer Answer) => unknown } ? Answer : never
type Given<C> = Omit<PropsOf<C>, 'open' | 'onAnswer' | 'onUpdate:open'>
type Load = () => Promise<{ default: Component }>

const until = (holds: () => unknown) =>
  new Promise<undefined>((resolve) => {
    if (holds()) return resolve(undefined)
    watch(
      () => Boolean(holds()),
      () => resolve(undefined),
      { once: true },
    )
  })

/**
 * The second half of a double tap must neither open a second layer nor close the first: touches count again once it has
 * stood for a moment. On a slow network the user sees that something is coming, and can leave meanwhile.
 */
async function loadCalmly(load: Load, page?: Page) {
  const { style } = document.body
  style.pointerEvents = 'none'
  const sign = setTimeout(() => actAs(page, showLoading), 300)
  try {
    // Others wait behind it, such as the question whether to leave.
    const patience = new Promise<never>((_, giveUp) => setTimeout(giveUp, 10_000))
    return await Promise.race([loadFile(load), until(() => !isOnTop(page)), patience])
  } catch (error) {
    if (error instanceof Outdated) return { default: NewRelease }
    throw error
  } finally {
    clearTimeout(sign)
    actAs(page, hideLoading) // it would lie above
    setTimeout(() => (style.pointerEvents = ''), 300)
  }
}

const show = (component: Component, props: object, page?: Page) =>
  new Promise((resolve) => {
    const open = ref(true)
    const answer = (value?: unknown) => {
      if (!open.value) return
      open.value = false
      releaseEntry(entry)
      setTimeout(() => layers.includes(layer) && layers.splice(layers.indexOf(layer), 1), 300) // once it has faded
      resolve(value)
    }
    const entry = addEntry(answer)
    const layer = { id: Symbol('layer'), component, props, open, answer }
    layers.push(layer)
    void until(() => !isOnTop(page) || !open.value).then(answer)
  })

let last: Promise<unknown> = Promise.resolve()

async function showOver(page: Page | undefined, load: Load, props: object): Promise<unknown> {
  // A watcher that is made while a part is set up would end with that part.
  await Promise.resolve()
  await until(() => page?.closed || isOnTop(page))
  if (page?.closed) throw new GoneOn()
  const turn = last.then(async () => {
    const file = isOnTop(page) && (await loadCalmly(load, page))
    return file && isOnTop(page) && { answer: await show(file.default, props, page) }
  })
  last = turn.catch(() => {})
  const shown = await turn
  return shown ? shown.answer : showOver(page, load, props)
}

/**
 * Shows a component over the page that asks for it, and waits for its answer; undefined when the user dismisses it or
 * leaves that page first. One at a time: a second one waits until the first has its answer. Where it can't show, a toast
 * has its `text`; whoever has left the page needs that only after something binding.
 */
export function openLayer<C extends Component>(load: () => Promise<{ default: C }>, props: Given<C>, text?: string) {
  const action = currentAction()
  const shown = showOver(action.page, load, props).catch(() => {
    if (action.page?.closed && !(action.hasBound && text)) return
    runAs(action, () => showToast(text ?? '没有打开，请检查网络', { time: newsTime }))
  })
  return carry(shown) as Promise<AnswerOf<C> | undefined>
}

export const offerRestart = () => openLayer(async () => ({ default: NewRelease }), {})

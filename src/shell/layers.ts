import { ref, shallowReactive, watch, type Component, type Ref } from 'vue'
import { actAs, carry, currentAction, isOnTop, runAs } from './action'
import { addEntry, releaseEntry } from './history'
import NewRelease from './layers/NewRelease.vue'
import { loadFile, Outdated } from './loadFile'
import type { Page } from './pages'
import { hideLoading, showLoading, showToast } from './toast'

interface Layer {
  id: number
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
  let slow = false
  const sign = setTimeout(() => {
    slow = true
    actAs(page, showLoading)
  }, 300)
  try {
    return await Promise.race([loadFile(load), until(() => !isOnTop(page))])
  } catch (error) {
    if (error instanceof Outdated) return { default: NewRelease }
    throw error
  } finally {
    clearTimeout(sign)
    if (slow && isOnTop(page)) actAs(page, hideLoading)
    setTimeout(() => (style.pointerEvents = ''), 300)
  }
}

let count = 0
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
    actAs(page, hideLoading) // it would lie above
    const layer = { id: ++count, component, props, open, answer }
    layers.push(layer)
    void until(() => !isOnTop(page) || !open.value).then(answer)
  })

export const notOpened = '没有打开，请检查网络'
/** Told when a layer never shows: its file didn't come, or the page that asked for it has closed. */
type Miss = (why: 'failed' | 'left') => unknown

let last: Promise<unknown> = Promise.resolve()

async function showOver(page: Page | undefined, load: Load, props: object, miss: Miss): Promise<unknown> {
  // A watcher that is made while a part is set up would end with that part.
  await Promise.resolve()
  await until(() => page?.closed || isOnTop(page))
  if (page?.closed) return miss('left')
  const turn = last.then(async () => {
    const file = isOnTop(page) && (await loadCalmly(load, page))
    return file && isOnTop(page) && { answer: await show(file.default, props, page) }
  })
  last = turn.catch(() => {})
  const shown = await turn
  return shown ? shown.answer : showOver(page, load, props, miss)
}

/**
 * Shows a component over the page that asks for it, and waits for its answer; undefined when the user dismisses it or
 * leaves that page first. One at a time: a second one waits until the first has its answer.
 */
export function openLayer<C extends Component>(
  load: () => Promise<{ default: C }>,
  props: Given<C>,
  miss: Miss = (why) => why === 'failed' && showToast(notOpened),
) {
  const action = currentAction()
  const missed: Miss = (why) => void runAs(action, () => miss(why))
  const shown = showOver(action.page, load, props, missed).catch(() => missed('failed'))
  return carry(shown) as Promise<AnswerOf<C> | undefined>
}

export const offerRestart = () => openLayer(async () => ({ default: NewRelease }), {})

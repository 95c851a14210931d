import { ref, shallowReactive, type Component, type Ref } from 'vue'
import { hideLoading, showLoading, showToast } from './feedback'
import { addEntry, dropEntry } from './history'
import { loadFile } from './loadFile'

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

/**
 * The second half of a double tap must neither open a second layer nor close the first: touches count again once it has
 * stood for a moment. On a slow network the user sees that something is coming.
 */
async function loadCalmly<File>(load: () => Promise<File>) {
  const { style } = document.body
  style.pointerEvents = 'none'
  let slow = false
  const sign = setTimeout(() => {
    slow = true
    showLoading()
  }, 300)
  try {
    return await loadFile(load)
  } catch (error) {
    showToast('没有打开，请检查网络')
    throw error
  } finally {
    clearTimeout(sign)
    if (slow) hideLoading()
    setTimeout(() => (style.pointerEvents = ''), 300)
  }
}

let last: Promise<unknown> = Promise.resolve()
let count = 0

/**
 * Shows a component over the pages and waits for its answer; undefined when the user dismisses it or steps back.
 * One at a time: a second one waits until the first has its answer.
 */
export function openLayer<C extends Component>(
  load: () => Promise<{ default: C }>,
  props: Given<C>,
): Promise<AnswerOf<C> | undefined> {
  const shown = last.then(async () => {
    const component = (await loadCalmly(load)).default
    return new Promise<AnswerOf<C> | undefined>((resolve) => {
      const open = ref(true)
      const answer = (value?: unknown) => {
        if (!open.value) return
        open.value = false
        dropEntry(entry)
        setTimeout(() => layers.splice(layers.indexOf(layer), 1), 300) // once it has faded
        resolve(value as AnswerOf<C>)
      }
      const entry = addEntry(answer)
      const layer = { id: ++count, component, props, open, answer }
      layers.push(layer)
    })
  })
  last = shown.catch(() => {})
  return shown.catch(() => undefined)
}

import { onMounted, onScopeDispose, watch } from 'vue'
import { isOnTop } from '@/shell/action'
import { confirm, fetchDialog } from '@/shell/dialogs'
import { layers } from '@/shell/layers'
import { usePage } from '@/shell/pages'
import { useSubmit } from './submit'

/** What is typed for a search is no loss. */
const isLoss = (entry: Element) => !entry.closest('[type=search], [role=search]')
const stateOf = (entry: Element) => entry.getAttribute('aria-checked') ?? (entry as HTMLInputElement).value

/** Once something has been entered, whoever leaves the page is asked first: by its arrow, its tabs or the phone's button. */
export function guardInput() {
  const page = usePage()
  const { isBegun } = page
  // Without a network nobody could answer its question, and leave.
  fetchDialog()

  const typed = ({ target }: Event) => (isBegun.value ||= isLoss(target as Element))
  /**
   * Many a tap only opens something. One that has changed a tick, a choice or a text has entered it. The field with the
   * cursor tells of its changes itself, and may show its figure in another way now.
   */
  function tapped() {
    const entries = page.scroller!.querySelectorAll('[aria-checked], input, textarea, button[value]')
    const before = [...entries].filter(isLoss).map((entry) => [entry, stateOf(entry)] as const)
    setTimeout(() => {
      const isTypedIn = (entry: Element) => entry === document.activeElement && entry.matches('input, textarea')
      const others = before.filter(([entry]) => entry.isConnected && !isTypedIn(entry))
      if (others.some(([entry, state]) => stateOf(entry) !== state)) isBegun.value = true
    })
  }
  onMounted(() => {
    page.scroller!.addEventListener('input', typed)
    page.scroller!.addEventListener('click', tapped, true)
  })

  let tellsOfSending = false
  page.question = () => {
    tellsOfSending = page.unanswered.value > 0
    return tellsOfSending
      ? confirm('还没有收到提交结果，填写的内容可能已经提交。离开后，结果会另行提示。', {
          title: '正在提交',
          cancelText: '继续等待',
          confirmText: '离开',
        })
      : confirm(`离开后，${isOnTop(page) ? '' : `“${page.title.value}”中`}填写的内容不会保留。`, {
          title: '放弃填写？',
          cancelText: '继续填写',
          confirmText: '离开',
        })
  }
  // Once the answer is there, that question reads wrongly.
  watch(page.unanswered, (count) => !count && page.asked && tellsOfSending && layers.at(-1)?.answer())

  onScopeDispose(() => {
    page.scroller?.removeEventListener('input', typed)
    page.scroller?.removeEventListener('click', tapped, true)
    page.question = undefined
    isBegun.value = false
  })
}

/** `useSubmit` for a page that is a form. */
export function useForm<Given extends unknown[]>(...form: Parameters<typeof useSubmit<Given>>) {
  guardInput()
  return useSubmit(...form)
}

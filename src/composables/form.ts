import { onMounted, onScopeDispose, watch } from 'vue'
import { isOnTop } from '@/shell/action'
import { confirm, fetchDialog } from '@/shell/dialogs'
import { layers } from '@/shell/layers'
import { usePage } from '@/shell/pages'
import { uploadsFrom } from './slots'
import { useSubmit } from './submit'

/** What is typed for a search is no loss. */
const isLoss = (field: Element) => !field.closest('[type=search], [role=search]')
/** An amount reads otherwise while it is typed: 3,800.50 and 3800.5 are the same. */
const plain = (text: string) =>
  text
    .replaceAll(',', '')
    .replace(/(\.\d*?)0+$/, '$1')
    .replace(/\.$/, '')
const stateOf = (field: Element) => field.getAttribute('aria-checked') ?? plain((field as HTMLInputElement).value)

/**
 * Whoever leaves the page is asked first if something they have entered would be lost: by its arrow, its tabs or the
 * phone's button. `isOpen` tells whether the form can still be sent: one that has been filed holds nothing.
 */
export function guardInput(isOpen = () => true) {
  const page = usePage()
  if (page.form) return // by the screen, or what this is a part of
  // Without a network nobody could answer its question, and leave.
  fetchDialog()

  /** What the fields that their user has changed held before. */
  const changed = new Map<Element, string | undefined>()
  function note(field: Element, before?: string) {
    const first = changed.has(field) ? changed.get(field) : before
    if (stateOf(field) === first) changed.delete(field)
    else changed.set(field, first)
  }
  /** A field that has gone was folded away and keeps its text, unless a pop-up has closed with it. */
  const isLost = ([field, before]: [Element, string?]) =>
    field.isConnected ? stateOf(field) !== before : !field.closest('.van-popup')

  const held = new WeakMap<Element, string>()
  function entered({ target }: Event) {
    const field = target as Element
    if (field.matches('input, textarea')) held.set(field, stateOf(field))
  }
  function typed({ target }: Event) {
    const field = target as Element
    // A screen may have put the cursor there before this listened.
    if (isLoss(field)) note(field, held.get(field) ?? '')
  }
  /**
   * Many a tap only opens something. One that has changed a tick, a choice or a text has entered it. The field with the
   * cursor tells of its changes itself.
   */
  function tapped() {
    const fields = page.scroller!.querySelectorAll('[aria-checked], input, textarea, button[value]')
    const before = [...fields].filter(isLoss).map((field) => [field, stateOf(field)] as const)
    setTimeout(() => {
      const isTypedIn = (field: Element) => field === document.activeElement && field.matches('input, textarea')
      for (const [field, state] of before)
        if (field.isConnected && !isTypedIn(field) && stateOf(field) !== state) note(field, state)
    })
  }
  const listeners = Object.entries({ focusin: entered, input: typed, click: tapped })
  onMounted(() => {
    for (const [type, listen] of listeners) page.scroller!.addEventListener(type, listen, true)
  })

  const hasFailed = () => unfinished().some((what) => (what as Element).querySelector('.lost'))
  let tellsOfSending = false
  function ask() {
    tellsOfSending = page.unanswered.value > 0
    const place = isOnTop(page) ? '' : `“${page.title.value}”中`
    const count = uploads().length
    const onFiles = `${place}还有${count}个附件没有上传完，离开后会继续上传。如有上传失败的，需要重新添加。`
    const [title, text, cancelText] = tellsOfSending
      ? ['正在提交', '还没有收到提交结果，填写的内容可能已经提交。离开后，结果会另行提示。', '继续等待']
      : holdsInput()
        ? [
            '放弃填写？',
            `离开后，${place}填写的内容${hasFailed() ? '和没有上传成功的附件' : ''}不会保留。${count ? onFiles : ''}`,
            '继续填写',
          ]
        : ['附件正在上传', onFiles, '留在此页']
    return confirm(text, { title, cancelText, confirmText: '离开' })
  }
  /** Text that wants a choice, and files that have failed. */
  const unfinished = () => [...page.unfinished.keys()].filter((what) => what instanceof Element && isLoss(what))
  const holdsInput = () => unfinished().length > 0 || ((page.isBegun.value || [...changed].some(isLost)) && isOpen())
  let left: object[] = []
  /** Files that go on being sent without the page. Nobody is asked about them twice. */
  const uploads = () => uploadsFrom(page).filter((upload) => !left.includes(upload))
  const isBegun = () => holdsInput() || uploads().length > 0
  function forget() {
    left = uploadsFrom(page)
    page.isBegun.value = false
    changed.clear()
    for (const what of unfinished()) page.unfinished.delete(what)
  }
  page.form = { isBegun, ask, forget, sending: [] }
  // Once the answer is there, that question reads wrongly.
  watch(page.unanswered, (count) => !count && page.asked && tellsOfSending && layers.at(-1)?.answer())

  onScopeDispose(() => {
    for (const [type, listen] of listeners) page.scroller?.removeEventListener(type, listen, true)
    page.isBegun.value = false
    page.form = undefined
  })
}

/** `useSubmit` for a page that is a form. */
export function useForm<Given extends unknown[]>(...[action, waitsFor]: Parameters<typeof useSubmit<Given>>) {
  guardInput()
  const sending = useSubmit(action, waitsFor)
  usePage().form!.sending.push(sending.submitting)
  return sending
}

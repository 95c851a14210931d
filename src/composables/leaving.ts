import { ref, watch } from 'vue'
import { confirm, showToast } from '@/shell/feedback'
import { usePage } from '@/shell/pages'

interface Leaving {
  /** Something has been entered and isn't filed yet. */
  isBegun: () => boolean
  isSending: () => boolean
  /** The question, and the button that gives the form up. */
  title: string
  confirmText: string
  /** What is said while the form is on its way. */
  waitText: string
}

/** Milliseconds after which nobody is kept on a form that gets no answer. */
const patience = 30_000

/** A form that has been begun isn't lost by a slip of the thumb. `leave` is for the header's arrow and `closeOnBack`. */
export function useLeaving({ isBegun, isSending, title, confirmText, waitText }: Leaving) {
  const page = usePage()

  const isHanging = ref(false)
  watch(isSending, (isNow, _, onCleanup) => {
    isHanging.value = false
    if (!isNow) return
    const timer = setTimeout(() => (isHanging.value = true), patience)
    onCleanup(() => clearTimeout(timer))
  })

  /** What is on its way can be neither changed nor given up. */
  function mustWait() {
    if (isSending()) showToast(waitText)
    return isSending()
  }
  async function mayLeave() {
    if (isHanging.value) {
      return confirm('还没有收到提交结果，填写的内容可能已经提交。离开后，结果会另行提示。', {
        title: '网络较慢',
        cancelText: '继续等待',
        confirmText: '离开',
      })
    }
    if (mustWait()) return false
    return !isBegun() || confirm('离开后，填写的内容不会保留。', { title, cancelText: '继续填写', confirmText })
  }
  async function leave() {
    if (await mayLeave()) await page.close()
  }
  return { mustWait, isHanging, mayLeave, leave }
}

import { actAs, currentAction } from '@/shell/action'

/** Once calls have paused for `wait` milliseconds, runs the function that `factory` then gives. */
export function debounce<This>(factory: () => (this: This) => unknown, wait: number) {
  let timer: ReturnType<typeof setTimeout> | undefined
  return function (this: This) {
    const { page } = currentAction()
    clearTimeout(timer)
    timer = setTimeout(() => actAs(page, () => factory().call(this)), wait)
  }
}

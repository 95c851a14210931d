import { hasLeft, stack } from '@/shell/action'

/**
 * After a request that may have changed a record. If the user went back before its answer came, the page that they see
 * has loaded too early: it does again what it does on a return.
 */
export function tellIfLate() {
  if (hasLeft()) void stack.at(-1)?.fire('return')
}

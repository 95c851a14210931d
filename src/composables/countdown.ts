import { onScopeDispose, ref } from 'vue'
import { startSetInter } from '@/common/dates'

/** Has what a function tells drawn anew every second, until it tells nothing. One timer serves the whole page. */
export function useEverySecond<Question extends unknown[], T>(tell: (...question: Question) => T | undefined) {
  const tick = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return (...question: Question) => {
    void tick.value // makes the caller draw again when it changes
    const told = tell(...question)
    if (told !== undefined) {
      timer ??= setTimeout(() => {
        timer = undefined
        tick.value++
      }, 1000)
    }
    return told
  }
}

/** For templates: `timeLeft(7200000, bill.createDate)` is what remains of two hours, nothing once they are over. */
export const useCountdown = () => useEverySecond(startSetInter)

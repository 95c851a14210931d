import { nextTick } from 'vue'
import { carry, currentAction, GoneOn } from '@/shell/action'
import { barringField, notAdmitted } from './admission'
import type { Draft } from './draft'
import { guarantorRefusal } from './guarantee/rules'
import type { Lack } from './lacks'

// What dims a review's button for as long as it holds.

export function admissionBar({ record }: Draft): Lack | undefined {
  const field = barringField(record)
  return field && { text: notAdmitted, field }
}

export function guarantorBar(draft: Draft): Lack | undefined {
  const text = guarantorRefusal(draft)
  return text ? { text, field: 'guaranteeCorp' } : undefined
}

/** Nothing is sent without these answers, but nobody has to wait for one that is stuck: the next tap waits anew. */
export function inTime<T>(answers: Promise<T>) {
  const { page } = currentAction()
  const patience = new Promise<never>((_, giveUp) => {
    setTimeout(() => giveUp(new GoneOn(page?.closed ? '' : '信息尚未核对完成，请稍后再试')), 10_000)
  })
  return carry(Promise.race([answers, patience]))
}

export async function awaitRunningChecks(draft: Draft) {
  // The field that has just been left may start one, and so may an answer.
  await nextTick()
  while (draft.running.size) {
    await inTime(Promise.allSettled(draft.running))
    await nextTick()
  }
}

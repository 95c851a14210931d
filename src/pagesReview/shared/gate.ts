import { nextTick } from 'vue'
import { carry } from '@/shell/action'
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

export async function awaitRunningChecks(draft: Draft) {
  // The field that has just been left may start one, and so may an answer.
  await nextTick()
  while (draft.running.size) {
    await carry(Promise.allSettled(draft.running))
    await nextTick()
  }
}

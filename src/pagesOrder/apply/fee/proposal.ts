import { watch, type Ref } from 'vue'
import type { FeeInput } from './rules'

/** The amount is what the record leaves to be paid, now and after each load, until the user types another. */
export const followProposal = (input: Ref<FeeInput>, proposal: () => string) =>
  watch(proposal, (now, before) => {
    if (input.value.amount === before) input.value.amount = now
  })

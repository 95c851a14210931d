import { computed, shallowRef, watch } from 'vue'
import type { Figure } from '@/common/decimal'
import { walletBalance, walletNeed, type CostKind, type MarginStage } from './margin'

const withoutWallet = { 'order.isPavex': 0, 'order.pavexMoney': 0 }
const fromWallet = (amount: number) => ({ 'order.isPavex': 22, 'order.pavexMoney': amount })

/**
 * The last step before a bill that costs money is sent. `checkMargin` gives the wallet's keys for its form, after asking
 * the user if the wallet is needed; nothing when they decline. The screen places `<BulletFrameStock v-bind="prompt" />`,
 * which follows `stage`: a screen that loads again on return shows a recharge, and what the order needs by then.
 */
export function useMarginCheck(kind: CostKind, stage: () => MarginStage) {
  const cost = shallowRef<{ price: Figure; weight: Figure }>()
  const question = computed(() => cost.value && walletNeed(kind, stage(), cost.value.price, cost.value.weight))
  let answer: (usesWallet: boolean) => void
  // The need may be gone after a new load; nothing is sent without a tap.
  watch(question, (need) => need || answer(false))

  async function checkMargin(price: Figure, weight: Figure) {
    if (!walletNeed(kind, stage(), price, weight)) return withoutWallet
    cost.value = { price, weight }
    const usesWallet = await new Promise<boolean>((resolve) => (answer = resolve))
    const need = question.value
    cost.value = undefined
    return usesWallet && need ? fromWallet(need.pavexMoney) : undefined
  }

  const prompt = computed(() => ({
    content: question.value && { ...question.value, availablePavexMoney: walletBalance(kind, stage()), show: true },
    onHideModal: () => answer(false),
    onGotoSubmit: () => answer(true),
  }))
  return { checkMargin, prompt }
}

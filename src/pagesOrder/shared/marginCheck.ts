import { computed, shallowRef } from 'vue'
import type { Figure } from '@/common/decimal'
import { walletBalance, walletNeed, type CostKind, type MarginStage } from './margin'

const withoutWallet = { 'order.isPavex': 0, 'order.pavexMoney': 0 }
const fromWallet = (amount: number) => ({ 'order.isPavex': 22, 'order.pavexMoney': amount })

/**
 * The last step before a bill that costs money is sent. `checkMargin` gives the wallet's keys for its form, after asking
 * the user if the wallet is needed; nothing when they decline. The screen places `<BulletFrameStock v-bind="prompt" />`,
 * which follows the balance of `stage`: a screen that loads again on return shows a recharge.
 */
export function useMarginCheck(kind: CostKind, stage: () => MarginStage) {
  const question = shallowRef<{ pavexMoney: number; mlmsg: number }>()
  let answer: (usesWallet: boolean) => void

  async function checkMargin(price: Figure, weight: Figure) {
    const need = walletNeed(kind, stage(), price, weight)
    if (!need) return withoutWallet
    question.value = need
    const usesWallet = await new Promise<boolean>((resolve) => (answer = resolve))
    question.value = undefined
    return usesWallet ? fromWallet(need.pavexMoney) : undefined
  }

  const prompt = computed(() => ({
    content: question.value && { ...question.value, availablePavexMoney: walletBalance(kind, stage()), show: true },
    onHideModal: () => answer(false),
    onGotoSubmit: () => answer(true),
  }))
  return { checkMargin, prompt }
}

import { computed, reactive, ref, watch } from 'vue'
import type { Invoicing } from '@/api/order/sign'
import { sum } from '@/common/decimal'
import { useLines } from '../../shared/lines'
import { feesOf, type Chosen, type Fee } from './rules'

/** The lines and fees that go on the invoice. What is still open after a new load keeps its tick. */
export function useChoice(stage: () => Invoicing) {
  const { lines, ticks, weight } = useLines(
    () => stage().pickBillLines ?? [],
    (line) => line.applyWeight,
  )
  const fees = computed(() => feesOf(stage()))
  const feeIDs = reactive(new Set<Fee['id']>())
  const hasFee = ({ id }: Fee) => feeIDs.has(id)

  /** It follows the lines, and a fee that loses its tick clears it. */
  const selectAll = ref(false)
  watch(ticks.all, (all) => (selectAll.value = all))

  function tickFee({ id }: Fee, isTicked: boolean) {
    if (isTicked) feeIDs.add(id)
    else feeIDs.delete(id)
    selectAll.value &&= isTicked
  }
  function tickAll(isTicked: boolean) {
    selectAll.value = ticks.all.value = isTicked
    for (const fee of fees.value) tickFee(fee, isTicked)
  }

  const chosen = computed((): Chosen => {
    const tickedFees = fees.value.filter(hasFee)
    const amounts = [...ticks.ticked.value.map((line) => line.applyMoney), ...tickedFees.map((fee) => fee.amount)]
    return { lines: lines.value, isTicked: ticks.has, fees: tickedFees, weight: weight.value, amount: sum(amounts) }
  })
  return { lines, ticks, fees, hasFee, tickFee, selectAll, tickAll, chosen }
}

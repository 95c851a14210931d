import { computed, ref, watch, type Ref } from 'vue'

/** A box for `all` that only a tap on itself ticks. A row without a tick clears it. */
export function useTappedAll(all: Ref<boolean>) {
  const isTapped = ref(false)
  watch(all, (areTicked) => (isTapped.value &&= areTicked))
  return computed({
    get: () => isTapped.value,
    set: (isTicked) => (isTapped.value = all.value = isTicked),
  })
}

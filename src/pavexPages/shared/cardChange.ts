import { computed, ref } from 'vue'

const unanswered = ref(0)

/** A change outlives the page that sent it. Until it is answered, nobody knows which card a cash-out would go to. */
export const cardsAreChanging = computed(() => unanswered.value > 0)

/** For every request that adds, deletes or chooses a bank card. */
export async function changeCards<Answer>(request: Promise<Answer>) {
  unanswered.value++
  try {
    return await request
  } finally {
    unanswered.value--
  }
}

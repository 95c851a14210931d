import { computed, reactive, ref } from 'vue'
import { getUserNameByPhone } from '@/api/pavexApi/info'
import { sameCode } from '@/common/codes'
import { carry } from '@/shell/action'
import { mobileLength, unfoundReferrer, type Referrer } from './rules'

interface OnRecord {
  /** Stands in the field until the holder types. */
  number: string
  /** Is sent as long as the field is untouched. */
  referrer: Referrer
  ownNumbers: (string | null | undefined)[]
}

/** The field for who has recommended the wallet. A person counts only for the number that they were found by. */
export function useReferrer(onRecord: () => OnRecord) {
  const typed = ref<string>()
  const found = reactive(new Map<string, Referrer>())
  const asking = reactive(new Map<string, Promise<void>>())
  const unanswered = reactive(new Set<string>())

  const text = computed(() => typed.value ?? onRecord().number)
  const number = computed(() => text.value.replace(/\s/g, ''))
  const isOwn = computed(() => onRecord().ownNumbers.includes(number.value))

  const referrer = computed((): Referrer => {
    const person = found.get(number.value)
    if (person) return person
    if (typed.value === undefined) return onRecord().referrer
    return unfoundReferrer(number.value, isOwn.value, unanswered.has(number.value))
  })
  const searching = computed(() => asking.has(number.value))

  async function ask(mobile: string) {
    const reply = await getUserNameByPhone(mobile).finally(() => asking.delete(mobile))
    // An error of the back-end says nothing about the number.
    if (!reply || Number(reply.code) >= 500) unanswered.add(mobile)
    else unanswered.delete(mobile)
    if (reply && sameCode(reply.code, 1) && reply.userID) {
      found.set(mobile, { id: reply.userID, name: reply.userName, note: reply.userName })
    }
  }
  /** Ends once it is known whom the number stands for, or that no answer comes. */
  async function search() {
    const mobile = number.value
    if (mobile.length !== mobileLength || isOwn.value || found.has(mobile)) return
    if (!asking.has(mobile)) asking.set(mobile, ask(mobile))
    await carry(asking.get(mobile)!)
  }
  function type(input: string) {
    typed.value = input
    void search()
  }
  return { text, referrer, searching, type, search }
}

/*
 * Supplies the application form with its invoice title and its mailing address, each as a reactive
 * section that tells what is shown, whether there is none and whether that is known yet. Both are
 * read at once; on return to the page the address is read again, the title only while none is
 * shown. What is shown follows from the list read and the user's choice.
 */
import { computed, reactive, shallowRef, type Ref } from 'vue'
import { findExpresslog, findVoiceInfoList, type InvoiceTitle, type MailingAddress } from '@/api/procApi/info'
import { sameCode, type Id } from '@/common/codes'
import { useLookUp } from '@/composables/lookUp'
import { whyNone } from '@/composables/refusal'
import { useOnce } from '@/composables/submit'
import { onReturn, openPage } from '@/shell/pages'
import { answered } from '@/shell/request'
import { ownCompany } from '../../info/records/load'

/** Nothing is filed before it is known what the section holds, or that the company has none. */
function section<Shown>(
  shown: Ref<Shown | undefined>,
  { found, refusal, state, lookUp }: ReturnType<typeof useLookUp>,
) {
  // A failed reading also shows nothing, so emptiness counts only once a list was found and the
  // reading has ended.
  const isNone = computed(() => !shown.value && Boolean(found.value) && state.value === 'end')
  return { shown, isNone, isKnown: computed(() => Boolean(shown.value) || isNone.value), refusal, state, lookUp }
}

/** The title of an application: the company's first, until another is chosen. */
export function useTitle(balFlag: Id) {
  const titles = useLookUp(async () => {
    const { name } = ownCompany()
    const reply = await findVoiceInfoList({ owner: name, corpName: name, balFlag })
    return answered(reply) && Array.isArray(reply.data) ? reply.data : whyNone(reply)
  })
  const chosen = shallowRef<InvoiceTitle>()
  const shown = computed(() => chosen.value ?? titles.found.value?.[0])
  void titles.lookUp()
  onReturn(() => shown.value ?? titles.lookUp())

  const { run: choose } = useOnce(async () => {
    // Going back without a choice yields nothing, and the title stays as it was.
    const title = await openPage('/procPages/info/billing/index', { selectBilling: 1, id: shown.value?.id })
    if (title) chosen.value = title
  })
  const { run: add } = useOnce(() => openPage('/procPages/info/billing/add', { forApplication: true }))
  return reactive({ ...section(shown, titles), choose, add })
}

/** Its mailing address, likewise. Where addresses are chosen they can be deleted too, so each return reads them anew. */
export function useAddress() {
  const addresses = useLookUp(async () => {
    const reply = await findExpresslog(ownCompany().corpID)
    if (!answered(reply) || !reply.data || typeof reply.data !== 'object') return whyNone(reply)
    return reply.data.expressList ?? []
  })
  const { found, lookUp, forget } = addresses
  const chosen = shallowRef<MailingAddress>()
  const shown = computed(() => {
    // Without a list the choice stands by itself. With one it must still be listed, so a deleted
    // address gives way to the first.
    if (!found.value) return chosen.value
    return found.value.find(({ id }) => sameCode(chosen.value?.id, id)) ?? found.value[0]
  })
  void lookUp()
  onReturn(lookUp)

  const { run: choose } = useOnce(async () => {
    // Holds on to the address shown by default, so that a list in another order does not swap it
    // on return.
    chosen.value = shown.value
    const address = await openPage('/procPages/info/addr/index', { bankChoose: 1, id: shown.value?.id })
    if (!address) return
    chosen.value = address
    // The old list may lack an address that was just added, and `shown` would then fall back to
    // its first entry.
    forget()
  })
  const { run: add } = useOnce(() => openPage('/procPages/info/addr/add', { forApplication: true }))
  return reactive({ ...section(shown, addresses), choose, add })
}

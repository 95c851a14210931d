import { computed, shallowRef, type Ref } from 'vue'
import { findExpresslog, findVoiceInfoList, type InvoiceTitle, type MailingAddress } from '@/api/procApi/info'
import { sameCode, type Id } from '@/common/codes'
import { useLookUp } from '@/composables/lookUp'
import { useOnce } from '@/composables/submit'
import { onReturn, openPage } from '@/shell/pages'
import { answered } from '@/shell/request'
import { ownCompany } from '../../info/records/load'

/** That the company had none holds only until it is asked again: a first one may just have been added. */
function whileEmpty(hadNone: () => boolean, state: Ref<string | undefined>) {
  return {
    isNone: computed(() => hadNone() && state.value === 'end'),
    isAwaited: computed(() => hadNone() && state.value === 'loading'),
  }
}

/** The title of an application: the company's first, until another is chosen. */
export function useTitle(balFlag: Id) {
  const { found, state, lookUp } = useLookUp(async () => {
    const { name } = ownCompany()
    const reply = await findVoiceInfoList({ owner: name, corpName: name, balFlag })
    return answered(reply) && Array.isArray(reply.data) ? reply.data : undefined
  })
  const chosen = shallowRef<InvoiceTitle>()
  const shown = computed(() => chosen.value ?? found.value?.[0])
  void lookUp()
  onReturn(() => shown.value ?? lookUp())

  const { run: choose } = useOnce(async () => {
    const title = await openPage('/procPages/info/billing/index', { selectBilling: 1, id: shown.value?.id })
    if (title) chosen.value = title
  })
  const { run: add } = useOnce(() => openPage('/procPages/info/billing/add', { forApplication: true }))
  return { shown, ...whileEmpty(() => !shown.value && found.value?.length === 0, state), choose, add }
}

/** Its mailing address, likewise. Where addresses are chosen they can be deleted too, so each return reads them anew. */
export function useAddress() {
  const { found, state, lookUp, forget } = useLookUp(async () => {
    const reply = await findExpresslog(ownCompany().corpID)
    if (!answered(reply) || !reply.data || typeof reply.data !== 'object') return undefined
    return reply.data.expressList ?? []
  })
  const chosen = shallowRef<MailingAddress>()
  const shown = computed(() => {
    if (!found.value) return chosen.value
    return found.value.find(({ id }) => sameCode(chosen.value?.id, id)) ?? found.value[0]
  })
  void lookUp()
  onReturn(lookUp)

  const { run: choose } = useOnce(async () => {
    chosen.value = shown.value
    const address = await openPage('/procPages/info/addr/index', { bankChoose: 1, id: shown.value?.id })
    if (!address) return
    chosen.value = address
    forget()
  })
  const { run: add } = useOnce(() => openPage('/procPages/info/addr/add', { forApplication: true }))
  return { shown, ...whileEmpty(() => found.value?.length === 0, state), choose, add }
}

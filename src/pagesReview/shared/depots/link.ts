import { ref, watch, type Ref } from 'vue'
import { findGuIDByDepot } from '@/api/reviews/depots'
import type { Id } from '@/common/codes'
import { newestOnly } from '@/composables/newest'
import type { Suggestion } from '@/composables/suggestions'
import { showToast } from '@/shell/toast'
import { holdSending, useDraft } from '../draft'
import { depotPapers, type Depot } from './rules'

/** Keeps a card's `id` the link between its depot and the company, whichever of the two changes. */
export function useDepotLink(depot: Ref<Depot>, corp: () => string) {
  const draft = useDraft()
  const startLinking = newestOnly()
  const linking = ref(false)
  /** The chosen depot's links by company. One that isn't stored yet may get another id each time it is asked for. */
  const links = new Map<string, Id>()
  let chosenFor = corp()

  function dropDepot() {
    startLinking()
    linking.value = false
    links.clear()
    Object.assign(depot.value, { depotID: '', depot: '', id: '', relinked: false })
  }

  async function link(depotID: Id, failed?: () => void) {
    const isNewest = startLinking()
    const name = corp()
    depot.value.id = links.get(name) ?? ''
    linking.value = !depot.value.id
    if (!linking.value) return

    const found = await findGuIDByDepot(depotID, name)
    if (!isNewest()) return
    linking.value = false
    const id = found?.depotCorpID || found?.thisID
    if (!id) {
      if (found) showToast('操作失败!')
      return failed?.()
    }
    links.set(name, id)
    depot.value.id = id
    if (found.depotCorpID) await draft.files.load(depotPapers(depot.value))
  }

  /** The documents are filed under the link, so a depot without one is no choice. */
  async function chooseDepot({ item }: { item: Suggestion<{ id: Id }> }) {
    if (!item.info) return
    dropDepot()
    chosenFor = corp()
    Object.assign(depot.value, { depotID: item.id, depot: item.name })
    await holdSending(draft, link(item.info.id, dropDepot))
  }

  watch(corp, (name) => {
    if (!depot.value.depotID) return
    depot.value.relinked = name !== chosenFor
    void holdSending(draft, link(depot.value.depotID))
  })

  return { linking, chooseDepot, dropDepot }
}

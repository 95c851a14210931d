import { watch, watchEffect } from 'vue'
import type { Id } from '@/common/codes'
import { recordOrReason } from '@/composables/refusal'
import { usePage } from '@/shell/pages'
import type { Envelope } from '@/shell/request'
import { useStage } from '../stage'

/** The kinds of contract, as `paytype` has them. */
export const paytypes = { purchase: 1, warehouse: 2, processing: 3, transport: 4, shortTransport: 5, sale: 6 }

/** Loads the stage that an order's money forms return to. */
export function useHub<Data extends object>(
  name: string,
  orderID: () => Id,
  load: (orderID: Id) => Promise<Envelope<Data>>,
) {
  const page = usePage()
  watchEffect(() => (page.title.value = `${orderID()}-${name}`))

  const stage = useStage<Data>(async () => recordOrReason(await load(orderID())))
  // The form of a linked contract may come back with the other order, whose contracts are not those on show.
  watch(() => String(orderID()), stage.forget)
  return stage
}

import { storage } from '@/shell/storage'
import type { FreeBundle } from '@/store/plant'

/** The goods of an application. The picker stays open while it adds to them, so it can't give them as its answer. */
export const basket = {
  read: () => storage.get('stockGoodsList') ?? [],
  store: (bundles: FreeBundle[]) => storage.set('stockGoodsList', bundles),
  empty: () => storage.remove('stockGoodsList'),
}

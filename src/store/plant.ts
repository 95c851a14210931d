import type { Id } from '@/common/codes'
import type { Received } from '@/common/received'

/** A plant's bundle, or the rest of one, that may leave or change hands. */
export type FreeBundle = Received<{
  id: Id
  stockID: Id
  depotID: Id
  steName: string
  steArea: string
  steQuality: string
  bagCode: string
  steSpec: string
  quantity: Id
  weight: Id
}>

import type { StoredAccount } from './account'
import type { StoredOrder } from './order'
import type { UserType } from './url'

/** Every key of the phone's store, with what stands under it. An area with several keys has a file beside this one. */
export interface Stored extends StoredAccount, StoredOrder {
  /** The current back-end, kept over restarts. */
  url: { userType: UserType | ''; isFormal: number }
  /** Production or not. */
  ENV: boolean

  /** A car that may leave the depot once there is a photo of its cargo: its plate and its id. */
  transCarNo: string
  transCarNoID: number | string

  /** The answer to the first-start consent. */
  'phone.consent': string
}

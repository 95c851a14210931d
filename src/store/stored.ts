import type { UserType } from './url'

/** Every key of the phone's store, with what stands under it. Areas add theirs here. */
export interface Stored {
  /** The current back-end, kept over restarts. */
  url: { userType: UserType | ''; isFormal: number }
  /** Production or not. */
  ENV: boolean

  /** The platform's token, and its copy while the password is remembered. */
  token: string
  tokenCopy: string
  rememberPassword: boolean
  mobile: string

  /** The tokens of the systems, there while the user is in them. */
  zoralToken: string
  pavexToken: string
  dispatchToken: string
  logisToken: string

  /** The answer to the first-start consent. */
  'phone.consent': string
}

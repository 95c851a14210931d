/*
 * Keeps the current back-end in one reactive object that all callers of `useUrl` share, with a
 * copy in the phone's store. `restoreUrl` lays that copy over the defaults, and `setProduction`
 * then derives the stored `ENV` flag from `isFormal`, so it has to run after a restore.
 * `upFileUrl` goes by that flag, not by the object.
 */
import { reactive } from 'vue'
import { servers } from '@/servers'
import { storage } from '@/shell/storage'

export type UserType = 'proc' | 'zoral' | 'dispatch' | 'pavex' | 'logistic' | 'transPrice'

const bases: { [type in UserType]: string } = {
  proc: servers.procServerBase,
  zoral: servers.zoralServerBase,
  dispatch: servers.dispatchServerBase,
  pavex: servers.pavexServerBase,
  logistic: servers.logisticServerBase,
  transPrice: servers.logisticServerBase,
}

/** Which back-end the app is talking to. */
const url = reactive({
  userType: '' as UserType | '',
  isFormal: servers.isFormal,
  // While `userType` is '' the dispatch server answers for it.
  get BASE_URL() {
    return (url.userType && bases[url.userType]) || servers.dispatchServerBase
  },
  // Works on `url` rather than `this`, so it can be taken out of the object and called alone.
  updateUserType({ userType }: { userType: UserType | '' }) {
    url.userType = userType
    storage.set('url', { userType, isFormal: url.isFormal })
  },
})
export const useUrl = () => url
/** As the phone has kept it. */
export const restoreUrl = () => Object.assign(url, { userType: '', isFormal: servers.isFormal }, storage.get('url'))

/** Copies the production flag to where uploads and production-only checks read it. */
export function setProduction() {
  const production = Boolean(useUrl().isFormal)
  storage.set('ENV', production)
  return production
}
export const getProduction = () => Boolean(storage.get('ENV'))

export const upFileUrl = () =>
  `${getProduction() ? servers.uploadServerBase : servers.uploadServerTestBase}upload/uploadMultipartFileList`

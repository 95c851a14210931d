import { defineStore } from 'pinia'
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
export const useUrl = defineStore('url', {
  state: () => ({ userType: '' as UserType | '', isFormal: servers.isFormal, ...storage.get('url') }),
  getters: {
    BASE_URL: ({ userType }) => (userType && bases[userType]) || servers.dispatchServerBase,
  },
  actions: {
    updateUserType({ userType }: { userType: UserType | '' }) {
      this.userType = userType
      storage.set('url', { userType, isFormal: this.isFormal })
    },
  },
})

/** Copies the production flag to where uploads and production-only checks read it. */
export function setProduction() {
  const production = Boolean(useUrl().isFormal)
  storage.set('ENV', production)
  return production
}
export const getProduction = () => Boolean(storage.get('ENV'))

export const upFileUrl = () =>
  `${getProduction() ? servers.uploadServerBase : servers.uploadServerTestBase}upload/uploadMultipartFileList`

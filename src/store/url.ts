import { defineStore } from 'pinia'
import { settings } from '@/settings'
import { storage } from '@/shell/storage'

export type UserType = 'proc' | 'zoral' | 'dispatch' | 'pavex' | 'logistic' | 'transPrice'

const bases: { [type in UserType]: string } = {
  proc: settings.procServerBase,
  zoral: settings.zoralServerBase,
  dispatch: settings.dispatchServerBase,
  pavex: settings.pavexServerBase,
  logistic: settings.logisticServerBase,
  transPrice: settings.logisticServerBase,
}

/** Which back-end the app is talking to. */
export const useUrl = defineStore('url', {
  state: () => ({ userType: '' as UserType | '', isFormal: settings.isFormal, ...storage.get('url') }),
  getters: {
    BASE_URL: ({ userType }) => (userType && bases[userType]) || settings.dispatchServerBase,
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
  `${getProduction() ? settings.uploadServerBase : settings.uploadServerTestBase}upload/uploadMultipartFileList`

import { settings } from '@/settings'
import { openPage } from '@/shell/pages'

/** Shows the guarantee letter as the platform's picture host has it. */
export const openTemplate = () => openPage('/pages/resource/isOpenUrl', { id: settings.guaranteeTemplatePage })

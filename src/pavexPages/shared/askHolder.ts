import { confirm } from '@/shell/dialogs'

/** The wallet's questions all have one title. */
export const askHolder = (text: string, options?: { confirmText: string }) =>
  confirm(text, { title: 'Tevrin提醒', ...options })

import { POST } from '@/shell/request'

/** Tells the back-end that the wallet's home was opened. Nothing of the reply is used. */
export const index = () => POST('wechat/index/index')

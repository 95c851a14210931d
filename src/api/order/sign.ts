import type { Id } from '@/common/codes'
import { POST, type Values } from '@/shell/request'

// Sign-off and invoices
export const sign = (orderID: Id) => POST<Values>('wechat/sign/sign', undefined, { orderID })
export const signHistory = (id: Id) =>
  POST<Values>('wechat/sign/surePickLineDetail', undefined, { 'applyVoiceMain.id': id })
export const checkPickLineSteel = (orderID: Id) =>
  POST<Values>('wechat/sign/checkPickLineSteel', undefined, { orderID })
export const checkPickLineDetail = (id: Id) => POST<Values>('wechat/sign/checkPickLineDetail', undefined, { id })
export const showApplyVoiceLine = (id: Id) => POST<Values>('wechat/sign/showApplyVoiceLine', undefined, { id })

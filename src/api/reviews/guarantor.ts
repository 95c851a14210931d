import type { Id } from '@/common/codes'
import { bare, GET, POST } from '@/shell/request'

/** `baseinfo` is a JSON text with the company's paid-in capital. */
export const checkCorpRealMoney = (corpName: string) =>
  bare<{ baseinfo: string }>(GET('customer/checkCorpRealMoney', { corpName }))
/** How many undertakings the merchant has signed as the witness of guarantees. */
export const checkIsHaveGurrentee = (corp: string) =>
  bare<Record<'code' | 'count', Id>>(POST('customer/checkIsHaveGurrentee', { 'applyGuarantee.corp': corp }))
export const supplierCheck = (corp: string) =>
  bare<Record<'code' | 'isNew' | 'isOverDays', Id>>(POST('customer/supplierCheck', { 'applySupplier.corp': corp }))

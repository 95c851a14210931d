import type { BankCard } from '@/api/pavexApi/records'
import { sameCode } from '@/common/codes'

export const isDefault = (card: BankCard) => sameCode(card.isDefault, 0)

export const isCardNumber = (number: string) => /^[1-9]\d{14,18}$/.test(number)

/** Why the answer to a new card says that it wasn't added. A success has no form of its own. */
export function addingRefusal(answer: unknown) {
  if (sameCode(answer, -1)) return '此银行卡号已重复,请重新添加！'
  const { code, msg } = (answer ?? {}) as { code?: unknown; msg?: string | null }
  if (code == null || sameCode(code, 200)) return undefined
  return msg || '系统繁忙'
}

import type { BankCard, InvoiceTitle, MailingAddress } from '@/api/procApi/info'
import { sameCode, type Id } from '@/common/codes'
import { joined } from '@/common/texts'

export const isPrivateCard = (card: Pick<BankCard, 'accountStyle'>) => !sameCode(card.accountStyle, 0)
export const isDefaultCard = (card: BankCard) => sameCode(card.isFirstCard, 1)
export const isDefaultTitle = (title: InvoiceTitle) => sameCode(title.isfirstCorp, 1)
export const isDefaultAddress = (address: MailingAddress) => sameCode(address.isFirst, 1)

export const defaultFirst = <Row>(rows: Row[], isDefault: (row: Row) => boolean) => [
  ...rows.filter(isDefault),
  ...rows.filter((row) => !isDefault(row)),
]

export const withoutBlanks = (text?: Id | null) => String(text ?? '').replace(/\s/g, '')
/** A stored account number in groups of four. Unlike a typed one it keeps what is no digit. */
export const inFours = (accountNo?: Id | null) => withoutBlanks(accountNo).replace(/\d{4}(?=\d)/g, '$& ')

export const firstRegion = ['北京市', '北京市', '东城区']
export const regionNames = (text?: string | null) => (text ? text.split('-') : [])
export const regionText = (names: string[]) => joined(names, '-')

/** An address is stored as region*detail, and the detail may hold a "*" of its own. */
export function splitAddress(recAddr?: string | null) {
  const [region, ...detail] = (recAddr ?? '').split('*')
  return { region: regionNames(region), detail: detail.join('*') }
}
export const withoutStars = (recAddr?: string | null) => (recAddr ?? '').replaceAll('*', '')

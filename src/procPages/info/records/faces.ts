/*
 * Turns bank cards, invoice titles and mailing addresses into one common shape, so that a list can
 * show any of the three without knowing which it has. The functions only read the record and build
 * a new face from it. Whether a record is the default or a card is private is decided by the
 * shared rules, not here.
 */
import type { BankCard, InvoiceTitle, MailingAddress } from '@/api/procApi/info'
import type { Fact } from '@/components/records/FactList.vue'
import type { Status } from '@/components/records/StatusTag.vue'
import { inFours, isDefaultAddress, isDefaultCard, isDefaultTitle, isPrivateCard } from './rules'

/** How a card, an invoice title or an address shows. */
export interface Face {
  /**
   * Null stands for a card without a company name. Titles and addresses leave the heading out
   * altogether.
   */
  heading?: string | null
  /** An account number, in large. */
  number?: string
  tags: Status[]
  facts: Fact[]
}

/**
 * Gives a list rather than a tag, so that a record that isn't the default adds nothing when it is
 * spread into other tags.
 */
const defaultTag = (isDefault: boolean, text = '默认'): Status[] => (isDefault ? [{ tone: 'approved', text }] : [])

/**
 * The tag for private or company comes first and is there on every card, so a default card has
 * two.
 */
export const cardFace = (card: BankCard): Face => ({
  heading: card.corpName ?? null,
  number: inFours(card.accountNo),
  tags: [
    isPrivateCard(card) ? { tone: 'waiting', text: '对私账户' } : { tone: 'running', text: '对公账户' },
    ...defaultTag(isDefaultCard(card)),
  ],
  facts: [
    { label: '开户银行', value: card.bankAccount },
    { label: '开户地区', value: card.bankAddress },
  ],
})

export const titleFace = (title: InvoiceTitle): Face => ({
  tags: defaultTag(isDefaultTitle(title), '默认开票'),
  facts: [
    { label: '发票抬头', value: title.corpName, main: true },
    { label: '公司税号', value: title.taxNo },
    { label: '联系电话', value: title.tel },
    { label: '开户银行', value: title.bankAccount },
    { label: '银行账户', value: title.accountNo },
    { label: '注册地址', value: title.addr },
  ],
})

export const addressFace = (address: MailingAddress): Face => ({
  tags: defaultTag(isDefaultAddress(address)),
  facts: [
    { label: '收件人', value: address.recName, main: true },
    { label: '手机号码', value: address.recPhone },
    { label: '收件单位', value: address.recCorp },
    { label: '收件地址', value: address.recAddr?.replace('*', '') },
  ],
})

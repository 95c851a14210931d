import { accounts, userOf, type Account } from '../accounts.ts'
import type { World } from '../world.ts'

export interface Card {
  id: number
  bankAccount: string
  accountNo: string
}

/** What a person has told the platform, and may change in the wallet. */
export interface Holder {
  userName: string
  mobile: string
  email: string
  password: string
  /** The ID number. Without it the personal data are incomplete. */
  cardNo: string
  referrer?: Account
  cards: Card[]
  defaultCard?: Card
  /** The SMS code that has been sent and not used yet. */
  sms?: { until: number; isVerified: boolean }
  /** Good for one cash-out. */
  withdrawID: number
  isCashOutOpen: boolean
}

const usual = {
  /** 0: tax is withheld from dividends. */
  isStatus: 0,
  isCanTZ: 1,
  isCanTixian: true,
  /** 4: not a registered merchant. */
  sale_flag: 1,
  /** Above 0: no meal card. */
  count: 0,
  /** Above 0: a balance below the least cash-out may be drawn. */
  countFK: 0,
  investsByAlipay: false,
}
const unusual: { [loginCode: string]: Partial<typeof usual> } = {
  13800000002: { investsByAlipay: true },
  13800000003: { sale_flag: 4 },
  13800000005: { isStatus: 1, count: 1 },
  13800000011: { isCanTZ: 0, isCanTixian: false },
  13800000013: { countFK: 2 },
}
/** What the platform allows a holder. */
export const standingOf = ({ mobile }: Account) => ({ ...usual, ...unusual[mobile] })

function seededHolder(account: Account): Holder {
  const { userID, userName, mobile, email } = userOf(account)
  const serial = mobile.slice(-2)
  const card = { id: 8000 + Number(serial), bankAccount: '中国建设银行', accountNo: `62170012400057306${serial}` }
  const second = { id: card.id + 50, bankAccount: '交通银行', accountNo: `62226001100372815${serial}` }
  const merchantCards = [
    { id: 8101, bankAccount: '招商银行', accountNo: '6225880212345678' },
    { id: 8102, bankAccount: '中国工商银行', accountNo: '6222021001098765432' },
  ]
  const cardless = { cards: [], defaultCard: undefined }
  const cases: { [loginCode: string]: Partial<Holder> } = {
    13800000001: { cardNo: '310104198503120018', cards: merchantCards, defaultCard: merchantCards[0] },
    13800000002: { referrer: accounts[0] },
    13800000003: { ...cardless, cardNo: '' },
    13800000008: { cards: [card, second], defaultCard: undefined },
    13800000010: cardless,
    13800000012: { ...cardless, cardNo: '', referrer: accounts[0] },
  }
  return {
    userName,
    mobile,
    email,
    password: 'Steel2024',
    cardNo: `320206199007${serial}0025`,
    cards: [card],
    defaultCard: card,
    withdrawID: userID * 1000 + 1,
    isCashOutOpen: false,
    ...cases[mobile],
  }
}
export const seededHolders = () => new Map(accounts.map((account) => [account, seededHolder(account)]))

export const holderOf = ({ holders }: World, account: Account) => holders.get(account)!

/** A number names its account as the login code, which never changes, or as the mobile that is bound to it now. */
export const accountByNumber = (world: World, number: unknown) =>
  accounts.find((account) => account.mobile === number || holderOf(world, account).mobile === number)

/** The user's record with the personal data as they are now. */
export function loginUserOf(world: World, account: Account) {
  const { userName, mobile, email } = holderOf(world, account)
  return { ...userOf(account), userName, mobile, email }
}

export const isPerfectInfoOf = (world: World, account: Account) => (holderOf(world, account).cardNo ? undefined : 1)

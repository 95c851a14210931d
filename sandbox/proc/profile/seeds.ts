/*
 * Builds the profile that an account starts with. The basics come first, from the account's
 * company, and the cards, titles, addresses and name changes are derived from them, so that names
 * and tax numbers agree. Numeric ids given to records here stay below the starting lastID of 9800,
 * so the ids counted up from there cannot meet them.
 */
import type { Account } from '../../accounts.ts'
import { dayText, daysAgo } from '../../days.ts'
import { companyOf, standingOf } from '../companies.ts'
import { numbered, operator } from '../state.ts'
import type { Address, Agreement, Card, NameChange, Profile, Title } from './state.ts'

/** Has no card, invoice title or address yet. */
const newcomer = '13800000013'

/**
 * Fields written after the spread of myCorp win over fields of the same name in it. The return
 * type is also the type of the profile's basics, so a field added here appears there too.
 */
export function seededBasics(account: Account) {
  const { id, corpID, cust, contact, contactTel, myCorp } = companyOf(account)
  return {
    id,
    corpID,
    cust,
    contact,
    contactTel,
    mobile: account.mobile,
    ...myCorp,
    reg_Addr: '江苏省苏州市昆山市前进东路1288号',
    telNo: '',
    custfax: '0512-57001289',
    province: '江苏省',
    city: '苏州市',
    areas: '昆山市',
    detailAreas: '前进东路1288号6楼',
    fromUserName: operator,
    isRealName: 1,
  }
}
type Basics = Profile['basics']

/**
 * The position sets id and default: the first card is 9701 with flag 1, the next two are 9702 and
 * 9703 with flag 0. The third is in the contact's name and has accountStyle '1', the value of
 * privateCard.
 */
const cardsOf = ({ cust, contact }: Basics): Card[] =>
  (
    [
      [cust, '0', '中国工商银行昆山支行', '1102023409000123456', '江苏省-苏州市-昆山市'],
      [cust, '0', '招商银行南宁分行', '771902345610801', '广西壮族自治区-南宁市-青秀区'],
      [contact, '1', '中国建设银行石家庄分行', '6217001240005730601', '河北-石家庄市-长安区'],
    ] as const
  ).map(([corpName, accountStyle, bankAccount, accountNo, bankAddress], at) => ({
    id: 9701 + at,
    corpName,
    accountStyle,
    bankAccount,
    accountNo,
    bankAddress,
    isFirstCard: at ? 0 : 1,
  }))

/**
 * Just one title has the default flag, as keep in records.ts expects.
 */
const titlesOf = ({ id, cust, taxNo, bankofposit, accountNo, reg_Addr }: Basics): Title[] => [
  {
    id: 9711,
    corpName: cust,
    taxNo,
    bankAccount: bankofposit,
    accountNo,
    addr: reg_Addr,
    tel: '0512-57001288',
    isfirstCorp: 1,
    custMapID: id,
  },
  {
    id: 9712,
    corpName: `${cust}无锡分公司`,
    taxNo: '91320206MA1TEVRIN1',
    bankAccount: '中国农业银行无锡钱桥支行',
    accountNo: '10650301040012876',
    addr: '江苏省无锡市惠山区钱桥街道金岸路68号',
    tel: '0510-83201766',
    isfirstCorp: 0,
    custMapID: id,
  },
]

/**
 * The region stands before the first star and the street after it; the second address has another
 * star within its street.
 */
const addressesOf = ({ corpID, cust, contact, mobile }: Basics): Address[] =>
  (
    [
      [contact, mobile, '江苏省-苏州市-昆山市*前进东路1288号'],
      ['陆晓芸', '13900000031', '上海市-上海市-宝山区*友谊路1588号3*2室'],
    ] as const
  ).map(([recName, recPhone, recAddr], at) => ({
    id: 9721 + at,
    recName,
    recPhone,
    recAddr,
    recCorp: cust,
    recCorpId: corpID,
    isFirst: at ? 0 : 1,
  }))

/**
 * Newest first, as saving puts new ones at the front. Neither is pending, so a fresh profile can
 * apply at once, and with two in the list its id will be change3.
 */
function nameChangesOf({ cust, taxNo, contact, mobile }: Basics): NameChange[] {
  const applicant = { taxNo, custmobile: mobile, custContract: contact }
  return [
    {
      id: 'change2',
      ...applicant,
      permit: -1,
      corpName: '江苏澜沣控股集团有限公司',
      custName: cust,
      createDate: daysAgo(40),
      remark: '营业执照照片不清晰',
      billFlowFileList: [
        { tabletdID: 27, fileUrl: 'sample/营业执照.jpg' },
        { tabletdID: 28, fileUrl: 'sample/变更通知书.jpg' },
      ],
    },
    {
      id: 'change1',
      ...applicant,
      permit: 1,
      corpName: cust,
      custName: '昆山澜沣金属制品有限公司',
      createDate: daysAgo(500),
      billFlowFileList: [],
    },
  ]
}

/**
 * firstDay counts from today. Begun at -60, an agreement ends at day 305 and is active; begun at
 * -430, it ended at day -65.
 */
const agreement = (id: number, firstDay: number): Agreement => ({
  id,
  billno: numbered('XY', id),
  createdate: dayText(firstDay),
  enddate: dayText(firstDay + 365),
  baltype: 20,
  baltypeMonth: '上月',
  isConfrim: 1,
})

/**
 * The order matters: msgType is the position plus one, so a row put in the middle renumbers those
 * after it. The last row starts out refused.
 */
const notices = [
  ['入库通知', '货物入库后通知您确认入库单'],
  ['加工完成通知', '加工完成后通知您确认成品'],
  ['出库通知', '货物出库或过户后通知您'],
  ['费用结算通知', '产生新的待结算费用时通知您'],
  ['优惠活动通知', '平台发放优惠券时通知您'],
] as const

/**
 * A newcomer still gets the ended agreement, the name changes and the notices.
 */
export function seededProfile(account: Account): Profile {
  const basics = seededBasics(account)
  const isNew = account.mobile === newcomer
  return {
    basics,
    cards: isNew ? [] : cardsOf(basics),
    titles: isNew ? [] : titlesOf(basics),
    addresses: isNew ? [] : addressesOf(basics),
    agreements: [...(standingOf(account).hasAgreement ? [agreement(9101, -60)] : []), agreement(9100, -430)],
    nameChanges: nameChangesOf(basics),
    notices: notices.map(([msgTypeName, remark], at) => ({
      id: 9731 + at,
      msgType: at + 1,
      msgTypeName,
      remark,
      isRefuse: at === notices.length - 1,
    })),
    lastID: 9800,
  }
}

import type { PaperFlag, PayContract, PayHub } from '@/api/pay/hub'
import { sameCode } from '@/common/codes'
import { joined } from '@/common/texts'
import { cash } from '@/common/trade'

interface Paper {
  name: string
  /** Any one of them will do. */
  flags: PaperFlag[]
}
const sale: Paper = { name: '销售合同', flags: ['isSaleBack', 'isSaleFax', 'isSaleEmail'] }
const purchase: Paper = { name: '采购合同', flags: ['isPurBack', 'isPurFax', 'isPurEmail'] }
const pickUpLetter: Paper = { name: '自提委托书', flags: ['isSinceBack', 'isSinceFax', 'isSinceEmail'] }
const deliveryLetter: Paper = { name: '送货委托书', flags: ['isDeliveryFaxEmailBack'] }

const contracts = [sale, purchase]
const needed: { [transType: string]: Paper[] | undefined } = {
  1: [...contracts, deliveryLetter],
  2: [...contracts, pickUpLetter],
  3: [...contracts, pickUpLetter],
  4: contracts,
  5: contracts,
  6: contracts,
}

/** Names the papers that have to come back before a purchase is paid; nothing when it can be. */
export function missingPapers(contract: PayContract, { order, orderExecuteStatus: returns }: PayHub) {
  if (sameCode(order?.conType, cash)) return undefined
  const papers = needed[String(order?.transType)] ?? []
  const missing = papers.filter(({ flags }) => !flags.some((flag) => sameCode(returns?.[flag], 1)))
  const isWaived = sameCode(contract.isCheckCon, 1) && sameCode(contract.sqsTakeBack, 1)
  if (missing.every((paper) => paper === purchase && isWaived)) return undefined

  // A waived contract holds nothing up, but is asked for along with the others.
  const named = returns?.id ? missing : papers
  const contractNames = named.filter((paper) => contracts.includes(paper)).map(({ name }) => name)
  const letter = named.find((paper) => !contracts.includes(paper))
  return joined([contractNames.join('、'), letter?.name], '和')
}

export const papersPrompt = (papers: string, email: string) =>
  `请收回${papers}对应原件或其传真件给风控部，或将对应单据的照片或者PDF版发送至${email}，或让供应商和客户在企业微信群中将单据发送给风控人员。注意：传真件及E-mail件均需发自客户账户上显示的指定传真或E-mail，否则不能提交付款申请！`

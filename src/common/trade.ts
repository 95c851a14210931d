import { sameCode } from './codes'
import { joined, orDash } from './texts'

export type Goods = { [field in 'steName' | 'steSpec' | 'steQuality' | 'steArea']?: string | null }
/** What goods are, as the head of their card: `<DataCard v-bind="goodsHeading(line)">`. */
export const goodsHeading = ({ steName, steSpec, steQuality, steArea }: Goods) => ({
  title: orDash(joined([steName, steSpec], ' ')),
  note: joined([steQuality, steArea]),
})

/** How the weight of sold goods is found. */
export const measures = [
  { value: 14003, text: '抄码' },
  { value: 14002, text: '过磅' },
  { value: 14001, text: '理算' },
]

const titleNotice =
  '采购付款前必须收回“采购合同电子件、销售合同电子件”，且采购付款后7天内必须收回销售合同，超时将考核。'
/** How goods reach the customer, and the papers that the merchant has to get back for it. */
export const transTypes = [
  {
    value: 1,
    text: '直发-供应商送货客户签收',
    notice:
      '采购付款前必须收回“送货委托书电子件、采购合同电子件、销售合同电子件”，且采购付款后7天内必须收回销售合同和送货委托书原件，超时将考核。',
  },
  {
    value: 3,
    text: '直发-客户自提自备车',
    notice:
      '采购付款前必须收回“自提委托书电子件、采购合同电子件、销售合同电子件”，且采购付款后7天内必须收回销售合同和自提委托书原件，超时将考核。',
  },
  { value: 4, text: '转货权-直接转货权', notice: titleNotice },
  { value: 5, text: '转货权-客户自提帮找车', notice: titleNotice },
  { value: 6, text: '转货权-客户自提自备车', notice: titleNotice },
]

/** How a carrier loads its truck. */
export const transList = [
  { value: 5001, text: '整车' },
  { value: 5002, text: '配车' },
  { value: 5003, text: '包车' },
]

/** Goods categories of the dictionary. */
export const steSorts = [
  { value: 101, text: '涂镀类' },
  { value: 102, text: '不锈钢' },
  { value: 103, text: '板材类' },
  { value: 104, text: '建材类' },
  { value: 105, text: '优钢类' },
  { value: 106, text: '管材类' },
  { value: 107, text: '卷板类' },
  { value: 108, text: '型材类' },
]

// Kinds of business.
export const cash = 131001
export const credit = 131009
export const onUnloading = 131006
/** Stocking up for a customer, with 10% or 20% down. */
export const stocking10 = 131010
export const stocking20 = 131011
export const businessKinds: { [code: string]: string | undefined } = {
  [cash]: '现款业务',
  [onUnloading]: '款到卸货',
  [credit]: '供应链业务',
  [stocking10]: '客户单位备货业务',
  [stocking20]: '客户单位备货业务',
}
/** The back-end still calls one kind of business by its old name. */
export const businessName = (conTypeName?: string | null) => (conTypeName === '欠款业务' ? '供应链业务' : conTypeName)

// How a customer pays.
export const fullPayment = 29001
export const deposit = 29002
export const paymentTypes = [
  { value: fullPayment, text: '全款支付', name: '全款' },
  { value: deposit, text: '定金支付', name: '定金' },
]

type Code = number | string | null

export const isConsigned = ({ submitType, zyType }: { submitType?: Code; zyType?: Code }) =>
  sameCode(submitType, 2) && sameCode(zyType, 2)
export const isCancelled = ({ executeStatus }: { executeStatus?: Code }) => sameCode(executeStatus, 5)
/** Customers who collect their goods give a letter for it, which has to come back unless they pay in cash. */
export const needsPickUpLetter = ({ outType, conType }: { outType?: Code; conType?: Code }) =>
  sameCode(outType, 3001) && !sameCode(conType, cash)
/** The merchant's share of the profit is fixed, or goes by steps. */
export const dividendKind = ({ grossType }: { grossType?: Code }) =>
  sameCode(grossType, 1) ? '固定式分红' : '阶梯式分红'

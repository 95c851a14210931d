import type { OfferedStock, StockFilter, StockOffer } from '@/api/order/purchase'
import { sameCode, type Id } from '@/common/codes'
import { difference, exceeds, fixed, product, round, sum } from '@/common/decimal'
import { formMap } from '@/common/formMap'

/** Goods of these origins may not be sold back to who has supplied them. */
const boughtForStock = [124, 125]
/** The wallet makes up for a price below this share of the market's. */
const marketFloor = 0.98
const walletCoversGap = 22

export const weightOf = (chosen: OfferedStock[]) => sum(chosen.map(({ weight }) => weight))
const matchedWith = (chosen: OfferedStock[], { needStock }: StockOffer) =>
  sum([weightOf(chosen), needStock?.matchCount])

export function refusalOf(chosen: OfferedStock[], offer: StockOffer, custName?: string | null) {
  if (!chosen.length) return '请先选择需要匹配的库存!'
  const wasBought = ({ oldCheckType }: OfferedStock) => boughtForStock.some((type) => sameCode(oldCheckType, type))
  if (custName && custName === offer.oldSup && chosen.some(wasBought)) {
    return '客户单位名称与货物供应商一致，不能匹配库存!'
  }
  if (exceeds(matchedWith(chosen, offer), product(offer.needStock?.orderWeight, 1.3))) {
    return '匹配失败,该条明细选择的对应库存重量已超过客户所需30%'
  }
  return undefined
}

export const isMoreThanOrdered = (chosen: OfferedStock[], offer: StockOffer) =>
  exceeds(matchedWith(chosen, offer), offer.needStock?.orderWeight)

/** By how much the sale stays below the market's floor, in yuan. */
export function priceGap(chosen: OfferedStock[], { needStock }: StockOffer) {
  const gaps = chosen.map(({ marketPrice, weight }) => {
    const below = difference(round(product(marketPrice, marketFloor), 2), needStock?.salePrice)
    return exceeds(marketPrice, 0) && below > 0 ? product(below, weight) : 0
  })
  return round(sum(gaps), 2)
}

/** Every offered record has its place in the form; only the chosen ones name their stock. */
export const saleForm = (lineID: Id, offered: OfferedStock[], chosen: OfferedStock[], gap: number) => ({
  'order.isPavex': gap ? walletCoversGap : 0,
  'order.pavexMoney': gap ? fixed(gap, 2) : 0,
  ...formMap(
    'needStockList',
    offered.map((item) => ({ id: lineID, stockID: chosen.includes(item) ? item.stockID : undefined })),
  ),
})

export const filterFields = {
  formerOrderID: '订单号',
  steName: '品名',
  steSpec: '规格',
  depot: '仓库',
  weight: '重量',
  bagCode: '捆包号',
}
/** The filter as the back-end has understood it, without the other fields of its record. */
export const filterOf = ({ stock }: StockOffer): StockFilter =>
  Object.fromEntries(Object.entries(stock ?? {}).filter(([field, value]) => field in filterFields && value != null))

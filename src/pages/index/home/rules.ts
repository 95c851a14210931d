import type { LatestOrder } from '@/api/index'
import { sameCode } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import { businessKinds } from '@/common/trade'

type Name =
  | 'weight'
  | 'salePrice'
  | 'currentPoints'
  | 'profit'
  | 'payMoney'
  | 'payGross'
  | 'leftMoneyZJ'
  | 'leftMoneyJL'
  | 'sumMoney'
/** What a merchant has sold and earned in a month. */
export type Performance = { month: string } & { [name in Name]?: Figure }

export const readPerformance = (month: string, text?: string | null): Performance | undefined => {
  try {
    return { ...JSON.parse(text ?? ''), month }
  } catch {
    return undefined
  }
}

/** A figure before and behind its point, which are drawn in two sizes. */
function split(figure: Figure) {
  const [whole, fraction] = String(figure ?? '').split('.')
  return { whole: whole!.replace(/\B(?=(\d{3})+$)/g, ',') || '00', fraction: fraction || '00' }
}

/** Nothing at all where the month has no figures. */
export function headlinesOf({ weight, salePrice, currentPoints, profit }: Partial<Performance> = {}) {
  const figures = { 成交重量: weight, 成交金额: salePrice, 当前积分: currentPoints, 利润: profit }
  return Object.values(figures).some((figure) => String(figure ?? ''))
    ? Object.entries(figures).map(([label, figure]) => ({ label, ...split(figure) }))
    : []
}

export const incomesOf = ({
  leftMoneyJL,
  currentPoints,
  payMoney,
  payGross,
  leftMoneyZJ,
}: Partial<Performance> = {}) => [
  { name: '创业帮帮主激励', value: leftMoneyJL },
  { name: '不定时积分奖励', value: currentPoints },
  { name: '报销业务拓展费用', value: payMoney },
  { name: '分红金额', value: payGross },
  { name: '推荐积分奖励', value: leftMoneyZJ },
]

/** In the user's words. */
export function kindsOf({ orderType, conType, isTeamDividend }: LatestOrder) {
  if (sameCode(orderType, 2)) return ['外贸']
  if (!sameCode(orderType, 1)) return []
  return [businessKinds[conType ?? ''], sameCode(isTeamDividend, 1) ? '团队分红' : undefined].filter((kind) => kind)
}

import { dayText } from '../../days.ts'
import { live } from './bills.ts'
import type { Trade } from './model.ts'

const measures: { [code: string]: string } = { 14003: '抄码', 14002: '过磅', 14001: '理算' }
const depots = ['昱衡仓储园3号库', '沣南库', '内蒙古呼伦贝尔澜沣昱衡重型装备制造集团北区仓库']
const goods = [
  { steName: '热轧卷板', steSort: '热卷', steQuality: 'Q235B', steArea: '岑北钢厂', measure: 14003, price: 3820 },
  { steName: '中厚板', steSort: '中板', steQuality: 'Q355B', steArea: '沣南钢铁', measure: 14001, price: 4015.5 },
  { steName: '镀锌板卷', steSort: '涂镀', steQuality: 'DX51D+Z', steArea: '昱衡钢铁', measure: 14002, price: 4630 },
]
const specs = [
  ['4.75*1500*C', '3.0*1250*C', '5.75*1500*C', '2.75*1250*C'],
  ['16*2200*10000', '20*2500*12000', '12*2000*8000'],
  ['1.2*1250*C', '0.8*1000*C'],
]
const sizes: [weight: number, quantity: number, marketPrice: number | null][] = [
  [26.18, 1, 3900],
  [24.965, 1, 4200],
  [1204.385, 46, 3900],
  [8.1, 9, 4100],
  [25.4, 1, null],
]

/** One lot was bought from this company, which is a customer too. */
export const formerSupplier = '昆山沣南精密机械有限公司'

export function lot(at: number) {
  const kind = at % 5 < 3 ? 0 : (at % 5) - 2
  const { price, ...name } = goods[kind]!
  const [weight, quantity, marketPrice] = sizes[at % sizes.length]!
  const depot = Math.floor(at / 2) % depots.length
  return {
    id: 60210 + at,
    ...name,
    steSortID: 11,
    steNameID: 21 + kind,
    steSpec: specs[kind]![at % specs[kind]!.length]!,
    steSpecID: 31,
    steQualityID: 15101 + kind,
    steAreaID: 41 + kind,
    unit: 15006,
    unitName: '吨',
    unitPrice: price + (at % 4) * 15,
    marketPrice,
    weight,
    quantity,
    measureName: measures[name.measure],
    bagCode: `KB${2600410 + at * 7}`,
    formerOrderID: 90288 - Math.floor(at / 3) * 7,
    checkTypeName: at % 4 ? '备货入库' : '成品验收',
    oldCheckType: at === 10 ? 124 : 121,
    inDate: dayText(-4 - at),
    depot: depots[depot]!,
    depotID: 801 + depot,
  }
}
export type Lot = ReturnType<typeof lot>

/** What lies in a merchant's own stock, as coils and plates arrive: several alike from one order. */
export const seededStock = () => Array.from({ length: 30 }, (_, at) => lot(at))

/** A lot has left once it is in an order, as a line of its own or matched to one. */
export function freeStock({ stock, orders }: Trade) {
  const lines = orders
    .filter(({ isCancelled }) => !isCancelled)
    .flatMap((order) => [...order.lines, ...live(order).flatMap((bill) => bill.lines)])
  const taken = new Set(lines.map(({ stockID }) => stockID))
  return stock.filter(({ id }) => !taken.has(id))
}

/*
 * Derives an order's goods, weight, amount and merchant from its number, so the same number gives
 * the same order each time; the age sets its date alone.
 */
import { dayText } from '../days.ts'

const goods = ['热轧卷板', '冷轧卷板', '镀锌板卷', 'H型钢', '中厚板', '螺纹钢']
const merchants = ['陆景行', '宋知远', '叶文澜', '方启明', null, '程一舟']

function businessOrder(orderID: number, age: number) {
  // Order 91003 gives 2: it weighs 60 + 2 * 35.5 = 131 and takes the third entry of both lists.
  // 91005 gives 4, which has no merchant.
  const at = (orderID - 1) % 1000
  const orderWeight = 60 + (at % 7) * 35.5
  return {
    orderID,
    createDate: dayText(-age),
    conMoney: orderWeight * 4200,
    conBillNo: orderID === 91003 ? null : `YD${orderID}01`,
    pickBillNo: `TD${orderID}01`,
    conTypeName: at % 2 ? '款到卸货' : '现款业务',
    conSteName: goods[at % goods.length]!,
    orderOperator: merchants[at % merchants.length] ?? null,
    orderWeight,
  }
}
export type BusinessOrder = ReturnType<typeof businessOrder>

/** The orders that holders may put money into. */
export const openOrders = () => [1, 2, 3, 4, 5, 6].map((nth) => businessOrder(91000 + nth, nth))
/** One that takes no more money. */
export const closedOrder = (age: number) => businessOrder(90900 - age, age + 2)

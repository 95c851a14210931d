import type { Terms } from './model.ts'

export const cash = 131001
export const onUnloading = 131006
export const credit = 131009

/** How the goods reach the customer. */
export const transTypes: { [transType: number]: string } = {
  1: '直发-供应商送货客户签收',
  2: '直发-我司代运',
  3: '直发-客户自提自备车',
  4: '转货权-直接转货权',
  5: '转货权-客户自提帮找车',
  6: '转货权-客户自提自备车',
}
export const passesWarehouse = ({ transType }: Terms) => transType > 3
/** Nothing has to be applied for: the goods are on their way once they are entered. */
export const goesStraight = ({ transType }: Terms) => transType === 1 || transType === 3

export const pickUp = 3001
/** Type 2 is among them since its goods leave by a pick-up application too. */
export const outTypeOf = ({ transType }: Terms) => ([2, 3, 4, 6].includes(transType) ? pickUp : 3002)

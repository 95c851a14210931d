/*
 * Builds the whole starting state of the trade: an object with empty orders and guarantees, which
 * the seeds then fill one after another by changing it in place. What they share is this one
 * object, so a seed sees what the earlier ones have filed.
 */
import { timeText } from '../../../days.ts'
import { seededWallets } from '../../../pavex/seeds.ts'
import type { Staff } from '../../../staff.ts'
import type { StoredFile } from '../../../world.ts'
import type { Customer } from '../customers.ts'
import type { Trade } from '../model.ts'
import { seededStock } from '../stock.ts'
import { seedContracts } from './contracts.ts'
import { seedGoods } from './goods.ts'
import { seedGuarantees } from './guarantees.ts'
import { seedInvoices } from './invoices.ts'
import { seedMoney } from './money.ts'
import { seedOrders } from './orders.ts'
import { seedProcessing } from './processing.ts'
import { seedSettling } from './settling.ts'

export function seededTrade(staff: Staff, customers: Customer[], files: StoredFile[]): Trade {
  const trade: Trade = {
    orders: [],
    customers,
    stock: seededStock(),
    wallets: seededWallets(),
    guarantees: new Map(),
    guaranteeApplications: { filed: [], prepared: new Map(), lastID: 122_100 },
    corpMoney: new Map(customers.map(({ corpName, balance }) => [corpName, balance])),
    files,
    staff,
    now: timeText,
  }
  seedOrders(trade)
  seedContracts(trade)
  seedGoods(trade)
  seedProcessing(trade)
  seedInvoices(trade)
  seedMoney(trade)
  seedSettling(trade)
  // Has to come last: seedStanding collects companies from the purchases in trade.orders and lists
  // uncovered orders there, and would miss those of any seed that ran after it.
  seedGuarantees(trade)
  return trade
}

import { accounts } from '../../../accounts.ts'
import { timeText } from '../../../days.ts'
import { seededWallets } from '../../../pavex/seeds.ts'
import type { Staff } from '../../../staff.ts'
import type { StoredFile } from '../../../world.ts'
import type { Customer } from '../customers.ts'
import type { Trade } from '../model.ts'
import { seededStock } from '../stock.ts'
import { seedContracts } from './contracts.ts'
import { seedGoods } from './goods.ts'
import { seedInvoices } from './invoices.ts'
import { seedMoney } from './money.ts'
import { seedOrders } from './orders.ts'
import { seedProcessing } from './processing.ts'
import { seedSettling } from './settling.ts'

const ample = { maxMoney: 50_000_000, floatRate: 0.05 }
const little = { ...ample, maxMoney: 150_000, limits: { credit: 50_000, joint: 40_000 } }

/** The fourth account has no total guarantee. */
export function seededTrade(staff: Staff, customers: Customer[], files: StoredFile[]): Trade {
  const guaranteed = accounts.filter((account) => account !== accounts[3])
  const trade: Trade = {
    orders: [],
    customers,
    stock: seededStock(),
    wallets: seededWallets(),
    guarantees: new Map(guaranteed.map((owner) => [owner, owner.classify === '1111' ? little : ample])),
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
  return trade
}

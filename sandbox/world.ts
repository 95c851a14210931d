import type { Account } from './accounts.ts'
import { seededWarehouse } from './dispatch/seeds/index.ts'
import type { Warehouse } from './dispatch/state.ts'
import { seededCarrier } from './logistic/seeds.ts'
import type { Carrier } from './logistic/state.ts'
import { seededHolders } from './pavex/holders.ts'
import { seededBooks } from './proc/money/seeds.ts'
import type { Profile } from './proc/profile/state.ts'
import { seededPlant } from './proc/seeds/index.ts'
import type { Payment } from './services/pay.ts'
import { createStaff } from './staff.ts'
import { seededCompanies } from './zoral/companies.ts'
import { seededReviews } from './zoral/reviews/seeds/index.ts'
import type { Partner, Passed, Reviews } from './zoral/reviews/state.ts'
import { seededCustomers } from './zoral/trade/customers.ts'
import type { Trade } from './zoral/trade/model.ts'
import { seededTrade } from './zoral/trade/seeds/index.ts'

/** What the back-ends know in common. Everything that is filed ends up here and is gone after a reset. */
export function createWorld() {
  const companies = seededCompanies()
  const plant = seededPlant()
  let trade: Trade | undefined
  let reviews: Reviews | undefined
  let carrier: Carrier | undefined
  let warehouse: Warehouse | undefined
  return {
    /** Tokens whose owners have signed out. */
    ended: new Set<string | undefined>(),
    /** With these the platform passes a user on to another back-end. */
    loginIDs: new Map<string, Account>(),
    holders: seededHolders(),
    staff: createStaff(),
    payments: [] as Payment[],
    files: [] as StoredFile[],
    companies,
    customers: seededCustomers(companies),
    /** The merchants' orders and accounts. Their past is played through when they are first needed. */
    get trade(): Trade {
      return (trade ??= seededTrade(this.staff, this.customers, this.files))
    },
    plant,
    plantBooks: seededBooks(plant),
    /** By account, from when it first asks. */
    plantProfiles: new Map<Account, Profile>(),
    get reviews(): Reviews {
      return (reviews ??= seededReviews(this.files))
    },
    passed: new Set() as Passed,
    partners: [] as Partner[],
    get carrier(): Carrier {
      return (carrier ??= seededCarrier())
    },
    get warehouse(): Warehouse {
      return (warehouse ??= seededWarehouse(this.files))
    },
    /** Contents of the file server, by path. */
    contents: new Map<string, { type: string; bytes: ArrayBuffer }>(),
  }
}
export type World = ReturnType<typeof createWorld>

export interface StoredFile {
  id: number
  applyID: string
  /** The kind of record that `applyID` names, where a back-end tells them apart. */
  tableName?: string
  tabletdID: string
  nodeID: string
  fileName: string
  filePath: string
  fileUrl: string
}

import type { Account } from './accounts.ts'
import type { Payment } from './services/pay.ts'
import { createStaff } from './staff.ts'
import { seededCompanies } from './zoral/companies.ts'
import { seededOrders } from './zoral/orders.ts'

/** What the back-ends know in common. Everything that is filed ends up here and is gone after a reset. */
export function createWorld() {
  return {
    /** Tokens whose owners have signed out. */
    ended: new Set<string | undefined>(),
    /** With these the platform passes a user on to another back-end. */
    loginIDs: new Map<string, Account>(),
    staff: createStaff(),
    payments: [] as Payment[],
    files: [] as StoredFile[],
    orders: seededOrders(),
    companies: seededCompanies(),
    /** Contents of the file server, by path. */
    contents: new Map<string, { type: string; bytes: ArrayBuffer }>(),
  }
}
export type World = ReturnType<typeof createWorld>

export interface StoredFile {
  id: number
  applyID: string
  tabletdID: string
  nodeID: string
  fileName: string
  filePath: string
  fileUrl: string
}

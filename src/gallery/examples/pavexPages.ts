import type { Examples } from './example'

export default {
  '/pavexPages/business/cashResult': { cashMoney: '500' },
  '/pavexPages/business/chooseOrders': { billtype: 31, selfMoney: 10000 },
  '/pavexPages/business/pavexproduct': { index: 2 },
} satisfies Examples<'pavexPages'>

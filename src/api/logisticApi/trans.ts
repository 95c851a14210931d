import { POST } from '@/shell/request'

interface FreightPrice {
  startAddr: string
  endPlace: string
  createDate: string
  transTypeName: string
  /** Yuan for each ton. */
  transPrice: number | string
}

export const transSearch = (route: { transTypeName: string; startAddr: string; endPlace: string }) =>
  POST<FreightPrice[]>('trans/transSearch', route)

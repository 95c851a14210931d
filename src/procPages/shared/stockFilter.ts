/*
 * Supplies the blank filter of a stock search and its category choices, where 成品 has 0, so falsy
 * isn't 全部.
 */
import type { StockFilter } from '@/api/procApi/stock'

export const wholeStock: StockFilter = {
  depotID: '',
  oddmentsCode: '',
  steName: '',
  steArea: '',
  steQuality: '',
  bagCode: '',
  steSpec: '',
  startWeight: '',
  endWeight: '',
}

export const categories = [
  { value: '', text: '全部' },
  { value: 3, text: '原料' },
  { value: 0, text: '成品' },
  { value: 1, text: '边丝' },
  { value: 2, text: '头尾' },
]

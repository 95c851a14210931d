/*
 * Holds the fixed data of the sample cards: one company's details and two validity tags, which are
 * constants and do not follow from the dates in `company`.
 */
import type { Status } from '@/components/records/StatusTag.vue'

/** The one company that all sample cards show. */
export const company = {
  name: '江苏澜沣金属材料有限公司',
  city: '上海市',
  products: '热轧卷板、冷轧卷板、镀锌板卷、中厚板、H型钢、螺纹钢',
  contact: '陈立群',
  reviewer: '周志远',
  phone: '138 0000 0000',
  fax: '021-0000 0000',
  account: 'LF20210810',
  address: '上海市宝山区澜沣路18号昱衡仓储园',
  destination: '江苏省苏州市昆山市',
  passDate: '2026-03-12',
  endDate: '2027-03-12',
  invoiceDay: '12-25',
  lastTrade: '2026-11-13',
}

export const valid: Status = { tone: 'approved', text: '有效' }
export const expired: Status = { tone: 'cancelled', text: '过期' }

/** The kinds of review. The back-end and the screens number each kind in several ways. */
export const kinds = {
  vip: { listIndex: 0, name: '客户评审', record: 'applySale', subSortTypes: [10, 17] },
  supplier: { listIndex: 1, name: '供应商', record: 'supplier', subSortTypes: [11, 16] },
  carrier: { listIndex: 3, name: '承运商', record: 'applyTrans', subSortTypes: [12, 58] },
  warehouse: { listIndex: 4, name: '仓库', record: 'applyProc', subSortTypes: [13, 18, 89] },
  plant: { listIndex: 2, name: '加工商', record: 'applyProc', subSortTypes: [13, 18, 89] },
} as const

export type Kind = keyof typeof kinds

/** What an evidence screen is opened for. */
export const operations = { upload: 1, view: 2, again: 3 } as const

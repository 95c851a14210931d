/** The kinds of review. The back-end and the screens number each kind in several ways. */
export const kinds = {
  vip: { listIndex: 0, name: '客户评审', record: 'applySale', subSortTypes: [10, 17] },
  supplier: { listIndex: 1, name: '供应商', record: 'supplier', subSortTypes: [11, 16] },
  carrier: { listIndex: 3, name: '承运商', record: 'applyTrans', subSortTypes: [12, 58] },
  warehouse: { listIndex: 4, name: '仓库', record: 'applyProc', subSortTypes: [13, 18, 89] },
  plant: { listIndex: 2, name: '加工商', record: 'applyProc', subSortTypes: [13, 18, 89] },
} as const

export type Kind = keyof typeof kinds

/**
 * A new application of each kind, in the chooser's order, which is also its screen's `index`. `opening` asks for its
 * ids, of which `recordID` and `realNameID` name those that are sent; `busy` says that a review is under way already.
 */
export const applications = {
  vip: { label: 'VIP客户', opening: 1, type: 1, busy: [-1], recordID: 'applyID', realNameID: 'applyRealNameID' },
  supplier: { label: '供应商', opening: 2, type: 2, busy: [-2], recordID: 'applyID', realNameID: 'applyRealNameID' },
  carrier: { label: '承运商', opening: 3, type: 3, busy: [-3], recordID: 'applyID', realNameID: 'applyID' },
  warehouse: { label: '仓库', opening: '3', type: 4, busy: [-4, -5], recordID: 'depotID', realNameID: 'applyID' },
  plant: { label: '加工商', opening: '4', type: 5, busy: [-4, -5], recordID: 'depotID', realNameID: 'applyID' },
} as const

/** What an evidence screen is opened for. */
export const operations = { upload: 1, view: 2, again: 3 } as const

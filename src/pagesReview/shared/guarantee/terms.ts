import type { Draft } from '../draft'

export const methods = { none: 1, controller: 2, company: 3, leader: 4, collateral: 5, both: 6 } as const

/** How a kind of review is guaranteed, and what its check says in words of its own. */
interface Terms {
  /** How many of the methods are offered. */
  offered: number
  /** Controller and company can guarantee together, and a rented plant needs one of them. */
  combines?: boolean
  needsMethod?: boolean
  /** The methods with checks of their own. */
  ownChecks: number[]
  /** Other methods, and all those of a general contractor, need every paper. */
  catchAll?: boolean
  /** Without it the controller's video is needed only together with a second guarantor. */
  alwaysVideo?: boolean
  namesCompany?: boolean
  needsLeaderLetter?: boolean
  /** Where a second guarantor is asked for. Without `unanswered` the question may stay open. */
  second?: Record<'idCard' | 'letter' | 'name', string> & { unanswered?: string }
  /** The second guarantor is tested also while the question for the real controller is open. */
  secondUnasked?: boolean
  /** The answer on the second guarantor isn't asked for again once another answer has cleared it. */
  clearedIsAnswer?: boolean
}

const vip: Terms = {
  offered: 5,
  combines: true,
  needsMethod: true,
  ownChecks: [methods.controller, methods.company, methods.leader, methods.both],
  catchAll: true,
  alwaysVideo: true,
  namesCompany: true,
  needsLeaderLetter: true,
  second: { idCard: '请上传第二担保人身份证正反面!', letter: '请上传二担保人担保函!', name: '请填写第二担保人姓名' },
}
const supplier: Terms = {
  offered: 5,
  needsMethod: true,
  ownChecks: [methods.controller, methods.company, methods.leader],
  catchAll: true,
  second: {
    unanswered: '请选择第二担保人!',
    idCard: '请上传第二担保人身份证正反面复印件!',
    letter: '请上传第二担保人担保函!',
    name: '第二担保人姓名',
  },
}
const carrier: Terms = { offered: 2, ownChecks: [methods.controller], alwaysVideo: true }
const unguaranteed: Terms = { offered: 0, ownChecks: [] }

const ofKind = { vip, supplier, carrier, plant: unguaranteed, warehouse: unguaranteed }
const ofNewApplication: typeof ofKind = {
  ...ofKind,
  vip: {
    ...vip,
    needsLeaderLetter: false,
    second: { ...vip.second!, letter: supplier.second!.letter },
    secondUnasked: true,
  },
  supplier: { ...supplier, ownChecks: [methods.controller, methods.leader], clearedIsAnswer: true },
}
export const termsOf = ({ kind, mode }: Draft) => (mode === 'new' ? ofNewApplication : ofKind)[kind]

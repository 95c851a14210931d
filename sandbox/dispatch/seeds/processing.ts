/*
 * Makes processing bills out of a fixed set of cutting plans. A bill has one or more plans, each
 * for one piece of material; a plan has passes, and a pass is a weight followed by the items cut
 * in it. The id picks the plans, and processingBill turns them into lines whose passes are
 * numbered from 1.
 */
import { plus, sum } from '../../exact.ts'
import { billNoOf, type ProcessingBill } from '../state.ts'
import { productAt } from './goods.ts'

/**
 * Here lenght is the text "C", while sheets give a number, so a reader of the items has to take
 * both.
 */
const strips = (width: number, quantity: number, weight: number, more = {}) => ({
  procedureName: '纵剪',
  height: 3,
  width,
  lenght: 'C',
  quantity,
  unitName: '卷',
  weight,
  ...more,
})
/**
 * The count of bags is rounded up: 3.1 gives 2. It is worked out from 2.5 also where the extras
 * put another bagWeight in the reply.
 */
const sheets = (width: number, lenght: number, quantity: number, weight: number, more = {}) => ({
  procedureName: '横切',
  height: 3,
  width,
  lenght,
  quantity,
  unitName: '张',
  weight,
  packetMarking: 0,
  bagWeight: '2.5',
  bagCount: Math.ceil(weight / 2.5),
  ...more,
})
/**
 * The flag is text, not a boolean, and "false" would count as true in a plain condition.
 */
const knives = (knifeCount: number) => ({ ishide: 'false', knifeCount, externalDiameter: 1.2 })
const unnamed = { procedureName: '' }
const standardBags = { bagWeight: '0.0' }

/**
 * The weight comes first and may be undefined, but its place must be filled, because everything
 * after it is read as an item.
 */
type Pass = [weight: number | undefined, ...items: object[]]
interface Plan {
  steSpec: string | null
  passes: Pass[]
  beyondWeight?: number
}
/**
 * Two plans of the first bill use this same pass, so its items are shared objects.
 */
const slitAndCut: Pass = [
  10.5,
  strips(300, 2, 6.2, { ...knives(3), packageName: '简易包装' }),
  strips(250, 1, 2.5),
  sheets(300, 800, 20, 3.1),
]
/**
 * Wraps a single pass as the whole list of plans: one plan, one pass.
 */
const onePass = (steSpec: string | null, ...pass: Pass): Plan[] => [{ steSpec, passes: [pass] }]

/** One bill for each way in which a cutting plan reads. */
const bills: [procTypeName: string, lines: Plan[]][] = [
  [
    '纵剪+横切',
    [
      {
        steSpec: '3*900*C',
        beyondWeight: 1.5,
        passes: [slitAndCut, [4, sheets(900, 2000, 85, 3.6, { ishide: 'true' })]],
      },
      { steSpec: '3*800*C', passes: [slitAndCut] },
    ],
  ],
  ['纵剪', onePass('3*900*C', 10.5, strips(300, 2, 6.2, { ...unnamed, ...knives(0) }), strips(250, 1, 2.5, unnamed))],
  [
    '横切',
    onePass(
      '3*1250*C',
      8,
      sheets(1250, 2500, 58, 4.25, { ...unnamed, packetMarking: 1, bagQuantity: 30 }),
      sheets(1250, 3000, 34, 3, { ...unnamed, ...standardBags }),
    ),
  ],
  ['分卷', onePass('3*1250*C', 9, sheets(1250, 2500, 60, 4.5, standardBags), sheets(1250, 2500, 60, 4.5))],
  ['重卷', onePass('3*1250*C', 7.2, sheets(1250, 2500, 98, 7.2, standardBags))],
  ['纵剪横切', onePass('3*1250*C', 8, sheets(600, 2000, 270, 7.65, { ...unnamed, ...knives(1) }))],
  ['开平', onePass('3*1250*C', 8, sheets(1250, 2500, 58, 4.25, unnamed), sheets(1250, 3000, 34, 3, unnamed))],
  ['纵剪+横切', onePass(null, undefined, strips(300, 2, 6.2, unnamed), sheets(300, 800, 20, 3.1))],
]

const requirements = {
  packTypeName: '普通包装',
  notice: '首件检验合格后再批量加工',
  laminaTion: '1:不贴膜',
  procRequireMent: '板面不得有划伤、压痕，成品分规格打包。',
}
const demands = {
  inDiameter: '508',
  tagHandleTypeName: '1:撕除',
  outTagTypeName: '2:中性标签',
  outWeightTagTypeName: '1-过磅',
  accessHandleTagTypeName: '1:随货带走',
  lengthTolerance: '2:±1mm',
  ragTolerance: '1:≤0.05mm',
  rejectsSave: '1:单独打包',
  corpIsShow: '',
}
const operatorinOuts = [
  { jobID: 1, userName: '杨春生' },
  { jobID: 1, userName: '黄国庆' },
  { jobID: 2, userName: '吴晓峰' },
  { jobID: 3, userName: '徐秀兰' },
  { jobID: 4, userName: '李志强' },
  { jobID: 5, userName: '刘永刚' },
]

export function processingBill(id: number, day: string): ProcessingBill {
  // Ids count from 5201 and start over after the eighth bill, so 5209 has the plans of 5201 again.
  // A lower id gives a negative index and throws.
  const [procTypeName, plans] = bills[(id - 5201) % bills.length]!
  // A first plan without a spec marks the bare bill, which gets neither requirements nor demands.
  const isBare = plans[0]!.steSpec === null
  // The fallback is for the bare bill, whose only pass has no weight: it counts as 9.3. The first
  // plan of bill 5201 has 10.5 + 4 = 14.5.
  const weightOf = ({ passes }: Plan) => sum(passes, ([weight]) => weight) || 9.3
  // For bill 5201 procWeight is 14.5 + 10.5 = 25, without the beyondWeight; the first line adds
  // its 1.5 and weighs 16. Both maps use the same pass numbers as keys, map_temp for the items and
  // map_z for the weights. A pass with an undefined weight is missing from map_z once it is JSON,
  // though its items are there.
  return {
    id,
    procMain: {
      billNo: billNoOf('PRO', day, id),
      procTypeName,
      procWeight: sum(plans, weightOf),
      ...(!isBare && requirements),
    },
    procMainDemand: isBare ? null : demands,
    procLines: plans.map((plan, at) => ({
      ...productAt(0),
      steSpec: plan.steSpec,
      bagCode: `JG${id}0${at + 1}`,
      weight: plus(weightOf(plan), plan.beyondWeight),
      beyondWeight: plan.beyondWeight,
      map_temp: Object.fromEntries(plan.passes.map(([, ...items], pass) => [pass + 1, items])),
      map_z: Object.fromEntries(plan.passes.map(([weight], pass) => [pass + 1, weight])),
    })),
    operatorinOuts,
  }
}

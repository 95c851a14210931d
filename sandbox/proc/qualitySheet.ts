/*
 * Derives an order's inspection sheet from its coils and cuts. The measures are the nominal sizes
 * plus small fixed deviations, so the same order gives the same figures each time. The order must
 * already have its sheet, whose id makes the bill number.
 */
import { minus, plus } from '../exact.ts'
import { procTypes } from './cutting.ts'
import { numbered, type Cut, type Order, type OrderLine } from './state.ts'

function coilCheck({ bundle, weight }: OrderLine) {
  const { bagCode, steSpec, steQuality, steArea } = bundle
  // For '2*1250*C' the thickness becomes 1.98 and the width 1253; the length is passed on as it
  // is.
  const [thickness, width, length] = steSpec.split('*')
  const measured = { thickness: minus(thickness, 0.02), width: plus(width, 3), length, weight: plus(weight, 0.005) }
  return { bagCode, steSpec, steQuality, steArea, procLineWeight: weight, ...measured, appearance: '良好' }
}

/** Each measure at head, middle and tail. Strips have no length and no diagonal. */
function productCheck({ width, lenght }: Cut) {
  const isSheet = lenght !== 'C'
  const measures = {
    width: [plus(width, 0.1), width, plus(width, 0.2)],
    camber: [0.5, 0.3, 0.6],
    length: isSheet ? [plus(lenght, 0.5), lenght, plus(lenght, 0.4)] : [],
    diagonal: isSheet ? [0.8, 0.6, 1] : [],
    planeness: [1.5, 1, 1.5],
    board: ['合格', '合格', '合格'],
    ragTolerance: [0.03, 0.02, 0.04],
  }
  // A width of 300 gives widthHead 300.1, widthMid 300 and widthTail 300.2. For a strip the empty
  // lists still yield their keys, with empty texts.
  return Object.fromEntries(
    Object.entries(measures).flatMap(([name, values]) =>
      ['Head', 'Mid', 'Tail'].map((place, at) => [name + place, String(values[at] ?? '')]),
    ),
  )
}

/** What the inspectors measured on an order's coils and products. */
export function sheetOf({ billNo, procTypeName, lines, sheet }: Order) {
  const cuts = lines.flatMap(({ passes }) => passes.flatMap((pass) => pass.cuts))
  // False counts as 0, so sheets come before strips, each in their cutting order.
  const sheetsFirst = cuts.toSorted((a, b) => Number(a.lenght === 'C') - Number(b.lenght === 'C'))
  return {
    procMainCheck: {
      baseBillNo: billNo,
      billNo: numbered('ZJ', sheet!.id),
      procType: procTypes[procTypeName]!.procType,
      procLineExamineUser: '孙立新',
      packCheck: '卷曲整齐,卷心圆整无塌卷,堆垛整齐,包装美观、牢固',
      packExamineUser: '吴桂芳',
      remark: '母卷外圈有轻微压痕，已切除。',
      finalExamineUser: '马跃进',
    },
    procLineChecks: lines.map(coilCheck),
    procLineCheckDetails: sheet!.hasProductLines ? sheetsFirst.map(productCheck) : [],
  }
}

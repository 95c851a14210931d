/*
 * Makes the goods that are booked to come, those already received and the bills for packing
 * materials. Lines are built in two stages: a booked line has blanks where a complete one has
 * codes, a place and a gross weight. What is made depends only on the position or id and the day,
 * so ids stay the same from one start to the next.
 */
import { dayText, timeText } from '../../days.ts'
import { plus } from '../../exact.ts'
import { billNoOf, depots, materialState, type Input, type InputLine, type MaterialBill } from '../state.ts'
import { many, productAt, twoDigits, weightAt } from './goods.ts'
import { crewOf, fullCrew, ownerAt, usualCrew } from './people.ts'

/**
 * Ids are the bill's id times 100 plus a serial from 1, so bill 4103 with its 50 lines has 410301
 * to 410350. More than 99 lines would run on into the numbers of the next bill.
 */
const bookedLine = (mainID: number, at: number): InputLine => ({
  id: mainID * 100 + at + 1,
  mainID,
  ...productAt(mainID),
  measure: 14003,
  measureName: '抄码',
  quantity: 1,
  unit: 15007,
  unitName: '件',
  weight: weightAt(mainID + at),
  crossWeight: null,
  bagCode: '',
  locationCode: '',
  productCode: null,
  resourceCode: null,
  trainCarName: null,
  remark: null,
  materialstate: 0,
})
/**
 * The weight comes from the same formula as in the booked line, so the gross weight is 0.04 above
 * it.
 */
const completeLine = (mainID: number, at: number): InputLine => ({
  ...bookedLine(mainID, at),
  crossWeight: plus(weightAt(mainID + at), 0.04),
  bagCode: `RK${mainID}${twoDigits(at + 1)}`,
  locationCode: `A1-${twoDigits(at + 1)}`,
  productCode: `L${mainID + at}`,
  resourceCode: `R${mainID}`,
  trainCarName: '沪A88888',
})

/**
 * The last three digits of the id end the number: id 4101 on 2026-03-05 gives WIN260305101.
 */
function input(id: number, day: string, at: number) {
  const { depot, depotID } = depots[at % 2]!
  return { id, billNo: billNoOf('WIN', day, id), owner: ownerAt(at).corpName, ownerID: ownerAt(at).id, depot, depotID }
}

export function seededBookings() {
  // Matched to bookings by position, so the empty object must stay to keep the later ones on 4103
  // and 4104.
  const unusual: Partial<Input>[] = [
    { lines: many(3, (at) => ({ ...completeLine(4101, at), materialstate: Number(at === 1) })) },
    {},
    { lines: many(50, (at) => completeLine(4103, at)) },
    { lines: [completeLine(4104, 0)], crew: crewOf({ receiver: [860, 801] }) },
  ]
  // Five bookings a day, from yesterday back to five days ago. The exceptions are spread last to
  // win over the regular values; past the end of their list nothing is spread.
  return many(25, (at): Input => {
    const id = 4101 + at
    return {
      ...input(id, dayText(-1 - Math.floor(at / 5)), at),
      machine: at % 3 ? '' : `${(at % 2) + 1}号纵剪机`,
      crew: id % 2 ? usualCrew : {},
      lines: many((at % 3) + 1, (line) => bookedLine(id, line)),
      ...unusual[at],
    }
  })
}

/**
 * The second line lacks its product and resource codes, so a received bill shows both a full line
 * and a partly filled one.
 */
export const receivedInput = (id: number, day: string): Input => ({
  ...input(id, day, id),
  crew: fullCrew,
  lines: [
    { ...completeLine(id, 0), remark: '来料生锈,包装破损' },
    { ...completeLine(id, 1), productCode: null, resourceCode: null },
  ],
})

const supplies = [
  { itemName: '打包钢带', pnorm: '32*0.9', quantity: 5, returnQuantity: 1, unitName: '卷' },
  { itemName: '护角', pnorm: '50*50', quantity: 40, returnQuantity: 12, unitName: '个' },
  { itemName: '防锈纸', pnorm: '1500mm', quantity: 2.5, returnQuantity: 0, unitName: '卷' },
]
export const seededMaterials = () =>
  many(18, (at): MaterialBill => {
    const id = 3101 + at
    // Three bills share each date, one of each type. The number takes only the date from this
    // text, as billNoOf cuts out characters 2 to 9.
    const bizDate = timeText(-Math.floor(at / 3))
    return {
      id,
      billNo: billNoOf('LL', bizDate, id),
      bizDate,
      type: [materialState.toCollect, materialState.toReturn, materialState.inUse][at % 3]!,
      accessoriesOutLineList: supplies.slice(0, 2 + (at % 2)).map((item, line) => ({ id: id * 10 + line, ...item })),
    }
  })

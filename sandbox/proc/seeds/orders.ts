/*
 * Writes the seeded processing orders and has some of them cut. `order` stores an order with the
 * usual pass for each coil, `replan` replaces the first line's plan, and `finished` also runs
 * `cut`, which works on the stored plan, so any replanning has to come before it. The old orders
 * are returned in lot order, since the bills written for their products take the index as the lot
 * number.
 */
import { dayOf, daysAgo, inMinutes } from '../../days.ts'
import { minus } from '../../exact.ts'
import { cut } from '../cutting.ts'
import { numbered, orderPermit, whole, type Bundle, type Order, type OrderLine, type Plant } from '../state.ts'
import { ageOfLot, lotNumbers, type Goods } from './goods.ts'
import { sheets, strips, usualPass } from './plans.ts'

const { inReview, reviewed, refused, lapsed, inWork, cancelled, givenOut } = orderPermit
const running = { permit: inWork, isUserConfirm: 1, isArranged: true }

/** Orders in every state and of every kind. Returns the old ones, whose products have been fetched since. */
export function seedOrders(plant: Plant, { coil, plates, toCut, announcedToCut }: Goods) {
  // The depot is that of the first coil, so the coils of one order should lie together. The
  // promised date is three days after the order was written; for an order of today it lies ahead.
  function order(id: number, age: number, procTypeName: string, coils: Bundle[], more: Partial<Order>) {
    const made: Order = {
      id,
      billNo: numbered('JG', id),
      depotID: coils[0]!.depotID,
      payType: id % 2,
      createDate: daysAgo(age),
      lines: coils.map((one, at) => ({ ...whole(one, id * 10 + at + 1), passes: [usualPass(procTypeName, one)] })),
      procTypeName,
      createBillType: 1,
      permit: reviewed,
      isUserConfirm: 0,
      preDate: dayOf(daysAgo(age - 3)),
      oddmentsFlag: '1',
      isSteConfirm: 0,
      displayStatus: 0,
      ...more,
    }
    plant.orders.push(made)
    return made
  }
  function finished(id: number, age: number, procTypeName: string, coils: Bundle[], more: Partial<Order> = {}) {
    const made = order(id, age, procTypeName, coils, { ...running, ...more })
    // Cut two days after the order, so `age` must be at least 2 to stay out of the future.
    cut(plant, made, daysAgo(age - 2))
    return made
  }
  /** Gives an order's first line a plan of its own. */
  function replan({ lines: [line] }: Order, plan: (coil: Bundle) => Partial<OrderLine>) {
    Object.assign(line!, plan(line!.bundle))
  }

  // The coil is 1250 mm wide and weighs 12.5 tonnes. In the first pass 2 * 400 + 2 * 200 = 1200 mm
  // become strips of 4.8 and 2.4 tonnes, which leaves 0.3 of the 7.5 as trim. The second pass
  // makes 60 sheets of 2.944 tonnes from 3. Two tonnes stay unplanned.
  replan(order(7101, 0, '纵剪+横切', toCut, {}), (one) => ({
    passes: [
      {
        weight: 7.5,
        knifeCount: 1,
        cuts: [strips(one, 7.5, 400, 2), strips(one, 7.5, 200, 2), sheets(one, 400, 2000, 250, 125)],
      },
      { weight: 3, cuts: [{ ...sheets(one, 1250, 2500, 60), bagWeight: '1.5' }] },
    ],
  }))
  // The second pass takes what the first leaves: the coil weighs 10.285 tonnes, so 5.285 remain.
  // Thick coils of a lot weigh at least 8.6, which keeps this above zero.
  replan(order(7102, 0, '纵剪', [coil(3)], { permit: inReview, reviewEnd: inMinutes(25) }), (one) => ({
    passes: [
      { weight: 5, knifeCount: 2, cuts: [strips(one, 5, 310, 4)] },
      usualPass('纵剪', one, minus(one.weight, 5)),
    ],
  }))
  const halfDone = order(7103, 1, '横切', [coil(0), coil(0)], running)
  // Passing one line leaves the other still to be cut.
  cut(plant, halfDone, daysAgo(0), halfDone.lines.slice(0, 1))
  order(7104, 1, '分卷', [coil(2)], {})
  order(7105, 1, '纵剪横切', [coil(1)], { permit: inWork, isUserConfirm: 1, createBillType: 2 })
  order(7106, 1, '重卷', [coil(5)], { createBillType: 3, reviewEnd: inMinutes(130) })
  // Refused because its strips are wider than the coil.
  replan(order(7107, 1, '纵剪', [coil(6)], { permit: refused }), (one) => ({
    passes: [{ weight: one.weight, cuts: [{ ...strips(one, one.weight, 325, 4), weight: one.weight }] }],
  }))
  order(7108, 1, '横切', announcedToCut, { createBillType: 2 })
  // `isLive` leaves out lapsed, cancelled and refused orders, so their coils are free again; one
  // given out still locks its coil.
  order(7109, 2, '纵剪', [coil(7)], { permit: lapsed })
  order(7110, 2, '横切', [coil(4)], { permit: cancelled })
  order(7111, 2, '纵剪', [coil(8)], { permit: givenOut, isUserConfirm: 1 })
  // Half of the bundle. The amounts have to be passed to `usualPass` too, as it would otherwise
  // plan for all 40 sheets.
  replan(order(7112, 2, '校平', [plates], { ...running, isUserConfirm: 0 }), (one) => ({
    quantity: 20,
    weight: 5.652,
    passes: [usualPass('校平', one, 5.652, 20)],
  }))
  order(7113, 2, '横切', [coil(10)], { isUserConfirm: 1 })
  order(7114, 2, '纵剪', [coil(11)], { permit: lapsed, isUserConfirm: 1 })
  order(7115, 2, '横切', [coil(12)], { permit: refused, createBillType: 2 })

  finished(7121, 3, '纵剪+横切', [coil(1), coil(1)], { sheet: { id: 7501, hasProductLines: true } })
  finished(7122, 4, '横切', [coil(2)], { isSteConfirm: 1, sheet: { id: 7502, hasProductLines: false } })
  finished(7123, 5, '重卷', [coil(7)], { oddmentsFlag: '0', sheet: { id: 7503, hasProductLines: true } })
  finished(7124, 6, '纵剪', [coil(9)], { displayStatus: 1 })
  return lotNumbers.map((lot) =>
    finished(7125 + lot, ageOfLot(lot) - 2, lot % 2 ? '纵剪' : '横切', [coil(lot)], { isSteConfirm: 1 }),
  )
}

/*
 * Makes the bills of lading that wait for pickup and the shipments that have left. Both start from
 * the same regular output with three lines and one vehicle, and then lay their own fields and a
 * few exceptions over it. Pickups find their exceptions by id, shipments by position. Several
 * routes depend on these cases: an unpaid sum blocks shipping, and createBillType decides which
 * detail and shipping routes serve a bill.
 */
import { billNoOf, depots, fromWeightMemo, type Car, type OutputLine, type Pickup, type Shipment } from '../state.ts'
import { dayAt, many, productAt, twoDigits, weightAt } from './goods.ts'
import { crewOf, fullCrew, ownerAt, usualCrew } from './people.ts'

/**
 * Keyed by plate. Each plate given to carsOf needs an entry here, or its vehicle comes out without
 * the driver's fields.
 */
const drivers: { [plate: string]: Pick<Car, 'pickUser' | 'pickMobile' | 'pickCardNo'> } = {
  沪A88888: { pickUser: '孙长路', pickMobile: '13800000009', pickCardNo: '310113197911230016' },
  沪C12345: { pickUser: '赵大勇', pickMobile: '13800000009', pickCardNo: '310113198506120018' },
  苏E12345: { pickUser: null, pickMobile: null, pickCardNo: '320583199003070035' },
  苏E88K66: { pickUser: '冯立新', pickMobile: '13900000066', pickCardNo: '32058319820915003X' },
  皖A00001: { pickUser: '高满仓', pickMobile: '13900000001', pickCardNo: '340102197704180052' },
  沪AD12345: { pickUser: '程小松', pickMobile: '13900000045', pickCardNo: '310113199408020071' },
}
/**
 * Ids are the bill's id times 10 plus a serial from 1, so the four vehicles of bill 6106 have
 * 61061 to 61064. With more than ten, they would meet those of the next bill.
 */
const carsOf = (billID: number, ...plates: string[]) =>
  plates.map((transCarNo, at): Car => ({
    id: billID * 10 + at + 1,
    allBillID: billID,
    transCarNo,
    transCarNoScan: null,
    pickCardFile: '',
    ...drivers[transCarNo]!,
  }))

/**
 * Three digits are kept for the serial, enough for the 300 lines of bill 6108. Places start with
 * B, A and C in turn, so that sorting by location has something to do: bill 6101 would begin with
 * B2-01, A2-02 and C2-03.
 */
const line = (billID: number, at: number): OutputLine => ({
  id: billID * 1000 + at + 1,
  ...productAt(billID),
  bagCode: `CK${billID}${twoDigits(at + 1)}`,
  locationCode: `${'BAC'[at % 3]}${(billID % 4) + 1}-${twoDigits((at % 40) + 1)}`,
  quantity: 1,
  realQuantity: 1,
  unitName: '件',
  realWeight: weightAt(billID + at),
  packTypeName: '普通包装',
})
type Row = [bagCode: string, steSpec: string, realWeight: number, locationCode: string, more?: Partial<OutputLine>]
/**
 * The order of the spreads matters. The regular line fills all fields, the first product replaces
 * the one that the bill's id would give, the row then sets its own spec over that product's, and
 * the extras win over everything.
 */
const linesOf = (billID: number, rows: Row[]) =>
  rows.map(([bagCode, steSpec, realWeight, locationCode, more], at) => ({
    ...line(billID, at),
    ...productAt(0),
    bagCode,
    steSpec,
    realWeight,
    locationCode,
    ...more,
  }))
/**
 * With one argument the real quantity equals the planned one; sheets(50, 20) is a line where only
 * 20 of 50 are there.
 */
const sheets = (quantity: number, realQuantity = quantity) => ({ quantity, realQuantity, unitName: '张' })

/**
 * The company that picks up is the next owner in the round, so it is never the owner itself:
 * position 0 has the first and second, position 3 the fourth and first.
 */
const outputOf = (id: number, at: number, truckNo: string) => ({
  id,
  depot: depots[at % 2]!.depot,
  owner: ownerAt(at).corpName,
  pickCorp: ownerAt(at + 1).corpName,
  truckNo,
  moneySum: 0,
  cars: carsOf(id, truckNo),
  lines: many(3, (one) => line(id, one)),
})

export function seededPickups() {
  const [baoshan, kunshan] = depots.map(({ depot }) => depot)
  // These replace whole fields. A bill with another truckNo therefore needs its own cars too,
  // because outputOf has already built them from the regular plate. Sums appear as numbers and as
  // text, since moneySum may be either.
  const unusual: { [id: number]: Partial<Pickup> } = {
    // One for every state that a driver can meet.
    6101: {
      moneySum: 12800.5,
      permit: 2,
      waitingTime: '约2小时10分钟',
      lines: linesOf(6101, [
        ['H2612180031', '4.75*1500*C', 12.36, 'B2-07'],
        ['H2612180007', '5.75*1500*C', 9.84, 'A1-15'],
        ['H2612180019', '2.75*1250*C', 10.3, 'A1-02'],
      ]),
    },
    6102: { permit: 3, waitingTime: '约40分钟', depot: baoshan },
    6103: { moneySum: '0.00', depot: kunshan },
    6104: { permit: 1, waitingTime: '约1小时', cars: [] },
    6105: { moneySum: 3200 },
    // Every kind of vehicle and of line.
    6106: {
      truckNo: '沪C12345',
      crew: {},
      cars: carsOf(6106, '沪C12345', '苏E12345', '皖A00001', '沪AD12345'),
      lines: linesOf(6106, [
        ['KB-2612_05', '4.75*1500*C', 12.36, 'B2-07'],
        ['KB261201', '5.75*1500*C', 9.84, 'A1-15'],
        ['KB261202', '2.75*1250*2500', 1.2, 'A1-02', { ...sheets(18), packagename: 'P1', prBillNo: 'PRO01' }],
        ['KB261203', '2.75*1250*2500', 0.35, 'A1-02', { ...sheets(5), packagename: 'P1', prBillNo: 'PRO01' }],
        ['KB261204', '2.75*1250*3000', 2.1, 'A1-03', { ...sheets(26), packagename: 'P1', prBillNo: 'PRO02' }],
        ['KB261206', '3.0*1250*2500', 3.005, 'C1-01', sheets(50, 20)],
        ['KB261207', '2.75*边丝', 0.12, 'D1'],
        ['KB261208', '2.75*头尾板', 0.23, 'D1'],
        ['', '3.0*余料', 0.5, 'D2'],
      ]),
    },
    6107: { crew: crewOf({ receiver: [801] }) },
    6108: { lines: many(300, (at) => ({ ...line(6108, at), bagCode: `CK${6108001 + at}` })) },
    6109: { moneySum: 860.5, isAboutToPay: true },
    6110: {
      isReviewed: true,
      truckNo: '沪C12345',
      cars: carsOf(6110, '沪C12345').map((car) => ({ ...car, transCarNoScan: car.transCarNo })),
    },
  }
  return many(25, (at): Pickup => {
    const id = 6101 + at
    // Positions 0 to 4 share one truck; from 5 on the second plate has all up to 9 and the odd
    // ones after that, the third the even ones from 10.
    const truckNo = at < 5 ? '沪A88888' : at < 10 || at % 2 ? '苏E88K66' : '苏E12345'
    // Weight memos are the bills at positions 6, 11, 16 and 21, that is 6107, 6112, 6117 and 6122.
    // Position 1 would fit the remainder too but is kept out by the first condition.
    return {
      ...outputOf(id, at, truckNo),
      billNo: `TD2612260${twoDigits(at + 1)}`,
      createBillType: at > 5 && at % 5 === 1 ? fromWeightMemo : 1,
      permit: 0,
      waitingTime: '',
      crew: usualCrew,
      ...unusual[id],
    }
  })
}

export function seededShipments() {
  // By position: one shipment with two vehicles, one with none and one with a sum still on it.
  const unusual: Partial<Shipment>[] = [
    { cars: carsOf(6201, '沪C12345', '苏E12345') },
    { cars: [] },
    { moneySum: 12.5 },
  ]
  // Positions 0 to 24 fall in this month and the last three 40 days back. The warehouse seed picks
  // shipments by these positions, 25 included, so the list must not get shorter than 26 or change
  // its order.
  return many(28, (at): Shipment => {
    const id = 6201 + at
    const bizDate = dayAt(at)
    return {
      ...outputOf(id, at, at % 2 ? '苏E88K66' : '沪C12345'),
      billNo: billNoOf('TD', bizDate, id),
      outNo: billNoOf('Out', bizDate, id),
      bizDate,
      crew: fullCrew,
      ...unusual[at],
    }
  })
}

/*
 * Writes the seeded pick-ups and transfers into the plant and lists photos for their vehicles.
 * `pickUp` builds a bill from bundles and stores it, and `transfer` goes through it with other
 * defaults. `ship` then carries out the bills whose goods are to have left, which lowers the
 * bundles' amounts and charges fees. The old orders must have been cut beforehand, since their
 * products are what the last bills take out. The photos are drawn from the stored bills, so those
 * have to be there first.
 */
import { daysAgo, inMinutes } from '../../days.ts'
import type { World } from '../../world.ts'
import { companies, ownCompany } from '../companies.ts'
import { ship } from '../shipping.ts'
import { billType, numbered, whole, type Bill, type Bundle, type Order, type Plant } from '../state.ts'
import { ageOfLot, type Goods } from './goods.ts'

const drivers = [
  { transCarNo: '沪A88888', pickUser: '王建国', pickCardNo: '310113198203154217', pickMobile: '13800000009' },
  { transCarNo: '苏E12345', pickUser: '李长顺', pickCardNo: '32058319790621331X', pickMobile: '13900000021' },
  { transCarNo: '沪B12345', pickUser: '赵海波', pickCardNo: '310113198811072436', pickMobile: '13900000022' },
]
const truck = {
  truckNo: '皖A00001',
  truckUserName: '刘德柱',
  truckUserCardNo: '340122197605082719',
  truckTelNum: '13900000023',
}
const buyer = companies[1]!.corpName

/**
 * A function, so that the deadline is worked out for each bill as it is seeded and not once when
 * the module loads.
 */
const inReview = () => ({ isUserConfirm: 0, permit: 0, reviewEnd: inMinutes(30) })
const toAgree = { isUserConfirm: 0, permit: 1 }

/** Pick-ups and transfers in every state; unless told otherwise, agreed and waiting for the goods to leave. */
export function seedBills(plant: Plant, goods: Goods, oldOrders: Order[]) {
  const { coil } = goods

  // Lines copy the bundles' amounts as they stand now, so a bill has to be made before its goods
  // are shipped. Line ids derive from the bill's: the second line of 6203 is 62032. What `more`
  // holds is spread last and wins over the defaults.
  function pickUp(id: number, age: number, bundles: Bundle[], more: Partial<Bill> = {}) {
    const made: Bill = {
      id,
      billNo: numbered('TD', id),
      billType: billType.pickUp,
      depotID: bundles[0]!.depotID,
      payType: 1,
      createDate: daysAgo(age),
      lines: bundles.map((bundle, at) => whole(bundle, id * 10 + at + 1)),
      pickCorp: ownCompany.corpName,
      permit: 2,
      isUserConfirm: 1,
      outRequire: '',
      shiprequirement: 1,
      vehicles: [{ id: `car${id}a`, ...drivers[id % 3]! }],
      ...more,
    }
    plant.bills.push(made)
    return made
  }
  const transfer = (id: number, age: number, bundles: Bundle[], more: Partial<Bill> = {}) =>
    pickUp(id, age, bundles, {
      billNo: numbered('WEO', id),
      billType: billType.transfer,
      pickCorp: buyer,
      vehicles: [],
      ...more,
    })

  const twoTrucks = [
    { id: 'car6201a', ...drivers[0]! },
    { id: 'car6201b', ...drivers[1]! },
  ]
  pickUp(6201, 0, goods.toFetch, { ...toAgree, outRequire: '2,3', vehicles: twoTrucks })
  pickUp(6202, 0, [coil(4)], inReview())
  pickUp(6203, 1, [coil(6), coil(6)], { isPrinted: true, payType: 0, outRequire: '1,4' })
  pickUp(6204, 1, [coil(9)], { permit: 3, vehicles: [], truck })
  const halfLoaded = pickUp(6205, 1, [coil(10), coil(10)], { permit: 4 })
  // One of two lines leaves, so `ship` returns before it finishes the bill: the permit stays 4 and
  // no fees are charged yet.
  ship(plant, halfLoaded, daysAgo(0), halfLoaded.lines.slice(0, 1))
  ship(plant, pickUp(6206, 1, [coil(12)]), daysAgo(1))
  pickUp(6207, 0, [coil(11)], {
    ...toAgree,
    pickCorp: buyer,
    payType: 2,
    outRequire: '0',
    shiprequirement: 2,
    vehicles: [],
  })
  // The spread has to come first, or its `isUserConfirm: 0` would win.
  pickUp(6208, 0, [coil(13)], { ...inReview(), isUserConfirm: 1 })
  pickUp(6209, 0, [coil(14)], { permit: 1 })
  const somePlates = pickUp(6210, 2, [goods.plates], { cancelFlag: 1 })
  // A quarter of the bundle: 10 of 40 sheets, and 11.304 / 4 = 2.826 tonnes. The line is changed,
  // not the bundle.
  Object.assign(somePlates.lines[0]!, { quantity: 10, weight: 2.826 })
  pickUp(6211, 2, [coil(15), coil(15)]).lines[1]!.modifyFlag = 1
  pickUp(6212, 2, [goods.announcedToFetch])

  transfer(6251, 0, goods.toTransfer, toAgree)
  transfer(6252, 0, [coil(16)], inReview())
  transfer(6253, 1, [coil(17)], { payType: 0 })
  ship(plant, transfer(6254, 1, [coil(18)]), daysAgo(1))
  transfer(6255, 2, [coil(19)], { cancelFlag: 1 })
  transfer(6256, 0, [coil(20)], { ...toAgree, pickCorp: companies[3]!.corpName })

  for (const [lot, { lines }] of oldOrders.entries()) {
    const products = lines.flatMap((line) => line.products!.map(({ bundle }) => bundle))
    // The index is the lot number, which keeps the dates in step: lot 0 came in 14 days ago, was
    // ordered 12 and cut 10 days ago, gets its bill 8 days ago and leaves 7 days ago.
    const age = ageOfLot(lot) - 6
    const bill = (lot % 4 === 3 ? transfer : pickUp)(6261 + lot, age, products, { payType: lot % 2 })
    ship(plant, bill, daysAgo(age - 1))
  }
}

/** Every seeded vehicle has its driver's ID card and its licence on the file server. */
export function addVehiclePhotos({ plant, files }: World) {
  let id = 30000
  for (const vehicle of plant.bills.flatMap(({ vehicles }) => vehicles)) {
    for (const [tabletdID, fileName] of Object.entries({ 1: '身份证.jpg', 2: '行驶证.jpg' })) {
      const filePath = `sample/${fileName}`
      files.push({ id: ++id, applyID: vehicle.id, tabletdID, nodeID: '1', fileName, filePath, fileUrl: filePath })
    }
  }
}

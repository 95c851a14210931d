/*
 * Fills the plant with receipts and bundles, some already in the depots and some only announced.
 * `receipt` stores a forecast, `received` also takes it in, and `add` then puts bundles on either
 * kind, reading from the receipt whether and when they arrived. The returned bundles, and `coil`,
 * which makes a fresh one at each call, are what orders and bills are written on. Nothing here is
 * random: codes and weights follow from the lot and the position on the receipt, so they depend on
 * the order of the calls.
 */
import { daysAgo } from '../../days.ts'
import { rounded } from '../../exact.ts'
import { receive } from '../shipping.ts'
import { category, numbered, whole, type Bundle, type Plant, type Receipt } from '../state.ts'

const hotRolled = '热轧卷板 Q235B 岑北钢厂'
const coldRolled = '冷轧卷板 SPCC 沣南钢铁'
const pickled = '酸洗卷板 SPHC 沣南钢铁'
const galvanised = '镀锌板卷 DX51D+Z 昱衡钢铁'

/** The deliveries of the last months: a product and a size each, and the letter that their codes begin with. */
const lots = [
  ['热轧卷板 Q355B 岑北钢厂', '5.75*1500*C', 'H'],
  ['冷轧卷板 DC01 沣南钢铁', '1.0*1250*C', 'C'],
  ['镀锌板卷 SGCC 昱衡钢铁', '1.5*1250*C', 'G'],
  ['酸洗卷板 SAPH440 沣南钢铁', '3.0*1250*C', 'S'],
  ['热轧卷板 SS400 沣南钢铁', '3.75*1500*C', 'H'],
  ['彩涂板卷 TDC51D+Z 昱衡钢铁', '0.5*1000*C', 'T'],
  ['热轧卷板 SPHC 岑北钢厂', '2.75*1250*C', 'H'],
  ['冷轧卷板 DC03 沣南钢铁', '0.8*1250*C', 'C'],
  ['不锈钢卷 304/2B 岱北不锈', '1.5*1219*C', 'B'],
  ['酸洗卷板 QStE420TM 稷山特钢', '4.0*1250*C', 'S'],
  ['热轧卷板 Q235B 沣南钢铁', '7.75*1500*C', 'H'],
  ['镀锌板卷 DX53D+Z 昱衡钢铁', '0.8*1250*C', 'G'],
  ['冷轧卷板 SPCC 岑北钢厂', '1.2*1250*C', 'C'],
  ['热轧卷板 Q355B 昱衡钢铁', '9.75*1500*C', 'H'],
  ['冷轧卷板 DC04 沣南钢铁', '0.7*1250*C', 'C'],
  ['酸洗卷板 SPHC 岑北钢厂', '2.5*1250*C', 'S'],
  ['热轧卷板 510L 稷山特钢', '5.0*1500*C', 'H'],
  ['不锈钢卷 430/2B 岱北不锈', '1.0*1219*C', 'B'],
  ['镀锌板卷 DX51D+Z 沣南钢铁', '2.0*1250*C', 'G'],
  ['热轧卷板 65Mn 稷山特钢', '3.0*1250*C', 'H'],
  ['冷轧卷板 SPCD 岑北钢厂', '1.5*1000*C', 'C'],
] as const
export const lotNumbers = lots.map((_, at) => at)
/** Every third lot lies in the second depot. */
const depotOfLot = (lot: number) => (lot % 3 === 2 ? 22 : 21)
/**
 * Lot 0 came in 14 days ago and lot 20, the last, 74 days ago.
 */
export const ageOfLot = (lot: number) => 14 + lot * 3

/** Fills the depots. Bills and orders take their goods from what it returns, so that all have come in on a receipt. */
export function seedGoods(plant: Plant) {
  // Two counters keep the id ranges apart: received bundles start at 40001 and announced ones at
  // 41001, which leaves room for 1000 received ones.
  const lastID = { received: 40000, announced: 41000 }

  // The id picks the varying fields. For 5201, 5201 % 4 = 1 gives `shiprequirement` 1, and 5201 %
  // 3 = 2 gives the third truck. Without a further step `inDate` stays null, which makes the
  // receipt a forecast.
  function receipt(id: number, age: number, depotID: number, more: Partial<Receipt> = {}) {
    const made: Receipt = {
      id,
      billNo: numbered('YRK', id),
      depotID,
      payType: id % 2,
      createDate: daysAgo(age),
      lines: [],
      inDate: null,
      inType: 13003,
      shiprequirement: id % 4 === 1 ? 1 : 2,
      trainShipName: ['沪D30517', '苏B6K209', '皖K52806'][id % 3]!,
      isUserConfirmOfWare: 0,
      fees: [],
      ...more,
    }
    plant.receipts.push(made)
    return made
  }
  // Written one day before the goods arrive. `receive` runs while the receipt has no lines yet, so
  // it dates the receipt but no bundle; `add` copies that date to bundles later. Fees have to be
  // passed in `more`, because `receive` charges them at once.
  function received(id: number, age: number, depotID: number, more: Partial<Receipt> = {}) {
    const made = receipt(id, age + 1, depotID, { isUserConfirmOfWare: 1, ...more })
    receive(plant, made, daysAgo(age))
    return made
  }

  function add(to: Receipt, product: string, bagCode: string, steSpec: string, weight: number, more?: Partial<Bundle>) {
    const [steName = '', steQuality = '', steArea = ''] = product.split(' ')
    const id = ++lastID[to.inDate ? 'received' : 'announced']
    // By default one coil; `more` turns it into sheets or adds shop fields. The product code takes
    // four characters from the middle of the bag code: H26A03101 with id 40001 gives 26A0313, as
    // 40001 % 7 = 3.
    const bundle: Bundle = {
      id,
      depotID: to.depotID,
      steName,
      steQuality,
      steArea,
      steSpec,
      bagCode,
      quantity: 1,
      unitName: '件',
      weight,
      oddmentsCode: category.raw,
      inDate: to.inDate,
      resourceCode: `ZY26${id}`,
      productCode: `26${bagCode.slice(3, 7)}${id % 7}`,
      ...more,
    }
    plant.bundles.push(bundle)
    // The line copies the amounts, so the receipt goes on showing what came in after the bundle
    // itself has been used up.
    to.lines.push(whole(bundle))
    return bundle
  }
  // The weight is a base by thickness plus 0 to 3.195 tonnes. The first coil of lot 0 is 5.75 mm
  // thick and weighs 8.6 + 113 / 200 = 9.165; the second of lot 1, at 1.0 mm, weighs 5.2 + 263 /
  // 200 = 6.515.
  function addOfLot(to: Receipt, lot: number) {
    const [product, steSpec, letter] = lots[lot]!
    const at = to.lines.length + 1
    // M or N keeps a lot's delivered and announced coils apart, as both are counted from 1:
    // H26M10101 and H26N10101 for lot 0.
    const bagCode = `${letter}26${to.inDate ? 'M' : 'N'}${String(101 + lot * 7)}0${at}`
    // Thin strip comes in lighter coils.
    const weight = (parseFloat(steSpec) < 2 ? 5.2 : 8.6) + ((lot * 37 + at * 113) % 640) / 200
    return add(to, product, bagCode, steSpec, rounded(weight, 3))
  }
  const sheets = (quantity: number) => ({ quantity, unitName: '张' })

  const fees = Object.entries({ 加班费: 120, 拆箱费: 260, 运输费: 1450, 吊费: 644 })
  const latest = received(5301, 1, 21, {
    isUserConfirmOfWare: 0,
    fees: fees.map(([feeTypeName, feeSum]) => ({ feeTypeName, feeSum })),
  })
  add(latest, hotRolled, 'H26A03101', '4.75*1500*C', 12.36, { remark: '外圈轻微浮锈' })
  add(latest, hotRolled, 'H26A03102', '5.75*1500*C', 9.84)
  add(latest, '中厚板 Q355B 岑北钢厂', 'P26C01501', '16*2000*9950', 10, sheets(4))
  latest.lines[0]!.billFlowFileList = [
    { fileName: '卸货照片.jpg', fileUrl: 'sample/coil.jpg' },
    { fileName: '质保书.pdf', fileUrl: 'sample/contract.pdf' },
  ]

  const packs = received(5302, 2, 21)
  add(packs, '冷轧板 SPCC 沣南钢铁', 'L26B07201', '0.5*500*850', 5, sheets(3000))
  add(packs, '冷轧板 SPCC 沣南钢铁', 'L26B07202', '1.0*1000*2000', 3.14, sheets(200))

  const coated = received(5303, 3, 22, { isUserConfirmOfWare: 0, inType: 13012 })
  add(coated, galvanised, 'G26D04401', '1.2*1250*C', 8.62)
  add(coated, galvanised, 'G26D04402', '0.8*1000*C', 6.45)

  const bought = received(5304, 9, 21, { inType: 72006, shiprequirement: 0, trainShipName: '' })
  add(bought, pickled, 'S26E05501', '2.0*1250*C', 9.42, { mainID: 3301, unitPrice: '3850.00' })
  add(bought, pickled, 'S26E05502', '2.5*1250*C', 10.18, { mainID: 3302, unitPrice: '999999999.00' })
  // Consigned goods have nothing free: `freeOf` returns zero for them whatever the bundle holds.
  add(bought, pickled, 'S26E05503', '3.0*1250*C', 11.06, { isConsignee: 1 })
  add(bought, pickled, 'S26E05504', '3.0*1250*C', 10.73, { mainID: 3303, unitPrice: '0.00' })
  // Shared by two papers: order 7112 takes 20 of the 40 sheets and bill 6210 takes 10, so 10
  // remain free.
  const plates = add(bought, '开平板 Q235B 沣南钢铁', 'K26F02201', '4.0*1500*6000', 11.304, sheets(40))

  const barge = received(5305, 11, 21, { trainShipName: '苏盐货82156' })
  const toFetch = [
    add(barge, hotRolled, 'H26A03111', '2.75*1250*C', 10.3),
    add(barge, hotRolled, 'H26A03112', '4.75*1500*C', 11.25),
    add(barge, coldRolled, 'C26G06101', '1.2*1250*C', 7.45),
  ]
  const toTransfer = [
    add(barge, hotRolled, 'H26A03121', '3.0*1250*C', 9.6),
    add(barge, hotRolled, 'H26A03122', '3.0*1250*C', 10.4),
  ]
  const toCut = [
    add(barge, coldRolled, 'C26J09101', '2.0*1250*C', 12.5),
    add(barge, coldRolled, 'C26J09102', '1.5*1250*C', 8.75),
  ]

  // Kept in lot order, because `coil` finds a lot's receipt by its index.
  const deliveries = lotNumbers.map((lot) => received(5306 + lot, ageOfLot(lot), depotOfLot(lot)))
  /** One more coil of a lot. */
  const coil = (lot: number) => addOfLot(deliveries[lot]!, lot)
  // One coil of each lot goes to no order or bill and so stays in stock.
  for (const lot of lotNumbers) coil(lot)

  // `receipt` alone, without `received`, so these goods count as announced until something takes
  // them in.
  const tied = receipt(5201, 1, 21)
  const announcedToCut = [
    add(tied, hotRolled, 'H26H08101', '3.0*1250*C', 11.8),
    add(tied, hotRolled, 'H26H08102', '3.0*1250*C', 12.2),
  ]
  const untied = receipt(5202, 1, 21)
  add(untied, hotRolled, 'H26H08201', '4.75*1500*C', 10.5)
  add(untied, hotRolled, 'H26H08202', '5.75*1500*C', 9.75)
  add(untied, coldRolled, 'C26H08203', '1.0*1250*C', 7.25)
  const announcedToFetch = add(receipt(5203, 2, 21), hotRolled, 'H26H08301', '7.75*1500*C', 13.12)
  // A forecast lapses after a week.
  for (const lot of lotNumbers) addOfLot(receipt(5204 + lot, 2 + Math.floor(lot / 5), depotOfLot(lot)), lot)

  return { coil, plates, toFetch, toTransfer, toCut, announcedToCut, announcedToFetch }
}
export type Goods = ReturnType<typeof seedGoods>

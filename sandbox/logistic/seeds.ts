/*
 * Builds the starting data of one carrier: bills at stages from quote to invoice, vehicles, routes
 * and three invoices. Blocks of bills come from run, which cycles through the templates in ways
 * and loads, then lays the block's stage and the exceptions of unusual over them. seededCarrier
 * joins the blocks and files the invoices over the same bill objects that stand in the carrier's
 * list, so the bills have to exist first. Dates are relative to the day of the call.
 */
import { daysAgo, dayText } from '../days.ts'
import { addInvoice, billOfLading, carOf, orderStates, type Bill, type Carrier } from './state.ts'

const ways = [
  ['上海市宝山区宝杨路2001号', '江苏省苏州市昆山市长江南路88号', '整车', 85.5],
  ['江苏省无锡市惠山区钱桥大街168号', '浙江省杭州市萧山区建设四路39号', '配车', 112],
  ['江苏省苏州市张家港市锦丰镇沿江公路6号', '安徽省合肥市肥西县桃花工业园繁华大道216号', '包车', 146.8],
  ['上海市嘉定区宝安公路3333号', '江苏省常州市武进区湖塘镇东升路12号', '整车', 92.35],
  ['江苏省南京市六合区卸甲甸幸福路1号', '浙江省宁波市北仑区霞浦街道云台山路19号', '配车', 158],
] as const

const line = (steName: string, quantity: number, weight: number) => ({ steName, quantity, weight })
const loads = [
  { steSpec: '1.2*1250*C', lines: [line('冷轧卷', 2, 16.35), line('镀锌卷', 2, 12.25)] },
  { steSpec: '5.75*1500*C', lines: [line('热轧卷', 1, 27.415)] },
  { steSpec: '2.0*1260*C', lines: [line('酸洗卷', 3, 31.087)] },
  { steSpec: '0.8*1000*2000', lines: [line('镀锌板', 6, 14.733), line('冷轧板', 4, 9.86)] },
]
const coils = (weight: number) => ({
  stename: '冷轧卷',
  steSpec: '1.2*1250*C',
  transBillLines: [line('冷轧卷', 2, weight)],
})

const vehicles = [
  ['苏E52K18', '王建国'],
  ['苏E7F309', '李长顺'],
  ['沪D83261', '赵海峰'],
  ['皖S60A75', '孙德胜'],
  ['苏B91M42', '刘永强'],
].map(([carNum, driverName], at) => ({
  id: 801 + at,
  carNum: carNum!,
  driverName: driverName!,
  mobile: String(13900000801 + at),
}))

const undated = { startDate: null, endDate: null }
/** Its freight ends in half a cent. */
const halfCent = { ...coils(12.35), transPrice: 85.5 }
/**
 * Keyed by bill id and spread last in run, so a value here beats both the template and the block's
 * stage. An id that no run covers has no effect. The half cent comes from 12.35 × 85.5 = 1055.925,
 * while 7501 and 7502 come to 1001 and 2002.
 */
const unusual: { [id: number]: Partial<Bill> } = {
  7103: undated,
  7104: { stename: null },
  7105: { allBillNo: null },
  7203: undated,
  7302: { allBillNo: null },
  7304: { ...undated, bizDate: null },
  7321: { pickBillMains: [73211, 73212, 73213].map(billOfLading) },
  7322: { pickBillMains: [] },
  7401: halfCent,
  7402: { ...halfCent, transCars: [] },
  7403: { allBillNo: null },
  7501: { ...coils(10), transPrice: 100.1 },
  7502: { ...coils(20), transPrice: 100.1 },
  7511: { hindrance: -1 },
  7512: { hindrance: 2 },
  7601: halfCent,
  7602: { ...coils(28.6), transPrice: 85.5 },
  7603: { allBillNo: null },
  7604: { bizDate: null },
  7605: { orderID: null },
}

/** Bills with ids that follow one another, each a day older than the one before. */
const run = (firstID: number, count: number, firstAge: number, stage: Partial<Bill>) =>
  Array.from({ length: count }, (_, at): Bill => {
    const id = firstID + at
    const [startAddr, endPlace, transTypeName, transPrice] = ways[at % ways.length]!
    // There are five ways and four loads, so the same pair of route and goods returns only after
    // 20 bills. Bills with the same load share one lines array; changing it in place would change
    // them all.
    const { steSpec, lines } = loads[at % loads.length]!
    const age = firstAge + at
    // What hasn't been picked up leaves in the days to come.
    const hasLeft = (stage.orderTransType ?? 0) >= orderStates.onItsWay
    // Counted in days ago, so a negative number lies ahead. Bill 7321 is 4 days old, left 3 days
    // ago and has its end date 2 days ago; a bill at position 3 that hasn't left starts in 5 days
    // and ends in 6.
    const leftAgo = hasLeft ? age - 1 : -2 - (at % 4)
    // From pick-up on, a bill gets one vehicle for each line of goods. The slice starts at 3 at
    // the latest and a load has two lines at most, so the five vehicles suffice.
    const hasVehicles = (stage.orderTransType ?? 0) >= orderStates.toPickUp
    return {
      id,
      orderID: 90000 + id,
      allBillNo: `HT26${id}`,
      billNo: `YD26${id}`,
      bizDate: daysAgo(age),
      startAddr,
      startDate: daysAgo(leftAgo),
      endPlace,
      endDate: daysAgo(leftAgo - 1),
      stename: lines[0]!.steName,
      steSpec,
      transBillLines: lines,
      isMachining: false,
      transTypeName,
      transPrice,
      pickBillMains: [billOfLading(id * 10 + 1)],
      transCars: hasVehicles ? vehicles.slice(at % 4, (at % 4) + lines.length).map(carOf) : [],
      ...stage,
      ...unusual[id],
    }
  })

export function seededCarrier(): Carrier {
  const signed = { orderTransType: orderStates.signed }
  // Kept in a variable because the invoices below pick these bills, 7606 to 7612, by position.
  const invoiced = run(7606, 7, 33, { ...signed, settlement: 'invoiced' })
  const carrier: Carrier = {
    bills: [
      ...run(7101, 12, 0, { permit: 0, transTypeName: null, transPrice: null }),
      ...run(7201, 12, 1, { permit: 1 }),
      ...run(7301, 4, 0, { orderTransType: orderStates.toDispatch }),
      ...run(7311, 3, 3, { orderTransType: orderStates.toPickUp }),
      ...run(7321, 3, 4, { orderTransType: orderStates.onItsWay }),
      ...run(7401, 22, 6, { ...signed, settlement: 'toReconcile' }),
      ...run(7501, 12, 16, { ...signed, settlement: 'toReconcile', isMachining: true }),
      ...run(7601, 5, 28, { ...signed, settlement: 'toInvoice' }),
      ...invoiced,
    ],
    vehicles: [...vehicles],
    routes: [
      { id: 901, startAdd: '上海市上海市', endAdd: '江苏省苏州市', lineType: 1 },
      { id: 902, startAdd: '江苏省无锡市', endAdd: '浙江省杭州市', lineType: 2 },
      { id: 903, startAdd: '江苏省苏州市', endAdd: '安徽省合肥市', lineType: null },
      { id: 904, startAdd: '内蒙古自治区包头市', endAdd: '新疆维吾尔自治区巴音郭楞蒙古自治州', lineType: 1 },
    ],
    invoices: [],
    pictures: new Map(),
    lastID: 1000,
  }
  const photos = (...names: string[]) => names.map((fileName) => ({ fileName, filePath: 'sample/发票.jpg' }))
  // Oldest first, because addInvoice puts each one at the head and numbers it by the count so far:
  // DZ260001 is the invoice of 25 days ago and ends up last in the list. The three slices put each
  // of the seven bills in exactly one invoice.
  for (const invoice of [
    { voiceNo: '26310001', day: dayText(-25), bills: invoiced.slice(5), pictures: [], isPaid: true },
    { voiceNo: '26310002', day: dayText(-14), bills: invoiced.slice(2, 5), pictures: photos('207.jpg'), isPaid: true },
    {
      voiceNo: '26310003',
      day: dayText(-3),
      bills: invoiced.slice(0, 2),
      pictures: photos('315.jpg', '316.jpg'),
      isPaid: false,
    },
  ]) {
    addInvoice(carrier, invoice)
  }
  return carrier
}

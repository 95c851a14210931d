import type { PickupCar, ShipmentLine, ShipmentQuery, ShipmentSort } from '@/api/dispatchApi/shipment'
import type { Id } from '@/common/codes'
import { numberOf, sum } from '@/common/decimal'
import { formMap } from '@/common/formMap'
import { isSamePlate } from '@/common/plates'
import { plainCode } from '@/common/typing'
import type { ScannedCode } from '@/shell/scan'
import { nobody, type Crew } from '../../shared/crew'

export const sorts: { key: ShipmentSort; text: string }[] = [
  { key: 'bagCodeSort', text: '捆包号' },
  { key: 'locationCodeSort', text: '库位' },
  { key: 'steSpecSort', text: '规格' },
  { key: 'realWeightSort', text: '重量' },
]

/** Without a sort the order is the back-end's own. */
export function loadQuery(sort?: ShipmentSort, lastrecord = 10): ShipmentQuery {
  const unsorted = { bagCodeSort: '', locationCodeSort: '', steSpecSort: '', realWeightSort: '' } as const
  return { finalmax: 10, firstrecord: 0, lastrecord, ...unsorted, ...(sort && { [sort]: 'asc' }) }
}

/** The same lines in the order of `sorted`; those that it lacks come last. */
export function inOrderOf(sorted: ShipmentLine[], lines: ShipmentLine[]) {
  const places = new Map(sorted.map(({ id }, at) => [id, at]))
  const placeOf = ({ id }: ShipmentLine) => places.get(id) ?? sorted.length
  return [...lines].sort((a, b) => placeOf(a) - placeOf(b))
}

/** The lines of a new load. Those that haven't changed go on as the same records, with their ticks. */
export function keepUnchanged(fresh: ShipmentLine[], before: ShipmentLine[]) {
  const known = new Map(before.map((line) => [JSON.stringify(line), line]))
  return fresh.map((line) => known.get(JSON.stringify(line)) ?? line)
}

export const isSplit = (line: ShipmentLine) => numberOf(line.realQuantity) !== numberOf(line.quantity)

export const isPlateRead = (car: PickupCar) => isSamePlate(car.transCarNoScan, car.transCarNo)

/** A label has the code on a line of its own, behind 捆包号 and a colon. Empty when there is none. */
export function bundleCodeOf({ text, isQR }: ScannedCode) {
  if (!isQR) return plainCode(text)
  const start = text.indexOf('捆包号')
  const end = text.indexOf('\n', start)
  return start < 0 || end < 0 ? '' : text.slice(start + 4, end).trim()
}

const comparable = (code: ShipmentLine['bagCode']) =>
  plainCode(String(code ?? ''))
    .replace(/[_-]/g, '')
    .toLowerCase()

export function linesWithCode(lines: ShipmentLine[], code: string) {
  const wanted = comparable(code)
  return wanted ? lines.filter(({ bagCode }) => comparable(bagCode) === wanted) : []
}

/** The back-end also writes "none" as a zero or as blanks. */
const isSet = (value?: Id | null) => Number(value ?? 0) !== 0
const specHas = (word: string, { steSpec }: ShipmentLine) => String(steSpec ?? '').includes(word)
const isScrap = (line: ShipmentLine) => ['边丝', '头尾板', '余料'].some((word) => specHas(word, line))

function sourceBill({ prBillNo, inbillno, inBill, dtBillNo }: ShipmentLine) {
  if (isSet(prBillNo)) return prBillNo
  if (isSet(inbillno)) return inbillno
  return isSet(inBill) ? '' : dtBillNo
}
/** Packages of different source bills may have the same name. */
const packageOf = (line: ShipmentLine) => JSON.stringify([String(line.packagename), String(sourceBill(line) ?? '')])

export function sumsOf(lines: ShipmentLine[]) {
  const weightOf = (some: ShipmentLine[]) => sum(some.map(({ realWeight }) => realWeight))
  const packages = new Set(lines.filter((line) => isSet(line.packagename)).map(packageOf))
  const loose = lines.filter((line) => !isSet(line.packagename) && !isScrap(line))
  return {
    outWeightSel: weightOf(lines),
    outQuantitySel: packages.size + loose.length,
    wireSel: weightOf(lines.filter((line) => specHas('边丝', line))),
    headSel: weightOf(lines.filter((line) => specHas('头尾', line))),
  }
}

/** What the clerk has chosen. */
export interface Shipment {
  billID: Id
  cars: PickupCar[]
  lines: ShipmentLine[]
  crew: Crew
}

const idsOf = (records: { id: Id }[]) => records.map(({ id }) => id).join(',')

const crewFields = (crew: Crew) => ({
  'procWeightMemo.outuser': crew.receiver,
  'procWeightMemo.outuserID': crew.receiverID,
  'procWeightMemo.craneDriver': crew.craneDriver,
  'procWeightMemo.craneDriverID': crew.craneDriverID,
  'procWeightMemo.unpackingWorker': crew.unpackingWorker,
  'procWeightMemo.unpackingWorkerID': crew.unpackingWorkerID,
  'procWeightMemo.craneWorker': crew.craneWorker,
  'procWeightMemo.craneWorkerID': crew.craneWorkerID,
})

const carFields = ({ id, pickCardFile, transCarNo, pickCardNo, pickUser, pickMobile }: PickupCar) => ({
  id,
  pickCardFile,
  transCarNo,
  pickCardNo,
  pickUser,
  pickMobile,
  transCarNoTemp: transCarNo,
  pickCardNoTemp: pickCardNo,
  pickUserTemp: pickUser,
  pickMobileTemp: pickMobile,
})

export const billBody = ({ billID, cars, lines, crew }: Shipment) => ({
  'wareHouseOutMain.id': billID,
  // Whatever its name says, the back-end reads the vehicles from this key.
  'wareHouseOutMain.billNo': idsOf(cars),
  'wareHouseOutMain.esBillID': idsOf(lines),
  ...formMap('wareHouseOutMainCars', cars.map(carFields)),
  ...crewFields(crew),
})

export function weightMemoBody({ billID, cars, lines, crew }: Shipment) {
  const named = Object.entries(crewFields(crew)).map(([key, value]) => [key, value === nobody ? '' : (value ?? '')])
  return {
    'procWeightMemoLogMain.id': billID,
    'procWeightMemoLogMain.allBillID': idsOf(lines),
    'procWeightMemoLogMain.outMainCarIds': idsOf(cars),
    ...Object.fromEntries(named),
  }
}

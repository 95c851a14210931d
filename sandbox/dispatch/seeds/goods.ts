import { dayText } from '../../days.ts'
import { plus, times } from '../../exact.ts'

const products = [
  { steName: '热轧卷板', steSpec: '4.75*1500*C', steQuality: 'Q235B', steArea: '岑北钢厂' },
  { steName: '冷轧卷板', steSpec: '1.2*1250*C', steQuality: 'SPCC', steArea: '沣南钢铁' },
  { steName: '镀锌板卷', steSpec: '0.8*1000*C', steQuality: 'DX51D+Z', steArea: '昱衡钢铁' },
]
export const productAt = (at: number) => products[at % products.length]!
export const weightAt = (at: number) => plus(6.2, times((at * 7) % 23, 0.315))
export const twoDigits = (serial: number) => String(serial).padStart(2, '0')
export const many = <Item>(length: number, make: (at: number) => Item) => Array.from({ length }, (_, at) => make(at))

/** The lists open on the current month: it has 25 records, however young it is. Those after them are older. */
export const dayAt = (at: number) => dayText(at < 25 ? -Math.min(at, new Date().getDate() - 1) : -40)

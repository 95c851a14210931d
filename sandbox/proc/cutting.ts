import { minus, rounded, sum, times } from '../exact.ts'
import {
  category,
  charge,
  takeFrom,
  totalOf,
  whole,
  type Order,
  type OrderLine,
  type Pass,
  type Plant,
} from './state.ts'

/** The kinds of processing: their codes, and yuan a tonne. */
export const procTypes: { [procTypeName: string]: { procType: number; procPrice: number } } = {
  纵剪: { procType: 161, procPrice: 70 },
  横切: { procType: 162, procPrice: 55 },
  '纵剪+横切': { procType: 163, procPrice: 110 },
  纵剪横切: { procType: 164, procPrice: 110 },
  重卷: { procType: 165, procPrice: 40 },
  分卷: { procType: 166, procPrice: 45 },
  校平: { procType: 1111, procPrice: 60 },
}

export const isSlit = ({ cuts }: Pass) => cuts.some(({ procedureName }) => procedureName === '纵剪')
export const passWeightOf = ({ passes }: OrderLine) => sum(passes, ({ weight }) => weight)
/** What is kept back as a coil. */
export const remainderOf = (line: OrderLine) => minus(line.weight, passWeightOf(line))

/** The goods that a pass leaves: they weigh what went in. */
function yieldOf(pass: Pass) {
  const sheets = pass.cuts.filter(({ procedureName }) => procedureName === '横切')
  const goods = pass.cuts.map(({ procedureName, height, width, lenght, unitName, ...planned }) => {
    // Sheets are cut from the strips of their width.
    const cutUp = procedureName === '纵剪' ? totalOf(sheets.filter((sheet) => sheet.width === width)).weight : 0
    const weight = minus(planned.weight, cutUp)
    const quantity = Math.ceil(rounded((planned.quantity * weight) / planned.weight, 3))
    return { steSpec: `${height}*${width}*${lenght}`, quantity, unitName, weight, oddmentsCode: category.finished }
  })
  const scrap = {
    steSpec: `${pass.cuts[0]!.height}*${isSlit(pass) ? '边丝' : '头尾'}`,
    quantity: 1,
    unitName: '件',
    weight: minus(pass.weight, totalOf(goods).weight),
    oddmentsCode: isSlit(pass) ? category.edgeTrim : category.cropEnds,
  }
  return [...goods, scrap].filter(({ weight }) => weight > 0)
}

/** Lines are cut to their plan. With the last of them the order is done and its fee falls due. */
export function cut(plant: Plant, order: Order, moment: string, lines = order.lines) {
  if (order.doneDate || !order.lines.length) return
  for (const line of lines.filter(({ products }) => !products)) {
    const { bundle } = line
    takeFrom(bundle, { quantity: remainderOf(line) ? 0 : line.quantity, weight: passWeightOf(line) })
    const products = line.passes.flatMap(yieldOf).map((goods, at) => ({
      ...bundle,
      ...goods,
      id: 1_000_000 + line.id * 10 + at,
      bagCode: `${bundle.bagCode}-${at + 1}`,
      inDate: moment,
    }))
    plant.bundles.push(...products)
    line.products = products.map((product) => whole(product))
  }
  if (order.lines.some(({ products }) => !products)) return
  order.doneDate = moment
  const feeSum = rounded(times(sum(order.lines, passWeightOf), procTypes[order.procTypeName]!.procPrice))
  charge(plant, order, [{ feeTypeName: '加工费', feeSum }], moment)
}

import type { ProcBillLine, ProcBillMain, ProcGoods } from '@/api/process'
import { difference, exceeds, fixed, numberOf, round, sum, type Figure } from '@/common/decimal'
import { tons } from '@/common/figures'
import { formMap, pick } from '@/common/formMap'
import { weightOfAll, type Product } from '../product/rules'

export type AcceptedProduct = ProcGoods & Product & { key: number; isAdd: 0 | 1 }
/** An input with what has come back of it: products, and with `difBal` a remainder coil. */
export type AcceptedLine = Omit<ProcBillLine, 'products'> & {
  products: AcceptedProduct[]
  /** The size of its first product as it was ordered, whose thickness all of its products are held to. */
  reference: string
  difBal: boolean
  yjWeight: string
  yjLocationCode: string
  isFolded: boolean
}

let lastKey = 0
const orEmpty = (figure: Figure) => (numberOf(figure) ? figure : '')
const productOf = (goods: ProcGoods, isAdd: 0 | 1): AcceptedProduct => ({
  ...goods,
  key: ++lastKey,
  isAdd,
  quantity: orEmpty(goods.quantity),
  weight: orEmpty(goods.weight),
})

export const lineOf = (line: ProcBillLine): AcceptedLine => ({
  ...line,
  quantity: line.quantity || 0,
  weight: line.weight || 0,
  products: (line.products ?? []).map((product) => productOf(product, 0)),
  reference: line.products?.[0]?.steSpec ?? '',
  difBal: false,
  yjWeight: '',
  yjLocationCode: '',
  isFolded: false,
})

/** Like the line's first product, or without one like the input itself. */
export function newProduct({ products, ...input }: AcceptedLine) {
  return productOf({ ...(products[0] ?? { ...input, quantity: '', weight: '' }), locationCode: '' }, 1)
}

/** The processing order's record, which an address has as JSON text. */
export type HandedBill = Pick<ProcBillMain, 'trueCheckWeight'> | string
export function acceptedBefore(bill: HandedBill): Figure {
  try {
    return (typeof bill === 'string' ? JSON.parse(bill) : bill)?.trueCheckWeight
  } catch {
    return undefined
  }
}

// A tick only lets the acceptance begin: every line is weighed, checked and sent.

const acceptedWeight = (lines: AcceptedLine[]) =>
  sum(lines.flatMap(({ products, yjWeight }) => [weightOfAll(products), yjWeight]))

/** Why the lines as a whole can't be accepted, out of `planned` tons of which `before` have been accepted already. */
export function totalRefusal(lines: AcceptedLine[], planned: Figure, before: Figure) {
  const excess = round(difference(sum([acceptedWeight(lines), parseFloat(String(before))]), planned), 2)
  if (excess > 0) return `投料多验收${fixed(excess, 2)}吨,不能继续验收!`
  return lines.some(({ difBal, products }) => difBal || products.length) ? undefined : '请新增成品或勾选收余卷!'
}

export const questionOf = (lines: AcceptedLine[], planned: Figure) =>
  [
    `加工投料总重量：${tons(planned)}吨,`,
    `本次验收重量：${tons(acceptedWeight(lines))}吨,`,
    '请您再次确认验收的成品品名、规格、数量是否填写正确?',
  ].join('\n')

/** A field of a line that is wrong: of the product at `productAt`, or else of the remainder coil. */
export interface Refusal {
  text: string
  label: string
  lineAt: number
  productAt?: number
}

function productFault({ steName, weight, quantity }: AcceptedProduct, name: string) {
  if (!numberOf(weight)) return { label: '重量', text: `请填写${name}的重量!` }
  if (!numberOf(quantity)) return { label: '数量', text: `请填写${name}的数量!` }
  if (numberOf(weight) < 0) return { label: '重量', text: `${name}的重量填写不正确!` }
  if (numberOf(quantity) < 0) return { label: '数量', text: `${name}的数量填写不正确!` }
  if (!steName?.trim()) return { label: '品名', text: `请填写${name}的品名!` }
  return undefined
}

function lineRefusals({ products, difBal, yjWeight }: AcceptedLine, lineAt: number): Refusal[] {
  const ofProducts = products.flatMap((product, productAt) => {
    const fault = productFault(product, `第${lineAt + 1}条投料的第${productAt + 1}条成品`)
    return fault ? [{ ...fault, lineAt, productAt }] : []
  })
  if (ofProducts.length || !difBal || exceeds(yjWeight, 0)) return ofProducts
  const name = `第${lineAt + 1}的投料余卷重量`
  return [{ label: '重量', text: yjWeight ? `${name}填写不正确!` : `请填写${name}!`, lineAt }]
}
/** The last of the fields that are wrong. */
export const entryRefusal = (lines: AcceptedLine[]) => lines.flatMap(lineRefusals).at(-1)

const copiedFields = [
  'orderID',
  'orderBillNo',
  'orderLineID',
  'linkCode',
  'stockID',
  'steQuality',
  'steQualityID',
  'steSpec',
  'steArea',
  'steAreaID',
  'standardName',
  'standardID',
  'measure',
  'measureName',
  'unit',
  'unitName',
] as const

/** What a remainder coil and a product both tell of their goods and of where they come from. */
const goodsFields = (goods: ProcGoods, input: AcceptedLine) => ({
  ...pick(goods, copiedFields),
  allBillID: goods.mainID,
  prBillID: goods.mainID,
  allBillNo: goods.mainBillNo,
  prBillNo: goods.mainBillNo,
  allLinkID: goods.id,
  prLinkID: goods.id,
  oldStockID: goods.stockID,
  lineID: input.id,
  bagCode: input.bagCode,
})

const lineFields = (line: AcceptedLine) => ({
  ...goodsFields(line, line),
  steSortID: line.steSortID,
  steSort: line.steSort,
  steSpecID: line.steSpecID,
  // Also without a remainder: its weight tells whether there is one.
  isSYJ: '1',
  ...(line.difBal && { yjLocationCode: line.yjLocationCode, yjWeight: line.yjWeight }),
})

const productFields = (product: AcceptedProduct, input: AcceptedLine) => ({
  ...goodsFields(product, input),
  steNameID: product.steNameID,
  steName: product.steName,
  steSpecID: product.isAdd ? '-1' : product.steSpecID,
  weight: product.weight,
  quantity: product.quantity,
  isAdd: product.isAdd,
  locationCode: product.locationCode ?? '',
})

export function formOf(lines: AcceptedLine[]) {
  const products = lines.flatMap((line) => line.products.map((product) => productFields(product, line)))
  return {
    'checkProcMain.tokenID': '',
    ...formMap('yjCheckProcLines', lines.map(lineFields)),
    ...(products.length > 0 && { checkbox: 'on' }),
    ...formMap('checkProcLines', products),
  }
}

import type { ChosenStock } from '@/api/data'
import type { Id } from '@/common/codes'
import { exceeds } from '@/common/decimal'
import { pick } from '@/common/formMap'
import { measures, transTypes } from '@/common/trade'
import { plainCode } from '@/common/typing'
import type { Quality } from '@/components/trade/SearchSteQuality.vue'

/** How goods are to be finished and packed. */
export interface Attributes {
  ColorName: string
  lamination: string
  sealName: string
  packTypeName: string
}

/** Goods as they are typed in. An id is there once a name has been chosen from the dictionary. */
export interface GoodsLine {
  /** Tells lines apart on the screen. */
  id: number
  steName: string
  steNameID: Id
  /** The product's category; empty again as soon as the product is touched. */
  steSort: string
  steSortID: Id
  /** The search for the category, while it is under way. */
  sorting?: Promise<unknown>
  steSpec: string
  /** -1: typed freely. */
  steSpecID: Id
  steQualityList: Quality[]
  steArea: string
  steAreaID: Id
  measure?: number
  quantity: string
  weight: string
  transType?: number
  /** Whether the purchase price includes cutting the coil open. */
  isHk: boolean
  attrInfo: Attributes
}
let lastID = 0
export const newLine = (): GoodsLine => ({
  id: ++lastID,
  steName: '',
  steNameID: '',
  steSort: '',
  steSortID: '',
  steSpec: '',
  steSpecID: -1,
  steQualityList: [],
  steArea: '',
  steAreaID: '',
  quantity: '',
  weight: '',
  isHk: false,
  attrInfo: { ColorName: '', lamination: '', sealName: '', packTypeName: '' },
})
export const mayBeCutOpen = ({ steName }: GoodsLine) => steName === '热轧卷板'

/** Goods from the merchant's stock, once they are in the order. */
export type StockGoods = ChosenStock & { transType?: number }

/** In tons, to the kilogram. */
export const weightTyped = (text: string) => plainCode(text).replace(/^(\d*\.\d{3})\d+$/, '$1')

/** Why a figure can't stay. It is refused whole: without its comma "12,5" would be another figure. */
export const figureProblems = {
  quantity: (text: string) => (/^\d*$/.test(text) ? '' : '数量只能是整数，请重新输入'),
  weight: (text: string) => (/^\d*\.?\d*$/.test(text) ? '' : '重量只能是数字，请重新输入'),
}

interface Need<Line> {
  /** The field's label. */
  label: string
  met: (line: Line) => unknown
  text: string
}
const delivery: Need<Pick<StockGoods, 'transType'>> = {
  label: '交货方式',
  met: ({ transType }) => transType,
  text: '请选择交货方式!',
}
const needs: Need<GoodsLine>[] = [
  { label: '品名', met: ({ steNameID }) => steNameID, text: '请选择品名!' },
  { label: '品名', met: ({ steSort }) => steSort, text: '请在下拉框中选择品名，如无请添加货物信息!' },
  { label: '规格', met: ({ steSpecID }) => steSpecID, text: '请选择规格!' },
  { label: '钢厂', met: ({ steAreaID }) => steAreaID, text: '请选择钢厂!' },
  { label: '计量方式', met: ({ measure }) => measure, text: '请选择计量方式!' },
  { label: '规格', met: ({ steSpec }) => steSpec, text: '请选择规格!' },
  { label: '重量', met: ({ weight }) => weight, text: '请输入重量!' },
  { label: '重量', met: ({ weight }) => exceeds(weight, 0), text: '请输入正确的重量，重量必须为数字且大于0!' },
  { label: '数量', met: ({ quantity }) => quantity, text: '请输入数量!' },
  {
    label: '数量',
    met: ({ quantity }) => !figureProblems.quantity(quantity) && exceeds(quantity, 0),
    text: '请输入正确的数量，数量量必须为数字且大于0!',
  },
  delivery,
]
/** What a line lacks first. */
export const lackOf = (line: GoodsLine) => needs.find(({ met }) => !met(line))
export const lackOfStock = (line: StockGoods) => (delivery.met(line) ? undefined : delivery)

const nameOf = (choices: { value: Id; text: string }[], chosen?: Id) =>
  choices.find(({ value }) => value === chosen)?.text

/** What every line tells of its goods. */
const goodsFields = [
  'steSortID',
  'steSort',
  'steNameID',
  'steName',
  'steSpecID',
  'steSpec',
  'steAreaID',
  'steArea',
  'measure',
  'weight',
  'quantity',
  'transType',
] as const
const stockFields = [
  'stockID',
  'steQuality',
  'measureName',
  'unit',
  'unitName',
  'preOrderID',
  'preOrderLineID',
  'orderNumber',
] as const

/** A line as the back-end takes it. */
export const detailOf = (line: GoodsLine) => ({
  ...pick(line, goodsFields),
  ...line.attrInfo,
  steQuality: line.steQualityList.map(({ name }) => name).join('或'),
  steQualityID: line.steQualityList.at(-1)?.id,
  isHanKai: mayBeCutOpen(line) ? Number(line.isHk) : undefined,
  measureName: nameOf(measures, line.measure),
  unit: 15006,
  subWeight: '标准',
  subQuantity: '',
  transTypeName: nameOf(transTypes, line.transType),
})
export const stockDetailOf = (line: StockGoods) => ({
  ...pick(line, [...goodsFields, ...stockFields]),
  transTypeName: nameOf(transTypes, line.transType),
})

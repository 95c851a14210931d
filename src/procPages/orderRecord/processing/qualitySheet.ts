import type { CoilCheck, Measure, ProductCheck } from '@/api/procApi/procMain/processing'
import { sameCode, type Id } from '@/common/codes'
import { read, type Figure } from '@/common/decimal'
import { tons } from '@/common/figures'

/** Columns under a common head; `cells` gives what one row has in them. */
export interface ColumnGroup<Row> {
  title: string
  heads: string[]
  cells: (row: Row) => Figure[]
}

/** Inspectors may write a word in place of a weight. */
const weighed = (value: Figure) => (read(value) ? tons(value) : value)

export const coilColumns: ColumnGroup<CoilCheck>[] = [
  {
    title: '母材信息',
    heads: ['捆包号', '规格', '牌号', '钢厂'],
    cells: (coil) => [coil.bagCode, coil.steSpec, coil.steQuality, coil.steArea],
  },
  {
    title: '实测信息',
    heads: ['重量', '厚度', '宽度', '长度', '磅重', '外观'],
    cells: (coil) => [
      weighed(coil.procLineWeight),
      coil.thickness,
      coil.width,
      coil.length,
      weighed(coil.weight),
      coil.appearance,
    ],
  },
]

const measures: [Measure, string][] = [
  ['width', '宽度'],
  ['camber', '镰刀弯'],
  ['length', '长度'],
  ['diagonal', '对角线'],
  ['planeness', '平整度'],
  ['board', '板面'],
  ['ragTolerance', '毛刺'],
]
/** What was measured in full on the first product is shown for all. */
export const productColumns = ([first]: ProductCheck[]): ColumnGroup<ProductCheck>[] =>
  measures
    .map(([measure, title]) => ({
      title,
      heads: ['首部', '中间', '尾部'],
      cells: (row: ProductCheck) => [row[`${measure}Head`], row[`${measure}Mid`], row[`${measure}Tail`]],
    }))
    .filter(({ cells }) => cells(first ?? {}).every((value) => (value ?? '') !== ''))

/** Process types that make no products to measure, such as recoiling. */
const unmeasuredTypes = [165, -999, 1111, 1119, 1117]
export const hasProductCheck = (procType?: Id | null) => !unmeasuredTypes.some((type) => sameCode(procType, type))

export const packChecks = [
  '卷曲整齐',
  '卷心圆整无塌卷',
  '包装纸平整、严实',
  '精包装内外护圈及侧护板、平整均匀',
  '堆垛整齐',
  '木架整齐无外露',
  '包装美观、牢固',
  '精包装折角分明面板平整、大小均匀',
]

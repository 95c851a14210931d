import { exceeds, fixed, product, quotient, read, round, sum } from '@/common/decimal'

/** What a coil is measured by. Each starts at its lower bound. */
export const measures = [
  { field: 'njData', label: '内径(mm)：', min: 200, max: 760 },
  { field: 'jkData', label: '卷宽(mm)：', min: 20, max: 2020 },
  { field: 'jzData', label: '卷重(T)：', min: 0, max: 40 },
  { field: 'zcData', label: '中切(次)：', min: 0, max: 9 },
] as const
export type Measure = (typeof measures)[number]
export type Coil = Record<Measure['field'], string>

export const newCoil = () => Object.fromEntries(measures.map(({ field, min }) => [field, String(min)])) as Coil

export function boundsWarning({ min, max }: Measure, text: string) {
  const isWithin = read(text || 0) && !exceeds(min, text) && !exceeds(text, max)
  return isWithin ? undefined : `请输入${min}与${max}之间数值`
}

export const isComplete = ({ njData, jkData, jzData }: Coil) =>
  [njData, jkData, jzData].every((measure) => exceeds(measure, 0))

export function formatWarning({ njData, jkData, jzData, zcData }: Coil) {
  const decimal = /^\d*\.?\d+$/
  if (!/^\d+$/.test(njData)) return '请在内经栏输入整数！例如200、300、500……'
  if (!decimal.test(jkData)) return '请在宽度栏输入数字！'
  if (!decimal.test(jzData)) return '请在卷重栏输入数字！'
  return /^\d*$/.test(zcData) ? undefined : '请中切栏输入数字！比如1、2'
}

/** Steel's density times a quarter of pi: tons for each metre of width and square metre of diameter. */
const steel = 6.16

/** The wall of one piece in whole centimetres, and from that its outer diameter in metres. */
export function sizeOf({ njData, jkData, jzData, zcData }: Coil) {
  const inner = quotient(njData, 1000)
  const ofPiece = quotient(jzData, sum([zcData, 1]))
  const outerSquared = sum([product(inner, inner), quotient(ofPiece, product(quotient(jkData, 1000), steel))])
  const wallThickness = round(product(sum([Math.sqrt(outerSquared), -inner]), 50), 0)
  return { wallThickness, externalDiameter: fixed(sum([quotient(wallThickness, 50), inner]), 2) }
}

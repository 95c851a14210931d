import type { Received } from './received'

/** The requirements that stand in a processing order itself. */
export type OrderDemands = Received<{
  packTypeName: string
  notice: string
  laminaTion: string
  procRequireMent: string
}>
/** Its further requirements. All but the first are coded. */
export type ProcMainDemand = Received<{
  inDiameter: string | number
  tagHandleTypeName: string
  outTagTypeName: string
  outWeightTagTypeName: string
  accessHandleTagTypeName: string
  lengthTolerance: string
  ragTolerance: string
  rejectsSave: string
  corpIsShow: string
}>

/** A requirement comes as "code:name" or "code-name". */
export function demandName(coded?: string | null) {
  if (!coded) return '无'
  const text = String(coded)
  return text.split(':')[1] || text.split('-')[1] || ''
}

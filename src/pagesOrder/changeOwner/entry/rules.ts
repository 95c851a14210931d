import type { ContractLine, FiledInLine, Storage } from '@/api/order/entry'
import type { Depot } from '@/api/order/goods'
import { sameCode, type Id } from '@/common/codes'
import { difference, exceeds, numberOf, product, quotient, round, sum, type Figure } from '@/common/decimal'
import { formFields, formMap, pick } from '@/common/formMap'
import { asMatched, type Bundled } from '../../shared/entry/bundles'
import { feeFields, type FeeName, type Fees } from '../../shared/entry/fees'
import { isTypedOut } from '../../shared/goods'

export type EntryLine = ContractLine &
  Bundled & {
    /** Tells a line from its copies, which have its id. */
    key: number
    isCopy: boolean
    isChaiFen: boolean
    /** The size as the contract has it, where it leaves the length open. */
    steSpecCopy?: string
    /** The contract's weight. */
    weightCopy: Figure
  }
export interface Terms {
  depot?: Depot
  actualDate: string
  isTransStorage: boolean
  fees: Fees
}
/** Why the form can't be sent, and where: at the field with this label, of this line if it is a line's. */
export interface Refusal {
  text: string
  label?: string
  line?: EntryLine
}

export const isClosed = ({ isShowBtn }: Storage) => sameCode(isShowBtn, 1)
export const isUnpaid = ({ isMsg }: Storage) => Boolean(isMsg)
export const isSettlingFixed = ({ transStorage }: Storage) => sameCode(transStorage, 0) || sameCode(transStorage, 1)
export const deliveryDay = ({ tpContractMain }: Storage) => tpContractMain?.endDeliDate?.split(' ')[0] ?? ''

const hasOpenLength = (size?: string | null) => /[cl]/i.test(size ?? '')
let lastKey = 0
const lineOf = (line: ContractLine): EntryLine => ({
  ...line,
  key: ++lastKey,
  isCopy: false,
  isChaiFen: false,
  code: '',
  weightCopy: line.weight,
  steSpecCopy: line.steName === '中厚板' && hasOpenLength(line.steSpec) ? line.steSpec! : undefined,
})
/** A depot's bundle belongs to one line, so the copy has to find its own. */
export const copyOf = (line: EntryLine): EntryLine => ({
  ...line,
  key: ++lastKey,
  isCopy: true,
  code: '',
  match: undefined,
})

/** In how many parts, and how, an application that was returned had entered a contract line. */
export const partsOf = ({ id }: ContractLine, returned: FiledInLine[]) =>
  returned.filter(({ dtLinkID, allLinkID }) => sameCode(dtLinkID, id) || sameCode(allLinkID, id))

/** A contract line to be entered, as it was filed before or else as the contract has it. */
export function linesOf(loaded: ContractLine, returned: FiledInLine[]): EntryLine[] {
  const line = lineOf(loaded)
  const parts = partsOf(loaded, returned).map((part, at) => ({
    ...(at ? copyOf(line) : line),
    ...pick(part, ['quantity', 'weight', 'surplusWeight', 'bagCode']),
    ...(line.steArea === '不限' && part.steAreaID && pick(part, ['steArea', 'steAreaID'])),
    unitName: part.unitName ?? line.unitName,
    isChaiFen: sameCode(part.isChaiFen, 1),
    code: part.bagCode ?? '',
  }))
  return parts.length ? parts : [line]
}

/** What stays of a typed size: thickness and width are the contract's, and the length becomes a figure. */
export function keptSize(typed: string, loaded: string) {
  if (loaded.indexOf('*') < 1 || typed === loaded) return typed
  const fixedPart = `${loaded.split('*', 2).join('*')}*`
  return typed.startsWith(fixedPart) && !hasOpenLength(typed) ? typed : fixedPart
}

export const weightOf = (lines: EntryLine[]) => sum(lines.map(({ weight }) => weight))
/** What is left of the contract's own weight, without the 30% that may be entered on top of it. */
export const weightLeft = ({ billWeight, inLineWeight }: Storage, ticked: Figure) =>
  difference(round(quotient(billWeight, 1.3), 3), inLineWeight, ticked)

/** A high fee passes while all fees together come to little. */
export function highFee(fees: Fees, weight: Figure): Refusal | undefined {
  const [label] = Object.entries(fees).find(([, price]) => exceeds(price, 50)) ?? []
  const total = product(sum(Object.values(fees)), weight)
  return label && total > 100 ? { text: '费用单价必须小于50', label } : undefined
}

const checkedFees: FeeName[] = ['出库费', '加班费', '仓储费', '其它费用']
export function termsRefusal({ depot, fees, actualDate }: Terms): Refusal | undefined {
  if (!depot?.depotID) return { text: '请选择仓库', label: '选择仓库' }
  if (!depot.corpID) return { text: '请重新选择您的仓库,否则无法提交', label: '选择仓库' }
  const fee = checkedFees.find((name) => !isTypedOut(fees[name]))
  if (fee) return { text: `${fee}输入不正确，请输入正确的数字`, label: fee }
  return actualDate ? undefined : { text: '请选择实际交货日期', label: '实际交货日期' }
}

const codeOf = ({ bagCode }: EntryLine) => String(bagCode ?? '').trim()
function lineRefusal(line: EntryLine, ticked: EntryLine[], { bagCodes }: Storage): Refusal | undefined {
  const nth = `第${ticked.indexOf(line) + 1}条`
  const quantity = numberOf(line.quantity)
  const code = codeOf(line)
  if (quantity <= 0) return { text: `请正确输入${nth}记录的数量!`, label: '数量', line }
  if (!Number.isInteger(quantity)) return { text: `您提交入库的${nth}明细请输入整数!`, label: '数量', line }
  if (numberOf(line.weight) < 0.001) return { text: `请正确输入${nth}记录的重量!`, label: '重量', line }
  if (!code) return { text: `请输入${nth}记录的捆包号!`, label: '捆包号', line }
  if (bagCodes?.some((used) => sameCode(used, code)))
    return { text: `${nth}明细捆包号重复，请重新输入!!`, label: '捆包号', line }
  if (ticked.some((other) => other !== line && codeOf(other) === code))
    return { text: `${nth}明细捆包号重复，请重新输入!`, label: '捆包号', line }
  return undefined
}
export function goodsRefusal(contract: Storage, ticked: EntryLine[], fees: Fees): Refusal | undefined {
  for (const line of ticked) {
    const refusal = lineRefusal(line, ticked, contract)
    if (refusal) return refusal
  }
  const weight = weightOf(ticked)
  if (difference(contract.billWeight, contract.inLineWeight, weight) < 0)
    return { text: '大侠，你好！你申请入库的总重量超过合同重量30%，不能提交！' }
  return highFee(fees, weight)
}

export const termsFields = (id: Id, contract: Storage, { depot, actualDate, isTransStorage, fees }: Terms) => ({
  'tpContractLine.mainID': id,
  ...formFields('inMain', {
    isProcJoinDepot: depot?.isProcJoinDepot,
    allBillID: id,
    fileGuid: contract.fileGuid,
    futuresFlag: 1,
    depot: depot?.depot,
    depotID: depot?.depotID,
    depotCorp: depot?.corp,
    depotCorpID: depot?.corpID,
    actualDate,
  }),
  transStorage: isTransStorage ? '1' : '0',
  [`transStorage${id}`]: contract.transStorage,
  ...feeFields(fees),
})

export const typedFields = (ticked: EntryLine[]) =>
  formMap(
    'inLines',
    ticked.map((line) => ({
      dtLinkID: line.id,
      dtBillID: line.mainBillNo,
      allBillID: line.mainID,
      measure: line.measure,
      measureName: line.measureName,
      steArea: line.steArea,
      steAreaID: line.steAreaID,
      steSpecID: line.steSpecID,
      steQualityID: line.steQualityID,
      quantity: numberOf(line.quantity),
      unitName: line.unitName,
      weight: numberOf(line.weight),
      surplusWeight: numberOf(line.surplusWeight),
      unitPrice: line.unitPrice,
      bagCode: codeOf(line),
      isChaiFen: line.isChaiFen ? 1 : 0,
    })),
  )

/** Every line goes, also those without a match. */
export function matchedFields(contract: Storage, lines: EntryLine[]) {
  const { quantity, steArea } = asMatched(lines.at(-1)!)
  const links = lines.map((line) => ({
    wareHourseInLineID: line.match?.id ?? '',
    dtBillID: line.mainID,
    allLinkID: line.id,
    billType: 88001,
    billTypeName: '采购入库',
    endDeliDate: deliveryDay(contract),
  }))
  const prices = lines.map(({ steSpecID, unitPrice }) => ({ steSpecID, unitPrice }))
  return {
    ...formMap('inLineList', links),
    ...formMap('inLines', prices),
    ...formFields('inLine', { quantity, steArea }),
  }
}

/*
 * Holds the rules for goods that are received: what a line must contain, how a refusal is worded
 * and which fields are sent. The gap functions name what a line lacks, the refusal functions turn
 * the first gap into a message, and linesRefusal picks the line to report. When nothing is
 * refused, confirmationBody or newInputBody flattens bill, crew and lines into one body. The
 * functions keep no state apart from the counter behind the keys of new lines.
 */
import { billFields, type Depot, type InputBill, type InputLine, type OwnerCorp } from '@/api/dispatchApi/input'
import type { Id } from '@/common/codes'
import { read } from '@/common/decimal'
import { formFields, formMap, pick } from '@/common/formMap'
import { isVehicleNumber } from '@/common/plates'
import { joined } from '@/common/texts'
import { measures } from '@/common/trade'
import { plainCode } from '@/common/typing'
import { settings } from '@/settings'
import { roles, type Crew } from '../shared/crew'

/**
 * The remark sent for a line lists its marks in this order, whatever the order in which they were
 * tapped.
 */
export const qualityMarks = [
  '来料散包',
  '来料缺重',
  '卷心变形',
  '外圈散开',
  '来料生锈',
  '包装破损',
  '圈心散开',
  '来料进水',
  '来料淋雨',
  '货物翻边',
  '货物氧化',
]
/**
 * The first entry is what a new line starts with.
 */
export const units = [
  { value: 15007, text: '件' },
  { value: 15002, text: '卷' },
  { value: 15008, text: '张' },
  { value: 15003, text: '捆' },
]

/** What goods are. Each is chosen from suggestions, together with its id. */
export type GoodsField = 'steName' | 'steSpec' | 'steQuality' | 'steArea'

/** A line of either form. A new one has no id until the back-end has given one. */
export type Line = Omit<InputLine, 'id'> & { id?: Id }
/**
 * The key tells new lines apart while they still wait for their ids.
 */
export type NewLine = Line & { [id in `${GoodsField}ID`]?: Id } & { key: number }

/**
 * Shared by all forms, so a key does not come back when a second bill is entered.
 */
let lastKey = 0
export const newLine = (): NewLine => ({
  key: ++lastKey,
  measure: measures[0]!.value,
  measureName: measures[0]!.text,
  unit: units[0]!.value,
  unitName: units[0]!.text,
})

/**
 * Takes the ends off but leaves spaces inside. Null and undefined become an empty string, which
 * counts as a gap.
 */
export const trimmed = (text: string | null | undefined) => String(text ?? '').trim()
/**
 * Expects trimmed text: "a1-02" passes, while "1A", "a1 02" and an empty string fail.
 */
export const isLocation = (text: string) => /^[A-Za-z][A-Za-z0-9-]*$/.test(text)

/** Why a form isn't sent, and where the clerk can mend that. */
export interface Refusal<Of extends Line = Line> {
  text: string
  label?: string
  /**
   * Left out when no single line is to blame; useOpenLine then shows the place it was given
   * instead.
   */
  line?: Of
}

const wrongPlate = '请输入正确的提货车号，例如:沪A88888或沪AA88888！'
const hasPlate = (line: Line) => isVehicleNumber(plainCode(line.trainCarName ?? ''))

/** The labels of the fields in which a line lacks something, in the order in which the clerk is told. */
const gapsIn = (fields: { [label: string]: unknown }) => Object.keys(fields).filter((label) => !fields[label])

/**
 * The order of the labels decides what the clerk is told first, since bookedLineRefusal takes the
 * first gap.
 */
export const bookedLineGaps = (line: Line) =>
  gapsIn({ 捆包号: trimmed(line.bagCode), 库位: trimmed(line.locationCode), 车牌号: hasPlate(line) })

/**
 * Name, quality and mill count by their ids, so text that was typed without choosing a suggestion
 * is still a gap. The specification counts by its text.
 */
const goodsGaps = (line: NewLine) =>
  gapsIn({ 品名: line.steNameID, 规格: line.steSpec, 牌号: line.steQualityID, 钢厂: line.steAreaID })
/**
 * The goods have to stay in front: newLineRefusal relies on that for its wording.
 */
export const newLineGaps = (line: NewLine) => [
  ...goodsGaps(line),
  ...gapsIn({
    数量: read(line.quantity),
    捆包号: trimmed(line.bagCode),
    重量: read(line.weight),
    车牌号: hasPlate(line),
    库位: trimmed(line.locationCode),
  }),
]

export function bookedLineRefusal(line: Line): Refusal | undefined {
  const [label] = bookedLineGaps(line)
  if (!label) return undefined
  if (label !== '车牌号') return { label, text: `请输入${label}！` }
  // An empty plate gets a second exclamation mark, a wrong one does not.
  return { label, text: line.trainCarName ? wrongPlate : `${wrongPlate}！` }
}

/**
 * Here at counts from zero and the message from one, so the line at index 0 is called 第1.
 */
export function newLineRefusal(line: NewLine, at: number): Refusal | undefined {
  const [label] = newLineGaps(line)
  if (!label) return undefined
  if (label === '车牌号') return { label, text: `第${at + 1}行，${wrongPlate}` }
  // While any goods field is missing, the first label is one of them and is chosen from a list;
  // the other labels are typed.
  return { label, text: `第${at + 1}条请${goodsGaps(line).length ? '选择' : '输入'}${label}!` }
}

/** The last line that lacks something; else the first one that repeats a bundle code. */
export function linesRefusal<Of extends Line>(
  lines: Of[],
  refusalOf: (line: Of, at: number) => Refusal | undefined,
): Refusal<Of> | undefined {
  // The index goes to refusalOf before the search, so the number in the message fits the position
  // within the lines passed in.
  const last = lines.map((line, at) => ({ line, refusal: refusalOf(line, at) })).findLast(({ refusal }) => refusal)
  if (last) return { ...last.refusal!, line: last.line }

  // Reached when refusalOf has found no gap. With the two refusal functions above, no bundle code
  // is empty here, so two blanks cannot pass for a repeat.
  const codes = lines.map(({ bagCode }) => String(bagCode))
  // Finds the later of two equal codes: in N1, N2, N1 the entry at index 2 has its first match at
  // 0, so the third line is named.
  const line = lines.find((_, at) => codes.indexOf(codes[at]!) < at)
  return line && { line, label: '捆包号', text: '捆包号有重复，请重新输入！' }
}

export interface Owner {
  /** As the field shows the company. */
  label: string
  /**
   * Stays empty for the platform's own company, even if that has an id.
   */
  signedID: Id
  custMapID: Id
  ownerID: Id
  ownerTel: string
  ownerContact: string
  owner: string
}
export const noOwner: Owner = {
  label: '',
  signedID: '',
  custMapID: '',
  ownerID: '',
  ownerTel: '',
  ownerContact: '',
  owner: '',
}
/**
 * Without a company name the result is that empty value itself, which ownerOf turns into an empty
 * string.
 */
export const ownerLabel = ({ corpName, contact, mobileTel }: OwnerCorp) =>
  corpName && joined([corpName, contact, mobileTel], '--')

/** Contact and phone carry over from the company chosen before; its ids must not. */
export const ownerOf = (corp: OwnerCorp, before: Owner): Owner => ({
  label: ownerLabel(corp) ?? '',
  signedID: corp.corpName === settings.platformCorpName ? '' : (corp.signedID ?? ''),
  custMapID: corp.custMapID ?? '',
  ownerID: corp.id ?? '',
  ownerTel: corp.contactTel || before.ownerTel,
  ownerContact: corp.contact || before.ownerContact,
  owner: corp.corpName ?? '',
})

/**
 * Gives two names per role, the id before the name.
 */
const crewNames = roles.flatMap(({ role }) => [`${role}ID`, role] as const)
/**
 * The fields of a line that both bodies send.
 */
const entries = [
  'bagCode',
  'quantity',
  'unit',
  'unitName',
  'locationCode',
  'weight',
  'productCode',
  'crossWeight',
  'resourceCode',
  'trainCarName',
  'remark',
] as const

/**
 * The ids in tempIDs and the entries of whlList come from the same lines in the same order, so the
 * caller passes just the ticked ones.
 */
export const confirmationBody = (bill: InputBill, crew: Crew, lines: Line[]) => ({
  ...formFields('wareHouseinMain', {
    ...pick(bill, billFields),
    tempIDs: lines.map(({ id }) => id).join(','),
    ...pick(crew, crewNames, ''),
  }),
  ...formMap(
    'whlList',
    lines.map((line) => pick(line, ['mainID', 'measureName', 'measure', 'id', ...entries])),
  ),
})

const goods = ['steSpec', 'steNameID', 'steName', 'steAreaID', 'steArea', 'steQualityID', 'steQuality'] as const

/**
 * A new line has no id at first, so the ids of the bill and its lines must have arrived before
 * this is called.
 */
export const newInputBody = (bill: InputBill, owner: Owner, depot: Depot, crew: Crew, lines: NewLine[]) => ({
  ...formFields('wareHouseinMain', {
    ...pick(bill, ['id', 'compID', 'comp'], ''),
    ...pick(bill, ['createUserID', 'createUser']),
    signedID: owner.signedID,
    payType: '',
    ...pick(owner, ['custMapID', 'ownerID', 'ownerTel', 'ownerContact', 'owner']),
    ...pick(depot, ['depotID', 'depot']),
    ...pick(crew, crewNames, ''),
  }),
  ...formMap(
    'inLineList',
    lines.map((line) => pick(line, ['measureName', 'measure', ...goods, ...entries, 'id'], '')),
  ),
})

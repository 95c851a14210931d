/*
 * Holds what the routes share: the envelopes of their replies, the choice of records by date, the
 * reading of lists and crews from flat form fields, the order of lines and the files of a record.
 * Nothing here changes the warehouse.
 */
import type { Context } from 'hono'
import { padded } from '../days.ts'
import { fileAddress } from '../fileAddress.ts'
import { fieldsOf, isBetween, type Form } from '../forms.ts'
import type { World } from '../world.ts'
import { roles, type Crew, type OutputLine, type Role } from './state.ts'

export const ok = (data?: unknown, message = '操作成功') => ({ code: 200, message, data })
export const refused = (message: string) => ({ code: 400, message })

export const within = <Item extends { bizDate: string }>(items: Item[], first?: string, last?: string) =>
  items.filter(({ bizDate }) => isBetween(bizDate, padded(first), padded(last)))

/** The records that came as `name[0].field`, `name[1].field` and so on. */
export function listOf(form: Form, name: string) {
  const records: Form[] = []
  // The length so far is the next index, so reading stops at the first gap: with ids at 0 and 2,
  // one record comes out. The key must exist, but its value may be empty.
  while (`${name}[${records.length}].id` in form) records.push(fieldsOf(form, `${name}[${records.length}].`))
  return records
}

/** A role without an id is nobody's, whatever its name says. */
export function crewIn(fields: Form, keys: { [role in Role]?: string } = {}): Crew {
  const crew: Crew = {}
  for (const role of roles) {
    // With receiver mapped to "outuser", the fields outuser and outuserID are read but kept as
    // receiver and receiverID.
    const key = keys[role] ?? role
    if (!fields[`${key}ID`]) continue
    crew[role] = fields[key]
    crew[`${role}ID`] = String(fields[`${key}ID`])
  }
  return crew
}

export function sortedBy(form: Form, lines: OutputLine[], prefix = '') {
  const wayOf = (field: string) => form[`${prefix}${field}Sort`]
  // The first field in this order that has a sort value wins; the others are ignored.
  const field = (['bagCode', 'locationCode', 'steSpec', 'realWeight'] as const).find(wayOf)
  if (!field) return lines
  const sorted = lines.toSorted((a, b) =>
    field === 'realWeight' ? a[field] - b[field] : a[field].localeCompare(b[field]),
  )
  // Both calls work on copies, so the bill keeps its own order.
  return wayOf(field) === 'desc' ? sorted.toReversed() : sorted
}

export const filesOf = ({ files }: World, c: Context, table: string, recordID: number) =>
  files
    .filter(({ tableName, applyID }) => tableName === table && applyID === String(recordID))
    .map(({ id, fileName, filePath }) => ({
      id,
      fileName,
      fileUrl: fileAddress(c, filePath),
    }))

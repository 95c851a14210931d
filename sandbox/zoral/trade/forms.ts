import { fieldsOf } from '../../forms.ts'
import type { Fields } from './model.ts'

/** The rows that a form holds as `list[0].field`, `list[1].field` and so on. */
export function rowsOf(form: Fields, list: string) {
  const rows: Fields[] = []
  for (const [name, value] of Object.entries(fieldsOf(form, `${list}[`))) {
    const [at, field] = name.split('].')
    const row = (rows[Number(at)] ??= {})
    row[field!] = value
  }
  return rows.filter(Boolean)
}

export const text = (value: unknown) => String(value ?? '').trim()

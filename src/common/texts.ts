// A field of a reply that stands in a template string reads "null" when it is missing, and the compiler doesn't tell.

type Value = string | number | null | undefined

const isThere = (value: Value) => String(value ?? '') !== ''

/** A value that stands alone or behind its label; a missing one reads --. */
export const orDash = (value: Value) => (isThere(value) ? String(value) : '--')
/** Values in a row, without those that are missing. */
export const joined = (values: Value[], between = ' · ') => values.filter(isThere).join(between)

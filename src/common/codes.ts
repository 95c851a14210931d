/** Back-ends write codes as numbers or as text. */
export const sameCode = (a: unknown, b: number | string) => a != null && a !== '' && String(a) === String(b)

/** A record's id or a code, written either way. */
export type Id = number | string

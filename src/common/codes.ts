/** Back-ends write codes as numbers or as text. */
export const sameCode = (a: unknown, b: number | string) => a != null && a !== '' && String(a) === String(b)

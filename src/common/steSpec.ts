// The size of a plate reads thickness*width*length, in millimetres; a coil has C or L in place of the length.

/** Looks at the signs only, so 1.0.5 passes. */
export const isNumberByStr = (text: string) => /^[\d.-]+$/.test(text)

/** Without blanks, and the thickness with three decimals. One that begins with no number reads NaN. */
export const replaceBlank = (text?: string | null) =>
  (text ?? '').replace(/\s/g, '').replace(/^[\d.-]+(?=\*)/, (thickness) => parseFloat(thickness).toFixed(3))

/** The size of a plate or a coil in its normal form; empty when it is neither. */
export function checkStrForEdSteSpec(text?: string | null) {
  const size = replaceBlank(text)
  const [, thickness = '', width = '', end = ''] = /^([^*]+)\*([^*]+)\*(.+)$/.exec(size) ?? []
  const isSound = isNumberByStr(thickness) && isNumberByStr(width) && (isNumberByStr(end) || /^[CL]$/i.test(end))
  return isSound ? size : ''
}

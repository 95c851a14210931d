import { plainFigures } from './plainFigures'

/**
 * What fields keep of what is typed or pasted. Each is a `formatter` for `van-field`, which waits until a Chinese
 * composition has ended and leaves the cursor where it was.
 */
export const digits = (text: string) => plainFigures(text).replace(/\D/g, '')

/** A pasted 1,600.00 is 1600.00; what 12,5 means is another question. */
export const withoutCommas = (text: string) => plainFigures(text).replace(/[,，\s](?=\d{3}(?!\d))/g, '')

/** As `plainFigures`, for letters and all other signs too. */
export const plainSigns = (text: string) => plainFigures(text).replace(/[！-～]/g, (sign) => sign.normalize('NFKC'))

/** What looks like one code is one: plain signs, and neither blanks nor the unseen marks of pasted text. */
export const plainCode = (text: string) =>
  plainSigns(text)
    .replace(/[‐-―−]/g, '-')
    .replace(/[\s\u200B-\u200F\u202A-\u202E\u2060-\u2069]/g, '')

/** Codes with commas between. A blank or a line's end between two of them stands for one: dropped, it would join them. */
export const codeList = (text: string) =>
  plainSigns(text)
    .replace(/\s*([,-])\s*/g, '$1')
    .replace(/(\S)\s+(?=\S)/g, '$1,')

/** A number with one point at most, and so many places behind it. */
export const decimals = (places: number) => (text: string) => {
  const [whole, ...rest] = plainFigures(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  return whole!.replace(/^0+(?=\d)/, '') + (rest.length ? `.${rest.join('').slice(0, places)}` : '')
}

/** As `decimals`, with a leading minus, which may still stand alone. */
export const signedDecimals = (places: number) => (text: string) =>
  (/^\s*[-－−]/.test(text) ? '-' : '') + decimals(places)(text)

/** Digits in groups of four, as bank cards show them. */
export const cardNumber = (text: string) => digits(text).replace(/\d{4}(?=\d)/g, '$& ')

/** An ID card's number: digits, and the X that may end it. */
export const idNumber = (text: string) => plainSigns(text).replace(/[^\dxX]/g, '')

/** Chinese and Latin letters with plain parentheses: how companies are registered. */
export const companyName = (text: string) =>
  text
    .replaceAll('（', '(')
    .replaceAll('）', ')')
    .replace(/[^\u4E00-\u9FA5A-Za-z()]/g, '')

/**
 * Checks the shape of an 18-character identity number, not its checksum.
 */
const area = '[1-9]\\d{5}'
const born = '(18|19|20|3\\d)\\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\\d|3[01])'
const idCard = new RegExp(`^${area}${born}\\d{3}[\\dXx]$`)

export const isIdCard = (number: string) => idCard.test(number)

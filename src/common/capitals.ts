export type Amount = string | number
/** An amount that can't be written has an empty text, and perhaps a reason for the user. */
export interface InCapitals {
  text: string
  problem?: string
}

const numerals = '零壹贰叁肆伍陆柒捌玖'
const places = ['', '拾', '佰', '仟']

/** The digits before and after the point, without leading zeros; undefined for what is no amount. */
function split(amount: string) {
  const found = /^(?:0*(\d+))?\.?(\d*)$/.exec(amount)
  return found && { whole: [...(found[1] ?? '')], decimals: [...found[2]!] }
}

/** As documents have it, with 整 after 元 and 角: 1,200.5 reads 壹仟贰佰元伍角整. */
export function documentCapitals(amount: Amount): InCapitals {
  const text = String(amount).replace(/[,\s￥]/g, '')
  if (!text) return { text }
  const digits = split(text)
  if (!digits) return { text: '', problem: '请检查小写金额是否正确' }
  if (digits.whole.length > 10) return { text: '', problem: '位数过大，无法计算' }
  const whole = digits.whole.map((digit, at, { length }) => {
    const place = length - 1 - at
    const unit = place % 4 ? digit !== '0' && places[place % 4] : ['元', '万', '亿'][place / 4]
    return numerals[Number(digit)] + (unit || '')
  })
  const decimals = digits.decimals.slice(0, 2).map((digit, at) => numerals[Number(digit)]! + '角分'[at])
  const written = [...whole, ...decimals]
    .join('')
    .replace(/零+/g, '零')
    .replace('零亿', '亿')
    .replace('零万', '万')
    .replace('亿万', '亿')
    .replace('零元', '元')
    .replace('零角', '')
    .replace('零分', '')
    .replace(/[元角]$/, '$&整')
  return { text: written }
}

/** Up to four decimals, without 整: 100.25 reads 壹佰元贰角伍分. */
export function plainCapitals(amount: Amount): InCapitals {
  const digits = split(String(amount))
  if (amount === '' || !digits) return { text: '' }
  if (digits.whole.length > 15) return { text: '', problem: '超出最大处理数字!' }
  let text = ''
  let zeros = 0
  digits.whole.forEach((digit, at, { length }) => {
    const place = length - 1 - at
    if (digit === '0') zeros++
    else {
      text += (zeros ? '零' : '') + numerals[Number(digit)] + places[place % 4]
      zeros = 0
    }
    // Four digits that are all zero have no unit of their own.
    if (place % 4 === 0 && zeros < 4) text += ['', '万', '亿', '兆'][place / 4]
  })
  if (text) text += '元'
  const decimals = digits.decimals
    .slice(0, 4)
    .map((digit, at) => (digit === '0' ? '' : numerals[Number(digit)]! + '角分厘毫'[at]))
  return { text: text + decimals.join('') || '零元' }
}

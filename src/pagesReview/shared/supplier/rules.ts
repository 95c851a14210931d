/*
 * Judges a supplier by age and paid-in capital, and its agent by mobile and identity number.
 * `ageAndCapital` feeds three verdicts: established, barred, or allowed after a warning. Between
 * them lies a range in which a company is none of these.
 */
import type { RealName } from '@/api/reviews/records'
import { getDate } from '@/common/dates'
import { product, read } from '@/common/decimal'
import { isIdCard } from '@/common/idCard'
import { isMobile } from '@/common/mobile'
import type { CompanyData } from '../draft'

type Standing = Pick<CompanyData, 'regDate' | 'alreadyPaidMoney' | 'currency'>

/**
 * The day is dropped; an empty date gives NaN.
 */
function monthOf(date: string) {
  const [year, month] = date.split('-')
  return 12 * Number(year) + Number(month)
}

/** Age in calendar months, and paid-in capital in 万元. What is missing is NaN, which fails every comparison. */
function ageAndCapital({ regDate, alreadyPaidMoney, currency }: Standing) {
  // Dollars count sixfold: 15 become 90, which is below 100.
  const rate = currency.includes('美元') ? 6 : 1
  return {
    regMonth: monthOf(getDate()) - monthOf(regDate),
    realCap: read(alreadyPaidMoney) ? product(alreadyPaidMoney, rate) : NaN,
  }
}

export function isEstablished(company: Standing) {
  const { regMonth, realCap } = ageAndCapital(company)
  // At exactly 36 months a company is neither established nor young.
  return realCap >= 1000 && regMonth > 36
}

/** Only a company that is both young and small is barred. */
export function standingRefusal(company: Standing) {
  const { regMonth, realCap } = ageAndCapital(company)
  if (regMonth < 36 && realCap < 100) return '你公司的实缴资本不满100万人民币，以及成立年限不满3年，不符合平台评审要求!'
}

export function standingWarning(company: Standing) {
  const { regMonth, realCap } = ageAndCapital(company)
  const risk = '不符合平台评审要求，若要继续提交将有可能会被退回，是否继续提交？'
  // Young and small together is left to `standingRefusal`, so the two never both speak.
  if (regMonth < 36 && realCap >= 100) return `你公司的成立年限不满3年，${risk}`
  if (regMonth >= 36 && realCap < 100) return `你公司的实缴资本不满100万人民币，${risk}`
}

export function agentRefusal({ agentMobile, cardNO }: RealName) {
  if (!isMobile(agentMobile) || !isIdCard(cardNO ?? ''))
    return '该单位实名认证代理人信息不完善，请联系客户至我的Tevrin-账户信息-信息修改处完善代理人信息'
}

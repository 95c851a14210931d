import type { Admission, AdmissionFlag } from '@/api/reviews/records'
import { sameCode } from '@/common/codes'
import type { Lack } from './lacks'

export const taxGrades = ['A', 'B', 'C', 'D', 'M', '无法核实']
export const isBadGrade = (grade: Admission['taxGrade']) => grade === 'D' || grade === 'M'

/** `short` is what a message calls a long question. */
export const questions: { flag: AdmissionFlag; text: string; short?: string }[] = [
  { flag: 'isBreakPromise', text: '单位信息中是否存在被列为“失信被执行人”的情况' },
  {
    flag: 'isLitigation',
    text: '单位有未决诉讼（包括有立案开庭公告的）或存在未执行完毕的案件且金额超过注册实缴资本30%的',
    short: '单位是否有未决诉讼',
  },
  {
    flag: 'isPersonChange',
    text: '公司成立未满3年的且公司股东为自然人的（出现公司法人或股东发生变更的情况则时间从变更之日起计算）',
    short: '公司成立未满3年的且公司股东为自然人的',
  },
  { flag: 'isSamePerson', text: '同一法人或控股股东的公司出现以上信息' },
  { flag: 'isTradingCompany', text: '单位为贸易公司（无厂房、设备资料信息)', short: '单位是否为贸易公司' },
  {
    flag: 'relationShip',
    text: 'Zoral商家与该单位存在关联关系（包括与Zoral商家有股权关系、Zoral商家担任法定代表人或任职董监高的)',
    short: 'Zoral商家是否与该单位存在关联关系',
  },
]

export const notAdmitted = '该单位不符合评审要求，不能提交!'

/** The first answer that bars the company. */
export function barringField(answers: Admission) {
  if (isBadGrade(answers.taxGrade)) return 'taxGrade'
  return questions.find(({ flag }) => sameCode(answers[flag], 1))?.flag
}

export const admissionRefusal = (answers: Admission) => (barringField(answers) ? notAdmitted : undefined)

/** The first question without an answer. An empty text is one: the card shows it as 无法核实 or 否. */
export function admissionLack(answers: Admission): Lack | undefined {
  if (answers.taxGrade == null) return { text: '请前往“准入资格”选择税务信用等级', field: 'taxGrade' }
  const open = questions.find(({ flag }) => answers[flag] == null)
  return open && { text: `请前往“准入资格”选择${open.short ?? open.text}`, field: open.flag }
}

/*
 * Holds the rules of the application for a merchant's total: the blank form, its checks and the
 * fields it sends. Answers on record can fill part of the form, uploaded files are reduced to
 * counts, and checksOf turns both into an ordered list of which the first failure is shown. Once
 * that list passes, fieldsOf translates the answers into what the request carries.
 */
import type { GuaranteeData } from '@/api/guarantee'
import { attachmentSlot } from '@/common/attachments'
import { sameCode } from '@/common/codes'
import { agreementCheck, amountChecks, idChecks, newBasics, type Check } from '../form/rules'
import { hasCar, hasEstate, type Proofs } from './valuation'

/**
 * A function rather than a constant, so that each form gets its own object and its own region
 * array. The blank strings also mark a question as unanswered for the checks.
 */
export const newForm = () => ({
  ...newBasics(),
  email: '',
  gender: '',
  maritalStatus: '',
  birthDay: '',
  education: '',
  graduateSchool: '',
  nativePlace: '',
  region: [] as string[],
  street: '',
  workAge: '',
  steelWorkAge: '',
  incomeAve: '',
  sesameScore: '',
  isEstateName: '',
  estateArea: '',
  estateAddress: '',
  isHaveCarName: '',
  carName: '',
  carValuation: '',
  remark: '',
})
export type TotalForm = ReturnType<typeof newForm>

export const newSlots = () => ({
  estate: attachmentSlot('房产证附件上传', 30),
  car: attachmentSlot('车辆登记证上传', 31),
  other: attachmentSlot('其他财产证明', 32),
})
export type ProofSlots = ReturnType<typeof newSlots>
/**
 * Counts the entries of setImg. One file satisfies checksOf, but the valuation counts a possession
 * only from three, so a form can pass and still earn nothing for its flat.
 */
export const proofsIn = ({ estate, car, other }: ProofSlots): Proofs => ({
  estate: estate.setImg.length,
  car: car.setImg.length,
  other: other.setImg.length,
})

/** The answers that the platform has on record. */
export const knownAnswers = ({ applyGuarantee, talentMain, talentEducation }: GuaranteeData) => ({
  gender: String(applyGuarantee?.gender ?? ''),
  education: String(talentMain?.educatedName ?? ''),
  nativePlace: String(talentMain?.nativePlace ?? ''),
  graduateSchool: String(talentEducation?.school ?? ''),
})

/** The past hundred years, up to today. */
export function birthDays(today = new Date()) {
  // On 29 February 2028 the range runs from 1 January 1928 to that day at midnight; leaving out
  // the time keeps today selectable and tomorrow not.
  const year = today.getFullYear()
  return { min: new Date(year - 100, 0, 1), max: new Date(year, today.getMonth(), today.getDate()) }
}

/**
 * Wants at least two characters before the @, the first a letter or digit, and a lower-case ending
 * of two letters or more. It is applied to the trimmed address, the same form that fieldsOf sends.
 */
const emailRule = /^[A-Za-z\d][A-Za-z\d |._-]+@([A-Za-z\d]+(-[A-Za-z\d]+)?\.)+[a-z]{2,}$/
const incomplete = '您的信息不完善，请到Zoral商家网站端个人信息界面完善身份证信息！审核通过后会短信通知您，请耐心等待。'

/**
 * Blanks alone count as no answer.
 */
const needed = (answer: string, field: string, text: string): Check => ({ fails: !answer.trim(), text, field })

/**
 * The order is what the user experiences, since one refusal is shown at a time: a field's check
 * for emptiness has to stand before its check of format, or an empty address would be called
 * malformed. Possessions are asked about only when they are claimed with 有.
 */
export const checksOf = (form: TotalForm, proofs: Proofs, { isUploadSFZ }: GuaranteeData): Check[] => [
  needed(form.email, '电子邮箱', '邮箱不能为空！'),
  { fails: !emailRule.test(form.email.trim()), text: '邮箱格式不正确，请重新输入！', field: '电子邮箱' },
  needed(form.maritalStatus, '婚姻状态', '您的婚姻状况还未选择!'),
  needed(form.gender, '性别', '您的性别还未选择!'),
  { fails: sameCode(isUploadSFZ, 0), text: incomplete, asTip: true },
  needed(form.cardNo, '身份证号', '身份证号不能为空！'),
  ...idChecks(form),
  ...amountChecks(form, '申请担保额度'),
  needed(form.birthDay, '出生日期', '请填写出生年月!'),
  needed(form.nativePlace, '籍贯', '请填籍贯!'),
  { fails: !form.region.length, text: '请填写居住地!', field: '居住地' },
  needed(form.street, '居住详细地址', '请填写详细地址!'),
  needed(form.graduateSchool, '毕业院校', '请填写毕业学校!'),
  needed(form.workAge, '工作年限', '请填写工作年限!'),
  needed(form.incomeAve, '平均月收入', '请填写平均月收入!'),
  needed(form.steelWorkAge, '钢铁行业从业年限', '请填写钢铁行业从业年限!'),
  { fails: hasEstate(form) && !form.estateAddress, text: '请填写房产所在地!', field: '房产地址' },
  { fails: hasEstate(form) && !proofs.estate, text: '请上传房产证附件!', field: 'estateProof' },
  { fails: hasCar(form) && !form.carName.trim(), text: '请填写车辆型号!', field: '车辆型号' },
  { fails: hasCar(form) && !proofs.car, text: '请上传车辆登记证!', field: 'carProof' },
  agreementCheck(form),
]

/**
 * An unanswered question finds no code and is sent as an empty string. The lookup must use ?? for
 * that, because || would turn the 0 of 无 into an empty string too.
 */
const ownedCodes: Record<string, number> = { 有: 1, 无: 0 }

/** What only this application sends. The details of a possession go also when it has been set to 无 again. */
export const fieldsOf = (form: TotalForm) => ({
  gender: form.gender,
  maritalStatus: form.maritalStatus,
  email: form.email.trim(),
  birthDay: form.birthDay,
  education: form.education,
  graduateSchool: form.graduateSchool.trim(),
  nativePlace: form.nativePlace.trim(),
  domicile: form.region.join('/') + form.street.trim(),
  workAge: form.workAge,
  steelWorkAge: form.steelWorkAge,
  incomeAve: form.incomeAve,
  sesameScore: form.sesameScore,
  isEstateName: form.isEstateName,
  isEstate: ownedCodes[form.isEstateName] ?? '',
  estateArea: form.estateArea,
  estateAddress: form.estateAddress,
  isHaveCarName: form.isHaveCarName,
  isHaveCar: ownedCodes[form.isHaveCarName] ?? '',
  carName: form.carName.trim(),
  carValuation: form.carValuation,
  remark: form.remark.trim() || undefined,
})

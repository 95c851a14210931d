/*
 * Checks the rules of the total's form without rendering it. A blank form is mended step by step
 * to prove the order of the refusals, and the completed answers then serve as the base for trying
 * single addresses.
 */
import { expect, test } from 'vitest'
import { firstFailed } from '../form/rules'
import { birthDays, checksOf, newForm, type TotalForm } from './rules'

/** Each refusal in its turn, with what mends it. */
const steps: [text: string, mended: Partial<TotalForm>, files?: object][] = [
  ['邮箱不能为空！', { email: 'xu' }],
  ['邮箱格式不正确', { email: 'xu@mail.example' }],
  ['您的婚姻状况还未选择!', { maritalStatus: '已婚' }],
  ['您的性别还未选择!', { gender: '男' }],
  ['身份证号不能为空！', { cardNo: '3X0' }],
  ['输入的身份证号不正确！', { cardNo: '3101041985031200' }],
  ['输入的身份证长度不正确', { cardNo: '31010419850312001X' }],
  ['申请担保额度不能为空！', { maxMoney: '.5' }],
  ['输入的申请担保额度不是数字！', { maxMoney: '0.5' }],
  ['输入的申请担保额度应大于0！', { maxMoney: '1.' }],
  ['请填写出生年月!', { birthDay: '1985-03-12' }],
  ['请填籍贯!', { nativePlace: '无锡' }],
  ['请填写居住地!', { region: ['江苏省', '无锡市', '锡山区'], street: ' ' }],
  ['请填写详细地址!', { street: '幸福路8号' }],
  ['请填写毕业学校!', { graduateSchool: '江南理工学院' }],
  ['请填写工作年限!', { workAge: '<1年' }],
  ['请填写平均月收入!', { incomeAve: '<3000' }],
  ['请填写钢铁行业从业年限!', { steelWorkAge: '<1年' }],
  ['请填写房产所在地!', { estateAddress: '地级市' }],
  ['请上传房产证附件!', {}, { estate: 1 }],
  ['请填写车辆型号!', { carName: '轿车' }],
  ['请上传车辆登记证!', {}, { car: 1 }],
  ['请认真阅读Tevrin网担保协议', { isChecked: true }],
]
/**
 * Later steps overwrite earlier ones, so only the last, valid value of a field such as cardNo
 * remains. Neither possession is claimed here, which is why noFiles is enough.
 */
const filled: TotalForm = Object.assign(newForm(), ...steps.map(([, mended]) => mended))
const noFiles = { estate: 0, car: 0, other: 0 }
const refusal = (form: TotalForm, proofs = noFiles) => firstFailed(checksOf(form, proofs, {}))?.text

test('what is missing is asked for in its order', () => {
  const form = { ...newForm(), isEstateName: '有', isHaveCarName: '有' }
  // A copy, because the loop writes file counts into it and noFiles is the default for other
  // calls.
  const proofs = { ...noFiles }
  for (const [text, mended, files] of steps) {
    expect(refusal(form, proofs)).toContain(text)
    Object.assign(form, mended)
    // Steps without files pass undefined, which Object.assign skips.
    Object.assign(proofs, files)
  }
  expect(refusal(form, proofs)).toBeUndefined()
})

// In turn: one character before the @ is too few, a leading underscore is refused, the ending must
// be lower case, and a part of the domain may hold one hyphen.
test.each([
  ['a@mail.example', false],
  ['ab@mail.example', true],
  ['A_b.c-d@Steel-Mail.com.cn', true],
  ['_ab@mail.example', false],
  ['ab@mail.COM', false],
  ['ab@a-b-c.com', false],
])('the address %s passes: %s', (email, passes) => {
  expect(refusal({ ...filled, email }) === undefined).toBe(passes)
})

test('nobody is born after today', () => {
  // Months count from 0, so this is 29 February 2028; the hour is dropped.
  expect(birthDays(new Date(2028, 1, 29, 15))).toEqual({ min: new Date(1928, 0, 1), max: new Date(2028, 1, 29) })
})

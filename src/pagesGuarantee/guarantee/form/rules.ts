import { exceeds } from '@/common/decimal'
import { settings } from '@/settings'

export const signZones = [
  { value: 22, text: '上海' },
  { value: 29, text: '天津' },
  { value: 25, text: '杭州' },
  { value: 24, text: '宁波' },
  { value: 62, text: '常熟' },
  { value: 32, text: '广州' },
  { value: 31, text: '成都' },
  { value: 28, text: '无锡' },
  { value: 44, text: '上海加工' },
]
export const zoneOf = (signZoneID: number) => ({
  signZoneID,
  signZoneName: signZones.find(({ value }) => value === signZoneID)?.text ?? '',
  address: settings.signZoneAddresses[signZoneID] ?? '',
})

/** What both applications ask for. */
export const newBasics = () => ({ cardNo: '', maxMoney: '', signZoneID: signZones[0]!.value, isChecked: false })
export type Basics = ReturnType<typeof newBasics>

/** One line of a form's ordered checks; the first that fails is told. */
export interface Check {
  fails: boolean
  text: string
  /** Where it can be mended: a field's label, or the `data-field` of what has none. */
  field?: string
  /** Said in the prompt, not in a toast. */
  asTip?: boolean
}
export const firstFailed = (checks: Check[]) => checks.find(({ fails }) => fails)

/** `name` is what the form's messages call the amount. */
export function amountChecks({ maxMoney }: Basics, name: string): Check[] {
  const field = '申请金额'
  return [
    { fails: !maxMoney.trim(), text: `${name}不能为空！`, field },
    { fails: !/^\d+\.?\d*$/.test(maxMoney), text: `输入的${name}不是数字！`, field },
    { fails: exceeds(1, maxMoney), text: `输入的${name}应大于0！`, field },
  ]
}

export function idChecks({ cardNo }: Basics): Check[] {
  const field = '身份证号'
  return [
    { fails: /\D/.test(cardNo.slice(0, -1)), text: '输入的身份证号不正确！', field },
    { fails: ![15, 18].includes(cardNo.length), text: '输入的身份证长度不正确,身份证长度为15位或18位!', field },
  ]
}

export const agreementCheck = ({ isChecked }: Basics): Check => ({
  fails: !isChecked,
  text: '请认真阅读Tevrin网担保协议后勾选“我已阅读并同意《Tevrin网担保协议》”！',
  field: 'agreement',
})

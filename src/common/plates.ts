import { plainCode } from './typing'

export const provinces = '京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼使领'
const plate = new RegExp(`^[${provinces}][A-Za-z][A-Za-z0-9]{4}[A-Za-z0-9挂学警港澳]$`)
/** A character longer, with a letter for the kind of engine at one end of the number. */
const newEnergy = new RegExp(`^[${provinces}A-Z][A-Z]([0-9]{5}[DABCEFGHJK]|[DABCEFGHJK][A-HJ-NP-Z0-9][0-9]{4})$`)

export const isVehicleNumber = (text: string) => plate.test(text) || newEnergy.test(text)

/** Stored plates may have blanks. */
export const isSamePlate = (a?: string | null, b?: string | null) => plainCode(a ?? '') === plainCode(b ?? '')

import type { StoredCar } from '@/api/procApi/procMain/vehicles'
import { attachmentSlot, type AttachmentSlot } from '@/common/attachments'
import { sameCode, type Id } from '@/common/codes'
import { isVehicleNumber } from '@/common/plates'
import type { Received } from '@/common/received'
import { plainCode } from '@/common/typing'

export const mostCars = 5

/** A lorry and its driver. */
export interface Driver {
  transCarNo: string
  pickCardNo: string
  pickUser: string
  pickMobile: string
}

/** A vehicle in a form. */
export interface Car extends Driver {
  /** Tells the rows apart, and stays when the token comes. */
  key: number
  /** What its photos are filed under: a stored vehicle's id, or a form token. Empty until that has come. */
  id: Id
  pickCorpInfoID: string
  /** As it was stored, or picked from the earlier pick-ups. */
  known: Driver
  photos: AttachmentSlot[]
}

export const driverOf = (given: Received<Driver>): Driver => ({
  transCarNo: String(given.transCarNo ?? ''),
  pickCardNo: String(given.pickCardNo ?? ''),
  pickUser: String(given.pickUser ?? ''),
  pickMobile: String(given.pickMobile ?? ''),
})

let lastKey = 0
export const newCar = (id: Id = ''): Car => ({
  key: ++lastKey,
  id,
  ...driverOf({}),
  pickCorpInfoID: '',
  known: driverOf({}),
  photos: [attachmentSlot('身份证', 1), attachmentSlot('行驶证', 2)],
})

export function storedCar(stored: StoredCar): Car {
  const car = { ...newCar(stored.id ?? ''), ...driverOf(stored), known: driverOf(stored) }
  for (const slot of car.photos) {
    const file = stored.data?.findLast(({ tabletdID }) => sameCode(tabletdID, slot.tabletdID))
    if (file) slot.setImg = [{ id: file.id, filePath: file.fileUrl ?? '' }]
  }
  return car
}

const cleaned = (car: Driver): Driver => ({
  transCarNo: plainCode(car.transCarNo).toUpperCase(),
  pickCardNo: plainCode(car.pickCardNo).toUpperCase(),
  pickUser: car.pickUser.trim(),
  pickMobile: plainCode(car.pickMobile),
})

/** As a new application sends it. */
export const appliedCar = (car: Car) => ({ ...cleaned(car), pickCorpInfoID: car.pickCorpInfoID, id: car.id })

/** As it is saved for a bill that exists. The back-end takes only ids with a letter in them. */
export const savedCar = (car: Car) => ({
  ...cleaned(car),
  transCarNoTemp: car.known.transCarNo,
  pickCardNoTemp: car.known.pickCardNo,
  pickUserTemp: car.known.pickUser,
  pickMobileTemp: car.known.pickMobile,
  id: /[a-z]/i.test(String(car.id)) ? car.id : '',
})

export interface Checking {
  needsIdCard: boolean
  /** Which of several faulty rows is told. */
  tells: 'first' | 'last'
}
export const whenApplying: Checking = { needsIdCard: true, tells: 'first' }
export const whenEditing: Checking = { needsIdCard: false, tells: 'last' }

export interface Fault {
  at: number
  /** Of the field to mend. */
  label?: string
  text: string
}

function rowFault(cars: Car[], at: number, needsIdCard: boolean): Fault | undefined {
  const car = cars[at]!
  const { transCarNo, pickCardNo, pickMobile } = cleaned(car)
  const fault = (label: string, text: string) => ({ at, label, text: `第${at + 1}行，${text}` })

  if (needsIdCard && !transCarNo) return fault('提货车号', '提货车号，请重新输入！')
  if (needsIdCard && !pickCardNo) return fault('身份证号', '身份证号不能为空，请重新输入！')
  if (!transCarNo && !pickCardNo) return fault('提货车号', '提货车号或者身份证号不能为空，请重新输入！')
  if (!isVehicleNumber(plainCode(car.transCarNo))) {
    return fault('提货车号', '请输入正确的提货车号，例如:沪A88888或沪AA88888！')
  }
  if (pickCardNo && !/^\d{17}[\dX]$/.test(pickCardNo)) return fault('身份证号', '请输入正确的18位身份证号！')
  if (pickMobile && !/^1\d{10}$/.test(pickMobile)) return fault('联系方式', '请输入正确的11位手机号！')
  if (cars.slice(0, at).some((earlier) => cleaned(earlier).transCarNo === transCarNo)) {
    return { at, label: '提货车号', text: '所填提货车号重复，请重新填写！' }
  }
  return undefined
}

export function faultOf(cars: Car[], { needsIdCard, tells }: Checking): Fault | undefined {
  const withoutPhoto = cars.findIndex(({ photos }) => photos.some(({ setImg }) => !setImg.length))
  if (withoutPhoto >= 0) return { at: withoutPhoto, text: '必须上传身份证行驶证！' }
  const faults = cars.flatMap((_, at) => rowFault(cars, at, needsIdCard) ?? [])
  return tells === 'first' ? faults[0] : faults.at(-1)
}

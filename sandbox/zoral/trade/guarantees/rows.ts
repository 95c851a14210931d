/*
 * Builds the record that the guarantee pages show of a merchant. guarantorRecord turns the
 * merchant's applications into rows, newest first, and splits them into those for the total and
 * those for a company; leftOf decides for each row whether its grant still counts. Reading the
 * record can change the trade, since preparedID reserves an application id on the first call.
 */
import type { Account } from '../../../accounts.ts'
import { dayText, padded } from '../../../days.ts'
import { holderOf } from '../../../pavex/holders.ts'
import type { World } from '../../../world.ts'
import { text } from '../forms.ts'
import { filesOf } from '../goods/files.ts'
import { guaranteeOf, leftForCompany } from '../guarantee.ts'
import type { Trade } from '../model.ts'
import { applicationsOf, isRemote, preparedID, type Application } from './applications.ts'

/** The platform knows nothing of this merchant's person. */
export const newcomer = '13800000004'
/**
 * This merchant's record answers isUploadSFZ with '0'.
 */
const lacksIdCardPictures = '13800000010'

/** The form sends its days without leading zeros. */
const dayOrNull = (day: unknown) => padded(text(day)) || null

/** Only the latest signed application for the total, or for a company, has anything left. */
function leftOf(trade: Trade, application: Application) {
  const { by, corp } = application
  // Applications are filed newest first, so the first signed one with the same corp is in force;
  // for a total both sides are undefined. Once a second total is signed, the older row shows 0 and
  // the newer one the whole of leftMoney.
  const inForce = applicationsOf(trade, by).find((other) => other.corp === corp && other.isSigned)
  if (application !== inForce) return 0
  return corp ? (leftForCompany(trade, by, corp) ?? 0) : guaranteeOf(trade, by).leftMoney
}

function applicationRow(world: World, application: Application) {
  const { id, by, createDate, corp, maxMoney, grantAmount, permit, isSigned, details } = application
  // Padding lets days be compared as text: unpadded, '2024-9-5' would sort after '2024-10-01'. The
  // comparison for isOut is strict, so a guarantee that ends today isn't out yet.
  const endDate = dayOrNull(details.endDate)
  return {
    id,
    createDate,
    createUser: holderOf(world, by).userName,
    regDate: by.mobile === newcomer ? null : '2019-04-18',
    cardNo: details.cardNo ?? null,
    corp: corp ?? null,
    isRemotely: Number(isRemote(application)),
    signZoneName: details.signZoneName ?? null,
    startDate: dayOrNull(details.startDate),
    endDate,
    maxMoney,
    grantAmount,
    leftMoney: leftOf(world.trade, application),
    permit,
    isPermit: Number(isSigned),
    isOut: Number(endDate !== null && endDate < dayText()),
    files: filesOf(world.trade, id).map(({ fileName, fileUrl }) => ({ fileName, fileUrl })),
  }
}

/** Of a newcomer only what a signed letter has told. */
function personOf(world: World, merchant: Account) {
  if (merchant.mobile === newcomer) {
    // A signed application for one company doesn't count here; until a total is signed both fields
    // stay null.
    const signed = applicationsOf(world.trade, merchant).find(({ corp, isSigned }) => !corp && isSigned)
    const { cardNo = null, gender = null } = signed?.details ?? {}
    return { applyGuarantee: { cardNo, gender }, talentMain: null, talentEducation: null }
  }
  return {
    applyGuarantee: { cardNo: holderOf(world, merchant).cardNo || null, gender: '男' },
    talentMain: { nativePlace: '江苏无锡', educatedName: '本科' },
    talentEducation: { school: '江南理工学院' },
  }
}

/** All that the guarantee pages show of a merchant. */
export function guarantorRecord(world: World, merchant: Account) {
  const { trade } = world
  // Without a grant the guarantee is null. The fields of granted.stock are spread last, so they
  // win over the computed ones.
  const granted = trade.guarantees.get(merchant)
  const rows = applicationsOf(trade, merchant).map((application) => applicationRow(world, application))
  return {
    applyID: preparedID(trade, merchant),
    promoteLimit: 3_000_000,
    isUploadSFZ: merchant.mobile === lacksIdCardPictures ? '0' : '1',
    guarantee: granted ? { ...guaranteeOf(trade, merchant), leftBHMoney: 0, totalBHMoney: 0, ...granted.stock } : null,
    ...personOf(world, merchant),
    ZEList: rows.filter(({ corp }) => !corp),
    KHList: rows.filter(({ corp }) => corp),
  }
}

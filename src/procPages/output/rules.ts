/*
 * Decides what may be entered on the application form, what it still lacks, and how it is turned
 * into request bodies, without touching page or backend. One Application carries the whole input.
 * `lackOf` has to find nothing before a bill is built, because the builders do not check again: a
 * depot that is not chosen simply becomes an empty id. `creditQuestion` asks whether the goods may
 * leave, `passes` and `reasonOf` read the answer, and `pickUpBill` or `transferBill` gives the
 * body to file.
 */
import type { Agreement, Credit, Destination, Owner } from '@/api/procApi/output'
import type { Depot } from '@/api/procApi/stock'
import { sameCode, type Id } from '@/common/codes'
import { joined } from '@/common/texts'
import { settings } from '@/settings'
import type { FreeBundle } from '@/store/plant'
import { atOnce, clearance } from '../shared/payTypes'
import type { Line } from './amounts'

// The kinds of goods: those that are announced to the warehouse, and those that lie in it.
export const announced = 1
export const inStock = 2
export const kinds = [
  { value: announced, text: '预提货' },
  { value: inStock, text: '选库存' },
]
/** Announced goods have no stock record yet. */
export const stockIdOf = ({ id, stockID }: FreeBundle, kind: number) => (kind === announced ? id : stockID)

/**
 * Goes out as `shiprequirement`, so the number is part of the interface to the backend.
 */
export const fetched = 1
export const delivered = 2
export const transports = [
  { value: fetched, text: '自提' },
  { value: delivered, text: '代运' },
]

/**
 * The ids are sent joined in `outRequire`; the names are for display.
 */
export const requirements = [
  { id: 1, name: '隐藏牌号' },
  { id: 2, name: '隐藏钢厂' },
  { id: 3, name: '隐藏提货单位' },
  { id: 4, name: '过磅出库' },
]

/** A company has its id only when it was chosen from the list. */
export interface Party {
  name: string
  id?: Id | null
}
export interface Delivery {
  /**
   * Stays undefined until a depot is picked; its name and id are then undefined in the bill too,
   * while the address stands on its own.
   */
  destination?: Destination
  address: string
  startDate: string
  endDate: string
}
/** All that is entered. A transfer's `company` is the owner. */
export interface Application {
  isPickUp: boolean
  company: Party
  /**
   * Checked and sent for transfers alone.
   */
  receiver: Party
  ownerContact: string
  ownerTel: string
  depot?: Depot
  required: number[]
  /**
   * Undefined means not chosen. 0 is a real way of settling, so test against undefined, not for
   * truthiness.
   */
  payType?: number
  /**
   * Applies to the whole form: it decides for every line whether `id` or `stockID` is sent.
   */
  kind: number
  lines: Line[]
  transport: number
  delivery: Delivery
}
/**
 * `transport` has no meaning for a transfer, so this and `needsVehicles` are both false there,
 * whatever it holds.
 */
export const isDelivered = ({ isPickUp, transport }: Application) => isPickUp && transport === delivered
export const needsVehicles = ({ isPickUp, transport }: Application) => isPickUp && transport === fetched

export const addressOf = (depot?: Depot) => joined([depot?.province, depot?.city, depot?.area, depot?.depotAddress], '')

/**
 * An id of 0 counts as unsigned. The text '0' is truthy, so the first test alone would let it
 * through.
 */
const isSigned = (agreement?: Agreement | null) => Boolean(agreement?.id) && !sameCode(agreement?.id, 0)
export const awaitsConfirmation = (agreement?: Agreement | null) =>
  isSigned(agreement) && sameCode(agreement?.isConfrim, 0)

/**
 * Whether a way of settling may be chosen, and what the user is told. The platform's own company needs no agreement.
 * Without one `agreement` is null; it is undefined until that is known.
 */
export function termsOf(payType: number, agreement: Agreement | null | undefined, isPlatform: boolean) {
  // Stands before the platform's exemption, so that the platform's users get this notice as well.
  if (payType === atOnce) return { allowed: true, notice: '至仓库提货时需付清所提货物的加工及相关出库费用后才能提货' }
  // Must precede the checks of the agreement: the platform may settle monthly even while
  // `agreement` is undefined.
  if (isPlatform) return { allowed: true }
  if (payType === clearance) return { allowed: true, notice: '至仓库提货时须付清在Tevrin平台中的所有欠款后才能提货。' }
  // Compared strictly, since null has its own answer on the next line.
  if (agreement === undefined) return { allowed: false, notice: '月结协议尚未加载，请稍后再试' }
  if (!agreement) return { allowed: false, notice: '尚未签订月结协议，请先申请在线签约' }
  if (!isSigned(agreement)) return { allowed: false, notice: '尚未签订月结协议,无法先择现货月结' }
  // Refused without a notice here; callers can recognise the state with `awaitsConfirmation`.
  if (awaitsConfirmation(agreement)) return { allowed: false }
  return { allowed: true, notice: '名下货物价值大于总欠款时方能有货月结' }
}

function lackOfParty({ name, id }: Party, label: string) {
  // Blank names count as empty. A name without an id was typed but not chosen, and is refused with
  // another text.
  if (!name.trim()) return { label, text: `${label}不能为空！` }
  return id ? undefined : { label, text: `${label}尚未注册，请重新选择！` }
}
/** The first thing that is missing, with the label of its field. */
export function lackOf(form: Application) {
  const { isPickUp, company, receiver, depot, payType, lines, delivery } = form
  // The company comes first, and the receiver is looked at once the company is in order.
  const party = lackOfParty(company, '提货单位') ?? (isPickUp ? undefined : lackOfParty(receiver, '接收单位'))
  if (party) return party
  if (!depot) return { label: '提货仓库', text: '提货仓库不能为空！' }
  if (payType === undefined) return { label: '结算方式', text: '请选择结算方式！' }
  if (!lines.length) return { label: '货物', text: '您还未选择货物！' }
  // Ends the check for transfers and for goods that are fetched; vehicles are not part of
  // Application and have to be checked by the caller.
  if (!isDelivered(form)) return undefined
  if (!delivery.address.trim()) return { label: '到货地址', text: '请输入到货地址！' }
  return delivery.endDate ? undefined : { label: '起止日期', text: '请选择到货日期！' }
}

/**
 * Takes the amounts as they stand: numbers from the stock or texts such as '1.000' after an entry.
 */
const billLines = ({ lines, kind }: Application) =>
  lines.map((line) => ({ stockID: stockIdOf(line, kind), quantity: line.newQuantity, weight: line.newWeight }))
/**
 * The bill has the depot's id as text, '21', whereas `creditQuestion` passes it on unchanged as
 * 21.
 */
const billDepot = ({ depot }: Application) => ({ depot: depot?.depot, depotID: String(depot?.depotID ?? '') })

export const creditQuestion = (form: Application) => ({
  depotID: form.depot?.depotID ?? '',
  payType: form.payType ?? '',
  idsStr: form.lines.map((line) => stockIdOf(line, form.kind)).join(),
})

const deliveryOf = ({ depot, delivery }: Application) => ({
  startDate: delivery.startDate,
  startDepot: depot?.depot,
  startDepotid: depot?.depotID,
  startPlaceName: addressOf(depot),
  endDate: delivery.endDate,
  endDepot: delivery.destination?.depotName,
  endDepotID: delivery.destination?.id,
  endAddress: delivery.address,
})

/**
 * The requirements are copied before sorting, because `sort` would reorder the form's own array.
 * Tapping 4 and then 1 gives '1,4'. The last spread adds either the delivery or the vehicles with
 * `preOutFlag`, never both.
 */
export const pickUpBill = (form: Application, vehicles: object[]) => ({
  wareHouseOutLines: billLines(form),
  outRequire: [...form.required].sort().join(),
  pickCorpID: form.company.id ?? '',
  pickCorp: form.company.name,
  shiprequirement: form.transport,
  ...billDepot(form),
  ownerContact: form.ownerContact,
  ownerTel: form.ownerTel,
  payType: form.payType,
  ...(isDelivered(form)
    ? deliveryOf(form)
    : { wareHouseOutMainCars: vehicles, preOutFlag: form.kind === announced ? 1 : 0 }),
})

/** A transfer names the owner's own contact, whatever has been typed. */
export const transferBill = (form: Application, { owner, ownerID, ownerContact, ownerTel }: Owner) => ({
  ...billDepot(form),
  ownerContact,
  ownerTel,
  payType: form.payType,
  exOwnerLines: billLines(form),
  receiveOwner: form.receiver.name,
  receiveOwnerID: form.receiver.id,
  owner,
  ownerID,
})

/** Unpaid fees are no obstacle, but the user is reminded of them. */
export const hasUnpaidFees = ({ type }: Credit) => type === 'error6'
export const unpaidFeesNotice =
  '您公司有现结未付款，可提前付款或提货时付款，以免影响您的提货操作，费用详情见《结算开票》-《自主结算》页面。'
/**
 * Three types let the goods go; an unknown or absent type does not.
 */
export const passes = (credit: Credit) =>
  credit.type === 'success' || credit.type === 'success3' || hasUnpaidFees(credit)

const tooLittleLeft = `大侠，您公司名下余货不足，请补货或付款后提货，如有疑问可致电客服人员${settings.serviceHotline}`
const creditRefusals = new Map([
  ['error1', tooLittleLeft],
  ['error2', '请重新登录后操作！'],
  ['error3', '系统错误，请联系管理员！'],
  ['error4', tooLittleLeft],
  ['error5', '大侠，您公司存在超期未付款，请付款后提货，具体明细请在《自主结算》页面查看。'],
])
/**
 * Types without a text of their own fall back to the message that came with the answer.
 */
export const reasonOf = ({ type, message }: Credit) => creditRefusals.get(type ?? '') ?? message

import { sameCode, type Id } from '@/common/codes'
import type { Figure } from '@/common/decimal'
import type { Received } from '@/common/received'
import { binding } from '@/shell/action'
import { filing } from '@/shell/onceAtATime'
import { answered, GET, POST, type Values } from '@/shell/request'
import {
  getTransSearchData,
  type PickBillLine,
  type PickBillMain,
  type PicksinceMain,
  type StageOrder,
  type Stock,
  type TransBillMain,
} from './goods'

// Bills of lading, from their making until the goods are out.

export type LadingForm = Received<{
  /** A pick-up has one too. */
  transBillMain: TransBillMain
  steelPicksinceMain: PicksinceMain
  /** What no bill of lading has taken yet. */
  stocks: Stock[]
  /** The wallet's balance, and the deposit that it may have to put up: in yuan, and in percent. */
  availablePavexMoney: Figure
  sumMoney: Figure
  pavexPercentage: Figure
  /** These decide whether the deposit is due. */
  order: StageOrder
  applyRealName: { sqsTakeBack: Id }
  isSaleBack: Figure
  pavexCount: Figure
  isCheckCon: Id
  title: string
  /** When it is set, a short transport has no time limit. */
  BHType: Id
}>
/** Kind 1 from a self pick-up, any other from a transport. */
export const createPick = (id: Id, kind?: Id) =>
  sameCode(kind, 1)
    ? GET<LadingForm>('wechat/trans/createPickForZT', { 'steelPicksinceMain.id': id })
    : GET<LadingForm>('wechat/trans/createPick', { 'transBillMain.id': id })
/** Whether some of its goods are on no bill of lading yet. */
export async function hasGoodsLeft(id: Id, kind?: Id) {
  const reply = await createPick(id, kind)
  return answered(reply) && Boolean(reply.data?.stocks?.length)
}
/** The verdict is a code in `msg`. */
export const isCanPick = (bill: Values) => getTransSearchData(bill, 'trans/isCanPick')
export const insertPick = filing(
  '提单',
  (bill: Values) => getTransSearchData(bill, 'trans/insertPick'),
  ({ ids }) => ids,
)

export const dbOut = (orderID: Id) =>
  POST<{ pickBillMains: PickBillMain[] }>('wechat/shortTrans/dbOut', undefined, { orderID })

export type Lading = Received<{
  pickBillMain: PickBillMain
  pickBillLines: PickBillLine[]
  orderConTypeName: string
  /** The entry applications on which its goods came in. */
  inMainIDs: Id[]
}>
/** Kind 1 when the receipt is being signed off. */
export const signOutLine = (id: Id, kind?: Id) =>
  GET<Lading>(`wechat/${sameCode(kind, 1) ? 'sign' : 'shortTrans'}/signOutLine`, { 'pickBillMain.id': id })
/** Whether a line may have its new in-weight; the verdict is in `msg`. The keys' small letters are the back-end's. */
export const checkTempWeight = ({ rkWeight, fistInLineID, dtBillID }: PickBillLine) =>
  getTransSearchData({ tempWeight: rkWeight, fistinlineID: fistInLineID, dtbillID: dtBillID }, 'sign/checkTempWeight')
/** Compares what is to go out with what came in. */
export const checkData = (weights: Values) => getTransSearchData(weights, 'sign/checkData')
export const sure = binding((application: Values) => getTransSearchData(application, 'sign/sure'))
/** Hands in the sign-off's files anew, after they were returned. */
export const surePickFile = binding((id: Id) => getTransSearchData({ 'pickBillMain.id': id }, 'sign/surePickFile'))

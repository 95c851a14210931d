/*
 * Describes the two kinds of bill, pickUp and transfer, as objects of one shape: how each is
 * loaded, agreed to and cancelled, and with which texts. The loaders bring both answers into one
 * BillDetail, so the rules work on either. To cancel, mayGoOn comes first and send follows only
 * when it gives true.
 */
import { recordOf } from '@/api/procApi/page'
import {
  queryWarehouseOutLinePowerByIDs,
  searchExOwnerDetailsByID,
  searchWareHouseOutMainDetailsByID,
  updateExOwnerForConfirm,
  updateExOwnerOfCancel,
  updateWareHouseOutMainForConfirm,
  updateWareHouseOutMainOfCancel,
  type ChosenLines,
} from '@/api/procApi/procMain/bills'
import type { Id } from '@/common/codes'
import { whyNone } from '@/composables/refusal'
import { confirm } from '@/shell/dialogs'
import { hasCode, type Reply } from '@/shell/request'
import { showRefusal } from '../../shared/refusal'
import { ofTicked } from '../consent'
import { ownVehicles, pickUpType, transferType, type BillDetail } from './rules'

/** What differs between the detail of a bill of lading and that of a transfer. */
export interface BillKind {
  /** The bill, or why there is none; nothing when no answer came. */
  load: (id: Id) => Promise<BillDetail | string | undefined>
  /**
   * A bill of lading loads again whenever its page is shown, since its vehicles are changed on
   * another page.
   */
  loadsOnEveryShow: boolean
  agree: {
    button: string
    busy: string
    question: string
    send: (id: Id) => Promise<Reply>
    done: string
  }
  cancel: {
    button: string
    busy: string
    /** The button stands even when no line can be chosen. */
    alwaysShown: boolean
    /** What is asked first, of the user and of the back-end. */
    mayGoOn: (lines: ChosenLines) => Promise<boolean>
    send: (lines: ChosenLines) => Promise<Reply<string>>
    /**
     * A prompt stays until the user closes it, while a toast goes by itself.
     */
    refusalIn: 'prompt' | 'toast'
  }
}

/**
 * The bill's own fields are spread first, so the ones named after them win. Missing groups and
 * fees become empty arrays because the rules loop over them unchecked; cars may stay empty, as
 * carsOf copes with that.
 */
async function loadPickUp(id: Id) {
  const reply = await searchWareHouseOutMainDetailsByID(id)
  const found = recordOf(reply)
  if (!found?.wareHouseOutMain) return whyNone(reply, '没有找到该单据')
  return {
    ...found.wareHouseOutMain,
    billType: pickUpType,
    cars: found.wareHouseOutMainCars,
    groups: found.wareHouseOutLineGroups ?? [],
    fees: found.fees ?? [],
    cancelFlag: found.cancelFlag,
  }
}

/**
 * Renames the transfer's fields to those of a bill of lading: receiveOwner becomes pickCorp, and
 * the two sums become the real quantity and weight.
 */
async function loadTransfer(id: Id) {
  const reply = await searchExOwnerDetailsByID(id)
  const found = recordOf(reply)
  if (!found?.exOwner) return whyNone(reply, '没有找到该单据')
  const { billNo, payType, isUserConfirm, permit, receiveOwner, sumQuantity, sumWeight } = found.exOwner
  return {
    billType: transferType,
    billNo,
    payType,
    isUserConfirm,
    permit,
    pickCorp: receiveOwner,
    realQuantity: sumQuantity,
    realWeight: sumWeight,
    shiprequirement: ownVehicles,
    groups: found.exOwnerLineGroups ?? [],
    fees: found.fees ?? [],
    cancelFlag: found.cancelFlag,
  }
}

const codeSheetRule =
  '对于已经打印出库码单的提货明细申请取消时，需要把对应的出库码单原件寄回或送回仓库后，才能取消成功；' +
  '对于未打印出库码单的提货明细申请取消时，可以直接取消提货。请问是否继续申请取消提货？'

const isSureToCancel = () => confirm('确定取消吗?', { title: 'Tevrin提醒', ...ofTicked })

/**
 * Code 200 leads to the ordinary question, and 201 to the rule about code sheets in its place, so
 * the user is asked once either way. Any other outcome is shown as a refusal and ends the
 * cancellation.
 */
async function passesCodeSheets(lines: ChosenLines) {
  const reply = await queryWarehouseOutLinePowerByIDs(lines)
  if (hasCode(reply, 200)) return isSureToCancel()
  if (hasCode(reply, 201)) {
    return confirm(codeSheetRule, { title: 'Tevrin提醒', cancelText: '放弃', confirmText: '继续申请' })
  }
  showRefusal(reply)
  return false
}

export const pickUp: BillKind = {
  load: loadPickUp,
  loadsOnEveryShow: true,
  agree: {
    button: '同意提货',
    busy: '同意中',
    question: '确认同意吗？',
    send: updateWareHouseOutMainForConfirm,
    done: '确认成功',
  },
  cancel: {
    button: '取消提货',
    busy: '取消中',
    alwaysShown: false,
    mayGoOn: passesCodeSheets,
    send: updateWareHouseOutMainOfCancel,
    refusalIn: 'prompt',
  },
}

/**
 * Its mayGoOn ignores the lines and asks only the user, so no request precedes the cancellation.
 */
export const transfer: BillKind = {
  load: loadTransfer,
  loadsOnEveryShow: false,
  agree: {
    button: '同意',
    busy: '同意',
    question: '是否确认',
    send: updateExOwnerForConfirm,
    done: '确认成功!',
  },
  cancel: {
    button: '取消过户',
    busy: '取消过户',
    alwaysShown: true,
    mayGoOn: isSureToCancel,
    send: updateExOwnerOfCancel,
    refusalIn: 'toast',
  },
}

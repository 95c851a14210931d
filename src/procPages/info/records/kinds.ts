/*
 * Describes the three kinds of record by the same set of texts and functions, so that one list can
 * load, show, delete and edit any of them. Rows come from load, are shown through face and are
 * handed back unchanged to canDelete, remove and openForm. The reply of remove goes to isRemoved
 * of the same kind, because the back-end confirms a deletion in different ways.
 */
import { delBankCard, saveExpressInfo, updateVoiceInfo } from '@/api/procApi/info'
import type { BankCard, InvoiceTitle, MailingAddress } from '@/api/procApi/info'
import { openPage } from '@/shell/pages'
import { answered, hasCode, type Reply } from '@/shell/request'
import { addressFace, cardFace, titleFace, type Face } from './faces'
import { loadAddresses, loadCards, loadTitles, ownCompany } from './load'
import { defaultFirst, isDefaultCard, isDefaultTitle, withoutStars } from './rules'

/** What differs between the lists of cards, invoice titles and addresses. */
export interface Kind<Row> {
  title: string
  addText: string
  deleteQuestion: string
  /** Whether records can be added, changed and deleted while one is being chosen. */
  editsWhileChoosing: boolean
  /**
   * A string or undefined in place of rows means that there are none to show, and is passed on as
   * it came.
   */
  load: (choosing: boolean) => Promise<Row[] | string | undefined>
  face: (row: Row) => Face
  canDelete: (row: Row) => boolean
  remove: (row: Row) => Promise<Reply<{ msg: string }>>
  isRemoved: (reply: Reply<{ msg: string; type: string }>) => boolean
  /** Without a row for a new one. While one is being chosen, the form answers with what it has saved. */
  openForm: (row: Row | undefined, choosing: boolean) => Promise<Row | undefined>
}

export const cards: Kind<BankCard> = {
  title: '银行信息',
  addText: '新增账户',
  deleteQuestion: '确定删除银行账户吗？',
  editsWhileChoosing: true,
  async load() {
    const rows = await loadCards()
    // The check for an object picks out the array of rows. Anything else must not reach the
    // sorting.
    return typeof rows === 'object' ? defaultFirst(rows, isDefaultCard) : rows
  },
  face: cardFace,
  canDelete: (card) => !isDefaultCard(card),
  // The back-end is also told whether the card is the default, with 0 where the card doesn't say.
  remove: (card) => delBankCard(card.id, card.isFirstCard ?? 0),
  isRemoved: (reply) => hasCode(reply, 200),
  openForm: (card, choosing) =>
    card
      ? openPage('/procPages/info/bank/edit', { card, choosing })
      : openPage('/procPages/info/bank/add', { choosing }),
}

export const titles: Kind<InvoiceTitle> = {
  title: '发票信息',
  addText: '新增发票信息',
  deleteQuestion: '确认删除发票信息吗？',
  editsWhileChoosing: false,
  async load(choosing) {
    // Titles are asked for differently while one is being chosen: 1 then, 0 otherwise.
    const rows = await loadTitles(choosing ? 1 : 0)
    return typeof rows === 'object' ? defaultFirst(rows, isDefaultTitle) : rows
  },
  face: titleFace,
  canDelete: (title) => !isDefaultTitle(title),
  // There is no call for deleting a title. The whole title is saved again with status 1, and only
  // the fields named here are sent, whatever else the row carries.
  remove({ accountNo, addr, bankAccount, corpName, custMapID, id, taxNo, tel }) {
    const title = { accountNo, addr, bankAccount, corpName, custMapID, id, taxNo, tel }
    return updateVoiceInfo({ ...title, myCorp: ownCompany().name, status: 1 })
  },
  isRemoved: (reply) => hasCode(reply, 200),
  // The form isn't told about choosing, since titles can't be edited then.
  openForm: (voiceInfo) => openPage('/procPages/info/billing/add', { voiceInfo }),
}

export const addresses: Kind<MailingAddress> = {
  title: '地址管理',
  addText: '新增地址',
  deleteQuestion: '确认删除邮寄地址吗？',
  editsWhileChoosing: true,
  load: loadAddresses,
  face: addressFace,
  // Unlike cards and titles, an address can be deleted even when it is the default.
  canDelete: () => true,
  // Deleting is a save here too, marked by isdel. The address goes along twice, as stored and
  // without its stars.
  remove({ id, isFirst, recAddr, recCorp, recCorpId, recName, recPhone }) {
    const address = { id, isFirst, recAddr, recCorp, recCorpId, recName, recPhone }
    return saveExpressInfo({ ...address, recAddr1: withoutStars(recAddr), isdel: 1 })
  },
  // An answer alone is not enough: the back-end may reply normally and still report something
  // other than success in type.
  isRemoved: (reply) => answered(reply) && reply.data?.type === 'success',
  openForm: (objData, choosing) => openPage('/procPages/info/addr/add', { objData, choosing }),
}

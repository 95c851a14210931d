/*
 * Keeps the bank cards, invoice titles and mailing addresses in a company's profile. Each handler
 * gets the caller's profile through own; additions and edits go through keep, which looks after
 * the default flag, and removals through drop. New records of the three kinds take their ids from
 * the profile's one counter, lastID.
 */
import { Hono, type Context } from 'hono'
import { figure } from '../../exact.ts'
import { answer, byID, type Form } from '../../forms.ts'
import type { World } from '../../world.ts'
import { offered, ok } from '../replies.ts'
import { memberTitleReply, registerReply } from './register.ts'
import { profileOf, textsIn, type Card, type Profile } from './state.ts'

const failed = (msg: string) => ({ code: 400, message: msg, data: { msg } })

/** Adds a record, or replaces the one with its id. A new default replaces the old one. */
function keep<Flag extends string, Item extends { id: number } & { [key in Flag]: number }>(
  items: Item[],
  defaultFlag: Flag,
  item: Item,
) {
  // Clearing has to come before the item is written, or the new default would lose its own flag.
  // With 9701 as default, saving 9702 with flag 1 sets 9701 to 0 and 9702 to 1. An item with flag
  // 0 leaves the others alone, so a list may end up without a default.
  if (item[defaultFlag]) for (const other of items) Object.assign(other, { [defaultFlag]: 0 })
  const known = byID(items, item.id)
  if (known) Object.assign(known, item)
  else items.push(item)
}
/**
 * Needs the very object that is in the list. For a copy indexOf gives -1, and splice would then
 * cut off the last record.
 */
const drop = <Item>(items: Item[], item: Item) => items.splice(items.indexOf(item), 1)
/**
 * Sorts a copy, and the sort is stable: the default moves to the front, the rest keep their stored
 * order.
 */
const defaultFirst = <Item>(items: Item[], flagOf: (item: Item) => number) =>
  items.toSorted((a, b) => flagOf(b) - flagOf(a))

/**
 * Adds a card, or edits the one passed as known. An edit keeps the card's id and accountStyle,
 * whatever the form says.
 */
function saveCard(profile: Profile, form: Form, known?: Card) {
  const typed = textsIn(form, 'corpName', 'bankAccount', 'accountNo')
  // An empty number fails too. The number stays a text because 19 digits, as in
  // 6217001240005730601, are more than a JavaScript number holds exactly.
  if (!/^\d+$/.test(typed.accountNo)) return failed('银行账号有误')
  // Leaving out known lets an edited card keep its own number.
  if (profile.cards.some((card) => card !== known && card.accountNo === typed.accountNo)) {
    return failed('该银行账号已存在')
  }
  keep(profile.cards, 'isFirstCard', {
    id: known?.id ?? ++profile.lastID,
    ...typed,
    accountStyle: known?.accountStyle ?? String(figure(form.accountStyle)),
    bankAddress: [form.province, form.city, form.areas].join('-'),
    isFirstCard: figure(form.isFirstCard),
  })
  return ok()
}

function saveTitle(profile: Profile, form: Form, id: number) {
  const typed = textsIn(form, 'corpName', 'taxNo', 'bankAccount', 'accountNo', 'addr', 'tel')
  const custMapID = profile.basics.id
  keep(profile.titles, 'isfirstCorp', { id, ...typed, custMapID, isfirstCorp: figure(form.isfirstCorp) })
  return ok()
}

/** Bank cards, invoice titles and mailing addresses. */
export function records(world: World) {
  const own = (reply: (profile: Profile, form: Form, c: Context) => object) =>
    answer((form, c) => reply(profileOf(world, c), form, c))

  const listCards = own(({ cards }) => ok({ bankCards: cards }))
  const addCard = own((profile, form) => saveCard(profile, form))
  const editCard = own((profile, form) => {
    const card = byID(profile.cards, form.id)
    return card ? saveCard(profile, form, card) : failed('银行账户不存在')
  })
  const makeDefaultCard = own(({ cards }, form) => {
    const card = byID(cards, form.id)
    if (!card) return failed('银行账户不存在')
    // The copy matters: keep sets the flag of each stored card to 0 first, and would wipe the 1 if
    // it were given the stored card itself.
    keep(cards, 'isFirstCard', { ...card, isFirstCard: 1 })
    return ok()
  })
  const deleteCard = own(({ cards }, _, c) => {
    const card = byID(cards, c.req.param('id'))
    if (!card) return failed('银行账户不存在')
    drop(cards, card)
    return ok()
  })

  const listTitles = own(({ titles }) => ok(defaultFirst(titles, ({ isfirstCorp }) => isfirstCorp)))
  const addTitle = own((profile, form) => saveTitle(profile, form, ++profile.lastID))
  const changeTitle = own((profile, form) => {
    const title = byID(profile.titles, form.id)
    if (!title) return failed('发票信息不存在')
    // A status of zero saves the form over the title; another number removes the title.
    if (!figure(form.status)) return saveTitle(profile, form, title.id)
    drop(profile.titles, title)
    return ok()
  })

  const listAddresses = own(({ addresses }) =>
    offered({ expressList: defaultFirst(addresses, ({ isFirst }) => isFirst) }),
  )
  const changeAddress = own((profile, form) => {
    const known = byID(profile.addresses, form.id)
    // An address that is not found is added only if the form has neither an id nor isdel.
    if (!known && (form.id || form.isdel)) return offered({ type: 'error' })
    if (figure(form.isdel)) drop(profile.addresses, known)
    else {
      keep(profile.addresses, 'isFirst', {
        id: known?.id ?? ++profile.lastID,
        ...textsIn(form, 'recName', 'recPhone', 'recCorp', 'recAddr'),
        recCorpId: profile.basics.corpID,
        isFirst: figure(form.isFirst),
      })
    }
    return offered({ type: 'success' })
  })

  return new Hono()
    .post('/api/basic/queryBankCard', listCards)
    .post('/api/basic/saveBankCard', addCard)
    .post('/api/basic/updateBankCardInfo', editCard)
    .post('/api/basic/updateDefaultBankCard', makeDefaultCard)
    .post('/api/basic/del/:id/:isFirstCard', deleteCard)
    .post('/myTEV/voiceInfo/findVoiceInfoList', listTitles)
    .post('/myTEV/voiceInfo/insertVoiceInfo', addTitle)
    .post('/myTEV/voiceInfo/updateVoiceInfo', changeTitle)
    .post('/myTEV/voiceInfo/searchCorpInfo', (c) => c.json(registerReply(c.req.query('corpName'))))
    .post('/myTEV/voiceInfo/searchCorpInfoById', (c) => c.json(memberTitleReply(c.req.query('corpName'))))
    .post('/api/voice/findExpresslog', listAddresses)
    .post('/api/voice/saveExpressInfo', changeAddress)
}

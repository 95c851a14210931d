/*
 * Lists, adds and removes the bank cards of the signed-in person and sets the default one. The
 * cards live in the person's holder record, where defaultCard has to be one of the very objects in
 * cards, because cardRows recognises it by identity.
 */
import { Hono, type Context } from 'hono'
import { caller } from '../accounts.ts'
import { byID } from '../forms.ts'
import type { World } from '../world.ts'
import { holderOf, type Holder } from './holders.ts'
import { ok } from './replies.ts'

/**
 * bankType follows the position: 中国建设银行, the fourth, gets 104. Inserting a bank anywhere but at
 * the end renumbers those after it.
 */
const banks = [
  '中国工商银行',
  '中国农业银行',
  '中国银行',
  '中国建设银行',
  '交通银行',
  '招商银行',
  '中国邮政储蓄银行',
  '中信银行',
  '中国民生银行',
  '兴业银行',
  '上海浦东发展银行',
  '平安银行',
].map((bankAccount, at) => ({ bankAccount, bankType: 101 + at }))

/** `isDefault` is 0 for the default card. */
export const cardRows = ({ cards, defaultCard }: Holder) =>
  cards.map((card) => ({ ...card, isDefault: card === defaultCard ? 0 : 1 }))
export const noCard = { id: null, bankAccount: '', accountNo: '', isDefault: null }

export function bankCards(world: World) {
  const own = (c: Context) => holderOf(world, caller(c))
  // Starts above the ids of the seeded cards, which stay below 8150.
  let nextID = 8201
  return new Hono()
    .post('/wechat/pavex/bankRecharge', (c) => ok(c, { bankList: cardRows(own(c)) }))
    .post('/wechat/pavex/myBankinfo', (c) => ok(c, { bankList: cardRows(own(c)), dat: own(c).defaultCard ? 0 : 1 }))
    .post('/wechat/pavex/addBankinfo', (c) => ok(c, { dat: own(c).cards.length ? 0 : 2 }))
    .get('/userlogin/selectBankByName', (c) =>
      c.json(banks.filter(({ bankAccount }) => bankAccount.includes(c.req.query('bankAccount') ?? ''))),
    )
    .get('/userlogin/insertUserBankInfo', (c) => {
      const { bankAccount = '', accountNo = '' } = c.req.query()
      // An account number may occur only once among all holders, so the search goes beyond the
      // caller's own cards.
      const known = [...world.holders.values()].flatMap(({ cards }) => cards)
      if (known.some((card) => card.accountNo === accountNo)) return c.json(-1)
      const holder = own(c)
      const card = { id: nextID++, bankAccount, accountNo }
      // Has to come before the push, since it tests for an empty list. Someone who has cards but
      // no default still has none after adding another.
      if (!holder.cards.length) holder.defaultCard = card
      holder.cards.push(card)
      return c.json(1)
    })
    .get('/pavex/setUserDefaultBank', (c) => {
      const card = byID(own(c).cards, c.req.query('loginUserBankCard.id'))
      if (card) own(c).defaultCard = card
      return c.json(card ? 1 : 0)
    })
    .post('/pavex/updateUserBankInfo', async (c) => {
      const form = await c.req.json()
      const holder = own(c)
      const card = holder.cards.find(({ accountNo }) => accountNo === form['loginUserBankCard.accountNo'])
      if (!card) return c.json(0)
      holder.cards = holder.cards.filter((other) => other !== card)
      // No other card moves up, so drawCash answers -2 until a new default is set.
      if (holder.defaultCard === card) holder.defaultCard = undefined
      return c.json(1)
    })
}

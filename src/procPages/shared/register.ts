import { sameCode, type Id } from '@/common/codes'
import type { Received } from '@/common/received'
import { answered, type Reply } from '@/shell/request'

/** A company as the business register knows it. */
export type RegisterEntry = Received<{
  Name: string
  /** The unified credit code, which is the tax number. */
  CreditCode: string
  Address: string
  Tel: string
  Bank: string
  BankAccount: string
  /** Its state of business, such as 存续 or 注销. */
  Status: string
}>
type QccResult = Received<{ Status: Id; Result: RegisterEntry }>

export type RegisterAnswer = { kind: 'found'; entry: RegisterEntry } | { kind: 'unregistered' } | { kind: 'unreadable' }

function parsed(text: string): QccResult | null {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** The back-end passes the register's answer on as JSON text. A request that failed is unreadable too. */
export function readRegister(reply: Reply<string>): RegisterAnswer {
  const qccResult = answered(reply) && reply.data ? parsed(reply.data) : null
  if (sameCode(qccResult?.Status, 201)) return { kind: 'unregistered' }
  const entry = qccResult?.Result
  const isFound = sameCode(qccResult?.Status, 200) && entry && typeof entry === 'object'
  return isFound ? { kind: 'found', entry } : { kind: 'unreadable' }
}

/** Why an answer was unreadable, for `tellRefusal`. Its data is no text for a user, and "OK" is no reason. */
export function whyUnreadable(reply: Reply<string>) {
  return [reply.message, reply.msg].find((text) => text && !/^\w*$/.test(text) && text !== '成功') || '操作失败!'
}

import { sameCode } from '@/common/codes'
import type { Received } from '@/common/received'
import { servers } from '@/servers'
import { clearSession, currentToken, isExpired } from '@/store/session'
import { useUrl } from '@/store/url'
import { actAs, calledOff, carry, currentAction, GoneOn, runAs, topPage } from './action'
import { checkUpdate } from './app'
import { loadFile } from './loadFile'
import { hold } from './onceAtATime'
import { relaunch } from './pages'
import { traffic } from './preload'
import { storage } from './storage'
import { timeLimit } from './timeLimit'
import { showToast } from './toast'

/** A request that got no answer, or an HTTP status that is none. */
export class Failure {
  constructor(
    readonly errMsg: string,
    readonly statusCode?: number,
    readonly errBody?: unknown,
  ) {}
}

declare const payload: unique symbol
/** For code that takes the replies of any endpoint. */
export interface Envelope<Data> {
  code?: number | string | null
  msg?: string | null
  message?: string | null
  [payload]?: Data
}
/** A back-end's reply, or a `Failure`. Its data can be read once `hasCode` or `answered` has looked at it. */
export type Reply<T = unknown> = Envelope<Received<T>>
/** Even a success may come without data. */
export type Opened<Data> = Envelope<Data> & { data: Data | null | undefined }

/** Why a back-end refuses, in its own words. */
export function reasonIn(reply: unknown) {
  const { msg, message } = (reply ?? {}) as Envelope<unknown>
  return msg || message
}
export function hasCode<Data>(reply: Envelope<Data>, code: number | string): reply is Opened<Data> {
  return sameCode(reply?.code, code)
}
/** For the endpoints that say OK in place of a code. */
export const isOK = <Data>(reply: Envelope<Data>): reply is Opened<Data> => reply.message === 'OK'
/** For the endpoints that are read whatever their code: an answer came, with or without data. */
export function answered<Data>(reply: Envelope<Data>): reply is Envelope<Data> & { data?: Data | null } {
  return !(reply instanceof Failure)
}
/** For the endpoints that answer without an envelope: what they answered, or undefined when nothing came. */
export async function bare<T>(request: Promise<Reply>): Promise<Received<T> | undefined> {
  const reply = await request
  return answered(reply) ? (reply as Received<T>) : undefined
}
/** For those that answer with a bare list. An answer that is none holds no rows, unless it is a refusal. */
export async function bareList<Row>(request: Promise<Reply>): Promise<Received<Row>[] | undefined> {
  const reply = await request
  if (Array.isArray(reply)) return reply
  return answered(reply) && (reply.code === undefined || hasCode(reply, 200)) ? [] : undefined
}

export type Values = { [key: string]: unknown }

const asText = (value: unknown) => (typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value))

/** Lists repeat their key, records go as JSON text, unset values are left out. */
function encodeQuery(values: Values = {}) {
  return Object.entries(values)
    .flatMap(([key, value]) => (Array.isArray(value) ? value : [value]).map((one) => [key, one] as const))
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(asText(value))}`)
    .join('&')
}

export function withQuery(address: string, values?: Values) {
  const query = encodeQuery(values)
  return query ? address + (address.includes('?') ? '&' : '?') + query : address
}

/** Files also travel inside a record's text. */
const holdsFiles = (body: RequestInit['body']) =>
  typeof body === 'string' ? body.length > 100_000 : body instanceof FormData

async function transfer(address: string, init: RequestInit, seconds: number): Promise<unknown> {
  const action = currentAction()
  traffic.requests++
  try {
    const uploader = holdsFiles(init.body) && (await loadFile(() => import('./upload')))
    const response = await (uploader
      ? runAs(action, () => uploader.upload(address, init, seconds))
      : fetch(address, { ...init, signal: timeLimit(seconds) }))
    const text = await response.text()
    let body: unknown = text
    try {
      body = JSON.parse(text)
    } catch {
      // not JSON: stays text
    }
    return response.ok ? (body ?? '') : new Failure(response.statusText, response.status, body)
  } catch (error) {
    return new Failure(String(error))
  } finally {
    traffic.requests--
  }
}

const failureTexts: { [status: number]: string } = {
  400: '请求错误',
  404: '请求地址出错',
  408: '请求超时',
  500: '服务器内部错误!',
  501: '服务未实现!',
  502: '网关错误!',
  503: '服务不可用!',
  504: '网关超时!',
  505: 'HTTP版本不受支持',
}

/** The hosts that may see a token. */
const known = new Set(
  [
    servers.procServerBase,
    servers.zoralServerBase,
    servers.dispatchServerBase,
    servers.pavexServerBase,
    servers.logisticServerBase,
    servers.uploadServerBase,
    servers.uploadServerTestBase,
    servers.imageUploadBase,
    servers.payServerBase,
  ].map((address) => new URL(address).origin),
)

/** Changes when the app goes over to another back-end or sign-in. */
export const backEnd = () => `${useUrl().userType} ${currentToken()}`
/** Whoever waits for this sends nothing more if the app has gone over to another back-end or sign-in meanwhile. */
function follow<T>(start: () => Promise<unknown>) {
  const before = backEnd()
  const action = currentAction()
  const request = start()
  const change = () => (backEnd() === before ? {} : { stranded: true })
  return runAs(action, () => carry(request, change)) as Promise<Reply<T>>
}

interface Request {
  query?: Values
  body?: unknown
  contentType?: string
  /** Without a token, though there may be one. */
  asNobody?: boolean
}

async function send(
  method: string,
  path: string,
  { query, body, contentType = 'application/json', asNobody }: Request,
): Promise<unknown> {
  const action = currentAction()
  const { page, stranded, hasBound, binds, isQuiet } = action
  if (stranded) {
    // Only a form that was still to be sent is missed.
    if (page?.isHeld && !hasBound) showToast(calledOff)
    return new Failure('not sent')
  }
  const sentToken = storage.get('token')
  const address = withQuery(/^https?:/.test(path) ? path : useUrl().BASE_URL + path.replace(/^\/+/, ''), query)
  const authorization = !asNobody && known.has(new URL(address).origin) && currentToken()
  const headers = {
    'Content-Type': contentType,
    'Request-Type': 'wechat',
    ...(authorization && { Authorization: authorization }),
  }
  const init = { method, headers, body: JSON.stringify(body) }
  // What is the same to the letter doesn't go out twice.
  const release = binds ? hold('提交', [[method, address, init.body].join(' ')]) : () => {}
  if (page) page.isOutdated = false
  const reply = await transfer(address, init, 300)
  release()

  const tell = (text: string) => runAs(action, () => showToast(text, { yields: !binds }))
  // A back-end that has gone wrong shows a page in place of an answer.
  if (typeof reply === 'string' && reply.includes('迷失在茫茫人海')) {
    tell('请求失败')
    return new Failure('error page')
  }
  if (reply instanceof Failure) {
    const { statusCode = 0, errBody } = reply
    const isRefused = binds && statusCode >= 400 && statusCode < 500 && statusCode !== 408
    if (isRefused) throw new GoneOn(reasonIn(errBody) || failureTexts[statusCode] || failureTexts[400])
    tell(binds ? '没有收到结果，操作可能已经完成，请先核对' : (failureTexts[statusCode] ?? '网络错误'))
  }
  if (isExpired(reply)) {
    // A remembered password that the back-end no longer knows counts as none.
    if (!sentToken && authorization)
      return runAs(action, () => send(method, address, { body, contentType, asNobody: true }))
    if (isQuiet?.()) throw new GoneOn()
    const isMerchant = ['zoral', 'pavex'].includes(useUrl().userType)
    const reason = (isMerchant && (reply as Reply).msg) || '用户登录过期，请重新登录'
    if (!sentToken) throw new GoneOn(page?.closed ? undefined : reason)
    await endSession(sentToken, reason)
    throw new GoneOn()
  }
  return reply
}

/** A late reply ends nothing once its session is over: the user may be signing in, or have signed in anew. */
async function endSession(sentToken: string, reason: string) {
  if (storage.get('token') !== sentToken) return
  clearSession()
  const patience = new Promise<undefined>((resolve) => setTimeout(resolve, 2000))
  if (await Promise.race([checkUpdate(false), patience])) return
  actAs(undefined, () => showToast(reason))
  setTimeout(() => {
    // Whoever has signed in again by then, or is about to, stays where they are.
    if (storage.get('token') || topPage()?.path.startsWith('/pages/login/')) return
    void actAs(undefined, () => relaunch('/pages/home/home'))
  }, 2000)
}

const ask = <T>(method: string, path: string, request: Request) => follow<T>(() => send(method, path, request))
export const GET = <T>(path: string, query?: Values) => ask<T>('GET', path, { query })
export const POST = <T>(path: string, body?: unknown, query?: Values, contentType?: string) =>
  ask<T>('POST', path, { query, body, contentType })
export const PUT = <T>(path: string, body: unknown) => ask<T>('PUT', path, { body })
export const DELETE = <T>(path: string, body: unknown) => ask<T>('DELETE', path, { body })

/** For what nobody waits for: a toast about its failure would read as if the user's own action had failed. */
export const quietly = <T>(ask: () => T) => runAs({ ...currentAction(), isQuiet: () => true }, ask)

const askOutside = <T>(address: string, init: RequestInit) => follow<T>(() => transfer(address, init, 60))
/** Calls to services outside the back-ends: no token, no headers of ours, and the caller says what a failure means. */
export const direct = {
  UPLOAD: <T>(address: string, body: FormData) => askOutside<T>(address, { method: 'POST', body }),
  GET: <T>(address: string, query?: Values) => askOutside<T>(withQuery(address, query), { method: 'GET' }),
  /** The fields go form-encoded. */
  POST: <T>(address: string, fields?: Values, query?: Values) =>
    askOutside<T>(withQuery(address, query), {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: encodeQuery(fields),
    }),
}

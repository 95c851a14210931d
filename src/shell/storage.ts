import { ofTheTab, type Stored } from '@/store/stored'
import { hasLeft } from './action'

/** What is this tab's own, and what the browser refuses to keep: its store may be full, or switched off. */
export const inMemory = new Map<string, string>()

/** Where the store is switched off, even naming `localStorage` throws. */
function attempt<T>(use: () => T) {
  try {
    return use()
  } catch {
    return undefined
  }
}
const read = (key: string) => inMemory.get(key) ?? attempt(() => localStorage.getItem(key))

/** The sign-in that this tab knows of. */
let ownToken = read('token')

function write(key: string, text?: string) {
  inMemory.delete(key)
  try {
    if (text === undefined) localStorage.removeItem(key)
    else if (key in ofTheTab) inMemory.set(key, text)
    else localStorage.setItem(key, text)
  } catch {
    if (text !== undefined) inMemory.set(key, text)
    attempt(() => localStorage.removeItem(key)) // or the older value would be back at the next start
  }
  if (key === 'token') ownToken = text
}

/** True, once, when another tab has ended or replaced the sign-in. What this tab has kept of it is gone then. */
export function signedOutElsewhere() {
  const before = ownToken
  ownToken = read('token')
  if (!before || before === ownToken) return false
  inMemory.clear()
  return true
}

/** The phone's key-value store. Values keep their type; what is read or written is a copy. A closed page stores nothing. */
export const storage = {
  get<K extends keyof Stored>(key: K): Stored[K] | undefined {
    const text = read(key)
    return text ? attempt(() => JSON.parse(text)) : undefined
  },
  set<K extends keyof Stored>(key: K, value: Stored[K]) {
    if (!hasLeft()) write(key, JSON.stringify(value))
  },
  setAll(values: Partial<Stored>) {
    for (const [key, value] of Object.entries(values)) storage.set(key as keyof Stored, value as never)
  },
  remove(...keys: (keyof Stored)[]) {
    for (const key of keys) write(key)
  },
  /** Empties the store but for the keys to keep, and for what belongs to the phone, not to the person who is signed in. */
  clear(...keep: (keyof Stored)[]) {
    for (const key of [...inMemory.keys(), ...(attempt(() => Object.keys(localStorage)) ?? [])]) {
      if (!key.startsWith('phone.') && !(keep as string[]).includes(key)) write(key)
    }
  },
}

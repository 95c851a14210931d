import type { Stored } from '@/store/stored'

/** What outlives a clear belongs to the phone, not to the person who is signed in. */
const ofThePhone = 'phone.'

/** The phone's key-value store. Values keep their type; what is read or written is a copy. */
export const storage = {
  get<K extends keyof Stored>(key: K): Stored[K] | undefined {
    const text = localStorage.getItem(key)
    try {
      return text === null ? undefined : JSON.parse(text)
    } catch {
      return undefined
    }
  },
  set<K extends keyof Stored>(key: K, value: Stored[K]) {
    if (value === undefined) localStorage.removeItem(key)
    else localStorage.setItem(key, JSON.stringify(value))
  },
  setAll(values: Partial<Stored>) {
    for (const [key, value] of Object.entries(values)) storage.set(key as keyof Stored, value as never)
  },
  remove(...keys: (keyof Stored)[]) {
    for (const key of keys) localStorage.removeItem(key)
  },
  /** Empties the store but for the keys to keep. */
  clear(...keep: (keyof Stored)[]) {
    for (const key of Object.keys(localStorage)) {
      if (!key.startsWith(ofThePhone) && !(keep as string[]).includes(key)) localStorage.removeItem(key)
    }
  },
}

import { asMarkup } from '@/common/asMarkup'
import { answered, hasCode, type Envelope } from '@/shell/request'
import { newestOnly } from './newest'

/** An entry below a suggestion input; without `info` it is the note that nothing was found. */
export interface Suggestion<T> {
  name: string
  /** The name as lists take it, which show markup: many names can be written by anybody. */
  markup?: string
  id?: string | number
  info?: T
  /** What the input shows once the entry is chosen, if not its name. */
  showValue?: string
}
type Answer<T> = Envelope<T[]> | T[] | undefined

interface Looks<T> {
  /** What is said when nothing was found. */
  nothing?: string
  showValue?: (record: T) => string | null | undefined
  /** A second line below the name. */
  note?: (record: T) => string
}

/** What was found; undefined when the search itself failed. Some back-ends answer with the bare list. */
function found<T>(reply: Answer<T>) {
  if (reply === undefined || Array.isArray(reply)) return reply
  if (!answered(reply) || (reply.code !== undefined && !hasCode(reply, 0) && !hasCode(reply, 200))) return undefined
  return Array.isArray(reply.data) ? reply.data : []
}

/**
 * Answers the `focus` and `list` events of a suggestion input. `search` may give nothing for a text that is too short
 * to look for; the list then stays as it is, as it does after a failure.
 */
export function suggest<T extends object & { id?: string | number }>(
  search: (text: string) => Promise<Answer<T>> | undefined,
  nameOf: (record: T) => string | null | undefined,
  { nothing = '没有数据...', showValue, note }: Looks<T> = {},
) {
  const start = newestOnly()
  return async ({ value, callback }: { value: string; callback: (list: Suggestion<T>[]) => unknown }) => {
    const isNewest = start()
    const records = found(await search(value))
    if (!records || !isNewest()) return
    // What has no name can't be chosen.
    const named = records.flatMap((info) => {
      const name = nameOf(info)
      if (!name) return []
      const markup = note ? `<b>${asMarkup(name)}</b><br>${asMarkup(note(info))}` : asMarkup(name)
      return [{ name, markup, id: info.id, info, ...(showValue && { showValue: showValue(info) ?? name }) }]
    })
    callback(named.length ? named : [{ name: nothing, showValue: '' }])
  }
}

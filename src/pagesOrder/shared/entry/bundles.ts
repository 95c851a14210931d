// Some depots keep their own book of bundles. There goods aren't typed in, but matched to a bundle by its code.
import { watch } from 'vue'
import { searchBundles } from '@/api/order/entry'
import type { GoodsLine } from '@/api/order/goods'
import { sameCode, type Id } from '@/common/codes'
import { carry } from '@/shell/action'
import { showToast } from '@/shell/toast'

/** A line with the code that is typed for it, and the depot's bundle that this code has found. */
export type Bundled = GoodsLine & { code: string; match?: GoodsLine }

/** A matched line is what its bundle is. */
export function asMatched<Line extends Bundled>(line: Line): Line {
  if (!line.match) return line
  const { steName, steQuality, steArea, steSpec, quantity, measureName, weight } = line.match
  return { ...line, steName, steQuality, steArea, steSpec, quantity, measureName, weight }
}

const standsForAny = (name?: string | null) => name === '/' || name === '不限'
const agree = (a?: string | null, b?: string | null) => (a ?? '') === (b ?? '') || standsForAny(a) || standsForAny(b)
const fits = (line: GoodsLine, bundle: GoodsLine) =>
  agree(line.steArea, bundle.steArea) && agree(line.steQuality, bundle.steQuality)

const taken = '该捆包号已匹配！'

/** Matches lines to a depot's bundles. A match holds for one code at one depot, and no bundle has two lines. */
export function useBundles(lines: () => Bundled[], depotID: () => Id | null | undefined) {
  /** The look-ups under way. One that has been taken out changes nothing when it is answered. */
  const searches = new Map<Bundled, Promise<unknown>>()
  /** Lines whose code the depot has answered for, with a bundle or without. */
  const answered = new WeakSet<Bundled>()

  function dropMatch(line: Bundled) {
    line.match = undefined
    answered.delete(line)
    searches.delete(line)
  }
  watch(depotID, () => lines().forEach(dropMatch), { flush: 'sync' })

  function type(line: Bundled, code: string) {
    if (code.trim() !== line.code.trim()) dropMatch(line)
    line.code = code
  }
  function refuseCode(line: Bundled, reason: string) {
    line.code = ''
    showToast(reason)
  }
  function take(line: Bundled, [bundle, another]: GoodsLine[]) {
    answered.add(line)
    if (!bundle) refuseCode(line, '该捆包号未查询到数据!')
    else if (another) showToast('捆包号查询不唯一！')
    else if (!fits(line, bundle)) showToast('匹配明细：牌号/钢厂不匹配！')
    else if (lines().some(({ match }) => sameCode(match?.id, bundle.id))) refuseCode(line, taken)
    else line.match = bundle
  }
  function check(line: Bundled) {
    const code = line.code.trim()
    if (!code || line.match || searches.has(line)) return
    if (lines().some((other) => other !== line && other.code.trim() === code)) return refuseCode(line, taken)

    const search: Promise<unknown> = searchBundles(code, depotID() ?? '').then((found) => {
      if (searches.get(line) !== search) return
      searches.delete(line)
      if (found && lines().includes(line)) take(line, found)
    })
    searches.set(line, search)
  }

  /**
   * Looks for the codes that this depot hasn't answered for, and waits for all look-ups. Gives the place of the first
   * line that they leave without a match, else -1.
   */
  async function firstRefused() {
    for (const line of lines()) if (!answered.has(line)) check(line)
    const asked = [...searches.keys()]
    await carry(Promise.all(searches.values()))
    return lines().findIndex((line) => asked.includes(line) && !line.match)
  }
  return { type, check, firstRefused }
}
export type Bundles = ReturnType<typeof useBundles>

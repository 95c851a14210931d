import { binding, currentAction, GoneOn } from './action'
import type { Page } from './pages'

/** What is being filed or paid right now. */
const held = new Set<string>()

/** Ends the action, and says why, while an earlier one of this kind, or for one of these things, is unanswered. */
export function checkEarlier(kind: string, things = ['']) {
  const wanted = things.map((thing) => `${kind} ${thing}`)
  if (wanted.some((one) => held.has(one))) throw new GoneOn(`上一次${kind}正在处理中，请勿重复操作`)
  return wanted
}
/**
 * A submission outlives the page that sent it, and whoever has left that page may think that it came to nothing. So no
 * second one can be sent until the function that this gives is called.
 */
export function hold(kind: string, things?: string[]) {
  const wanted = checkEarlier(kind, things)
  for (const one of wanted) held.add(one)
  return () => {
    for (const one of wanted) held.delete(one)
  }
}
type ThingsOf<Given extends unknown[]> = (...given: Given) => unknown
/**
 * `binding`, for what must not be filed a second time with other fields. `thingsOf` names what a call is about, with
 * commas between several; without it all calls are of one kind.
 */
export const filing = <Given extends unknown[], Answer>(
  kind: string,
  send: (...given: Given) => Promise<Answer>,
  thingsOf: ThingsOf<Given> = () => '',
) =>
  binding(async (...given: Given) => {
    const release = hold(kind, String(thingsOf(...given)).split(','))
    return send(...given).finally(release)
  })
/** The same for an endpoint that moves money: the next try from the same page waits until its user has read what has changed. */
export const paying = <Given extends unknown[], Answer>(
  kind: string,
  send: (...given: Given) => Promise<Answer>,
  thingsOf?: ThingsOf<Given>,
) => filing(kind, (...given: Given) => send(...given).finally(noteTry), thingsOf)
function noteTry() {
  const { page } = currentAction()
  if (page) page.paidFrom = partsOf(page)
}

/** Busy buttons lose their text, links may count the seconds, and the others say how far a list or a file is. */
const passing = '.van-button--loading, .text-button, .end, .busy'
/** What a page shows, but for what comes and goes by itself. */
export function partsOf({ scroller }: Page) {
  const parts = new Map<Node, string | null>()
  const texts = document.createTreeWalker(scroller!, NodeFilter.SHOW_TEXT)
  for (let text = texts.nextNode(); text; text = texts.nextNode())
    if (!text.parentElement!.closest(passing)) parts.set(text, text.nodeValue)
  for (const field of scroller!.querySelectorAll<HTMLInputElement>('input, textarea'))
    parts.set(field, `,${field.value}`)
  return parts
}
export const textOf = (page: Page, parts = partsOf(page)) => [...parts.values()].join('')

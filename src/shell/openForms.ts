import { isOnTop, stack } from './action'
import { findPage, relaunch, returnTo, type Given, type Page } from './pages'
import type { Path } from './routes'

/** Whether the user has left a form only for a look, and goes back to it. */
export const isFormBelow = () => Boolean(stack.at(-2)?.isForm)

const mayClose = (pages: Page[]) => pages.findLast(({ isForm }) => isForm)?.mayLeave() ?? true

/** Asked before the app starts over: no form outlasts that. */
export const mayStartOver = () => mayClose(stack)

/** For a tab or a menu: `relaunch`, once the user has given up any form that would close. */
export async function startOver<P extends Path>(path: P, ...params: Given<P>) {
  if (await mayStartOver()) await relaunch(path, ...params)
}
/** `returnTo`, likewise. */
export async function goTo<P extends Path>(path: P, ...params: Given<P>) {
  const found = findPage(path)
  const closes = (page: Page) => isOnTop(page) || (found && stack.indexOf(page) > stack.indexOf(found))
  if (await mayClose(stack.filter(closes))) await returnTo(path, ...params)
}

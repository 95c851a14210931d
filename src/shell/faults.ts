import { currentAction, GoneOn, runAs } from './action'
import { showToast } from './toast'

/** For what our own code throws. The toast takes the place of a loading sign or a mask that it has left behind. */
export function reportFault(error: unknown) {
  if (error instanceof GoneOn) {
    // Also for whoever has left.
    if (error.message) runAs({ ...currentAction(), hasBound: true }, () => showToast(error.message))
    return
  }
  console.error(error)
  showToast('操作失败!')
}

/** A loader that throws has failed like one that got no answer. */
export async function orNothing<T>(load: () => Promise<T>) {
  try {
    return await load()
  } catch (error) {
    if (!(error instanceof GoneOn)) console.error(error)
    return undefined
  }
}

/** Where Vue has caught an error: it tells that in words during development, and by a number in a built app. */
export const whileDrawing = (where: string) =>
  /^(setup function|render function|component update)$|-(0|1|15)$/.test(where)

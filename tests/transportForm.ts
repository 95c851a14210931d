/*
 * Opens a transport form in the app and returns the app's own helpers together with steps for this
 * form. The steps find fields by label and buttons by text, much as a user would. Each waits for
 * the app before it resolves, so await one before starting the next.
 */
import { kinds, type Kind } from '@/pagesOrder/shared/transport/kinds'
import { back, stack } from '@/shell/pages'
import { openSystem } from './openApp'

export const pile = () => stack.slice(1).map(({ path }) => path.replace('/pagesOrder/', ''))

/** The form of a carrier's or a short transport, with the steps that fill it in. */
export async function openForm(kind: Kind, orderID: number) {
  const app = await openSystem('zoral')
  await app.open(kinds[kind].form, { orderID })
  // Held from the opening, so pullDown still fires on the form when another page lies above it.
  const page = stack.at(-1)!
  async function pick(label: string, name: string) {
    app.field(label).dispatchEvent(new Event('focus'))
    await app.settle()
    await app.tap(name)
  }
  async function openPicker(label: string) {
    app.field(label).click()
    await app.settle()
  }
  async function pickContact(name: string) {
    await openPicker('联系人')
    await app.tap(name)
  }
  return {
    ...app,
    pick,
    openPicker,
    pickContact,
    value: (label: string) => app.field(label).value,
    async tick(...lines: number[]) {
      // Positions count from 0, and the boxes are looked up again after each click has settled.
      for (const at of lines) {
        app.top().querySelectorAll<HTMLElement>('.goods [role=checkbox]')[at]!.click()
        await app.settle()
      }
    },
    async fillIn() {
      await pick('承运单位', '无锡岑通物流有限公司')
      await pickContact('马建国')
      await app.tap('配车')
      for (const label of ['提货日期', '到货日期']) {
        // A date already filled in is kept; an empty one takes whatever the picker opens on.
        if (app.field(label).value) continue
        await openPicker(label)
        await app.tap('确定')
      }
    },
    async pullDown() {
      await page.fire('pullDown')
      await app.settle()
    },
    async goBack() {
      await back()
      await app.settle()
    },
    lastQuery: async (path: string) => (await app.sent(path)).at(-1)?.query,
  }
}

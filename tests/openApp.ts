import { flushPromises, mount } from '@vue/test-utils'
import { closeToast } from 'vant'
import { afterAll, onTestFinished, vi } from 'vitest'
import App from '@/App.vue'
import type { System } from '@/composables/systems'
import { enterAs } from '@/gallery/enterAs'
import { preloads } from '@/pageTable'
import { layers } from '@/shell/layers'
import { back, openPage, stack, type ParamsOf, type Path } from '@/shell/pages'
import { findRoute } from '@/shell/routes'
import { inMemory, storage } from '@/shell/storage'
import { dropToast } from '@/shell/toast'
import { start } from '@/start'
import type { Stored } from '@/store/stored'
import { createSandbox, type Sent, type Steered } from '../sandbox/app'
import { FileRequest } from './fileRequest'

// Frames load nothing here, and say so at length.
const create = document.createElement.bind(document)
vi.spyOn(document, 'createElement').mockImplementation((tag: string) => create(tag === 'iframe' ? 'object' : tag))

// Fetching ahead would compile whole packages behind the tests, and their own screens would wait for that.
for (const path of Object.keys(preloads)) delete preloads[path]

// No frames are drawn here, so screens load as in a hidden app: at once.
Object.defineProperty(document, 'visibilityState', { value: 'hidden' })

/** Goes on while a test holds the clock. */
const later = setTimeout

// Vant goes on measuring its bars for 300 ms after drawing them: the page must still be there.
afterAll(() => new Promise((resolve) => setTimeout(resolve, 350)))

type ChosenFile = [name: string, size?: number]

/**
 * The whole app on its entry page, with what is stored on the phone; its requests go to a fresh sandbox in this process.
 * Fields are found by their label or placeholder, everything else by its text, on the top page or what lies over it.
 */
export async function openApp(stored: Partial<Stored> = {}) {
  const sandbox = createSandbox()
  const control = async (path: string, body?: object) =>
    (
      await sandbox.request(`/sandbox/control/${path}`, {
        method: body ? 'POST' : 'GET',
        body: body && JSON.stringify(body),
      })
    ).json()
  await control('staff', { decide: 'never' })
  let unanswered = 0
  const held: { path: string; released: Promise<void> }[] = []
  vi.stubGlobal('fetch', async (url: URL | string, init?: RequestInit) => {
    const hold = held.find(({ path }) => String(url).includes(path))
    if (hold) held.splice(held.indexOf(hold), 1)
    else unanswered++
    const response = await sandbox.request(String(url), init)
    if (hold) await hold.released
    else unanswered--
    return response
  })
  vi.stubGlobal('XMLHttpRequest', FileRequest)

  storage.clear()
  localStorage.clear()
  inMemory.clear()
  storage.setAll(stored)
  // The app catches what its code throws and only logs it. That fails a test, unless the test takes it.
  const thrown: Error[] = []
  const logged = vi.spyOn(console, 'error').mockImplementation((...told) => {
    if (told[0] instanceof Error) thrown.push(told[0])
    else console.warn(...told)
  })
  onTestFinished(() => {
    logged.mockRestore()
    if (thrown.length) throw thrown[0]
  })
  // An earlier test that held the clock may have left a toast that can't fade.
  closeToast(true)
  dropToast({ all: true })
  for (const toast of document.querySelectorAll('.van-toast')) toast.remove()
  await start()
  const app = mount(App, { attachTo: document.body })
  onTestFinished(() => {
    app.unmount()
    closeToast(true)
  })

  /** Waits until all is answered and drawn, but for what a test holds back. */
  const settle = async () => {
    do {
      await vi.dynamicImportSettled()
      for (let i = 0; i < 4; i++) {
        await flushPromises()
        await new Promise((resolve) => later(resolve)) // what waits for the next moment
        if (vi.isFakeTimers()) await vi.advanceTimersByTimeAsync(0)
      }
    } while (unanswered)
  }
  /** Where the user's taps go: an open dialog or sheet, else the top page. */
  const top = (): Element => {
    const over = layers.some(({ open }) => open.value)
    const shown = [...document.querySelectorAll('.van-dialog, .van-popup:not(.van-toast)')].filter(
      (node) => (node as HTMLElement).style.display !== 'none',
    )
    return (over && shown.at(-1)) || [...document.querySelectorAll('.page')].at(-1)!
  }
  /** The text of an element, without what it hides. */
  const visibleText = (element: Element) => {
    const copy = element.cloneNode(true) as Element
    for (const hidden of copy.querySelectorAll('[style*="display: none"]')) hidden.remove()
    return copy.textContent
  }
  const clean = (text: string | null | undefined) => (text ?? '').replace(/\s+/g, ' ').trim()
  const field = (label: string) => {
    const found = [...top().querySelectorAll<HTMLInputElement>('input, textarea, button.picked')].find(
      (input) =>
        input.placeholder?.includes(label) ||
        (!input.matches('button') && input.getAttribute('aria-label')?.includes(label)) ||
        clean(input.closest('.van-field')?.querySelector('.van-field__label')?.textContent) === label,
    )
    if (!found) throw new Error(`no field ${label} in: ${clean(top().textContent)}`)
    return found
  }
  await settle()
  const forget = () => sandbox.request('/sandbox/control/requests', { method: 'DELETE' })
  await forget() // what the start has sent

  const opened = {
    settle,
    /** As if what the pages have sent had been on its way for long, so that they can be left. */
    outwait() {
      for (const page of stack) page.sentAt = 0
    },
    /** Moves held timers on. */
    async pass(ms: number) {
      await vi.advanceTimersByTimeAsync(ms + 10) // an uncovered page shows a moment later
      await settle()
    },
    text: () => clean(visibleText(top())),
    toast: () => clean(document.querySelector('.van-toast:not([style*="display: none"])')?.textContent),
    top,
    field,
    /** Holds back the answer to the next request of a path, until the function that it gives is called. */
    hold(path: string) {
      let release = () => {}
      held.push({ path, released: new Promise((resolve) => (release = resolve)) })
      return () => {
        release()
        return settle()
      }
    },
    /** Answers the next request of a path otherwise than the sandbox would. */
    steer: (reply: Steered) => control('replies', reply),
    /** Has the platform's staff decide all that waits. Without this they decide nothing. */
    decide: () => control('staff', { decide: 'now' }),
    /** The requests so far whose path ends so, or is like that. */
    sent: async (path: string | RegExp = ''): Promise<Sent[]> =>
      ((await control('requests')) as Sent[]).filter((request) =>
        typeof path === 'string' ? request.path.endsWith(path) : path.test(request.path),
      ),
    async type(label: string, text: string) {
      const input = field(label)
      input.value = text
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await settle()
    },
    /** Types, and leaves the field. */
    async enter(label: string, text: string): Promise<void> {
      await opened.type(label, text)
      field(label).dispatchEvent(new Event('blur'))
      await settle()
    },
    /** Taps what reads so: the innermost element with exactly this text, else one that contains it. */
    async tap(text: string, nth = 0) {
      const nodes = [...top().querySelectorAll<HTMLElement>('*')].filter(
        (node) => !node.closest('[style*="display: none"]'),
      )
      const reads = (node: Element) => clean(node.getAttribute('aria-label') ?? node.textContent)
      const innermost = (list: HTMLElement[]) =>
        list.filter((node) => !list.some((other) => other !== node && node.contains(other)))
      const exact = innermost(nodes.filter((node) => reads(node) === text && !node.querySelector('.picked')))
      const target = exact[nth] ?? innermost(nodes.filter((node) => reads(node).includes(text)))[nth]
      if (!target) throw new Error(`nothing here reads ${text}: ${clean(top().textContent)}`)
      const button = target.closest('button') ?? target // a form is sent by its button, not by what stands in it
      button.click()
      await settle()
    },
    takeErrors: () => thrown.splice(0).map(({ message }) => message),
    /** Forgets what was sent. */
    forget,
    /** Answers the phone's chooser with files of these names and sizes; only Latin names reach the sandbox whole. */
    async choose(...files: ChosenFile[]) {
      const input = document.querySelector<HTMLInputElement>('body > input[type=file]')
      if (!input) throw new Error('no chooser is open')
      Object.defineProperty(input, 'files', {
        value: files.map(([name, size = 9]) => new File(['x'.repeat(size)], name)),
      })
      input.dispatchEvent(new Event('change'))
      await settle()
    },
    /** Adds files to the uploader of the page. */
    async upload(...files: ChosenFile[]): Promise<void> {
      await opened.tap('添加附件')
      await opened.tap('从相册选择')
      await opened.choose(...files)
    },
    /** Comes back to the page, and submits while it still loads: the new record is there before the question is answered. */
    async submitWhileLoading(path: string, record: object) {
      await opened.steer({ backend: 'zoral', path, body: record })
      const arrive = opened.hold(path)
      await opened.open('/pages/home/notice')
      void back()
      await settle()
      await opened.tap('提交')
      await arrive()
      await opened.tap('确定')
    },
    /** Opens a screen above the top one, as another screen would. */
    async open<P extends Path>(path: P, params?: ParamsOf<P>) {
      const answer = (openPage as (path: Path, params?: object) => Promise<unknown>)(path, params)
      await settle()
      return { answer }
    },
  }
  return opened
}
/**
 * To be awaited at the top of a file, where no time limit runs. A screen is compiled when it is first opened, which on a
 * busy machine takes longer than a test may.
 */
export const loadScreens = (...paths: Path[]) =>
  Promise.all([
    import('@/shell/layers/DialogBox.vue'),
    ...['/pages/home/home', ...paths].map(async (path) => (await findRoute(path))!.load()),
  ])
/** From here on the test moves the timers on; with `shouldAdvanceTime` they also run by themselves. */
export function holdTimers(options?: { shouldAdvanceTime: true }) {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], ...options })
  onTestFinished(async () => {
    // A page that is about to be shown would keep those of all later tests waiting.
    if (vi.isFakeTimers()) await vi.advanceTimersByTimeAsync(10)
    vi.useRealTimers()
  })
}
/** From here on the end of every list is in view, so that all of its pages come. */
export const seeListEnds = () =>
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(private tell: (entries: object[]) => void) {}
      // A busy phone tells several changes at once, the newest last.
      observe = () => this.tell([{ isIntersecting: false }, { isIntersecting: true }])
      unobserve = () => {}
      disconnect = () => {}
    },
  )
/** The app as a signed-in user of a system has it; without an account, one that may do everything there. */
export async function openSystem(system: System, account?: string) {
  const app = await openApp()
  await enterAs(system, account)
  await app.forget()
  return app
}
export type OpenedApp = Awaited<ReturnType<typeof openApp>>

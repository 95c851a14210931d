/*
 * Holds the legal pages of the app against the HTML that the build plugin writes for the same
 * texts. The plugin's hook is run by hand and what it emits is parsed into documents, while the
 * app's page is opened by its route. Both sides are reduced to lists of paragraph texts, which
 * must agree except for the listed extras of the built file.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { legalPages } from '../../../../build/legalPages'
import { openApp } from '../../../../tests/openApp'

/** The pages outside of the app, as the build writes them. */
async function builtPages() {
  const env: { [name: string]: any } = import.meta.env
  const { generateBundle } = legalPages({ ...env, APP_PLATFORM_SITE_URL: settings.platformSiteUrl })
  const files: { [name: string]: Document } = {}
  const emitFile = ({ fileName, source }: { fileName: string; source: string }) =>
    (files[fileName] = new DOMParser().parseFromString(source, 'text/html'))
  // The hook emits through its `this`, so an object with nothing but emitFile takes the place of
  // the bundler's context.
  await (generateBundle as () => Promise<void>).call({ emitFile } as never)
  return files
}
const paragraphs = (place: ParentNode) => [...place.querySelectorAll('h1, h2, p')].map((node) => node.textContent!)
/**
 * '10.2 账户注销' becomes '账户注销', so paragraphs still match where the extra ones have shifted the
 * numbering.
 */
const withoutNumber = (text: string) => text.replace(/^[\d.]+ /, '')

test.each([
  {
    route: '/pages/login/seriveRule',
    file: 'static/serviceRule/index.html',
    title: 'Tevrin网用户服务协议',
    chapters: 14,
    more: [/^10\.2 账户注销/],
  },
  {
    route: '/pages/login/privacyRule',
    file: 'static/privacyRule/index.html',
    title: 'Tevrin网隐私政策',
    chapters: 9,
    more: [/^订单信息具体包括/, /^网络信标是/],
  },
] as const)('$title reads the same in the app and outside of it, where it explains more', async (text) => {
  const app = await openApp()
  await app.open(text.route)
  const outside = (await builtPages())[text.file]!
  expect([app.top().querySelector('header')!.textContent, outside.title]).toEqual([text.title, text.title])

  const inApp = paragraphs(app.top().querySelector('article')!)
  const common = new Set(inApp.map(withoutNumber))
  const all = paragraphs(outside)
  const more = all.filter((paragraph) => !common.has(withoutNumber(paragraph)))
  expect(more).toEqual(text.more.map((start) => expect.stringMatching(start)))
  // A set overlooks repeats and what is lacking outside; the count catches both.
  expect(all).toHaveLength(inApp.length + more.length)
  expect(inApp.join()).not.toMatch(/undefined|\*\*/)
  // '3. ' opens a chapter, '3.1 ' doesn't, as a space has to follow the first dot.
  expect(inApp.filter((paragraph) => /^\d+\. /.test(paragraph))).toHaveLength(text.chapters)

  for (const link of outside.querySelectorAll('a')) {
    expect(outside.querySelector(link.hash)!.textContent).toBe(link.textContent)
  }
})

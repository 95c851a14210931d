/*
 * Checks the recharge agreement where it is drawn: on its own page and in the drawer of the
 * recharge screen. Both tests collect the trimmed texts below `.legal-text` on the top page, so
 * that the two renderings can be compared entry by entry.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { loadScreens, openSystem, type OpenedApp } from '../../../tests/openApp'

await loadScreens('/pagesOrder/payment/pavexxieyi', '/pavexPages/business/wxrecharge')
const texts = (app: OpenedApp, selector: string) =>
  [...app.top().querySelectorAll(`.legal-text ${selector}`)].map((node) => node.textContent.trim())

test('the agreement counts its articles through its chapters, and states the tax scale', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesOrder/payment/pavexxieyi')
  // Texts without a chapter or article number at their start yield an empty array, which flatMap
  // drops.
  const numbers = texts(app, '> *').flatMap((text) => /^第(.+?[章条]) /.exec(text)?.[1] ?? [])
  expect(numbers.join(' ')).toBe(
    '一章 一条 二条 三条 二章 四条 五条 三章 六条 七条 八条 四章 九条 五章 十条 十一条 六章 十二条 七章 十三条 八章 十四条 十五条',
  )
  expect(texts(app, 'td:nth-child(n+3)')).toEqual(['20', '0', '30', '2000', '40', '7000'])
  expect(app.text()).toContain(settings.platformCorpName)
  expect(app.text()).toContain(settings.serviceHotline)
})

test('the drawer draws the agreement once it is opened, with shorter titles and without the first note', async () => {
  const app = await openSystem('pavex')
  await app.open('/pavexPages/business/wxrecharge')
  expect(texts(app, '> *')).toEqual([])
  await app.tap('《Pavex充值协议》')
  const inDrawer = texts(app, '> *')
  expect(app.top().querySelector('[role=checkbox]')!.getAttribute('aria-checked')).toBe('false')

  await app.open('/pagesOrder/payment/pavexxieyi')
  const onPage = texts(app, '> *')
  expect(inDrawer).not.toEqual(onPage)
  // The page's text is turned into the drawer's: entries starting with ① go, and chapters two to
  // five lose a leading Pavex from their titles.
  expect(inDrawer).toEqual(
    onPage.filter((text) => !text.startsWith('①')).map((text) => text.replace(/^(第[二三四五]章 )Pavex/, '$1')),
  )
})

/*
 * Checks the legal wording of the guarantee pages and the way to them from the menu. The agreement
 * is tested as data and the letter as a rendered page, whose paragraphs are then compared with the
 * page that the build plugin emits, so that the two can't drift apart.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { guaranteeLetterPage } from '../../../build/legalPages'
import { loadScreens, openSystem } from '../../../tests/openApp'
import agreement from './form/agreement'

const menu = '/pagesGuarantee/guarantee/index'
await loadScreens(menu, '/pagesGuarantee/guarantee/totalApply', '/pagesGuarantee/guarantee/totalCustomers')

const texts = (place: ParentNode, selector: string) => [...place.querySelectorAll(selector)].map((n) => n.textContent!)

test('the agreement has its opening and seven articles, and names the operator', () => {
  // Each 1 begins an article and the zeros after it are its paragraphs; the leading 00 is the
  // opening.
  expect(agreement.data.map(({ id }) => id).join('')).toBe('00' + '100' + '10' + '10' + '10' + '100' + '10' + '1000')
  expect(agreement.data[0]!.info).toContain(settings.platformCorpName)
  // A missing setting in a template string would turn into the word undefined.
  expect(JSON.stringify(agreement)).not.toContain('undefined')
})

test('the letter has thirteen clauses, blanks to fill in and two columns to sign', async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesGuarantee/guarantee/guarPage')
  const letter = app.top().querySelector('article')!
  const paragraphs = [...letter.children].filter((node) => node.matches('p'))
  // Takes the numeral between 第 and 条; a paragraph that isn't a clause becomes a dash.
  const clauses = paragraphs.map((node) => /^第(.+?)条 /.exec(node.textContent!)?.[1] ?? '-')
  expect(clauses.join(' ')).toBe('- - - 一 二 三 四 五 六 七 八 九 十 - 十一 十二 十三')
  // One digit per paragraph, in the order of the line above: four blanks in the third, two in
  // clause 二, one each in 九 and 十. A paragraph with ten blanks would break this notation.
  expect(paragraphs.map((node) => node.querySelectorAll('.blank').length).join('')).toBe('10402000000110000')
  expect(paragraphs[1]!.textContent).toBe(`${settings.platformCorpName}：`)
  expect(texts(letter, 'footer > div')).toEqual([
    '保证人（签字）：身份证号：联系电话：联系地址：年月日',
    '核保人：核保人（签字）：年月日',
  ])
  expect(letter.textContent).not.toMatch(/undefined|\*|_/)
})

test("the menu's template is the letter, as the sandbox's picture host serves it", async () => {
  const app = await openSystem('zoral')
  await app.open('/pagesGuarantee/guarantee/guarPage')
  const inApp = texts(app.top(), 'article p')
  await app.open(menu)
  expect(app.text()).toContain('6200 0000 1234 0000')
  await app.tap('保证函模板')
  const answer = await fetch(app.top().querySelector('object')!.getAttribute('src')!)

  const built: { [address: string]: string } = {}
  // Stands in for the bundler's plugin context and keeps emitted files under a leading slash, so
  // that the redirect's Location can look them up.
  const emitFile = ({ fileName, source }: { fileName: string; source: string }) => (built[`/${fileName}`] = source)
  await (guaranteeLetterPage(import.meta.env).generateBundle as () => Promise<void>).call({ emitFile } as never)
  const served = built[`${answer.headers.get('Location')}/index.html`]!
  expect(texts(new DOMParser().parseFromString(served, 'text/html'), 'p')).toEqual(inApp)
})

test.each([
  ['总额申请', '电子邮箱'],
  ['客户担保申请', '担保单位'],
])('%s opens its form above the menu', async (entry, label) => {
  const app = await openSystem('zoral')
  await app.open(menu)
  await app.tap(entry)
  expect(app.text()).toContain(label)
  await app.tap('返回')
  expect(app.text()).toContain('绑定银行账号')
})

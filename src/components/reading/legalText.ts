import { h, type VNode } from 'vue'

/** A contract or policy. What stands between ** is bold, a row of _ is a blank to fill in by hand; the numbers come by themselves. */
export interface LegalText {
  title: string
  version?: string
  /** Where it is signed: a line at the right, under the title. */
  place?: string
  intro: string[]
  /** A table of contents leads to the chapters. */
  contents?: boolean
  /** Chapters are 第一章 and on, and clauses 第一条 and on through the whole text, in place of 1. and 1.1. */
  articles?: boolean
  /** Chapters are 一、 and on. Their parts are meant to be plain paragraphs. */
  worded?: boolean
  /** A text of one chapter needs no title for it. */
  chapters: { title?: string; parts: (Part | false)[] }[]
  /** At the foot, a column for each who signs: what they fill in, and a date. */
  signatures?: string[][]
}
/** A clause, the points that belong to the clause above (`flush`: not indented), a paragraph without a number, or a table. */
type Part = string | string[] | { flush: string[] } | { plain: string } | Table
interface Table {
  head: string[]
  rows: string[][]
}

/** In the app and on pages outside of it. */
export function drawLegalText(legal: LegalText) {
  const { title, version, place, intro, contents, articles, worded, chapters, signatures } = legal
  const headings = chapters.map((chapter, at) => {
    const number = articles ? `第${inWords(at + 1)}章 ` : worded ? `${inWords(at + 1)}、` : `${at + 1}. `
    return { id: `chapter${at + 1}`, text: chapter.title && number + chapter.title }
  })
  let article = 0
  const nextArticle = () => h('strong', `第${inWords(++article)}条 `)
  return h('article', { class: 'legal-text' }, [
    h('h1', title),
    version && h('p', { class: 'version' }, version),
    place && paragraph(place, undefined, 'place'),
    ...intro.map((text) => paragraph(text)),
    contents &&
      h(
        'nav',
        { 'aria-label': '目录' },
        headings.map(({ id, text }) => h('a', { href: `#${id}` }, text)),
      ),
    ...chapters.flatMap(({ parts }, at) => {
      const { id, text } = headings[at]!
      let clause = 0
      const nextClause = () => numeral(`${at + 1}.${++clause} `)
      const heading = text && h('h2', { id }, text)
      return [heading, ...parts.flatMap((part) => drawPart(part, articles ? nextArticle : nextClause))]
    }),
    signatures && h('footer', signatures.map(signature)),
  ])
}

function drawPart(part: Part | false, nextNumber: () => VNode) {
  if (!part) return []
  if (typeof part === 'string') return paragraph(part, nextNumber())
  if (Array.isArray(part)) return part.map((text, at) => paragraph(text, numeral(`(${at + 1})`), 'point'))
  if ('flush' in part) return part.flush.map((text, at) => paragraph(text, numeral(`(${at + 1}) `)))
  return 'plain' in part ? paragraph(part.plain) : table(part)
}

const numeral = (text: string) => h('span', { class: 'number' }, text)

const paragraph = (text: string, number?: VNode, look?: string) =>
  h('p', { class: look }, [
    number,
    ...text.split('**').flatMap((piece, at) => (at % 2 ? h('strong', withBlanks(piece)) : withBlanks(piece))),
  ])

/** Each _ makes room for one Chinese character. */
const withBlanks = (text: string) =>
  text
    .split(/(_{2,})/)
    .map((piece, at) => (at % 2 ? h('span', { class: 'blank', style: { width: `${piece.length}em` } }) : piece))

const signature = (labels: string[]) =>
  h('div', [
    ...labels.map((label) => h('p', { class: 'line' }, `${label}：`)),
    paragraph('___年__月__日', undefined, 'date'),
  ])

function table({ head, rows }: Table) {
  const row = (texts: string[], cell: 'th' | 'td') =>
    h(
      'tr',
      texts.map((text) => h(cell, text)),
    )
  const body = rows.map((texts) => row(texts, 'td'))
  return h('div', { class: 'table' }, h('table', [h('thead', row(head, 'th')), h('tbody', body)]))
}

/** 1 to 99. */
function inWords(count: number) {
  const digits = ['', ...'一二三四五六七八九']
  const tens = Math.floor(count / 10)
  return `${tens > 1 ? digits[tens] : ''}${tens ? '十' : ''}${digits[count % 10]}`
}

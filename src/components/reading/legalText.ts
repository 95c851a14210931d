import { h } from 'vue'

/** A contract or policy. What stands between ** is bold; the numbers come by themselves. */
export interface LegalText {
  title: string
  version?: string
  intro: string[]
  /** A table of contents leads to the chapters. */
  contents?: boolean
  chapters: { title: string; parts: (Part | false)[] }[]
}
/** A clause, the points that belong to the clause above, or a paragraph without a number. */
type Part = string | string[] | { plain: string }

/** In the app and on pages outside of it. */
export function drawLegalText({ title, version, intro, contents, chapters }: LegalText) {
  const headings = chapters.map((chapter, at) => ({ id: `chapter${at + 1}`, text: `${at + 1}. ${chapter.title}` }))
  return h('article', { class: 'legal-text' }, [
    h('h1', title),
    version && h('p', { class: 'version' }, version),
    ...intro.map((text) => paragraph(text)),
    contents &&
      h(
        'nav',
        { 'aria-label': '目录' },
        headings.map(({ id, text }) => h('a', { href: `#${id}` }, text)),
      ),
    ...chapters.flatMap(({ parts }, at) => {
      const { id, text } = headings[at]!
      return [h('h2', { id }, text), ...drawParts(parts, at + 1)]
    }),
  ])
}

function drawParts(parts: (Part | false)[], chapter: number) {
  let clause = 0
  return parts.flatMap((part) => {
    if (!part) return []
    if (Array.isArray(part)) return part.map((text, at) => paragraph(text, `(${at + 1})`, 'point'))
    return typeof part === 'string' ? paragraph(part, `${chapter}.${++clause} `) : paragraph(part.plain)
  })
}

const paragraph = (text: string, number?: string, look?: string) =>
  h('p', { class: look }, [
    number && h('span', { class: 'number' }, number),
    ...text.split('**').map((piece, at) => (at % 2 ? h('strong', piece) : piece)),
  ])

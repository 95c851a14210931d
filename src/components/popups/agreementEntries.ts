const paragraph = (info: string) => ({ id: 0, info })
const heading = (info: string) => ({ id: 1, info })

/** A text as the agreement dialog takes it: the opening, then each heading with its paragraphs. */
export const entries = (opening: string[], articles: Record<string, string[]>) => [
  ...opening.map(paragraph),
  ...Object.entries(articles).flatMap(([name, texts]) => [heading(name), ...texts.map(paragraph)]),
]

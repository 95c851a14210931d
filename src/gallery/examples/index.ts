import components from './components'
import dispatchPages from './dispatchPages'
import type { Example, Examples } from './example'
import logisticPages from './logisticPages'
import pages from './pages'
import pagesCustomized from './pagesCustomized'
import pagesGuarantee from './pagesGuarantee'
import pagesOrder from './pagesOrder'
import pagesReview from './pagesReview'
import pavexPages from './pavexPages'
import procPages from './procPages'

const examples: { [path: string]: Example<object> | undefined } = {
  ...pages,
  ...components,
  ...procPages,
  ...pavexPages,
  ...dispatchPages,
  ...logisticPages,
  ...pagesOrder,
  ...pagesCustomized,
  ...pagesReview,
  ...pagesGuarantee,
} satisfies Examples<string>

/** What a screen is opened with when nobody says; undefined when the sandbox was asked and gave nothing. */
export async function exampleOf(path: string): Promise<object | undefined> {
  const example = examples[path] ?? {}
  return typeof example === 'function' ? example() : example
}

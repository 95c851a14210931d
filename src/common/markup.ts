import DOMPurify from 'dompurify'
import { readAddress } from './address'

const list = (names: string) => names.split(' ')
const allowed = {
  ALLOWED_TAGS: list(
    'b strong i em u s strike del sub sup br hr p div span font h1 h2 h3 h4 h5 h6 pre blockquote ' +
      'ul ol li dl dt dd table caption colgroup col thead tbody tfoot tr th td img a',
  ),
  ALLOWED_ATTR: list('class style color size width height colspan rowspan src alt href'),
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  FORCE_BODY: true, // else the tests' DOM, which sanitises nothing, loses what stands before the first tag
}
const isWeb = (address: string | null, base?: string) =>
  address !== null && /^https?:$/.test(readAddress(address, base)?.protocol ?? '')

const purifier = DOMPurify(window)
purifier.addHook('afterSanitizeAttributes', (node) => {
  if (!isWeb(node.getAttribute('href'))) node.removeAttribute('href')
  // Pictures may also be the app's own.
  if (!isWeb(node.getAttribute('src'), location.href)) node.removeAttribute('src')

  // Any other class would be one of the app's own, and may cover the screen.
  if (node.classList.contains('b')) node.className = 'b'
  else node.removeAttribute('class')

  const { style } = node as HTMLElement
  const { color, fontSize, fontWeight, textAlign, textDecorationLine } = style
  node.removeAttribute('style')
  style.color = color
  // Notices are written for large screens, some of them in tiny letters.
  if (fontSize) style.fontSize = `max(var(--size-note), ${fontSize})`
  // Cheap phones have no other weights for Chinese.
  if (fontWeight) style.fontWeight = fontWeight.startsWith('bold') || Number(fontWeight) >= 600 ? 'bold' : 'normal'
  style.textAlign = textAlign
  style.textDecorationLine = textDecorationLine
})

/** What may be shown of markup from outside: text with its headings and emphasis, lists, tables, pictures and links. */
export const sanitise = (markup: string) => purifier.sanitize(markup, allowed)

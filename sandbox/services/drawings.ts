/**
 * Draws people, ID cards and papers as SVG text, each on the grey ground, 360 wide, that `svg`
 * lays under a body. The card sides and the signed letter are built once on loading; other papers
 * are built when `drawingOf` finds a fitting word in a file name. It gives undefined for other
 * names, so callers need a picture of their own for those.
 */
const svg = (height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="360" height="${height}" viewBox="0 0 360 ${height}" font-family="sans-serif" fill="#16202e">
  <rect width="360" height="${height}" fill="#eef1f5"/>${body}</svg>`

const lines = (path: string) => `<path d="${path}" stroke="#b4bdc9" stroke-width="8"/>`

/**
 * `x` and `y` are the middle of the stamp, as its frame runs from -44 to 44 and -24 to 24 around
 * them.
 */
const stamp = (x: number, y: number) => `<g transform="translate(${x} ${y}) rotate(-12)" fill="#c8281e">
  <rect x="-44" y="-24" width="88" height="48" rx="6" fill="none" stroke="#c8281e" stroke-width="3"/>
  <text y="11" font-size="30" font-weight="bold" text-anchor="middle">样本</text></g>`

/**
 * Only a fragment, without an `svg` element, so it can fill a whole picture or be scaled down into
 * the card's photo.
 */
const person = `<rect width="360" height="360" fill="#dfe6ef"/>
  <g fill="#8496ac"><circle cx="180" cy="132" r="66"/><path d="M48 360a132 132 0 0 1 264 0"/></g>
  <text x="180" y="318" font-size="48" font-weight="bold" text-anchor="middle" fill="#fff">样本</text>`

/** What counts stands in the middle, since small pictures are cut to squares. */
const idCard = (side: string, body: string) =>
  svg(228, `<text x="76" y="50" font-size="24">身份证${side}</text>${body}`)
const front = idCard(
  '正面',
  `${lines('M76 88h80M76 116h110M76 144h110M76 190h212')}
  <svg x="204" y="76" width="84" height="84" viewBox="0 0 360 360">${person}</svg>`,
)
const back = idCard('反面', lines('M76 150h212M76 182h140') + stamp(236, 94))

/**
 * Long titles shrink to fit: three characters stay at the limit of 44, seven get 210 / 7 = 30.
 */
const paper = (title: string, foot = stamp(270, 340)) =>
  svg(
    420,
    `<text x="180" y="80" font-size="${Math.min(44, 210 / title.length)}" font-weight="bold" text-anchor="middle">${title}</text>
  ${lines('M32 124h140M32 152h296M32 176h296M32 200h220M32 236h296M32 260h160')}${foot}`,
  )

export const signedLetter = paper(
  '保证函',
  `<ellipse cx="150" cy="342" rx="14" ry="19" fill="#c8281e" opacity=".4"/>
  <g font-size="13"><text x="32" y="346">保证人（签字）：示例</text><text x="200" y="346">核保人（签字）：示例</text></g>`,
)

/** What a picture of this name shows, if that is a person, an ID card or a paper. */
export function drawingOf(fileName: string) {
  // Drops a closing number and suffix, so "合同12.jpg" becomes "合同" and the tests for endings work.
  // `<` and `&` go too, since the name is put into the markup.
  const name = fileName.replace(/\d*\.\w+$|[<&]/g, '')
  if (name.endsWith('人员')) return svg(360, person)
  if (name.includes('身份证')) return name.endsWith('反面') ? back : front
  if (/[证照书函单票]$|证明|合同|报告|资料|流水/.test(name)) return paper(name)
}

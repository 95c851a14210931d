/*
 * Measures pages in narrow windows, with other fonts and with enlarged text, and fails where
 * figures wrap, collide or run out of view. `grids` examines the grids under one added style and
 * takes it away again, so styles don't pile up between calls. The other tests mainly enlarge the
 * text through `opened` and compare the edges of single elements with the window or the card
 * around them. Several of these poll, as the new size may take a moment to show.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()

/** Each grid of the page: its number of columns, and the values that break, overflow or come close to a neighbour. */
async function grids(style: string) {
  const added = await opened.page.addStyleTag({ content: style })
  const found = await opened.page.evaluate(async () => {
    // Three frames let the new style reach the layout, and whatever reacts to it, before anything
    // is measured.
    for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame)
    return [...document.querySelectorAll('dl.grid')].map((grid) => {
      const values = [...grid.querySelectorAll('dd')].map((value) => {
        // A range is as wide as the text itself, whereas the element's box could be as wide as its
        // column. Text that wraps gives one rectangle for each line, so more than one means a
        // break.
        const range = document.createRange()
        range.selectNodeContents(value.firstElementChild ?? value)
        const { left, right, top } = range.getBoundingClientRect()
        return { text: value.textContent, left, right, top, lines: range.getClientRects().length }
      })
      const edge = grid.getBoundingClientRect().right
      // The next value counts as a neighbour only if its top is less than 5 px off, that is, in
      // the same row; otherwise the grid's edge takes its place. A value that ends at 114 with the
      // next starting at 118 leaves 4 px, less than 6, and is crowded.
      const crowded = values.filter(({ right, top, lines }, at) => {
        const next = values[at + 1]
        return lines > 1 || (next && Math.abs(next.top - top) < 5 ? next.left : edge) - right < 6
      })
      // Computed columns are listed by width, such as `110px 110px 110px`, so the parts between
      // the spaces give their number, here three.
      return {
        first: values[0]!.text,
        columns: getComputedStyle(grid).gridTemplateColumns.split(' ').length,
        crowded: crowded.map(({ text }) => text),
      }
    })
  })
  await added.evaluate((tag) => (tag as Element).remove())
  return found
}
/**
 * Three fonts, four sizes and three widths make 36 layouts for each route.
 */
const fonts = ['system-ui', 'DejaVu Sans, Verdana', 'Roboto, Arial, Helvetica'].map(
  (font) => `body { font-family: ${font} }`,
)
/** As it is, enlarged by the browser's setting, and enlarged as phones do it, which leaves em as it was. */
const sizes = ['', 'html { font-size: 130% }', 'html { text-size-adjust: 130% }', 'html { text-size-adjust: 200% }']

test.each(['/pages/order/order', '/pages/order/orderDetail?orderID=90316', '/pages/resource/customerS'])(
  'figures neither touch nor break in %s',
  async (route) => {
    const { page, open } = opened
    await open(route)
    await page.locator('dl.grid').first().waitFor()
    for (const width of [320, 412, 360]) {
      await page.setViewportSize({ width, height: 740 })
      for (const style of fonts.flatMap((font) => sizes.map((size) => font + size))) {
        const crowded = (await grids(style)).flatMap((grid) => grid.crowded)
        expect(crowded, `${width}px, ${style}`).toEqual([])
      }
    }
  },
)

test('amounts of up to seven digits stand three in a row', async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/pages/order/order')
  await page.locator('dl.grid').first().waitFor()
  // The first amount has seven digits before the point, and must leave room for three columns in
  // each of the fonts.
  for (const font of fonts) expect((await grids(font))[0]).toMatchObject({ first: '1,286,429.10', columns: 3 })
})

test("an order's total stays inside its card in large text", async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/pages/order/orderDetail?orderID=90316')
  await opened.enlargeText(200)
  const room = () =>
    page
      .locator('.amount')
      .first()
      .evaluate((total) => total.closest('.card')!.getBoundingClientRect().right - total.getBoundingClientRect().right)
  // Below 0 the total would stick out of its card on the right.
  await expect.poll(room).toBeGreaterThan(0)
})

test.each(['/pages/home/home', '/pages/login/login'])(
  'where flex boxes have no gaps, the head of %s covers nothing',
  async (route) => {
    const { page, open } = opened
    await open(route)
    await page.locator('.behind').waitFor()
    // Imitates a browser that knows no gaps between flex items, by setting them to nothing.
    await page.addStyleTag({ content: '.van-pull-refresh__track { gap: 0 !important }' })
    const room = await page.evaluate(() => {
      // Such a phone also skips what the styles hold for newer ones.
      for (const sheet of document.styleSheets) {
        // -1 means that the sheet has no such rule, while 0 is a valid place, hence the test for
        // at least 0.
        const at = [...sheet.cssRules].findIndex(({ cssText }) => cssText.startsWith('@supports (inset'))
        if (at >= 0) sheet.deleteRule(at)
      }
      // This element stands between the head and the content. Content that begins above the head's
      // bottom edge gives a negative room and would be covered; 0 means that they just touch.
      const behind = document.querySelector('.behind')!
      const head = behind.previousElementSibling!.getBoundingClientRect()
      return behind.nextElementSibling!.getBoundingClientRect().top - head.bottom
    })
    expect(room).toBeGreaterThanOrEqual(0)
  },
)

test("a driver's numbers can be read in full in large text", async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/dispatchPages/shipments/shipmentsDetail?id=6106&account=13800000002')
  await opened.enlargeText(200)
  // Lists the values that don't fit: either the text is wider than its field, or the field ends
  // beyond 345 of the window's 360 px.
  const cutOff = () =>
    page
      .locator('.van-field__control:visible')
      .evaluateAll((fields: HTMLInputElement[]) =>
        fields
          .filter((field) => field.scrollWidth > field.clientWidth || field.getBoundingClientRect().right > 345)
          .map(({ value }) => value),
      )
  await page.getByText('展开').first().click()
  expect(await cutOff()).toEqual([])

  await page.getByText('证件上传').click()
  await page.getByPlaceholder('请仔细核对信息').first().fill('310113198506120018')
  await page.getByPlaceholder('请仔细核对信息').last().fill('沪C12345')
  expect(await cutOff()).toEqual([])
})

test('in large text a balance keeps to one line, and the button that agrees stays in view', async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/procPages/info/account/index')
  const balance = page.locator('.card dd').first()
  // Until a digit shows, the height says nothing about the balance.
  await balance.getByText(/\d/).waitFor()
  await opened.enlargeText(200)
  // Height divided by line height gives the number of lines. With 0 decimals `toBeCloseTo` allows
  // less than half a line of difference, so two lines fail.
  const lines = () => balance.evaluate((it) => it.clientHeight / parseFloat(getComputedStyle(it).lineHeight))
  await expect.poll(lines).toBeCloseTo(1, 0)

  await open('/procPages/orderRecord/processingOrderConfirmed')
  const agree = page.getByText('同意加工', { exact: true })
  await agree.waitFor()
  await opened.enlargeText(200)
  await expect.poll(() => agree.evaluate((it) => it.getBoundingClientRect().right)).toBeLessThan(360)
})

test.each([100, 130, 200])('a guarantor can read all that is typed, with text at %i in a hundred', async (size) => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/pagesGuarantee/guarantee/totalApply?account=13800000004')
  await opened.enlargeText(size)
  const typed = { 身份证号: '32020619900704123X', 申请金额: '123456789.25', 电子邮箱: 'xuwenbo.steel@tevrin.example' }
  for (const [label, text] of Object.entries(typed)) {
    const input = page.getByLabel(label)
    await input.fill(text)
    // Measured in both directions, so that text wrapped out of sight counts as well as text cut
    // off at the side. A difference under 3 px is let pass.
    const hidden = () =>
      input.evaluate((it) => Math.max(it.scrollWidth - it.clientWidth, it.scrollHeight - it.clientHeight))
    await expect.poll(hidden, { message: label }).toBeLessThan(3)
  }
})

test('a withdrawal can be confirmed in large text', async () => {
  const { page, open } = opened
  await page.setViewportSize({ width: 360, height: 740 })
  await open('/pavexPages/business/cashOut')
  await opened.enlargeText(200)
  const code = page.getByLabel('验证码')
  await code.fill('2468')
  expect(await code.evaluate((it) => it.scrollWidth - it.clientWidth)).toBe(0)
  const { x, width } = (await page.locator('.balance .amount').boundingBox())!
  // The amount has to end at least 12 px before the edge of the window, which is 360 wide.
  expect(x + width).toBeLessThan(348)
})

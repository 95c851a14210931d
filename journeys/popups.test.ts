/*
 * Tries the shared parts of the gallery: what is left of rich text, how dialogs and sheets go with
 * the back button, and how texts break and line up. Each test enters by `openPart`, which loads
 * the app anew. The number of `.page` elements then tells how deep the user is: 1 is the gallery,
 * 2 the part, 3 a screen opened from the part.
 */
import { expect, test } from 'vitest'
import { openBrowser } from './openBrowser'

const opened = openBrowser()
/**
 * Pages further down stay in the document, so the search is kept to the visible one.
 */
const shown = (text: string) => opened.page.locator('.page:visible').getByText(text, { exact: true })
async function openPart(name: string) {
  const { page, address } = opened
  // An address that differs only after the # wouldn't load the document again, and dialogs or
  // history of the test before would remain.
  await page.goto('about:blank')
  await page.goto(`${address}#/gallery/gallery`)
  await shown(name).click()
}

test('markup keeps its looks and loses what could do harm', async () => {
  const { page } = opened
  await openPart('RichText')
  // Keys are what is typed, values the exact innerHTML expected, so they also hold what the
  // browser's parser does: `</br>` turns into `<br>`, and a table gains its `tbody`. The `&#10;`
  // case matters because browsers drop a line break inside a scheme, so the broken word would
  // still be read as `javascript:`.
  const cases = {
    '<b>粗</b><font color="red" size="5">红</font></br><span class="b" id="x">类</span>':
      '<b>粗</b><font color="red" size="5">红</font><br><span class="b">类</span>',
    '<p style="color: red; position: fixed; background: url(//x.example)">字</p>': '<p style="color: red;">字</p>',
    '<span style="text-decoration: line-through">4200</span>':
      '<span style="text-decoration-line: line-through;">4200</span>',
    '<h2>价</h2><s>4200</s>4000<hr>m<sup>2</sup>': '<h2>价</h2><s>4200</s>4000<hr>m<sup>2</sup>',
    '<p style="font-weight: 800; text-align: right">款</p>': '<p style="font-weight: bold; text-align: right;">款</p>',
    '<span style="font-size: 11px">小</span>': '<span style="font-size: max(var(--size-note), 11px);">小</span>',
    '<img src="https://x.example/a.png" onerror="hacked = 1"><img src="/sandbox/resource/a.png">':
      '<img src="https://x.example/a.png"><img src="/sandbox/resource/a.png">',
    '<img src="x" onerror="hacked = 1"><svg onload="hacked = 1"></svg><script>hacked = 1</script>字': '<img src="x">字',
    '<img src="data:image/svg+xml,<svg/>"><img src="java&#10;script:hacked=1">': '<img><img>',
    '<a href="javascript:hacked=1" onclick="hacked = 1">链</a>': '<a>链</a>',
    '<a href=" https://x.example/?a=1&amp;b=2" target="_top">链</a>': '<a href="https://x.example/?a=1&amp;b=2">链</a>',
    '<form action="//x.example"><input name="a"><button>交</button></form><iframe src="//x.example"></iframe>': '交',
    '<div class="van-overlay">登录</div><span class="van-popup b">粗</span>':
      '<div>登录</div><span class="b">粗</span>',
    '<table><tr><td colspan="2" onclick="hacked = 1">格</td></tr></table>':
      '<table><tbody><tr><td colspan="2">格</td></tr></tbody></table>',
  }
  for (const [markup, clean] of Object.entries(cases)) {
    // Each fill replaces the markup before it; the drawing follows later, hence the poll.
    await page.getByPlaceholder('输入标记').fill(markup)
    await expect.poll(() => page.locator('.rich-text').first().innerHTML()).toBe(clean)
  }
  // The handlers and scripts in the cases would set this global. It shows whether one ran, even if
  // its markup was gone by the time innerHTML was read.
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
})

test('a wide table and a large picture stay within the page, and links open in the browser', async () => {
  const { page } = opened
  await openPart('RichText')
  await shown('排队规则').first().waitFor()
  // scrollWidth includes what sticks out sideways, so 360 means that nothing in the page needs
  // more than that.
  expect(await page.locator('.page:visible .scroller').evaluate((scroller) => scroller.scrollWidth)).toBe(360)
  // Set on the context and not on the page, because the link opens in a new page. The reply is
  // made up here, so no network is needed.
  await page.context().route('https://example.com/**', (route) => route.fulfill({ body: '规则' }))
  // The wait starts ahead of the click, as the new page could otherwise open unnoticed.
  const [browser] = await Promise.all([page.context().waitForEvent('page'), shown('排队规则').first().click()])
  expect(browser.url()).toBe('https://example.com/rules?id=20261226')
  await browser.close()
})

test('a dialog outlives the page that it opens, and the back button closes it as cancelled', async () => {
  const { page } = opened
  await openPart('Tip')
  await shown('授信额度').click()
  await shown('Pavex充值').click()
  await expect.poll(() => page.locator('.page').count()).toBe(3)
  // The first step back leaves only the opened screen, and the dialog must still be there. The
  // second closes the dialog as cancelled and keeps the part, so two pages remain; the third
  // leaves the part.
  await page.goBack()
  await shown('立即使用').waitFor()
  await page.goBack()
  await shown('hideModal false').waitFor()
  expect(await page.locator('.page').count()).toBe(2)
  await page.goBack()
  await expect.poll(() => page.locator('.page').count()).toBe(1)
})

test('a dialog that closes as it opens a page leaves no step to go back over', async () => {
  const { page } = opened
  await openPart('BulletFrame1')
  await shown('版式5').click()
  await shown('我知道了').click()
  await expect.poll(() => page.locator('.page').count()).toBe(3)
  // One step back has to reach the part and the next the gallery. A history step left by the
  // closed dialog would use up the second one, and the count would stay at 2.
  await page.goBack()
  await shown('gotoUrl').waitFor()
  await page.goBack()
  await expect.poll(() => page.locator('.page').count()).toBe(1)
})

test('sheets and keys of a field close by the back button, and the screen stays', async () => {
  const { page } = opened
  await openPart('Fields')
  // Each pair is the field to tap and a text that shows while its sheet or keys are open.
  for (const [field, inside] of [
    ['收货仓库', '自有仓库'],
    ['交货日期', '确定'],
    ['沪', '完成'],
  ]) {
    await shown(field!).first().click()
    await page.getByText(inside!, { exact: true }).waitFor()
    await page.goBack()
    // The state `hidden` is also met when the element has been removed altogether.
    await page.getByText(inside!, { exact: true }).waitFor({ state: 'hidden' })
    expect(await page.locator('.page').count()).toBe(2)
  }
})

test('an agreement reads evenly, and its answers fit large text', async () => {
  const { page } = opened
  await openPart('BulletFrame2')
  await shown('协议').click()
  const clauses = page.getByRole('dialog').locator('p')
  // One clause is made very short: if the clauses were centred by their width, it would start
  // further right than the others.
  await clauses.first().evaluate((clause) => (clause.textContent = '短句。'))
  const lefts = await clauses.evaluateAll((all) => all.map((clause) => clause.getBoundingClientRect().left))
  // Soft, so that the check of the large text below still runs if this one fails.
  expect.soft(new Set(lefts).size).toBe(1)

  await opened.enlargeText(150)
  // A range over the text gives a rectangle for each line, whereas a block's own box is one
  // however many lines it holds.
  const lines = await shown('我拒绝接受').evaluate((text) => {
    const range = document.createRange()
    range.selectNodeContents(text)
    return range.getClientRects().length
  })
  expect.soft(lines).toBe(1)
})

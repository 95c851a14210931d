/*
 * Taps several places on the sample supplier page and checks after each tap which page is on top;
 * the one that leads on comes last, since it leaves the page.
 */
import { expect, test } from 'vitest'
import { stack } from '@/shell/pages'
import { openApp } from '../../../../tests/openApp'
import { company } from './company'

test('only the upper part of the first supplier card leads on', async () => {
  const app = await openApp()
  await app.open('/pages/resource/supplierS')
  for (const [text, nth, route] of [
    [company.name, 1, 'supplierS'],
    ['交易客户', 0, 'supplierS'],
    ['有效', 0, 'supplierS'],
    [company.products, 0, 'BasicLetter'],
  ] as const) {
    await app.tap(text, nth)
    expect(stack.at(-1)!.path).toBe(`/pages/resource/${route}`)
  }
})

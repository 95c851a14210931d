/*
 * Pins the rules that settle a typed size and derive weight and quantity from each other. The
 * functions that settle or work out a value change the product they are given, so a case builds
 * its own and looks at it afterwards, while `missingFor` and `isWrongCoil` just answer.
 */
import { expect, test } from 'vitest'
import { chooseName, isWrongCoil, missingFor, settleSpec, weightToQuantity, type Product } from './rules'

const plate = (more: Product = {}): Product => ({ steName: '热轧板', steSpec: '2*1250*2500', ...more })

// The input's thickness replaces the typed one. With no star on either side, the input's size
// comes back whole.
test.each([
  ['2.0*1250*C', '3.0*1000*2000', '2.0*1000*2000'],
  ['2.0*1250*C', '*1000*2000', '2.0*1000*2000'],
  ['2.0*1250*C', '1250', '2.0*1250*C'],
  ['Φ20', 'Φ25', 'Φ20'],
  ['Φ20', '3*4', 'Φ20'],
])('ordered from %s, %s becomes %s', (input, typed, settled) => {
  const product = plate({ steSpec: typed })
  expect(settleSpec('ordered', product, input)).toBeUndefined()
  expect(product.steSpec).toBe(settled)
})

test.each([
  ['2.000*1250*C', '3*1000*2000', '2.000*1000*2000', false],
  ['2.000*1250*C', '*1000*C', '2.000*1000*C', false],
  ['2.5*1250*C', '3.5*1000*2000', '3.5*1000*2000', false],
  ['2.5*1250*C', '4*1000*2000', '2.5*', false],
  ['2.2*1250*C', '1.2*1000*2000', '1.2*1000*2000', false],
  ['', '4*1000*2000', '4*1000*2000', false],
  ['2.5*1250*C', '2.5/3*1000*C', '2.5*1250*C', true],
  ['2.5*1250*C', '2.5*1000*CC', '2.5*1250*C', true],
  ['2.5*1250*C', '', '2.5*1250*C', true],
])('accepted for %s, %s becomes %s', (ordered, typed, settled, isTold) => {
  const product = plate({ steSpec: typed })
  expect(settleSpec('accepted', product, ordered)?.includes('非法字符') ?? false).toBe(isTold)
  expect(product.steSpec).toBe(settled)
})

test('a coil with a wrong size is marked until that is mended, or it is no coil any more', () => {
  const coil: Product = { steName: '热轧卷', steSpec: '2.000*1250' }
  expect(settleSpec('ordered', coil, '2.000*1250*C')).toContain('输入有误')
  expect([coil, { ...coil, steName: '热轧板' }].map(isWrongCoil)).toEqual([true, false])
  coil.steSpec = '2.000* 1250 *C'
  expect(settleSpec('ordered', coil, '2.000*1250*C')).toBeUndefined()
  expect([coil.steSpec, isWrongCoil(coil)]).toEqual(['2.000*1250*C', false])
})

// Ten plates weigh 0.491, while the coil keeps its typed 7. The last name is emptied after its
// weight is worked out.
test.each([
  ['热轧板', '热轧板', '0.491'],
  ['不锈钢板', '不锈钢板', '0.496'],
  ['铝板', '铝板', '0.169'],
  ['热轧卷', '热轧卷', '7'],
  ['国 产钢板', '', '0.491'],
])('ten pieces named %s', (chosen, steName, weight) => {
  const product = plate({ quantity: '10', weight: '7' })
  chooseName(product, chosen)
  expect(product).toMatchObject({ steName, weight })
})

// The name is asked for first. A coil is asked for the very figure wanted, as nothing can work it
// out.
test.each<[Product, ReturnType<typeof missingFor>, ReturnType<typeof missingFor>]>([
  [{ quantity: '5', weight: '1' }, undefined, undefined],
  [{ quantity: '', weight: '1' }, '数量', undefined],
  [{ quantity: '5', weight: '0' }, undefined, '重量'],
  [{ steName: '', quantity: '5' }, '品名', '品名'],
  [{ steSpec: '2*1250*C', quantity: '5', weight: '1' }, '规格', '规格'],
  [{ steName: '热轧卷', quantity: '5', weight: '1' }, '重量', '数量'],
])('the weight of %o waits for %s, its quantity for %s', (given, forWeight, forQuantity) => {
  expect([missingFor('重量', plate(given)), missingFor('数量', plate(given))]).toEqual([forWeight, forQuantity])
})

// 0.491 over the weight of one plate rounds to 10.01 and so takes 11 pieces; 0.4906 rounds to
// 10.00 and takes 10. A weight that rounds to no plate still gives 1 if there was a quantity.
test.each<[Product, string]>([
  [{ weight: '0.491' }, '11'],
  [{ weight: '0.4906' }, '10'],
  [{ weight: '0.0001', quantity: '5' }, '1'],
  [{ weight: '1', quantity: '2.5', steName: '热轧卷' }, '3'],
  [{ weight: '1', quantity: '5', steSpec: '2*1250*C' }, '5'],
])('the pieces in %o', (given, quantity) => {
  const product = plate(given)
  weightToQuantity(product)
  expect(product.quantity).toBe(quantity)
})

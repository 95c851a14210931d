/*
 * Checks which name and print code a document gets from its type, given as number or text. Type 1
 * also needs a known sort; type 7 is unknown even with one.
 */
import { expect, test } from 'vitest'
import { documentKind } from './documents'

test.each([
  [2, null, '出库码单', 6],
  ['3', null, '加工单', 4],
  [4, null, '运输指令单', 3],
  [5, null, '短驳运输指令单', 3],
  [9, null, '自提委托书', 7],
  [10, null, '转货权', 8],
  [20, null, '模拟库码单/签收单', 6],
  [1, '22', '运输提单', 5],
  [1, 11, '短驳提单', 5],
  [1, 3, undefined, undefined],
  [1, undefined, undefined, undefined],
  [7, 11, undefined, undefined],
])('a document of type %s and sort %s is called %s and printed as %s', (type, sortType, name, printType) => {
  expect(documentKind(type, sortType)).toEqual(name && { name, printType })
})

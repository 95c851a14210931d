/*
 * Checks the limits in the rules for contract lines, fees and sizes by calling them directly,
 * without a page.
 */
import { expect, test } from 'vitest'
import type { Storage } from '@/api/order/entry'
import { noFees } from '../../shared/entry/fees'
import { goodsRefusal, keptSize, linesOf, termsRefusal, type EntryLine } from './rules'

/**
 * 130 - 30.1 leaves 99.9. The first line weighs 1, so the second may weigh 98.9, and 98.901 is too
 * much.
 */
const contract: Storage = { billWeight: 130, inLineWeight: 30.1 }
test.each<[Partial<EntryLine>, number, string | undefined]>([
  [{ quantity: '' }, 0, '请正确输入第2条记录的数量!'],
  [{ quantity: '2.5' }, 0, '您提交入库的第2条明细请输入整数!'],
  [{ weight: 0.0005 }, 0, '请正确输入第2条记录的重量!'],
  [{ weight: '98.9' }, 50, undefined],
  [{ weight: '98.901' }, 0, '大侠，你好！你申请入库的总重量超过合同重量30%，不能提交！'],
  [{ weight: '0.6' }, 62.5, undefined],
  [{ weight: '0.601' }, 62.5, '费用单价必须小于50'],
])('a second line with %o, at a fee of %s: %s', (change, fee, text) => {
  const [line] = linesOf({ id: 1, quantity: 1, weight: 1 }, [])
  // Different bag codes keep the duplicate check from refusing first.
  const ticked = [
    { ...line!, bagCode: 'A' },
    { ...line!, bagCode: 'B', ...change },
  ]
  expect(goodsRefusal(contract, ticked, { ...noFees(), 加班费: fee })?.text).toBe(text)
})

test('half-typed fees are refused, overtime before storage', () => {
  const fees = { ...noFees(), 仓储费: '', 加班费: '12.' }
  const terms = { depot: { depotID: 1, corpID: 1 }, fees, actualDate: '', isTransStorage: false }
  expect(termsRefusal(terms)?.text).toBe('加班费输入不正确，请输入正确的数字')
})

test('a length is a figure, or the letter that the contract has', () =>
  expect(['2*1250*C', '2*1250*C6', '2*1250', '2*1250*60'].map((typed) => keptSize(typed, '2*1250*C'))).toEqual([
    '2*1250*C',
    '2*1250*',
    '2*1250*',
    '2*1250*60',
  ]))

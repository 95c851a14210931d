/*
 * Feeds a suggestion input's search with prepared answers and looks at the list its callback gets.
 * Successes give entries or a single note, failures leave the callback uncalled, and of two
 * overlapping searches just the newer one shows.
 */
import { expect, test, vi } from 'vitest'
import { Failure, type Reply } from '@/shell/request'
import { suggest, type Suggestion } from './suggestions'

interface Depot {
  id: number
  depotName: string
}
const depot = { id: 7, depotName: '<b>昱衡</b>&仓' }
/**
 * The name stays as it came, while its markup has the opening brackets and the ampersand escaped,
 * so tags show as text.
 */
const entry = { name: '<b>昱衡</b>&仓', markup: '&#60;b>昱衡&#60;/b>&#38;仓', id: 7, info: depot }
const none = { name: '没有数据...', showValue: '' }

test.each<[string, unknown, object[] | undefined]>([
  ['a bare list', [depot], [entry]],
  ['a list under data', { code: '0', data: [depot] }, [entry]],
  ['an empty list', [], [none]],
  ['no data', { code: 200, data: null }, [none]],
  ['an empty body', '', [none]],
  ['a refusal', { code: 500, data: [] }, undefined],
  ['a failure', new Failure('', 500), undefined],
  ['no search', undefined, undefined],
])('%s', async (_, reply, list) => {
  const callback = vi.fn()
  await suggest(
    async () => reply as Reply<Depot[]>,
    ({ depotName }) => depotName,
  )({ value: '昱', callback })
  // A callback that was never called has no last call, hence undefined for failures.
  expect(callback.mock.lastCall?.[0]).toEqual(list)
})

test('a late answer for what was typed before is dropped', async () => {
  const answers: { [text: string]: (reply: Depot[]) => void } = {}
  const search = suggest(
    (text) => new Promise<Depot[]>((resolve) => (answers[text] = resolve)),
    ({ depotName }) => depotName,
  )
  const shown: string[] = []
  const callback = (list: Suggestion<Depot>[]) => shown.push(list[0]!.name)
  const both = [search({ value: 'a', callback }), search({ value: 'ab', callback })]
  // Both searches have already run up to their await, so both resolvers exist.
  answers.ab!([depot])
  answers.a!([{ id: 1, depotName: '旧' }])
  await Promise.all(both)
  expect(shown).toEqual([depot.depotName])
})

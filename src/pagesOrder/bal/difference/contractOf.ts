import type { Envelope } from '@/shell/request'
import { dataOf } from '../../shared/stage'

/** What `read` makes of a loader's data, or why there is no contract. Undefined when no answer came. */
export function contractOf<Data extends object, Contract>(
  reply: Envelope<Data>,
  read: (data: Data) => Contract | null | undefined,
) {
  const data = dataOf(reply)
  return typeof data === 'object' ? (read(data) ?? '暂无信息') : data
}

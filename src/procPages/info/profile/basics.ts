/*
 * Starts loading the company's basic data at once and returns the look-up without waiting, so
 * callers must cope with data that isn't there yet.
 */
import { basic } from '@/api/procApi/info'
import { useLookUp } from '@/composables/lookUp'
import { tellRefusal, whyNone } from '@/composables/refusal'
import { hasCode } from '@/shell/request'

/** The company's basic data, loaded at once. */
export function useBasics() {
  const basics = useLookUp(async () => {
    const reply = await basic()
    if (hasCode(reply, 200) && reply.data?.custMap) return reply.data.custMap
    tellRefusal(reply, '网络错误')
    return whyNone(reply)
  })
  void basics.lookUp()
  return basics
}

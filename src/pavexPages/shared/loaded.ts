import { tellRefusal } from '@/composables/refusal'
import { answered, type Envelope } from '@/shell/request'

/** The record that a screen is drawn from, whatever the reply's code. Without one, the user has been told why. */
export function loadedRecord<Data>(reply: Envelope<Data>) {
  if (answered(reply) && reply.data && typeof reply.data === 'object') return reply.data
  tellRefusal(reply)
  return undefined
}

import { tellRefusal } from '@/composables/refusal'
import { answered, type Envelope } from '@/shell/request'
import { whyRefused } from './refusal'

/** Neither yes nor no: nothing came, or something that isn't the back-end's reply. */
export const isLost = (reply: Envelope<unknown>) => typeof reply !== 'object' || !answered(reply)

/** The reason may stand in the data or beside it. */
export const tellWhy = (reply: Envelope<unknown>, inData?: string | null) =>
  tellRefusal(reply, inData || reply.msg || whyRefused(reply))

import { answered, type Envelope } from '@/shell/request'

/** The reason that a refused save has within its data. */
export const msgInData = (reply: Envelope<{ msg?: string | null }>) => (answered(reply) && reply.data?.msg) || undefined

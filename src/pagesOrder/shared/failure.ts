import { numberOf } from '@/common/decimal'
import type { Envelope } from '@/shell/request'

/** What is said of a refusal that names no reason. */
export const failure = '操作失败,请联系Tevrin客服!'

/** For endpoints that have agreed on no code for a success, so that only that of an error tells a refusal. */
export const isError = ({ code }: Envelope<unknown>) => numberOf(code) >= 400

import { answered, type Envelope } from '@/shell/request'

/** Which page of a list the plant's back-end is asked for. It is told again how many pages it has counted. */
export const pageRecord = (pageNum: number, totalPage: number) => ({ pageNum, pageSize: 10, totalPage })

/** The lists of bills have the size and the first number as text. */
export const billsPageRecord = (pageNum: number, totalPage: number) => ({
  pageNum: pageNum === 1 ? '1' : pageNum,
  pageSize: '10',
  totalPage,
})

/** For the lists and details that are read whatever their code. A reply without a record, or with a text in its place, has failed. */
export function recordOf<Data extends object>(reply: Envelope<Data>): Data | undefined {
  if (!answered(reply)) return undefined
  return reply.data && typeof reply.data === 'object' ? reply.data : undefined
}

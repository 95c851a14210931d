import type { Component } from 'vue'
import type { ReviewDetail } from '@/api/reviews/records'
import type { Id } from '@/common/codes'
import type { Reply } from '@/shell/request'
import type { CompanyReading } from '../shared/companyData'
import type { Draft } from '../shared/draft'
import type { Paper } from '../shared/files'
import type { Kind } from '../shared/kinds'
import type { Lack } from '../shared/lacks'

/** What the list opens an evidence screen with, besides the review's id. */
export interface Opening {
  adminIndexId: Id
  operation: Id
  /** 1: a second guarantor is to be handed in. */
  bu?: Id
}

/** What differs between the evidence screens of the kinds, in the order in which the screen asks for it. */
export interface Column {
  kind: Kind
  /** Only a kind that has a title for the supplement can be opened for one. */
  titles: Record<'upload' | 'view' | 'again', string> & { supplement?: string }
  detail(review: { id: Id; adminIndexId: Id; operation: Id }): Promise<Reply<ReviewDetail>>
  /** Before anything is drawn. Record, line, real name, videos and the scene's defaults are in the draft by then. */
  prepare?(draft: Draft, detail: ReviewDetail): void
  /** The slots whose stored files are fetched, shown or not. Those of the scene evidence are added. */
  papers(draft: Draft): Paper[]
  /** Which look-ups run on opening. */
  lookUps(draft: Draft): { company?: CompanyReading; taxGrade?: boolean }
  /** Runs when the company's look-up has ended, again if it is repeated, and at once where there is none. Sending waits for it. */
  afterCompany?(draft: Draft): Promise<unknown>
  /** The whole tab 评审资料 but for its button. It takes no props: its cards use the draft. */
  cards: Component
  /** The admission answers and a refused guarantor company dim 提交. */
  gated?: boolean
  /** The first thing that keeps the review from being sent, besides a missing agent. */
  lack(draft: Draft): Lack | undefined
  /** In place of the usual question before sending. */
  question?(draft: Draft): string | undefined
  save(draft: Draft, detail: ReviewDetail): Promise<Reply>
}

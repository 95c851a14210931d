import type { Component } from 'vue'
import type { Values } from '@/shell/request'
import type { Draft } from '../shared/draft'
import type { Kind } from '../shared/kinds'
import type { Lack } from '../shared/lacks'

export interface Step {
  label: string
  /** All of the step but its button and the rules. It takes no props: its cards use the draft. */
  cards: Component
  /** The first thing that keeps the step from being left. That of the last step runs before sending. */
  lack(draft: Draft): Lack | undefined
  /** The gate dims this step's 下一步. It always dims 提交评审. */
  gated?: boolean
  /** Runs each time the step is passed. The next step doesn't wait for it, but its button does. */
  passed?(draft: Draft): Promise<unknown>
}

export interface Rules {
  title: string
  data: { id: number | string; info: string }[]
  buttonTitle: string
}

/** What differs between the new applications of the kinds, in the order in which the wizard asks for it. */
export interface Column {
  kind: Kind
  title: string
  /** Before anything is drawn. The record starts with `oneself` 1, `annexType` 2 and `isWarrant` 1. */
  prepare?(draft: Draft): void
  /** Why the steps don't open for the company that has been looked up. Said in a dialog. */
  companyRefusal?(draft: Draft): string | undefined
  /** The company is confirmed and the ids are there; the steps are drawn next. */
  afterName?(draft: Draft): void
  /** A failed admission closes the gate. Without this it only warns. */
  needsAdmission?: boolean
  steps: Step[]
  rules: {
    /** `tick`: a box below the last step. `agree`: a pop-up with two answers, after the last step's check. */
    accept: 'tick' | 'agree'
    /** Without 《》. */
    title: string
    load(): Promise<{ default: Rules }>
  }
  /** The kind's own keys. Those of `sharedForm` are added. */
  form(draft: Draft): Values
}

import type { Component } from 'vue'

interface Options {
  /** The screen draws its header itself. */
  ownHeader?: true
  pullDown?: true
  /** The text on a bar to which the screen gives a colour; dark where none is given. */
  barText?: 'white'
}

/** A line of a table. */
export interface Route extends Options {
  title: string
  load: () => Promise<{ default: Component }>
}
export const page = <Screen extends Component>(
  title: string,
  load: () => Promise<{ default: Screen }>,
  options: Options = {},
) => ({ title, load, ...options })

/** For a field of one line whose text wraps, so that a long name or number can be checked as a whole. */
export const wrapping = {
  type: 'textarea',
  rows: 1,
  autosize: true,
  formatter: (text: string) => text.replace(/[\r\n]/g, ''), // of what is pasted
  onKeypress: (event: KeyboardEvent) => event.key === 'Enter' && event.preventDefault(),
} as const

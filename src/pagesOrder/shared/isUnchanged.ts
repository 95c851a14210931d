/**
 * Whether records are still what was checked or edited. A form takes no input while it is being sent, but a load may bring
 * other figures behind its questions.
 */
export const isUnchanged = (before: unknown, now: unknown) => JSON.stringify(before) === JSON.stringify(now)

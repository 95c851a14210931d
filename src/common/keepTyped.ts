import type { Id } from './codes'

/**
 * Copies of the lines that have just been loaded, to be edited. They take over what the user has changed in the lines
 * of the load before; what the user has left alone is as the back-end has it now.
 */
export function keepTyped<Line extends { id: Id }>(fresh: Line[], loadedBefore: Line[], edited: Line[]): Line[] {
  return fresh.map((line) => {
    const [before, typed] = [loadedBefore, edited].map((lines) => lines.find(({ id }) => id === line.id))
    if (!before || !typed) return { ...line }
    const changes = Object.entries(typed).filter(([field, value]) => value !== before[field as keyof Line])
    return { ...line, ...Object.fromEntries(changes) }
  })
}

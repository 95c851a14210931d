// The app runs from Chromium 80 and iOS 14 on. These came later and are supplied where they are missing; the compiler
// refuses the others (tsconfig.app.json).

declare global {
  interface ReadonlyArray<T> {
    findLast(fits: (item: T, index: number) => unknown): T | undefined
    findLastIndex(fits: (item: T, index: number) => unknown): number
  }
  interface Array<T> {
    findLast(fits: (item: T, index: number) => unknown): T | undefined
    findLastIndex(fits: (item: T, index: number) => unknown): number
  }
}

/**
 * A method that the browser has is kept. `defineProperty` leaves a new one non-enumerable, so a
 * `for...in` over an array doesn't meet it.
 */
function supply(owner: object, name: string, value: (...given: never) => unknown) {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

/**
 * In a list of 3, -1 reads index 2, and -4 reads index -1, which is undefined.
 */
function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}
type Fits = (item: unknown, index: number, list: unknown[]) => unknown
function findLastIndex(this: unknown[], fits: Fits) {
  let index = this.length - 1
  while (index >= 0 && !fits(this[index], index, this)) index--
  return index
}

supply(Array.prototype, 'at', at)
supply(String.prototype, 'at', at)
// The typed arrays share this prototype, which has no global name of its own.
supply(Object.getPrototypeOf(Uint8Array.prototype), 'at', at)
supply(Array.prototype, 'findLastIndex', findLastIndex)
// When nothing fits, the index is -1 and `this[-1]` gives undefined.
supply(Array.prototype, 'findLast', function (this: unknown[], fits: Fits) {
  return this[findLastIndex.call(this, fits)]
})
// Escaping keeps a string literal: '1.5' becomes the pattern 1\.5 and leaves 125 alone.
supply(String.prototype, 'replaceAll', function (this: string, part: string | RegExp, by: string) {
  return this.replace(typeof part === 'string' ? new RegExp(part.replace(/\W/g, '\\$&'), 'g') : part, by)
})
supply(Object, 'hasOwn', (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name))

/**
 * `declare global` is allowed only in a module, and this line makes the file one.
 */
export {}

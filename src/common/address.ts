/** Undefined for what is no address. */
export function readAddress(address: string, base?: string) {
  try {
    // Safari 14 takes a base that is undefined for a wrong one.
    return base === undefined ? new URL(address) : new URL(address, base)
  } catch {
    return undefined
  }
}

/**
 * Accepts 1 and ten more digits; null and undefined fail.
 */
export const isMobile = (number: string | null | undefined) => /^1\d{10}$/.test(number ?? '')

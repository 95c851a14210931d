import { openLayer } from './layers'

export interface ScannedCode {
  text: string
  /** A QR code may hold a whole label. A bar code, or what the user has typed, is nothing but the code itself. */
  isQR: boolean
}

/** Reads one bar or QR code with the camera; undefined when the user leaves without one. */
export const scanCode = (): Promise<ScannedCode | undefined> => openLayer(() => import('./layers/CodeScanner.vue'), {})

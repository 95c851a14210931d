import { openLayer } from './layers'

export interface ScannedCode {
  text: string
  /** The user has typed what is printed on the label, so it holds nothing but the code itself. */
  typed: boolean
}

/** Reads one bar or QR code with the camera; undefined when the user leaves without one. */
export const scanCode = (): Promise<ScannedCode | undefined> => openLayer(() => import('./layers/CodeScanner.vue'), {})

import { openLayer } from './layers'

export interface ScannedCode {
  text: string
  /** A QR code may hold a whole label. A bar code, or what the user has typed, is nothing but the code itself. */
  isQR: boolean
}

/** Reads the codes of a label with the camera, QR codes first; undefined when the user leaves without any. */
export const scanCodes = (): Promise<ScannedCode[] | undefined> =>
  openLayer(() => import('./layers/CodeScanner.vue'), {})

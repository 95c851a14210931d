import { prepareZXingModule, purgeZXingModule, readBarcodes } from 'zxing-wasm/reader'
import readerAddress from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { ScannedCode } from './scan'

/** Left alone, the library asks a CDN for its file. It keeps what it has loaded for as long as this stays the same. */
const overrides = { locateFile: () => readerAddress }

/** False when the reader's file doesn't come; the next call asks for it again. */
export async function loadReader() {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
    return true
  } catch {
    purgeZXingModule()
    return false
  }
}

/** Many label printers write GBK without saying so, and the library's own guess garbles it. */
function textOf(bytes: Uint8Array) {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('gb18030').decode(bytes)
  }
}

/** The codes in a picture, QR codes first. Every further format would slow each look down. */
export async function readCodes(picture: ImageData): Promise<ScannedCode[]> {
  const found = await readBarcodes(picture, { formats: ['QRCode', 'Code128', 'Code39'] })
  const codes = found.map(({ bytes, symbology }) => ({ text: textOf(bytes), isQR: symbology === 'QRCode' }))
  return [...codes.filter(({ isQR }) => isQR), ...codes.filter(({ isQR }) => !isQR)]
}

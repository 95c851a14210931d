/*
 * Gives a test page a camera that films drawn barcodes. The test's side writes codes as PNG
 * pictures and hands them to the page, where a timer paints them on a canvas whose stream takes
 * the place of the real camera's. Both sides meet in `window.scene`, which starts empty at each
 * load, so `pointAt` has to come after the page has loaded.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from 'playwright-core'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'

/**
 * With the binary at hand, the writer doesn't have to fetch it.
 */
const writer = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm'))
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(writer).buffer } })

export interface Code {
  format: 'QRCode' | 'Code128' | 'Code39'
  content: string | Uint8Array
  /** In degrees. */
  turned?: number
  /** How far below the picture's middle, in pixels. */
  lowered?: number
}
interface Scene {
  pictures: { image: HTMLImageElement; turned: number; lowered: number }[]
  streams: MediaStream[]
}
type Filmed = typeof window & { scene: Scene }

/** Runs in the browser: its camera becomes a canvas with the scene on it, upright as a phone is held. */
function filmScene() {
  const scene: Scene = ((window as Filmed).scene = { pictures: [], streams: [] })
  // `mediaDevices` is missing on insecure origins; the scene is there already, so `pointAt` and
  // `isOn` still work.
  if (!navigator.mediaDevices) return
  navigator.mediaDevices.getUserMedia = async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 720, height: 1280 })
    const drawing = canvas.getContext('2d')!
    const stream = canvas.captureStream()
    const timer = setInterval(() => {
      // Once its tracks are stopped the stream is inactive, and the timer ends.
      if (!stream.active) clearInterval(timer)
      drawing.fillStyle = '#ddd'
      drawing.fillRect(0, 0, 720, 1280)
      for (const { image, turned, lowered } of scene.pictures) {
        // Moving before turning lets a code turn about its own middle: with `lowered` 100 that is
        // 360, 740.
        drawing.translate(360, 640 + lowered)
        drawing.rotate((turned * Math.PI) / 180)
        drawing.drawImage(image, -image.width / 2, -image.height / 2)
        drawing.resetTransform()
      }
    }, 50)
    scene.streams.push(stream)
    return stream
  }
}

/** A camera that sees real codes, from the page's next load on. */
export async function addCamera(page: Page) {
  await page.addInitScript(filmScene)
  return {
    async pointAt(...codes: Code[]) {
      const pictures = []
      for (const { format, content, turned = 0, lowered = 0 } of codes) {
        const { image } = await writeBarcode(content, { format, scale: format === 'QRCode' ? 6 : 3 })
        pictures.push({ base64: Buffer.from(await image!.arrayBuffer()).toString('base64'), turned, lowered })
      }
      // Arguments are serialized on their way into the page, hence base64 instead of images.
      await page.evaluate((all) => {
        const { scene } = window as Filmed
        scene.pictures = all.map(({ base64, ...place }) => ({
          image: Object.assign(new Image(), { src: `data:image/png;base64,${base64}` }),
          ...place,
        }))
      }, pictures)
    },
    isOn: () => page.evaluate(() => (window as Filmed).scene.streams.some(({ active }) => active)),
  }
}

import { takingTurns } from '@/common/turns'

/** Two pixels side by side, with the note that the phone was held upright: turned, they stand one above the other. */
const sample =
  '/9j/4QAiRXhpZgAATU0AKgAAAAgAAQESAAMAAAABAAYAAAAAAAD/2wBDAAEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQH/wAALCAABAAIBAREA/8QAJgABAAAAAAAAAAAAAAAAAAAAABABAAAAAAAAAAAAAAAAAAAAAP/aAAgBAQAAPwA//9k='

/** iOS has bitmaps from version 15 on. */
async function unpack(photo: Blob) {
  if ('createImageBitmap' in globalThis) return createImageBitmap(photo)
  const picture = new Image()
  picture.src = URL.createObjectURL(photo)
  await picture.decode().finally(() => URL.revokeObjectURL(picture.src))
  return picture
}

let isTurning: Promise<boolean> | undefined
/** Chromium 80 to 83 unpack a photo as it lay on the chip. */
const browserTurns = () =>
  (isTurning ??= unpack(new Blob([Uint8Array.from(atob(sample), (byte) => byte.charCodeAt(0))])).then(
    ({ width }) => width === 1,
  ))

/** How the phone was held, as a JPEG's Exif data tell it: from 1, upright, to 8. */
export async function orientationOf(photo: Blob) {
  const data = new DataView(await photo.slice(0, 0x20000).arrayBuffer())
  try {
    for (let at = 2; data.getUint16(at) !== 0xffda; at += 2 + data.getUint16(at + 2)) {
      if (data.getUint16(at) !== 0xffe1 || data.getUint32(at + 4) !== 0x45786966) continue
      const start = at + 10
      const isLittle = data.getUint16(start) === 0x4949
      const list = start + data.getUint32(start + 4, isLittle)
      for (let nth = 0; nth < data.getUint16(list, isLittle); nth++) {
        const entry = list + 2 + nth * 12
        if (data.getUint16(entry, isLittle) === 0x112) return data.getUint16(entry + 8, isLittle)
      }
    }
  } catch {
    // It ends before it has told.
  }
  return 1
}

type Turn = [a: number, b: number, c: number, d: number, x: number, y: number]
const turns = (width: number, height: number): { [orientation: number]: Turn } => ({
  2: [-1, 0, 0, 1, width, 0],
  3: [-1, 0, 0, -1, width, height],
  4: [1, 0, 0, -1, 0, height],
  5: [0, 1, 1, 0, 0, 0],
  6: [0, 1, -1, 0, height, 0],
  7: [0, -1, -1, 0, height, width],
  8: [0, -1, 1, 0, 0, width],
})

export const pictureOf = (canvas: HTMLCanvasElement, type: string, quality: number) =>
  new Promise<Blob>((resolve, reject) =>
    canvas.toBlob((picture) => (picture ? resolve(picture) : reject(new Error('no picture'))), type, quality),
  )

/** Unpacked, a photo takes fifty megabytes twice: of several at once, a cheap phone closes the page. */
const inTurn = takingTurns(1)

/** Draws a photo upright, for what is to be made of it. */
export const redraw = <Made>(photo: Blob, scale: number, make: (canvas: HTMLCanvasElement) => Promise<Made>) =>
  inTurn(async () => {
    const picture = await unpack(photo)
    const { width, height } = picture
    const turn = (await browserTurns()) ? undefined : turns(width, height)[await orientationOf(photo)]
    const canvas = document.createElement('canvas')
    canvas.width = (turn?.[0] === 0 ? height : width) * scale
    canvas.height = (turn?.[0] === 0 ? width : height) * scale
    const pen = canvas.getContext('2d')!
    pen.imageSmoothingQuality = 'high'
    pen.scale(scale, scale)
    if (turn) pen.transform(...turn)
    pen.drawImage(picture, 0, 0)
    pen.resetTransform()
    if ('close' in picture) picture.close()
    try {
      return await make(canvas)
    } finally {
      canvas.width = 0 // gives its memory back at once
    }
  })

/** Enough for a tile across the whole screen. */
const tileWidth = 1000

/** A photo of lower quality to be sent, and a small one to be shown: browsers keep what they show unpacked. */
export const shrink = (photo: Blob) =>
  redraw(photo, 1, async (canvas) => {
    const smaller = await pictureOf(canvas, photo.type, 0.7)
    const tile = document.createElement('canvas')
    tile.width = Math.min(canvas.width, tileWidth)
    tile.height = (canvas.height * tile.width) / canvas.width
    const pen = tile.getContext('2d')!
    pen.imageSmoothingQuality = 'high'
    pen.drawImage(canvas, 0, 0, tile.width, tile.height)
    return { smaller, preview: await pictureOf(tile, photo.type, 0.7) }
  })

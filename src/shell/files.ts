import { showToast } from './feedback'
import { direct, type Reply, type Values } from './request'
import { timeLimit } from './timeLimit'

/** A file that the user chose or that was downloaded. Its path can be shown, and ends in the file's real name. */
export interface LocalFile {
  path: string
  size: number
  name: string
  /** Seconds, of a video. */
  duration?: number
}

const contents = new Map<string, Blob>()

export function keepFile(blob: Blob, name: string): LocalFile {
  const path = `${URL.createObjectURL(blob)}#${name}`
  contents.set(path, blob)
  return { path, size: blob.size, name }
}
export const contentOf = ({ path }: Pick<LocalFile, 'path'>) => contents.get(path)!
/** Gives the memory back that a file takes; nothing can show it any more. */
export function dropFile({ path }: Pick<LocalFile, 'path'>) {
  contents.delete(path)
  URL.revokeObjectURL(path.split('#')[0]!)
}

/** The phone's own chooser; an empty list when the user leaves it. Call it right from a tap: browsers want that. */
function choose(accept: string, { camera = false, count = 1 }) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1 && !camera })
  if (camera) input.setAttribute('capture', 'environment')
  input.style.display = 'none'
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => {
      const files = [...(input.files ?? [])]
      if (files.length > count) showToast(`一次最多选择${count}个`)
      resolve(files.slice(0, count))
    })
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  }).finally(() => input.remove())
}

export async function choosePictures({ camera = false, count = 9 } = {}): Promise<LocalFile[]> {
  const files = await choose('image/*', { camera, count })
  return Promise.all(files.map(async (file) => ({ ...keepFile(await compress(file), file.name), size: file.size })))
}
export const chooseFiles = async ({ count = 9 } = {}): Promise<LocalFile[]> =>
  (await choose('', { count })).map((file) => keepFile(file, file.name))

export async function chooseVideo({ camera = false } = {}): Promise<LocalFile | undefined> {
  const [file] = await choose('video/*', { camera })
  if (!file) return undefined
  const video = keepFile(file, file.name)
  return { ...video, duration: await durationOf(video.path) }
}

const durationOf = (path: string) =>
  new Promise<number | undefined>((resolve) => {
    const video = document.createElement('video')
    video.preload = 'metadata'
    video.onloadedmetadata = () => resolve(video.duration)
    video.onerror = () => resolve(undefined)
    video.src = path
  })

/** A photo at the same pixel size and lower quality; what can't be read stays as it is. */
async function compress(file: File): Promise<Blob> {
  if (file.type !== 'image/jpeg' || !('createImageBitmap' in globalThis)) return file
  try {
    const picture = await createImageBitmap(file)
    const canvas = document.createElement('canvas')
    Object.assign(canvas, { width: picture.width, height: picture.height })
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    picture.close()
    const smaller = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.7))
    return smaller && smaller.size < file.size ? smaller : file
  } catch {
    return file
  }
}

export const readAsDataUrl = (file: Pick<LocalFile, 'path'>) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(contentOf(file))
  })

/** Sends one file with its form fields. */
export function uploadFile<T>(address: string, file: LocalFile, fields: Values = {}): Promise<Reply<T>> {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value ?? ''))
  form.append('file', contentOf(file), file.name)
  return direct.UPLOAD(address, form)
}

/** Fetches a file; undefined when it doesn't come. */
export async function downloadFile(address: string): Promise<LocalFile | undefined> {
  try {
    const reply = await fetch(address, { signal: timeLimit(60) })
    const name = new URL(address).pathname.split('/').at(-1)!
    return reply.ok ? keepFile(await reply.blob(), decodeURIComponent(name)) : undefined
  } catch (error) {
    console.error('files.ts', address, error)
    return undefined
  }
}

/** Hands a file to the phone, which knows what opens it. Shown in the app, a file with scripts in it could use the app. */
export function openDocument({ path, name }: LocalFile) {
  const link = document.createElement('a')
  Object.assign(link, { href: path, download: name })
  link.click()
}

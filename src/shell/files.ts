import { carry, currentAction, runAs, lasting } from './action'
import { loadFile } from './loadFile'
import type { shrink } from './photos'
import { direct, type Reply, type Values } from './request'
import { timeLimit } from './timeLimit'
import { showToast } from './toast'

/** A file that the user chose or that was downloaded. Its path can be shown, and ends in the file's real name. */
export interface LocalFile {
  path: string
  size: number
  name: string
  /** A photo, which is made smaller when it is sent. */
  compressible?: boolean
  /** Seconds, of a video that has been measured. */
  duration?: number
}

const contents = new Map<string, Blob>()
const photos = new WeakMap<Blob, ReturnType<typeof shrink>>()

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

/** When the chooser was opened that hasn't answered yet. Older phones never tell that it was left. */
let openSince = 0

/**
 * The phone's own chooser; an empty list when the user leaves it. Call it right from a tap: browsers want that. What goes
 * to a record that exists already isn't lost with the page.
 */
function choose(accept: string, { camera = false, count = 1, onRecord = false }) {
  if (Date.now() - openSince < 500) return Promise.resolve([]) // the second half of a double tap
  openSince = Date.now()
  const { page } = currentAction()
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1 && !camera })
  if (camera) input.setAttribute('capture', 'environment')
  input.style.display = 'none'
  document.body.append(input)
  const chosen = new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => {
      const files = [...(input.files ?? [])]
      if (files.length && page && !onRecord) page.isBegun.value = true
      if (files.length > count) showToast(`一次最多选择${count}个`)
      resolve(files.slice(0, count))
    })
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  })
  return carry(
    chosen.finally(() => {
      openSince = 0
      input.remove()
    }),
  )
}

export async function choosePictures({ camera = false, count = 9, onRecord = false } = {}): Promise<LocalFile[]> {
  const files = await choose('image/*', { camera, count, onRecord })
  return files.map((file) => ({ ...keepFile(file, file.name), compressible: file.type === 'image/jpeg' }))
}
export const chooseFiles = async ({ onRecord = false } = {}): Promise<LocalFile[]> =>
  (await choose('', { count: 9, onRecord })).map((file) => keepFile(file, file.name))

export async function chooseVideo({ onRecord = false } = {}): Promise<LocalFile | undefined> {
  const [file] = await choose('video/*', { onRecord })
  return file && keepFile(file, file.name)
}

/** Seconds; undefined where the phone doesn't tell. */
export const durationOf = ({ path }: LocalFile) =>
  new Promise<number | undefined>((resolve) => {
    const video = document.createElement('video')
    video.preload = 'metadata'
    video.onloadedmetadata = () => resolve(video.duration)
    video.onerror = () => resolve(undefined)
    video.src = path
    setTimeout(() => resolve(undefined), 3000) // some phones read nothing before a video plays
  })

const dataUrlOf = (content: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  })

const photoTools = () => loadFile(() => import('./photos'))
/** What sends a file must be there when the line drops. */
export const fetchSender = () => void Promise.all([photoTools(), loadFile(() => import('./upload'))]).catch(() => {})

/** A photo is unpacked once, for what is sent and for its tile. */
async function shrunk(photo: Blob) {
  const { shrink } = await photoTools()
  const made = photos.get(photo) ?? shrink(photo)
  photos.set(photo, made)
  return made
}
/** A small copy of a photo on the phone, for its tile; undefined for what shows itself, as a small photo does. */
export function previewOf(path: string) {
  const file = contents.get(path)
  if (file?.type !== 'image/jpeg' || file.size < 200_000) return undefined
  return shrunk(file).then(
    ({ preview }) => dataUrlOf(preview),
    () => path,
  )
}
/** A photo at the same pixel size and lower quality; other files, and what can't be read, stay as they are. */
async function compress(local: LocalFile): Promise<Blob> {
  const file = contentOf(local)
  if (!local.compressible) return file
  const { orientationOf } = await photoTools()
  try {
    const { smaller } = await shrunk(file)
    // Not everyone who reads the file turns it.
    return smaller.size < file.size || (await orientationOf(file)) > 1 ? smaller : file
  } catch {
    return file
  }
}

export const readAsDataUrl = (file: LocalFile) => carry(compress(file).then(dataUrlOf))

async function upload<T>(address: string, file: LocalFile, fields: Values = {}): Promise<Reply<T>> {
  const action = currentAction()
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value ?? ''))
  form.append('file', await compress(file), file.name)
  // Files that are chosen together may be ready at the same moment, and each is watched by itself.
  return runAs(action, () => direct.UPLOAD(address, form))
}
/** Sends one file with its form fields. */
export const uploadFile = lasting(upload) as typeof upload

/** Fetches a file; undefined when it doesn't come. */
export async function downloadFile(address: string): Promise<LocalFile | undefined> {
  try {
    const reply = await fetch(address, { signal: timeLimit(60) })
    const name = new URL(address).pathname.split('/').at(-1)!
    // Many servers answer with the app's own page for whatever they don't have.
    const isOther = reply.headers.get('Content-Type')?.includes('text/html') && !/\.html?$/i.test(name)
    return reply.ok && !isOther ? keepFile(await reply.blob(), decodeURIComponent(name)) : undefined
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

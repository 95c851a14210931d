import { readdirSync, readFileSync } from 'node:fs'
import { Hono, type Context } from 'hono'
import { dayText } from '../days.ts'
import { fileAddress } from '../fileAddress.ts'
import type { StoredFile, World } from '../world.ts'

const types: { [suffix: string]: string } = {
  jpg: 'image/jpeg',
  pdf: 'application/pdf',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  mp4: 'video/mp4',
}
const samples = readdirSync('sandbox/samples').map((name) => {
  const { buffer, byteOffset, byteLength } = readFileSync(`sandbox/samples/${name}`)
  return { name, bytes: buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer }
})

/** A picture, a video and two documents that record "sample" has from the start. */
export function addSamples({ files, contents }: World) {
  for (const [at, { name, bytes }] of samples.entries()) {
    const filePath = `sample/${name}`
    contents.set(filePath, { type: types[name.split('.').at(-1)!]!, bytes })
    files.push({
      id: at + 1,
      applyID: 'sample',
      tabletdID: '1',
      nodeID: '1',
      fileName: name,
      filePath,
      fileUrl: filePath,
    })
  }
}

/** Keeps a file for a slot of a record. */
export async function storeFile(
  { files, contents }: World,
  c: Context,
  file: File,
  slot: Pick<StoredFile, 'applyID' | 'tableName' | 'tabletdID' | 'nodeID'>,
) {
  const bytes = await file.arrayBuffer()
  const id = 50000 + contents.size
  const suffix = /\.\w+$/.exec(file.name)?.[0] ?? ''
  const filePath = `${dayText().slice(0, 7).replace('-', '/')}/${id}${suffix}`
  contents.set(filePath, { type: file.type, bytes })
  const stored = { id, ...slot, fileName: file.name, filePath, fileUrl: fileAddress(c, filePath) }
  files.push(stored)
  return stored
}

/** A file whose name says 拒收 is refused. */
export const upload = (world: World) =>
  new Hono().post('/upload/uploadMultipartFileList', async (c) => {
    const { file, applyID, tabletdID, nodeID } = (await c.req.parseBody()) as { [name: string]: string } & {
      file: File
    }
    if (file.name.includes('拒收')) return c.json({ code: 500, msg: '文件被拒收' })
    const stored = await storeFile(world, c, file, {
      applyID: applyID ?? '',
      tabletdID: tabletdID ?? '',
      nodeID: nodeID ?? '',
    })
    return c.json({ code: 201, msg: '上传成功', data: [stored] })
  })

/** A sample answers under any number too, so that many seeded pictures are many downloads. */
export const files = ({ contents }: World) =>
  new Hono().get('/*', (c) => {
    const path = decodeURIComponent(c.req.path.replace('/files/', ''))
    const content = contents.get(path.replace(/^sample\/\d+\//, 'sample/'))
    return content ? c.body(content.bytes, 200, { 'Content-Type': content.type }) : c.notFound()
  })

const signedLetter = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 500" font-family="sans-serif" fill="#16202e">
  <rect width="360" height="500" fill="#fff"/>
  <text x="180" y="60" font-size="22" font-weight="bold" text-anchor="middle">保 证 函</text>
  <path d="M32 100h140M32 128h296M32 152h296M32 176h220M32 212h296M32 236h296M32 260h160M32 296h296M32 320h250" stroke="#c3cad4" stroke-width="8"/>
  <ellipse cx="150" cy="392" rx="14" ry="19" fill="#c8281e" opacity=".4"/>
  <g font-size="13"><text x="32" y="396">保证人（签字）：示例</text><text x="200" y="396">核保人（签字）：示例</text></g></svg>`

/** But for its seal and the guarantee letter, every picture of the platform is a plain drawing that tells which one is meant; every video is the sample. */
export const resource = () =>
  new Hono().get('/*', (c) => {
    const name = decodeURIComponent(c.req.path.split('/').at(-1)!).replace(/[<&]/g, '')
    if (name === 'seal.png') return c.redirect(encodeURI('/sandbox/proc/seal.svg?name=Tevrin供应链管理有限公司'))
    // Made from the app's own wording, in build/legalPages.ts.
    if (name === 'guaranteeModel.htm') return c.redirect('/static/guaranteeLetter')
    if (name === 'dbh.jpg') return c.body(signedLetter, 200, { 'Content-Type': 'image/svg+xml' })
    if (name.endsWith('.mp4')) {
      const video = samples.find((sample) => sample.name === 'yard.mp4')!
      return c.body(video.bytes, 200, { 'Content-Type': types.mp4! })
    }
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 180">
      <rect width="360" height="180" fill="#dfe6ef"/>
      <g fill="none" stroke="#8496ac" stroke-width="3"><circle cx="120" cy="80" r="44"/><circle cx="120" cy="80" r="14"/><circle cx="240" cy="80" r="44"/><circle cx="240" cy="80" r="14"/><path d="M20 126h320"/></g>
      <text x="180" y="158" fill="#4a5667" font-family="sans-serif" font-size="16" text-anchor="middle">${name}</text></svg>`
    return c.body(drawing, 200, { 'Content-Type': 'image/svg+xml' })
  })

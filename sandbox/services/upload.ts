import { readdirSync, readFileSync } from 'node:fs'
import { Hono, type Context } from 'hono'
import { dayText } from '../days.ts'
import { fileAddress } from '../fileAddress.ts'
import type { StoredFile, World } from '../world.ts'
import { drawingOf, signedLetter } from './drawings.ts'

const types: { [suffix: string]: string } = {
  jpg: 'image/jpeg',
  pdf: 'application/pdf',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  mp4: 'video/mp4',
}
const typeOf = (name: string) => types[name.split('.').at(-1)!]
const samples = readdirSync('sandbox/samples').map((name) => {
  const { buffer, byteOffset, byteLength } = readFileSync(`sandbox/samples/${name}`)
  return { name, type: typeOf(name)!, bytes: buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer }
})

/** People, ID cards and papers are drawn; any other file is the sample of its type. */
function sampleFor(name: string) {
  const drawing = typeOf(name) === types.jpg && drawingOf(name)
  return drawing ? { type: 'image/svg+xml', bytes: drawing } : samples.find(({ type }) => type === typeOf(name))
}

/** A picture, a video and two documents that record "sample" has from the start. */
export function addSamples({ files, contents }: World) {
  for (const [at, { name, type, bytes }] of samples.entries()) {
    const filePath = `sample/${name}`
    contents.set(filePath, { type, bytes })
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

/** Below `sample/` there is a file of any name. A number before it makes many seeded pictures many downloads. */
export const files = ({ contents }: World) =>
  new Hono().get('/*', (c) => {
    const path = decodeURIComponent(c.req.path.replace('/files/', ''))
    const name = /^sample\/(?:\d+\/)?(.+)/.exec(path)?.[1]
    const content = name ? sampleFor(name) : contents.get(path)
    return content ? c.body(content.bytes, 200, { 'Content-Type': content.type }) : c.notFound()
  })

/** What the platform's pictures show: cards, and examples of the photos that a review asks for. */
const shown: { [picture: string]: string } = {
  'idcard-icon.png': '身份证',
  'transcard-icon.png': '行驶证',
  '1.jpg': '办公楼外观',
  '2.jpg': '内部办公环境',
  '3.jpg': '办公人员',
  '4.jpg': '车间',
  '5.jpg': '成品',
  '6.jpg': '机器设备',
  '7.jpg': '原料',
  '8.jpg': '公司抬头',
  '10.jpg': '厂区',
  '11.jpg': '货物',
  '12.jpg': '仓库抬头',
}

/** But for its seal, the guarantee letter, people and cards, every picture is a plain drawing that tells which one is meant; every video is the sample. */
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
    const drawing =
      drawingOf(shown[name] ?? '') ??
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 180">
      <rect width="360" height="180" fill="#dfe6ef"/>
      <g fill="none" stroke="#8496ac" stroke-width="3"><circle cx="120" cy="80" r="44"/><circle cx="120" cy="80" r="14"/><circle cx="240" cy="80" r="44"/><circle cx="240" cy="80" r="14"/><path d="M20 126h320"/></g>
      <text x="180" y="158" fill="#4a5667" font-family="sans-serif" font-size="16" text-anchor="middle">${shown[name] ?? name}</text></svg>`
    return c.body(drawing, 200, { 'Content-Type': 'image/svg+xml' })
  })

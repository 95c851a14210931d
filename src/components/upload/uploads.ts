import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import type { AttachmentFile, AttachmentSlot } from '@/common/attachments'
import { isPicture, typeIcon } from '@/common/fileKinds'
import { chooseAction, confirm, showToast } from '@/shell/feedback'
import { chooseFiles, choosePictures, dropFile, uploadFile, type LocalFile } from '@/shell/files'
import { hasCode } from '@/shell/request'
import { openReport, ViewI } from '@/shell/viewer'
import { upFileUrl } from '@/store/url'
import type { Tile } from './FileGrid.vue'

type Id = AttachmentFile['id']
/** Why something didn't work, as the user reads it. */
type Problem = string

const failed: Problem = '操作失败!'

export const openFile = (address: string) => (isPicture(address) ? ViewI(address) : openReport(address))

/** Sends a file to a slot of a record. */
export async function storeFile(
  file: LocalFile,
  applyID: number | string,
  { nodeID, tabletdID, sceneType, fileGUID, fileType }: AttachmentSlot,
): Promise<AttachmentFile | Problem> {
  const fields = { applyID, nodeID, tabletdID, sceneType, fileGUID, fileType }
  const reply = await uploadFile<AttachmentFile[]>(upFileUrl(), file, fields)
  return hasCode(reply, 201) ? reply.data[0]! : failed
}

interface Options<Stored> {
  send: (file: LocalFile) => Promise<Stored | Problem>
  /** Takes a file that is now stored into the uploader's list, and reports it. */
  added: (stored: Stored) => void
  /** Tells whether the file is gone. */
  erase: (id: Id) => Promise<boolean>
  erased: (id: Id) => void
}

interface Choosing {
  /** The album gives way to files of all kinds. */
  anyKind?: boolean
  /** Says nothing of files that were sent before. */
  quiet?: boolean
  /** Makes of a photo what is sent. */
  prepare?: (photo: LocalFile) => Promise<LocalFile | Problem>
}

/** What all uploaders do: let the user choose, refuse what was sent before, send each file by itself, delete. */
export function useUploads<Stored extends { id: Id }>({ send, added, erase, erased }: Options<Stored>) {
  const sending = shallowReactive<LocalFile[]>([])
  /** What was sent from here, by its stored id. */
  const sent = shallowReactive(new Map<Id, LocalFile>())
  const deleting = reactive(new Set<Id>())
  let asking = false

  async function submit(file: LocalFile, prepare?: Choosing['prepare']) {
    sending.push(file)
    const stored = await keep(file, prepare)
    sending.splice(sending.indexOf(file), 1)
    if (typeof stored === 'string') return showToast(stored)
    showToast('上传附件成功', { icon: 'success' })
    added(stored)
  }
  async function keep(file: LocalFile, prepare?: Choosing['prepare']) {
    const ready = prepare ? await prepare(file) : file
    if (typeof ready === 'string') {
      dropFile(file)
      return ready
    }
    const stored = await send(ready)
    if (typeof stored === 'string') dropFile(ready)
    else sent.set(stored.id, ready)
    return stored
  }

  /** Two files of the same size, and two videos of the same length too, count as one and the same. */
  function submitNew(files: LocalFile[], quiet = false) {
    const known = [...sent.values()]
    const fresh = files.filter(
      ({ size, duration }) => !known.some((file) => file.size === size && file.duration === duration),
    )
    if (fresh.length < files.length && !quiet) {
      showToast('提示：您已选择了此附件，请勿重复添加相同附件！', { time: 3000 })
    }
    for (const file of fresh) void submit(file)
  }

  /** The user's tap on the sheet is what lets the camera or the chooser open. */
  async function add({ anyKind, quiet, prepare }: Choosing = {}) {
    if (asking) return
    asking = true
    const source = await chooseAction(['拍摄', '从相册选择'])
    asking = false
    if (source === 0) for (const photo of await choosePictures({ camera: true })) void submit(photo, prepare)
    if (source === 1) submitNew(await (anyKind ? chooseFiles() : choosePictures()), quiet)
  }

  async function remove(id: Id) {
    if (deleting.has(id)) return
    deleting.add(id)
    if (await confirm('确定删除？', { title: '删除' })) {
      if (await erase(id)) {
        sent.delete(id)
        showToast('删除附件成功', { icon: 'success' })
        erased(id)
      } else showToast(failed)
    }
    deleting.delete(id)
  }

  /** The copies on the phone show until the uploader goes: what was just sent need not come back over the network. */
  onScopeDispose(() => sent.forEach(dropFile))
  const tiles = (files: Tile[]): Tile[] =>
    files.map((file) => ({
      ...file,
      local: sent.get(file.id)?.path,
      busy: deleting.has(file.id) ? '删除' : undefined,
    }))
  const underway = computed<Tile[]>(() =>
    sending.map(({ path, name }) => ({ id: path, url: path, imgUrl: typeIcon(name), busy: '上传中' })),
  )

  return { add, submitNew, remove, tiles, underway }
}

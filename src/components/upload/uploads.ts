import { computed, getCurrentInstance, onScopeDispose, reactive, shallowReactive, watch, watchPostEffect } from 'vue'
import { delByID } from '@/api/reviews/files'
import { filesOf, progressText, type AttachmentFile, type AttachmentSlot, type SlotReport } from '@/common/attachments'
import { sameCode, type Id } from '@/common/codes'
import { isPicture, typeIcon } from '@/common/fileKinds'
import { beginChange, fillSlots, placeOf } from '@/composables/slots'
import { setUploader } from '@/composables/unfinished'
import { carry, currentAction, runAs } from '@/shell/action'
import { chooseAction, confirm, fetchSheet } from '@/shell/dialogs'
import { reportFault } from '@/shell/faults'
import {
  chooseFiles,
  choosePictures,
  chooseVideo,
  dropFile,
  durationOf,
  fetchSender,
  uploadFile,
  type LocalFile,
} from '@/shell/files'
import { answered, hasCode, quietly, type Reply } from '@/shell/request'
import { showLoading, showToast } from '@/shell/toast'
import { fullAddress, openReport, ViewI } from '@/shell/viewer'
import { upFileUrl } from '@/store/url'
import type { Tile } from './FileGrid.vue'
import { tellLoss } from './losses'

/** Why something didn't work, as the user reads it. Empty when that has been said already. */
type Problem = string

export const failed: Problem = '操作失败!'
const repeated: Problem = '提示：您已选择了此附件，请勿重复添加相同附件！'
const tell = (problem?: Problem) => problem && showToast(problem, { time: problem === repeated ? 3000 : 2000 })

export const openFile = (address: string) => (isPicture(address) ? ViewI(address) : openReport(address))

export function shownFile({ id, filePath }: AttachmentFile) {
  return { id, url: filePath ? fullAddress(filePath) : '', imgUrl: typeIcon(filePath) }
}

export function reportOf({ name, id, setImg }: AttachmentSlot, type: SlotReport['type']): SlotReport {
  return { name, id, type, imgList: setImg.map(shownFile) }
}

/** The upload service tells a file's address twice, and each back-end goes by one of the two. */
type AddressField = 'filePath' | 'fileUrl'

/** Sends a file to a slot of a record. It never throws. */
export async function storeFile(
  file: LocalFile,
  applyID: Id,
  { nodeID, tabletdID, sceneType, fileGUID, fileType }: AttachmentSlot,
  addressField: AddressField = 'filePath',
): Promise<AttachmentFile | Problem> {
  const fields = { applyID, nodeID, tabletdID, sceneType, fileGUID, fileType }
  try {
    const reply = await uploadFile<(AttachmentFile & { fileUrl: string })[]>(upFileUrl(), file, fields)
    const [stored] = hasCode(reply, 201) ? filesOf(reply.data) : []
    const filePath = stored?.[addressField]
    return filePath && stored.id != null ? { ...stored, filePath } : failed
  } catch (error) {
    console.error('uploads.ts', error)
    return failed
  }
}

/** A slot of a record, as an uploader's props name it. */
interface Place {
  imgData: AttachmentSlot
  applyID?: Id
}

/** A file that has been stored, with what the back-end said about it and read from it. */
export interface Arrived<Reading> {
  stored: AttachmentFile
  news?: string
  reading?: Reading
}

interface Options<Reading> {
  newestFirst?: boolean
  addressField?: AddressField
  /** The loading sign stands while files are sent, and no toast follows. */
  sign?: boolean
  /** Sends a file another way than to the upload service. */
  send?: (file: LocalFile, applyID: Id) => Promise<Arrived<Reading> | Problem>
  /** What a stored file says, or why it says nothing: then it is deleted again. */
  read?: (stored: AttachmentFile) => Promise<Reading | Problem>
  /** Deletes a stored file, and tells whether it is gone; nothing when no answer came. */
  erase?: (id: Id, applyID: Id) => Promise<boolean | undefined>
  /** The slot has a file more (0) or less (1). */
  changed: (type: 0 | 1, reading?: Reading) => void
}

/** Makes of a chosen file what is sent. */
type Prepare = (file: LocalFile) => Promise<LocalFile | Problem>

interface Choosing {
  /** The album gives way to files of all kinds. */
  anyKind?: boolean
  /** Says nothing of files that were sent before. */
  quiet?: boolean
  /** For photos from the camera. */
  prepare?: Prepare
}

/** What a back-end says with this code; nothing when no answer came. */
export const saysDone = (reply: Reply, code: number) => (answered(reply) ? hasCode(reply, code) : undefined)
const eraseStored = async (id: Id, applyID: Id) => saysDone(await delByID({ id, applyID }), 1)

/**
 * What all uploaders do: let the user choose, refuse what was sent before, send each file by itself, delete. The files
 * stand in the slot's `setImg` and nowhere else; while one is on its way or has failed, the page sends no form.
 */
export function useUploads<Reading extends object = never>(
  props: Place,
  { newestFirst, addressField, sign, send, read, erase = eraseStored, changed }: Options<Reading>,
) {
  const { page } = currentAction()
  const { proxy } = getCurrentInstance()!
  const root = () => proxy!.$el as Element
  const slot = computed(() => reactive(props.imgData))
  watchPostEffect(() => setUploader(props.imgData, root()))
  /** What was sent from here, by its stored id. */
  const sent = shallowReactive(new Map<string, LocalFile>())
  const deleting = reactive(new Set<Id>())
  let asking = false
  let gone = false
  // Its page couldn't ask anything while the sheet is on its way.
  fetchSheet()
  fetchSender()

  /** The screen may hand over another slot while a request is out: its result goes where the request went. */
  function pinPlace() {
    const pinned = { imgData: props.imgData, applyID: props.applyID }
    const isShown = () => placeOf(pinned.imgData, pinned.applyID) === placeOf(props.imgData, props.applyID)
    const target = () => (isShown() ? slot.value : reactive(pinned.imgData))
    const place = {
      applyID: pinned.applyID ?? '',
      imgData: pinned.imgData,
      isShown,
      begin: (kind: '上传' | '删除') => beginChange(page, pinned.imgData, pinned.applyID ?? '', kind),
      /** Always makes a new list, by which `fillSlots` knows that its answer is out of date. */
      change(id: Id, file?: AttachmentFile) {
        const changing = target()
        const others = changing.setImg.filter((other) => !sameCode(other.id, id))
        if (!file) changing.setImg = others
        else changing.setImg = newestFirst ? [file, ...others] : [...others, file]
        for (const joined of changing.others ?? []) {
          if (joined.deletable && !file) joined.setImg = joined.setImg.filter((other) => !sameCode(other.id, id))
        }
      },
      /** Adds what else is stored there. What the slot holds stays: a record's detail may have brought it from elsewhere. */
      async complete(): Promise<void> {
        const before = target().setImg
        target().retry = undefined
        const found: AttachmentSlot = { ...pinned.imgData, setImg: [], others: undefined }
        await fillSlots([found], place.applyID)
        if (target().setImg !== before) return place.complete()
        for (const file of found.setImg) {
          if (!before.some(({ id }) => sameCode(id, file.id))) place.change(file.id, file)
        }
        target().retry = found.retry && place.complete
      },
    }
    return place
  }

  async function store(file: LocalFile, applyID: Id, imgData: AttachmentSlot): Promise<Arrived<Reading> | Problem> {
    if (send) return send(file, applyID)
    const stored = await storeFile(file, applyID, imgData, addressField)
    return typeof stored === 'string' ? stored : { stored }
  }

  /** A chosen file until it is stored. */
  interface Outgoing {
    file: LocalFile
    /** What is still to be done before it is sent. */
    prepare?: Prepare
    place: ReturnType<typeof pinPlace>
    /**
     * `going` until all of it is `out`, then `done`; one that has `failed` waits for the user. Taken back on its way it has
     * `stopped`, and later it is `deleting`: it may be stored by then, and only the answer tells what is to be deleted.
     */
    state: 'going' | 'out' | 'failed' | 'stopped' | 'deleting' | 'done'
    progress: string
    stopping: AbortController
    /** A try has ended without a stored file being named, which doesn't prove that there is none. */
    mayBeStored?: boolean
  }
  /** Those that have a tile. */
  const underway = shallowReactive(new Set<Outgoing>())
  const isComing = ({ state }: Outgoing) => state === 'going' || state === 'out'
  watch(
    () => [...underway].find(({ state }) => state === 'failed'),
    (failure) => {
      if (!failure) return page?.unfinished.delete(root())
      const { name } = failure.place.imgData
      page?.unfinished.set(root(), `${name ? `“${name}”` : ''}有附件没有上传成功，请重试或删除`)
    },
    { flush: 'sync' },
  )
  /** One of the files that are sent together has failed: the success of another must not cover that news. */
  let someFailed = false

  function submit(file: LocalFile, prepare?: Prepare) {
    const stopping = new AbortController()
    const outgoing: Outgoing = { file, prepare, place: pinPlace(), state: 'going', progress: '', stopping }
    return deliver(shallowReactive(outgoing))
  }

  async function deliver(outgoing: Outgoing) {
    if ([...underway].every(({ state }) => state === 'failed')) someFailed = false
    outgoing.state = 'going'
    outgoing.progress = '上传中'
    underway.add(outgoing)
    const end = outgoing.place.begin('上传')
    if (sign) showLoading('上传中')
    function onSent(part: number) {
      if (outgoing.state !== 'going') return
      outgoing.progress = progressText(part)
      if (part === 1) outgoing.state = 'out'
    }
    try {
      const { signal } = outgoing.stopping
      signal.addEventListener('abort', end) // though it may wait for a line
      const action = { ...currentAction(), signal, onSent: sign ? undefined : onSent, isQuiet: () => signal.aborted }
      // Whoever leaves gives up a form's files, but not those of a record.
      const { name, onRecord } = outgoing.place.imgData
      action.hasBound ||= onRecord
      const problem = await runAs(action, () => attempt(outgoing))
      const hasLeft = page?.closed || (problem && page?.asked && (await carry(page.asked)))
      if (!hasLeft) tell(problem)
      else if (problem && onRecord && !signal.aborted) tellLoss(page.subject, name)
    } catch (error) {
      if (!outgoing.stopping.signal.aborted) reportFault(error)
    }
    end()
    if (!isComing(outgoing) || gone) return drop(outgoing)
    outgoing.state = 'failed'
    someFailed = true
  }

  /** Gives what has gone wrong, if anything. */
  async function attempt(outgoing: Outgoing): Promise<Problem | undefined> {
    const { prepare, place } = outgoing
    if (prepare) {
      const ready = await carry(prepare(outgoing.file))
      if (ready === repeated) outgoing.state = 'stopped'
      if (typeof ready === 'string') return ready
      outgoing.file = ready
      outgoing.prepare = undefined
    }
    const arrived = await store(outgoing.file, place.applyID, place.imgData)
    if (typeof arrived === 'string') {
      outgoing.mayBeStored ||= outgoing.state !== 'stopped'
      return arrived
    }
    const { stored, news } = arrived
    const reading = read ? await read(stored) : arrived.reading
    const isTakenBack = !isComing(outgoing)
    if (isTakenBack && (await takeOut(stored.id, place).catch(reportFault))) return undefined
    if (typeof reading === 'string') {
      await erase(stored.id, place.applyID)
      place.change(stored.id) // a reload may have brought it meanwhile
      if (reading !== failed) outgoing.state = 'stopped' // the next try would read the same
      return reading
    }

    underway.delete(outgoing)
    outgoing.state = 'done'
    sent.set(String(stored.id), outgoing.file)
    place.change(stored.id, stored)
    // The form holds what was read, which isn't stored with the file.
    if (page && reading && Object.keys(reading).length) page.isBegun.value = true
    const isSilent = someFailed || isTakenBack || page?.closed || page?.asked
    if (news && !isSilent) showToast(news)
    else if (!sign && !isSilent) showToast('上传附件成功', { icon: 'success' })
    if (place.isShown()) changed(0, reading)
    return undefined
  }

  /** Ends with a file. Its user then sees what an earlier try has stored, and can delete it. */
  function drop(outgoing: Outgoing) {
    underway.delete(outgoing)
    if (outgoing.state !== 'done' || gone) dropFile(outgoing.file)
    // The other back-ends don't list what a slot holds.
    if (outgoing.mayBeStored && erase === eraseStored && !page?.closed) void quietly(outgoing.place.complete)
  }
  async function takeBack(outgoing: Outgoing) {
    if (outgoing.state === 'failed') {
      if (await confirm('确定删除？', { title: '删除' })) drop(outgoing)
    } else if (outgoing.state === 'out') {
      outgoing.state = 'deleting'
      outgoing.progress = '删除'
    } else {
      stop(outgoing)
    }
  }
  function stop(outgoing: Outgoing) {
    outgoing.state = 'stopped'
    underway.delete(outgoing)
    outgoing.stopping.abort()
  }

  /** Two files of the same size, and two videos of the same length too, count as one and the same. */
  function isKnown({ path, size, duration }: LocalFile) {
    const stored = slot.value.setImg.map(({ id }) => sent.get(String(id)))
    const coming = [...underway].filter(({ place, state }) => place.isShown() && state !== 'deleting')
    return [...stored, ...coming.map(({ file }) => file)].some(
      (file) => file?.size === size && file.duration === duration && file.path !== path,
    )
  }

  /** The user's tap on the sheet is what lets the camera or the chooser open. */
  async function add({ anyKind, quiet, prepare }: Choosing = {}) {
    if (asking) return
    asking = true
    const source = await chooseAction(['拍摄', '从相册选择'])
    asking = false
    if (source === 0) return photograph(prepare)
    if (source !== 1) return

    const { onRecord } = slot.value
    const files = await (anyKind ? chooseFiles({ onRecord }) : choosePictures({ onRecord }))
    const known = files.filter(isKnown)
    for (const file of files) {
      if (known.includes(file)) dropFile(file)
      else void submit(file)
    }
    if (known.length && !quiet) tell(repeated)
  }
  async function photograph(prepare?: Prepare) {
    const { onRecord } = slot.value
    for (const photo of await choosePictures({ camera: true, onRecord })) void submit(photo, prepare)
  }
  async function addVideo() {
    const video = await chooseVideo({ onRecord: slot.value.onRecord })
    if (!video) return
    await submit(video, async () => {
      const measured = { ...video, duration: await durationOf(video) }
      return isKnown(measured) ? repeated : measured
    })
  }

  /** A file whose deletion got no answer goes too. If it is still stored, it comes back where a slot can be read. */
  async function takeOut(id: Id, place: ReturnType<typeof pinPlace>) {
    const isGone = await erase(id, place.applyID)
    if (isGone === false) return tell(failed)
    place.change(id)
    if (!isGone && erase === eraseStored) await quietly(place.complete)
    return isGone ? 'gone' : 'unsure'
  }
  async function remove(id: Id) {
    if (deleting.has(id)) return
    const place = pinPlace()
    deleting.add(id)
    const end = place.begin('删除')
    try {
      if (!(await confirm('确定删除？', { title: '删除' }))) return
      const outcome = await takeOut(id, place)
      if (!outcome) return
      if (outcome === 'gone') showToast('删除附件成功', { icon: 'success' })
      if (place.isShown()) changed(1)
    } finally {
      deleting.delete(id)
      end()
    }
  }

  // The copies on the phone show until the uploader goes: what was just sent need not come back over the network.
  onScopeDispose(() => {
    gone = true
    sent.forEach(dropFile)
    page?.unfinished.delete(root())
    const isGivenUp = page?.closed && !slot.value.onRecord
    for (const outgoing of underway) {
      if (outgoing.state === 'failed') drop(outgoing)
      else if (isGivenUp) stop(outgoing)
    }
  })
  const tiles = computed<Tile[]>(() => {
    const stored = slot.value.setImg.map((file) => ({
      ...shownFile(file),
      local: sent.get(String(file.id))?.path,
      busy: deleting.has(file.id) ? '删除' : undefined,
    }))
    const others = (slot.value.others ?? []).flatMap(({ setImg, deletable }) =>
      setImg.map((file) => ({
        ...shownFile(file),
        kept: !deletable,
        busy: deleting.has(file.id) ? '删除' : undefined,
      })),
    )
    const outgoing = [...underway].map((one) => ({
      id: one.file.path,
      url: one.file.path,
      imgUrl: typeIcon(one.file.name),
      busy: one.state === 'failed' ? undefined : one.progress,
      retry: one.state === 'failed' ? () => deliver(one) : undefined,
      takeBack: one.state === 'deleting' ? undefined : () => takeBack(one),
    }))
    return newestFirst ? [...outgoing, ...stored, ...others] : [...stored, ...outgoing, ...others]
  })
  /** What `FileGrid` shows of the slot. */
  const grid = computed(() => {
    const lists = [slot.value, ...(slot.value.others ?? [])]
    const retries = lists.flatMap(({ retry }) => retry ?? [])
    return {
      files: tiles.value,
      caption: slot.value.name,
      loading: lists.some(({ loading }) => loading),
      retry: retries.length ? () => Promise.all(retries.map((retry) => retry())) : undefined,
    }
  })

  const hasRoom = computed(() => slot.value.setImg.length < 9)

  return { slot, grid, hasRoom, add, photograph, addVideo, remove }
}

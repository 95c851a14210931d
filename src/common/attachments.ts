import type { Id } from './codes'
import type { Received } from './received'

/** A file as the upload service knows it. */
export interface AttachmentFile {
  id: Id
  /** Relative to the file server, or a full address. */
  filePath: string
  /** The picture of its kind; empty for a picture, which shows itself. */
  imgUrl?: string
}

/** Files as a reply lists them. One that has lost its address still counts, and can be deleted. */
export const filesOf = <File extends Received<AttachmentFile>>(listed: File[] | null | undefined) =>
  (listed ?? []).map((file) => ({ ...file, filePath: file.filePath ?? '', imgUrl: file.imgUrl ?? undefined }))

/** A file as the review uploaders report it. */
export interface ReportedFile {
  id: Id
  /** Full address. */
  url: string
  imgUrl: string
  /** Read from the picture of an invoice. */
  invoiceNum?: string
}

/** One kind of document that belongs to a record: what it is called, where its files go, and the files. */
export interface AttachmentSlot {
  /** Screens tell their slots apart by it. */
  id: string
  name: string
  /** Where the files are kept within the record: a number of the slot's own, and the stage it belongs to. */
  tabletdID: Id
  nodeID: Id
  sceneType: number
  fileGUID: string
  fileType: string
  /** What the slot holds now, and what checks count. Uploaders keep it up to date; whoever changes it gives a new list. */
  setImg: AttachmentFile[]
  /** Whoever opens its record again finds its files there. Those of a form that is given up belong to nothing. */
  onRecord?: boolean
  /** Its stored files are being fetched. */
  loading?: boolean
  /** Set when they didn't come: asks for them again. */
  retry?: () => Promise<void>
  /** Slots of this or other records whose files it shows behind its own. Nothing is added to them here. */
  others?: (AttachmentSlot & { applyID: Id; deletable?: boolean })[]
}

/** The files of the other slots that a slot shows. */
const othersFiles = ({ others = [] }: AttachmentSlot) => others.flatMap(({ setImg }) => setImg)
/** How many files a slot shows. */
export const fileCount = (slot: AttachmentSlot) => slot.setImg.length + othersFiles(slot).length

/** What an uploader tells after each change. */
export interface SlotReport {
  /** Name and id of the slot. */
  name: string
  id: string
  /** 0 after a file was added, 1 after one was deleted. */
  type: 0 | 1
  /** The slot's files, new ones first. */
  imgList: ReportedFile[]
}

export const attachmentSlot = (name: string, tabletdID: Id, nodeID: Id = 1): AttachmentSlot => ({
  id: `testDIV${tabletdID}${nodeID}`,
  name,
  tabletdID,
  nodeID,
  sceneType: 0,
  fileGUID: '',
  fileType: '',
  setImg: [],
})

export const progressText = (part: number) => `上传中 ${Math.floor(part * 100)}%`

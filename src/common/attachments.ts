import type { Id } from './codes'

/** A file as the upload service knows it. */
export interface AttachmentFile {
  id: Id
  /** Relative to the file server, or a full address. */
  filePath: string
  /** The picture of its kind; empty for a picture, which shows itself. */
  imgUrl?: string
}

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
  /** What is stored. */
  setImg: AttachmentFile[]
  /** What a review uploader shows at the moment. */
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
  imgList: [],
})

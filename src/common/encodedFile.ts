/** A picture that travels inside a request's body, with the keys of the slot that it belongs to. */
export interface EncodedFile {
  applyID: string
  tableName: string
  fileGUID: string
  sceneType: string
  nodeID: string
  tabletdID: string
  /** A data URL. */
  content: string
  fileName: string
}

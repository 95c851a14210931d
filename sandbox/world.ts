/** What the back-ends know in common. Everything that is filed ends up here and is gone after a reset. */
export function createWorld() {
  return {
    files: [] as StoredFile[],
    /** Contents of the file server, by path. */
    contents: new Map<string, { type: string; bytes: ArrayBuffer }>(),
  }
}
export type World = ReturnType<typeof createWorld>

export interface StoredFile {
  id: number
  applyID: string
  tabletdID: string
  nodeID: string
  fileName: string
  filePath: string
  fileUrl: string
}

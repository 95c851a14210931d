/*
 * Keeps at most one chosen picture for each entry of `papers`, encoded as soon as it is chosen. A
 * picture comes in through `choose` and goes out through `remove`, `clear` or the end of the Vue
 * scope, and its file is dropped on the way. `uploadFor` takes the pictures as they stand and
 * hands back a function that sends them.
 */
import { onScopeDispose, shallowReactive } from 'vue'
import { uploadFile, type EncodedPicture } from '@/api/procApi/workChange'
import type { Id } from '@/common/codes'
import { encodeFile } from '@/components/upload/encode'
import { previewImages } from '@/shell/dialogs'
import { choosePictures, dropFile } from '@/shell/files'
import { showToast } from '@/shell/toast'
import { papers, type Paper } from './rules'

const slotKeys = { fileGUID: '', nodeID: '1', sceneType: '2', tableName: 'em_applynamechange' }

/** The pictures of the two documents. They stay on the phone until the application has been filed. */
export function usePictures() {
  const chosen = shallowReactive(new Map<Paper, { path: string; encoded: EncodedPicture }>())
  // A Map keeps the order of choosing, so the order is taken from `papers`: 27 goes before 28 even
  // if 28 was chosen first. A paper without a picture adds nothing.
  const inOrder = () => papers.flatMap((paper) => chosen.get(paper) ?? [])

  async function choose(paper: Paper) {
    const [file] = await choosePictures({ count: 1 })
    if (!file) return
    const extension = /\.[^.]*$/.exec(file.name)?.[0] ?? ''
    const encoded = await encodeFile(file, {
      ...slotKeys,
      tabletdID: paper.tabletdID,
      fileName: paper.fileName + extension,
    })
    if (!encoded) {
      dropFile(file)
      return showToast('这张图片读取不了，请重新选择')
    }
    // Only now does the old picture go, so a cancelled or unreadable choice leaves it in place.
    remove(paper)
    chosen.set(paper, { path: file.path, encoded })
  }
  function remove(paper: Paper) {
    const picture = chosen.get(paper)
    if (picture) dropFile(picture)
    chosen.delete(paper)
  }
  const clear = () => papers.forEach(remove)
  onScopeDispose(clear)

  function preview(paper: Paper) {
    const paths = inOrder().map(({ path }) => path)
    return previewImages(paths, paths.indexOf(chosen.get(paper)!.path))
  }

  return {
    choose,
    remove,
    clear,
    preview,
    pathOf: (paper: Paper) => chosen.get(paper)?.path,
    problem: () => papers.find((paper) => !chosen.has(paper))?.missing,
    /** Gives the upload of the pictures as they are now, which still works when the page has closed. */
    uploadFor(applyID: Id) {
      // `fileGUID` comes after the spread, so that the application's id wins.
      const imgList = inOrder().map(({ encoded }) => ({ ...encoded, fileGUID: applyID }))
      return () => uploadFile({ imgList, applyID })
    },
  }
}

import { upLoadImg, type CarrierImageUpload } from '@/api/logisticApi/trans'
import type { Id } from '@/common/codes'
import { encodeFile } from '@/components/upload/encode'
import { tellRefusal } from '@/composables/refusal'
import { calledOff, carry, GoneOn, hasLeft } from '@/shell/action'
import type { LocalFile } from '@/shell/files'
import { answered, hasCode } from '@/shell/request'
import { showToast } from '@/shell/toast'

const extensions = ['.png', '.jpg', '.jpeg', '.jfif', '.gif', '.PNG', '.JPG', '.JPEG', '.JFIF', '.GIF']

/** IMG_1234.jpg gives 234.jpg; a name without a known extension gives nothing. */
function shortName(name: string) {
  const dot = extensions.map((extension) => name.lastIndexOf(extension)).find((at) => at > 0)
  return dot ? name.slice(Math.max(0, dot - 3)) : ''
}
const lastSeven = (name: string) => name.slice(-7)

/** Where the picture service files each kind of picture, and what it is called there. */
const kinds = {
  outboundNote: { nodeID: '0', sceneType: '0', tableName: '0', tabletdID: '0', nameOf: shortName },
  receipt: { nodeID: '2', sceneType: '0', tableName: '2', tabletdID: '2', nameOf: shortName },
  processingInvoice: { nodeID: '1', sceneType: '2', tableName: 'tev_pickbillmain', tabletdID: '16', nameOf: lastSeven },
  freightInvoice: { nodeID: '0', sceneType: '0', tableName: 'tev_pickbillmain', tabletdID: '0', nameOf: lastSeven },
}
type Pictures = { [Kind in keyof typeof kinds]?: LocalFile[] }

/** Undefined when one of the pictures can't be read. */
async function carrierImageUpload(key: Id, pictures: Pictures): Promise<CarrierImageUpload | undefined> {
  const imgList = []
  for (const [kind, files] of Object.entries(pictures)) {
    const { nameOf, ...place } = kinds[kind as keyof Pictures]
    // One after the other: a cheap phone can't hold several unpacked photos.
    for (const file of files) {
      const item = await encodeFile(file, { ...place, fileGUID: String(key), fileName: nameOf(file.name) })
      if (!item) return undefined
      imgList.push(item)
    }
  }
  return { imgList, applyID: String(key), tableName: 'tev_transbillmain' }
}

/** Files all of a form's pictures under a key, in one request. False, with the reason told, when they aren't there. */
export async function sendPictures(key: Id, pictures: Pictures, ifSilent?: string) {
  const upload = await carrierImageUpload(key, pictures)
  if (!upload) {
    if (hasLeft()) throw new GoneOn(calledOff) // the pictures have gone with their page
    showToast('有图片无法读取，请删除后重新选择')
    return false
  }
  const reply = await upLoadImg(upload)
  if (hasCode(reply, 201)) return true
  if (ifSilent && !answered(reply)) showToast(ifSilent)
  // With a code such as 200 the text may speak of a success.
  tellRefusal(reply, hasCode(reply, 200) ? '图片上传失败，请重试' : reply.msg)
  return false
}

/** For photos that go ahead of their invoice: whoever goes back during the upload has still called the invoice off. */
export const sendPicturesAhead = (key: Id, pictures: Pictures) =>
  carry(sendPictures(key, pictures, '图片没有上传成功，发票还没有提交，请重试'))

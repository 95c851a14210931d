/*
 * Takes pictures sent as encoded entries in a JSON body, refuses the unusable ones and stores the
 * rest under the record they belong to. Both routes share one handler and differ only in the
 * reply: the first gives the stored file in a list, the second adds what can be read from its
 * name.
 */
import { Hono, type Handler } from 'hono'
import { decoded, type Encoded } from '../services/images.ts'
import { plate } from '../services/recognition.ts'
import { storeFile } from '../services/upload.ts'
import type { StoredFile, World } from '../world.ts'
import { ok, refused } from './replies.ts'

const idCardSlot = '1'

/** The number of an ID card or the plate of a licence is read from the picture's name. */
function readingOf({ tabletdID, fileName }: StoredFile) {
  if (tabletdID !== idCardSlot) return { travelCartNo: plate.exec(fileName)?.[0].toUpperCase() }
  const idCardNo = /\d{17}[\dX]/.exec(fileName)?.[0]
  return idCardNo ? { idCardNo, userName: '赵大勇', gender: '男', nation: '汉', address: '上海市宝山区友谊路88号' } : {}
}

/** One picture a request. One whose name says 拒收 is refused. */
export function pictures(world: World) {
  const storing =
    (tell: (file: StoredFile) => unknown): Handler =>
    async (c) => {
      const { imgList } = await c.req.json<{ imgList?: (Encoded & { applyID?: string; tableName?: string })[] }>()
      // The empty object stands in for a missing or empty list, so that taking the fields apart
      // does not throw.
      const { applyID, tableName, tabletdID = '', nodeID = '', ...picture } = imgList?.[0] ?? {}
      const file = decoded(picture)
      if (!file) return c.json(refused('图片内容为空'))
      if (!applyID) return c.json(refused('缺少单据编号'))
      if (file.name.includes('拒收')) return c.json(refused('上传不成功，文件被拒收'))
      // The number becomes text because filesOf compares it with a record's id as text.
      const slot = { applyID: String(applyID), tableName, tabletdID, nodeID }
      return c.json(ok(tell(await storeFile(world, c, file, slot)), '上传成功'))
    }

  return new Hono()
    .post(
      '/uploadFile/uploadFile',
      storing((file) => [file]),
    )
    .post(
      '/wareHouseOutPut/getImageInfo',
      storing((file) => ({ billFlowFile: file, idCardInfo: readingOf(file) })),
    )
}

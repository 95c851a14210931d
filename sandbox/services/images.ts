/*
 * Takes a JSON form of base64 pictures and stores them under one `applyID`. Every picture is
 * decoded and checked before the first is stored, so one bad picture refuses the whole form.
 */
import { Hono } from 'hono'
import { documentsArrived } from '../logistic/orders.ts'
import type { World } from '../world.ts'
import { storeFile } from './upload.ts'

export interface Encoded {
  content?: string
  fileName?: string
  tabletdID?: string
  nodeID?: string
}

export function decoded({ content, fileName = '' }: Encoded) {
  // Only a base64 data URL counts: "data:image/png;base64,AAAA" gives three bytes of type
  // image/png. Other or empty content gives undefined, which the route refuses.
  const head = /^data:([^,]*);base64,/.exec(content ?? '')
  const bytes = head && Buffer.from(content!.slice(head[0].length), 'base64')
  return bytes?.length ? new File([bytes], fileName, { type: head![1] }) : undefined
}

/** Takes the carriers' pictures, all of a form at once. They replace those that were under their key. */
export const images = (world: World) =>
  new Hono().post('/upload/uploadImage', async (c) => {
    const { imgList = [], applyID } = await c.req.json<{ imgList?: Encoded[]; applyID?: string | number }>()
    const files = imgList.map(decoded)
    if (!applyID) return c.json({ code: 500, msg: '缺少单据编号' })
    if (!files.length || files.includes(undefined)) return c.json({ code: 500, msg: '图片内容为空' })

    // The id may come as number or text; as text, 17 and "17" are one key.
    const key = String(applyID)
    const stored = []
    for (const [at, { tabletdID = '', nodeID = '' }] of imgList.entries()) {
      stored.push(await storeFile(world, c, files[at]!, { applyID: key, tabletdID, nodeID }))
    }
    // The pictures are set before `documentsArrived` is called for their key.
    world.carrier.pictures.set(key, stored)
    documentsArrived(world, key)
    return c.json({ code: 201, msg: '上传成功', data: stored })
  })

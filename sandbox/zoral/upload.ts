/*
 * Lists the files kept for one record and deletes one of them, working directly on the world's
 * shared array.
 */
import { Hono } from 'hono'
import type { World } from '../world.ts'

/** The stored files of a record: 1 says that one was deleted. */
export const storedFiles = ({ files }: World) =>
  new Hono()
    .get('/reload', (c) => {
      const { applyID, tableNum, nodeID } = c.req.query()
      return c.json(
        files.filter((file) => file.applyID === applyID && file.tabletdID === tableNum && file.nodeID === nodeID),
      )
    })
    .get('/delByID', (c) => {
      const { id, applyID } = c.req.query()
      // The id in the query is text, so the file's id is converted before comparing. `applyID`
      // must match too.
      const at = files.findIndex((file) => String(file.id) === id && file.applyID === applyID)
      if (at >= 0) files.splice(at, 1)
      return c.json({ code: at < 0 ? 0 : 1 })
    })

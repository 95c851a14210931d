/*
 * Imitates a card reader in two steps: the first request hands out a token, the second expects it
 * along with a picture. The picture's name alone decides the outcome, and the result is JSON text
 * inside the JSON answer.
 */
import { Hono } from 'hono'
import { pictureName } from '../services/recognition.ts'
import type { World } from '../world.ts'

/** Reads ID cards. A picture whose name holds one of the error codes is refused with it. */
export const idCards = (world: World) =>
  new Hono()
    .get('/getAccessToken', (c) =>
      c.json({ code: 200, msg: '成功', data: JSON.stringify({ access_token: 'sandbox-id', expires_in: 7200 }) }),
    )
    .post('/ocrIdcard', async (c) => {
      const { accessToken, imgUrl } = await c.req.json<{ accessToken?: string; imgUrl?: string }>()
      const name = pictureName(world, imgUrl)
      // A wrong token gives '-1' before the name matters. Undefined means that the card is
      // returned.
      const refused = accessToken === 'sandbox-id' ? /10100[012]/.exec(name)?.[0] : '-1'
      const card = {
        errcode: 0,
        type: name.includes('反面') ? 'Back' : 'Front',
        name: '陈立群',
        id: '310101199001011234',
      }
      return c.json({ code: 200, msg: '成功', data: JSON.stringify(refused ? { errcode: refused } : card) })
    })

import { Hono } from 'hono'
import type { World } from '../world.ts'

/** The name that a picture had on the phone; recognition reads it in place of the picture. */
export function pictureName(world: World, address = '') {
  const path = decodeURIComponent(address)
  return world.files.find(({ filePath }) => path.endsWith(filePath))?.fileName ?? path.slice(path.lastIndexOf('/') + 1)
}

export const plate = /[京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼][A-Z][A-Z0-9]{5,6}/i

/** Finds the plate or the eight digits of an invoice that stand in the picture's name. */
export const recognition = (world: World) =>
  new Hono()
    .post('/oauth/2.0/token', (c) =>
      c.req.query('client_id') && c.req.query('client_secret')
        ? c.json({ access_token: 'sandbox-recognition', expires_in: 2592000 })
        : c.json({ error: 'invalid_client', error_description: 'unknown client id' }, 401),
    )
    .post('/rest/2.0/ocr/v1/:kind', (c) => {
      const { access_token, url } = c.req.query()
      if (access_token !== 'sandbox-recognition') return c.json({ error_code: 110, error_msg: 'Access token invalid' })
      const name = pictureName(world, url)
      const number = plate.exec(name)?.[0].toUpperCase()
      const InvoiceNum = /(?<!\d)\d{8}(?!\d)/.exec(name)?.[0]
      if (c.req.param('kind') === 'license_plate' && number) return c.json({ words_result: { number, color: 'blue' } })
      if (c.req.param('kind') === 'vat_invoice' && InvoiceNum) return c.json({ words_result: { InvoiceNum } })
      return c.json({ error_code: 282103, error_msg: 'target recognize error' })
    })

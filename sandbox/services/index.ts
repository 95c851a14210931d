/*
 * Joins the separate services into one app, each under its own path prefix. The two upload routes
 * write to the same world, whereas `/admin` and `/adminTest` each call `admin()` and so keep
 * separate lines and registered invoices.
 */
import { Hono } from 'hono'
import manifest from '../../manifest.json' with { type: 'json' }
import type { World } from '../world.ts'
import { admin } from './admin.ts'
import { images } from './images.ts'
import { map } from './map.ts'
import { pay } from './pay.ts'
import { recognition } from './recognition.ts'
import { site } from './site.ts'
import { addSamples, files, resource, upload } from './upload.ts'
import { webMap } from './webMap.ts'

/** What isn't a back-end: uploads, stored files, recognition, maps, payment, the administration. */
export const services = (world: World) => {
  // Meant to run once for a world, as a second run would push the sample records into `files`
  // again.
  addSamples(world)
  return new Hono()
    .route('/ocr', recognition(world))
    .route('/map', map())
    .route('/webMap', webMap())
    .route('/pay', pay(world))
    .get('/files/version.json', (c) => c.json({ version: manifest.version, versionCode: manifest.versionCode }))
    .route('/upload', upload(world))
    .route('/uploadTest', upload(world))
    .route('/images', images(world))
    .route('/files', files(world))
    .route('/resource', resource())
    .route('/', site())
    .route('/admin', admin())
    .route('/adminTest', admin())
}

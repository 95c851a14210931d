/*
 * Maps two component paths to page entries whose screens are imported only when asked for.
 */
import { page } from './page'

export default {
  '/components/bulletFrame/bulletFrameStock': page('', () => import('@/components/bulletFrame/bulletFrameStock.vue')),
  '/components/update/update': page('', () => import('@/components/update/update.vue'), { ownHeader: true }),
}

import { page, planned } from './page'

export default {
  '/components/bulletFrame/bulletFrameStock': planned(''),
  '/components/update/update': page('', () => import('@/components/update/update.vue'), { ownHeader: true }),
}

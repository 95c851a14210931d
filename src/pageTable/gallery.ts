import { page } from './page'

export default {
  '/gallery/gallery': page('零件', () => import('@/gallery/gallery.vue')),
}

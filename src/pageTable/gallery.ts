/*
 * Pairs each gallery path with a title and a deferred import.
 */
import { page } from './page'

export default {
  '/gallery/gallery': page('零件', () => import('@/gallery/gallery.vue')),
  '/gallery/screens': page('全部页面', () => import('@/gallery/screens.vue')),
}

/*
 * Gives the kcStock path its deferred import and its display options.
 */
import { page } from './page'

export default {
  '/pagesCustomized/kcStock/kcStock': page('', () => import('@/pagesCustomized/kcStock/kcStock.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
}

import { page } from './page'

// Every screen has a line in the table of its package. Its path is its file, and begins with the package's name.

/** The one line that the first download holds. */
export const entryTable = {
  '/pages/home/home': page('', () => import('@/pages/home/home.vue'), { ownHeader: true, barText: 'white' }),
}

/** For building screens and looking at them; a released app has no such package. */
const forBuilders = { gallery: () => import('./gallery') }

export const packages = {
  pages: () => import('./pages'),
  components: () => import('./components'),
  procPages: () => import('./procPages'),
  pavexPages: () => import('./pavexPages'),
  dispatchPages: () => import('./dispatchPages'),
  logisticPages: () => import('./logisticPages'),
  pagesOrder: () => import('./pagesOrder'),
  pagesCustomized: () => import('./pagesCustomized'),
  pagesReview: () => import('./pagesReview'),
  pagesGuarantee: () => import('./pagesGuarantee'),
  ...(import.meta.env.MODE === 'production' ? ({} as typeof forBuilders) : forBuilders),
}

type Table = typeof entryTable | Awaited<ReturnType<(typeof packages)[keyof typeof packages]>>['default']
type Joined<Each> = (Each extends unknown ? (one: Each) => void : never) extends (all: infer All) => void ? All : never
/** All tables as one, for the compiler. */
export type PageTable = Joined<Table>

/** Opening one of these screens fetches the files of the area that its user goes on to. */
export const preloads: { [path: string]: string } = {
  '/pages/customized/customized': '/pagesCustomized/',
  '/pages/order/orderDetail': '/pagesOrder/',
  '/pages/resource/resource': '/pagesReview/',
}

import type { Examples } from './example'

export default {
  '/logisticPages/logisPages/logisAdmin/chouseEndCity': { data: { prov: '上海市', city: '上海市' } },
} satisfies Examples<'logisticPages'>

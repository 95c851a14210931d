import type { Examples } from './example'

export default {
  '/dispatchPages/index/searchPerson': { operatorIDSel: '' },
} satisfies Examples<'dispatchPages'>

import type { Examples } from './example'

export default {
  '/pagesGuarantee/guarantee/totalCustomers': { corp: '南通昱泽船舶配套有限公司' },
} satisfies Examples<'pagesGuarantee'>

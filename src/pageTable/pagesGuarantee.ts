import { page, planned } from './page'

export default {
  '/pagesGuarantee/guarantee/applyDetail': planned('申请记录'),
  '/pagesGuarantee/guarantee/customerDetail': planned('申请记录'),
  '/pagesGuarantee/guarantee/guarPage': page('保证函模板', () => import('@/pagesGuarantee/guarantee/guarPage.vue')),
  '/pagesGuarantee/guarantee/index': page('担保管理', () => import('@/pagesGuarantee/guarantee/index.vue')),
  '/pagesGuarantee/guarantee/totalApply': page('总额申请', () => import('@/pagesGuarantee/guarantee/totalApply.vue'), { ownHeader: true }),
  '/pagesGuarantee/guarantee/totalCustomers': planned('客户担保申请', { ownHeader: true }),
}

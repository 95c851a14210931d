/*
 * Lists the screens under /pagesGuarantee/ with their titles and deferred imports. Two entries
 * share the title 申请记录, so it is the path that tells them apart.
 */
import { page } from './page'

/**
 * A screen that doesn't draw its own header leaves ownHeader out, because the option's type admits
 * true but not false.
 */
export default {
  '/pagesGuarantee/guarantee/applyDetail': page('申请记录', () => import('@/pagesGuarantee/guarantee/applyDetail.vue')),
  '/pagesGuarantee/guarantee/customerDetail': page(
    '申请记录',
    () => import('@/pagesGuarantee/guarantee/customerDetail.vue'),
  ),
  '/pagesGuarantee/guarantee/guarPage': page('保证函模板', () => import('@/pagesGuarantee/guarantee/guarPage.vue')),
  '/pagesGuarantee/guarantee/index': page('担保管理', () => import('@/pagesGuarantee/guarantee/index.vue')),
  '/pagesGuarantee/guarantee/totalApply': page('总额申请', () => import('@/pagesGuarantee/guarantee/totalApply.vue'), {
    ownHeader: true,
  }),
  '/pagesGuarantee/guarantee/totalCustomers': page(
    '客户担保申请',
    () => import('@/pagesGuarantee/guarantee/totalCustomers.vue'),
    { ownHeader: true },
  ),
}

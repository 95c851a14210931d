import { planned } from './page'

export default {
  '/pagesGuarantee/guarantee/applyDetail': planned('申请记录'),
  '/pagesGuarantee/guarantee/customerDetail': planned('申请记录'),
  '/pagesGuarantee/guarantee/guarPage': planned('保证函模板'),
  '/pagesGuarantee/guarantee/index': planned('担保管理'),
  '/pagesGuarantee/guarantee/totalApply': planned('总额申请', { ownHeader: true }),
  '/pagesGuarantee/guarantee/totalCustomers': planned('客户担保申请', { ownHeader: true }),
}

import { page, planned } from './page'

export default {
  '/dispatchPages/index/index': planned('加工收发', { ownHeader: true, pullDown: true }),
  '/dispatchPages/index/searchPage': planned('入库搜索'),
  '/dispatchPages/index/searchPerson': page('选择人员', () => import('@/dispatchPages/index/searchPerson.vue')),
  '/dispatchPages/index/wareHouseConfirm': planned('辅料确认', { pullDown: true }),
  '/dispatchPages/personReport/personReport': planned('产量产值'),
  '/dispatchPages/personReport/personReportDetail_out': planned('产值详情'),
  '/dispatchPages/personReport/personReportDetail_pro': planned('产值详情'),
  '/dispatchPages/personReport/personReportDetail_win': planned('产值详情'),
  '/dispatchPages/shipments/searchPage': planned('搜索'),
  '/dispatchPages/shipments/shipments': planned('在线发货', { pullDown: true }),
  '/dispatchPages/shipments/shipmentsDetail': planned('在线发货', { ownHeader: true, pullDown: true }),
  '/dispatchPages/shipments/shipmentsDetail1': planned('在线发货', { ownHeader: true, pullDown: true }),
  '/dispatchPages/shipments/upload': planned('证件上传'),
  '/dispatchPages/wareHouseInPut/add': planned('新增入库'),
  '/dispatchPages/wareHouseInPut/detail': planned('确认入库明细'),
  '/dispatchPages/wareHouseOutMain/wareHouseOutLineDetail': planned(''),
  '/dispatchPages/wareHouseOutMain/wareHouseOutMain': planned('出库查询'),
}

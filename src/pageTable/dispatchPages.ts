/*
 * Maps the paths of the dispatch screens to their page entries. Each entry has a title, a function
 * that imports the screen, and for some screens options about the header and pulling down. Nothing
 * is imported when the table is built, since the import waits inside its function until that is
 * called.
 */
import { page } from './page'

/**
 * Each key is the screen's file path without `@` and `.vue`, so moving a file means changing both.
 * The import paths are written out in full because a bundler must read them as literals to split
 * the screens into chunks. Titles are no keys: 产值详情 and 在线发货 each stand for three screens.
 */
export default {
  '/dispatchPages/index/index': page('加工收发', () => import('@/dispatchPages/index/index.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/dispatchPages/index/searchPage': page('入库搜索', () => import('@/dispatchPages/index/searchPage.vue')),
  '/dispatchPages/index/searchPerson': page('选择人员', () => import('@/dispatchPages/index/searchPerson.vue')),
  '/dispatchPages/index/wareHouseConfirm': page(
    '辅料确认',
    () => import('@/dispatchPages/index/wareHouseConfirm.vue'),
    { pullDown: true },
  ),
  '/dispatchPages/personReport/personReport': page(
    '产量产值',
    () => import('@/dispatchPages/personReport/personReport.vue'),
  ),
  '/dispatchPages/personReport/personReportDetail_out': page(
    '产值详情',
    () => import('@/dispatchPages/personReport/personReportDetail_out.vue'),
  ),
  '/dispatchPages/personReport/personReportDetail_pro': page(
    '产值详情',
    () => import('@/dispatchPages/personReport/personReportDetail_pro.vue'),
  ),
  '/dispatchPages/personReport/personReportDetail_win': page(
    '产值详情',
    () => import('@/dispatchPages/personReport/personReportDetail_win.vue'),
  ),
  '/dispatchPages/shipments/searchPage': page('搜索', () => import('@/dispatchPages/shipments/searchPage.vue')),
  '/dispatchPages/shipments/shipments': page('在线发货', () => import('@/dispatchPages/shipments/shipments.vue'), {
    pullDown: true,
  }),
  '/dispatchPages/shipments/shipmentsDetail': page(
    '在线发货',
    () => import('@/dispatchPages/shipments/shipmentsDetail.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/dispatchPages/shipments/shipmentsDetail1': page(
    '在线发货',
    () => import('@/dispatchPages/shipments/shipmentsDetail1.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/dispatchPages/shipments/upload': page('证件上传', () => import('@/dispatchPages/shipments/upload.vue')),
  '/dispatchPages/wareHouseInPut/add': page('新增入库', () => import('@/dispatchPages/wareHouseInPut/add.vue')),
  '/dispatchPages/wareHouseInPut/detail': page(
    '确认入库明细',
    () => import('@/dispatchPages/wareHouseInPut/detail.vue'),
  ),
  '/dispatchPages/wareHouseOutMain/wareHouseOutLineDetail': page(
    '',
    () => import('@/dispatchPages/wareHouseOutMain/wareHouseOutLineDetail.vue'),
  ),
  '/dispatchPages/wareHouseOutMain/wareHouseOutMain': page(
    '出库查询',
    () => import('@/dispatchPages/wareHouseOutMain/wareHouseOutMain.vue'),
  ),
}

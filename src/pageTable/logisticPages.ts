/*
 * Builds the lookup from a path under /logisticPages/ to the title, loader and display options of
 * its screen. Each entry goes through page, which only packs its arguments into one object, so
 * evaluating the table fetches no screen. Loading happens in two steps: index.ts reaches this
 * module through a dynamic import, and an entry's own load then imports the component. The
 * exported object also feeds the PageTable type in index.ts, so its keys count for the compiler as
 * well as at run time.
 */
import { page } from './page'

/**
 * The object carries no type annotation, so the compiler keeps its exact keys for PageTable; a
 * wider annotation with plain string keys would lose them. The path and the import are written out
 * separately, so moving a file means changing both. Spellings such as chouseCar and tevSendAdress
 * belong to the path and have to match the file. Options are spread in after title and load:
 * tarBarIndex becomes { title: '物流管理系统', load, ownHeader: true, pullDown: true }, while lineSet
 * ends up with just an empty title and load.
 */
export default {
  '/logisticPages/account/accountIndex/hadAccountOrder': page(
    '已对账',
    () => import('@/logisticPages/account/accountIndex/hadAccountOrder.vue'),
  ),
  '/logisticPages/account/accountIndex/hadBillOrder': page(
    '已开票',
    () => import('@/logisticPages/account/accountIndex/hadBillOrder.vue'),
  ),
  '/logisticPages/account/accountIndex/noBillOrder': page(
    '待开票',
    () => import('@/logisticPages/account/accountIndex/noBillOrder.vue'),
  ),
  '/logisticPages/account/accountIndex/procAccount': page(
    '加工待对账',
    () => import('@/logisticPages/account/accountIndex/procAccount.vue'),
  ),
  '/logisticPages/account/accountIndex/procBillUpload/procBillUpload': page(
    '加工待对账详情',
    () => import('@/logisticPages/account/accountIndex/procBillUpload/procBillUpload.vue'),
  ),
  '/logisticPages/account/accountIndex/shopsAccount': page(
    '贸易待对账',
    () => import('@/logisticPages/account/accountIndex/shopsAccount.vue'),
  ),
  '/logisticPages/account/accountIndex/updateBillDetail': page(
    '发票上传',
    () => import('@/logisticPages/account/accountIndex/updateBillDetail.vue'),
  ),
  '/logisticPages/index/hadPriceDetail': page('', () => import('@/logisticPages/index/hadPriceDetail.vue')),
  '/logisticPages/index/mapLine': page('', () => import('@/logisticPages/index/mapLine.vue')),
  '/logisticPages/index/noPriceDetail': page('订单详情', () => import('@/logisticPages/index/noPriceDetail.vue')),
  '/logisticPages/index/tarBarIndex': page('物流管理系统', () => import('@/logisticPages/index/tarBarIndex.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/logisticPages/logOrder/orderIndex/chouseCar': page(
    '',
    () => import('@/logisticPages/logOrder/orderIndex/chouseCar.vue'),
    { ownHeader: true },
  ),
  '/logisticPages/logOrder/orderIndex/hadTakenOrder': page(
    '已签收订单',
    () => import('@/logisticPages/logOrder/orderIndex/hadTakenOrder.vue'),
  ),
  '/logisticPages/logOrder/orderIndex/provideOrder': page(
    '单据上传',
    () => import('@/logisticPages/logOrder/orderIndex/provideOrder.vue'),
  ),
  '/logisticPages/logOrder/orderIndex/willSendCar': page(
    '待派车订单',
    () => import('@/logisticPages/logOrder/orderIndex/willSendCar.vue'),
  ),
  '/logisticPages/logOrder/orderIndex/willSubmitOrder': page(
    '待提交单据订单',
    () => import('@/logisticPages/logOrder/orderIndex/willSubmitOrder.vue'),
  ),
  '/logisticPages/logOrder/orderIndex/willTakenOrder': page(
    '待提货订单',
    () => import('@/logisticPages/logOrder/orderIndex/willTakenOrder.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/addCar': page(
    '添加车辆',
    () => import('@/logisticPages/logisPages/logisAdmin/addCar.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/carManage': page(
    '车辆管理',
    () => import('@/logisticPages/logisPages/logisAdmin/carManage.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/chouseCity': page(
    '始发地',
    () => import('@/logisticPages/logisPages/logisAdmin/chouseCity.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/chouseEndCity': page(
    '目的地',
    () => import('@/logisticPages/logisPages/logisAdmin/chouseEndCity.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/lineManage': page(
    '运输路线',
    () => import('@/logisticPages/logisPages/logisAdmin/lineManage.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/lineSet': page(
    '',
    () => import('@/logisticPages/logisPages/logisAdmin/lineSet.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/sendOrderInform': page(
    'Tevrin邮寄',
    () => import('@/logisticPages/logisPages/logisAdmin/sendOrderInform.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/tevSendAdress': page(
    '',
    () => import('@/logisticPages/logisPages/logisAdmin/tevSendAdress.vue'),
  ),
  '/logisticPages/logisPages/logisAdmin/userinform': page(
    '我的资料',
    () => import('@/logisticPages/logisPages/logisAdmin/userinform.vue'),
  ),
}

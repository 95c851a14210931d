import { page, planned } from './page'

export default {
  '/logisticPages/account/accountIndex/hadAccountOrder': planned('已对账'),
  '/logisticPages/account/accountIndex/hadBillOrder': planned('已开票'),
  '/logisticPages/account/accountIndex/noBillOrder': planned('待开票'),
  '/logisticPages/account/accountIndex/procAccount': planned('加工待对账'),
  '/logisticPages/account/accountIndex/procBillUpload/procBillUpload': planned('加工待对账详情'),
  '/logisticPages/account/accountIndex/shopsAccount': planned('贸易待对账'),
  '/logisticPages/account/accountIndex/updateBillDetail': planned('发票上传'),
  '/logisticPages/index/hadPriceDetail': planned(''),
  '/logisticPages/index/mapLine': planned(''),
  '/logisticPages/index/noPriceDetail': planned('订单详情'),
  '/logisticPages/index/tarBarIndex': planned('物流管理系统', { ownHeader: true, pullDown: true }),
  '/logisticPages/logOrder/orderIndex/chouseCar': planned('', { ownHeader: true }),
  '/logisticPages/logOrder/orderIndex/hadTakenOrder': planned('已签收订单'),
  '/logisticPages/logOrder/orderIndex/provideOrder': planned('单据上传'),
  '/logisticPages/logOrder/orderIndex/willSendCar': planned('待派车订单'),
  '/logisticPages/logOrder/orderIndex/willSubmitOrder': planned('待提交单据订单'),
  '/logisticPages/logOrder/orderIndex/willTakenOrder': planned('待提货订单'),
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

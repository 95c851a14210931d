import { page, planned } from './page'

export default {
  '/pavexPages/business/bankRecharge': page('网银充值', () => import('@/pavexPages/business/bankRecharge.vue')),
  '/pavexPages/business/businessDetails': planned('业务详情', { pullDown: true }),
  '/pavexPages/business/cashOut': planned('提现'),
  '/pavexPages/business/cashResult': planned('提现成功'),
  '/pavexPages/business/chooseOrders': planned('业务订单充值'),
  '/pavexPages/business/orderList': planned('支付宝充值', { barText: 'white' }),
  '/pavexPages/business/pavexproduct': planned('优选业务'),
  '/pavexPages/business/wxrecharge': planned('支付宝充值'),
  '/pavexPages/home/home': planned('', { ownHeader: true, pullDown: true, barText: 'white' }),
  '/pavexPages/index/pavexIndex': planned('', { ownHeader: true, barText: 'white' }),
  '/pavexPages/info/RetrievePassword': planned('修改密码', { barText: 'white' }),
  '/pavexPages/info/addBankinfo': planned('添加银行卡', { barText: 'white' }),
  '/pavexPages/info/additional': planned('个人信息'),
  '/pavexPages/info/food': planned('饭卡充值', { barText: 'white' }),
  '/pavexPages/info/index': planned('我的账户', { barText: 'white' }),
  '/pavexPages/info/myBankinfo': planned('我的银行卡', { ownHeader: true, barText: 'white' }),
  '/pavexPages/info/personal': planned('我的账户', { barText: 'white' }),
  '/pavexPages/info/recharge': page('充值', () => import('@/pavexPages/info/recharge.vue')),
}

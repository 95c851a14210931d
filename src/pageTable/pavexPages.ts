/*
 * Describes the screens under /pavexPages/ so that each can be found by path and fetched when it
 * is needed. The calls to page run as soon as the module does, but the import inside each arrow
 * function waits until load is called. What page returns holds the title and load, plus whichever
 * options the entry passes.
 */
import { page } from './page'

/**
 * ownHeader and pullDown are independent of each other: businessDetails has the second alone,
 * pavexIndex the first alone, and home both. The entries with an empty title both set ownHeader,
 * but myBankinfo sets it and keeps a title too. 支付宝充值 and 我的账户 each stand at two paths, so look an
 * entry up by its path.
 */
export default {
  '/pavexPages/business/bankRecharge': page('网银充值', () => import('@/pavexPages/business/bankRecharge.vue')),
  '/pavexPages/business/businessDetails': page('业务详情', () => import('@/pavexPages/business/businessDetails.vue'), {
    pullDown: true,
  }),
  '/pavexPages/business/cashOut': page('提现', () => import('@/pavexPages/business/cashOut.vue')),
  '/pavexPages/business/cashResult': page('提现成功', () => import('@/pavexPages/business/cashResult.vue')),
  '/pavexPages/business/chooseOrders': page('业务订单充值', () => import('@/pavexPages/business/chooseOrders.vue')),
  '/pavexPages/business/orderList': page('支付宝充值', () => import('@/pavexPages/business/orderList.vue')),
  '/pavexPages/business/pavexproduct': page('优选业务', () => import('@/pavexPages/business/pavexproduct.vue')),
  '/pavexPages/business/wxrecharge': page('支付宝充值', () => import('@/pavexPages/business/wxrecharge.vue')),
  '/pavexPages/home/home': page('', () => import('@/pavexPages/home/home.vue'), { ownHeader: true, pullDown: true }),
  '/pavexPages/index/pavexIndex': page('', () => import('@/pavexPages/index/pavexIndex.vue'), { ownHeader: true }),
  '/pavexPages/info/RetrievePassword': page('修改密码', () => import('@/pavexPages/info/RetrievePassword.vue')),
  '/pavexPages/info/addBankinfo': page('添加银行卡', () => import('@/pavexPages/info/addBankinfo.vue')),
  '/pavexPages/info/additional': page('个人信息', () => import('@/pavexPages/info/additional.vue')),
  '/pavexPages/info/food': page('饭卡充值', () => import('@/pavexPages/info/food.vue')),
  '/pavexPages/info/index': page('我的账户', () => import('@/pavexPages/info/index.vue')),
  '/pavexPages/info/myBankinfo': page('我的银行卡', () => import('@/pavexPages/info/myBankinfo.vue'), {
    ownHeader: true,
  }),
  '/pavexPages/info/personal': page('我的账户', () => import('@/pavexPages/info/personal.vue')),
  '/pavexPages/info/recharge': page('充值', () => import('@/pavexPages/info/recharge.vue')),
}

/*
 * Maps the paths under /procPages/ to what is needed to show each screen: its title, a loader and
 * the options for header, pull-down and bar text. The table is plain data made once, when
 * index.ts's dynamic import first evaluates this module; later imports get the same object. A
 * component's code is requested only when the load of its entry is called, and the module system
 * then keeps it for the next call. Because page is generic in the component, the type of each
 * screen stays attached to its path and passes on into PageTable.
 */
import { page } from './page'

/**
 * The whole path is needed to tell entries apart: orderRecord/selList and processOutput/selList
 * end alike, and 查看详情 is the title of both the invoice and the settlement detail. The options
 * combine freely: remind has pullDown without ownHeader, and info/account/index adds barText to
 * both. Where an option isn't passed, its key is missing from the entry, so a screen without
 * barText gets the dark text that page.ts describes. An empty title doesn't imply ownHeader:
 * addr/add, mynewprocshow and submit/success have neither a title nor an option.
 */
export default {
  '/procPages/business/business': page('自主结算', () => import('@/procPages/business/business.vue')),
  '/procPages/business/invoice/detail': page('查看详情', () => import('@/procPages/business/invoice/detail.vue')),
  '/procPages/business/invoice/invoice': page('', () => import('@/procPages/business/invoice/invoice.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/procPages/business/invoice/invoicepay': page(
    '申请开票',
    () => import('@/procPages/business/invoice/invoicepay.vue'),
  ),
  '/procPages/business/settlement/detail': page('查看详情', () => import('@/procPages/business/settlement/detail.vue')),
  '/procPages/business/settlement/settlement': page(
    '自主结算-待结算',
    () => import('@/procPages/business/settlement/settlement.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/procPages/business/settlement/settlementPay': page(
    '支付结算',
    () => import('@/procPages/business/settlement/settlementPay.vue'),
  ),
  '/procPages/coupon/coupon': page('优惠券', () => import('@/procPages/coupon/coupon.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/procPages/coupon/usageDetails': page('使用明细', () => import('@/procPages/coupon/usageDetails.vue')),
  '/procPages/index/index': page('', () => import('@/procPages/index/index.vue'), { ownHeader: true }),
  '/procPages/info/account/apply': page('申请提现', () => import('@/procPages/info/account/apply.vue')),
  '/procPages/info/account/detail': page('账户明细', () => import('@/procPages/info/account/detail.vue')),
  '/procPages/info/account/index': page('我的账户', () => import('@/procPages/info/account/index.vue'), {
    ownHeader: true,
    pullDown: true,
    barText: 'white',
  }),
  '/procPages/info/account/payment': page('充值', () => import('@/procPages/info/account/payment.vue')),
  '/procPages/info/addr/add': page('', () => import('@/procPages/info/addr/add.vue')),
  '/procPages/info/addr/edit': page('编辑地址', () => import('@/procPages/info/addr/edit.vue')),
  '/procPages/info/addr/index': page('地址管理', () => import('@/procPages/info/addr/index.vue'), { ownHeader: true }),
  '/procPages/info/bank/add': page('增加银行账户', () => import('@/procPages/info/bank/add.vue')),
  '/procPages/info/bank/edit': page('修改银行账户', () => import('@/procPages/info/bank/edit.vue')),
  '/procPages/info/bank/index': page('', () => import('@/procPages/info/bank/index.vue'), { ownHeader: true }),
  '/procPages/info/base': page('基础信息', () => import('@/procPages/info/base.vue')),
  '/procPages/info/billing/add': page('新增发票信息', () => import('@/procPages/info/billing/add.vue')),
  '/procPages/info/billing/edit': page('修改发票信息', () => import('@/procPages/info/billing/edit.vue')),
  '/procPages/info/billing/index': page('', () => import('@/procPages/info/billing/index.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/procPages/info/editInfo': page('修改基础信息', () => import('@/procPages/info/editInfo.vue')),
  '/procPages/info/message': page('短信定制', () => import('@/procPages/info/message.vue')),
  '/procPages/info/security': page('修改密码', () => import('@/procPages/info/security.vue')),
  '/procPages/orderRecord/addLicense': page('修改车号', () => import('@/procPages/orderRecord/addLicense.vue')),
  '/procPages/orderRecord/billLadingOrder/billLadingOrder': page(
    '提货单',
    () => import('@/procPages/orderRecord/billLadingOrder/billLadingOrder.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/procPages/orderRecord/billWhether': page('提货中', () => import('@/procPages/orderRecord/billWhether.vue')),
  '/procPages/orderRecord/lookProcMainCheckDetail': page(
    '加工质量加工表',
    () => import('@/procPages/orderRecord/lookProcMainCheckDetail.vue'),
  ),
  '/procPages/orderRecord/preDetails': page('成品入库', () => import('@/procPages/orderRecord/preDetails.vue')),
  '/procPages/orderRecord/preLoading': page('预入库', () => import('@/procPages/orderRecord/preLoading.vue')),
  '/procPages/orderRecord/prewarehousingdetails': page(
    '原料入库',
    () => import('@/procPages/orderRecord/prewarehousingdetails.vue'),
  ),
  '/procPages/orderRecord/processingList/processingList': page(
    '加工单',
    () => import('@/procPages/orderRecord/processingList/processingList.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/procPages/orderRecord/processingOrderConfirmed': page(
    '加工中',
    () => import('@/procPages/orderRecord/processingOrderConfirmed.vue'),
  ),
  '/procPages/orderRecord/selList': page('订单跟踪', () => import('@/procPages/orderRecord/selList.vue')),
  '/procPages/orderRecord/transferOrderConfirmation': page(
    '已完成',
    () => import('@/procPages/orderRecord/transferOrderConfirmation.vue'),
  ),
  '/procPages/orderRecord/warehousing/warehousing': page(
    '入库单',
    () => import('@/procPages/orderRecord/warehousing/warehousing.vue'),
    { ownHeader: true, pullDown: true },
  ),
  '/procPages/output/output': page('申请提货', () => import('@/procPages/output/output.vue')),
  '/procPages/output/selectGoods': page('', () => import('@/procPages/output/selectGoods.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/procPages/processOutput/inventorySearch': page(
    '出入库报表搜索',
    () => import('@/procPages/processOutput/inventorySearch.vue'),
  ),
  '/procPages/processOutput/myOutList': page('', () => import('@/procPages/processOutput/myOutList.vue'), {
    ownHeader: true,
    pullDown: true,
  }),
  '/procPages/processOutput/selList': page('出入库报表', () => import('@/procPages/processOutput/selList.vue')),
  '/procPages/remind/mynewprocshow': page('', () => import('@/procPages/remind/mynewprocshow.vue')),
  '/procPages/remind/remind': page('待办事项-加工订单', () => import('@/procPages/remind/remind.vue'), {
    pullDown: true,
  }),
  '/procPages/repayOther/repayOther': page('代付', () => import('@/procPages/repayOther/repayOther.vue')),
  '/procPages/signing/signing': page('签约', () => import('@/procPages/signing/signing.vue')),
  '/procPages/signing/toTakeEffect': page('签约记录', () => import('@/procPages/signing/toTakeEffect.vue')),
  '/procPages/stock/index': page('我的库存', () => import('@/procPages/stock/index.vue'), { ownHeader: true }),
  '/procPages/submit/success': page('', () => import('@/procPages/submit/success.vue')),
  '/procPages/workChange/workChange': page('工商变更', () => import('@/procPages/workChange/workChange.vue')),
}

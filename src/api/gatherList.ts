import { GET } from '@/shell/request'

/** What has been received for an order. */
export const gatherDetail = (orderID: number | string) =>
  GET<{ gatherList?: { receiveDate: string; realPayMoney: number | string }[] }>('wechat/order/gatherDetail', {
    orderID,
  })

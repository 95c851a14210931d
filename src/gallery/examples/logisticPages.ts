import type { Examples } from './example'

export default {
  '/logisticPages/account/accountIndex/procBillUpload/procBillUpload': {
    fileGUID: 'sample-processing-invoice',
    id: '7501,7502',
    price: 3003,
  },
  '/logisticPages/account/accountIndex/updateBillDetail': {
    list: [
      { id: 7601, orderNum: 97601, courierNumber: 'HT267601', price: 1055.93 },
      { id: 7602, orderNum: 97602, courierNumber: 'HT267602', price: 2445.3 },
    ],
    applyId: 'sample-freight-invoice',
    price: '3501.23',
  },
  '/logisticPages/logOrder/orderIndex/provideOrder': { applyId: 73231 },
  '/logisticPages/index/hadPriceDetail': { id: 7201 },
  '/logisticPages/index/mapLine': { depot: '上海市宝山区宝杨路2001号' },
  '/logisticPages/index/noPriceDetail': { id: 7101 },
  '/logisticPages/logOrder/orderIndex/chouseCar': { id: 7301 },
  '/logisticPages/logOrder/orderIndex/hadTakenOrder': { id: 7401 },
  '/logisticPages/logOrder/orderIndex/willSendCar': { id: 7301 },
  '/logisticPages/logOrder/orderIndex/willSubmitOrder': { id: 7321 },
  '/logisticPages/logOrder/orderIndex/willTakenOrder': { id: 7311 },
  '/logisticPages/logisPages/logisAdmin/chouseEndCity': { data: { prov: '上海市', city: '上海市' } },
} satisfies Examples<'logisticPages'>

import { expect, test } from 'vitest'
import { openPage, stack } from '@/shell/pages'
import { openApp } from '../../tests/openApp'
import { openAddress } from './openAddress'

test.each([
  '/procPages/orderRecord/billWhether',
  '/procPages/orderRecord/transferOrderConfirmation',
  '/procPages/orderRecord/processingOrderConfirmed',
  '/procPages/orderRecord/preLoading',
  '/procPages/orderRecord/preDetails',
  '/procPages/orderRecord/prewarehousingdetails',
  '/procPages/business/settlement/settlementPay',
  '/procPages/business/invoice/invoicepay',
  '/pavexPages/business/chooseOrders',
  '/dispatchPages/shipments/shipmentsDetail',
  '/dispatchPages/wareHouseInPut/detail',
  '/logisticPages/index/noPriceDetail',
  '/logisticPages/logOrder/orderIndex/willTakenOrder',
  '/logisticPages/account/accountIndex/updateBillDetail',
  '/logisticPages/account/accountIndex/procBillUpload/procBillUpload',
])('late news of %s names a record that it shows', async (path) => {
  const app = await openApp()
  void openAddress(path, openPage)
  await app.settle()
  const [, record] = /（(.+?)元?）：$/.exec(stack.at(-1)!.subject)!
  expect(app.text()).toContain(record)
})

import { getInvoiceForZoral } from '@/api/admin'
import { findCustomers } from '@/api/data'
import { profitIndex } from '@/api/reviews/dividends'
import { printTypes } from '@/common/documents'
import { customerOf } from '@/pages/customized/terms/rules'
import { sumsOf, tick, type Line } from '@/pages/index/invoice/rules'
import { servers } from '@/servers'
import { settings } from '@/settings'
import { answered } from '@/shell/request'
import { storage } from '@/shell/storage'
import type { Examples } from './example'

const corpID = 3001
const corpName = '江苏澜沣金属材料有限公司'
const plate = '沪A88888'

async function chosenCustomer() {
  const found = (await findCustomers(corpName))?.[0]
  return found && { corpInfo: customerOf(found) }
}

async function chosenPurchase() {
  const operator = storage.get('userInfo')?.userName ?? ''
  const reply = await getInvoiceForZoral(1, { orderID: '', sup: '', steSpec: '', steName: '', operator })
  const list: Line[] = reply?.pager?.list ?? []
  const applyID = reply?.purContractMain?.applyID
  if (!applyID || !list[0]) return undefined
  tick(list[0])
  return { ...sumsOf(list), purContractMain: { applyID }, list }
}

async function paidDividend() {
  const reply = await profitIndex({ 'grossProfit.orderID': '90311' })
  const data = answered(reply) ? reply.data?.pager?.list?.[0] : undefined
  return data && { data }
}

export default {
  '/pages/address/address': { custMapID: '5001', addressID: 7001 },
  '/pages/customized/otherAttr': {
    attrInfo: { ColorName: '海蓝色', lamination: '贴膜-5S', sealName: '喷标', packTypeName: '简包装' },
  },
  '/pages/customized/selUserInfo/selUserInfo': chosenCustomer,
  '/pages/home/outProcConfirm': { id: 6101, transCarNo: plate },
  '/pages/home/procMap': { depot: '宝山钢材仓储园', addr: '上海市上海市蕴川路2000号3号门' },
  '/pages/home/showNotice': { id: 301 },
  '/pages/index/advertisement': { id: 401 },
  '/pages/index/billLetter': { data: { id: 90325, createDate: '2026-12-24 14:20:36', isgrossend: 0 } },
  '/pages/index/billQuery': { data: { orderID: '90325', type: 2, startData: '2026-12-01', endDatee: '2026-12-24' } },
  '/pages/index/cakOpen': { id: 903250, type: printTypes.billOfLading, orderID: 90325 },
  '/pages/index/checkInvoice': chosenPurchase,
  '/pages/index/procpdf': { url: `${servers.dispatchServerBase}wechat/index/receipt`, id: 5101, trainCarName: plate },
  '/pages/order/orderDetail': { orderID: 90316 },
  '/pages/resource/dbh': { corpName, letterType: 1 },
  '/pages/resource/iosOpen': { id: `${settings.fileServerBase}sample/yard.mp4` },
  '/pages/resource/isOpenUrl': { id: settings.platformSiteUrl },
  '/pages/resource/orderLetter': { id: corpID },
  '/pages/resource/reviewLetter': { id: corpID, corpName },
  '/pages/resource/tradesSee': paidDividend,
} satisfies Examples<'pages'>

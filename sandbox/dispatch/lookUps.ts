/*
 * Answers from two sources. Notices and receipts are built once, when the module loads, with dates
 * counted from that day; pick-up bills are read from the world on each call and so show what other
 * routes changed. Certain truck numbers are fixed cases that get the same answer whatever the
 * world holds, and they are tested before the world is asked.
 */
import { Hono, type Context } from 'hono'
import { dayText } from '../days.ts'
import { fileAddress } from '../fileAddress.ts'
import { byID } from '../forms.ts'
import { pageOf } from '../pager.ts'
import type { World } from '../world.ts'
import { sortedBy } from './replies.ts'
import { pickupRow } from './shipping.ts'
import { depots } from './state.ts'

/**
 * The day 2026-12-24 gives the number RK261224008; the ids are 5101 and 5102.
 */
const receipts = [dayText(-3), dayText(-9)].map((bizDate, at) => ({
  id: 5101 + at,
  billNo: `RK${bizDate.slice(2).replaceAll('-', '')}008`,
  depot: '宝山钢材仓储园',
  owner: '江苏澜沣金属材料有限公司',
  bizDate,
  trainCarName: '沪A88888',
  inDate: `${bizDate} 16:20`,
}))

/**
 * Fixed at load, so a process that runs past midnight keeps the old days.
 */
const stocktaking = `${dayText(5)}至${dayText(7)}`
/**
 * Index 0 is the pinned notice with its own title. The others count down from 第23号 at index 1 to
 * 第2号 at index 22, each a day older than the one before.
 */
const notices = Array.from({ length: 23 }, (_, at) => ({
  id: 301 + at,
  noticeTitle: at ? `仓库收发货通知第${24 - at}号` : '盘点期间各仓库<b>收发货安排</b>',
  noticeContextString: at
    ? '<p>请提前预约提货时间，<span style="color:red">凭提单号入场</span>。</p>'
    : `<p>${stocktaking}，各仓库按以下时间收发货，请司机师傅合理安排行程，以免排队。</p>`,
  bizDate: dayText(-3 - at),
  isTop: Number(at === 0),
  isRead: Number(at === 1),
}))
/**
 * The image's onload would rename the page to 脚本, so the title shows whether a client ran handlers
 * from this markup.
 */
const stocktakingHours = `
  <p style="font-size: 11px;">${stocktaking}，各仓库按以下时间收发货：</p>
  <table border="1"><tr><th>仓库</th><th>时间</th></tr><tr><td>宝山钢材仓储园</td><td>8:00—16:00</td></tr></table>
  <pre>夜班停止作业</pre>
  <img src="/sandbox/resource/作业安排.png" alt="作业安排" onload="document.title = '脚本'">`
/** Its attachments, and which of the sample files each is. */
const noticeFiles = { 'a.jpg': 'coil.jpg', 'c.JPG': 'coil.jpg', 'd.pdf': 'contract.pdf' }

const found = (c: Context, data: unknown) => c.json({ code: 200, message: '操作成功', data })

/** What anybody may look up: notices, pick-up bills and receipts of a truck. */
export const lookUps = (world: World) =>
  new Hono()
    .post('/index/searchTevApiNotices', async (c) => {
      // A missing or unreadable body counts as an empty object, which leaves page number and size
      // undefined for `pageOf`.
      const pager = await c.req.json().catch(() => ({}))
      return found(c, pageOf(pager['pager.pageNum'], notices, pager['pager.pageSize']))
    })
    .post('/index/searchNoticeDetailByID', (c) => {
      const notice = byID(notices, c.req.query('id'))
      if (!notice) return c.json({ code: 400, message: '公告不存在' })
      const first = notice === notices[0]
      const ftpPath = fileAddress(c)
      // Done for whichever notice is asked for; repeating it only sets the same keys again. Two
      // names share one picture, and the samples must already be in `contents`.
      for (const [name, sample] of Object.entries(noticeFiles)) {
        world.contents.set(`notice/${name}`, world.contents.get(`sample/${sample}`)!)
      }
      return found(c, {
        notice: {
          noticeTitle: notice.noticeTitle,
          createDate: `${notice.bizDate} 09:00`,
          textContext: first ? stocktakingHours : notice.noticeContextString,
        },
        noticeFiles: first
          ? Object.keys(noticeFiles).map((imageName) => ({ ftpPath, imagePath: `notice/${imageName}`, imageName }))
          : [],
      })
    })
    .post('/index/searchWareHouseOutMainsOfWaitingTime', async (c) => {
      const { searchCode } = await c.req.json()
      if (searchCode === '京A00000') return c.json({ code: 400, message: '该车辆暂不能查询' })
      // A truck without bills is no error: it gets an empty list and a count of 0.
      const wareHouseOutMains = world.warehouse.pickups.filter(({ truckNo }) => truckNo === searchCode).map(pickupRow)
      return found(c, { wareHouseOutMains, countTV: wareHouseOutMains.length })
    })
    .post('/index/noLoginSearchWareHouseOutMainDetailByID', async (c) => {
      const bill = byID(world.warehouse.pickups, c.req.query('id'))
      if (!bill) return c.json({ code: 400, message: '提货单不存在' })
      const row = pickupRow(bill)
      // `depot` carries the address here, not the name. The bill's depot must be listed in
      // `depots`, or this throws.
      return found(c, {
        wareHouseOutMain: { ...row, realWeight: row.realLeftWeight },
        wareHouseOutLineList: sortedBy(await c.req.json(), bill.lines, 'wareHouseOutLine.'),
        count: bill.lines.length,
        depot: depots.find(({ depot }) => depot === bill.depot)!.address,
        wareHouseOutMainCars: bill.cars.map(({ transCarNo, pickMobile }) => ({ transCarNo, pickMobile })),
        outFlag: 0,
      })
    })
    .post('/wareHouseOutPut/selectWareHouseOutMainTruckNoForWeiXin', async (c) => {
      // Part of a number is enough: 12345 finds both 沪B12345 and 苏E12345.
      const text = String((await c.req.json())['main.truckNo'] ?? '')
      const trucks = ['沪A88888', '沪B12345', '苏E12345', '苏E88K66', '皖A00001', '浙B7D325']
      return found(
        c,
        trucks.filter((truckNo) => truckNo.includes(text)).map((truckNo) => ({ truckNo })),
      )
    })
    .post('/index/printWareHouseinLineForTrainCarName', async (c) => {
      const { trainCarName } = await c.req.json()
      if (trainCarName !== '沪A88888') return c.json({ code: 200, message: '暂时没数据' })
      // Made absolute on the host that was asked; it leads to the receipt page served by the next
      // route.
      const url = new URL('/sandbox/dispatch/wechat/index/receipt', c.req.url).href
      return found(c, { wareHouseinMains: receipts, countTV: receipts.length, url })
    })
    .get('/index/receipt', (c) => {
      // With an unknown id the page still renders, its values blank, since `escape` has a default
      // for undefined.
      const { id, trainCarName } = c.req.query()
      const receipt = byID(receipts, id)
      const rows = Object.entries({ 入库单号: receipt?.billNo, 货主单位: receipt?.owner, 车牌号: trainCarName })
      return c.html(`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <h1>入库单</h1>${rows.map(([label, value]) => `<p>${label}：${escape(value)}</p>`).join('')}`)
    })
    .post('/index/queryWareHouseOutCarByTransCarNo', async (c) => {
      const { transCarNo } = await c.req.json()
      if (transCarNo === '沪A88888') return found(c, { parkFlag: 1 })
      // 9001 is the one id that uploadCargoAndTransCarNo accepts, so this truck leads on to that
      // step.
      if (transCarNo === '苏E12345') return found(c, { parkFlag: 0, outMainCarID: 9001 })
      if (transCarNo === '皖A00001') return c.json({ code: 400, message: '该车辆没有待出库的提货单' })
      // Any other truck is expected if it is among the cars of some pick-up bill.
      const isExpected = world.warehouse.pickups.some(({ cars }) => cars.some((car) => car.transCarNo === transCarNo))
      return isExpected ? found(c, { parkFlag: 1 }) : c.json({ code: 500, message: '系统异常' })
    })
    .post('/index/uploadCargoAndTransCarNo', async (c) => {
      // The bill id must be given as well; the car's id may be a number or text.
      const { allBillID, id } = await c.req.json()
      return c.json(allBillID && String(id) === '9001' ? { code: 200 } : { code: 400, message: '车辆不存在' })
    })

/**
 * Query values end up between tags in the receipt page, so these signs become numeric references:
 * `<` has code 60 and turns into `&#60;`.
 */
const escape = (text = '') => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

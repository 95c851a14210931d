/*
 * Serves the pages where a merchant applies for a seal on a document and later fetches the sealed
 * copy. Applications live in an array of this closure, their documents in the world's shared file
 * list, and the two are joined by the application's id written as a string. Fetching the list also
 * hands out the id for the next application, and saving the form under that id puts it at the top.
 * A staff timer then sets its permit to 1, from when the file route adds the sealed copy.
 */
import { Hono } from 'hono'
import { pagerOf } from '../pager.ts'
import type { World } from '../world.ts'

const minute = 60_000
/** Names by code, on paper and electronic. */
const seals: { [code: string]: string }[] = [
  { 8: '合同章', 9: '公章', 5: '外贸用章', 3: '质保章', 15: '财务章', 19: '授权委托书' },
  { 2: '公章', 8: '合同章', 10: '加工章', 1: '发货章', 3: '质保章', 6: '骑缝+章', 7: '合同(协议)审核' },
]
const timeText = (time: number) => new Date(time).toLocaleString('sv-SE')
const reasons = [
  '与江苏澜沣金属材料有限公司签订年度框架合同',
  '钢厂质保书随货交付，客户要求加盖质保章',
  '加工合同补充协议盖章',
]

/** One for each state, kind of seal and kind of order. Of those under review only the first is younger than two hours. */
const seeded = () =>
  Array.from({ length: 12 }, (_, at) => {
    // Doubles as the index into `seals`: at 0 gives 1, at 1 gives 0. Integer keys iterate in
    // ascending order, not as written, so at 0 takes 发货章 (key 1).
    const isOnLine = (at + 1) % 2
    const recordType = at % 4 < 2 ? 1 : 2
    // At 5 has neither order nor bill number, which covers an application without an order. Permit
    // 0 falls on at 0, 3, 6 and 9, filed 10, 145, 280 and 415 minutes ago.
    return {
      id: 7101 + at,
      isOnLine,
      billtypename: Object.values(seals[isOnLine]!)[at % 6],
      recordType,
      orderID: recordType === 1 && at !== 5 ? `${90318 - at},${90290 - at}` : null,
      allbillno: recordType === 2 ? `JG26122600${at}` : null,
      permit: at % 3,
      createdate: timeText(Date.now() - (10 + at * 45) * minute),
      remark: reasons[at % 3]!,
    }
  })

/** Applications for the use of a seal. What is filed gets its seal after a while. */
export const sealApplications = ({ files, staff }: World) => {
  const applications = seeded()
  let lastID = 7200
  for (const { id } of applications) {
    const slot = { applyID: String(id), tabletdID: '16', nodeID: '1' }
    files.push({ id: id * 10, ...slot, fileName: '待盖章文件.docx', filePath: 'sample/letter.docx', fileUrl: '' })
  }

  return new Hono()
    .get('/wechat/index/searchApplyprintListView', (c) =>
      c.json({ message: 'OK', data: { applyprint: { id: ++lastID }, pager: pagerOf(c, applications, 5) } }),
    )
    .get('/index/loadFileListForLine', (c) => {
      const { applyID } = c.req.query()
      const sealed = applications.some(({ id, permit }) => String(id) === applyID && permit === 1)
      return c.json(
        files
          .filter((file) => file.applyID === applyID)
          .map(({ fileName, filePath, tabletdID }) => ({
            imagename: fileName,
            imagepath: filePath,
            receivefilepath: sealed && tabletdID === '16' ? 'sample/contract.pdf' : null,
          })),
      )
    })
    .get('/index/checkOrderNum', (c) => {
      const numbers = c.req.query('allbillno') ?? ''
      if (numbers === 'HTTP500') return c.json({}, 500)
      if (numbers === 'ERR') return c.json({ num: '2' })
      return c.json(numbers.startsWith('X') ? { num: 1, msg: `订单号${numbers}不存在!` } : { num: 0 })
    })
    .post('/index/saveApplyPrint', async (c) => {
      const form = await c.req.json<{ [key: string]: string }>()
      const [id, isOnLine] = [Number(form['applyprint.id']), Number(form['applyprint.isOnLine'])]
      const remark = form['applyprint.remark'] ?? ''
      // A missing id becomes NaN and is answered with 0 too, before anything has changed.
      if (!id || remark.includes('失败')) return c.json(0)
      const at = applications.findIndex((application) => application.id === id)
      if (at >= 0) applications.splice(at, 1) // an id that was filed before is written over
      const application = {
        id,
        isOnLine,
        billtypename: seals[isOnLine]![form['applyprint.printtype']!],
        recordType: 1,
        orderID: form['applyprint.orderID'] || null,
        allbillno: null,
        permit: 0,
        createdate: timeText(Date.now()),
        remark,
      }
      applications.unshift(application)
      // The timer alters this very object, so the list and the file route see the approval at
      // once. A timer from an earlier filing under the same id touches just the object that was
      // spliced out.
      staff.later(() => (application.permit = 1), 15)
      return c.json(1)
    })
}

/*
 * Serves a list of 23 generated purchase lines and registers invoices against them. The GET route
 * filters and pages the lines; the POST route records invoice numbers and moves money from open to
 * invoiced. Both work on the same `lines`, `registered` and `next`, so a registration shows in the
 * next search, and each call of `admin` starts with fresh ones.
 */
import { Hono } from 'hono'
import { byID } from '../forms.ts'
import { pageOf } from '../pager.ts'

const goods = [
  ['热轧卷板', '4.75*1500*C', 'Q235B', '岑北钢厂', 3850],
  ['H型钢', '300*300*10*15', 'Q355B', '沣南钢铁', 4120],
  ['镀锌板卷', '1.2*1250*C', 'DX51D+Z', '昱衡板材', 4680],
  ['螺纹钢', 'Φ20*9', 'HRB400E', '岑北钢厂', 3520],
] as const
const suppliers = [
  '江苏澜沣金属材料有限公司',
  '无锡祁衡板材贸易有限公司',
  '内蒙古呼伦贝尔昱衡重型装备制造集团有限责任公司',
]

/** What is invoiced of a purchase and what is not; "0" once nothing is left. */
function moneyOf(balMoney: string, invoiced: number) {
  // Amounts are rounded to cents before and after subtracting, which removes floating-point tails.
  // The outer `Number` drops trailing zeros, so 100.00 less 100.00 becomes "0" and not "0.00", as
  // the comparison with '0' needs.
  const voiceMoney = invoiced.toFixed(2)
  const noVoiceMoney = String(Number((Number(balMoney) - Number(voiceMoney)).toFixed(2)))
  return { voiceMoney, noVoiceMoney, curVoiceMoney: noVoiceMoney === '0' ? null : noVoiceMoney }
}

/** A purchase of the first merchant; every fifth is invoiced in full, every fourth in part. */
function line(nth: number) {
  // The same remainder picks the goods and their ids further down, so equal names share an id. For
  // `nth` 1 that is 15.717 tons at 4120, or "64754.04".
  const [steName, steSpec, steQuality, steArea, price] = goods[nth % 4]!
  const balWeight = (12.5 + nth * 3.217).toFixed(3)
  const balMoney = (Number(balWeight) * price).toFixed(2)
  // The test for fifths comes first: 19 meets both conditions and counts as invoiced in full.
  const invoiced = nth % 5 === 4 ? 1 : nth % 4 === 3 ? 0.5 : 0
  return {
    id: 8100 + nth,
    inLineID: nth === 6 ? null : 6100 + nth,
    mainID: nth === 7 ? '' : 5100 + (nth >> 1),
    mainBillNo: `CG2612${String(30 - nth).padStart(4, '0')}`,
    orderID: 90330 - nth,
    orderType: nth === 2 ? 2 : 1,
    sup: suppliers[(nth >> 1) % 3]!,
    supID: 301 + ((nth >> 1) % 3),
    steSort: '钢材',
    steSortID: 1,
    steName,
    steNameID: 11 + (nth % 4),
    steSpec,
    steSpecID: 21 + (nth % 4),
    steQuality,
    steQualityID: 31 + (nth % 4),
    steArea,
    steAreaID: 41 + (nth % 4),
    standardID: null,
    standardName: null,
    unit: 1,
    unitName: '吨',
    balWeight,
    balprice: nth === 5 ? 0 : price,
    balMoney,
    unitPrice: price - 20,
    ...moneyOf(balMoney, Number(balMoney) * invoiced),
    operator: '陈立群',
    operatorID: 601,
    mobile: '13800000001',
  }
}

/** The platform's administration. It knows no sessions, and keeps which invoices were registered. */
export function admin() {
  const lines = Array.from({ length: 23 }, (_, nth) => line(nth))
  const registered = new Set<string>()
  let next = 1

  return new Hono()
    .get('/login/getInvoiceForZoral', (c) => {
      const { pageNum, pageSize } = JSON.parse(c.req.query('pager')!)
      const { operator, ...search } = JSON.parse(c.req.query('purContractMain')!)
      // The operator must match exactly, the four search fields only in part. Each field has to be
      // sent, if only as an empty text, which matches every line.
      const found = lines.filter(
        (one) =>
          one.operator === operator &&
          (['orderID', 'sup', 'steSpec', 'steName'] as const).every((field) =>
            String(one[field]).includes(search[field]),
          ),
      )
      return c.json({
        status: 200,
        purContractMain: { applyID: `invoice${next}` },
        pager: pageOf(pageNum, found, pageSize),
      })
    })
    .post('/login/voiceAddMoreForZoral', async (c) => {
      const form = (await c.req.parseBody()) as { [name: string]: string }
      const numbers = form['voiceMain.voiceNo']!.split(',')
      // All numbers are checked before one is added, so a refusal changes nothing.
      if (numbers.some((number) => registered.has(number))) return c.json({ msg: '发票号已登记' })
      for (const number of numbers) registered.add(number)
      next++
      // `lineIds` ends with a comma: "0,1," splits into "0", "1" and an empty piece, which is cut
      // off.
      for (const at of form.lineIds!.split(',').slice(0, -1)) {
        const covered = byID(lines, form[`lineList[${at}].allBillID`])!
        const amount = Number(form[`lineList[${at}].curVoiceMoney`])
        // The amount is added to what was invoiced before: 200 on top of 500.00 of 1000.00 gives
        // "700.00" and leaves "300".
        Object.assign(covered, moneyOf(covered.balMoney, Number(covered.voiceMoney) + amount))
      }
      return c.json({ msg: '确认成功' })
    })
}

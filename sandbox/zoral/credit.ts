/*
 * Lists the credit reports of the account that calls and files new ones. The list hands out a
 * fresh `applyID`, files are expected in `world.files` under that number, and saving then turns it
 * into a report.
 */
import { Hono } from 'hono'
import { accounts, caller } from '../accounts.ts'
import { daysAgo, now } from '../days.ts'
import type { World } from '../world.ts'

/** Personal credit reports of the merchants. What is handed in is approved after a while. */
export const creditReports = ({ files, staff }: World) => {
  const report = (applyID: number, createDate: string, permit: number | null) => ({ applyID, createDate, permit })
  const seeded = [report(8102, daysAgo(97), 1), report(8101, daysAgo(100), -1)]
  for (const { applyID } of seeded) {
    const slot = { applyID: String(applyID), tabletdID: '1', nodeID: '0' }
    files.push({
      id: applyID * 10,
      ...slot,
      fileName: '个人信用报告.pdf',
      filePath: 'sample/contract.pdf',
      fileUrl: '',
    })
  }
  // Each owner gets an array of its own, so that a report filed by one doesn't appear with the
  // others.
  const reports = new Map(accounts.map((owner) => [owner, [...seeded]]))
  reports.set(accounts[3]!, [report(8103, daysAgo(2), null), ...seeded])
  let lastID = 8200

  return new Hono()
    .post('/queryEstablished', (c) => {
      const list = reports.get(caller(c))!.map((one) => ({
        ...one,
        billFlowFiles: files.filter(({ applyID }) => applyID === String(one.applyID)),
      }))
      // Every listing uses up a number, the first being 8201, whether or not a report follows.
      return c.json({ code: 200, data: { applyID: ++lastID, pager: { list, totalPage: 1 } } })
    })
    .get('/saveCredit', (c) => {
      const applyID = Number(c.req.query('established.id'))
      // Without a file under this ID nothing is filed; a missing ID becomes 'NaN' and fails here
      // too.
      if (!files.some((file) => file.applyID === String(applyID))) return c.json({ msg: 'fail' })
      const createDate = now()
      const filed = report(applyID, createDate, 0)
      reports.get(caller(c))!.unshift(filed)
      // Changes the very object that was put into the list, so a later listing shows the approval.
      staff.later(() => (filed.permit = 1), 20)
      return c.json({ msg: 'success' })
    })
}

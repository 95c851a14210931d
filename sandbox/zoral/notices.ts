/*
 * Serves the platform's notices as a paged list and one at a time. The notices are made once at
 * loading, newest first, and only the first has a text and files of its own; the others share one
 * text.
 */
import { Hono } from 'hono'
import { dayText } from '../days.ts'
import { fileAddress } from '../fileAddress.ts'
import { byID } from '../forms.ts'
import { pagerOf } from '../pager.ts'

const titles = [
  '关于年度盘点期间<b>业务受理时间</b>的通知',
  '电子章用印材料规范更新',
  '关于调整备货直通车定金比例的通知',
]
/**
 * Those without a title of their own are numbered downwards: the fourth is number 11, the last
 * number 1. The first two are marked as top.
 */
const notices = Array.from({ length: 14 }, (_, at) => ({
  id: 401 + at,
  noticeTitle: titles[at] ?? `平台业务公告第${14 - at}号`,
  noticeContextString: '<p>请各位商家<span style="color: red">提前安排</span>合同审批、用印与结算。</p>',
  bizDate: dayText(-2 - at * 3),
  isTop: Number(at < 2),
}))
const hours = `
  <p style="font-size: 11px;">${dayText(5)}至${dayText(7)}，合同审批与用印顺延至${dayText(8)}处理，付款申请照常受理。</p>
  <p>紧急业务请联系您的业务经理。</p>`

/** What the platform tells its merchants. The last notice can't be read. */
export const merchantNotices = () =>
  new Hono()
    .get('/noticeList', (c) => c.json({ message: 'OK', data: { pager: pagerOf(c, notices, 6) } }))
    .get('/noticeView', (c) => {
      const notice = byID(notices, c.req.query('notice.id'))
      // An unknown ID and the last notice, 414, get the same refusal.
      if (!notice || notice === notices.at(-1)) return c.json({ message: 'FAIL' })
      const first = notice === notices[0]
      // Sent with each file beside its relative path, as the address is taken from the request.
      const ftpPath = fileAddress(c)
      const files = { '盘点排班表.pdf': 'sample/contract.pdf', '值班仓库.jpg': 'sample/coil.jpg' }
      return c.json({
        message: 'OK',
        data: {
          notice: { noticeTitle: notice.noticeTitle, createDate: `${notice.bizDate} 09:00` },
          noticeContext: first ? hours : notice.noticeContextString,
          noticeFiles: first
            ? Object.entries(files).map(([imageName, imagePath]) => ({ ftpPath, imagePath, imageName }))
            : [],
        },
      })
    })

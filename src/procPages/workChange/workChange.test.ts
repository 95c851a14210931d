/*
 * Drives the name change page as its user would, from typing the name to the list that follows,
 * while `steer` and `hold` spoil or delay the answers of the back-end. `openForm` opens the page
 * with a name typed in and adds the helpers that the tests share. What counts is the toast, the
 * text on the page and the bodies that were sent.
 */
import { expect, test, vi } from 'vitest'
import { holdTimers, loadScreens, openSystem } from '../../../tests/openApp'

await loadScreens('/procPages/workChange/workChange')
const base = 'api/toCorpInfoChange/'
const taxNo = '91320500MA1TEVRIN0'

async function openForm(name: string) {
  const app = await openSystem('proc', '13800000001')
  await app.open('/procPages/workChange/workChange')
  await app.type('变更后名称', name)
  // `waitForList` needs held timers to jump ahead by a second. They keep running by themselves as
  // well, so that ordinary waits still end.
  holdTimers({ shouldAdvanceTime: true })
  return {
    ...app,
    bodies: async (path: string) => (await app.sent(base + path)).map(({ body }) => body as { id?: string }),
    async addPictures() {
      for (const at of [0, 1]) {
        await app.tap('上传', at)
        await app.choose([`photo.${at}.png`])
        // A picture counts as chosen only after it has been encoded. Without this wait the next
        // tap could come too early.
        await vi.waitFor(() => expect(app.top().querySelectorAll('.tile')).toHaveLength(at + 1))
      }
    },
    async waitForList() {
      expect(app.toast()).toBe('恭喜您,提交成功！')
      await vi.advanceTimersByTimeAsync(1000)
      await app.settle()
    },
  }
}

// The second name has seven characters with its spaces and four without, so its refusal shows that
// spaces aren't counted. The fourth has exactly five, which is enough, and gets as far as the
// pictures.
test.each([
  ['', '请输入变更后的公司名称！'],
  ['澜 沣 金 属', '公司名称只能输入汉字或英文,且必须大于5个字符'],
  ['江苏澜沣金属材料有限公司', '变更名称不能和原名称一致'],
  ['澜沣新材料', '请上传营业执照'],
  ['昆山澜沣钢材贸易有限公司', '更名后的公司经营状态是【注销】，不能变更！'],
])('the name "%s" is not sent', async (name, toast) => {
  const app = await openForm(name)
  await app.tap('提交')
  expect(app.toast()).toBe(toast)
  expect(await app.bodies('saveCorpInfoChange')).toEqual([])
})

test('a name under the same tax number needs no pictures, but a readable answer of the register', async () => {
  const app = await openForm('江苏澜沣 新材料科技有限公司')
  await app.steer({ backend: 'proc', path: `${base}searchCorpForQCC`, body: { code: 200, data: '<html>' } })
  await app.tap('提交')
  expect(app.toast()).toBe('操作失败!')
  await app.tap('提交')
  await app.waitForList()
  expect(await app.bodies('saveCorpInfoChange')).toMatchObject([
    { corpID: 501, isAutoPermit: 1, newCorpName: '江苏澜沣新材料科技有限公司', newTaxNo: taxNo },
  ])
  expect(await app.bodies('uploadFile')).toEqual([])
  expect(app.text()).toContain('变更后名称江苏澜沣新材料科技有限公司')
})

test('a change that got no answer ends as a success only for the name that was sent', async () => {
  const app = await openForm('江苏澜沣新材料科技有限公司')
  await app.steer({ backend: 'proc', path: `${base}saveCorpInfoChange`, status: 504, booked: true })
  await app.tap('提交')
  // The first name has been stored although its answer was lost. Submitting another one now must
  // neither pass for a success nor send a second change.
  await app.type('变更后名称', '江苏澜沣供应链管理有限公司')
  await app.tap('提交')
  expect(app.text()).toContain('公司名称现在是江苏澜沣新材料科技有限公司')
  await app.tap('确定')
  expect(app.field('变更后名称').value).toBe('江苏澜沣供应链管理有限公司')
  expect(await app.bodies('saveCorpInfoChange')).toHaveLength(1)
})

test('another tax number is marked where it differs, and only for the name that is there', async () => {
  const other = '江苏澜沣供应链管理有限公司'
  const app = await openForm(other)
  expect([...app.top().querySelectorAll('.code strong')].map(({ textContent }) => textContent)).toEqual(['8'])
  await app.type('变更后名称', '昆山澜沣钢材贸易有限公司')
  // The answer for `other` is held until a name with the company's own tax number stands in the
  // field. Coming late, it must not bring the comparison back.
  const release = app.hold('searchCorpForQCC')
  await app.type('变更后名称', other)
  await app.type('变更后名称', '江苏澜沣新材料科技有限公司')
  await release()
  expect(app.text()).not.toContain('变更后税号')
})

// The last column counts the uploads: a failed one is sent again, which makes two, while a lost
// answer to the application leaves only the later one. The application itself is saved once in
// both cases.
test.each([
  ['its pictures fail', { path: `${base}uploadFile`, status: 500 }, 2],
  ['its answer is lost', { path: `${base}saveCorpInfoChange`, status: 504, booked: true }, 1],
])('when %s, an application is completed by the upload alone', async (_, failure, uploads) => {
  const app = await openForm('江苏澜沣供应链管理有限公司')
  await app.tap('提交')
  expect(app.text()).toContain('与原税号不符')
  await app.tap('确定')
  await app.addPictures()
  await app.steer({ backend: 'proc', ...failure })
  await app.tap('提交')
  expect(app.toast()).not.toContain('成功')
  if (/图片(可能)?没有上传成功/.test(app.text())) await app.tap('确定')
  await app.tap('提交')
  await app.waitForList()

  const saved = await app.bodies('saveCorpInfoChange')
  expect(saved).toMatchObject([{ isAutoPermit: 0, newTaxNo: taxNo }])
  const { id } = saved[0]!
  const imgList = [
    { fileGUID: id, tabletdID: '27', fileName: 'businessImg.png', content: expect.stringMatching(/^data:/) },
    { fileGUID: id, tabletdID: '28', fileName: 'commercialChangImg.png' },
  ]
  expect(await app.bodies('uploadFile')).toMatchObject(Array(uploads).fill({ applyID: id, imgList }))
  // The review time starts at 1800 seconds, shown as 30:00. The pattern allows for up to ten
  // seconds that have gone by since.
  expect(app.text()).toMatch(/营业执照：变更通知书：审核中(30:00|29:5\d)/)

  await app.tap('公司名称变更')
  await app.type('变更后名称', '澜沣新材料')
  expect([app.toast(), app.field('变更后名称').value]).toEqual(['当前有条待审批的变更记录！', ''])
})

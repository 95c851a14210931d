/*
 * These tests follow a holder's bank cards: choosing the default, deleting and adding. They start
 * from the list, and filled goes on from there to a form that is ready to be sent. The accounts
 * matter, since what the backend holds for them decides whether a test ends on the list or goes on
 * to the cash-out. Replies are steered or held to check that a refusal, a lost answer and a
 * success are told apart.
 */
import { describe, expect, it, vi } from 'vitest'
import { stack } from '@/shell/pages'
import { holdTimers, loadScreens, openSystem, type OpenedApp } from '../../../../tests/openApp'

const [list, adding] = ['/pavexPages/info/myBankinfo', '/pavexPages/info/addBankinfo'] as const
const cashOut = '/pavexPages/business/cashOut'
await loadScreens(list, adding, cashOut)

const [firstCard, secondCard, newCard] = ['6225880212345678', '6222021001098765432', '6217001210024455667']
const insertPath = 'userlogin/insertUserBankInfo'
/**
 * Keeps only the card pages and the cash-out, so that the expected lists need not name the pages
 * below them. The i flag lets the pattern match Bankinfo in the paths.
 */
const paths = () => stack.map(({ path }) => path).filter((path) => /bankinfo|cashOut/i.test(path))
const defaultCard = (app: OpenedApp) => app.top().querySelector('[aria-pressed=true]')?.textContent

async function openList(account?: string) {
  const app = await openSystem('pavex', account)
  await app.open(list)
  return app
}

describe('the list', () => {
  it('makes a tapped card the default, once', async () => {
    const app = await openList()
    expect(defaultCard(app)).toContain(firstCard)
    // While the first choice is unanswered, the tap on the other card must be ignored; otherwise
    // two requests would go out and the last answer would decide.
    const answer = app.hold('setUserDefaultBank')
    await app.tap(secondCard)
    await app.tap(firstCard)
    await answer()
    expect(app.toast()).toBe('修改成功')
    expect(defaultCard(app)).toContain(secondCard)
    expect(await app.sent('setUserDefaultBank')).toHaveLength(1)
  })

  // This account has no default yet, so its first choice goes on to the cash-out. In the test
  // above a default is merely changed, and the holder stays on the list.
  it('leads on to the cash-out after the first default', async () => {
    const app = await openList('13800000008')
    await app.tap('储蓄卡')
    expect(paths()).toEqual([list, cashOut])
  })

  it('tells a refusal from a lost answer, after which it shows what is so', async () => {
    const app = await openList()
    await app.steer({ backend: 'pavex', path: 'pavex/setUserDefaultBank', body: 0 })
    await app.tap(secondCard)
    expect(app.toast()).toBe('修改失败')
    // With booked the backend makes the change although its answer is a 504. The toast must not
    // call that a failure, and the list has to show the second card as the default.
    await app.steer({ backend: 'pavex', path: 'pavex/setUserDefaultBank', status: 504, booked: true })
    await app.tap(secondCard)
    expect(app.toast()).toBe('没有收到结果，操作可能已经完成，请先核对')
    expect(defaultCard(app)).toContain(secondCard)
  })

  it('does not bring a deleted card back while a failed reload is tried again', async () => {
    const app = await openList()
    // The deletion succeeds but the reload after it fails. Until the retry is answered, the page
    // must not fall back on the list from before the deletion.
    await app.steer({ backend: 'pavex', path: 'wechat/pavex/myBankinfo', status: 500 })
    await app.tap('删除', 0)
    await app.tap('确定')
    const answer = app.hold('myBankinfo')
    await app.tap('重新加载')
    expect(app.text()).not.toContain(firstCard)
    await answer()
    expect(app.text()).toContain(secondCard)
  })

  // The default card comes with a question of its own and with another dat than the second card.
  it.each([
    [0, firstCard, '默认银行卡', '1'],
    [1, secondCard, '确定删除此银行信息？', '2'],
  ])('deletes card %s without choosing it', async (at, number, question, dat) => {
    const app = await openList()
    await app.tap('删除', at)
    expect(app.text()).toContain(question)
    await app.tap('确定')
    expect(await app.sent('updateUserBankInfo')).toMatchObject([
      { query: { dat }, body: { 'loginUserBankCard.accountNo': number } },
    ])
    expect(app.text()).not.toContain(number)
    // The delete button lies within reach of the tap that chooses a card, so deleting must not
    // also set a default.
    expect(await app.sent('setUserDefaultBank')).toEqual([])
  })
})

describe('adding a card', () => {
  async function filled(account?: string) {
    const app = await openList(account)
    await app.tap('添加银行卡')
    app.field('开户银行').focus()
    await app.settle()
    await app.tap('中国建设银行')
    await app.type('银行账号', newCard)
    return app
  }

  // The first account returns to the list, the second goes on to the cash-out. In both cases the
  // form is gone from the stack.
  it.each([
    ['13800000001', [list]],
    ['13800000010', [list, cashOut]],
  ])('files it once for %s and leaves the form', async (account, pages) => {
    const app = await filled(account)
    // The field shows groups of four, while the request below carries the bare digits.
    expect(app.field('银行账号').value).toBe('6217 0012 1002 4455 667')
    holdTimers()
    await app.tap('添加银行账号')
    expect(app.toast()).toBe('添加成功')
    // This click comes after the success and before the timers move on, while the form is still
    // open. It must not file the card twice.
    app.top().querySelector<HTMLElement>('.action-bar button')!.click()
    await vi.advanceTimersByTimeAsync(2010)
    await app.settle()
    expect((await app.sent(insertPath)).map(({ query }) => query)).toEqual([
      { bankAccount: '中国建设银行', branchInfo: '', accountNo: newCard },
    ])
    expect(paths()).toEqual(pages)
    expect(app.text()).toContain(newCard)
  })

  it('refuses a bad number, and a bank that was typed over', async () => {
    const app = await filled()
    // A card number has 15 to 19 digits and doesn't start with 0, so 14 digits, 20 digits and
    // sixteen zeros all fail.
    for (const number of ['6'.repeat(14), '6'.repeat(20), '0'.repeat(16)]) {
      await app.type('银行账号', number)
      await app.tap('添加银行账号')
      expect(app.toast()).toBe('请输入正确的银行卡号！')
    }
    await app.type('银行账号', newCard)
    // The bank has to be picked from the offered ones. Typing over the picked one undoes the
    // choice, even with the name of a bank.
    await app.type('开户银行', '招商银行')
    await app.tap('添加银行账号')
    expect(app.toast()).toBe('添加失败，请选择正确的开户银行信息！')
    expect(await app.sent(insertPath)).toEqual([])
  })

  it('is closed to a holder whose personal data are incomplete', async () => {
    const app = await filled('13800000003')
    await app.tap('添加银行账号')
    expect(app.toast()).toContain('请先完善个人信息')
    expect(await app.sent(insertPath)).toEqual([])
  })

  it('calls nothing a success that is none', async () => {
    const app = await filled()
    // Four answers that must not count as added: -1 for a duplicate, a failed request, a page of
    // HTML and an error code with its own message. The HTML has no code, so addingRefusal finds
    // nothing against it, and it has to be turned down elsewhere. The form keeps its input
    // throughout.
    for (const [reply, reason] of [
      [{ body: -1 }, '此银行卡号已重复,请重新添加！'],
      [{ status: 500 }, '没有收到结果，操作可能已经完成，请先核对'],
      [{ body: '<p>页面迷失在茫茫人海</p>' }, '请求失败'],
      [{ body: { code: 500, msg: '卡号校验失败' } }, '卡号校验失败'],
    ] as const) {
      await app.steer({ backend: 'pavex', path: insertPath, ...reply })
      await app.tap('添加银行账号')
      expect(app.toast()).toBe(reason)
    }
    expect(app.field('开户银行').value).toBe('中国建设银行')
  })
})

/*
 * Checks the screen on which persons are chosen for a role, mainly how its two sources work
 * together: the first list, which turns the ids of the present holders into persons, and the
 * searches, which replace what is shown but not what is chosen. The tests let the first list come
 * late, fail or be refused, and look at what the opener gets as its answer. The chooser helper
 * wraps the app with shortcuts for steering a list, opening the screen and searching.
 */
import { expect, test, vi } from 'vitest'
import { openSystem } from '../../../tests/openApp'

const path = 'wechat/person/searchProcCommonPersonMore'
const [zhao, qian, sun] = ['赵一', '钱二', '孙三'].map((custName, at) => ({ id: at + 1, custName }))

async function chooser() {
  const app = await openSystem('dispatch')
  const finds = (...data: unknown[]) => app.steer({ backend: 'dispatch', path, body: { code: 200, data } })
  return {
    ...app,
    finds,
    // The ids of the present holders come in one string, parted by semicolons; the opened screen
    // gives its answer in the same form, with the names beside it.
    start: (operatorIDSel: string) => app.open('/dispatchPages/index/searchPerson', { operatorIDSel }),
    async searchFor(person: { custName: string }) {
      await finds(person)
      // The blanks around the name must be gone from the request, which the first test checks.
      await app.type('请输入人员姓名搜索', ` ${person.custName} `)
      await vi.waitFor(() => expect(app.top().querySelector('.persons')?.textContent).toBe(person.custName))
    },
  }
}

test('holders who are listed start as chosen, and choices outlast a search', async () => {
  const app = await chooser()
  await app.finds(zhao, qian)
  // 99 is in no list and drops out, 1 is removed by hand, 2 stays and 3 joins, which gives 2;3.
  const { answer } = await app.start('2;1;99')
  await app.tap('移除赵一')
  await app.searchFor(sun!)
  await app.tap('孙三')
  await app.tap('确定（2）')
  expect(await answer).toEqual({ names: '钱二,孙三', ids: '2;3' })
  expect((await app.sent(path)).at(-1)!.body).toEqual({ userNameTemp: '孙三', firstNum: 0, secondNum: 50 })
})

test.each(['awaited', 'failed'])('while the first list is %s, confirming leaves the role as it was', async (state) => {
  const app = await chooser()
  if (state === 'failed') await app.steer({ backend: 'dispatch', path, status: 500 })
  else app.hold(path)
  const { answer } = await app.start('1')
  await app.tap('确定（0）')
  // The button counts 0 although person 1 holds the role. Undefined keeps the opener from taking
  // that for a role that was emptied.
  expect(await answer).toBeUndefined()
})

test('a search that overtakes the first list keeps its persons, and the holders are chosen all the same', async () => {
  const app = await chooser()
  await app.finds(zhao, qian)
  // Holds the first list back until answerFirst is called, which happens after the search has been
  // answered.
  const answerFirst = app.hold(path)
  const { answer } = await app.start('1')
  await app.searchFor(sun!)
  await app.tap('孙三')
  await answerFirst()
  // The late list still turns id 1 into 赵一, but must not push the found person off the screen.
  expect(app.text()).not.toContain('钱二')
  await app.tap('确定（2）')
  expect(await answer).toEqual({ names: '赵一,孙三', ids: '1;3' })
})

test('after a failed first list, a new person joins the holders and does not replace them', async () => {
  const app = await chooser()
  await app.steer({ backend: 'dispatch', path, status: 500 })
  const { answer } = await app.start('1')
  await app.searchFor(sun!)
  await app.tap('孙三')
  await app.finds(zhao, qian)
  // The first tap fetches the missing list and adds 赵一, so the count goes from 1 to 2; the second
  // tap confirms.
  await app.tap('确定（1）')
  await app.tap('确定（2）')
  expect(await answer).toEqual({ names: '赵一,孙三', ids: '1;3' })
})

test('a refusal gives its reason, also when it keeps the choice from being confirmed', async () => {
  const app = await chooser()
  const refuse = (message: string) => app.steer({ backend: 'dispatch', path, body: { code: 400, message } })
  await refuse('没有权限')
  await app.start('1')
  expect(app.text()).toContain('没有权限')
  await app.searchFor(sun!)
  await app.tap('孙三')
  // Confirming asks for the first list again, as the holder is still unknown, and this refusal
  // stops it.
  await refuse('请稍后再试')
  await app.tap('确定（1）')
  expect(app.toast()).toBe('请稍后再试')
})

test('what a search finds is shown from its first person on', async () => {
  const app = await chooser()
  await app.start('')
  const scroller = app.top().querySelector('.scroller')!
  scroller.scrollTop = 500
  await app.searchFor(sun!)
  expect(scroller.scrollTop).toBe(0)
})

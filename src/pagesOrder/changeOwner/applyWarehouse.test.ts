/*
 * Exercises the form that enters purchased goods into a warehouse, from ticking and editing lines
 * to the request that is filed. The first group types the goods in by hand; the second works at a
 * depot where a bundle code is looked up and matched to a line. `openForm` adds helpers that
 * address a goods card by its position, counted from 0, so the positions of later cards shift when
 * a line is copied. Replies are steered or held to bring about refusals, failures and late
 * answers.
 */
import { describe, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { storage } from '@/api/order/entry'
import { stack } from '@/shell/action'
import { back } from '@/shell/pages'
import { hasCode } from '@/shell/request'
import { holdTimers, openSystem } from '../../../tests/openApp'

const form = '/pagesOrder/changeOwner/applyWarehouse'
const overview = '/pagesOrder/changeOwner/changeOwner'
/**
 * Leaves out the lowest entry of the stack and shows the pages opened above it.
 */
const pile = () => stack.slice(1).map(({ path }) => path)

/** Order 90101 has bought coils, beams and plates of any mill, and entered nothing yet. */
async function openForm(orderID = 90101, before?: (app: Awaited<ReturnType<typeof openSystem>>) => Promise<unknown>) {
  const app = await openSystem('zoral')
  // Runs before the form opens, so a page opened here lies below the form and can be returned to.
  await before?.(app)
  // The contract's id is built from the order: 90101 * 100 + 52 = 9010152, the `allBillID`
  // expected in the saved request.
  await app.open(form, { id: orderID * 100 + 52, orderID })
  // The cards are queried afresh on each call, since copying a line adds one and editing changes
  // what they hold.
  const cards = () => [...app.top().querySelectorAll<HTMLElement>('.goods')]
  const field = (at: number, label: string) =>
    [...cards()[at]!.querySelectorAll('.van-field')]
      .find((row) => row.textContent.startsWith(label))!
      .querySelector<HTMLInputElement>('input, textarea')!
  // Leaves the field focused, as a user who is still typing would. Tests that need the field to be
  // left must blur it themselves.
  async function type(at: number, label: string, text: string) {
    const input = field(at, label)
    input.focus()
    input.value = text
    input.dispatchEvent(new Event('input', { bubbles: true }))
    await app.settle()
  }
  async function chooseDepot(name: string) {
    app.field('选择仓库').focus()
    await app.settle()
    await app.tap(`${name}--`)
  }
  return {
    ...app,
    cards,
    input: field,
    typeIn: type,
    chooseDepot,
    // Leaving the field is what starts the search for a bundle code, hence the blur after typing.
    async match(at: number, code: string) {
      await type(at, '捆包号', code)
      field(at, '捆包号').blur()
      await app.settle()
    },
    async tick(at: number) {
      cards()[at]!.querySelector<HTMLElement>('.van-checkbox')!.click()
      await app.settle()
    },
    // Picks the depot and accepts the date that the picker proposes.
    async fillHead(depot = '昱衡仓储园3号库') {
      await chooseDepot(depot)
      await app.tap('实际交货日期 请选择')
      await app.tap('确定')
    },
    // The pattern also finds `storage/addInLineJM`, the request used for matched bundles, so both
    // ways of saving are counted.
    saves: async () => (await app.sent(/storage\/addInLine/)).map(({ body }) => body as Record<string, unknown>),
  }
}

describe('goods that are typed in', () => {
  test('are entered once, a line in two parts, and the overview comes up again', async () => {
    const app = await openForm(90101, (app) => app.open(overview, { orderID: 90101 }))
    expect(app.text()).toContain('合计重量：0.000吨余40.000吨')
    await app.fillHead()
    // The third decimal does not survive: the fee is filed as '12.34'.
    await app.type('仓储费', '12.345')
    await app.tap('运吊一票统结', 1)
    expect(app.text()).toContain('均统结运输费')
    await app.tick(1)
    await app.tap('修改', 1)
    await app.typeIn(1, '捆包号', ' A&1 ')
    await app.typeIn(1, '数量', '1')
    await app.typeIn(1, '重量', '4.1')
    // The copy takes over the code and the quantity of its line. That is why the submission below
    // stops at a repeated code until the copy gets its own.
    await app.tap('复制一条')
    await app.typeIn(2, '重量', '6.2')
    await app.typeIn(2, '盘盈重量', '0.3')
    await app.tap('提交')
    expect(app.toast()).toBe('第1条明细捆包号重复，请重新输入!')
    await app.typeIn(2, '捆包号', 'A2')
    await app.tap('批量拆分', 1)
    // 4.1 + 6.2 = 10.3, which leaves 29.7 of the 40 tons. The surplus of 0.3 is filed but does not
    // count towards the total.
    expect(app.text()).toContain('合计重量：10.300吨余29.700吨')

    // With the timers held, the second click can be placed 1.9 seconds after the success toast,
    // while the form is still there. One saved request shows that it had no effect.
    holdTimers()
    await app.tap('提交')
    expect(app.toast()).toBe('提交成功')
    await vi.advanceTimersByTimeAsync(1900)
    app.top().querySelector<HTMLElement>('.van-button--primary')!.click()
    await vi.advanceTimersByTimeAsync(200)
    await app.settle()
    expect(await app.saves()).toMatchObject([
      {
        'inMain.allBillID': 9010152,
        'inMain.depotID': 801,
        'inMain.depotCorpID': 6801,
        transStorage: '1',
        'waitFees[0].feePrice': 0,
        'waitFees[1].feePrice': '12.34',
        'waitFees[1].feeType': '28',
        'inLines[0].bagCode': 'A&1',
        'inLines[0].weight': 4.1,
        'inLines[0].isChaiFen': 1,
        'inLines[1].bagCode': 'A2',
        'inLines[1].quantity': 1,
        'inLines[1].surplusWeight': 0.3,
      },
    ])
    expect(pile()).toEqual([overview])
    // The entered weight appears on the overview, so it has loaded again and not just come back
    // into view.
    expect(app.text()).toContain('10.300')
  })

  test('a plate takes its mill and length here, and its weight from them until one is typed', async () => {
    const app = await openForm()
    await app.tap('修改', 2)
    // Thickness and width are fixed by the purchase: a text that changes 16 to 20 is rejected and
    // the field returns to its given beginning. Only the length is open, and full-width digits are
    // accepted for it.
    await app.typeIn(2, '规格', '20*2200*8000')
    expect(app.field('规格').value).toBe('16*2200*')
    await app.typeIn(2, '规格', '16*2200*８０００')
    // Steel weighs 7.85 tons per cubic metre, so 0.016 * 2.2 * 8 m gives about 2.2106 tons a
    // plate: 4.421 for two, and 6.632 for three further down.
    expect(app.field('重量').value).toBe('4.421')
    await app.typeIn(2, '规格', '16*2200*8')
    // Without a length there is nothing to calculate from, and the weight falls back to the 10 of
    // the line.
    await app.typeIn(2, '规格', '16*2200*')
    expect(app.field('重量').value).toBe('10')
    await app.typeIn(2, '规格', '16*2200*8000')
    await app.typeIn(2, '数量', '3')
    expect(app.field('重量').value).toBe('6.632')
    // A typed weight ends the calculation; it stands as typed and does not change the quantity in
    // turn.
    await app.typeIn(2, '重量', '6.6')
    expect([app.field('重量').value, app.field('数量').value]).toEqual(['6.6', '3'])

    app.field('钢厂').focus()
    await app.settle()
    await app.tap('岑北钢厂', 1)
    expect(app.cards()[2]!.textContent).toContain('Q355B · 岑北钢厂')
    expect(() => app.field('钢厂')).toThrow()
  })

  test('a mill that wants a choice holds up its line, and the entry once that is ticked', async () => {
    const app = await openForm()
    await app.fillHead()
    await app.upload(['proof.jpg'])
    await app.tap('修改', 2)
    // Part of a name is not a choice from the list. The line refuses to close but keeps the text.
    await app.typeIn(2, '钢厂', '岑北')
    await app.tap('收起')
    expect([app.toast(), app.input(2, '钢厂').value]).toEqual(['请从列表中选择钢厂', '岑北'])
    await app.tap('提交')
    expect(app.toast()).toBe('请勾选转库明细！')
    await app.tick(2)
    await app.tap('提交')
    expect(app.toast()).toBe('请从列表中选择钢厂')
  })

  test('each refusal leads on; an unpaid contract asks, and a request that fails loses nothing', async () => {
    const app = await openForm(90102)
    // Taps first and then reads the toast, so each expectation below shows the next check in the
    // order: depot, attachment, ticked lines, bundle code, repeated code.
    const refusal = async () => (await app.tap('提交'), app.toast())
    expect(await refusal()).toBe('请选择仓库')
    await app.fillHead()
    expect(await refusal()).toBe('请上传附件！')
    await app.upload(['proof.jpg'])
    expect(await refusal()).toBe('请勾选转库明细！')
    await app.tick(0)
    expect(await refusal()).toBe('请输入第1条记录的捆包号!')
    // Just one line is ticked, so the clash is not between two lines being entered here; its
    // message also differs from that one by a second exclamation mark.
    await app.typeIn(0, '捆包号', 'K102-1')
    expect(await refusal()).toBe('第1条明细捆包号重复，请重新输入!!')
    await app.typeIn(0, '捆包号', 'N1')
    await app.typeIn(0, '重量', '5')
    await app.tap('提交')
    expect(app.text()).toContain('采购合同尚未付款')
    await app.tap('取消')
    expect(await app.saves()).toEqual([])

    // After a 502 it is open whether the goods were entered. The form says so and, if the user
    // stays, keeps its contents.
    await app.steer({ backend: 'zoral', path: 'storage/addInLine', status: 502 })
    await app.tap('提交')
    await app.tap('确定')
    expect(app.text()).toContain('入库申请可能已经提交')
    await app.tap('留在此页')
    expect(pile()).toEqual([form])
    await app.tap('提交')
    await app.tap('确定')
    // The failed request was sent and is therefore listed too. Equal bodies prove that the second
    // attempt lost or changed nothing.
    const [failed, second] = await app.saves()
    expect(second).toEqual(failed)
    expect(second).toMatchObject({ 'inLines[0].bagCode': 'N1', transStorage: '1', transStorage9010252: 1 })
  })

  test('a refusal leaves ticks, copies and all that was typed, but for goods that have been entered meanwhile', async () => {
    const app = await openForm()
    const refuse = { backend: 'zoral', path: 'storage/addInLine', body: { code: 500, msg: '捆包号L3已被使用' } }
    const loader = { backend: 'zoral', path: 'wechat/warehouse/showLine' }
    await app.fillHead()
    await app.tap('运吊一票统结', 1)
    await app.tick(0)
    await app.typeIn(0, '捆包号', 'L3')
    await app.tap('修改', 1)
    await app.typeIn(1, '重量', '4.1')
    await app.tap('复制一条')
    await app.tick(2)
    await app.typeIn(2, '捆包号', 'L4')
    // The markup does not contain what was typed into an input, so the comparison covers texts,
    // ticks and layout, and the code L4 is checked separately below.
    const form = () => [app.text(), ...[0, 1, 2].map((at) => app.cards()[at]!.innerHTML)]
    const before = form()
    await app.steer(refuse)
    await app.tap('提交')
    expect(app.toast()).toBe('捆包号L3已被使用')
    expect(form()).toEqual(before)
    expect(app.input(2, '捆包号').value).toBe('L4')

    // The form loads its goods again after a refusal. This reply differs from the earlier one in
    // the weight of the first line, as if part of it had been entered meanwhile.
    const reply = await storage(9010152)
    if (hasCode(reply, 200)) reply.data!.purLines![0]!.weight = 7
    await app.steer({ ...loader, body: reply })
    await app.steer(refuse)
    await app.tap('提交')
    // The changed line loses its typed code and shows the new 7 tons; the copy of the unchanged
    // second line keeps its own.
    expect([app.input(0, '捆包号').value, app.input(2, '捆包号').value]).toEqual(['', 'L4'])
    expect(app.cards()[0]!.textContent).toContain('7.000吨')
  })

  test('goods that a slow load changes behind a question aren’t sent', async () => {
    const app = await openForm(90102)
    await app.fillHead()
    await app.upload(['proof.jpg'])
    await app.tick(0)
    await app.typeIn(0, '捆包号', 'N1')
    const reply = await storage(9010252)
    if (hasCode(reply, 200)) reply.data!.purLines![0]!.weight = 7
    // The changed goods arrive while the question about the unpaid contract is open. Confirming it
    // must not send lines the user has not seen.
    await app.submitWhileLoading('wechat/warehouse/showLine', reply)
    expect([app.toast(), await app.saves()]).toEqual(['入库明细已更新，请核对后重新提交！', []])
  })

  test('lines that were returned are filed again as they have been corrected', async () => {
    const app = await openForm(90102, (app) => app.open(overview, { orderID: 90102 }))
    // Leads from the form down to the overview, where the returned lines can be corrected and
    // taken up again.
    await back()
    await app.tap('重新提交入库申请')
    await app.type('申请入库重量', '5.5')
    await app.type('盘盈重量', '0.3')
    await app.type('捆包号', 'N7')
    await app.tap('重新提交')
    // 5.5 as corrected plus the 10 of the second line; the surplus of 0.3 is again left out.
    expect(app.text()).toContain('合计重量：15.500吨')
    await app.fillHead()
    await app.upload(['proof.jpg'])
    await app.tap('提交')
    await app.tap('确定')
    expect(await app.saves()).toMatchObject([
      {
        'inLines[0].bagCode': 'N7',
        'inLines[0].weight': 5.5,
        'inLines[0].surplusWeight': 0.3,
        'inLines[1].weight': 10,
      },
    ])
    expect(app.toast()).toBe('提交成功')
  })

  test('all of 50 lines count at once, while their cards follow bit by bit, and only the last tap', async () => {
    const app = await openForm(90103)
    const fields = () => app.top().querySelectorAll('.goods input').length
    const tapAll = async () => {
      app.top().querySelector<HTMLElement>('.action-bar .van-checkbox')!.click()
      await nextTick()
    }
    await tapAll()
    // The total is complete one tick after the tap, though fewer than ten inputs have been drawn.
    expect(app.text()).toContain('合计重量：100.000吨')
    expect(fields()).toBeLessThan(10)
    // Unticking while cards are still being added must also stop the rest from appearing, hence no
    // inputs after settling.
    await tapAll()
    await app.settle()
    expect(fields()).toBe(0)
    await tapAll()
    await vi.waitFor(() => expect(fields()).toBe(50), 4000)
  })

  // The notice comes with the load, and closing it leaves a page without a way to submit.
  test('a settled contract says so, and has no button', async () => {
    const app = await openForm(90288)
    expect(app.text()).toContain('不能提交转货申请')
    await app.tap('确定')
    expect(app.top().querySelector('.van-button--primary')).toBeNull()
  })
})

describe('at a depot with bundle codes', () => {
  // The helper `matched` reads the mark from the cards as a list by position, which makes it easy
  // to see which line a match has gone to.
  const atQuay = async () => {
    const app = await openForm()
    await app.fillHead('吴淞码头三号库')
    return { ...app, matched: () => app.cards().map((card) => card.textContent.includes('已匹配')) }
  }

  // `left` is what remains in the field: a code that is unknown to the depot is cleared, while one
  // that is ambiguous or belongs to other goods stays to be corrected.
  test.each([
    ['WS004', '捆包号查询不唯一！', 'WS004'],
    ['WS005', '匹配明细：牌号/钢厂不匹配！', 'WS005'],
    ['WS007', '匹配明细：牌号/钢厂不匹配！', 'WS007'],
    ['A&B #1', '该捆包号未查询到数据!', ''],
  ])('%s takes the place of a match: %s', async (code, reason, left) => {
    const app = await atQuay()
    await app.match(0, 'WS001')
    // A match replaces the weight of the line with that of the bundle. When the next code fails,
    // the match is gone and the line is back at 20 tons.
    expect(app.cards()[0]!.textContent).toContain('9.980吨')
    await app.match(0, code)
    expect((await app.sent('searchWareHouseInLine')).at(-1)!.query['inLine.bagCode']).toBe(code)
    expect([app.toast(), app.input(0, '捆包号').value]).toEqual([reason, left])
    expect(app.cards()[0]!.textContent).toContain('20.000吨')
    await app.tap('提交')
    expect(app.toast()).toBe('请先输入捆包号进行匹配!')
  })

  test('no bundle gets two lines, and those without one are named', async () => {
    const app = await atQuay()
    await app.match(0, 'WS001')
    await app.tap('复制')
    // The copy comes directly after its line and without its match, since a bundle can belong to
    // one line.
    expect(app.matched()).toEqual([true, false, false, false])
    await app.match(1, 'WS001')
    expect(app.toast()).toBe('该捆包号已匹配！')
    // The repeated code is refused without asking the depot again: there is still the one search
    // from the first match.
    const [search] = await app.sent('searchWareHouseInLine')
    expect(await app.sent('searchWareHouseInLine')).toEqual([search])

    // The depot may know one bundle by two spellings.
    const body = [{ id: 7, steQuality: 'Q235B', steArea: '/' }]
    await app.steer({ backend: 'zoral', path: 'storage/searchWareHouseInLine', body, times: 2 })
    await app.match(0, 'ws9')
    await app.match(1, 'WS9')
    // The codes differ as texts but both searches return id 7, so the bundle is recognised by its
    // id and the second line is cleared.
    expect([app.toast(), app.input(1, '捆包号').value]).toEqual(['该捆包号已匹配！', ''])
    await app.match(2, 'WS005')
    await app.match(3, 'WS008')
    await app.tap('提交')
    // Lines are named counting from 1: the second was cleared, and the third has a code that did
    // not fit. After confirmation they are filed as well, with an empty `wareHourseInLineID`.
    expect(app.text()).toContain('第2,3条明细未进行匹配是否进行提交?')
    await app.tap('确定')
    expect(await app.saves()).toMatchObject([
      {
        'inLineList[0].wareHourseInLineID': 7,
        'inLineList[1].wareHourseInLineID': '',
        'inLineList[3].billType': 88001,
      },
    ])
  })

  test('returned goods are matched anew, whatever they have cost elsewhere', async () => {
    const app = await openForm(90102, (app) => app.open(overview, { orderID: 90102 }))
    await back()
    await app.tap('重新提交入库申请')
    await app.tap('重新提交')
    await app.fillHead('吴淞码头三号库')
    await app.type('出库费', '60')
    await app.upload(['proof.jpg'])
    await app.match(0, 'WS001')
    // The first tap ends at a code that this depot does not know. The next one gets as far as two
    // questions, and confirming both files the goods.
    await app.tap('提交')
    expect(app.toast()).toBe('该捆包号未查询到数据!')
    await app.tap('提交')
    await app.tap('确定')
    await app.tap('确定')
    expect(await app.saves()).toHaveLength(1)
  })

  test('a refusal leaves the matches', async () => {
    const app = await atQuay()
    for (const [at, code] of ['WS001', 'WS003', 'WS008'].entries()) await app.match(at, code)
    const path = 'storage/addInLineJM'
    // The reason lies in `data.msg` here and not beside the code, and still has to reach the
    // toast.
    await app.steer({ backend: 'zoral', path, body: { code: 500, data: { msg: '该捆包号已入库' } } })
    await app.tap('提交')
    expect([app.toast(), pile(), app.matched()]).toEqual(['该捆包号已入库', [form], [true, true, true]])
  })

  test('a late answer matches neither a code typed since, nor at a depot chosen since', async () => {
    const app = await atQuay()
    // The answer for WS001 is held until the field reads WS00. It belongs to a code that is no
    // longer there and must be dropped.
    const answer = app.hold('searchWareHouseInLine')
    await app.match(0, 'WS001')
    await app.typeIn(0, '捆包号', 'WS00')
    await answer()
    expect(app.matched()[0]).toBe(false)

    await app.match(0, 'WS006')
    // Choosing the same depot again changes nothing, so the match stays.
    await app.chooseDepot('吴淞码头三号库')
    expect(app.matched()[0]).toBe(true)
    const second = app.hold('searchWareHouseInLine')
    await app.match(1, 'WS003')
    const body = [{ depot: '北码头', depotID: 205, corp: '北港', corpID: 1 }]
    await app.steer({ backend: 'zoral', path: 'depot/procDepotTop', body })
    // Another depot takes away the existing match of the first line, and the search still under
    // way for the second line must not bring in a bundle from the old depot.
    await app.chooseDepot('北码头')
    await second()
    expect(app.matched()).toEqual([false, false, false])

    // This depot works without bundle codes, and the form returns to the way with a total weight.
    await app.chooseDepot('昱衡仓储园3号库')
    expect(app.text()).toContain('合计重量')
  })

  test('the button looks for codes at the depot chosen since, and stops once at one that is refused', async () => {
    const app = await atQuay()
    await app.match(0, 'WS001')
    await app.match(1, 'WS003')
    const depots = [{ depot: '北码头', depotID: 205, corp: '北港', corpID: 1 }]
    await app.steer({ backend: 'zoral', path: 'depot/procDepotTop', body: depots })
    await app.chooseDepot('北码头')
    const body = [{ id: 7, steQuality: 'Q235B', steArea: '/' }]
    // Both searches return the same bundle of Q235B. It fits the first line but not the second,
    // where the button stops.
    await app.steer({ backend: 'zoral', path: 'storage/searchWareHouseInLine', body, times: 2 })
    await app.tap('提交')
    expect([app.toast(), app.matched()]).toEqual(['匹配明细：牌号/钢厂不匹配！', [true, false, false]])
    // The refused code is not searched for again; the second tap passes on to the question about
    // unmatched lines.
    await app.tap('提交')
    expect(app.text()).toContain('第2,3条明细未进行匹配')
    const asked = (await app.sent('searchWareHouseInLine')).map(({ query }) => query['inLine.depotID'])
    // Two searches came from typing at the first depot and two from the first tap at the new one,
    // so the second tap added none.
    expect(asked).toEqual(['204', '204', '205', '205'])
  })

  test('the button waits for the code that is still being typed', async () => {
    const app = await atQuay()
    await app.match(0, 'WS001')
    await app.match(2, 'WS008')
    const answer = app.hold('searchWareHouseInLine')
    // Typed without leaving the field, so no search has been started when the button is tapped.
    await app.typeIn(1, '捆包号', 'WS003')
    await app.tap('提交')
    expect(await app.saves()).toEqual([])
    // The submission goes on by itself once the code is answered; no second tap is needed.
    await answer()
    expect(app.toast()).toBe('提交成功')
  })
})

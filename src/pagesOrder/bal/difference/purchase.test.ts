/*
 * Tests the purchase form's lines: surplus weights, the filter, ticking, and saving one price for
 * several lines. What the user typed, what the back-end stored and what the filter shows are kept
 * apart, and the tests check that none of them overwrites another wrongly. The local helpers open
 * the editor on three lines, filter them, and complete and file the application, whose fields are
 * then compared.
 */
import { describe, expect, test } from 'vitest'
import type { OpenedApp } from '../../../../tests/openApp'
import { explain, flip, lastSent, open, purchase, stepBack } from '../../../../tests/openDifferences'

describe('a purchase', () => {
  async function editor() {
    const app = await open('purDif', purchase())
    await flip(app)
    return app
  }
  // The reply names the matching lines by id alone; it decides which lines show, not what they
  // contain.
  async function filterTo(app: OpenedApp, ...ids: number[]) {
    const body = { code: 200, data: { inLineList: ids.map((id) => ({ id })) } }
    await app.steer({ backend: 'zoral', path: 'wechat/bal/purDifLines', body })
    await app.tap('筛选')
    await app.type('牌号', 'Q235B')
    await app.tap('确定')
  }
  // An explanation and an attachment are both required, so they are added before the form is
  // submitted.
  async function file(app: OpenedApp) {
    await explain(app)
    await app.upload(['claim.jpg'])
    await app.tap('确定')
    await app.tap('提交')
    return lastSent(app, 'addPurDif')
  }

  // The stored balance of 9,500 stays on view while -120 on 100 tons, a total of -12000, makes the
  // application's own 2,500. The `prepayMoney` set here is sent along but has no part in that
  // balance.
  test('the balance that the application carries is shown beside the one that the back-end holds', async () => {
    const inLineList = [{ id: 1, unitPrice: 3000, realWeight: 100, difPrice: -120 }]
    const app = await open('purDif', purchase({ inLineList, prepayMoney: 70000 }))
    expect(app.text()).toMatch(/业务差额.*9,500\.00.*本次申请差额.*应收\(元\) ?2,500\.00/)
    await app.tap('提交')
    expect(await file(app)).toMatchObject({
      'applyBalMain.balGatherMoney': '2500',
      'applyPayMain.prePayMoney': '70000',
    })
  })

  test('a surplus prices and locks its own line only', async () => {
    const app = await editor()
    await app.type('盘盈重量', '2')
    expect(app.field('补差单价')).toMatchObject({ value: '-60.00', disabled: true })
    await app.tap('调整', 0)
    await app.type('补差单价', '-600')
    await app.tap('调整', 1)
    await app.type('盘盈重量', '1')
    expect(app.field('补差单价')).toMatchObject({ value: '0.00', disabled: false })
    await app.type('盘盈重量', '-')

    expect(await file(app)).toMatchObject({
      'applyPayMain.difConMoney': '-12000',
      'applyPayMain.difConprice': '-109.09',
      'applyBalMain.balGatherMoney': '2500',
      'applyBalMain.balPayMoney': '0',
      'applyPayLineList[0].balPrice': '2940',
      'applyPayLineList[0].surplusWeight': '2',
      'applyPayLineList[1].balPrice': '3400',
      'applyPayLineList[2].surplusWeight': '0',
    })
  })

  // Filtering also clears the ticks. The first line is hidden, yet its -10 on 100 tons still makes
  // the total of -1000, and `ids` still counts 3 lines.
  test('a filter only chooses what shows: typed prices stay, and all lines go out', async () => {
    const app = await editor()
    await app.type('补差单价', '-10')
    await app.tap('全选')
    await filterTo(app, 2)
    expect((await lastSent(app, 'purDifLines'))['inLine.steQuality']).toBe('Q235B')
    expect(app.text()).not.toContain('热轧卷')
    expect(app.text()).toContain('已选明细：0条')

    expect(await file(app)).toMatchObject({
      ids: '3',
      lineIds: '',
      'inLine.steQuality': '',
      'applyPayMain.difConMoney': '-1000',
      'applyPayLineList[0].balPrice': '2990',
    })
  })

  test('保存 names the ticked lines by their place among all, survives a failure, and keeps other lines’ prices', async () => {
    const app = await editor()
    await app.type('补差单价', '-10')
    await filterTo(app, 2, 3)
    await app.tap('全选')
    await app.tap('批量调整')
    await app.type('要调整的单价', '25')
    await app.steer({ backend: 'zoral', path: 'bal/updateDif', status: 500 })
    await app.steer({ backend: 'zoral', path: 'wechat/bal/purDif', body: { code: 200, data: purchase() } })
    await app.tap('保存')
    expect([app.toast(), app.field('要调整的单价').value]).toEqual([
      '没有收到结果，操作可能已经完成，请先核对',
      '25.00',
    ])

    // The back-end answers 24 where 25 was sent, which shows that the saved line takes the loaded
    // price. The first line keeps its unsaved -10, so the total is -1000 + 240 = -760.
    const [first, second, third] = purchase().inLineList
    const data = purchase({ inLineList: [first, { ...second, difPrice: 24, balPrice: 4024 }, third] })
    await app.steer({ backend: 'zoral', path: 'bal/updateDif', body: { code: 200, msg: '调整成功' } })
    await app.steer({ backend: 'zoral', path: 'wechat/bal/purDif', body: { code: 200, data } })
    await app.tap('保存')
    // The filter shows the second and third lines, whose places among all lines are 1 and 2,
    // counted from 0; places within the filtered view would be 0 and 1.
    expect(await lastSent(app, 'updateDif')).toMatchObject({
      lineIds: '1,2',
      'inLine.steQuality': '',
      'applyPayLineList[1].balPrice': '4025',
    })
    expect(app.toast()).toBe('调整成功')
    expect(app.text()).toMatch(/已选明细：0条.*热轧卷.*4,024\.00.*-760\.00 ?补差总额/)
  })

  test('a price that is typed while others are being saved outlasts their load', async () => {
    const app = await editor()
    await app.tap('全选')
    await app.tap('批量调整')
    await app.type('要调整的单价', '25')
    const inLineList = purchase().inLineList.map((line) => ({ ...line, difPrice: 25 }))
    await app.steer({ backend: 'zoral', path: 'bal/updateDif', body: { code: 200, msg: '调整成功' } })
    const body = { code: 200, data: purchase({ inLineList }) }
    await app.steer({ backend: 'zoral', path: 'wechat/bal/purDif', body })
    // Holds back the reply to the save, so that 31 is typed before the lines are loaded again with
    // 25.
    const saved = app.hold('updateDif')
    await app.tap('保存')
    await stepBack(app)
    await app.type('补差单价', '31')
    await saved()
    expect([app.toast(), app.field('补差单价').value]).toEqual(['调整成功', '31.00'])
  })

  test('without a ticked line nothing is saved', async () => {
    const app = await editor()
    await app.tap('批量调整')
    await app.tap('保存')
    expect(app.toast()).toBe('未选择任何明细!')
    expect(await app.sent('updateDif')).toEqual([])
  })
})

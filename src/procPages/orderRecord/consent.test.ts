/*
 * Checks on three detail pages that a yes does not send the agreement when the record was loaded
 * anew while the question stood. Each row names a page, its look-up, the button that asks, the one
 * that agrees, and the request that must then stay unsent.
 */
import { expect, test } from 'vitest'
import { stack, type ParamsOf, type Path } from '@/shell/pages'
import { openSystem } from '../../../tests/openApp'

const agreed = (path: Path, params: object, lookUp: string, record: string, [button, yes]: string[], send: string) =>
  ({ path, params, lookUp, record, button: button!, yes: yes!, send }) as const

test.each([
  agreed(
    '/procPages/orderRecord/billWhether',
    { id: 6201 },
    'searchWareHouseOutMainDetailsByID',
    'wareHouseOutMain',
    ['同意提货', '同意整单'],
    'updateWareHouseOutMainForConfirm',
  ),
  agreed(
    '/procPages/orderRecord/processingOrderConfirmed',
    { id: 7101 },
    'searchProcMainDetail',
    'procMain',
    ['同意加工', '同意整单'],
    'updateProcMainOfPermitSure',
  ),
  agreed(
    '/procPages/orderRecord/prewarehousingdetails',
    { id: 5301, billNo: 'RK10005301', library: '宝山钢材仓储园' },
    'searchAllWareHouseinMainListDetailsForNormalInfo',
    'wareHouseinMain',
    ['待确认', '确定'],
    'updateInputInfo',
  ),
])(
  '$path: a record that changes while the question stands is not agreed to',
  async ({ path, params, lookUp, record, button, yes, send }) => {
    const app = await openSystem('proc')
    await app.open(path, params as ParamsOf<typeof path>)
    // Holding the look-up keeps the old record on the page while the button is tapped; the
    // question is therefore put about contents that answer() replaces before the yes.
    const answer = app.hold(lookUp)
    const body = { code: 200, data: { [record]: { billNo: 'NEW1' } } }
    await app.steer({ backend: 'proc', path: `api/procMain/${lookUp}`, body })
    void stack.at(-1)!.fire(['return', 'show'])
    await app.tap(button)
    await answer()
    await app.tap(yes)
    // The toast alone would not do: the empty list shows that nothing was sent.
    expect([app.toast(), await app.sent(send)]).toEqual(['页面信息已更新，请核对后再确认', []])
    expect(app.text()).toContain('NEW1')
  },
)

import { expect } from 'vitest'
import { back, stack } from '@/shell/pages'
import { storage } from '@/shell/storage'
import { openSystem } from './openApp'

export const path = '/pagesOrder/pur/pur'

/** As the supplier choice leaves it. */
export function storeSupplier(
  purSupId: number,
  { percent = 0, custMapID = purSupId * 10 + 1, supfaxNo = '0510-2' } = {},
) {
  storage.setAll({
    purCorpName: { supName: `供应商${purSupId}`, purSupId, levelType: 1 },
    purCustInfo: {
      custMapID,
      supContracter: '钱思远',
      contracterMobil: '13700001001',
      gongFangTelNo: '0510-1',
      contactTel: '0510-3',
      supEmail: 'a@steel.example',
      supfaxNo,
    },
    purUsedPavex: { supUsedPavex: percent ? 1 : 0, supPavexPercent: percent },
  })
}

/** 90213 has 10 t to buy at 3800 and is paid in cash; 90214 has 10 t and 5 t, on credit. */
export async function openPurchase(orderID: number, supplier?: Parameters<typeof storeSupplier>) {
  const app = await openSystem('zoral')
  if (supplier) storeSupplier(...supplier)
  await app.open(path, { orderID })
  const page = stack.at(-1)!
  const fire = async (label: string, event: string) => {
    app.field(label).dispatchEvent(new Event(event))
    await app.settle()
  }
  async function pick(label: string, name: string) {
    await fire(label, 'focus')
    await app.tap(name)
  }
  return {
    ...app,
    fire,
    pick,
    value: (label: string) => app.field(label).value,
    async pullDown() {
      await page.fire('pullDown')
      await app.settle()
    },
    async goBack() {
      await back()
      await app.settle()
    },
    async fillIn(payType = '全款') {
      for (const choice of ['现货', '需方自理']) await app.tap(choice)
      await app.tap(payType, payType === '全款' ? 1 : 0) // the sale's facts say 全款 too
      await pick('仓库', '沣南库')
    },
    /** Goes on to the confirmation list, and gives the form that it would send. */
    async handOver(questions = 1) {
      await app.tap('提交')
      for (let asked = 0; asked < questions; asked++) await app.tap('确定')
      expect(stack.at(-1)!.path).toBe('/pagesOrder/pur/zoral_cgList')
      return stack.at(-1)!.params.form as { [field: string]: unknown }
    },
  }
}
